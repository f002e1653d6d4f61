#include "modes/column/digit_addition_mode.h"

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "platform/show/text.h"
#include "play/popups.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/digits.h"
#include "questions/question_generator.h"
#include "questions/sums/follow_up.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<DigitAdditionMode> registered;
using Children = MultiUserController;
constexpr const char* tableChooser = "TableSelectionPopup";
constexpr int easyQuestionCount = 2, hardQuestionCount = 5;

bool isTimes() { return operatorOfRound() == "*"; }
const Launch& launch() { return GameUIController::launch(); }
pugi::xml_node settings() {
    return Children::GetGameplayDetailsFromVisibleModeData(GameUIController::button().topic,
                                                           GameUIController::button().slot);
}
void remember(const char* setting, bool on) {
    Children::setGameplayDetailsFromVisibleModeData(GameUIController::button().topic, GameUIController::button().slot,
                                                    setting, on ? "1" : "0");
}
bool childHas(const char* key) { return Children::GetCurrentChildValueInt(key) == 1; }
}  // namespace

void DigitAdditionMode::fields(Fields& f) {
    RoundMode::fields(f);
    f("board", board);
    f("directionButton", directionButton);
    f("carryButton", carryButton);
    f("tableButton", tableButton);
    f("remainder", remainder);
    f("nib", nib);
    f("table", table);
    f("numberLine", numberLine);
    f("ChangeQuestionOption", &DigitAdditionMode::ChangeQuestionOption);
    f("carryShowOrNotSet", &DigitAdditionMode::carryShowOrNotSet);
    f("onTableButtonClick", &DigitAdditionMode::onTableButtonClick);
}

int DigitAdditionMode::generate() {
    setUp = makeColumnRound();
    QuestionGenerator::instance.lstEquations = setUp.questions;
    continuasWrongCount = continuasRightCount = TimeTableOpenCount = 0;
    isEasyOrHardQuestionGiven = false;
    isVerticalQuestionOption = settings().attribute("isShowVertical").as_int(1) == 1;
    isansTypeLeftToRight = childHas("isAnsFromLeftTORight") || launch().isEasymath || launch().isLineMethodMode;
    isAutoCarry = settings().attribute("isShowAutoCarry").as_int() == 1 || isansTypeLeftToRight;
    return setUp.count;
}

bool DigitAdditionMode::asksDigits() const { return launch().isMissingNumber || launch().isMissingDigit; }

RoundRules DigitAdditionMode::rules() const {
    RoundRules rules;
    rules.secondsPerQuestion = setUp.secondsPerQuestion;
    if (setUp.secondsPerQuestion > 0 || launch().isSequentialMode)
        rules.choices.retries = rules.keypad.retries = Retries::None;
    return rules;
}

// A division with a remainder has no choices: there is more than one number to find.
bool DigitAdditionMode::startsWithChoices() const {
    if (launch().isSequentialMode) return true;
    bool isDivision = operatorOfRound() == "/";
    if (isDivision && launch().isEasymath) return true;
    bool isPlain = !launch().isTimerModeStart && !launch().isLineMethodMode;
    if (isDivision && isPlain && Children::GetCurrentChildValueInt("RemainderSettingVal") != 0) return false;
    if (asksDigits() && !isTimes()) return false;
    if (setUp.hidesRow) return false;
    return RoundMode::startsWithChoices();
}

bool DigitAdditionMode::offersAnswerTypes() const {
    bool isDivision = operatorOfRound() == "/";
    if (launch().isSequentialMode || setUp.hidesRow || (asksDigits() && !isTimes())) return false;
    return !isDivision || (!launch().isEasymath && Children::GetCurrentChildValueInt("RemainderSettingVal") == 0);
}

ColumnWays DigitAdditionMode::ways() const {
    ColumnWays ways;
    ways.choices = state().choices;
    ways.leftToRight = isansTypeLeftToRight;
    ways.fromTens = childHas("isMulFromTens");
    ways.inOneLine = !isVerticalQuestionOption || launch().isSequentialMode || launch().isLineMethodMode;
    ways.leftToRight |= ways.inOneLine;  // as one writes a number
    ways.longForm = !launch().isEasymath && !launch().isLineMethodMode && !ways.inOneLine;
    bool isSeen = childHas("isCarryForwardOn");
    ways.carries = !isSeen ? Carries::Unseen : isAutoCarry ? Carries::Filled : Carries::Typed;
    if (ways.inOneLine || asksDigits() || setUp.hidesRow) ways.carries = Carries::None;
    if (asksDigits()) ways.ask = Ask::Digits, ways.hidden = hidden;
    if (setUp.hidesRow) ways.ask = Ask::Row, ways.askedRow = hiddenRow;
    return ways;
}

// After some wrong answers comes an easier question, after some right ones a harder one. A range that the child has
// chosen stays as it is; with both ranges the first four questions do.
void DigitAdditionMode::adapt() {
    if (!state().choices) isEasyOrHardQuestionGiven = false;  // only choices can be made easier instead
    if (!setUp.adapts || state().tries > 0 || state().question == 0 || isEasyOrHardQuestionGiven) return;
    const ModeButton& button = GameUIController::button();
    if (launch().is4DDiv1D || launch().is4DDiv2D || button.text == "txt_1DigitDiv") return;
    if (launch().isDoubleModeStart && asked().FirstNumber < 10) return;
    std::string range = Children::GetModeTypeOrQuestionDigits(button.topic, "RangeFrom", button.text);
    if (range == "1" || range == "2" || ((range == "12" || range == "21") && state().question <= 3)) return;
    bool isFirstGrade = Children::GetCurrentChildValueInt("LastOpenTab") == 2 &&
                        Children::GetCurrentChildValueInt("LastOpenGrade") == 1 && button.text == "txt_1DigitAdd";
    bool easier = continuasWrongCount >= easyQuestionCount;
    bool harder = !easier && continuasRightCount >= hardQuestionCount && !isFirstGrade;
    if (!easier && !harder) return;
    GeneratEasyOrHardQuestions(QuestionGenerator::instance.lstEquations, state().question, easier,
                               launch().isDoubleModeStart);
    continuasWrongCount = continuasRightCount = 0;
    isEasyOrHardQuestionGiven = state().choices;
}

void DigitAdditionMode::setQuestionAndOpion(Why why) {
    if (why == Why::NewQuestion) {
        adapt();
        hidden = asksDigits() ? hiddenRows(asked()) : std::vector<int>();
        hiddenRow = setUp.hidesRow ? chance().between(0, 2) : 0;
        TimeTableOpenCount = 0;
    }
    bool keepsWork = why == Why::Retry && !state().choices && isLong();
    if (keepsWork) {
        int wrong = entry.firstWrong(), start = wrong;
        if (asked().operatorType == "*")
            for (int line : entry.plan().lines)
                if (line <= wrong) start = line;
        entry.resume(std::max(0, start));
    } else {
        entry = ColumnEntry(columnSum(asked()), ways());
    }
    given.clear();
    remainder->set("");
    currentRunningAns = entry.plan().answer;
    board->show(entry);
    if (asksDigits()) asked().strTemplate = equation();  // with boxes for the hidden ones
    showAids();
    nib->setRoom(!launch().isSequentialMode && !launch().isLineMethodMode && !isLong() && board->isFree(*nib->object));
    if (state().choices && why != Why::Retry) dealOptions();
    updateButtons();
}

void DigitAdditionMode::showAids() {
    bool isTable = launch().isSequentialMode, isLine = launch().isLineMethodMode;
    table->object->setActive(isTable);
    numberLine->object->setActive(isLine);
    board->object->setActive(!isTable);
    if (isTable && state().question == 0) table->build(QuestionGenerator::instance.lstEquations, setUp.count);
    if (isTable) table->turnTo(state().question);
    if (!isLine) return;
    board->object->setEdges({0, 130, 0, 0});
    int first = static_cast<int>(asked().FirstNumber), second = static_cast<int>(asked().SecondNumber),
        answer = static_cast<int>(asked().Ans);
    std::string sign = asked().operatorType;
    int last = sign == "+"   ? std::min(18, answer + 1)
               : sign == "-" ? std::min(9, std::max(first, answer) + 1)
                             : first + 1;
    numberLine->show(last, sign == "*" ? second : 1, sign == "*" ? 0 : first);
}

void DigitAdditionMode::dealOptions() {
    NumberChoices choices;
    if (isEasyOrHardQuestionGiven && continuasWrongCount >= easyQuestionCount)
        choices.level = NumberChoices::Easy;
    else if (isEasyOrHardQuestionGiven && continuasRightCount >= hardQuestionCount)
        choices.level = NumberChoices::Hard;
    if (choices.level != NumberChoices::Usual) isEasyOrHardQuestionGiven = false;
    choices.isEasymath = launch().isEasymath;
    choices.rangeEndto = static_cast<int>(std::max(asked().FirstNumber, asked().SecondNumber));
    int count = std::clamp(Children::GetCurrentChildValueInt("optionForAnsSelection"), 4, 6);
    options->deal(Generat4AnsOption(readFloat(currentRunningAns), count, choices), currentRunningAns);
}

Verdict DigitAdditionMode::judge(const AnswerEntry& pressed) {
    if (state().choices) {
        given = pressed.value;
        if (!launch().isSequentialMode) board->showChoice(given);
        return given == currentRunningAns ? Verdict::Right : Verdict::Wrong;
    }
    if (pressed.value == "10")
        entry.back();
    else
        entry.type(pressed.value[0]);
    board->show(entry);
    if (!entry.isComplete()) return Verdict::Unfinished;
    given = entry.answer();
    return entry.isRight() ? Verdict::Right : Verdict::Wrong;
}

// The line of work that holds the first slip. A carry belongs to the line that it is typed for.
int DigitAdditionMode::wrongLine() const {
    const ColumnPlan& plan = entry.plan();
    for (int place = entry.firstWrong(); place >= 0 && place < static_cast<int>(plan.order.size()); ++place) {
        int row = plan.cells[static_cast<size_t>(plan.order[static_cast<size_t>(place)])].row;
        if (!plan.rows[static_cast<size_t>(row)].small) return row;
    }
    return -1;
}

void DigitAdditionMode::show(Do what) {
    if (what != Do::Right && what != Do::Wrong) return;
    bool right = what == Do::Right;
    nib->answered(right);
    (right ? continuasRightCount : continuasWrongCount)++;
    asked().enterAns = readFloat(given);
    asked().answered(right, !right, false);
    if (launch().isSequentialMode) return table->answer(given, right);
    if (state().choices) return board->mark(board->resultCells(), right);
    const ColumnPlan& plan = entry.plan();
    std::vector<int> cells = plan.result;
    if (int line = right || !isLong() ? -1 : wrongLine(); line >= 0 && line != plan.answerRow) {
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].row == line && plan.cells[i].asked >= 0) cells.push_back(static_cast<int>(i));
        board->pointAt(line);
    }
    if (asksDigits()) cells = plan.order;
    board->mark(cells, right);
    if (right && !plan.remainder.empty()) {
        remainder->set("r " + plan.remainder);
        round.lookLonger(1500);
    }
}

std::string DigitAdditionMode::equation() const {
    ColumnSum sum = columnSum(asked());
    if (!asksDigits()) return sum.text() + "=" + planFor(sum, {.choices = true}).answer;
    std::string text;
    int row = -1;
    const ColumnPlan& plan = entry.plan();
    for (size_t i = 0; i < plan.cells.size(); ++i) {  // given cells stand row by row, from the left
        const ColumnCell& cell = plan.cells[i];
        if (cell.kind != CellKind::Digits || plan.rows[static_cast<size_t>(cell.row)].small) continue;
        if (cell.row != row && row >= 0) text += cell.row == plan.answerRow ? "=" : std::string(1, sum.sign);
        row = cell.row;
        text += cell.asked >= 0 ? GameUIController::MissingSquareBox : cell.text;
    }
    return text;
}

void DigitAdditionMode::describe(SumwiseData& data) const {
    data.Equation = equation();
    data.CurrentWrongAnswer = data.AnswerStatus == 2 ? "0" : given;
    data.isAutoCarry = carryButton->isActive() ? isAutoCarry : -1;
    data.QuestionDirection = directionButton->isActive() ? (isVerticalQuestionOption ? 1 : 2) : -1;
    data.AnswerDirection = isansTypeLeftToRight;
    data.TimeTableUseCount = tableButton->isActive() ? TimeTableOpenCount : -1;
}

std::string DigitAdditionMode::answerLine(int index) const {
    const EquationDetail& question = QuestionGenerator::instance.getCurrentQuestionDetail(index);
    return question.strTemplate.empty() ? ::answerLine(question) : replaced(question.strTemplate, "=", " = ");
}

void DigitAdditionMode::updateButtons() {
    std::string sign = operatorOfRound();
    bool isPlain = !launch().isSequentialMode && !launch().isLineMethodMode && !asksDigits() && !setUp.hidesRow;
    bool isDivisionWithRest = sign == "/" && Children::GetCurrentChildValueInt("RemainderSettingVal") != 0;
    directionButton->setActive(isPlain && !isDivisionWithRest);
    const char* setting = sign == "+" ? "CarrySettingVal" : sign == "-" ? "BorrowSettingVal" : nullptr;
    bool hasCarries = setting ? Children::GetCurrentChildValueInt(setting) != 0 && !launch().isDoubleModeStart
                              : sign == "*" && launch().Digit123ModeType != 1;
    carryButton->setActive(isPlain && isVerticalQuestionOption && hasCarries && !isansTypeLeftToRight &&
                           !state().choices && !state().isTimed() && !launch().isThreeDigitMode &&
                           childHas("isCarryForwardOn"));
    bool isTable = launch().isSequentialMode;  // then another table can be chosen
    tableButton->setActive(isTable ? StackManager::exists(tableChooser)
                                   : sign == "/" && childHas("isShowTableInGame") && !state().isTimed());
    carryButton->find("Icon")->get<Image>()->setAlpha(isAutoCarry ? 255 : 110);
}

void DigitAdditionMode::ChangeQuestionOption(Object* button) {
    if (!press(button) || state().state != Round::Open) return;
    isVerticalQuestionOption = !isVerticalQuestionOption;
    remember("isShowVertical", isVerticalQuestionOption);
    entry = ColumnEntry(columnSum(asked()), ways());
    board->show(entry);
    updateButtons();
}

void DigitAdditionMode::carryShowOrNotSet(Object* button) {
    if (!press(button) || state().state != Round::Open) return;
    isAutoCarry = !isAutoCarry;
    entry = ColumnEntry(columnSum(asked()), ways());
    board->show(entry);
    updateButtons();
}

void DigitAdditionMode::onTableButtonClick(Object* button) {
    if (!press(button)) return;
    if (launch().isSequentialMode) {
        StackManager::SpawnUIScreen(tableChooser);
        return;
    }
    ++TimeTableOpenCount;
    StackManager::SpawnUIScreen("TableDisplayPopup")
        ->get<TableDisplayPopup>()
        ->SetTableDetails(static_cast<int>(asked().SecondNumber));
}
