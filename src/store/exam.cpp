#include "store/exam.h"

#include "platform/data/characters.h"
#include "platform/data/clock.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "store/catalogue.h"
#include "store/child_files.h"
#include "store/children.h"

Event<> ExamModeHelper::onTimeUp;

namespace {
constexpr int mostQuestions = 50;

struct Session {
    ExamSettings settings;
    std::vector<ExamEquationDetail> plan;
    int question = -1, seconds = 0;
    bool running = false, timeUp = false;
    std::int64_t id = 0;
};
Session session;
std::vector<ExamReportDetail> taken;

// Some ways to play come in several sizes. A question has one of them, which a grade may limit.
constexpr std::pair<std::string_view, const char*> sizes[] = {
    {"txt_3NumberAddition", "123456"}, {"txt_4DigitMul", "123"}, {"txt_4DigitDiv", "12"}, {"txt_EasyMath", "23456"}};

void chooseSizes(std::vector<ExamEquationDetail>& plan) {
    for (ExamEquationDetail& question : plan)
        for (const auto& [button, all] : sizes)
            if (question.SubModeName == button) {
                std::string offered = question.SelectedDigitStr == "-1" ? all : chosen(question.SelectedDigitStr, all);
                question.SelectedDigitStr = std::string(1, chance().pick(offered));
            }
}

// Each chosen way to play comes once before one comes again.
std::vector<ExamEquationDetail> planOfTopic(const ExamSettings& s) {
    std::vector<ExamEquationDetail> plan;
    auto modes = s.lstExamSelectedModes;
    while (!modes.empty() && static_cast<int>(plan.size()) < s.TotalNumOfQuestion) {
        chance().shuffle(modes);
        for (const auto& mode : modes)
            if (static_cast<int>(plan.size()) < s.TotalNumOfQuestion)
                plan.push_back({s.ExamSelectedOperator, mode, "-1", 2});
    }
    return plan;
}

std::vector<ExamEquationDetail> planOfGrade(const ExamSettings& s) {
    std::vector<ExamEquationDetail> offered, plan;
    if (const Grade* grade = getGradeByName(s.selectedGrade))
        for (const GradeTopic& topic : grade->lstOfRootMode_Grade)
            for (const GradeButton& button : topic.lstOfSubMode)
                if (examButton(topic.ModeName, button.BtnName))
                    offered.push_back(
                        {topic.ModeName, button.BtnName, button.MultiSelectValue, button.CarryBorrowReminderValue});
    while (!offered.empty() && static_cast<int>(plan.size()) < s.TotalNumOfQuestion)
        plan.insert(plan.end(), offered.begin(), offered.end());
    chance().shuffle(plan);
    if (static_cast<int>(plan.size()) > s.TotalNumOfQuestion) plan.resize(static_cast<size_t>(s.TotalNumOfQuestion));
    return plan;
}

void save() {
    pugi::xml_document document;
    auto root = document.append_child("ExamReportDataInfo");
    for (const ExamReportDetail& exam : taken) {
        auto node = root.append_child("ExamReportDetail");
        node.append_attribute("TakenTimeStamp") = static_cast<long long>(exam.TakenTimeStamp);
        node.append_attribute("subModes") = exam.SubModes.c_str();
        node.append_attribute("mode") = exam.ModeName.c_str();
        node.append_attribute("t_dur") = exam.TotalDuration;
        node.append_attribute("c_dur") = exam.CompleteDuration;
        node.append_attribute("isWithTimer") = exam.isWithTimer;
        node.append_attribute("choices") = exam.choices;
        node.append_attribute("total_que") = exam.TotalNumOfQuestion;
        for (const ExamReportEquation& answer : exam.lstOfExamEquation) {
            auto line = node.append_child("ExamEquation");
            line.append_attribute("mode") = answer.ModeName.c_str();
            line.append_attribute("sub_mode") = answer.SubModeName.c_str();
            line.append_attribute("equ") = answer.Equation.c_str();
            line.append_attribute("duration") = answer.TimeToSolveQuestion;
            line.append_attribute("status") = answer.AnswerStatus;
            line.append_attribute("given_answer") = answer.GivenAnswer.c_str();
        }
    }
    XMLParser::SaveXML(document, ChildFile::of(MultiUserController::CurrentActiveChildName(), ChildFile::Exams));
}
}  // namespace

ExamSettings ExamSettings::of(const ExamReportDetail& exam) {
    ExamSettings s;
    s.TotalNumOfQuestion = std::min(exam.TotalNumOfQuestion, mostQuestions);
    s.ExamTime = exam.TotalDuration / 60;
    s.is4OptionOn = exam.choices == 1;
    s.isWithTimer = exam.isWithTimer == 1;
    if (auto grade = wholeNumber(exam.ModeName))
        s.selectedGrade = *grade;
    else
        s.ExamSelectedOperator = exam.ModeName;
    for (const auto& mode : split(exam.SubModes, ","))
        if (!mode.empty()) s.lstExamSelectedModes.push_back(mode);
    return s;
}

bool ExamModeHelper::StartExam(const ExamSettings& settings) {
    auto plan = settings.selectedGrade == -1 ? planOfTopic(settings) : planOfGrade(settings);
    if (plan.empty()) return false;
    chooseSizes(plan);
    session = {.settings = settings, .plan = std::move(plan), .running = true, .id = Clock::now()};
    for (const ExamReportDetail& other : taken) session.id = std::max(session.id, other.TakenTimeStamp + 1);
    ExamReportDetail& exam = taken.emplace_back();
    exam.TakenTimeStamp = session.id;
    exam.ModeName =
        settings.selectedGrade == -1 ? settings.ExamSelectedOperator : std::to_string(settings.selectedGrade);
    exam.SubModes = joined(settings.lstExamSelectedModes, ",");
    exam.TotalDuration = settings.isWithTimer ? settings.ExamTime * 60 : 0;
    exam.isWithTimer = settings.isWithTimer;
    exam.choices = settings.is4OptionOn;
    exam.TotalNumOfQuestion = settings.TotalNumOfQuestion;
    return true;
}

bool ExamModeHelper::isExamRunning() { return session.running; }
const ExamSettings& ExamModeHelper::settings() { return session.settings; }
const std::vector<ExamEquationDetail>& ExamModeHelper::lstExamEquationDetail() { return session.plan; }

const ExamEquationDetail* ExamModeHelper::nextQuestion() {
    if (!session.running || session.timeUp) return nullptr;
    ++session.question;
    return curExamEquation();
}

const ExamEquationDetail* ExamModeHelper::curExamEquation() {
    bool inside = session.question >= 0 && session.question < static_cast<int>(session.plan.size());
    return session.running && inside ? &session.plan[static_cast<size_t>(session.question)] : nullptr;
}

int ExamModeHelper::questionIndex() { return session.question; }

void ExamModeHelper::OnWriteExamReportData(const SumwiseData& answer) {
    if (!curExamEquation() || curExamEquation()->AnsStatus >= 0) return;  // answered just before the time was up
    session.plan[static_cast<size_t>(session.question)].AnsStatus = answer.AnswerStatus;
    for (ExamReportDetail& exam : taken) {
        if (exam.TakenTimeStamp != session.id) continue;
        exam.CompleteDuration = session.seconds;
        exam.lstOfExamEquation.push_back({answer.ModeName, answer.SubModeName, answer.Equation,
                                          answer.CurrentWrongAnswer, answer.TimeToSolveQuestion, answer.AnswerStatus});
        return save();
    }
}

void ExamModeHelper::end() { session.running = false; }

void ExamModeHelper::secondPassed(bool isPlaying) {
    if (!curExamEquation() || session.timeUp || !isPlaying) return;
    ++session.seconds;
    if (!session.settings.isWithTimer || remainingTime() > 0) return;
    session.timeUp = true;
    onTimeUp.raise();
}

int ExamModeHelper::remainingTime() { return session.settings.ExamTime * 60 - session.seconds; }

std::string ExamModeHelper::formatedTime() {
    int left = std::max(0, remainingTime());
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d", left / 60, left % 60);
    return text;
}

const std::vector<ExamReportDetail>& ExamModeHelper::reports() { return taken; }

void ExamModeHelper::ParseDataFiles() {
    taken.clear();
    auto document = XMLParser::ParseXML(ChildFile::of(MultiUserController::CurrentActiveChildName(), ChildFile::Exams),
                                        "ExamReportDataInfo");
    if (!document) return;
    for (auto node : document->document_element().children("ExamReportDetail")) {
        ExamReportDetail& exam = taken.emplace_back();
        exam.TakenTimeStamp = XMLParser::number(node.attribute("TakenTimeStamp"), XMLParser::latestTime);
        exam.SubModes = node.attribute("subModes").value();
        exam.ModeName = node.attribute("mode").value();
        exam.TotalDuration = node.attribute("t_dur").as_int();
        exam.CompleteDuration = node.attribute("c_dur").as_int();
        exam.isWithTimer = node.attribute("isWithTimer").as_int();
        exam.choices = node.attribute("choices").as_int();
        exam.TotalNumOfQuestion = node.attribute("total_que").as_int();
        for (auto line : node.children("ExamEquation"))
            exam.lstOfExamEquation.push_back({line.attribute("mode").value(), line.attribute("sub_mode").value(),
                                              line.attribute("equ").value(), line.attribute("given_answer").value(),
                                              line.attribute("duration").as_int(), line.attribute("status").as_int()});
    }
}
