/*
 * Asks for square or cube roots, answered by choices. generate() fills the round, with draw()
 * choosing numbers for the clock or from the chosen range, and asked() gives the current root to
 * all that is written or checked. Hints accompany the first questions until ask() has once reached
 * the question after them, which is remembered for squares and cubes apart.
 */
#include "games/powers/root_game.h"

#include <algorithm>

#include "platform/data/number.h"
#include "play/replay.h"
#include "play/tutorial/solved_page.h"
#include "questions/powers/choices.h"
#include "questions/powers/powers.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<RootGame> registered;
constexpr int questionsWithHint = 3, largestRoot = 30;

enum class RootKind { Square, Cube, Clock };

const Stored<bool>& hintSeen() {
    return Games::kind<RootKind>() == RootKind::Cube ? cubeRootHintSeen : squareRootHintSeen;
}

// A run's first round begins with easy squares, a child's first one of cubes with the smallest.
void addFirstRoots(std::vector<Root>& questions, bool isCubeRoot) {
    const NumberRange range = chosenRange(Games::way());
    if (!isCubeRoot && takeFirstTimeInRun("Squareroot"))
        addRoots(questions, 3, range.firstRoundFrom, range.firstRoundTo, false);
    // beginLevel() is called for cubes alone, since the test before it returns first for squares.
    // At level 1 the three smallest cubes follow in rising order, one each: from 2 on these are
    // the roots 2, 3 and 4.
    if (!isCubeRoot || beginLevel(cubeRootsPlayed) != 1) return;
    const int smallest = std::max(2, range.from);
    for (int root = smallest; root < smallest + 3; ++root) addRoots(questions, 1, root, root, true);
}
}  // namespace

int RootGame::generate() {
    roots = askedAgainOr(RootForm::read, [this] { return draw(); });
    return static_cast<int>(roots.size());
}

std::vector<Root> RootGame::draw() const {
    const RootKind kind = Games::kind<RootKind>();
    // The clock has no kind of its own for cubes: its difficulty decides, with 0 for squares and
    // any other number for cubes.
    const bool isCubeRoot =
        kind == RootKind::Clock ? readInt(timedSettings(Games::way()).difficultyLevel) != 0 : kind == RootKind::Cube;
    std::vector<Root> questions;
    // During the draw roots still holds the round before, because generate() replaces it
    // afterwards. Its last answer is left out at first, so that it does not come again at once.
    const int last = roots.empty() ? 0 : roots.back().answer, total = questionCount();
    auto add = [&](int from, int to, int except) {
        // Asks for just as many as are missing, so a second call adds nothing to a full round.
        addRoots(questions, total - static_cast<int>(questions.size()), from, to, isCubeRoot, except);
    };
    if (isChallenge()) {
        // The first time the roots go up to the number of questions, with 20 questions up to 20,
        // and later up to 30.
        add(1, takeFirstTime(squareRootsBegun) ? total : largestRoot, last);
        add(1, largestRoot, 0);
    } else {
        const NumberRange range = chosenRange(Games::way());
        addFirstRoots(questions, isCubeRoot);
        add(range.from, range.to, last);
        add(range.from, range.to, 0);  // a short range needs all it has
    }
    return questions;
}

RoundRules RootGame::rules() const {
    RoundRules rules = BoxGame::rules();
    rules.answerTypes = AnswerTypes::Choices;
    if (isChallenge()) rules.choices.records = 0;
    return rules;
}

std::string RootGame::question() const { return (asked().isCube ? "∛" : "√") + asked().number().text(); }

std::string RootGame::expression() const { return question() + "=" + emptyBox(std::to_string(asked().answer)); }

std::vector<StepBox> RootGame::wanted() const { return {{std::to_string(asked().answer)}}; }

std::vector<std::string> RootGame::wrongChoices(int count) const { return wrongRoots(asked().answer, count); }

// The first answers are shown until the child has come further once.
std::string RootGame::hintKind() const {
    // Questions count from 0, so these are the first three.
    return !isChallenge() && state().question < questionsWithHint && !Children::get(hintSeen()) ? Games::way().name
                                                                                                : "";
}

void RootGame::ask(Why why) {
    BoxGame::ask(why);
    const bool isRound = !isChallenge() && !Games::isFor(Purpose::Test);
    // Question 3 is the fourth, the first without a hint: whoever gets there has seen all three.
    // Challenges and tests do not count, so they cannot use up the hints.
    if (isRound && state().question == questionsWithHint) Children::set(hintSeen(), true);
}

void RootGame::describe(Answer& data) const {
    BoxGame::describe(data);
    // Done after the base class, so that the "0" for an empty entry is what remains.
    if (given.empty()) data.given = "0";
}

std::string RootGame::tutorialScreen() const { return isChallenge() ? "" : "SolvedSolution"; }

void RootGame::showSolved(Object& page) const {
    // The product comes before the root that follows from it: 7×7=49, then √49=7. A cube takes the
    // factor once more: 3×3×3=27.
    const std::string root = std::to_string(asked().answer), times = "×" + root;
    showWorking(page, "<rule>" + root + times + (asked().isCube ? times : "") + "=" + asked().number().text() +
                          "</rule>\n" + question() + "=" + root);
}
