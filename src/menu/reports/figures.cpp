#include "menu/reports/figures.h"

#include "platform/data/clock.h"

namespace {
std::int64_t dayOf(std::int64_t time) {  // counted from 1970
    constexpr std::int64_t day = 24 * 60 * 60;
    std::tm date = Clock::local(time);
    return timegm(&date) / day;
}
}  // namespace

std::int64_t midnight(int daysAgo) {
    std::tm date = Clock::local(Clock::now());
    date.tm_hour = date.tm_min = date.tm_sec = 0;
    date.tm_mday -= daysAgo;
    date.tm_isdst = -1;
    return std::mktime(&date);
}

Answers answersThat(const std::function<bool(const SubMode&)>& isWanted) {
    Answers found;
    for (const RootMode& topic : ReportCardDataManager::report())
        for (const SubMode& answer : topic.lstOfSubMode)
            if (isWanted(answer)) found.push_back(&answer);
    std::stable_sort(found.begin(), found.end(),
                     [](auto a, auto b) { return a->CompletedTimeStamp > b->CompletedTimeStamp; });
    return found;
}

Figures figuresOfToday(const std::vector<RootMode>& report) {
    Figures sum;
    Today today;
    for (const RootMode& topic : report)
        for (const SubMode& answer : topic.lstOfSubMode) {
            if (!today.has(answer)) continue;
            ++sum.answers;
            sum.seconds += answer.TimeToSolveQuestion;
            sum.right += answer.AnswerStatus == 1;
            sum.wrong += answer.AnswerStatus == 0;
            sum.skipped += answer.AnswerStatus == 2;
            sum.explained += answer.TutorialData.find('T') != std::string::npos;
        }
    return sum;
}

std::int64_t answersPerDay(const AllTimeReportData& totals) {
    std::int64_t days = dayOf(Clock::now()) - dayOf(totals.TimeStamp_FirstEquation) + 1;
    if (days <= 0) return 0;  // the device's date was wrong
    return std::llrint(static_cast<double>(totals.TotalQuestions) / static_cast<double>(days));
}

const SubMode* mostPlayed(const std::vector<RootMode>& report) {
    Today today;
    const RootMode* topic = nullptr;
    std::ptrdiff_t most = 0;
    for (const RootMode& each : report) {
        auto count = std::count_if(each.lstOfSubMode.begin(), each.lstOfSubMode.end(),
                                   [&](const SubMode& answer) { return today.has(answer); });
        if (count > most) most = count, topic = &each;
    }
    if (!topic) return nullptr;
    std::map<std::string, int> counts;
    for (const SubMode& answer : topic->lstOfSubMode) ++counts[answer.SubModeName];
    return &*std::max_element(
        topic->lstOfSubMode.begin(), topic->lstOfSubMode.end(),
        [&](const SubMode& a, const SubMode& b) { return counts[a.SubModeName] < counts[b.SubModeName]; });
}
