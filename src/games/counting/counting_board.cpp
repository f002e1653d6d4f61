/*
 * Keeps the parts of one question and the answers that belong in its gaps. show() clears the old
 * parts and has build() add new ones; then ask() empties and highlights one gap at a time, and
 * write() puts an answer there with its mark. Where a board has gaps, gaps and expected share
 * their index, and both stand in the order of asking. solved() fills a copy and leaves the board
 * itself as it is.
 */
#include "games/counting/counting_board.h"

#include "boards/answer_box.h"
#include "boards/answer_options.h"
#include "boards/count.h"
#include "games/counting/counting_face.h"
#include "platform/control/button.h"
#include "platform/data/number.h"
#include "platform/motion/tween.h"
#include "questions/choices.h"

namespace {
constexpr Colour given{0xE8, 0xF3, 0xFC}, found{0xC4, 0xF4, 0xCC};
}

void CountingBoard::fields(Fields& f) { f("cell", cell); }

// Before the first show() there are no parts that layOut() could place. Frames are suited
// afterwards, when the gaps have their sizes.
void CountingBoard::arrange() {
    if (expected.empty()) return;
    layOut(object->size());
    for (const auto& gap : gaps) suitFrame(*gap);
}

void CountingBoard::show(const CountingQuestion& question) {
    destroyChildren(object);
    gaps.clear();
    expected.clear();
    build(question);
    object->wantsOtherSize();
}

// Null past the end, so for each index on a board without gaps; a negative index isn't caught.
Object* CountingBoard::gapAt(int gap) const { return gap < static_cast<int>(gaps.size()) ? &*gaps[gap] : nullptr; }

// Gaps filled earlier lose mark and highlight, but keep their answers.
void CountingBoard::ask(int gap) {
    for (const auto& each : gaps) {
        unmarkAnswer(*each);
        each->get<Image>()->setSprite(Sprite::named("cell"));
    }
    Object* now = gapAt(gap);
    if (!now) return;
    showAnswer(*now, "");
    now->get<Image>()->setSprite(Sprite::named("cell-now"));
    object->wantsOtherSize();  // several digits to be typed are smaller
}

void CountingBoard::write(int gap, const std::string& answer, bool right) {
    if (Object* cell = gapAt(gap)) {
        showAnswer(*cell, answer);
        markAnswer(*cell, right);
        cell->toFront();                          // or the cells below would cover its mark
        // showAnswer() has just decided whether the shape is active, so this has to follow it.
        if (cell->findDeep("Shape")->isActive())  // it has a colour of its own
            cell->find("Mark")->get<Image>()->setSprite(Sprite::named("ring"));
    }
    if (right) done(gap);
}

// The search starts at gap, as those before it are filled. Both lists are swapped alike to keep
// each answer with its gap: with A, B, C and gap 1, choosing C gives A, C, B.
bool CountingBoard::choose(const Object* other, int gap) {
    for (auto i = static_cast<size_t>(gap); i < gaps.size(); ++i) {
        if (gaps[i] != other) continue;
        std::swap(gaps[i], gaps[gap]);
        std::swap(expected[i], expected[gap]);
        return true;
    }
    return false;
}

// Parts are matched with their copies by their index among the children, which is read now because
// write() moves cells to the front. Buttons are destroyed last, as the lookups by index need the
// children complete.
Object* CountingBoard::solved() const {
    Object* copy = object->copy("Solved");
    for (size_t i = 0; i < object->children().size(); ++i)
        if (isTweening(object->children()[i])) copy->children()[i]->setScale(1);  // it was still coming in
    for (size_t i = 0; i < gaps.size(); ++i) {
        Object* gap = copy->children()[gaps[i]->index()];
        unmarkAnswer(*gap);
        gap->get<Image>()->setSprite(Sprite::named("cell"));
        gap->get<Image>()->setColour(found);
        writeDigits(*gap, "", 0, false);  // the child may have begun
        if (auto hint = gap->find("HintObject")) destroy(hint);
        showAnswer(*gap, expected[i]);
    }
    for (const Things& group : counted())
        for (size_t i = 0; i < group.size(); ++i)
            Count::show(*copy->children()[group[i]->index()], static_cast<int>(i) + 1);
    for (Button* button : copy->allBelow<Button>()) destroy(button);  // nothing is to be pressed there
    return copy;
}

// The answer is read as a number; a board with other answers needs its own version, as the clock
// has.
std::vector<std::string> CountingBoard::wrongAnswers(int gap, int optionCount) const {
    return wrongNumbers(readFloat(expected[gap]), optionCount);
}

Object* CountingBoard::add(Object* part) {
    part->setParent(object);
    return part;
}

Object* CountingBoard::addCell(const std::string& value) {
    // The part isn't added yet, so with three children it becomes Block_4.
    Object* each = cell->copy("Block_" + std::to_string(object->children().size() + 1));
    showAnswer(*each, value);
    each->get<Image>()->setColour(given);
    each->setActive(true);
    return add(each);
}

// The order of these calls is the order in which the gaps are asked.
Object* CountingBoard::addGap(const std::string& answer) {
    Object* gap = addCell("");
    gap->get<Image>()->setColour({});
    gaps.emplace_back(gap);
    expected.push_back(answer);
    return gap;
}

Object* CountingBoard::addText(const std::string& text, float size) {
    Object* part = Object::make("Txt");
    auto shown = part->add<Text>();
    shown->setStyle({.bold = true, .size = size, .leastSize = 20, .wraps = false});
    shown->set(text);
    return add(part);
}

Object* CountingBoard::picture(const std::string& sprite, Colour colour) {
    Object* part = Object::make(sprite);
    auto image = part->add<Image>();
    image->setSprite(Sprite::named(sprite));
    image->setColour(colour);
    return part;
}

void CountingBoard::crossOut(Object* part) {
    // Dimmed before the line is added, or the line would fade, too.
    for (Graphic* each : part->allBelow<Graphic>()) each->setAlpha(110);
    Object* line = picture("strike");
    line->setAnchors({.05f, .05f}, {.95f, .95f});
    line->setSizeDelta({});
    line->setParent(part);
}

// Number 5 starts after 0.15 + 0.2 = 0.35 seconds. Until then its scale is 0, which solved() has
// to undo in its copy.
void CountingBoard::comeIn(Object* part, size_t number) {
    part->setScale(0);
    scaleTo(part, 1, 0.35f)
        .ease(Ease::OutBack)
        .delay(0.15f + 0.04f * static_cast<float>(number));  // before the answers
}

void CountingBoard::place(Object* part, Vec centre, Vec size) {
    part->setAnchoredPosition(centre);
    part->setSizeDelta(size);
}
