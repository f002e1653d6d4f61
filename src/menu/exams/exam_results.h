// What became of exams: the last one when it is over, all that the child has taken, and the answers of one.
#pragma once
#include "platform/control/long_list.h"
#include "shell/screens.h"
#include "store/exam.h"

class ExamOverScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    Sequence OnResultButtonClick(Object* pressed);

private:
    Ref<Object> handButton, openRow;
    Ref<class Text> CenterTxt, correctTitle, correctScore, WrongScore, openScore;
    Ref<class Image> nib;
};

class TakenExamsScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { setData(); }
    Sequence onRepeatButtonClick(Object* pressed);
    Sequence onDetailButtonClick(Object* pressed);

private:
    void setData();
    void SetResultRow(Object* row, int number);
    Ref<LongList> list;
    Ref<Object> NoData;
    std::vector<TakenExam> exams;  // newest first
};

class TakenExamScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void setData(const TakenExam& exam);

private:
    void SetResultRow(Object* row, int number);
    Ref<LongList> list;
    Ref<Object> NoData;
    std::vector<ExamAnswer> answers;
};
