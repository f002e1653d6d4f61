// The puzzle that is being played, solved.
#include "games/grids/grid_game.h"
#include "play/tutorial/film_of.h"

namespace {
class SolvedPuzzle : public FilmOf<GridGame, ScreenRoot> {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("board", board);
    }
    void started() override {
        if (!Game::live()) return;
        Puzzle puzzle = game().puzzle();
        // puzzle is a copy, so marking its blanks as solved doesn't touch the one being played.
        // The marks have to be there before the board is built from it.
        for (PuzzleCell& cell : puzzle.cells) cell.isSolved = cell.isBlank;
        board->build(puzzle);
        board->refresh(puzzle, -1, false);
    }

private:
    Ref<GridBoard> board;
};
Registered<SolvedPuzzle> registered;
}  // namespace
