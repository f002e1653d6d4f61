// The simplified expression below its question, as it is written on paper. What belongs together has one colour.
#include "boards/steps/film.h"
#include "games/solving/lesson.h"
#include "games/solving/solving_game.h"
#include "play/tutorial/film_of.h"

class SimplifySolution : public FilmOf<SolvingGame> {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("solved", solved);
    }

protected:
    std::vector<TutorialStep> build() override {
        const auto rows = game().solution();
        const int last = static_cast<int>(rows.size()) - 1, end = static_cast<int>(rows.back().boxes.size());
        solved->show(rows);
        solved->writeUpTo(last, end);
        solved->colour(last, 1, end - 1, {0x00, 0x8A, 0x4E});
        constexpr Colour kinds[] = {{0x00, 0x70, 0xD8}, {0xA5, 0x22, 0xD5}, {0xB4, 0x53, 0x09}, {0x00, 0x80, 0x9B}};
        size_t kind = 0;
        for (const auto& group : likeTerms(rows[0])) {
            for (int box : group) solved->colour(0, box, 1, kinds[kind % std::size(kinds)]);
            ++kind;
        }
        return {};
    }

private:
    Ref<LinesFilm> solved;
};
static Registered<SimplifySolution> registered;
