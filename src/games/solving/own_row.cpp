/*
 * Searches for a row of a given shape that follows from the equation above it. Both rows are cut
 * into terms, the upper ones are turned into whole numbers, and join() tries to put each of them
 * into a term of the lower row. A full distribution goes to scale(), which looks for a factor that
 * write() can put into the boxes, and explain() then notes where the amounts come from. The first
 * row that fits and that the caller's isRight accepts is the result; an empty one means that the
 * search failed.
 */
#include "games/solving/own_row.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engines/algebra/terms.h"
#include "games/solving/row_terms.h"
#include "platform/data/contains.h"

namespace {
using Boxes = std::vector<StepBox>;
using Number = long long;

std::string textOf(const Boxes& row, const std::vector<int>& boxes) {
    std::string text;
    for (int box : boxes) text += row[box].text;
    return text;
}

// The letter is the tail of the text, so cutting its length leaves the amount: "-3x" gives "-3"
// and "x" gives "".
std::string amountOf(const Term& term) { return term.text.substr(0, term.text.size() - term.letter.size()); }

// "-3", or the "-" of an x. 0: nothing that a child works with.
Number worthOf(const std::string& amount) {
    // A bare sign or nothing stands for one: "-" is read as "-1". What can't be read becomes 0.
    const double worth = valueOf(isOneOf(amount, {"", "+", "-"}) ? amount + "1" : amount).value_or(0);
    // Fractions and amounts from 10,000 on count as 0, which written() refuses. The limit also
    // bounds the arithmetic: a number is below 10^8, so six of them times a divisor stay below 6 *
    // 10^12 and fit a long long.
    return std::abs(worth) < 10'000 && std::abs(worth - std::round(worth)) < 1e-9 ? std::llround(worth) : 0;
}

class OtherEquation {
public:
    OtherEquation(const StepRow& above, const StepRow& places, const RowBegins& isRight)
        : above(above.boxes), places(places.boxes), isRight(isRight), terms(Terms(places).all) {
        for (const Term& term : Terms(above).all) {
            // A lone zero adds nothing, and as a part its worth of 0 would make written() give up.
            if (term.text == "0") continue;
            // The factor is multiplied in at once: 4(x + 2) gives the parts 4x and 8. Without a
            // factor the empty text counts as 1.
            Part part{term, worthOf(amountOf(term)) * worthOf(textOf(above.boxes, term.factor))};
            if (!term.divisor.empty())
                part.divisor = worthOf(textOf(above.boxes, {term.divisor.begin() + 1, term.divisor.end()}));
            // This is the largest divisor, not a common multiple. written() checks that the others
            // go into it.
            whole = std::max(whole, std::abs(part.divisor));
            parts.push_back(part);
        }
    }

    Boxes written() {
        constexpr size_t most = 6;  // more can be put together in too many ways
        // The divisor is tested for 0 before the remainder is taken. x/2 beside x/4 passes with
        // whole = 4, but x/2 beside x/3 doesn't, as 3 isn't a multiple of 2.
        auto isKnown = [this](const Part& part) { return part.number && part.divisor && whole % part.divisor == 0; };
        if (parts.size() > most || !std::ranges::all_of(parts, isKnown) || !std::ranges::all_of(terms, isPlain))
            return {};
        // row also holds the remains of failed attempts, so it counts only if join() succeeded.
        return join(0) ? row : Boxes();
    }

private:
    struct Part {  // a term of the row above
        Term term;
        Number number, divisor = 1;
        size_t to = 0;  // the term that it goes into
    };
    static bool isPlain(const Term& term) {
        return term.factor.empty() && term.divisor.empty() &&
               amountOf(term).find_first_not_of("+-0123456789") == std::string::npos;
    }
    bool isMoved(const Part& part) const { return part.term.isRight != terms[part.to].isRight; }
    bool hasSign(const Term& term) const { return isOneOf(places[term.boxes[0]].text, {"+", "-"}); }
    // The sign's box, if there is one, comes first, so the bool serves as index 0 or 1. In "+x"
    // this is the box of the letter, not of a number.
    int amountIn(const Term& term) const { return term.boxes[hasSign(term)]; }

    // This part and those behind it. They rather stay on their side.
    bool join(size_t next) {
        // Tries the places depth first, and a part goes only to a term with the same letter. From
        // 2x + 3 = 7 to 2x = 4, the 3 finds no number on its own side and crosses over. On success
        // the values in part.to stay as they are, and explain() relies on them.
        if (next == parts.size()) return scale();
        Part& part = parts[next];
        for (bool moves : {false, true})
            for (part.to = 0; part.to < terms.size(); ++part.to)
                if (terms[part.to].letter == part.term.letter && isMoved(part) == moves && join(next + 1)) return true;
        return false;
    }

    bool scale() {
        std::vector<Number> sums(terms.size());  // without fractions
        // The sums are in units of 1/whole, so the division leaves no remainder; a part that
        // crosses sides changes its sign. x/4 = 3 gives 1 and 12.
        for (const Part& part : parts) sums[part.to] += part.number * (isMoved(part) ? -whole : whole) / part.divisor;
        Number common = 0;
        for (Number sum : sums) common = std::gcd(common, sum);
        // Dividing by 1 comes first, so the plainest reading wins. With sums 2 and 4 a row "2x =
        // 4" takes by = 1 and "x = 2" takes by = 2. If the sums are all 0, common is 0 and the
        // loop doesn't run.
        for (Number by = 1; by <= std::min<Number>(common, 1000); ++by)
            if (common % by == 0 && write(sums, 1, by)) return true;
        // Here both sides are taken 2 to 9 times. The remainder test makes sure that the amounts
        // come out whole.
        for (Number times = 2; times < 10; ++times)
            if (common * times % whole == 0 && write(sums, times, whole)) return true;
        return turn(std::move(sums));
    }

    // The sides change places, and nothing else happens: 5 - 2x = 1 below 1 = -2x + 5.
    bool turn(std::vector<Number> sums) {
        auto crosses = [this](const Part& part) { return isMoved(part) && isPlain(part.term); };
        // As many parts as terms and no sum of 0 means that each term got exactly one part.
        const bool isEachAlone = parts.size() == terms.size() && std::ranges::count(sums, 0) == 0;
        if (!isEachAlone || !std::ranges::all_of(parts, crosses)) return false;
        // Moving turned each sign, and turning it again restores the old amounts: for 5 - 2x = 1
        // the sums 5, -2 and 1 come back.
        for (Number& sum : sums) sum = -sum;
        if (!write(sums, 1, 1)) return false;
        // No amount was worked out, so there is nothing to explain, but the boxes still know their
        // sources.
        for (StepBox& box : row) box.work.clear();
        return true;
    }

    bool fits(const Term& term, Number number, bool isMultiplied) const {
        const StepBox& place = places[amountIn(term)];
        const bool isWholeSide = std::ranges::count(terms, term.isRight, &Term::isRight) == 1;
        // A 0 is written only where it is alone on its side, as in 2x - 4 = 0, and without a sign.
        if (number == 0) return isWholeSide && term.letter.empty() && !hasSign(term);
        // The shape is fixed: a negative amount can't be put where there is no box for its sign.
        if (number < 0 && !hasSign(term)) return false;
        if (!place.isNumber()) return std::abs(number) == 1;  // x
        // Nobody writes 1x: a slip in 12x = 48 is more likely.
        if (!term.letter.empty() && std::abs(number) == 1) return false;
        // Nobody multiplies without need. If such rows could be longer, most slips would begin one.
        return !isMultiplied || std::to_string(std::abs(number)).size() == place.text.size();
    }

    // Tests each term before it touches row. times and by are chosen by the callers so that the
    // division comes out even.
    bool write(const std::vector<Number>& sums, Number times, Number by) {
        for (size_t i = 0; i < terms.size(); ++i)
            if (!fits(terms[i], sums[i] * times / by, times > by)) return false;
        row = places;
        for (size_t i = 0; i < terms.size(); ++i) {
            const Number number = sums[i] * times / by;
            StepBox& amount = row[amountIn(terms[i])];
            if (hasSign(terms[i])) row[terms[i].boxes[0]].text = number < 0 ? "-" : "+";
            if (amount.isNumber()) amount.text = std::to_string(std::abs(number));
        }
        Boxes begun;
        // The row is handed over one box longer each time, so it is given up at the first
        // beginning that isn't accepted, and the search goes on with the next factor.
        for (const StepBox& box : row) {
            begun.push_back(box);
            if (!isRight(begun)) return false;
        }
        // The sums were already whole times too big, so that factor belongs to what was done to
        // both sides.
        explain(times * whole, by);
        return true;
    }

    // Each amount says what it comes from, the "=" what was done to both sides.
    void explain(Number times, Number by) {
        // Shortened first, so that only the real change is named: x/4 = 3 to x = 12 says "*4", and
        // 2x = 4 to x = 2 says "÷2".
        const Number common = std::gcd(times, by);
        std::string both;  // "÷2"
        if (times > common) both += "*" + std::to_string(times / common);
        if (by > common) both += "÷" + std::to_string(by / common);
        // The boxes were copied from the planned row, and its explanations don't hold for this
        // one.
        for (StepBox& box : row) box.work = box.text == "=" ? both : "", box.from.clear();
        for (size_t i = 0; i < terms.size(); ++i) explainTerm(i, both);
    }

    void explainTerm(size_t to, const std::string& both) {
        StepBox& amount = row[amountIn(terms[to])];
        std::vector<const Part*> sources;  // first those that stay on their side
        for (bool moved : {false, true})
            for (const Part& part : parts)
                if (part.to == to && isMoved(part) == moved) sources.push_back(&part);
        // A 0 that nothing went into has no work to show.
        if (sources.empty()) return;
        auto textHere = [this](const Part& part) {
            return isMoved(part) ? opposite(part.term.text) : withSign(part.term.text);
        };
        std::string work;
        for (const Part* part : sources) {
            const auto& [old, factor, divisor] = std::tie(part->term.boxes, part->term.factor, part->term.divisor);
            // The boxes of factor and divisor are sources as well. The numbers are places in the
            // row above.
            for (const auto& boxes : {old, factor, divisor})
                amount.from.insert(amount.from.end(), boxes.begin(), boxes.end());
            work += textHere(*part) + (factor.empty() ? "" : "*") + textOf(above, factor) + textOf(above, divisor);
        }
        if (work.starts_with('+')) work.erase(0, 1);
        const Part& first = *sources[0];
        // Several sources need brackets before the common step: 2x + 3 = 7 to x = 2 gives
        // "(7-3)÷2". One source is explained only if its text changed, as in 4(x + 2), where the 8
        // gets "2*4".
        if (sources.size() > 1)
            amount.work = both.empty() ? work : "(" + work + ")" + both;
        else if (textHere(first) != withSign(textOf(row, terms[to].boxes)))
            amount.work = work + both;
        else if (isMoved(first))
            amount.work = withSign(first.term.text);  // only its sign is new
    }

    // These refer to the caller's rows and function, so an object of this class must not outlive
    // the call that made it.
    const Boxes &above, &places;
    const RowBegins& isRight;
    const std::vector<Term> terms;
    std::vector<Part> parts;
    Number whole = 1;  // times this, no part is a fraction
    Boxes row;
};
}  // namespace

bool isOwn(const StepRow& row) {
    // Goes by the sources that explainTerm() leaves in the boxes.
    return std::ranges::any_of(row.boxes, [](const StepBox& box) { return !box.from.empty(); });
}

Boxes otherEquation(const StepRow& above, const StepRow& places, const RowBegins& isRight) {
    return OtherEquation(above, places, isRight).written();
}
