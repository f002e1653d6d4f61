// What games share whose question has empty boxes: 7 + □ = 12. The child fills them by choice or keypad. A game derived
// from it shows the question and says what belongs in the boxes.
#pragma once
#include "boards/expression_row.h"
#include "boards/nib.h"
#include "boards/steps/entry.h"
#include "play/round_game.h"
#include "play/workout/workout.h"

class BoxGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    void onSigns(Object* pressed);  // signs by themselves or not
    const StepEntry& work() const { return entry; }

protected:
    virtual std::string expression() const { return {}; }  // the question with its boxes, as the row shows it
    virtual void layOut() { row->show(expression()); }     // for a question that is more than that
    virtual std::vector<StepBox> wanted() const = 0;       // in the boxes. The last one, or fraction, is the answer
    virtual std::vector<StepRow> rows() const { return {{wanted()}}; }
    virtual std::vector<std::string> wrongChoices(int count) const = 0;      // `count` has the right one too
    virtual std::vector<Ref<Object>> boxes() const { return row->boxes(); }  // those to fill now
    virtual std::string hintKind() const { return {}; }                      // see play/answer_hint.h; empty: no hints
    virtual void dealOptions();
    virtual void shareRoom();  // when the question stands, and when the window is turned
    virtual void showWork(bool isOpen);
    virtual void markWork(bool isRight);
    virtual bool signsFill() const;  // by themselves
    void showKeys();                 // for the box that is next

    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    std::string slipOnTheWay() const override;
    void show(Do what) override;
    void writeRight() override;
    Object* answerPlace() const override { return state().choices ? RoundGame::answerPlace() : &*boxes().back(); }
    void describe(Answer& data) const override;

    StepEntry entry;
    Ref<ExpressionRow> row;
    Ref<Nib> nib;

private:
    std::string answerIn(const std::vector<std::string>& texts) const;
    std::vector<std::string> written() const;
    void fitBoxes();
    void showSignButton();
    void resized(Vec) { shareRoom(); }
    Ref<Object> signs;    // of games that have signs to fill in
    Ref<Object> workout;  // of those with more to work out
};
