#include "games/powers/root_game.h"

#include "platform/data/number.h"
#include "play/tutorial/solved_page.h"
#include "questions/answer_lines.h"
#include "questions/first_time.h"
#include "questions/powers/choices.h"
#include "questions/powers/powers.h"
#include "questions/question_generator.h"
#include "questions/topics.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
Registered<RootGame> registered;
constexpr int questionsWithHint = 3, largestRoot = 30;

const char* hint() {
    return Games::button().text == "txt_CubeRoot" ? "ShowHintAnswerHelpStatusCubeRoot"
                                                  : "ShowHintAnswerHelpStatusSquareRoot";
}

// A run's first round begins with easy squares, a child's first one of cubes with the smallest.
void addFirstRoots(std::vector<SumQuestion>& questions, bool isCubeRoot) {
    const GradeLimits& range = Games::limits();
    if (!isCubeRoot && isFirstTimeInRun("Squareroot"))
        addRoots(questions, 3, range.firstRoundFrom, range.firstRoundTo, false);
    if (isCubeRoot && nextLevel("RangeFrom", "LevelCountCubeRoot") == 1)
        for (int root : {2, 3, 4}) addRoots(questions, 1, root, root, true);
}
}  // namespace

int RootGame::generate() {
    auto& questions = RoundQuestions::instance.sums;
    const int last = questions.empty() ? 0 : static_cast<int>(questions.back().Ans), total = questionCount();
    RoundQuestions::instance.clear();
    auto add = [&](int from, int to, int except) {
        addRoots(questions, total - static_cast<int>(questions.size()), from, to, isCubeRoot, except);
    };
    if (isChallenge()) {
        isCubeRoot = readInt(timedSettings("Squareroot", "ChallengeMode").difficultyLevel) != 0;
        add(1, isFirstTimeOfChild("isOncePlaySquareRoot") ? total : largestRoot, last);
        add(1, largestRoot, 0);
    } else {
        const GradeLimits& range = Games::limits();
        isCubeRoot = Games::button().text == "txt_CubeRoot";
        addFirstRoots(questions, isCubeRoot);
        add(range.from, range.to, last);
        add(range.from, range.to, 0);  // a short range needs all it has
    }
    return static_cast<int>(questions.size());
}

RoundRules RootGame::rules() const {
    RoundRules rules = BoxGame::rules();
    if (isChallenge()) rules.choices.records = 0;
    return rules;
}

SumQuestion& RootGame::asked() const { return RoundQuestions::instance.sumAt(state().question); }

std::string RootGame::question(const SumQuestion& asked) const {
    return (isCubeRoot ? "∛" : "√") + general(asked.first);
}

std::string RootGame::expression() const { return question(asked()) + "=" + emptyBox(general(asked().Ans)); }

std::vector<StepBox> RootGame::wanted() const { return {{general(asked().Ans)}}; }

std::vector<std::string> RootGame::wrongChoices(int count) const {
    return wrongRoots(static_cast<int>(asked().Ans), count);
}

// The first answers are shown until the child has come further once.
std::string RootGame::hintKind() const {
    return !isChallenge() && state().question < questionsWithHint && Children::text(hint()) == "0"
               ? Games::button().text
               : "";
}

void RootGame::ask(Why why) {
    BoxGame::ask(why);
    if (!isChallenge() && state().question == questionsWithHint) Children::set(hint(), "1");
}

void RootGame::keepAnswer(bool isRight) {
    asked().givenNumber = readFloat(given);
    asked().answered(isRight, !isRight, false);
}

void RootGame::describe(Answer& data) const {
    BoxGame::describe(data);
    data.Equation = question(asked()) + "=" + general(asked().Ans);
    if (given.empty()) data.given = "0";
}

std::string RootGame::answerLine(int index) const {
    const SumQuestion& q = RoundQuestions::instance.sumAt(index);
    return question(q) + " = " + answered(q, general(q.givenNumber), general(q.Ans));
}

std::string RootGame::tutorialScreen() const { return isChallenge() ? "" : "RootTutorial"; }

void RootGame::showSolved(Object& page) const {
    std::string root = general(asked().Ans), times = "×" + root;
    showWorking(page, root + times + (isCubeRoot ? times : "") + "=" + general(asked().first) + "\n" +
                          question(asked()) + "=" + root);
}
