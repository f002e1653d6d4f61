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
FractionQuestion sum(const std::string& text) {  // 1/2 + 1/3 = 5/6
    auto parts = split(text, " ");
    FractionQuestion question;
    question.firstText = parts[0], question.sign = parts[1], question.secondText = parts[2];
    if (parts.size() > 5) question.thirdText = parts[4];
    question.answerText = parts.back();
    return question;
}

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

TEST(FractionRows, SumsGetACommonDenominator) {
    for (auto [question, rows] : {
             std::pair{"1/2 + 1/3 = 5/6", "× 3 × 3 + × 2 × 2 | 3 6 + 2 6 | 6 3 + 2 | 5 6"},
             {"3/4 - 1/6 = 7/12", "× 3 × 3 - × 2 × 2 | 9 12 - 2 12 | 12 9 - 2 | 7 12"},
             {"1/2 + 1/3 + 1/4 = 13/12", "× 6 × 6 + × 4 × 4 + × 3 × 3 | 6 12 + 4 12 + 3 12 | 12 6 + 4 + 3 | 13 12"},
             {"2/7 + 3/7 = 5/7", "7 2 + 3 | 5 7"},
             {"2/4 - 1/2 = 0/4", "× 1 × 1 - × 2 × 2 | 2 4 - 2 4 | 4 2 - 2 | 0 4"},
         })
        EXPECT_EQ(toWrite(sumRows(sum(question))), rows) << question;
}

TEST(FractionRows, ASlipIsFoundWhenAllIsWritten) {
    StepEntry entry(sumRows(sum("1/2 + 1/3 = 5/6")), true);
    auto type = [&](const std::string& digits) {
        Verdict last = Verdict::Unfinished;
        for (char digit : digits) last = entry.type(std::string(1, digit));
        return last;
    };
    EXPECT_EQ(type("3422"), Verdict::Unfinished);  // ×4 below
    EXPECT_EQ(entry.row(), 1);
    EXPECT_EQ(type("3626"
                   "632"
                   "56"),
              Verdict::Wrong);
    EXPECT_EQ(entry.rowsBegun(), 4);  // still to be seen
    entry.resume();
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
    EXPECT_EQ(written(FindPercent),
              "n'/100×100=30 | 100'n'/100=30 | 100n=30×100 | 100n=3000 | n=3000'/100 | n=30 : "
              "100 100 30 | 100 100 30 | 100 30 100 | 100 3000 | 3000 100 | 30");
}

TEST(FractionRows, RoundsGetHarder) {
    auto first = simplifyRound(1);
    ASSERT_EQ(first.size(), 10u);
    EXPECT_EQ(first[0].firstText + first[1].firstText + first[2].firstText, "4/68/129/6");
    EXPECT_EQ(first[2].answerText, "3/2");

    for (int level = 1; level <= 9; ++level) {
        std::set<std::string> bottoms;
        for (const auto& question : conversionRound(level, false)) bottoms.insert(split(question.firstText, "/")[1]);
        EXPECT_EQ(bottoms.count("10"), level < 4 || level > 6) << level;
        EXPECT_EQ(bottoms.count("100"), level > 3) << level;
    }
    for (const auto& question : conversionRound(4, true)) EXPECT_TRUE(question.firstText.starts_with("0.0"));

    auto percentages = percentageRound(1, PercentageAsks::FindWhole);
    ASSERT_EQ(percentages.size(), 10u);
    EXPECT_EQ(percentages[0].answerText + " " + percentages[2].answerText, "100 50");
    for (const auto& question : percentageRound(60, PercentageAsks::FindPart))
        EXPECT_LE(std::stoi(question.whole), 1000);
}

TEST(FractionRows, WrongConversionsHaveTheSameDigitsElsewhere) {
    for (auto [question, answer] : {std::pair{"45/100", "0.45"}, {"7/100", "0.07"}, {"3/10", "0.3"}}) {
        std::set<std::string> all;
        for (int again = 0; again < 50; ++again)
            for (const std::string& each : wrongConversions({.firstText = question, .answerText = answer}, 4)) {
                EXPECT_FALSE(each.ends_with("0")) << "no right answer does";
                all.insert(each);
            }
        const std::string digits = split(question, "/")[0];
        EXPECT_TRUE(std::ranges::any_of(all, [&](auto& each) { return each.ends_with(digits); })) << question;
    }
}

// Whoever looks only at the tops, or only at the bottoms, finds two of each.
TEST(FractionRows, ChoicesAreCrossed) {
    const FractionQuestion simplify[] = {{.firstText = "8/12", .answerText = "2/3"},
                                         {.firstText = "34/94", .answerText = "17/47"},
                                         {.firstText = "2/4", .answerText = "1/2"}},
                           convert[] = {{.firstText = "0.45", .answerText = "45/100"}};
    auto expectCrossed = [](const FractionQuestion& question, auto wrongOnes) {
        for (int again = 0; again < 50; ++again) {
            EXPECT_EQ(wrongOnes(question, 6).size(), 5u);
            std::vector<std::string> all = wrongOnes(question, 4);
            all.push_back(question.answerText);
            std::map<std::string, int> seen;
            for (const std::string& each : all) {
                EXPECT_NE(each, question.firstText);
                ++seen["top " + split(each, "/")[0]], ++seen["bottom " + split(each, "/")[1]];
            }
            EXPECT_EQ(seen.size(), 4u) << question.firstText;
            for (const auto& [number, times] : seen) EXPECT_EQ(times, 2) << question.firstText << ": " << number;
        }
    };
    for (const FractionQuestion& question : simplify) expectCrossed(question, wrongReductions);
    for (const FractionQuestion& question : convert) expectCrossed(question, wrongConversions);
    EXPECT_EQ(wrongReductions(simplify[0], 4)[0], "4/6") << "reduced, but not fully";
}
