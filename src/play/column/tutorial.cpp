#include "play/column/tutorial.h"

#include "locale/locale.h"
#include "play/column/written_game.h"

namespace {
Registered<ColumnTutorial> registered;
constexpr float aLook = 1.1f, aFlight = 0.9f, aResult = 1.4f;
}  // namespace

void ColumnTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("board", board);
    f("solved", solved);
}

// However the child likes to write: the tutorial shows the long way.
std::vector<TutorialStep> ColumnTutorial::build() {
    const ColumnEntry& entry = dynamic_cast<WrittenGame&>(*Game::live()).work();
    ColumnWays ways = entry.settings();
    bool hasHiddenDigits = ways.ask != Ask::Result;
    if (!hasHiddenDigits) ways = {.carries = Carries::Filled, .fromTens = ways.fromTens};
    ways.choices = false;
    plan = planFor(entry.sum(), ways);
    for (int index : plan.order) work.push_back(plan.cells[static_cast<size_t>(index)].text);
    solved->show(plan, work, -1);
    solved->mark(plan.result, true);
    if (hasHiddenDigits) return {};

    lesson = columnSteps(plan);
    std::vector<TutorialStep> steps;
    for (const ColumnStep& step : lesson) steps.push_back(explain(step));
    int places = 0;
    for (const ColumnNumber& number : entry.sum().numbers) places += number.places;
    if (entry.sum().sign == '*' && places > 0) steps.push_back(explainPoint(entry.sum()));
    return steps;
}

void ColumnTutorial::setScene(size_t step) {
    write(step < lesson.size() ? lesson[step].begin : static_cast<int>(work.size()));
}

void ColumnTutorial::write(int upTo) { board->show(plan, Written(work.begin(), work.begin() + upTo), upTo); }

// Digits are brought down first. Then come those that the step is worked out from, and what is written. Carries fly.
TutorialStep ColumnTutorial::explain(const ColumnStep& step) {
    TutorialStep explained{step.caption};
    auto add = [&](float seconds, std::function<void()> happens) {
        explained.beats.push_back({seconds, std::move(happens)});
    };
    auto fly = [&](int from, int place) {
        add(aFlight,
            [=, this] { marks->fly(work[static_cast<size_t>(place)], board->cell(from), board->cell(cellAt(place))); });
    };
    auto cell = [&](int place) { return plan.cells[static_cast<size_t>(cellAt(place))]; };
    int place = step.begin, digit = -1;
    for (; place < step.end && (cell(place).why == CellWhy::BringDown || cell(place).why == CellWhy::Zero ||
                                cell(place).why == CellWhy::Append);
         ++place) {
        if (cell(place).why == CellWhy::BringDown) fly(cell(place).from[0], place);
        add(0.4f, [=, this] {
            marks->clear();
            write(place + 1);
        });
    }
    for (int index : step.from) add(aLook, [=, this] { ring(index); });
    for (; place < step.end; ++place) {
        CellKind kind = cell(place).kind;
        if (kind == CellKind::Point) continue;  // comes with the digit behind it
        if (kind == CellKind::Carry && digit >= 0) fly(cellAt(digit), place);
        if (kind != CellKind::Carry) digit = place;
        add(place + 1 == step.end ? aResult : aLook, [=, this] {
            write(place + 1);
            ring(cellAt(place), true);
        });
    }
    return explained;
}

// As many digits behind the point as both factors have together.
TutorialStep ColumnTutorial::explainPoint(const ColumnSum& sum) {
    std::string counted;
    int places = 0;
    for (const ColumnNumber& number : sum.numbers) {
        counted += (counted.empty() ? "" : " + ") + std::to_string(number.places);
        places += number.places;
    }
    TutorialStep explained{
        Languages::textWith("txt_PlacesBehindPoint", {"###", counted + " = " + std::to_string(places)})};
    auto behindPoint = [this](int row) {
        std::vector<Object*> digits;
        int point = 0;
        for (const ColumnCell& cell : plan.cells)
            if (cell.row == row && cell.kind == CellKind::Point) point = cell.column;
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].row == row && plan.cells[i].kind == CellKind::Digits && plan.cells[i].column < point)
                digits.push_back(board->cell(static_cast<int>(i)));
        return digits;
    };
    for (size_t row = 0; row < plan.rows.size(); ++row) {
        bool isFactor = plan.rows[row].name == "Digit_1" || plan.rows[row].name == "Digit_2";
        bool isAnswer = static_cast<int>(row) == plan.answerRow;
        if (isFactor || isAnswer)
            explained.beats.push_back(
                {aResult, [=, this] { marks->ring(behindPoint(static_cast<int>(row)), isAnswer); }});
    }
    return explained;
}
