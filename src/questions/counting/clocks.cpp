/*
 * Draws clock times and tally counts and adds them to the list of questions. addTallies first
 * picks a number and then has threeGroups part it; addNew decides whether a draw counts.
 */
#include "questions/counting/clocks.h"

#include "platform/data/random.h"
#include "questions/draw.h"

namespace {
// All ways to part them come equally often: otherwise most groups would be very small.
std::vector<int> threeGroups(int total) {
    // The total has to be 3 to 45, or no three groups of 1 to 15 make it up and the loop can't
    // end.
    const int most = std::min(15, total - 2);
    for (;;) {
        const int first = chance().between(1, most), second = chance().between(1, most), third = total - first - second;
        if (third >= 1 && third <= most) return {first, second, third};
    }
}
}  // namespace

std::string ClockTime::text() const {
    auto twoDigits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return twoDigits(hour) + ":" + twoDigits(minutes);
}

void addTimes(std::vector<ClockTime>& questions, int total, int difficulty) {
    drawUntil(total, 500, [&] {
        int hour = chance().between(1, 12);
        // 5 * 12 is 60 and wraps to 0, so two of the thirteen draws give a full hour.
        int minutes = difficulty == 1 ? 15 * chance().below(4) : 5 * chance().below(13) % 60;  // full hours more often
        return addNew(questions, {hour, minutes});
    });
}

void addTallies(std::vector<Tallies>& questions, int total, int level) {
    // Counted from here, the first three of each call are small even if the list already has
    // questions.
    const size_t before = questions.size();
    drawUntil(total, 500, [&] {
        int number = level > 1                       ? chance().between(12, 30)
                     : questions.size() < before + 3 ? chance().between(3, 5)
                                                     : chance().between(10, 15);
        return addNew(questions, {threeGroups(number)});
    });
}
