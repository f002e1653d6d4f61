// What became of exams: the last one when it is over, all that the child has taken, and the answers of one.
#pragma once
#include "platform/control/long_list.h"
#include "shell/screens.h"
#include "store/exam.h"

class ExamOverScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    Sequence onResult(Object* pressed);

private:
    Ref<Object> hand, openRow;
    Ref<class Text> middle, rightTitle, rightScore, wrongScore, openScore;
    Ref<class Image> nib;
};

class TakenExamsScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { setData(); }
    Sequence onRepeat(Object* pressed);
    Sequence onDetails(Object* pressed);

private:
    void setData();
    void fillRow(Object* row, int number);
    Ref<LongList> list;
    Ref<Object> nothing;
    std::vector<TakenExam> exams;  // newest first
};

class TakenExamScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void setData(const TakenExam& exam);

private:
    void fillRow(Object* row, int number);
    Ref<LongList> list;
    Ref<Object> nothing;
    std::vector<Answer> answers;
};
