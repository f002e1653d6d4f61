/*
 * Plays a round of written sums in columns. beginRound reads the child's settings, ways turns them
 * into the rules for one sum, and clearBoard builds the entry from both, draws it and finds a
 * place for it. judge takes typed digits into the entry or a chosen number into given; show marks
 * the board and counts right and wrong answers. From these counts adapt and choiceSettings make
 * questions or choices easier or harder.
 */
#include "play/column/column_mode.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/layout/wide.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "questions/sums/follow_up.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
using Children = MultiUserController;
constexpr int easyQuestionCount = 2, hardQuestionCount = 5;
constexpr float clockRoom = 48;

const ModeButton& button() { return GameUIController::button(); }
bool isSet(const char* setting, bool otherwise) {
    auto settings = Children::GetGameplayDetailsFromVisibleModeData(button().topic, button().slot);
    // A setting that is missing gives `otherwise`; a stored one counts as set only when it is 1.
    return settings.attribute(setting).as_int(otherwise) == 1;
}
}  // namespace

ColumnSum columnSum(const EquationDetail& question, int places) {
    ColumnSum sum{.sign = question.operatorType.empty() ? '+' : question.operatorType[0]};
    if (sum.sign == 'x' || sum.sign == 'X') sum.sign = '*';
    for (float number : {question.FirstNumber, question.SecondNumber, question.ThirdNumber}) {
        // A negative number stands for an operand that isn't there.
        if (number < 0) continue;
        Decimal value = exactly(number);
        int behind = std::max(places, value.places());
        // Numbers are kept as whole ones with their count of decimal places: 2.5 becomes 250 with
        // 2 when two places are asked for, and 25 with 1 when none are. Places the number really
        // has are never cut off.
        sum.numbers.push_back({static_cast<long long>((value * powerOfTen(behind)).value()), behind});
    }
    return sum;
}

void ColumnMode::fields(Fields& f) {
    RoundMode::fields(f);
    f("board", board);
    f.may("directionButton", directionButton);
    f.may("carryButton", carryButton);
    f.may("nib", nib);
    f("ChangeQuestionOption", &ColumnMode::ChangeQuestionOption);
    f("carryShowOrNotSet", &ColumnMode::carryShowOrNotSet);
}

void ColumnMode::woken() {
    RoundMode::woken();
    world().onResize.subscribe(this, &ColumnMode::resized);
}

bool ColumnMode::hasRoomForNib() const { return !entry.plan().everyCell && board->isFree(*nib->object); }

// On a wide screen a long working gets the whole height; the head stands above the keys then.
void ColumnMode::makeRoom() {
    constexpr float mostLines = 5;
    static const std::pair<const char*, Placing> places[] = {
        {"Header", placingOn("topRight", {-24, -24}, {352, 98})},
        {"Disc", {.scale = {}}},
        {"Title", placingOn("fill", {}, {}, "18 8 138 0")},
        {"Track", placingOn("topRight", {-24, -134}, {352, 24})},
        {"Panel", placingOn("fill", {}, {}, "144 24 400 24")},
        {"Keypad", placingOn("bottomRight", {-24, 24}, {352, 440})},
    };
    // The number of lines is known only after the board has been drawn, so clearBoard shows the
    // entry before it calls seat.
    bool isLong = Wide::isNow() && board->lines() > mostLines;
    for (const auto& [part, placing] : places)
        if (auto each = object->findDeep(part)) isLong ? each->setPlacing(placing) : each->get<Wide>()->follow();
    if (keypad) keypad->arrange();
}

// Beside the buttons only where the sum would lie under them: a long divisor does.
void ColumnMode::seat() {
    // The panel may change its size here, so this comes before anything is measured.
    makeRoom();
    constexpr float buttonRoom = 88;
    Object::Edges edges = board->object->edges();
    auto lean = [&](float left) {
        edges.left = left;
        board->object->setEdges(edges);
        board->arrange();
    };
    auto isCovering = [&](const Object* button) { return button->isActive() && !board->isFree(*button); };
    // The sum is measured without the lean first; otherwise the space given to the question before
    // would hide that it isn't needed now.
    lean(0);
    if (directionButton) {
        // Looks at all buttons beside the direction button, and those not active cover nothing.
        const auto& buttons = directionButton->parent()->children();
        if (std::any_of(buttons.begin(), buttons.end(), isCovering)) lean(buttonRoom);
    }
    if (nib) nib->setRoom(hasRoomForNib());
}

void ColumnMode::beginRound(std::vector<EquationDetail> questions) {
    QuestionGenerator::instance.lstEquations = std::move(questions);
    continuasWrongCount = continuasRightCount = 0;
    isEasyOrHardQuestionGiven = false;
    isVerticalQuestionOption = isSet("isShowVertical", true);
    isansTypeLeftToRight = Children::GetCurrentChildValueInt("isAnsFromLeftTORight") == 1;
    isAutoCarry = isSet("isShowAutoCarry", false);
    // Must follow the reading of the settings, which it overrules.
    if (ExamModeHelper::isExamRunning()) isVerticalQuestionOption = true, isAutoCarry = false;  // the same for all
}

ColumnWays ColumnMode::ways() const {
    ColumnWays ways;
    ways.choices = state().choices;
    ways.fromTens = Children::GetCurrentChildValueInt("isMulFromTens") == 1;
    ways.inOneLine = !isVerticalQuestionOption;
    // A sum in one line is always written from left to right, and that leaves the carries unseen
    // whatever isAutoCarry says.
    ways.leftToRight = isansTypeLeftToRight || ways.inOneLine;  // as one writes a number
    ways.longForm = !ways.inOneLine;
    ways.carries = ways.leftToRight ? Carries::Unseen : isAutoCarry ? Carries::Filled : Carries::Typed;
    return ways;
}

// After some wrong answers comes an easier question, after some right ones a harder one.
void ColumnMode::adapt() {
    if (!state().choices) isEasyOrHardQuestionGiven = false;  // only choices can be made easier instead
    if (state().question == 0 || isEasyOrHardQuestionGiven) return;
    bool easier = continuasWrongCount >= easyQuestionCount;
    // Two wrong answers ask for easier questions, five right ones for harder; if both are reached,
    // easier wins. When adapts refuses, the counts stay as they are.
    if ((!easier && continuasRightCount < hardQuestionCount) || !adapts(!easier)) return;
    GeneratEasyOrHardQuestions(QuestionGenerator::instance.lstEquations, state().question, easier,
                               GameUIController::launch().isDoubleModeStart);
    continuasWrongCount = continuasRightCount = 0;
    // With choices the two kinds of help take turns. Two wrong answers bring an easier question
    // and set this flag; two more make choiceSettings ask for easier choices and clear it, and
    // then adapt may act again.
    isEasyOrHardQuestionGiven = state().choices;
}

void ColumnMode::clearBoard() {
    // Sum and ways are read afresh, so a changed direction takes effect here, and all that was
    // typed is dropped.
    entry = ColumnEntry(sum(), ways());
    given.clear();
    currentRunningAns = entry.plan().answer;
    // Room for the clock is set before seat, which reads these edges and changes only the left
    // one.
    if (state().isTimed() || isChallenge()) board->object->setEdges({0, 0, 0, clockRoom});
    board->show(entry);
    updateButtons();
    seat();
}

void ColumnMode::showOptions(Why why) {
    // A retry keeps the choices that are on the screen.
    if (state().choices && why != Why::Retry) options->deal(wrongChoices(), currentRunningAns);
}

std::vector<std::string> ColumnMode::wrongChoices() {
    return Generat4AnsOption(readFloat(currentRunningAns), choiceCount(), choiceSettings());
}

void ColumnMode::offerCarries(bool isOffered) {
    carryButton->setActive(isOffered);
    carryButton->find("Icon")->get<Image>()->setAlpha(isAutoCarry ? 255 : 110);
}

int ColumnMode::choiceCount() const {
    // Keeps the number between 4 and 6: a stored 0 gives 4, and 9 gives 6.
    return std::clamp(Children::GetCurrentChildValueInt("optionForAnsSelection"), 4, 6);
}

NumberChoices ColumnMode::choiceSettings() {
    NumberChoices choices;
    if (isEasyOrHardQuestionGiven && continuasWrongCount >= easyQuestionCount)
        choices.level = NumberChoices::Easy;
    else if (isEasyOrHardQuestionGiven && continuasRightCount >= hardQuestionCount)
        choices.level = NumberChoices::Hard;
    if (choices.level != NumberChoices::Usual) isEasyOrHardQuestionGiven = false;
    return choices;
}

Verdict ColumnMode::judge(const AnswerEntry& pressed) {
    if (state().choices) {
        given = pressed.value;
        board->showChoice(given);
        return RoundMode::judge(pressed);
    }
    // The value "10" takes back the last entry; of any other key only the first character is
    // typed.
    if (pressed.value == "10")
        entry.back();
    else
        entry.type(pressed.value[0]);
    board->show(entry);
    // given changes only when the entry is complete, so until then it isn't the present work.
    if (!entry.isComplete()) return Verdict::Unfinished;
    given = entry.answer();
    return entry.isRight() ? Verdict::Right : Verdict::Wrong;
}

void ColumnMode::show(Do what) {
    if (what == Do::Reveal) {
        // Only the board shows the right answer; given stays the child's own for describe. The
        // return below keeps a reveal out of the counts.
        board->showChoice(currentRunningAns);
        board->mark(board->resultCells(), true);
    }
    if (what != Do::Right && what != Do::Wrong) return;
    bool right = what == Do::Right;
    if (nib) nib->answered(right);
    (right ? continuasRightCount : continuasWrongCount)++;
    asked().enterAns = readFloat(given);
    asked().answered(right, !right, false);
    // A choice is marked as a whole in the result cells, typed work through its entry.
    if (state().choices) return board->mark(board->resultCells(), right);
    board->judge(entry, right);
}

void ColumnMode::describe(SumwiseData& data) const {
    data.CurrentWrongAnswer = data.AnswerStatus == 2 ? "0" : given;
    // -1 stands for a button that wasn't offered.
    data.isAutoCarry = carryButton->isActive() ? isAutoCarry : -1;
    data.QuestionDirection = directionButton->isActive() ? (isVerticalQuestionOption ? 1 : 2) : -1;
    data.AnswerDirection = isansTypeLeftToRight;
}

std::string ColumnMode::answerLine(int question) const {
    return ::answerLine(QuestionGenerator::instance.getCurrentQuestionDetail(question));
}

void ColumnMode::ChangeQuestionOption(Object* pressed) {
    if (!press(pressed) || state().state != Round::Open) return;
    isVerticalQuestionOption = !isVerticalQuestionOption;
    // Stored for this mode, so the next beginRound starts with the same direction.
    Children::setGameplayDetailsFromVisibleModeData(button().topic, button().slot, "isShowVertical",
                                                    isVerticalQuestionOption ? "1" : "0");
    round.touched();
    clearBoard();
}

void ColumnMode::carryShowOrNotSet(Object* pressed) {
    if (!press(pressed) || state().state != Round::Open) return;
    if (!ExamModeHelper::isExamRunning()) firstHelp("Help_CarryForward");
    isAutoCarry = !isAutoCarry;
    round.touched();
    // ways is asked after the switch. The entry itself stays, unlike in ChangeQuestionOption,
    // where the board starts anew.
    entry.setCarries(ways().carries);
    board->show(entry);
    updateButtons();
}
