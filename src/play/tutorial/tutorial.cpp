/*
 * Plays a list of steps as a film, beat by beat, on a board of the tutorial's own. The place in it
 * is step, beat and isBetween, while page and line decide through first() and end() which steps
 * belong to the run. enter() sets the board up for a step, next() does what is due and asks wait()
 * for the following call, and play() switches between running and standing still. Jumps by button,
 * tab or list end in goTo(), so they leave the same state behind as the film itself.
 */
#include "play/tutorial/tutorial.h"

#include <numeric>

#include "platform/control/scroll.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game.h"
#include "shell/colours.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
constexpr int mostPasses = 100;
constexpr float opening = 0.5f, betweenSteps = 1, allDone = 2, emptied = 0.5f;
constexpr Colour other{0xE8, 0xF3, 0xFC}, now{0xFF, 0xE0, 0x8A}, heading{0xA9, 0xD4, 0xF5};

// Each step counts with the pause after it: two steps of 3 and 4 seconds come to 3 + 1 + 4 + 1 =
// 9.
float lengthOf(const std::vector<TutorialStep>& steps, size_t from, size_t upTo) {
    float all = 0;
    for (size_t i = from; i < upTo; ++i) all += steps[i].seconds() + betweenSteps;
    return all;
}
}  // namespace

// How much work stands on the board when this step begins. A negative count means that the beat
// writes nothing new, so counts of 1, -1 and 3 give 3. Looking through all earlier beats lets a
// jump land anywhere without playing what lies before.
int TutorialPopup::before(size_t step) const {
    int written = 0;
    for (size_t i = 0; i < step; ++i)
        for (const Beat& beat : steps[i].beats)
            if (beat.written >= 0) written = beat.written;
    return written;
}

void TutorialPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("marks", marks);
    f("film", film);
    f("solution", solution);
    f("filmTab", filmTab);
    f("linesTab", linesTab);
    f("solutionTab", solutionTab);
    f("row", row);
    f("progress", progress);
    f("playButton", playButton);
    f("nextButton", nextButton);
    f("previousButton", previousButton);
    f("counter", counter);
    f.may("remembersPage", remembersPage);
    f("onPlay", &TutorialPopup::onPlay);
    f("onNext", &TutorialPopup::onNext);
    f("onPrevious", &TutorialPopup::onPrevious);
    f("onStep", &TutorialPopup::onStep);
    f("onTab", &TutorialPopup::onTab);
}

void TutorialPopup::woken() { world().onResize.subscribe(this, &TutorialPopup::resized); }

void TutorialPopup::started() {
    // The row is a pattern: it stays hidden, and addRow() makes visible copies of it.
    row->setActive(false);
    if (Game::live()) steps = build();
    for (size_t i = 0; i < steps.size(); ++i) {
        if (!steps[i].line.empty()) {
            lines.push_back(i);
            headings.emplace_back(addRow("Line_" + std::to_string(lines.size()), steps[i].line));
        }
        // A step without a caption shares the heading made last, so rows[i] belongs to steps[i]
        // throughout. Such a step therefore needs a line opened by itself or by a step before it.
        rows.emplace_back(steps[i].caption.empty() ? &*headings.back()
                                                   : addRow("Page_" + std::to_string(i), steps[i].told()));
    }
    bool hasFilm = !steps.empty();
    filmTab->parent()->setActive(hasFilm);
    linesTab->setActive(lines.size() > 1);
    bool startsWithFilm = hasFilm && !(remembersPage && Children::get(tutorialShowsWorking));
    showPage(startsWithFilm ? Page::Film : Page::Solution);
    if (!hasFilm) return;
    enter(0);
    if (!startsWithFilm) return;
    // Nothing runs yet, so this just stores the time in left; play() then starts the clock with
    // it.
    wait(opening);
    play(true);
}

Object* TutorialPopup::addRow(const std::string& name, const std::string& text) {
    Object* made = row->copy(name);
    made->getBelow<Text>(true)->set(text);
    made->setActive(true);
    made->setParent(row->parent());
    return made;
}

void TutorialPopup::showPage(Page newPage) {
    page = newPage;
    const bool isSolution = page == Page::Solution;
    film->setActive(!isSolution);
    solution->setActive(isSolution);
    filmTab->get<Image>()->setColour(page == Page::Film ? colours::chosen : other);
    linesTab->get<Image>()->setColour(page == Page::Lines ? colours::chosen : other);
    solutionTab->get<Image>()->setColour(isSolution ? colours::chosen : other);
    for (const auto& button : {playButton, nextButton, previousButton}) button->setActive(!isSolution);
}

void TutorialPopup::onTab(Object* pressed) {
    if (!press(pressed)) return;
    Page wanted = pressed == filmTab ? Page::Film : pressed == linesTab ? Page::Lines : Page::Solution;
    if (wanted == page) return;
    // Remembered on leaving the film, for either other page, so that the lines open at the one the
    // film had reached.
    if (page == Page::Film) line = lineOf(step);
    // Before play() and goTo(): runs(), first() and end() read the page, and goTo() looks whether
    // the film is visible.
    showPage(wanted);
    if (wanted == Page::Solution)
        play(false);
    else
        goTo(wanted == Page::Lines ? first() : step);
    if (remembersPage) Children::set(tutorialShowsWorking, wanted == Page::Solution);
}

size_t TutorialPopup::lineOf(size_t step) const {
    size_t found = 0;
    while (found + 1 < lines.size() && lines[found + 1] <= step) ++found;
    return found;
}

void TutorialPopup::turnLine(int by) {
    line = (line + lines.size() + static_cast<size_t>(by)) % lines.size();
    goTo(first());
}

// --- time: one call is pending while it runs, none while it stands still ---

// A gesture that has begun ends before the film stands still: no frame waits for its number.
bool TutorialPopup::runs() const {
    // beat has already moved on, so the beat being shown is the one before it. It is above 0 just
    // within a step, since enter() resets it, which keeps steps[step] in range at the end.
    const bool isInGesture = beat > 0 && steps[step].beats[beat - 1].goesOn;
    return playing || (isInGesture && page != Page::Solution);
}

void TutorialPopup::play(bool on) {
    if (playing == on) return;
    // Must come before playing changes, because runs() depends on it. If the next beat is due at
    // 12.0 and the pause comes at 11.4, 0.6 seconds are left. If it stood still already, left is
    // still valid.
    if (runs()) left = std::max(0.f, static_cast<float>(due - world().time()));
    playing = on;
    playButton->find("Icon")->get<Image>()->setSprite(Sprite::named(on ? "pause" : "play"));
    wait(left);
    showProgress(false);
}

// Replaces whatever was pending, so two calls can't overtake each other. While it stands still the
// time is merely kept in left, and play() hands it back to this method.
void TutorialPopup::wait(float seconds) {
    cancel(&TutorialPopup::next);
    left = seconds;
    due = world().time() + seconds;
    if (runs()) after(seconds, &TutorialPopup::next);
}

// One call does one thing: start over after the end, show a beat, clear the marks for the pause,
// or go on to the next step.
void TutorialPopup::next() {
    if (step == end()) {  // the finished work was shown for a while
        // An unattended film stops by itself after this many passes; onPlay() sets the count back.
        if (++passes == mostPasses) return play(false);
        enter(first());
        return wait(emptied);
    }
    const auto& beats = steps[step].beats;
    if (beat < beats.size()) {
        const Beat& coming = beats[beat++];
        if (coming.written >= 0) writeUpTo(coming.written);
        if (coming.shows) coming.shows(*marks);
        // Comes after beat was raised, as runs() asks the beat just shown whether it goes on.
        return wait(coming.seconds);
    }
    if (!isBetween) {
        marks->clear();
        isBetween = true;
        return wait(betweenSteps);
    }
    enter(step + 1);
    if (step == end()) return wait(allDone);
    // The first beat of the new step comes at once. A step without beats gets to its pause
    // instead, so this doesn't nest any deeper.
    next();
}

// Puts everything as if the film had just reached this step, also for end(), where the finished
// work stands. It leaves the clock alone: the caller has to set it with wait() or play().
void TutorialPopup::enter(size_t newStep) {
    step = newStep;
    beat = 0;
    isBetween = false;
    marks->clear();
    writeUpTo(before(step));
    showProgress(true);
    if (step < end()) showStep();
}

void TutorialPopup::showStep() {
    const bool isLine = page == Page::Lines;
    const size_t number = isLine ? line : step, count = isLine ? lines.size() : steps.size();
    counter->set(std::to_string(number + 1) + " / " + std::to_string(count));
    nextButton->get<Control>()->setUsable(number + 1 < count);
    previousButton->get<Control>()->setUsable(number > 0);
    // A button that has just become unusable can't keep the focus, so it moves to the play button.
    if (auto framed = world().focus.chosen(); framed && !framed->isUsable())
        world().focus.choose(playButton->get<Control>());
    // Headings first, because the current step's row may itself be a heading and is then coloured
    // over in the loop. Other steps sharing a heading are skipped there, or they would undo that.
    for (const auto& each : headings) each->get<Image>()->setColour(heading);
    for (size_t i = 0; i < rows.size(); ++i) {
        const bool isHeading = steps[i].caption.empty();
        if (i == step || !isHeading) rows[i]->get<Image>()->setColour(i == step ? now : other);
    }
    glideInList();
}

// The line before closes once it is out of sight.
bool TutorialPopup::isOpen(size_t line) const {
    return lines.empty() || line == lineOf(step) || (line + 1 == lineOf(step) && lines[line + 1] == step);
}

// From the top of its line just as far that what comes next can be seen, too. Whatever opens or closes, nothing jumps.
void TutorialPopup::glideInList() {
    auto list = row->parent()->getAbove<ScrollView>();
    const Object& first = lines.empty() ? *rows[0] : *headings[lineOf(step)];
    auto top = [&] { return (list->object->toWorld().inverse() * first.toWorld()).boundsOf(first.rect()).max.y; };
    // Measured before rows open or close, to know where the heading was seen last.
    const float before = top();
    for (size_t i = 0; i < rows.size(); ++i)
        if (!steps[i].caption.empty()) rows[i]->setActive(isOpen(lineOf(i)));
    list->setPosition({0, 1});
    list->show(first);
    const size_t next = std::min(step + 1, rows.size() - 1);
    // The next step may lie in a line that is still closed; then its heading stands in for the
    // hidden row.
    list->show(*(rows[next]->isActive() ? rows[next] : headings[lineOf(next)]));
    // The glide starts where the heading was: if its top moved from 40 to 100, the offset starts
    // 60 less.
    list->glideFrom(list->offset() + Vec{0, before - top()});
}

// Set anew at each step, it grows by itself in between.
void TutorialPopup::showProgress(bool isNewStep) {
    auto bar = progress->get<Image>();
    float all = lengthOf(steps, first(), end());
    stopTweens(bar);
    if (isNewStep) bar->setFill(lengthOf(steps, first(), step) / all);
    // The rest of the bar takes the rest of the time: a quarter filled of 20 seconds leaves 15.
    // While paused no tween starts, and the bar stays where it was stopped.
    if (playing) fillTo(bar, 1, (1 - bar->look().amount) * all).ease(Ease::Linear);
}

void TutorialPopup::resized(Vec) {  // marks and boards find their new places; what stood still goes on doing so
    if (step >= end()) return;
    enter(step);
    // enter() has set beat to 0, so this runs just when the film is playing; otherwise the time
    // waits in left.
    wait(0.2f);
}

// --- jumps ---

void TutorialPopup::goTo(size_t newStep) {
    // A jump starts a paused film as well, as long as its page is visible.
    bool plays = film->isActive();
    enter(newStep);
    // play() returns early if the film is playing already, so the clock has to be set here. If it
    // isn't, play() takes the time from left.
    wait(0.2f);
    play(plays);
}

void TutorialPopup::onPlay(Object* pressed) {
    if (!press(pressed)) return;
    passes = 0;
    // Pressed after the film stopped at its end, it starts over instead of waiting there.
    if (step == end() && !playing) enter(first());
    play(!playing);
}

void TutorialPopup::onNext(Object* pressed) {
    if (!press(pressed)) return;
    // At the end step equals steps.size(), so next goes to the first step and previous to the
    // last.
    if (page == Page::Lines)
        turnLine(1);
    else
        goTo(step + 1 < steps.size() ? step + 1 : 0);
}

void TutorialPopup::onPrevious(Object* pressed) {
    if (!press(pressed)) return;
    if (page == Page::Lines)
        turnLine(-1);
    else
        goTo(step > 0 ? step - 1 : steps.size() - 1);
}

void TutorialPopup::onStep(Object* pressed) {
    if (!press(pressed)) return;
    // Headings go first, because a step without a caption has its heading in rows, too; pressing
    // that leads to the first step of the line.
    auto place = std::find(rows.begin(), rows.end(), pressed),
         heading = std::find(headings.begin(), headings.end(), pressed);
    size_t wanted =
        heading != headings.end() ? lines[heading - headings.begin()] : static_cast<size_t>(place - rows.begin());
    // Before goTo(), since on the page of lines first() and end() follow from it.
    line = lineOf(wanted);
    goTo(wanted);
}
