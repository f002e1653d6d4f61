/*
 * A child's results appear as two sets of figures: those of all time come from stored totals,
 * those of today are summed from the answers. fill() writes all of them anew, at the start, when
 * the child or the language changes, and when this screen comes to the top. A figure that can be
 * opened passes on a range and a tab as one text, which onFigure() splits for the list of answers.
 */
#include "menu/reports/report_card.h"

#include "locale/locale.h"
#include "menu/reports/figures.h"
#include "menu/reports/quick_report.h"
#include "platform/control/button.h"
#include "platform/show/text.h"
#include "shell/gate.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/ways.h"

namespace {
Registered<ReportCardScreen> registered;

std::string with(const char* unit, std::int64_t number) { return Languages::textWith(unit, std::to_string(number)); }

// Seconds left over are dropped: 3725 s are 62 minutes, shown as 1 hour and 2 minutes.
std::string playedTime(std::int64_t seconds) {
    std::int64_t minutes = seconds / 60;
    return with("txtHourShort", minutes / 60) + " " + with("txtMinuteShort", minutes % 60);
}
}  // namespace

// Minutes aren't gathered into hours here: 3725 s give 62 minutes and 5 seconds.
std::string minutesAndSeconds(std::int64_t seconds) {
    return with("txtMinuteShort", seconds / 60) + " " + with("txtSecondShort", seconds % 60);
}

std::string shortSeconds(std::int64_t seconds) { return with("txtSecondShort", seconds); }

void showReportChild(Object* button) {
    const std::string& child = Children::active();
    // With a single child there is nobody to change to, so the arrow goes and the button is
    // disabled.
    bool hasOthers = Children::count() > 1;
    button->findDeep("ChildFace")->get<Image>()->setSprite(Sprite::named(Children::pictureOf(child)));
    button->findDeep("ChildName")->get<Text>()->set(child);
    button->find("Arrow")->setActive(hasOthers);
    button->get<Button>()->setEnabled(hasOthers);
}

void ReportCardScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("figures", figures);
    f("child", child);
    f("topic", topic);
    f("way", way);
    f("onFigure", &ReportCardScreen::onFigure);
}

// Texts are put together in code with numbers in them, so a change of language needs a full fill()
// as much as a change of child does.
void ReportCardScreen::woken() {
    Children::onChange.subscribe(this, &ReportCardScreen::fill);
    Languages::onChange.subscribe(this, &ReportCardScreen::localeChanged);
    Screens::onTopChange.subscribe(this, &ReportCardScreen::topChanged);
}

void ReportCardScreen::showFigure(const char* name, const std::string& text, bool opens) {
    auto figure = figures->findDeep(name);
    figure->find("Txt")->get<Text>()->set(text);
    // A figure without a button just shows its text, and `opens` has no effect on it.
    if (auto button = figure->get<Button>()) {
        button->setEnabled(opens);
        figure->find("Back")->setActive(opens);
    }
}

void ReportCardScreen::fill() {
    showReportChild(child);
    const ReportTotals& all = AnswerReport::totals();
    Figures today = figuresOfToday(AnswerReport::report());
    auto number = [](std::int64_t value) { return std::to_string(value); };
    auto average = [](std::int64_t seconds, std::int64_t answers) {
        // Half of the divisor is added so that whole numbers round to the nearest: 29 s over 2
        // answers give 30 / 2 = 15, not 14. Without answers it is a plain 0, which also avoids
        // dividing by zero.
        return answers > 0 ? shortSeconds((seconds + answers / 2) / answers) : "0";
    };
    showFigure("TimeInAll", playedTime(all.secondsPlayed));
    showFigure("PlayedInAll", number(all.questions));
    showFigure("RightInAll", number(all.right), all.right > 0);
    showFigure("WrongInAll", number(all.wrong + all.skipped), all.wrong > 0);
    // Without questions the date of the first one isn't asked for.
    showFigure("PlayedADay", number(all.questions > 0 ? answersPerDay(all) : 0));
    showFigure("SecondsInAll", average(all.secondsPlayed, all.questions));
    showFigure("TimeToday", playedTime(today.seconds));
    showFigure("PlayedToday", number(today.answers));
    showFigure("RightToday", number(today.right), today.right > 0);
    showFigure("WrongToday", number(today.wrong + today.skipped), today.wrong > 0);
    showFigure("ExplainedToday", number(today.explained), today.explained > 0);
    showFigure("SecondsToday", average(today.seconds, today.answers));
    showMostPlayed();
}

void ReportCardScreen::showMostPlayed() {
    const KeptAnswer* answer = mostPlayed(AnswerReport::report());
    // The whole part around the topic disappears if the child hasn't played today.
    topic->object->parent()->setActive(answer);
    if (!answer) return;
    topic->setId(topicNamed(answer->topic).text);
    // An answer may name a way that isn't found; its stored name then serves as the key of the
    // text.
    const Way* button = wayNamed(answer->topic, answer->button);
    way->set("(" + Languages::text(button ? captionOf(*button) : answer->button) + ")");
}

// What it has opened may have changed the report.
void ReportCardScreen::topChanged(std::string top) {
    // Other screens coming to the top are no reason to count again.
    if (top == object->name) fill();
}

Sequence ReportCardScreen::onFigure(Object* button, std::string list) {
    if (!press(button)) co_return;
    co_await pressed();
    // "today wrong" becomes the range "today" and the tab "wrong"; the text needs both words with
    // one blank between them.
    size_t blank = list.find(' ');
    Screens::open("AnswerPages")->get<AnswerPagesScreen>()->fillPage(list.substr(0, blank), list.substr(blank + 1));
}
