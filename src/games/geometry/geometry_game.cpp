#include "games/geometry/geometry_game.h"

#include <algorithm>

#include "games/geometry/formula.h"
#include "games/geometry/geometry_round.h"
#include "games/geometry/help_screens.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/layout/wide.h"
#include "platform/motion/tween.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/answer_hint.h"
#include "play/replay.h"
#include "play/steps/lesson.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"

namespace {
Registered<GeometryGame> registered;

// A hand shows once how to turn the protractor, and once more when the game was started six times since. The child's
// file lists when: "0", then "0,3", then "0,3,9".
bool takeTurningHelp() {
    const std::string shown = Children::choice(Games::way(), turningShown);
    const auto times = split(shown, ",");
    const int launch = Preferences::get(launches);
    if (times.size() > 2 || (times.size() == 2 && launch < readInt(times[1]) + 6)) return false;
    Children::setChoice(Games::way(), turningShown, (shown.empty() ? "0" : shown) + "," + std::to_string(launch));
    return true;
}
}  // namespace

void GeometryGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("figure", figure);
    f("panel", panel);
    f("answerRow", answerRow);
    f("answer", answer);
    f("formulaLetter", formulaLetter);
    f("nib", nib);
    f("protractor", protractor);
    f("turners", turners);
    f("steps", steps);
    f("signs", signs);
    f("shapeInfo", shapeInfo);
    f("workout", workout);
    f("onShapeInfo", &GeometryGame::onShapeInfo);
    f("onSigns", &GeometryGame::onSigns);
    f("onProtractor", &GeometryGame::onProtractor);
    f("onTurn", &GeometryGame::onTurn);
}

void GeometryGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &GeometryGame::resized);
}

std::string GeometryGame::tutorialScreen() const {
    if (!asked().figure) return "LineTutorial";
    return asked().figure->isPerimeter ? "PerimeterTutorial" : "GeometryTutorial";
}

int GeometryGame::generate() {
    isFirstTime = false;
    figures = askedAgainOr(FigureForm::read, [this] {
        isFirstTime = offersAnswerTypes() && takeFirstTimeOfShapes();
        return makeGeometryRound(Games::kind<GeometryKind>(), isFirstTime);
    });
    return static_cast<int>(figures.size());
}

bool GeometryGame::offersAnswerTypes() const { return asksForFigures(Games::kind<GeometryKind>()); }

bool GeometryGame::startsWithChoices() const { return !offersAnswerTypes() || RoundGame::startsWithChoices(); }

RoundRules GeometryGame::rules() const {
    RoundRules rules;
    rules.keypad.retries = Retries::ManyIfOn;
    return rules;
}

void GeometryGame::ask(Why why) {
    given.clear();
    rightAnswer = asked().answer();
    bool isFigure = asked().figure != nullptr;
    bool isTyped = isFigure && !state().choices;
    answerRow->setActive(isFigure && !isTyped);
    steps->object->setActive(isTyped);
    signs->setActive(isTyped);
    workout->setActive(false);
    shapeInfo->setActive(isFigure && !(asked().figure->isPerimeter && asked().figure->shapeCount() == 2));
    cancel(&GeometryGame::helpWithQuestion);
    after(1, &GeometryGame::helpWithQuestion);
    answer->find("Txt")->get<Text>()->set("");
    unmarkAnswer(*answer);
    if (why == Why::Retry) {
        if (isTyped) entry.resume(), showWork();
        return;
    }
    formulaLetter->set(isFigure && asked().figure->isPerimeter ? "P =" : "A =");
    figure->setProtractor({});
    figure->light({});
    figure->nameShapes({});
    if (isFigure)
        figure->showFigure(asked(), isFirstTime ? FigureValues::All : FigureValues::Asked);
    else
        figure->show(asked());
    steps->clear();
    if (!isTyped) dealOptions();
    showTools();
    if (protractor->isActive()) punchScale(protractor, {.25f, .25f}, 0.8f, 4, 0.5f);
    if (!isTyped) return;
    entry = StepEntry(formulaRows(*asked().figure), signsFillThemselves());
    showWork();
}

// What is written, the keys for the next box, and in the figure what that is about.
void GeometryGame::showWork() {
    const Figure& shape = *asked().figure;
    int part = entry.rows()[entry.row()].part;
    std::vector<std::string> keys{"1", "2", "3", "4", "5", "6", "7", "8", "9", "0", "."};
    if (!entry.now().isNumber()) {
        keys = formulaKeys(shape, part);
        keys.insert(keys.begin(), {"+", "-", "×", "÷"});
    }
    keypad->setKeys(keys);
    showSigns(*signs);
    offerWorkout(*workout, !workOffered().empty());
    showRows();
    if (auto kind = hintKind(); kind.empty())
        removeHint();
    else
        showAnswerHint(steps->cell(entry.row(), entry.box()), entry.now().text, kind);
    if (part == 2 && !isPending(&GeometryGame::helpWithQuestion)) after(1, &GeometryGame::helpWithQuestion);
    figure->light(litPart(shape, part, entry.now().side));
}

void GeometryGame::showRows() {
    steps->show(entry);
    colourAreas(*steps, entry.rows());
    figure->nameShapes(shapeNames(*asked().figure, entry.rows(), entry.row()));
}

// Each shape is shown once how to write it down, and once the sum of many sides.
std::string GeometryGame::hintKind() const {
    const Figure& shape = *asked().figure;
    if (shape.shapeCount() == 1) return ownLessons(shape)[0];
    return shape.isPerimeter ? "Medium" : "";
}

// A square is a product like any other.
std::vector<ColumnSum> GeometryGame::workNow() const {
    if (entry.now().text == asked().figure->unit) return {};  // only that is missing
    std::vector<ColumnSum> sums = columnWork(workOf(entry.rows(), entry.row()));
    for (ColumnSum& sum : sums)
        if (sum.sign == '^') sum = {'*', {sum.numbers[0], sum.numbers[0]}};
    return sums;
}

Sequence GeometryGame::onShapeInfo(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    AnswerReport::tutorialOpened();
    Screens::open("ShapeHelp")
        ->get<ShapeLessonsScreen>()
        ->showLessons(lessonsFor(*asked().figure), asked().figure->isPerimeter);
}

void GeometryGame::helpWithQuestion() {
    if (state().state != Round::Open || !Screens::isOnTop(*this)) return;
    if (!asked().figure) return showBasicGeometryHelp(asked());
    int part = state().choices ? 1 : entry.rows()[entry.row()].part;
    showShapeHelp(*asked().figure, part);
}

void GeometryGame::onSigns(Object* button) {
    if (!switchSigns(button)) return;
    entry.setSignsFill(signsFillThemselves());
    showWork();
}

void GeometryGame::dealOptions() {
    int count = choicesWanted();
    options->deal(wrongAnswers(asked(), count), rightAnswer);
    for (const auto& option : options->all()) dress(*option, options->valueOf(option));
}

void GeometryGame::dress(Object& option, const std::string& value) const {
    auto text = option.find("Txt")->get<Text>();
    auto symbol = option.find("Symbol")->get<Drawing>();
    auto picture = option.find("Picture")->get<GeometryPicture>();
    AnswerFace face = faceOf(asked());
    symbol->object->setActive(face == AnswerFace::Letters);
    picture->object->setActive(face == AnswerFace::Protractor || face == AnswerFace::Angle);
    text->object->setFixedDirection(face != AnswerFace::Name);
    switch (face) {
        case AnswerFace::Name: text->setId(value); break;
        case AnswerFace::Degrees:
        case AnswerFace::Value: text->set(asWritten(asked(), value)); break;
        case AnswerFace::Letters:
            text->set(lettersOf(asked(), value));
            symbol->setShape(symbolOf(value));
            break;
        default: text->set(""); picture->show(drawnAngle(asked(), value), GeometryView::Choice);
    }
}

// Drawn answers get the room that the degrees to look for don't need.
void GeometryGame::shareRoom() {
    AnswerFace face = state().asked.empty() ? AnswerFace::Name : faceOf(asked());
    bool isDrawn = face == AnswerFace::Protractor || face == AnswerFace::Angle;
    const bool isTyped = steps->object->isActive();
    takeWholeHeight(isTyped && Wide::isNow());
    if (!isTyped) options->shareRoom(*panel, isDrawn ? Vec{380, 180} : Vec{});
    if (state().asked.empty()) return;
    constexpr float edge = 28, rowHeight = 120, buttonRoom = 92;
    Vec room = panel->size();
    Object::Edges edges{edge, edge, edge, edge};
    if (answerRow->isActive()) edges = {shapeInfo->isActive() ? buttonRoom : edge, rowHeight, edge, edge};
    if (isTyped) {  // below the figure: two shapes have more numbers
        const float part = asked().figure->shapeCount() == 2 ? .58f : .5f;
        edges = {buttonRoom, room.y * (1 - part), edge, edge};
        steps->object->setEdges({edge, 12, edge, room.y * (part + .02f)});
    }
    figure->object->setEdges(edges);
    nib->setRoom(!isTyped && !figure->protractor() && figure->leavesFree(*nib->object));
    options->setTextSize(face == AnswerFace::Name ? 42 : face == AnswerFace::Letters ? 52 : 62);
}

void GeometryGame::onProtractor(Object* button) {
    if (!press(button)) return;
    constexpr float askew = 35;  // so that the child lays it on
    figure->setProtractor(figure->protractor() ? std::nullopt : std::optional(askew));
    showTools();
    if (figure->protractor() && !Games::isFor(Purpose::Test) && takeTurningHelp())
        openHelp("ProtractorHelp", turners->find("TurnRight"));
}

void GeometryGame::onTurn(Object*, float degrees) { figure->setProtractor(*figure->protractor() + degrees); }

void GeometryGame::showTools() {
    protractor->setActive(!asked().figure &&
                          (asked().task == LineTask::NameAngle || asked().task == LineTask::MeasureAngle));
    turners->setActive(figure->protractor().has_value());
    shareRoom();
}

// The letter alone stands for either diagonal: for the one that isn't there yet. Where the unit belongs, c begins it.
std::string GeometryGame::keyMeant(const std::string& sign) const {
    if (sign == "c" && entry.now().text == asked().figure->unit) return "cm";
    return sign == "d1" && entry.written(entry.row()).find(sign) != std::string::npos ? "d2" : sign;
}

Verdict GeometryGame::judge(const AnswerEntry& pressed) {
    if (!state().choices) {
        Verdict verdict = Verdict::Unfinished;
        const std::string& sign = pressed.value;
        const bool isSign = sign == "+" || sign == "-" || sign == "×" || sign == "÷";
        if (sign == Keypad::backspace)
            entry.back();
        else if (!isSign || !signsFillThemselves())  // else it stands there already
            verdict = entry.type(sign);
        showWork();
        given = writtenRow(entry, entry.row());
        return verdict;
    }
    given = pressed.value;
    answer->find("Txt")->get<Text>()->set(asWritten(asked(), given));
    return RoundGame::judge(pressed);
}

void GeometryGame::show(Do what) {
    if (what == Do::Reveal) answer->find("Txt")->get<Text>()->set(asWritten(asked(), rightAnswer));
    if (what == Do::Reveal) markAnswer(*answer, true);
    if (what != Do::Right && what != Do::Wrong) return;
    bool right = what == Do::Right;
    if (state().choices) {
        markAnswer(*answer, right);
    } else {
        removeHint();
        if (right && !hintKind().empty()) hintLearnt(hintKind());
        steps->mark(entry.row(), right);
    }
    nib->answered(right);
}

void GeometryGame::writeRight() {
    const StepEntry before = entry;
    entry.writeAll();
    showRows();
    workout->setActive(false);
    steps->correct(before, entry);
    round.lookLonger(1500);
}

// An angle that was picked wrongly is kept as it was drawn.
std::string GeometryGame::entered() const {
    AnswerFace face = faceOf(asked());
    if (given == rightAnswer || (face != AnswerFace::Protractor && face != AnswerFace::Angle)) return given;
    return FigureForm::writeAngle(lastPressed->find("Picture")->get<GeometryPicture>()->question());
}

void GeometryGame::describe(Answer& data) const {
    data.given = entered();
    data.tries = !state().choices && data.status == Answer::Wrong;
}

FigureAnswer GeometryGame::answerTo(int question) const {
    const Round::Asked& asked = state().asked[question];
    return {asked.given, asked.mark == Mark::Wrong, asked.typed};
}

std::string GeometryGame::answerLine(int index) const { return answeredText(figures.at(index), answerTo(index)); }

void GeometryGame::drawAnswer(int index, Object& line) const {
    Object* picture = fromTemplate("AnswerPicture");
    showAnswered(*picture->get<GeometryPicture>(), figures.at(index), answerTo(index));
    picture->setParent(&line);
    line.setSizeDelta({line.sizeDelta().x, 190});
    const bool isNamed = faceOf(figures.at(index)) == AnswerFace::Name;  // long words need more room than a line does
    const float width = isNamed ? 150 : 206;
    picture->setSizeDelta({width, picture->sizeDelta().y});
    auto text = line.find("QuestionTxt")->get<Text>();
    text->object->setEdges({width + 20, 0, 76, 0});
    TextStyle style = text->style();
    style.wraps = isNamed;
    style.leastSize = 18;
    text->setStyle(style);
    writeAnswered(*text, figures.at(index), answerTo(index));
}
