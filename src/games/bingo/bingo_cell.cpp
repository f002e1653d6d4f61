/*
 * Shows one bingo card and its movements. write gives it the number and the square, which the game
 * reads back from a pressed card to ask the board about it; turnToStar later swaps its look for
 * good.
 */
#include "games/bingo/bingo_cell.h"

#include "platform/show/text.h"
#include "shell/colours.h"

namespace {
Registered<BingoCell> registered;
constexpr Colour starred{0xFF, 0xEB, 0xB0};
}  // namespace

void BingoCell::fields(Fields& f) {
    f("star", star);
    f("face", face);
    f("number", number);
    f.state("value", value);
    f.state("square", square);
}

void BingoCell::write(int value, int square) {
    this->value = value;
    this->square = square;
    number->set(std::to_string(value));
}

void BingoCell::enter(float delay) {
    object->setScale(0);
    scaleTo(object, 1, 0.4f).ease(Ease::OutBack).delay(delay);
}

// It turns round, and the star is on its other side.
void BingoCell::turnToStar() {
    // The card narrows to no width, showStar changes it at that moment, and the second tween waits
    // the same 0.12 seconds before it opens again.
    scaleTo(object, {0, 1.1f}, 0.12f).ease(Ease::InQuad).then(this, &BingoCell::showStar);
    scaleTo(object, 1, 0.35f).ease(Ease::OutBack).delay(0.12f);
}

void BingoCell::showStar() {
    face->setColour(starred);
    star->setActive(true);
    // This shrinks the current size, so it must run once per card.
    number->setSize(number->style().size * 0.6f);
}

void BingoCell::shake() { shakePosition(object, {10, 3}, 0.5f); }

void BingoCell::cheer() { punchScale(object, {0.25f, 0.25f}, 0.5f, 5, 0.5f); }

void BingoCell::light() {
    colourTo(face, colours::chosen, 0.3f);
    scaleTo(object, 1.12f, 0.35f).swings(2);
}
