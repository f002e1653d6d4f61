/*
 * Fills a popup with copies of one tile, for topics or for grades as onGradeTab() says. Each copy
 * carries its topic name or grade number as the text of its click; onChosen() gets it back, stores
 * it for the child and has the main screen show itself again. lay() comes first in started(),
 * because it sets the grades flag that the rest depends on.
 */
#include "menu/chooser.h"

#include <algorithm>

#include "menu/exams/exam_setup.h"
#include "menu/main_screen.h"
#include "menu/setup/way_in.h"
#include "platform/control/button.h"
#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "shell/gate.h"
#include "shell/topics.h"
#include "store/children.h"

namespace {
Registered<ChooserPopup> registered;

bool hasGames(const std::string& topic) {
    return std::any_of(allWays().begin(), allWays().end(),
                       [&](const Way& b) { return b.topic == topic && isOffered(b); });
}
}  // namespace

void ChooserPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tile", tile);
    f("newExam", newExam);
    f("onChosen", &ChooserPopup::onChosen);
    f("onExam", &ChooserPopup::onExam);
}

void ChooserPopup::started() {
    lay();
    // No dots were shown, so nothing counts as seen yet.
    if (isFirst) return;
    // Only after lay(), which reads the same marks: cleared earlier, the dots wouldn't show even
    // once.
    notNewAnyMore(testsSeen.key);
    if (grades) return;
    Preferences::set(topicHelpSeen, true);  // it leads here
    // Topics that are new until played keep their dot.
    for (const Topic& topic : topics())
        if (!topic.isNewUntilPlayed) notNewAnyMore(topic);
}

void ChooserPopup::lay() {
    // The tile is only a template; add() switches each copy on once it is filled.
    tile->setActive(false);
    grades = onGradeTab();
    newExam->setActive(isNew(testsSeen.key));
    newExam->parent()->setActive(!isFirst);
    auto add = [&](const std::string& which, const Topic& topic, const std::string& picture, bool isNow) {
        Object* each = tile->copy((grades ? "Grade_" : "") + which);
        each->get<Image>()->setColour(topic.face);
        each->get<Button>()->click.text = which;
        showPicture(each->find("Disc"), picture, topic.deep);
        each->find("New")->setActive(!grades && !isFirst && isNew(topic));
        each->find("Chosen")->setActive(isNow);
        if (isNow) chosen = each;
        each->setActive(true);
        each->setParent(tile->parent());
        return each->find("Caption")->get<Text>();
    };
    // Grade i borrows the colours of topics()[i], so there must be more topics than lastGrade.
    for (int i = 0; grades && i <= lastGrade; ++i)
        add(std::to_string(i), topics()[i], i == 0 ? "face" : std::to_string(i), i == Children::get(gradeShown))
            ->set(gradeName(i));
    for (const Topic& topic : topics())
        if (!grades && hasGames(topic.name))
            add(topic.name, topic, topic.picture, topic.name == Children::get(topicShown))->setId(topic.text);
}

// Nothing is chosen if the stored topic has no games on offer and so got no tile.
Ref<Control> ChooserPopup::firstControl() const { return chosen ? chosen->get<Control>() : ScreenRoot::firstControl(); }

Sequence ChooserPopup::onExam(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::close(object);
    openExams(grades);
}

Sequence ChooserPopup::onChosen(Object* button, std::string which) {
    if (!press(button)) co_return;
    co_await pressed();
    // The flag from lay(), not a new question to the hub: it tells what the tiles were built from,
    // so only grade numbers are read as numbers.
    if (grades)
        Children::set(gradeShown, readInt(which));
    else
        Children::set(topicShown, which);
    // Closed first, so that the top screen looked up next is the one beneath.
    Screens::close(object);
    if (auto screen = Screens::topScreen()) screen->get<MainScreen>()->shown();
}
