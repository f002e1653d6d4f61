// The puzzles on squared paper, one class each.
#include <algorithm>
#include <set>

#include "games/grids/cross_puzzle.h"
#include "games/grids/grid_game.h"
#include "games/grids/square_puzzles.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "play/chosen_signs.h"
#include "questions/fun/fun_rounds.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
std::vector<Puzzle> only(Puzzle puzzle) { return {std::move(puzzle)}; }

// Sums that cross each other.
class CrossSumsGame : public GridGame {
public:
    CrossSumsGame()
        : GridGame({.seen = crossSumHints,
                    .solution = "CrossSumsTutorial",
                    .asking = {.known = 4},
                    .wholeLines = true,
                    .hints = 2}) {}

protected:
    std::vector<Puzzle> make(int) override {
        beginLevel();  // levels are left out, so that puzzles grow quickly
        CrossWish wish{equations(), chosenSigns(), isMedium()};
        return only(crossPuzzle(wish));
    }

private:
    static bool isMedium() { return choiceOfButton(difficultyChosen) == "1"; }
    int equations() const {
        if (level < 5) return level == 1 ? 5 : 6;
        if (level < 7) return 10;
        if (level % 5 == 0) return chance().between(5, 9);
        return isMedium() ? chance().between(10, 15) : 10;
    }
    // The first rounds only add. Later one round in five may do without × and ÷.
    std::vector<std::string> chosenSigns() {
        const std::string chosen =
            replaced(signsOfOperators(Children::choice(Games::way(), operatorsChosen), false), "*", "×");
        std::vector<std::string> signs;
        for (const char* sign : {"+", "-", "×", "÷"})
            if (chosen.find(sign) != chosen.npos) signs.emplace_back(sign);
        auto has = [&](const char* sign) { return std::ranges::find(signs, sign) != signs.end(); };
        if (level <= 2 && has("+")) return {"+"};
        if (rounds++ % 5 == 0) wasPlain = false;
        if (level > 6 && !wasPlain && chance().oneIn(2)) {
            wasPlain = true;
            if (has("+") || has("-")) std::erase_if(signs, [](const auto& sign) { return sign == "×" || sign == "÷"; });
        }
        return signs;
    }
    int rounds = 0;
    bool wasPlain = false;
};
Registered<CrossSumsGame> cross;

// Nine numbers with the sums of their rows and columns.
class SumSquareGame : public GridGame {
public:
    SumSquareGame() : GridGame({.seen = boxPuzzleHints, .asking = {.known = 2}, .hints = 5}) {}

protected:
    std::vector<Puzzle> make(int) override { return only(boxPuzzle(level)); }
};
Registered<SumSquareGame> box;

// Four hidden digits, and what signs make of them.
class GuessDigitGame : public GridGame {
public:
    GuessDigitGame()
        : GridGame({.seen = boxPuzzleHints, .asking = {.isNear = true}, .hints = 4, .slipsBeforeHint = 3}) {}

protected:
    RoundRules rules() const override {
        RoundRules rules = GridGame::rules();
        rules.answerTypes = AnswerTypes::Keypad;
        return rules;
    }
    std::vector<Puzzle> make(int) override {
        Puzzle puzzle;
        for (int tries = 0; tries < 100; ++tries) {  // none twice, as long as there are others
            puzzle = digitPuzzle(level > 30 ? 9 : 5);
            std::string name;
            for (const PuzzleCell& cell : puzzle.cells) name += cell.text + "|";
            if (played.insert(name).second) break;
        }
        return only(puzzle);
    }

private:
    std::set<std::string> played;
};
Registered<GuessDigitGame> digit;

// Ten squares of four numbers with the products of their rows and columns. One number is given.
class ProductSquareGame : public GridGame {
public:
    ProductSquareGame()
        : GridGame({.seen = squarePuzzleHints,
                    .asking = {.known = 1},
                    .hints = 9,
                    .handAfter = 10,  // not while the page turns
                    .hintKind = "MulSquarePuzzle"}) {}
    // A square is right when all its numbers were right at once.
    Outcome outcome() const override {
        Outcome outcome;
        for (size_t i = 0; i < state().questions.size(); i += 3)
            ++(std::all_of(&state().questions[i], &state().questions[i] + 3, [](auto& each) { return each.slips == 0; })
                   ? outcome.right
                   : outcome.wrong);
        outcome.total = outcome.right + outcome.wrong;
        outcome.rows = Outcome::RightRetried;
        return outcome;
    }

protected:
    RoundRules rules() const override {
        RoundRules rules = GridGame::rules();
        rules.answersPerQuestion = blanksEach();
        return rules;
    }
    std::vector<Puzzle> make(int) override {
        std::vector<ProductSquare> questions;
        addProductSquares(questions, 10, level < 2 ? 5 : level < 5 ? 10 : 20);
        std::vector<Puzzle> all;
        for (const ProductSquare& question : questions) {
            Puzzle& puzzle = all.emplace_back(squarePuzzle(question.numbers, {"×", "×", "×", "×"}));
            int box = 0;
            for (PuzzleCell& cell : puzzle.cells) cell.isBlank = cell.isBox && ++box != question.hidden;
        }
        return all;
    }
};
Registered<ProductSquareGame> square;
}  // namespace
