/*
 * A game of pairs, where each question lies on the table as two cards, one with the sum and one
 * with its answer. A click goes through onMemoryMatchCardClick(), which picks a first card and
 * then ends in match() or mismatch(). Cards refer to the shared question list by index, so
 * makeRound() has to run before lay(). CompleteCount in that list gathers the tries, and report,
 * outcome and retries are all read from it.
 */
#include "modes/memory/memory_match_mode.h"

#include <numeric>
#include <set>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "platform/effects/sparks.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "questions/question_generator.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"
#include "shell/audio.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/report.h"

namespace {
Registered<MemoryMatchGamePlay> registered;
constexpr int totalQuestions = 6;
constexpr const char* help = "Help_MemoryMatchMode";

std::vector<EquationDetail>& round() { return QuestionGenerator::instance.lstEquations; }

// A set keeps equal answers once, so it is smaller than the round as soon as two sums share one.
bool hasTwins() {
    std::set<float> answers;
    for (const EquationDetail& question : round()) answers.insert(question.Ans);
    return answers.size() < round().size();
}

// With six different answers there is more to find. Small numbers don't always have them.
void makeRound() {
    const std::string& topic = GameUIController::button().topic;
    std::string difficulty = MultiUserController::GetModeTypeOrQuestionDigits(topic, "MemoryMatch", "modeType");
    // Gives the ranges 1 to 9, 10 to 99 and 100 to 999; the end is always from * 10 - 1.
    int from = difficulty == "1" ? 1 : difficulty == "2" ? 10 : 100;
    // The first try always runs. After 30 the last round is used even if it still has twins, and
    // match() can deal with them.
    for (int tries = 0; tries < 30 && (tries == 0 || hasTwins()); ++tries) {
        QuestionGenerator::instance.clearAllQuestionList();
        GeneratQuestions(round(), totalQuestions,
                         {.operatorType = signOf(topic), .startFrom = from, .endTo = from * 10 - 1});
    }
}

// As it is written in columns: the units below each other.
std::string sumText(const EquationDetail& q) {
    std::string first = general(q.FirstNumber), second = general(q.SecondNumber);
    std::string sign = q.operatorType == "*" ? "×" : q.operatorType == "/" ? "÷" : q.operatorType == "-" ? "−" : "+";
    // The width is counted apart from the text, because the figure space takes several bytes and
    // size() would count it too often. For 5 + 12 two spaces go before the 5, to match the three
    // places of "+12".
    for (size_t width = first.size(); width < second.size() + 1; ++width) first = "\u2007" + first;
    // The other way round, for 123 − 7, a space goes between sign and number so that the 7 stands
    // below the 3.
    for (size_t width = second.size() + 1; width < general(q.FirstNumber).size(); ++width) sign += "\u2007";
    return first + "\n" + sign + second;
}

std::vector<int> anyOrder(int count, bool startsWithHelp) {
    std::vector<int> order(static_cast<size_t>(count));
    std::iota(order.begin(), order.end(), 0);
    chance().shuffle(order);
    // Puts question 1 second in both orders, so its sum and answer are laid side by side as the
    // third and fourth card. This needs at least two questions, which lay() checks before it asks
    // for help.
    if (startsWithHelp) std::iter_swap(order.begin() + 1, std::find(order.begin(), order.end(), 1));
    return order;
}
}  // namespace

void MemoryMatchGamePlay::fields(Fields& f) {
    GameMode::fields(f);
    f("cardContainer", cardContainer);
    f("questionCard", questionCard);
    f("answerCard", answerCard);
    f("sparks", sparks);
    f("onMemoryMatchCardClick", &MemoryMatchGamePlay::onMemoryMatchCardClick);
}

void MemoryMatchGamePlay::woken() {
    StackManager::OnScreenStatusUpdatedEvent.subscribe(this, &MemoryMatchGamePlay::onScreenChange);
    // The cards are copied from this one, so colouring it once is meant for all answers.
    answerCard->get<Image>()->setColour(topicNamed(GameUIController::button().topic).face);
}

void MemoryMatchGamePlay::resetCall(bool) {
    // Waiting calls go first, since they could still reach for cards that lay() is about to
    // destroy. FirstCard and leaving are emptied for the same reason.
    cancelCalls();
    ReportCardDataManager::forgetLastQuestion();
    FirstCard = nullptr;
    leaving.clear();
    makeRound();
    lay();
    showProgress(0, 0, static_cast<int>(round().size()));
}

void MemoryMatchGamePlay::lay() {
    // Walks over a copy of the list, as destroying a card may change the original.
    for (Object* old : std::vector(cardContainer->children())) destroy(old);
    int count = static_cast<int>(round().size());
    bool isNew = MultiUserController::GetCurrentChildValueInt("IsShowMemoryMatchHelp") == 0 && count > 1;
    std::vector<int> sums = anyOrder(count, isNew), answers = anyOrder(count, isNew);
    for (size_t i = 0; i < sums.size(); ++i) {
        GenerateCard(sums[i], false)->enter(0.2f + 0.08f * static_cast<float>(i));
        GenerateCard(answers[i], true)->enter(0.24f + 0.08f * static_cast<float>(i));
    }
    AudioManager::play("opening");
    isHelping = false;
    if (isNew) after(1.5f, &MemoryMatchGamePlay::showHelp);
}

MemoryMatchGamePlay::Card MemoryMatchGamePlay::GenerateCard(int question, bool isThisAns) {
    const EquationDetail& asked = round()[static_cast<size_t>(question)];
    // The name carries the question's index; showNextHelp() finds the answer card by it.
    Object* card =
        (isThisAns ? answerCard : questionCard)->copy((isThisAns ? "AnsCard_" : "QueCard_") + std::to_string(question));
    std::string answer = general(asked.Ans);
    auto script = card->get<MemoryMatchCardScript>();
    script->write(isThisAns ? answer : sumText(asked), answer, question);
    card->setActive(true);
    card->setParent(cardContainer);
    return script;
}

void MemoryMatchGamePlay::onMemoryMatchCardClick(Object* pressed) {
    Card card = pressed->get<MemoryMatchCardScript>();
    if (!InputController::canInput() || card->isGone()) return;
    AudioManager::PlayGameplayClickSound();
    if (!FirstCard) return pick(card);
    // From the second card on, input rests for half a second, as long as match() and mismatch()
    // wait before their sound or shake.
    InputController::DisableInputForDelay(0.5f);
    // The same card again stays picked.
    if (card == FirstCard) return;
    // Two sums or two answers are no attempt: the pick just moves to the new card, and no try is
    // counted.
    if (card->isThisAns == FirstCard->isThisAns) {
        FirstCard->DeselectObject();
        pick(card);
    } else if (card->cardAns == FirstCard->cardAns) {
        match(card);
    } else {
        mismatch(card);
    }
}

void MemoryMatchGamePlay::pick(Card card) {
    FirstCard = card;
    card->SelectObject();
    pickedAt = world().time();
    // The first pick ends the help in any case, but only a sum leads on to its answer.
    if (std::exchange(isHelping, false) && !card->isThisAns) after(0.4f, &MemoryMatchGamePlay::showNextHelp);
}

// Two sums may have one answer. The pair counts for the sum that is solved.
void MemoryMatchGamePlay::match(Card card) {
    for (Card each : {FirstCard, card}) {
        each->RightAnswer();
        leaving.push_back(each);
    }
    // Takes the index from the sum card, whichever of the two was picked first. The count goes up
    // here as well, so a pair found at once has 1 and one found after two misses has 3.
    EquationDetail& question = round()[static_cast<size_t>((card->isThisAns ? FirstCard : card)->QuestionCount)];
    ++question.CompleteCount;
    question.answered(true, false, false);
    record(question);
    FirstCard = nullptr;
    int total = static_cast<int>(round().size());
    showProgress(solved(), solved(), total);
    after(0.5f, &MemoryMatchGamePlay::CorrectAns);
    if (solved() == total) endSoon(0.8f);
}

void MemoryMatchGamePlay::mismatch(Card card) {
    // A miss counts for the card picked first, even if that is an answer.
    ++round()[static_cast<size_t>(FirstCard->QuestionCount)].CompleteCount;
    for (Card each : {FirstCard, card}) each->WrongParticle();
    FirstCard = nullptr;
    AudioManager::play("wrong");
    after(0.5f, &MemoryMatchGamePlay::WrongAns);
}

void MemoryMatchGamePlay::CorrectAns() {
    AudioManager::play("right");
    // Empties the list while taking it, so no card can leave twice.
    auto pair = std::exchange(leaving, {});
    for (const Card& each : pair) {
        sparks->burst(sparks->object->fromWorld(each->object->worldPosition()));
        each->leave();
    }
    // A loop of its own, after both cards were told to leave, because moveFocus() passes over
    // cards that are gone.
    for (const Card& each : pair) moveFocus(each);
}

void MemoryMatchGamePlay::WrongAns() { AudioManager::Vibrate(); }

// Who plays by keys goes on at the next card.
void MemoryMatchGamePlay::moveFocus(Card from) {
    auto button = from->object->get<Control>();
    if (world().focus.chosen() != button) return;
    for (Direction way : {Direction::Right, Direction::Left, Direction::Down, Direction::Up})
        if (auto next = button->neighbour(way); next && next->object->parent() == cardContainer) {
            auto card = next->object->get<MemoryMatchCardScript>();
            if (!card->isGone()) return world().focus.choose(next);
        }
    world().focus.choose(firstControl());
}

void MemoryMatchGamePlay::record(const EquationDetail& question) const {
    SumwiseData data;
    data.ModeName = GameUIController::button().topic;
    data.SubModeName = GameUIController::button().text;
    data.Equation = general(question.FirstNumber) + question.operatorType + general(question.SecondNumber) + "=" +
                    general(question.Ans);
    // Counts from the first card of the pair: 3.4 seconds become 3 + 1 = 4.
    data.TimeToSolveQuestion = static_cast<int>(world().time() - pickedAt) + 1;  // the first second counts at once
    data.AnswerStatus = 1;
    data.RetryCount = question.CompleteCount;
    data.Keyboard_Choices = data.AnswerDirection = data.BackspaceCount = -1;
    ReportCardDataManager::OnWriteReportData(data);
}

int MemoryMatchGamePlay::solved() const {
    return static_cast<int>(std::ranges::count_if(round(), &QuestionStatus::isCorrectAns));
}

// While another screen is on top the child's time stands still.
void MemoryMatchGamePlay::onScreenChange(std::string) {
    bool isOnTop = StackManager::isOnTop(*this);
    // Only a real change goes on; other screens may come and go without touching this one.
    if (isOnTop == std::exchange(wasOnTop, isOnTop)) return;
    if (isOnTop)
        pickedAt += world().time() - coveredAt;
    else
        coveredAt = world().time();
}

// The first time, a hand leads to a sum, and then to its answer.
void MemoryMatchGamePlay::showHelp() {
    // No help for a child who has already picked a card or found a pair.
    if (!FirstCard && solved() == 0) isHelping = firstHelp(help);
}

void MemoryMatchGamePlay::showNextHelp() {
    // The pick may be gone after the short wait, or another screen may lie on top.
    if (!FirstCard || !StackManager::isOnTop(*this)) return;
    auto answer = cardContainer->find("AnsCard_" + std::to_string(FirstCard->QuestionCount));
    StackManager::SpawnUIScreen("Help_MemoryMatchAnswer")->get<HelpScreen>()->target = answer;
}

Outcome MemoryMatchGamePlay::outcome() const {
    Outcome outcome;
    outcome.rows = Outcome::RightRetried;
    outcome.total = static_cast<int>(round().size());
    outcome.right = static_cast<int>(questions(Round::Asked::Right).size());
    outcome.wrong = outcome.total - outcome.right;
    return outcome;
}

// Meant for a finished round: the match itself has added one by then, so exactly 1 means no miss.
// Everything else counts as wrong, and nothing is ever skipped.
std::vector<int> MemoryMatchGamePlay::questions(Round::Asked::Mark mark) const {
    std::vector<int> all;
    if (mark == Round::Asked::Skipped) return all;
    for (size_t i = 0; i < round().size(); ++i)
        if ((round()[i].CompleteCount == 1) == (mark == Round::Asked::Right)) all.push_back(static_cast<int>(i));
    return all;
}

std::string MemoryMatchGamePlay::answerLine(int question) const {
    return ::answerLine(round()[static_cast<size_t>(question)]);
}

// A pair found at the first try has no retries; otherwise all tries are given, the right one
// included.
int MemoryMatchGamePlay::retries(int question) const {
    int tries = round()[static_cast<size_t>(question)].CompleteCount;
    return tries > 1 ? tries : 0;
}

Ref<Control> MemoryMatchGamePlay::firstControl() const {
    for (Object* card : cardContainer->children())
        if (!card->get<MemoryMatchCardScript>()->isGone()) return card->get<Control>();
    return GameMode::firstControl();
}
