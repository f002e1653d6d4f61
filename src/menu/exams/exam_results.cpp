#include "menu/exams/exam_results.h"

#include "locale/locale.h"
#include "menu/exams/exam_setup.h"
#include "menu/main_screen.h"
#include "menu/reports/answer_details.h"
#include "menu/reports/answer_picture.h"
#include "menu/reports/report_card.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "shell/gate.h"
#include "shell/topics.h"
#include "store/children.h"

namespace {
Registered<ExamOverScreen> over;
Registered<CompletedExamListScreen> list;
Registered<CompletedExamListDetailScreen> details;
constexpr float rowHeight = 136, answerHeight = 104;

bool isPraised(std::ptrdiff_t right, std::ptrdiff_t total) {
    return static_cast<float>(right) / static_cast<float>(total) > 0.85;
}

std::string nameOf(const ExamReportDetail& exam) {
    auto grade = wholeNumber(exam.ModeName);
    return grade ? gradeName(*grade) : LocaleManager::GetTextFromID(topicNamed(exam.ModeName).text);
}

std::ptrdiff_t rightOnes(const ExamReportDetail& exam) {
    return std::count_if(exam.lstOfExamEquation.begin(), exam.lstOfExamEquation.end(),
                         [](auto& answer) { return answer.AnswerStatus == 1; });
}

std::string duration(int seconds) {
    return std::to_string(seconds / 60) + LocaleManager::GetTextFromID("txtMinuteShort") + " " +
           shortSeconds(seconds % 60);
}
}  // namespace

void ExamOverScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("handButton", handButton);
    f("CenterTxt", CenterTxt);
    f("correctTitle", correctTitle);
    f("correctScore", correctScore);
    f("WrongScore", WrongScore);
    f("OnResultButtonClick", &ExamOverScreen::OnResultButtonClick);
}

void ExamOverScreen::started() {
    InputController::DisableInputForDelay(1);  // who still answers doesn't press anything here
    const auto& questions = ExamModeHelper::lstExamEquationDetail();
    auto count = [&](auto isCounted) { return std::count_if(questions.begin(), questions.end(), isCounted); };
    auto right = count([](auto& question) { return question.AnsStatus == 1; });
    auto wrong = count([](auto& question) { return question.AnsStatus == 0; });
    auto total = static_cast<std::ptrdiff_t>(questions.size());
    CenterTxt->object->setActive(isPraised(right, total));
    handButton->setActive(!isPraised(right, total));
    correctTitle->set(std::to_string(right) + " / " + std::to_string(total));
    correctScore->set(std::to_string(right));
    WrongScore->set(std::to_string(wrong));
}

Sequence ExamOverScreen::OnResultButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    StackManager::close(object);
    StackManager::SpawnUIScreen("CompletedExamListScreen");
}

void CompletedExamListScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("list", list);
    f("NoData", NoData);
    f("onRepeatButtonClick", &CompletedExamListScreen::onRepeatButtonClick);
    f("onDetailButtonClick", &CompletedExamListScreen::onDetailButtonClick);
}

void CompletedExamListScreen::woken() {
    MultiUserController::onCurrentChildChange.subscribe(this, &CompletedExamListScreen::setData);
}

void CompletedExamListScreen::setData() {
    exams = ExamModeHelper::reports();
    std::sort(exams.begin(), exams.end(), [](auto& a, auto& b) { return a.TakenTimeStamp > b.TakenTimeStamp; });
    NoData->setActive(exams.empty());
    list->show(std::vector<float>(exams.size(), rowHeight), {this, &CompletedExamListScreen::SetResultRow});
}

void CompletedExamListScreen::SetResultRow(Object* row, int number) {
    const ExamReportDetail& exam = exams[static_cast<size_t>(number)];
    auto text = [&](const char* name) { return row->findDeep(name)->get<Text>(); };
    text("ModeName")->set(std::to_string(number + 1) + ") " + nameOf(exam));
    text("Date")->set(dateText(exam.TakenTimeStamp, "/"));
    text("Timer")->set(duration(exam.CompleteDuration));
    text("Score")->set(std::to_string(rightOnes(exam)) + "/" + std::to_string(exam.TotalNumOfQuestion));
    row->findDeep("Motivation")->setActive(isPraised(rightOnes(exam), exam.TotalNumOfQuestion));
}

Sequence CompletedExamListScreen::onRepeatButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    int number = list->numberOf(*button);
    if (number >= 0) beginExam(ExamSettings::of(exams[static_cast<size_t>(number)]));
}

Sequence CompletedExamListScreen::onDetailButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    int number = list->numberOf(*button);
    if (number < 0) co_return;
    StackManager::SpawnUIScreen("CompletedExamListDetailScreen")
        ->get<CompletedExamListDetailScreen>()
        ->setData(exams[static_cast<size_t>(number)]);
}

void CompletedExamListDetailScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("list", list);
    f("NoData", NoData);
}

void CompletedExamListDetailScreen::setData(const ExamReportDetail& exam) {
    answers = exam.lstOfExamEquation;
    NoData->setActive(answers.empty());
    list->show(std::vector<float>(answers.size(), answerHeight), {this, &CompletedExamListDetailScreen::SetResultRow});
}

void CompletedExamListDetailScreen::SetResultRow(Object* row, int number) {
    const ExamReportEquation& answer = answers[static_cast<size_t>(number)];
    SumwiseData shown;
    shown.ModeName = answer.ModeName, shown.SubModeName = answer.SubModeName, shown.Equation = answer.Equation;
    shown.AnswerStatus = answer.AnswerStatus, shown.CurrentWrongAnswer = answer.GivenAnswer;
    row->getBelow<AnswerPicture>(true)->show(shown);
    row->findDeep("Ans")->get<Image>()->setSprite(Sprite::named(answer.AnswerStatus == 1 ? "check" : "cross"));
    row->findDeep("Timer")->get<Text>()->set(shortSeconds(answer.TimeToSolveQuestion));
}
