/*
 * Reads the grades and the exam topics from two XML assets and answers look-ups in them. Each list
 * is built at its first use and then kept unchanged, so the pointers handed out stay valid as long
 * as the game runs. Both share read(), which turns one XML element into a button.
 */
#include "store/catalogue.h"

#include "store/child_documents.h"

namespace {
GradeButton read(pugi::xml_node node) {
    // The values stand in the order of GradeButton's fields and must move with them. A missing
    // attribute gives an empty text or 0.
    return {node.attribute("BtnName").value(),           node.attribute("Box_Prefab").as_int(),
            node.attribute("isEditIconShow").as_int(),   node.attribute("Box_ColorIndex").as_int(),
            node.attribute("isShowBottomText").as_int(), node.attribute("CarryBorrowReminderValue").as_int(),
            node.attribute("MultiSelectValue").value(),  node.attribute("Pos").as_int()};
}

const std::vector<Grade>& grades() {
    static const std::vector<Grade> all = [] {
        std::vector<Grade> grades;
        pugi::xml_document document = ChildDocuments::asset("GradeDetails");
        for (auto gradeNode : document.document_element().children("Grade")) {
            // The reference holds while its topics are filled in, because the outer list grows
            // only with the next grade.
            Grade& grade = grades.emplace_back(Grade{gradeNode.attribute("GradeName").value(), {}});
            for (auto topicNode : gradeNode.children("RootMode_Grade")) {
                GradeTopic& topic = grade.topics.emplace_back(GradeTopic{topicNode.attribute("ModeName").value(), {}});
                for (auto node : topicNode.children("detail")) topic.answers.push_back(read(node));
            }
        }
        return grades;
    }();
    return all;
}
}  // namespace

const Grade* getGradeByName(int number) {
    for (const Grade& grade : grades())
        if (grade.GradeName == std::to_string(number)) return &grade;
    return nullptr;
}

const std::vector<ExamTopic>& examTopics() {
    static const std::vector<ExamTopic> all = [] {
        std::vector<ExamTopic> topics;
        pugi::xml_document document = ChildDocuments::asset("ExamOperatorDetails");
        for (auto topicNode : document.document_element().children("RootMode_Exam")) {
            // A topic without the attribute counts as off, and its buttons go with it.
            if (topicNode.attribute("IsOn").as_int() != 1) continue;
            ExamTopic& topic = topics.emplace_back(ExamTopic{topicNode.attribute("ModeName").value(), {}});
            for (auto node : topicNode.children("detailExam"))
                if (node.attribute("IsOn").as_int() == 1) topic.answers.push_back(read(node));
        }
        return topics;
    }();
    return all;
}

// Both names must match exactly, capitals included; null if nothing does.
const GradeButton* examButton(const std::string& topicName, const std::string& name) {
    for (const ExamTopic& topic : examTopics())
        if (topic.ModeName == topicName)
            for (const GradeButton& button : topic.answers)
                if (button.BtnName == name) return &button;
    return nullptr;
}
