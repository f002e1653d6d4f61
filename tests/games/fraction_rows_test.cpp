// How fractions and percentages are worked out on paper, and rounds that get harder.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "games/fractions/conversion_rounds.h"
#include "games/fractions/percentage_rows.h"
#include "games/fractions/sum_rows.h"
#include "platform/data/characters.h"

namespace {
// The numbers stand at the even places of the split text and the signs at the odd ones, so single
// spaces are needed around a sign. One sign serves for the whole sum: "1/2 + 1/3 + 1/4" gives the
// numbers of parts 0, 2 and 4 and the "+" of part 1.
FractionSum sum(const std::string& text) {  // 1/2 + 1/3
    const auto parts = split(text, " ");
    FractionSum sum{{}, parts[1][0]};
    for (size_t i = 0; i < parts.size(); i += 2) sum.numbers.push_back(Fraction::read(parts[i]));
    return sum;
}

// Given boxes are left out, but their row still counts, so the number of " | " tells how many rows
// there are.
std::string toWrite(const std::vector<StepRow>& rows) {  // in the order of writing
    std::vector<std::string> lines;
    for (const StepRow& row : rows) {
        std::vector<std::string> boxes;
        for (const StepBox& box : row.boxes)
            if (box.kind != StepBox::Given) boxes.push_back(box.text);
        lines.push_back(joined(boxes, " "));
    }
    return joined(lines, " | ");
}
}  // namespace

// 1/2 + 1/3 is widened by 3 and by 2 to sixths, then the common bottom is written before the tops,
// and the result again top first. Equal bottoms skip the two rows of widening, while 2/4 - 1/2
// still asks for the factor 1. Results stay as they come out: 13/12 and 0/4.
TEST(FractionRows, SumsGetACommonDenominator) {
    for (auto [question, rows] : {
             std::pair{"1/2 + 1/3", "× 3 × 3 + × 2 × 2 | 3 6 + 2 6 | 6 3 + 2 | 5 6"},
             {"3/4 - 1/6", "× 3 × 3 - × 2 × 2 | 9 12 - 2 12 | 12 9 - 2 | 7 12"},
             {"1/2 + 1/3 + 1/4", "× 6 × 6 + × 4 × 4 + × 3 × 3 | 6 12 + 4 12 + 3 12 | 12 6 + 4 + 3 | 13 12"},
             {"2/7 + 3/7", "7 2 + 3 | 5 7"},
             {"2/4 - 1/2", "× 1 × 1 - × 2 × 2 | 2 4 - 2 4 | 4 2 - 2 | 0 4"},
         })
        EXPECT_EQ(toWrite(sumRows(sum(question))), rows) << question;
}

// Digits are typed without signs, yet four of them fill the first row, × 3 × 3 + × 2 × 2, so the
// signs need no key here.
TEST(FractionRows, ASlipIsFoundWhenAllIsWritten) {
    StepEntry entry(sumRows(sum("1/2 + 1/3")), true);
    auto type = [&](const std::string& digits) {
        Verdict last = Verdict::Unfinished;
        for (char digit : digits) last = entry.type(std::string(1, digit));
        return last;
    };
    // The verdict doesn't give the slip away, and the entry goes on to the next row.
    EXPECT_EQ(type("3422"), Verdict::Unfinished);  // ×4 below
    EXPECT_EQ(entry.row(), 1);
    // These rows are all as planned: 3/6 + 2/6, then 6 with 3 + 2, then 5/6. The verdict at the
    // end is due to the 4 in the first row alone.
    EXPECT_EQ(type("3626"
                   "632"
                   "56"),
              Verdict::Wrong);
    EXPECT_EQ(entry.rowsBegun(), 4);  // still to be seen
    entry.resume();
    // The first 3 is kept and the wrong 4 is gone, so the 2 below waits for its factor again. That
    // is why 322 completes this row, while the later rows have to be typed anew.
    EXPECT_EQ(entry.written(0), "=1×32×");
    EXPECT_EQ(entry.rowsBegun(), 1);
    EXPECT_EQ(type("322"
                   "3626"
                   "632"
                   "56"),
              Verdict::Right);
}

TEST(FractionRows, PercentagesAreSolvedForN) {
    using enum PercentageAsks;
    // Shows the rows twice: before " : " with all their boxes, "/" leading one that stands below
    // and ' following one that stands above, and after it just what has to be typed.
    auto written = [](PercentageAsks type) {
        std::vector<std::string> lines;
        std::vector<StepRow> rows = percentageRows(percentageRound(1, type)[1]);
        for (const StepRow& row : rows) {
            std::string line;
            for (const StepBox& box : row.boxes)
                line += (box.place == StepBox::Below ? "/" : "") + box.text + (box.place == StepBox::Above ? "'" : "");
            lines.push_back(line);
        }
        return joined(lines, " | ") + " : " + toWrite(rows);
    };
    EXPECT_EQ(written(FindPart), "30'/100×100=n | n=3000'/100 | n=30 : 30 100 100 | 3000 100 | 30");
    // The unknown is freed step by step: both sides times 100 give 100n = 30×100 = 3000, and
    // 3000/100 leaves n = 30.
    EXPECT_EQ(written(FindPercent),
              "n'/100×100=30 | 100'n'/100=30 | 100n=30×100 | 100n=3000 | n=3000'/100 | n=30 : "
              "100 100 30 | 100 100 30 | 100 30 100 | 100 3000 | 3000 100 | 30");
}

TEST(FractionRows, RoundsGetHarder) {
    auto first = simplifyRound(1);
    ASSERT_EQ(first.size(), 10u);
    // The three questions run together without a gap: 4/6, 8/12 and 9/6. The last one is reduced
    // to 3/2 and not turned into a mixed number.
    EXPECT_EQ(first[0].question() + first[1].question() + first[2].question(), "4/68/129/6");
    EXPECT_EQ(first[2].answer(), "3/2");

    for (int level = 1; level <= 9; ++level) {
        std::set<std::string> bottoms;
        for (const auto& question : conversionRound(level, Conversion::ToDecimal))
            bottoms.insert(std::to_string(question.fraction.bottom));
        // Tenths belong to levels 1 to 3 and 7 to 9, hundredths to all from 4 on, so the last
        // three levels mix both. A set counts 0 or 1, which is why it can be compared with a
        // condition.
        EXPECT_EQ(bottoms.count("10"), level < 4 || level > 6) << level;
        EXPECT_EQ(bottoms.count("100"), level > 3) << level;
    }
    const auto hundredths = conversionRound(4, Conversion::ToFraction);
    EXPECT_EQ(std::ranges::count_if(hundredths, [](auto& q) { return q.question().starts_with("0.0"); }), 9);

    auto percentages = percentageRound(1, PercentageAsks::FindWhole);
    ASSERT_EQ(percentages.size(), 10u);
    EXPECT_EQ(percentages[0].answer + " " + percentages[2].answer, "100 50");
    for (const auto& question : percentageRound(60, PercentageAsks::FindPart))
        EXPECT_LE(std::stoi(question.whole), 1000);
}

// The wrong choices are drawn by chance, so they are gathered over 50 draws before asking whether
// one ends with the digits of the top, as 4.5 would for 45/100.
TEST(FractionRows, WrongConversionsHaveTheSameDigitsElsewhere) {
    for (const Fraction& fraction : std::vector<Fraction>{{45, 100}, {7, 100}, {3, 10}}) {
        std::set<std::string> all;
        for (int again = 0; again < 50; ++again)
            for (const std::string& each : wrongConversions({fraction}, 4)) {
                EXPECT_FALSE(each.ends_with("0")) << "no right answer does";
                all.insert(each);
            }
        const std::string digits = std::to_string(fraction.top);
        EXPECT_TRUE(std::ranges::any_of(all, [&](auto& each) { return each.ends_with(digits); })) << digits;
    }
}

// Whoever looks only at the tops, or only at the bottoms, finds two of each.
TEST(FractionRows, ChoicesAreCrossed) {
    for (const Conversion& question : {Conversion{{8, 12}, Conversion::Reduce},
                                       {{34, 94}, Conversion::Reduce},
                                       {{2, 4}, Conversion::Reduce},
                                       {{45, 100}, Conversion::ToFraction}})
        for (int again = 0; again < 50; ++again) {
            // The number asked for includes the right answer: six choices need five wrong ones,
            // and four need three.
            EXPECT_EQ(wrongConversions(question, 6).size(), 5u);
            std::vector<std::string> all = wrongConversions(question, 4);
            all.push_back(question.answer());
            std::map<std::string, int> seen;
            for (const std::string& each : all) {
                // The question has the same value as its answer, so as a choice it would be right
                // as well.
                EXPECT_NE(each, question.question());
                ++seen["top " + split(each, "/")[0]], ++seen["bottom " + split(each, "/")[1]];
            }
            // Four keys, each seen twice, mean two tops crossed with two bottoms. Neither half
            // alone then points to the answer.
            EXPECT_EQ(seen.size(), 4u) << question.question();
            for (const auto& [number, times] : seen) EXPECT_EQ(times, 2) << question.question() << ": " << number;
        }
    std::set<std::string> others;
    // Both wrong choices must turn up within the 50 draws. 4/6 is 8/12 merely halved, and 1/2 has
    // one less above and below than 2/3.
    for (int again = 0; again < 50; ++again) others.insert(wrongConversions({{8, 12}, Conversion::Reduce}, 4)[0]);
    EXPECT_EQ(others, (std::set<std::string>{"4/6", "1/2"})) << "not fully reduced, or too far";
}

// Both orders come to 1500/100 = 15, but the first row has to follow the question: 30, 100, 50.
// Its right digits leave the entry unfinished, as more rows follow.
TEST(FractionRows, ThirtyPercentOfFiftyIsntFiftyPercentOfThirty) {
    auto typed = [](const std::string& digits) {
        StepEntry entry(percentageRows(percentageQuestion(PercentageAsks::FindPart, 30, 50)), StepBox::Sign);
        Verdict last = Verdict::Unfinished;
        for (char digit : digits) last = entry.type({digit});
        return last;
    };
    EXPECT_EQ(typed("3010050"), Verdict::Unfinished);
    EXPECT_EQ(typed("5010030"), Verdict::Wrong);
}
