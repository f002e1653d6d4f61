/*
 * Builds one fixed question for a way and level and draws it into the given picture. The way's
 * kind is first tried as a figure, and if it is none, as a line or angle. Nothing here draws lots,
 * and the result tells the caller on which side of the label the picture belongs.
 */
#include "games/geometry/samples.h"

#include <algorithm>

#include "boards/line_answers.h"
#include "engines/geometry/geometry_maker.h"
#include "games/geometry/figure_game.h"
#include "games/geometry/line_game.h"
#include "store/ways.h"

namespace {
LineQuestion sampleLine(LineTask task) {
    LineQuestion sample{.task = task, .letters = "AB"};
    if (task == LineTask::NamePair) sample.name = LineName::Parallel;
    if (task == LineTask::NameAngle) sample.name = LineName::Acute;
    // Relies on the order of the enum: the tasks before NamePair are those about a single line.
    if (task < LineTask::NamePair) sample.name = LineName::Ray;
    if (sample.isAngle()) sample.secondArm = -60;
    return sample;
}

Figure sampleFigure(bool isPerimeter, int level) {
    const auto second = level == 1 ? FigureShape::None : FigureShape::Triangle;
    const auto figures = GeometryMaker::possibleFigures(isPerimeter, level);
    // Takes the first match, not a random one. The list must hold a rectangle with this second
    // shape, as the result is used unchecked.
    Figure sample = *std::ranges::find_if(figures, [&](const Figure& figure) {
        return figure.firstShape == FigureShape::Rectangle && figure.secondShape == second;
    });
    sample.isPerimeter = isPerimeter;
    GeometryMaker::layOut(sample);
    sample.heightLine.clear(), sample.borderLine.clear();  // they would want values
    return sample;
}
}  // namespace

bool showSample(GeometryPicture& picture, const Way& way, int level) {
    if (const auto kind = enumNamed<FigureKind>(way.kind)) {
        picture.showFigure(sampleFigure(*kind == FigureKind::Perimeter, level));
        return false;
    }
    const LineQuestion sample = sampleLine(*lineTask(enumNamed<LineKind>(way.kind) == LineKind::Angles, level));
    const bool isAnswer = faceOf(sample.task) == AnswerFace::Angle;
    picture.showLine(sample, isAnswer ? LineView::RightAnswer : LineView::Question);
    // A right angle drawn as the answer gives false, like the figures above.
    return !isAnswer;
}
