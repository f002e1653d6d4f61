/*
 * Runs one exam at a time and keeps the reports of those that the active child has taken. start()
 * makes a plan of questions and adds an empty report; nextQuestion() then steps through the plan,
 * add() records each answer in both plan and report, and secondPassed() measures the time. The
 * session and its report are tied by an id, the time of the start. load() must have read the
 * child's reports before an answer is added, because saving replaces the whole file.
 */
#include "store/exam.h"

#include "platform/data/characters.h"
#include "platform/data/clock.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "store/child_documents.h"
#include "store/children.h"
#include "store/ways.h"

Event<> Exam::onTimeUp;

namespace {
constexpr int mostQuestions = 50;

// `question` is -1 until nextQuestion() is first called. `id` equals takenAt of the report in
// `taken`; a pointer there would break when the vector grows.
struct Session {
    ExamSettings settings;
    std::vector<ExamQuestion> plan;
    int question = -1, seconds = 0;
    bool running = false, timeUp = false;
    std::int64_t id = 0;
};
Session session;
std::vector<TakenExam> taken;

// Some ways to play come in several sizes. A question has one of them, which a grade may limit.
void chooseSizes(std::vector<ExamQuestion>& plan) {
    for (ExamQuestion& question : plan) {
        const Way* way = wayNamed(question.topic, question.button);
        // A way that is unknown, has no sizes or takes "any" leaves the question's choices as they
        // were.
        if (!way || way->testSizes.empty() || way->testSizes == "any") continue;
        // Each sign is one size: of "123" on offer, a question limited to "23" gets "2" or "3",
        // and one without a limit any of the three.
        question.choices = std::string(1, chance().pick(chosen(question.choices, way->testSizes)));
    }
}

// Each chosen way to play comes once before one comes again.
std::vector<ExamQuestion> planOfTopic(const ExamSettings& s) {
    std::vector<ExamQuestion> plan;
    auto ways = s.ways;
    // Three ways and seven questions make two full rounds and one way of a third. Each round is
    // shuffled anew, so a way can end one round and begin the next. No ways give an empty plan,
    // which start() refuses.
    while (!ways.empty() && static_cast<int>(plan.size()) < s.questionCount) {
        chance().shuffle(ways);
        for (const auto& way : ways)
            if (static_cast<int>(plan.size()) < s.questionCount) plan.push_back({s.topic, way});
    }
    return plan;
}

std::vector<ExamQuestion> planOfGrade(const ExamSettings& s) {
    std::vector<ExamQuestion> offered, plan;
    for (const Way& way : allWays())
        if (const GradeOffer* offer = way.offerIn(s.grade); offer && !way.testSizes.empty())
            offered.push_back({way.topic, way.name, offer->choices, offer->isCarryFree});
    // Adds whole rounds, often more than needed: four offers for ten questions make twelve.
    while (!offered.empty() && static_cast<int>(plan.size()) < s.questionCount)
        plan.insert(plan.end(), offered.begin(), offered.end());
    // Shuffled before it is cut, or the surplus would always be taken from the ways that come last
    // in allWays().
    chance().shuffle(plan);
    if (static_cast<int>(plan.size()) > s.questionCount) plan.resize(static_cast<size_t>(s.questionCount));
    return plan;
}

// Writes all reports, not just the latest. load() reads the same names, so a change here needs one
// there.
void save() {
    pugi::xml_document document;
    auto root = document.append_child("ExamReportDataInfo");
    for (const TakenExam& exam : taken) {
        auto node = root.append_child("ExamReportDetail");
        node.append_attribute("TakenTimeStamp") = static_cast<long long>(exam.takenAt);
        node.append_attribute("subModes") = exam.ways.c_str();
        node.append_attribute("mode") = exam.topic.c_str();
        node.append_attribute("t_dur") = exam.secondsAllowed;
        node.append_attribute("c_dur") = exam.secondsUsed;
        node.append_attribute("isWithTimer") = exam.isTimed ? 1 : 0;
        node.append_attribute("choices") = exam.byChoices ? 1 : 0;
        node.append_attribute("total_que") = exam.questionCount;
        for (const ExamAnswer& answer : exam.answers) {
            auto line = node.append_child("ExamEquation");
            line.append_attribute("mode") = answer.topic.c_str();
            line.append_attribute("sub_mode") = answer.button.c_str();
            line.append_attribute("equ") = answer.equation.c_str();
            line.append_attribute("duration") = answer.seconds;
            line.append_attribute("status") = answer.status;
            line.append_attribute("given_answer") = answer.given.c_str();
        }
    }
    ChildDocuments::save(document, ChildFile::of(Children::active(), ChildFile::Exams));
}
}  // namespace

// Gives the settings to take a reported exam again. The number of questions comes from a file and
// decides how long a plan grows, hence the limit.
ExamSettings ExamSettings::of(const TakenExam& exam) {
    ExamSettings s;
    s.questionCount = std::min(exam.questionCount, mostQuestions);
    s.minutes = exam.secondsAllowed / 60;
    s.byChoices = exam.byChoices;
    s.isTimed = exam.isTimed;
    // start() stores a grade in the place of the topic, so "3" means grade 3 and anything that
    // isn't a whole number is a topic.
    if (auto grade = wholeNumber(exam.topic))
        s.grade = *grade;
    else
        s.topic = exam.topic;
    for (const auto& way : split(exam.ways, ","))
        if (!way.empty()) s.ways.push_back(way);
    return s;
}

bool Exam::start(const ExamSettings& settings) {
    auto plan = settings.grade == -1 ? planOfTopic(settings) : planOfGrade(settings);
    // Nothing has been changed yet, so a refused start leaves the earlier session and the reports
    // alone.
    if (plan.empty()) return false;
    chooseSizes(plan);
    // Also resets the question, the seconds and timeUp. The id has to be unique among the reports:
    // a second exam begun within the same second takes the next free number.
    session = {.settings = settings, .plan = std::move(plan), .running = true, .id = Clock::now()};
    while (std::ranges::count(taken, session.id, &TakenExam::takenAt) > 0) ++session.id;
    // The report is in reports() from here on, but reaches the file only with the first answer.
    TakenExam& exam = taken.emplace_back();
    exam.takenAt = session.id;
    exam.topic = settings.grade == -1 ? settings.topic : std::to_string(settings.grade);
    exam.ways = joined(settings.ways, ",");
    exam.secondsAllowed = settings.isTimed ? settings.minutes * 60 : 0;
    exam.isTimed = settings.isTimed;
    exam.byChoices = settings.byChoices;
    exam.questionCount = settings.questionCount;
    return true;
}

bool Exam::isRunning() { return session.running; }
const ExamSettings& Exam::settings() { return session.settings; }
const std::vector<ExamQuestion>& Exam::plan() { return session.plan; }

const ExamQuestion* Exam::nextQuestion() {
    if (!session.running || session.timeUp) return nullptr;
    // Moves on past the last question too; now() then returns null, which tells the caller that
    // the plan is finished.
    ++session.question;
    return now();
}

// Doesn't ask for timeUp, so the question that is open when the time runs out can still get its
// answer.
const ExamQuestion* Exam::now() {
    bool inside = session.question >= 0 && session.question < static_cast<int>(session.plan.size());
    return session.running && inside ? &session.plan[session.question] : nullptr;
}

int Exam::questionIndex() { return session.question; }

void Exam::add(const Answer& answer) {
    // A status of 0 or more marks a question as answered, and a second answer to it is dropped.
    if (!now() || now()->status >= 0) return;  // answered just before the time was up
    session.plan[session.question].status = answer.status;
    // If the reports were cleared or loaded anew during the exam, no id matches and nothing is
    // saved.
    for (TakenExam& exam : taken) {
        if (exam.takenAt != session.id) continue;
        exam.secondsUsed = session.seconds;
        exam.answers.push_back(
            {answer.topic, answer.button, answer.equation, answer.given, answer.seconds, answer.status});
        // Saved after each answer, so an exam that is broken off keeps those given so far.
        return save();
    }
}

// Plan and settings stay readable until the next start().
void Exam::end() { session.running = false; }

// Time passes only while a question is open and the child is playing. Exams without a timer are
// measured too, for the report.
void Exam::secondPassed(bool isPlaying) {
    if (!now() || session.timeUp || !isPlaying) return;
    ++session.seconds;
    if (!session.settings.isTimed || remainingTime() > 0) return;
    // Set before the event, so that a listener who asks for the next question gets none, and the
    // event comes once per exam.
    session.timeUp = true;
    onTimeUp.raise();
}

// Can fall below zero in an exam without a timer, which is why clockText() stops at 0.
int Exam::remainingTime() { return session.settings.minutes * 60 - session.seconds; }

std::string Exam::clockText() {
    int left = std::max(0, remainingTime());
    char text[32];
    // 125 seconds give "02:05"; from 100 minutes on, the first part simply grows wider.
    std::snprintf(text, sizeof text, "%02d:%02d", left / 60, left % 60);
    return text;
}

const std::vector<TakenExam>& Exam::reports() { return taken; }

void Exam::removeAll() {
    ChildDocuments::deleteFile(ChildFile::of(Children::active(), ChildFile::Exams));
    taken.clear();
}

void Exam::load() {
    taken.clear();
    auto document = ChildDocuments::read(ChildFile::of(Children::active(), ChildFile::Exams), "ExamReportDataInfo");
    if (!document) return;
    // Negative numbers in the file become 0.
    auto number = [](pugi::xml_attribute from) { return std::max(0, static_cast<int>(ChildDocuments::number(from))); };
    for (auto node : document->document_element().children("ExamReportDetail")) {
        TakenExam& exam = taken.emplace_back();
        exam.takenAt = ChildDocuments::number(node.attribute("TakenTimeStamp"), ChildDocuments::latestTime);
        exam.ways = node.attribute("subModes").value();
        exam.topic = node.attribute("mode").value();
        exam.secondsAllowed = number(node.attribute("t_dur"));
        exam.secondsUsed = number(node.attribute("c_dur"));
        exam.isTimed = node.attribute("isWithTimer").as_int() == 1;
        exam.byChoices = node.attribute("choices").as_int() == 1;
        exam.questionCount = number(node.attribute("total_que"));
        // Filled by position, in the order that add() uses, which isn't the order of the
        // attributes in the file.
        for (auto line : node.children("ExamEquation"))
            exam.answers.push_back({line.attribute("mode").value(), line.attribute("sub_mode").value(),
                                    line.attribute("equ").value(), line.attribute("given_answer").value(),
                                    number(line.attribute("duration")), line.attribute("status").as_int()});
    }
}
