/*
 * Keeps the answers of the active child in memory, grouped by topic, with totals beside them, and
 * writes both after each answer. `load` fills this state, while the saves write to whichever child
 * is active at that moment, so after a change of child `load` has to come before the next `add`.
 * Until `beginQuestion` is called, a further answer in the same topic and way replaces the one
 * before and takes over its time, tries and marks. The totals go on counting answers that the
 * report has dropped for its limit.
 */
#include "store/report.h"

#include <algorithm>

#include "platform/data/clock.h"
#include "store/child_documents.h"
#include "store/children.h"
#include "store/daily_challenge.h"

namespace {
// For all topics together, not for each.
constexpr std::ptrdiff_t mostRecords = 5000;

struct State {
    std::vector<TopicAnswers> groups;
    ReportTotals totals;
    std::string tutorialMarks;
    // An index and not a pointer, since the groups may move in memory when a topic is added.
    int answeredIn = -1;  // the group that ends with the answer to the question on the screen; -1: there is none yet
};
State state;

// How the fields are called in the file.
struct Number {
    // Writing and loading both go by these tables, so a name changed here would no longer find its
    // value in files already written.
    const char* name;
    int Answer::*field;
};
constexpr Number numbers[] = {
    {"duration", &Answer::seconds},    {"status", &Answer::status},         {"isAutoCarry", &Answer::fillsCarries},
    {"retry", &Answer::tries},         {"choices", &Answer::answeredBy},    {"que_dir", &Answer::writtenIn},
    {"ans_dir", &Answer::writtenFrom}, {"table_used", &Answer::tableLooks}, {"backSpace", &Answer::backspaces},
};
struct Word {
    const char* name;
    std::string KeptAnswer::*field;
};
const Word words[] = {
    {"wrong_answer", &KeptAnswer::given}, {"sub_mode", &KeptAnswer::button}, {"mode", &KeptAnswer::topic},
    {"equ", &KeptAnswer::equation},       {"tut_data", &KeptAnswer::marks},  {"chart", &KeptAnswer::chart},
    {"level_count", &KeptAnswer::level},
};
struct Total {
    const char* name;
    std::int64_t ReportTotals::*field;
};
constexpr Total totals[] = {
    {"TotalTimePlayed", &ReportTotals::secondsPlayed},
    {"ActualDaysTotal", &ReportTotals::days},
    {"TotalQuestions", &ReportTotals::questions},
    {"CorrectQuestion", &ReportTotals::right},
    {"WrongQuestions", &ReportTotals::wrong},
    {"SkipQuestions", &ReportTotals::skipped},
    {"TimeStamp_FirstEquation", &ReportTotals::firstAt},
    {"TimeStamp_LastEquation", &ReportTotals::lastAt},
};

// A line break becomes "&#10;", because an XML parser turns a bare one in an attribute into a
// space. The cast keeps the bytes of UTF-8 letters, which may be negative as `char`, from being
// taken for control characters.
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

// Builds the line once and keeps it in `written`, so that a save formats only new or changed
// answers. Whoever changes a stored record must clear `written`, or the file keeps the old line.
const std::string& lineOf(const KeptAnswer& record) {
    if (!record.written.empty()) return record.written;
    std::string line = "    <SubMode";
    for (const Word& word : words)
        if (!(record.*word.field).empty()) writeAttribute(line, word.name, record.*word.field);
    writeAttribute(line, "timestamp", std::to_string(record.answeredAt));
    if (record.after > 0) writeAttribute(line, "after", std::to_string(record.after));
    for (const Number& number : numbers) writeAttribute(line, number.name, std::to_string(record.*number.field));
    return record.written = line + "/>\n";
}

// Written by hand, line by line: with 5,000 answers a document model would take far longer.
void saveReport() {
    static size_t length = 0;  // of the last one: growing there step by step took longer than writing it
    std::string text;
    // An eighth more leaves room to grow: after a text of 800,000 characters, 900,000 are
    // reserved.
    text.reserve(length + length / 8);
    text = "<ReportData>\n";
    for (const TopicAnswers& group : state.groups) {
        text += "  <RootMode";
        writeAttribute(text, "ModeName", group.topic);
        text += ">\n";
        for (const KeptAnswer& record : group.answers) text += lineOf(record);
        text += "  </RootMode>\n";
    }
    text += "</ReportData>\n";
    length = text.size();
    ChildDocuments::saveText(std::move(text), ChildFile::of(Children::active(), ChildFile::Report));
}

void saveTotals() {
    std::string text = "<AllTimeReportData";
    for (const Total& total : totals) writeAttribute(text, total.name, std::to_string(state.totals.*total.field));
    ChildDocuments::saveText(text + "/>\n", ChildFile::of(Children::active(), ChildFile::Totals));
}

void addMark(std::string& marks, std::string_view mark) {
    if (!marks.empty()) marks += ',';
    marks += mark;
}

// May add a group, and references to groups taken before the call may then dangle.
TopicAnswers& groupOf(const std::string& topic) {
    for (TopicAnswers& group : state.groups)
        if (group.topic == topic) return group;
    return state.groups.emplace_back(TopicAnswers{topic, {}});
}

// Null before the first answer to a question. The pointer holds only until the answers of that
// group change.
KeptAnswer* answered() {  // to the question on the screen
    if (state.answeredIn < 0 || state.groups[state.answeredIn].answers.empty()) return nullptr;
    return &state.groups[state.answeredIn].answers.back();
}

void dropOldest() {
    using Age = std::pair<std::int64_t, size_t>;  // of two from the same second the first in the report goes
    std::vector<Age> ages;
    for (const TopicAnswers& group : state.groups)
        for (const KeptAnswer& record : group.answers) ages.emplace_back(record.order(), ages.size());
    if (ages.size() <= mostRecords) return;
    // With 5,003 records this is index 3. `nth_element` puts there the record that sorting would,
    // so exactly the three smaller ones go.
    auto oldestKept = ages.end() - mostRecords;
    std::nth_element(ages.begin(), oldestKept, ages.end());
    // Runs on through all groups as in the first loop, so that each record gets the same `Age`
    // again. Emptied groups stay, which keeps `answeredIn` pointing at the right one.
    size_t place = 0;
    for (TopicAnswers& group : state.groups)
        std::erase_if(group.answers,
                      [&](const KeptAnswer& record) { return Age(record.order(), place++) < *oldestKept; });
}

std::int64_t newestOrder() {
    std::int64_t newest = 0;
    for (const TopicAnswers& group : state.groups)
        for (const KeptAnswer& record : group.answers) newest = std::max(newest, record.order());
    return newest;
}

// Null for any other number, which a file may hold: such an answer counts as a question, but not
// as right, wrong or skipped.
std::int64_t* countOf(int status) {
    ReportTotals& t = state.totals;
    return status == Answer::Skipped ? &t.skipped
           : status == Answer::Right ? &t.right
           : status == Answer::Wrong ? &t.wrong
                                     : nullptr;
}

// By local date, the year first: 1 January 2024 is (124, 0) and so later than 31 December 2023,
// which is (123, 364).
bool isLaterDay(std::int64_t time, std::int64_t than) {
    std::tm a = Clock::local(time), b = Clock::local(than);
    return std::pair(a.tm_year, a.tm_yday) > std::pair(b.tm_year, b.tm_yday);
}

// `seconds` comes separately because after a further try the record holds the sum, of which the
// totals already have the earlier part.
void count(const KeptAnswer& record, int seconds) {
    ReportTotals& t = state.totals;
    t.secondsPlayed += seconds;
    ++t.questions;
    if (auto* now = countOf(record.status)) ++*now;
    if (t.firstAt == 0) t.firstAt = record.answeredAt;
    // While `lastAt` is 0 this compares with 1970, so the first answer brings the first day.
    // `lastAt` may change only afterwards.
    if (isLaterDay(record.answeredAt, t.lastAt)) ++t.days;
    t.lastAt = record.answeredAt;
}

// The totals are lost, or a crash came between them and the report. They reach further back only once it is full.
void mendTotals() {
    std::vector<const KeptAnswer*> all;
    for (const TopicAnswers& group : state.groups)
        for (const KeptAnswer& record : group.answers) all.push_back(&record);
    // Each kept record was counted as one question and dropped ones stay counted, so fewer
    // questions than records means that counts are missing.
    if (all.empty() || state.totals.questions >= std::ssize(all)) return;
    // `count` takes `firstAt` from the first record and finds new days by the one before, so the
    // topics have to be merged in order of time.
    std::stable_sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->answeredAt < b->answeredAt; });
    state.totals = {};
    for (const KeptAnswer* record : all) count(*record, record->seconds);
}
}  // namespace

void AnswerReport::add(const Answer& answer) {
    KeptAnswer record;
    static_cast<Answer&>(record) = answer;
    record.answeredAt = Clock::now();
    // With 2000 as the newest and the clock back at 1500, `after` becomes 2001, and `dropOldest`
    // doesn't take the new answer for an old one. `answeredAt` still says what the clock says.
    if (std::int64_t newest = newestOrder(); newest > record.answeredAt) record.after = newest + 1;
    if (answer.status == Answer::Right && answer.tries <= 1)
        DailyChallenge::countRightAnswer(answer.topic, answer.button);
    // The status is the place of its letter: 0 gives W, 1 gives C, 2 gives S. It goes behind marks
    // that the game brought along, such as "T".
    if (answer.status >= 0 && answer.status <= 2)
        addMark(record.marks, std::string_view("WCS").substr(static_cast<size_t>(answer.status), 1));

    TopicAnswers& group = groupOf(answer.topic);
    KeptAnswer* before = answered();
    // Wrong after 10 seconds, then right after 5, makes one record of 15 seconds with the marks
    // "W,C". One question and one wrong answer are taken back here; `count` below adds a question,
    // a right answer and only the 5 new seconds.
    if (before && before->topic == answer.topic && before->button == answer.button) {
        --state.totals.questions;
        if (auto* counted = countOf(before->status)) --*counted;
        record.seconds += before->seconds;
        record.tries += before->tries;
        record.marks = before->marks + "," + record.marks;
        // The mark stays "C"; only the status turns, and `count` then adds a wrong answer.
        if (answer.slipStays && before->status == Answer::Wrong) record.status = Answer::Wrong;
        // `before` is the last answer of this same group and dangles from here on.
        group.answers.pop_back();
    }
    // Slips without a record of their own go in front: with 2 slips and the marks "W,C" one is
    // missing, which gives "W,W,C".
    for (auto told = std::ranges::count(record.marks, 'W'); told < answer.slips; ++told) record.marks.insert(0, "W,");
    group.answers.push_back(record);
    dropOldest();
    count(record, answer.seconds);
    state.answeredIn = static_cast<int>(&group - state.groups.data());
    saveReport();  // a full disk doesn't stop the round: the next answer writes all of it again
    saveTotals();
}

const std::vector<TopicAnswers>& AnswerReport::report() { return state.groups; }
const ReportTotals& AnswerReport::totals() { return state.totals; }

void AnswerReport::load() {
    // Also forgets the question on the screen, so that the next answer isn't merged with one from
    // before.
    state = {};
    const std::string& child = Children::active();
    if (auto document = ChildDocuments::read(ChildFile::of(child, ChildFile::Report), "ReportData")) {
        for (auto groupNode : document->document_element().children("RootMode")) {
            // Elements with the same name end up in one group.
            TopicAnswers& group = groupOf(groupNode.attribute("ModeName").value());
            for (auto node : groupNode.children("SubMode")) {
                KeptAnswer& record = group.answers.emplace_back();
                // A missing attribute leaves the field at its default. `written` stays empty, so
                // the first save formats every loaded line anew.
                for (auto attribute : node.attributes()) {
                    std::string_view name = attribute.name();
                    if (name == "timestamp")
                        record.answeredAt = ChildDocuments::number(attribute, ChildDocuments::latestTime);
                    if (name == "after") record.after = ChildDocuments::number(attribute, ChildDocuments::latestTime);
                    for (const Word& word : words)
                        if (name == word.name) record.*word.field = attribute.value();
                    for (const Number& number : numbers)
                        if (name == number.name)
                            record.*number.field = static_cast<int>(ChildDocuments::number(attribute));
                }
            }
        }
    }
    // `::totals` is the table above; plain `totals` would find the method of this class.
    if (auto document = ChildDocuments::read(ChildFile::of(child, ChildFile::Totals), "AllTimeReportData"))
        for (const Total& total : ::totals)
            state.totals.*total.field =
                ChildDocuments::number(document->document_element().attribute(total.name), ChildDocuments::latestTime);
    // Needs both files read, as it compares the totals with the answers.
    mendTotals();
}

void AnswerReport::removeAll() {
    for (const char* kind : {ChildFile::Report, ChildFile::Totals})
        ChildDocuments::deleteFile(ChildFile::of(Children::active(), kind));
    state = {};
}

// Marks that nobody has taken are dropped, or they would land in an answer to the next question.
void AnswerReport::beginQuestion() {
    state.answeredIn = -1;
    state.tutorialMarks.clear();
}

void AnswerReport::tutorialOpened() {
    KeptAnswer* answer = answered();
    addMark(answer ? answer->marks : state.tutorialMarks, "T");
    if (!answer) return;
    // Otherwise `lineOf` would return the line without the new mark.
    answer->written.clear();
    saveReport();
}
// Hands the marks over and empties them, so that they get into one answer only.
std::string AnswerReport::takeTutorialMarks() { return std::exchange(state.tutorialMarks, ""); }
