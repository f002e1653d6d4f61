/*
 * Asks for the area or perimeter of figures, answered by choosing a number or by writing the
 * formula row by row; state().choices tells the two apart. generate() fills the figures of the
 * round, and ask() sets up one of them with options or with a fresh entry. Typed keys go through
 * judge() into entry, and showWork() then redraws rows, keys, hint and lit sides from it, so entry
 * has to be changed first.
 */
#include "games/geometry/figure_game.h"

#include <algorithm>
#include <cmath>

#include "engines/geometry/geometry_maker.h"
#include "games/geometry/formula.h"
#include "games/geometry/help_screens.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "platform/layout/wide.h"
#include "play/answer_hint.h"
#include "play/replay.h"
#include "play/steps/lesson.h"
#include "questions/choices.h"
#include "questions/draw.h"
#include "shell/games.h"
#include "shell/gate.h"

namespace {
Registered<FigureGame> registered;

// How far away a number may be that is right with 3.14 in the place of 22/7.
double besideCircle(const Figure& figure) {
    // Without a circle the distance is 0, and no number is refused, as no distance is less than 0.
    if (figure.circleBlocks == 0) return 0;
    constexpr double apart = 0.003, rounded = 0.01;
    // 22/7 and 3.14 are less than 0.003 apart. With circlePart 1 and radius 7, an area may be off
    // by 0.01 + 0.003 × 49 = 0.157, a perimeter by 0.01 + 0.003 × 14 = 0.052.
    return rounded + apart * figure.circlePart * figure.radius * (figure.isPerimeter ? 2 : figure.radius);
}

std::vector<std::string> wrongAnswers(const Figure& figure, int optionCount) {
    if (figure.answer.find('.') == std::string::npos) {  // most are even, and many end with 0: all do, or none
        const float answer = readFloat(figure.answer);
        const bool isSmall = answer < 40;
        return wrongNumbers(answer, optionCount, {.table = isSmall ? 2 : 0, .keepsEnding = !isSmall});
    }
    auto isRight = [&](const std::string& each) {
        return std::abs(readFloat(each) - readFloat(figure.answer)) < besideCircle(figure);
    };
    std::vector<std::string> wrong;
    // Each draw replaces wrong, so what is returned is the set drawn last. A set passes if none of
    // its numbers could be right with the other value of π.
    drawUntil(1, 50, [&] {
        wrong = wrongDecimals(figure.answer, optionCount, {.keepsEnding = true});
        return std::ranges::none_of(wrong, isRight);
    });
    return wrong;
}
}  // namespace

void FigureGame::fields(Fields& f) {
    GeometryGame::fields(f);
    f("answerRow", answerRow);
    f("answer", answer);
    f("formulaLetter", formulaLetter);
    f("steps", steps);
    f("signs", signs);
    f("shapeInfo", shapeInfo);
    f("workout", workout);
    f("onShapeInfo", &FigureGame::onShapeInfo);
    f("onSigns", &FigureGame::onSigns);
}

std::string FigureGame::tutorialScreen() const { return asked().isPerimeter ? "PerimeterTutorial" : "FigureTutorial"; }

std::vector<StepRow> FigureGame::solution() const { return state().choices ? formulaRows(asked()) : entry.rows(); }

int FigureGame::generate() {
    // Only the lambda sets this again; if it doesn't run, the value of an earlier round mustn't
    // stay.
    isFirstTime = false;
    figures = askedAgainOr(FigureForm::read, [this] {
        isFirstTime = takeFirstTime(playedOnce);
        const std::string chosen = levels('2');
        const bool hasCircles = Games::details().knows(Learned::Circles);
        std::vector<Figure> all;
        // Twice as many are asked for when circles aren't known yet, as those are taken out again
        // below: for 10 questions, 20 at each level.
        for (char digit : chosen)
            GeometryMaker::addFigures(all, questionCount() * (hasCircles ? 1 : 2),
                                      Games::kind<FigureKind>() == FigureKind::Perimeter, digit - '0', isFirstTime);
        if (!hasCircles)
            std::erase_if(all, [](const Figure& figure) { return figure.firstShape == FigureShape::Circle; });
        // The levels were added one after the other, so without shuffling first the cut below
        // would take away the later ones.
        if (chosen.size() > 1) chance().shuffle(all);
        if (std::ssize(all) > questionCount()) all.resize(questionCount());
        return all;
    });
    // There may be fewer figures than questions wanted, so their real number is returned.
    return static_cast<int>(figures.size());
}

RoundRules FigureGame::rules() const {
    RoundRules rules;
    rules.keypad.retries = Retries::ManyIfOn;
    return rules;
}

void FigureGame::ask(Why why) {
    GeometryGame::ask(why);
    const Figure& figure = asked();
    const bool isTyped = !state().choices;
    rightAnswer = figure.answer;
    answerRow->setActive(!isTyped);
    steps->object->setActive(isTyped);
    signs->setActive(isTyped);
    workout->setActive(false);
    shapeInfo->setActive(!figure.isPerimeter || figure.shapeCount() == 1);
    answer->find("Txt")->get<Text>()->set("");
    unmarkAnswer(*answer);
    // On a retry the figure, the options and the rows written so far stay; the marks and the
    // chosen number are cleared.
    if (why == Why::Retry) {
        if (isTyped) entry.resume(), showWork();
        return;
    }
    formulaLetter->set(figure.isPerimeter ? "P =" : "A =");
    picture->light({});
    picture->nameShapes({});
    picture->showFigure(figure, isFirstTime ? FigureValues::All : FigureValues::Asked);
    steps->clear();
    entry = StepEntry(formulaRows(figure), signsFillThemselves(), inAnyWay);
    if (!isTyped) {
        options->deal(wrongAnswers(figure, choicesWanted()), rightAnswer);
        for (const auto& option : options->all())
            option->find("Txt")->get<Text>()->set(figure.withUnit(options->valueOf(option)));
    }
    // The button for the shape is switched on or off before this, as shareRoom asks whether it is
    // there.
    shareRoom();
    if (isTyped) showWork();
}

// What is written, the keys for the next box, and in the figure what that is about.
void FigureGame::showWork() {
    const Figure& shape = asked();
    int part = entry.rows()[entry.row()].part;
    std::vector<std::string> formula = formulaKeys(shape, part);
    formula.insert(formula.begin(), {"+", "-", "×", "÷"});
    keypad->setKeys(entry.keys({"1", "2", "3", "4", "5", "6", "7", "8", "9", "0", "."}, formula));
    showSigns(*signs);
    offerWorkout(*workout, !workOffered().empty());
    showRows();
    if (auto kind = hintKind(); kind.empty())
        removeHint();
    else
        showAnswerHint(steps->cell(entry.row(), entry.box()), entry.now().text, kind);
    // With part 2 the second shape begins, which has a formula of its own.
    if (part == 2) explainSoon();
    picture->light(litPart(shape, part, entry.now().side));
}

void FigureGame::showRows() {
    steps->show(entry);
    colourAreas(*steps, entry.rows(), entry.row());
    picture->nameShapes(shapeNames(asked(), entry.rows(), entry.row()));
}

// Each shape is shown once how to write it down, and once the sum of many sides.
std::string FigureGame::hintKind() const {
    const Figure& shape = asked();
    // One shape goes by its name, a perimeter of two shapes by "Medium", and the area of two has
    // no hint, which showWork sees by the empty kind.
    if (shape.shapeCount() == 1) return nameOfValue(shape.firstShape);
    return shape.isPerimeter ? "Medium" : "";
}

// A square is a product like any other.
std::vector<ColumnSum> FigureGame::workNow() const {
    if (entry.now().text == asked().unit) return {};  // only that is missing
    std::vector<ColumnSum> sums = columnWork(workOf(entry.rows(), entry.row(), entry.box()));
    // 7² becomes 7 × 7: the first number is taken twice.
    for (ColumnSum& sum : sums)
        if (sum.sign == '^') sum = {'*', {sum.numbers[0], sum.numbers[0]}};
    return sums;
}

Sequence FigureGame::onShapeInfo(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    if (!isOnTop()) co_return;  // it has come by itself
    AnswerReport::tutorialOpened();
    Screens::open("ShapeHelp")->get<ShapeLessonsScreen>()->showLessons(lessonsFor(asked()), asked().isPerimeter);
}

// A chosen answer has no current row to tell the part, so the help is for the first.
void FigureGame::explainNew() { showShapeHelp(asked(), state().choices ? 1 : entry.rows()[entry.row()].part); }

void FigureGame::onSigns(Object* button) {
    if (!switchSigns(button)) return;
    // The entry has to hear of the change before the rows are redrawn from it.
    entry.setSignsFill(signsFillThemselves());
    showWork();
}

void FigureGame::shareRoom() {
    const bool isTyped = !state().choices;
    takeWholeHeight(isTyped && Wide::isNow());
    constexpr float edge = 28, rowHeight = 120, buttonRoom = 92;
    if (isTyped) {  // below the figure: two shapes have more numbers
        // At a height of 1000 and part .5 the picture leaves 500 below it and the steps keep 520
        // above them, so 20 remain between the two.
        const float height = panel->size().y, part = asked().shapeCount() == 2 ? .58f : .5f;
        picture->object->setEdges({buttonRoom, height * (1 - part), edge, edge});
        steps->object->setEdges({edge, 12, edge, height * (part + .02f)});
    } else {
        options->shareRoom(*panel, {});
        options->setTextSize(62);
        picture->object->setEdges({shapeInfo->isActive() ? buttonRoom : edge, rowHeight, edge, edge});
    }
    // This comes last, since what the picture leaves free depends on the edges it was just given.
    nib->setRoom(!isTyped && picture->leavesFree(nib->place()));
}

// The letter alone stands for either diagonal: for the one that isn't there yet. Where the unit belongs, c begins it.
std::string FigureGame::keyMeant(const std::string& sign) const {
    if (sign == "c" && entry.now().text == asked().unit) return "cm";
    // A row that has d1 already gets d2 from the same key; in a new row the key means d1 again.
    return sign == "d1" && entry.written(entry.row()).find(sign) != std::string::npos ? "d2" : sign;
}

Verdict FigureGame::judge(const AnswerEntry& pressed) {
    const std::string& sign = pressed.value;
    if (state().choices) {
        answer->find("Txt")->get<Text>()->set(asked().withUnit(sign));
        return RoundGame::judge(pressed);
    }
    Verdict verdict = Verdict::Unfinished;
    // Backspace, and a sign key while signs fill themselves, leave the verdict unfinished, so
    // neither can end the question.
    const bool isSign = sign == "+" || sign == "-" || sign == "×" || sign == "÷";
    if (sign == Keypad::backspace)
        entry.back();
    else if (!isSign || !signsFillThemselves())  // else it stands there already
        verdict = entry.type(sign);
    showWork();
    given = entry.answer();
    return verdict;
}

void FigureGame::show(Do what) {
    GeometryGame::show(what);
    if (what == Do::Reveal) answer->find("Txt")->get<Text>()->set(asked().withUnit(rightAnswer));
    if (what == Do::Reveal) markAnswer(*answer, true);
    if (what != Do::Right && what != Do::Wrong) return;
    const bool right = what == Do::Right;
    if (state().choices) return markAnswer(*answer, right);
    removeHint();
    if (right && !hintKind().empty()) hintLearnt(hintKind());
    steps->mark(entry.row(), right);
}

void FigureGame::writeRight() {
    // The copy is taken before writeAll, as correct() is handed both: what the child wrote and the
    // whole formula.
    const StepEntry before = entry;
    entry.writeAll();
    // showRows is enough here: the keys and the hint for a next box are no longer needed.
    showRows();
    workout->setActive(false);
    steps->correct(before, entry);
    round.lookLonger(1500);
}
