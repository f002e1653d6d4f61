/*
 * Finds out, for the steps of a written solution, which boxes of the row above a result comes from
 * and where it stands below. Mixed expressions carry this in their boxes. For equations the
 * planned steps are worked out again term by term and then matched to the order the child wrote,
 * while rows the child found differently explain themselves. whatStays takes the finished steps
 * and pairs the boxes that none of them touched, so it has to come last.
 */
#include "games/solving/lesson.h"

#include <algorithm>
#include <functional>

#include "games/solving/own_row.h"
#include "games/solving/row_terms.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"

namespace {
using Boxes = std::vector<StepBox>;

bool isBracket(const StepBox& box) { return isOneOf(box.text, {"(", "[", "{", "}", "]", ")"}); }

// As one writes it in a line: "3x² + 2x² = 5x²". Brackets around all of it needn't be said.
std::string inWords(const std::string& expression) {
    std::string text;
    bool afterTerm = false, isRaised = false;
    const Boxes boxes = solvingBoxes(expression, Solving::Mixed);
    const auto first = std::ranges::find_if_not(boxes, isBracket) - boxes.begin(),
               last = std::find_if_not(boxes.rbegin(), boxes.rend(), isBracket) - boxes.rbegin();
    // Counts brackets at both ends and compares them with all there are. "(4*2)" has 1 and 1 of 2,
    // so they are dropped; "(1+2)*(3+4)" has 1 and 1 of 4, so they stay.
    const bool isEnclosed = first == last && first + last == std::ranges::count_if(boxes, isBracket);
    for (const StepBox& box : boxes) {
        if (isEnclosed && isBracket(box)) continue;
        // The exchange hands out whether the box before was "^" and notes whether this one is. So
        // "^" itself isn't written, and the box after it is raised.
        if (std::exchange(isRaised, box.text == "^")) {
            text += superscript(box.text);
        } else if (!isRaised) {
            // A sign gets spaces only between terms: "2-3" becomes "2 − 3", but a leading "-3"
            // stays "−3". A raised box leaves afterTerm alone, so a plus after x² still gets its
            // spaces.
            bool joins = afterTerm && (box.kind == StepBox::Sign || box.text == "=");
            std::string sign = box.text == "-" ? "−" : box.text;
            text += joins ? " " + sign + " " : sign;
            afterTerm = box.kind != StepBox::Sign && !isOneOf(box.text, {"=", "("});
        }
    }
    return text;
}

std::string captionOf(const WorkStep& step) {
    std::string part = inWords(step.part), result = inWords(step.result);
    // A factor that moves is told by the part alone, without a result.
    if (step.kind == StepKind::MovesFactor) return replaced(part, "÷", "÷ ");
    bool moves = step.kind == StepKind::MovesTerm;
    // A leading plus says nothing in a calculation, but a term that moves needs it to show the
    // change: "+4 → −4". For an empty text [0] gives the null character, so nothing is erased.
    if (part[0] == '+' && !moves) part.erase(0, 1);
    if (result[0] == '+' && !moves) result.erase(0, 1);
    return part + (moves ? " → " : " = ") + result;  // what goes to the other side changes its sign
}

// Joins two lists; it doesn't add box numbers, and a box in both would be there twice.
std::vector<int> operator+(std::vector<int> boxes, const std::vector<int>& more) {
    boxes.insert(boxes.end(), more.begin(), more.end());
    return boxes;
}

std::string withGap(const std::string& part) {  // "− 5", "÷ 2"
    // "−" and "÷" take several bytes in UTF-8, so the text is cut by characters. Cut by bytes, the
    // first sign would be broken.
    const std::u32string text = decoded(inWords(part));
    return encoded(text.substr(0, 1)) + " " + encoded(text.substr(1));
}

// Where a step of an equation happens. But for those that are added up or change sides, each term follows from the one
// above it.
class EquationStep {
public:
    EquationStep(const WorkStep& step, int number, const StepRow& above, const StepRow& now)
        : step(step), number(number), above(above), now(now) {}

    LessonStep explained() {
        // The order of these tests counts. A factor that moves also has a "÷" in its part, so its
        // kind is tested before that sign; likewise a bracket is taken before the general test for
        // "*". What fits nowhere is an addition.
        if (step.kind == StepKind::TakesRoot)
            next.from = everyBox(above), next.to = everyBox(now);
        else if (step.kind == StepKind::MovesTerm)
            moveTerm();
        else if (step.kind == StepKind::MovesFactor)
            moveFactor();
        else if (works("÷"))
            next.from = terms.rightSide, next.to = after.rightSide;
        else if (step.kind == StepKind::MultipliesBracket)
            multiplyBracket();
        else if (works("*"))
            multiplyByDivisor();
        else if (!hasLetter && (works("^") || works("√") || works("∛")))
            follow(findTerm([&](const Term& each) { return each.text.find(step.part) != each.text.npos; }));
        else
            addUp();
        return next;
    }

private:
    bool works(const char* sign) const { return step.part.find(sign) != step.part.npos; }
    size_t findTerm(const std::function<bool(const Term&)>& isIt) const {
        const auto found = std::find_if(terms.all.begin(), terms.all.end(), isIt);
        // Without a match this is the last term, so callers always get a valid index, provided the
        // row has at least one term.
        return static_cast<size_t>(std::min(found, terms.all.end() - 1) - terms.all.begin());
    }
    void follow(size_t term) {
        next.from = terms.all[term].boxes;
        // Terms are paired by position. When the new row has fewer terms, there is no target and
        // next.to stays empty.
        if (term < after.all.size()) next.to = after.all[term].boxes;
    }
    void doOnBothSides(const std::string& what, const std::vector<int>& because) {
        next.both = withGap(what);
        next.because = because;
        // By default the whole left side is meant, with the right one opposite. moveTerm narrows
        // this down afterwards, so it must set its own values after this call.
        next.below = terms.leftSide();
        next.otherSide = terms.rightSide;
    }

    void moveTerm() {
        // Letters move from right to left and plain numbers from left to right, hence the
        // comparison of isRight with hasLetter. The first term of a side has no plus of its own,
        // so "4" also fits the part "+4".
        const Term& term = terms.all[findTerm([&](const Term& each) {
            return each.isRight == hasLetter && (each.text == step.part || "+" + each.text == step.part);
        })];
        next.moves = true;
        next.from = term.boxes;
        for (const Term& each : after.all)
            if (each.isRight != term.isRight) next.to = each.boxes;  // the last one
        // In x+4=7 the result is "-4", so "− 4" is done to both sides: once below the +4 itself,
        // once below the other side.
        doOnBothSides(step.result, next.from);
        next.below = next.from;
        if (term.isRight) next.otherSide = terms.leftSide();
    }
    void moveFactor() {
        next.moves = true;
        // Takes what stands before the letter, the 3 in 3x=12. The first term has to have a
        // letter, as its box is what ends the loop.
        for (int box = 0; above.boxes[box].text != terms.all[0].letter.substr(0, 1); ++box) next.from.push_back(box);
        const int end = after.rightSide.back() + 1;
        // The divisor ends the right side. If that side ends at box 5 and the part has two boxes,
        // end is 6 and the boxes are 4 and 5.
        next.to = boxesFromTo(end - static_cast<int>(solvingBoxes(step.part, Solving::Mixed).size()), end);
        doOnBothSides(step.part, next.from);
    }
    void multiplyBracket() {
        // Counts down at terms with a factor only, since && stops at the others. So step 0 of the
        // row takes the first bracket and step 1 the second.
        const size_t term = findTerm([&](const Term& each) { return !each.factor.empty() && number-- == 0; });
        follow(term);
        // follow overwrites next.from, so the factor can be added only after it.
        next.from = next.from + terms.all[term].factor;
    }
    void multiplyByDivisor() {  // x/4 + 2 = 3: each other term is taken 4 times
        std::vector<int> divisor = terms.all[findTerm([](const Term& each) { return !each.divisor.empty(); })].divisor;
        divisor.erase(divisor.begin());  // the line
        // Said once, in the first step of the row. It must come before the search below, which
        // counts number down.
        if (number == 0) doOnBothSides(step.part.substr(step.part.find('*')), divisor);
        // Terms with a divisor and zeros aren't counted. In the example step 0 is the 2 and step 1
        // the 3.
        follow(findTerm([&](const Term& each) { return each.divisor.empty() && each.text != "0" && number-- == 0; }));
        next.from = next.from + divisor;
    }
    void addUp() {
        auto isLike = [](const Term& a, const Term& b) { return a.letter == b.letter && a.isRight == b.isRight; };
        // The first term that has a like one on its own side, with a letter or without as the part
        // demands. The like terms after it are added to its boxes.
        const size_t first = findTerm([&](const Term& each) {
            return each.letter.empty() != hasLetter &&
                   std::ranges::count_if(terms.all, [&](const Term& other) { return isLike(each, other); }) > 1;
        });
        follow(first);
        for (size_t i = first + 1; i < terms.all.size(); ++i)
            if (isLike(terms.all[first], terms.all[i])) next.from = next.from + terms.all[i].boxes;
        const bool isThere = first < after.all.size() && after.all[first].text == "0";
        // In 2x+3-3=8 the threes begin at index 1, where 2x=8 has the 8. Without this the vanished
        // sum would seem to become that 8.
        if (step.result == "0" && !isThere) next.to.clear();  // they are gone
    }

    const WorkStep& step;
    // The searches use this up, so explained works only once for each object.
    int number;  // in its row
    const StepRow &above, &now;
    // Members are set up in the order they are declared, so the rows and the step must stand above
    // what is computed from them.
    const Terms terms{above}, after{now};
    const bool hasLetter = works("x") || works("y");
    LessonStep next{captionOf(step), step.row, {}, {}, step.part};
};

// A row that the child has found: its boxes know where they come from.
class OwnRow {
public:
    OwnRow(const StepRow& above, const StepRow& written, int row)
        : above(above), now(written), boxes(written.boxes), row(row) {}

    std::vector<LessonStep> steps() const {
        std::vector<LessonStep> all;
        for (const Term& term : now.all)
            for (int box : term.boxes)
                if (!boxes[box].work.empty()) all.push_back(stepTo(term, boxes[box]));
        // The box before the right side is the "=", and its work tells what was done to both
        // sides.
        const std::string& both = boxes[now.rightSide.front() - 1].work;
        if (all.empty() && both.empty()) {  // its sides have changed places
            std::string text;
            for (const StepBox& box : boxes) text += box.text;
            return {{.caption = inWords(text), .row = row, .moves = true}};
        }
        // No single box has any work here, so one step stands for the whole row.
        if (all.empty()) all.push_back({.caption = withGap(both), .row = row, .part = both, .moves = true});
        // Only the first step tells what is done to both sides; the others just show their
        // results.
        both.empty() ? showMove(all[0]) : showBoth(all[0], both);
        return all;
    }

private:
    LessonStep stepTo(const Term& term, const StepBox& amount) const {
        // A term that was worked out from its own opposite has changed sides: "-4" from "+4".
        const bool moves = amount.work == opposite(term.text);
        const std::string caption = captionOf({.part = amount.work,
                                               .result = moves ? withSign(term.text) : term.text,
                                               .kind = moves ? StepKind::MovesTerm : StepKind::Calculates});
        return {caption, row, amount.from, term.boxes, amount.work};
    }

    // What changes sides is taken from both. Only in the first step, while the new row is still empty.
    void showMove(LessonStep& first) const {
        // first.to was copied from a term of this row, so the search finds it.
        const Term& term = *std::ranges::find(now.all, first.to, &Term::boxes);
        const Term* moved = nullptr;
        int sources = 0;
        // Counts the old terms that went into the new one and remembers the last of them from the
        // other side.
        for (const Term& old : above.all) {
            if (std::ranges::count(first.from, old.boxes[0]) == 0) continue;
            ++sources;
            if (old.isRight != term.isRight) moved = &old;
        }
        if (!moved || (sources > 1 && !(moved->factor.empty() && moved->divisor.empty()))) return;
        // From x+4=7 to x=3 two terms were joined, so the opposite of the moved one is told: "−
        // 4". From x+4=7 to x=7-4 there is one source, and the new term says it already.
        first.both = withGap(sources > 1 ? opposite(moved->text) : withSign(term.text));
        first.because = first.below = moved->boxes;
        first.otherSide = moved->isRight ? above.leftSide() : above.rightSide;
    }

    void showBoth(LessonStep& first, const std::string& both) const {
        first.both = withGap(both);
        first.because = above.all[0].factor;
        first.below = above.leftSide();
        first.otherSide = above.rightSide;
    }

    const Terms above, now;
    const Boxes& boxes;
    const int row;
};

// Where these boxes stand once a child has written the same terms in another order.
std::vector<int> turned(const std::vector<int>& boxes, const StepRow& planned, const StepRow& written) {
    const auto before = Terms(planned).all, now = Terms(written).all;
    const auto term = std::ranges::find(before, boxes, &Term::boxes);
    // Boxes that aren't exactly one term, such as a whole side, are kept as they are.
    if (term == before.end()) return boxes;
    auto isSame = [&](const Term& each) {
        // A plus depends on the place: "3" in front is "+3" further on.
        auto bare = [](const Term& one) { return one.text.starts_with('+') ? one.text.substr(1) : one.text; };
        return each.isRight == term->isRight && bare(each) == bare(*term);
    };
    // Equal terms are told apart by their order: the second 2x of the plan becomes the second 2x
    // that was written.
    auto earlier = std::count_if(before.begin(), term, isSame);
    const auto there = std::ranges::find_if(now, [&](const Term& each) { return isSame(each) && earlier-- == 0; });
    return there == now.end() ? boxes : there->boxes;
}
}  // namespace

std::vector<int> everyBox(const StepRow& row) { return boxesFromTo(0, static_cast<int>(row.boxes.size())); }

std::vector<std::vector<int>> likeTerms(const StepRow& row) {
    std::vector<std::vector<int>> groups;
    std::vector<std::string> letters;
    for (const Term& term : Terms(row).all) {
        // Groups follow the first appearance of their letter. The sides of an equation aren't kept
        // apart here.
        const auto known = std::find(letters.begin(), letters.end(), term.letter) - letters.begin();
        if (known == std::ssize(letters)) letters.push_back(term.letter), groups.emplace_back();
        groups[known] = groups[known] + term.boxes;
    }
    return groups;
}

std::vector<LessonStep> lessonSteps(const std::vector<StepRow>& rows, Solving kind) {
    std::vector<LessonStep> steps;
    // Begins at 1, since the first row has no row above that it could come from.
    for (int row = 1; kind == Solving::Mixed && row < std::ssize(rows); ++row)
        for (int box = 0; box < std::ssize(rows[row].boxes); ++box) {
            const StepBox& result = rows[row].boxes[box];
            if (!result.work.empty())
                steps.push_back(
                    {captionOf({.part = result.work, .result = result.text}), row, result.from, {box}, result.work});
        }
    // Kinds other than Mixed and Equation leave with an empty list.
    if (kind != Solving::Equation) return steps;
    const auto all = equationSteps(rows).value_or(std::vector<WorkStep>());
    int number = 0;  // in its row
    for (auto step = all.begin(); step != all.end(); ++step) {
        // Begins again at 0 with each new row. This relies on steps ending with the previous
        // planned step, so the steps of own rows may be added only after the loop.
        number = steps.empty() || steps.back().row != step->row ? 0 : number + 1;
        const StepRow &above = rows[step->row - 1], &written = rows[step->row];
        const auto last =
            std::find_if(step, all.end(), [&](const WorkStep& next) { return next.row != step->row; }) - 1;
        // The row as it stands after its last planned step. The terms are looked up in it first,
        // as the child may have written them in another order.
        const StepRow planned{solvingBoxes(last->after, kind)};
        LessonStep& next = steps.emplace_back(EquationStep(*step, number, above, planned).explained());
        next.to = turned(next.to, planned, written);
    }
    for (int row = 1; row < std::ssize(rows); ++row)
        if (isOwn(rows[row]))
            std::ranges::copy(OwnRow(rows[row - 1], rows[row], row).steps(), std::back_inserter(steps));
    // Brings the own rows, added at the end, to their place. It has to be stable, or steps that
    // share a row would lose their order.
    std::ranges::stable_sort(steps, {}, &LessonStep::row);
    return steps;
}

// The row must be at least 1, and steps should hold those of this row, or worked-out boxes count
// as staying.
std::vector<StayingBoxes> whatStays(const std::vector<StepRow>& rows, const std::vector<LessonStep>& steps, int row) {
    const auto &above = rows[row - 1].boxes, &now = rows[row].boxes;
    std::vector<bool> used(above.size()), made(now.size());
    for (const LessonStep& step : steps) {
        if (step.row != row) continue;
        for (int box : step.from) used[box] = true;
        for (int box : step.to) made[box] = true;
    }
    std::vector<StayingBoxes> all;
    int next = 0;
    for (int box = 0; box < std::ssize(now); ++box) {
        if (made[box]) continue;
        auto isIt = [&](int at) { return !used[at] && above[at].text == now[box].text; };
        // The search goes on from the last match, so of two equal signs each finds its own, from
        // left to right.
        int at = next;
        while (at < std::ssize(above) && !isIt(at)) ++at;
        // Only numbers are looked for again from the beginning. A sign or letter that isn't found
        // further on counts as new.
        if (at == std::ssize(above) && now[box].isNumber())  // the child has turned them round
            for (at = 0; at < std::ssize(above) && !isIt(at);) ++at;
        if (at == std::ssize(above)) {
            all.push_back({{}, {box}});
            continue;
        }
        next = at + 1;
        used[at] = true;
        // Neighbours above that are neighbours below too form one group: boxes 2 and 3 that become
        // 0 and 1 come down together. The tests for empty must come first, as back() needs an
        // element.
        const bool goesOn = !all.empty() && !all.back().from.empty() && all.back().from.back() + 1 == at &&
                            all.back().to.back() + 1 == box;
        if (!goesOn) all.emplace_back();
        all.back().from.push_back(at);
        all.back().to.push_back(box);
    }
    return all;
}
