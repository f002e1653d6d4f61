#include "shell/help.h"

#include <algorithm>

#include "platform/control/scroll.h"
#include "platform/data/preferences.h"
#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "store/children.h"

namespace {
Registered<HelpScreen> registered;

struct Help {
    const char *screen, *seen, *lifts;  // `seen` is a value of the child if it begins with @, else of the device
};
constexpr Help helps[] = {
    {"TopicHelp", "isShowChangeOperatorHelp", "Chooser"},
    {"GradeHelp", "isChangeGradeHelpShown", "Chooser"},
    {"GradeTabHelp", "isGradeButtonHelpShown", "GradeTab"},
    {"AnswerTypeHelp", "@isShowQuestionTypeSetHelp", "AnswerType"},
    {"CarriesHelp", "@isShowAutoCarrySetHelp", "Carries"},
    {"TimesTableHelp", "@isShowTableDisplayHelp", "Table"},
    {"OtherTableHelp", "@isOnceSequencialMultiplicationStart", "Table"},
    {"PencilHelp", "@isShownDifficultyHelp", "Edit"},
    {"QuestionMarkHelp", "@isShownMainMenuHelpButtonHelp", "Help"},
    {"SignsHelp", "@isShowAutoSignHelp", "Signs"},
    {"DailyHelp", "@isShowDailyChallengeHelp", "TimeTrack"},
    {"AutoFillHelp", "@isShowAutoFillStepsHelp", "AutoFill"},
    {"MemoryHelp", "@IsShowMemoryMatchHelp", "QueCard_1"},
};

constexpr int above = 5;  // the layer of what stays bright
constexpr float handLength = 110, gap = 24;

bool wasSeen(const std::string& value) {
    return value[0] == '@' ? Children::number(value.substr(1)) != 0 : Preferences::integer(value) != 0;
}
void markSeen(const std::string& value) {
    if (value[0] == '@')
        Children::set(value.substr(1), "1");
    else
        Preferences::set(value, 1);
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
    auto help = std::find_if(std::begin(helps), std::end(helps), [&](const Help& h) { return h.screen == screen; });
    auto top = Screens::topScreen();
    if (help == std::end(helps) || !top || wasSeen(help->seen)) return false;
    auto target = shownBelow(*top, help->lifts);
    if (auto around = top->parent()->getAbove<ScreenRoot>(); !target && around)  // the bar around a game
        target = shownBelow(*around->object, help->lifts);
    if (!target) return false;
    markSeen(help->seen);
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
