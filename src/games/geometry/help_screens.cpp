/*
 * Opens and runs the screens that explain lines, angles and shape formulas. The two show functions
 * decide from the child's stored settings whether a help is due, close the gate for a moment, open
 * the screen and exchange its back button for one that leads on. A lesson counts as seen as soon
 * as its page is shown, so the filter in showShapeHelp has to run before the screen opens.
 * Formulas and lessons are joined by the lesson's name: it is the text of a button's click and
 * comes back to onShape, which opens the lessons at that page.
 */
#include "games/geometry/help_screens.h"

#include <algorithm>

#include "boards/line_answers.h"
#include "games/geometry/formula.h"
#include "platform/control/button.h"
#include "platform/control/scroll.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<LinesHelpScreen> basics;
Registered<ShapeLessonsScreen> shapes;
Registered<FormulaScreen> formulas;

struct Example {
    LineName name;
    float first = 0, second = 0;  // its arms
};
// Arms are directions in degrees, so 0 and -145 enclose an obtuse angle of 145. Tasks other than
// NamePair and NameAngle get the four single lines.
std::vector<Example> examplesFor(LineTask task) {
    using enum LineName;
    if (task == LineTask::NamePair) return {{Parallel}, {Perpendicular, 0, 90}, {Intersecting, 0, 45}};
    if (task == LineTask::NameAngle)
        return {{Acute, 0, -45}, {Rightangle, 0, -90}, {Obtuse, 0, -145}, {Straight, 0, -180}};
    return {{Line}, {Ray}, {LineSegment}, {Point}};
}

// The seen lessons are kept with the way that has this help, not with the way being played, so
// that they count wherever the screen was opened. One way must have each of these names as its
// help, for the result is dereferenced without a check.
const Way& wayOf(bool isForPerimeter) {  // the hub opens its formulas, too
    return *std::ranges::find(allWays(), isForPerimeter ? "PerimeterFormulas" : "AreaFormulas", &Way::help);
}
std::vector<std::string> namesSeen(bool isForPerimeter) {
    auto names = split(Children::choice(wayOf(isForPerimeter), lessonsSeen), ",");
    // An empty entry, as from a setting without names, would otherwise be joined into the list
    // again and leave a stray comma.
    std::erase(names, "");
    return names;
}
bool isNew(LessonName lesson, bool isForPerimeter) {
    const auto seen = namesSeen(isForPerimeter);
    return std::ranges::find(seen, nameOfValue(lesson)) == seen.end();
}
}  // namespace

// What comes before a question leads there, not back.
static void leadOn(Object& help) {
    help.findDeep("Back")->setActive(false);
    help.findDeep("GoOn")->setActive(true);
}

Object* openLineHelp(LineTask task) {
    Object* help = Screens::open("LinesHelp");
    help->get<LinesHelpScreen>()->showNames(task);
    return help;
}

void showLineHelp(LineTask task) {
    // The setting is a row of level digits, such as "13" for levels 1 and 3. Searching for the
    // digit is enough as long as levels have one digit; a level 10 would add two characters that
    // also read as 1 and 0.
    const std::string shown = Children::choice(Games::way(), levelsExplained), level = std::to_string(levelOf(task));
    if (namesFor(task).empty() || shown.find(level) != shown.npos) return;
    Children::setChoice(Games::way(), levelsExplained, shown + level);
    Gate::closeFor(1);
    leadOn(*openLineHelp(task));
}

void showShapeHelp(const Figure& shape, int part) {
    if (shape.isPerimeter && shape.shapeCount() == 2) return;
    auto lessons = ownLessons(shape);
    // With a new first shape both new lessons open together. If the first is known, a new second
    // one waits until the child works on part 2. It also returns then if the child never turned to
    // its page, because unseen pages stay new.
    if (!isNew(lessons[0], shape.isPerimeter) && part != 2) return;  // the second shape's turn comes
    std::erase_if(lessons, [&](LessonName each) { return !isNew(each, shape.isPerimeter); });
    if (lessons.empty()) return;
    Gate::closeFor(1);
    Object* help = Screens::open("ShapeHelp");
    help->get<ShapeLessonsScreen>()->showLessons(lessons, shape.isPerimeter);
    leadOn(*help);
}

void LinesHelpScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("model", model);
    f("heading", heading);
}

void LinesHelpScreen::showNames(LineTask task) {
    heading->setId(captionOf(Games::way()));
    // The model is just the pattern for the copies. It is hidden itself, and each copy is switched
    // on after it has been filled.
    model->setActive(false);
    for (const Example& line : examplesFor(task)) {
        Object* made = model->copy(textOf(line.name));
        auto picture = made->find("Picture")->get<GeometryPicture>();
        picture->showLine({task, line.name, line.first, line.second, true, "AB"});
        // Pairs and angles are not collected, so they stand still and drawLines finds nothing to
        // animate.
        if (task == LineTask::NameLine || task == LineTask::SignLine) lines.push_back(picture);
        made->find("Txt")->get<Text>()->setId(textOf(line.name));
        bool hasLetters = faceOf(task) == AnswerFace::Letters;
        made->find("Letters")->setActive(hasLetters);
        made->find("Letters")->get<Text>()->set(line.name == LineName::Point ? "A" : "AB");
        made->find("Letters/Symbol")->get<Drawing>()->setShape(symbolOf(line.name));
        made->setActive(true);
        made->setParent(model->parent());
    }
}

void LinesHelpScreen::draw(const Ref<GeometryPicture>& picture) {
    tween(picture, GeometryPicture::drawn, {1}, 1).from({0}).ease(Ease::Linear);
}

// Hides the lines, draws them one by one, then repeats them in a new random order each round. Four
// lines take 0.3 + 4 × 1.1 + 0.8 = 5.5 seconds before the repeats begin. Drawing lasts 1 second,
// which leaves a rest of 0.1 seconds at first and 2.5 seconds later. With no lines it ends after
// the two pauses, as the endless loop is not entered.
Sequence LinesHelpScreen::drawLines() {
    for (const auto& line : lines) tween(line, GeometryPicture::drawn, {0}, 0);
    co_await seconds(0.3f);
    for (const auto& line : lines) {
        draw(line);
        co_await seconds(1.1f);
    }
    co_await seconds(0.8f);
    while (!lines.empty()) {
        chance().shuffle(lines);
        for (const auto& line : lines) {
            draw(line);
            co_await seconds(3.5f);
        }
    }
}

void ShapeLessonsScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("page", page);
    f("next", next);
    f("previous", previous);
    f("heading", heading);
    f("picture", picture);
    f("steps", steps);
    f("onNext", &ShapeLessonsScreen::onNext);
    f("onPrevious", &ShapeLessonsScreen::onPrevious);
}

void ShapeLessonsScreen::showLessons(std::vector<LessonName> names, bool perimeter, std::optional<LessonName> first) {
    lessons = std::move(names);
    isForPerimeter = perimeter;
    // An empty first equals no lesson, so the search ends at the end and the first page is taken,
    // just as for a lesson that is not in the list.
    auto begin = std::find(lessons.begin(), lessons.end(), first);
    current = begin == lessons.end() ? 0 : static_cast<size_t>(begin - lessons.begin());
    next->setActive(lessons.size() > 1);
    previous->setActive(lessons.size() > 1);
    show();
}

void ShapeLessonsScreen::show() {
    const LessonName name = lessons[current];
    ShapeLesson lesson = shapeLesson(name, isForPerimeter);
    heading->setId(lesson.title);
    picture->showFigure(lesson.example, FigureValues::Asked, {lesson.letters});
    named.clear();
    // The letters are a map sorted by place, so the glow follows that order: for a triangle's area
    // first "3", the base, then "D1", the height.
    for (const auto& [place, letter] : lesson.letters) named.push_back(lineAt(lesson.example, place));
    // The glow has no end of its own. The one for the former page must stop before another starts,
    // or both would light the same picture.
    stop("glow");
    start(glow());
    steps->clear();
    steps->show(StepEntry(lesson.rows));
    steps->object->get<ScrollView>()->setPosition({0, 0});  // the formula comes first
    // Names are added just once, which keeps the stored list free of duplicates when pages are
    // turned back and forth.
    if (!isNew(name, isForPerimeter)) return;
    auto names = namesSeen(isForPerimeter);
    names.push_back(nameOfValue(name));
    Children::setChoice(wayOf(isForPerimeter), lessonsSeen, joined(names, ","));
}

Sequence ShapeLessonsScreen::glow() {
    constexpr float fading = 0.8f, bright = 0.5f;
    // Lights one place after the other and begins again after the last. There must be at least one
    // place, because the index is taken modulo their count.
    for (size_t i = 0;; i = (i + 1) % named.size()) {
        picture->light(named[i]);
        tween(picture, GeometryPicture::glow, {1}, fading).from({0});
        co_await seconds(fading + bright);
        tween(picture, GeometryPicture::glow, {0}, fading);
        co_await seconds(fading);
    }
}

Sequence ShapeLessonsScreen::turn(int by) {
    constexpr float time = 0.3f;
    // Covers both halves of the turn, 0.6 seconds, so that no other turn changes the current
    // lesson in between.
    Gate::closeFor(2 * time);
    const float away = static_cast<float>(by) * page->size().x;
    co_await finished(moveTo(page, {-away, 0}, time).ease(Ease::InQuad));
    // Adding the size first lets -1 step back from the first page: with three lessons, (0 + 3 - 1)
    // % 3 is 2, the last one. The cast -1 wraps around as unsigned and still subtracts one.
    current = (current + lessons.size() + static_cast<size_t>(by)) % lessons.size();
    show();
    // The new page is filled while out of sight and then put on the opposite side. For by = 1 the
    // old one leaves to the left and the new one comes from the right.
    page->setAnchoredPosition({away, 0});
    moveTo(page, {0, 0}, time);
}

Sequence ShapeLessonsScreen::onNext(Object* button) {
    if (!press(button)) co_return;
    co_await turn(1);
}

Sequence ShapeLessonsScreen::onPrevious(Object* button) {
    if (!press(button)) co_return;
    co_await turn(-1);
}

void FormulaScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("model", model);
    f.may("isForPerimeter", isForPerimeter);
    f("onShape", &FormulaScreen::onShape);
}

void FormulaScreen::started() {
    model->setActive(false);
    for (LessonName name : allLessons(isForPerimeter)) {
        ShapeLesson lesson = shapeLesson(name, isForPerimeter);
        Object* made = model->copy(nameOfValue(name));
        // The click carries the lesson's name, which onShape gets as its text and turns back into
        // the enum value.
        made->get<Button>()->click.text = nameOfValue(name);
        made->find("Picture")->get<GeometryPicture>()->showFigure(lesson.example, FigureValues::Letters,
                                                                  {lesson.letters});
        made->find("Txt")->get<Text>()->set(lesson.formula);
        made->setActive(true);
        made->setParent(model->parent());
    }
}

Sequence FormulaScreen::onShape(Object* button, std::string lesson) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::open("ShapeHelp")
        ->get<ShapeLessonsScreen>()
        ->showLessons(allLessons(isForPerimeter), isForPerimeter, enumNamed<LessonName>(lesson));
}
