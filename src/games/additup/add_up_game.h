// Blocks that make the wanted sum together vanish, and those above them fall, until none is left.
#pragma once
#include "boards/nib.h"
#include "games/additup/block.h"
#include "play/board_game.h"

class AddUpGame : public BoardGame {
public:
    void fields(Fields& f) override;
    void started() override { newRound(false); }

    void newRound(bool fromResult) override;
    Outcome outcome() const override;
    Ref<Control> firstControl() const override;
    Ref<Object> nextMove() override;
    void markMove(Object& copy) override;

    void onBlock(Object* pressed);

private:
    using Block = Ref<AddUpBlock>;
    static std::vector<Block> blocksOf(const Object& board);  // those that are left, column by column
    void lay();
    void ask();
    void showTarget();
    void cleared();
    void wrong();
    void pop();
    void fall();

    Ref<Object> board, blockTemplate, target;
    Ref<class Sparks> sparks;
    Ref<Nib> nib;
    std::vector<Block> chosen, leaving;
    int targetSum = 0, targetsMade = 0, slips = 0, most = 30, blocksCleared = 0;
    Block lastPressed;
    double pressedAt = 0;
};
