// What else is asked in columns, one class each.
#include <algorithm>

#include "games/column/column_game.h"
#include "games/column/counting_aids.h"
#include "games/column/mental_sums.h"
#include "games/column/tables.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
using Questions = std::vector<Sum>;

// Each digit from 1 to 6 is a size of its own: "24" gives "2" and "4". Other characters are
// dropped, and if nothing is left the size is "2". The list is never empty, so mixedSums can
// divide by its length.
std::vector<std::string> sizesIn(const std::string& choice) {
    std::vector<std::string> sizes;
    for (char c : choice)
        if (c >= '1' && c <= '6') sizes.emplace_back(1, c);
    return sizes.empty() ? std::vector<std::string>{"2"} : sizes;
}

// As many of each size, in any order.
Questions mixedSums(int count, const SumSettings& s, const std::string& choice) {
    const bool isByOne = s.sign == '*' || s.sign == '/';
    const auto sizes = sizesIn(choice);
    // Rounds up: 10 sums in 3 sizes make (10 + 2) / 3 = 4 of each, 12 in all. generate cuts the
    // surplus.
    const int each = (count + static_cast<int>(sizes.size()) - 1) / static_cast<int>(sizes.size());
    Questions questions;
    for (const std::string& size : sizes) {
        const int digits = readInt(size);
        addSums(questions, each, isChallenge() ? sizedForRace(s, digits) : sized(s, digits, isByOne ? 1 : 0));
    }
    // Has to come before that cut, which would otherwise fall on the last size alone.
    chance().shuffle(questions);
    return questions;
}

// Against the clock. Hard rounds ask for any of the three numbers.
class ClockSumsGame : public ColumnGame {
public:
    ClockSumsGame() : ColumnGame({.tutorial = "", .adapts = false, .hasRemainders = false}) {}

protected:
    Questions draw(int count) override {
        const TimedSettings timed = timedSettings(Games::way());
        SumSettings s = wanted();
        // Holds for the whole round. prepare, settings, likelySlips and hasCarries read it, so
        // draw has to run before them.
        isHard = timed.difficultyLevel.find('2') != std::string::npos && (s.sign == '+' || s.sign == '-');
        s.carrying = Carrying::Any;
        return mixedSums(count, s, timed.questionDigits);
    }
    // Rows 0 and 1 are the two numbers, 2 is the answer. The row is drawn here and not in
    // settings, which is called several times for one question and has to name the same row each
    // time.
    void prepare() override { row = isHard ? chance().between(0, 2) : 0; }
    bool hasCarries() const override { return !isHard && ColumnGame::hasCarries(); }
    NumberChoices likelySlips() const override { return isHard ? NumberChoices{} : ColumnGame::likelySlips(); }
    ColumnSettings settings() const override {
        ColumnSettings settings = ColumnGame::settings();
        // Anything but Finds::Result also makes ColumnGame::ask keep the question's text with
        // boxes.
        if (isHard) settings.finds = Finds::Row, settings.askedRow = row, settings.carries = Carries::None;
        return settings;
    }

private:
    bool isHard = false;
    int row = 0;
};
Registered<ClockSumsGame> clocked;

class ThreeNumbersGame : public ColumnGame {
protected:
    Questions draw(int count) override {
        SumSettings s = wanted();
        s.numbers = 3;
        return mixedSums(count, s, choiceOfButton(levelsChosen));
    }
    // Skips the checks of the base, so these sums adapt whatever range or carrying is set.
    bool adapts(bool) const override { return true; }
    bool hasCarries() const override { return false; }
};
Registered<ThreeNumbersGame> three;

class DoublesGame : public ColumnGame {
protected:
    // The count isn't used: doubleQuestions decides how many there are, and generate cuts what is
    // too much. The key holds the choice, so each set of sizes has its own first time.
    Questions draw(int) override {
        const std::string choice = choiceOfButton(sizesChosen);
        return doubleQuestions(choice, takeFirstTimeInRun("Doubles" + choice));
    }
    bool asksDoubles() const override { return true; }
    // Doubles of numbers below 10 stay as they are; from 10 on the usual checks decide.
    bool adapts(bool harder) const override { return asked().first >= 10 && ColumnGame::adapts(harder); }
    bool hasCarries() const override { return true; }
};
Registered<DoublesGame> doubles;

// 700 + 20, 13 × 40: reckoned in the head, and written from the left.
class RoundNumbersGame : public ColumnGame {
public:
    // inHead makes generate switch on isFromLeft and fillsCarries, and keeps settings from asking
    // for the long form.
    RoundNumbersGame() : ColumnGame({.tutorial = "", .adapts = false, .hasRemainders = false, .inHead = true}) {}

protected:
    Questions draw(int) override { return easyMathQuestions(operatorOfRound(), sizesIn(choiceOfButton(levelsChosen))); }
    RoundRules rules() const override {
        RoundRules rules = ColumnGame::rules();
        // Choices are enough for these divisions, since hasRemainders is off and no remainder is
        // asked.
        if (operatorOfRound() == '/') rules.answerTypes = AnswerTypes::Choices;
        return rules;
    }
    NumberChoices likelySlips() const override { return slipsIn(asked(), true); }
};
Registered<RoundNumbersGame> roundNumbers;

enum class Missing { Digits, Number };  // one digit in each column, 2□ + 1□ = 38, or a whole number, 3 + □ = 7

// Two games in one class, told apart by hidesNumber. prepare fills hidden for each new question,
// and settings passes it on with every call.
class HiddenDigitsGame : public ColumnGame {
public:
    HiddenDigitsGame() : ColumnGame({.layout = ColumnRules::Columns, .tutorial = "HiddenDigitsTutorial"}) {}

protected:
    Questions draw(int count) override {
        // Numbers count as worn within one round only.
        answers.clear();
        SumSettings s = wanted();
        if (!hidesNumber()) s.carrying = Carrying::Any;
        return mixedSums(count, s, choiceOfButton(levelsChosen));
    }
    RoundRules rules() const override {
        RoundRules rules = ColumnGame::rules();
        // Only products leave the kind of answer to the base rules.
        if (operatorOfRound() != '*') rules.answerTypes = AnswerTypes::Keypad;
        return rules;
    }
    // Runs for new questions only, so a retry has its boxes in the same places.
    void prepare() override { hidden = hidesNumber() ? number() : digits(); }
    NumberChoices likelySlips() const override {
        if (rightAnswer.size() != 1) return {};
        return {.among = {1, 2, 3, 4, 5, 6, 7, 8, 9}};
    }
    ColumnSettings settings() const override {
        ColumnSettings settings = ColumnGame::settings();
        settings.finds = Finds::Digits, settings.hidden = hidden;
        // The child types only into the boxes, so carries that would be typed are filled in
        // instead.
        if (settings.carries == Carries::Typed) settings.carries = Carries::Filled;
        return settings;
    }

private:
    static bool hidesNumber() { return Games::kind<Missing>() == Missing::Number; }
    size_t columns() const { return static_cast<size_t>(digitCount(asked().first.whole())); }
    // Picks a row for each column. For 47 + 25 = 72, {0, 2} hides the ones of the first number and
    // the tens of the answer: 4□+25=□2. In a product just the ones of the second number are
    // hidden.
    std::vector<int> digits() const {
        if (asked().sign == '*') return {1};
        std::vector<int> rows{0, 1, 2};
        // Three rows wouldn't do for more than three columns. With the second set there is enough
        // for six, and no row is hidden more than twice.
        if (columns() >= 3) rows.insert(rows.end(), {0, 1, 2});
        chance().shuffle(rows);
        rows.resize(std::min(rows.size(), columns()));
        return rows;
    }
    // Hides one of the two numbers, never the answer, by naming its row for every column: for 3 +
    // 4 = 7, row 1 gives {1}, which is 3 + □ = 7.
    std::vector<int> number() {
        const Decimal numbers[] = {asked().first, asked().second};
        int row = chance().between(0, 1);
        // Changes over once only; the other number is taken even if it is worn too.
        if (isAnswerWorn(answers, numbers[row], std::identity())) row = 1 - row;
        answers.push_back(numbers[row]);
        return std::vector<int>(columns(), row);
    }

    std::vector<int> hidden;       // the row of each column, from the right; 2 is the answer
    std::vector<Decimal> answers;  // whole numbers of the round so far
};
Registered<HiddenDigitsGame> hiddenDigits;

// The number line stands below the sum.
class NumberLineGame : public ColumnGame {
public:
    NumberLineGame()
        : ColumnGame({.layout = ColumnRules::Line,
                      .tutorial = "NumberLineTutorial",
                      .adapts = false,
                      .hasRemainders = false,
                      .inHead = true}) {}
    void fields(Fields& f) override {
        ColumnGame::fields(f);
        f("line", line);
    }

protected:
    Questions draw(int count) override {
        SumSettings s = sized(wanted(), 1);
        s.isOnNumberLine = true;
        Questions questions;
        addSums(questions, count, s);
        return questions;
    }
    void prepare() override { beyond = chance().between(1, 3); }
    void ask(Why why) override {
        // The base has to go first: for a new question it calls prepare, which sets the beyond
        // that reach uses.
        ColumnGame::ask(why);
        const int first = asked().first.whole(), second = asked().second.whole();
        const char sign = asked().sign;
        // The line ends a little past the answer: 4 + 3 with beyond 2 reaches 9. A product counts
        // steps of its second factor instead: 3 × 4 with beyond 2 reaches 12 + 8 = 20, so last is
        // 20 / 4 = 5.
        int last = sign == '+'   ? std::min(20, reach())
                   : sign == '*' ? reach() / second
                   : sign == '-' ? std::min(9, first + 1)
                                 : first + 1;
        line->show(last, sign == '*' ? second : 1, sign == '*' ? 0 : first);
    }
    NumberChoices likelySlips() const override {
        if (asked().sign != '*') return ColumnGame::likelySlips();
        return {.table = static_cast<int>(asked().second.whole())};
    }

private:
    // All choices have their place on the line, and its end doesn't tell the answer.
    int reach() const {
        const int answer = asked().answer().whole();
        // In a product the extra room is made of whole steps, so that reach divides evenly by the
        // second factor.
        int most = answer + beyond * (asked().sign == '*' ? asked().second.whole() : 1);
        if (state().choices)
            for (const auto& option : options->all()) most = std::max(most, readInt(options->valueOf(&*option)));
        return most;
    }

    int beyond = 1;
    Ref<NumberLine> line;
};
Registered<NumberLineGame> numberLine;
}  // namespace
