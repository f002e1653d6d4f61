/*
 * Works an expression out by rewriting its text, one part at a time, until nothing more can be
 * worked out. stepsOf turns away unpaired brackets and hands the rest to a Solution, whose next()
 * picks what is due and leads it to workOut(). There wholeValue gives the result, which takes the
 * place of the part, and the text before and after is recorded as a step. Each replacement shifts
 * the text, so a Part found earlier is stale afterwards; only `from`, where the search for
 * brackets begins, is corrected by put().
 */
#include "engines/expressions/solution_steps.h"

#include <algorithm>
#include <string>
#include <utility>

#include "engines/expressions/evaluator.h"
#include "platform/data/characters.h"

namespace {
using Signs = std::u32string;
constexpr auto none = Signs::npos;

struct Part {
    std::size_t start = none, length = 0;
    explicit operator bool() const { return start != none; }
    std::size_t end() const { return start + length; }
};

// Checked between calls of next() only: one call may add several steps, so the list can grow a
// little longer.
constexpr int mostSteps = 100;

bool isOneOf(char32_t sign, std::u32string_view signs) { return signs.find(sign) != signs.npos; }

// What is stored may be damaged: "{(2+3}".
bool hasPairs(std::string_view expression) {
    constexpr std::string_view opens = "([{", closes = ")]}";
    // The closing signs still awaited, the innermost last. "{(2+3}" awaits "})" and meets "}", so
    // it is refused. A closing sign with nothing awaited fails too, as an empty string ends with
    // no sign.
    std::string open;
    for (const char sign : expression) {
        if (const size_t kind = opens.find(sign); kind != opens.npos) open += closes[kind];
        if (closes.find(sign) == closes.npos) continue;
        if (!open.ends_with(sign)) return false;
        open.pop_back();
    }
    return open.empty();
}

class Solution {
public:
    Solution(std::string_view expression, bool mayTurn) : now(decoded(expression)), mayTurn(mayTurn) {}

    std::vector<WorkStep> all() {
        while (static_cast<int>(steps.size()) < mostSteps && next()) {
        }
        return std::move(steps);
    }

private:
    // Of the outermost round brackets only the first opens a row. "(2+3*4)-(5+1)": 3*4 is row 1,
    // 2+12 and then 5+1 share row 2, and 14-6 is row 3.
    bool next() {
        from = 0;
        if (bracket(U'[')) return square();
        if (bracket(U'{')) return curly(true);
        if (bracket(U'(')) return round(!std::exchange(hadRound, true));
        const Part everything{0, now.size()};
        if (const Part power = firstPower(everything)) return workOut(power, true);
        if (const Part root = firstRoot(everything)) return workOut(root, true);
        return operation(everything);
    }

    // The first bracket of a kind at or behind `from`.
    Part bracket(char32_t open) const {
        // Pairs the first opening sign with the nearest closing one, so a bracket must not hold
        // another of its own kind.
        const std::size_t start = now.find(open, from);
        const std::size_t end = start == none ? none
                                              : now.find(open == U'('   ? U')'
                                                         : open == U'{' ? U'}'
                                                                        : U']',
                                                         start);
        return end == none ? Part() : Part{start, end + 1 - start};
    }
    bool holds(char32_t outer, std::u32string_view signs) const {
        const Part part = bracket(outer);
        return part && now.find_first_of(signs, part.start) < part.end();
    }

    bool square() {
        // Without this, a round or curly bracket further left would be taken for one within.
        from = bracket(U'[').start;
        while (holds(U'[', U"{("))
            if (!(holds(U'[', U"{") ? curly(true) : round(true))) return false;
        return powersAndRoots(U'[', true) && reduce(U'[', true);
    }

    bool curly(bool newRow) {
        from = bracket(U'{').start;
        for (bool first = true; holds(U'{', U"("); first = false)
            if (!round(first && newRow)) return false;
        return powersAndRoots(U'{', true) && reduce(U'{', newRow);
    }

    bool round(bool newRow) {
        // Asked before the signs vanish: powers and roots take a row, so the rest of the bracket
        // needs another. "(2^2+√9)": 4 and 3 share row 1, as roots open rows only where no power
        // has, and 4+3 gets row 2.
        const bool opensRows = holds(U'(', U"^√∛");
        return powersAndRoots(U'(', !holds(U'(', U"^")) && reduce(U'(', newRow || opensRows);
    }

    // The powers of a bracket share a row.
    bool powersAndRoots(char32_t open, bool rootsOpenRows) {
        for (bool first = true; holds(open, U"^"); first = false)
            if (!workOut(firstPower(bracket(open)), first)) return false;
        while (holds(open, U"√∛"))
            if (!workOut(firstRoot(bracket(open)), rootsOpenRows)) return false;
        return true;
    }

    // One operation is worked out together with its bracket; of two, the first comes before, in a row of its own.
    bool reduce(char32_t open, bool newRow) {
        while (const Part part = bracket(open)) {
            const auto begin = now.begin() + static_cast<std::ptrdiff_t>(part.start);
            const auto operations = std::count_if(begin, begin + static_cast<std::ptrdiff_t>(part.length),
                                                  [](char32_t sign) { return isOneOf(sign, U"+-*÷"); });
            // Only exactly two are split. None, as in "(5)", or three and more are worked out in
            // one go.
            if (operations != 2) return workOut(part, newRow);
            if (!operation(part)) return false;
            newRow = true;
        }
        // Reached when no such bracket is left: "(2^3)" has become 8 and lost its brackets along
        // with its power.
        return true;
    }

    bool operation(Part where) {
        for (const std::u32string_view signs : {U"*÷", U"+-"}) {
            const std::size_t sign = now.find_first_of(signs, where.start);
            if (sign >= where.end()) continue;
            if (mayTurn && !isPossible(around(sign))) bringForward(sign, signs);
            // Looked up again, since another sign may now stand here: "4÷3*6" has become "4*6÷3",
            // and the part is 4*6. The step's `before` then shows the turned text, unlike the
            // `after` of the previous step.
            const Part part = around(sign);
            return part && workOut(part, true);
        }
        return false;
    }

    // An empty optional compares as less than 0, so a part without a whole value is refused like a
    // negative one.
    bool isPossible(Part part) const { return part && wholeValue(encoded(now.substr(part.start, part.length))) >= 0; }

    // 5 − 9 + 12 is 17 − 9, and 4 ÷ 3 × 6 is 24 ÷ 3.
    void bringForward(std::size_t sign, std::u32string_view signs) {
        // Looks through the run of signs of the same rank for the first + or *, and moves it with
        // its number to `sign`. One turn may not be enough: "5-9+2+10" becomes "5+2-9+10", then
        // "7-9+10" is turned again into "7+10-9". If there is none, the text stays as it is.
        for (std::size_t next = sign; next < now.size() && isOneOf(now[next], signs);) {
            const std::size_t end = std::min(now.find_first_not_of(U"0123456789", next + 1), now.size());
            if (now[next] == signs[0]) {
                std::rotate(now.begin() + static_cast<std::ptrdiff_t>(sign),
                            now.begin() + static_cast<std::ptrdiff_t>(next),
                            now.begin() + static_cast<std::ptrdiff_t>(end));
                return;
            }
            next = end;
        }
    }

    // A sign with the numbers beside it.
    Part around(std::size_t sign) const {
        std::size_t start = sign, end = sign + 1;
        while (start > 0 && isDigit(now[start - 1])) --start;
        while (end < now.size() && isDigit(now[end])) ++end;
        // A number is missing on one side: the empty part makes workOut fail, which ends the
        // steps.
        return start == sign || end == sign + 1 ? Part() : Part{start, end - start};
    }

    Part firstPower(Part where) const {
        const std::size_t sign = now.find(U'^', where.start);
        return sign < where.end() ? around(sign) : Part();
    }

    Part firstRoot(Part where) const {
        // Every square root comes before any cube root, wherever they stand: in "∛8+√9" it is √9
        // first.
        for (const char32_t sign : {U'√', U'∛'}) {
            const std::size_t start = now.find(sign, where.start);
            if (start >= where.end()) continue;
            std::size_t end = start + 1;
            while (end < now.size() && isDigit(now[end])) ++end;
            return {start, end - start};
        }
        return {};
    }

    // Equal parts are worked out together, but not where they are only digits of longer numbers or bound otherwise.
    bool standsAlone(Part part) const {
        const char32_t before = part.start > 0 ? now[part.start - 1] : U' ';
        const char32_t after = part.end() < now.size() ? now[part.end()] : U' ';
        const std::u32string_view text(now.data() + part.start, part.length);
        if (isOneOf(text[0], U"([{")) return true;
        // "2*3" isn't worked out in "2*35", nor in "2*3^2", where the 3 belongs to the power.
        if (isDigit(after) || after == U'^') return false;
        if (isOneOf(text[0], U"√∛")) return true;
        // "2^2" is only the end of "12^2", and in "3^2^2" the left power comes first.
        if (isDigit(before) || isOneOf(before, U"^√∛")) return false;
        if (text.find(U'^') != text.npos) return true;
        // In "8÷2*3" the 2 belongs to the division.
        if (isOneOf(before, U"*÷")) return false;
        // A sum needs free neighbours: "2+3" counts neither in "9-2+3" nor in "2+3*4". A product
        // may follow a plus or minus.
        return text.find_first_of(U"+-") == text.npos || (!isOneOf(before, U"+-") && !isOneOf(after, U"*÷"));
    }

    bool workOut(Part part, bool newRow) {
        if (!part) return false;
        const Signs text = now.substr(part.start, part.length);
        const auto value = wholeValue(encoded(text));
        if (!value) return false;
        WorkStep step;
        step.row = nextRow(steps, newRow);
        step.part = encoded(text);
        step.result = std::to_string(*value);
        step.before = encoded(now);
        const Signs result = decoded(step.result);
        // The chosen part needs no test, the caller has settled its turn. Equal ones follow in the
        // same step: "2*3+2*3" becomes "6+6".
        put(part, result);
        for (std::size_t at = now.find(text); at != none; at = now.find(text, at + 1))
            if (standsAlone({at, text.size()})) put({at, text.size()}, result);
        // Brackets around nothing but the result go as well, from the inside out, so that
        // "[{(5)}]" ends as 5.
        for (const char32_t* pair : {U"()", U"{}", U"[]"}) {
            const Signs enclosed = pair[0] + result + pair[1];
            for (std::size_t at = now.find(enclosed); at != none; at = now.find(enclosed))
                put({at, enclosed.size()}, result);
        }
        step.after = encoded(now);
        steps.push_back(std::move(step));
        return true;
    }

    void put(Part part, const Signs& value) {
        now.replace(part.start, part.length, value);
        // What shrinks to the left of `from` pulls it along. In "(2+3)*{(2+3)*4}" it is 6, at the
        // curly bracket; once the first "(2+3)" is 5 too, it must be 2. For a result longer than
        // its part the unsigned difference wraps round, and `from` grows as it should.
        if (part.start < from) from -= part.length - value.size();
    }

    Signs now;
    std::size_t from = 0;
    bool hadRound = false;
    const bool mayTurn;
    std::vector<WorkStep> steps;
};
}  // namespace

std::vector<WorkStep> stepsOf(std::string_view expression, bool mayTurn) {
    return hasPairs(expression) ? Solution(expression, mayTurn).all() : std::vector<WorkStep>();
}

int nextRow(const std::vector<WorkStep>& steps, bool isNew) {
    // Rows count from 1, and the first step gets 1 whether or not it asks for a new row.
    return steps.empty() ? 1 : steps.back().row + (isNew ? 1 : 0);
}
