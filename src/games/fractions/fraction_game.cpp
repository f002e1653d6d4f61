#include "games/fractions/fraction_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "play/replay.h"
#include "questions/fractions/fractions.h"
#include "shell/games.h"

struct FractionKind {
    const char *launched, *questions;  // the names that the menu and the questions have for it
    bool isTyped;                      // can be
    bool hasPie;                       // in the question
    const char* noAnswer;              // in the report
};

namespace {
Registered<FractionGame> registered;

// In the order of the challenge's choices.
constexpr FractionKind kinds[] = {
    {"Learning", "Learning", true, true, "0/0"},  {"Learning_1", "Learning1", false, false, "0/0"},
    {"Addition", "Addition", true, false, "0/0"}, {"Subtraction", "Subtraction", true, false, "0/0"},
    {"Compare", "Compare", false, true, "@"},     {"MissingNumbers", "Missing", true, false, ""},
};
constexpr const FractionKind &parts = kinds[0], &pies = kinds[1], &comparison = kinds[4], &missing = kinds[5];

FractionNumbers numbersToCompare() {
    std::string chosen = isChallenge() ? "2" : choiceOfButton(sizesChosen);
    if (chosen == "0") return FractionNumbers::Two;
    return chosen == "1" ? FractionNumbers::Three : FractionNumbers::TwoThenThree;
}
}  // namespace

void FractionGame::fields(Fields& f) {
    BoxGame::fields(f);
    f("panel", panel);
    f("pie", pie);
    f("left", left);
    f("leftPie", leftPie);
    f("sign", sign);
    f("right", right);
    f("rightPie", rightPie);
}

int FractionGame::generate() {
    kind =
        std::find_if(std::begin(kinds), std::end(kinds) - 1, [](auto& k) { return k.launched == Games::way().kind; });
    if (isChallenge()) {
        std::string chosen = timedSettings(Games::way()).questionDigits;
        kind = &kinds[std::clamp(readInt(chosen, 1), 1, 6) - 1];
    }
    fractions = askedAgainOr(FractionForm::read, [this] { return draw(); });
    return static_cast<int>(fractions.size());
}

std::vector<FractionQuestion> FractionGame::draw() const {
    FractionSettings settings{.kind = kind->questions, .isTimeChallengeOrDuel = isChallenge()};
    if (kind == &missing) settings.numbers = numbersToCompare();
    std::vector<FractionQuestion> questions;
    addFractions(questions, questionCount(), settings);
    chance().shuffle(questions);
    for (auto& question : questions)
        if (question.answerText.empty()) question.answerText = question.firstText;
    return questions;
}

RoundRules FractionGame::rules() const {
    RoundRules rules = BoxGame::rules();
    rules.wrongSticks = kind == &missing;
    return rules;
}

bool FractionGame::offersAnswerTypes() const { return kind && kind->isTyped; }
std::string FractionGame::tutorialScreen() const {
    return kind == &missing && !isChallenge() ? "MissingNumberTutorial" : "";
}
bool FractionGame::hasReplay() const { return BoxGame::hasReplay() && kind != &missing; }

std::vector<std::string> FractionGame::answers() const { return split(asked().answerText, ","); }

std::vector<Ref<Object>> FractionGame::boxes() const {
    if (kind == &comparison) return {sign};
    if (kind == &missing) return {row->boxes()[state().blank]};
    return row->boxes();
}

std::vector<StepBox> FractionGame::wanted() const { return answerBoxes(answers()[state().blank]); }

void FractionGame::ask(Why why) {
    if (why == Why::NewQuestion) kept.assign(answers().size(), "");
    BoxGame::ask(why);
}

void FractionGame::layOut() {
    const FractionQuestion& q = asked();
    bool compares = kind == &comparison;
    for (Object* part : {left->object->parent(), sign->parent(), right->object->parent()}) part->setActive(compares);
    row->object->setActive(!compares);
    pie->object->setActive(kind == &parts);
    std::string sum = q.firstText;
    if (kind == &parts) {
        pie->show(Fraction::read(q.firstText), state().question);
        sum = emptyBox(q.answerText);
    } else if (compares) {
        leftPie->show(Fraction::read(q.firstText), state().question);
        rightPie->show(Fraction::read(q.secondText), state().question);
        left->show(q.firstText);
        right->show(q.secondText);
    } else if (kind == &missing) {
        sum += "=" + q.secondText + (q.thirdText.empty() ? "" : "=" + q.thirdText);
        for (const std::string& answer : answers()) sum.replace(sum.find("-1"), 2, emptyBox(answer));
    } else if (kind != &pies) {
        sum += q.sign + q.secondText + "=" + emptyBox(q.answerText);
    }
    row->breaks = kind != &missing;  // equal ones stand in one line
    row->show(sum);
    constexpr float edge = 28, belowClock = 68;
    row->object->parent()->setEdges({edge, edge, edge, isChallenge() ? belowClock : edge});
}

std::vector<std::string> FractionGame::wrongChoices(int count) const {
    return wrongFractions(rightAnswer, count, kind->questions, workedApart(asked()));
}

void FractionGame::dealOptions() {
    if (kind == &comparison)
        options->dealInOrder({"<", "=", ">"}, rightAnswer);
    else
        BoxGame::dealOptions();
    for (const auto& option : options->all()) option->setFixedDirection(true);  // "<" stays what it is
    if (kind == &pies) showAnswersAsPies(*options, state().question);
}

// Pies to choose from get the room that a single fraction doesn't need.
void FractionGame::shareRoom() {
    options->shareRoom(*panel, kind == &pies ? Vec{300, 230} : Vec{});
    nib->setRoom(kind && !kind->hasPie && row->leavesFree(*nib->object));
}

void FractionGame::showWork(bool isOpen) {
    for (size_t i = 0; i < static_cast<size_t>(state().blank); ++i) {
        row->boxes()[i]->find("Txt")->get<Text>()->set(answers()[i]);
        showBox(*row->boxes()[i], false);
    }
    BoxGame::showWork(isOpen);
}

std::vector<std::string> FractionGame::withGiven() const {
    std::vector<std::string> all = kept;
    auto now = static_cast<size_t>(state().blank);
    if (all[now].empty() || given != answers()[now]) all[now] = given;
    return all;
}

void FractionGame::describe(Answer& data) const {
    BoxGame::describe(data);
    data.given = given.empty() ? kind->noAnswer : given;
    if (kind != &missing) return;
    data.given = entered();
    const bool wasWrong = state().asked[state().question].mark == Mark::Wrong;
    if (wasWrong) data.status = Answer::Wrong;  // whatever is right later on
}

void FractionGame::drawAnswer(int question, Object& line) const {
    BoxGame::drawAnswer(question, line);
    if (kind != &parts && kind != &pies) return;
    Object* picture = Object::make("AnswerPie", &line);
    picture->setPlacing(placingOn("left", {16, 0}, {72, 72}));
    picture->add<FractionPie>()->show(Fraction::read(fractions.at(question).firstText), question);
    line.find("QuestionTxt")->setEdges({108, 0, 84, 0});
}
