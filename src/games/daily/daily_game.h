// The daily challenge: one minute of questions from all that the child has opened so far. Each is
// asked once; only the minute ends it.
#pragma once
#include "boards/column/board.h"
#include "boards/expression_row.h"
#include "boards/fraction_pie.h"
#include "boards/nib.h"
#include "play/round_game.h"
#include "questions/daily_mix.h"

class DailyGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    void newRound(bool fromResult) override;
    void onDirection(Object* pressed);  // sums in columns or in one line

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    void show(Do what) override;

private:
    const DailyQuestion& asked() const { return mix[state().question]; }
    const Sum* writtenSum() const;  // none: the question stands in one line
    bool findsPie() const;
    void layOut();
    void showSum();
    void deal(const Sum& question);
    void deal(const PartOfPie& question);
    void deal(const FractionSum& question);
    void shareRoom();
    void resized(Vec) { after(0, &DailyGame::shareRoom); }

    std::vector<DailyQuestion> mix;
    Ref<Object> panel, directionButton;
    Ref<ColumnBoard> board;
    Ref<ExpressionRow> row;
    Ref<FractionPie> pie;
    Ref<Nib> nib;
    bool isInColumns = true;
};
