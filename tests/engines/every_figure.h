// Goes through all figures that a question can show, each with many different values.
#pragma once
#include <gtest/gtest.h>

#include "engines/geometry/geometry_maker.h"
#include "platform/data/random.h"

// Calls look with a figure that already has its values and its solution, for areas and perimeters
// and for one or two shapes.
template <class Look>
void forEveryFigure(int times, Look look) {
    for (bool isPerimeter : {false, true})
        for (int shapes : {1, 2})
            for (const Figure& layout : GeometryMaker::possibleFigures(isPerimeter, shapes))
                for (int seed = 0; seed < times; ++seed) {
                    // The generator is shared, so it is set anew for each figure. The seed in the
                    // trace is then enough to build the same figure again.
                    chance() = Random(static_cast<std::uint64_t>(seed));
                    // Works on a copy, because each seed has to start from the bare layout.
                    Figure shape = layout;
                    shape.isPerimeter = isPerimeter;
                    shape.unit = shape.isPerimeter ? "m" : "m²";
                    GeometryMaker::makeFigure(shape);
                    GeometryMaker::solve(shape);
                    SCOPED_TRACE(testing::Message()
                                 << (isPerimeter ? "perimeter of " : "area of ") << static_cast<int>(shape.firstShape)
                                 << " and " << static_cast<int>(shape.secondShape) << " at its side "
                                 << static_cast<int>(shape.firstSide) << ", seed " << seed);
                    look(shape);
                    // Stops at the first failure, even one from earlier in the same test, so one
                    // fault isn't reported for hundreds of figures.
                    if (testing::Test::HasFailure()) return;
                }
}
