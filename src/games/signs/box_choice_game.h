// What the games with signs share: an expression with boxes, each of them filled by a choice and never by keypad. A
// game derived from it says which expression is asked, and which box is next.
#pragma once
#include "boards/expression_row.h"
#include "boards/nib.h"
#include "play/round_game.h"

class BoxChoiceGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;

protected:
    RoundRules rules() const override;
    Verdict judge(const AnswerEntry& pressed) override;
    void show(Do what) override;

    void showExpression(const std::string& expression);
    void openBox(size_t number);  // it is empty and waits for the answer
    const std::vector<Ref<Object>>& boxes() const { return row->boxes(); }
    Object* box() const { return boxes()[open]; }  // the one that waits

private:
    void write(const std::string& answer);
    void placeNib() { nib->setRoom(row->leavesFree(nib->place())); }
    void resized(Vec) { placeNib(); }
    Ref<ExpressionRow> row;
    Ref<Nib> nib;
    size_t open = 0;
};
