// What a child can look up about geometry: names of lines and angles, and how areas and perimeters are found.
#pragma once
#include "boards/geometry_picture.h"
#include "boards/steps/board.h"
#include "games/geometry/lessons.h"
#include "platform/show/text.h"
#include "shell/screens.h"

// For a child that meets this kind of question, or this shape, for the first time.
void showLineHelp(LineTask task);
void showShapeHelp(const Figure& shape, int part);  // the one of two shapes that the child works on
Object* openLineHelp(LineTask task);                // whenever it is asked for

class LinesHelpScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override { start(drawLines()); }
    void showNames(LineTask task);  // of lines or angles, as it asks for

private:
    Sequence drawLines();  // one after the other, later one of them anew
    void draw(const Ref<GeometryPicture>& picture);
    Ref<Object> model;  // for all
    Ref<Text> heading;
    std::vector<Ref<GeometryPicture>> lines;  // that draw themselves
};

// Lessons to turn over like pages. The child's settings keep which ones were seen.
class ShapeLessonsScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void showLessons(std::vector<LessonName> lessons, bool isForPerimeter, std::optional<LessonName> first = {});
    Sequence onNext(Object* pressed);
    Sequence onPrevious(Object* pressed);

private:
    Sequence turn(int by);
    void show();
    Sequence glow();                      // what the letters of the formula mean
    std::vector<std::vector<Vec>> named;  // sides, heights, a radius
    Ref<Object> page, next, previous;
    Ref<Text> heading;
    Ref<GeometryPicture> picture;
    Ref<LinesBoard> steps;
    std::vector<LessonName> lessons;
    size_t current = 0;
    bool isForPerimeter = false;
};

// All formulas; each leads to its lesson.
class FormulaScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    Sequence onShape(Object* pressed, std::string lesson);

private:
    Ref<Object> model;  // for all
    bool isForPerimeter = false;
};
