// The step board of films: only what is written is seen, each where it will stand at the end, and nothing waits for the
// child. Where not all rows have room, dots stand for those between the formula and what is worked from.
#pragma once
#include "boards/spot.h"
#include "boards/steps/sheet.h"

class LinesFilm : public LinesSheet {
public:
    LinesFilm() : LinesSheet({.between = 0.35f, .below = 10}) {}  // there is room for frames

    void show(const std::vector<StepRow>& rows);
    void write(int now, const std::vector<bool>& boxes);  // all rows before it, and these of its boxes
    void writeUpTo(int now, int count);                   // so many of its boxes
    void arrange() override;
    Spot spot(int row, int box) const;
    Spot spots(int row, const std::vector<int>& boxes) const;

protected:
    float leastSize(float forAll) const override;
    void shrink(Vec room) override;

private:
    int formulaOf(int row) const;  // that it began with: the question, or that of its shape
    void showLines(int row);       // of its fractions
    void glideFrom(const std::vector<Vec>& before);
    float heightInView(int now, int first) const;
    float mostInView() const;
    Ref<class Drawing> dots;
    int current = 0;  // the row that is written
};
