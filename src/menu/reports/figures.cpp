/*
 * Kept answers are picked and added up here, topic by topic. What counts as today is bounded by
 * midnight(), through Today, for the figures as for the most played way. What answersThat() and
 * mostPlayed() return points into the report, so it lasts no longer than the answers there.
 */
#include "menu/reports/figures.h"

#include "platform/data/clock.h"

namespace {
// timegm reads the local date as if it were UTC, so the number changes at local midnight: 23:30
// and 00:30 are a day apart.
std::int64_t dayOf(std::int64_t time) {  // counted from 1970
    constexpr std::int64_t day = 24 * 60 * 60;
    std::tm date = Clock::local(time);
    return timegm(&date) / day;
}
}  // namespace

std::int64_t midnight(int daysAgo) {
    std::tm date = Clock::local(Clock::now());
    date.tm_hour = date.tm_min = date.tm_sec = 0;
    // mktime carries a day of 0 or 32 into the neighbouring month, and -1 below lets it find out
    // about summer time itself, so a day may have 23 or 25 hours.
    date.tm_mday -= daysAgo;
    date.tm_isdst = -1;
    return std::mktime(&date);
}

Answers answersThat(const std::function<bool(const KeptAnswer&)>& isWanted) {
    Answers found;
    for (const TopicAnswers& topic : AnswerReport::report())
        for (const KeptAnswer& answer : topic.answers)
            if (isWanted(answer)) found.push_back(&answer);
    std::stable_sort(found.begin(), found.end(), [](auto a, auto b) { return a->order() > b->order(); });
    return found;
}

Figures figuresOfToday(const std::vector<TopicAnswers>& report) {
    Figures sum;
    Today today;
    for (const TopicAnswers& topic : report)
        for (const KeptAnswer& answer : topic.answers) {
            if (!today.has(answer)) continue;
            ++sum.answers;
            sum.seconds += answer.seconds;
            sum.right += answer.status == Answer::Right;
            sum.wrong += answer.status == Answer::Wrong;
            sum.skipped += answer.status == Answer::Skipped;
            sum.explained += answer.marks.find('T') != std::string::npos;
        }
    return sum;
}

std::int64_t answersPerDay(const ReportTotals& totals) {
    // Both ends count: first played yesterday makes 2 days, and 7 questions then give 3.5, rounded
    // to 4.
    std::int64_t days = dayOf(Clock::now()) - dayOf(totals.firstAt) + 1;
    if (days <= 0) return 0;  // the device's date was wrong
    return std::llrint(static_cast<double>(totals.questions) / static_cast<double>(days));
}

const KeptAnswer* mostPlayed(const std::vector<TopicAnswers>& report) {
    Today today;
    Answers most;  // of one topic
    for (const TopicAnswers& topic : report) {
        Answers answers;
        for (const KeptAnswer& answer : topic.answers)
            if (today.has(answer)) answers.push_back(&answer);
        // On a tie the topic that comes first in the report stays.
        if (answers.size() > most.size()) most = std::move(answers);
    }
    if (most.empty()) return nullptr;
    std::map<std::string, int> counts;
    for (const KeptAnswer* answer : most) ++counts[answer->button];
    return *std::ranges::max_element(most, {}, [&](const KeptAnswer* answer) { return counts[answer->button]; });
}
