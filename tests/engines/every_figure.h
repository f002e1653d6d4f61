// Goes through all figures that a question can show, each with many different values.
#pragma once
#include <gtest/gtest.h>

#include "engines/geometry/geometry_helper.h"
#include "platform/data/random.h"

template <class Look>
void forEveryFigure(int times, Look look) {
    for (const char* mode : {"txt_FindArea", "txt_FindPerimeter"})
        for (int shapes : {1, 2})
            for (const ShapeDraw& layout : GeometryHelper::GetShapeDrawPossibilities(mode, shapes))
                for (int seed = 0; seed < times; ++seed) {
                    chance() = Random(static_cast<std::uint64_t>(seed));
                    GeometryEquationDetail question;
                    question.subModeName = mode;
                    question.thisShape = std::make_shared<ShapeDraw>(layout);
                    ShapeDraw& shape = *question.thisShape;
                    shape.useAsMode = mode;
                    shape.mUnit = shape.isPerimeter() ? "m" : "m²";
                    GeometryHelper::GenerateShapeData(shape);
                    question.AnsStr = GeometryHelper::solve(shape);
                    SCOPED_TRACE(GeometryHelper::storedQuestion(question));
                    look(question);
                    if (testing::Test::HasFailure()) return;
                }
}
