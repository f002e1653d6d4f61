/*
 * Types answers key by key into a StepEntry and checks its verdicts and what is written. An entry
 * holds rows of boxes; each key goes into the open box, and a filled row is judged as a whole. A
 * right row opens the next one and the last one gives Right, while a wrong row stays as it is
 * until resume cuts it back to its first slip. Boxes of some kinds fill themselves, which can
 * finish a row without a key.
 */
#include <gtest/gtest.h>

#include "boards/steps/writing.h"

namespace {
using Box = StepBox;

// A = l × w, = 5 × 30, = 150 cm²
std::vector<StepRow> rows() {
    // A and = are given and never typed, × is a sign that is typed unless signs fill themselves,
    // and boxes without a kind are typed.
    Box a{"A", Box::Given}, equals{"=", Box::Given}, times{"×", Box::Sign};
    return {{{a, equals, {"l"}, times, {"w"}}}, {{a, equals, {"5"}, times, {"30"}}}, {{a, equals, {"150"}, {"cm²"}}}};
}

// Only the verdict on the last key comes back, so a Wrong in the middle of the list would go
// unnoticed. No keys at all give Unfinished.
Verdict type(StepEntry& entry, const std::vector<std::string>& keys) {
    Verdict last = Verdict::Unfinished;
    for (const auto& key : keys) last = entry.type(key);
    return last;
}
}  // namespace

TEST(Steps, ARowOpensTheNextOneUntilAllIsRight) {
    StepEntry entry(rows());
    EXPECT_EQ(entry.now().text, "l");  // what is given fills itself
    // Finishing a row that isn't the last one is still Unfinished; that it was right shows in
    // row(), which counts from 0.
    EXPECT_EQ(type(entry, {"l", "×", "w"}), Verdict::Unfinished);
    EXPECT_EQ(entry.row(), 1);
    EXPECT_EQ(type(entry, {"5", "×", "3", "0"}), Verdict::Unfinished);
    EXPECT_EQ(type(entry, {"1", "5", "0", "cm²"}), Verdict::Right);
    EXPECT_EQ(entry.written(2), "A=150cm²");
    EXPECT_EQ(entry.type("7"), Verdict::Unfinished);  // nothing is left to fill
}

TEST(Steps, AWrongRowGoesOnFromItsFirstSlip) {
    StepEntry entry(rows());
    // The + is already wrong, but nothing is said until 31 fills the last box. Then resume keeps
    // the 5, which was right, and drops everything from the + on.
    type(entry, {"l", "×", "w", "5", "+", "3"});
    EXPECT_EQ(entry.type("1"), Verdict::Wrong);
    EXPECT_EQ(entry.row(), 1);
    EXPECT_EQ(entry.written(1), "A=5+31");  // still to be seen
    entry.resume();
    EXPECT_EQ(entry.written(1), "A=5");
    EXPECT_EQ(type(entry, {"×", "3", "0"}), Verdict::Unfinished);
    EXPECT_EQ(entry.row(), 2);
    EXPECT_EQ(type(entry, {"1", "5", "0", "m²"}), Verdict::Wrong);  // a unit is one key, long or short
}

TEST(Steps, ASlipIsToldWithAllThatIsWrongAndTheWholeRightRow) {
    StepEntry entry(rows());
    type(entry, {"l", "×", "w", "6", "×", "4", "0"});
    // Both numbers are marked, though resume would go back only to the first. The given A and the
    // right × stay unmarked.
    EXPECT_EQ(slipOnTheWay(entry), " A = <wrong>6</wrong> × <wrong>40</wrong>\u00A0\u00A0<right>(5 × 30)</right>");
    entry.resume();
    type(entry, {"5", "×", "3", "0", "1", "6", "0", "cm²"});
    EXPECT_EQ(slipOnTheWay(entry), "") << "that is the answer itself";
}

TEST(Steps, BackspaceTakesSignsAndThenBoxesButNothingGiven) {
    StepEntry entry(rows(), true);
    type(entry, {"l", "w", "5", "3"});
    EXPECT_EQ(entry.written(1), "A=5×3");
    entry.back();
    EXPECT_EQ(entry.written(1), "A=5×");
    // The × came by itself after the 5, so one press takes both away: A=5× becomes A=.
    entry.back();
    EXPECT_EQ(entry.written(1), "A=");
    entry.back();  // into the row before
    EXPECT_EQ(entry.written(0), "A=l×");
    // More presses than there is to delete: they stop at the given start of the first row and do
    // no harm.
    for (int i = 0; i < 9; ++i) entry.back();
    EXPECT_EQ(entry.written(0), "A=");
    EXPECT_EQ(type(entry, {"l", "w", "5", "3", "0", "1", "5", "0", "cm²"}), Verdict::Right);
}

TEST(Steps, SignsCanBeLeftToTheGameAtAnyTime) {
    StepEntry entry(rows());
    entry.type("l");
    entry.setSignsFill(true);
    EXPECT_EQ(entry.now().text, "w");
    EXPECT_EQ(type(entry, {"w", "5"}), Verdict::Unfinished);
    EXPECT_EQ(entry.now().text, "30");
    entry.setSignsFill(false);
    // With filling switched off the × is an ordinary sign again, so this takes only the × and the
    // child can put a + in its place.
    entry.back();
    entry.type("+");
    entry.setSignsFill(true);
    EXPECT_EQ(entry.written(1), "A=5×") << "a wrong sign goes as well";
}

TEST(Steps, ARowThatFillsItselfIsJudged) {
    StepEntry entry({{{{"4"}, {"+", Box::Given}, {"8", Box::Copied}}}});
    entry.type("7");
    // Filling the 8 completes 7+8, so the verdict comes from setFilled and not from a key. After
    // resume a single 4 is enough, as the rest fills itself again.
    EXPECT_EQ(entry.setFilled(Box::Copied), Verdict::Wrong);
    entry.resume();
    EXPECT_EQ(entry.type("4"), Verdict::Right);
}

TEST(Steps, ASlipStaysInItsBoxAfterOthersHaveFilledThemselves) {
    StepEntry entry({{{{"8", Box::Copied}, {"×", Box::Given}, {"27"}}}});
    // The row is 8 × 27, but 29 goes into the first box as an attempt at 27 × 8. The copied 8 then
    // takes the other box.
    type(entry, {"2", "9"});  // 27 × 8 is as right
    EXPECT_EQ(entry.setFilled(Box::Copied), Verdict::Wrong);
    entry.resume();
    entry.type("7");
    // The slip took the whole 29 with it, not just the 9, so the 7 stands alone and has to go
    // before 27 can be typed.
    EXPECT_EQ(entry.written(0), "7");
    entry.back();
    EXPECT_EQ(type(entry, {"2", "7"}), Verdict::Right);
}

TEST(Steps, SignsThatFillThemselvesFollowWhatIsWritten) {
    auto given = [](const char* text) { return Box{text, Box::Given}; };
    StepEntry entry(
        {{{given("12"), given("-"), given("4"), given("+"), given("8")}}, {{{"8"}, {"+", Box::Sign}, {"8"}}}}, 0,
        inAnyWay);
    // The row above is 12 - 4 + 8 = 16. A 2 can't begin 8 + 8, but it begins 20 - 4, so the sign
    // that fills itself becomes a minus. Once the 2 is gone, 8 and 8 get their plus back.
    entry.type("2");  // 20 - 4
    entry.setSignsFill(true);
    EXPECT_EQ(entry.rows()[1].boxes[1].text, "-");
    entry.back();
    EXPECT_EQ(type(entry, {"8", "8"}), Verdict::Right);
}

TEST(Steps, TheNumbersOfATurnedFormulaTurnWithIt) {
    StepEntry entry(rows());
    type(entry, {"w", "×", "l"});
    // After w × l the next row expects 30 × 5 first, but 5 × 30 is accepted too: once 5 is
    // written, 30 is what remains.
    EXPECT_EQ(entry.now().text, "30") << "two places";
    type(entry, {"5", "×"});
    EXPECT_EQ(entry.now().text, "30") << "or as before";
    EXPECT_EQ(type(entry, {"3", "0", "1", "5", "0", "cm²"}), Verdict::Right);
}

TEST(Steps, ANumberMayBeginLikeAnother) {
    StepRow row{{{"2"}, {"×", Box::Sign}, {"21"}}};
    StepEntry filled({row}, Box::Sign);
    // The first 2 could be the whole number 2 or the start of 21, so the × must not close the box
    // too early. The next key, 1, decides for 21 × 2.
    EXPECT_EQ(type(filled, {"2", "1", "2"}), Verdict::Right);
    EXPECT_EQ(filled.written(0), "21×2");
    StepEntry typed({row});
    typed.type("2");
    const auto keys = typed.keys({"1", "2", "3"}, {"+", "×"});
    // After a 2 the child may go on with a digit or with ×, so both are offered; the empty text
    // keeps a place without a key.
    EXPECT_EQ((std::vector(keys.begin(), keys.begin() + 5)), (std::vector<std::string>{"1", "2", "3", "×", ""}));
    EXPECT_EQ(type(typed, {"1", "×", "2"}), Verdict::Right);
}

TEST(Steps, KeysKeepTheirPlacesInRowsWithoutSigns) {
    StepEntry entry({{{{"3"}, {"+", Box::Sign}, {"1"}}}, {{{"4"}}}});
    const size_t places = entry.keys({"1"}, {"+"}).size();
    type(entry, {"3", "+", "1"});
    EXPECT_EQ(entry.keys({"1"}, {"+"}).size(), places);
}

TEST(Steps, WhoWidensAFractionDoesNotReduceIt) {
    auto part = [](Box::Place place) {
        return std::vector<Box>{{"6", Box::Given, place}, {"×", Box::Sign, place}, {"2", Box::Typed, place}};
    };
    StepRow row{part(Box::Above)};
    for (const Box& box : part(Box::Below)) row.boxes.push_back(box);
    StepEntry entry({row});
    // 6÷2 over 6÷2 has the same value as 6×2 over 6×2, so equal value alone isn't enough here. The
    // signs above and below are both judged.
    EXPECT_EQ(type(entry, {"÷", "2", "÷", "2"}), Verdict::Wrong);
    entry.resume();
    EXPECT_EQ(type(entry, {"×", "2", "×", "2"}), Verdict::Right);
}

TEST(Steps, TermsAndFactorsMayComeInAnyOrder) {
    auto isRight = [](const std::vector<std::string>& row, const std::vector<std::string>& typed) {
        StepRow boxes;
        // Only numbers, l and w are typed; signs, brackets and other letters are given. So the
        // keys below hold nothing but the numbers in their new order.
        for (const std::string& text : row)
            boxes.boxes.push_back({text, Box{text}.isNumber() || text == "l" || text == "w" ? Box::Typed : Box::Given});
        StepEntry entry({boxes});
        return type(entry, typed) == Verdict::Right;
    };
    EXPECT_TRUE(isRight({"A", "=", "l", "×", "w"}, {"w", "l"}));
    EXPECT_TRUE(isRight({"7", "+", "5"}, {"5", "7"}));
    EXPECT_TRUE(isRight({"14", "×", "7"}, {"7", "1", "4"}));
    EXPECT_TRUE(isRight({"1", "+", "12", "+", "1"}, {"1", "2", "1", "1"}));
    // Factors and terms are both turned: 15 × 4 + 3 × 2.
    EXPECT_TRUE(isRight({"2", "×", "3", "+", "4", "×", "15"}, {"1", "5", "4", "3", "2"}));
    EXPECT_TRUE(isRight({"2", "(", "3", "+", "4", ")"}, {"2", "4", "3"}));
    EXPECT_FALSE(isRight({"7", "+", "5"}, {"5", "5"}));
    EXPECT_FALSE(isRight({"7", "-", "5"}, {"5", "7"}));
    EXPECT_TRUE(isRight({"3", "+", "4", "+", "5", "-", "2"}, {"5", "3", "4", "2"}));
    EXPECT_TRUE(isRight({"9", "-", "3", "×", "2"}, {"9", "2", "3"}));
    // A number takes its sign along: 9 - 2 + 3 is 10 and not 8. In the same way 9 ÷ 2 × 3 isn't 9
    // ÷ 3 × 2, and 3 + 2 × 4 is 11 where 2 + 3 × 4 is 14.
    EXPECT_FALSE(isRight({"9", "-", "3", "+", "2"}, {"9", "2", "3"}));
    EXPECT_FALSE(isRight({"9", "÷", "3", "×", "2"}, {"9", "2", "3"}));
    EXPECT_FALSE(isRight({"2", "+", "3", "×", "4"}, {"3", "2", "4"}));
    EXPECT_FALSE(isRight({"2", "+", "3", "^", "2"}, {"3", "2", "2"}));
    EXPECT_FALSE(isRight({"2", "^", "3", "×", "4"}, {"2", "4", "3"}));
    EXPECT_FALSE(isRight({"5", "+", "2", "x"}, {"2", "5"}));
    EXPECT_FALSE(isRight({"√", "9", "+", "4"}, {"4", "9"}));
}
