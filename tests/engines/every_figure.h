// Goes through all figures that a question can show, each with many different values.
#pragma once
#include <gtest/gtest.h>

#include "engines/geometry/geometry_maker.h"
#include "platform/data/random.h"

template <class Look>
void forEveryFigure(int times, Look look) {
    for (const char* mode : {"txt_FindArea", "txt_FindPerimeter"})
        for (int shapes : {1, 2})
            for (const Figure& layout : GeometryMaker::possibleFigures(mode, shapes))
                for (int seed = 0; seed < times; ++seed) {
                    chance() = Random(static_cast<std::uint64_t>(seed));
                    GeometryQuestion question;
                    question.kind = mode;
                    question.figure = std::make_shared<Figure>(layout);
                    Figure& shape = *question.figure;
                    shape.askedAs = mode;
                    shape.unit = shape.isPerimeter() ? "m" : "m²";
                    GeometryMaker::makeFigure(shape);
                    question.answerText = GeometryMaker::solve(shape);
                    SCOPED_TRACE(GeometryMaker::storedQuestion(question));
                    look(question);
                    if (testing::Test::HasFailure()) return;
                }
}
