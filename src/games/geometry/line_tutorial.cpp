// The answer about a line or an angle, and how its degrees are read.
#include "games/geometry/geometry_game.h"
#include "games/geometry/geometry_round.h"
#include "games/geometry/help_screens.h"
#include "locale/locale.h"
#include "platform/data/number.h"
#include "play/tutorial/tutorial.h"
#include "shell/gate.h"

namespace {
std::string degrees(float value) { return general(value) + "°"; }

// The protractor's 0 lies on the left, where the arms are turned from: each points at its own degrees.
std::string howToRead(const GeometryQuestion& angle) {
    const std::string name = Languages::text(angle.answerText);
    if (angle.answerText == "txt_Straight") return "180° = " + name;
    const auto [smaller, larger] = std::minmax({std::abs(angle.firstArm), std::abs(angle.secondArm)});
    const std::string read = degrees(larger - smaller);
    std::string lines = smaller == 0 ? read : degrees(larger) + " − " + degrees(smaller) + " = " + read;
    if (angle.difficultyDigit != "1") return lines;
    lines = smaller == 0 ? "" : lines + "\n";
    lines += read + " = " + name;
    if (angle.answerText == "txt_Acute") lines += "\n0°–89° = " + name;
    if (angle.answerText == "txt_Obtuse") lines += "\n91°–179° = " + name;
    return lines;
}
}  // namespace

class LineTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("picture", picture);
        f("explanation", explanation);
        f("letters", letters);
        f("names", names);
        f("onNames", &LineTutorial::onNames);
    }

protected:
    std::vector<TutorialStep> build() override {
        const GeometryQuestion& question = asked();
        const bool isAngle = question.kind == "txt_IdentifyAngles";
        GeometryQuestion shown = question;
        if (isAngle && question.answerText != "txt_Straight") shown.difficultyDigit = "2";  // on a protractor
        picture->show(shown, isAngle ? GeometryView::Explained : GeometryView::Question);
        const bool hasLetters = faceOf(question) == AnswerFace::Letters;
        letters->setActive(hasLetters);
        letters->get<Text>()->set(hasLetters ? lettersOf(question, question.answerText) : "");
        letters->find("Symbol")->get<Drawing>()->setShape(symbolOf(question.answerText));
        explanation->set(isAngle ? howToRead(question) : Languages::text(question.answerText));
        names->setActive(hasBasicGeometryHelp(question));
        names->find("Label")->get<Text>()->setId(question.kind);
        return {};
    }

private:
    Sequence onNames(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        openBasicGeometryHelp(asked());
    }
    static const GeometryQuestion& asked() { return dynamic_cast<GeometryGame&>(*Game::live()).asked(); }
    Ref<GeometryPicture> picture;
    Ref<Text> explanation;
    Ref<Object> letters;  // of a line, with its sign above
    Ref<Object> names;    // leads to all lines, or all angles
};
static Registered<LineTutorial> registered;
