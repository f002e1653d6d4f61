/*
 * Asks the blanks of one or several puzzles, each until it is right, and lets the child go to
 * another blank at will. The blanks of all puzzles form one list in generate, and a question's
 * number there leads to both its puzzle and its cell. Then ask prepares a question, judge gathers
 * keys or a choice in given and tests them, and show writes the verdict into the cell and says
 * which question follows. Marks in a stored text remember which help the child has had.
 */
#include "games/grids/grid_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/answer_hint.h"
#include "questions/choices.h"
#include "shell/games.h"
#include "shell/help.h"
#include "store/children.h"

namespace {
const std::vector<std::string> digits{"1", "2", "3", "4", "5", "6", "7", "8", "9", "0"};
}  // namespace

void GridGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("board", board);
    f("onBlock", &GridGame::onBlock);
}

int GridGame::generate() {
    level = beginLevel();
    puzzles = make(level);
    blanks.clear();
    for (const Puzzle& each : puzzles) {
        std::vector<int> all = each.blanks();
        // The order goes round: blanks 3, 5, 8 that begin with 8 become 8, 3, 5.
        std::ranges::rotate(all, std::ranges::find(all, nextBlank(each, -1, game.asking)));  // it begins with that one
        // Puzzles are found again by division, so all need the same number of blanks, and at least
        // one: with three each, question 4 belongs to the second puzzle.
        blanks.insert(blanks.end(), all.begin(), all.end());
    }
    return static_cast<int>(blanks.size());
}

// Nothing here is written into the report.
RoundRules GridGame::rules() const {
    RoundRules rules;
    rules.choices = rules.keypad = {.retries = Retries::UntilRight, .records = 0};
    rules.wrongSticks = rules.tellsRetries = true;  // each blank is filled rightly in the end
    rules.canReplay = false;
    rules.answersPerPage = blanksEach();
    rules.times.chosenLeaves = 700;
    rules.times.chosenNext = 1300;
    rules.times.chosenResult = 1200;
    rules.times.typedNext = 300;
    rules.times.typedResult = 500;
    rules.times.retry = 1000;
    return rules;
}

void GridGame::ask(Why why) {
    // Counts answers, not the question's number, since blanks may be filled in any order. With
    // three blanks each, a board is built at 0, 3 and 6 answers.
    if (why == Why::NewQuestion && round.finished() % blanksEach() == 0) board->build(puzzle());
    isOld = why == Why::Retry;
    if (!isOld) {
        given.clear();
        rightAnswer = cell().text;
        if (state().choices) dealOptions();
    }
    keypad->show(!state().choices, false);  // every blank is filled in the end
    keypad->setKeys(isSign(rightAnswer) ? puzzleSigns : digits);
    board->refresh(puzzle(), asked(), game.wholeLines);
    // Comes after refresh, which writes every box, so that the lines for missing digits stay. On a
    // retry it is left out, and the slip remains to be seen.
    if (!isOld) write();
    help();
}

void GridGame::write() {
    cell().given.clear();  // a slip stays until something else is written
    board->write(asked(), given, state().choices || isSign(rightAnswer) ? 0 : rightAnswer.size());
}

void GridGame::dealOptions() {
    std::vector<std::string> wrong;
    if (isSign(rightAnswer)) {
        std::ranges::remove_copy(puzzleSigns, std::back_inserter(wrong), rightAnswer);
    } else {
        int count = choicesWanted();
        wrong = wrongNumbers(readFloat(rightAnswer), count);
    }
    options->deal(wrong, rightAnswer);
    for (const auto& option : options->all())
        option->getBelow<Text>(true)->set(replaced(options->valueOf(option), "-", "−"));
}

void GridGame::onBlock(Object* pressed) {
    if (!leaveBlank(*pressed) || board->cellOf(pressed) == asked()) return;
    // Whoever presses another blank knows how, so the hand need not show it.
    remember('2');
    goTo(questionOf(board->cellOf(pressed)));
}

Verdict GridGame::judge(const AnswerEntry& pressed) {
    bool isBack = pressed.value == Keypad::backspace && !state().choices;
    // After a slip a digit starts anew, but backspace shortens what is there: a wrong 47 becomes 5
    // with the key 5, and 4 with backspace.
    if (state().choices || (isOld && !isBack)) given.clear();
    isOld = false;
    if (isBack)
        given = encoded(decoded(given).substr(0, static_cast<size_t>(std::max(0, signCount(given) - 1))));
    else
        given += pressed.value;
    // An entry is judged as soon as it is as long as the right answer: for 42, a 4 is unfinished
    // and 47 is wrong. Lengths are in characters, as a sign such as × takes several bytes.
    // Backspace never leads to a verdict.
    bool isWhole = !isBack && (state().choices || signCount(given) >= signCount(rightAnswer));
    bool isRight = isWhole && accept(puzzles[puzzleNumber()], asked(), given);
    write();
    return isRight ? Verdict::Right : isWhole ? Verdict::Wrong : Verdict::Unfinished;
}

// Of a cell of this puzzle; without one, the first question of the next.
int GridGame::questionOf(int cell) const {
    // Searches this puzzle's stretch only, because other puzzles use the same cell numbers. For
    // the second of puzzles with three blanks it looks at questions 3 to 5, and gives 6 if the
    // cell is not there.
    auto ofPuzzle = blanks.begin() + static_cast<int>(puzzleNumber()) * blanksEach();
    return static_cast<int>(std::find(ofPuzzle, ofPuzzle + blanksEach(), cell) - blanks.begin());
}

void GridGame::show(Do what) {
    if (what != Do::Right && what != Do::Wrong) return;
    bool right = what == Do::Right;
    cell().isSolved = right;
    cell().given = right ? "" : given;
    // The cell is marked as solved above, before nextBlank looks at the puzzle.
    if (right) round.goOnWith(questionOf(nextBlank(puzzle(), asked(), game.asking)));
    // No question follows the last answer to refresh the board, so it is done here, with -1 for no
    // asked box.
    if (round.finished() == static_cast<int>(blanks.size())) board->refresh(puzzle(), -1, game.wholeLines);
    board->at(asked())->toFront();  // or the next box would cover its mark
    markBox(*board->at(asked()), right);
}

// On the first level the answers are there to be copied, so that the child sees how it goes.
void GridGame::help() {
    bool isFirst = level == 1 && !isOld && round.finished() < game.hints;
    if (isFirst || state().questions[state().question].slips >= game.slipsBeforeHint) {
        // The box is emptied first, so that the hint does not stand on top of a slip.
        given.clear();
        write();
        showAnswerHint(board->at(asked())->find("Hint"), replaced(rightAnswer, "-", "−"), game.hintKind);
    }
    if (isFirst && round.finished() == game.hints - 1) remember('1');
    if (level == 1 && round.finished() >= game.handAfter && !hasSeen('2')) pointAtBlank();
}

void GridGame::pointAtBlank() {
    // Remembered before the search, so the hand is not tried again even if no other blank is open.
    remember('2');
    for (int blank : puzzle().blanks())
        if (blank != asked() && puzzle().cells[blank].isOpen()) return openHelp("PuzzleHelp", board->at(blank));
}

bool GridGame::hasSeen(char mark) const { return Children::get(game.seen).find(mark) != std::string::npos; }

void GridGame::remember(char mark) {
    if (hasSeen(mark)) return;
    std::string before = Children::get(game.seen);
    // Marks are single characters in one text. A new one goes in front and the others are kept.
    Children::set(game.seen, mark + before);
}
