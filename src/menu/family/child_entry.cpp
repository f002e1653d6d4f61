/*
 * Edits one child's name and picture, and either adds a child or renames one, depending on whether
 * `child` is empty. The opener sets `child` after it has opened the screen, and started() reads it
 * to fill the field and to switch on a face. onName() judges a text and decides whether the save
 * button can be used. onSave() stores the name first and then files the picture under it, so a
 * refused name leaves the pictures as they are.
 */
#include "menu/family/child_entry.h"

#include <unicode/uscript.h>

#include <algorithm>

#include "locale/locale.h"
#include "platform/control/button.h"
#include "platform/control/field.h"
#include "platform/data/characters.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "store/children.h"

static Registered<ChildEntry> registered;

void ChildEntry::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("field", field);
    f("faces", faces);
    f("notice", notice);
    f("save", save);
    f.may("isFirst", isFirst);
    f("onName", &ChildEntry::onName);
    f("onEntered", &ChildEntry::onEntered);
    f("onRefused", &ChildEntry::onRefused);
    f("onFace", &ChildEntry::onFace);
    f("onSave", &ChildEntry::onSave);
}

void ChildEntry::started() {
    notice->object->setActive(false);
    // At the first start the child who is active is renamed, but the field isn't filled with that
    // child's name.
    if (isFirst) child = Children::active();
    if (!child.empty() && !isFirst) field->set(child);
    faceButton(child.empty() ? freeFace() : Children::pictureOf(child))->set(true, false);
    // Called by hand so that the notice and the save button fit the starting text before anything
    // is typed.
    onName(field->value());
    if (child.empty() || isFirst) field->submit();
}

Ref<Toggle> ChildEntry::faceButton(const std::string& face) const {
    // A picture without a button of that name falls back to the first face, so `faces` needs at
    // least one child.
    auto button = faces->object->find(face);
    return (button ? button : faces->object->child(0))->get<Toggle>();
}

// The picture that the fewest children have.
std::string ChildEntry::freeFace() const {
    auto names = Children::allNames();
    auto users = [&](const Toggle* face) {
        return std::ranges::count(names, face->changed.text, &Children::pictureOf);
    };
    // Of equal counts the first wins: with 2, 0 and 0 users the second face is taken. Without
    // children it is the first face.
    return std::ranges::min(faces->object->allBelow<Toggle>(true), {}, users)->changed.text;
}

// A name that another child has can be sent off: then the notice says so. One that can't be is explained at once.
void ChildEntry::onName(std::string typed) {
    NameProblem problem = Children::problemWith(trimmed(typed), child);
    std::string sign = Children::forbiddenSign(trimmed(typed));
    // The text is set in either case but shown only for a forbidden name. A taken one stays
    // unmentioned until onSave().
    notice->set(sign.empty() ? Languages::text("txt_NameTaken") : Languages::textWith("txt_NotInNames", sign));
    notice->object->setActive(problem == NameProblem::Forbidden);
    save->setUsable(problem == NameProblem::None || problem == NameProblem::Taken);
}

// The next Enter sends it off.
void ChildEntry::onEntered() {
    if (save->isUsable()) world().focus.choose(save);
}

// The sign itself can't be shown: "Emoji" or "Georgian" says what it is.
void ChildEntry::onRefused(std::string sign) {
    UErrorCode fault = U_ZERO_ERROR;
    // Only the first character of `sign` decides, so it mustn't be empty. A Georgian letter gives
    // "Georgian".
    const UScriptCode script = uscript_getScript(static_cast<UChar32>(decoded(sign).front()), &fault);
    const bool isEmoji = script == USCRIPT_COMMON || script == USCRIPT_UNKNOWN;  // unknown: a new one
    notice->set(Languages::textWith("txt_NotInNames", isEmoji ? "Emoji" : uscript_getName(script)));
    notice->object->setActive(true);
}

// Only the sound: which face is on is read from the group in onSave().
void ChildEntry::onFace() { Audio::choose(); }

Sequence ChildEntry::onSave(Object* button) {
    if (!press(button)) co_return;
    field->endEditing();
    // Read once before the waits, so that the check after the second's pause can tell whether
    // something else was typed meanwhile.
    std::string name = trimmed(field->value());
    // A change of the picture alone comes this way too, as a rename to the same name.
    NameProblem problem = child.empty() ? Children::add(name, true) : Children::rename(name, child);
    if (problem != NameProblem::None) {
        notice->setId(problem == NameProblem::Taken ? "txt_NameTaken" : "txt_NotSaved");
        notice->object->setActive(true);
        co_await seconds(1);
        notice->object->setActive(false);
        if (isFirst && problem == NameProblem::NotSaved) {  // one can play all the same
            Screens::close(object);
            co_return;
        }
        // Only a new child's refused name is cleared, and only if it still stands there unchanged.
        if (child.empty() && trimmed(field->value()) == name) field->set("", true);
        if (!field->isEditing()) field->submit();
        co_return;
    }
    Children::setPicture(name, faces->chosen()->changed.text);
    co_await pressed();
    Screens::close(object);
}
