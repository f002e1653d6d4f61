// Sums in columns: all four operations, by keypad or choices. What is asked in another way is derived from it, see
// column_games.cpp.
#pragma once
#include <map>

#include "play/column/written_game.h"
#include "questions/sums/sums.h"

// As the child has set it, unless its grade doesn't carry yet.
SumSettings sumsOfChild(char sign, bool isCarryFree = false);
// The same for all children of a grade. Answers to choose from can't name a remainder.
SumSettings sumsOfTest(char sign, bool isCarryFree, bool byChoices);

struct ColumnRules {
    enum Layout { AsChosen, Columns, Line } layout = AsChosen;
    std::string tutorial = "ColumnTutorial";
    bool adapts = true;         // to how well the child does
    bool hasRemainders = true;  // if the child wants them
    bool inHead = false;        // written from the left, without a working
};

class ColumnGame : public WrittenGame {
public:
    explicit ColumnGame(ColumnRules rules = {}) : game(std::move(rules)) {}
    void fields(Fields& f) override;

    void onTable(Object* pressed);
    std::string tutorialScreen() const override;

protected:
    virtual std::vector<Sum> draw(int count);
    virtual void prepare() {}  // before a new question is shown
    virtual bool hasCarries() const;
    bool asksRemainders() const;
    SumSettings wanted() const;  // as the child has set it, or as a test asks

    int generate() override;
    void ask(Why why) override;
    ColumnSettings settings() const override;
    bool adapts(bool harder) const override;
    void updateButtons() override;
    RoundRules rules() const override;
    bool hasRoomForNib() const override { return game.layout != ColumnRules::Line && WrittenGame::hasRoomForNib(); }
    std::string stored(int question) const override;
    void describe(Answer& data) const override;
    void show(Do what) override;

private:
    void keepWork();
    std::string withBoxes() const;

    const ColumnRules game;
    Ref<Object> tableButton;
    std::map<int, std::string> shown;  // questions with boxes in them
    int tableLooks = 0;
};
