/*
 * Shows finished exams on three screens: the result of the one just over, the list of those taken,
 * and the answers of a single one. The first counts from Exam::plan(), the other two work on their
 * own copies of the stored reports. Both lists fill a row from its number, which is an index into
 * the screen's vector, so the vector has to be ready before list->show() and may only change
 * together with another show().
 */
#include "menu/exams/exam_results.h"

#include "locale/dates.h"
#include "locale/locale.h"
#include "menu/exams/exam_setup.h"
#include "menu/main_screen.h"
#include "menu/reports/answer_details.h"
#include "menu/reports/report_card.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/answer_picture.h"
#include "play/result.h"
#include "questions/attempts.h"
#include "shell/gate.h"
#include "shell/topics.h"
#include "store/children.h"

namespace {
Registered<ExamOverScreen> over;
Registered<TakenExamsScreen> list;
Registered<TakenExamScreen> details;
constexpr float rowHeight = 180;

bool isPraised(std::ptrdiff_t right, std::ptrdiff_t total) {
    // 18 of 20 is 0.9 and earns praise, 16 of 20 is 0.8 and doesn't. With no questions 0 / 0 is
    // not a number, the comparison is false and there is no praise.
    return static_cast<float>(right) / static_cast<float>(total) > 0.85;
}

std::string nameOf(const TakenExam& exam) {
    // The topic of a taken exam is either a topic's name or a grade written as a number: "3" gives
    // gradeName(3).
    auto grade = wholeNumber(exam.topic);
    return grade ? gradeName(*grade) : Languages::text(topicNamed(exam.topic).text);
}

std::ptrdiff_t rightOnes(const TakenExam& exam) {
    return std::count_if(exam.answers.begin(), exam.answers.end(),
                         [](auto& answer) { return answer.status == Answer::Right; });
}

void openAnswers(const TakenExam& exam) { Screens::open("TakenExam")->get<TakenExamScreen>()->setData(exam); }
}  // namespace

void ExamOverScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("hand", hand);
    f("middle", middle);
    f("rightTitle", rightTitle);
    f("rightScore", rightScore);
    f("wrongScore", wrongScore);
    f("openRow", openRow);
    f("openScore", openScore);
    f("nib", nib);
    f("onResult", &ExamOverScreen::onResult);
}

void ExamOverScreen::started() {
    Gate::closeFor(1);  // who still answers doesn't press anything here
    const auto& questions = Exam::plan();
    auto count = [&](auto isCounted) { return std::count_if(questions.begin(), questions.end(), isCounted); };
    auto right = count([](auto& question) { return question.status == Answer::Right; });
    auto wrong = count([](auto& question) { return question.status == Answer::Wrong; });
    auto total = static_cast<std::ptrdiff_t>(questions.size());
    // Either the praise or the hand is shown, never both.
    middle->object->setActive(isPraised(right, total));
    hand->setActive(!isPraised(right, total));
    rightTitle->set(std::to_string(right) + " / " + std::to_string(total));
    rightScore->set(std::to_string(right));
    wrongScore->set(std::to_string(wrong));
    // Whatever is neither right nor wrong is open: of 20 questions with 14 right and 4 wrong, 2
    // remain. At 0 the row is hidden.
    openScore->set(std::to_string(total - right - wrong));
    openRow->setActive(total > right + wrong);
    // Nib goes by the stars of praiseFor(), a measure apart from isPraised().
    if (praiseFor(static_cast<int>(right), static_cast<int>(total)).stars > 1)
        nib->setSprite(Sprite::named("nib-cheer"));
}

Sequence ExamOverScreen::onResult(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::close(object);
    // Opened before the answers, so that the list lies beneath them and is there when they close.
    Screens::open("TakenExams");
    // Relies on the exam just over being the last report. The list sorts a copy, so the order here
    // isn't touched.
    openAnswers(Exam::reports().back());
}

void TakenExamsScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("list", list);
    f("nothing", nothing);
    f("onRepeat", &TakenExamsScreen::onRepeat);
    f("onDetails", &TakenExamsScreen::onDetails);
}

// The list is also read again whenever Children tells of a change, not only at the start.
void TakenExamsScreen::woken() { Children::onChange.subscribe(this, &TakenExamsScreen::setData); }

void TakenExamsScreen::setData() {
    exams = Exam::reports();
    // Sorted before the rows are shown, because the row number also leads onRepeat() and
    // onDetails() to their exam.
    std::sort(exams.begin(), exams.end(), [](auto& a, auto& b) { return a.takenAt > b.takenAt; });
    nothing->setActive(exams.empty());
    list->show(exams.size(), [](int) { return rowHeight; }, {this, &TakenExamsScreen::fillRow});
}

void TakenExamsScreen::fillRow(Object* row, int number) {
    const TakenExam& exam = exams[number];
    auto text = [&](const char* name) { return row->findDeep(name)->get<Text>(); };
    // Rows count from 0, the child from 1.
    text("ModeName")->set(std::to_string(number + 1) + ") " + nameOf(exam));
    text("Date")->set(dateText(exam.takenAt));
    text("Timer")->set(minutesAndSeconds(exam.secondsUsed));
    // The total is the stored number of questions, not the number of answers, so a question
    // without an answer still lowers the score.
    text("Score")->set(std::to_string(rightOnes(exam)) + "/" + std::to_string(exam.questionCount));
    // Set either way, so a row that is filled again for another exam shows no praise left from
    // before.
    row->findDeep("Motivation")->setActive(isPraised(rightOnes(exam), exam.questionCount));
}

Sequence TakenExamsScreen::onRepeat(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    int number = list->numberOf(*button);
    // A negative number means that the button belongs to no row. Otherwise the old exam gives the
    // settings for a new one, and beginExam() closes this list if that one starts.
    if (number >= 0) beginExam(ExamSettings::of(exams[number]));
}

Sequence TakenExamsScreen::onDetails(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    int number = list->numberOf(*button);
    if (number >= 0) openAnswers(exams[number]);
}

void TakenExamScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("list", list);
    f("nothing", nothing);
}

void TakenExamScreen::setData(const TakenExam& exam) {
    // Emptied first, so a second call replaces the answers instead of adding to them.
    answers.clear();
    for (const ExamAnswer& given : exam.answers) {
        // Turned into an Answer, the type that AnswerPicture and outcomeOf() work with. Fields not
        // named here keep their defaults.
        Answer& answer = answers.emplace_back();
        answer.topic = given.topic, answer.button = given.button, answer.equation = given.equation;
        answer.status = given.status, answer.given = given.given, answer.seconds = given.seconds;
    }
    nothing->setActive(answers.empty());
    // Unlike in the list of exams, the height depends on the answer, so it is measured for each
    // row against the list's model.
    auto heightOf = [this](int number) { return AnswerPicture::lineHeight(list->model(), answers[number]); };
    list->show(answers.size(), heightOf, {this, &TakenExamScreen::fillRow});
}

void TakenExamScreen::fillRow(Object* row, int number) {
    const Answer& answer = answers[number];
    row->getBelow<AnswerPicture>(true)->show(answer);
    row->findDeep("Ans")->get<Image>()->setSprite(Sprite::named(pictureOf(outcomeOf(answer))));
    row->findDeep("Timer")->get<Text>()->set(shortSeconds(answer.seconds));
}
