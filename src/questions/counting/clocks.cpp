#include "questions/counting/clocks.h"

#include "platform/data/random.h"
#include "questions/draw.h"

namespace {
std::vector<int> threeGroups(int total) {
    std::vector<int> groups;
    for (int left : {2, 1, 0}) {
        groups.push_back(chance().between(std::max(1, total - 15 * left), std::min(15, total - left)));
        total -= groups.back();
    }
    chance().shuffle(groups);
    return groups;
}
}  // namespace

std::string ClockTime::text() const {
    auto twoDigits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return twoDigits(hour) + ":" + twoDigits(minutes);
}

void addTimes(std::vector<ClockTime>& questions, int totalQuestion, int difficulty) {
    drawUntil(totalQuestion, 500, [&] {
        int hour = chance().between(1, 12);
        int minutes = difficulty == 1 ? 15 * chance().below(4) : 5 * chance().below(13) % 60;  // full hours more often
        return addNew(questions, {hour, minutes});
    });
}

void addTallies(std::vector<Tallies>& questions, int totalQuestion, int level) {
    const size_t before = questions.size();
    drawUntil(totalQuestion, 500, [&] {
        int total = level > 1                       ? chance().between(12, 30)
                    : questions.size() < before + 3 ? chance().between(3, 5)
                                                    : chance().between(10, 15);
        return addNew(questions, {threeGroups(total)});
    });
}
