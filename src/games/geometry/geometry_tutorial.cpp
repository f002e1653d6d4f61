// Explains what is on the board: the area or the perimeter of a figure row by row, with a look at each side; of a line
// or an angle the answer, and how its degrees are read.
#include "games/geometry/formula.h"
#include "games/geometry/geometry_game.h"
#include "games/geometry/geometry_round.h"
#include "games/geometry/help_screens.h"
#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "play/steps/tutorial.h"
#include "shell/gate.h"

namespace {
std::string degrees(float value) { return general(value) + "°"; }

// The protractor's 0 lies on the left, where the arms are turned from: each points at its own degrees.
std::string howToRead(const GeometryQuestion& angle) {
    // The difference of the two arms is the size only while both lie on the same side of 0, as
    // drawnAngle places them. Arms at -30 and -75 read "75° − 30° = 45°"; with one arm at 0 there
    // is nothing to subtract and "45°" is enough.
    const std::string name = Languages::text(angle.answerText);
    if (angle.answerText == "txt_Straight") return "180° = " + name;
    const auto [smaller, larger] = std::minmax({std::abs(angle.firstArm), std::abs(angle.secondArm)});
    const std::string read = degrees(larger - smaller);
    std::string lines = smaller == 0 ? read : degrees(larger) + " − " + degrees(smaller) + " = " + read;
    if (angle.difficultyDigit != "1") return lines;
    // Level 1 adds the name in a line of its own, "45° = " and the word. With an arm at 0 the
    // first line is dropped, or 45° would stand there twice.
    lines = smaller == 0 ? "" : lines + "\n";
    lines += read + " = " + name;
    if (angle.answerText == "txt_Acute") lines += "\n0° – 89° = " + name;
    if (angle.answerText == "txt_Obtuse") lines += "\n91° – 179° = " + name;
    return lines;
}
}  // namespace

// The letters of a shape's formula, each with the places in the figure where its value may stand.
std::vector<std::pair<std::string, std::vector<std::string>>> lettersOf(const Figure& shape, int part) {
    using enum FigureShape;
    auto type = part == 2 ? shape.Shape_2 : shape.Shape_1;
    if (type == Circle) return {{"r", {"R"}}};
    if (type == Rhombus) return {{"d1", {"D1"}}, {"d2", {"D2"}}};
    // Places come as up to three groups divided by "#", with commas inside a group. The resize
    // makes sure that all three can be indexed, and an empty group gives no letter.
    auto groups = split(part == 2 ? shape.Places_2 : shape.Places_1, "#");
    groups.resize(3);
    // The order is that of the formula, and findPlaces depends on it. A square has its "a" twice,
    // so that both factors of a × a find a place of their own.
    std::vector<std::string> names = type == Square      ? std::vector<std::string>{"a", "", "a"}
                                     : type == Rectangle ? std::vector<std::string>{"l", "", "w"}
                                     : type == Trapezoid ? std::vector<std::string>{"a", "b", "h"}
                                                         : std::vector<std::string>{"b", "", "h"};
    std::vector<std::pair<std::string, std::vector<std::string>>> letters;
    for (size_t i = 0; i < 3; ++i)
        if (!names[i].empty() && !groups[i].empty()) letters.push_back({names[i], split(groups[i], ",")});
    return letters;
}

// Tells the solution of a figure row by row, or shows the answer to a line or an angle at once.
// build fills rows, and for areas places, before the base class builds its steps; sourceOf, lookAt
// and closePart then answer from these two for a given row and box.
class GeometryTutorial : public SolutionTutorial {
public:
    void fields(Fields& f) override {
        SolutionTutorial::fields(f);
        f("figure", figure);
        f("solvedFigure", solvedFigure);
        f("explanation", explanation);
        f("letters", letters);
        f("names", names);
        f("onNames", &GeometryTutorial::onNames);
    }

protected:
    std::vector<StepRow> solution() override { return formulaRows(*question().figure); }
    Spot sourceOf(int row, int box) override {
        // A numbered side belongs to a perimeter and is found by its edge, for which litPart
        // ignores the part. Other boxes are looked up in places, and one that is not there gets an
        // empty Spot.
        const int side = rows[static_cast<size_t>(row)].boxes[static_cast<size_t>(box)].side;
        if (side > 0) return figure->beside(litPart(*question().figure, 0, side));
        auto place = places.find({row, box});
        return place == places.end() ? Spot{} : figure->spot(place->second);
    }
    void lookAt(int row, int box) override {
        const StepRow& now = rows[static_cast<size_t>(row)];
        // box may lie past the end of the row; then no side is meant and the whole part is lit.
        const int side = box < std::ssize(now.boxes) ? now.boxes[static_cast<size_t>(box)].side : 0;
        figure->light(litPart(*question().figure, now.part, side));
        figure->nameShapes(shapeNames(row));
    }
    void closePart(TutorialStep& told, int row) override {
        int part = rows[static_cast<size_t>(row)].part;
        // Only the last row of a part has its finished area in box 2, which is then brought to
        // "A1" or "A2" in the figure.
        if (!hasTwoAreas() || part < 1 || row != lastOf(part)) return;
        const std::string& result = rows[static_cast<size_t>(row)].boxes[2].text;
        told.bring(result, board->spot(row, 2), figure->spot("A" + std::to_string(part)));
    }
    std::vector<TutorialStep> build() override {
        bool isFigure = question().figure != nullptr;
        names->setActive(!isFigure && hasBasicGeometryHelp(question()));
        explanation->object->setActive(!isFigure);
        if (isFigure) {
            for (const auto& each : {figure, solvedFigure}) each->showFigure(question(), FigureValues::Worked);
            // Needed before findPlaces and shapeNames, which both read rows. A perimeter needs no
            // places, as its boxes carry the numbers of their sides.
            rows = solution();
            if (!question().figure->isPerimeter()) findPlaces();
            // The number of rows is greater than any row's index, so both areas count as known and
            // the solved figure shows their values.
            solvedFigure->nameShapes(shapeNames(static_cast<int>(rows.size())));
            return SolutionTutorial::build();
        }
        bool isAngle = question().subModeName == "txt_IdentifyAngles";
        bool isDrawn = faceOf(question()) == AnswerFace::Protractor || faceOf(question()) == AnswerFace::Angle;
        solvedFigure->show(isDrawn ? drawnAngle(question(), question().answerText) : question());
        if (isAngle && question().answerText != "txt_Straight") solvedFigure->setProtractor(0);
        const bool hasLetters = faceOf(question()) == AnswerFace::Letters;
        letters->setActive(hasLetters);
        if (hasLetters) {
            letters->get<Text>()->set(::lettersOf(question(), question().answerText));
            letters->find("Symbol")->get<Drawing>()->setShape(symbolOf(question().answerText));
        }
        explanation->set(isAngle ? howToRead(question()) : Languages::text(question().answerText));
        // Without a figure there are no steps to tell: the picture and the explanation are
        // complete by now.
        return {};
    }

private:
    Sequence onNames(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        openBasicGeometryHelp(question());
    }
    bool hasTwoAreas() const { return question().figure->shapeCount() == 2 && !question().figure->isPerimeter(); }
    int lastOf(int part) const {
        // Stays 0 if the part has no row, so it is asked only for parts that occur.
        int last = 0;
        for (size_t i = 0; i < rows.size(); ++i)
            if (rows[i].part == part) last = static_cast<int>(i);
        return last;
    }
    std::vector<std::pair<std::vector<Vec>, std::string>> shapeNames(int row) const {
        std::vector<std::pair<std::vector<Vec>, std::string>> names;
        for (int part = 1; part <= 2 && hasTwoAreas(); ++part) {
            std::string name = "A" + std::to_string(part);
            // The value joins the name from the row after the last one of its part: "A1" becomes
            // "A1 = 15".
            if (row > lastOf(part)) name += " = " + rows[static_cast<size_t>(lastOf(part))].boxes[2].text;
            names.push_back({litPart(*question().figure, part, 0), name});
        }
        return names;
    }

    // Each letter of a formula, and each number that takes its place, stands somewhere in the figure.
    void findPlaces() {
        const Figure& shape = *question().figure;
        std::map<std::string, std::string> letters;
        // A letter may have several places in the figure; the first that shows a value gets it.
        // build has shown the figure with its values before, and they are what valueAt looks up
        // here.
        for (int part = 1; part <= shape.shapeCount(); ++part)
            for (auto& [letter, all] : lettersOf(shape, part))
                for (const std::string& place : all)
                    if (!figure->valueAt(place).empty()) {
                        letters[place] = letter;
                        break;
                    }
        figure->showFigure(question(), FigureValues::Worked, letters);
        for (size_t r = 0; r < rows.size(); ++r) {
            int part = rows[r].part, box = -1;
            // The first row of a part has the letters and the second the numbers in their place;
            // later rows hold results that stand nowhere in the figure. If the rows have parts 1,
            // 1, 1, 2, 2, 2, 0, 0, the third and the sixth are passed over.
            bool isFirst = r == 0 || rows[r - 1].part != part,
                 isSecond = !isFirst && (r == 1 || rows[r - 2].part != part);
            if (!isFirst && !isSecond) continue;
            std::vector<std::pair<std::string, std::string>> known;  // a letter or value, and where it stands
            // The rows that add two areas point at the areas themselves, by name in the first row
            // and by result in the second. A single shape may have part 0, which the std::max
            // below turns into 1.
            if (part < 1 && hasTwoAreas())
                for (int each : {1, 2})
                    known.push_back(
                        {isFirst ? "A" + std::to_string(each) : rows[static_cast<size_t>(lastOf(each))].boxes[2].text,
                         "A" + std::to_string(each)});
            else
                for (auto& [letter, all] : lettersOf(shape, std::max(part, 1)))
                    for (const std::string& place : all)
                        if (!figure->valueAt(place).empty()) {
                            known.push_back({isFirst ? letter : figure->valueAt(place), place});
                            break;
                        }
            // known is used up from the front, so letters and boxes have to come in the same
            // order. In 5 × 5 the first 5 takes the first place and the second 5 the next one,
            // where a plain search would give both the same.
            for (const StepBox& each : rows[r].boxes) {
                ++box;
                // Skips the label and the "=". box is counted up before this, so it stays the
                // index in the row.
                if (box < 2 || known.empty()) continue;
                // "r²" is one box but stands for the place of "r".
                if (each.text != known[0].first && each.text != known[0].first + "²") continue;
                places[{static_cast<int>(r), box}] = known[0].second;
                known.erase(known.begin());
            }
        }
    }

    // The key is row and box, the value the name of a place in the figure.
    std::map<std::pair<int, int>, std::string> places;
    // The cast throws if the live game is no GeometryGame, so this tutorial can be opened from
    // those games only.
    const GeometryQuestion& question() const { return dynamic_cast<GeometryGame&>(*Game::live()).asked(); }
    Ref<GeometryPicture> figure, solvedFigure;
    Ref<Text> explanation;
    Ref<Object> letters;  // of a line, with its sign above
    Ref<Object> names;    // leads to all lines, or all angles, with their names
};
static Registered<GeometryTutorial> registered;
