/*
 * Keeps a 5 by 5 board of numbers and chooses which square is asked next. deal fills the board and
 * resets the round; after that askNext and star take turns, the first putting a square in `now`
 * and drawing its sum, the second giving a star to that square alone. completes and isNear steer
 * the choice away from early lines and recent squares. askNext has to run before star, since deal
 * leaves `now` at -1, which matches no square.
 */
#include "games/bingo/bingo_board.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>

#include "platform/data/random.h"

namespace {
constexpr int side = BingoBoard::side;
constexpr int largestSmall = 18;
constexpr size_t remembered = 3;
using Squares = std::vector<int>;

// Rows, columns and both diagonals.
const std::vector<Squares>& lines() {
    static const std::vector<Squares> all = [] {
        std::vector<Squares> found;
        for (bool down : {false, true})
            for (int line = 0; line < side; ++line) {
                Squares& squares = found.emplace_back();
                for (int i = 0; i < side; ++i) squares.push_back(down ? i * side + line : line * side + i);
            }
        Squares &falling = found.emplace_back(), &rising = found.emplace_back();
        for (int i = 0; i < side; ++i) {
            falling.push_back(i * side + i);
            rising.push_back(i * side + side - 1 - i);
        }
        return found;
    }();
    return all;
}

std::vector<int> shuffled(int first, int last) {
    // Both ends count: 2 to 18 gives 17 numbers.
    std::vector<int> numbers(static_cast<size_t>(last - first + 1));
    std::iota(numbers.begin(), numbers.end(), first);
    chance().shuffle(numbers);
    return numbers;
}

// First numbers of this length for which the second one has that length.
std::vector<int> firsts(int target, int from, int to, int secondFrom, int secondTo) {
    // For 12 with a first number from 10 to 99 and a second from 1 to 9, this leaves 10 and 11.
    std::vector<int> found;
    for (int first = from; first <= to; ++first)
        if (int second = target - first; second >= secondFrom && second <= secondTo) found.push_back(first);
    return found;
}

template <class Keeps>
Squares only(const Squares& squares, Keeps keeps) {
    Squares kept;
    std::ranges::copy_if(squares, std::back_inserter(kept), keeps);
    return kept;
}

// The limits are 1 + 1, 9 + 9 and 99 + 99. Each target between them has at least one pair, so
// drawBingoSum never picks from an empty list.
bool isBingoTarget(int target, bool isMedium) { return target >= 2 && target <= (isMedium ? 198 : largestSmall); }
}  // namespace

std::optional<BingoSum> drawBingoSum(int target, bool isMedium) {
    if (!isBingoTarget(target, isMedium)) return {};
    auto mixed = isMedium ? firsts(target, 10, 99, 1, 9) : Squares();
    auto large = isMedium ? firsts(target, 10, 99, 10, 99) : Squares();
    // Where both kinds fit, one is dropped by chance. 150 only has two-digit pairs, 15 only mixed
    // ones, and 7 falls through to one-digit numbers even when isMedium is set.
    if (!mixed.empty() && !large.empty()) (chance().oneIn(2) ? mixed : large).clear();
    const auto& choice = !mixed.empty() ? mixed : !large.empty() ? large : firsts(target, 1, 9, 1, 9);
    int first = chance().pick(choice);
    return BingoSum{first, target - first};
}

// A board of small sums has all of them, and larger numbers between them; else half of it is small.
void BingoBoard::deal(bool small, bool large) {
    hasSmall = small;
    hasLarge = large;
    starred.fill(false);
    recent.clear();
    right = 0;
    now = -1;
    auto all = hasSmall ? shuffled(2, largestSmall) : shuffled(11, 150);
    if (hasSmall) {
        // Keeps 12 of the 17 small numbers, so 13 large ones fill the rest. Without large sums all
        // 17 stay, and 8 from 19 to 30 join them.
        if (hasLarge) all.resize(squares / 2);
        auto others = shuffled(largestSmall + 1, hasLarge ? 150 : 30);
        all.insert(all.end(), others.begin(), others.end());
    }
    all.resize(squares);
    // The small numbers stand in front until now. The ranges don't overlap, so no number occurs
    // twice, and BingoGame::nextMove can find a card by its value.
    chance().shuffle(all);
    std::ranges::copy(all, numbers.begin());
}

bool BingoBoard::completes(int square) const {
    return std::ranges::any_of(lines(), [&](const Squares& line) {
        // The square counts as starred already, so this tells what its star would bring about.
        return std::ranges::find(line, square) != line.end() &&
               std::ranges::all_of(line, [&](int each) { return each == square || starred[each]; });
    });
}

bool BingoBoard::isNear(int square) const {
    return std::ranges::any_of(recent, [&](int other) {
        // Counts steps along rows and columns: 12 is near itself, 7, 11, 13 and 17, while a
        // diagonal neighbour is 2 steps away.
        return std::abs(square / side - other / side) + std::abs(square % side - other % side) <= 1;
    });
}

// At first no sum completes a line, and each lies away from the last ones. Towards the end lines are what is asked for.
int BingoBoard::askNext() {
    Squares open;
    for (int square = 0; square < squares; ++square)
        if (!starred[square] && isBingoTarget(numbers[square], hasLarge)) open.push_back(square);
    if (open.empty() && hasLarge) return now = -1;
    if (open.empty()) {  // all small ones have their star
        // Now numbers above 18 can be asked too. The second call either finds one or returns -1
        // above, so this goes no deeper than one level.
        hasLarge = true;
        return askNext();
    }
    auto isFar = [&](int square) { return !isNear(square); };
    auto isHeldBack = [&](int square) { return right < leastRight && completes(square); };
    Squares pool, completing = only(open, [&](int square) { return completes(square); });
    // With 9 right ones the next star is the tenth, from which on a line counts, so a square that
    // completes one is taken even if it is near. Later on, far ones are preferred.
    if (right >= leastRight - 1 && !completing.empty()) {
        if (right >= leastRight) pool = only(completing, isFar);
        if (pool.empty()) pool = completing;
    } else {
        auto allowed = only(open, [&](int square) { return !isHeldBack(square); });
        // Each step gives up one wish: first distance, then holding lines back. As `open` isn't
        // empty here, the pool isn't either.
        pool = only(allowed, isFar);
        if (pool.empty()) pool = allowed;
        if (pool.empty()) pool = open;
    }
    now = chance().pick(pool);
    recent.push_back(now);
    if (recent.size() > remembered) recent.pop_front();
    // The optional always has a sum, as `open` only took numbers that have one. On a board with
    // small sums 15 is made of one-digit numbers, on one without them it may be 12 + 3.
    asked = *drawBingoSum(numbers[now], !hasSmall || numbers[now] > largestSmall);
    return now;
}

bool BingoBoard::star(int square) {
    // `now` stays on the square until the next askNext, so a second press must not count again.
    if (square != now || starred[square]) return false;
    starred[square] = true;
    ++right;
    return true;
}

std::vector<int> BingoBoard::winningLine() const {
    // A line that is full before the tenth star is only reported once there are ten.
    if (right < leastRight) return {};
    for (const Squares& line : lines())
        if (std::ranges::all_of(line, [&](int square) { return starred[square]; })) return line;
    return {};
}
