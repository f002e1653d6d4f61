/*
 * Shows expressions in a row and checks which cells they become and where those cells stand. The
 * fixture hangs a row of 600 by 200 units under the root of a World; a test calls show and then
 * reads cells by index, counted in the order in which told lists them. Lines of fractions, roots
 * and boxes take an index too, while brackets of a group, tags and carets take none. Positions are
 * compared in the row's own units with y growing upwards, so a greater y stands higher.
 */
#include "boards/expression_row.h"

#include <gtest/gtest.h>

#include "boards/answer_box.h"
#include "platform/draw/text.h"
#include "platform/show/text.h"
#include "platform/world/world.h"

namespace {
class ExpressionRowTest : public testing::Test {
protected:
    World game;
    Ref<ExpressionRow> row;
    void SetUp() override {
        Object* object = Object::make("Row");
        object->setSizeDelta({600, 200});
        row = object->add<ExpressionRow>();
        object->setParent(game.root());
    }
    // Goes through the world and back by the row's inverse, so cells at different depths or scales
    // below the row can be compared with each other.
    Rect place(Object* cell) {  // in units of the row
        return (row->object->toWorld().inverse() * cell->toWorld()).boundsOf(cell->rect());
    }
    Rect at(size_t cell) { return place(row->cells()[cell]); }
    // Boxes come out as ~ just like lines and roots, so the tests count boxes separately.
    std::string told() {  // lines and roots have no text
        std::string all;
        for (const auto& cell : row->cells()) {
            auto text = cell->get<Text>();
            all += (all.empty() ? "" : " ") + (text ? text->text() : "~");
        }
        return all;
    }
};
}  // namespace

TEST_F(ExpressionRowTest, EverySignIsACell) {
    // A run of □ is one box, but ∘ and _ are boxes of their own: □□/_ gives box, line, box. Typed
    // signs turn into printed ones, as * into ×. Unfinished input such as ((1/ still shows what is
    // there, with a line that has nothing below it.
    const struct {
        const char *expression, *cells;
        size_t boxes;
    } cases[] = {
        {"3x^2+√16=□", "3 x 2 + ~ 16 = ~", 1},
        {"12 + 3*4-5", "12 + 3 × 4 − 5", 0},
        {"{2-(1.5+d1)}÷4", "{ 2 − ( 1.5 + d1 ) } ÷ 4", 0},
        {"1/2=□□/_", "1 ~ 2 = ~ ~ ~", 2},
        {"1/2∘3/4", "1 ~ 2 ~ 3 ~ 4", 1},
        {"√5cm²", "~ 5 cm²", 0},
        {"x=∘□/∘□", "x = ~ ~ ~ ~ ~", 4},
        {"", "", 0},
        {")+^2√", ") + 2 ~", 0},
        {"((1/", "( ( 1 ~", 0},
    };
    for (const auto& [expression, cells, boxes] : cases) {
        row->show(expression);
        EXPECT_EQ(told(), cells) << expression;
        EXPECT_EQ(row->boxes().size(), boxes) << expression;
    }
}

TEST_F(ExpressionRowTest, PartsStandWhereTheyStandOnPaper) {
    row->show("3x^2");
    EXPECT_LT(at(2).height(), at(1).height());
    EXPECT_GT(at(2).centre().y, at(1).centre().y);
    EXPECT_GE(at(2).min.x, at(1).max.x);

    row->show("5+3x/12");  // 3 and x above the line, 12 below it
    // The cells are 5, +, 3, x, line, 12, so the line has index 4 although it is drawn around its
    // neighbours.
    Rect line = at(4);
    for (size_t above : {2, 3}) EXPECT_GE(at(above).min.y, line.max.y);
    EXPECT_LE(at(5).max.y, line.min.y);
    EXPECT_NEAR(at(5).centre().x, line.centre().x, 0.1);
    EXPECT_LE(line.min.x, at(2).min.x);
    EXPECT_GE(line.max.x, at(3).max.x);
    EXPECT_LT(at(1).max.x, line.min.x);

    row->show("1/2∘3/4");  // the box belongs to none of the fractions
    EXPECT_LT(at(1).max.x, at(3).min.x);
    EXPECT_GT(at(5).min.x, at(3).max.x);

    row->show("8/∘□");  // the sign of a number belongs to it
    for (const auto& box : row->boxes()) EXPECT_LE(place(box).max.y, at(1).min.y);

    row->show("√(x+1)-2");
    // Cell 5 is the closing bracket and cell 6 the minus: the root has to reach over the whole
    // bracket and end before what follows.
    EXPECT_GT(at(0).max.x, at(5).max.x);
    EXPECT_LT(at(0).max.x, at(6).min.x);
    EXPECT_GT(at(0).max.y, at(1).max.y);

    row->show("8÷2");
    EXPECT_EQ(at(0).min.y, at(2).min.y);
    // The same text is shown twice: ÷ stays a sign between its numbers until fractions is set, and
    // then becomes a line with 8 above 2. It takes a new show here to see the difference.
    row->fractions = true;
    row->show("8÷2");
    EXPECT_GT(at(0).min.y, at(2).max.y);
}

TEST_F(ExpressionRowTest, FillsTheRoomAndStaysInIt) {
    const std::string sum = "12345+67890";
    for (const std::string& expression :
         {std::string("x=□"), sum, sum + "-" + sum + "=□□□□", std::string("(((1/2)^2+√3)/(4-∛5))^2"),
          std::string(300, '('), std::string(300, '^')})
        for (Vec room : {Vec{600, 200}, {600, 40}, {90, 300}, {90, 301}, {0, 0}}) {
            row->enough = room.y > 300 ? 1 : 0.6f;
            row->object->setSizeDelta(room);
            row->show(expression);
            // A cell that lies inside is equal to its own intersection with the room. The margin
            // of 0.1 only takes up rounding.
            Rect around = place(row->object).grownBy(0.1f);
            for (const auto& cell : row->cells())
                EXPECT_EQ(intersected(place(cell), around), place(cell)) << expression << " " << room.x << cell->name;
        }
    row->object->setSizeDelta({400, 200});
    row->show("□□□□□∘□□□□□");
    EXPECT_GT(at(0).min.y, at(2).max.y) << "signs that aren't written yet break a line, too";
    row->show(sum + "=" + sum);
    EXPECT_GT(at(0).min.y, at(4).max.y) << "two lines are larger than one";
    // There is no new show before the next check: the change of height alone has to lay the row
    // out again and bring both sums onto one line.
    row->object->setSizeDelta({400, 40});
    EXPECT_EQ(at(0).centre().y, at(4).centre().y);
    row->object->setSizeDelta({360, 480});
    // The cells are 30, 5, ÷, 30, 3, =, box. So the quotient stays together in the first line and
    // the break comes before cell 5, the sign of equality.
    row->show("30^5÷30^3=□□□");
    EXPECT_EQ(at(0).centre().y, at(2).centre().y) << "two lines are large enough";
    EXPECT_GT(at(0).min.y, at(5).max.y);
}

TEST_F(ExpressionRowTest, WhatWrapsGoesOnBelowWhereItReadsBest) {
    row->enough = 1;
    row->object->setSizeDelta({400, 300});
    row->show("12+34+56=<wrong>112</wrong>\u00A0\u00A0<right>(102)</right>\n=12+<wrong>100</wrong>");
    // Tags and fixed spaces are no cells: 112 is cell 6, the bracket around 102 runs from 7 to 9,
    // and 11 is the 12 in the line that the \n begins.
    const float first = at(0).centre().y, answer = at(6).centre().y, next = at(11).centre().y;
    EXPECT_EQ(at(4).centre().y, first);
    EXPECT_LT(answer, first) << "before the sign of equality";
    EXPECT_EQ(at(9).centre().y, answer) << "the right one stays whole";
    EXPECT_LT(next, answer);
    EXPECT_GT(at(0).height(), 50);

    row->enough = 0.6f;
    row->object->setSizeDelta({488, 198});
    row->show(
        "77%\u00A0of\u00A077=□\u00A0\u00A0<right>(59.3)</right>\n77/100×<wrong>67</wrong>=n\u00A0\u00A0<right>(77/"
        "100×77=n)</right>");
    // Gives the height at which a cell stands, not how tall it is. Counted from the end, the cells
    // are ), n, = and 77, so the check compares n with the 77 before it.
    auto heightOf = [&](size_t cell) { return at(cell).centre().y; };
    const size_t last = row->cells().size() - 1;
    EXPECT_NEAR(heightOf(last - 1), heightOf(last - 3), 1) << "what stands in brackets stays whole if it can";
}

TEST_F(ExpressionRowTest, StepsStandSignUnderSign) {
    row->show("x+5=12\nx=12-5\nx=_□□");
    // Cells 3, 6 and 11 are the three signs of equality. The lines have different lengths on their
    // left, so they can't all begin at the same place.
    EXPECT_NEAR(at(3).min.x, at(6).min.x, 0.01);
    EXPECT_NEAR(at(3).min.x, at(11).min.x, 0.01);
    EXPECT_GE(at(3).min.y, at(6).max.y);
    EXPECT_NEAR(at(0).height(), at(10).height(), 0.01);
    // _ leaves room for less than □□ does, which is one box for two digits.
    EXPECT_GT(at(13).width(), at(12).width());
}

TEST_F(ExpressionRowTest, EquationsStandApartWhereThereIsRoom) {
    row->breaks = false;
    row->show("x+x=12\nx+y=9\ny=3");
    // Measures the gap between two signs of equality, from the bottom of the upper one to the top
    // of the lower one.
    auto between = [&](size_t cell, size_t below) { return at(cell).min.y - at(below).max.y; };
    const float close = between(3, 8);
    row->object->setSizeDelta({600, 600});
    EXPECT_GT(between(3, 8), 2 * close);
    EXPECT_NEAR(between(3, 8), between(8, 11), 0.1f);
    // The row's units have their zero in its middle, so a centred block reaches as far up as it
    // reaches down.
    EXPECT_NEAR(at(3).max.y, -at(11).min.y, 0.1f) << "in the middle";
}

TEST_F(ExpressionRowTest, ARangeOfItCanBeColoured) {
    constexpr Colour ink{0x11, 0x1B, 0x3A}, green{0, 122, 34};
    row->show("√9=3");
    // Without an end the colour runs from cell 3 to the last one. With 0, 1 below it stops before
    // cell 1, so the root turns green and the 9 keeps its ink.
    row->setColour(green, 3);
    EXPECT_EQ(row->cells()[2]->get<Text>()->colour(), ink);
    EXPECT_EQ(row->cells()[3]->get<Text>()->colour(), green);
    row->setColour(green, 0, 1);
    EXPECT_EQ(row->cells()[0]->get<Drawing>()->colour(), green);
    EXPECT_EQ(row->cells()[1]->get<Text>()->colour(), ink);
}

TEST_F(ExpressionRowTest, ACopyShowsTheSame) {
    row->show("x^2=□");
    Object* copy = row->object->copy();
    copy->setParent(game.root());
    // Changing the first row afterwards shows that the copy has cells of its own. As many children
    // as cells means that it didn't build a second set beside the copied ones.
    row->show("1");
    EXPECT_EQ(copy->get<ExpressionRow>()->cells().size(), 4u);
    EXPECT_EQ(copy->children().size(), 4u);
}

TEST_F(ExpressionRowTest, AGroupIsHeldTogetherUnseen) {
    row->show("5⟨1×3⟩/⟨2×3⟩");
    EXPECT_EQ(told(), "5 1 × 3 ~ 2 × 3");
    Rect line = at(4);
    for (size_t above : {1, 2, 3}) EXPECT_GE(at(above).min.y, line.max.y);
    for (size_t below : {5, 6, 7}) EXPECT_LE(at(below).max.y, line.min.y);
    EXPECT_LT(at(0).max.x, line.min.x) << "the 5 stands before the fraction";
}

TEST_F(ExpressionRowTest, TheBoxThatWaitsBreathesForAWhile) {
    row->show("1+2=□");
    const auto box = row->boxes()[0]->get<Image>();
    showBox(*box->object, true);
    int faintest = 255;
    // Four seconds in small steps: the alpha has to sink below 150 on the way and be back at 255
    // at the end, with no tween left running.
    for (double passed = 0; passed < 4; passed += 0.05) {
        game.step(0.05);
        game.endFrame();
        faintest = std::min<int>(faintest, box->colour().a);
    }
    EXPECT_LT(faintest, 150);
    EXPECT_EQ(box->colour().a, 255);
    EXPECT_FALSE(game.tweens.areMoving()) << "then the game sleeps";
}

TEST_F(ExpressionRowTest, ATickLeavesTheDigitsFree) {
    row->show("1+2=□");
    Object& box = *row->boxes()[0];
    writeDigits(box, "3", 1, false);
    markBox(box, true);
    const Object& mark = *box.find("Mark");
    const float digit = sizeOfText("3", box.find("Txt")->get<Text>()->style()).x;
    // Measured from the middle of the box: the left edge of the mark must not come nearer than
    // half the width of the digit, which stands centred.
    EXPECT_GE(box.size().x / 2 + mark.anchoredPosition().x - mark.size().x / 2, digit / 2 - 0.1f);
}
