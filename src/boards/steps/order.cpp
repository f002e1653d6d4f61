/*
 * Finds another form of a planned row whose beginning `isRight` accepts: its own terms turned
 * round, or the row above worked out in a different way. Reader makes a tree of Terms from the
 * boxes, Fitting works out one step after another until the tree needs no more boxes than there
 * are places, and Writer sets it into those places, asking `isRight` after each box. Once a row
 * has changed, rows below it are adapted where they no longer follow. An empty result means that
 * no such row was found.
 */
#include "boards/steps/order.h"

#include <algorithm>
#include <set>

#include "boards/steps/entry.h"
#include "engines/algebra/terms.h"
#include "platform/data/contains.h"
#include "platform/data/decimal.h"

namespace {
using Boxes = std::vector<StepBox>;

// "=" isn't one, so Fitting counts it as a box, like a number or a bracket.
bool isSign(const StepBox& box) { return isOneOf(box.text, {"+", "-", "×", "÷"}); }

struct Term {     // "3", "3 × 4", "(2 + 5)", "√16"
    StepBox box;  // if it has no parts
    std::vector<Term> parts;
    enum Kind { Row, Sum, Product, Bracket, Power } kind = Row;  // Power: or a root
    bool isInverse = false;                                      // it is subtracted, or divides

    // Parts of the other kinds keep their order: a bracket stays around its sum, and a base before
    // its exponent.
    bool isTurnable() const { return kind == Sum || kind == Product; }
    bool isNumber() const { return parts.empty() && box.isNumber(); }
    // `work` is filled when a number is worked out, so this tells the numbers of the row above
    // from results of the present step.
    bool isCopied() const { return parts.empty() && box.work.empty(); }
};

// Reads by descent: a sum consists of products, a product of factors, and a bracket holds a sum
// again. So × and ÷ bind more strongly than + and −.
class Reader {
public:
    explicit Reader(const Boxes& row) : row(row) {}
    Term all() {
        Term sides;
        while (at < row.size()) sides.parts.push_back(is({"="}) ? next() : sum());
        return sides;
    }

private:
    bool is(std::initializer_list<std::string_view> texts) const {
        return at < row.size() && isOneOf(row[at].text, texts);
    }
    Term next() { return {row[at++]}; }

    // A single part stands for itself, with no level around it. A lone subtracted one keeps its
    // Sum, since Writer heeds isInverse only among the parts of a sum or product.
    static Term together(std::vector<Term> parts, Term::Kind kind) {
        return parts.size() == 1 && !parts[0].isInverse ? parts[0] : Term{{}, std::move(parts), kind};
    }
    Term sum() {
        std::vector<Term> terms;
        do {
            const bool isMinus = is({"-"});
            if (is({"+", "-"})) ++at;
            terms.push_back(product());
            terms.back().isInverse = isMinus;
        } while (is({"+", "-"}));
        return together(terms, Term::Sum);
    }
    Term product() {
        std::vector<Term> factors{factor()};
        while (at < row.size() && !is({"+", "-", "=", ")", "}", "]"})) {
            const bool isBelow = row[at].place == StepBox::Below, isDivided = is({"÷"});
            // A number right after a number belongs to the same product only when it leads from
            // above a fraction's line to below it.
            const bool isNewLine = isBelow && row[at - 1].place == StepBox::Above;  // of a fraction
            if (isSign(row[at]))
                ++at;
            else if (row[at].isNumber() && row[at - 1].isNumber() && !isNewLine)
                break;  // something else begins
            factors.push_back(factor());
            // Below the line a sign counts the other way round: with 3 × 2 there, both numbers
            // divide; with 3 ÷ 2 the 2 multiplies, as "÷" and Below cancel out.
            factors.back().isInverse = isDivided != isBelow;
        }
        return together(factors, Term::Product);
    }
    Term factor() {
        Term term;
        if (is({"(", "{", "["})) {
            // Braces are evaluated from left to right, so next() takes the opening bracket before
            // sum() reads what is inside.
            term = {{}, {next(), sum()}, Term::Bracket};
            if (at < row.size()) term.parts.push_back(next());
        } else if (is({"√", "∛", "-"})) {  // 12 ÷ -4
            term = {{}, {next(), factor()}, Term::Power};
        } else {
            term = next();
        }
        if (is({"^"})) return {{}, {term, next(), next()}, Term::Power};
        if (at < row.size() && row[at].place == StepBox::Power) return {{}, {term, next()}, Term::Power};
        return term;
    }

    const Boxes& row;
    size_t at = 0;
};

// Writes from the left to the right, and takes back what leads nowhere.
class Writer {
public:
    Writer(const Boxes& places, const RowBegins& isRight, bool turns = true)
        : places(places), isRight(isRight), turns(turns) {}
    Boxes write(const Term& term) {
        write(term, [this] { return row.size() == places.size(); });
        return row;
    }

private:
    using Rest = std::function<bool()>;

    // `rest` writes whatever follows this term, and the result is true only if that succeeded too.
    // So an early choice is taken back when a later box finds no place, and after a failure `row`
    // is as it was before the call.
    bool write(const Term& term, const Rest& rest) {
        if (term.parts.empty()) return put(term.box, rest);
        if (!term.isTurnable()) return allFrom(0, term.parts, rest);
        return anyFirst(term.parts, term.kind == Term::Sum, true, rest);
    }
    bool allFrom(size_t part, const std::vector<Term>& parts, const Rest& rest) {
        if (part == parts.size()) return rest();
        return write(parts[part], [&] { return allFrom(part + 1, parts, rest); });
    }
    // Chooses which remaining part stands next and hands on the others. Signs are made anew from
    // isInverse: when − 4 + 9 goes into the places of 9 − 4, the 4 can't come first, as no sign
    // stands there; the 9 is set, and then the 4 turns the sign's place into "-".
    bool anyFirst(const std::vector<Term>& parts, bool isSum, bool isFirst, const Rest& rest) {
        if (parts.empty()) return rest();
        if (row.size() == places.size()) return false;
        const StepBox& place = places[row.size()];
        const bool isInverse = !isSum && place.place == StepBox::Below;  // as below a fraction's line
        std::set<std::pair<std::string, bool>> tried;
        for (size_t i = 0; i < (turns ? parts.size() : 1); ++i) {
            const Term& part = parts[i];
            // Equal numbers would lead to the same rows: in 5 + 5 + 3 the second 5 isn't tried for
            // the same place.
            if (part.parts.empty() && !tried.insert({part.box.text, part.isInverse}).second) continue;
            auto others = parts;
            others.erase(others.begin() + static_cast<long>(i));
            auto goOn = [&] { return write(part, [&] { return anyFirst(others, isSum, false, rest); }); };
            const bool isPlain = part.isInverse == isInverse;
            if (!isPlain && !isSum && place.place != StepBox::Line) continue;  // a fraction's own line divides
            // Where no sign stands, a sum may only have its first term, while a product may go on,
            // as from the top of a fraction to its bottom.
            if (isSign(place)) {
                StepBox joins = place;
                joins.text = isSum ? (isPlain ? "+" : "-") : isPlain ? "×" : "÷";
                if (put(joins, goOn)) return true;
            } else if (isPlain && (isFirst || !isSum) && goOn()) {
                return true;
            }
        }
        return false;
    }
    bool put(StepBox box, const Rest& rest) {
        if (row.size() == places.size()) return false;
        const StepBox& place = places[row.size()];
        const bool isPower = box.place == StepBox::Power;
        // The box must be of the same sort as the planned one but needn't have its text, so the
        // layout of the row stays as it is.
        if (box.isNumber() != place.isNumber() || isSign(box) != isSign(place) ||
            isPower != (place.place == StepBox::Power))
            return false;
        box.place = place.place;
        row.push_back(box);
        // A wrong beginning is dropped before anything is built on it.
        if (isRight(row) && rest()) return true;
        row.pop_back();
        return false;
    }

    const Boxes& places;
    const RowBegins& isRight;
    const bool turns;
    Boxes row;
};

// "2*3" in a longer work; "(2+3)" has its brackets.
std::string workIn(const Term& term) {
    const std::string& work = term.box.work;
    if (work.empty()) return term.box.text;
    int open = 0;
    const auto isClosed = [&](char sign) {
        open += isOneOf({&sign, 1}, {"(", "{", "["}) - isOneOf({&sign, 1}, {")", "}", "]"});
        return open == 0;
    };
    // "(2+3)" closes with its last character and stays as it is. "2*3" has nothing open at its
    // first character, and "(1+2)*(3+4)" closes too early, so both get brackets.
    return std::ranges::find_if(work, isClosed) + 1 == work.end() ? work : "(" + work + ")";
}

// What a part is worth becomes a number, if it is a whole one or a part of it isn't.
std::optional<Term> asNumber(const std::string& sum, const std::string& work, const std::vector<Term>& of,
                             bool isInverse) {
    const auto value = valueOf(sum);
    const Decimal exact = value ? Decimal::from(*value) : 0;
    // 7 ÷ 2 gives nothing, as 3.5 isn't whole and neither part has a point; 1.5 + 0.75 gives 2.25.
    if (!value || (!exact.isWhole() && !has(sum, "."))) return {};
    Term number{.box = {.text = exact.text(), .work = work}, .isInverse = isInverse};
    auto& from = number.box.from;
    for (const Term& each : of) from.insert(from.end(), each.box.from.begin(), each.box.from.end());
    // The front must be the leftmost box, because `together` looks for the sign just before it.
    std::ranges::sort(from);
    return number;
}

// Two terms or factors: 9 − 4 and − 4 + 9 are 5, − 4 − 3 is − 7.
std::optional<Term> together(const Term& a, const Term& b, bool isSum) {
    const auto first = Decimal::read(a.box.text), second = Decimal::read(b.box.text);
    const bool isAlike = a.isInverse == b.isInverse, isZero = !isSum && (first == 0 || second == 0);
    // If only one is inverse, the larger number goes first and passes on its sign: 4 − 9 is worked
    // out as 9 − 4, and the 5 is subtracted. Likewise 4 ÷ 12 leaves a 3 that divides. Equal
    // numbers, or a factor of zero, start with the part that isn't inverse, so the result isn't
    // either.
    const bool isTurned = !isAlike && (first == second || isZero ? a.isInverse : first < second);
    const Term &from = isTurned ? b : a, &to = isTurned ? a : b;
    const std::string joins = isSum ? (isAlike ? "+" : "-") : isAlike ? "*" : "÷";
    const StepBox between{.from = {(isAlike || b.isInverse ? b : a).box.from.front() - 1}};  // the sign that counts
    return asNumber(from.box.text + joins + to.box.text, workIn(from) + joins + workIn(to), {a, {between}, b},
                    from.isInverse);
}

// A number alone needs no brackets, and is no sum.
Term unwrapped(const Term& term) {
    // In 10 − (2 + 5) the bracket becomes a plain 7 with the work "(2+5)", and the 7 takes over
    // from the bracket that it is subtracted.
    const auto& parts = term.parts;
    Term alone = parts[0];
    if (term.kind == Term::Bracket && parts[1].isNumber()) {
        alone = parts[1];
        alone.box.work = parts[0].box.text + alone.box.work + parts[2].box.text;
        // The brackets' own places go to both ends, which keeps `from` in order.
        alone.box.from.insert(alone.box.from.begin(), parts[0].box.from[0]);
        alone.box.from.push_back(parts[2].box.from[0]);
    } else if (!term.isTurnable() || parts.size() > 1 || alone.isInverse) {
        return term;
    }
    alone.isInverse = term.isInverse;
    return alone;
}

// Whatever may be worked out first: any two terms or factors, a power, a root. A result may be used again in the same
// row.
std::vector<Term> afterOneStep(const Term& term, bool usesResults) {
    // One tree is returned for each possible step. Pairs at this level come before steps inside
    // the parts, and Fitting tries them in this order.
    const auto& parts = term.parts;
    std::vector<Term> all;
    if (term.kind == Term::Power && std::ranges::all_of(parts, &Term::isCopied)) {
        std::string work;
        for (const Term& part : parts) work += (part.box.place == StepBox::Power ? "^" : "") + part.box.text;
        if (const auto number = asNumber(work, work, parts, term.isInverse)) all.push_back(*number);
    }
    auto add = [&](size_t at, const Term& part, size_t gone) {
        Term next = term;
        next.parts[at] = part;
        // `second` lies behind `first`, so erasing it doesn't move the changed part. With
        // parts.size() as `gone`, nothing is erased.
        if (gone < parts.size()) next.parts.erase(next.parts.begin() + static_cast<long>(gone));
        all.push_back(unwrapped(next));
    };
    // 2 + 3 + 4 can become 5 + 4 at once, but 9 only with usesResults, since the 5 is itself a
    // result.
    auto isReady = [&](const Term& part) { return part.isNumber() && (usesResults || part.isCopied()); };
    for (size_t first = 0; term.isTurnable() && first < parts.size(); ++first)
        for (size_t second = first + 1; isReady(parts[first]) && second < parts.size(); ++second)
            if (isReady(parts[second]))
                if (const auto both = together(parts[first], parts[second], term.kind == Term::Sum))
                    add(first, *both, second);
    for (size_t part = 0; part < parts.size(); ++part)
        for (const Term& next : afterOneStep(parts[part], usesResults)) add(part, next, parts.size());
    return all;
}

long boxesIn(const Term& term) {  // without signs
    long count = term.parts.empty();
    for (const Term& part : term.parts) count += boxesIn(part);
    return count;
}

// Several ways lead to the same row: each is only tried once.
std::string nameOf(const Term& term) {
    // "!" marks an inverse part, and "=" whatever isn't a copied box, as a result allows other
    // steps than a copied number with the same text. 3 − 5 is "=(3()!5())".
    std::string name = (term.isInverse ? "!" : "") + term.box.text + (term.isCopied() ? "(" : "=(");
    for (const Term& part : term.parts) name += nameOf(part);
    return name + ")";
}

class Fitting {
public:
    Fitting(const Boxes& places, const RowBegins& isRight)
        : places(places), isRight(isRight), most(std::ranges::count_if(places, std::not_fn(isSign))) {}

    // 3 + 35 + 16 is rather 3 + 51 than 35 + 19: what follows with the least thought comes first.
    Boxes row(const Term& above) {
        // Two boxes fewer is what 2 + 3 + 4 needs to become 9.
        const bool isLong = boxesIn(above) - most != 2;  // more than three numbers at once are too much
        for (const auto& [turns, usesResults] : {std::pair{false, false}, {true, false}, {true, true}}) {
            if (usesResults && isLong) break;
            // What failed in one round may succeed under the freer rules of the next.
            tried.clear();
            if (Boxes row = fitted(above, turns, usesResults); !row.empty()) return row;
        }
        return {};
    }

private:
    Boxes fitted(const Term& term, bool turns, bool usesResults) {
        if (!tried.insert(nameOf(term)).second) return {};
        // Here no further step is taken, even if Writer finds nothing; the caller goes on with its
        // next tree.
        if (boxesIn(term) <= most) return Writer(places, isRight, turns).write(term);
        for (const Term& next : afterOneStep(term, usesResults))
            if (Boxes row = fitted(next, turns, usesResults); !row.empty()) return row;
        return {};
    }

    const Boxes& places;
    const RowBegins& isRight;
    const long most;
    std::set<std::string> tried;
};

std::vector<std::string> numbersAbove(const Boxes& row) {
    std::vector<std::string> numbers;
    for (const StepBox& box : row)
        if (box.isNumber() && box.place == StepBox::Above) numbers.push_back(box.text);
    return numbers;
}

// 2/6 + 3/6 goes on as (2 + 3)/6.
void followFractions(Boxes& below, const Boxes& before, const Boxes& now) {
    const auto tops = numbersAbove(now);
    // Writer keeps the sort and place of each box, so `now` has as many tops as `before`, and
    // `next` can't run past the end.
    if (tops.size() < 2 || numbersAbove(before) != numbersAbove(below)) return;
    auto next = tops.begin();
    for (StepBox& box : below)
        if (box.isNumber() && box.place == StepBox::Above) box.text = *next++;
}

// The row below a formula has the numbers for its letters: they turn round with it.
void follow(Boxes& below, const Boxes& before, const Boxes& now) {
    auto isAlike = [](const StepBox& a, const StepBox& b) {
        return a.place == b.place && isSign(a) == isSign(b) && (!isSign(a) || a.text == b.text);
    };
    if (!std::ranges::equal(below, before, isAlike)) return;
    const Boxes old = below;
    for (size_t place = 0; place < now.size(); ++place) {
        // With a × b above 3 × 4, turned to b × a: b was at 2, where the 4 is, and a at 0, where
        // the 3 is, which gives 4 × 3. A text that occurs twice is found at its first place.
        const auto from = std::ranges::find(before, now[place].text, &StepBox::text) - before.begin();
        below[place] = old[from];
        below[place].place = old[place].place;
    }
}
}  // namespace

Boxes workedOut(Boxes above, const Boxes& places, const RowBegins& isRight) {
    for (int box = 0; box < std::ssize(above); ++box) {
        if (above[box].isNumber()) above[box].kind = StepBox::Copied;
        // The row may hold results of an earlier step; without their `work` they count as copied
        // and can be used again.
        above[box].work.clear();
        above[box].from = {box};
    }
    // This comes after the numbering, so that `from` keeps the indices of the row as the caller
    // has it. Both rows need at least one box.
    if (places[0].text == "=" && above[0].text != "=") above.insert(above.begin(), places[0]);  // a question has none
    return Fitting(places, isRight).row(Reader(above).all());
}

RowBegins beginningOf(const Boxes& row) {
    // Only the last box is compared, as the earlier ones have been asked before. `row` is held by
    // reference and must outlive the function returned.
    return [&](const Boxes& begun) { return begun.back().text == row[begun.size() - 1].text; };
}

std::vector<StepRow> inAnyOrder(std::vector<StepRow> rows, int row, const RowBegins& isRight) {
    if (rows[row].isFixed) return {};
    Boxes& now = rows[row].boxes;
    // The new row is complete before it replaces `now`, which Writer reads as its places until
    // then.
    const Boxes before = std::exchange(now, Writer(now, isRight).write(Reader(now).all()));
    if (now.empty()) return {};
    if (row + 1 < std::ssize(rows)) {
        followFractions(rows[row + 1].boxes, before, now);
        follow(rows[row + 1].boxes, before, now);
    }
    return rows;
}

std::vector<StepRow> inAnyWay(std::vector<StepRow> rows, int row, const RowBegins& isRight) {
    // inAnyOrder works on a copy, so `rows` is unchanged if it finds nothing. The first row has
    // none above to be worked out from.
    if (auto turned = inAnyOrder(rows, row, isRight); !turned.empty() || row == 0) return turned;
    rows[row].boxes = workedOut(rows[row - 1].boxes, rows[row].boxes, isRight);
    if (rows[row].boxes.empty()) return {};
    for (int next = row + 1; next < std::ssize(rows) && rows[next].part == rows[row].part; ++next) {
        const Boxes &above = rows[next - 1].boxes, &planned = rows[next].boxes;
        // Say 2 + 3 + 4 + 5 was to be followed by 5 + 4 + 5 and 9 + 5, but 7 + 3 + 4 is written. 9
        // + 5 can't come from that, so it becomes 10 + 4. The 14 below still follows, and the loop
        // ends.
        if (!workedOut(above, planned, beginningOf(planned)).empty()) break;  // it still follows
        const Boxes other = workedOut(above, planned, [](const Boxes&) { return true; });
        if (other.empty()) break;
        rows[next].boxes = other;
    }
    return rows;
}
