// Three equations with three shapes. The child finds what each is worth, one after the other.
#pragma once
#include "games/shapes/shape_game.h"
#include "games/shapes/worked.h"

class ShapeSystemGame : public ShapeGame {
public:
    void fields(Fields& f) override;
    Outcome outcome() const override;
    std::string tutorialScreen() const override { return "ShapeSystemTutorial"; }
    std::vector<std::string> solution() const override { return workedSystem(asked()); }

    // The reference points into puzzles, so it is good only until generate clears them for another
    // round.
    const ShapeSystem& asked() const { return puzzles.at(state().question); }

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    bool lastBlank() const override { return state().blank == 2; }
    void show(Do what) override;
    // Just the box of the current blank, so the two others aren't handed out.
    std::vector<Ref<Object>> boxes() const override { return {boxOf(state().blank)}; }
    void write(const std::string& answer) override;

private:
    std::vector<ShapeSystem> puzzles;
    Ref<Object> boxOf(int shape) const;
    // The answers need three children with an ExpressionRow each, in the order x, y, z: boxOf
    // picks them by index.
    Ref<Object> equations, answers;
};
