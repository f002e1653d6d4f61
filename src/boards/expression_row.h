// An expression as it is written on paper: row->show("3x^2+√16=□"). "^" raises what follows, a root covers it, "/"
// makes a fraction, each □ is a place for a digit in an empty box, ∘ a box for a sign, and a word stands between two
// no-break spaces. ⟨ and ⟩ hold together without being seen: ⟨1+2⟩/3. What stands between <right> and </right> is
// green, between <wrong> and </wrong> red, between <rule> and </rule> amber. It is as large as its object allows, in
// more lines where that helps.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "boards/coloured_shape.h"
#include "platform/world/layout.h"

class ExpressionRow : public Layout {
public:
    void fields(Fields& f) override;
    void woken() override;
    void arrange() override;
    float preferredWidth() const override;
    float preferredHeight(float width) const override;

    void show(const std::string& expression);
    void setSize(float fontSize);  // it is never larger
    void setAlign(Align align);
    Vec extent() const;               // all in one line, in parts of the font size
    float sizeIn(float width) const;  // the font size it has there
    const std::string& expression() const { return written; }
    bool fractions = false;  // "÷" makes one too
    bool breaks = true;      // long lines go on below; else each is an equation, and they stand apart
    float enough = 0.6f;     // lines go on where they would be smaller than this part of the font size
    float readable = 0.7f;   // what would be smaller than that is cut within brackets, too
    bool hangs = true;       // "=" that begins a line stands left of the others
    std::map<std::string, ColouredShape> shapes;  // letters that are drawn: 3x can be three times a star

    // From the left: numbers, letters, signs, brackets, roots, lines of fractions, boxes. Boxes and texts have a Text.
    const std::vector<Ref<Object>>& cells() const { return all; }
    const std::vector<Ref<Object>>& boxes() const { return empty; }
    bool leavesFree(const Rect& place) const;  // in the world: nothing of it stands there
    void setColour(Colour colour, size_t firstCell = 0, size_t count = SIZE_MAX);

private:
    struct Part;
    struct Reader;
    struct Block;
    std::vector<Part> linesIn(Vec room) const;
    Block blockOf(const std::vector<Part>& lines, Vec room) const;
    std::string written;
    float largest = 96;          // font size
    float worthTwoLines = 1.2f;  // more lines make it at least so much larger
    Align align = Align::Centre;
    std::shared_ptr<std::vector<Part>> lines;
    std::vector<Ref<Object>> all, empty;
};
