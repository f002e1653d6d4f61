// Free tiles go to the tray, and three of a kind leave it, until the board is empty.
#pragma once
#include "games/tiles/tile.h"
#include "games/tiles/tile_table.h"
#include "play/board_game.h"

class TilesGame : public BoardGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { newRound(false); }

    void newRound(bool fromResult) override;
    Outcome outcome() const override;
    Ref<Control> firstControl() const override;
    Ref<Object> nextMove() override;
    void markMove(Object& copy) override;

    void onTile(Object* pressed);
    void onUndo();
    const TileTable& rules() const { return table; }

private:
    using TileRef = Ref<NumberTile>;
    Vec placeOf(int tile) const;
    void resized(Vec);
    void fillTray();
    void showFree();
    void pop();
    void layInOrder();
    void waitForChild();

    TileTable table;
    std::vector<TileRef> tiles;
    std::vector<std::vector<int>> leaving;  // triples that have still to pop
    Ref<Object> board, tray, tileTemplate, undo;
    Ref<class Sparks> sparks;
    bool isOver = false;
};
