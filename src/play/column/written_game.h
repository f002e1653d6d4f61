// What games on the column board share: how the child likes to write, what it has written, marks, records, and
// questions that follow how well it does. A game derived from it says which sum is asked.
#pragma once
#include "boards/column/board.h"
#include "boards/nib.h"
#include "play/round_game.h"
#include "questions/choices.h"

// A question as the board takes it. Its numbers get at least so many places: 2.5 is 2.50.
ColumnSum columnSum(const Sum& question, int places = 0);

class WrittenGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    std::string tutorialScreen() const override { return "ColumnTutorial"; }
    const ColumnEntry& work() const { return entry; }  // as the child has written it
    std::vector<Sum> sums;                             // of this round

    void onDirection(Object* pressed);  // columns or one line
    void onCarries(Object* pressed);    // carries by themselves or not

protected:
    virtual ColumnSum sum() const { return columnSum(asked()); }
    virtual ColumnSettings settings() const;
    virtual bool adapts(bool /*harder*/) const { return false; }  // may the next question be harder, or easier?
    virtual bool asksDoubles() const { return false; }
    virtual NumberChoices likelySlips() const { return slipsIn(asked()); }
    virtual void updateButtons() {}
    virtual bool hasRoomForNib() const;
    Verdict judge(const AnswerEntry& pressed) override;
    std::string slipOnTheWay() const override { return entry.slipOnTheWay(); }
    void describe(Answer& data) const override;
    void show(Do what) override;
    void writeRight() override;
    Object* answerPlace() const override {
        return state().choices ? RoundGame::answerPlace() : board->cell(board->resultCells().back());
    }

    std::string stored(int question) const override;
    const Sum& asked() const { return sums.at(state().question); }
    int beginRound(std::vector<Sum> questions);   // as the child likes to write
    void adapt();                                 // before a new question is shown
    void clearBoard(Why why, Written kept = {});  // all but `kept`; another question brings new choices
    void offerCarries(bool isOffered);

    Ref<ColumnBoard> board;
    Ref<Object> directionButton, carryButton;
    Ref<Nib> nib;
    ColumnEntry entry;
    bool isInColumns = true, fillsCarries = true, isFromLeft = false;

private:
    std::vector<std::string> wrongChoices();
    void seat();
    bool isLongRound() const;
    void resized(Vec) { after(0, &WrittenGame::seat); }  // when the board has its new size
    Written otherWork;  // what the child has left in one line, or in columns, to look at the other one
    bool hasAdapted = false;
    int recentSlips = 0, recentHits = 0;  // since a question was last made easier or harder
};
