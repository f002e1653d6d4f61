#include "menu/reports/advanced_report.h"

#include "locale/locale.h"
#include "menu/reports/answer_details.h"
#include "menu/reports/answer_picture.h"
#include "menu/reports/report_card.h"
#include "platform/show/text.h"
#include "questions/stored_answer.h"
#include "shell/gate.h"
#include "shell/mode_button.h"
#include "shell/topics.h"
#include "store/children.h"

namespace {
Registered<AdvanceReportCardScreen> screen;
Registered<ReportFilterPopup> popup;
constexpr float lineHeight = 136, figureHeight = 216;
constexpr size_t attemptsInLine = 3;

std::string buttonOf(const SubMode& answer) {
    const ModeButton* button = modeButton(answer.ModeName, answer.SubModeName);
    return button ? button->text : answer.SubModeName;
}

std::string labelOfTopic(const std::string& topic) { return topic == "All" ? "txt_AllTopics" : topicNamed(topic).text; }
std::string labelOfButton(const std::string& topic, const std::string& text) {
    const ModeButton* button = modeButton(topic, text);
    return button ? captionOf(*button) : "txt_AllGames";
}

// Only what the child has played is on offer: nothing else has answers.
std::vector<ReportFilterPopup::Choice> topicsToChoose() {
    std::vector<ReportFilterPopup::Choice> choices{{"All", "txt_AllTopics"}};
    for (const Topic& topic : topics())
        for (const RootMode& played : ReportCardDataManager::report())
            if (played.ModeName == topic.name && !played.lstOfSubMode.empty())
                choices.push_back({topic.name, topic.text});
    return choices;
}

std::vector<ReportFilterPopup::Choice> buttonsToChoose(const std::string& topic) {
    std::set<std::string> played;
    for (const RootMode& group : ReportCardDataManager::report())
        if (group.ModeName == topic)
            for (const SubMode& answer : group.lstOfSubMode) played.insert(buttonOf(answer));
    std::vector<ReportFilterPopup::Choice> choices{{"txt_All", "txt_AllGames"}};
    for (const ModeButton& button : modeButtons())
        if (button.topic == topic && played.contains(button.text)) choices.push_back({button.text, captionOf(button)});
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

void AdvanceReportCardScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("filters", filters);
    f("child", child);
    f("NoData", NoData);
    f("list", list);
    f("onDDBtnClick", &AdvanceReportCardScreen::onDDBtnClick);
    f("OnListResultItemClick", &AdvanceReportCardScreen::OnListResultItemClick);
}

void AdvanceReportCardScreen::woken() {
    MultiUserController::onCurrentChildChange.subscribe(this, &AdvanceReportCardScreen::FilterData);
    LocaleManager::OnLocaleChangedEvent.subscribe(this, &AdvanceReportCardScreen::localeChanged);
}

void AdvanceReportCardScreen::FilterData() {
    showReportChild(child);
    std::int64_t begin = selectedDuration == "Today"       ? midnight(0)
                         : selectedDuration == "ThisWeek"  ? midnight(7)
                         : selectedDuration == "ThisMonth" ? midnight(30)
                                                           : 0;
    answers = answersThat([&](const SubMode& answer) {
        return (selectedMode == "All" || answer.ModeName == selectedMode) &&
               (selectedSubMode == "txt_All" || buttonOf(answer) == selectedSubMode) &&
               (SelectedAnswerStatus == "All" || answer.AnswerStatus == (SelectedAnswerStatus == "Right")) &&
               answer.CompletedTimeStamp >= begin;
    });
    auto right = std::count_if(answers.begin(), answers.end(), [](auto answer) { return answer->AnswerStatus == 1; });
    std::string share =
        answers.empty() ? "" : " (" + std::to_string(static_cast<size_t>(right) * 100 / answers.size()) + "%)";
    auto label = [&](const char* button, const std::string& id, const std::string& more = "") {
        filters->find(button)->find("Txt")->get<Text>()->set(LocaleManager::GetTextFromID(id) + more);
    };
    label("BtnSelectMode", labelOfTopic(selectedMode), share);
    label("BtnSelectSubMode", labelOfButton(selectedMode, selectedSubMode), share);
    label("BtnSelectDuration", labelIn(durations, selectedDuration));
    label("BtnSelectStatus", labelIn(statuses, SelectedAnswerStatus));
    NoData->setActive(answers.empty());
    std::vector<float> heights;
    for (const SubMode* answer : answers)
        heights.push_back(AnswerPicture::isFigure(*answer) ? figureHeight : lineHeight);
    list->show(std::move(heights), {this, &AdvanceReportCardScreen::fillLine});
}

void AdvanceReportCardScreen::fillLine(Object* line, int number) {
    const SubMode& answer = *answers[static_cast<size_t>(number)];
    line->getBelow<AnswerPicture>(true)->show(answer);
    std::string marks = attempts(answer);
    showAttempts(*line->findDeep("ResultContent"), marks.substr(0, attemptsInLine));
    line->findDeep("imgDots")->setActive(marks.size() > attemptsInLine);
    line->findDeep("TimeContent")->get<Text>()->set(shortSeconds(answer.TimeToSolveQuestion));
    auto keyboard = line->findDeep("Tab_Keyboard"), carry = line->findDeep("Tab_Carry");
    keyboard->setActive(answer.Keyboard_Choices >= 1);
    keyboard->get<Image>()->setSprite(Sprite::named(answer.Keyboard_Choices == 1 ? "keypad" : "choices"));
    carry->setActive(answer.isAutoCarry >= 0);
    carry->get<Image>()->setSprite(Sprite::named(answer.isAutoCarry == 1 ? "carries" : "edit"));
}

Sequence AdvanceReportCardScreen::OnListResultItemClick(Object* line) {
    if (!press(line)) co_return;
    co_await pressed();
    int number = list->numberOf(*line);
    if (number < 0) co_return;
    StackManager::SpawnUIScreen("Report_SumDetails")
        ->get<ReportSumDetails>()
        ->FillData(*answers[static_cast<size_t>(number)]);
}

Sequence AdvanceReportCardScreen::onDDBtnClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    struct Filter {
        const char* button;
        std::string* value;
        std::vector<ReportFilterPopup::Choice> choices;
    };
    for (const Filter& filter : {Filter{"BtnSelectMode", &selectedMode, topicsToChoose()},
                                 {"BtnSelectSubMode", &selectedSubMode, buttonsToChoose(selectedMode)},
                                 {"BtnSelectDuration", &selectedDuration, durations},
                                 {"BtnSelectStatus", &SelectedAnswerStatus, statuses}}) {
        if (button->name != filter.button) continue;
        choosing = filter.value;
        StackManager::SpawnUIScreen("Report_ModeSelectPopup")
            ->get<ReportFilterPopup>()
            ->fillData(filter.choices, *choosing, {this, &AdvanceReportCardScreen::choose});
    }
}

void AdvanceReportCardScreen::choose(std::string value) {
    *choosing = value;
    if (choosing == &selectedMode) selectedSubMode = "txt_All";
    FilterData();
}

void ReportFilterPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("item", item);
    f("onItemClick", &ReportFilterPopup::onItemClick);
}

void ReportFilterPopup::fillData(const std::vector<Choice>& choices, const std::string& current,
                                 Callback<std::string> tell) {
    currentSelectedItem = current;
    chosen = tell;
    for (const Choice& choice : choices) {
        Object* each = item->copy(choice.value);
        each->find("Text")->get<Text>()->setId(choice.label);
        each->find("Icon_Select")->setActive(choice.value == current);
        each->setParent(item->parent());
    }
    item->setActive(false);
    auto grid = item->parent(), frame = object->find("Frame");
    float room = grid->parent()->size().y, wanted = grid->preferredHeight(grid->size().x);
    if (wanted < room) frame->setSizeDelta(frame->sizeDelta() - Vec{0, room - wanted});
}

Sequence ReportFilterPopup::onItemClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    std::string value = button->name;
    StackManager::close(object);
    if (value != currentSelectedItem) chosen(value);
}
