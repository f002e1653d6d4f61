/*
 * Runs a game of written sums: it draws the questions, settles how they are laid out and which
 * help is offered, and keeps the text of questions that have boxes. generate starts a round
 * through draw, which turns the settings from wanted into sums of the right size and range. ask
 * handles a new question or a retry, and calls adapt and prepare before a new one is shown.
 * settings is worked out afresh at each call from the game's rules, the child's choices and flags
 * that generate may have switched on. Derived games override draw, prepare and settings to ask in
 * other ways.
 */
#include "games/column/column_game.h"

#include <algorithm>

#include "games/column/tables.h"
#include "platform/data/number.h"
#include "play/pause.h"
#include "play/replay.h"
#include "questions/digits.h"
#include "questions/forms/sum.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
Registered<ColumnGame> registered;

// The size of the sums that a way stands for. Of the longest products and divisions the child has chosen the second
// one.
SumSettings sizeOf(const Way& way, SumSettings s) {
    // In a product or division, 0 leaves the size to the child, held within 1 to 3. For plus and
    // minus the 0 stays, so only they can be growing, from 4 digits on.
    int second = way.secondDigits;
    if (second == 0 && (s.sign == '*' || s.sign == '/'))
        second = std::clamp(readInt(choiceOfButton(levelsChosen)), 1, 3);
    s.growing = way.digits >= 4 && second == 0;
    return sized(s, std::max(1, way.digits), second);
}
}  // namespace

SumSettings sumsOfChild(char sign, bool isCarryFree) {
    const auto& chosen = sign == '+' ? sumsWithCarry : sign == '-' ? sumsWithBorrow : sumsWithRemainder;
    SumSettings settings;
    settings.sign = sign;
    // isCarryFree wins over the child's setting, and products are mixed whatever is set. The
    // stored number is cast straight to Carrying, so stored values have to match that enum.
    settings.carrying = isCarryFree   ? Carrying::None
                        : sign == '*' ? Carrying::Mixed
                                      : static_cast<Carrying>(Children::get(chosen));
    // A smaller number leaves the default of SumSettings in place.
    if (int largest = Children::get(largestDivisor); largest >= 20) settings.largestDivisor = largest;
    return settings;
}

SumSettings sumsOfTest(char sign, bool isCarryFree, bool byChoices) {
    SumSettings settings;
    settings.sign = sign;
    settings.carrying = isCarryFree || (sign == '/' && byChoices) ? Carrying::None : Carrying::Mixed;
    return settings;
}

void ColumnGame::fields(Fields& f) {
    WrittenGame::fields(f);
    f("tableButton", tableButton);
    f("onTable", &ColumnGame::onTable);
}

SumSettings ColumnGame::wanted() const {
    const char sign = operatorOfRound();
    const GameDetails& details = Games::details();
    const bool carries = details.knows(Learned::Carrying), isOfOnes = Games::way().digits == 1;
    // Before carrying is learned, sums of more than one digit become carry-free. Those of one
    // digit don't, and are held down by largestSum alone.
    const bool isCarryFree = details.isCarryFree || (!carries && !isOfOnes);
    SumSettings s = details.purpose == Purpose::Test ? sumsOfTest(sign, isCarryFree, Exam::settings().byChoices)
                                                     : sumsOfChild(sign, isCarryFree);
    if (!carries) s.largestSum = 9;
    return s;
}

// The first round of a button in a run begins with three small ones; a range that the child has chosen holds for all.
std::vector<Sum> ColumnGame::draw(int count) {
    const Way& way = Games::way();
    SumSettings s = sizeOf(way, wanted());
    std::vector<Sum> questions;
    const NumberRange range = chosenRange(way);
    const bool isExam = Games::isFor(Purpose::Test);
    const bool hasRange = isExam || rangesChosen(way) != "-1";
    // A range counts only if it has as many digits as the sums: one from 100 is passed over when
    // they start from 10, and the size from sizeOf holds.
    if (hasRange && !way.ranges.empty() && digitCount(range.from) == digitCount(s.startFrom)) {
        // Asked only once a range fits. The key joins topic and name, so each button has a first
        // round of its own.
        if (takeFirstTimeInRun(way.topic + way.name)) {
            s.isFirstRound = true;
            s.startFrom = range.firstRoundFrom, s.endTo = range.firstRoundTo;
            addSums(questions, 3, s);
            s.isFirstRound = false;
        }
        s.startFrom = range.from, s.endTo = range.to;
    }
    // Goes by what is really in the list, so if fewer than three small ones came, the rest is made
    // up here.
    addSums(questions, count - static_cast<int>(questions.size()), s);
    return questions;
}

int ColumnGame::generate() {
    // stored looks texts up by question number, so those of the last round would turn up in this
    // one.
    shown.clear();
    int count = beginRound(askedAgainOr(SumForm::read, [this] {
        auto questions = draw(questionCount());
        // Of one-digit numbers each size may have too few, of mixed sizes there may be one more.
        questions.resize(std::min(questions.size(), static_cast<size_t>(questionCount())));
        return questions;
    }));
    isInColumns |= game.layout == ColumnRules::Columns;  // there is no button for it
    // Has to be settled before fillsCarries, which follows it. Both are only switched on here;
    // without inHead they keep what was set.
    isFromLeft |= game.inHead;
    fillsCarries |= isFromLeft;
    return count;
}

// Then there are no choices, nor one line: more than one number is to be found.
bool ColumnGame::asksRemainders() const {
    if (!game.hasRemainders || operatorOfRound() != '/') return false;
    // A test goes by whether it has choices, practice by the child's own setting.
    return Games::isFor(Purpose::Test) ? !Exam::settings().byChoices : Children::get(sumsWithRemainder) != 0;
}

RoundRules ColumnGame::rules() const {
    RoundRules rules = WrittenGame::rules();
    if (asksRemainders()) rules.answerTypes = AnswerTypes::Keypad;
    return rules;
}

// Sums of one digit are explained on the number line only.
std::string ColumnGame::tutorialScreen() const {
    if (game.tutorial != "ColumnTutorial") return game.tutorial;
    const auto& numbers = entry.sum().numbers;
    bool isLong = std::any_of(numbers.begin(), numbers.end(), [](const ColumnNumber& n) { return n.units >= 10; });
    return isLong ? game.tutorial : "";
}

ColumnSettings ColumnGame::settings() const {
    ColumnSettings settings = WrittenGame::settings();
    // Comes first because longForm and carries depend on inOneLine.
    if (game.layout == ColumnRules::Line) settings.inOneLine = settings.leftToRight = true;
    settings.longForm = !settings.inOneLine && !game.inHead;
    settings.remainders = asksRemainders();
    // The first case that fits decides: one line has no carries at all, and a child who has
    // switched them off doesn't see them, even where they would be filled in.
    settings.carries = settings.inOneLine             ? Carries::None
                       : !Children::get(carriesShown) ? Carries::Unseen
                       : fillsCarries                 ? Carries::Filled
                                                      : Carries::Typed;
    return settings;
}

// A range that the child has chosen stays as it is; with both ranges the first four questions do.
bool ColumnGame::adapts(bool harder) const {
    const Way& way = Games::way();
    if (!game.adapts || wanted().carrying != Carrying::Mixed) return false;
    if (operatorOfRound() == '/' && (way.digits == 4 || way.digits == 1)) return false;
    const std::string range = rangesChosen(way);
    // Questions count from 0, so <= 3 covers the first four.
    if (range == "1" || range == "2" || ((range == "12" || range == "21") && state().question <= 3)) return false;
    // While sums are capped and the last one began with a one-digit number, they may get easier
    // but not harder.
    const bool isFirstSum =
        wanted().largestSum > 0 && operatorOfRound() == '+' && sums.at(state().question - 1).first < 10;
    return !harder || !isFirstSum;
}

void ColumnGame::ask(Why why) {
    // prepare follows adapt so that it works on the sum as it will be asked, and withBoxes below
    // needs what prepare has hidden. A retry skips all this: the boxes stay where they were, and
    // the looks at the table add up.
    if (why == Why::NewQuestion) {
        adapt();
        prepare();
        tableLooks = 0;
    }
    if (why == Why::Retry && !state().choices && entry.plan().everyCell)
        keepWork();
    else
        clearBoard(why);
    if (settings().finds != Finds::Result) shown[state().question] = withBoxes();
    if (state().question > 0) firstHelp("TimesTableHelp");  // an answer comes first, then help
}

// Up to the line of the first slip; in a division up to the slip itself.
void ColumnGame::keepWork() {
    int wrong = entry.firstWrong(), start = wrong;
    // Goes back to the last line that starts at or before the slip: with starts 0, 4 and 9 and a
    // slip at 6, start becomes 4. This needs the starts in ascending order.
    if (asked().sign == '*')
        for (int line : entry.plan().lines)
            if (line <= wrong) start = line;
    entry.resume(std::max(0, start));
    given.clear();
    board->show(entry);
}

void ColumnGame::show(Do what) {
    WrittenGame::show(what);
    if (what == Do::Right && !state().choices && !entry.plan().remainder.empty()) round.lookLonger(1500);
}

// The question as the child sees it: 2□+13=3□.
std::string ColumnGame::withBoxes() const {
    // Planned in columns even if the sum is shown in one line, because the rows and columns of the
    // cells give the reading order.
    ColumnSettings inColumns = settings();
    inColumns.inOneLine = false;
    const ColumnPlan plan = planFor(sum(), inColumns);
    std::vector<ColumnCell> cells;
    for (const ColumnCell& cell : plan.cells)
        if (cell.kind == CellKind::Digits && !plan.rows[cell.row].isSmall()) cells.push_back(cell);
    // Columns count from the right, so the minus puts the highest place of each row first.
    std::ranges::stable_sort(cells, {}, [](const ColumnCell& cell) { return std::pair(cell.row, -cell.column); });
    std::string text;
    int row = -1;
    for (const ColumnCell& cell : cells) {
        // A new row brings the sign, or = before the answer. The first row brings nothing, as row
        // is still -1.
        if (cell.row != row && row >= 0) text += cell.row == plan.answerRow ? '=' : asked().sign;
        row = cell.row;
        if (cell.asked < 0) text += cell.text;
        // One box for each character, so an asked cell of two digits becomes □□.
        for (size_t i = 0; i < cell.text.size() && cell.asked >= 0; ++i) text += "□";
    }
    return text;
}

std::string ColumnGame::stored(int question) const {
    auto withBoxes = shown.find(question);
    return withBoxes == shown.end() ? WrittenGame::stored(question) : withBoxes->second;
}

void ColumnGame::describe(Answer& data) const {
    WrittenGame::describe(data);
    // -1 tells a table that wasn't offered from one that was offered and not opened, which is 0.
    data.tableLooks = tableButton->isActive() ? tableLooks : -1;
}

bool ColumnGame::hasCarries() const { return operatorOfRound() != '/' && wanted().carrying != Carrying::None; }

void ColumnGame::updateButtons() {
    const bool isFree = game.layout == ColumnRules::AsChosen && !Games::isFor(Purpose::Test);
    directionButton->setActive(isFree && !asksRemainders());
    // Beyond a free layout, carries need columns worked from the right, typed answers, no clock
    // and a child who wants to see them.
    offerCarries(isFree && hasCarries() && isInColumns && !isFromLeft && !state().choices && !state().isTimed() &&
                 Children::get(carriesShown));
    tableButton->setActive(operatorOfRound() == '/' && Children::get(tablesOffered));
}

void ColumnGame::onTable(Object* button) {
    // A press that is turned down neither counts as a look nor opens the table.
    if (!press(button)) return;
    ++tableLooks;
    Children::set(tableHelpSeen, true);  // it leads here
    // The button is active only in divisions, so second is the divisor.
    Screens::open("TimesTable")->get<TimesTablePopup>()->show(asked().second.whole());
}
