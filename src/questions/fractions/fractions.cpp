/*
 * Draws questions on fractions, finds their answers and makes wrong ones to choose from. The
 * functions that add questions draw at random, throw away what doesn't suit or was asked already,
 * and stop at the total or after a number of tries, so there may be fewer than wanted. Wrong
 * answers for sums and single fractions come from crossed, those for pies from otherPies, where it
 * matters how a pie looks.
 */
#include "questions/fractions/fractions.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/choices.h"
#include "questions/counting/small_sum.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
using Fractions = std::vector<Fraction>;

// Quarters and sixths give 12. It starts from 1, which is also the result for an empty list.
int commonBottom(const Fractions& fractions) {
    int common = 1;
    for (const Fraction& each : fractions) common = std::lcm(common, each.bottom);
    return common;
}

int countOf(FractionNumbers numbers, int index, int total) {
    // With 7 questions the first three have two numbers and the other four have three.
    if (numbers == FractionNumbers::TwoThenThree) return index < total / 2 ? 2 : 3;
    return numbers == FractionNumbers::Two ? 2 : 3;
}

// 1/2 and 1/3 are widened to sixths: each factor is a digit.
bool canWiden(const Fractions& numbers, int common) {
    return common > 0 && std::ranges::all_of(numbers, [&](const Fraction& each) {
               return common % each.bottom == 0 && common / each.bottom <= 9;
           });
}

// Whether a child can write down how it is worked out.
bool isForChildren(const FractionSum& sum) {
    // A difference of 0 or less is refused here, so the functions that draw needn't prevent it.
    return sum.answer().top > 0 && canWiden(sum.numbers, commonBottom(sum.numbers));
}

int drawTop(char sign, int index, int count) {
    if (sign == '+') return chance().between(1, 9);
    // The three tops come from 7 to 9, 4 to 6 and 1 to 3, so they fall from one to the next.
    if (count == 3) return chance().between(7 - 3 * index, 9 - 3 * index);
    return index == 0 ? chance().between(6, 9) : chance().between(1, 5);
}

// None if a fraction came twice; the caller then draws again.
std::optional<FractionSum> drawSum(char sign, int count, bool isLike) {
    auto bottoms = numbersFrom(2, 9);
    chance().shuffle(bottoms);
    if (isLike) std::fill(bottoms.begin(), bottoms.end(), bottoms.front());
    Fractions numbers;
    for (int i = 0; i < count; ++i) {
        // Three unlike numbers get two even bottoms from 2 to 8 and an odd one from 3 to 9. The
        // first two may be the same, the third differs from both.
        if (!isLike && count == 3) bottoms[i] = 2 * chance().between(1, 4) + i / 2;
        const Fraction next{drawTop(sign, i, count), bottoms[i]};
        if (std::ranges::find(numbers, next) != numbers.end()) return {};
        numbers.push_back(next);
    }
    return FractionSum{numbers, sign};
}

FractionSum drawQuickSum(char sign, bool isLike) {
    int a = chance().between(1, 10), c = chance().between(1, 10);
    if (isLike) {
        // The larger top goes first, and the bottom is at least as large: 3 and 7 become 7/8 −
        // 3/8, never a difference below 0.
        if (sign == '-' && a < c) std::swap(a, c);
        int bottom = chance().between(std::max(a, 2), 10);
        return {{{a, bottom}, {c, bottom}}, sign};
    }
    // The second bottom is a multiple of the first: 2 and 3 give halves or thirds beside sixths.
    // The limit on the other factor keeps the product at 9 or less.
    int factor = chance().between(2, 4), other = chance().between(1, 6 - factor);
    return {{{a, chance().oneIn(2) ? other : factor}, {c, factor * other}}, sign};
}

std::optional<EqualFractions> drawEqual(int count) {
    int top = chance().between(1, 7), factor = chance().between(2, 10);
    const Fraction first{top, chance().between(top + 1, 10)}, second = first.times(factor);
    EqualFractions question{{first, second}, {chance().below(4)}};
    if (count < 3) return question;
    // The third fraction is made from the second, by dividing or by widening: 1/2 becomes 6/12 and
    // then perhaps 3/6.
    auto divisors = innerDivisors(std::gcd(second.top, second.bottom));
    bool isDivided = chance().oneIn(2) && !divisors.empty();
    int change = isDivided ? chance().pick(divisors) : chance().between(2, 7);
    const Fraction third = isDivided ? Fraction{second.top / change, second.bottom / change} : second.times(change);
    // Dividing can lead back to the start: 2/4 times 3 is 6/12, and a third of that is 2/4 again.
    if (third == first) return {};
    question.fractions.push_back(third);
    // One number is missing in the second fraction and one in the third; the first stays whole, to
    // start from.
    question.blanks = {chance().between(2, 3), chance().between(4, 5)};
    return question;
}

std::vector<std::string> textsOf(const Fractions& fractions) {
    std::vector<std::string> texts;
    for (const Fraction& each : fractions) texts.push_back(each.text());
    return texts;
}

bool isLess(const Fraction& one, const Fraction& other) { return one.comparedTo(other) < 0; }

// Each top stands over both denominators: else these alone would tell which one is right. If there is a slip, it comes
// every other time: it is nearly always too small.
Fractions crossed(const Fraction& answer, int total, std::vector<int> bottoms, const Fraction& slip = {}) {
    // The neighbours of the right bottom are added so that there is something to pick even without
    // bottoms from a sum: the larger one always remains.
    bottoms.insert(bottoms.end(), {answer.bottom - 1, answer.bottom + 1});
    std::erase_if(bottoms, [&](int bottom) { return bottom < 2 || bottom == answer.bottom; });
    auto isEqual = [](const Fraction& one, const Fraction& other) { return one.comparedTo(other) == 0; };
    // A choice of equal value would be a second right answer, as 2/4 is beside 1/2.
    auto fits = [&](const Fraction& one, const Fractions& chosen) {
        return std::ranges::none_of(chosen, [&](const Fraction& other) { return isEqual(one, other); });
    };
    auto cross = [&](Fractions& all) {
        // Working apart can give nothing usable: 3/4 − 1/4 would be 2/0. Such a slip is left out,
        // as is the default one with top 0.
        const bool hasSlip = slip.top > 0 && slip.bottom > 1 && chance().oneIn(2);
        const int other = hasSlip && slip.bottom != answer.bottom ? slip.bottom : chance().pick(bottoms);
        std::vector<int> tops{answer.top};
        if (hasSlip) addNew(tops, slip.top);
        // Half as many tops as choices, rounded up, since each stands over two bottoms: for 3/4
        // and four choices perhaps 3/4, 3/5, 2/4 and 2/5.
        while (std::ssize(tops) < (total + 1) / 2)
            addNew(tops, std::max(1, answer.top + (chance().oneIn(2) ? 1 : -1) * chance().between(1, 3)));
        all.clear();
        for (int top : tops) all.insert(all.end(), {{top, answer.bottom}, {top, other}});
        // Sorted by value, equal fractions are neighbours. With 2/4 and 3/6 among them the set is
        // drawn again.
        std::ranges::sort(all, isLess);
        return std::ranges::adjacent_find(all, isEqual) == all.end();
    };
    auto draw = [&] {
        Fractions all;
        drawUntil(1, 50, [&] { return cross(all); });
        auto any = [&](auto&) { return chance().pick(all); };
        auto near = [&](int step) { return Fraction{std::abs(answer.top + step), answer.bottom}; };
        return wrongChoices(answer, total, any, fits, near);
    };
    return drawEvenly(answer, total, draw, isLess);
}

// Two and two have as many parts, and a number of parts comes again.
Fractions otherPies(const Fraction& answer, int total) {
    auto candidate = [&](const Fractions& chosen) -> Fraction {
        // The number already chosen tells which corner of a square comes next: after 3/4 perhaps
        // 1/4 with the same bottom, then 3/8 with the same top, then 1/8 with the top of the
        // second and the bottom of the third.
        const bool isOther = chosen.size() % 2 == 0, isAlone = chance().oneIn(3);  // or nothing could fit
        const auto [top, bottom] = chosen.back();
        if (isOther) return {isAlone ? chance().between(1, 9) : answer.top, chance().between(4, 10)};
        // Halves have no partner below 1 but 1/2 itself, so another bottom is needed.
        if (bottom == 2 || chance().oneIn(8)) return {chance().between(1, 9), chance().between(2, 10)};
        if (isAlone) return {chance().between(1, 9), bottom};
        return {chosen.size() == 3 ? chosen[1].top : top + (chance().oneIn(2) ? 1 : -1) * chance().between(1, 3),
                bottom};
    };
    auto fits = [&](const Fraction& one, const Fractions& chosen) {
        auto looksAlike = [&](const Fraction& other) {
            constexpr int seen = 16;  // parts of a pie: what is closer looks the same
            // The distance of the two is compared with 1/16, multiplied out to stay in whole
            // numbers. 3/8 and 2/5 differ by 1/40 and look alike.
            return std::abs(one.top * other.bottom - other.top * one.bottom) * seen < one.bottom * other.bottom;
        };
        return one.top > 0 && one.top < one.bottom && std::ranges::none_of(chosen, looksAlike);
    };
    auto any = [](int step) {  // all there are, one after the other
        // Step 0 is 1/2, step 9 is 1/3, step 80 is 9/10. Those that fill the pie or more are
        // refused by fits.
        return Fraction{1 + std::abs(step) % 9, 2 + std::abs(step) / 9 % 9};
    };
    return drawEvenly(
        answer, total, [&] { return wrongChoices(answer, total, candidate, fits, any); }, isLess);
}
}  // namespace

// 3/4 − 1/6 can be worked out in twelfths, and as well in twenty-fourths. Quarters alone stay quarters.
FractionSum FractionSum::over(int common) const {
    const int least = commonBottom(numbers);
    const bool isLike = std::ranges::all_of(numbers, [&](const Fraction& each) { return each.bottom == least; });
    FractionSum other = *this;
    // A bottom of 0 stands for the least common one. If the wanted one doesn't suit, the sum stays
    // as it is: 3/4 − 1/6 in forty-eighths would need the factor 12.
    if (!isLike && canWiden(numbers, common)) other.bottom = common == least ? 0 : common;
    return other;
}

Fraction FractionSum::answer() const {
    Fraction answer{0, bottom > 0 ? bottom : commonBottom(numbers)};
    for (const Fraction& each : numbers) {
        const int top = each.top * (answer.bottom / each.bottom);
        // The first number is told by its address, since another may have the same value; the loop
        // must therefore go by reference. 3/4 − 1/6 is 9 − 2 over 12, and it isn't reduced.
        answer.top += sign == '-' && &each != &numbers.front() ? -top : top;
    }
    return answer;
}

// The usual slip, tops and bottoms each for themselves: 1/2 + 1/3 becomes 2/5. With a minus the
// bottom may be 0 or less, so the result has to be checked before use.
Fraction FractionSum::workedApart() const {
    Fraction result = numbers.front();
    const int way = sign == '-' ? -1 : 1;
    for (size_t i = 1; i < numbers.size(); ++i)
        result = {result.top + way * numbers[i].top, result.bottom + way * numbers[i].bottom};
    return result;
}

std::string FractionSum::text() const {
    std::vector<std::string> texts;
    for (const Fraction& each : numbers) texts.push_back(each.text());
    return joined(texts, std::string(1, sign));
}

std::string FractionPair::sign() const { return signOf(left.comparedTo(right)); }

std::vector<std::string> EqualFractions::missing() const {
    std::vector<std::string> numbers;
    for (int blank : blanks) {
        // Places count through all the fractions: 3 is the bottom of the second one.
        const Fraction& fraction = fractions.at(blank / 2);
        numbers.push_back(std::to_string(blank % 2 == 0 ? fraction.top : fraction.bottom));
    }
    return numbers;
}

std::vector<std::string> EqualFractions::with(const std::vector<std::string>& numbers) const {
    std::vector<std::string> texts;
    auto written = [&](int place, int number) {
        // The number is found by the place of the blank in the list, not in the row, so there must
        // be at least as many numbers as blanks; otherwise at() throws.
        const auto blank = std::ranges::find(blanks, place);
        return blank == blanks.end() ? std::to_string(number) : numbers.at(blank - blanks.begin());
    };
    for (int i = 0; i < std::ssize(fractions); ++i)
        texts.push_back(written(2 * i, fractions[i].top) + "/" + written(2 * i + 1, fractions[i].bottom));
    return texts;
}

void addPartsOfPies(std::vector<PartOfPie>& questions, int total, bool findsPie) {
    drawUntil(total, 1000, [&] {
        const Fraction part{chance().between(1, 9), chance().between(2, 10)};
        return part.top < part.bottom && addNew(questions, PartOfPie{part, findsPie});
    });
}

void addFractionSums(std::vector<FractionSum>& questions, int total, FractionSumSettings s) {
    const size_t before = questions.size();
    int withDenominator[11] = {};
    // An eighth of the total, rounded up, but at least 2: with 20 questions a denominator may come
    // 3 times.
    const int mostWithOne = std::max(2, (total + 7) / 8);  // there are eight denominators
    drawUntil(total, 1000, [&] {
        // Counts only what was added in this call. A failed draw doesn't move it, so the next one
        // tries for the same kind again.
        const int index = static_cast<int>(questions.size() - before);
        // Of 10 quick sums the first 6 have like denominators; otherwise like and unlike ones take
        // turns.
        const bool wantsLike = s.denominators == FractionDenominators::Mixed
                                   ? (s.isQuick ? index < total * 60 / 100 : index % 2 == 0)
                                   : s.denominators == FractionDenominators::Like;
        const auto sum =
            s.isQuick ? drawQuickSum(s.sign, wantsLike) : drawSum(s.sign, countOf(s.numbers, index, total), wantsLike);
        if (!sum || !isForChildren(*sum)) return false;
        const Fraction &first = sum->numbers[0], &second = sum->numbers[1];
        const bool isLike = !s.isQuick && first.bottom == second.bottom;
        if (isLike && withDenominator[first.bottom] >= mostWithOne) return false;
        auto isAsked = [&](const FractionSum& asked) {
            // 2/5 + 1/5 after 1/5 + 2/5
            const bool isTurned = s.sign == '+' && std::ranges::is_permutation(asked.numbers, sum->numbers);
            // The order counts for a minus, and the first two numbers are enough to make a sum the
            // same.
            return isTurned || (asked.numbers[0] == first && asked.numbers[1] == second && asked.sign == s.sign);
        };
        if (std::ranges::any_of(questions, isAsked)) return false;
        questions.push_back(*sum);
        // Counted after the sum has been accepted, or failed draws would use up the denominator.
        if (isLike) ++withDenominator[first.bottom];
        return true;
    });
}

void addFractionPairs(std::vector<FractionPair>& questions, int total) {
    auto draw = [] {
        int top = chance().between(1, 10);
        return Fraction{top, chance().between(top, 10)};
    };
    auto isWhole = [](const Fraction& each) { return each.top == each.bottom; };
    int wholes = 0;  // two are enough: nobody has to compare 3/5 with 10/10
    drawUntil(total, 200, [&] {
        const int wanted = nextRelation(questions);
        // The inner loop looks for one pair with the wanted relation; the comparison with 1 tells
        // the outer loop whether it found any.
        return drawUntil(1, 500, [&] {
                   const FractionPair pair{draw(), draw()};
                   const int more = isWhole(pair.left) + isWhole(pair.right);
                   const bool isSeenAtOnce = pair.left == pair.right || more > 1;  // 1/2 and 1/2, 3/3 and 7/7
                   const bool fits = pair.left.comparedTo(pair.right) == (wanted <=> 0) && wholes + more <= 2;
                   if (isSeenAtOnce || !fits || !addNewPair(questions, pair)) return false;
                   wholes += more;
                   return true;
               }) == 1;
    });
}

void addEqualFractions(std::vector<EqualFractions>& questions, int total, FractionNumbers numbers) {
    const size_t before = questions.size();
    drawUntil(total, 1000, [&] {
        const auto question = drawEqual(countOf(numbers, static_cast<int>(questions.size() - before), total));
        auto isLikeIt = [&](const EqualFractions& asked) {  // as far as the second fraction
            return asked.fractions[0] == question->fractions[0] && asked.fractions[1] == question->fractions[1];
        };
        // The question is tested first, because isLikeIt reads it.
        if (!question || std::ranges::any_of(questions, isLikeIt)) return false;
        questions.push_back(*question);
        return true;
    });
}

std::vector<std::string> wrongFractions(const Fraction& answer, int total) {
    return textsOf(crossed(answer, total, {}));
}

std::vector<std::string> wrongAnswers(const PartOfPie& question, int total) {
    return textsOf(otherPies(question.part, total));
}

std::vector<std::string> wrongAnswers(const EqualFractions& question, int blank, int total) {
    // Tops of equal fractions are multiples of the lowest top, bottoms of the lowest bottom. For a
    // missing bottom in 2/3 = 8/12 the step is 3.
    const Fraction lowest = question.fractions[0].lowest();
    const int step = question.blanks.at(blank) % 2 == 0 ? lowest.top : lowest.bottom;
    const float answer = readFloat(question.missing().at(blank));
    const bool isLeast = answer <= static_cast<float>(step);  // it would always be the smallest
    return wrongNumbers(answer, total, {.table = isLeast ? 0 : step});
}

std::vector<std::string> wrongAnswers(const FractionSum& question, int total) {
    std::vector<int> bottoms;
    for (const Fraction& each : question.numbers) bottoms.push_back(each.bottom);
    // For 1/2 + 1/3 the wrong choices may take halves, thirds, fifths or sevenths beside the
    // sixths, and 2/5 is the slip.
    return textsOf(crossed(question.answer(), total, bottoms, question.workedApart()));
}
