/*
 * Makes puzzles in which boxes of shapes are added and subtracted cell by cell, together with
 * wrong answers. `boxesFor` picks boxes for a pattern of signs so that each step can be carried
 * out, and `makePuzzles` then calculates the result from left to right. `WrongAnswers` takes the
 * finished question and its result and varies the result with shapes seen in the question. Random
 * draws may fail along the way; such a puzzle is dropped and another one tried.
 */
#include "engines/puzzles/shape_boxes.h"

#include <algorithm>
#include <optional>

#include "platform/data/random.h"

namespace {
using MaybeBox = std::optional<ShapeBox>;
using Cells = std::vector<size_t>;

Cells cellsOf(const ShapeBox& box, bool filled) {
    Cells cells;
    for (size_t cell = 0; cell < box.size(); ++cell)
        if (box[cell].isEmpty() != filled) cells.push_back(cell);
    return cells;
}
int countOf(const ShapeBox& box) { return static_cast<int>(cellsOf(box, true).size()); }

MaybeBox sum(ShapeBox left, const ShapeBox& right) {  // none where both fill a cell
    for (size_t cell : cellsOf(right, true)) {
        if (!left[cell].isEmpty()) return {};
        left[cell] = right[cell];
    }
    return left;
}

MaybeBox difference(ShapeBox left, const ShapeBox& right) {  // none where something is missing, or nothing is left
    for (size_t cell : cellsOf(right, true)) {
        // An empty cell on the left differs from a filled one on the right, so this covers a
        // missing shape as well as a different one.
        if (left[cell] != right[cell]) return {};
        left[cell] = {};
    }
    if (countOf(left) == 0) return {};
    return left;
}

MaybeBox calculate(const ShapeBox& left, const std::string& sign, const ShapeBox& right) {
    return sign == "+" ? sum(left, right) : difference(left, right);
}

// --- the question ---

ShapeBox boxIn(Cells cells, int count) {
    chance().shuffle(cells);
    ShapeBox box;
    // `count` may not exceed the number of cells given; the shuffled order keeps the chosen cells
    // distinct.
    for (int i = 0; i < count; ++i) box[cells[i]] = {chance().below(7), chance().below(7)};
    return box;
}
ShapeBox anyBox(int most) { return boxIn(cellsOf({}, false), chance().between(1, most)); }

// Some shapes that fit beside those of a box; `spare` cells stay free.
ShapeBox boxBeside(const ShapeBox& box, int most, int spare = 0) {
    Cells free = cellsOf(box, false);
    // At least one cell must remain after `spare`, or the range would be empty. In "++" the first
    // box fills up to 7 of 9 cells, so the second may take one at least and still leaves one for
    // the third.
    return boxIn(free, chance().between(1, std::min(most, static_cast<int>(free.size()) - spare)));
}

// Returns one box more than the pattern has signs, or none if the draw cannot be used. The sums
// can be dereferenced because `boxBeside` fills free cells only.
std::vector<ShapeBox> boxesFor(const std::string& pattern) {
    if (pattern == "+") {
        ShapeBox first = anyBox(8);
        return {first, boxBeside(first, 9)};
    }
    if (pattern == "++") {
        ShapeBox first = anyBox(7), second = boxBeside(first, 9, 1);
        return {first, second, boxBeside(*sum(first, second), 9)};
    }
    // The others are built from what is left in the end.
    ShapeBox base = anyBox(pattern == "--" ? 7 : 8);
    if (pattern == "-") {
        ShapeBox taken = boxBeside(base, 8);
        // Built backwards: `base` is the result, and what will be taken away is laid on top of it
        // first.
        return {*sum(base, taken), taken};
    }
    if (pattern == "--") {
        ShapeBox last = boxBeside(base, 4, 1), whole = *sum(base, last), taken = boxBeside(whole, 4);
        return {*sum(whole, taken), taken, last};
    }
    if (pattern == "+-") {
        ShapeBox taken = boxBeside(base, 4), whole = *sum(base, taken);
        ShapeBox first;
        Cells cells = cellsOf(whole, true);
        chance().shuffle(cells);
        // Keeps at least one shape of `whole` out of the first box, so that the difference below
        // is not empty. `whole` has two or more, one from `base` and one from `taken`.
        cells.resize(static_cast<size_t>(chance().between(1, static_cast<int>(cells.size()) - 1)));
        for (size_t cell : cells) first[cell] = whole[cell];
        return {first, *difference(whole, first), taken};
    }
    if (countOf(base) == 8) return {};  // "-+" needs two free cells
    ShapeBox added = boxBeside(base, 8, 1), taken = boxBeside(*sum(base, added), 4);
    // Taking `taken` away leaves `base`, to which `added` is then joined. `taken` was chosen
    // beside both, so its cells stay free in the result.
    return {*sum(base, taken), taken, added};
}

// --- wrong answers ---

// Boxes that look as if they came from the question: its shapes in the cells where they stand in one of its boxes.
class WrongAnswers {
public:
    // Keeps references to the puzzle and its result, so the puzzle must outlive this object.
    explicit WrongAnswers(const ShapeBoxPuzzle& puzzle) : puzzle(puzzle), right(puzzle.result) {
        for (auto& box : puzzle.boxes)
            for (size_t cell : cellsOf(box, true)) seen[cell].push_back(box[cell]);
        for (size_t cell = 0; cell < seen.size(); ++cell)
            if (!seen[cell].empty()) (right[cell].isEmpty() ? spare : used).push_back(cell);
    }

    std::vector<ShapeBox> make(int count) {
        using WayToTest = MaybeBox (WrongAnswers::*)();
        struct Weighted {
            int weight;
            WayToTest way;
        };
        static const std::vector<Weighted> ways{
            {3, &WrongAnswers::otherShape},   {3, &WrongAnswers::twoOtherShapes}, {2, &WrongAnswers::allOtherShapes},
            {4, &WrongAnswers::oneMoved},     {2, &WrongAnswers::twoMoved},       {2, &WrongAnswers::oneMore},
            {1, &WrongAnswers::oneLess},      {5, &WrongAnswers::oneOfTheBoxes},  {1, &WrongAnswers::halfWay},
            {2, &WrongAnswers::anyOfTheSeen}, {7, &WrongAnswers::partOfTheBoxes}};
        std::vector<WayToTest> bag;
        // Each way is entered as often as its weight says, so an even pick follows the weights: 7
        // of the 32 entries are `partOfTheBoxes`.
        for (auto& [weight, way] : ways) bag.insert(bag.end(), static_cast<size_t>(weight), way);

        // Where everything is added up, the right box would be the fullest.
        static const std::vector<WayToTest> asFull{&WrongAnswers::swapped, &WrongAnswers::recoloured,
                                                   &WrongAnswers::elsewhere};
        // `spare` is empty when the result fills every cell that the question uses, as with "+"
        // and "++". The ways used then keep the number of shapes.
        const auto& fitting = spare.empty() ? asFull : bag;
        for (int attempt = 0; attempt < 500; ++attempt) {
            std::vector<ShapeBox> made{right};
            // Each accepted slip doubles the list: 1, 2, 4, 8. Three wrong answers need two slips,
            // and more than seven can't be reached with three; a rejected slip uses up a try as
            // well.
            for (int slip = 0; std::ssize(made) <= count && slip < 3; ++slip)
                if (const MaybeBox box = (this->*chance().pick(fitting))()) addWith(*box, made);
            // `addWith` appends at the end, so the right box is still the first and must go before
            // the shuffle.
            made.erase(made.begin());
            chance().shuffle(made);
            if (std::ssize(made) < count) continue;
            made.resize(static_cast<size_t>(count));
            return made;
        }
        return {};
    }

private:
    // Each of these once more with this slip: so all are equally like one another, and none looks like their model.
    void addWith(const ShapeBox& slip, std::vector<ShapeBox>& made) const {
        std::vector<ShapeBox> more = made;
        for (ShapeBox& box : more)
            for (size_t cell = 0; cell < box.size(); ++cell) {
                if (slip[cell] == right[cell]) continue;
                if (box[cell] != right[cell]) return;  // another slip is there
                box[cell] = slip[cell];
            }
        // A slip that changed nothing would double the boxes, and an empty box is no answer. So
        // the ways below may return either and are simply tried again.
        if (slip == right || std::ranges::find(more, ShapeBox{}) != more.end()) return;
        made.insert(made.end(), more.begin(), more.end());
    }

    // The cell must come from `used` or `spare`, as only those have shapes to pick from. The pick
    // may be the shape that already stands there.
    void replace(ShapeBox& box, size_t cell) const { box[cell] = chance().pick(seen[cell]); }

    MaybeBox swapped() {
        ShapeBox box = right;
        std::swap(box[chance().pick(used)], box[chance().pick(used)]);
        return box;
    }
    MaybeBox recoloured() {
        ShapeBox box = right;
        std::swap(box[chance().pick(used)].colour, box[chance().pick(used)].colour);
        return box;
    }
    MaybeBox elsewhere() {
        const Cells free = cellsOf(right, false);
        if (free.empty()) return {};
        ShapeBox box = right;
        std::swap(box[chance().pick(used)], box[chance().pick(free)]);
        return box;
    }
    MaybeBox otherShape() {
        ShapeBox box = right;
        replace(box, chance().pick(used));
        return box;
    }
    MaybeBox twoOtherShapes() {
        ShapeBox box = right;
        for (int i = 0; i < 2; ++i) replace(box, chance().pick(used));
        return box;
    }
    MaybeBox allOtherShapes() {
        ShapeBox box = right;
        for (size_t cell : used) replace(box, cell);
        return box;
    }
    // Clears `count` filled cells and fills as many spare ones, so the number of shapes stays the
    // same. Shuffling the members does no harm, as their order has no meaning.
    MaybeBox moved(size_t count) {
        if (used.size() < count || spare.size() < count) return {};
        chance().shuffle(used);
        chance().shuffle(spare);
        ShapeBox box = right;
        for (size_t i = 0; i < count; ++i) {
            box[used[i]] = {};
            replace(box, spare[i]);
        }
        return box;
    }
    MaybeBox oneMoved() { return moved(1); }
    MaybeBox twoMoved() { return moved(2); }
    MaybeBox oneMore() {
        if (spare.empty()) return {};
        ShapeBox box = right;
        size_t cell = chance().pick(spare);
        replace(box, cell);
        // Half of the time the extra shape repeats one from the result instead of one seen in that
        // cell.
        if (chance().oneIn(2)) box[cell] = right[chance().pick(used)];
        return box;
    }
    MaybeBox oneLess() {
        ShapeBox box = right;
        box[chance().pick(used)] = {};
        return box;
    }
    MaybeBox oneOfTheBoxes() { return chance().pick(puzzle.boxes); }
    // The result after the first sign only. With a single sign this is the right box, which
    // `addWith` turns down.
    MaybeBox halfWay() { return calculate(puzzle.boxes[0], puzzle.operators[0], puzzle.boxes[1]); }
    // As many shapes as there should be, in any cells of the question, or all from one of its boxes.
    MaybeBox anyOfTheSeen() {
        Cells cells = used;
        cells.insert(cells.end(), spare.begin(), spare.end());
        chance().shuffle(cells);
        ShapeBox box;
        for (size_t i = 0; i < used.size(); ++i) replace(box, cells[i]);
        return box;
    }
    MaybeBox partOfTheBoxes() {
        ShapeBox from = chance().pick(puzzle.boxes);
        Cells cells = cellsOf(from, true);
        // A box with too few shapes can't supply the right number, so the shapes are then mixed
        // from all boxes.
        if (cells.size() < used.size()) return anyOfTheSeen();
        chance().shuffle(cells);
        ShapeBox box;
        for (size_t i = 0; i < used.size(); ++i) box[cells[i]] = from[cells[i]];
        return box;
    }

    const ShapeBoxPuzzle& puzzle;
    const ShapeBox& right;
    std::array<std::vector<ShapeToken>, 9> seen;
    Cells used, spare;  // cells of the question that the result fills, and those that it leaves free
};
}  // namespace

std::vector<ShapeBoxPuzzle> ShapeBoxes::makePuzzles(int count, int wrongAnswers) {
    static const std::vector<std::string> patterns{"+", "-", "++", "--", "+-", "-+"};
    std::vector<ShapeBoxPuzzle> puzzles;
    // Tries 200 times per puzzle at most, so fewer than `count` may come back.
    for (int attempt = 0; attempt < 200 * count && static_cast<int>(puzzles.size()) < count; ++attempt) {
        const std::string& pattern = chance().pick(patterns);
        ShapeBoxPuzzle puzzle;
        puzzle.boxes = boxesFor(pattern);
        if (puzzle.boxes.empty()) continue;
        puzzle.result = puzzle.boxes[0];
        for (size_t i = 0; i < pattern.size(); ++i) {
            puzzle.operators.emplace_back(1, pattern[i]);
            puzzle.result = *calculate(puzzle.result, puzzle.operators[i], puzzle.boxes[i + 1]);
        }
        puzzle.wrongAnswers = WrongAnswers(puzzle).make(wrongAnswers);
        // Kept only with the full number of wrong answers; `make` returns none if it can't reach
        // it.
        if (static_cast<int>(puzzle.wrongAnswers.size()) == wrongAnswers) puzzles.push_back(puzzle);
    }
    return puzzles;
}
