/*
 * Puts the settings of an exam together over several screens and starts it. A topic leads through
 * ExamWays to ExamOptions, a grade goes there directly, and beginExam() then starts the exam, asks
 * the first question and closes the screens it came from. Each step hands on a copy of its
 * settings, so a child who goes back finds the earlier choice as it was. Tiles are copies of a
 * template, and the text of their click brings the value to the handler.
 */
#include "menu/exams/exam_setup.h"

#include "menu/main_screen.h"
#include "platform/control/button.h"
#include "platform/control/field.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/exam_run.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/settings.h"
#include "store/ways.h"

namespace {
Registered<ExamTopicScreen> start;
Registered<ExamWaysScreen> ways;
Registered<ExamOptionsScreen> options;

constexpr int leastMinutes = 5;

// Topics, grades and ways are all filtered by this, so no tile leads to a step with nothing to
// ask.
bool canAsk(const Way& way) { return !way.testSizes.empty() && Games::exists(way); }

template <class Fits>
bool hasTest(Fits fits) {
    return std::any_of(allWays().begin(), allWays().end(), [&](const Way& way) { return fits(way) && canAsk(way); });
}

// A copy of the tile, which tells its value; the caption is left to say.
Ref<Text> addTile(Object& tile, const std::string& name, const std::string& value, const Topic& colours,
                  const std::string& picture) {
    // The name matters: tiles are found by it later, as "Grade_3" or by the name of the way.
    Object* each = tile.copy(name);
    each->get<Button>()->click.text = value;
    each->get<Image>()->setColour(colours.face);
    showPicture(each->find("Disc"), picture, colours.deep);
    each->setParent(tile.parent());
    return each->find("Caption")->get<Text>();
}

void openOptions(const ExamSettings& settings) {
    // started() shows the minutes from these settings, so they must be in place before it runs.
    Screens::open("ExamOptions")->get<ExamOptionsScreen>()->settings = settings;
}

// For handlers without press() or tick(): a tap while the gate is shut does nothing and makes no
// sound.
bool tap() {
    if (!Gate::isOpen()) return false;
    Audio::press();
    return true;
}
}  // namespace

void openExams(bool byGrade) { Screens::open("ExamTopic")->get<ExamTopicScreen>()->showTab(byGrade); }

bool beginExam(const ExamSettings& settings) {
    // On failure nothing has been closed, and the child can choose again where it was.
    if (!Exam::start(settings)) return false;
    // Fetched before the question is asked, so it doesn't matter which screen is on top
    // afterwards.
    const Object* screens = Screens::topScreen()->parent();
    askNextExamQuestion();
    // Covers both ways in, the steps of the setup and a repeat from the list of taken exams, so
    // not all four need be open.
    for (const char* popup : {"ExamOptions", "ExamWays", "TakenExams", "ExamTopic"})
        Screens::close(screens->find(popup));
    return true;
}

// --- a topic or a grade ---

void ExamTopicScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tabs", tabs);
    f("topicTile", topicTile);
    f("gradeTile", gradeTile);
    f("next", next);
    f("onTab", &ExamTopicScreen::onTab);
    f("onGrade", &ExamTopicScreen::onGrade);
    f("onTopic", &ExamTopicScreen::onTopic);
    f("onNext", &ExamTopicScreen::onNext);
}

void ExamTopicScreen::started() {
    for (const Topic& topic : topics())
        if (hasTest([&](const Way& way) { return way.topic == topic.name; }))
            addTile(*topicTile, topic.name, topic.name, topic, topic.picture)->setId(topic.text);
    // Grades run from 0 to lastGrade inclusive and borrow the colours of the topics at the same
    // index. Grade 0 has a face on its disc instead of a number.
    for (int i = 0; i <= lastGrade; ++i)
        if (hasTest([&](const Way& way) { return way.offerIn(i) != nullptr; })) {
            const std::string number = std::to_string(i);
            addTile(*gradeTile, "Grade_" + number, number, topics()[i], i == 0 ? "face" : number)->set(gradeName(i));
        }
    // Only after the last copy, because addTile() doesn't switch its copies on.
    topicTile->setActive(false);
    gradeTile->setActive(false);
    grade = Children::get(gradeShown);
    // The grade shown in the hub may have no tests and so no tile; then grade 1 is taken.
    if (!gradeTile->parent()->find("Grade_" + std::to_string(grade))) grade = 1;
    showGrade();
    // Shows the tab again that openExams() asked for, which showTab() keeps in byGrade.
    showTab(byGrade);
}

// The place of the tab decides: index 1 is for grades, so the order of the tabs in the screen
// matters.
static bool isForGrades(const Object& tab) { return tab.index() == 1; }

void ExamTopicScreen::showTab(bool grades) {
    byGrade = grades;
    for (Object* tab : tabs->children())
        tab->get<Image>()->setColour(isForGrades(*tab) == grades ? colours::chosen : colours::otherTab);
    topicTile->parent()->setActive(!grades);
    gradeTile->parent()->setActive(grades);
    // A topic's tile leads on by itself; a grade is only ticked and needs the button.
    next->setActive(grades);
}

void ExamTopicScreen::onTab(Object* tab) {
    if (tap()) showTab(isForGrades(*tab));
}

void ExamTopicScreen::showGrade() {
    // The template is among these children too, so it needs a "Chosen" and a button like its
    // copies.
    for (Object* each : gradeTile->parent()->children())
        each->find("Chosen")->setActive(each->get<Button>()->click.text == std::to_string(grade));
}

void ExamTopicScreen::onGrade(Object* button, int number) {
    if (!tick(button)) return;
    grade = number;
    showGrade();
}

Sequence ExamTopicScreen::onTopic(Object* button, std::string topic) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::open("ExamWays")->get<ExamWaysScreen>()->showWays(topic);
}

Sequence ExamTopicScreen::onNext(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    // Topic and ways keep their defaults: here the grade alone decides what is asked.
    ExamSettings settings;
    settings.grade = grade;
    openOptions(settings);
}

// --- the ways to play of a topic ---

void ExamWaysScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tile", tile);
    f("next", next);
    f("all", all);
    f("heading", heading);
    f("onWay", &ExamWaysScreen::onWay);
    f("onSelectAll", &ExamWaysScreen::onSelectAll);
    f("onNext", &ExamWaysScreen::onNext);
}

// Meant to be called once on a newly opened screen, as it adds to the tiles and names already
// there.
void ExamWaysScreen::showWays(const std::string& name) {
    const Topic& topic = topicNamed(name);
    heading->setId(topic.text);
    settings.topic = name;
    for (const Way& way : allWays()) {
        if (way.topic != name || !canAsk(way)) continue;
        addTile(*tile, way.name, way.name, topic, way.picture)->setId(captionOf(way));
        offered.push_back(way.name);
    }
    tile->setActive(false);
    // Nothing is selected yet, so this also makes the next button unusable.
    showSelected();
}

void ExamWaysScreen::showSelected() {
    const auto& chosenOnes = settings.ways;
    for (const std::string& name : offered)
        tile->parent()->find(name)->find("Chosen")->setActive(std::find(chosenOnes.begin(), chosenOnes.end(), name) !=
                                                              chosenOnes.end());
    next->setUsable(!chosenOnes.empty());
    // Comparing the numbers is enough, since the chosen ways come from the offered ones and none
    // is in the list twice.
    all->object->find("ON")->setActive(chosenOnes.size() == offered.size());
}

void ExamWaysScreen::onWay(Object* button, std::string way) {
    if (!tick(button)) return;
    // Nothing erased means that the way wasn't chosen, so it is added; a second tap takes it out
    // again.
    if (std::erase(settings.ways, way) == 0) settings.ways.push_back(way);
    showSelected();
}

void ExamWaysScreen::onSelectAll(Object* button) {
    if (!tick(button)) return;
    // With 4 of 4 chosen the tap clears them; with 3, or with none, it selects all 4.
    bool hadAll = settings.ways.size() == offered.size();
    settings.ways = hadAll ? std::vector<std::string>() : offered;
    showSelected();
}

Sequence ExamWaysScreen::onNext(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    openOptions(settings);
}

// --- how long, and how it is answered ---

void ExamOptionsScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("minutesField", minutesField);
    f("warning", warning);
    f("onQuestionNo", &ExamOptionsScreen::onQuestionNo);
    f("onTimer", &ExamOptionsScreen::onTimer);
    f("onChoices", &ExamOptionsScreen::onChoices);
    f("onMinutes", &ExamOptionsScreen::onMinutes);
    f("onNext", &ExamOptionsScreen::onNext);
}

// A minute for each question, until another time is typed.
void ExamOptionsScreen::showMinutes() {
    // Without a timer the minutes are 0, and that 0 brings the default back when the timer
    // returns. With 20 questions and 12 minutes typed, switching it off and on gives 20, not 12.
    if (!settings.isTimed)
        settings.minutes = 0;
    else if (settings.minutes == 0)
        settings.minutes = settings.questionCount;
    minutesField->setUsable(settings.isTimed);
    minutesField->set(std::to_string(settings.minutes));
    if (settings.minutes >= leastMinutes || !settings.isTimed) hideWarning();
}

void ExamOptionsScreen::hideWarning() {
    // Drops a call that still waits, so that it can't hide a later warning too early.
    cancel(&ExamOptionsScreen::hideWarning);
    warning->setActive(false);
}

void ExamOptionsScreen::onQuestionNo(Object* choice, int count) {
    // A choice that is off is passed over; only the one now on sets the count.
    if (!choice->get<Toggle>()->isOn()) return;
    Audio::press();
    // A new count replaces a typed time as well. With the timer off, showMinutes() sets the
    // minutes back to 0.
    settings.questionCount = settings.minutes = count;
    showMinutes();
}

void ExamOptionsScreen::onTimer(bool on) {
    Audio::press();
    settings.isTimed = on;
    showMinutes();
}

void ExamOptionsScreen::onChoices(bool on) {
    Audio::press();
    settings.byChoices = on;
}

void ExamOptionsScreen::onMinutes(std::string minutes) {
    auto typed = wholeNumber(minutes);
    // "7" gives 7, "3" is raised to 5. What is no number changes nothing, and showMinutes() writes
    // the old value back into the field.
    if (typed) settings.minutes = std::max(*typed, leastMinutes);
    // Must come before the warning is shown: the minutes are raised by now, so this hides an
    // earlier warning and cancels its timer. A second entry that is too low then gets the full
    // time again.
    showMinutes();
    if (!typed || *typed >= leastMinutes) return;
    warning->setActive(true);
    after(5, &ExamOptionsScreen::hideWarning);
}

Sequence ExamOptionsScreen::onNext(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    // If no exam can be made of the settings, this screen simply stays open.
    beginExam(settings);
}
