/*
 * Edits a line of text with a caret that blinks. submit() begins: it takes the focus, asks for
 * text input and starts the blinking; endEditing() takes the last two back and tells `ended`. In
 * between, typed(), rewrite() and backspace() all go through set(), which limits, shows and
 * reports the new content. Without `editing` the typing methods do nothing.
 */
#include "platform/control/field.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/draw/font.h"
#include "platform/world/world.h"

static Registered<TextField> registered;

void TextField::fields(Fields& f) {
    Control::fields(f);
    f("label", label);
    f.may("hint", hint);
    f.may("value", content);
    f.may("limit", limit);
    f.may("onlyDigits", onlyDigits);
    f.may("replaces", replaces);
    f.may("changed", changed);
    f.may("ended", ended);
    f.may("entered", entered);
    f.may("refused", refused);
}

void TextField::started() { show(); }

void TextField::show() {
    if (hint) hint->setActive(content.empty() && !editing);
    // Between blinks a space stands where the caret was, so the text still ends in one more sign.
    label->set(content + (caret ? "|" : editing ? " " : ""));
}

void TextField::blink() {
    caret = !caret;
    show();
}

void TextField::submit() {
    if (editing) return;  // a tap on the field that one is writing in
    editing = true;
    isOld = replaces;
    world().focus.choose(this);
    world().input.setWantsText(true);
    caret = true;
    every(0.5f, &TextField::blink);
    show();
}

void TextField::focusChanged(bool has) {
    if (!has) endEditing();
}

void TextField::endEditing() {
    if (!editing) return;
    // Cleared before anything is called, so a second call, as from a loss of focus, returns at
    // once and `ended` comes once for each edit.
    editing = caret = false;
    cancel(&TextField::blink);
    world().input.setWantsText(false);
    show();
    ended(object, content);
}

bool TextField::editsWith(const KeyPress& press) {
    if (!editing) return false;
    // Ends the edit but leaves the key unused, so that it can still move the focus.
    if (press.key == Key::Up || press.key == Key::Down || press.key == Key::Tab) return endEditing(), false;
    if (press.key == Key::Backspace)
        backspace();
    else if (press.key == Key::Enter || press.key == Key::PadEnter || press.key == Key::Escape)
        endEditing();
    // `ended` has been called by now, so it comes before `entered`. Escape gives only `ended`, and
    // keeps what was typed.
    if (press.key == Key::Enter || press.key == Key::PadEnter) entered(object, content);
    return true;
}

std::string TextField::fitting(const std::string& text) const {
    std::string result;
    for (char c : Font::known(text))
        if (!onlyDigits || (c >= '0' && c <= '9')) result += c;
    return result;
}

void TextField::refuseUnknown(const std::string& text) {
    const std::u32string all = decoded(text), known = decoded(Font::known(text));
    // Compared with what the fonts know, not with fitting(): a letter dropped by onlyDigits isn't
    // reported. An unknown sign at the very end is found too, as the shorter text ends there.
    if (all != known) refused(object, encoded(*std::ranges::mismatch(all, known).in1));
}

void TextField::rewrite(const std::string& all) {
    if (!editing) return;
    isOld = false;
    set(fitting(all), true);
    refuseUnknown(all);
}

void TextField::typed(const std::string& text) {
    if (!editing || (content.empty() && text == " ")) return;  // that was the key that began it
    const std::string more = fitting(text);
    // With "12" to be replaced, 5 gives "5" and then 6 gives "56". Text of which nothing fits
    // replaces nothing.
    if (!more.empty()) {
        set(isOld ? more : content + more, true);
        isOld = false;
    }
    refuseUnknown(text);
}

void TextField::backspace() {
    // Whoever deletes one sign wants to keep the rest, so the next typing is added to it.
    isOld = false;
    set(firstLetters(content, letterCount(content) - 1), true);
}

void TextField::set(std::string value, bool tells) {
    // Only typing has a limit, and what was longer before may stay so.
    if (limit > 0 && tells) value = firstLetters(value, std::max(limit, letterCount(content)));
    // Typing cut back to what stood there ends here: with limit 5 and five signs, a sixth calls no
    // `changed`.
    if (value == content) return;
    content = std::move(value);
    show();
    if (tells) changed(object, content);
}
