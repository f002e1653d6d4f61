// The simplified expression below its question, as it is written on paper: brackets are opened in a row of their own.
// What belongs together has one colour.
#include <algorithm>

#include "boards/steps/film.h"
#include "games/solving/lesson.h"
#include "games/solving/solving_game.h"
#include "play/tutorial/film_of.h"

// Shows the finished solution as a still picture, built from the rows and steps of the game.
class SimplifySolution : public FilmOf<SolvingGame> {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("solved", solved);
    }

protected:
    std::vector<TutorialStep> build() override {
        auto rows = game().solution();
        const auto& steps = game().asked().steps;
        const auto addsUp = std::ranges::find(steps, StepKind::Calculates, &WorkStep::kind);
        // If other steps come before the first calculation, the expression as it stood just before
        // that gets a row between question and answer.
        if (addsUp != steps.begin() && addsUp != steps.end())
            rows.insert(rows.begin() + 1, StepRow{solvingBoxes("=" + addsUp->before, game().kind())});
        const int last = static_cast<int>(rows.size()) - 1, end = static_cast<int>(rows.back().boxes.size());
        solved->show(rows);
        solved->writeUpTo(last, end);
        // The colour starts behind the "=", so it covers one box less than the row has.
        solved->colour(last, 1, end - 1, {0x00, 0x8A, 0x4E});
        constexpr Colour kinds[] = {{0x00, 0x70, 0xD8}, {0xA5, 0x22, 0xD5}, {0xB4, 0x53, 0x09}, {0x00, 0x80, 0x9B}};
        for (int row = 0; row < last; ++row) {
            // Counting starts again in each row, so the first group gets the first colour in both.
            // After four groups the colours repeat.
            size_t kind = 0;
            for (const auto& group : likeTerms(rows[row])) {
                for (int box : group) solved->colour(row, box, 1, kinds[kind % std::size(kinds)]);
                ++kind;
            }
        }
        // No steps to play, since the rows are already written in full.
        return {};
    }

private:
    Ref<LinesFilm> solved;
};
static Registered<SimplifySolution> registered;
