// A star is 4, a heart is 7; how much are three stars and a heart? Some questions ask the other way round: which two
// shapes make 11?
#pragma once
#include "games/shapes/shape_game.h"
#include "games/shapes/worked.h"

class ShapeSumsGame : public ShapeGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    std::string tutorialScreen() const override { return "ShapeSumsTutorial"; }
    std::vector<std::string> solution() const override;
    Sequence onHelp(Object* button);  // what does 3★ mean?

    const ShapeSum& asked() const { return puzzles.at(state().question); }

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    std::vector<Ref<Object>> boxes() const override { return row->boxes(); }
    void write(const std::string& answer) override;
    void show(Do what) override;

private:
    std::vector<ShapeSum> puzzles;
    bool asksForShapes() const { return state().choices && asked().asksForShape; }
    void layOut();
    void showHelp(Object& help, const std::string& text);
    void dealPairs();
    void placeNib();
    void resized(Vec) { placeNib(); }
    Ref<Object> clues, helps;
    Ref<ExpressionRow> row;
    std::vector<int> values;  // of x, y, and two that only distract
    int largest = 9;          // of them, but for tens
};
