/*
 * Moves a row of pieces to the left and starts over after one piece's length, which goes unnoticed
 * if the pieces look alike. The first piece's width counts for all.
 */
#include "games/race/loop_background.h"

#include <cmath>

static Registered<LoopBackground> registered;

void LoopBackground::fields(Fields& f) {
    f.may("share", share);
    f.may("drift", drift);
}

void LoopBackground::roll(float distance) {
    const auto& pieces = object->children();
    if (pieces.empty()) return;
    float length = pieces[0]->size().x - 1;  // they overlap, so that no gap shows
    gone = std::fmod(gone + distance, length);
    for (size_t i = 0; i < pieces.size(); ++i)
        pieces[i]->setAnchoredPosition({static_cast<float>(i) * length - gone, pieces[i]->anchoredPosition().y});
}
