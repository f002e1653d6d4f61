#include "games/solving/lesson.h"

#include <algorithm>

#include "platform/data/characters.h"

namespace {
using Boxes = std::vector<StepBox>;
using Note = StepKind;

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
    if (step.kind == Note::MoveMultiplierInDiv) return part;
    bool moves = step.kind == Note::MoveVariable || step.kind == Note::MoveConstant;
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
    enum Use { Once, Factor, Coefficient };
    std::vector<int> take(Boxes part, int near, Use use = Once) {
        isOfLetter = use == Coefficient;
        std::vector<int> found = closest(part, near);
        if (found.empty() && !part.empty() && part[0].text == "+") {
            part.erase(part.begin());
            found = closest(part, near);
        }
        for (int box : found) taken[static_cast<size_t>(box)] = use == Once;
        return found;
    }

private:
    std::vector<int> closest(const Boxes& part, int near) const {
        int best = -1;
        for (int at = 0; !part.empty() && at + static_cast<int>(part.size()) <= static_cast<int>(boxes.size()); ++at) {
            bool fits = !goesOn(static_cast<size_t>(at) + part.size()) && !hasFactor(static_cast<size_t>(at));
            for (size_t i = 0; i < part.size(); ++i) {
                size_t box = static_cast<size_t>(at) + i;
                fits &= !taken[box] && boxes[box].text == part[i].text;
            }
            if (fits && (best < 0 || std::abs(at - near) < std::abs(best - near))) best = at;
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
        if (next >= boxes.size() || isOfLetter) return false;
        return isLetter(next) || (isLetter(next - 1) && boxes[next].text == "^");
    }
    const Boxes& boxes;
    std::vector<bool> taken;
    bool isOfLetter = false;  // the 2 of 2x is asked for
};
}  // namespace

std::vector<int> everyBox(const StepRow& row) {
    std::vector<int> all;
    for (size_t i = 0; i < row.boxes.size(); ++i) all.push_back(static_cast<int>(i));
    return all;
}

std::vector<LessonStep> lessonSteps(const SteppedQuestion& question, const std::vector<StepRow>& rows) {
    std::vector<LessonStep> steps;
    std::vector<Finder> before, after;
    for (const StepRow& row : rows) before.emplace_back(row), after.emplace_back(row);
    for (const WorkStep& step : question.steps) {
        auto row = static_cast<size_t>(step.row);
        LessonStep next{captionOf(step), step.row, {}, {}, step.part};
        if (step.kind == Note::BothSideRoot) {
            next.from = everyBox(rows[row - 1]);
            next.to = everyBox(rows[row]);
            steps.push_back(next);
            continue;
        }
        Boxes part = solvingBoxes(step.part, Solving::Mixed);
        next.from = before[row - 1].take(part, 0);
        if (next.from.empty())
            for (const Term& term : termsOf(part)) {
                Finder::Use use = !term.isFactor                           ? Finder::Once
                                  : step.kind == Note::MoveMultiplierInDiv ? Finder::Coefficient
                                                                           : Finder::Factor;
                int place = next.from.empty() ? 0 : next.from.front();
                for (int box : before[row - 1].take(term.boxes, place, use)) next.from.push_back(box);
            }
        bool moves = step.kind == Note::MoveVariable || step.kind == Note::MoveConstant;
        int place = moves || next.from.empty() ? static_cast<int>(rows[row].boxes.size()) : next.from.front();
        if (moves) next.moved = inWords(step.part), next.becomes = inWords(step.result);
        if (step.kind == Note::MoveMultiplierInDiv && next.from.size() == 1)
            next.moved = rows[row - 1].boxes[static_cast<size_t>(next.from[0])].text;
        for (const LessonStep& before : steps)  // what became shorter on its left
            if (!moves && !next.from.empty() && before.row == step.row && !before.from.empty() &&
                before.from.front() < next.from.front())
                place += static_cast<int>(before.to.size()) - static_cast<int>(before.from.size());
        if (row == 1 && rows[row].boxes[0].text == "=") ++place;  // the question has no sign in front
        next.to = after[row].take(solvingBoxes(step.result, Solving::Mixed), place);
        steps.push_back(next);
    }
    return steps;
}
