// Fractions written in another way, with their working.
#include "games/fractions/conversion_game.h"
#include "games/fractions/fraction_game.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/world/layout.h"
#include "play/tutorial/solved_page.h"
#include "shell/colours.h"

namespace {
// From each fraction to the next an arrow above and one below, with what is done to both numbers.
class FractionChanges : public Layout {
public:
    void show(const Ref<ExpressionRow>& fractions, const std::vector<std::string>& changes) {
        row = fractions;
        object->setFixedDirection(true);
        object->fillParent();  // so it is arranged whenever the fractions are
        arrows = object->add<Drawing>();
        arrows->setColour(colours::helper);
        for (const std::string& change : changes)
            for (const char* name : {"Above", "Below"}) {
                // Two texts for each change, above and then below. arrange() finds the change and
                // the side again from the index alone.
                texts.emplace_back(Object::make(name, object)->add<Text>());
                texts.back()->setColour(colours::helper);
                texts.back()->set(change);
            }
    }

    void arrange() override {
        // In parts of the font size.
        constexpr float beyondLine = 0.98f, between = 0.12f, rise = 0.3f, letters = 0.6f, line = 0.05f, head = 0.13f;
        Shape shape;
        for (size_t i = 0; i < texts.size(); ++i) {
            // Halving comes first, so that both texts of a change get the same fraction: texts 2
            // and 3 give cell 4. The arrow above runs from cell 4 to cell 8, the one below from
            // cell 6 to cell 10. There must be a further fraction for each change.
            const size_t top = i / 2 * 4;  // a fraction has three cells, then comes "="
            const bool isAbove = i % 2 == 0;
            const Object &from = *row->cells()[isAbove ? top : top + 2],
                         &to = *row->cells()[isAbove ? top + 4 : top + 6];
            // The sign of way mirrors all heights for the lower arrow. At a scale of 0.5 the size
            // is 50: the arrow starts 49 above the middle, bends up to 64, and its text stands at
            // 85.
            const float size = row->cells()[top + 1]->scale().x * 100, way = isAbove ? size : -size;
            const Vec begin{from.anchoredPosition().x + between * size, beyondLine * way},
                end{to.anchoredPosition().x - between * size, beyondLine * way},
                middle = (begin + end) / 2 + Vec{0, rise * way};
            shape.arrow(curveThrough({begin, middle, end}), line * size, head * size);
            texts[i]->setStyle({.bold = true, .size = letters * size, .wraps = false});
            texts[i]->object->setAnchoredPosition(middle + Vec{0, letters * 0.7f * way});
        }
        arrows->setShape(std::move(shape));
    }

private:
    Ref<ExpressionRow> row;
    Ref<Drawing> arrows;
    std::vector<Ref<Text>> texts;
};

std::string green(const std::string& answer) { return "<right>" + answer + "</right>"; }

// Needs one change fewer than there are fractions, as each belongs to a pair of neighbours.
void showEqual(Object& page, const std::vector<std::string>& fractions, const std::vector<std::string>& changes) {
    constexpr float arrowsPart = 0.3f;  // of the page, above and below
    auto row = Object::make("Fractions", &page)->add<ExpressionRow>();
    // The same part is left free above and below, which keeps the row in the middle of the page,
    // where the arrows are measured from.
    row->object->setAnchors({0, arrowsPart}, {1, 1 - arrowsPart});
    row->object->setSizeDelta({});
    row->setSize(110);
    // The arrows need all fractions beside each other.
    row->breaks = false;
    row->show(joined(fractions, "="));
    Object::make("Changes", &page)->add<FractionChanges>()->show(row, changes);
}

// Each sign of the number from `first` on.
void pointAt(Object& number, size_t first) {
    const std::string digits = number.get<Text>()->text();
    auto widthOf = [&](size_t count) { return sizeOfText(digits.substr(0, count), number.get<Text>()->style()).x; };
    for (size_t i = first; i < digits.size(); ++i) {
        // The middle of a sign as a part of the whole width, so that the arrow follows when the
        // number is scaled. If all digits are equally wide, the zeros of 100 are at 0.5 and about
        // 0.83. Widths are measured from the start of the text, which allows for a narrow point.
        const float middle = (widthOf(i) + widthOf(i + 1)) / 2 / widthOf(digits.size());
        auto arrow = Object::make("Arrow", &number)->add<Drawing>();
        arrow->object->setAnchors({middle, 0}, {middle, 0});
        arrow->object->setAnchoredPosition({0, -10});
        arrow->setShape(Shape().arrow({{0, -52}, {0, 0}}, 7, 17));
        arrow->setColour(colours::helper);
    }
}
}  // namespace

// Both numbers are divided by the same.
void ReduceGame::showSolved(Object& page) const {
    // For 8/12 the lowest is 2/3, and 12 / 3 gives "÷ 4". The same number divides the top, so one
    // change serves both arrows.
    const Fraction &question = asked().fraction, answer = question.lowest();
    showEqual(page, {question.text(), green(std::to_string(answer.top)) + "/" + green(std::to_string(answer.bottom))},
              {"÷ " + std::to_string(question.bottom / answer.bottom)});
}

// As many places behind the point as there are zeros below the line.
void ConvertGame::showSolved(Object& page) const {
    auto row = page.add<ExpressionRow>();
    row->show(withAnswer(asked().question() + "=" + asked().answer()));
    for (Object* cell : row->cells())
        if (auto text = cell->get<Text>()) {
            const std::string number = text->text();
            // In 45/100 = 0.45 the 4 and the 5 get an arrow, and so do the two zeros of 100.
            // Starting at 1 leaves out the leading 1.
            if (number.find('.') != number.npos) pointAt(*cell, number.find('.') + 1);
            if (number == "10" || number == "100") pointAt(*cell, 1);
        }
}

void FractionGame::showSolved(Object& page) const {
    // Throws for any other kind of question. tutorialScreen() names a page only for missing
    // numbers outside a challenge.
    const auto& question = std::get<EqualFractions>(asked());
    std::vector<std::string> answers = question.missing(), changes;
    // Coloured before with() puts them in, so that only the numbers that were missing stand out.
    for (std::string& answer : answers) answer = green(answer);
    for (size_t i = 1; i < question.fractions.size(); ++i) {
        const int before = question.fractions[i - 1].bottom, now = question.fractions[i].bottom;
        // From halves to sixths this gives "× 3", and back again "÷ 3". The whole division relies
        // on one denominator being a multiple of the other.
        changes.push_back(now > before ? "× " + std::to_string(now / before) : "÷ " + std::to_string(before / now));
    }
    showEqual(page, question.with(answers), changes);
}
