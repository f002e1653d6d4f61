#include "games/solving/lesson.h"

#include <algorithm>

#include "platform/data/characters.h"

namespace {
using Boxes = std::vector<StepBox>;

// As one writes it in a line: "3x² + 2x² = 5x²".
std::string inWords(const std::string& expression) {
    std::string text;
    bool afterTerm = false, isRaised = false;
    for (const StepBox& box : solvingBoxes(expression, Solving::Mixed)) {
        if (std::string("([{}])").find(box.text) != std::string::npos) continue;
        if (std::exchange(isRaised, box.text == "^")) {
            text += superscript(box.text);
        } else if (!isRaised) {
            bool joins = afterTerm && (box.kind == StepBox::Sign || box.text == "=");
            std::string sign = box.text == "-" ? "−" : box.text;
            text += joins ? " " + sign + " " : sign;
            afterTerm = box.kind != StepBox::Sign && box.text != "=";
        }
    }
    return text;
}

std::string captionOf(const WorkStep& step) {
    std::string part = inWords(step.part), result = inWords(step.result);
    if (step.kind == StepKind::MovesFactor) return replaced(part, "÷", "÷ ");
    bool moves = step.kind == StepKind::MovesTerm;
    if (part[0] == '+' && !moves) part.erase(0, 1);
    if (result[0] == '+' && !moves) result.erase(0, 1);
    return part + (moves ? " → " : " = ") + result;  // what goes to the other side changes its sign
}

struct Term {
    Boxes boxes;
    bool isFactor = false;
};

// "+20*2" is the term +20 and the factor 2.
std::vector<Term> termsOf(const Boxes& part) {
    std::vector<Term> terms(1);
    for (const StepBox& box : part) {
        bool isFactor = box.text == "×" || box.text == "÷";
        if (box.kind == StepBox::Sign && !terms.back().boxes.empty()) terms.emplace_back();
        if (isFactor)
            terms.back().isFactor = true;
        else
            terms.back().boxes.push_back(box);
    }
    return terms;
}

// Finds parts in a row, none of them twice, but for factors: 4(x + 2) needs its 4 for both.
class Finder {
public:
    explicit Finder(const StepRow& row) : boxes(row.boxes), taken(row.boxes.size()) {}

    // The one that is closest to a place; a leading + may be gone, or be there.
    enum Use { Whole, Term, Factor, Coefficient };
    std::vector<int> take(Boxes part, int near, Use as = Whole) {
        use = as;
        std::vector<int> found = closest(part, near);
        if (found.empty() && !part.empty() && part[0].text == "+") {
            part.erase(part.begin());
            found = closest(part, near);
        }
        for (int box : found) taken[box] = use <= Term;
        return found;
    }

private:
    std::vector<int> closest(const Boxes& part, int near) const {
        constexpr int far = 100;
        int best = -1, least = 0;
        for (int at = 0; !part.empty() && at + static_cast<int>(part.size()) <= static_cast<int>(boxes.size()); ++at) {
            bool fits = !goesOn(static_cast<size_t>(at) + part.size()) && !hasFactor(static_cast<size_t>(at)) &&
                        (use != Factor || reaches(at, near)) && (use != Term || !isSigned(at));
            for (size_t i = 0; i < part.size(); ++i) {
                size_t box = static_cast<size_t>(at) + i;
                fits &= !taken[box] && boxes[box].text == part[i].text;
            }
            if (!fits) continue;
            // What stands over a line isn't multiplied with what stands below it.
            const int distance =
                std::abs(at - near) + (use == Term && isDivided(static_cast<size_t>(at) + part.size()) ? far : 0);
            if (best < 0 || distance < least) best = at, least = distance;
        }
        std::vector<int> found;
        for (int i = 0; best >= 0 && i < static_cast<int>(part.size()); ++i) found.push_back(best + i);
        return found;
    }
    bool isLetter(size_t box) const { return boxes[box].text == "x" || boxes[box].text == "y"; }
    // The x of 3x isn't a lone x.
    bool hasFactor(size_t box) const {
        return isLetter(box) && box > 0 && std::isdigit(static_cast<unsigned char>(boxes[box - 1].text[0]));
    }
    // 25 isn't a part of 25x, nor x of x².
    bool goesOn(size_t next) const {
        if (next >= boxes.size() || use == Coefficient) return false;
        return isLetter(next) || (isLetter(next - 1) && boxes[next].text == "^");
    }
    // A factor stands before the bracket, or below a line.
    bool reaches(int factor, int term) const {
        const auto at = static_cast<size_t>(factor);
        return (factor > 0 && boxes[at - 1].text == "÷") || (factor < term && boxes[at + 1].text == "(");
    }
    // The 2 of −2 and of ÷2 isn't the term 2.
    bool isSigned(int term) const {
        if (term == 0) return false;
        const std::string& sign = boxes[term - 1].text;
        return sign == "-" || sign == "÷";
    }
    bool isDivided(size_t next) const {
        if (next < boxes.size() && boxes[next].text == "÷") return true;
        while (next < boxes.size() && boxes[next].text != ")" && boxes[next].text != "=" && boxes[next].text != "(")
            ++next;
        return next + 1 < boxes.size() && boxes[next].text == ")" && boxes[next + 1].text == "÷";
    }
    const Boxes& boxes;
    std::vector<bool> taken;
    Use use = Whole;
};
}  // namespace

static int equalsIn(const StepRow& row) {
    const auto sign =
        std::find_if(row.boxes.begin(), row.boxes.end(), [](const StepBox& box) { return box.text == "="; });
    return static_cast<int>(sign - row.boxes.begin());
}

std::vector<int> everyBox(const StepRow& row) {
    std::vector<int> all;
    for (size_t i = 0; i < row.boxes.size(); ++i) all.push_back(static_cast<int>(i));
    return all;
}

// Where the result of these boxes belongs in the next row: on the same side, behind what became shorter on its left.
static int placeBelow(const std::vector<int>& from, int row, const std::vector<StepRow>& rows,
                      const std::vector<LessonStep>& steps) {
    const StepRow &above = rows[row - 1], &now = rows[row];
    const int equals = equalsIn(above);
    auto isRight = [&](const std::vector<int>& boxes) { return equals > 0 && boxes.front() > equals; };
    int place = from.front();
    if (isRight(from)) place += equalsIn(now) - equals;
    for (const LessonStep& step : steps)
        if (step.row == row && !step.from.empty() && step.from.front() < from.front() &&
            isRight(step.from) == isRight(from))
            place += static_cast<int>(step.to.size()) - static_cast<int>(step.from.size());
    return place + (row == 1 && now.boxes[0].text == "=");  // the question has no sign in front
}

std::vector<LessonStep> lessonSteps(const WorkedQuestion& question, const std::vector<StepRow>& rows) {
    std::vector<LessonStep> steps;
    std::vector<Finder> before, after;
    for (const StepRow& row : rows) before.emplace_back(row), after.emplace_back(row);
    for (const WorkStep& step : question.steps) {
        auto row = static_cast<size_t>(step.row);
        LessonStep next{captionOf(step), step.row, {}, {}, step.part};
        if (step.kind == StepKind::TakesRoot) {
            next.from = everyBox(rows[row - 1]);
            next.to = everyBox(rows[row]);
            steps.push_back(next);
            continue;
        }
        Boxes part = solvingBoxes(step.part, Solving::Mixed);
        next.from = before[row - 1].take(part, 0);
        if (next.from.empty())
            for (const Term& term : termsOf(part)) {
                Finder::Use use = !term.isFactor                       ? Finder::Term
                                  : step.kind == StepKind::MovesFactor ? Finder::Coefficient
                                                                       : Finder::Factor;
                int place = next.from.empty() ? 0 : next.from.front();
                for (int box : before[row - 1].take(term.boxes, place, use)) next.from.push_back(box);
            }
        bool moves = step.kind == StepKind::MovesTerm;
        int place = moves || next.from.empty() ? static_cast<int>(rows[row].boxes.size())
                                               : placeBelow(next.from, step.row, rows, steps);
        if (moves) next.moved = inWords(step.part), next.becomes = inWords(step.result);
        if (step.kind == StepKind::MovesFactor && next.from.size() == 1)
            next.moved = rows[row - 1].boxes[next.from[0]].text;
        next.to = after[row].take(solvingBoxes(step.result, Solving::Mixed), place);
        auto isSign = [](const StepRow& row, int box) {
            const std::string& text = row.boxes[box].text;
            return text == "+" || text == "-";
        };
        if (!moves && !next.from.empty() && !next.to.empty() && next.to[0] > 0 && isSign(rows[row - 1], next.from[0]) &&
            isSign(rows[row], next.to[0] - 1))
            next.to.insert(next.to.begin(), next.to[0] - 1);  // 7x − 2 + 4 is 7x + 2
        steps.push_back(next);
        if (step.part.find_first_of("^√∛") == step.part.npos || moves) continue;
        // Equal powers and roots are worked out together.
        while (Finder(rows[row]).take(part, 0).empty()) {
            LessonStep again = next;
            again.from = before[row - 1].take(part, next.from.front());
            if (again.from.empty()) break;
            again.to = after[row].take(solvingBoxes(step.result, Solving::Mixed),
                                       placeBelow(again.from, step.row, rows, steps));
            steps.push_back(again);
        }
    }
    return steps;
}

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
        int at = next;
        while (at < std::ssize(above) && (used[at] || above[at].text != now[box].text)) ++at;
        if (at == std::ssize(above)) {
            all.push_back({{}, {box}});
            continue;
        }
        next = at + 1;
        const bool goesOn = !all.empty() && !all.back().from.empty() && all.back().from.back() + 1 == at &&
                            all.back().to.back() + 1 == box;
        if (!goesOn) all.emplace_back();
        all.back().from.push_back(at);
        all.back().to.push_back(box);
    }
    return all;
}
