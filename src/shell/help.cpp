/*
 * Decides whether a help is due, opens it as a screen and places its hand and words around one
 * control of the screen below. firstHelp() finds the help in a table and its control by name, uses
 * up the first look and goes on to openHelp(). The control belongs to another screen and may
 * vanish meanwhile, so each later use tests it first. A layer lifts it while the help stands, and
 * hidden() takes that away.
 */
#include "shell/help.h"

#include <algorithm>
#include <cmath>

#include "platform/control/scroll.h"
#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "store/settings.h"

namespace {
Registered<HelpScreen> registered;

struct Help {
    const char *screen, *lifts;
    std::variant<Stored<bool>, OnDevice<bool>> seen;
    bool comesInEachRun = false;  // whoever has seen it
};
// CarriesHelp, ProductCarriesHelp and BorrowsHelp share one mark: whichever comes first keeps the
// other two from showing.
constexpr Help helps[] = {
    {"TopicHelp", "Chooser", topicHelpSeen},
    {"GradeHelp", "Chooser", gradeHelpSeen},
    {"GradeTabHelp", "GradeTab", gradeTabHelpSeen},
    {"AnswerTypeHelp", "AnswerType", answerTypeHelpSeen},
    {"CarriesHelp", "Carries", carriesHelpSeen},
    {"ProductCarriesHelp", "Carries", carriesHelpSeen},
    {"BorrowsHelp", "Carries", carriesHelpSeen},
    {"TimesTableHelp", "Table", tableHelpSeen},
    {"OtherTableHelp", "Table", otherTableHelpSeen, true},
    {"PencilHelp", "Edit", difficultyHelpSeen},
    {"QuestionMarkHelp", "Help", questionMarkHelpSeen},
    {"SignsHelp", "Signs", signsHelpSeen},
    {"DailyHelp", "TimeTrack", dailyHelpSeen},
    {"AutoFillHelp", "AutoFill", autoFillHelpSeen},
    {"MemoryHelp", "QueCard_1", memoryHelpSeen},
};

// The key frame in keyboard.cpp lies one higher, at 6, so it can be seen on a lifted control.
constexpr int above = 5;  // the layer of what stays bright
constexpr float handLength = 110, gap = 24;

// The stored mark is taken even where the run decides: OtherTableHelp ignores that answer and
// comes once in each run.
bool takeFirstLook(const Help& help) {
    const bool isFirst = std::visit([](const auto& seen) { return takeFirstTime(seen); }, help.seen);
    return help.comesInEachRun ? takeFirstTimeInRun(help.screen) : isFirst;
}

// Depth first, in the order of the children. A hidden child is skipped with all that lies in it;
// the result is empty if nothing fits.
Ref<Object> shownBelow(const Object& object, std::string_view name) {
    for (Object* child : object.children()) {
        if (!child->isShown()) continue;
        if (child->name == name) return child;
        if (auto found = shownBelow(*child, name)) return found;
    }
    return {};
}
}  // namespace

bool firstHelp(const std::string& screen) {
    auto help = std::find_if(std::begin(helps), std::end(helps), [&](const Help& h) { return h.screen == screen; });
    auto top = Screens::topScreen();
    if (help == std::end(helps) || !top) return false;
    if (Games::isFor(Purpose::Report)) return false;  // there the question is explained
    auto target = shownBelow(*top, help->lifts);
    if (auto around = top->parent()->getAbove<ScreenRoot>(); !target && around)  // the bar around a game
        target = shownBelow(*around->object, help->lifts);
    // The control is tested first, for takeFirstLook() uses up the one chance: a help without its
    // control can still come another time.
    if (!target || !takeFirstLook(*help)) return false;
    openHelp(screen, target);
    return true;
}

// The target must not be null. open() announces the new top before the target is set, so a
// listener that wants firstControl() has to ask later, as KeyDriver does.
void openHelp(const std::string& screen, Object* target) { Screens::open(screen)->get<HelpScreen>()->pointAt(target); }

void HelpScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("hand", hand);
    f("bubble", bubble);
    f.may("wordsAtTop", wordsAtTop);
}

void HelpScreen::woken() {
    Gate::closeFor(0.5f);  // what is pressed until then was meant for the screen below
    world().input.onKey.subscribe(this, &HelpScreen::onKey);
    world().input.onPress.subscribe(this, &HelpScreen::touched);
    world().onResize.subscribe(this, &HelpScreen::resized);
}

void HelpScreen::pointAt(Object* control) {
    target = control;
    target->add<Layer>()->setHeight(above);
    // Kept before point() narrows the bubble, so that it can grow again when the screen does.
    widest = bubble->size().x;
    point();
}

void HelpScreen::resized(Vec) { after(0, &HelpScreen::point); }

// The hand comes from the nearer end of the screen if it has room there, leaning inwards at a side; the words stand
// towards the middle.
void HelpScreen::point() {
    if (!target) return leave();  // a turned hub may offer other games
    // Scrolling moves the target, so it comes before all measuring. A control inside a tile brings
    // the whole tile into view.
    if (auto list = target->getAbove<ScrollView>()) {
        auto tile = target->parent()->getAbove<Control>();
        list->show(tile ? *tile->object : *target);
    }
    auto here = [&](Vec point) { return object->fromWorld(target->toWorld()(point)); };
    const Rect box = target->rect();
    const Vec middle = here(box.centre()), edge = object->size() / 2;
    const float height = here(box.max).y - here(box.min).y;
    const float tip = height * 0.4f;  // on the edge: the picture of the control explains it
    const float end = middle.y > 0 ? 1 : -1;
    // With the middle at 300, a height of 100 and a screen edge at 400, 300 + 40 + 110 is too
    // much, so the hand comes from the centre side. With the edge at 600 it fits outside.
    const bool hasRoom = std::abs(middle.y) + tip + handLength < edge.y;
    const float from = hasRoom ? end : -end;
    const bool isAtSide = std::abs(middle.x) + handLength / 2 > edge.x;
    const float lean = !isAtSide ? 0 : middle.x < 0 ? 30 : -30;
    hand->setPosition(middle + Vec{0, from * tip});
    hand->setRotation(from > 0 ? 180 - lean : lean);
    Vec start = hand->anchoredPosition();
    moveTo(hand, start + Vec{0, from * 14}, 0.5f).from({start.x, start.y}).swings();
    bubble->setSize({std::min(widest, object->size().x - 2 * gap), bubble->size().y});
    // A hand on the centre side stands between control and words, so they move on by its length.
    // For a height of 100 and a bubble of 120 that is 50 + 60 + 24 = 134, or 244 with the hand.
    float away = height / 2 + bubble->size().y / 2 + gap + (hasRoom ? 0 : handLength);
    float most = edge.y - bubble->size().y / 2 - gap;
    bubble->setPosition({0, wordsAtTop ? most : std::clamp(middle.y - end * away, -most, most)});
}

void HelpScreen::hidden() {
    if (target)
        if (auto layer = target->get<Layer>()) destroy(layer);
}

// Lies outside this screen, yet the keys begin there.
Ref<Control> HelpScreen::firstControl() const { return target ? target->get<Control>() : Ref<Control>(); }

void HelpScreen::onKey(KeyPress key) {
    if (!isOnTop() || !Gate::isOpen()) return;
    // Fetched before the help closes, and pressed only afterwards, so that the control acts with
    // its own screen on top again.
    auto control = firstControl();
    leave();
    if (key.submits() && control) control->submit();
}

void HelpScreen::touched() {
    if (Gate::isOpen()) leave();
}

// Not back(), which would close whatever lies on top by now.
void HelpScreen::leave() { Screens::close(object); }
