/*
 * Plays rounds of sums drawn by makeColumnRound and shapes them by the setup kept in setUp, the
 * launch flags and the child's settings. Once generate has filled setUp, the rules, the choices,
 * the hidden parts and the buttons are worked out from it. For each question setQuestionAndOpion
 * settles what is hidden, then clears or keeps the board, then brings up aids and options. The
 * child's work lives in entry and the answer in given, which show and keepRow read when the
 * outcome is shown.
 */
#include "modes/column/digit_addition_mode.h"

#include <algorithm>

#include "modes/column/tables.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "platform/show/text.h"
#include "play/popups.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
Registered<DigitAdditionMode> registered;
using Children = MultiUserController;
constexpr const char* tableChooser = "TableSelectionPopup";

bool isTimes() { return operatorOfRound() == "*"; }
const Launch& launch() { return GameUIController::launch(); }
// Both started and resetCall read the tables here, so the first table and those after it come from
// the same setting, that of the current button's topic.
std::string chosenTables() {
    return Children::GetGameplayDetailsFromSubOperatorSetting(GameUIController::button().topic, "Sequential")
        .attribute("enableNumber")
        .value();
}
bool childHas(const char* key) { return Children::GetCurrentChildValueInt(key) == 1; }
}  // namespace

void DigitAdditionMode::fields(Fields& f) {
    ColumnMode::fields(f);
    f("tableButton", tableButton);
    f("remainder", remainder);
    f("table", table);
    f("numberLine", numberLine);
    f("onTableButtonClick", &DigitAdditionMode::onTableButtonClick);
}

void DigitAdditionMode::started() {
    // Set before the base class starts, so that whatever it sets going already finds the table.
    GameUIController::runningSequenceNumber = firstTable(operatorOfRound(), chosenTables());
    ColumnMode::started();
}

void DigitAdditionMode::resetCall(bool fromResult) {
    int& table = GameUIController::runningSequenceNumber;
    // The reference moves the shared number itself. A sequential round that ends in its result
    // goes on to the next table; a restart from elsewhere plays the same one again.
    if (fromResult && launch().isSequentialMode) table = nextTable(operatorOfRound(), chosenTables(), table);
    ColumnMode::resetCall(fromResult);
}

int DigitAdditionMode::generate() {
    setUp = makeColumnRound();
    beginRound(setUp.questions);
    TimeTableOpenCount = 0;
    // These flags can be switched on here but not off: a false launch flag leaves an earlier true
    // as it was. Going left to right brings automatic carries with it, so isAutoCarry has to come
    // second.
    isansTypeLeftToRight |= launch().isEasymath || launch().isLineMethodMode;
    isAutoCarry |= isansTypeLeftToRight;
    return setUp.count;
}

bool DigitAdditionMode::asksDigits() const { return launch().isMissingNumber || launch().isMissingDigit; }

RoundRules DigitAdditionMode::rules() const {
    RoundRules rules;
    rules.secondsPerQuestion = setUp.secondsPerQuestion;
    // Against the clock and in sequential tables a slip is final, by choices and by keypad alike.
    if (launch().isTimerModeStart || launch().isSequentialMode)
        rules.choices.retries = rules.keypad.retries = Retries::None;
    return rules;
}

// A division with a remainder has no choices: there is more than one number to find.
bool DigitAdditionMode::startsWithChoices() const {
    // The first test that fits decides, so the order matters. A sequential round has choices even
    // with a hidden row, and an easy maths division gets them before the remainder setting is
    // looked at. Missing digits rule them out except in multiplication.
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
    // Differs from startsWithChoices in places: a sequential round starts with choices yet offers
    // no switch, and a remainder setting other than 0 blocks a division here even against the
    // clock.
    if (launch().isSequentialMode || setUp.hidesRow || (asksDigits() && !isTimes())) return false;
    return !isDivision || (!launch().isEasymath && Children::GetCurrentChildValueInt("RemainderSettingVal") == 0);
}

// Sums of one digit are explained on the number line only.
std::string DigitAdditionMode::tutorialScreen() const {
    if (launch().isLineMethodMode) return "LearnTutorial1DigitLinemathodPopup";
    if (asksDigits()) return "TutorialLearnPopup";
    if (launch().isEasymath || launch().isTimerModeStart || launch().isSequentialMode) return "";
    const auto& numbers = entry.sum().numbers;
    // One number of 10 or more is enough: 7 + 8 gives an empty name, 12 + 5 the screen of
    // ColumnMode.
    bool isLong = std::any_of(numbers.begin(), numbers.end(), [](const ColumnNumber& n) { return n.units >= 10; });
    return isLong ? ColumnMode::tutorialScreen() : "";
}

ColumnWays DigitAdditionMode::ways() const {
    ColumnWays ways = ColumnMode::ways();
    if (launch().isSequentialMode || launch().isLineMethodMode) ways.inOneLine = ways.leftToRight = true;
    // Tests the finished inOneLine, so the long form is also dropped when ColumnMode itself has
    // asked for one line.
    ways.longForm = !launch().isEasymath && !ways.inOneLine;
    bool isSeen = childHas("isCarryForwardOn");
    // While the carry setting is off, isAutoCarry makes no difference. The next line replaces any
    // of the three results with None and so has to follow.
    ways.carries = !isSeen ? Carries::Unseen : isAutoCarry ? Carries::Filled : Carries::Typed;
    if (ways.inOneLine || asksDigits() || setUp.hidesRow) ways.carries = Carries::None;
    if (asksDigits()) ways.ask = Ask::Digits, ways.hidden = hidden;
    // Stands after the digits, so the hidden row wins should both apply.
    if (setUp.hidesRow) ways.ask = Ask::Row, ways.askedRow = hiddenRow;
    return ways;
}

// A range that the child has chosen stays as it is; with both ranges the first four questions do.
bool DigitAdditionMode::adapts(bool harder) const {
    const ModeButton& button = GameUIController::button();
    if (!setUp.adapts || launch().is4DDiv1D || launch().is4DDiv2D || button.text == "txt_1DigitDiv") return false;
    if (launch().isDoubleModeStart && asked().FirstNumber < 10) return false;
    std::string range = Children::GetModeTypeOrQuestionDigits(button.topic, "RangeFrom", button.text);
    if (range == "1" || range == "2" || ((range == "12" || range == "21") && state().question <= 3)) return false;
    bool isFirstGrade = Children::GetCurrentChildValueInt("LastOpenTab") == 2 &&
                        Children::GetCurrentChildValueInt("LastOpenGrade") == 1 && button.text == "txt_1DigitAdd";
    // Whatever gets this far may become easier; only a harder question is still refused, for
    // adding one digit with tab 2 and grade 1 last opened.
    return !harder || !isFirstGrade;
}

void DigitAdditionMode::setQuestionAndOpion(Why why) {
    if (why == Why::NewQuestion) {
        // adapt runs first, so the hidden rows are picked from the question as it stands
        // afterwards. hidden and hiddenRow are drawn for a new question alone, which keeps the
        // same gaps through a retry.
        adapt();
        // Drops a call still waiting from the question before, which would otherwise come too
        // early for this one.
        cancel(&DigitAdditionMode::pointAtTable);
        after(launch().isSequentialMode ? 1.f : 2.f, &DigitAdditionMode::pointAtTable);
        hidden = asksDigits() ? hiddenRows(asked()) : std::vector<int>();
        hiddenRow = setUp.hidesRow ? chance().between(0, 2) : 0;
        TimeTableOpenCount = 0;
    }
    remainder->set("");
    // Work is kept for a second try at a long sum by keypad; with choices or a short sum the board
    // starts afresh.
    if (why == Why::Retry && !state().choices && isLong())
        keepWork();
    else
        clearBoard();
    if (asksDigits()) asked().strTemplate = equation();  // with boxes for the hidden ones
    showAids();
    showOptions(why);
}

// Up to the line of the first slip; in a division up to the slip itself.
void DigitAdditionMode::keepWork() {
    int wrong = entry.firstWrong(), start = wrong;
    if (asked().operatorType == "*")
        for (int line : entry.plan().lines)
            if (line <= wrong) start = line;
    entry.resume(std::max(0, start));
    given.clear();
    board->show(entry);
}

bool DigitAdditionMode::hasRoomForNib() const {
    return !launch().isSequentialMode && !launch().isLineMethodMode && ColumnMode::hasRoomForNib();
}

void DigitAdditionMode::showAids() {
    bool isTable = launch().isSequentialMode, isLine = launch().isLineMethodMode;
    table->object->setActive(isTable);
    numberLine->object->setActive(isLine);
    board->object->setActive(!isTable);
    // The table is built once, with the first question, from the whole list; later questions just
    // turn to their own place in it.
    if (isTable && state().question == 0) table->build(QuestionGenerator::instance.lstEquations, setUp.count);
    if (isTable) table->turnTo(state().question);
    if (!isLine) return;
    board->object->setEdges({0, 130, 0, 0});
    int first = static_cast<int>(asked().FirstNumber), second = static_cast<int>(asked().SecondNumber),
        answer = static_cast<int>(asked().Ans);
    std::string sign = asked().operatorType;
    // Ends one past the largest number needed, within a limit: 3 + 4 ends at 8, 9 + 9 at 18 and
    // not 19, 8 - 3 at 9.
    int last = sign == "+"   ? std::min(18, answer + 1)
               : sign == "-" ? std::min(9, std::max(first, answer) + 1)
                             : first + 1;
    // A multiplication passes its second number and 0, the others 1 and their first number, so 3 +
    // 4 calls show(8, 1, 3).
    numberLine->show(last, sign == "*" ? second : 1, sign == "*" ? 0 : first);
}

std::vector<std::string> DigitAdditionMode::wrongChoices() {
    NumberChoices choices = choiceSettings();
    choices.isEasymath = launch().isEasymath;
    choices.rangeEndto = static_cast<int>(std::max(asked().FirstNumber, asked().SecondNumber));
    return Generat4AnsOption(readFloat(currentRunningAns), choiceCount(), choices);
}

void DigitAdditionMode::show(Do what) {
    ColumnMode::show(what);
    bool isAnswer = what == Do::Right || what == Do::Wrong;
    if (launch().isSequentialMode && isAnswer) table->answer(given, what == Do::Right);
    if (setUp.hidesRow && isAnswer) keepRow();
    // The remainder appears after a right answer by keypad, not beside choices, and the longer
    // look leaves time to read it.
    if (what != Do::Right || state().choices || entry.plan().remainder.empty()) return;
    remainder->set("r " + entry.plan().remainder);
    round.lookLonger(1500);
}

// For the list: 2 (3) + 5 = 8
void DigitAdditionMode::keepRow() {
    // q refers to the stored question, so the text outlasts this call and answerLine finds it
    // later. hiddenRow picks one of three numbers and must stay from 0 to 2.
    EquationDetail& q = asked();
    std::vector<std::string> numbers{general(q.FirstNumber), general(q.SecondNumber), general(q.Ans)};
    std::string& number = numbers[static_cast<size_t>(hiddenRow)];
    number = answered(q, given, number);
    q.strTemplate = numbers[0] + q.operatorType + numbers[1] + "=" + numbers[2];
}

std::string DigitAdditionMode::equation() const {
    ColumnSum sum = this->sum();
    if (!asksDigits()) return sum.text() + "=" + planFor(sum, {.choices = true}).answer;
    std::string text;
    int row = -1;
    const ColumnPlan& plan = entry.plan();
    for (size_t i = 0; i < plan.cells.size(); ++i) {  // given cells stand row by row, from the left
        const ColumnCell& cell = plan.cells[i];
        if (cell.kind != CellKind::Digits || plan.rows[static_cast<size_t>(cell.row)].small) continue;
        // A sign goes in where the row changes, and row starts at -1 so that none leads the text.
        // With the first digit of 12 + 3 = 15 hidden, the text grows from a box and 2 to +3 and
        // then =15. Cells skipped above leave row alone and so add no sign.
        if (cell.row != row && row >= 0) text += cell.row == plan.answerRow ? "=" : std::string(1, sum.sign);
        row = cell.row;
        text += cell.asked >= 0 ? GameUIController::MissingSquareBox : cell.text;
    }
    return text;
}

void DigitAdditionMode::describe(SumwiseData& data) const {
    ColumnMode::describe(data);
    data.Equation = equation();
    // Tells a table that was not on offer, -1, from one that was offered and left closed, 0.
    data.TimeTableUseCount = tableButton->isActive() ? TimeTableOpenCount : -1;
}

std::string DigitAdditionMode::answerLine(int index) const {
    // Hidden digits and hidden rows leave their own text in the question, and it goes before the
    // line of ColumnMode.
    const std::string& shown = QuestionGenerator::instance.getCurrentQuestionDetail(index).strTemplate;
    return shown.empty() ? ColumnMode::answerLine(index) : spaced(shown);
}

void DigitAdditionMode::updateButtons() {
    std::string sign = operatorOfRound();
    bool isPlain = !launch().isSequentialMode && !launch().isLineMethodMode && !asksDigits() && !setUp.hidesRow &&
                   !ExamModeHelper::isExamRunning();
    bool isDivisionWithRest = sign == "/" && Children::GetCurrentChildValueInt("RemainderSettingVal") != 0;
    directionButton->setActive(isPlain && !isDivisionWithRest);
    const char* setting = sign == "+" ? "CarrySettingVal" : sign == "-" ? "BorrowSettingVal" : nullptr;
    // Division has no setting and is no multiplication, so it comes out without carries.
    bool hasCarries = setting ? Children::GetCurrentChildValueInt(setting) != 0 && !launch().isDoubleModeStart
                              : sign == "*" && launch().Digit123ModeType != 1;
    offerCarries(isPlain && isVerticalQuestionOption && hasCarries && !isansTypeLeftToRight && !state().choices &&
                 !state().isTimed() && !launch().isThreeDigitMode && childHas("isCarryForwardOn"));
    bool isTable = launch().isSequentialMode;  // then another table can be chosen
    tableButton->setActive(isTable ? StackManager::exists(tableChooser)
                                   : sign == "/" && childHas("isShowTableInGame") && !state().isTimed());
}

void DigitAdditionMode::pointAtTable() {
    if (state().question == 0) return;  // an answer comes first, then help
    // A timer calls this, so the button may have gone or another screen may have opened since it
    // was set.
    if (!tableButton->isShown() || !StackManager::isOnTop(*this) || ExamModeHelper::isExamRunning()) return;
    firstHelp(launch().isSequentialMode ? "SequenceTableButtonHelp" : "Help_ShowTable");
}

void DigitAdditionMode::onTableButtonClick(Object* button) {
    if (!press(button)) return;
    if (launch().isSequentialMode) {
        StackManager::SpawnUIScreen(tableChooser);
        return;
    }
    // Counts the tables opened as help; the chooser has returned before this. For 12 / 4 the popup
    // gets the 4.
    ++TimeTableOpenCount;
    StackManager::SpawnUIScreen("TableDisplayPopup")
        ->get<TableDisplayPopup>()
        ->SetTableDetails(static_cast<int>(asked().SecondNumber));
}
