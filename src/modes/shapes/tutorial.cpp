/*
 * Fills the explaining page from the question that the running game is asking. Both pages are
 * complete once build is through, so they return no steps and have no scenes to set.
 */
#include "modes/shapes/tutorial.h"

#include "modes/shapes/shape_box_mode.h"
#include "modes/shapes/shape_grid.h"

namespace {
Registered<ShapeTutorial> sums;
Registered<ShapeBoxTutorial> boxes;

// Throws std::bad_cast if the live mode isn't one with shapes.
ShapeMode& game() { return dynamic_cast<ShapeMode&>(*GameMode::live()); }
}  // namespace

void ShapeTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("parts", parts);
}

std::vector<TutorialStep> ShapeTutorial::build() {
    auto solution = game().solution();
    // The page needs at least as many parts as the solution has lines.
    for (size_t i = 0; i < solution.size(); ++i) game().draw(*parts->children()[i], solution[i]);
    return {};
}

void ShapeBoxTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("puzzle", puzzle);
    f("result", result);
}

std::vector<TutorialStep> ShapeBoxTutorial::build() {
    const ShapeImagePuzzle& asked = game().asked().shapeImagePuzzle;
    showPuzzle(*puzzle, asked);
    result->show(asked.result);
    return {};
}
