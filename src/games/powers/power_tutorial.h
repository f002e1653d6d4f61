// Explains a power: the base is written as often as the exponent says, then multiplied step by step.
#pragma once
#include "boards/expression_row.h"
#include "games/powers/powers_game.h"
#include "play/tutorial/film_of.h"

class PowerTutorial : public FilmOf<PowersGame> {
public:
    void fields(Fields& f) override;

protected:
    std::vector<TutorialStep> build() override;
    void writeUpTo(int count) override;

private:
    Spot spot(size_t from, size_t count) const;
    void write(size_t upTo);  // so many cells of the row can be seen
    Object* cell(size_t number) const { return row->cells()[number]; }
    Ref<ExpressionRow> row;
    Ref<Object> solved;
    std::vector<size_t> written;  // before each step, and after the last
};
