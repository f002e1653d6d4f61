// Solves the question on a board of its own, step by step: what is worked out, what becomes of it, and what is copied.
#include "play/tutorial/tutorial.h"
#include "boards/answer_box.h"
#include "games/solving/lesson.h"
#include "games/solving/solving_game.h"

namespace {
constexpr float aLook = 1.8f, anArrow = 1.2f, aResult = 1.4f, aCopy = 0.8f;

// Boxes that stand side by side.
std::vector<std::vector<int>> together(const std::vector<int>& boxes) {
    std::vector<std::vector<int>> parts;
    for (int box : boxes) {
        if (parts.empty() || parts.back().back() + 1 != box) parts.emplace_back();
        parts.back().push_back(box);
    }
    return parts;
}
}  // namespace

class SolvingTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    std::vector<TutorialStep> build() override;
    void setScene(size_t step) override;

private:
    const SolvingGame& game() const { return dynamic_cast<const SolvingGame&>(*Game::live()); }
    TutorialStep explain(size_t number);
    void begin(int row, bool isDone);
    void put(int row, const std::vector<int>& boxes);
    std::vector<int> copied(size_t step, bool isBefore) const;  // boxes of its row before or behind the result
    std::vector<Object*> cells(int row, const std::vector<int>& boxes) const;

    Ref<LinesBoard> board, solved;
    Ref<Object> rules;  // with the letter of each sign
    std::vector<StepRow> rows;
    std::vector<LessonStep> lesson;
};
static Registered<SolvingTutorial> registered;

void SolvingTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("board", board);
    f("solved", solved);
    f.may("rules", rules);
}

std::vector<TutorialStep> SolvingTutorial::build() {
    const SteppedQuestion& question = game().question();
    rows = solvingRows(question, game().kind(), false);
    StepEntry all(rows);
    all.writeUpTo(static_cast<int>(rows.size()) - 1, static_cast<int>(rows.back().boxes.size()));
    solved->show(all);
    solved->mark(all.row(), true);
    if (game().kind() == Solving::Simplify) return {};
    if (rules) game().showRules(*rules), showNextParts(*solved, question, all, true);
    lesson = lessonSteps(question, rows);
    std::vector<TutorialStep> steps;
    for (size_t i = 0; i < lesson.size(); ++i) steps.push_back(explain(i));
    int last = lesson.back().row;
    steps.push_back(
        {(game().kind() == Solving::Equation ? "x = " : "= ") + question.answerText,
         {{aResult, [=, this] { marks->ring(cells(last, {static_cast<int>(rows.back().boxes.size()) - 1}), true); }}}});
    return steps;
}

// Steps of one row follow each other on it.
void SolvingTutorial::setScene(size_t step) {
    bool isDone = step >= lesson.size();
    int row = isDone ? lesson.back().row : lesson[step].row;
    begin(row, isDone);
    for (size_t i = 0; i < step && !isDone; ++i)
        if (lesson[i].row == row) put(row, lesson[i].to);
}

void SolvingTutorial::begin(int row, bool isDone) {
    StepEntry entry(rows);
    entry.writeUpTo(row, isDone ? static_cast<int>(rows[static_cast<size_t>(row)].boxes.size()) : 0);
    board->show(entry);
    for (Object* cell : cells(row, everyBox(rows[static_cast<size_t>(row)])))
        if (!isDone) showBox(*cell, false);  // none of them waits for the child
    if (rules) showNextParts(*board, game().question(), entry, true);
}

void SolvingTutorial::put(int row, const std::vector<int>& boxes) {
    for (int box : boxes) board->write(row, box, rows[static_cast<size_t>(row)].boxes[static_cast<size_t>(box)].text);
}

std::vector<int> SolvingTutorial::copied(size_t step, bool isBefore) const {
    const LessonStep& now = lesson[step];
    std::vector<int> boxes;
    bool isFirst = step == 0 || lesson[step - 1].row != now.row;
    bool isLast = step + 1 == lesson.size() || lesson[step + 1].row != now.row;
    if (now.to.empty() || !(isBefore ? isFirst : isLast)) return boxes;
    int end = static_cast<int>(rows[static_cast<size_t>(now.row)].boxes.size());
    for (int box = isBefore ? 0 : now.to.front(); box < (isBefore ? now.to.front() : end); ++box) boxes.push_back(box);
    return boxes;
}

std::vector<Object*> SolvingTutorial::cells(int row, const std::vector<int>& boxes) const {
    std::vector<Object*> all;
    for (int box : boxes)
        if (Object* cell = board->cell(row, box)) all.push_back(cell);
    return all;
}

TutorialStep SolvingTutorial::explain(size_t number) {
    const LessonStep& step = lesson[number];
    TutorialStep explained{step.caption};
    auto add = [&](float seconds, std::function<void()> happens) {
        explained.beats.push_back({seconds, std::move(happens)});
    };
    if (auto before = copied(number, true); !before.empty()) add(aCopy, [=, this] { put(step.row, before); });
    add(aLook, [=, this] {
        for (const auto& part : together(step.from)) marks->ring(cells(step.row - 1, part));
        if (rules) marks->ring(rules->find(game().ruleOf(step.part)));
    });
    if (!step.from.empty() && !step.to.empty())
        add(anArrow,
            [=, this] { marks->arrow(cells(step.row - 1, step.from).front(), cells(step.row, step.to).front()); });
    add(aResult, [=, this] {
        put(step.row, step.to);
        marks->ring(cells(step.row, step.to), true);
    });
    if (auto behind = copied(number, false); !behind.empty()) add(aCopy, [=, this] { put(step.row, behind); });
    return explained;
}
