#include "menu/main_screen.h"

#include <algorithm>

#include "locale/locale.h"
#include "platform/control/scroll.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/topics.h"
#include "store/catalogue.h"
#include "store/children.h"

namespace {
Registered<MainScreen> hub;
Registered<ChooserPopup> chooser;
using Children = MultiUserController;

int buttonIndex(const ModeButton& button) {
    return Children::GetGameplayDetailsFromVisibleModeData(button.topic, button.slot).attribute("ButtonIndex").as_int();
}

bool isOffered(const ModeButton& button) {
    auto record = Children::GetGameplayDetailsFromVisibleModeData(button.topic, button.slot);
    return record.attribute("isVisible").as_int() == 1 && GameUIController::exists(button);
}

bool hasGames(const std::string& topic) {
    return std::any_of(modeButtons().begin(), modeButtons().end(),
                       [&](const ModeButton& b) { return b.topic == topic && isOffered(b); });
}

bool onGradeTab() { return Children::GetCurrentChildValueInt("LastOpenTab") == 2; }
int grade() { return Children::GetCurrentChildValueInt("CurrentSelectedGrade"); }

std::string gradeName(int grade) {
    return grade == 0 ? LocaleManager::GetTextFromID("txt_Kindergarten")
                      : LocaleManager::GetFormattedTextFromID("txt_Grade", {"###", std::to_string(grade)});
}
}  // namespace

void MainScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("list", list);
    f("tile", tile);
    f("group", group);
    f("scroll", scroll);
    f("childName", childName);
    f("childFace", childFace);
    f("choice", choice);
    f("sign", sign);
    f("topicTab", topicTab);
    f("gradeTab", gradeTab);
    f("onTab", &MainScreen::onTab);
    f("onModeButton", &MainScreen::onModeButton);
    f("onChildButtonClick", &MainScreen::onChildButtonClick);
}

void MainScreen::woken() {
    tile->setActive(false);
    group->setActive(false);
    Children::onCurrentChildChange.subscribe(this, &MainScreen::build);
    LocaleManager::OnLocaleChangedEvent.subscribe(this, &MainScreen::localeChanged);
}

void MainScreen::shown() { build(); }

void MainScreen::addGroup(const std::string& topicName,
                          const std::vector<std::pair<const ModeButton*, GradeModeDetails>>& buttons,
                          bool withHeading) {
    if (buttons.empty()) return;
    const Topic& topic = topicNamed(topicName);
    Object* part = group->copy("Content_" + topicName);
    part->find("Heading")->get<Text>()->setId(topic.text);
    part->find("Heading")->setActive(withHeading);
    auto grid = part->find("Grid");
    for (const auto& [button, details] : buttons) {
        Object* each = tile->copy("Btn_" + std::to_string(button->slot));
        each->get<Image>()->setColour(topic.face);
        each->find("Caption")->get<Text>()->setId(captionOf(*button));
        showPicture(each->find("Disc"), button->picture, topic.deep);
        each->setActive(true);
        each->setParent(grid);
        offered.push_back({each, button, details});
    }
    part->setActive(true);
    part->setParent(list);
}

void MainScreen::build() {
    for (Object* child : std::vector<Object*>(list->children()))
        if (child != tile && child != group) destroy(child);
    offered.clear();
    childName->set(Children::CurrentActiveChildName());
    childFace->setSprite(Sprite::named(Children::PictureOf(Children::CurrentActiveChildName())));
    bool byGrade = onGradeTab();
    constexpr Colour front{0xFF, 0xFF, 0xFF}, behind{0xCF, 0xE6, 0xF7};
    topicTab->get<Image>()->setColour(byGrade ? behind : front);
    gradeTab->get<Image>()->setColour(byGrade ? front : behind);
    std::vector<std::pair<const ModeButton*, GradeModeDetails>> buttons;
    if (byGrade) {
        choice->set(gradeName(grade()));
        showPicture(sign, grade() == 0 ? "face" : std::to_string(grade()), topics()[0].deep);
        if (const Grade* chosenGrade = getGradeByName(grade()))
            for (const GradeTopic& topic : chosenGrade->lstOfRootMode_Grade) {
                buttons.clear();
                for (const GradeButton& entry : topic.lstOfSubMode)
                    if (const ModeButton* button = modeButton(topic.ModeName, entry.BtnName);
                        button && isOffered(*button))
                        buttons.push_back({button,
                                           {.CarryBorrowReminderValue = entry.CarryBorrowReminderValue,
                                            .MultiSelectValue = entry.MultiSelectValue}});
                addGroup(topic.ModeName, buttons, true);
            }
    } else {
        std::string topic = Children::GetCurrentChildValueString("selectedOperator");
        choice->setId(topicNamed(topic).text);
        showPicture(sign, topicNamed(topic).picture, topicNamed(topic).deep);
        for (const ModeButton& button : modeButtons())
            if (button.topic == topic && isOffered(button)) buttons.push_back({&button, {}});
        std::stable_sort(buttons.begin(), buttons.end(),
                         [](const auto& a, const auto& b) { return buttonIndex(*a.first) < buttonIndex(*b.first); });
        addGroup(topic, buttons, false);
    }
    scroll->setPosition({0, 0});
}

void MainScreen::showGame(const ModeButton& button) {
    Children::SetCurrentChildValue("LastOpenTab", "1");
    chooseTopic(button.topic);
    build();
    for (const Offered& each : offered)
        if (each.button == &button) scroll->show(*each.object);
}

void MainScreen::onTab(Object*, int tab) {
    if (!InputController::canInput()) return;
    AudioManager::PlayButtonClickSound();
    Children::SetCurrentChildValue("LastOpenTab", std::to_string(tab));
    build();
    Preferences::set("isGradeButtonHelpShown", 1);
    if (onGradeTab()) firstHelp("ChangeGradeHelp");
}

Sequence MainScreen::onModeButton(Object* pressedButton) {
    if (!press(pressedButton)) co_return;
    co_await pressed();
    for (const Offered& each : std::vector<Offered>(offered))
        if (each.object == pressedButton) {
            GameUIController::play(*each.button, each.details);
            co_return;
        }
}

// Where there is nobody else to choose, one can be added.
Sequence MainScreen::onChildButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    StackManager::SpawnUIScreen(Children::CheckUsersCount() > 1 ? "ChildSelectorPopup" : "AddEditUser");
}

void MainScreen::chooseTopic(const std::string& name) { Children::SetCurrentChildValue("selectedOperator", name); }
void MainScreen::chooseGrade(int number) {
    Children::SetCurrentChildValue("CurrentSelectedGrade", std::to_string(number));
}

// --- choosing a topic or a grade ---

void ChooserPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tile", tile);
    f.may("grades", grades);
    f("onChosen", &ChooserPopup::onChosen);
}

void ChooserPopup::woken() { world().onResize.subscribe(this, &ChooserPopup::resized); }

void ChooserPopup::started() {
    tile->setActive(false);
    grades = onGradeTab();
    auto add = [&](const std::string& name, const Topic& colours, const std::string& picture) {
        Object* each = tile->copy(name);
        each->get<Image>()->setColour(colours.face);
        showPicture(each->find("Disc"), picture, colours.deep);
        if (grades)
            each->find("Caption")->get<Text>()->set(gradeName(readInt(name.substr(6))));
        else
            each->find("Caption")->get<Text>()->setId(colours.text);
        each->setActive(true);
        each->setParent(tile->parent());
    };
    if (grades)
        for (int i = 0; getGradeByName(i); ++i)
            add("Grade_" + std::to_string(i), topics()[static_cast<size_t>(i)], i == 0 ? "face" : std::to_string(i));
    else
        for (const Topic& topic : topics())
            if (hasGames(topic.name)) add(topic.name, topic, topic.picture);
    trim();
}

// Few tiles need no tall card.
void ChooserPopup::trim() {
    auto grid = tile->parent(), frame = object->find("Frame");
    float room = grid->parent()->size().y, wanted = grid->preferredHeight(grid->size().x) + 24;
    if (wanted < room) frame->setSizeDelta(frame->sizeDelta() - Vec{0, room - wanted});
}

Sequence ChooserPopup::onChosen(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    if (grades)
        MainScreen::chooseGrade(readInt(button->name.substr(6)));
    else
        MainScreen::chooseTopic(button->name);
    StackManager::close(object);
    if (auto screen = StackManager::PeekScreen()) screen->get<MainScreen>()->shown();
}
