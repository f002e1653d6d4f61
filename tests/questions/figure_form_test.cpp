/*
 * Checks that figures and angles survive being stored as text, and that damaged text is refused
 * rather than read as something else. Figures are written, read and written again. A child's wrong
 * angle is read together with the question it belongs to, because its own text holds only the
 * angle.
 */
#include <gtest/gtest.h>

#include "engines/every_figure.h"
#include "questions/forms/figure.h"
#include "questions/forms/forms.h"
#include "questions/forms/line.h"

TEST(FigureForm, BringsBackTheSameFigure) {
    forEveryFigure(5, [](const Figure& shape) {
        const std::string stored = FigureForm::write(shape);
        const auto again =
            FigureForm::read({.button = shape.isPerimeter ? "txt_FindPerimeter" : "txt_FindArea", .equation = stored});
        // Leaves only the lambda, so the figures after this one are still checked; without it the
        // lines below would use an empty optional.
        ASSERT_TRUE(again);
        EXPECT_EQ(FigureForm::write(*again), stored);
        ASSERT_EQ(again->steps.size(), shape.steps.size());
        for (size_t i = 0; i < again->steps.size(); ++i) EXPECT_EQ(again->steps[i].after, shape.steps[i].after);
    });
}

TEST(FigureForm, ReadsNothingOfWhatIsDamaged) {
    // The -4294967296 among the angles is -2^32: cut to 32 bits it would become 0 and pass for a
    // usable direction.
    for (auto [button, stored] : std::vector<std::pair<const char*, const char*>>{
             {"txt_IdentifyLines", ""},
             {"txt_IdentifyLines", "1@txt_Ray@35"},
             {"txt_IdentifyLines", "1@txt_Ray@x@0@txt_Ray@1@PQ"},
             {"txt_IdentifyLines", "4@txt_Ray@35@0@txt_Ray@1@PQ"},
             {"txt_IdentifyLines", "1@txt_Spiral@35@0@txt_Ray@1@PQ"},
             {"txt_IdentifyLines", "3@txt_Ray@35@0@txt_Ray@1@PQ"},  // no pair
             {"txt_IdentifyAngles", "7@@0@-90@90@1@AB"},
             {"txt_IdentifyAngles", "3@@0@-4294967296@90@1@AB"},
             {"txt_FindArea", ""},
             {"txt_FindArea", "64_1_0_0"},
             {"txt_FindArea", "64_99_0_0_0_0_0_1_8_1_8_0_0_0_0_0_0_0_0_cm²"},
             {"txt_FindArea", "64_1_0_0_0_0_0_1_8_1_8_0_0_0_0_0_0_0_0_cm²"},          // too few values
             {"txt_FindArea", "64_1_3_0_0_0_0_1_8,8,8,8,8_1_8_0_0_0_0_0_0_0_0_cm²"},  // joined nowhere
         }) {
        const Answer answer{.topic = "Geometry", .button = button, .equation = stored};
        EXPECT_FALSE(isReadable(answer)) << stored;
    }
}

TEST(LineForm, KeepsAWrongAngleAsItWasDrawn) {
    const auto question = LineForm::read({.button = "txt_IdentifyAngles", .equation = "4@@0@-45@45@1@PQ"});
    const LineQuestion wrong = LineForm::readAngle("60@-35@-95@1", *question);
    EXPECT_EQ(wrong.answer(), "60");
    EXPECT_EQ(LineForm::writeAngle(wrong), "60@-35@-95@1");
    // The direction is out of range, so the child's 60 is dropped with it and the question's own
    // 45 remains.
    EXPECT_EQ(LineForm::readAngle("60@-35@-4294967296@1", *question).answer(), "45");  // damaged
}
