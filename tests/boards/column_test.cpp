/*
 * Checks column sums at three stages: planFor turns a sum and its settings into cells and the
 * order in which they are asked, ColumnEntry takes keys one at a time against that plan, and
 * ColumnBoard gives the cells their places. Worked examples and hand-made cases fix exact orders
 * and judgements, while random sums are typed from the plan's own cells and compared with plain
 * integer arithmetic. Numbers are units with a count of decimal places, so {665, 1} is 66.5. Keys
 * follow the order of the plan, mostly from the right, and so a typed string often reads
 * backwards.
 */
#include <gtest/gtest.h>

#include <cstring>

#include "boards/column/board.h"
#include "boards/column/entry.h"
#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/random.h"
#include "platform/world/world.h"

namespace {
// "66.5" gives the units 665 and, with the point at index 2 of 4 characters, 4 - 2 - 1 = 1 place.
ColumnNumber numberOf(const std::string& text) {
    auto point = text.find('.');
    return {std::stoll(replaced(text, ".", "")), point == text.npos ? 0 : static_cast<int>(text.size() - point) - 1};
}

// "2 c1 13": c a carry, b a borrow, a point fills itself.
std::string orderOf(const ColumnPlan& plan) {
    // Cells that aren't in plan.order, such as those that fill themselves, don't appear here
    // unless the plan asks for them.
    std::string text;
    for (int index : plan.order) {
        const ColumnCell& cell = plan.cells[index];
        std::string kind = cell.kind == CellKind::Carry ? "c" : cell.kind == CellKind::Borrow ? "b" : "";
        text += (text.empty() ? "" : " ") + kind + (cell.text == "×" ? "*" : cell.text);
    }
    return text;
}

void write(ColumnEntry& entry, const std::string& text) {
    for (char c : text) entry.type(c);
}

// The lower bound is at least 1, so the number can serve as a divisor.
long long withDigits(int digits) {
    return chance().between(digits == 1 ? 1 : static_cast<int>(std::pow(10, digits - 1)),
                            static_cast<int>(std::pow(10, digits)) - 1);
}
}  // namespace

TEST(ColumnPlan, WritesTheWorkedExamplesInTheirOrder) {
    // The path is relative, so the tests have to run from the folder that holds tests.
    auto text = readFile("tests/boards/column_examples.txt");
    ASSERT_TRUE(text);
    int count = 0;
    for (const auto& line : split(*text, "\n")) {
        if (line.empty() || line[0] == '#') continue;
        // A line has three parts: the sum with spaces around its sign, the way of writing it, and
        // the expected order.
        auto parts = split(line, "|");
        auto words = split(trimmed(parts[0]), " ");
        ColumnSum sum{.sign = words[1][0], .numbers = {numberOf(words[0]), numberOf(words[2])}};
        if (line.starts_with("7 / 2")) sum.quotientPlaces = 1;
        ColumnSettings settings;
        std::string way = trimmed(parts[1]);
        settings.fromTens = way == "from the tens";
        if (way == "no carries") settings.carries = Carries::None;
        EXPECT_EQ(orderOf(planFor(sum, settings)), trimmed(parts[2])) << line;
        ++count;
    }
    // Keeps the test from passing when the examples have been lost or are all skipped.
    EXPECT_GT(count, 25);
}

// Goes through the four signs in turn. The expected result is computed on the units alone, which
// works because numbers that are added or subtracted share their places.
TEST(ColumnEntry, WrittenAsPlannedEverySumIsRight) {
    for (int i = 0; i < 4000; ++i) {
        char sign = "+-*/"[i % 4];
        int first = chance().between(1, sign == '*' ? 4 : 6),
            second = chance().between(1, sign == '*'   ? std::min(first, 3)
                                         : sign == '/' ? std::min(first, 2)
                                                       : first);
        ColumnSum sum{.sign = sign, .numbers = {{withDigits(first)}, {withDigits(second)}}};
        // Keeps differences from going below zero; the line after it leaves out divisions whose
        // quotient would be 0.
        if (sign == '-' && sum.numbers[0].units < sum.numbers[1].units) std::swap(sum.numbers[0], sum.numbers[1]);
        if (sign == '/' && sum.numbers[0].units < sum.numbers[1].units) continue;
        if (sign == '+' && chance().oneIn(3)) sum.numbers.push_back({withDigits(first)});
        if ((sign == '+' || sign == '-') && chance().oneIn(3))
            for (auto& number : sum.numbers) number.places = first > 1 ? 1 : 0;
        if (sign == '*' && chance().oneIn(2))
            for (auto& number : sum.numbers) number.places = chance().below(4);
        // The places of a product add up, as in 66.5 × 3.6 with 1 + 1 = 2; a sum or difference
        // keeps those of its numbers.
        int places = sum.numbers[0].places + (sign == '*' ? sum.numbers[1].places : 0);
        ColumnSettings settings;
        settings.carries = static_cast<Carries>(chance().below(4));
        settings.fromTens = chance().oneIn(2);
        settings.leftToRight = chance().oneIn(4);
        long long a = sum.numbers[0].units, b = sum.numbers[1].units,
                  wanted = sign == '+'   ? a + b + (sum.numbers.size() > 2 ? sum.numbers[2].units : 0)
                           : sign == '-' ? a - b
                           : sign == '*' ? a * b
                                         : a / b;
        ColumnEntry entry(sum, settings);
        ASSERT_EQ(Decimal::read(entry.plan().answer), (ColumnNumber{wanted, places}.value())) << sum.text();
        for (int key = 0; !entry.isComplete(); ++key) {
            // An entry that never completes fails here instead of looping for ever.
            ASSERT_LT(key, 200) << sum.text();
            if (chance().oneIn(6)) {  // a slip, taken back
                auto before = entry.written();
                entry.type(static_cast<char>('0' + chance().below(10)));
                entry.back();
                ASSERT_EQ(entry.written(), before) << sum.text();
            }
            // Cursor and cell are fetched anew for each key, since typing moves the one and can
            // change the plan that holds the other.
            int place = entry.cursor();
            const ColumnCell& cell = entry.plan().cells[entry.plan().order[place]];
            std::string already = entry.textOf(place);
            // The count of characters already in the cell picks the next one: in "12" with the 1
            // written, the 2. The minimum keeps the index within the text.
            entry.type(cell.text[std::min(already.size(), cell.text.size() - 1)]);
        }
        ASSERT_TRUE(entry.isRight()) << sum.text() << " " << entry.answer();
        ASSERT_EQ(Decimal::read(entry.answer()), Decimal::read(entry.plan().answer)) << sum.text();
    }
}

TEST(ColumnEntry, JudgesAsATeacherWould) {
    ColumnEntry sum({'+', {{47}, {38}}}, {});
    // 47 + 38 is asked as 5, carry 1, then 8. Here 9 stands for the carry, and the digits of 85
    // are still right.
    write(sum, "59");  // the carry is a slip ...
    EXPECT_FALSE(sum.isComplete());
    write(sum, "8");
    EXPECT_TRUE(sum.isRight());  // ... but the result is right

    ColumnEntry product({'*', {{158}, {94}}}, {});
    // 29326 is 632 from the right with its carries, 9 standing for the 3. 0272514 is 14220 with
    // the carries 7 and 5, its last cell holding 14, and 25841 is the sum 14852.
    write(product, "29326027251425841");  // 158 × 4 carries 3, then 2
    EXPECT_TRUE(product.isRight());
    // The last key was the leading 1 of 14852; a 2 there spoils the answer itself, not just the
    // work.
    product.back();
    write(product, "2");
    EXPECT_FALSE(product.isRight());

    ColumnEntry table({'*', {{8}, {9}}}, {});
    // A product from the table is typed from the left, without a carry.
    write(table, "72");  // as one writes it
    EXPECT_TRUE(table.isRight());

    ColumnEntry difference({'/', {{47}, {3}}}, {});
    write(difference, "137");
    EXPECT_EQ(difference.written(), (Written{"1", "3", "7"}));
    write(difference, "25");  // slipped: 4 - 3 is 1
    EXPECT_FALSE(difference.isRight());

    ColumnEntry zeros({'/', {{47}, {5}}}, {});
    write(zeros, "94502");  // 02 for 2
    EXPECT_TRUE(zeros.isComplete());
    EXPECT_TRUE(zeros.isRight());
    EXPECT_EQ(zeros.plan().remainder, "2");

    ColumnEntry retry({'*', {{47}, {86}}}, {});
    // Resuming writes the places before the fifth as planned. For 47 × 6 these begin with 2, the
    // carry 4 and 28, which is 24 + 4 in one cell.
    retry.resume(5);
    EXPECT_EQ(retry.cursor(), 5);
    EXPECT_EQ(retry.written()[2], "28");
}

TEST(ColumnEntry, TellsWhichLineIsWrongWhereTheAnswerIsRight) {
    ColumnEntry division({'/', {{9}, {4}}}, {.remainders = true});
    // Quotient 2 and remainder 1 are right; only the product between them, 7 for 8, is not.
    write(division, "271");
    EXPECT_EQ(division.slipOnTheWay(), "2×4=<wrong>7</wrong>\u00A0\u00A0<right>(8)</right>");
    ColumnEntry product({'*', {{24}, {13}}}, {.carries = Carries::Filled});
    // The carries fill themselves, so the keys are 2 6 for 72 with its slip, 0 4 2 for 240 and 2 1
    // 3 for 312.
    write(product, "26042213");
    EXPECT_EQ(product.answer(), "312");
    EXPECT_EQ(product.slipOnTheWay(), "24×3=<wrong>62</wrong>\u00A0\u00A0<right>(72)</right>");
}

// The list that correct returns also has the cells that were never reached, not just the wrong
// ones.
TEST(ColumnEntry, CorrectsOnlyWhatWasWrong) {
    const struct {
        ColumnSum sum;
        const char *written, *corrected;
    } cases[] = {
        {{'+', {{111}, {170}}}, "184", "2"},            // 481
        {{'/', {{92}, {4}}}, "14529", "2 8 1 3 12 0"},  // the 2 has come down all the same
    };
    for (const auto& [sum, written, corrected] : cases) {
        ColumnEntry entry(sum, {});
        write(entry, written);
        std::string changed;
        for (int cell : entry.correct()) changed += (changed.empty() ? "" : " ") + entry.plan().cells[cell].text;
        EXPECT_EQ(changed, corrected) << sum.text();
        EXPECT_TRUE(entry.isRight()) << sum.text();
    }
}

TEST(ColumnEntry, CarriesCanFillThemselvesFromAnyDigitOn) {
    ColumnEntry entry({'-', {{312}, {159}}}, {});
    // 312 - 159 starts by borrowing: the tens become 0 and the ones 12, of which only the 1 is
    // typed.
    write(entry, "01");  // half of the borrowed 12
    entry.setCarries(Carries::Filled);
    write(entry, "3");
    // Filling completes the 12, and once the 3 is typed, the next borrowing, 2 and 10, appears by
    // itself.
    EXPECT_EQ(entry.written(), (Written{"0", "12", "3", "2", "10"}));
    entry.setCarries(Carries::Typed);
    write(entry, "51");
    EXPECT_TRUE(entry.isRight());
}

TEST(ColumnEntry, AsksHiddenDigitsFromTheRight) {
    ColumnSettings settings;
    settings.finds = Finds::Digits;
    // One entry for each column from the right, naming the row whose digit is hidden: the 6 of
    // 586, the tens 3 of the sum 933 and the 3 of 347.
    settings.hidden = {1, 2, 0};
    ColumnEntry entry({'+', {{347}, {586}}}, settings);
    write(entry, "633");
    EXPECT_TRUE(entry.isRight());
    entry.back();
    entry.type('4');
    EXPECT_FALSE(entry.isRight());
    // Places count from 0 in the order asked, so 2 is the third digit.
    EXPECT_EQ(entry.firstWrong(), 2);
}

// 105 - 98 is 007 in three columns, but one key completes it, with or without borrowing and in
// both layouts.
TEST(ColumnEntry, FromTheLeftADifferenceHasNoLeadingZeros) {
    for (Carries carries : {Carries::Typed, Carries::None})
        for (bool inOneLine : {false, true}) {
            ColumnEntry entry({'-', {{105}, {98}}}, {.carries = carries, .leftToRight = true, .inOneLine = inOneLine});
            entry.type('7');
            EXPECT_TRUE(entry.isComplete() && entry.isRight());
        }
}

TEST(ColumnPlan, InOneLineAnAnswerHasAsManyPlacesAsItsQuestion) {
    const ColumnSum sum{'-', {{9580, 3}, {7220, 3}}};  // three places in columns
    const ColumnSettings typed{.carries = Carries::None, .leftToRight = true, .inOneLine = true};
    // The difference is 2.360, but in one line the last zero isn't asked for.
    EXPECT_EQ(orderOf(planFor(sum, typed)), "2 . 3 6");
    ColumnSettings chosen = typed;
    chosen.choices = true, chosen.longestChoice = 5;
    EXPECT_EQ(planFor(sum, chosen).answer, "2.36");
    // A chosen number goes into one cell as a whole, not digit by digit.
    EXPECT_EQ(planFor(sum, chosen).result.size(), 1u) << "a shorter number would leave a hole";
}

TEST(ColumnEntry, AsksTheWholeHiddenNumber) {
    struct Case {
        ColumnSum sum;
        int row;
        bool leftToRight;
        const char* typed;
    };
    // Rows count from 0, so 2 is the result. From the right 52 is typed as 25 and 132 as 231.
    for (const auto& [sum, row, leftToRight, typed] : {
             Case{{'-', {{52}, {47}}}, 0, false, "25"},  // longer than the difference
             Case{{'-', {{52}, {47}}}, 1, true, "47"},
             Case{{'+', {{85}, {47}}}, 2, false, "231"},
             Case{{'+', {{85}, {47}}}, 2, true, "132"},
         }) {
        ColumnSettings settings{
            .carries = Carries::None, .leftToRight = leftToRight, .finds = Finds::Row, .askedRow = row};
        ColumnEntry entry(sum, settings);
        // Without carries the plan has one place for each digit of the hidden number, even where
        // the result is shorter: 52 - 47 has one digit, its first number two.
        EXPECT_EQ(entry.plan().order.size(), strlen(typed)) << sum.text() << " " << row;
        write(entry, typed);
        EXPECT_TRUE(entry.isRight()) << sum.text() << " " << row;
        EXPECT_EQ(entry.answer(), entry.plan().answer) << sum.text() << " " << row;
    }
}

TEST(ColumnPlan, AMissingFactorIsTheAnswerToChoose) {  // 3 × □ = 6
    // The hidden digit is in row 1 of the only column, the second factor.
    for (bool choices : {false, true})
        EXPECT_EQ(planFor({'*', {{3}, {2}}}, {.choices = choices, .finds = Finds::Digits, .hidden = {1}}).answer, "2");
}

TEST(ColumnPlan, ACarryHelpsOnceItsHiddenDigitIsAsked) {
    struct Case {
        ColumnSum sum;
        std::vector<int> hidden;
        const char *helps, *struck;  // "4@1": a 4 that appears with the second digit
    };
    for (const auto& [sum, hidden, helps, struck] : {
             Case{{'+', {{47}, {38}}}, {0, 0}, "1@1", ""},
             Case{{'-', {{52}, {27}}}, {1, 1}, "12@0 4@1", "25"},
             Case{{'-', {{52}, {27}}}, {0, 0}, "4@1", ""},  // 12 would give the 2 away
             Case{{'*', {{47}, {6}}}, {0, 0}, "4@1", ""},
         }) {
        std::string found, crossed;
        ColumnPlan plan = planFor(sum, {.carries = Carries::Filled, .finds = Finds::Digits, .hidden = hidden});
        for (const ColumnCell& cell : plan.cells) {
            if (plan.rows[cell.row].isSmall())
                found += (found.empty() ? "" : " ") + cell.text + "@" + std::to_string(cell.shownAt);
            // Each struck digit is put in front of those before it, so 25 means that the 5 and
            // then the 2 of 52 are crossed out.
            if (cell.struckAt >= 0) crossed.insert(0, cell.text);
        }
        EXPECT_EQ(found, helps) << sum.text();
        EXPECT_EQ(crossed, struck) << sum.text();
    }
}

TEST(ColumnPlan, AChosenNumberHasItsPlacesWhereItIsAsked) {
    ColumnPlan product =
        planFor({'*', {{959}, {8}}}, {.choices = true, .longestChoice = 2, .finds = Finds::Digits, .hidden = {1}});
    EXPECT_EQ(product.answer, "8");
    // The answer has one digit but the longest choice two, so room is kept for both in the row of
    // the second number.
    ASSERT_EQ(product.result.size(), 2u);
    for (int place : product.result) EXPECT_EQ(product.rows[product.cells[place].row].name, "Digit_2");
}

TEST(ColumnPlan, TheLineAboveAnAnswerIsAsLong) {
    for (const ColumnSettings& settings : {ColumnSettings{.choices = true, .longestChoice = 5}, {.longForm = false}}) {
        // 90 × 14 is 1260, with four digits; the first settings offer choices of five, and the
        // line has to cover those too.
        const ColumnPlan plan = planFor({'*', {{90}, {14}}}, settings);
        EXPECT_EQ(plan.rules[0].to, plan.columns());
    }
    // Both factors have three digits, but the longest partial product has five, and the line
    // reaches that far.
    EXPECT_EQ(planFor({'*', {{324}, {213}}}, {}).rules[0].to, 5) << "above 64800";
}

TEST(ColumnSheet, APointHasRoomInEachNumber) {  // 66.5 × 3.6 = 239.40
    World world;
    auto board = Object::make("Board", world.root())->add<ColumnBoard>();
    board->object->setSizeDelta({600, 600});
    for (bool choices : {false, true}) {
        const ColumnPlan plan = planFor({'*', {{665, 1}, {36, 1}}}, {.choices = choices});
        board->show(plan, {}, 0);
        auto middle = [&](int row, int column) {
            const auto cell = std::ranges::find_if(plan.cells, [&](const ColumnCell& each) {
                return each.kind == CellKind::Digits && each.row == row && each.column == column;
            });
            return board->cell(static_cast<int>(cell - plan.cells.begin()))->worldRect().centre().x;
        };
        // The usual distance of two columns, counted from the right: the last two digits of 239.40
        // have no point between them.
        const float apart = middle(plan.answerRow, 0) - middle(plan.answerRow, 1);
        for (const ColumnCell& cell : plan.cells) {
            // The digits on both sides of a point have to stand more than a tenth further apart
            // than that.
            if (cell.kind == CellKind::Point)
                EXPECT_GT(middle(cell.row, cell.column - 1) - middle(cell.row, cell.column), apart * 1.1f) << cell.row;
            // Only single digits are compared, as a cell with several has its middle between
            // columns.
            if (plan.rows[cell.row].role == RowRole::Work && cell.kind == CellKind::Digits && cell.text.size() == 1)
                EXPECT_EQ(middle(cell.row, cell.column), middle(plan.answerRow, cell.column)) << "above the sum";
        }
    }
}

TEST(ColumnSheet, DigitsOfOneCellStandInTheirColumns) {  // 625 below the point of 314 ÷ 125 = 2.51
    World world;
    auto board = Object::make("Board", world.root())->add<ColumnBoard>();
    board->object->setSizeDelta({600, 600});
    // The last 2 asks for two places in the quotient: 314 - 250 leaves 64, and 625 is then taken
    // from 640.
    const ColumnPlan plan = planFor({'/', {{314}, {125}}, 2}, {});
    board->show(plan, {}, 0);
    const auto product = std::ranges::find(plan.cells, "625", &ColumnCell::text);
    ASSERT_NE(product, plan.cells.end());
    const Object* digits = board->cell(static_cast<int>(product - plan.cells.begin()));
    // From right to left, like the columns: Txt_3 is the last digit of 625, and i counts the
    // columns to its left.
    const char* names[] = {"Txt_3", "Txt_2", "Txt"};
    for (int i = 0; i < 3; ++i) {
        const auto above = std::ranges::find_if(plan.cells, [&](const ColumnCell& cell) {
            return cell.row == 1 && cell.kind == CellKind::Digits && cell.column == product->column + i;
        });
        const Object* digit = board->cell(static_cast<int>(above - plan.cells.begin()));
        EXPECT_NEAR(digits->find(names[i])->worldRect().centre().x, digit->worldRect().centre().x, 0.01f) << names[i];
    }
}

TEST(ColumnEntry, HalfANumberChangesNothingThatFollows) {
    ColumnEntry entry({'/', {{104}, {3}}}, {.remainders = true});
    // 104 / 3 begins with 3, 9 and 1; the 4 comes down, and the second digit of the quotient is 4.
    // Next is 4 × 3 = 12.
    write(entry, "39144");
    auto cells = entry.plan().cells.size();
    entry.type('1');  // of 12
    EXPECT_EQ(entry.plan().cells.size(), cells);
    // The first 2 completes the 12, the second is the remainder.
    write(entry, "22");
    EXPECT_TRUE(entry.isRight());
    EXPECT_EQ(entry.plan().remainder, "2");
    EXPECT_EQ(entry.plan().cells.back().kind, CellKind::Remainder);
}
