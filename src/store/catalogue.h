// What each school grade offers, and what exams can ask: read-only, the same for every child.
#pragma once
#include <string>
#include <vector>

struct GradeButton {
    std::string BtnName;
    int Box_Prefab = 0, isEditIconShow = 0, Box_ColorIndex = 0, isShowBottomText = 0;
    int carrying = 0;     // 0 without, 2 as the child has set it, -1 the next value decides
    std::string offered;  // the choices that the grade leaves: "12"
    int Pos = 0;
};
struct GradeTopic {
    std::string ModeName;
    std::vector<GradeButton> answers;
};
struct Grade {
    std::string GradeName;
    std::vector<GradeTopic> topics;
};
const Grade* getGradeByName(int grade);  // none: there is no such grade

struct ExamTopic {
    std::string ModeName;
    std::vector<GradeButton> answers;  // only those that are on
};
const std::vector<ExamTopic>& examTopics();
const GradeButton* examButton(const std::string& topic, const std::string& button);
