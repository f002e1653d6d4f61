#include "play/exam_run.h"

#include "play/bar.h"
#include "shell/game_controller.h"
#include "shell/stack.h"
#include "store/exam.h"

namespace {
constexpr const char* examOver = "ExamOverScreen";

bool ask(const ExamEquationDetail& question) {
    const ModeButton* button = modeButton(question.ModeName, question.SubModeName);
    GradeModeDetails details{.CarryBorrowReminderValue = question.CarryBorrowReminderValue};
    if (question.SelectedDigitStr != "-1") details.MultiSelectValue = question.SelectedDigitStr;
    return button && GameUIController::exists(*button) && GameUIController::play(*button, details);
}
}  // namespace

void askNextExamQuestion() {
    while (const ExamEquationDetail* question = ExamModeHelper::nextQuestion()) {
        if (ask(*question)) return;
        SumwiseData skipped;
        skipped.ModeName = question->ModeName;
        skipped.SubModeName = question->SubModeName;
        skipped.AnswerStatus = 2;
        ExamModeHelper::OnWriteExamReportData(skipped);
    }
    ExamModeHelper::end();
    GamePlayUI::GamePlayCloseEventCalled();
    if (StackManager::exists(examOver)) StackManager::SpawnUIScreen(examOver);
}
