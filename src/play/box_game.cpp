/*
 * Lets a child fill the empty boxes of a question, by choice or by keypad. ask builds a StepEntry
 * from the derived game's rows and works out the right answer; judge passes each key to it or
 * takes the chosen value, and showWork then writes the state into the boxes. Typed digits live in
 * entry, while given holds the finished or chosen answer. The boxes on screen must match those of
 * the entry's last row one to one, because they are reached by the same index.
 */
#include "play/box_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/answer_hint.h"
#include "questions/forms/forms.h"
#include "shell/help.h"

namespace {
constexpr float besideButton = 96;

// How many of the last boxes are the answer.
size_t answerLength(const std::vector<StepBox>& boxes) {
    // A last box that stands below another makes a fraction, so two boxes count. No boxes give 0,
    // and a single one gives 1 wherever it stands.
    return std::min<size_t>(boxes.size(), !boxes.empty() && boxes.back().place == StepBox::Below ? 2 : 1);
}

std::vector<std::string> textsOf(const std::vector<StepBox>& boxes) {
    std::vector<std::string> texts;
    for (const StepBox& box : boxes) texts.push_back(box.text);
    return texts;
}

std::string withTexts(const std::string& expression, const std::vector<std::string>& texts) {  // in its boxes
    std::string filled;
    size_t box = 0;
    char32_t before = 0;
    for (char32_t sign : decoded(expression)) {
        const bool isBox = sign == U'□' || sign == U'_';
        if (!isBox) filled += encoded(std::u32string(1, sign));
        // A run of the same placeholder is one box: "7 + __ = 12" with "5" becomes "7 + 5 = 12".
        // Boxes beyond the given texts vanish.
        if (isBox && sign != before && box < texts.size()) filled += texts[box++];
        before = sign;
    }
    return filled;
}
}  // namespace

void BoxGame::fields(Fields& f) {
    RoundGame::fields(f);
    f.may("row", row);
    f("nib", nib);
    f.may("signs", signs);
    f.may("workout", workout);
    f("onSigns", &BoxGame::onSigns);
}

void BoxGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &BoxGame::resized);
}

std::string BoxGame::answerIn(const std::vector<std::string>& texts) const {
    auto answer = texts.end() - static_cast<long>(answerLength(entry.rows().back().boxes));
    // Needs one text for each box of the last row. "3" above "4" gives "3/4"; an empty first part
    // means there is no answer yet.
    return answer->empty() ? "" : joined({answer, texts.end()}, "/");
}

std::vector<std::string> BoxGame::written() const {
    std::vector<std::string> texts;
    const int last = static_cast<int>(entry.rows().size()) - 1;
    for (size_t i = 0; i < entry.rows().back().boxes.size(); ++i)
        texts.push_back(entry.textOf(last, static_cast<int>(i)));
    return texts;
}

void BoxGame::ask(Why why) {
    given.clear();
    // A retry keeps the entry and resumes it. The next blank gets a new entry in the layout that
    // stands; any other reason lays the question out first.
    if (why == Why::Retry) {
        entry.resume();
    } else {
        if (why != Why::NextBlank) layOut();
        entry = StepEntry(rows(), signsFill());
        rightAnswer = answerIn(textsOf(entry.rows().back().boxes));
        if (state().choices) {
            dealOptions();
            if (row) row->show(withEvenBoxes(row->expression(), options->longest()));  // no box tells which one fits
        }
    }
    showSignButton();
    shareRoom();
    showWork(true);
    firstHelp("SignsHelp");
}

void BoxGame::dealOptions() {
    int count = choicesWanted();
    options->deal(wrongChoices(count), rightAnswer);
}

void BoxGame::shareRoom() {
    if (signs) {  // buttons stand in the corners, where only a wide question needs to give way
        Object::Edges edges = row->object->edges();
        // Where one side gave way to a button before, the smaller edge counts again: 96 and 20
        // start as 20 and 20.
        edges.left = edges.right = std::min(edges.left, edges.right);
        row->object->setEdges(edges);
        // Both buttons are tested while the row has its even edges; a change made in between would
        // falsify the second test.
        const bool isOnSigns = signs->isActive() && !row->leavesFree(signs->worldRect());
        if (workout && !state().choices && !row->leavesFree(workout->worldRect())) edges.left = besideButton;
        if (isOnSigns) edges.right = besideButton;
        row->object->setEdges(edges);
    }
    // Comes last, because the row may just have become narrower.
    nib->setRoom(row->leavesFree(nib->place()));
}

void BoxGame::showWork(bool isOpen) {
    auto all = boxes();
    // A chosen "3/4" is split over two boxes, but stays whole when there is only one.
    auto texts = !state().choices ? written() : all.size() > 1 ? split(given, "/") : std::vector{given};
    // Nothing is chosen at first, so the missing texts are filled up as empty ones.
    texts.resize(std::max(texts.size(), all.size()));
    for (size_t i = 0; i < all.size(); ++i) {
        const bool isNext = isOpen && (state().choices || static_cast<int>(i) == entry.box());
        writeDigits(*all[i], texts[i], state().choices ? 0 : entry.rows().back().boxes[i].digits(), isNext);
        showBox(*all[i], isNext);
    }
    if (!isOpen) return;
    showKeys();
    if (!hintKind().empty()) showAnswerHint(all[entry.box()], entry.now().text, hintKind());
}

bool BoxGame::signsFill() const { return !signs || signsFillThemselves(); }

void BoxGame::showKeys() {
    if (workout) offerWorkout(*workout, !workOffered().empty());
    if (state().choices) return;
    keypad->setKeys(entry.keys({"1", "2", "3", "4", "5", "6", "7", "8", "9", "0"}, {"+", "-", "×", "÷"}));
}

Verdict BoxGame::judge(const AnswerEntry& pressed) {
    Verdict verdict = Verdict::Unfinished;
    if (state().choices) {
        given = pressed.value;
        verdict = RoundGame::judge(pressed);
    } else if (pressed.value == Keypad::backspace) {
        entry.back();
    } else {
        // A copy, since typing can change how many digits the boxes expect, and the row is then
        // laid anew.
        const std::vector<StepBox> before = entry.rows().back().boxes;
        verdict = entry.type(pressed.value);
        if (row && !std::ranges::equal(before, entry.rows().back().boxes, {}, &StepBox::digits, &StepBox::digits))
            fitBoxes();
        // Until the work is finished, given keeps its old value.
        if (verdict != Verdict::Unfinished) given = answerIn(written());
    }
    showWork(verdict == Verdict::Unfinished);
    return verdict;
}

// Whoever writes 5 + 18 for 18 + 5 needs the longer box behind the shorter one.
void BoxGame::fitBoxes() {
    std::vector<std::string> empty;
    for (const StepBox& box : entry.rows().back().boxes)
        empty.push_back(box.kind == StepBox::Sign ? "_" : emptyBox(box.text));
    // This empties the row; the showWork that follows in judge writes the digits in again.
    row->show(withTexts(row->expression(), empty));
    shareRoom();
}

void BoxGame::show(Do what) {
    if (what != Do::Right && what != Do::Wrong && what != Do::Reveal) return;
    if (what == Do::Reveal) {
        // With choices showWork reads given, so the right answer stands there for a moment. The
        // child's own is put back for describe.
        std::string wrong = std::exchange(given, rightAnswer);
        showWork(false);
        given = wrong;
    }
    bool isRight = what != Do::Wrong;
    markWork(isRight);
    if (what == Do::Reveal) return;
    nib->answered(isRight);
    if (isRight && !hintKind().empty()) hintLearnt(hintKind());
}

// Only what was wrong turns green.
void BoxGame::writeRight() {
    const auto before = written();
    entry.writeAll();
    const auto now = written();
    showWork(false);
    bool isLast = true;
    // Goes from the last box to the first, so the last changed one alone is marked with true. From
    // "1", "5", "9" to "1", "6", "8" the third box gets true, the second false, and the first is
    // left alone.
    for (size_t i = now.size(); i-- > 0;)
        if (before[i] != now[i]) markBox(*boxes()[i], true, std::exchange(isLast, false));
    if (row && row->expression().find('\n') != std::string::npos) round.lookLonger(1500);
}

// Of what was typed the first slip is red: there the second try begins.
void BoxGame::markWork(bool isRight) {
    auto all = boxes();
    if (!isRight && !state().choices) return markBox(*all[entry.box()], false);
    // Only the boxes at the end that form the answer are marked: of three with a fraction last,
    // the second and third.
    for (size_t i = all.size() - std::min(all.size(), answerLength(entry.rows()[0].boxes)); i < all.size(); ++i)
        markBox(*all[i], isRight);
}

// Its boxes stand in several lines, the answer in the last one.
std::string BoxGame::slipOnTheWay() const {
    if (!row) return "";
    std::vector<std::string> texts = written();
    const std::vector<std::string> wanted = textsOf(entry.rows()[0].boxes);
    // Each text is judged against the wanted one before the lines are compared, so the comparison
    // below is between whole lines.
    for (size_t i = 0; i < texts.size(); ++i) texts[i] = judged(texts[i], wanted[i]);
    const std::string rows = replaced(row->expression(), "\n_", "_");  // a row that goes on below
    const auto now = split(withTexts(rows, texts), "\n"), solved = split(withTexts(rows, wanted), "\n");
    const auto slip = std::ranges::mismatch(now, solved).in1 - now.begin();
    // A slip in the last line is the answer itself and isn't reported, nor is a question without a
    // slip. Of three lines only the first two can be returned.
    return slip + 1 < std::ssize(now) ? rowWithSlip(now[slip], solved[slip]) : "";
}

void BoxGame::describe(Answer& data) const {
    data.given = given;
    if (!offersAnswerTypes()) data.answeredBy = -1;
}

void BoxGame::showSignButton() {
    if (!signs) return;
    const auto& all = entry.rows()[0].boxes;
    bool hasSigns = std::any_of(all.begin(), all.end(), [](const StepBox& box) { return box.kind == StepBox::Sign; });
    signs->setActive(!state().choices && hasSigns);
    showSigns(*signs);
}

void BoxGame::onSigns(Object* button) {
    if (!switchSigns(button)) return;
    // The entry is switched, not built anew, and showWork then draws the box that is next now.
    entry.setSignsFill(signsFillThemselves());
    showSignButton();
    showWork(true);
}
