// Boxes of coloured shapes are put together, or taken from each other. Which box comes out?
#pragma once
#include "engines/puzzles/shape_boxes.h"
#include "games/shapes/shape_game.h"

class ShapeBoxGame : public ShapeGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    std::string tutorialScreen() const override { return "ShapeBoxTutorial"; }
    void showSolved(Object& page) const override;

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;

private:
    const ShapeBoxPuzzle& puzzle() const { return puzzles.at(state().question); }
    void shareRoom();
    void resized(Vec) { shareRoom(); }
    Ref<Object> panel, content;
    std::vector<ShapeBoxPuzzle> puzzles;
};
