/*
 * Tools for trying out the game by hand, and the way into games without a button. WorkshopScreen
 * passes typed text to fixEquation(), switches the frame counter on and off, and starts the game
 * whose screen a button names. For that practiceWay() makes up a Way from the open topic;
 * openByName() uses it too. FigureWorkshop leafs through a list of figures: its handlers change
 * the list or the place in it and then call draw(). The handlers are reached by the names given in
 * fields().
 */
#include "app/workshop.h"

#include <algorithm>
#include <cmath>

#include "boards/geometry_picture.h"
#include "engines/geometry/geometry_maker.h"
#include "menu/setup/way_in.h"
#include "platform/control/button.h"
#include "platform/control/field.h"
#include "platform/data/number.h"
#include "platform/log.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/replay.h"
#include "questions/topics.h"
#include "shell/gate.h"
#include "shell/screens.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
// The frame rate in a corner, over all screens. A game in which nothing moves draws few.
class FrameRate : public Component {
public:
    void fields(Fields&) override {}
    void shown() override {
        // Counting starts when the counter is shown, not at the game's first frame, so the first
        // number is right too.
        since = world().frameNumber();
        every(interval, &FrameRate::tell);
    }

private:
    // Both the timer's step and the divisor in tell(), so the two can't drift apart.
    static constexpr float interval = 0.5f;
    void tell() {
        int now = world().frameNumber();
        // 30 frames in half a second are 30 / 0.5 = 60 per second.
        object->get<Text>()->set(std::to_string(std::lround(static_cast<float>(now - since) / interval)));
        since = now;
    }
    int since = 0;
};
Registered<FrameRate> frameRate;

class WorkshopScreen : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("rate", rate);
        f("onEquation", &WorkshopScreen::onEquation);
        f("onRate", &WorkshopScreen::onRate);
        f("onPlay", &WorkshopScreen::onPlay);
    }
    void started() override {
        fixEquation("");
        // The counter may still be there from an earlier visit, so the switch has to show how
        // things stand.
        rate->set(static_cast<bool>(counter), false);
    }

private:
    void onEquation(std::string typed) { fixEquation(typed); }

    void onRate(bool on) {
        // The old counter goes in either case, so that switching on twice doesn't leave two of
        // them.
        if (counter) destroy(counter);
        if (on) counter = fromTemplate("FrameRate");
        // Hangs under the root and not under this screen, so it stays when the workshop is closed.
        if (on) counter->setParent(world().root());
    }

    // A game without a button, with the sums of the topic that was open; first its choices, if it has any.
    Sequence onPlay(Object* button, std::string screen) {
        // If the press isn't accepted, nothing is started. Otherwise the game waits until the
        // button's press is over.
        if (!press(button)) co_return;
        co_await pressed();
        static Way way;  // its popup asks for it later
        way = practiceWay(screen);
        if (way.popup.empty())
            startGame(way, {.purpose = Purpose::Practice});
        else
            openSettings(way, {.purpose = Purpose::Practice});
    }

    Ref<Toggle> rate;
    // Static, so that a workshop opened later finds the counter that an earlier one switched on.
    static inline Ref<Object> counter;
};
Registered<WorkshopScreen> workshop;

// All figures that questions about areas and perimeters can ask about.
class FigureWorkshop : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("number", number);
        f("count", count);
        f("picture", picture);
        f("onShapes", &FigureWorkshop::onShapes);
        f("onStep", &FigureWorkshop::onStep);
        f("onNumber", &FigureWorkshop::onNumber);
        f("draw", &FigureWorkshop::draw);
    }
    // Has to fill layouts before anything else, since draw() reads from it by index.
    void started() override { onShapes(2); }

private:
    void onShapes(int shapes) {
        layouts = GeometryMaker::possibleFigures(false, shapes);
        // Logged from 1 on, like the number on the screen, so that a figure in the log can be
        // typed into the field.
        for (size_t i = 0; i < layouts.size(); ++i)
            logLine("Figure " + std::to_string(i + 1) + ": " + nameOf(layouts[i].firstShape) +
                    (shapes > 1 ? " and " + nameOf(layouts[i].secondShape) : ""));
        // The new list may be shorter than the old one, so the place goes back to the start before
        // drawing.
        now = 0;
        draw();
    }
    void onStep(int step) {
        const int all = static_cast<int>(layouts.size());
        // Adding all keeps the remainder from being negative: with 12 figures, one step back from
        // 0 gives (0 - 1 + 12) % 12 = 11. This holds for steps back of up to one whole round, and
        // the list may not be empty.
        now = (now + step + all) % all;
        draw();
    }
    void onNumber(std::string typed) {
        // Typed numbers count from 1, places from 0. With 12 figures, 0 leads to the first, at
        // place 0, and 99 to the last, at place 11.
        now = std::clamp(readInt(typed), 1, static_cast<int>(layouts.size())) - 1;
        draw();
    }
    void draw() {
        // A copy, so that the values filled in by makeFigure() don't get into the list: each draw
        // starts from the bare layout.
        Figure figure = layouts[now];
        GeometryMaker::makeFigure(figure);
        picture->showFigure(figure, FigureValues::All);
        // Names from the figure before are taken away first, since a single shape gets none of its
        // own.
        picture->nameShapes({});
        if (figure.shapeCount() > 1) picture->nameShapes({{figure.firstOutline, "A1"}, {figure.secondOutline, "A2"}});
        number->set(std::to_string(now + 1));
        count->set("/ " + std::to_string(layouts.size()));
    }
    static std::string nameOf(FigureShape shape) {
        // Read by the shape's number, so the order has to be that of FigureShape, and a shape
        // added there needs its name at the same place here.
        static constexpr const char* names[] = {"none",           "square",   "rectangle", "triangle",
                                                "right triangle", "circle",   "trapezium", "parallelogram",
                                                "rhombus",        "pentagon", "hexagon"};
        return names[static_cast<size_t>(shape)];
    }
    Ref<TextField> number;
    Ref<Text> count;
    Ref<GeometryPicture> picture;
    std::vector<Figure> layouts;
    int now = 0;
};
Registered<FigureWorkshop> figures;
}  // namespace

// Puts together a Way for a screen without checking that the screen exists. An empty popup means
// that onPlay() starts the game at once; otherwise its choices come first.
Way practiceWay(const std::string& screen) {
    std::string topic = Children::get(topicShown);
    // A topic without a sign has no sums to practise, so Addition takes its place.
    if (signOf(topic) == 0) topic = "Addition";
    Way way{.topic = topic, .slot = -1, .name = topicNamed(topic).text, .asks = Asks::Icon, .screen = screen};
    // The comma joins both assignments into one statement, so the condition holds for the two of
    // them.
    if (screen == "PracticeTable") way.popup = "TablesSettings", way.element = "Sequential";
    if (screen == "PracticeAgainstClock") {
        const bool isByDigits = topic == "Multiplication" || topic == "Division";
        way.popup = isByDigits ? "ProductClockSettings" : "ClockSumsSettings", way.element = "DualMode";
    }
    if (screen == "NegativeGame") {
        // Division is practised as Multiplication here. The name set above is replaced as well,
        // while the popup stays empty.
        if (topic == "Division") way.topic = "Multiplication";
        way.name = "txt_negative", way.title = "txt_ChallengeMode", way.element = "ChallengeMode", way.kind = "Clock";
    }
    return way;
}
