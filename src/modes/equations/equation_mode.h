// What games with equations share: one is shown with empty boxes, which the child fills by choice or keypad. A game
// derived from it says what stands there and what belongs in the boxes.
#pragma once
#include "play/expression_row.h"
#include "play/nib.h"
#include "play/round_mode.h"
#include "play/steps/entry.h"
#include "play/workout/workout.h"
#include "questions/records.h"
#include "shell/game_controller.h"

std::string emptyBox(const std::string& answer);   // in an expression, with a place for each digit
std::string inverseSign(const std::string& sign);  // what takes "+", "-", "*" or "/" back

class EquationMode : public RoundMode {
public:
    void fields(Fields& f) override;
    void woken() override;
    void drawAnswer(int question, Object& line) const override;
    Sequence onWorkout(Object* pressed);
    const StepEntry& work() const { return entry; }
    EquationAlgebraDetail& asked() const;

protected:
    virtual std::string expression() const = 0;      // as the row shows it
    virtual std::vector<StepBox> boxes() const = 0;  // for each box of the row; the last one is the answer
    virtual std::vector<ColumnSum> workNow() const { return {}; }  // what the child may work out in columns
    virtual std::string hintKind() const { return {}; }            // see play/answer_hint.h; empty: no hints

    int begin(std::vector<EquationAlgebraDetail> questions);
    void setQuestionAndOpion(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    void show(Do what) override;
    void describe(SumwiseData& data) const override;
    void setSignsFill(bool on);

    std::string given;  // the answer as the child gave it
    bool isAutoSignEnter = true;

private:
    void showWork(bool isOpen);
    void dealOptions();
    void placeNib() { nib->setRoom(row->leavesFree(*nib->object)); }
    void resized(Vec) { placeNib(); }
    Ref<ExpressionRow> row;
    Ref<Nib> nib;
    Ref<Object> workout;
    StepEntry entry;
};
