// Drawing until it fits, without ever getting stuck.
#pragma once
#include <algorithm>
#include <array>
#include <functional>
#include <vector>

#include "platform/data/random.h"

// Calls `draw` until it has said `true` so many times, but never more than `tries` times. Returns how often it did.
template <class Draw>
int drawUntil(int wanted, int tries, Draw draw) {
    int found = 0;
    while (found < wanted && tries-- > 0) found += draw() ? 1 : 0;
    return found;
}

// The same, but `draw(true)` may take what `draw(false)` refuses: rules that give way where nothing else is left.
template <class Draw>
int drawVaried(int wanted, int tries, Draw draw) {
    const int found = drawUntil(wanted, tries, [&] { return draw(false); });
    return found + drawUntil(wanted - found, tries, [&] { return draw(true); });
}

// Whoever always says 2 shouldn't be right too often: a round has an answer three times at most.
template <class Question, class Answer>
bool isAnswerWorn(const std::vector<Question>& questions, const Question& question, Answer answer) {
    constexpr int most = 3;
    return std::ranges::count(questions, std::invoke(answer, question), answer) >= most;
}

// Adds a question, unless it is there.
template <class Question>
bool addNew(std::vector<Question>& questions, const Question& question) {
    if (std::ranges::find(questions, question) != questions.end()) return false;
    questions.push_back(question);
    return true;
}

// The same, unless one is there that is alike in these fields:
//   addNew(questions, question, &Steps::step, &Steps::hidden)
template <class Question, class... Field>
bool addNew(std::vector<Question>& questions, const Question& question, Field... fields) {
    auto isLikeIt = [&](const Question& asked) {
        return ((std::invoke(fields, asked) == std::invoke(fields, question)) && ...);
    };
    if (std::any_of(questions.begin(), questions.end(), isLikeIt)) return false;
    questions.push_back(question);
    return true;
}

// The same for a pair, unless it is there or turned round: 8 □ 3 is 3 □ 8. Sides may be alike in one field, too:
//   addNewPair(questions, pair, &SmallSum::inOrder)
template <class Pair, class Side = std::identity>
bool addNewPair(std::vector<Pair>& questions, const Pair& pair, Side side = {}) {
    auto sides = [&](const Pair& each) {
        return std::array{std::invoke(side, each.left), std::invoke(side, each.right)};
    };
    auto isLikeIt = [&](const Pair& asked) { return std::ranges::is_permutation(sides(asked), sides(pair)); };
    if (std::ranges::any_of(questions, isLikeIt)) return false;
    questions.push_back(pair);
    return true;
}

// Wrong answers, drawn until the right one is as often the smallest of all as any other one, where that can be.
template <class Value, class Draw, class IsLess>
std::vector<Value> drawEvenly(const Value& answer, int total, Draw draw, IsLess isLess) {
    const int smaller = chance().below(total);
    std::vector<Value> wrong;
    drawUntil(1, 50, [&] {
        wrong = draw();
        return std::ranges::count_if(wrong, [&](const Value& each) { return isLess(each, answer); }) == smaller;
    });
    return wrong;
}

// The next round, and how many questions it has. Whoever plays again doesn't begin with the one that came last.
template <class Question>
int begin(std::vector<Question>& round, std::vector<Question> next) {
    if (next.size() > 1 && !round.empty() && next[0] == round.back()) std::swap(next[0], next[1]);
    round = std::move(next);
    return static_cast<int>(round.size());
}

// Only what has been added since there were so many: the questions before may have been asked already.
template <class Question>
void shuffleNew(std::vector<Question>& questions, size_t before) {
    std::vector<Question> added(questions.begin() + static_cast<long>(before), questions.end());
    chance().shuffle(added);
    std::copy(added.begin(), added.end(), questions.begin() + static_cast<long>(before));
}

// The values beside a number, for `near` below.
template <class Number>
auto around(Number answer) {
    return [answer](int step) { return answer + static_cast<Number>(step); };
}

// The wrong choices to show beside an answer: `total` counts the answer too. No two are alike.
// `candidate(chosen)` draws one, and `fits(value, chosen)` says whether it may stand beside those already chosen; the
// answer is the first of them. When nothing new comes, the nearest free values fill up: `near(1)`, `near(-1)` and on.
template <class Value, class Candidate, class Fits, class Near>
std::vector<Value> wrongChoices(const Value& answer, int total, Candidate candidate, Fits fits, Near near) {
    std::vector<Value> chosen{answer};
    auto missing = [&] { return total - static_cast<int>(chosen.size()); };
    auto take = [&](const Value& value) {
        if (std::find(chosen.begin(), chosen.end(), value) != chosen.end() || !fits(value, chosen)) return false;
        chosen.push_back(value);
        return true;
    };
    drawUntil(missing(), 30 * total, [&] { return take(candidate(chosen)); });
    for (int step = 1; missing() > 0 && step <= 1000; ++step) {
        take(near(step));
        if (missing() > 0) take(near(-step));
    }
    chosen.erase(chosen.begin());
    return chosen;
}
