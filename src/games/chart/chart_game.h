// A chart of products with gaps. The child fills them in any order, each until it is right.
#pragma once
#include "games/chart/chart_board.h"
#include "games/chart/chart_round.h"
#include "play/round_game.h"
#include "questions/forms/sum.h"

class ChartGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    Outcome outcome() const override;
    void onBlock(Object* pressed);  // this gap first
    const std::vector<Sum>& questions() const { return gaps; }

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    void show(Do what) override;
    Object* answerPlace() const override { return board->at(asked().first.whole(), asked().second.whole()); }
    std::string stored(int question) const override { return SumForm::write(gaps.at(question)); }
    std::string entered() const override;
    void describe(Answer& data) const override;

private:
    void shareRoom();
    void resized(Vec) { shareRoom(); }
    void showEquations(const std::string& product);
    void pulse();  // they draw a look
    int nextGap() const;
    void answered(bool right);
    const Sum& asked() const { return gaps.at(state().question); }
    void countLevel();

    std::vector<Sum> gaps;  // of this round
    Ref<ChartBoard> board;
    Ref<Object> equations;  // the product in both orders
    MultiplicationChart chart = Chart_5x5;
    int level = 0;            // rounds played on this chart
    bool isCounted = false;   // this one
    std::string lastMistake;  // a slip that follows on the same one isn't written again
};
