// Explains the sum that is on the column board.
#pragma once
#include "boards/column/film.h"
#include "play/column/written_game.h"
#include "play/tutorial/film_of.h"

class ColumnTutorial : public FilmOf<WrittenGame> {
public:
    void fields(Fields& f) override;

protected:
    std::vector<TutorialStep> build() override;
    void writeUpTo(int count) override;

private:
    void tell(const std::vector<TutorialStep>& steps);
    Ref<ColumnFilm> board, solved;
    Ref<class Text> heading, told;  // beside the whole sum
    ColumnPlan plan;
    Written work;
    bool isProduct = false;
};
