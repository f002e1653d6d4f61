/*
 * Shows the whole working of a question on one page: the game fills it while the film is built,
 * and there are no steps.
 */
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

std::string withAnswer(std::string working) {
    // Only the 5 of "2+3=5" is taken. Without "=" npos + 1 is 0, so it is the whole text.
    if (working.find("<right>") == working.npos) working.insert(working.rfind('=') + 1, "<right>") += "</right>";
    return working;
}

void showWorking(Object& page, const std::string& lines) {
    auto row = page.add<ExpressionRow>();
    row->enough = 0.4f;  // a sum is read in one go: rather smaller than in two lines
    row->show(withAnswer(lines));
}
