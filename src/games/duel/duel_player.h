// One of the two halves of the duel: the question as this child sees it, the answers, and what is reached so far.
#pragma once
#include "boards/answer_options.h"
#include "boards/expression_row.h"
#include "games/duel/duel_round.h"
#include "play/game.h"

class DuelPlayer : public Component {
public:
    void fields(Fields& f) override;

    void wait(const std::string& countdown);  // until the duel begins
    void ask(const DuelQuestion& question);
    void answered(Object* option, bool right);  // a wrong answer doesn't stay
    void tooLate();                             // the other one was quicker: its answers turn faint
    bool isWaiting() const { return waits; }    // after a wrong one
    void leave();
    void showProgress(const std::string& question, const std::string& secondsLeft);

    Outcome score;
    bool hasTried = false;  // this question, in vain

private:
    void write(const std::string& answer);
    void again();
    bool waits = false;
    Ref<ExpressionRow> row;
    Ref<AnswerOptions> options;
    Ref<class Text> start, counter, clock, right;
};
