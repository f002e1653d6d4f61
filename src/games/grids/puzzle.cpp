/*
 * Picks the blank to be asked next and judges answers, also ones that differ from the expected
 * text but still lead to a right puzzle. For these, accept gathers the lines that hang together
 * through open blanks, gives the cells sets of possible values and lets solve find one filling. On
 * success the open cells take over that filling, so later answers are compared with it. Cells are
 * named by index, so putInOrder has to run before an index is kept outside the puzzle.
 */
#include "games/grids/puzzle.h"

#include <algorithm>
#include <bitset>
#include <numeric>
#include <optional>
#include <tuple>

#include "platform/data/number.h"

namespace {
// What may stand in a cell: numbers up to 99, or the places of puzzleSigns.
using Choices = std::bitset<100>;

// The cases follow the order of puzzleSigns, so both have to change together. A quotient counts
// only if it comes out even: 8 ÷ 2 gives 4, while 7 ÷ 2 and 7 ÷ 0 give nothing.
std::optional<int> result(int first, size_t sign, int second) {
    switch (sign) {
        case 0: return first + second;
        case 1: return first - second;
        case 2: return first * second;
        default: return second != 0 && first % second == 0 ? std::optional(first / second) : std::nullopt;
    }
}

Choices only(const std::string& text) {
    return Choices().set(isSign(text) ? static_cast<size_t>(std::ranges::find(puzzleSigns, text) - puzzleSigns.begin())
                                      : static_cast<size_t>(readInt(text)));
}
Choices upTo(int last) { return ~(~Choices() << static_cast<size_t>(last + 1)); }

using Lines = std::vector<std::vector<int>>;

// Those that change with an open blank: they share it, or another open one with them.
Lines linesAround(const Puzzle& puzzle, int blank) {
    Lines around, others = puzzle.lines;
    std::vector<int> linked{blank};
    // linked grows while it is walked, so the loop goes by index. A line leaves others once it is
    // taken, so no line is gathered twice.
    for (size_t i = 0; i < linked.size(); ++i)
        std::erase_if(others, [&](const auto& line) {
            if (std::ranges::find(line, linked[i]) == line.end()) return false;
            std::ranges::copy_if(line, std::back_inserter(linked),
                                 [&](int cell) { return puzzle.cells[cell].isOpen(); });
            around.push_back(line);
            return true;
        });
    return around;
}

// Drops what can't be part of any right sum. False: there is none.
bool narrow(const Lines& lines, std::vector<Choices>& cells) {
    // Goes round until no line changes a set any more; sets can only lose values, so this ends.
    // With 3, +, 1 to 9 and the sum 7, the second number shrinks to 4. Place 3 of a line, the
    // equals sign, is not read.
    for (bool isNew = true; isNew;) {
        isNew = false;
        for (const auto& line : lines) {
            auto at = [&](int i) -> Choices& { return cells[line[i]]; };
            Choices first, sign, second, sum;
            for (size_t a = 0; a < 100; ++a)
                for (size_t b = 0; at(0)[a] && b < 100; ++b)
                    for (size_t s = 0; at(2)[b] && s < puzzleSigns.size(); ++s) {
                        auto c = at(1)[s] ? result(static_cast<int>(a), s, static_cast<int>(b)) : std::nullopt;
                        if (!c || *c < 0 || *c > 99 || !at(4)[*c]) continue;
                        first.set(a), sign.set(s), second.set(b), sum.set(static_cast<size_t>(*c));
                    }
            if (first.none()) return false;
            isNew |= first != at(0) || sign != at(1) || second != at(2) || sum != at(4);
            at(0) = first, at(1) = sign, at(2) = second, at(4) = sum;
        }
    }
    return true;
}

// Narrows first, then guesses in the first cell that still has several values, the smallest first.
// A failed guess leaves its sets half narrowed, so each one works on a copy.
bool solve(const Lines& lines, std::vector<Choices>& cells) {
    if (!narrow(lines, cells)) return false;
    auto open = std::ranges::find_if(cells, [](const Choices& each) { return each.count() > 1; });
    if (open == cells.end()) return true;
    for (size_t value = 0; value < open->size(); ++value) {
        if (!(*open)[value]) continue;
        auto tried = cells;
        tried[open - cells.begin()] = Choices().set(value);
        if (!solve(lines, tried)) continue;
        cells = tried;
        return true;
    }
    return false;
}
}  // namespace

bool isSign(const std::string& text) { return std::ranges::find(puzzleSigns, text) != puzzleSigns.end(); }

std::vector<int> Puzzle::blanks() const {
    std::vector<int> all;
    for (size_t i = 0; i < cells.size(); ++i)
        if (cells[i].isBlank) all.push_back(static_cast<int>(i));
    return all;
}

bool Puzzle::isComplete(const std::vector<int>& line) const {
    return std::ranges::none_of(line, [&](int cell) { return cells[cell].isOpen(); });
}

int Puzzle::add(int row, int column, const std::string& text, bool isBox) {
    cells.push_back({row, column, text, isBox});
    return static_cast<int>(cells.size()) - 1;
}

void Puzzle::putInOrder() {
    std::vector<int> order(cells.size()), places(cells.size());
    std::iota(order.begin(), order.end(), 0);
    // order lists old indexes by their new place, places turns that round. Cells added at (2, 0)
    // and then (0, 0) swap, so a line {0, 1} becomes {1, 0}.
    std::ranges::sort(order, {}, [&](int i) { return std::pair(cells[size_t(i)].row, cells[size_t(i)].column); });
    std::vector<PuzzleCell> sorted;
    for (int i : order) {
        places[i] = static_cast<int>(sorted.size());
        sorted.push_back(cells[i]);
    }
    cells = std::move(sorted);
    for (auto& line : lines)
        for (int& cell : line) cell = places[cell];
}

bool isReady(const Puzzle& puzzle, int blank, int known) {
    auto isKnown = [&](int i) { return puzzle.cells[i].isBox && !puzzle.cells[i].isOpen(); };
    return known == 0 || std::ranges::any_of(puzzle.lines, [&](const auto& line) {
               return std::ranges::find(line, blank) != line.end() && std::ranges::count_if(line, isKnown) >= known;
           });
}

int nextBlank(const Puzzle& puzzle, int current, Asking asking) {
    auto at = [&](int cell) -> const PuzzleCell& { return puzzle.cells[cell]; };
    std::tuple<bool, int, int, int> best;
    int next = -1;
    for (int blank : puzzle.blanks()) {
        if (!at(blank).isOpen()) continue;
        bool waits = !isReady(puzzle, blank, asking.known), isWrong = !at(blank).given.empty(),
             isBehind = !isWrong && blank <= current;
        int away = current < 0
                       ? 0
                       : std::abs(at(blank).row - at(current).row) + std::abs(at(blank).column - at(current).column);
        // false sorts before true, so ready blanks come first, but one that isn't ready is still
        // returned if there is no other. In reading order, blank 6 comes before blank 2 after cell
        // 4, and wrongly answered ones come after the rest.
        std::tuple order = asking.isNear ? std::tuple<bool, int, int, int>(waits, away, isWrong, blank)
                                         : std::tuple<bool, int, int, int>(waits, isWrong, isBehind, blank);
        if (next >= 0 && order >= best) continue;
        best = order;
        next = blank;
    }
    return next;
}

bool accept(Puzzle& puzzle, int cell, const std::string& answer) {
    const std::string& expected = puzzle.cells[cell].text;
    if (answer == expected) return true;
    // Turning the number back into text refuses spellings such as "07".
    bool isOfKind = isSign(expected) ? isSign(answer) : answer == std::to_string(readInt(answer));
    if (puzzle.largest == 0 || !isOfKind || readInt(answer) > puzzle.largest) return false;
    const Lines lines = linesAround(puzzle, cell);
    std::vector<Choices> choices;
    for (const PuzzleCell& each : puzzle.cells) choices.push_back(only(each.text));
    // Open cells of these lines forget their expected text and may become 0 to largest, or one of
    // the four signs. The answer is set after this loop, which would overwrite it.
    for (const auto& line : lines)
        for (int i : line)
            if (const PuzzleCell& each = puzzle.cells[i]; each.isOpen())
                choices[i] = upTo(isSign(each.text) ? 3 : puzzle.largest);
    choices[cell] = only(answer);
    if (!solve(lines, choices)) return false;
    // Each set has one value left here, so the search for it ends. Open cells outside the gathered
    // lines get their old text back.
    for (size_t i = 0; i < choices.size(); ++i) {
        if (!puzzle.cells[i].isOpen()) continue;
        size_t value = 0;
        while (!choices[i][value]) ++value;
        puzzle.cells[i].text = isSign(puzzle.cells[i].text) ? puzzleSigns[value] : std::to_string(value);
    }
    return true;
}
