// Solves the question on a board of its own, step by step: what is worked out, what becomes of it, and what stays.
#include "boards/steps/film.h"
#include "games/solving/lesson.h"
#include "games/solving/mixed_operations_game.h"
#include "platform/data/contains.h"
#include "platform/show/text.h"
#include "play/tutorial/film_of.h"

// Turns a finished solution into a film. build() takes the rows from the game, cuts them into
// lesson steps, makes a film step of each and adds a last one for the answer. On the way write()
// appends parts to a running list, and film steps carry the length of that list at their moment,
// from which writeUpTo() rebuilds the picture. The steps have to be built in order, after rows,
// lesson and done are filled, since each goes on from what those before it have written.
class SolvingTutorial : public FilmOf<SolvingGame> {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("board", board);
        f("solved", solved);
        f.may("rules", rules);
    }

protected:
    std::vector<TutorialStep> build() override;
    void writeUpTo(int count) override;

private:
    struct Part {  // written at once
        int row;
        std::vector<int> boxes;
    };
    std::vector<Object*> rulesOf(const LessonStep& step) const;
    void noteRules();  // beside each row of the solution the letters of what is worked out in it
    TutorialStep explain(size_t number);
    void copy(TutorialStep& told, int row, int upTo);
    std::vector<int> withSign(int row, std::vector<int> result) const;
    // The count returned includes this part, so it stands for the moment just after it. A part
    // without boxes is allowed: it opens a row with nothing in it.
    int write(int row, std::vector<int> boxes) {
        for (int box : boxes) done[row][box] = true;
        written.push_back({row, std::move(boxes)});
        return static_cast<int>(written.size());
    }

    Ref<LinesFilm> board;
    Ref<LinesSolution> solved;
    Ref<Object> rules;  // with the letter of each sign
    std::vector<StepRow> rows;
    std::vector<LessonStep> lesson;
    std::vector<Part> written;
    std::vector<std::vector<bool>> done;
};
static Registered<SolvingTutorial> registered;

std::vector<TutorialStep> SolvingTutorial::build() {
    const WorkedQuestion& question = game().asked();
    rows = game().solution();
    const int last = static_cast<int>(rows.size()) - 1, end = static_cast<int>(rows.back().boxes.size());
    StepEntry all(rows);
    all.writeUpTo(last, end);
    board->show(rows);
    solved->show(rows);
    if (rules) MixedOperationsGame::writeRules(*rules), showNextParts(*solved, all, true);
    lesson = lessonSteps(rows, game().kind());
    if (rules) noteRules();
    for (const StepRow& row : rows) done.emplace_back(row.boxes.size());
    // The question is the first part, so the list isn't empty when explain() looks at its back.
    // The flags in done must exist by now.
    write(0, everyBox(rows[0]));
    std::vector<TutorialStep> steps;
    for (size_t i = 0; i < lesson.size(); ++i) steps.push_back(explain(i));
    steps.push_back(TutorialStep((game().kind() == Solving::Equation ? "x = " : "= ") + question.answer)
                        .make(static_cast<int>(written.size()), board->spot(last, end - 1)));
    return steps;
}

// What stands in brackets comes first, then its sign decides.
std::vector<Object*> SolvingTutorial::rulesOf(const LessonStep& step) const {
    // Brackets opened less brackets closed, from the start of the row before up to the first box
    // of the step. In "2 · (3 + 4)" a step that begins at the 3 has passed one "(" and no ")", so
    // open is 1 and the bracket rule goes in front.
    int open = 0;
    for (int i = 0; i <= step.from.front(); ++i) {
        const std::string& text = rows[step.row - 1].boxes[i].text;
        open += isOneOf(text, {"(", "{", "["}) - isOneOf(text, {")", "}", "]"});
    }
    std::vector<Object*> all{rules->find(MixedOperationsGame::ruleOf(step.part))};
    if (open > 0) all.insert(all.begin(), rules->find(MixedOperationsGame::ruleOf("(")));
    return all;
}

void SolvingTutorial::noteRules() {
    std::vector<Object*> noted;
    for (size_t i = 0; i < lesson.size(); ++i) {
        // A rule is noted once for each row, and the number noted so far is the place of its
        // letter. This needs the lesson steps of one row to stand together.
        if (i == 0 || lesson[i].row != lesson[i - 1].row) noted.clear();
        for (Object* rule : rulesOf(lesson[i])) {
            if (std::find(noted.begin(), noted.end(), rule) != noted.end()) continue;
            auto letter = rule->find("Letter")->get<Text>();
            solved->note(lesson[i].row - 1, static_cast<int>(noted.size()), letter->text(), letter->colour());
            noted.push_back(rule);
        }
    }
}

void SolvingTutorial::writeUpTo(int count) {
    count = std::max(count, 1);  // the question stands there from the beginning
    const int row = written[count - 1].row;
    // Built afresh from the count, so the film can go to any moment, also back. With parts in rows
    // 0, 1, 1 and a count of 2, row 1 shows the boxes of the second part alone.
    std::vector<bool> now(rows[row].boxes.size());
    for (int i = 0; i < count; ++i)
        if (written[i].row == row)
            for (int box : written[i].boxes) now[box] = true;
    board->write(row, now);
}

// What isn't written yet up to this box stays as it was in the row before. An "=" by itself needs no word.
void SolvingTutorial::copy(TutorialStep& told, int row, int upTo) {
    std::vector<std::pair<Spot, Spot>> ways;
    int count = 0;
    for (StayingBoxes group : whatStays(rows, lesson, row)) {
        // Boxes written earlier leave the front of the group together with their sources, so that
        // both lists still match box by box.
        while (!group.to.empty() && done[row][group.to.front()]) {
            group.to.erase(group.to.begin());
            if (!group.from.empty()) group.from.erase(group.from.begin());
        }
        if (group.to.empty() || group.to.front() >= upTo) continue;
        // The count of the last group takes in the earlier ones, so one number is enough for the
        // whole step.
        count = write(row, group.to.back() + 1 == upTo ? withSign(row, group.to) : group.to);
        const bool isEquals = group.to.size() == 1 && rows[row].boxes[group.to.front()].text == "=";
        if (!group.from.empty() && !isEquals)
            ways.push_back({board->spots(row - 1, group.from), board->spots(row, group.to)});
    }
    if (count > 0) ways.empty() ? told.write(count) : told.copy(ways, count);
}

// The sign behind it, too: where "÷ 3" is still to come, "= 21" would be false.
std::vector<int> SolvingTutorial::withSign(int row, std::vector<int> result) const {
    const auto& boxes = rows[row].boxes;
    const int next = result.back() + 1;
    // With "=", "21", "÷", "3" as boxes 0 to 3, the result {1} becomes {1, 2}. A sign right behind
    // "=" is left for what it begins.
    const bool joins = next < std::ssize(boxes) && boxes[next].kind == StepBox::Sign && boxes[next - 1].text != "=";
    if (joins) result.push_back(next);
    return result;
}

TutorialStep SolvingTutorial::explain(size_t number) {
    const LessonStep& step = lesson[number];
    TutorialStep told(step.caption);
    if (written.back().row != step.row) told.write(write(step.row, {}));  // a new row begins
    if (!step.both.empty()) {
        if (!step.because.empty()) told.look(board->spots(step.row - 1, step.because));
        const bool isWritten = step.moves && !step.to.empty();
        told.both(step.both, board->spots(step.row - 1, step.below), board->spots(step.row - 1, step.otherSide),
                  board->spots(step.row, {0}), isWritten ? board->spots(step.row, step.to) : Spot());
    }
    const int end = static_cast<int>(rows[step.row].boxes.size());
    if (step.moves) {
        // Written before the copy, so that copy() finds these boxes done and leaves them out.
        write(step.row, step.to);
        copy(told, step.row, end);
        return told;
    }
    // What stays in front of the result comes before it. The rest of the row waits for the last
    // step of that row, as later results still have to be worked out there.
    if (!step.to.empty()) copy(told, step.row, step.to.front());
    if (rules)
        for (Object* rule : rulesOf(step)) told.rule(spotOf(rule));
    // Parts that stand apart get a frame each.
    std::vector<int> part;
    for (size_t i = 0; i < step.from.size(); ++i) {
        part.push_back(step.from[i]);
        // From {2, 3, 4, 8} the run ends at 4, because 8 isn't 5: one look at 2 to 4, then one at
        // 8. The exchange empties the part for the next run.
        if (i + 1 == step.from.size() || step.from[i + 1] != step.from[i] + 1)
            told.look(board->spots(step.row - 1, std::exchange(part, {})));
    }
    if (!step.to.empty()) told.make(write(step.row, withSign(step.row, step.to)), board->spots(step.row, step.to));
    if (number + 1 == lesson.size() || lesson[number + 1].row != step.row) copy(told, step.row, end);
    return told;
}
