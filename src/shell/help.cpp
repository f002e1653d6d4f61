#include "shell/help.h"

#include <algorithm>

#include "platform/control/scroll.h"
#include "platform/data/preferences.h"
#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<HelpScreen> registered;

struct Help {
    const char *screen, *seen, *lifts;
    bool isOfChild = true;  // else the device remembers it
};
constexpr Help helps[] = {
    {"TopicHelp", "isShowChangeOperatorHelp", "Chooser", false},
    {"GradeHelp", "isChangeGradeHelpShown", "Chooser", false},
    {"GradeTabHelp", "isGradeButtonHelpShown", "GradeTab", false},
    {"AnswerTypeHelp", answerTypeHelpSeen.key, "AnswerType"},
    {"CarriesHelp", carriesHelpSeen.key, "Carries"},
    {"TimesTableHelp", tableHelpSeen.key, "Table"},
    {"OtherTableHelp", otherTableHelpSeen.key, "Table"},
    {"PencilHelp", difficultyHelpSeen.key, "Edit"},
    {"QuestionMarkHelp", questionMarkHelpSeen.key, "Help"},
    {"SignsHelp", signsHelpSeen.key, "Signs"},
    {"DailyHelp", dailyHelpSeen.key, "TimeTrack"},
    {"AutoFillHelp", autoFillHelpSeen.key, "AutoFill"},
    {"MemoryHelp", memoryHelpSeen.key, "QueCard_1"},
};

constexpr int above = 5;  // the layer of what stays bright
constexpr float handLength = 110, gap = 24;

bool wasSeen(const Help& help) {
    return help.isOfChild ? Children::get(Stored<bool>{help.seen}) : Preferences::integer(help.seen) != 0;
}
void markSeen(const Help& help) {
    if (help.isOfChild)
        Children::set(Stored<bool>{help.seen}, true);
    else
        Preferences::set(help.seen, 1);
}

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
    if (Games::isFor(Purpose::Test)) return false;
    auto help = std::find_if(std::begin(helps), std::end(helps), [&](const Help& h) { return h.screen == screen; });
    auto top = Screens::topScreen();
    if (help == std::end(helps) || !top || wasSeen(*help)) return false;
    auto target = shownBelow(*top, help->lifts);
    if (auto around = top->parent()->getAbove<ScreenRoot>(); !target && around)  // the bar around a game
        target = shownBelow(*around->object, help->lifts);
    if (!target) return false;
    markSeen(*help);
    openHelp(screen, target);
    return true;
}

void openHelp(const std::string& screen, Object* target) {
    if (auto list = target->getAbove<ScrollView>()) {
        auto tile = target->parent()->getAbove<Control>();
        list->show(tile ? *tile->object : *target);
    }
    Screens::open(screen)->get<HelpScreen>()->target = target;
}

void HelpScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("hand", hand);
    f("bubble", bubble);
}

void HelpScreen::woken() {
    world().input.onKey.subscribe(this, &HelpScreen::onKey);
    world().input.onPress.subscribe(this, &HelpScreen::leave);
}

// The hand comes from below if it has room there, and the words stand where there is more.
void HelpScreen::started() {
    if (!target) return;
    target->add<Layer>()->setHeight(above);
    Rect box = target->rect();
    Vec middle = object->fromWorld(target->toWorld()(box.centre()));
    bool isLow = middle.y - handLength < -object->size().y / 2;
    float tip = box.height() * 0.4f;  // on the edge: the picture of the control explains it
    hand->setPosition(middle + Vec{0, isLow ? tip : -tip});
    hand->setRotation(isLow ? 180 : 0);
    moveTo(hand, hand->anchoredPosition() + Vec{0, isLow ? 14.f : -14.f}, 0.5f).swings();
    bubble->setSize({std::min(bubble->size().x, object->size().x - 2 * gap), bubble->size().y});
    float away = box.height() / 2 + bubble->size().y / 2 + gap;
    float place = middle.y > 0 ? middle.y - away - handLength : middle.y + away + (isLow ? handLength : 0);
    float most = (object->size().y - bubble->size().y) / 2 - gap;
    bubble->setPosition({0, std::clamp(place, -most, most)});
}

void HelpScreen::hidden() {
    if (target)
        if (auto layer = target->get<Layer>()) destroy(layer);
}

Ref<Control> HelpScreen::firstControl() const { return target ? target->get<Control>() : Ref<Control>(); }

void HelpScreen::onKey(KeyPress key) {
    if (!Screens::isOnTop(*this)) return;
    auto control = firstControl();
    leave();
    if (key.submits() && control) control->submit();
}

void HelpScreen::leave() { Screens::close(object); }
