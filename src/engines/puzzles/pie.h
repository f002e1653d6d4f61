// Cuts the picture of a disc into equal slices, each a picture of the same size: laid on top of each other they show
// the whole disc. The first slice begins on the right, the next ones follow counter-clockwise.
#pragma once
#include <memory>
#include <vector>

#include "platform/draw/picture.h"

struct PieSlice {
    float from, to;  // degrees
    std::shared_ptr<const Picture> picture;
};
std::vector<PieSlice> cutPie(const Picture& disc, int slices, float radius);
