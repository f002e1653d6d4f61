// An exam is put together in steps, each a screen over the one before: a topic and its ways to play, or a grade; then
// how long it is and how it is answered.
#pragma once
#include "shell/screens.h"
#include "store/exam.h"

void openExams(bool byGrade);
bool beginExam(const ExamSettings& settings);  // false: there is nothing that it could ask

class ExamTopicScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    void showTab(bool grades);

    void onTab(Object* pressed);
    void onGrade(Object* pressed, int number);
    Sequence onTopic(Object* pressed, std::string topic);
    Sequence onNext(Object* pressed);

private:
    void showGrade();
    Ref<Object> tabs, topicTile, gradeTile, next;
    int grade = 1;
    bool byGrade = false;
};

class ExamWaysScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void showWays(const std::string& topic);

    void onWay(Object* pressed, std::string way);
    void onSelectAll(Object* pressed);
    Sequence onNext(Object* pressed);

private:
    void showSelected();
    Ref<Object> tile;
    Ref<class Control> next, all;
    Ref<class Text> heading;
    ExamSettings settings;
    std::vector<std::string> offered;
};

class ExamOptionsScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override { showMinutes(); }
    ExamSettings settings;

    void onQuestionNo(Object* choice, int count);
    void onTimer(bool on);
    void onChoices(bool on);
    void onMinutes(std::string minutes);
    Sequence onNext(Object* pressed);

private:
    void showMinutes();
    void hideWarning();
    Ref<class TextField> minutesField;
    Ref<Object> warning;
};
