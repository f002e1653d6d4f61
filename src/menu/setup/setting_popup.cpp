#include "menu/setup/setting_popup.h"

#include <algorithm>

#include "menu/setup/way_in.h"
#include "platform/control/button.h"
#include "platform/data/characters.h"
#include "platform/layout/groups.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "shell/gate.h"
#include "shell/topics.h"

namespace {
Registered<SettingRow> row;
Registered<SettingPopup> popup;

constexpr Colour chosenTile{0x7C, 0xCB, 0xFA}, otherTile{0xFF, 0xFF, 0xFF};
constexpr float gap = 12, tileHeight = 88, widestTile = 262, headingHeight = 48;
constexpr float signWidth = 12.8f, tilePadding = 36;
constexpr float lineGap = 16, columnGap = 28;
constexpr float aroundSheet = 74;
constexpr float aboveRows = 68, belowRows = 148, boxHeight = 88;  // the card's title and buttons; "Don't ask again"
}  // namespace

// --- one row ---

void SettingRow::fields(Fields& f) {
    f("headingText", headingText);
    f("lock", lock);
    f("grid", grid);
    f("tile", tile);
    f("all", all);
    f.may("entry", entry);
    f.may("heading", heading);
    f.may("where", where);
    f.may("written", written);
    f.may("single", single);
    f.may("inOrder", inOrder);
    f.may("isCaption", isCaption);
    f.may("byGrade", byGrade);
    f.may("hasAll", hasAll);
    f.may("least", least);
    f.may("among", among);
    f.may("unlocks", unlocks);
    f.records("choice", choices);
    f("onChoice", &SettingRow::onChoice);
    f("onAll", &SettingRow::onAll);
}

void SettingRow::open(const Way& button, const GradeLimits& details) {
    setting.emplace(*this, button, details);
    object->setActive(setting->isAsked());
    headingText->setActive(!heading.empty());
    headingText->get<Text>()->setId(heading);
    all->setActive(hasAll);
    tile->setActive(false);
    for (const SettingChoice& choice : setting->choices()) {
        Object* each = tile->copy(choice.value);
        std::string label = setting->labelOf(choice);
        longest = std::max(longest, signCount(label));
        each->find("Label")->get<Text>()->set(label);
        // Sums run from left to right in every language; words and ranges as the language does.
        bool isText = choice.label.starts_with("txt") || choice.label.starts_with("[");
        each->find("Label")->setFixedDirection(!isText || choice.label == "[plain]" || choice.label == "[carried]");
        each->setActive(true);
        each->setParent(grid);
    }
    all->toFront();
    refresh();
}

void SettingRow::follow(Object* each, bool isChosen) const {
    each->get<Image>()->setColour(isChosen ? chosenTile : otherTile);
    each->find("Check")->setActive(isChosen);
    each->get<Button>()->setUsable(!setting->isLocked());
}

void SettingRow::refresh() {
    lock->setActive(setting->isLocked());
    follow(all, setting->hasAll());
    for (const SettingChoice& choice : setting->choices()) follow(grid->find(choice.value), setting->has(choice.value));
}

// As many in a line as their labels allow, and about as many in each line.
float SettingRow::layOut(float width) {
    int count = static_cast<int>(setting->choices().size()) + (hasAll ? 1 : 0);
    float wanted = static_cast<float>(longest) * signWidth + tilePadding;
    int most = std::clamp(static_cast<int>((width + gap) / (wanted + gap)), 1, count);
    int lines = (count + most - 1) / most, columns = (count + lines - 1) / lines;
    float each = std::min((width + gap) / static_cast<float>(columns) - gap, widestTile);
    grid->get<Grid>()->setColumns(columns);
    grid->get<Grid>()->setCell({each, tileHeight});
    float above = heading.empty() ? 0 : headingHeight;
    grid->setEdges({0, 0, 0, above});
    return above + static_cast<float>(lines) * (tileHeight + gap) - gap;
}

void SettingRow::onChoice(Object* pressedTile) {
    if (!tick(pressedTile)) return;
    setting->press(pressedTile->name);
    object->getAbove<SettingPopup>()->refresh();
}

void SettingRow::onAll(Object* pressedTile) {
    if (!tick(pressedTile)) return;
    setting->pressAll();
    object->getAbove<SettingPopup>()->refresh();
}

// --- the card ---

void SettingPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("sheet", sheet);
    f("list", list);
    f("header", header);
    f("dontShow", dontShow);
    f("onDontShow", &SettingPopup::onDontShow);
    f("onPlayBtnClick", &SettingPopup::onPlayBtnClick);
}

void SettingPopup::woken() { world().onResize.subscribe(this, &SettingPopup::resized); }

void SettingPopup::open(const Way& forButton, const GradeLimits& forDetails) {
    button = &forButton;
    details = forDetails;
    header->setId(captionOf(*button));
    header->object->parent()->get<Image>()->setColour(topicNamed(button->topic).face);
    for (SettingRow* each : list->allBelow<SettingRow>(true)) each->open(*button, details);
    dontShow->setActive(mayStayAway(*button));
    dontShow->get<Toggle>()->set(staysAway(*button), false);
    layOut();
}

void SettingPopup::refresh() {
    for (SettingRow* each : list->allBelow<SettingRow>()) each->refresh();
}

// One below the other; on wide screens in two columns, the next always where there is more room.
void SettingPopup::layOut() {
    if (!button) return;
    auto rows = list->allBelow<SettingRow>();
    bool isWide = Wide::isNow(), isPaired = isWide && rows.size() > 1;
    float room = list->size().x, width = isPaired ? (room - columnGap) / 2 : room;
    float left = lineGap, right = lineGap;
    for (SettingRow* row : rows) {
        bool isRight = isPaired && right < left;
        float& top = isRight ? right : left;
        float height = row->layOut(width);
        row->object->setPlacing(placingOn("topLeft", {isRight ? width + columnGap : 0, -top}, {width, height}));
        top += height + lineGap;
    }
    float top = std::max(left, right);
    list->setSize({room, top});
    float below = belowRows + (dontShow->isActive() && !isWide ? boxHeight : 0);
    auto window = list->parent();
    window->setEdges({window->edges().left, below, window->edges().right, aboveRows});
    float highest = isWide ? sheet->parent()->size().y - aroundSheet : 1010;
    sheet->setSize({sheet->size().x, std::min(highest, top + aboveRows + below)});
}

void SettingPopup::onDontShow(bool on) { setStaysAway(*button, on); }

Sequence SettingPopup::onPlayBtnClick(Object* pressedButton) {
    if (!press(pressedButton)) co_return;
    co_await pressed();
    const Way& chosen = *button;
    GradeLimits told = details;
    Screens::close(object);
    startGame(chosen, told);
}
