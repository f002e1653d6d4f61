/*
 * Makes cross sums by chance, as equations of three numbers that share number squares on a grid.
 * For each try crossPuzzle takes a new CrossMaker, whose fill lays one equation after another, and
 * it keeps the largest puzzle that has enough blanks. Laying an equation goes through completed,
 * which must respect the numbers already on the grid; 0 stands for a number that is still free. It
 * lists the sums that fit with sumsWith, drops those that are no pleasure, and picks one.
 */
#include "games/grids/cross_puzzle.h"

#include <algorithm>
#include <array>

#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {
constexpr int largest = 99, leastBlanks = 4, triesToFill = 5;
// Dividends with many divisors.
constexpr int dividends[] = {24, 32, 36, 40, 48, 56, 60, 64, 66, 70, 72, 78, 80, 84, 90, 96};

// Leaves out 1 and the number itself: 6 has two, and a prime has none.
int divisors(int number) {
    int count = 0;
    for (int i = 2; i < number; ++i) count += number % i == 0;
    return count;
}

using Sum = std::array<int, 3>;

// What a child can do in the head, and what is worth doing.
bool isPleasant(const std::string& sign, const Sum& sum, const std::vector<int>& given) {
    const auto [a, b, c] = sum;
    // Given numbers are above 0, so only three free ones add up to 0.
    bool isFree = given[0] + given[1] + given[2] == 0;
    if (sign == "+") return !isFree || std::max(a, b) < 50;
    if (sign == "-") return true;
    if (sign == "÷") {
        if (a == b || b == 1 || c == 1) return false;
        // If only the result is given, or nothing, the dividend has to come from the list.
        return given[0] > 0 || given[1] > 0 || std::ranges::find(dividends, a) != std::end(dividends);
    }
    // A free product passes as 12 × 4 = 48, but not as 12 × 6 = 72.
    if (isFree) return a <= 15 && b > 1 && b < a && a % b == 0 && c < 50;
    // Limits hold only for numbers that are still free. A given product of 36 allows 3 × 12, but a
    // given 3 with a free product takes factors up to 10 only.
    bool isSmall = (given[0] > 0 || a <= 10) && (given[1] > 0 || b <= 10);
    return (given[0] > 0 || a > 1) && (given[1] > 0 || b > 1) && (given[2] > 0 || isSmall);
}

std::vector<Sum> sumsWith(const std::string& sign, const std::vector<int>& given, bool onlyPleasant) {
    std::vector<Sum> all;
    // A given number narrows its loop to that one value; a free one runs from 1 to 99. Starting at
    // 1 also keeps the remainder below from dividing by 0.
    for (int a = std::max(1, given[0]); a <= (given[0] > 0 ? given[0] : largest); ++a)
        for (int b = std::max(1, given[1]); b <= (given[1] > 0 ? given[1] : largest); ++b) {
            if (sign == "÷" && a % b != 0) continue;
            int c = sign == "+" ? a + b : sign == "-" ? a - b : sign == "×" ? a * b : a / b;
            // A result of 0 is refused, because an equation crossing there would take it for a
            // free number.
            bool fits = c > 0 && c <= largest && (given[2] == 0 || c == given[2]);
            if (fits && (!onlyPleasant || isPleasant(sign, {a, b, c}, given))) all.push_back({a, b, c});
        }
    return all;
}

// Where equations may stand: every second row and column, so that none runs beside another.
struct Place {
    // Numbers stand at 0, 2 and 4 of the five squares, the sign at 1 and "=" at 3. Down from row
    // 2, column 4, the "=" is in row 5, column 4.
    int row, column;
    bool isDown;
    std::pair<int, int> at(int i) const { return {row + (isDown ? i : 0), column + (isDown ? 0 : i)}; }
};

class CrossMaker {
public:
    CrossMaker(const CrossWish& wish, int side) : wish(wish), side(side), grid(static_cast<size_t>(side * side)) {}

    // Signs take turns. One that fits nowhere waits for the next turn; the puzzle is full when none fits.
    void fill() {
        std::vector<std::string> turn;
        // After an equation is laid, misses is 1 once the loop has counted on, so with four signs
        // seven failures in a row end it. Seven draws always hold one full turn, so each sign was
        // tried on the grid as it stands.
        for (size_t misses = 0; misses < 2 * wish.signs.size() && std::ssize(lines) < wish.equations; ++misses) {
            if (turn.empty()) {
                turn = wish.signs;
                chance().shuffle(turn);
            }
            auto places = freePlaces();
            chance().shuffle(places);
            // lay writes to the grid as soon as it succeeds, and the search stops there, so a turn
            // adds one equation at most.
            if (std::ranges::any_of(places, [&](const Place& place) { return lay(place, turn.back()); })) misses = 0;
            turn.pop_back();
        }
    }
    Puzzle finished();

private:
    struct Square {
        std::string text;
        bool isAcross = false, isDown = false, isBlank = false;
    };
    Square& at(std::pair<int, int> place) { return grid[place.first * side + place.second]; }

    std::vector<Place> freePlaces() {
        // The first has nothing to cross, so it starts in the upper left corner.
        if (lines.empty()) return {{0, 0, chance().oneIn(2)}};
        std::vector<Place> all;
        for (int row = 0; row < side; row += 2)
            for (int column = 0; column < side; column += 2)
                for (bool isDown : {false, true}) {
                    Place place{row, column, isDown};
                    // Five squares must fit: with side 7 an equation starts at 0 or 2, not at 4.
                    if ((isDown ? row : column) + 4 >= side) continue;
                    int crossings = 0;
                    bool isFree = true;
                    for (int i = 0; i < 5; ++i) {
                        const Square& square = at(place.at(i));
                        crossings += !square.text.empty();
                        // Two equations in one direction may not share even an end: one across
                        // columns 0 to 4 keeps another from starting at 4. Crossings are at even
                        // squares, so number meets number.
                        isFree &= !(isDown ? square.isDown : square.isAcross);
                    }
                    if (isFree && crossings > 0) all.push_back(place);
                }
        return all;
    }

    bool lay(const Place& place, const std::string& sign) {
        std::vector<int> given;
        for (int i : {0, 2, 4}) given.push_back(readInt(at(place.at(i)).text));
        std::vector<int> sum = completed(sign, given);
        // Nothing is written yet, so the next place finds the grid unchanged.
        if (sum.empty()) return false;
        const std::string texts[] = {std::to_string(sum[0]), sign, std::to_string(sum[1]), "=", std::to_string(sum[2])};
        for (int i = 0; i < 5; ++i) {
            Square& square = at(place.at(i));
            // On a crossing this writes the same number again, as completed keeps what is given.
            square.text = texts[i];
            (place.isDown ? square.isDown : square.isAcross) = true;
        }
        lines.push_back(place);
        return true;
    }

    void chooseBlanks();

    // Only a reference: the wish must outlive the maker.
    const CrossWish& wish;
    int side;
    std::vector<Square> grid;
    std::vector<Place> lines;
};

// Each equation has one, its own or that of a crossing one; with signs there may be a second.
void CrossMaker::chooseBlanks() {
    for (const Place& line : lines) {
        std::vector<int> candidates{0, 2, 4};
        if (wish.asksSigns) candidates.push_back(1);
        auto blanks = std::ranges::count_if(candidates, [&](int i) { return at(line.at(i)).isBlank; });
        // The pick may hit a square that is blank already, so the second blank is not certain.
        if (blanks <= (wish.asksSigns ? 1 : 0)) at(line.at(chance().pick(candidates))).isBlank = true;
    }
}

Puzzle CrossMaker::finished() {
    chooseBlanks();
    Puzzle puzzle;
    puzzle.largest = largest;
    // From a square of the grid to its cell in the puzzle, -1 where nothing stands. All cells must
    // be added before the lines below can look up their numbers.
    std::vector<int> numbers(grid.size(), -1);
    for (int row = 0; row < side; ++row)
        for (int column = 0; column < side; ++column) {
            const Square& square = at({row, column});
            if (square.text.empty()) continue;
            int cell = numbers[row * side + column] = puzzle.add(row, column, square.text);
            puzzle.cells[cell].isBlank = square.isBlank;
        }
    for (const Place& line : lines) {
        auto& cells = puzzle.lines.emplace_back();
        for (int i = 0; i < 5; ++i) cells.push_back(numbers[line.at(i).first * side + line.at(i).second]);
    }
    return puzzle;
}
}  // namespace

std::vector<int> completed(const std::string& sign, const std::vector<int>& given) {
    auto sums = sumsWith(sign, given, true);
    if (sums.empty() && sign == "×" && given[2] > 0) sums = sumsWith(sign, given, false);  // of a prime: 1 × 7
    if (sums.empty()) return {};
    if (sign == "×" || sign == "÷") {
        // Settles the first number, so that the step below compares divisors of one dividend.
        int first = chance().pick(sums)[0];
        std::erase_if(sums, [&](const Sum& sum) { return sum[0] != first; });
    }
    if (sign == "÷" && sums.size() > 2) {
        // Keeps the half whose divisors can themselves be divided most. For a free 24 the divisors
        // 2, 3, 4, 6, 8, 12 come in the order 12, 6, 8, 4, 2, 3, and 12, 6 and 8 stay.
        std::ranges::stable_sort(sums, std::greater(), [](const Sum& sum) { return divisors(sum[1]); });
        sums.resize(sums.size() / 2);
    }
    const Sum& sum = chance().pick(sums);
    return {sum.begin(), sum.end()};
}

Puzzle crossPuzzle(const CrossWish& wish) {
    const int side = wish.equations > 10 ? 11 : wish.equations > 7 ? 9 : 7;  // 9 hold ten at most
    Puzzle puzzle;
    // Goes on until some puzzle has enough blanks, however many tries that takes. After that, five
    // tries in all are the limit for reaching the wished number, so the result may have fewer
    // equations.
    for (int tries = 0; puzzle.lines.empty() || (std::ssize(puzzle.lines) < wish.equations && tries < triesToFill);
         ++tries) {
        CrossMaker maker(wish, side);
        maker.fill();
        Puzzle next = maker.finished();
        if (std::ssize(next.blanks()) >= leastBlanks && next.lines.size() > puzzle.lines.size())
            puzzle = std::move(next);
    }
    return puzzle;
}
