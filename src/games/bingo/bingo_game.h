// The child finds the card with the sum. A full line of stars, and it is bingo.
#pragma once
#include "games/bingo/bingo_board.h"
#include "games/bingo/bingo_cell.h"
#include "play/board_game.h"

class BingoGame : public BoardGame {
public:
    void fields(Fields& f) override;
    void started() override { newRound(false); }

    void newRound(bool fromResult) override;
    Outcome outcome() const override;
    Ref<Control> firstControl() const override;
    Ref<Object> nextMove() override;
    void markMove(Object& copy) override;

    void onCard(Object* pressed);
    const BingoBoard& rules() const { return bingo; }

private:
    void ask();
    void nextQuestion();
    void popIn();
    void right(BingoCell& card);
    Sequence celebrate();

    BingoBoard bingo;
    Ref<Object> board, cardTemplate, question, banner;
    Ref<class Text> first, second, sum;
    Ref<class Sparks> sparks;
    int slips = 0;
    bool isBingoAchieved = false;
};
