/*
 * Builds a keypad from one model key and a table, and lays it out anew whenever it is shown or its
 * window changes size. The keys are made once, on waking, in the order of the table, so that key
 * and place share an index. A press comes back with the key's value and goes to one of two
 * handlers: skip, or typed for the rest.
 */
#include "play/keypad.h"

#include "platform/show/text.h"
#include "platform/world/world.h"

namespace {
Registered<Keypad> registered;
constexpr float gap = 12;

struct Place {
    const char* value;
    const char* icon = "";
    int flat, tall;  // its place in two rows of six, and in four rows of three
};
// Places count from the top left, row by row: backspace is at 5, the end of the first of two rows,
// or at 9, the start of the last of four. Skip must stay the last entry, as show() reaches it as
// the last key.
constexpr Place all[] = {{"1", "", 0, 0}, {"2", "", 1, 1},   {"3", "", 2, 2},      {"4", "", 3, 3},
                         {"5", "", 4, 4}, {"6", "", 6, 5},   {"7", "", 7, 6},      {"8", "", 8, 7},
                         {"9", "", 9, 8}, {"0", "", 10, 10}, {"10", "back", 5, 9}, {"skip", "skip", 11, 11}};
}  // namespace

void Keypad::fields(Fields& f) {
    f("key", key);
    f("typed", typed);
    f("skipped", skipped);
    f("onPressed", &Keypad::onPressed);
}

void Keypad::woken() {
    object->setFixedDirection(true);
    key->setActive(false);
    for (const Place& each : all) {
        Object* made = key->copy(std::string("Key_") + each.value);
        bool isDigit = !*each.icon;
        made->find("Txt")->setActive(isDigit);
        made->find("Icon")->setActive(!isDigit);
        if (isDigit)
            made->find("Txt")->get<Text>()->set(each.value);
        else
            made->find("Icon")->get<Image>()->setSprite(Sprite::named(each.icon));
        if (!isDigit) made->get<Image>()->setColour({0xCF, 0xE7, 0xFA});
        made->get<Button>()->click.text = each.value;
        made->setActive(true);
        made->setParent(object);
        keys.emplace_back(made);
    }
    world().onResize.subscribe(this, &Keypad::resized);
}

void Keypad::arrange() {
    Vec room = object->size();
    bool isTall = room.y > room.x;
    int columns = isTall ? 3 : 6, rows = isTall ? 4 : 2;
    // There is one gap fewer than there are columns, so one is added before dividing. A room 390
    // wide with three columns gives (390 + 12) / 3 - 12 = 122, and 3 * 122 + 2 * 12 is 390 again.
    Vec size{(room.x + gap) / static_cast<float>(columns) - gap, (room.y + gap) / static_cast<float>(rows) - gap};
    for (size_t i = 0; i < keys.size(); ++i) {
        int place = isTall ? all[i].tall : all[i].flat;
        Vec cell{static_cast<float>(place % columns), static_cast<float>(place / columns)};
        keys[i]->setSizeDelta(size);
        // Positions count from the middle of the room: with those numbers the columns lie at -134,
        // 0 and 134.
        keys[i]->setAnchoredPosition(
            {(size.x - room.x) / 2 + cell.x * (size.x + gap), (room.y - size.y) / 2 - cell.y * (size.y + gap)});
    }
}

void Keypad::show(bool shown, bool withSkip) {
    object->setActive(shown);
    keys.back()->setActive(withSkip);
}

void Keypad::onPressed(Object* pressed, std::string value) {
    if (value == "skip")
        skipped(pressed);
    else
        typed(pressed, value);
}
