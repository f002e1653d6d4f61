// How a percentage is worked out: the sentence becomes an equation, part by part, and that is solved for n.
#include <algorithm>

#include "games/fractions/percentage_game.h"
#include "games/fractions/percentage_rows.h"
#include "platform/show/text.h"
#include "play/steps/tutorial.h"

class PercentageTutorial : public SolutionTutorial {
public:
    void fields(Fields& f) override {
        SolutionTutorial::fields(f);
        f("question", question);
        f("solvedQuestion", solvedQuestion);
    }

protected:
    std::vector<StepRow> solution() override { return percentageRows(asked()); }

    std::vector<TutorialStep> build() override {
        for (const auto& row : {question, solvedQuestion}) row->show(percentageEquation(asked(), "n", WrittenAs::Row));
        return SolutionTutorial::build();
    }

    // The first row has percent, 100, ×, whole, = and part, whatever the order of the sentence.
    Spot sourceOf(int row, int box) override {
        const auto& boxes = rows[static_cast<size_t>(row)].boxes;
        if (row > 0 || boxes[static_cast<size_t>(box)].text == "×") return {};
        const auto& cells = question->cells();
        auto cellWith = [&](const std::string& text, const Ref<Object>& butNot = {}) {
            return std::find_if(cells.begin(), cells.end(), [&](const Ref<Object>& cell) {
                return cell != butNot && cell->get<Text>()->text() == text;
            });
        };
        const auto percent = cellWith("%"), equals = cellWith("=");
        switch (box) {
            case 0: return spotOf(*(percent - 1));
            case 1: return spotOf(*percent);
            case 3: return spotOf(*cellWith(boxes[3].text, *(percent - 1)));
            case 5: return spotOf(equals == cells.begin() + 1 ? *cells.begin() : cells.back());
            default: return {};
        }
    }

private:
    static const SteppedQuestion& asked() { return dynamic_cast<PercentageGame&>(*Game::live()).asked(); }
    Ref<ExpressionRow> question, solvedQuestion;
};
static Registered<PercentageTutorial> registered;
