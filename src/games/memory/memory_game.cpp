/*
 * Plays rounds of finding pairs: a round draws its sums, deals one card for each sum and one for
 * each answer, and then waits for cards to be pressed. The first card pressed is kept in
 * firstCard; a second of the other kind settles the pair as a match or a mistake and empties it
 * again. A card knows its sum by an index that is good for both sums and pairs, so the two lists
 * must keep the same length and order. Sound, sparks and leaving follow a little later through
 * delayed calls, which a new round cancels.
 */
#include "games/memory/memory_game.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "platform/data/random.h"
#include "platform/effects/sparks.h"
#include "platform/world/world.h"
#include "play/round_game.h"
#include "questions/answer_lines.h"
#include "questions/forms/sum.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/report.h"
#include "store/settings.h"

namespace {
Registered<MemoryGame> registered;
constexpr int total = 6;
constexpr const char* help = "MemoryHelp";

// With six different answers there is more to find. Small numbers don't always have them, and 7 ÷ 1 only fills up.
std::vector<Sum> makeRound() {
    const std::string& topic = Games::way().topic;
    const char level = choiceOfButton(levelsChosen)[0];
    int from = level == '1' ? 1 : level == '2' ? 10 : 100;
    std::vector<Sum> sums;
    // Thirty are asked for, so that there is a choice of different answers. Level 2 gives the
    // limits 10 and 99.
    addSums(sums, 5 * total,
            {.sign = signOf(topic),
             .startFrom = from,
             .endTo = from * 10 - 1,
             .largestSum = Games::details().knows(Learned::Carrying) ? 0 : 9});
    // Divisions by 1 go to the end before answers are compared, so that 14 ÷ 2 is preferred to 7 ÷
    // 1.
    std::ranges::stable_sort(sums, {}, [](const Sum& sum) { return sum.sign == '/' && sum.second == 1; });
    std::set<Decimal> answers;
    std::ranges::stable_partition(sums, [&](const Sum& sum) { return answers.insert(sum.answer()).second; });
    // Sums with a repeated answer come in only where there are fewer than six different ones.
    // There may also be fewer than six sums, so the rest of the game counts sums.size().
    sums.resize(std::min<size_t>(sums.size(), total));
    return sums;
}

// As it is written in columns: the units below each other.
std::string sumText(const Sum& q) {
    std::string first = q.first.text(), second = q.second.text();
    std::string sign = printedSign(q.sign);
    // The padding is a space as wide as a digit. For 7 + 12 the 7 gets two of them, to stand above
    // the 2; for 120 + 5 the sign gets one.
    for (size_t width = first.size(); width < second.size() + 1; ++width) first = "\u2007" + first;
    // The length is taken from the number again, as first may be padded by now and each such space
    // is several bytes long.
    for (size_t width = second.size() + 1; width < q.first.text().size(); ++width) sign += "\u2007";
    return first + "\n" + sign + second;
}

std::vector<int> anyOrder(int count, bool startsWithHelp) {
    std::vector<int> order(static_cast<size_t>(count));
    std::iota(order.begin(), order.end(), 0);
    chance().shuffle(order);
    // Question 1 goes to the second place. As lay() asks this for both orders, its sum and its
    // answer are dealt one after the other. Needs at least two questions.
    if (startsWithHelp) std::iter_swap(order.begin() + 1, std::find(order.begin(), order.end(), 1));
    return order;
}
}  // namespace

void MemoryGame::fields(Fields& f) {
    Game::fields(f);
    f("cardContainer", cardContainer);
    f("questionCard", questionCard);
    f("answerCard", answerCard);
    f("sparks", sparks);
    f("onCard", &MemoryGame::onCard);
}

void MemoryGame::woken() {
    Screens::onTopChange.subscribe(this, &MemoryGame::onScreenChange);
    answerCard->get<Image>()->setColour(topicNamed(Games::way().topic).face);
}

void MemoryGame::newRound(bool) {
    // Calls still waiting from the last round would work on cards that lay() destroys.
    cancelCalls();
    firstCard = nullptr;
    leaving.clear();
    sums = makeRound();
    pairs.assign(sums.size(), {});
    lay();
    showProgress(0, 0, static_cast<int>(sums.size()));
}

void MemoryGame::lay() {
    destroyChildren(cardContainer);
    int count = static_cast<int>(sums.size());
    bool isNew = !Children::get(memoryHelpSeen) && count > 1;
    const std::vector<int> sumOrder = anyOrder(count, isNew), answerOrder = anyOrder(count, isNew);
    // Sum and answer are added in turn, which MemoryBoard::arrange() relies on. Each card appears
    // 0.04 s after the one before.
    for (size_t i = 0; i < sumOrder.size(); ++i) {
        makeCard(sumOrder[i], false)->enter(0.2f + 0.08f * static_cast<float>(i));
        makeCard(answerOrder[i], true)->enter(0.24f + 0.08f * static_cast<float>(i));
    }
    Audio::play("opening");
    isHelping = false;
    if (isNew) after(1.5f, &MemoryGame::showHelp);
}

MemoryGame::Card MemoryGame::makeCard(int question, bool isAnswer) {
    const Sum& sum = sums.at(question);
    // showNextHelp() finds the answer card by this name.
    Object* card =
        (isAnswer ? answerCard : questionCard)->copy((isAnswer ? "AnsCard_" : "QueCard_") + std::to_string(question));
    std::string answer = sum.answer().text();
    auto made = card->get<MemoryCard>();
    made->write(isAnswer ? answer : sumText(sum), answer, question);
    card->setActive(true);
    card->setParent(cardContainer);
    return made;
}

void MemoryGame::onCard(Object* pressed) {
    Card card = pressed->get<MemoryCard>();
    if (!Gate::isOpen() || card->isGone()) return;
    Audio::choose();
    if (!firstCard) return pick(card);
    // Closed while a second card is dealt with, so that quick taps don't choose a third. A first
    // card leaves it open.
    Gate::closeFor(0.5f);
    if (card == firstCard) return;
    // Two of a kind are no mistake: the choice just moves on. Otherwise the answers are compared
    // and not the questions, so with 2 + 6 and 3 + 5 in one round either sum takes either 8.
    if (card->isAnswer == firstCard->isAnswer) {
        firstCard->deselect();
        pick(card);
    } else if (card->answer == firstCard->answer) {
        match(card);
    } else {
        mismatch(card);
    }
}

void MemoryGame::pick(Card card) {
    firstCard = card;
    card->select();
    pickedAt = world().time();
    // The second hint comes only if the first was opened, and once; choosing an answer first drops
    // it.
    if (std::exchange(isHelping, false) && !card->isAnswer) after(0.4f, &MemoryGame::showNextHelp);
}

// Two sums may have one answer. The pair counts for the sum that is solved.
void MemoryGame::match(Card card) {
    for (Card each : {firstCard, card}) {
        each->showRight();
        leaving.push_back(each);
    }
    // Each sum card is matched once, so each sum is marked once, even when it took the answer card
    // of another. Going by the answer card could mark one twice and leave another open, and the
    // round would not end.
    int question = (card->isAnswer ? firstCard : card)->madeFrom;
    pairs.at(question).mark = Mark::Right;
    record(question);
    firstCard = nullptr;
    int total = static_cast<int>(sums.size());
    showProgress(solved(), solved(), total);
    after(0.5f, &MemoryGame::onRight);
    // Later than onRight(), so that the last pair has its sound and sparks first.
    if (solved() == total) endSoon(0.8f);
}

void MemoryGame::mismatch(Card card) {
    // The slip counts for the card chosen first. If that was an answer, it goes to the sum which
    // the answer was made from.
    ++pairs.at(firstCard->madeFrom).slips;
    for (Card each : {firstCard, card}) each->showWrong();
    firstCard = nullptr;
    Audio::play("wrong");
    after(0.5f, &MemoryGame::onWrong);
}

void MemoryGame::onRight() {
    Audio::play("right");
    // The list is emptied as it is taken, so that no later call sends the same cards off again.
    auto pair = std::exchange(leaving, {});
    // Before leave(), which disables the button that may still have the focus. Both cards are gone
    // by now, so the focus doesn't move from one to the other.
    for (const Card& each : pair) moveFocus(each);
    for (const Card& each : pair) {
        sparks->burst(sparks->object->fromWorld(each->object->worldPosition()));
        each->leave();
    }
}

void MemoryGame::onWrong() { Audio::vibrate(); }

// Who plays by keys goes on at the next card.
void MemoryGame::moveFocus(Card from) {
    auto button = from->object->get<Control>();
    // A focus elsewhere stays where it is. Otherwise it goes to the first neighbour still in play,
    // and if there is none, to the first such card on the table.
    if (world().focus.chosen() != button) return;
    for (Direction way : {Direction::Right, Direction::Left, Direction::Down, Direction::Up})
        if (auto next = button->neighbour(way); next && next->object->parent() == cardContainer) {
            auto card = next->object->get<MemoryCard>();
            if (!card->isGone()) return world().focus.choose(next);
        }
    world().focus.choose(firstControl());
}

void MemoryGame::record(int question) const {
    Answer data;
    data.topic = Games::way().topic;
    data.button = Games::way().name;
    data.equation = SumForm::write(sums.at(question));
    // From the last choice of a first card, cut to whole seconds: 3.4 s counts as 4.
    data.seconds = static_cast<int>(world().time() - pickedAt) + 1;  // the first second counts at once
    data.status = Answer::Right;
    data.tries = pairs.at(question).slips + 1;
    data.answeredBy = data.writtenFrom = data.backspaces = -1;
    AnswerReport::beginQuestion();
    AnswerReport::add(data);
}

int MemoryGame::solved() const {
    return static_cast<int>(std::ranges::count(pairs, Mark::Right, &Round::Question::mark));
}

// While another screen is on top the child's time stands still.
void MemoryGame::onScreenChange(std::string) {
    // Changes among the screens above don't matter, only being covered or uncovered. A card picked
    // at 10 s and covered from 12 to 20 s counts as picked at 18 s.
    if (wasOnTop == isOnTop()) return;
    wasOnTop = isOnTop();
    if (wasOnTop)
        pickedAt += world().time() - coveredAt;
    else
        coveredAt = world().time();
}

// The first time, a hand leads to a sum, and then to its answer.
void MemoryGame::showHelp() {
    // Not if the child has begun by itself in the 1.5 s since the cards were dealt.
    if (!firstCard && solved() == 0) isHelping = firstHelp(help);
}

void MemoryGame::showNextHelp() {
    // In the 0.4 s since the choice the pair may have been settled, or another screen opened.
    if (!firstCard || !isOnTop()) return;
    openHelp("MemoryAnswerHelp", cardContainer->find("AnsCard_" + std::to_string(firstCard->madeFrom)));
}

Outcome MemoryGame::outcome() const {
    Outcome outcome;
    outcome.rows = Outcome::RightRetried;
    outcome.total = static_cast<int>(sums.size());
    for (size_t i = 0; i < sums.size(); ++i) {
        // A sum without slips counts as right, one with any as wrong. Three slips make one wrong
        // and two guesses.
        const int slips = pairs[i].slips;
        (slips == 0 ? outcome.right : outcome.wrong) += 1;
        outcome.guesses += std::max(0, slips - 1);  // the first takes the whole answer
        Answer answer;
        answer.topic = Games::way().topic;
        answer.equation = SumForm::write(sums[i]);
        answer.status = Answer::Right;
        outcome.answers.push_back({slips == 0 ? Mark::Right : Mark::Wrong, slips, answer});
    }
    return outcome;
}

// Gone cards are still children of the container, so they have to be passed over.
Ref<Control> MemoryGame::firstControl() const {
    for (Object* card : cardContainer->children())
        if (!card->get<MemoryCard>()->isGone()) return card->get<Control>();
    return Game::firstControl();
}
