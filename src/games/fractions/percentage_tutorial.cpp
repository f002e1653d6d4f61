// How a percentage is worked out: the sentence becomes an equation, part by part, and that is solved for n.
#include <algorithm>

#include "games/fractions/percentage_game.h"
#include "games/fractions/percentage_rows.h"
#include "platform/show/text.h"
#include "platform/world/layout.h"
#include "play/steps/tutorial.h"
#include "play/tutorial/film_of.h"
#include "questions/percentage_words.h"
#include "shell/colours.h"

namespace {
// Which number is percent, whole and part, below each. However small a long sentence is, these words can be read: where
// two have no room beside each other, the second stands lower.
class NumberNames : public Layout {
public:
    void add(const Ref<Object>& number, const char* name) {
        auto text = Object::make("Name", object)->add<Text>();
        text->setColour(colours::helper);
        text->setId(name);
        names.emplace_back(number, text);
    }

    void arrange() override {
        constexpr float ofNumber = 0.38f, least = 24;  // their font size
        std::ranges::sort(names, {}, [](const auto& each) { return each.first->anchoredPosition().x; });
        const float room = object->size().x / 2 + least;
        float end = -room - 1;
        for (auto& [number, text] : names) {
            const float scale = number->scale().x, size = std::max(least, ofNumber * 100 * scale);
            text->setStyle({.bold = true, .size = size, .wraps = false});
            const float half = sizeOfText(text->text(), text->style()).x / 2,
                        middle = std::clamp(number->anchoredPosition().x, half - room, room - half),
                        foot = number->anchoredPosition().y - number->size().y * scale / 2 - 0.5f * size;
            text->object->setSizeDelta({2 * half, size});
            const bool isFree = middle - half > end;
            text->object->setAnchoredPosition({middle, isFree ? foot : foot - size});
            end = middle + half + size / 3;
        }
    }

private:
    std::vector<std::pair<Ref<Object>, Ref<Text>>> names;
};
}  // namespace

class PercentageTutorial : public FilmOf<PercentageGame, SolutionTutorial> {
protected:
    std::vector<StepRow> solution() override { return game().solution(); }
    std::string expression() override { return percentageEquation(asked(), "n", WrittenAs::Row); }

    std::vector<TutorialStep> build() override {
        auto steps = SolutionTutorial::build();
        nameNumbers();
        showPercent();
        return steps;
    }

    Spot sourceOf(int row, int box) override {
        Object* cell = row == 0 ? inSentence(*question, box) : nullptr;
        return cell ? withRoom(spotOf(cell), 0.08f) : Spot{};
    }

    void bring(TutorialStep& told, int row, int box, int upTo) override {
        const std::string text = textOf(row, box);
        const bool isPercent = box == 1;  // on its way % becomes 100
        told.bring(isPercent ? "%" : text, sourceOf(row, box), board->spot(row, box), upTo, isPercent ? text : "");
    }

    TutorialStep explain(const SolutionStep& step) override {
        const std::vector<Way> ways = waysTo(step.row);
        if (ways.empty()) return SolutionTutorial::explain(step);
        TutorialStep told(step.caption);
        const auto begin = [this, row = step.row](TutorialMarks&) { board->writeUpTo(row, 0); };
        constexpr float opening = 0.4f;
        told.add(opening, begin);  // its places are known once all rows lie still
        std::vector<std::pair<Spot, Spot>> staying;
        for (const Way& way : ways) {
            const bool isLast = &way == &ways.back();
            const int upTo = isLast ? before(step.row + 1) : before(step.row) + way.to.back() + 1;
            const Spot from = board->spots(step.row - 1, way.from), to = board->spots(step.row, way.to);
            if (way.kind == Way::Stays) {
                staying.emplace_back(from, to);
                if (isLast || (&way + 1)->kind != Way::Stays) told.copy(std::exchange(staying, {}), upTo);
            } else if (way.kind == Way::IsProduct) {
                told.look(board->spots(0, {way.from.front()}))
                    .look(board->spots(0, {way.from.back()}))
                    .make(upTo, together({to, board->spot(step.row, way.to.back() + 1)}));  // its line stays in view
                told.caption = textOf(0, 0) + " × " + textOf(0, 3) + " = " + written(step.row, way.to);
            } else {
                const std::string number = textOf(step.row - 1, way.from[0]);
                if (way.kind == Way::Divides)
                    told.look(from).bring(number, from, to, upTo);  // the line above it says the rest
                else
                    told.look(from).bring("÷ " + number, from, to, -1,  // 5n = 5 would be wrong
                                          textOf(step.row, way.to[0]) == "×" ? "× " + number : number + " ×");
            }
        }
        return told;
    }

private:
    struct Way {  // from boxes of the row above to boxes of this one
        std::vector<int> from, to;
        enum { Stays, IsProduct, Multiplies, Divides } kind = Stays;  // behind the "=" a number does the opposite
    };

    // Rows in which more happens than a result that takes its place.
    std::vector<Way> waysTo(int row) const {
        if (asked().asks == PercentageAsks::FindPart)
            return row == 1 ? std::vector<Way>{{{5}, {0}}, {{4}, {1}}, {{0, 3}, {2}, Way::IsProduct}, {{1}, {3}}}
                            : std::vector<Way>();
        if (row == 1) return {{{0, 3}, {0, 1}, Way::IsProduct}, {{1}, {2}}, {{4, 5}, {3, 4}}};
        if (row == 2 && textOf(2, 3) == textOf(1, 2))  // the child has written 100 × 5, in the place of 5 × 100
            return {{{0, 1}, {0, 1}}, {{2}, {3, 4}, Way::Multiplies}, {{3}, {2}}, {{4}, {5}}};
        if (row == 2) return {{{0, 1}, {0, 1}}, {{2}, {4, 5}, Way::Multiplies}, {{3, 4}, {2, 3}}};
        if (row == 4) return {{{1}, {0}}, {{2}, {1}}, {{3}, {2}}, {{0}, {3}, Way::Divides}};
        return {};
    }

    const std::string& textOf(int row, int box) const { return rows[row].boxes[box].text; }
    std::string written(int row, const std::vector<int>& boxes) const {
        std::string text;
        for (int box : boxes) text += textOf(row, box);
        return text;
    }

    // Where a box of the first row stands in the sentence, whatever its order: percent, 100, ×, whole, = and part.
    Object* inSentence(const ExpressionRow& sentence, int box) const {
        const auto& cells = sentence.cells();
        auto cellWith = [&](const std::string& text, const Ref<Object>& butNot = {}) {
            return std::find_if(cells.begin(), cells.end(), [&](const Ref<Object>& cell) {
                return cell != butNot && cell->get<Text>()->text() == text;
            });
        };
        const auto sign = cellWith("%"), equals = cellWith("=");
        const bool standsBefore = sign != cells.begin() && (*(sign - 1))->get<Text>()->text() == textOf(0, 0);
        const Ref<Object>& percent = standsBefore ? *(sign - 1) : *(sign + 1);  // 5%, or %5
        switch (box) {
            case 0: return percent;
            case 1: return *sign;
            case 3: return *cellWith(textOf(0, 3), percent);
            case 5: return equals == cells.begin() + 1 ? *cells.begin() : cells.back();
            default: return nullptr;
        }
    }

    void nameNumbers() {
        auto names = Object::make("Names", solvedQuestion->object)->add<NumberNames>();
        names->object->fillParent();  // so it is arranged whenever the numbers are
        for (auto [box, name] : {std::pair{0, "txt_FindPart"}, {3, "txt_PercentWhole"}, {5, "txt_PercentPart"}})
            names->add(inSentence(*solvedQuestion, box), name);
    }

    // 5% = 5/100 comes before all that is worked out.
    void showPercent() {
        StepRow meaning;
        const std::string percent = textOf(0, 0);
        for (const std::string& each : {asPercent(percent), std::string("=")})
            meaning.boxes.push_back({each, StepBox::Given});
        meaning.boxes.push_back({percent, StepBox::Given, StepBox::Above});
        meaning.boxes.push_back({"100", StepBox::Given, StepBox::Below});
        std::vector<StepRow> all = rows;
        all.insert(all.begin(), meaning);
        solved->show(all);
    }

    const PercentageQuestion& asked() const { return game().asked(); }
};
static Registered<PercentageTutorial> registered;
