/*
 * Turns a power into a film: the row gets all lines as one text, and the steps uncover its cells
 * bit by bit. build() counts the cells while it writes the text, one for each number and one for
 * each sign, so text and counting must change together. It also has to run before writeUpTo(),
 * which reads the first entry of written.
 */
#include "games/powers/power_tutorial.h"

#include "platform/data/characters.h"
#include "questions/answer_lines.h"

namespace {
Registered<PowerTutorial> registered;
}  // namespace

void PowerTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("power", row);
    f("solved", solved);
}

// 2^4 = 2×2×2×2 = 4×2×2 = 8×2 = 16, each product in a line of its own.
std::vector<TutorialStep> PowerTutorial::build() {
    const auto [base, exponent] = game().asked().first;
    game().showSolved(*solved);
    std::string factor = base.text(), power = factor + "^" + std::to_string(exponent), all = power;
    auto line = [&](Decimal product, int factors) {
        std::vector<std::string> numbers(static_cast<size_t>(factors), factor);
        numbers[0] = product.text();
        return joined(numbers, "×");
    };
    std::vector<TutorialStep> steps;
    written = {2};
    Decimal product = base;
    for (int left = exponent; left > 0; --left, product = product * base) {
        all += "\n=" + line(product, left);
        // In 2^4 the power takes cells 0 and 1 and the "=" cell 2, so the first product begins at
        // 3 with length 7. The next line begins at 11 with length 5.
        const size_t begin = written.back() + 1, length = 2 * static_cast<size_t>(left) - 1;  // behind the "="
        written.push_back(begin + length);
        const int first = static_cast<int>(begin), end = static_cast<int>(begin + length);
        TutorialStep step;
        if (steps.empty()) {
            step.caption = withPowers(power) + " = " + replaced(line(product, left), "×", " × ");
            std::vector<Spot> factors;
            for (size_t at = begin; at < begin + length; at += 2) factors.push_back(spot(at, 1));
            step.look(spot(1, 1)).write(end).count(factors);
        } else {
            // For the second line of 2^4 this is 11 - 1 - 7 = 3. Cells 3 to 5 become the 4, and
            // cells 7 to 9 are copied to 13 to 15. The last line is a single number, with nothing
            // left to copy.
            const size_t above = begin - 1 - (length + 2);  // the line before has one factor more
            step.caption = (product / base).text() + " × " + factor + " = " + product.text();
            step.write(first).look(spot(above, 3)).make(length > 1 ? first + 2 : end, spot(begin, 1));  // "= 9 ×"
            if (length > 1) step.copy({{spot(above + 4, length - 2), spot(begin + 2, length - 2)}}, end);
        }
        steps.push_back(std::move(step));
    }
    row->show(all);
    return steps;
}

// The cells are looked up when the spot is called, not when it is made, because build() makes its
// spots before the row shows the new text.
Spot PowerTutorial::spot(size_t from, size_t count) const {
    return [=, this] {
        std::vector<Spot> all;
        for (size_t i = from; i < from + count; ++i) all.push_back(spotOf(cell(i)));
        return withRoom(together(all))();
    };
}

// The power itself, the first two cells, stays visible even at count 0.
void PowerTutorial::writeUpTo(int count) { write(std::max(static_cast<size_t>(count), written[0])); }

void PowerTutorial::write(size_t upTo) {
    for (size_t i = 0; i < row->cells().size(); ++i) row->cells()[i]->setActive(i < upTo);
}
