#include "games/counting/counting_round.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/counting/clocks.h"
#include "questions/counting/compare_sums.h"
#include "questions/counting/decimals_in_order.h"
#include "questions/counting/order_fractions.h"
#include "questions/counting/sequences.h"
#include "questions/digits.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/first_time.h"

namespace {
using Questions = std::vector<CountingQuestion>;
using enum CountingTask;

class CountingRound {
public:
    explicit CountingRound(const CountingKind& kind) : kind(kind), total(kind.questions), level(beginLevel()) {}

    Questions make() {
        const int half = total / 2, rest = total - half;
        const bool isFirst = level == 1;
        switch (kind.task) {
            case CountThings: draw(total, 1, 10, isFirst); break;
            case CountFrames: draw(total, 1, isFirst ? 10 : 20); break;
            case CountBlocks: draw(total, 11, isFirst ? 21 : upTo(20 * level), isFirst); break;
            case FillGaps: draw(total, 1, upTo(20 * level)); break;
            case SmallestFirst:
            case LargestFirst:
                draw(half, 1, upTo(10 * level));
                draw(rest, 1, upTo(10 * level + 10));
                break;
            case CompareNumbers:
                if (isFirst) draw(rest, 1, 5);
                draw(isFirst ? half : total, 1, 10);
                break;
            case CountInSteps:
                for (int step = 2; isFirst && step <= 10; ++step) draw(1, step, 10, true);
                draw(isFirst ? total - 9 : total, 2, 10);
                break;
            case AddThings:
                if (isFirst) begin("+", {{1, 1}, {1, 2}, {1, 3}});
                draw(isFirst ? 7 : total, 1, 10);
                break;
            case TakeThings:
                if (isFirst) begin("-", {{2, 1}, {3, 1}, {3, 2}});
                draw(isFirst ? 7 : total, 1, isFirst ? 10 : 15);
                break;
            case ContinueNumbers: drawSequences(); break;
            case Neighbours: {
                const auto ends = Games::way().endsOf(chosenKinds());
                draw(total, 1, *std::ranges::max_element(ends), false, setting(blanksChosen));
                break;
            }
            case SmallestDecimalFirst:
            case LargestDecimalFirst: addDecimalsToOrder(questions, total, level <= 2 ? level + 1 : 0); break;
            case CompareDecimals:
                forEachKind(chosenKinds(),
                            [&](int count, int type) { addDecimalsToCompare(questions, count, type == 1); });
                break;
            case CompareSums: addSumsToCompare(questions, total, chosenKinds(), setting(signsCompared)); break;
            case AddingStory: draw(total, 2, isFirst ? 5 : 9); break;
            case TakingStory: draw(total, 2, 9); break;
            case ReadClock:
                if (isFirst) {
                    beginWithHours(5);
                    addTimes(questions, half, chosenKinds().back() - '0');
                } else {
                    drawTimes(chosenKinds());
                }
                break;
            case SetClock:
                if (isFirst) {
                    beginWithHours(4, true);
                    addTimes(questions, half, 1);
                } else {
                    drawTimes("12");
                }
                break;
            case ContinueShapes: addShapeRows(questions, total, level); break;
            case TallyMarks: addTallies(questions, total, level); break;
            case SmallestFractionFirst: drawFractions(); break;
            case MakeNumber: {
                auto settings = makeNumberSettings();
                if (takeFirstTimeOnDevice(numbersMade)) settings.firstRoundTo = chosenRange(Games::way()).firstRoundTo;
                addNumbersToMake(questions, total, settings);
                break;
            }
            default: break;
        }
        if (questions.size() > static_cast<size_t>(total)) questions.resize(static_cast<size_t>(total));
        return std::move(questions);
    }

private:
    static std::string setting(const StoredText& name) { return Children::choice(Games::way(), name); }
    std::string chosenKinds() const {  // digits
        std::string kinds = chosen(setting(levelsChosen), Games::details().offered);
        std::erase_if(kinds, [](char c) { return c < '0' || c > '9'; });
        return kinds.empty() ? "1" : kinds;
    }
    static int upTo(int end) { return std::min(end, 99); }

    void draw(int count, int from, int to, bool inOrder = false, const std::string& places = "") {
        addCounting(questions, count, {kind.task, from, to, inOrder, places});
    }
    void begin(const char* sign, std::initializer_list<std::pair<int, int>> sums) {
        for (auto [first, second] : sums)
            questions.push_back(equation(first, sign, second, *sign == '+' ? first + second : first - second));
    }
    // As many of each kind, in the order of their digits.
    template <class Draw>
    void forEachKind(const std::string& digits, Draw draw) {
        const int kinds = static_cast<int>(digits.size());
        for (char digit : digits) draw((total + kinds - 1) / kinds, digit - '0');
    }
    void drawTimes(const std::string& kinds) {
        forEachKind(kinds, [&](int count, int type) { addTimes(questions, count, type); });
        chance().shuffle(questions);
    }
    void beginWithHours(int count, bool withHalf = false) {
        auto hours = numbersFrom(1, 11);
        chance().shuffle(hours);
        auto add = [&](int minutes) {
            CountingQuestion time = equation(hours.back(), "+", minutes, 0);
            time.shown = clockTime(hours.back(), minutes);
            questions.push_back(time);
            hours.pop_back();
        };
        if (withHalf) add(30);
        for (int i = 0; i < count; ++i) add(0);
    }
    // At first two with like denominators, then one without, the smallest first.
    void drawFractions() {
        std::string kinds = setting(denominatorsChosen);
        if (kinds == "0" || kinds == "1") return addFractionsToOrder(questions, total, kinds == "1");
        for (bool isMixed : {false, true}) addFractionsToOrder(questions, total / 2, isMixed);
        if (level > 1 || questions.size() < 3) return chance().shuffle(questions);
        std::swap(questions[2], questions.back());
        for (size_t i = 0; i < 3; ++i) questions[i].sign = "+";
        std::vector<CountingQuestion> rest(questions.begin() + 3, questions.end());
        chance().shuffle(rest);
        std::copy(rest.begin(), rest.end(), questions.begin() + 3);
    }
    void drawSequences() {
        std::vector<int> rules, pool;
        for (char difficulty : chosenKinds())
            for (int rule : difficulty == '1'   ? std::vector{1, 2, 3, 8}
                            : difficulty == '2' ? std::vector{4, 5, 9}
                            : difficulty == '3' ? std::vector{6, 7}
                                                : std::vector<int>{})
                pool.push_back(rule);
        if (pool.empty()) pool = {1};
        chance().shuffle(pool);
        for (int i = 0; i < total; ++i) addNumberRows(questions, 1, pool[i % pool.size()]);
        chance().shuffle(questions);
    }

    const CountingKind& kind;
    int total, level;
    Questions questions;
};
}  // namespace

Questions makeCountingRound(const CountingKind& kind) { return CountingRound(kind).make(); }

MakeNumberSettings makeNumberSettings() {
    const Way& way = Games::way();
    return {.ends = way.endsOf(Children::choice(way, rangeChosen), '0'),
            .signs = Children::choice(way, difficultyChosen)};
}
