// The rules of "Clear it": tiles in two layers, a tray with seven places, and three of a kind that leave it.
#pragma once
#include <vector>

#include "platform/draw/geometry.h"

struct TileShape {  // how many tiles stand in each row of a layer; both layers are centred
    std::vector<int> bottom, top;
};
const std::vector<TileShape>& tileShapes();

class TileTable {
public:
    enum State { OnBoard, InTray, Leaving, Gone };
    struct Tile {
        Vec at;  // in steps from the middle
        int value = 0;
        bool isTop = false;
        State state = OnBoard;
        std::vector<int> above;  // those that lie on it
    };
    static constexpr size_t trayPlaces = 7;

    void deal(const TileShape& shape);
    bool isFree(int tile) const;  // on the board, and nothing lies on it
    bool take(int tile);          // into the tray, beside its like; false: it can't be taken
    std::vector<int> match();     // three of a kind in the tray begin to leave; empty: there are none
    void remove(const std::vector<int>& matched);
    int putBack();  // the one taken last; -1: there is none
    bool canPutBack() const { return !taken.empty(); }
    bool isCleared() const;
    bool isStuck() const;  // the tray is full, and nothing leaves it
    int hint() const;      // the tile to take next; -1: none is free

    std::vector<Tile> tiles;  // the bottom layer first
    std::vector<int> tray;    // from its start
    int matches() const { return matched; }
    int allMatches() const { return static_cast<int>(tiles.size()) / 3; }

private:
    int uncoveredBy(int tile) const;  // so many others become free with it
    std::vector<int> taken;           // in that order, and still in the tray
    int matched = 0;
};
