/*
 * Draws the questions for two drills by chance, within limits that keep a round varied. For round
 * numbers it picks the length of the second number from a weighted string, has one question made
 * at a time and drops what would repeat too often. For doubles it reads a fixed plan of counts and
 * ranges, then mixes the part that need not begin gently.
 */
#include "games/column/mental_sums.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/sums/drills.h"

namespace {
// Ten lengths of the second number; one of them is drawn.
std::string secondLengths(bool isTimesOrBy, int size) {
    // Each character is a length and its frequency is the weight: four or three of the ten are 1,
    // the others 2.
    if (isTimesOrBy || size == 2) return chance().oneIn(2) ? "1111222222" : "1112222222";
    // Each length from 2 up to `size` comes at least once. Size 4 gives "234", then "11" or "1",
    // and the rest up to ten is drawn from "234". From size 5 on, 2 is not drawn again.
    std::string all = std::string("23456").substr(0, static_cast<size_t>(size - 1));
    std::string lengths = all + (chance().oneIn(2) ? "11" : size == 3 ? "111" : "1");
    std::string often = size >= 5 ? all.substr(1) : all;
    while (lengths.size() < 10) lengths += chance().pick(often);
    return lengths;
}

struct Doubles {
    int count, from, to;
};
struct DoubleRound {
    std::vector<Doubles> gentle, mixed;  // in this order; in any order
};
// The counts of both lists add up to ten in each case. A choice other than "1" or "2" gets both
// sizes.
DoubleRound doubleRound(const std::string& choice, bool isFirst) {
    if (choice == "1") {
        if (isFirst) return {{{3, 2, 5}}, {{5, 2, 9}, {2, 2, 9}}};
        return {{}, {{8, 2, 9}, {2, 2, 9}}};  // there are only eight: two come again
    }
    if (choice == "2") {
        if (isFirst) return {{{3, 10, 30}}, {{7, 10, 99}}};
        return {{}, {{10, 10, 99}}};
    }
    if (isFirst) return {{{2, 2, 5}, {2, 10, 30}}, {{3, 2, 9}, {3, 10, 99}}};
    return {{}, {{5, 2, 9}, {5, 10, 99}}};
}

// Looks only at neighbours, and only at the first number, which is enough to know a double.
bool repeats(const std::vector<Sum>& questions) {
    auto isSame = [](const Sum& a, const Sum& b) { return a.first == b.first; };
    return std::adjacent_find(questions.begin(), questions.end(), isSame) != questions.end();
}
}  // namespace

std::vector<Sum> easyMathQuestions(char sign, const std::vector<std::string>& sizes) {
    std::vector<Sum> questions;
    bool isTimesOrBy = sign == '*' || sign == '/', hadOne = false;
    // Three sizes come four times each, four sizes three times. `sizes` must not be empty, since
    // the loop takes a remainder by its length.
    size_t count = sizes.size() == 3 || sizes.size() == 4 ? 12 : 10;  // each size as often as the others
    // After 200 tries the round may stay shorter than wanted. A try that adds nothing keeps the
    // same size for the next one.
    for (int tries = 0; questions.size() < count && tries < 200; ++tries) {
        int size = std::max(2, readInt(sizes[questions.size() % sizes.size()]));
        std::string lengths = secondLengths(isTimesOrBy, size);
        // Plus and minus get at most one second number of one digit in a round. A 2 is in each of
        // the strings, so something is left to pick from.
        if (hadOne) std::erase(lengths, '1');
        int length = chance().pick(lengths) - '0';
        RoundNumberSettings s{.sign = sign, .firstDigits = size};
        if (isTimesOrBy) {
            if (length == 2) s.secondFrom = 11, s.secondTo = 19;
            s.firstFrom = size == 2 ? 2 : 10, s.firstTo = size == 2 ? 9 : 19;
        } else {
            s.secondDigits = std::min(length, size);
            // With four digits, a second number of three digits takes 1 to 9 here; one of two or
            // four digits takes 10 to 19.
            bool isLow = size == 2 || s.secondDigits + 1 == size;
            s.firstFrom = isLow ? 1 : 10, s.firstTo = isLow ? 9 : 19;
        }
        size_t before = questions.size();
        addRoundNumbers(questions, 1, s);
        if (std::ranges::count(questions, 1, &Sum::answer) > 1) questions.resize(before);  // 60 ÷ 60: one is enough
        // Counts only a question that was kept; one that was dropped just above leaves the
        // one-digit length open.
        hadOne |= !isTimesOrBy && length == 1 && questions.size() > before;
    }
    chance().shuffle(questions);
    return questions;
}

std::vector<Sum> doubleQuestions(const std::string& choice, bool isFirstRound) {
    DoubleRound round = doubleRound(choice, isFirstRound);
    std::vector<Sum> questions;
    for (const Doubles& some : round.gentle) addDoubles(questions, some.count, some.from, some.to);
    auto gentle = static_cast<std::ptrdiff_t>(questions.size());
    for (const Doubles& some : round.mixed) addDoubles(questions, some.count, some.from, some.to);
    std::vector<Sum> mixed(questions.begin() + gentle, questions.end());
    // Shuffles until no double follows itself. The whole list is checked, so the seam between the
    // gentle and the mixed part counts too. After 100 tries the last order stays, even with a
    // repeat.
    for (int tries = 0; tries < 100; ++tries) {
        chance().shuffle(mixed);
        std::copy(mixed.begin(), mixed.end(), questions.begin() + gentle);
        if (!repeats(questions)) break;
    }
    return questions;
}
