#include "questions/choices.h"

#include <cmath>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
using Numbers = std::vector<float>;

std::vector<std::string> texts(const Numbers& numbers) {
    std::vector<std::string> list;
    for (float number : numbers) list.push_back(general(number));
    return list;
}

bool has(const Numbers& numbers, float number) {
    return std::find(numbers.begin(), numbers.end(), number) != numbers.end();
}

// Draws numbers that could be the answer, for a whole answer.
class Neighbours {
public:
    Neighbours(int answer, const NumberChoices& settings)
        : answer(answer), digits(digitCount(answer)), settings(settings) {}

    int draw() const {
        if (settings.level == NumberChoices::Easy) return easy();
        if (settings.level == NumberChoices::Near) return near();
        return settings.level == NumberChoices::Hard ? hard() : usual();
    }
    // Each choice has one close to it, not only the answer: else a pair of neighbours, or the one odd number, would
    // tell it.
    int closeTo(int number) const {
        if (settings.level == NumberChoices::Easy || settings.level == NumberChoices::Near) return draw();
        bool isRound = settings.isEasymath && digits == 1;  // 700000: 600000 is next to it
        int step = settings.rangeEndto > 9 && !isRound ? 10 : 1;
        return chance().oneIn(2) && number >= step ? number - step : number + step;
    }

private:
    // At least twice as much or at most half, with as many digits.
    int easy() const {
        int most = powerOfTen(digits) - 1;
        if (2 * answer > most - powerOfTen(digits - 1)) return chance().between(powerOfTen(digits - 1), answer / 2);
        return chance().between(std::max(2 * answer, 1), most);
    }

    int near() const {
        std::vector<int> steps{1, 2, 3};
        if (digits > 1) steps.push_back(10);
        return answer + chance().pick(steps) * (chance().oneIn(2) ? 1 : -1);
    }

    int hard() const {
        if (digits == 1) return chance().between(1, 9);
        int spread = digits == 2 ? 10 : 50;
        if (digitCount(answer + spread) > digits) return chance().between(answer - spread, answer + 1);
        return chance().between(answer + 1, answer + spread);
    }

    int usual() const {
        int least = powerOfTen(std::min(digits, 3) - 1), most = answer > 1000 ? answer + 999 : least * 10 - 1;
        if (settings.isEasymath && digits > 1) {
            least = std::max(powerOfTen(digits - 1), answer - 3 * powerOfTen(digits - 1));
            most = std::min(powerOfTen(digits) - 1, answer + 3 * powerOfTen(digits - 1));
        }
        int number = chance().between(least, most);
        while (digitCount(number) < digits) number *= 10;
        return number;
    }

    int answer, digits;
    const NumberChoices& settings;
};
}  // namespace

std::vector<std::string> wrongNumbers(float rightAnswer, int totalOptionCount, const NumberChoices& settings) {
    if (rightAnswer < 0) return wrongNegatives(rightAnswer, totalOptionCount);
    int answer = static_cast<int>(rightAnswer), zeros = 1;
    while (settings.isEasymath && answer > 0 && answer % 10 == 0) answer /= 10, zeros *= 10;
    Neighbours neighbours(answer, settings);
    auto candidate = [&](const Numbers& chosen) {
        if (!settings.among.empty()) return chance().pick(settings.among);
        if (chosen.size() % 2 == 1)
            return static_cast<float>(neighbours.closeTo(static_cast<int>(chosen.back()) / zeros) * zeros);
        const bool needsRound = zeros == 1 && answer > 0 && answer % 10 == 0;  // else the 0 would tell it
        return static_cast<float>(needsRound ? neighbours.draw() / 10 * 10 : neighbours.draw() * zeros);
    };
    auto fits = [&](float number, const Numbers&) {
        return number > 0 && number < 10'000'000 && !has(settings.shown, number);
    };
    return texts(wrongChoices(rightAnswer, totalOptionCount, candidate, fits, around(rightAnswer)));
}

std::vector<std::string> wrongDecimals(const std::string& rightAnswer, int totalOptionCount,
                                       const NumberChoices& settings) {
    size_t point = rightAnswer.find('.');
    int places = point == std::string::npos ? 0 : static_cast<int>(rightAnswer.size() - point) - 1;
    if (places == 0) return wrongNumbers(readFloat(rightAnswer), totalOptionCount, settings);

    // Counted in steps of the last place.
    const int one = powerOfTen(places), answer = static_cast<int>(std::lround(readFloat(rightAnswer) * one));
    const int whole = answer / one, most = powerOfTen(digitCount(whole)) - 1;
    Neighbours behindPoint(answer % one, settings);
    auto candidate = [&](const std::vector<int>& chosen) {
        const int behind = chosen.size() == 1 ? behindPoint.closeTo(answer % one) : behindPoint.draw();
        if (settings.level == NumberChoices::Hard)
            return one * chance().between(std::max(whole - 1, 0), whole) + behind % one;
        if (settings.level == NumberChoices::Easy) return one * chance().between(0, most) + behind % one;
        if (chosen.size() < 3) return answer + (chance().oneIn(2) ? 1 : -1) * chance().between(one, 3 * one);
        return chance().between(1, one * (most + 1) - 1);
    };
    auto fits = [](int number, auto&) { return number > 0; };
    std::vector<std::string> list;
    for (int number : wrongChoices(answer, totalOptionCount, candidate, fits, around(answer)))
        list.push_back((Decimal(number) / one).text(places));
    return list;
}

std::vector<std::string> wrongNegatives(float rightAnswer, int totalOptionCount) {
    const int size = static_cast<int>(std::abs(rightAnswer));
    auto candidate = [&](const Numbers& chosen) {
        if (chosen.size() == 1) return rightAnswer + (rightAnswer < 0 ? 10 : -10);
        int number = size > 9 ? chance().between(size - 9, size + 9) : chance().between(0, 9);
        return static_cast<float>(chance().oneIn(2) ? number : -number);
    };
    auto any = [](float, const Numbers&) { return true; };
    return texts(wrongChoices(rightAnswer, totalOptionCount, candidate, any, around(rightAnswer)));
}

// All are equally far apart: one that lies by itself would be the answer.
std::vector<std::string> wrongAngles(float rightAnswer, int totalOptionCount) {
    constexpr int least = 15, most = 180;
    const int answer = static_cast<int>(rightAnswer), apart = (most - least) / std::max(totalOptionCount, 4) / 5 * 5;
    Numbers all;
    for (int angle = least + (answer - least) % apart; angle <= most; angle += apart)
        if (angle != answer) all.push_back(static_cast<float>(angle));
    chance().shuffle(all);
    all.resize(std::min(all.size(), static_cast<size_t>(totalOptionCount) - 1));
    return texts(all);
}
