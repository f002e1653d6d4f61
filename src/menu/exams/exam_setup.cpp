#include "menu/exams/exam_setup.h"

#include "menu/main_screen.h"
#include "platform/control/button.h"
#include "platform/control/field.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/exam_run.h"
#include "shell/audio.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "shell/topics.h"
#include "store/catalogue.h"
#include "store/children.h"

namespace {
Registered<ExamOperatorSelection> start;
Registered<ExamSubmodeSelection> ways;
Registered<ExamDifficultiesSelection> options;

constexpr Colour chosenTab{0x7C, 0xCB, 0xFA}, otherTab{0xD5, 0xE7, 0xF7};
constexpr int leastMinutes = 5;

bool canAsk(const std::string& topic, const std::string& text) {
    const ModeButton* button = modeButton(topic, text);
    return button && examButton(topic, text) && GameUIController::exists(*button);
}

bool hasExam(const Grade& grade) {
    for (const GradeTopic& topic : grade.lstOfRootMode_Grade)
        for (const GradeButton& button : topic.lstOfSubMode)
            if (canAsk(topic.ModeName, button.BtnName)) return true;
    return false;
}

// A copy of the tile; the caption is left to say.
Ref<Text> addTile(Object& tile, const std::string& name, const Topic& colours, const std::string& picture) {
    Object* each = tile.copy(name);
    each->get<Image>()->setColour(colours.face);
    showPicture(each->find("Disc"), picture, colours.deep);
    each->setParent(tile.parent());
    return each->find("Caption")->get<Text>();
}

void openOptions(const ExamSettings& settings) {
    StackManager::SpawnUIScreen("ExamDifficultiesSelection")->get<ExamDifficultiesSelection>()->settings = settings;
}

bool tap() {
    if (!InputController::canInput()) return false;
    AudioManager::PlayButtonClickSound();
    return true;
}
}  // namespace

void openExams(bool byGrade) {
    StackManager::SpawnUIScreen("ExamOperatorSelection")->get<ExamOperatorSelection>()->SetSelectionStatus(byGrade);
}

bool beginExam(const ExamSettings& settings) {
    if (!ExamModeHelper::StartExam(settings)) return false;
    for (const char* screen :
         {"ExamDifficultiesSelection", "ExamSubmodeSelection", "CompletedExamListScreen", "ExamOperatorSelection"})
        if (StackManager::GetPeekScreenName() == screen) StackManager::close(StackManager::PeekScreen());
    askNextExamQuestion();
    return true;
}

// --- a topic or a grade ---

void ExamOperatorSelection::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tabs", tabs);
    f("topicTile", topicTile);
    f("gradeTile", gradeTile);
    f("next", next);
    f("onTab", &ExamOperatorSelection::onTab);
    f("onGradeButtonClick", &ExamOperatorSelection::onGradeButtonClick);
    f("onOperatorButtonClick", &ExamOperatorSelection::onOperatorButtonClick);
    f("onNextButtonClick", &ExamOperatorSelection::onNextButtonClick);
}

void ExamOperatorSelection::started() {
    for (const ExamTopic& topic : examTopics()) {
        const Topic& colours = topicNamed(topic.ModeName);
        addTile(*topicTile, topic.ModeName, colours, colours.picture)->setId(colours.text);
    }
    for (int i = 0; const Grade* grade = getGradeByName(i); ++i)
        if (hasExam(*grade))
            addTile(*gradeTile, "Grade_" + std::to_string(i), topics()[static_cast<size_t>(i)],
                    i == 0 ? "face" : std::to_string(i))
                ->set(gradeName(i));
    topicTile->setActive(false);
    gradeTile->setActive(false);
    int grade = MultiUserController::GetCurrentChildValueInt("CurrentSelectedGrade");
    currentSelectedGrade = gradeTile->parent()->find("Grade_" + std::to_string(grade)) ? grade : 1;
    showGrade();
    SetSelectionStatus(byGrade);
}

void ExamOperatorSelection::SetSelectionStatus(bool isGrades) {
    byGrade = isGrades;
    for (Object* tab : tabs->children())
        tab->get<Image>()->setColour((tab->name == "btnGrade") == isGrades ? chosenTab : otherTab);
    topicTile->parent()->setActive(!isGrades);
    gradeTile->parent()->setActive(isGrades);
    next->setActive(isGrades);
}

void ExamOperatorSelection::onTab(Object* tab) {
    if (tap()) SetSelectionStatus(tab->name == "btnGrade");
}

void ExamOperatorSelection::showGrade() {
    for (Object* each : gradeTile->parent()->children())
        each->find("Icon_Select")->setActive(each->name == "Grade_" + std::to_string(currentSelectedGrade));
}

void ExamOperatorSelection::onGradeButtonClick(Object* button) {
    if (!tick(button)) return;
    currentSelectedGrade = readInt(button->name.substr(6));
    showGrade();
}

Sequence ExamOperatorSelection::onOperatorButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    StackManager::SpawnUIScreen("ExamSubmodeSelection")->get<ExamSubmodeSelection>()->buttonSet(button->name);
}

Sequence ExamOperatorSelection::onNextButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    ExamSettings settings;
    settings.selectedGrade = currentSelectedGrade;
    openOptions(settings);
}

// --- the ways to play of a topic ---

void ExamSubmodeSelection::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tile", tile);
    f("btnNext", btnNext);
    f("btnSelectAll", btnSelectAll);
    f("heading", txtOperatorName);
    f("onModeButtonClick", &ExamSubmodeSelection::onModeButtonClick);
    f("onSelectAllButtonClick", &ExamSubmodeSelection::onSelectAllButtonClick);
    f("onNextButtonClick", &ExamSubmodeSelection::onNextButtonClick);
}

void ExamSubmodeSelection::buttonSet(const std::string& name) {
    const Topic& topic = topicNamed(name);
    txtOperatorName->setId(topic.text);
    settings.ExamSelectedOperator = name;
    for (const ExamTopic& exam : examTopics())
        for (const GradeButton& entry : exam.lstOfSubMode) {
            if (exam.ModeName != name || !canAsk(name, entry.BtnName)) continue;
            const ModeButton& button = *modeButton(name, entry.BtnName);
            addTile(*tile, entry.BtnName, topic, button.picture)->setId(captionOf(button));
            offered.push_back(entry.BtnName);
        }
    tile->setActive(false);
    SetSelectedStatus();
}

void ExamSubmodeSelection::SetSelectedStatus() {
    const auto& chosenOnes = settings.lstExamSelectedModes;
    for (const std::string& name : offered)
        tile->parent()
            ->find(name)
            ->find("Icon_Select")
            ->setActive(std::find(chosenOnes.begin(), chosenOnes.end(), name) != chosenOnes.end());
    btnNext->setUsable(!chosenOnes.empty());
    btnSelectAll->object->find("ON")->setActive(chosenOnes.size() == offered.size());
}

void ExamSubmodeSelection::onModeButtonClick(Object* button) {
    if (!tick(button)) return;
    if (std::erase(settings.lstExamSelectedModes, button->name) == 0)
        settings.lstExamSelectedModes.push_back(button->name);
    SetSelectedStatus();
}

void ExamSubmodeSelection::onSelectAllButtonClick(Object* button) {
    if (!tick(button)) return;
    bool hadAll = settings.lstExamSelectedModes.size() == offered.size();
    settings.lstExamSelectedModes = hadAll ? std::vector<std::string>() : offered;
    SetSelectedStatus();
}

Sequence ExamSubmodeSelection::onNextButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    openOptions(settings);
}

// --- how long, and how it is answered ---

void ExamDifficultiesSelection::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("InputFieldTime", InputFieldTime);
    f("txtWarning", txtWarning);
    f("onQuestionNo", &ExamDifficultiesSelection::onQuestionNo);
    f("onTimer", &ExamDifficultiesSelection::onTimer);
    f("onAnswerType", &ExamDifficultiesSelection::onAnswerType);
    f("OnInputTimerEndEditing", &ExamDifficultiesSelection::OnInputTimerEndEditing);
    f("onNextButtonClick", &ExamDifficultiesSelection::onNextButtonClick);
}

// A minute for each question, until another time is typed.
void ExamDifficultiesSelection::setSelectionStatus() {
    if (!settings.isWithTimer)
        settings.ExamTime = 0;
    else if (settings.ExamTime == 0)
        settings.ExamTime = settings.TotalNumOfQuestion;
    InputFieldTime->setUsable(settings.isWithTimer);
    InputFieldTime->set(std::to_string(settings.ExamTime));
    if (settings.ExamTime >= leastMinutes || !settings.isWithTimer) DisableWarning();
}

void ExamDifficultiesSelection::DisableWarning() {
    cancel(&ExamDifficultiesSelection::DisableWarning);
    txtWarning->setActive(false);
}

void ExamDifficultiesSelection::onQuestionNo(Object* button, bool on) {
    if (!on) return;
    AudioManager::PlayButtonClickSound();
    settings.TotalNumOfQuestion = settings.ExamTime = readInt(button->name);
    setSelectionStatus();
}

void ExamDifficultiesSelection::onTimer(Object* button, bool on) {
    if (!on) return;
    AudioManager::PlayButtonClickSound();
    settings.isWithTimer = button->name == "btnWithTimer";
    setSelectionStatus();
}

void ExamDifficultiesSelection::onAnswerType(Object* button, bool on) {
    if (!on) return;
    AudioManager::PlayButtonClickSound();
    settings.is4OptionOn = button->name == "btnChoices";
}

void ExamDifficultiesSelection::OnInputTimerEndEditing(std::string minutes) {
    auto typed = wholeNumber(minutes);
    if (typed) settings.ExamTime = std::max(*typed, leastMinutes);
    setSelectionStatus();
    if (!typed || *typed >= leastMinutes) return;
    txtWarning->setActive(true);
    after(5, &ExamDifficultiesSelection::DisableWarning);
}

Sequence ExamDifficultiesSelection::onNextButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    beginExam(settings);
}
