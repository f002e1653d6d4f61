#include "games/column/column_game.h"

#include <algorithm>

#include "games/column/tables.h"
#include "platform/data/random.h"
#include "platform/show/text.h"
#include "play/pause.h"
#include "play/replay.h"
#include "questions/digits.h"
#include "questions/forms/forms.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"
#include "store/exam.h"
#include "store/settings.h"

namespace {
Registered<ColumnGame> registered;
constexpr const char* tableChooser = "ChooseTable";

bool isTimes() { return operatorOfRound() == "*"; }
bool isPlaying(std::string_view kind) { return Games::isPlaying(kind); }
}  // namespace

void ColumnGame::fields(Fields& f) {
    WrittenGame::fields(f);
    f("tableButton", tableButton);
    f("table", table);
    f("numberLine", numberLine);
    f("onTable", &ColumnGame::onTable);
}

void ColumnGame::started() {
    Games::table = firstTable(operatorOfRound(), chosenTables());
    WrittenGame::started();
}

void ColumnGame::newRound(bool fromResult) {
    int& table = Games::table;
    if (fromResult && isPlaying(Kind::Table)) table = nextTable(operatorOfRound(), chosenTables(), table);
    WrittenGame::newRound(fromResult);
}

int ColumnGame::generate() {
    setUp = {};
    shown.clear();
    int count = beginRound(askedAgainOr(SumForm::read, [&] {
        setUp = makeColumnRound();
        return setUp.questions;
    }));
    tableLooks = 0;
    isFromLeft |= isPlaying(Kind::EasySteps) || isPlaying(Kind::Line);
    fillsCarries |= isFromLeft;
    return count;
}

bool ColumnGame::asksDigits() const { return isPlaying(Kind::MissingNumber) || isPlaying(Kind::MissingDigit); }

RoundRules ColumnGame::rules() const {
    RoundRules rules;
    rules.secondsPerQuestion = setUp.secondsPerQuestion;
    if (isPlaying(Kind::Clock) || isPlaying(Kind::Table)) rules.choices.retries = rules.keypad.retries = Retries::None;
    return rules;
}

// Then there are no choices, nor one line: more than one number is to be found.
bool ColumnGame::asksRemainders() const {
    bool isPlain =
        !isPlaying(Kind::Table) && !isPlaying(Kind::Clock) && !isPlaying(Kind::Line) && !isPlaying(Kind::EasySteps);
    if (operatorOfRound() != "/" || !isPlain) return false;
    return Games::isFor(Purpose::Test) ? !Exam::settings().byChoices : Children::get(sumsWithRemainder) != 0;
}

bool ColumnGame::startsWithChoices() const {
    if (isPlaying(Kind::Table) || (operatorOfRound() == "/" && isPlaying(Kind::EasySteps))) return true;
    return offersAnswerTypes() && RoundGame::startsWithChoices();
}

bool ColumnGame::offersAnswerTypes() const {
    if (isPlaying(Kind::Table) || asksRemainders()) return false;
    if (operatorOfRound() == "/" && isPlaying(Kind::EasySteps)) return false;
    return !asksDigits() || isTimes();
}

// Sums of one digit are explained on the number line only.
std::string ColumnGame::tutorialScreen() const {
    if (isPlaying(Kind::Line)) return "NumberLineTutorial";
    if (asksDigits()) return "HiddenDigitsTutorial";
    if (isPlaying(Kind::EasySteps) || isPlaying(Kind::Clock) || isPlaying(Kind::Table)) return "";
    const auto& numbers = entry.sum().numbers;
    bool isLong = std::any_of(numbers.begin(), numbers.end(), [](const ColumnNumber& n) { return n.units >= 10; });
    return isLong ? WrittenGame::tutorialScreen() : "";
}

ColumnSettings ColumnGame::settings() const {
    ColumnSettings settings = WrittenGame::settings();
    if (isPlaying(Kind::Table) || isPlaying(Kind::Line)) settings.inOneLine = settings.leftToRight = true;
    settings.longForm = !isPlaying(Kind::EasySteps) && !settings.inOneLine;
    settings.remainders = asksRemainders();
    bool isSeen = Children::get(carriesShown);
    settings.carries = !isSeen ? Carries::Unseen : fillsCarries || asksDigits() ? Carries::Filled : Carries::Typed;
    if (settings.inOneLine || setUp.hidesRow) settings.carries = Carries::None;
    if (asksDigits()) settings.ask = Ask::Digits, settings.hidden = hidden;
    if (setUp.hidesRow) settings.ask = Ask::Row, settings.askedRow = hiddenRow;
    return settings;
}

// A range that the child has chosen stays as it is; with both ranges the first four questions do.
bool ColumnGame::adapts(bool harder) const {
    const Way& way = Games::way();
    if (!setUp.adapts || (operatorOfRound() == "/" && (way.digits == 4 || way.digits == 1))) return false;
    if (isPlaying(Kind::Doubles) && asked().first < 10) return false;
    std::string range = Children::choice(way.topic, "RangeFrom", way.text);
    if (range == "1" || range == "2" || ((range == "12" || range == "21") && state().question <= 3)) return false;
    bool isFirstGrade = Games::details().grade == 1 && way.text == "txt_1DigitAdd";
    return !harder || !isFirstGrade;
}

void ColumnGame::ask(Why why) {
    if (why == Why::NewQuestion) {
        adapt();
        cancel(&ColumnGame::pointAtTable);
        after(isPlaying(Kind::Table) ? 1.f : 2.f, &ColumnGame::pointAtTable);
        hidden = asksDigits() ? hiddenRows(asked()) : std::vector<int>();
        hiddenRow = setUp.hidesRow ? chance().between(0, 2) : 0;
        tableLooks = 0;
    }
    if (isPlaying(Kind::Line)) board->object->setEdges({0, 130, 0, 0});  // the number line stands below
    if (why == Why::Retry && !state().choices && isLong())
        keepWork();
    else
        clearBoard(why);
    if (asksDigits() || setUp.hidesRow) shown[state().question] = withBoxes();
    showAids();
}

// Up to the line of the first slip; in a division up to the slip itself.
void ColumnGame::keepWork() {
    int wrong = entry.firstWrong(), start = wrong;
    if (asked().sign == "*")
        for (int line : entry.plan().lines)
            if (line <= wrong) start = line;
    entry.resume(std::max(0, start));
    given.clear();
    board->show(entry);
}

bool ColumnGame::hasRoomForNib() const {
    return !isPlaying(Kind::Table) && !isPlaying(Kind::Line) && WrittenGame::hasRoomForNib();
}

void ColumnGame::showAids() {
    bool isTable = isPlaying(Kind::Table), isLine = isPlaying(Kind::Line);
    table->object->setActive(isTable);
    numberLine->object->setActive(isLine);
    board->object->setActive(!isTable);
    if (isTable && state().question == 0) table->build(sums);
    if (isTable) table->turnTo(state().question);
    if (!isLine) return;
    int first = static_cast<int>(asked().first), second = static_cast<int>(asked().second),
        answer = static_cast<int>(asked().answer);
    std::string sign = asked().sign;
    int last = sign == "+"   ? std::min(18, answer + 1)
               : sign == "-" ? std::min(9, std::max(first, answer) + 1)
                             : first + 1;
    numberLine->show(last, sign == "*" ? second : 1, sign == "*" ? 0 : first);
}

NumberChoices ColumnGame::likelySlips() const {
    if (!isPlaying(Kind::Table) && !asksDigits() && !setUp.hidesRow)
        return slipsIn(asked(), isPlaying(Kind::EasySteps));
    NumberChoices choices;
    if (isPlaying(Kind::Table)) choices.among = answersNear(sums, state().question);
    if (asksDigits() && rightAnswer.size() == 1) choices.among = {1, 2, 3, 4, 5, 6, 7, 8, 9};
    return choices;
}

void ColumnGame::show(Do what) {
    WrittenGame::show(what);
    bool isAnswer = what == Do::Right || what == Do::Wrong;
    if (isPlaying(Kind::Table) && isAnswer) table->answer(given, what == Do::Right);
    if (isPlaying(Kind::Table) && what == Do::Leave && given != rightAnswer) table->correct(rightAnswer);
    if (what == Do::Right && !state().choices && !entry.plan().remainder.empty()) round.lookLonger(1500);
}

// The question as the child sees it: 2□+13=3□.
std::string ColumnGame::withBoxes() const {
    ColumnSettings inColumns = settings();
    inColumns.inOneLine = false;
    const ColumnPlan plan = planFor(sum(), inColumns);
    std::vector<ColumnCell> cells;
    for (const ColumnCell& cell : plan.cells)
        if (cell.kind == CellKind::Digits && !plan.rows[cell.row].small) cells.push_back(cell);
    std::ranges::stable_sort(cells, {}, [](const ColumnCell& cell) { return std::pair(cell.row, -cell.column); });
    std::string text;
    int row = -1;
    for (const ColumnCell& cell : cells) {
        if (cell.row != row && row >= 0) text += cell.row == plan.answerRow ? "=" : asked().sign;
        row = cell.row;
        text += cell.asked >= 0 ? "□" : cell.text;
    }
    return text;
}

std::string ColumnGame::stored(int question) const {
    auto withBoxes = shown.find(question);
    return withBoxes == shown.end() ? WrittenGame::stored(question) : withBoxes->second;
}

void ColumnGame::describe(Answer& data) const {
    WrittenGame::describe(data);
    data.tableLooks = tableButton->isActive() ? tableLooks : -1;
}

void ColumnGame::updateButtons() {
    std::string sign = operatorOfRound();
    bool isPlain = !isPlaying(Kind::Table) && !isPlaying(Kind::Line) && !asksDigits() && !Games::isFor(Purpose::Test);
    directionButton->setActive(isPlain && !asksRemainders());
    bool hasCarries = isPlaying(Kind::Doubles) ? asked().first >= 10
                      : sign == "+"            ? Children::get(sumsWithCarry) != 0
                      : sign == "-"            ? Children::get(sumsWithBorrow) != 0
                                               : sign == "*" && Games::way().digits != 1;
    offerCarries(isPlain && !setUp.hidesRow && isInColumns && hasCarries && !isFromLeft && !state().choices &&
                 !state().isTimed() && !isPlaying(Kind::ThreeNumbers) && Children::get(carriesShown));
    bool isTable = isPlaying(Kind::Table);  // then another table can be chosen
    tableButton->setActive(isTable ? Screens::exists(tableChooser) : sign == "/" && Children::get(tablesOffered));
}

void ColumnGame::pointAtTable() {
    if (state().question == 0) return;  // an answer comes first, then help
    if (!tableButton->isShown() || !Screens::isOnTop(*this)) return;
    firstHelp(isPlaying(Kind::Table) ? "OtherTableHelp" : "TimesTableHelp");
}

void ColumnGame::onTable(Object* button) {
    if (!press(button)) return;
    if (isPlaying(Kind::Table)) {
        Screens::open(tableChooser);
        return;
    }
    ++tableLooks;
    Screens::open("TimesTable")->get<TimesTablePopup>()->show(static_cast<int>(asked().second));
}
