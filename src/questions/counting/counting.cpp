#include "questions/counting/counting.h"

#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
CountingQuestion question(int first, int second, int answer, const std::string& shown) {
    CountingQuestion question = equation(first, "+", second, answer);
    question.shown = shown;
    return question;
}

CountingQuestion hiddenNumber(const CountingSettings& s) {
    int first = chance().between(s.startFrom, s.endAt - 5);
    return question(0, 0, first + chance().below(5), listed(numbersFrom(first, first + 4)));
}

CountingQuestion numbersToOrder(const CountingSettings& s) {
    auto numbers = numbersFrom(s.startFrom, s.endAt);
    chance().shuffle(numbers);
    numbers.resize(std::min<size_t>(numbers.size(), 5));
    return question(0, 0, 0, listed(numbers));
}

CountingQuestion comparison(const CountingSettings& s) {
    int answer = chance().between(-1, 1), less = chance().between(s.startFrom, s.endAt - 1);
    int more = answer == 0 ? less : chance().between(less + 1, s.endAt);
    if (answer > 0) std::swap(less, more);
    return question(less, more, answer, std::to_string(less) + "_" + std::to_string(more));
}

CountingQuestion picturedSum(const CountingSettings& s, bool isSum) {
    int a = chance().between(s.startFrom, s.endAt), b = chance().between(s.startFrom, s.endAt);
    if (!isSum && a < b) std::swap(a, b);
    int answer = isSum ? a + b : a - b;
    return question(a, b, answer,
                    std::to_string(a) + (isSum ? "+" : "-") + std::to_string(b) + "=" + std::to_string(answer));
}

CountingQuestion neighbour(const CountingSettings& s) {
    int first = chance().between(s.startFrom, s.endAt - 2);
    std::string kinds;
    for (char kind : s.neighbours)
        if (kind >= '1' && kind <= '3') kinds += kind;
    int place = kinds.empty() ? 2 : std::vector{2, 0, 1}[chance().pick(kinds) - '1'];
    return question(place == 0 ? first + 1 : first, place == 2 ? first + 1 : first + 2, first + place,
                    listed(numbersFrom(first, first + 2)));
}

// Two shown numbers never stand side by side. Few gaps are longer than one number.
std::vector<std::string> gaps(int count) {
    bool hasGapOfThree = count != 8 && count != 10 && chance().oneIn(2);
    int longGaps = hasGapOfThree || count == 8 ? 1 : count == 10 ? 2 : 3;
    std::vector<std::string> pattern;
    while (static_cast<int>(pattern.size()) < count) {
        bool isLong = longGaps > 0 && chance().oneIn(2);
        longGaps -= isLong;
        pattern.push_back("N");
        pattern.insert(pattern.end(), !isLong ? 1 : hasGapOfThree ? 3 : 2, "_");
    }
    pattern.resize(count);
    return pattern;
}

CountingQuestion stepsOf(int step, int start, bool isInSequence) {
    const int count = step > 8 ? 8 : chance().pick(std::vector{8, 10, 12, 15});
    int last = isInSequence ? count : std::min(51, (100 - start) / step + 1);
    int skipped = isInSequence ? 0 : chance().between(0, last - count - 2);
    CountingQuestion question = ::question(0, 0, step, "");
    for (int i = skipped; i < std::min(last, skipped + count); ++i)
        question.fitting.push_back(std::to_string(start + i * step));
    auto pattern = gaps(static_cast<int>(question.fitting.size()));
    for (size_t i = 0; isInSequence && i < pattern.size(); ++i) pattern[i] = i % 2 == 0 ? "N" : "_";
    question.shown = joined(pattern, ",");
    return question;
}

bool add(std::vector<CountingQuestion>& questions, const CountingQuestion& question) {
    return addNew(questions, question, &CountingQuestion::answer, &CountingQuestion::shown);
}

void addSteps(std::vector<CountingQuestion>& questions, int total, const CountingSettings& s) {
    std::vector<int> steps;
    drawUntil(total, 1000, [&] {
        if (s.isInSequence) return add(questions, stepsOf(s.startFrom, s.startFrom, true));
        if (steps.empty()) {
            steps = numbersFrom(s.startFrom, s.endAt);
            chance().shuffle(steps);
        }
        if (steps.empty() || !add(questions, stepsOf(steps.back(), chance().between(s.startFrom, s.endAt), false)))
            return false;
        steps.pop_back();
        return true;
    });
}

void addNumbers(std::vector<CountingQuestion>& questions, int total, const CountingSettings& s) {
    auto numbers = numbersFrom(s.startFrom, s.endAt);
    if (s.task == CountingTask::CountBlocks) std::erase_if(numbers, [](int n) { return n % 10 == 0; });
    if (!s.isInSequence) chance().shuffle(numbers);
    for (int number : numbers)
        if (total > 0) total -= add(questions, question(0, 0, number, ""));
}
}  // namespace

void addCounting(std::vector<CountingQuestion>& questions, int totalQuestion, const CountingSettings& s) {
    using enum CountingTask;
    auto drawn = [&](auto draw, int least = -1) {
        drawUntil(totalQuestion, 1000, [&] {
            CountingQuestion question = draw();
            return question.answer >= static_cast<float>(least) && add(questions, question);
        });
    };
    switch (s.task) {
        case FillGaps: return drawn([&] { return hiddenNumber(s); });
        case SmallestFirst:
        case LargestFirst: return drawn([&] { return numbersToOrder(s); });
        case CompareNumbers: return drawn([&] { return comparison(s); });
        case CountInSteps: return addSteps(questions, totalQuestion, s);
        case AddThings:
        case AddingStory: return drawn([&] { return picturedSum(s, true); });
        case TakeThings: return drawn([&] { return picturedSum(s, false); }, 1);
        case TakingStory: return drawn([&] { return picturedSum(s, false); }, 2);
        case Neighbours: return drawn([&] { return neighbour(s); });
        default: addNumbers(questions, totalQuestion, s);
    }
}
