// Two to six tiles with an answer each, one of them right. They come in one after the other, and show what was pressed.
// If the tile has an ExpressionRow "Fraction", fractions are written there.
#pragma once
#include <string>
#include <vector>

#include "platform/world/layout.h"

class AnswerOptions : public Layout {
public:
    void fields(Fields& f) override;
    void arrange() override;

    void deal(std::vector<std::string> wrong, const std::string& right);  // in any order
    void dealInOrder(std::vector<std::string> all, const std::string& right);
    void mark(Object* pressed, bool right);  // green or red, until `unmark` or the next deal
    void unmark();
    void choose(Object* pressed);  // without a word on whether it is right
    void reveal();                 // which one would have been right
    void leave();
    void setShown(bool shown);
    void setTextSize(float size);                   // all texts have this one, or the one in which the longest fits
    void shareRoom(Object& panel, Vec leastPanel);  // drawn answers get what the question doesn't need; 0: no more
    std::string valueOf(const Object* option) const;
    size_t longest() const;                                        // the most characters that a number has
    const std::vector<Ref<Object>>& all() const { return tiles; }  // each shows its value until a game gives it more
    Ref<Object> rightOption() const;

    Handler chosen;  // with the value of the pressed one

private:
    void sing();
    void writeOn(float wide);
    float longestText() const;
    void markOnly(Object& option, bool right);
    static void swell(Object& option);
    void onOption(Object* pressed);
    void woken() override;
    Ref<Object> tile;       // the model for all
    float highest = 120;    // tiles with a picture want more
    bool pictures = false;  // that are square
    float textSize = 0;
    std::vector<Ref<Object>> tiles;
    std::vector<std::string> values;
    int rightOne = 0;
};

int choicesWanted();  // four to six, as the child has set it

// Green with a tick, or red with a cross, on anything that shows an answer as a tile does.
void markAnswer(Object& answer, bool right);
void unmarkAnswer(Object& answer);
