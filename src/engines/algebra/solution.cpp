/*
 * Solves equations and simplifies expressions the way it is done on paper, and records every
 * change as a step. A Solution holds the current row as text; its methods look for one thing to
 * do, pass the new row to note() and return, so most are called in a loop until they find nothing.
 * Rows a child has written can take the place of the computed ones, so that later steps follow the
 * child's order of terms. Whatever can't be handled throws, and solved() and simplified() turn
 * that into none. Both check their answer against the question before they return it.
 */
#include "engines/algebra/solution.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <stdexcept>
#include <utility>

#include "engines/algebra/terms.h"
#include "engines/expressions/solution_steps.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/data/number.h"

namespace {
constexpr std::size_t longest = 200, mostSteps = 100;  // what is stored may be damaged

// solved() and simplified() catch just this type, so helpers must fail through here and not with
// another exception.
[[noreturn]] void giveUp() { throw std::domain_error("no step of a child leads on"); }

std::vector<std::string> sidesOf(const std::string& equation) {
    auto sides = split(equation, "=");
    if (sides.size() != 2) giveUp();
    return sides;
}

// The limit is checked whenever a number is read again, so the product of two numbers read here
// still fits the long long of a Part.
int wholeOrGiveUp(std::string_view text) {
    auto number = wholeNumber(text);
    if (!number || std::abs(*number) > 9'999'999) giveUp();
    return *number;
}

// The rounded root is multiplied back to see whether it is exact: 27 gives 3, but 28 also rounds
// to 3 and gives up. Negative numbers give up for cube roots too.
int wholeRoot(int number, int power) {
    int root = static_cast<int>(std::lround(power == 2 ? std::sqrt(number) : std::cbrt(number)));
    if (number < 0 || (power == 2 ? root * root : root * root * root) != number) giveUp();
    return root;
}

struct Part {  // 3x^2: how many of what
    long long number = 0;
    std::string letter;  // "" is a plain number

    // -3x^2 becomes -3 and "x^2", a lone x counts as 1. Roots, divisions and powers of plain
    // numbers are not understood, so they must be worked out before terms are read this way.
    explicit Part(std::string_view text) {
        bool minus = text.starts_with('-');
        if (minus || text.starts_with('+')) text.remove_prefix(1);
        std::size_t digits = std::min(text.find_first_not_of("0123456789"), text.size());
        letter = text.substr(digits);
        bool known = letter.empty() || ((letter[0] == 'x' || letter[0] == 'y') &&
                                        (letter.size() == 1 || letter.substr(1) == "^2" || letter.substr(1) == "^3"));
        if (!known || (!digits && letter.empty())) giveUp();
        number = digits ? wholeOrGiveUp(text.substr(0, digits)) : 1;
        if (minus) number = -number;
    }

    // Thanks to the sign, terms can be strung together as they are; tidied() is left to the
    // callers.
    std::string text() const {  // always with its sign
        std::string amount = std::to_string(std::abs(number));
        return (number < 0 ? "-" : "+") + (amount == "1" && !letter.empty() ? "" : amount) + letter;
    }
};

std::string withoutBrackets(std::string term) { return replaced(replaced(std::move(term), "(", ""), ")", ""); }

std::string together(const std::vector<AlgebraTerm>& terms) {
    std::string text;
    for (const AlgebraTerm& term : terms) text += term.text;
    return text;
}

class Solution {
public:
    // The question, and rows below it as a child has written them: their terms may stand in another order.
    explicit Solution(std::vector<std::string> written) : text(written[0]), written(std::move(written)) {
        for (std::size_t open = text.find('('); open != text.npos; open = text.find('(', open + 1))
            if (text.find('(', open + 1) < text.find(')', open)) giveUp();  // no brackets within brackets
    }

    // Must stay declared before written: members are set in this order, and the first row has to
    // be copied before the rows are moved away.
    std::string text;
    std::vector<WorkStep> steps;

    // Roots and powers come first because multiplyBracket can't read them. The child's order is
    // taken once more at the end, since note() doesn't do it between brackets.
    void openUp() {
        while (workOutRoot() || workOutPower()) {
        }
        while (multiplyBracket()) {
        }
        takeOrder();
    }

    void addUp() {
        while (addLike(false)) {
        }
        while (addLike(true)) {
        }
    }

    bool clearDivision();
    bool moveAcross(bool letters);
    void divideByCoefficient();
    void workOutDivision();
    void takeRoot();

private:
    struct Change {
        std::string part, became;
    };

    // Changes made at once share a row, and the same before and after. A change that leaves the
    // text as it was gives up, as does a solution with too many steps; otherwise the loops around
    // the callers might never end.
    void note(const std::vector<Change>& changes, const std::string& changed, StepKind kind = StepKind::Calculates,
              bool newRow = true) {
        std::string after = tidied(changed);
        if (after == text || steps.size() > mostSteps) giveUp();
        int row = nextRow(steps, newRow);
        for (const Change& change : changes) {
            WorkStep step;
            step.row = row;
            step.part = change.part;
            step.result = change.became;
            step.before = text;
            step.after = after;
            step.kind = kind;
            steps.push_back(std::move(step));
        }
        text = std::move(after);
        if (kind != StepKind::MultipliesBracket) takeOrder();  // all brackets share a row
    }

    // The row of the last step is the index into written, where 0 is the question. Beyond the rows
    // the child has written, the computed text stays.
    void takeOrder() {
        const std::size_t row = steps.empty() ? 0 : static_cast<std::size_t>(steps.back().row);
        if (row < written.size()) text = written[row];
    }

    const std::vector<std::string> written;

    bool workOutRoot();
    bool workOutPower();
    bool multiplyBracket();
    bool addLike(bool letters);
};

bool Solution::workOutRoot() {
    auto square = text.find("√"), cube = text.find("∛"), place = std::min(square, cube);
    if (place == std::string::npos) return false;
    // Both root signs take three bytes in UTF-8, so the size of one serves for the other.
    std::size_t digits = place + std::string_view("√").size();
    std::size_t end = std::min(text.find_first_not_of("0123456789", digits), text.size());
    std::string root =
        std::to_string(wholeRoot(wholeOrGiveUp(text.substr(digits, end - digits)), square < cube ? 2 : 3));
    std::string part = text.substr(place, end - place);
    note({{part, root}}, text.substr(0, place) + root + text.substr(end));
    return true;
}

bool Solution::workOutPower() {
    auto terms = termsOf(text);
    for (AlgebraTerm& term : terms) {
        auto sign = term.text.find('^');
        if (term.hasLetter || sign == std::string::npos) continue;
        std::string part = withoutBrackets(term.text);
        Part base(part.substr(0, part.find('^')));
        int exponent = wholeOrGiveUp(part.substr(part.find('^') + 1));
        // 200^3 is 8,000,000, which wholeOrGiveUp still accepts when the row is read again.
        if ((exponent != 2 && exponent != 3) || std::abs(base.number) > 200) giveUp();
        std::string value = std::to_string(std::llround(std::pow(std::abs(base.number), exponent)));
        // The sign stays outside the power: -3^2 becomes -9.
        std::string became = (part[0] == '+' || part[0] == '-' ? part.substr(0, 1) : "") + value;
        term.text = replaced(term.text, part, became);
        note({{part, became}}, together(terms));
        return true;
    }
    return false;
}

// Multiplies out the first bracket. One that is divided is left for clearDivision, which has to
// come later.
bool Solution::multiplyBracket() {
    if (!has(text, "(") || has(text, ")÷")) return false;
    std::string factor, group;
    std::vector<std::string> inside;
    int bracket = 0;
    for (const AlgebraTerm& term : termsOf(text)) {
        if (!bracket) bracket = term.bracketId;
        if (!bracket || term.bracketId != bracket) continue;
        // The terms from the one with "(" on are inside, up to one with ")". The first of the
        // others is the factor, whether it stands before or after the bracket.
        bool isInside = has(term.text, "(") || (!inside.empty() && !has(term.text, ")"));
        std::string bare = withoutBrackets(term.text);
        if (isInside)
            inside.push_back(bare);
        else if (factor.empty())
            factor = bare;
        group += term.text;
    }
    // The group is looked up in the text, so it needs the closing bracket even if no term carries
    // it.
    if (!has(group, ")")) group += ")";
    std::size_t place = text.find(group);
    if (factor.empty() || inside.empty() || place == std::string::npos) giveUp();

    Part times(factor);
    if (factor[0] == '+') factor.erase(0, 1);
    std::vector<Change> changes;
    std::string products;
    for (const std::string& term : inside) {
        // 3(x-2) gives +3x and -6, noted as two changes, x*3 and -2*3.
        Part product(term);
        product.number *= times.number;
        changes.push_back({term + "*" + factor, product.text()});
        products += product.text();
    }
    bool isFirst = steps.empty() || steps.back().kind != StepKind::MultipliesBracket;
    note(changes, text.substr(0, place) + products + text.substr(place + group.size()), StepKind::MultipliesBracket,
         isFirst);
    return true;
}

// x÷4+2=5 becomes x+8=20
bool Solution::clearDivision() {
    // Takes away the first division and multiplies all other terms instead. Those in a bracket
    // with the divided term only lose the bracket: (x+2)÷4=3 becomes x+2=12. Another bracket or a
    // second division gives up.
    auto terms = termsOf(text);
    auto divided = std::find_if(terms.begin(), terms.end(), [](auto& term) { return term.sign == "÷"; });
    if (divided == terms.end()) return false;
    int divider = wholeOrGiveUp(divided->divisor), bracket = divided->bracketId;
    std::vector<Change> changes;
    for (AlgebraTerm& term : terms) {
        if (term.text == "=") continue;
        bool isDivided = &term == &*divided;
        std::string bare = withoutBrackets(term.text);
        term.text = isDivided ? bare.substr(0, bare.find("÷")) : bare;
        if (isDivided || (bracket && term.bracketId == bracket)) continue;
        if (term.bracketId) giveUp();
        Part product(bare);
        // 0 stays 0, which would be no change to show.
        if (!product.number) continue;
        product.number *= divider;
        bool isSigned = bare[0] == '+' || bare[0] == '-';
        // A term that had no sign, such as the first of a side, gets none: 5 times 4 is written
        // 20, not +20.
        term.text = isSigned || product.number < 0 ? product.text() : product.text().substr(1);
        changes.push_back({bare + "*" + std::to_string(divider), term.text});
    }
    if (changes.empty()) giveUp();
    note(changes, together(terms));
    return true;
}

// Adds up the first kind of term that one side has more than once.
bool Solution::addLike(bool letters) {
    // x and x^2 are different kinds, and the search stops at "=". In 3x+2+4x=16 the part is 3x+4x,
    // the sum 7x takes the place of the first term and the others are emptied. A sum of 0
    // disappears from the row.
    auto terms = termsOf(text);
    for (std::size_t first = 0; first < terms.size(); ++first) {
        if (terms[first].text == "=") continue;
        Part sum(terms[first].text);
        if (sum.letter.empty() == letters) continue;
        std::string part = terms[first].text;
        bool isSum = false;
        for (std::size_t next = first + 1; next < terms.size() && terms[next].text != "="; ++next) {
            Part more(terms[next].text);
            if (more.letter != sum.letter) continue;
            sum.number += more.number;
            part += std::exchange(terms[next].text, "");
            isSum = true;
        }
        if (!isSum) continue;
        terms[first].text = sum.number ? sum.text() : "";
        std::string changed = together(terms);
        note({{letters ? tidied(part) : part, sum.number ? tidied(sum.text()) : "0"}}, changed.empty() ? "0" : changed);
        return true;
    }
    return false;
}

// Terms in x go to the left, numbers to the right.
bool Solution::moveAcross(bool letters) {
    // 5x+3=2x+9 becomes 5x+3-2x=9. The term is added at the end of the other side, or replaces a
    // lone 0 there.
    auto terms = termsOf(text);
    for (AlgebraTerm& term : terms) {
        if (term.text == "=" || term.isRightSide != letters) continue;
        Part moved(term.text);
        // A 0 stays where it is; moved, it would still be a 0 and say nothing new.
        if (moved.letter.empty() == letters || !moved.number) continue;
        moved.number = -moved.number;
        std::string part = std::exchange(term.text, "");
        auto sides = sidesOf(together(terms));
        std::string& target = sides[letters ? 0 : 1];
        target = (target == "0" ? "" : target) + moved.text();
        note({{part, moved.text()}}, joined(sides, "="), StepKind::MovesTerm);
        return true;
    }
    return false;
}

void Solution::divideByCoefficient() {
    auto sides = sidesOf(text);
    // By now the left side must be a single term, or reading it gives up. So does a side where x
    // has cancelled out. 4x^2=36 becomes x^2=36÷4.
    Part left(sides[0]);
    if (left.letter.empty() || !left.number) giveUp();
    if (left.number == 1) return;
    std::string division = "÷" + std::to_string(left.number);
    note({{division, division}}, left.letter + "=" + sides[1] + division, StepKind::MovesFactor);
}

void Solution::workOutDivision() {
    auto sides = sidesOf(text);
    auto numbers = split(sides[1], "÷");
    if (numbers.size() != 2) return;
    // 12÷4 becomes 3 and 10÷4 becomes 5÷2, as 2 divides both. 5÷2 can't be made simpler and adds
    // no step.
    int above = wholeOrGiveUp(numbers[0]), below = wholeOrGiveUp(numbers[1]), common = std::gcd(above, below);
    if (below == 0) giveUp();
    std::string value = above % below == 0 ? std::to_string(above / below)
                                           : std::to_string(above / common) + "÷" + std::to_string(below / common);
    if (value != sides[1]) note({{sides[1], value}}, sides[0] + "=" + value);
}

void Solution::takeRoot() {
    auto sides = sidesOf(text);
    int power = sides[0].ends_with("^2") ? 2 : sides[0].ends_with("^3") ? 3 : 0;
    if (!power) return;
    // Only the root that isn't negative is given: x^2=9 leads to x=3.
    std::string root = std::to_string(wholeRoot(wholeOrGiveUp(sides[1]), power));
    note({{(power == 2 ? "√" : "∛") + sides[1], root}}, "x=" + root, StepKind::TakesRoot);
}

bool isRight(const std::string& equation, double x) {
    auto sides = split(equation, "=");
    auto left = valueOf(sides[0], x), right = valueOf(sides[1], x);
    return left && right && std::abs(*left - *right) < 1e-6 * std::max(1.0, std::abs(*left));
}

bool isEqual(const std::string& one, const std::string& other) {
    // One pair of values could agree by chance: 2x and x+3 are both 6 at 3, but 14 and 10 at 7.
    for (auto [x, y] : {std::pair{3, 5}, {7, -2}}) {
        auto value = valueOf(one, x, y), same = valueOf(other, x, y);
        if (!value || !same || std::abs(*value - *same) > 1e-6 * std::max(1.0, std::abs(*value))) return false;
    }
    return true;
}

// The smallest goes first: x^3 is -3, x is -1, y^2 is 8, y is 9 and a number 100.
int placeInAnswer(const AlgebraTerm& term) {  // x before y before numbers, high powers first
    Part part(term.text);
    if (part.letter.empty()) return 100;
    return (part.letter[0] == 'y' ? 10 : 0) - (part.letter.size() > 1 ? part.letter.back() - '0' : 1);
}
}  // namespace

std::optional<WorkedQuestion> solved(const std::string& equation) { return solved(std::vector{equation}); }

// written must have at least the question in it. The stages have a fixed order because each relies
// on the one before: terms can be read once brackets and divisions are gone, and dividing needs x
// alone on the left.
std::optional<WorkedQuestion> solved(const std::vector<std::string>& written) {
    const std::string& equation = written[0];
    if (equation.size() > longest || split(equation, "=").size() != 2) return {};
    try {
        Solution solution(written);
        solution.openUp();
        solution.clearDivision();
        solution.addUp();
        while (solution.moveAcross(true)) {
        }
        solution.addUp();
        while (solution.moveAcross(false)) {
        }
        solution.addUp();
        solution.divideByCoefficient();
        solution.workOutDivision();
        solution.takeRoot();
        // The right side may still be a fraction: 5÷2 counts as 2.5. Putting the value into the
        // question also refuses answers that a child's row has led astray.
        auto answer = valueOf(sidesOf(solution.text)[1]);
        if (!solution.text.starts_with("x=") || !answer || !isRight(equation, *answer)) return {};
        return WorkedQuestion{equation, general(static_cast<float>(*answer)), std::move(solution.steps)};
    } catch (const std::domain_error&) {
        return {};
    }
}

std::optional<WorkedQuestion> simplified(const std::string& expression) {
    if (expression.empty() || expression.size() > longest || has(expression, "=")) return {};
    try {
        Solution solution({expression});
        // Divisions aren't cleared here, since there is no other side to multiply; an expression
        // that has one gives up in addUp.
        solution.openUp();
        solution.addUp();
        auto terms = termsOf(solution.text);
        // Sorting isn't a step, so the answer may have its terms in another order than the last
        // row.
        std::stable_sort(terms.begin(), terms.end(),
                         [](auto& a, auto& b) { return placeInAnswer(a) < placeInAnswer(b); });
        std::string answer;
        for (const AlgebraTerm& term : terms)
            if (Part part(term.text); part.number) answer += part.text();
        answer = answer.empty() ? "0" : tidied(answer);
        if (!isEqual(expression, answer)) return {};
        return WorkedQuestion{expression, answer, std::move(solution.steps)};
    } catch (const std::domain_error&) {
        return {};
    }
}
