// Six sums and their answers lie on the table, and every sum finds its own.
#pragma once
#include "games/memory/memory_card.h"
#include "play/game.h"
#include "questions/sums/sum.h"

class MemoryGame : public Game {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { newRound(false); }
    void hidden() override { cancelCalls(); }

    void newRound(bool fromResult) override;
    void endPlay() override { cancelCalls(); }
    Outcome outcome() const override;
    Ref<Control> firstControl() const override;

    void onCard(Object* pressed);

private:
    using Card = Ref<MemoryCard>;
    void lay();  // the cards of a new round
    Card makeCard(int question, bool isAnswer);
    void pick(Card card);
    void match(Card card);
    void mismatch(Card card);
    void onRight();
    void onWrong();
    void moveFocus(Card from);
    void record(int question) const;
    int solved() const;
    void onScreenChange(std::string);
    void showHelp();
    void showNextHelp();

    std::vector<Sum> sums;
    std::vector<Round::Question> pairs;  // slips are those that were none
    Ref<Object> cardContainer, questionCard, answerCard;
    Ref<class Sparks> sparks;
    std::vector<Card> leaving;
    Card firstCard;  // chosen, and waiting for the one that belongs to it
    double pickedAt = 0, coveredAt = 0;
    bool wasOnTop = true, isHelping = false;
};
