#include "play/tutorial/solved_page.h"

#include "boards/expression_row.h"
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

void showWorking(Object& page, std::string lines) {
    if (lines.find("<right>") == lines.npos) lines.insert(lines.rfind('=') + 1, "<right>") += "</right>";
    page.add<ExpressionRow>()->show(lines);
}
