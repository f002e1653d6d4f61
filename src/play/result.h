// The end of a round: praise, the score, and what was right and wrong.
#pragma once
#include "play/game.h"

struct Praise {
    const char* text;  // its id
    int stars;         // one for finishing, none if nothing was right
};
Praise praiseFor(int right, int total);
Praise praiseFor(const Outcome& outcome);

class ResultScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    bool mayClose() override;
    Sequence onHome(Object* pressed);
    Sequence onAgain(Object* pressed);
};

class RoundResultScreen : public ResultScreen {
public:
    void fields(Fields& f) override;
    void started() override;
    Sequence onRow(Object* pressed, std::string which);

private:
    void fillRow(Object* row, int count, bool hasList);
    Sequence landStars(int count);
    Ref<Object> rightRow, wrongRow, skippedRow, stars, scoreboard, picture;
    Ref<class Text> gameName, praise, title;
    Ref<class Sparks> sparks;
    Ref<class Image> nib;
};

// The questions behind one row of the result, each in a line with its mark, or with the number of tries it took.
class AnswerListPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void setData(Mark mark);

private:
    Ref<Object> line;
    Ref<class Text> title;
};
