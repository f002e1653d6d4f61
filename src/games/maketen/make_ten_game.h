// The child draws lines over two or three numbers that make the target. When enough are found, the next level lies
// there.
#pragma once
#include <optional>

#include "games/maketen/ten_cell.h"
#include "games/maketen/ten_grid.h"
#include "play/board_game.h"

class MakeTenGame : public BoardGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;

    void newRound(bool fromResult) override;
    Outcome outcome() const override { return lastLevel; }
    Ref<Control> firstControl() const override;
    void markMove(Object& copy) override;

    void onDown(int cell, int finger);
    void onDrag(int finger, Vec at);
    void onUp(int finger);
    void onKey(int cell);
    void onFocus(int cell);
    const TenGrid& rules() const { return grid; }

protected:
    void showHelp() override;
    void noHelp() override;

private:
    void beginLevel();
    void lay();
    void resized(Vec);
    Vec placeOf(int cell) const;
    Ref<TenNumber> cellAt(int cell) const;
    int nearestEnd(int from, Vec to) const;  // along the line that fits best
    Object* addLine(Object* parent, int from, int to, Colour colour) const;
    void put(Object& line, int from, int to) const;
    Object* addRing(int from, int to, Colour colour) const;
    void mark(const TenGrid::Line& cells, std::optional<Colour> colour) const;
    void showLine();  // one that isn't found yet
    void beginAt(int cell);
    void drawTo(int cell);
    void judge();
    void sweep();
    void finish();
    void waitForChild();
    bool demonstrates() const;
    Sequence demonstrate();

    struct Drawn {
        Ref<Object> object;
        int from, to;
        Ref<Object> ring = {};  // around what is found: one sees each line, though others cross it
    };
    TenGrid grid;
    Ref<Object> board, lines, cellTemplate, lineTemplate, guide;
    Ref<class Text> title;
    Ref<class Sparks> sparks;
    std::vector<Drawn> kept;
    Drawn line{{}, -1, -1};  // under the finger
    Ref<Object> helpLine;
    TenGrid::Line helped;
    std::vector<Ref<Object>> fading;  // wrong ones
    Outcome lastLevel;
    int level = 0, finger = -1;
    int wrongLines = 0, wrongInLevel = 0;  // since the last help; all that touched two numbers
    bool isDemonstrating = false, isLevelDone = false;
};
