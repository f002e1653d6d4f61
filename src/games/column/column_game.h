// Sums in columns: all four operations, by keypad or choices, and everything that is made of them (against the clock,
// three numbers, doubles, tables, missing digits, easy maths, the number line).
#pragma once
#include <map>

#include "games/column/column_round.h"
#include "games/column/counting_aids.h"
#include "play/column/written_game.h"

class ColumnGame : public WrittenGame {
public:
    void fields(Fields& f) override;

    void started() override;
    void newRound(bool fromResult) override;
    void onTable(Object* pressed);
    bool offersAnswerTypes() const override;
    std::string tutorialScreen() const override;

protected:
    int generate() override;
    void ask(Why why) override;
    ColumnSettings settings() const override;
    bool adapts(bool harder) const override;
    NumberChoices likelySlips() const override;
    void updateButtons() override;
    bool hasRoomForNib() const override;
    RoundRules rules() const override;
    bool startsWithChoices() const override;
    std::string stored(int question) const override;
    void describe(Answer& data) const override;
    void show(Do what) override;
    bool turnsPages() const override { return !Games::isPlaying(Kind::Table); }

private:
    bool isLong() const { return entry.plan().everyCell; }
    bool asksDigits() const;
    bool asksRemainders() const;
    void keepWork();
    void pointAtTable();
    void showAids();
    std::string withBoxes() const;

    Ref<Object> tableButton;
    Ref<TableLines> table;
    Ref<NumberLine> numberLine;
    ColumnRound setUp;
    std::vector<int> hidden;
    std::map<int, std::string> shown;  // questions with boxes in them
    int hiddenRow = 0, tableLooks = 0;
};
