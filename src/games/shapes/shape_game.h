// What the puzzles with shapes share: shapes stand for numbers, letters of an expression are drawn as them, and what
// the child gives appears in the boxes of the question. Nothing of it goes into the report.
#pragma once
#include "boards/expression_row.h"
#include "boards/nib.h"
#include "play/round_game.h"

class ShapeGame : public RoundGame {
public:
    void fields(Fields& f) override;
    virtual std::vector<std::string> solution() const { return {}; }  // of this question, in expressions
    void showSolved(Object& page) const override;
    void draw(Object& place, const std::string& expression) const;  // with the shapes of this question

protected:
    RoundRules rules() const override;
    Verdict judge(const AnswerEntry& pressed) override;
    void show(Do what) override;
    virtual std::vector<Ref<Object>> boxes() const { return {}; }  // for the answer
    virtual void write(const std::string& answer) {}               // into them

    void pickShapes();  // others than before
    void openBoxes();   // they are empty, and wait
    void dealNumbers();
    Ref<Nib> nib;
    std::map<std::string, ColouredShape> shapes;  // "x" is a star
};
