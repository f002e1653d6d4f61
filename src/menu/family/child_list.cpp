/*
 * Shows a row for each child, and leads from it to playing, editing or deleting. show() brings the
 * rows into line with the stored names, at the start and whenever Children::onChange calls. A row
 * has no record of its own: the child's name in its buttons' click text identifies it, and the
 * handlers get a name too. Deleting goes through a popup of its own, then through the grown-up
 * gate, and only then to Children.
 */
#include "menu/family/child_list.h"

#include <algorithm>

#include "locale/locale.h"
#include "menu/family/child_entry.h"
#include "menu/family/grown_up_gate.h"
#include "platform/control/button.h"
#include "platform/control/scroll.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "shell/colours.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<ChildList> list;
Registered<DeleteChildPopup> deletion;

constexpr int mostChildren = 30;

// The name that a row stands for. show() compares it with the stored names, so it must be set on a
// new row before it counts as known.
const std::string& childOf(const Object& row) { return row.find("Toggle")->get<Button>()->click.text; }
}  // namespace

void ChildList::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("row", row);
    f("scroll", scroll);
    f.may("add", add);
    f.may("hint", hint);
    f.may("closes", closes);
    f("onChild", &ChildList::onChild);
    f("onEdit", &ChildList::onEdit);
    f("onDelete", &ChildList::onDelete);
}

void ChildList::woken() {
    // The row is the pattern for the others: it stays hidden, and show() copies it and passes over
    // it.
    row->setActive(false);
    Children::onChange.subscribe(this, &ChildList::show);
}

void ChildList::started() { show(); }

Ref<Control> ChildList::firstControl() const { return closes ? playing : ScreenRoot::firstControl(); }

// The newest child stands first. Rows that are there stay, so that the keys keep their place.
void ChildList::show() {
    auto names = Children::allNames();
    // Turned round to have the newest first: Ann, Ben, Cem becomes Cem, Ben, Ann.
    std::reverse(names.begin(), names.end());
    Object* parent = row->parent();
    std::vector<Object*> rows;
    // Goes through a copy of the list, since destroying rows may change the parent's own.
    for (Object* each : std::vector<Object*>(parent->children())) {
        if (each == row) continue;
        // The name is the key, so a renamed child loses its old row here and gets a new one below.
        if (std::ranges::find(names, childOf(*each)) == names.end())
            destroy(each);
        else
            rows.push_back(each);
    }
    for (size_t i = 0; i < names.size(); ++i) {
        auto known = std::ranges::find_if(rows, [&](Object* each) { return childOf(*each) == names[i]; });
        Object* each = known != rows.end() ? *known : row->copy(names[i]);
        if (known == rows.end()) {
            // The edit and delete buttons need the name as well as the toggle does, so all buttons
            // of the row get it.
            for (Button* button : each->allBelow<Button>(true)) button->click.text = names[i];
            each->setActive(true);
            each->setParent(parent);
        }
        // Kept rows are moved too: a new child takes index 0 and shifts the others by one.
        each->setIndex(static_cast<int>(i));
        bool plays = names[i] == Children::active();
        auto button = each->find("Toggle");
        button->get<Image>()->setColour(plays ? colours::chosen : Colour{255, 255, 255});
        button->find("Chosen")->setActive(plays);
        button->findDeep("Face")->get<Image>()->setSprite(Sprite::named(Children::pictureOf(names[i])));
        button->find("Name")->get<Text>()->set(names[i]);
        // The last child can't be deleted. A list whose rows have no bin skips this.
        if (auto bin = each->find("DeleteChild")) bin->get<Control>()->setUsable(names.size() > 1);
        if (!plays) continue;
        // Remembered for firstControl(), which uses it in the list that closes with the choice.
        playing = button->get<Control>();
        scroll->show(*each);
    }
    if (add) add->setActive(names.size() < mostChildren);
    if (hint) hint->setActive(names.size() == 1);
}

Sequence ChildList::onChild(Object* button, std::string child) {
    if (!press(button)) co_return;
    co_await pressed();
    // Pressing the child who plays already changes nothing, but still closes the players' list.
    if (child != Children::active()) Children::activate(child);
    if (closes) Screens::close(object);
}

Sequence ChildList::onEdit(Object* button, std::string child) {
    if (!press(button)) co_return;
    co_await pressed();
    // The name is handed over after opening, so it has to be there before the screen's started()
    // reads it.
    Screens::open("EditChild")->get<ChildEntry>()->child = child;
}

Sequence ChildList::onDelete(Object* button, std::string child) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::open("DeleteChild")->get<DeleteChildPopup>()->child = child;
}

void DeleteChildPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("question", question);
    f("onYes", &DeleteChildPopup::onYes);
}

void DeleteChildPopup::started() {
    question->set(Languages::textWith("txtDeleteProfileConfirm", replaced(child, " ", "\u00A0")));  // in one line
}

Sequence DeleteChildPopup::onYes(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    // The popup stays open beneath the gate. It closes only in deleteChild(), so whoever fails at
    // the gate finds the question still there.
    askGrownUp({this, &DeleteChildPopup::deleteChild});
}

void DeleteChildPopup::deleteChild() {
    Children::remove(child);
    Screens::close(object);
}
