// What the answers of a child add up to, for its report card.
#pragma once
#include "store/report.h"

std::int64_t midnight(int daysAgo);  // when that day began where the child lives

class Today {  // asked for thousands of answers
public:
    bool has(const KeptAnswer& answer) const { return answer.answeredAt >= begin && answer.answeredAt < end; }

private:
    std::int64_t begin = midnight(0), end = midnight(-1);
};

// Those that are wanted, the newest first. They are gone when the child or its report changes.
using Answers = std::vector<const KeptAnswer*>;
Answers answersThat(const std::function<bool(const KeptAnswer&)>& isWanted);

struct Figures {
    std::int64_t seconds = 0, answers = 0, right = 0, wrong = 0, skipped = 0, explained = 0;
};
Figures figuresOfToday(const std::vector<TopicAnswers>& report);
std::int64_t answersPerDay(const ReportTotals& totals);

// Of the topic that the child has practised most today, the way to play that it has practised most today. None: it
// hasn't played today.
const KeptAnswer* mostPlayed(const std::vector<TopicAnswers>& report);
