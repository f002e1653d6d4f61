#include "store/report.h"

#include <algorithm>

#include "platform/data/clock.h"
#include "store/child_files.h"
#include "store/children.h"
#include "store/daily_challenge.h"

namespace {
constexpr std::ptrdiff_t mostRecords = 5000;

struct State {
    std::vector<RootMode> groups;
    AllTimeReportData totals;
    std::string lastQuestion, tutorialMarks;
    int lastStatus = -1;
};
State state;

// How the fields are called in the file.
struct Number {
    const char* name;
    int SumwiseData::*field;
};
constexpr Number numbers[] = {
    {"duration", &SumwiseData::TimeToSolveQuestion}, {"status", &SumwiseData::AnswerStatus},
    {"isAutoCarry", &SumwiseData::isAutoCarry},      {"retry", &SumwiseData::RetryCount},
    {"choices", &SumwiseData::Keyboard_Choices},     {"que_dir", &SumwiseData::QuestionDirection},
    {"ans_dir", &SumwiseData::AnswerDirection},      {"table_used", &SumwiseData::TimeTableUseCount},
    {"backSpace", &SumwiseData::BackspaceCount},
};
struct Word {
    const char* name;
    std::string SubMode::*field;
};
const Word words[] = {
    {"wrong_answer", &SubMode::CurrentWrongAnswer},
    {"sub_mode", &SubMode::SubModeName},
    {"mode", &SubMode::ModeName},
    {"equ", &SubMode::Equation},
    {"tut_data", &SubMode::TutorialData},
    {"chart", &SubMode::SelectedChart},
    {"level_count", &SubMode::LevelCount},
};
struct Total {
    const char* name;
    std::int64_t AllTimeReportData::*field;
};
constexpr Total totals[] = {
    {"TotalTimePlayed", &AllTimeReportData::TotalTimePlayed},
    {"ActualDaysTotal", &AllTimeReportData::ActualDaysTotal},
    {"TotalQuestions", &AllTimeReportData::TotalQuestions},
    {"CorrectQuestion", &AllTimeReportData::CorrectQuestion},
    {"WrongQuestions", &AllTimeReportData::WrongQuestions},
    {"SkipQuestions", &AllTimeReportData::SkipQuestions},
    {"TimeStamp_FirstEquation", &AllTimeReportData::TimeStamp_FirstEquation},
    {"TimeStamp_LastEquation", &AllTimeReportData::TimeStamp_LastEquation},
};

void writeAttribute(std::string& to, const char* name, std::string_view value) {
    to += ' ';
    to += name;
    to += "=\"";
    for (char c : value) {
        if (c == '&')
            to += "&amp;";
        else if (c == '<')
            to += "&lt;";
        else if (c == '"')
            to += "&quot;";
        else if (static_cast<unsigned char>(c) < ' ')
            to += "&#" + std::to_string(c) + ";";
        else
            to += c;
    }
    to += '"';
}

const std::string& lineOf(const SubMode& record) {
    if (!record.written.empty()) return record.written;
    std::string line = "    <SubMode";
    for (const Word& word : words)
        if (!(record.*word.field).empty()) writeAttribute(line, word.name, record.*word.field);
    writeAttribute(line, "timestamp", std::to_string(record.CompletedTimeStamp));
    for (const Number& number : numbers) writeAttribute(line, number.name, std::to_string(record.*number.field));
    return record.written = line + "/>\n";
}

// Written by hand, line by line: with 5,000 answers a document model would take far longer.
void saveReport() {
    static std::string text;  // keeps its memory: asking the system for new pages took longer than writing them
    text = "<ReportData>\n";
    for (const RootMode& group : state.groups) {
        text += "  <RootMode";
        writeAttribute(text, "ModeName", group.ModeName);
        text += ">\n";
        for (const SubMode& record : group.lstOfSubMode) text += lineOf(record);
        text += "  </RootMode>\n";
    }
    text += "</ReportData>\n";
    XMLParser::SaveText(text, ChildFile::of(MultiUserController::CurrentActiveChildName(), ChildFile::Report));
}

void saveTotals() {
    std::string text = "<AllTimeReportData";
    for (const Total& total : totals) writeAttribute(text, total.name, std::to_string(state.totals.*total.field));
    XMLParser::SaveText(text + "/>\n", ChildFile::of(MultiUserController::CurrentActiveChildName(), ChildFile::Totals));
}

void addMark(std::string& marks, std::string_view mark) {
    if (!marks.empty()) marks += ',';
    marks += mark;
}

RootMode& groupOf(const std::string& topic) {
    for (RootMode& group : state.groups)
        if (group.ModeName == topic) return group;
    return state.groups.emplace_back(RootMode{topic, {}});
}

// The first try at the question that `record` answers again.
SubMode* firstTry(RootMode& group, const SubMode& record) {
    SubMode* newest = nullptr;
    for (SubMode& other : group.lstOfSubMode)
        if (other.Equation == record.Equation && other.SubModeName == record.SubModeName &&
            (!newest || other.CompletedTimeStamp > newest->CompletedTimeStamp))
            newest = &other;
    return newest;
}

void dropOldest() {
    using Age = std::pair<std::int64_t, size_t>;  // of two from the same second the first in the report goes
    std::vector<Age> ages;
    for (const RootMode& group : state.groups)
        for (const SubMode& record : group.lstOfSubMode) ages.emplace_back(record.CompletedTimeStamp, ages.size());
    if (ages.size() <= mostRecords) return;
    auto oldestKept = ages.end() - mostRecords;
    std::nth_element(ages.begin(), oldestKept, ages.end());
    size_t place = 0;
    for (RootMode& group : state.groups)
        std::erase_if(group.lstOfSubMode,
                      [&](const SubMode& record) { return Age(record.CompletedTimeStamp, place++) < *oldestKept; });
}

std::int64_t* countOf(int status) {
    AllTimeReportData& t = state.totals;
    return status == 2   ? &t.SkipQuestions
           : status == 1 ? &t.CorrectQuestion
           : status == 0 ? &t.WrongQuestions
                         : nullptr;
}

bool isLaterDay(std::int64_t time, std::int64_t than) {
    std::tm a = Clock::local(time), b = Clock::local(than);
    return std::pair(a.tm_year, a.tm_yday) > std::pair(b.tm_year, b.tm_yday);
}

void count(const SubMode& record, int seconds, bool again) {
    AllTimeReportData& t = state.totals;
    if (again) {
        --t.TotalQuestions;
        if (auto* before = countOf(state.lastStatus)) --*before;
    }
    t.TotalTimePlayed += seconds;
    ++t.TotalQuestions;
    if (auto* now = countOf(record.AnswerStatus)) ++*now;
    if (t.TimeStamp_FirstEquation == 0) t.TimeStamp_FirstEquation = record.CompletedTimeStamp;
    if (isLaterDay(record.CompletedTimeStamp, t.TimeStamp_LastEquation)) ++t.ActualDaysTotal;
    t.TimeStamp_LastEquation = record.CompletedTimeStamp;
}
}  // namespace

void ReportCardDataManager::OnWriteReportData(const SumwiseData& answer) {
    SubMode record;
    static_cast<SumwiseData&>(record) = answer;
    record.CompletedTimeStamp = Clock::now();
    if (answer.AnswerStatus == 1 && answer.RetryCount <= 1)
        DailyChallengeController::updateChallengeCountSubMode(answer.SubModeName, answer.ModeName);
    if (answer.AnswerStatus >= 0 && answer.AnswerStatus <= 2)
        addMark(record.TutorialData, std::string_view("WCS").substr(static_cast<size_t>(answer.AnswerStatus), 1));

    RootMode& group = groupOf(answer.ModeName);
    std::string question = answer.ModeName + '\n' + answer.SubModeName + '\n' + answer.Equation;
    SubMode* before = state.lastQuestion == question ? firstTry(group, record) : nullptr;
    bool again = before;
    if (before) {
        record.TimeToSolveQuestion += before->TimeToSolveQuestion;
        record.RetryCount += before->RetryCount;
        record.TutorialData = before->TutorialData + "," + record.TutorialData;
        bool staysWrong =
            record.ModeName == "Fraction" && record.SubModeName == "txt_FindMissingNumber" && before->AnswerStatus == 0;
        if (staysWrong && record.AnswerStatus == 1) record.AnswerStatus = 0;
        group.lstOfSubMode.erase(group.lstOfSubMode.begin() + (before - group.lstOfSubMode.data()));
    }
    group.lstOfSubMode.push_back(record);
    dropOldest();
    count(record, answer.TimeToSolveQuestion, again);
    state.lastQuestion = question;
    state.lastStatus = record.AnswerStatus;
    saveReport();  // a full disk doesn't stop the round: the next answer writes all of it again
    saveTotals();
}

const std::vector<RootMode>& ReportCardDataManager::report() { return state.groups; }
const AllTimeReportData& ReportCardDataManager::totals() { return state.totals; }

void ReportCardDataManager::ParseDataFiles() {
    state = {};
    const std::string& child = MultiUserController::CurrentActiveChildName();
    if (auto document = XMLParser::ParseXML(ChildFile::of(child, ChildFile::Report), "ReportData")) {
        for (auto groupNode : document->document_element().children("RootMode")) {
            RootMode& group = groupOf(groupNode.attribute("ModeName").value());
            for (auto node : groupNode.children("SubMode")) {
                SubMode& record = group.lstOfSubMode.emplace_back();
                for (auto attribute : node.attributes()) {
                    std::string_view name = attribute.name();
                    if (name == "timestamp")
                        record.CompletedTimeStamp = XMLParser::number(attribute, XMLParser::latestTime);
                    for (const Word& word : words)
                        if (name == word.name) record.*word.field = attribute.value();
                    for (const Number& number : numbers)
                        if (name == number.name) record.*number.field = static_cast<int>(XMLParser::number(attribute));
                }
            }
        }
    }
    if (auto document = XMLParser::ParseXML(ChildFile::of(child, ChildFile::Totals), "AllTimeReportData"))
        for (const Total& total : ::totals)
            state.totals.*total.field =
                XMLParser::number(document->document_element().attribute(total.name), XMLParser::latestTime);
}

void ReportCardDataManager::DeleteCurrentChildData() {
    for (const char* kind : {ChildFile::Report, ChildFile::Totals})
        XMLParser::deleteFile(ChildFile::of(MultiUserController::CurrentActiveChildName(), kind));
    state.groups.clear();
    state.totals = {};
}

void ReportCardDataManager::forgetLastQuestion() {
    state.lastQuestion.clear();
    state.lastStatus = -1;
    state.tutorialMarks.clear();
}

void ReportCardDataManager::SetTutorialDataForReport() { addMark(state.tutorialMarks, "T"); }
std::string ReportCardDataManager::takeTutorialMarks() { return std::exchange(state.tutorialMarks, ""); }
