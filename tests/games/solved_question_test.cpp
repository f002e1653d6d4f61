/*
 * Checks how a counting question is explained once it is solved. The first two tests call
 * reasonFor and NumberRow::steps directly and compare texts. The others drive a GamePlayer with
 * commands in words and then look at the objects below Solved on the screen. They wait after
 * opening, tapping or resizing, so that the objects are read after the screen has had time to
 * change.
 */
#include "games/counting/solved_question.h"

#include <gtest/gtest.h>

#include <cmath>

#include "game_player.h"
#include "platform/data/number.h"
#include "platform/show/text.h"

TEST(SolvedQuestion, SaysWhyItIsRight) {
    // Decimals are explained by the first place that differs, with a missing digit read as 0: 3.45
    // and 3.4 give 5 > 0. Fractions are brought to one denominator, so 13/9 and 8/5 become 65/45
    // and 72/45. An empty text is expected where no reason is given, as for the equal 0.5 and
    // 0.50.
    const std::pair<CountingQuestion, std::string> cases[] = {
        {HowMany{47}, "40 + 7 = 47"},
        {SmallSum{9, '-', 4}, "9 − 4 = 5"},
        {DecimalPair{"2.5", "3.1"}, "2 <right><</right> 3"},
        {DecimalPair{"3.45", "3.4"}, "5 <right>></right> 0"},
        {DecimalPair{"3", "3.25"}, "0 <right><</right> 2"},
        {DecimalPair{"0.5", "0.50"}, ""},
        {NumbersToOrder{{"13/9", "8/5", "12/18"}}, "12/18<26/18=13/9\n13/9=65/45<72/45=8/5"},
        {NumbersToOrder{{"1/2", "3/4"}, true}, "3/4>2/4=1/2"},
        {NumbersToOrder{{"5/7", "3/7"}}, ""},
        {NumbersToOrder{{"0.5", "0.25"}}, ""},
        {HiddenNumber{7, 3, 1}, ""},
        {Steps{17, 7, {false, false, true, true, false}}, "24 + 7 = 31"},
    };
    for (const auto& [question, reason] : cases) EXPECT_EQ(reasonFor(question), reason);
}

TEST(SolvedQuestion, SaysHowANumberLeadsToTheNext) {
    using Texts = std::vector<std::string>;
    EXPECT_EQ((NumberRow{6, {20, 15, 17}}.steps()), (Texts{"−5", "+2"}));
    EXPECT_EQ((NumberRow{8, {3, 6, 12}}.steps()), (Texts{"×2", "×2"}));
    EXPECT_EQ((NumberRow{9, {8, 4}}.steps()), (Texts{"÷2"}));
}

TEST(SolvedQuestion, CountsUpToTheAnswer) {
    for (const char* way : {"Counting/txt_Addition", "Counting/txt_Subtraction"})
        for (const char* seed : {"1", "2", "8"}) {
            GamePlayer game(std::string("start language=EN seed=") + seed);
            game.say("set Counting/AdditionMode/LevelCount 1");
            game.openExplanation(way);
            int last = 0;
            for (const Text* text : game.find("Solved")->allBelow<Text>()) {
                const Object* disc = text->object->parent();
                if (disc->name != "Disc") continue;
                last = std::max(last, readInt(text->text()));
                constexpr float high = 0.7f;  // of their font size
                const float wide = sizeOfText(text->text(), text->style()).x;
                // A text fits into a round disc if its diagonal is shorter than the diameter, and
                // a tenth is kept free. At font size 40 a text 21 wide is 28 high, its diagonal is
                // 35, and the disc has to be wider than 38.9.
                EXPECT_LT(std::hypot(wide, high * text->style().size), 0.9f * disc->size().x)
                    << text->text() << " is cut off";
            }
            const std::string reason = game.textOf("Reason");
            EXPECT_TRUE(reason.ends_with(" " + std::to_string(last) + "</color>")) << reason << ", counted " << last;
        }
}

TEST(SolvedQuestion, ShowsNoHintBehindTheAnswer) {
    GamePlayer game;
    game.say("open Decimal/txt_Ascending");
    game.wait(3);
    // Proves that a hint was there before the tap; without it the last check would also hold for a
    // game that shows no hints.
    game.say("expect HintObject");
    game.say("tap Tutorial");
    game.wait(1);
    EXPECT_FALSE(game.find("Solved")->findDeep("HintObject"));
}

TEST(SolvedQuestion, FitsItsCardHoweverTheScreenIsTurned) {
    GamePlayer game("start language=EN seed=5");
    auto placeOf = [&](const char* name) {
        const auto object = game.find(name);
        return object->worldRect();
    };
    game.say("open TimeClock/txt_AnalogClock");
    game.wait(3);
    game.say("tap Tutorial");
    game.wait(1);
    for (const char* size : {"1136 640", "1024 768", "640 1136", "540 1260"}) {
        game.say(std::string("resize ") + size);
        game.wait(0.5);
        const Rect card = placeOf("Page").grownBy(0.05f), clock = placeOf("Solved/Clock");
        EXPECT_TRUE(card.contains(clock.min) && card.contains(clock.max)) << size;
        // Being inside the card is not enough, since a tiny clock would be too: it must be higher
        // than half the card's shorter side.
        EXPECT_GT(clock.height(), std::min(card.width(), card.height()) / 2) << "it uses the room there is, " << size;
    }
}
