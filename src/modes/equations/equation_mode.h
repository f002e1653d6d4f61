// What games with equations share: their questions, how an answer is kept with them, and a board to work it out.
#pragma once
#include "play/box_mode.h"
#include "play/workout/workout.h"
#include "questions/records.h"

std::string inverseSign(const std::string& sign);  // what takes "+", "-", "*" or "/" back

class EquationMode : public BoxMode {
public:
    void fields(Fields& f) override;
    void drawAnswer(int question, Object& line) const override;
    Sequence onWorkout(Object* pressed);
    EquationAlgebraDetail& asked() const;

protected:
    int begin(std::vector<EquationAlgebraDetail> questions);
    virtual std::vector<ColumnSum> workNow() const { return {}; }  // what the child may work out in columns
    std::vector<std::string> wrongChoices(int count) const override;
    void showWork(bool isOpen) override;
    void keepAnswer(bool isRight) override;

private:
    Ref<Object> workout;
};
