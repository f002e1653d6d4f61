// Explains the area or the perimeter of a figure row by row, with a look at each side.
#include <set>

#include "games/geometry/figure_game.h"
#include "games/geometry/formula.h"
#include "games/geometry/lessons.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "play/steps/tutorial.h"
#include "play/tutorial/film_of.h"

// "P = 12 + 6 + … + 24": where the sum of all sides doesn't fit into a line of the list.
static std::string inShort(const std::string& sum) {
    constexpr int mostLetters = 36;
    const std::string plus = " + ";
    const auto terms = split(sum, plus);
    if (letterCount(sum) <= mostLetters) return sum;
    return terms[0] + plus + terms[1] + plus + "…" + plus + terms.back();
}

class FigureTutorial : public FilmOf<FigureGame, SolutionTutorial> {
public:
    void fields(Fields& f) override {
        SolutionTutorial::fields(f);
        f("figure", figure);
        f("solvedFigure", solvedFigure);
    }

protected:
    std::vector<StepRow> solution() override { return game().solution(); }
    Spot sourceOf(int row, int box) override {
        if (const std::string place = inFigure(row, box); !place.empty()) return figure->spot(place);
        const int pi = piOf(row);
        const bool isAbove = rows[row].boxes[box].place == StepBox::Above;
        return pi >= 0 && isAbove && isOfPi(row, box) ? board->spot(row - 1, pi) : Spot{};
    }
    void bring(TutorialStep& told, int row, int box, int upTo) override {
        const std::string place = inFigure(row, box), text = rows[row].boxes[box].text;
        const std::string letter = text.substr(0, text.find("²"));  // on its way r becomes r²
        if (place.empty())
            told.make(upTo, board->spots(row, {box, box + 1}));  // π is 22/7
        else
            told.bring(letter, figure->spot(place, letter), board->spot(row, box), upTo, letter == text ? "" : text);
    }
    void lookAt(int row, int box) override {
        const StepRow& now = rows[row];
        const int side = box < std::ssize(now.boxes) ? now.boxes[box].side : 0;
        if (hasTwoAreas()) figure->turnToLetters(static_cast<size_t>(std::max(now.part, 0)));
        figure->light(litPart(asked(), now.part, side));
        figure->nameShapes(shapeNames(asked(), rows, row));
        colourAreas(*board, rows, rowCount());
    }
    TutorialStep explain(const SolutionStep& step) override {
        TutorialStep told = SolutionTutorial::explain(step);
        if (step.row == 0) countSides(told);
        if (step.row == 0 || rows[step.row - 1].part != rows[step.row].part) multiplySides(told, step.row);
        if (piOf(step.row) >= 0) told.caption = "π = 22/7, r = " + figure->valueAt("R");
        told.caption = inShort(told.caption);
        return told;
    }
    void closePart(TutorialStep& told, int row) override {
        int part = rows[row].part;
        if (!hasTwoAreas() || part < 1 || row != lastRowOf(part, rows)) return;
        const std::string& result = rows[row].boxes[2].text;
        told.bring(result, board->spot(row, 2), figure->spot("A" + std::to_string(part) + "="));
        told.beats.back().goesOn = true;  // from then on the figure says it
        told.add(0, [=, this](TutorialMarks& marks) {
            marks.settle();
            figure->nameShapes(shapeNames(asked(), rows, row + 1));
        });
    }
    std::vector<TutorialStep> build() override {
        shape = game().asked();
        labelSquare();
        for (const auto& each : {figure, solvedFigure}) each->showFigure(asked(), FigureValues::Worked);
        rows = solution();
        if (!asked().isPerimeter || asked().shapeCount() == 1) {
            findPlaces();
            nameValues();
        }
        solvedFigure->nameShapes(shapeNames(asked(), rows, rowCount()));
        auto steps = SolutionTutorial::build();
        colourAreas(*solved, rows, rowCount());
        return steps;
    }

private:
    std::string inFigure(int row, int box) const {  // where its value stands there; empty: nowhere
        if (const int side = rows[row].boxes[box].side; side > 0) return std::to_string(side);
        const auto place = places.find({row, box});
        return place == places.end() ? "" : place->second;
    }
    int rowCount() const { return static_cast<int>(rows.size()); }
    bool hasTwoAreas() const { return asked().shapeCount() == 2 && !asked().isPerimeter; }
    // Why it is 4a, and 2(l + w): so often come all sides of the formula.
    void countSides(TutorialStep& told) {
        const Figure& shape = asked();
        const auto letters = formulaLetters(shape, 1);
        if (!shape.isPerimeter || shape.shapeCount() > 1 || letters[0].second.size() < 2) return;
        TutorialStep counted(told.caption);
        counted.write(2);
        for (size_t i = 0; i < letters[0].second.size(); ++i) {
            std::set<int> sides;  // one after the other
            for (const auto& [letter, places] : letters) sides.insert(readInt(places[i]));
            std::vector<Vec> path;
            for (int side : sides)
                for (Vec point : litPart(shape, 0, side)) path.push_back(point);
            const Spot value = figure->spot(letters[0].second[i]);
            counted.add(0.8f, [=, this](TutorialMarks& marks) {
                figure->light(path);
                marks.count(static_cast<int>(i) + 1, value);
            });
        }
        counted.beats.insert(counted.beats.end(), told.beats.begin(), told.beats.end());
        told = std::move(counted);
    }
    // Where π stands in the row above, if this row has its value; else -1.
    int piOf(int row) const {
        if (row < 1 || rows[row].part != rows[row - 1].part) return -1;
        const auto& above = rows[row - 1].boxes;
        const auto pi = std::find_if(above.begin(), above.end(), [](const StepBox& box) { return box.text == "π"; });
        return pi == above.end() ? -1 : static_cast<int>(pi - above.begin());
    }
    bool isOfPi(int row, int box) const {
        const auto& boxes = rows[row].boxes;
        const auto at = static_cast<size_t>(box);
        const bool isBelow = boxes[at].text == "7" && boxes[at].place == StepBox::Below;
        return isBelow || (boxes[at].text == "22" && boxes[at].place == StepBox::Above);
    }

    struct Value {
        std::string letter, place;  // "h", "D1"
    };
    std::vector<Value> valuesOf(int part) const {  // that can be seen in the figure, best where two sides meet
        std::vector<Value> all;
        for (const auto& [letter, places] : formulaLetters(asked(), part)) {
            const std::string* best = nullptr;
            for (const std::string& place : places)
                if (!figure->valueAt(place).empty() && (!best || (!all.empty() && meet(place, all[0].place))))
                    best = &place;
            if (best) all.push_back({isWritten(letter) ? letter : "a", *best});
        }
        return all;
    }
    // Whoever has written a + a + a for three equal sides sees them called so.
    bool isWritten(const std::string& letter) const {
        return !asked().isPerimeter || std::ranges::count(rows[0].boxes, letter, &StepBox::text) > 0;
    }
    bool meet(const std::string& place, const std::string& other) const {
        const auto line = lineAt(asked(), place), next = lineAt(asked(), other);
        auto isEnd = [&](Vec point) { return point == next.front() || point == next.back(); };
        return !line.empty() && !next.empty() && isEnd(line.front()) != isEnd(line.back());
    }

    // At a rectangle, a square may show only the side that it doesn't share, and a² is the product of two that meet.
    void labelSquare() {
        if (shape.isPerimeter || shape.firstShape != FigureShape::Square || shape.secondShape != FigureShape::Rectangle)
            return;
        const auto letters = formulaLetters(shape, 1);
        std::vector<int> beside;
        for (const std::string& side : letters[1].second)
            if (meet(side, "D2")) beside.push_back(readInt(side));
        auto& labelled = shape.labelledSides;
        if (std::ranges::find_first_of(labelled, beside) == labelled.end()) labelled.push_back(beside.front());
    }

    // The side that two triangles share is the base of one and the height of the other.
    void nameValues() {
        auto lettersOf = [&](int part) {
            GeometryPicture::Letters letters;
            for (const Value& value : valuesOf(part)) letters[value.place] = value.letter;
            return letters;
        };
        if (hasTwoAreas()) return figure->showFigure(asked(), FigureValues::Worked, {{}, lettersOf(1), lettersOf(2)});
        for (const auto& each : {figure, solvedFigure}) each->showFigure(asked(), FigureValues::Worked, {lettersOf(1)});
    }

    // Each letter of a formula, and each number that takes its place, stands somewhere in the figure.
    void findPlaces() {
        for (size_t r = 0; r < rows.size(); ++r) {
            const int part = rows[r].part, row = static_cast<int>(r);
            bool isFirst = r == 0 || rows[r - 1].part != part,
                 isSecond = !isFirst && (r == 1 || rows[r - 2].part != part);
            if (!isFirst && !isSecond) continue;
            std::vector<std::pair<std::string, std::string>> known;  // a letter or value, and where it stands
            if (part < 1 && hasTwoAreas())
                for (int each : {1, 2})
                    known.push_back({isFirst ? "A" + std::to_string(each) : rows[lastRowOf(each, rows)].boxes[2].text,
                                     "A" + std::to_string(each)});
            else
                for (const auto& [letter, place] : valuesOf(std::max(part, 1)))
                    known.push_back({isFirst ? letter : figure->valueAt(place), place});
            for (int box = 2; box < std::ssize(rows[r].boxes) && !known.empty(); ++box) {
                const std::string& text = rows[r].boxes[box].text;
                if (piOf(row) >= 0 && isOfPi(row, box)) continue;  // its 7 is no radius
                const auto at = static_cast<size_t>(box);          // the 6 of 6a stays, even if a is 6, too
                if (isSecond && at < rows[r - 1].boxes.size() && rows[r - 1].boxes[at].text == text) continue;
                const auto value = std::ranges::find_if(  // a child may have written w × l
                    known, [&](const auto& each) { return text == each.first || text == each.first + "²"; });
                if (value == known.end()) continue;
                places[{row, box}] = value->second;
                known.erase(value);
            }
        }
    }

    // A = a² is the product of two sides.
    void multiplySides(TutorialStep& told, int row) {
        const auto& boxes = rows[row].boxes;
        const auto sides = valuesOf(rows[row].part);
        if (boxes.size() != 4 || boxes[3].place != StepBox::Power || sides.size() != 2) return;
        const int start = before(row);
        told = TutorialStep(told.caption);
        told.write(start + 2).look(figure->spot(sides[0].place)).look(figure->spot(sides[1].place));
        told.make(start + 4, together({board->spot(row, 2), board->spot(row, 3)}));
    }

    std::map<std::pair<int, int>, std::string> places;
    const Figure& asked() const { return shape; }
    Figure shape;
    Ref<GeometryPicture> figure, solvedFigure;
};
static Registered<FigureTutorial> registered;
