#include "play/exam_run.h"

#include "play/game_bar.h"
#include "shell/games.h"
#include "shell/screens.h"
#include "store/exam.h"

namespace {
constexpr const char* examOver = "ExamOver";

bool ask(const ExamQuestion& question) {
    const Way* button = wayNamed(question.ModeName, question.SubModeName);
    GradeLimits details{.carrying = question.carrying};
    if (question.size != "-1") details.offered = question.size;
    return button && Games::exists(*button) && Games::play(*button, details);
}
}  // namespace

void askNextExamQuestion() {
    while (const ExamQuestion* question = Exam::nextQuestion()) {
        if (ask(*question)) return;
        Answer skipped;
        skipped.ModeName = question->ModeName;
        skipped.SubModeName = question->SubModeName;
        skipped.status = 2;
        Exam::add(skipped);
    }
    Exam::end();
    GameBar::leaveGame();
    if (Screens::exists(examOver)) Screens::open(examOver);
}
