#include "play/tutorial/tutorial.h"

#include <numeric>

#include "locale/locale.h"
#include "platform/control/scroll.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
constexpr const char* lastPage = "TutorialLastOpenTab";  // "0" the steps, "1" the whole working
constexpr int mostPasses = 100;
constexpr float opening = 0.5f, betweenSteps = 1, allDone = 2, emptied = 0.5f;
constexpr Colour onTop{0x7C, 0xCB, 0xFA}, other{0xE8, 0xF3, 0xFC}, now{0xFF, 0xE0, 0x8A};

float lengthOf(const std::vector<TutorialStep>& steps, size_t upTo) {
    float all = 0;
    for (size_t i = 0; i < upTo; ++i) all += steps[i].seconds() + betweenSteps;
    return all;
}
}  // namespace

float TutorialStep::seconds() const {
    return std::accumulate(beats.begin(), beats.end(), 0.f,
                           [](float sum, const Beat& beat) { return sum + beat.seconds; });
}

void TutorialPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("marks", marks);
    f("film", film);
    f("solution", solution);
    f("filmTab", filmTab);
    f("solutionTab", solutionTab);
    f("row", row);
    f("progress", progress);
    f("playButton", playButton);
    f("nextButton", nextButton);
    f("previousButton", previousButton);
    f("counter", counter);
    f.may("remembersPage", remembersPage);
    f("onPlayButtonClick", &TutorialPopup::onPlayButtonClick);
    f("onSkip", &TutorialPopup::onSkip);
    f("onPreviousButtonClick", &TutorialPopup::onPreviousButtonClick);
    f("onStepButtonClick", &TutorialPopup::onStepButtonClick);
    f("onPageClick", &TutorialPopup::onPageClick);
}

void TutorialPopup::woken() { world().onResize.subscribe(this, &TutorialPopup::resized); }

void TutorialPopup::started() {
    row->setActive(false);
    if (Game::live()) steps = build();
    for (size_t i = 0; i < steps.size(); ++i) {
        Object* made = row->copy("Page_" + std::to_string(i));
        made->getBelow<Text>(true)->set(steps[i].caption);
        made->setActive(true);
        made->setParent(row->parent());
        rows.emplace_back(made);
    }
    bool hasFilm = !steps.empty();
    filmTab->parent()->setActive(hasFilm);
    bool startsWithFilm = hasFilm && !(remembersPage && Children::text(lastPage) == "1");
    showPage(startsWithFilm);
    if (!hasFilm) return;
    enter(0);
    if (!startsWithFilm) return;
    wait(opening);
    play(true);
}

void TutorialPopup::showPage(bool isFilm) {
    film->setActive(isFilm);
    solution->setActive(!isFilm);
    filmTab->get<Image>()->setColour(isFilm ? onTop : other);
    solutionTab->get<Image>()->setColour(isFilm ? other : onTop);
    for (const auto& button : {playButton, nextButton, previousButton}) button->setActive(isFilm);
}

void TutorialPopup::onPageClick(Object* pressed) {
    if (!press(pressed)) return;
    bool isFilm = pressed == filmTab;
    if (isFilm == film->isActive()) return;
    showPage(isFilm);
    play(isFilm);
    if (remembersPage) Children::set(lastPage, isFilm ? "0" : "1");
}

// --- time: one call is pending while it plays, none while it stands still ---

void TutorialPopup::play(bool on) {
    if (playing == on) return;
    playing = on;
    playButton->find("Icon")->get<Image>()->setSprite(Sprite::named(on ? "pause" : "play"));
    if (on) {
        wait(left);
    } else {
        cancel(&TutorialPopup::next);
        left = std::max(0.f, static_cast<float>(due - world().time()));
    }
    showProgress(false);
}

void TutorialPopup::wait(float seconds) {
    cancel(&TutorialPopup::next);
    left = seconds;
    due = world().time() + seconds;
    if (playing) after(seconds, &TutorialPopup::next);
}

void TutorialPopup::next() {
    if (step == steps.size()) {  // the finished work was shown for a while
        if (++passes == mostPasses) return play(false);
        enter(0);
        return wait(emptied);
    }
    const auto& beats = steps[step].beats;
    if (beat < beats.size()) {
        const Beat& coming = beats[beat++];
        coming.happens();
        return wait(coming.seconds);
    }
    if (!isBetween) {
        marks->clear();
        isBetween = true;
        return wait(betweenSteps);
    }
    enter(step + 1);
    if (step == steps.size()) return wait(allDone);
    next();
}

void TutorialPopup::enter(size_t newStep) {
    step = newStep;
    beat = 0;
    isBetween = false;
    marks->clear();
    setScene(step);
    showProgress(true);
    if (step < steps.size()) showStep();
}

void TutorialPopup::showStep() {
    counter->set(std::to_string(step + 1) + " / " + std::to_string(steps.size()));
    nextButton->get<Control>()->setUsable(step + 1 < steps.size());
    previousButton->get<Control>()->setUsable(step > 0);
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->get<Image>()->setColour(i == step ? now : other);
    if (auto list = row->parent()->getAbove<ScrollView>()) list->show(*rows[step]);
}

// Set anew at each step, it grows by itself in between.
void TutorialPopup::showProgress(bool isNewStep) {
    auto bar = progress->get<Image>();
    float all = lengthOf(steps, steps.size());
    stopTweens(bar);
    if (isNewStep) bar->setFill(lengthOf(steps, step) / all);
    if (playing) fillTo(bar, 1, (1 - bar->look().amount) * all).ease(Ease::Linear);
}

void TutorialPopup::resized(Vec) {  // marks and boards find their new places
    if (step < steps.size()) goTo(step);
}

// --- jumps ---

void TutorialPopup::goTo(size_t newStep) {
    bool plays = film->isActive();
    enter(newStep);
    wait(0.2f);
    play(plays);
}

void TutorialPopup::onPlayButtonClick(Object* pressed) {
    if (!press(pressed)) return;
    passes = 0;
    if (step == steps.size() && !playing) enter(0);
    play(!playing);
}

void TutorialPopup::onSkip(Object* pressed) {
    if (press(pressed)) goTo(step + 1 < steps.size() ? step + 1 : 0);
}

void TutorialPopup::onPreviousButtonClick(Object* pressed) {
    if (press(pressed)) goTo(step > 0 ? step - 1 : steps.size() - 1);
}

void TutorialPopup::onStepButtonClick(Object* pressed) {
    if (!press(pressed)) return;
    auto place = std::find(rows.begin(), rows.end(), pressed);
    if (place != rows.end()) goTo(static_cast<size_t>(place - rows.begin()));
}
