/*
 * Shows a pad of keys copied from one pattern, with backspace and, if wanted, skip among the
 * signs. setKeys stores the signs and adds copies when there are too few; arrange puts the signs
 * in order, sizes the keys and labels them. A press arrives at onPressed with the text its label
 * gave it, and goes on as skipped or typed.
 */
#include "boards/keypad.h"

#include <algorithm>

#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"

namespace {
Registered<Keypad> registered;
constexpr float gap = 12;

const std::string skip = "skip";

constexpr const char* backspace = Keypad::backspace;

// Twelve places, or fifteen for up to thirteen signs. Backspace keeps its place, whatever the others say.
std::vector<std::string> inOrder(std::vector<std::string> signs, bool isTall) {
    bool isMany = signs.size() > 10;
    // Missing signs become empty places, and signs after the thirteenth are dropped.
    signs.resize(isMany ? 13 : 10);
    // With ten digits, a tall pad ends in backspace, 0, skip. A wide one has backspace at the end
    // of the first row and skip below it.
    signs.insert(isMany ? signs.end() : signs.begin() + (isTall ? 9 : 5), backspace);
    signs.push_back(skip);
    return signs;
}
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
    setKeys({"1", "2", "3", "4", "5", "6", "7", "8", "9", "0"});
    world().onResize.subscribe(this, &Keypad::resized);
}

// The keys stay and only change what they say, so that one may do so while a finger is on it.
void Keypad::setKeys(const std::vector<std::string>& signs) {
    if (signs == values) return;
    values = signs;
    // Keys are added but not removed; arrange hides those that aren't needed.
    while (keys.size() < inOrder(values, false).size()) {
        keys.emplace_back(key->copy());
        keys.back()->setParent(object);
    }
    arrange();
}

void Keypad::arrange() {
    Vec room = object->size();
    bool isTall = room.y > room.x;
    auto order = inOrder(values, isTall);
    size_t columns = isTall ? 3 : order.size() == 12 ? 6 : 5, rows = order.size() / columns;
    // One gap is added because the last key has none after it: 600 with six columns gives 612 / 6
    // - 12 = 90.
    Vec size = (room + Vec{gap, gap}) / Vec{static_cast<float>(columns), static_cast<float>(rows)} - Vec{gap, gap};
    for (size_t i = 0; i < keys.size(); ++i) {
        bool isUsed = i < order.size() && !order[i].empty() && (order[i] != skip || withSkip);
        keys[i]->setActive(isUsed);
        if (!isUsed) continue;
        label(*keys[i], order[i]);
        Vec cell{static_cast<float>(i % columns), static_cast<float>(i / columns)};
        keys[i]->setSizeDelta(size);
        keys[i]->setAnchoredPosition(
            {(size.x - room.x) / 2 + cell.x * (size.x + gap), (room.y - size.y) / 2 - cell.y * (size.y + gap)});
    }
}

void Keypad::label(Object& made, const std::string& value) {
    bool isSign = value != backspace && value != skip;
    made.name = "Key_" + value;
    made.find("Txt")->setActive(isSign);
    made.find("Icon")->setActive(!isSign);
    if (isSign)
        made.find("Txt")->get<Text>()->set(withMinus(value));
    else
        made.find("Icon")->get<Image>()->setSprite(Sprite::named(value == backspace ? "back" : "skip"));
    made.get<Image>()->setColour(isSign ? Colour{} : Colour{0xCF, 0xE7, 0xFA});
    made.get<Button>()->click.text = value;
}

void Keypad::show(bool shown, bool withSkip) {
    object->setActive(shown);
    this->withSkip = withSkip;
    arrange();
}

void Keypad::onPressed(Object* pressed, std::string value) {
    if (value == skip)
        skipped(pressed);
    else
        typed(pressed, value);
}

std::string Keypad::keyFor(const std::string& typed) const {
    if (typed.empty()) return {};
    auto same = std::ranges::find(values, typed);
    const std::string meant = typed == "p" ? "π" : typed == "x" ? "×" : typed;
    // An exact key goes first, so "x" finds a key "x" before "×". Otherwise the first sign that
    // begins with what was typed is taken.
    if (same == values.end())
        same = std::ranges::find_if(values, [&](const auto& sign) { return sign.starts_with(meant); });
    return same == values.end() ? "" : *same;
}
