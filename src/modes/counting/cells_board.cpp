// Numbers in a row, or in several, with gaps to fill: what is missing, what comes before, what comes next?
#include <algorithm>

#include "modes/counting/counting_board.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"

namespace {
class CellsBoard : public CountingBoard {
public:
    void arrange() override;

protected:
    void build(const EquationDetail& question) override;

private:
    std::vector<Ref<Object>> cells;
};
Registered<CellsBoard> registered;

// Skip counting goes on from line to line, all others stay in one.
int columnsFor(size_t count) {
    return count == 8 || count == 12 ? 4 : count == 10 || count == 15 ? 5 : static_cast<int>(count);
}

void CellsBoard::build(const EquationDetail& question) {
    auto shown = split(question.strTemplate, ",");
    cells.clear();
    for (size_t i = 0; i < shown.size(); ++i) {
        bool isRow = !question.lstMatched.empty();  // then `shown` only says which of them are missing
        const std::string& value = isRow ? question.lstMatched[i] : shown[i];
        bool isGap = isRow ? shown[i] == "_" : value == general(question.Ans);
        cells.emplace_back(isGap ? addGap(value) : addCell(value));
    }
}

void CellsBoard::arrange() {
    Squares squares(static_cast<int>(cells.size()), object->size(), 10, columnsFor(cells.size()));
    squares.side = std::min(squares.side, 130.f);
    for (size_t i = 0; i < cells.size(); ++i)
        place(cells[i], squares.at(static_cast<int>(i)), {squares.side, squares.side});
}
}  // namespace
