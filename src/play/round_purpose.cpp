/*
 * Picks how a round behaves when it isn't plain play. now() asks Games for the purpose and makes a
 * new object; the base class with its defaults serves when neither a test nor a report is on. A
 * test question takes its settings, clock and counts from Exam and gives its answers back to it,
 * while a reported one drops time limits and records and leaves the game at its end.
 */
#include "play/round_purpose.h"

#include "play/exam_run.h"
#include "play/game_bar.h"
#include "shell/games.h"
#include "store/exam.h"

namespace {
class TestQuestion : public RoundPurpose {
    int draws = 0;

    // Of short ways the first draws may hold nothing new.
    int choose(int count, const std::function<std::string(int)>& stored) override {
        constexpr int most = 20;
        std::vector<std::string> drawn;
        for (int i = 0; i < count; ++i) drawn.push_back(stored(i));
        const bool isLast = ++draws == most;
        const int chosen = chooseForExam(drawn, isLast);
        // On the 20th draw -1 becomes 0, so the first question drawn is taken and drawing comes to
        // an end. Before that, -1 passes through and asks for others.
        return isLast ? std::max(0, chosen) : chosen;
    }
    void settle(RoundRules& rules) const override { rules.exam = true; }
    bool byChoices(bool wanted, bool canType) const override { return canType ? Exam::settings().byChoices : wanted; }
    bool isPlay() const override { return false; }
    bool showsVerdicts() const override { return false; }
    bool offersWorkout() const override { return false; }  // the board can show the answer
    void keep(const Answer& answer) const override { Exam::add(answer); }
    void end() const override { askNextExamQuestion(); }
    void count(int& finished, int& total) const override {
        finished = Exam::questionIndex();
        total = static_cast<int>(Exam::plan().size());
    }
    std::string clock() const override { return Exam::settings().isTimed ? Exam::clockText() : ""; }
    bool isNearlyOver() const override { return Exam::settings().isTimed && Exam::remainingTime() <= 30; }
};

class ReportedQuestion : public RoundPurpose {
    void settle(RoundRules& rules) const override {
        rules.choices.records = rules.keypad.records = 0;
        rules.secondsPerQuestion = rules.secondsPerRound = 0;
    }
    // The keypad wins wherever typing is possible; choices remain only if they were wanted and
    // nothing can be typed.
    bool byChoices(bool wanted, bool canType) const override { return wanted && !canType; }
    bool isPlay() const override { return false; }
    void end() const override { GameBar::leaveGame(); }
};
}  // namespace

std::unique_ptr<RoundPurpose> RoundPurpose::now() {
    if (Games::isFor(Purpose::Test)) return std::make_unique<TestQuestion>();
    if (Games::isFor(Purpose::Report)) return std::make_unique<ReportedQuestion>();
    return std::make_unique<RoundPurpose>();
}
