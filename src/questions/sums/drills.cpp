/*
 * Appends whole-number questions of simple patterns to a list that may already hold others.
 * Doubles and round numbers look at that list to keep repeats back, while a table is written in
 * order without looking. Doubles, round numbers and subtraction tables can end with fewer than
 * `total`.
 */
#include "questions/sums/drills.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

void addDoubles(std::vector<Sum>& questions, int total, int startFrom, int endAt) {
    auto numbers = numbersFrom(startFrom, endAt);
    chance().shuffle(numbers);
    // Numbers not asked yet move to the front and both groups stay shuffled, so repeats come only
    // once the new ones are used up.
    std::stable_partition(numbers.begin(), numbers.end(), [&](int n) {
        return std::none_of(questions.begin(), questions.end(), [&](auto& asked) { return asked.first == n; });
    });
    for (int n : numbers) {
        if (total <= 0) return;
        // The numbers differ from each other, so this can only skip one that began the last
        // question before the call.
        if (!questions.empty() && questions.back().first == n) continue;
        questions.push_back({n, '+', n});
        --total;
    }
}

void addRoundNumbers(std::vector<Sum>& questions, int total, const RoundNumberSettings& s) {
    bool isTimesOrBy = s.sign == '*' || s.sign == '/';
    auto numbers = [](int from, int to, bool withTens) {
        auto list = numbersFrom(from, to);
        for (int ten = 10; withTens && ten < 100; ten += 10)
            if (ten < from || ten > to) list.push_back(ten);
        return list;
    };
    auto first = numbers(s.firstFrom, s.firstTo, isTimesOrBy || (s.firstDigits > 2 && s.firstDigits == s.secondDigits));
    auto second = numbers(s.secondFrom, s.secondTo, s.secondTo > 9);
    // 7 becomes 700 for three digits; 0 digits leave the number as drawn.
    auto filled = [](int number, int digits) {
        while (digitCount(number) < digits) number *= 10;
        return number;
    };
    auto isTeen = [](int number) { return number > 10 && number < 20; };
    auto draw = [&](bool mayRepeat) {
        int a = chance().pick(first), b = chance().pick(second);
        // Of two teens the second is replaced by a ten: 13 × 14 becomes, say, 13 × 40.
        if (isTimesOrBy && isTeen(a) && isTeen(b)) b = 10 * chance().between(1, 9);
        a = filled(a, s.firstDigits), b = filled(b, s.secondDigits);
        int answer = resultOf(a, s.sign, b);
        const Sum sum{a, s.sign, b};
        if (answer <= 0 || digitCount(answer) > 7 || isAsked(questions, a, b)) return false;
        if (!mayRepeat && (isTurned(questions, sum) || isWorn(questions, sum))) return false;
        questions.push_back(sum);
        return true;
    };
    // The first pass refuses turned and worn questions. The second lets them in to fill what is
    // still open, but the same two numbers are refused in both.
    const int made = drawUntil(total, 250, [&] { return draw(false); });
    drawUntil(total - made, 250, [&] { return draw(true); });
}

void addTable(std::vector<Sum>& questions, int total, char sign, int n) {
    for (int k = 1; k <= total; ++k) {
        if (sign == '+') questions.push_back({k, '+', n});
        // The table of 7 runs from 7 − 7 to 20 − 7, where k is 14; a larger `total` adds nothing
        // more.
        if (sign == '-' && n + k <= 21) questions.push_back({n + k - 1, '-', n});
        if (sign == '*') questions.push_back({n, '*', k});
        if (sign == '/') questions.push_back({n * k, '/', n});
    }
}
