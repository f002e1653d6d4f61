#include "play/column/tutorial.h"

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "play/column/lesson.h"

static Registered<ColumnTutorial> registered;

void ColumnTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("board", board);
    f("solved", solved);
    f.may("heading", heading);
    f.may("told", told);
}

// The lines of a long sum, and below each what one says to oneself meanwhile.
void ColumnTutorial::tell(const std::vector<TutorialStep>& steps) {
    constexpr size_t fewSteps = 6;  // each has a row of its own
    const bool hasLines = !steps.front().line.empty(), isShort = steps.size() <= fewSteps && !hasLines;
    if (isShort) told->setSize(std::min(40.f, 186 / static_cast<float>(steps.size())));  // all can be seen at once
    auto write = [](const Text& like, const std::string& text) {
        if (text.empty()) return;
        Object* row = like.object->copy("Row");
        row->get<Text>()->set(text);
        row->setParent(like.object->parent());
        row->setActive(true);
    };
    std::string said;
    bool goesOn = false;  // 4 < 8, 10 + 4 = 14, 14 − 8 = 6 finds one digit
    for (const TutorialStep& step : steps) {
        if (!step.line.empty()) {
            write(*told, std::exchange(said, ""));
            write(*heading, replaced(step.line, " ", "\u00a0"));
        }
        if (step.caption.empty()) continue;
        if (!said.empty()) said += !isShort && goesOn && step.isSum() ? "    " : "\n";
        said += step.isSum() ? replaced(step.told(), " ", "\u00a0") : step.told();
        goesOn = hasLines ? step.isSum() : step.caption.find('<') != said.npos || step.caption.starts_with("10 + ");
    }
    write(*told, said);
}

// However the child likes to write: the tutorial shows the long way.
std::vector<TutorialStep> ColumnTutorial::build() {
    const ColumnEntry& entry = game().work();
    ColumnSettings settings = entry.settings();
    bool hasHiddenDigits = settings.finds != Finds::Result;
    if (!hasHiddenDigits) settings = {.carries = Carries::Filled, .fromTens = settings.fromTens};
    settings.choices = settings.inOneLine = false;
    if (hasHiddenDigits) settings.carries = Carries::Filled, settings.allCarries = true;
    plan = planFor(entry.sum(), settings);
    for (int index : plan.order) work.push_back(plan.cells[index].text);
    solved->show(plan, work, -1);
    solved->mark(plan.result, true);
    if (hasHiddenDigits) return {};
    isProduct = entry.sum().sign == '*';
    if (entry.sum().sign == '/') board->object->setEdges({0, triesRoom, 0, 0});
    board->show(plan, {}, 0);
    std::vector<TutorialStep> steps = columnSteps(plan, *board);
    tell(steps);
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
