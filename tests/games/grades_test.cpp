// What a grade hasn't learned yet is asked in none of its games, whatever the child has chosen by topic.
#include <regex>

#include "game_player.h"
#include "platform/show/text.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
// All that stands on the screen, and the questions of the round as reports keep them.
std::string shown() {
    // What comes back is searched by regular expressions, so each text ends with a newline that a
    // pattern may lean on.
    std::string all;
    for (const Text* text : Games::screen()->allBelow<Text>())
        if (text->object->isShown()) all += text->text() + "\n";
    // Every question in the round's state is added, not just the one on show, so one look covers
    // the whole round; on the CountingGame screen only the visible text counts.
    if (auto round = Games::screen()->get<RoundGame>(); round && Games::way().screen != "CountingGame")
        for (size_t i = 0; i < round->state().questions.size(); ++i)
            all += round->pastAnswer(static_cast<int>(i)).equation + "\n";
    return all;
}
}  // namespace

TEST(Grades, AskNothingThatComesLater) {
    struct Case {
        int grade;
        std::string topic, way, chosen, later;
    };
    // unlike finds fractions whose denominators differ: in "1/4+;1/3;" the group keeps 4 and what
    // follows isn't "4;", so it matches, while "1/4+;1/4;" doesn't.
    const std::string products = "×|÷", unlike = R"(/(\d+)[+-];\d+/(?!\1;))";
    // Each chosen setting brings up what later describes when the way is played by topic. The
    // pattern for carries asks for ones of 5 or more on both sides, as in 17+25, which surely
    // carry; it needn't find every carry.
    const std::vector<Case> cases = {
        {1, "Addition", "txt_MemoryMatch", "MemoryMatch/modeType 3", R"(\d\d)"},
        {3, "Division", "txt_MemoryMatch", "MemoryMatch/modeType 3", R"(\d\d)"},
        {1, "Addition", "txt_FindMissingDigit", "MissingDigit/modeType 2", R"(\d[5-9]\+\d[5-9]=)"},  // carries
        {2, "Addition", "txt_DualMode", "DualMode/questionDigits 4", R"(\d\d\d)"},
        {2, "FunMath", "txt_MakeNumber", "MakeNumberMode/difficultyLevel 23", products},
        {2, "FunMath", "txt_ShapeFun", "ShapeFunMode/modeType 2", products},
        {4, "Fraction", "txt_ChallengeMode", "ChallengeMode/questionDigits 3", unlike},
        {4, "Geometry", "txt_FindPerimeter", "FindPerimeterMode/modeType 1", R"(\n[\d.]+_5_)"},  // circles
        {5, "BODMAS", "txt_MixOperation", "MixOperationMode/modeType 3", R"(\^|√|∛)"},
        {6, "BODMAS", "txt_MixOperation", "MixOperationMode/modeType 2", "∛"},
    };
    GamePlayer game;
    Children::set(sumsWithCarry, 1);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.topic + " " + c.way);
        const Way& way = *wayNamed(c.topic, c.way);
        const GradeOffer* offer = way.offerIn(c.grade);
        ASSERT_TRUE(offer);
        game.say("set " + c.topic + "/" + c.chosen);
        bool isAskedByTopic = false;
        // One round might miss the pattern by chance, so twenty are played with the grade's offer
        // and twenty without, under the same settings.
        for (int round = 0; round < 20; ++round) {
            std::smatch found;
            const std::regex later(c.later);
            Games::play(way, {.grade = c.grade, .isCarryFree = offer->isCarryFree, .offered = offer->choices});
            game.wait(6);
            const std::string ofGrade = shown();
            EXPECT_FALSE(std::regex_search(ofGrade, found, later)) << found.str() << " in\n" << ofGrade;
            Games::play(way);
            game.wait(6);
            isAskedByTopic |= std::regex_search(shown(), later);
        }
        // If the topic's own rounds never showed the pattern, the check of the grade's rounds
        // would pass without proving anything.
        EXPECT_TRUE(isAskedByTopic) << "the check finds nothing";
        Games::backToMenu();
    }
}

TEST(Grades, TheFirstSumsBecomeEasierAfterSlipsAndNeverHarder) {
    for (bool isRight : {true, false}) {
        GamePlayer game;
        Children::set(sumsWithCarry, 2);
        auto sums = [&] {
            std::vector<std::string> all;
            for (int i = 0; i < 10; ++i) all.push_back(game.round()->pastAnswer(i).equation);
            return all;
        };
        Games::play(*wayNamed("Addition", "txt_1DigitAdd"), {.grade = 1});
        game.waitForTurn();
        // Kept before the play, because the round may replace its own questions while it runs.
        const auto before = sums();
        game.playRound([&](int) { return isRight; });
        // All ten equations are compared: after right answers they must be the same as before,
        // after slips at least one must differ.
        EXPECT_EQ(sums() == before, isRight);
    }
}

TEST(Grades, HaveNoButtonForCarriesBeforeTheyCarry) {
    GamePlayer game;
    Children::set(sumsWithCarry, 2);
    game.say("set Addition/txt_2DigitAdd/isAnsType4Option 0");
    for (bool isCarryFree : {false, true}) {
        Games::play(*wayNamed("Addition", "txt_2DigitAdd"), {.grade = 2, .isCarryFree = isCarryFree});
        game.wait(1);
        // The button has to be there when carries can occur and absent when they can't, so both
        // values are tried.
        EXPECT_EQ(!game.find("Carries"), isCarryFree);
    }
}
