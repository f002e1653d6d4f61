#include "questions/powers/choices.h"

#include <algorithm>
#include <cstdlib>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
std::vector<std::string> texts(const std::vector<int>& numbers) {
    std::vector<std::string> list;
    for (int number : numbers) list.push_back(std::to_string(number));
    return list;
}

// What one gets for 3⁴ by a slip: 2⁴ or 4⁴, a factor too many or too few, 3 × 4.
std::vector<int> slipsNear(int answer, int base, int exponent) {
    const bool isRound = base % 10 == 0;
    const int step = isRound ? 10 : 1;  // 20² and 30² have as many zeros
    std::vector<int> slips{base * exponent};
    auto add = [&](int otherBase, int otherExponent) {
        slips.push_back(static_cast<int>(std::min(Power{otherBase, otherExponent}.value().whole(), 1'000'000'000LL)));
    };
    for (int way : {-2, -1, 1, 2}) add(std::max(0, base + way * step), exponent);
    for (int way : {-1, 1}) add(base, exponent + way);
    if (isRound) slips.push_back(answer / 10);
    const int mostTimes = isRound ? 10 : 4;  // else the size alone would tell
    std::erase_if(slips, [&](int slip) {
        return slip == answer || slip * 1LL * mostTimes < answer || slip / mostTimes > answer;
    });
    std::ranges::sort(slips);
    slips.erase(std::unique(slips.begin(), slips.end()), slips.end());
    return slips;
}

int zerosOf(int number) { return number != 0 && number % 10 == 0 ? 10 * zerosOf(number / 10) : 1; }  // 100 of 900
}  // namespace

std::vector<std::string> wrongPowers(const Power& power, int total, bool isSameLength) {
    const int exponent = power.exponent, places = power.base.places();
    if (places > 0) {
        std::vector<std::string> list = wrongPowers({power.base * powerOfTen(places), exponent}, total);
        for (std::string& each : list) each = (Decimal(readInt(each)) / powerOfTen(places * exponent)).text();
        return list;
    }
    const int rightAnswer = power.value().whole(), base = std::abs(power.base.whole());
    const int sign = rightAnswer < 0 ? -1 : 1, answer = std::abs(rightAnswer);
    auto fits = [&](int number, auto&) {
        if (answer % 10 != 0 && number % 10 == 0) return false;  // no power of 3 or 25 ends in 0
        return number * sign > 0 && (!isSameLength || digitCount(std::abs(number)) == digitCount(answer));
    };
    std::vector<int> slips = slipsNear(answer, base, exponent), all;
    std::erase_if(slips, [&](int slip) { return !fits(sign * slip, slips); });
    // Beside each stands what one gets by a slip in the last product, or the answer alone would have neighbours.
    const int beside = answer % 10 == 0 ? zerosOf(answer) : std::min(base, 10);
    drawUntil(1, 50, [&] {
        const int apart = (chance().oneIn(2) ? 1 : -1) * beside;
        const bool isSmaller = chance().oneIn(2);
        all = {answer};
        chance().shuffle(slips);
        for (int slip : slips)
            if (std::ssize(all) < (total + 1) / 2 && (std::ssize(all) > 1 || (slip < answer) == isSmaller))
                all.push_back(slip);
        for (size_t i = 0, count = all.size(); i < count; ++i) all.push_back(all[i] + apart);
        return std::ranges::all_of(all, [&](int number) { return fits(sign * number, all); });
    });
    auto candidate = [&](auto&) { return sign * chance().pick(all); };
    auto near = [&](int step) { return rightAnswer + step * zerosOf(answer); };
    return texts(wrongChoices(rightAnswer, total, candidate, fits, near));
}

// Those around it. It is as often the first of them as one in the middle.
std::vector<std::string> wrongRoots(int rightAnswer, int total) {
    const int first = std::max(1, rightAnswer - chance().below(total));
    auto all = numbersFrom(first, first + total - 1);
    std::erase(all, rightAnswer);
    return texts(all);
}
