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
    void lookAt(const StepRow& row, const StepBox* box) override {
        if (!box || row.boxes[2].text != "×") return;
        const auto& cells = question->cells();
        auto cellWith = [&](const std::string& text, const Ref<Object>& butNot = {}) {
            return std::find_if(cells.begin(), cells.end(), [&](const Ref<Object>& cell) {
                return cell != butNot && cell->get<Text>()->text() == text;
            });
        };
        const auto percent = cellWith("%"), equals = cellWith("=");
        switch (box - row.boxes.data()) {
            case 0: return marks->ring(*(percent - 1));
            case 1: return marks->ring(*percent);
            case 3: return marks->ring(*cellWith(box->text, *(percent - 1)));
            default: return marks->ring(equals == cells.begin() + 1 ? *cells.begin() : cells.back());
        }
    }

private:
    static const SteppedQuestion& asked() { return dynamic_cast<PercentageGame&>(*Game::live()).asked(); }
    Ref<ExpressionRow> question, solvedQuestion;
};
static Registered<PercentageTutorial> registered;
