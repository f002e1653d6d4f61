/*
 * Makes a whole round of column questions in one call. makeColumnRound reads the chosen way, works
 * out the settings for a test or for the child, and has one branch per kind of way fill in the
 * questions and what goes with them, such as count, digits and adapts. Rounds of several sizes go
 * through addMixed, plain ones through the local addSums with its range. hiddenRows then says for
 * a single question which rows have boxes. Both read Games::way(), so they have to be called while
 * the same way is chosen.
 */
#include "games/column/column_round.h"

#include <algorithm>

#include "games/column/mental_sums.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "play/column/written_game.h"
#include "questions/digits.h"
#include "questions/first_time.h"
#include "questions/sums/drills.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
// "36" gives "3" and "6". A choice without any digit from 1 to 6 gives "2", so addMixed has a size
// to divide by.
std::vector<std::string> digitsOf(const std::string& choice) {
    std::vector<std::string> digits;
    for (char c : choice)
        if (c >= '1' && c <= '6') digits.emplace_back(1, c);
    if (digits.empty()) digits = {"2"};
    return digits;
}

// The size of the sums that a way stands for. Of the longest products and divisions the child has chosen the second
// one.
SumSettings sizeOf(const Way& way, SumSettings s) {
    int second = way.secondDigits;
    if (second == 0 && (s.sign == "*" || s.sign == "/")) second = std::max(1, readInt(choiceOfButton("modeType")));
    // second is at least 1 by now in products and divisions, so only sums of the other signs can
    // be growing.
    s.growing = way.digits >= 4 && second == 0;
    return sized(s, std::max(1, way.digits), second);
}

// The first round of a button in a run begins with three small ones; a range that the child has chosen holds for all.
void addSums(ColumnRound& round, SumSettings s) {
    const Way& way = Games::way();
    NumberRange range = chosenRange(way);
    bool isExam = Games::isFor(Purpose::Test);
    bool mayHaveRange = isExam || Children::choice(way.topic, "RangeFrom", way.text) != "-1";
    bool hasRange = mayHaveRange && way.ranges.easyTo > 0;
    bool fits = hasRange && digitCount(range.from) == digitCount(s.startFrom);
    // Goes to the other addSums, which takes a list and a count. That happens too when the range
    // has the wrong length: one from 10 doesn't fit sums that start from 100.
    if (!fits) return addSums(round.questions, round.count, s);
    // A test doesn't even ask whether it is the first time, and so has no gentle start.
    bool isFirst = !isExam && isFirstTimeInRun(way.topic + way.text);
    int gentle = isFirst ? 3 : 0;
    if (isFirst) {
        s.isFirstRound = true;
        s.startFrom = range.firstRoundFrom, s.endTo = range.firstRoundTo;
        addSums(round.questions, gentle, s);
        s.isFirstRound = false;
    }
    s.startFrom = range.from, s.endTo = range.to;
    addSums(round.questions, round.count - static_cast<int>(round.questions.size()), s);
}

// As many of each size, in any order.
void addMixed(ColumnRound& round, const SumSettings& s) {
    // round.digits has to be filled before the call. Rounded up, 10 sums in 4 sizes are (10 + 3) /
    // 4 = 3 of each, 12 in all.
    int sizes = static_cast<int>(round.digits.size()), each = (round.count + sizes - 1) / sizes;
    bool isRace = Games::isPlaying(Kind::Clock), byOne = s.sign == "*" || s.sign == "/";
    for (const std::string& digit : round.digits) {
        int digits = readInt(digit);
        addSums(round.questions, each, isRace ? sizedForRace(s, digits) : sized(s, digits, byOne ? 1 : 0));
    }
    // makeColumnRound cuts the surplus from the end, so without this the last size alone would
    // lose sums.
    chance().shuffle(round.questions);
}
}  // namespace

std::string operatorOfRound() {
    const Way& way = Games::way();
    // A topic without a sign of its own counts as plus.
    std::string sign = signOf(way.topic);
    return sign.empty() ? "+" : sign;
}

ColumnRound makeColumnRound() {
    const Way& way = Games::way();
    ColumnRound round;
    std::string sign = operatorOfRound();
    bool isCarryFree = Games::details().isCarryFree;
    SumSettings s = Games::isFor(Purpose::Test) ? sumsOfTest(sign, isCarryFree, Exam::settings().byChoices)
                                                : sumsOfChild(sign, isCarryFree);
    if (way.digits == 1 && Games::details().grade == 1) s.largestSum = 9;
    // Set before the branches, some of which overrule it. A later change of s.carrying to Any
    // leaves it as it is.
    round.adapts = s.carrying == Carrying::Mixed;
    if (way.is(Kind::Table)) {
        int table = Games::table;
        // For a table of 5 that is 12 products, 21 - 5 = 16 subtractions, or 20 questions with
        // another sign.
        round.count = sign == "*" ? 12 : sign == "-" ? 21 - table : 20;
        round.adapts = false;
        addTable(round.questions, round.count, sign, table);
    } else if (way.is(Kind::Clock)) {
        TimedSettings timed = timedSettings(way.topic, "ChallengeMode");
        round.count = timed.questions > 0 ? timed.questions : 10;
        round.secondsPerQuestion = timed.timer;
        round.hidesRow = timed.difficultyLevel.find('2') != std::string::npos && (sign == "+" || sign == "-");
        round.digits = digitsOf(chosen(timed.questionDigits, Games::details().offered));
        round.adapts = false;
        s.carrying = Carrying::Any;
        addMixed(round, s);
    } else if (way.is(Kind::ThreeNumbers)) {
        s.numbers = 3;
        round.digits = digitsOf(choiceOfButton("modeType"));
        round.adapts = true;
        addMixed(round, s);
    } else if (way.is(Kind::Doubles)) {
        std::string choice = choiceOfButton("questionDigits");
        round.questions = doubleQuestions(choice, !Games::isFor(Purpose::Test) && isFirstTimeInRun("Doubles" + choice));
    } else if (way.is(Kind::EasySteps)) {
        round.digits = digitsOf(choiceOfButton("modeType"));
        round.adapts = false;
        round.questions = easyMathQuestions(sign, round.digits);
    } else if (way.is(Kind::MissingNumber) || way.is(Kind::MissingDigit)) {
        round.digits = digitsOf(choiceOfButton("modeType"));
        if (way.is(Kind::MissingNumber)) s.carrying = Carrying::Any;
        addMixed(round, s);
    } else if (way.is(Kind::Line)) {
        s = sized(s, 1);
        s.isOnNumberLine = true;
        round.adapts = false;
        addSums(round.questions, round.count, s);
    } else {
        addSums(round, sizeOf(way, s));
    }
    // Of one-digit numbers each size may have too few, of mixed sizes there may be one more.
    round.questions.resize(std::min(round.questions.size(), static_cast<size_t>(round.count)));
    return round;
}

std::vector<int> hiddenRows(const SumQuestion& question) {
    const Way& way = Games::way();
    int columns = digitCount(static_cast<long long>(question.first));
    // One draw for all columns, so a whole number is hidden: with three columns {0, 0, 0} or {1,
    // 1, 1}.
    if (way.is(Kind::MissingDigit)) return std::vector<int>(static_cast<size_t>(columns), chance().between(0, 1));
    if (question.sign == "*") return {1};
    std::vector<int> pool{0, 1, 2};
    // Each row can then come up twice, which is enough for six columns. With two columns the three
    // rows do, and the two that are picked differ.
    if (columns >= 3) pool.insert(pool.end(), {0, 1, 2});
    chance().shuffle(pool);
    pool.resize(std::min(pool.size(), static_cast<size_t>(columns)));
    return pool;
}
