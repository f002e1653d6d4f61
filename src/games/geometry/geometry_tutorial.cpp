// Explains what is on the board: the area or the perimeter of a figure row by row, with a look at each side; of a line
// or an angle the answer, and how its degrees are read.
#include "games/geometry/formula.h"
#include "games/geometry/geometry_game.h"
#include "games/geometry/geometry_round.h"
#include "games/geometry/help_screens.h"
#include "locale/locale.h"
#include "platform/data/number.h"
#include "play/steps/tutorial.h"
#include "shell/gate.h"

namespace {
std::string degrees(float value) { return general(value) + "°"; }

// On a protractor that lies upright one takes the smaller reading from the larger one.
std::string howToRead(const GeometryQuestion& angle) {
    float first = angle.firstArm, second = angle.secondArm;
    bool isAbove = first >= 0 && second >= 0;
    float larger = isAbove ? 180 - first : std::abs(second), smaller = isAbove ? 180 - second : std::abs(first);
    std::string read = degrees(std::abs(larger - smaller));
    std::string lines = smaller == 0 ? "" : degrees(larger) + " − " + degrees(smaller) + " = " + read + "\n";
    if (angle.difficultyDigit != "1") return lines.empty() ? read : lines;
    std::string name = Languages::text(angle.answerText);
    lines += read + " = " + name;
    if (angle.answerText == "txt_Acute") lines += "\n0° – 89° = " + name;
    if (angle.answerText == "txt_Obtuse") lines += "\n91° – 179° = " + name;
    return lines;
}
}  // namespace

class GeometryTutorial : public SolutionTutorial {
public:
    void fields(Fields& f) override {
        SolutionTutorial::fields(f);
        f("figure", figure);
        f("solvedFigure", solvedFigure);
        f("explanation", explanation);
        f("names", names);
        f("onNames", &GeometryTutorial::onNames);
    }

protected:
    std::vector<StepRow> solution() override { return formulaRows(*question().figure); }
    void lookAt(const StepRow& row, const StepBox* box) override {
        figure->light(litPart(*question().figure, row.part, box ? box->side : 0));
    }
    std::vector<TutorialStep> build() override {
        bool isFigure = question().figure != nullptr;
        names->setActive(!isFigure && hasBasicGeometryHelp(question()));
        explanation->object->setActive(!isFigure);
        if (isFigure) {
            for (const auto& each : {figure, solvedFigure}) each->showFigure(question(), FigureValues::Asked);
            return SolutionTutorial::build();
        }
        bool isAngle = question().subModeName == "txt_IdentifyAngles";
        bool isDrawn = faceOf(question()) == AnswerFace::Protractor || faceOf(question()) == AnswerFace::Angle;
        solvedFigure->show(isDrawn ? drawnAngle(question(), question().answerText) : question());
        if (isAngle) solvedFigure->setProtractor(0);
        explanation->set(isAngle ? howToRead(question()) : Languages::text(question().answerText));
        return {};
    }

private:
    Sequence onNames(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        openBasicGeometryHelp(question());
    }
    const GeometryQuestion& question() const { return dynamic_cast<GeometryGame&>(*Game::live()).asked(); }
    Ref<GeometryPicture> figure, solvedFigure;
    Ref<Text> explanation;
    Ref<Object> names;  // leads to all lines, or all angles, with their names
};
static Registered<GeometryTutorial> registered;
