// The puzzle that is being played, solved.
#include "games/grids/grid_game.h"

namespace {
class SolvedPuzzle : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("board", board);
    }
    void started() override {
        auto game = Game::live();
        if (!game) return;
        Puzzle puzzle = dynamic_cast<GridGame&>(*game).puzzle();
        for (PuzzleCell& cell : puzzle.cells) cell.isSolved = cell.isBlank;
        board->build(puzzle);
        board->refresh(puzzle, -1, false);
    }

private:
    Ref<GridBoard> board;
};
Registered<SolvedPuzzle> registered;
}  // namespace
