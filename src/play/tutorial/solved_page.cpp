#include "play/tutorial/solved_page.h"

#include "play/expression_row.h"
#include "play/game_mode.h"

static Registered<SolvedPage> registered;

void SolvedPage::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("page", page);
}

std::vector<TutorialStep> SolvedPage::build() {
    GameMode::live()->showSolved(*page);
    return {};
}

void showWorking(Object& page, const std::string& lines) {
    constexpr Colour result{0x00, 0x8A, 0x4E};
    auto row = page.add<ExpressionRow>();
    row->show(lines);
    row->setColour(result, row->cells().size() - 1);
}
