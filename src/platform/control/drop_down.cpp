/*
 * Lets one of several texts be chosen from a list that opens and closes. offer() makes a copy of
 * the model line for each text, so a line and its text share one number. A finger comes in through
 * pick() and keys through editsWith(), and both close the list before choose() stores the number,
 * renews the label and tells `changed`. Whether it is open is known only from the list being
 * active.
 */
#include "platform/control/drop_down.h"

#include "platform/control/button.h"
#include "platform/data/characters.h"
#include "platform/world/world.h"

namespace {
Registered<DropDown> registered;
constexpr Colour pointedAt{0xFF, 0xE0, 0x8A}, plain{0xFF, 0xFF, 0xFF};
}  // namespace

void DropDown::fields(Fields& f) {
    Control::fields(f);
    f("label", label);
    f("list", list);
    f("line", line);  // of the list: all others are copies of it
    f.may("options", options);
    f.may("chosen", choice);
    f.may("changed", changed);
    f("pick", &DropDown::pick);
}

void DropDown::started() {
    line->setActive(false);
    list->setActive(false);
    // Texts offered before the start win over the `options` field.
    if (texts.empty()) offer(split(options, ","));
}

void DropDown::offer(std::vector<std::string> offered) {
    texts = std::move(offered);
    for (const auto& old : lines) destroy(old);
    lines.clear();
    for (size_t i = 0; i < texts.size(); ++i) {
        Object* made = line->copy("Option_" + std::to_string(i));
        show(*made, static_cast<int>(i));
        made->setActive(true);
        made->setParent(line->parent());
        lines.emplace_back(made);
    }
    // The number is kept, not the text: choice 4 with three new options becomes 2, and `changed`
    // isn't called. With no options choose() returns at once and the label stays as it was.
    choose(std::clamp(choice, 0, std::max(0, static_cast<int>(texts.size()) - 1)));
}

void DropDown::show(Object& where, int option) const {
    auto text = where.getBelow<Text>(true);
    const std::string& words = texts[option];
    if (words.starts_with("txt_"))
        text->setId(words);
    else
        text->set(words);
}

void DropDown::choose(int option, bool tells) {
    if (option < 0 || option >= static_cast<int>(texts.size())) return;
    bool isNew = option != choice;
    choice = option;
    // Also for the same number, since offer() may have put other words behind it.
    show(*label->object, choice);
    if (tells && isNew) changed(object, std::to_string(choice));
}

bool DropDown::isOpen() const { return list->isActive(); }

void DropDown::submit() {
    if (isOpen()) return endEditing();
    // Having the focus matters: losing it is what closes the list in focusChanged().
    world().focus.choose(this);
    list->setActive(true);
    point(choice);
}

void DropDown::endEditing() { list->setActive(false); }
void DropDown::focusChanged(bool has) {
    if (!has) endEditing();
}

void DropDown::pick(Object* picked) {
    endEditing();
    for (size_t i = 0; i < lines.size(); ++i)
        if (lines[i] == picked) choose(static_cast<int>(i), true);
}

void DropDown::point(int option) {
    pointed = std::clamp(option, 0, static_cast<int>(lines.size()) - 1);
    for (size_t i = 0; i < lines.size(); ++i)
        lines[i]->get<Image>()->setColour(static_cast<int>(i) == pointed ? pointedAt : plain);
}

bool DropDown::editsWith(const KeyPress& press) {
    if (!isOpen()) return false;
    if (press.key == Key::Up || press.key == Key::Down) {
        point(pointed + (press.key == Key::Up ? -1 : 1));
    } else if (press.submits()) {
        int picked = pointed;
        endEditing();
        choose(picked, true);
    } else if (press.key == Key::Escape) {
        endEditing();
    }
    // While the list is open other keys are used up as well, so that none does something else
    // behind it.
    return true;
}
