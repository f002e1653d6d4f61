/*
 * Sends up balloons and counts the right ones that the child pops. frame moves them all and
 * launches a new one whenever nextIn runs out; a tap comes in through onBalloon, which starts
 * poppedRight or poppedWrong as a sequence that runs on over several frames. The round is won when
 * enough numbers have arrived in the corner, not when they are popped, and blastAll then ends it.
 * The first time, waitsForChild holds everything still until a right balloon is popped.
 */
#include "games/balloons/balloon_game.h"

#include <algorithm>

#include "platform/data/random.h"
#include "platform/effects/sparks.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/chosen_signs.h"
#include "questions/fun/fun_rounds.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<BalloonGame> registered;
constexpr Colour looks[] = {{0xFF, 0x8F, 0x57}, {0xF9, 0xC7, 0x37}, {0x3B, 0xD0, 0xBF}, {0x62, 0xAE, 0xFA},
                            {0xB9, 0x88, 0xEE}, {0xF4, 0x78, 0x9A}, {0x8F, 0xD3, 0x7A}};
constexpr int mostColumns = 4;
}  // namespace

void BalloonGame::fields(Fields& f) {
    Game::fields(f);
    f("sky", sky);
    f("pattern", pattern);
    f("cornerNumber", cornerNumber);
    f("hand", hand);
    f("sparks", sparks);
    f("nib", nib);
    f("onBalloon", &BalloonGame::onBalloon);
}

void BalloonGame::newRound(bool) {
    // The order matters: running sequences hold balloons that are about to be destroyed, and
    // endHelp takes the hand out of its balloon before the sky is emptied. endHelp also clears
    // isFirstTime, so that is set only afterwards.
    cancelCalls();
    stopSequences();
    endHelp();
    destroyChildren(sky);
    if (!Children::get(balloonHelpSeen)) {
        Children::set(balloonHelpSeen, true);
        isFirstTime = true;
    }
    const BalloonNumber question = drawBalloonNumber(2, 30, chosenSigns());
    wanted = question.number;
    feed.begin(question);
    total = chance().between(8, 10);
    rightCount = wrongCount = arrived = made = 0;
    // The first balloon starts with the next frame.
    nextIn = 0;
    isWon = false;
    cornerNumber->getBelow<Text>()->set(std::to_string(wanted));
    nib->setRoom(true);
    showProgress(0, 0, total);
}

// The list is a copy, so frame can destroy balloons while it goes through them.
std::vector<Ref<Balloon>> BalloonGame::balloons() const {
    std::vector<Ref<Balloon>> all;
    for (auto* each : sky->allBelow<Balloon>())
        if (!each->isPopped) all.emplace_back(each);
    return all;
}

void BalloonGame::frame() {
    if (!isOnTop()) return;
    auto passed = static_cast<float>(world().frameSeconds());
    time += passed;
    for (const Ref<Balloon>& balloon : balloons()) {
        // With 0 seconds they keep their height but still sway, since time runs on.
        balloon->rise(waitsForChild ? 0 : passed, sky->size(), time);
        if (balloon->isAway()) destroy(balloon->object);
        // The first balloon launched gets here first, and the feed makes that one right, so the
        // hand never points at a wrong one.
        if (isFirstTime && !waitsForChild && balloon->isHalfWay()) pointAt(balloon);
    }
    if (waitsForChild || isWon) return;
    nextIn -= passed;
    if (nextIn <= 0) launch();
}

void BalloonGame::launch() {
    nextIn = chance().between(1.8f, 2.1f);
    std::string sum = feed.next();
    Object* object = pattern->copy(sum + "_" + std::to_string(++made));
    Ref<Balloon> balloon = object->get<Balloon>();
    balloon->write(sum, looks[made % std::size(looks)]);
    balloon->column = freeColumn();
    object->setActive(true);
    object->setParent(sky);
    // Puts it at its start below the sky without ageing it. This needs its column and the size of
    // the sky.
    balloon->rise(0, sky->size(), time);
}

// Never above the one before, nor over the one beside it.
float BalloonGame::freeColumn() {
    // At least two, so that there is another column to move to and the division below isn't by 0.
    // Three columns give -0.5, 0 and 0.5.
    const int columns = std::clamp(static_cast<int>(sky->size().x / pattern->size().x), 2, mostColumns);
    int point = chance().below(columns);
    if (point == lastColumn) point = (point + 1) % columns;
    lastColumn = point;
    return static_cast<float>(point) / static_cast<float>(columns - 1) - 0.5f;
}

void BalloonGame::onBalloon(Object* pressed) {
    Ref<Balloon> balloon = pressed->get<Balloon>();
    if (!Gate::isOpen() || isWon) return;
    bool isRight = balloon->worth == wanted;
    // It isn't marked as popped, so it flies on and costs nothing.
    if (!isRight && isFirstTime) return;
    bool hadFocus = world().focus.chosen() == balloon;
    start(isRight ? poppedRight(balloon) : poppedWrong(balloon));
    if (hadFocus) world().focus.choose(firstControl());
}

// The number flies to the corner, and then it counts.
Sequence BalloonGame::poppedRight(Ref<Balloon> balloon) {
    // Frees the hand first; as a child of the balloon, it would be destroyed with it.
    endHelp();
    // Counts at once, while arrived waits for the flight. Further right balloons can be popped in
    // between, so this may pass total.
    ++rightCount;
    Audio::play("right");
    nib->answered(true);
    sparkle(*balloon);
    balloon->shrink(0.7f);
    Ref<Object> number = balloon->releaseNumber(std::to_string(wanted), colours::rightText, cornerNumber->parent());
    moveInWorldTo(number, cornerNumber->getBelow<Text>()->object->worldPosition(), 0.8f);
    scaleTo(number, 1.5f, 0.4f);
    co_await seconds(0.7f);
    destroy(balloon->object);
    ++arrived;
    showProgress(std::min(arrived, total), arrived, total);
    punchScale(cornerNumber, {.15f, .15f}, 0.4f, 5, 0.4f);
    // Equal, not at least: numbers that arrive later must not start the ending again.
    if (arrived == total) start(blastAll());
    co_await finished(fadeTo(number->get<Text>(), 0, 0.2f));
    destroy(number);
}

// It shows what it was worth, and that falls.
Sequence BalloonGame::poppedWrong(Ref<Balloon> balloon) {
    ++wrongCount;
    Audio::play("wrong");
    Audio::vibrate();
    nib->answered(false);
    // The balloon shrinks and the number falls for the same 0.8 seconds, so both can be destroyed
    // together.
    balloon->shrink(0.8f);
    Ref<Object> number = balloon->releaseNumber(std::to_string(balloon->worth), colours::wrongText, sky);
    Vec below{number->anchoredPosition().x + dice().between(-60.f, 60.f), -sky->size().y - 80};
    moveTo(number, below, 0.8f).ease(Ease::InQuad);
    co_await seconds(0.8f);
    destroy(number);
    destroy(balloon->object);
}

void BalloonGame::sparkle(const Balloon& balloon) {
    sparks->burst(sparks->object->fromWorld(balloon.object->worldPosition()));
}

// The round is won: all that still fly burst, one after the other. Some may fly away before it is their turn.
Sequence BalloonGame::blastAll() {
    // Set before the first wait, so that no balloon is launched or popped by a tap from here on.
    isWon = true;
    nib->answered(true);
    co_await seconds(0.3f);
    // The list is made anew after each wait, as frame may have destroyed some. shrink marks a
    // balloon as popped, which takes it off the list, so the loop ends. The burst ones stay in the
    // sky at scale 0 until newRound empties it.
    for (auto left = balloons(); !left.empty(); left = balloons()) {
        Audio::play("star");
        sparkle(*left.back());
        left.back()->shrink(0.4f);
        co_await seconds(0.2f);
    }
    endSoon(0.3f);
}

// The first time, everything waits until the child has popped the balloon that the hand is at.
void BalloonGame::pointAt(Ref<Balloon> balloon) {
    waitsForChild = true;
    hand->setParent(balloon->object);
    hand->setActive(true);
}

void BalloonGame::endHelp() {
    // After the standstill, the next balloon comes without delay.
    if (waitsForChild) nextIn = 0;
    isFirstTime = waitsForChild = false;
    hand->setActive(false);
    hand->setParent(object);
}

Outcome BalloonGame::outcome() const {
    Outcome outcome;
    // With a total of 8 and 9 popped, 8 count.
    outcome.right = std::min(rightCount, total);  // two may have been on their way to the last place
    outcome.wrong = wrongCount;
    outcome.total = outcome.right + outcome.wrong;  // whoever pops everything hasn't calculated
    outcome.hasTitle = false;
    return outcome;
}

// A balloon half-way up.
Ref<Control> BalloonGame::firstControl() const {
    auto all = balloons();
    // The list holds only unpopped balloons; of five, the third is taken.
    return all.empty() ? Game::firstControl() : Ref<Control>(all[all.size() / 2]);
}
