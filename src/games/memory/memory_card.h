// A card of the memory game: a sum, or the answer to one. It shows whether it was chosen, right or wrong.
#pragma once
#include "platform/control/button.h"
#include "platform/world/layout.h"

class MemoryCard : public Component {
public:
    void fields(Fields& f) override { f.may("isAnswer", isAnswer); }
    void write(const std::string& text, const std::string& answer, int question);
    void select();     // chosen
    void deselect();   // nothing is shown any more
    void showRight();  // from now on it can't be chosen
    void showWrong();
    void enter(float delay);
    void leave();  // its place stays empty
    bool isGone() const { return gone; }

    std::string answer;  // cards with the same one belong together
    int madeFrom = 0;    // the question that it was made from
    bool isAnswer = false;

private:
    bool gone = false;
};

// Sums and answers in turn, in three columns, or in four where there is more room across.
class MemoryBoard : public Layout {
public:
    void arrange() override;
};
