#include <gtest/gtest.h>

#include "engines/every_figure.h"
#include "engines/geometry/drawing.h"
#include "questions/forms/forms.h"

namespace {
std::optional<GeometryQuestion> read(const std::string& button, const std::string& stored) {
    return FigureForm::read({.button = button, .equation = stored});
}
}  // namespace

TEST(FigureForm, BringsBackTheSameQuestion) {
    forEveryFigure(5, [](const GeometryQuestion& question) {
        const std::string stored = FigureForm::write(question);
        const auto again = read(question.figure->isPerimeter ? "txt_FindPerimeter" : "txt_FindArea", stored);
        ASSERT_TRUE(again);
        EXPECT_EQ(FigureForm::write(*again), stored);
        ASSERT_EQ(again->figure->steps.size(), question.figure->steps.size());
        for (size_t i = 0; i < again->figure->steps.size(); ++i)
            EXPECT_EQ(again->figure->steps[i].after, question.figure->steps[i].after);
    });
    for (const char* stored : {"1@txt_Ray@35@0@txt_Ray@1@PQ", "3@txt_Parallel@35@0@txt_Parallel@1@AB"})
        EXPECT_EQ(FigureForm::write(*read("txt_IdentifyLines", stored)), stored);
    for (const char* stored : {"1@txt_Acute@0@-45@txt_Acute@1@PQ", "3@@0@-90@90@1@AB"})
        EXPECT_EQ(FigureForm::write(*read("txt_IdentifyAngles", stored)), stored);
}

TEST(FigureForm, DrawsNothingOfWhatIsDamaged) {
    for (auto [button, stored] : std::vector<std::pair<const char*, const char*>>{
             {"txt_IdentifyLines", ""},
             {"txt_IdentifyLines", "1@txt_Ray@35"},
             {"txt_IdentifyLines", "1@txt_Ray@x@0@txt_Ray@1@PQ"},
             {"txt_IdentifyLines", "4@txt_Ray@35@0@txt_Ray@1@PQ"},
             {"txt_IdentifyLines", "1@txt_Spiral@35@0@txt_Ray@1@PQ"},
             {"txt_IdentifyAngles", "7@@0@-90@90@1@AB"},
             {"txt_FindArea", ""},
             {"txt_FindArea", "64_1_0_0"},
             {"txt_FindArea", "64_99_0_0_0_0_0_1_8_1_8_0_0_0_0_0_0_0_0_cm²"},
             {"txt_FindArea", "64_1_0_0_0_0_0_1_8_1_8_0_0_0_0_0_0_0_0_cm²"},          // too few values
             {"txt_FindArea", "64_1_3_0_0_0_0_1_8,8,8,8,8_1_8_0_0_0_0_0_0_0_0_cm²"},  // joined nowhere
         }) {
        const auto question = read(button, stored);
        EXPECT_TRUE(!question || drawGeometry(*question, GeometryView::Question, {.room = {155, 110}}).isEmpty())
            << stored;
    }
}

TEST(FigureForm, KeepsAWrongAngleAsItWasDrawn) {
    const auto question = read("txt_IdentifyAngles", "4@@0@-45@45@1@PQ");
    const GeometryQuestion wrong = FigureForm::readAngle("60@-35@-95@1", *question);
    EXPECT_EQ(wrong.answer(), "60");
    EXPECT_EQ(FigureForm::writeAngle(wrong), "60@-35@-95@1");
}
