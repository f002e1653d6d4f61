// What games share whose answer is worked out in rows, with the keypad, or chosen. A game derived from it says what the
// rows are; its screen builds on "StepsFrame".
#pragma once
#include "boards/steps/board.h"
#include "play/box_game.h"

class StepsGame : public BoxGame {
public:
    void fields(Fields& f) override;
    std::vector<StepRow> solution() const;  // that goes on from what the child has written

protected:
    std::vector<StepRow> rows() const override { return state().choices ? BoxGame::rows() : working(); }
    virtual std::vector<StepRow> working() const = 0;                     // the last boxes are the answer
    virtual std::string withAnswer(const std::string& answer) const = 0;  // the question, for its row

    void layOut() override;
    void shareRoom() override;
    void showWork(bool isOpen) override;
    Object* answerPlace() const override {
        return state().choices ? BoxGame::answerPlace() : steps->cell(entry.row(), entry.box());
    }
    void markWork(bool isRight) override;
    void writeRight() override;
    std::string slipOnTheWay() const override { return ::slipOnTheWay(entry); }

    Ref<LinesBoard> steps;

private:
    Ref<Object> panel;
};
