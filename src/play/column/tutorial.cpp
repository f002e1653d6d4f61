#include "play/column/tutorial.h"

#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "play/column/lesson.h"
#include "play/column/written_game.h"

static Registered<ColumnTutorial> registered;

void ColumnTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("board", board);
    f("solved", solved);
    f.may("told", told);
}

namespace {
// A line of a long sum, and below it what one says to oneself meanwhile.
std::string toldIn(const std::vector<TutorialStep>& steps) {
    const bool isLong = !steps.front().line.empty();
    std::string all, between;
    for (const TutorialStep& step : steps) {
        if (!step.line.empty()) all += (all.empty() ? "" : "\n") + step.line, between = "\n";
        if (step.caption.empty()) continue;
        all += between + replaced(step.caption, " ", "\u00a0");  // no sum is broken
        between = isLong ? "    " : "\n";
    }
    return all;
}
}  // namespace

// However the child likes to write: the tutorial shows the long way.
std::vector<TutorialStep> ColumnTutorial::build() {
    const ColumnEntry& entry = dynamic_cast<WrittenGame&>(*Game::live()).work();
    ColumnWays ways = entry.settings();
    bool hasHiddenDigits = ways.ask != Ask::Result;
    if (!hasHiddenDigits) ways = {.carries = Carries::Filled, .fromTens = ways.fromTens};
    ways.choices = false;
    if (hasHiddenDigits) ways.carries = Carries::Filled, ways.allCarries = true;
    plan = planFor(entry.sum(), ways);
    for (int index : plan.order) work.push_back(plan.cells[index].text);
    solved->show(plan, work, -1);
    solved->mark(plan.result, true);
    if (hasHiddenDigits) return {};
    isProduct = entry.sum().sign == '*';
    board->show(plan, {}, 0);
    std::vector<TutorialStep> steps = columnSteps(plan, *board);
    told->set(toldIn(steps));
    return steps;
}

// Behind the last digit comes what completes the answer: the remainder, or the point of a product, whose places have
// been counted by then.
void ColumnTutorial::writeUpTo(int count) {
    const int all = static_cast<int>(work.size());
    Written now(work.begin(), work.begin() + std::min(count, all));
    for (size_t i = 0; i < now.size() && isProduct && count <= all; ++i)
        if (now[i] == ".") now[i] = "";
    board->show(plan, now, count);
}
