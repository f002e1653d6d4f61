#include "games/powers/power_tutorial.h"

#include "games/powers/powers_game.h"
#include "platform/data/characters.h"
#include "questions/answer_lines.h"

namespace {
Registered<PowerTutorial> registered;
constexpr float aLook = 1, aProduct = 1.4f;
}  // namespace

void PowerTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("power", row);
    f("solved", solved);
}

// 2^4 = 2×2×2×2 = 4×2×2 = 8×2 = 16, each product in a line of its own.
std::vector<TutorialStep> PowerTutorial::build() {
    auto [base, exponent] = dynamic_cast<PowersGame&>(*Game::live()).power();
    Game::live()->showSolved(*solved);
    std::string factor = std::to_string(base), power = factor + "^" + std::to_string(exponent), all = power;
    auto line = [&](int product, int factors) {
        std::vector<std::string> numbers(static_cast<size_t>(factors), factor);
        numbers[0] = std::to_string(product);
        return joined(numbers, "×");
    };
    std::vector<TutorialStep> steps;
    written = {2};
    for (int left = exponent, product = base; left > 0; --left, product *= base) {
        all += "\n=" + line(product, left);
        const size_t begin = written.back() + 1, length = 2 * static_cast<size_t>(left) - 1;  // behind the "="
        written.push_back(begin + length);
        TutorialStep step;
        if (steps.empty()) {
            step.caption = withPowers(power) + " = " + replaced(line(product, left), "×", " × ");
            step.beats.push_back({aLook, [this] { marks->ring(cell(1)); }});
            for (size_t at = begin; at < begin + length; at += 2)
                step.beats.push_back({aLook, [=, this] { write(at + 1), marks->clear(), marks->ring(cell(at)); }});
        } else {
            size_t above = begin - 1 - (length + 2);  // the line before has one factor more
            step.caption = std::to_string(product / base) + " × " + factor + " = " + std::to_string(product);
            step.beats = {{aProduct,
                           [=, this] {
                               marks->ring({cell(above), cell(above + 1), cell(above + 2)});
                           }},
                          {aProduct, [=, this] { write(begin + 1), marks->ring(cell(begin), true); }},
                          {aLook, [=, this] { write(begin + length); }}};
        }
        steps.push_back(std::move(step));
    }
    row->show(all);
    return steps;
}

void PowerTutorial::setScene(size_t step) { write(written[step]); }

void PowerTutorial::write(size_t upTo) {
    for (size_t i = 0; i < row->cells().size(); ++i) row->cells()[i]->setActive(i < upTo);
}
