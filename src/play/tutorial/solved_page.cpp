#include "play/tutorial/solved_page.h"

#include "boards/expression_row.h"
#include "platform/show/text.h"
#include "play/game.h"

static Registered<SolvedPage> registered;

void SolvedPage::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("page", page);
}

std::vector<TutorialStep> SolvedPage::build() {
    Game::live()->showSolved(*page);
    return {};
}

static bool isEquals(const Object& cell) {
    auto text = cell.get<Text>();
    return text && text->text() == "=";
}

void showWorking(Object& page, const std::string& lines) {
    constexpr Colour result{0x00, 0x8A, 0x4E};
    auto row = page.add<ExpressionRow>();
    row->show(lines);
    size_t first = row->cells().size() - 1;
    while (first > 1 && !isEquals(*row->cells()[first - 1])) --first;
    row->setColour(result, first);
}
