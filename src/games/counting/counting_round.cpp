/*
 * Draws the questions of one round. makeCountingRound() sets up a CountingRound for a row of the
 * kinds table, and its make() picks the drawing function by task, with limits that follow from the
 * level and from what the child has chosen. The helpers collect questions of one type and turn
 * them into the common variant. Some of them draw more than needed, so the list is cut to length
 * at the very end.
 */
#include "games/counting/counting_round.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/counting/order_fractions.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
using Questions = std::vector<CountingQuestion>;
using enum CountingTask;

class CountingRound {
public:
    explicit CountingRound(const CountingKind& kind) : kind(kind), total(kind.questions), level(beginLevel()) {}

    Questions make() const {
        // With an odd total the rest is the larger part: 5 gives 2 and 3, so that both together
        // are the total again.
        const int half = total / 2, rest = total - half;
        switch (kind.task) {
            case CountThings: return all(drawAmounts(total, numbersFrom(1, 10), isFirst));
            case CountFrames: return all(drawAmounts(total, numbersFrom(1, isFirst ? 10 : 20), false));
            case CountBlocks: {
                // After the first round the bound grows with the level: 40 at level 2, 80 at level
                // 4, and 99 from level 5 on.
                auto numbers = numbersFrom(11, isFirst ? 21 : upTo(20 * level));
                // Full tens have no single blocks, and the reason below the solution would read 30
                // + 0 = 30.
                std::erase_if(numbers, [](int number) { return number % 10 == 0; });
                return all(drawAmounts(total, numbers, isFirst));
            }
            case FillGaps:
                return drawn<HiddenNumber>([&](auto& list) { addHiddenNumbers(list, total, upTo(20 * level)); });
            case Neighbours:
                return drawn<HiddenNumber>([&](auto& list) {
                    // The ends need a name of their own: max_element on a temporary would return
                    // an iterator that can't be dereferenced.
                    const auto ends = Games::way().endsOf(chosenKinds());
                    addNeighbours(list, total, *std::ranges::max_element(ends), setting(blanksChosen));
                });
            case SmallestFirst:
            case LargestFirst:
                return drawn<NumbersToOrder>([&](auto& list) {
                    // The second half reaches ten further than the first: up to 10 and 20 at level
                    // 1, up to 90 and 99 at level 9.
                    addNumbersToOrder(list, half, upTo(10 * level));
                    addNumbersToOrder(list, rest, upTo(10 * level + 10));
                    for (auto& each : list) each.isFalling = kind.task == LargestFirst;
                });
            case SmallestDecimalFirst:
            case LargestDecimalFirst:
                return drawn<NumbersToOrder>([&](auto& list) {
                    addDecimalsToOrder(list, total, level <= 2 ? level + 1 : 0);
                    for (auto& each : list) each.isFalling = kind.task == LargestDecimalFirst;
                });
            case SmallestFractionFirst: return all(fractions());
            case CompareNumbers:
                return drawn<NumberPair>([&](auto& list) {
                    // In the first round 5 of 10 pairs stay within the smaller limit and come
                    // first; later all are drawn with 10.
                    if (isFirst) addPairs(list, rest, 5);
                    addPairs(list, isFirst ? half : total, 10);
                });
            case CompareDecimals:
                return ofEachKind<DecimalPair>(chosenKinds(), [](auto& list, int count, int type) {
                    addDecimalsToCompare(list, count, type == 1);
                });
            case CompareSums:
                return drawn<SumPair>(
                    [&](auto& list) { addSumsToCompare(list, total, chosenKinds(), setting(signsCompared)); });
            case CountInSteps:
                return drawn<Steps>([&](auto& list) {
                    // The condition on isFirst ends the loop at once in later rounds. In the first
                    // one it adds nine easy rows, for steps 2 to 10, which leaves one of ten to be
                    // drawn.
                    for (int step = 2; isFirst && step <= 10; ++step) list.push_back(easySteps(step));
                    addSteps(list, total - static_cast<int>(list.size()));
                });
            case AddThings: return sums('+', 1, 10, {{1, '+', 1}, {1, '+', 2}, {1, '+', 3}});
            case TakeThings: return sums('-', 1, isFirst ? 10 : 15, {{2, '-', 1}, {3, '-', 1}, {3, '-', 2}});
            case AddingStory: return sums('+', 2, isFirst ? 5 : 9);
            case TakingStory: return sums('-', 2, 9);
            // The last chosen digit is the difficulty of the first round, so "13" gives 3. back()
            // relies on chosenKinds() returning at least one digit.
            case ReadClock: return times(chosenKinds(), 0, chosenKinds().back() - '0');
            case SetClock: return times("12", 30, 1);
            case ContinueNumbers: return sequences();
            case ContinueShapes: return drawn<ShapeRow>([&](auto& list) { addShapeRows(list, total, level); });
            case TallyMarks: return drawn<Tallies>([&](auto& list) { addTallies(list, total, level); });
            case MakeNumber:
                return drawn<NumberToMake>([&](auto& list) {
                    auto settings = makeNumberSettings();
                    // The changed limit holds for this round alone, as settings is a value of its
                    // own. The board calls makeNumberSettings() again for its wrong answers.
                    if (takeFirstTime(numbersMade)) settings.firstRoundTo = chosenRange(Games::way()).firstRoundTo;
                    addNumbersToMake(list, total, settings);
                });
        }
        // All tasks return above. With no default in the switch, a compiler can warn when a new
        // task has no case.
        return {};
    }

private:
    static std::string setting(const StoredText& name) { return Children::choice(Games::way(), name); }
    // Falls back to "1" when no digit is left: ofEachKind() divides by the number of digits, and
    // times() is given the last one.
    static std::string chosenKinds() {  // digits
        std::string kinds = chosen(setting(levelsChosen), Games::details().offered);
        std::erase_if(kinds, [](char c) { return c < '0' || c > '9'; });
        return kinds.empty() ? "1" : kinds;
    }
    static int upTo(int end) { return std::min(end, 99); }

    template <class Question>
    static Questions all(const std::vector<Question>& list) {
        return {list.begin(), list.end()};
    }
    template <class Question, class Draw>
    static Questions drawn(Draw draw) {
        std::vector<Question> list;
        draw(list);
        return all(list);
    }
    // As many of each kind, in the order of their digits.
    template <class Question, class Draw>
    Questions ofEachKind(const std::string& digits, Draw draw) const {
        std::vector<Question> list;
        const int kinds = static_cast<int>(digits.size());
        // Rounded up, so that no kind is short: 10 questions of 3 kinds ask for 4 each, 12 in all.
        // makeCountingRound() cuts the surplus, which without a shuffle comes off the last kind.
        for (char digit : digits) draw(list, (total + kinds - 1) / kinds, digit - '0');
        return all(list);
    }

    Questions sums(char sign, int from, int to, const std::vector<SmallSum>& first = {}) const {
        std::vector<SmallSum> list;
        if (isFirst) list = first;
        // The given questions count towards the total: after three of them, seven of ten are still
        // to be drawn.
        addSmallSums(list, total - static_cast<int>(list.size()), sign, from, to);
        return all(list);
    }
    // At first five full hours, of which one may have other minutes.
    Questions times(const std::string& kinds, int firstMinutes, int firstDifficulty) const {
        if (!isFirst) {
            auto list = ofEachKind<ClockTime>(kinds, addTimes);
            // Mixed before the round is cut to length, so that the surplus isn't taken from the
            // last kind alone.
            chance().shuffle(list);
            return list;
        }
        auto hours = numbersFrom(1, 11);
        chance().shuffle(hours);
        std::vector<ClockTime> list;
        // Taken from five different places of the shuffled hours. The first one gets firstMinutes:
        // 0 for reading, which keeps it a full hour, and 30 for setting the clock.
        for (int i = 0; i < 5; ++i) list.push_back({hours[hours.size() - 1 - i], i == 0 ? firstMinutes : 0});
        addTimes(list, total - 5, firstDifficulty);
        return all(list);
    }
    // At first two with like denominators, then one without, the smallest first.
    std::vector<NumbersToOrder> fractions() const {
        std::vector<NumbersToOrder> list;
        const std::string kinds = setting(denominatorsChosen);
        if (kinds == "0" || kinds == "1") {
            addFractionsToOrder(list, total, kinds == "1");
            return list;
        }
        // Those with like denominators must be drawn first: the swap below counts on them at the
        // front and on the others at the end.
        for (bool isMixed : {false, true}) addFractionsToOrder(list, total / 2, isMixed);
        // The size is checked because the swap reaches for the third question.
        const bool isGentle = isFirst && list.size() > 2;
        if (isGentle) std::swap(list[2], list.back());
        for (size_t i = 0; isGentle && i < 3; ++i) list[i].isFalling = false;
        shuffleNew(list, isGentle ? 3 : 0);
        return list;
    }
    Questions sequences() const {
        std::vector<int> pool;
        for (char difficulty : chosenKinds())
            for (int rule : difficulty == '1'   ? std::vector{1, 2, 3, 8}
                            : difficulty == '2' ? std::vector{4, 5, 9}
                            : difficulty == '3' ? std::vector{6, 7}
                                                : std::vector<int>{})
                pool.push_back(rule);
        // Digits other than 1 to 3 add no rule, and an empty pool would make the remainder below a
        // division by zero.
        if (pool.empty()) pool = {1};
        chance().shuffle(pool);
        std::vector<NumberRow> list;
        // Goes round the pool, so that the rules come about equally often: with four rules and ten
        // rows, two are used three times and two twice. The shuffle afterwards breaks up that
        // cycle.
        for (int i = 0; i < total; ++i) addNumberRows(list, 1, pool[i % pool.size()]);
        chance().shuffle(list);
        return all(list);
    }

    const CountingKind& kind;
    int total, level;
    // Must stay below level, since members are initialised in the order of their declaration.
    bool isFirst = level == 1;
};
}  // namespace

Questions makeCountingRound(const CountingKind& kind) {
    Questions questions = CountingRound(kind).make();
    // The minimum keeps resize() from growing a short list, which would fill it up with default
    // questions of the variant's first type.
    questions.resize(std::min<size_t>(questions.size(), kind.questions));
    return questions;
}

// Reads the child's choices anew on each call, so that the round and the wrong answers on the
// board follow the same settings.
MakeNumberSettings makeNumberSettings() {
    const Way& way = Games::way();
    return {.ends = way.endsOf(Children::choice(way, rangeChosen), '0'),
            .signs = chosen(Children::choice(way, difficultyChosen), Games::details().offered)};
}
