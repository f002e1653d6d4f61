/*
 * Keeps a text's words and style, and makes the layout only when it is asked for. Words with an id
 * are looked up again once the wording's version has moved on, which is why measuring, layout and
 * text() begin with refresh(). The style that is shown joins the text's own with the language's
 * and is not written back. A layout is kept with the room, words and style that it was made from,
 * and is made anew when one of them differs.
 */
#include "platform/show/text.h"

#include <cmath>

#include "platform/world/object.h"
#include "platform/world/world.h"

static Registered<Text> registered;

int Wording::version = 0;

Wording& Wording::now() {
    static Wording wording;
    return wording;
}

void Wording::set(const Wording& wording) {
    now() = wording;
    ++version;
    // Other words need another size. The words themselves are fetched later, by refresh().
    for (Text* text : world().root()->allBelow<Text>(true)) text->object->wantsOtherSize();
}

void Text::fields(Fields& f) {
    Graphic::fields(f);
    f.may("text", words);
    f.may("id", textId);
    f.may("font", manner.family);
    f.may("bold", manner.bold);
    f.may("fontSize", manner.size);
    f.may("leastSize", manner.leastSize);
    f.may("align", manner.align);
    f.may("wraps", manner.wraps);
    f.may("lineSpacing", manner.lineSpacing);
    f.may("outline", manner.outline);
    f.may("outlineWidth", manner.outlineWidth);
    f.may("shadow", manner.shadow);
    f.may("shadowOffset", manner.shadowOffset);
}

void Text::refresh() const {
    if (wordingVersion == Wording::version) return;
    wordingVersion = Wording::version;
    if (textId.empty() || !Wording::now().textOf) return;
    // If the table answers with nothing for the id, the words from before stay.
    if (std::string text = Wording::now().textOf(textId); !text.empty()) words = text;
}

TextStyle Text::shownStyle() const {
    const Wording& wording = Wording::now();
    TextStyle style = manner;
    style.language = wording.language;
    style.lineSpacing *= wording.lineSpacing;
    // Sums read from the left everywhere; what has an id or a word in it is a sentence.
    style.rightToLeft =
        wording.rightToLeft && (!textId.empty() || !object->hasFixedDirection() || beginsOnRight(words));
    // The remainder by 3 is the side, with 1 in the middle. The sum below swaps the other two: 3
    // becomes 5, and 5 becomes 3.
    int side = static_cast<int>(style.align) % 3;
    if (side != 1 && object->parent() && object->parent()->isMirrored())
        style.align = static_cast<Align>(static_cast<int>(style.align) - side + 2 - side);
    return style;
}

std::shared_ptr<const TextLayout> Text::layout() const {
    refresh();
    Vec room = object->rect().size();
    TextStyle style = shownStyle();
    // Opaque here, as addTo() gives the alpha to the item: a fading text keeps its layout instead
    // of needing a new one at each step.
    style.colour = tint.withAlpha(255);
    if (!made || madeFor != room || madeOf != words || madeWith != style) {
        made = TextLayout::make(words, style, room);
        madeFor = room;
        madeOf = words;
        // Stored before the align moves below, since the next call compares with the style as it
        // is up here.
        madeWith = style;
        const int side = static_cast<int>(style.align) % 3;
        if (made->lineCount() > 1 && style.rightToLeft && side == 0) {  // all lines begin at the same place
            style.align = static_cast<Align>(static_cast<int>(style.align) + 2);
            made = TextLayout::make(words, style, room);
        }
    }
    return made;
}

void Text::addTo(View& view) {
    DrawItem item = view.item(Colour{}.withAlpha(tint.a));
    item.text = layout();
    view.add(std::move(item), this);
}

float Text::preferredWidth() const {
    refresh();
    return std::ceil(sizeOfText(words, shownStyle()).x);
}
float Text::preferredHeight(float width) const {
    refresh();
    return std::ceil(sizeOfText(words, shownStyle(), width).y);
}

void Text::set(std::string text) {
    textId.clear();
    wordingVersion = Wording::version;
    // Comes after the id is forgotten: even the same words no longer follow the language.
    if (words == text) return;
    words = std::move(text);
    sizesNew();
}
void Text::setId(std::string id) {
    textId = std::move(id);
    // Versions count up from 0, so -1 makes the next refresh() look the id up.
    wordingVersion = -1;
    sizesNew();
}
void Text::setStyle(const TextStyle& style) {
    if (manner == style) return;
    manner = style;
    sizesNew();
}
void Text::setSize(float size) {
    TextStyle style = manner;
    style.size = size;
    setStyle(style);
}
void Text::setAlign(Align align) {
    TextStyle style = manner;
    style.align = align;
    setStyle(style);
}

void writeAlike(const std::vector<Ref<Text>>& texts, float largest, float width) {
    // Starts at 1, so that empty texts or an empty list don't lead to a division by zero.
    float widest = 1;
    for (const auto& text : texts) {
        TextStyle style = text->style();
        style.size = largest;
        widest = std::max(widest, sizeOfText(text->text(), style).x);
    }
    // With a largest size of 40 and a width of 200, a widest text of 300 gives 26.67, so 26 for
    // all.
    for (const auto& text : texts) text->setSize(std::floor(largest * std::min(1.f, width / widest)));
}
