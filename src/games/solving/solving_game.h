// Expressions that are solved row by row. By choices there is only the answer to find.
#pragma once
#include "boards/nib.h"
#include "boards/steps/board.h"
#include "games/solving/rows.h"
#include "platform/show/text.h"
#include "play/round_game.h"

struct SolvingRules {
    Solving kind;  // how its rows are written
    std::vector<WorkedQuestion> (*questions)();
    const char* tutorial;
    std::string (*write)(const WorkedQuestion&);  // its form
    std::optional<WorkedQuestion> (*read)(const Answer&);
};

class SolvingGame : public RoundGame {
public:
    explicit SolvingGame(const SolvingRules& game) : game(game) {}
    void fields(Fields& f) override;
    void woken() override;
    void onSigns(Object* pressed);  // signs by themselves or not
    const StepEntry& work() const { return entry; }
    std::vector<StepRow> solution() const;  // that goes on from what the child has written
    const WorkedQuestion& asked() const { return expressions.at(state().question); }
    Solving kind() const { return game.kind; }
    std::string tutorialScreen() const override { return game.tutorial; }

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    std::string slipOnTheWay() const override { return ::slipOnTheWay(entry); }
    void show(Do what) override;
    void writeRight() override;
    Object* answerPlace() const override {
        return state().choices ? RoundGame::answerPlace() : steps->cell(entry.row(), entry.box());
    }
    std::string stored(int question) const override { return game.write(expressions.at(question)); }
    void describe(Answer& data) const override;

    virtual std::vector<std::string> wrongAnswers() const;
    virtual unsigned filled() const;  // what the game writes by itself
    virtual void showWork();          // what is written, and the keys for the next box
    virtual void showTools();
    virtual void shareRoom();
    virtual void seatNib() { nib->setRoom(steps->leavesFree(nib->place())); }
    void leaveAbove(float room);
    void refill();

    Ref<LinesBoard> steps;
    Ref<Nib> nib;
    Ref<Object> signs;
    std::vector<WorkedQuestion> expressions;  // of this round
    StepEntry entry;
    static constexpr float edge = 28, tools = 104;  // around the rows

private:
    void resized(Vec) { shareRoom(); }
    const SolvingRules game;
};
