/*
 * Checks the captions that explain written arithmetic column by column. planOf() turns a sum
 * written as text into a plan, columnSteps() makes the steps of the lesson from it, and the tests
 * compare their texts in order. The first test also follows the written counts of the beats, so
 * that the steps neither go back nor leave anything of the plan unwritten.
 */
#include "play/column/lesson.h"

#include <gmock/gmock.h>

#include "locale/locale.h"
#include "platform/world/world.h"

using testing::ElementsAreArray;

namespace {
ColumnPlan planOf(const std::string& sum, bool fromTens = false) {
    // The sum must hold a sign, as this is used as an index below. All numbers are taken to be
    // joined by the same one, so 12+34+55 gives three.
    size_t sign = sum.find_first_of("+-*/");
    auto number = [](std::string text) {
        size_t point = text.find('.');
        int places = point == text.npos ? 0 : static_cast<int>(text.size() - point - 1);
        // The point is taken out and remembered as a number of places: 5.6 becomes 56 with 1
        // place, and 0.11 becomes 11 with 2.
        if (places) text.erase(point, 1);
        return ColumnNumber{std::stoll(text), places};
    };
    ColumnSum wanted{.sign = sum[sign]};
    for (size_t from = 0, to; from < sum.size(); from = to + 1) {
        // After the last number no sign is found, and the end of the text takes its place. The
        // next start then lies beyond the end and stops the loop.
        to = std::min(sum.find_first_of("+-*/", from), sum.size());
        wanted.numbers.push_back(number(sum.substr(from, to - from)));
    }
    return planFor(wanted, {.carries = Carries::Filled, .fromTens = fromTens});
}
}  // namespace

TEST(ColumnLesson, SaysHowEachDigitIsFound) {
    const struct {
        const char* sum;
        std::vector<std::string> captions;
    } cases[] = {
        {"47+85", {"7 + 5 = 12, carry 1", "1 + 4 + 8 = 13"}},
        {"7+8", {"7 + 8 = 15"}},
        {"12+34+55", {"2 + 4 + 5 = 11, carry 1", "1 + 1 + 3 + 5 = 10"}},
        {"5.6+2.7", {"6 + 7 = 13, carry 1", "The point comes down", "1 + 5 + 2 = 8"}},
        {"52-17", {"2 < 7", "10 + 2 = 12", "12 − 7 = 5", "4 − 1 = 3"}},
        {"503-167", {"3 < 7", "10 + 3 = 13", "13 − 7 = 6", "9 − 6 = 3", "4 − 1 = 3"}},
        {"23*4", {"4 × 3 = 12, carry 1", "4 × 2 + 1 = 9"}},
        {"12*13",
         {"12 × 3 = 36", "3 × 2 = 6", "3 × 1 = 3", "12 × 10 = 120", "× 10: put 0", "1 × 2 = 2", "1 × 1 = 1",
          "36 + 120 = 156", "0 + 6 = 6", "2 + 3 = 5", "1 + 0 = 1"}},
        {"424*28",
         {"424 × 8 = 3392", "8 × 4 = 32, carry 3", "8 × 2 + 3 = 19, carry 1", "8 × 4 + 1 = 33", "424 × 20 = 8480",
          "× 20: put 0", "2 × 4 = 8", "2 × 2 = 4", "2 × 4 = 8", "3392 + 8480 = 11872", "0 + 2 = 2",
          "8 + 9 = 17, carry 1", "4 + 3 + 1 = 8", "8 + 3 = 11"}},
        {"234*102",
         {"234 × 2 = 468", "2 × 4 = 8", "2 × 3 = 6", "2 × 2 = 4", "234 × 0 = 0", "234 × 100 = 23400", "× 100: put 00",
          "1 × 4 = 4", "1 × 3 = 3", "1 × 2 = 2", "468 + 0 + 23400 = 23868", "0 + 0 + 8 = 8", "0 + 0 + 6 = 6",
          "4 + 0 + 4 = 8", "3 + 0 = 3", "2 + 0 = 2"}},
        {"0.11*4.4",  // the 0 before the point is written with it
         {"11 × 4 = 44", "4 × 1 = 4", "4 × 1 = 4", "11 × 40 = 440", "× 40: put 0", "4 × 1 = 4", "4 × 1 = 4",
          "44 + 440 = 484", "0 + 4 = 4", "4 + 4 = 8", "4 + 0 = 4", "Places after the point: 2 + 1 = 3"}},
        {"92/4", {"9 ÷ 4 = 2 r 1", "2 × 4 = 8", "9 − 8 = 1", "12 ÷ 4 = 3", "3 × 4 = 12", "12 − 12 = 0"}},
        {"17/5", {"17 ÷ 5 = 3 r 2", "3 × 5 = 15", "17 − 15 = 2", "r 2"}},
        {"61/6", {"6 ÷ 6 = 1", "1 × 6 = 6", "6 − 6 = 0", "1 ÷ 6 = 0 r 1", "61 ÷ 6 = 10 r 1"}},
        {"618/6", {"6 ÷ 6 = 1", "1 × 6 = 6", "6 − 6 = 0", "1 ÷ 6 = 0 r 1", "18 ÷ 6 = 3", "3 × 6 = 18", "18 − 18 = 0"}},
    };
    World world;
    // The captions are texts of the chosen language, so it has to be set before the steps are
    // made.
    Languages::choose("EN");
    auto board = Object::make("Board", world.root())->add<ColumnFilm>();
    for (const auto& [sum, captions] : cases) {
        std::vector<std::string> said;
        ColumnPlan plan = planOf(sum);
        int written = 0;
        for (const TutorialStep& step : columnSteps(plan, *board)) {
            for (const std::string& text : {step.line, step.caption})
                if (!text.empty()) said.push_back(text);
            for (const Beat& beat : step.beats) {
                // A negative count means that this beat says nothing about how much is written.
                if (beat.written < 0) continue;
                EXPECT_GE(beat.written, written) << sum << ": the steps follow each other";
                written = beat.written;
            }
        }
        // plan.order holds what has to be written, so the last count must reach its size.
        EXPECT_GE(written, static_cast<int>(plan.order.size())) << sum << ": all is written";
        EXPECT_THAT(said, ElementsAreArray(captions)) << sum;
    }
}

TEST(ColumnLesson, SaysWhereALongProductBegins) {
    World world;
    Languages::choose("EN");
    auto board = Object::make("Board", world.root())->add<ColumnFilm>();
    for (const auto& [sum, caption] : {std::pair{"12*13", "Start with the tens: put 0"},
                                       {"123*456", "Start with the hundreds: put 00"},
                                       {"1.2*1.3", "× 10: put 0"}}) {
        ColumnPlan plan = planOf(sum, true);
        EXPECT_EQ(columnSteps(plan, *board).front().caption, caption) << sum;
    }
}
