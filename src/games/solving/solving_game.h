// Expressions that are solved row by row: mixed operations, equations in x, and terms to collect. By choices there is
// only the answer to find.
#pragma once
#include "boards/nib.h"
#include "boards/steps/lines_board.h"
#include "games/solving/rows.h"
#include "platform/show/text.h"
#include "play/round_game.h"

class SolvingGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    void onSigns(Object* pressed);  // signs by themselves or not
    void onAutoFill(Object* pressed);
    void onRules(Object* pressed);
    std::string answerLine(int question) const override;
    void drawAnswer(int question, Object& line) const override;
    const StepEntry& work() const { return entry; }
    const WorkedQuestion& question() const { return asked(); }
    Solving kind() const { return asks; }
    std::string tutorialScreen() const override;

    // Of mixed operations: the word that says their order, and the place of a part's sign in it.
    static void showRules(Object& card);
    static std::string ruleOf(const std::string& part);

protected:
    int generate() override;
    std::vector<ColumnSum> workNow() const override;
    RoundRules rules() const override;
    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    std::string slipOnTheWay() const override;
    void show(Do what) override;
    void writeRight() override;
    Object* answerPlace() const override {
        return state().choices ? RoundGame::answerPlace() : steps->cell(entry.row(), entry.box());
    }
    std::string stored(int question) const override;
    void describe(Answer& data) const override;

private:
    struct Variant;
    const Variant& game() const;
    const WorkedQuestion& asked() const { return expressions.at(state().question); }
    unsigned filled() const;
    bool hasRules() const { return rulesContent; }
    void dealOptions();
    std::vector<std::string> wrongAnswers() const;
    void takeOtherWay(const std::string& key);
    void refill();
    void showWork();
    void colourSteps();
    void showWorkout();
    void showTools();
    void showRules(bool isFromClick);
    void shareRoom();
    void seatNib();
    void resized(Vec) { shareRoom(); }

    Solving asks = Solving::Simplify;
    Ref<LinesBoard> steps;
    Ref<Nib> nib;
    Ref<Object> signs, autoFill, rulesButton, rulesContent;
    Ref<Image> workout;
    std::vector<WorkedQuestion> expressions;  // of this round
    StepEntry entry;
    bool fillsSteps = false, showsRules = false;
};

// The parts of each row that is done, in the colours of their signs.
void showNextParts(LinesBoard& board, const WorkedQuestion& question, const StepEntry& entry, bool inColour);
