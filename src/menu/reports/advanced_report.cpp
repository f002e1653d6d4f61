/*
 * Filters the child's kept answers and lists them, with a popup to change one filter at a time.
 * All goes through filter(): it reads wanted, rebuilds answers, writes the four labels and hands
 * the list its callbacks, which look up their line in answers by number. A press on a filter
 * points choosing at one field of wanted and opens the popup; its callback writes through that
 * pointer and filters again.
 */
#include "menu/reports/advanced_report.h"

#include "locale/locale.h"
#include "menu/reports/answer_details.h"
#include "menu/reports/report_card.h"
#include "platform/control/button.h"
#include "platform/show/text.h"
#include "play/answer_picture.h"
#include "questions/attempts.h"
#include "questions/percentage_words.h"
#include "shell/gate.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/ways.h"

namespace {
Registered<AllAnswersScreen> screen;
Registered<ReportFilterPopup> popup;
constexpr size_t attemptsInLine = 3;

// An answer whose game wayNamed does not find keeps its stored name. It still counts for its topic
// and for "txt_All", but gets no choice of its own, since choices come from allWays().
std::string buttonOf(const KeptAnswer& answer) {
    const Way* way = wayNamed(answer.topic, answer.button);
    return way ? way->name : answer.button;
}

std::string labelOfTopic(const std::string& topic) { return topic == "All" ? "txt_AllTopics" : topicNamed(topic).text; }
// A name without a way gets the caption of all games, which is how "txt_All" finds its label.
std::string labelOfButton(const std::string& topic, const std::string& text) {
    const Way* way = wayNamed(topic, text);
    return way ? captionOf(*way) : "txt_AllGames";
}

struct Share {  // of right answers
    size_t right = 0, all = 0;
    void count(const KeptAnswer& answer) { ++all, right += answer.status == Answer::Right; }
    // Whole percents, rounded down: 2 right of 3 give 200 / 3 = 66. With nothing counted the text
    // stays empty, which also avoids dividing by zero.
    std::string text() const { return all == 0 ? "" : " (" + asPercent(std::to_string(right * 100 / all)) + ")"; }
};

// Only what the child has played since then is on offer, and how it went: that shows where to look.
std::vector<ReportFilterPopup::Choice> topicsToChoose(std::int64_t begin) {
    std::map<std::string, Share> shares;
    for (const TopicAnswers& group : AnswerReport::report())
        for (const KeptAnswer& answer : group.answers)
            if (answer.answeredAt >= begin) shares["All"].count(answer), shares[group.topic].count(answer);
    std::vector<ReportFilterPopup::Choice> choices{{"All", "txt_AllTopics", shares["All"].text()}};
    // Follows the order of topics(), not that of the map. contains() is asked first because []
    // would add an empty share for each topic.
    for (const Topic& topic : topics())
        if (shares.contains(topic.name)) choices.push_back({topic.name, topic.text, shares[topic.name].text()});
    return choices;
}

// Same as for topics, but within one topic. The value for everything is "txt_All" here, not "All":
// filter() compares wanted.way with exactly that.
std::vector<ReportFilterPopup::Choice> buttonsToChoose(const std::string& topic, std::int64_t begin) {
    std::map<std::string, Share> shares;
    for (const TopicAnswers& group : AnswerReport::report())
        for (const KeptAnswer& answer : group.answers)
            if (group.topic == topic && answer.answeredAt >= begin)
                shares["txt_All"].count(answer), shares[buttonOf(answer)].count(answer);
    std::vector<ReportFilterPopup::Choice> choices{{"txt_All", "txt_AllGames", shares["txt_All"].text()}};
    for (const Way& way : allWays())
        if (way.topic == topic && shares.contains(way.name))
            choices.push_back({way.name, captionOf(way), shares[way.name].text()});
    return choices;
}

const std::vector<ReportFilterPopup::Choice> durations = {
    {"All", "txt_AllTime"}, {"Today", "txt_Today"}, {"ThisWeek", "txt_ThisWeek"}, {"ThisMonth", "txt_ThisMonth"}};
const std::vector<ReportFilterPopup::Choice> statuses = {
    {"All", "txt_AllAnswers"}, {"Right", "txt_Right"}, {"Wrong", "txt_Wrong"}};

std::string labelIn(const std::vector<ReportFilterPopup::Choice>& choices, const std::string& value) {
    for (const auto& choice : choices)
        if (choice.value == value) return choice.label;
    return "";
}
}  // namespace

void AllAnswersScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("filters", filters);
    f("child", child);
    f("nothing", nothing);
    f("list", list);
    f("onFilter", &AllAnswersScreen::onFilter);
    f("onAnswer", &AllAnswersScreen::onAnswer);
}

// The labels are set as finished text, not as ids, so a new language needs the whole filter()
// again, just as another child does.
void AllAnswersScreen::woken() {
    Children::onChange.subscribe(this, &AllAnswersScreen::filter);
    Languages::onChange.subscribe(this, &AllAnswersScreen::localeChanged);
}

// Worked out at each call, so the list and the offered choices go by the day of that moment. "All"
// gives 0 as the earliest time.
std::int64_t AllAnswersScreen::begin() const {
    return wanted.time == "Today"       ? midnight(0)
           : wanted.time == "ThisWeek"  ? midnight(7)
           : wanted.time == "ThisMonth" ? midnight(30)
                                        : 0;
}

void AllAnswersScreen::filter() {
    showReportChild(child);
    std::int64_t start = begin();
    Share ofTopic, ofWay;  // whichever answers are shown: of the wrong ones none is right
    // The order of the tests matters: topic and time come before ofTopic counts, the game before
    // ofWay, and the status last. With 10 answers in a topic, 4 of them right, the filter "Wrong"
    // lists 6 while the label still says 40 percent.
    answers = answersThat([&](const KeptAnswer& answer) {
        if ((wanted.topic != "All" && answer.topic != wanted.topic) || answer.answeredAt < start) return false;
        ofTopic.count(answer);
        if (wanted.way != "txt_All" && buttonOf(answer) != wanted.way) return false;
        ofWay.count(answer);
        // The inner comparison yields 1 for "Right" and 0 for "Wrong", and the status is compared
        // with that number. Changing the values of the statuses would break this filter.
        return wanted.status == "All" || answer.status == (wanted.status == "Right");
    });
    auto label = [&](const char* button, const std::string& id, const std::string& more = "") {
        filters->find(button)->find("Txt")->get<Text>()->set(Languages::text(id) + more);
    };
    label("ChooseTopic", labelOfTopic(wanted.topic), ofTopic.text());
    label("ChooseWay", labelOfButton(wanted.topic, wanted.way), ofWay.text());
    label("ChooseTime", labelIn(durations, wanted.time));
    label("ChooseKind", labelIn(statuses, wanted.status));
    nothing->setActive(answers.empty());
    // Both callbacks index answers, so it has to be filled before the list is shown.
    auto heightOf = [this](int number) { return AnswerPicture::lineHeight(list->model(), *answers[number]); };
    list->show(answers.size(), heightOf, {this, &AllAnswersScreen::fillLine});
}

// Every sign is switched on or off explicitly, so a line that showed another answer before keeps
// nothing of it.
void AllAnswersScreen::fillLine(Object* line, int number) {
    const KeptAnswer& answer = *answers[number];
    line->getBelow<AnswerPicture>(true)->show(answer);
    std::string marks = attempts(answer);
    // Five attempts show the first three signs and the dots; three or fewer show all, without
    // dots.
    showAttempts(*line->findDeep("ResultContent"), marks.substr(0, attemptsInLine));
    line->findDeep("Dots")->setActive(marks.size() > attemptsInLine);
    line->findDeep("TimeContent")->get<Text>()->set(shortSeconds(answer.seconds));
    auto keyboard = line->findDeep("Tab_Keyboard"), carry = line->findDeep("Tab_Carry");
    // Below 1 it is not known how the answer was given, and the sign is hidden; a negative
    // fillsCarries hides the other one likewise.
    keyboard->setActive(answer.answeredBy >= 1);
    keyboard->get<Image>()->setSprite(Sprite::named(answer.answeredBy == Answer::Typed ? "keypad" : "choices"));
    carry->setActive(answer.fillsCarries >= 0);
    carry->get<Image>()->setSprite(Sprite::named(answer.fillsCarries == 1 ? "carries" : "edit"));
}

Sequence AllAnswersScreen::onAnswer(Object* line) {
    if (!press(line)) co_return;
    co_await pressed();
    // Asked only after the wait, as the list may have been filled anew meanwhile; a negative
    // number stands for no answer.
    int number = list->numberOf(*line);
    if (number < 0) co_return;
    Screens::open("AnswerDetails")->get<AnswerDetailsScreen>()->fillPage(*answers[number]);
}

Sequence AllAnswersScreen::onFilter(Object* button, std::string of) {
    if (!press(button)) co_return;
    co_await pressed();
    // Status is the default, and the other three names replace both the field and the choices.
    // Topics and games are counted from begin() on, so their shares follow the chosen time but not
    // the chosen status.
    std::vector<ReportFilterPopup::Choice> choices = statuses;
    choosing = &wanted.status;
    if (of == "topic")
        choosing = &wanted.topic, choices = topicsToChoose(begin());
    else if (of == "way")
        choosing = &wanted.way, choices = buttonsToChoose(wanted.topic, begin());
    else if (of == "time")
        choosing = &wanted.time, choices = durations;
    Screens::open("ReportFilter")
        ->get<ReportFilterPopup>()
        ->offer(choices, *choosing, {this, &AllAnswersScreen::choose});
}

// Needs onFilter to have set choosing, which is null until the first press on a filter.
void AllAnswersScreen::choose(std::string value) {
    *choosing = value;
    // A game belongs to its topic: kept after a change of topic, it would let none of the new
    // topic's answers through.
    if (choosing == &wanted.topic) wanted.way = "txt_All";
    filter();
}

void ReportFilterPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("item", item);
    f("onItemClick", &ReportFilterPopup::onItemClick);
}

// Each choice becomes a copy of item, placed beside it, with its value as the button's click text.
// Meant for one call per opened popup, since a second would add its copies to the first ones.
void ReportFilterPopup::offer(const std::vector<Choice>& choices, const std::string& current,
                              Callback<std::string> tell) {
    now = current;
    chosen = tell;
    for (const Choice& choice : choices) {
        Object* each = item->copy(choice.value);
        each->get<Button>()->click.text = choice.value;
        each->find("Text")->get<Text>()->set(Languages::text(choice.label) + choice.more);
        each->find("Chosen")->setActive(choice.value == current);
        each->setParent(item->parent());
    }
    // The model is hidden last, so the copies are taken while it is still active.
    item->setActive(false);
}

// The value is a parameter by value, so the coroutine holds its own copy across the wait.
Sequence ReportFilterPopup::onItemClick(Object* button, std::string value) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::close(object);
    if (value != now) chosen(value);
}
