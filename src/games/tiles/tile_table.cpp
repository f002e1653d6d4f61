/*
 * Holds the state of a round without any pictures. deal() lays out both layers and notes which
 * tiles lie on which; take() moves a free tile into the tray, and match() then marks three of a
 * kind as leaving. They keep their places in the tray until remove() is called, so the caller can
 * show them for a while. Tiles are named by their index in the list, which stays the same for the
 * whole round.
 */
#include "games/tiles/tile_table.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "platform/data/random.h"

namespace {
// In these shapes the layers are half a step apart both ways, so distances are 0.5, 1.5 and so on.
// This takes in 0.5, with a little room for rounding.
constexpr float reach = 0.6f;  // tiles nearer than this lie on each other

void addLayer(std::vector<TileTable::Tile>& tiles, const std::vector<int>& rows, bool isTop) {
    // Both directions are centred on 0: a row of four stands at -1.5, -0.5, 0.5 and 1.5, and the
    // first of eight rows at 3.5.
    for (size_t row = 0; row < rows.size(); ++row)
        for (int i = 0; i < rows[row]; ++i)
            tiles.push_back({.at = {static_cast<float>(i) - static_cast<float>(rows[row] - 1) / 2,
                                    static_cast<float>(rows.size() - 1) / 2 - static_cast<float>(row)},
                             .isTop = isTop});
}

// Whole triples of 2 to 9, each number about as often.
std::vector<int> dealValues(size_t count) {
    // The count must be divisible by three, or there would be fewer values than tiles. 72 tiles
    // make 24 triples, three times through the eight numbers, so each number gets nine tiles; with
    // 75 one number gets twelve.
    std::vector<int> order{2, 3, 4, 5, 6, 7, 8, 9}, values;
    for (size_t triple = 0; triple < count / 3; ++triple) {
        if (triple % order.size() == 0) chance().shuffle(order);
        values.insert(values.end(), 3, order[triple % order.size()]);
    }
    chance().shuffle(values);
    return values;
}
}  // namespace

const std::vector<TileShape>& tileShapes() {  // all tiles together can be divided by three
    static const std::vector<TileShape> shapes{{{5, 7, 5, 3, 3, 5, 7, 5}, {4, 6, 4, 4, 4, 6, 4}},
                                               {{4, 6, 6, 6, 6, 6, 6, 4}, {3, 5, 5, 5, 5, 5, 3}},
                                               {{1, 3, 5, 7, 7, 5, 3, 1}, {2, 4, 6, 4, 6, 4, 2}}};
    return shapes;
}

void TileTable::deal(const TileShape& shape) {
    *this = {};
    addLayer(tiles, shape.bottom, false);
    addLayer(tiles, shape.top, true);
    auto values = dealValues(tiles.size());
    for (size_t i = 0; i < tiles.size(); ++i) {
        tiles[i].value = values[i];
        for (size_t other = 0; other < tiles.size(); ++other) {
            Vec away = tiles[other].at - tiles[i].at;
            if (tiles[other].isTop && !tiles[i].isTop && std::abs(away.x) <= reach && std::abs(away.y) <= reach)
                tiles[i].above.push_back(static_cast<int>(other));
        }
    }
}

bool TileTable::isFree(int tile) const {
    auto isGone = [&](int other) { return tiles[other].state != OnBoard; };
    const Tile& t = tiles[tile];
    return t.state == OnBoard && std::ranges::all_of(t.above, isGone);
}

bool TileTable::take(int tile) {
    // Leaving tiles still count here, as they hold their places until remove().
    if (!isFree(tile) || tray.size() >= trayPlaces) return false;
    Tile& t = tiles[tile];
    // Searched from the back, so base() is the place just behind the last tile of that value: in
    // 4, 7, 7, 2 another 7 goes in before the 2.
    auto like = std::find_if(tray.rbegin(), tray.rend(), [&](int other) { return tiles[other].value == t.value; });
    tray.insert(like == tray.rend() ? tray.end() : like.base(), tile);
    t.state = InTray;
    taken.push_back(tile);
    return true;
}

std::vector<int> TileTable::match() {
    std::map<int, std::vector<int>> alike;
    for (int tile : tray) {
        Tile& t = tiles[tile];
        // A triple that is already leaving must not be found a second time.
        if (t.state != InTray) continue;
        auto& three = alike[t.value];
        three.push_back(tile);
        if (three.size() < 3) continue;
        for (int each : three) {
            tiles[each].state = Leaving;
            // Out of the undo list, so putBack() can't fetch a tile that is on its way out.
            std::erase(taken, each);
        }
        // Counted here and not in remove(), so the board is cleared as soon as the last triple
        // begins to leave.
        ++matched;
        return three;
    }
    return {};
}

void TileTable::remove(const std::vector<int>& three) {
    for (int tile : three) {
        tiles[tile].state = Gone;
        std::erase(tray, tile);
    }
}

int TileTable::putBack() {
    if (taken.empty()) return -1;
    int tile = taken.back();
    taken.pop_back();
    std::erase(tray, tile);
    tiles[tile].state = OnBoard;
    return tile;
}

bool TileTable::isCleared() const { return matched == allMatches(); }

bool TileTable::isStuck() const {
    // One leaving triple is enough not to be stuck: it will free three places.
    return tray.size() >= trayPlaces &&
           std::ranges::all_of(tray, [&](int tile) { return tiles[tile].state == InTray; });
}

int TileTable::uncoveredBy(int tile) const {
    return static_cast<int>(std::ranges::count_if(tiles, [&](const Tile& below) {
        auto onBoard = [&](int above) { return tiles[above].state == OnBoard; };
        // Counts tiles with a single tile left on them, this one. That holds for a tile on the
        // board, as hint() asks only about free ones.
        return std::ranges::count_if(below.above, onBoard) == 1 && std::ranges::count(below.above, tile) == 1;
    }));
}

// A number of which all that is missing lies free, the fewest first; of equal ones the tile that uncovers most. Where
// there is none, the one that lacks least comes next.
int TileTable::hint() const {
    std::map<int, int> free, waiting;
    for (int i = 0; i < static_cast<int>(tiles.size()); ++i) free[tiles[i].value] += isFree(i);
    for (int i : tray) waiting[tiles[i].value] += tiles[i].state == InTray;
    auto worth = [&](int i) {
        // No more than two of a value wait as long as match() follows every take().
        int value = tiles[i].value, missing = 3 - waiting[value];
        int covered = std::max(0, missing - free[value]),
            homeless = tray.size() + static_cast<size_t>(missing) > trayPlaces;
        // Compared from left to right, and less is better. A number with two waiting and one free
        // gives 0 and 1, and beats one with three free, which gives 0 and 3. With five in the
        // tray, three more would need eight places, which adds 1 to the first part.
        return std::tuple(covered + homeless, missing, -uncoveredBy(i));
    };
    int best = -1;
    for (int i = 0; i < static_cast<int>(tiles.size()); ++i)
        if (isFree(i) && (best < 0 || worth(i) < worth(best))) best = i;
    return best;
}
