// The answer about a line or an angle, and how its degrees are read.
#include "boards/line_answers.h"
#include "games/geometry/help_screens.h"
#include "games/geometry/line_game.h"
#include "locale/locale.h"
#include "platform/data/number.h"
#include "play/tutorial/film_of.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"

namespace {
std::string degrees(float value) { return general(value) + "°"; }

// The protractor's 0 lies on the left, where the arms are turned from: each points at its own degrees.
std::string howToRead(const LineQuestion& angle) {
    const std::string name = angle.name ? "\n" + Languages::text(textOf(*angle.name)) : "";
    if (angle.name == LineName::Straight) return "180°" + name;
    // Given a list, minmax returns values, not references, so the bindings outlive the
    // temporaries.
    const auto [smaller, larger] = std::minmax({std::abs(angle.firstArm), std::abs(angle.secondArm)});
    const std::string read = degrees(larger - smaller);
    std::string lines = smaller == 0 ? read : degrees(larger) + " − " + degrees(smaller) + " = " + read;
    if (angle.name == LineName::Acute) lines += (smaller == 0 ? "" : "\n" + read) + " < 90°";
    // Assigned, not appended: the reading stands inside the inequality. Arms at -20 and -140 give
    // "140° − 20° = 120°" and below it "90° < 120° < 180°".
    if (angle.name == LineName::Obtuse) lines = (smaller == 0 ? "" : lines + "\n") + "90° < " + read + " < 180°";
    return lines + name;
}
}  // namespace

class LineTutorial : public FilmOf<LineGame> {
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
    // Fills the whole page at once and returns an empty list of steps.
    std::vector<TutorialStep> build() override {
        const LineQuestion& question = game().asked();
        picture->showLine(question, question.isAngle() ? LineView::Explained : LineView::Question);
        const bool hasLetters = faceOf(question.task) == AnswerFace::Letters;
        letters->setActive(hasLetters);
        if (hasLetters) {
            // The name is read without a check, so a question answered by letters must have one.
            letters->get<Text>()->set(lettersOf(question, *question.name));
            letters->find("Symbol")->get<Drawing>()->setShape(symbolOf(*question.name));
        }
        explanation->set(question.isAngle() ? howToRead(question) : Languages::text(question.answer()));
        names->setActive(!namesFor(question.task).empty());
        names->find("Label")->get<Text>()->setId(captionOf(Games::way()));
        return {};
    }

private:
    Sequence onNames(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        Object* all = openLineHelp(game().asked().task);
        // Entries of the help are found by the text id of their name. Without a name the list
        // opens with nothing marked.
        if (const auto name = game().asked().name)
            all->findDeep(textOf(*name))->get<Image>()->setColour(colours::chosen);
    }
    Ref<GeometryPicture> picture;
    Ref<Text> explanation;
    Ref<Object> letters;  // of a line, with its sign above
    Ref<Object> names;    // leads to all lines, or all angles
};
static Registered<LineTutorial> registered;
