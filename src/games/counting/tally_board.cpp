// Shapes of three kinds, and a table: how many are there of each, in tally marks and as a number?
#include <algorithm>

#include "boards/coloured_shape.h"
#include "games/counting/counting_board.h"
#include "platform/data/random.h"

namespace {
// The table has three lines, and cells holds the two gaps of a line side by side, tally marks
// before the number. So cell / 2 is the line and cell % 2 is 0 for tally marks, 1 for the number;
// heads, kinds and wrongCounts go by the same line.
class TallyBoard : public CountingBoard {
public:
    bool choose(const Object* other, int gap) override;
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;
    std::vector<Things> counted() const override { return {kinds.begin(), kinds.end()}; }

private:
    int cellOf(const Object* gap) const;  // line by line

    std::vector<Ref<Object>> shapes, heads, cells;
    std::array<Things, 3> kinds;                // of shapes, line by line
    std::vector<std::vector<int>> wrongCounts;  // the same for both gaps of a line
};
Registered<TallyBoard> registered;

// Picks three different wrong counts at most five away, within 1 to 15. For a count in that range
// at least five remain to choose from, even at the ends: 1 leaves 2 to 6, 15 leaves 10 to 14. The
// cut to three relies on this.
std::vector<int> othersBeside(int count) {
    std::vector<int> others;
    for (int other = std::max(1, count - 5); other <= std::min(15, count + 5); ++other)
        if (other != count) others.push_back(other);
    chance().shuffle(others);
    others.resize(3);
    return others;
}

void TallyBoard::build(const CountingQuestion& question) {
    std::vector<int> sprites{1, 2, 3, 4, 5, 6}, all;
    chance().shuffle(sprites);
    // Head and counted shapes come from the same call, so they match in sprite and colour.
    auto shape = [&](int line) {
        return picture("shape-" + std::to_string(sprites[line]), shapeColour(static_cast<size_t>(line)));
    };
    shapes.clear();
    heads.clear();
    cells.clear();
    wrongCounts.clear();
    const auto& groups = std::get<Tallies>(question).groups;
    for (int line = 0; line < 3; ++line) {
        const std::string count = std::to_string(groups[line]);
        // Holds the line number once per shape: groups of 2, 3 and 1 give 0 0 1 1 1 2, which the
        // shuffle then mixes for the screen.
        all.insert(all.end(), static_cast<size_t>(groups[line]), line);
        heads.emplace_back(add(shape(line)));
        cells.emplace_back(addGap(count + "|"));
        cells.emplace_back(addGap(count));
        wrongCounts.push_back(othersBeside(groups[line]));
    }
    chance().shuffle(all);
    kinds = {};
    for (int line : all) {
        shapes.emplace_back(add(shape(line)));
        kinds[line].push_back(shapes.back());
    }
}

int TallyBoard::cellOf(const Object* gap) const {
    return static_cast<int>(std::find(cells.begin(), cells.end(), gap) - cells.begin());
}

// The line is finished first, then comes the next one with an empty cell.
bool TallyBoard::choose(const Object* other, int gap) {
    // A refusal by the base class leaves the order of the gaps untouched.
    if (!CountingBoard::choose(other, gap)) return false;
    const int line = cellOf(other) / 2;
    std::vector<std::pair<int, size_t>> rest;
    for (auto i = static_cast<size_t>(gap) + 1; i < gaps.size(); ++i) {
        int cell = cellOf(gaps[i]);
        rest.emplace_back((cell / 2 - line + 3) % 3 * 2 + cell % 2, i);
    }
    std::sort(rest.begin(), rest.end());
    // The loop overwrites places it still has to read, so it reads from copies. Gaps and answers
    // move together, or a gap would get the answer of another.
    const auto oldGaps = gaps;
    const auto oldAnswers = expected;
    for (size_t i = 0; i < rest.size(); ++i) {
        size_t place = static_cast<size_t>(gap) + 1 + i;
        gaps[place] = oldGaps[rest[i].second];
        expected[place] = oldAnswers[rest[i].second];
    }
    return true;
}

// Three come back whatever number is asked for. The "|" at the end marks tally marks, as in build.
std::vector<std::string> TallyBoard::wrongAnswers(int gap, int) const {
    auto cell = cellOf(gaps[gap]);
    std::vector<std::string> others;
    for (int count : wrongCounts[cell / 2]) others.push_back(std::to_string(count) + (cell % 2 == 0 ? "|" : ""));
    return others;
}

void TallyBoard::layOut(Vec room) {
    // Three lines and two spaces of 8. With a room 400 high, a line is 76 and the table 244, which
    // leaves 140 for the shapes above.
    const float high = std::min(80.f, room.y * .19f), table = 3 * high + 16;
    Squares squares(static_cast<int>(shapes.size()), {room.x, room.y - table - 16}, 8);
    squares.side = std::min(squares.side, 76.f);
    const float part = std::min(1.f, room.x / 492);  // on narrow phones
    for (size_t i = 0; i < shapes.size(); ++i)
        place(shapes[i], squares.at(static_cast<int>(i)) + Vec{0, (table + 16) / 2}, {squares.side, squares.side});
    for (size_t line = 0; line < heads.size(); ++line) {
        // Measured from the middle of the room: the last line ends at its lower edge.
        float y = table / 2 - high / 2 - static_cast<float>(line) * (high + 8) - (room.y - table) / 2;
        place(heads[line], {-210 * part, y}, {high - 14, high - 14});
        place(cells[line * 2], {-20 * part, y}, {260 * part, high});
        place(cells[line * 2 + 1], {185 * part, y}, {120 * part, high});
    }
}
}  // namespace
