/*
 * Plays the race that Race computes without a screen. Each frame rolls the landscape and, in a
 * run, hands the elapsed time to the race, then places the car and the signs to match it and
 * answers the board it reports as touched. The state goes from Choosing to Running, to Over at a
 * crash, and back to Running through load(), which clears what the last run left behind. Signs
 * belong to boards by number: they are made on first use and destroyed once their board has left
 * the race. The score on show may trail race.score, because a sum counts only when it has landed.
 */
#include "games/race/race_game.h"

#include <algorithm>
#include <cmath>

#include "boards/answer_options.h"
#include "boards/nib.h"
#include "platform/device/device.h"
#include "platform/effects/sparks.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/chosen_signs.h"
#include "play/game_bar.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/keyboard.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<CarJump> touchArea;
Registered<RaceGame> registered;
constexpr Colour trueSign{0xB5, 0xF5, 0xC1}, falseSign{0xFF, 0xB5, 0xB5};
constexpr float ground = 60, hangsAt = 150, signHalf = 130;  // from the lower edge; over the road

// Degrees per second at road speed 1. moveCar() scales them by race.speed() / 300, so at road
// speed 0.6 the wheels of car 1 turn by -315 * 0.6 = -189 degrees per second.
float wheelSpeed(const std::string& car) { return car == "2" ? -353.f : car == "4" ? -385.f : -315.f; }
}  // namespace

void CarJump::pressed(const Touch&) { object->getAbove<RaceGame>()->jump(); }

void RaceGame::fields(Fields& f) {
    Game::fields(f);
    f("layers", layers);
    f("road", road);
    f("car", car);
    f("body", body);
    f("wheel1", wheel1);
    f("wheel2", wheel2);
    f("lowSign", lowSign);
    f("highSign", highSign);
    f("playButton", playButton);
    f("carPanel", carPanel);
    f("gameOverPanel", gameOverPanel);
    f("hint", hint);
    f("hintText", hintText);
    f("best", best);
    f("score", score);
    f("highScore", highScore);
    f("lastScore", lastScore);
    f("cheer", cheer);
    f("confetti", confetti);
    f("sparks", sparks);
    f("nib", nib);
    f("onCar", &RaceGame::onCar);
    f("onPauseButton", &RaceGame::onPauseButton);
    f("onClose", &RaceGame::onClose);
}

void RaceGame::woken() {
    world().input.onKey.subscribe(this, &RaceGame::onKey);
    if (!isKeyboardDevice()) Device::turn(true);
}

void RaceGame::destroyed() { Device::turn(false); }

// Nothing is drawn from the questions yet: load() does that when the play button is pressed.
void RaceGame::started() {
    onQuestionShown.raise();  // the bar goes
    setCar(Children::choice(Games::way(), carChosen));
    show(Choosing);
}

// Reads the stored record and race.score, so both must be up to date before the call: load()
// begins the race first, and crash() stores the score first. It also clears the focus, so whoever
// wants one chooses it afterwards.
void RaceGame::show(State now) {
    state = now;
    carPanel->setActive(state == Choosing);
    gameOverPanel->setActive(state == Over);
    car->setActive(state != Choosing);
    playButton->setActive(state == Running);
    int record = Children::get(raceRecord);
    best->setActive(record > 0);
    highScore->set(std::to_string(record));
    score->set(std::to_string(race.score));
    lastScore->set(std::to_string(race.score));
    world().focus.choose(nullptr);
}

void RaceGame::onCar(Object*, std::string chosen) {
    if (!Gate::isOpen()) return;
    Audio::press();
    setCar(chosen);
    Children::setChoice(Games::way(), carChosen, chosen);
}

// Only "1" to "4" are taken. Anything else, also an empty choice, keeps the car from before, and
// the tiles and the body are still brought in line with it.
void RaceGame::setCar(const std::string& chosen) {
    if (chosen.size() == 1 && chosen[0] >= '1' && chosen[0] <= '4') chosenCar = chosen;
    for (int i = 1; i <= 4; ++i) {
        auto tile = carPanel->findDeep("Car_" + std::to_string(i));
        bool isChosen = std::to_string(i) == chosenCar;
        tile->find("CheckMark")->setActive(isChosen);
        tile->get<Image>()->setColour(isChosen ? colours::chosen : Colour());
    }
    body->get<Image>()->setSprite(Sprite::named("race-car-" + chosenCar));
}

// One button with two jobs, told apart by the state at the moment of the press: in a run it
// pauses, otherwise it starts a new run.
Sequence RaceGame::onPauseButton(Object* button) {
    if (state == Running) {
        co_await object->getAbove<GameBar>()->onPause(button);
        co_return;
    }
    if (!press(button)) co_return;
    co_await pressed();
    load();
}

Sequence RaceGame::onClose(Object* button) {
    if (state == Running) {
        co_await object->getAbove<GameBar>()->onHome(button);
        co_return;
    }
    if (!press(button)) co_return;
    co_await pressed();
    mayClose();
}

// Before the start and after a crash there is nothing to lose.
bool RaceGame::mayClose() {
    if (state == Running) return Game::mayClose();
    GameBar::leaveGame();
    return false;
}

// Sums on their way to the score need their own clearing: right() has moved them out of their
// signs, so they would outlive them. The race begins before show(), which writes its score.
void RaceGame::load() {
    for (const Sign& old : signs)
        if (old.object) destroy(old.object);
    signs.clear();
    for (const auto& old : flying)
        if (old) destroy(old);
    flying.clear();
    race.begin(drawRaceQuestions(chosenSigns()));
    // Kept apart because the stored record can rise during the run. With a record of 12, a pause
    // at 15 stores 15; a crash at 15 is still a new record when compared with this 12.
    recordBefore = Children::get(raceRecord);
    nib->setRoom(true);
    show(Running);
    Audio::play("opening");
    onQuestionShown.raise();
    hint->setActive(!Children::get(jumpHelpSeen));
    hintText->setId(isPlayedByKeys() ? "txt_JumpByKey" : "txt_JumpByTap");
}

// A key that is held down counts once. Enter pauses here, and does nothing in the other states.
void RaceGame::onKey(KeyPress key) {
    if (state != Running || !isOnTop() || key.again) return;
    if (key.key == Key::Up || key.key == Key::Space) jump();
    if (key.key == Key::Enter || key.key == Key::PadEnter) start(onPauseButton(playButton));
}

// The race hears of a jump even while the car is in the air, since it keeps one asked for shortly
// before landing. Only the sound and the stretching are left to jumps from the road. The first
// jump also puts the hint away for later runs.
void RaceGame::jump() {
    if (state != Running || !isOnTop()) return;
    if (!race.isJumping()) {
        Audio::play("page");
        scaleTo(car, {0.94f, 1.1f}, 0.15f).from({1, 1}).swings(2);
    }
    race.jump();
    if (!hint->isActive()) return;
    hint->setActive(false);
    Children::set(jumpHelpSeen, true);
}

// The landscape drifts in every state while the game is on top; driving adds to it only in a run.
// The signs are moved before a touch is answered, so right() and crash() start from where the
// board is now.
void RaceGame::frame() {
    const bool isStopped = state == Running && Gate::hasPress();  // or it might crash while the button still bounces
    if (!isOnTop() || isStopped) return;
    auto passed = static_cast<float>(world().frameSeconds());
    time += passed;
    for (const auto& layer : layers)
        layer->roll(layer->drift * passed + (state == Running ? race.speed() * layer->share * passed : 0));
    if (state != Running) return;
    // Asked before pass(), which may bring the car down; the difference shows the landing.
    bool wasJumping = race.isJumping();
    // New boards start half a sign beyond the right end of the road, out of sight. On a road of
    // 1600 the car is at 300, so they come 1600 - 300 + 130 = 1430 ahead of it.
    const Race::Board* touched = race.pass(passed, road->size().x - carX() + signHalf);
    if (wasJumping && !race.isJumping()) scaleTo(car, {1.06f, 0.88f}, 0.09f).from({1, 1}).swings(2);  // down again
    moveCar(passed);
    moveBoards();
    if (touched && race.isOver) return crash(*touched);
    if (touched) right(*touched);
}

// A fifth of the road, but at most 300: a road of 1200 gives 240, and from 1500 on it stays 300.
float RaceGame::carX() const { return std::min(300.f, road->size().x * 0.2f); }

// It bobs a little on the road, and looks up and down as it flies.
void RaceGame::moveCar(float seconds) {
    float before = car->anchoredPosition().y, height = race.height();
    float now = ground + (race.isJumping() ? height : 1.5f * std::sin(static_cast<float>(time) * 16));
    car->setAnchoredPosition({carX(), now});
    // Units per second, from the height before this frame to the one now. 200 upwards tilts the
    // car by 5 degrees, and from 400 on it stays at 10. A frame without time would divide by zero.
    float climbs = race.isJumping() && seconds > 0 ? (now - before) / seconds : 0;
    car->setRotation(std::clamp(climbs * 0.025f, -10.f, 10.f));
    // Kept within one turn, so that the float doesn't lose precision in a long run.
    wheelAngle = std::fmod(wheelAngle + wheelSpeed(chosenCar) * race.speed() / 300 * seconds, 360.f);
    wheel1->setRotation(wheelAngle);
    wheel2->setRotation(wheelAngle);
}

// The first sign with the board's number, or a new copy of the low or high one. After a crash two
// entries share a number; the struck one was added first, so it is the one found.
Ref<Object> RaceGame::signOf(const Race::Board& board) {
    auto known = std::ranges::find(signs, board.number, &Sign::number);
    if (known != signs.end()) return known->object;
    Object* object = (board.isHigh ? highSign : lowSign)->copy("Sum_" + std::to_string(board.number));
    object->getBelow<Text>(true)->set(board.text());
    object->setActive(true);
    object->setParent(road);
    object->setIndex(0);  // behind the car
    signs.push_back({board.number, object});
    return object;
}

// A board's x counts from the car, hence carX() is added. High signs hang at 60 + 150 = 210 and
// sway by 4 up and down; the number shifts the phase, so that neighbours don't sway in step.
void RaceGame::moveBoards() {
    for (const Race::Board& board : race.boards) {
        float sways = board.isHigh ? 4 * std::sin(static_cast<float>(time) * 2 + static_cast<float>(board.number)) : 0;
        signOf(board)->setAnchoredPosition({carX() + board.x, ground + (board.isHigh ? hangsAt + sways : 0)});
    }
    // Signs with a number below that of the front board are gone from the race: with board 4 in
    // front, signs 2 and 3 are destroyed. Without boards the 0 keeps them all.
    int first = race.boards.empty() ? 0 : race.boards.front().number;
    std::erase_if(signs, [&](const Sign& sign) {
        if (sign.number < first) destroy(sign.object);
        return sign.number < first;
    });
}

// The sum flies to the score, and then it counts there.
void RaceGame::right(const Race::Board& board) {
    auto sign = signOf(board);
    Audio::play("right");
    nib->answered(true);
    sparks->burst(sparks->object->fromWorld(sign->toWorld()(sign->rect().centre())));
    sign->get<Image>()->setColour(trueSign);
    fadeTo(sign->get<Image>(), 0, 0.4f).delay(0.3f);
    auto text = sign->getBelow<Text>();
    text->setColour(colours::rightText);
    // Taken out of the sign, so that it neither fades with it nor goes when the sign is destroyed.
    // It keeps its place on the screen, where the flight begins.
    text->object->setParent(score->object->parent(), Keep::WorldPlace);
    moveInWorldTo(text->object, score->object->worldPosition(), 0.5f).ease(Ease::InQuad);
    scaleTo(text->object, 0, 0.2f).delay(0.35f);
    // Oldest first. Each entry gets one call of counted(), after the same half second that its
    // flight takes.
    flying.push_back(text->object);
    after(0.5f, &RaceGame::counted);
}

// Takes the oldest sum away, then shows the score without those still flying: at race.score 7 with
// one left it shows 6. After load() has emptied the list, a late call does nothing.
void RaceGame::counted() {
    if (flying.empty()) return;
    destroy(flying.front());
    flying.erase(flying.begin());
    score->set(std::to_string(race.score - static_cast<int>(flying.size())));
    punchScale(score->object, {0.4f, 0.4f}, 0.4f, 5, 0.4f);
    // The star comes when the shown score has caught up with a multiple of ten.
    if (race.score % 10 != 0 || !flying.empty()) return;
    Audio::play("star");  // from now on it is faster
    sparks->burst(sparks->object->fromWorld(car->worldPosition()));
}

// The wrong equation is struck out, and the right one stands over it, or on the road below a balloon.
void RaceGame::crash(const Race::Board& board) {
    auto sign = signOf(board);
    Audio::play("wrong");
    Audio::vibrate();
    nib->answered(false);
    hint->setActive(false);
    sign->toFront();
    sign->find("Strike")->setActive(true);
    markAnswer(*sign, false);
    Object* better = lowSign->copy("BetterSign");
    better->getBelow<Text>(true)->set(board.corrected());
    better->get<Image>()->setColour(trueSign);
    markAnswer(*better, true);
    better->setActive(true);
    better->setParent(road);
    better->setAnchoredPosition(sign->anchoredPosition());
    // A low sign stands at 60, so the right one rises to 185 above it. From a high one it drops to
    // the road at 60.
    moveYTo(better, board.isHigh ? ground : sign->anchoredPosition().y + 125, 0.4f).ease(Ease::OutBack);
    // Listed with the others so that load() clears it too. Its place is its own: in the state
    // Over, frame() no longer moves the boards.
    signs.push_back({board.number, better});
    sign->get<Image>()->setColour(falseSign);
    shakePosition(car, {12, 4}, 0.5f);
    // Before show(), which reads the record for the panel.
    storeHighScore();
    show(Over);
    // After show(), which clears the focus and sets the state that firstControl() goes by.
    world().focus.choose(firstControl());
    Gate::closeFor(1);  // who still jumps doesn't start again
    scaleTo(gameOverPanel, 1, 0.4f).from({0.6f, 0.6f}).ease(Ease::OutBack);
    // Compared with the record from before the run, as the stored one already includes this score.
    // The first record, from 0, isn't celebrated.
    const bool isRecord = recordBefore > 0 && race.score > recordBefore;
    cheer->get<Image>()->setSprite(Sprite::named(isRecord ? "nib-cheer" : "nib-hello"));
    if (isRecord) after(0.4f, &RaceGame::celebrate);
}

void RaceGame::celebrate() {
    Audio::play("star");
    confetti->burst();
    punchScale(cheer, {.15f, .15f}, 0.6f, 4, 0.4f);
}

// Only ever raises the record, so a pause and a later crash in the same run can both call it.
void RaceGame::storeHighScore() {
    if (race.score > Children::get(raceRecord)) Children::set(raceRecord, race.score);
}

void RaceGame::paused() { storeHighScore(); }

// A wrong board ends the run, so the total holds just the right ones.
Outcome RaceGame::outcome() const {
    Outcome outcome;
    outcome.right = outcome.total = race.score;
    return outcome;
}

// While the car drives, the arrows are for jumping.
Ref<Control> RaceGame::firstControl() const {
    if (state == Running) return {};
    return (state == Choosing ? carPanel : gameOverPanel)->findDeep("Play")->get<Control>();
}
