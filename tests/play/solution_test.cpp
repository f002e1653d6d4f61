/*
 * Turns small solved worksheets into captions and compares the wording. A row is given as boxes,
 * and captionsOf keeps the caption of each step that solutionSteps makes of the rows. The first
 * row is told whole, while a later row that works something out is told as that part beside its
 * outcome. The last test looks at the boxes of a step instead.
 */
#include "play/steps/lesson.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {
using Box = StepBox;
const Box a{"A", Box::Given}, equals{"=", Box::Given}, times{"×", Box::Sign}, plus{"+", Box::Sign};
const Box left{"(", Box::Given}, right{")", Box::Given};

std::vector<std::string> captionsOf(const std::vector<StepRow>& rows) {
    std::vector<std::string> captions;
    for (const SolutionStep& step : solutionSteps(rows)) captions.push_back(step.caption);
    return captions;
}
}  // namespace

TEST(Solution, SaysWhatIsWorkedOutInEachRow) {
    Box half{"2", Box::Typed, Box::Below}, squared{"2", Box::Typed, Box::Power};
    // Putting numbers in for letters works nothing out, so the second row is told whole again.
    EXPECT_THAT(
        captionsOf(
            {{{a, equals, {"l"}, times, {"w"}}}, {{a, equals, {"5"}, times, {"30"}}}, {{a, equals, {"150"}, {"cm²"}}}}),
        ElementsAre("A = l × w", "A = 5 × 30", "5 × 30 = 150 cm²"));
    EXPECT_THAT(captionsOf({{{a, equals, left, {"5"}, plus, {"3"}, right, times, {"4"}}},
                            {{a, equals, {"8"}, times, {"4"}}},
                            {{a, equals, {"32"}}}}),
                ElementsAre("A = (5 + 3) × 4", "5 + 3 = 8", "8 × 4 = 32"));
    // Boxes above and below read as 6/2, and the power box as ².
    EXPECT_THAT(captionsOf({{{a, equals, {"6", Box::Typed, Box::Above}, half, times, {"3"}, squared}},
                            {{a, equals, {"6", Box::Typed, Box::Above}, half, times, {"9"}}}}),
                ElementsAre("A = 6/2 × 3²", "3² = 9"));
    EXPECT_THAT(captionsOf({{{a, equals, {"2"}, left, {"5"}, plus, {"3"}, right}}, {{a, equals, {"2"}, times, {"8"}}}}),
                ElementsAre("A = 2(5 + 3)", "5 + 3 = 8"));
    // The unit stands in both rows here, so it isn't part of what was worked out.
    EXPECT_THAT(captionsOf({{{a, equals, {"1"}, times, {"100"}, times, {"1"}, {"cm²"}}},
                            {{a, equals, {"100"}, times, {"1"}, {"cm²"}}},
                            {{a, equals, {"100"}, {"cm²"}}}}),
                ElementsAre("A = 1 × 100 × 1 cm²", "1 × 100 = 100", "100 × 1 = 100"));
}

TEST(Solution, TheSecondOfTwoShapesBeginsAnew) {
    Box second{"A2", Box::Given};
    // The 1 and 2 after the boxes set the rows apart as two shapes.
    auto steps = solutionSteps({{{a, equals, {"25"}}, 1}, {{second, equals, {"b"}, times, {"h"}}, 2}});
    EXPECT_TRUE(steps[1].from.empty());
    // These are the boxes of A2 = b × h.
    EXPECT_EQ(steps[1].to.size(), 5u);
}
