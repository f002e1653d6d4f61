// What the puzzles on squared paper share. Their blanks are asked one after the other, or as the child likes, and each
// until it is right. A game derived from it says which puzzles there are, and its few rules.
#pragma once
#include "games/grids/grid_board.h"
#include "play/round_game.h"
#include "store/settings.h"

struct GridRules {
    StoredText seen;  // marks: 1 it was shown first answers, 2 it knows how to choose a blank
    std::string solution = "SumSquareTutorial";
    Asking asking = {};
    bool wholeLines = false;    // green when a whole line is right, not each blank for itself
    int hints = 0;              // on the first level, for so many blanks
    int handAfter = 2;          // answers on the first level: a hand shows that any blank can be chosen
    int slipsBeforeHint = 100;  // in one blank, on any level
    std::string hintKind = "";  // see play/answer_hint.h
};

class GridGame : public RoundGame {
public:
    void fields(Fields& f) override;
    std::string tutorialScreen() const override { return game.solution; }
    void onBlock(Object* pressed);  // this blank first
    const Puzzle& puzzle() const { return puzzles[puzzleNumber()]; }
    int asked() const { return blanks[state().question]; }  // a cell of it

protected:
    explicit GridGame(GridRules rules) : game(std::move(rules)) {}
    virtual std::vector<Puzzle> make(int level) = 0;  // all with as many blanks

    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    void show(Do what) override;
    Object* answerPlace() const override { return state().choices ? RoundGame::answerPlace() : board->at(asked()); }
    int blanksEach() const { return static_cast<int>(blanks.size() / puzzles.size()); }

    const GridRules game;
    int level = 1;

private:
    size_t puzzleNumber() const { return static_cast<size_t>(state().question / blanksEach()); }
    PuzzleCell& cell() { return puzzles[puzzleNumber()].cells[asked()]; }
    int questionOf(int cell) const;
    void dealOptions();
    void write();
    void help();
    void pointAtBlank();
    bool hasSeen(char mark) const;
    void remember(char mark);

    Ref<GridBoard> board;
    std::vector<Puzzle> puzzles;
    std::vector<int> blanks;  // one for each question: those of the first puzzle, then of the next
    bool isOld = false;       // what stands there was wrong: the next digit begins anew
};
