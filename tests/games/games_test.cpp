// Games as a child plays them: from a press in the hub to the result and back.
#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "column_game.h"
#include "platform/data/random.h"
#include "platform/template/template.h"
#include "play/exam_run.h"
#include "questions/forms/forms.h"
#include "questions/topics.h"
#include "shell/colours.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
// The way's screen is built from its template just to see whether it holds a WrittenGame, and is
// destroyed again before the return. The topic must have a sign too: where signOf gives 0 the way
// is left out, even if its screen has a WrittenGame.
bool isInColumns(const Way& way) {
    Object* screen = fromTemplate(way.screen);
    const bool isWritten = screen->get<WrittenGame>() && signOf(way.topic) != 0;
    // isWritten is worked out before this, because the screen must not be read once it is
    // destroyed.
    destroy(screen);
    return isWritten;
}
}  // namespace

TEST(Games, EveryWayToPlayInColumnsEndsWithAllRight) {
    struct Manner {
        std::string screen, carries, byChoices;
    };
    // Carrying and choices take opposite values in each manner, so both settings are seen on and
    // off. The last size is the second one turned on its side, together with Arabic.
    for (const auto& [screen, carries, byChoices] :
         {Manner{"language=EN size=640x1400", "0", "1"}, Manner{"language=EN size=640x1136", "1", "0"},
          Manner{"language=AR size=1136x640", "1", "0"}}) {
        ColumnPlayer game("start " + screen);
        for (const Way& way : allWays()) {
            if (!isInColumns(way)) continue;
            // The three settings are written for whatever topic comes, so the loop need not know
            // which of them a way reads.
            for (const char* key : {"CarrySettingVal", "BorrowSettingVal", "RemainderSettingVal"})
                game.say(std::string("set ") + key + " " + carries);
            // "1" asks for choices to tap, "0" for typed answers. It is set before the way is
            // opened, so that the game starts with it.
            game.say("set " + way.topic + "/" + way.name + "/isAnsType4Option " + byChoices);
            SCOPED_TRACE(way.topic + " " + way.name + " " + screen);
            ASSERT_TRUE(openByName(way.topic + "/" + way.name));
            // The callback says whether to answer rightly. Answer 0 is a slip and the rest are
            // right, except in a challenge and on TableGame, where answer 0 has to be right as
            // well.
            game.playRound([&](int answer) {
                if (game.find("Board")) game.expectTidyBoard();
                return answer != 0 || isChallenge() || way.screen == "TableGame";  // one has a second try
            });
            ASSERT_TRUE(game.hasResult());
            Outcome outcome = game.column()->outcome();
            // The slip at answer 0 must not cost a question, since the second try made it good.
            // That is why right is compared with total.
            EXPECT_EQ(outcome.right, outcome.total);
            EXPECT_GE(outcome.total, 10);
            game.wait(1);
            game.say("tap Home");
            game.wait(1);
            ASSERT_TRUE(game.find("MainScreen"));
        }
    }
}

TEST(Games, SumsCanBeAnsweredInOneLine) {
    ColumnPlayer game;
    for (const char* button :
         {"Addition/txt_3DigitAdd", "Subtraction/txt_3DigitSub", "Multiplication/txt_2DigitMulMain"}) {
        SCOPED_TRACE(button);
        ASSERT_TRUE(openByName(button));
        game.waitForTurn();
        // The tap is made only while choices are showing, because the test goes on with typed
        // answers and checks below that the choices are gone.
        if (game.column()->usesChoices()) game.say("tap AnswerType");
        game.wait(1);
        game.say("tap Direction");
        game.wait(1);
        ASSERT_FALSE(game.column()->usesChoices());
        // A plan with a single row is how the one-line layout is told from the columns. Without
        // this check the round below could pass in columns.
        ASSERT_EQ(game.column()->work().plan().rows.size(), 1u);
        game.playRound([](int) { return true; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.column()->outcome().right, 10);
        game.wait(1);
        game.say("tap Home");
        game.wait(1);
    }
}

// Each layout keeps its own work for the question. "12" goes into the columns and "7" into the one
// line, and each must be there again after turning to and fro. Once the question is answered,
// neither may come back.
TEST(Games, WhoLooksAtTheOtherLayoutFindsItsWorkAgain) {
    ColumnPlayer game;
    // Turns to the other layout, waits until that is done and gives back what is written in the
    // layout now showing. Calling it twice therefore leads back to where one was.
    auto change = [&] {
        game.say("tap Direction"), game.wait(1);
        return game.column()->work().written();
    };
    for (const char* button : {"Addition/txt_3DigitAdd", "Multiplication/txt_3Into2"}) {
        SCOPED_TRACE(button);
        game.say("set " + std::string(button) + "/isAnsType4Option 0");
        ASSERT_TRUE(openByName(button));
        game.waitForTurn();
        game.type("12");
        // This is a copy and not a reference, because the work changes with the taps that follow
        // and is compared with this state later.
        const Written inColumns = game.column()->work().written();
        EXPECT_EQ(change(), Written());
        game.type("7");
        EXPECT_EQ(change(), inColumns);
        EXPECT_EQ(change(), Written{"7"});
        // The one-line layout is showing here and still holds the "7". It is wiped out first, so
        // that the right answer is typed into an empty line.
        game.say("key Backspace");
        game.answer(true);
        game.waitForTurn();
        // This turn leads back to the columns, where "12" was left standing. It belonged to the
        // question before, so the columns must now be empty.
        EXPECT_EQ(change(), Written()) << "that was another question";
    }
}

TEST(Games, NibStaysWhenTheWindowChangesWhileHeWonders) {  // he needs more room then
    GamePlayer game;
    // With both habits off the answer is typed and not laid out vertically. They are set before
    // opening, as the game is to begin that way.
    for (const char* habit : {"isShowVertical", "isAnsType4Option"})
        game.say("set Multiplication/txt_3DigitMulNew/" + std::string(habit) + " 0");
    game.say("open Multiplication/txt_3DigitMulNew");
    game.wait(2);
    ASSERT_TRUE(game.find("Panel/Nib"));
    // The typing stops as soon as the state is no longer Open, and after six keys at the latest.
    // The wait is joined by a comma, so it belongs to the loop and follows each key.
    for (int i = 0; i < 6 && game.round()->state().state == Round::Open; ++i) game.say("key 1"), game.wait(0.2);
    // The window changes its size right after the typing, and Nib is looked for a moment later,
    // not after everything has settled.
    game.say("resize 720 1280"), game.wait(0.1);
    EXPECT_TRUE(game.find("Panel/Nib"));
}

TEST(Games, TheArrowStaysBesideItsSlipWhenTheScreenIsTurned) {
    ColumnPlayer game("start language=EN size=720x1600");
    game.say("set Multiplication/txt_3Into2/isAnsType4Option 0");
    ASSERT_TRUE(openByName("Multiplication/txt_3Into2"));
    game.waitForTurn();
    // The slip comes before the screen is turned, so the arrow has to find its place on a board
    // whose shape then changes from 720x1600 to 1600x720.
    game.answer(false);
    game.say("resize 1600 720"), game.wait(0.1);
    ASSERT_TRUE(game.find("Board/Arrow"));
    // The arrow's rectangle is taken in world coordinates after the resize, and the board itself
    // is asked whether it leaves that place free.
    EXPECT_TRUE(game.find("Board")->get<ColumnBoard>()->leavesFree(game.find("Board/Arrow")->worldRect()));
}

TEST(Games, ASecondTryCountsAsRightAndBothAreInTheReport) {
    ColumnPlayer game;
    ASSERT_TRUE(openByName("Addition/txt_3DigitAdd"));
    // Even answers are wrong and odd ones right: 0 is a slip and 1 makes it good, 2 is a slip and
    // 3 makes it good. Ten questions thus take twenty answers and end with ten right and none
    // wrong.
    game.playRound([](int answer) { return answer % 2 == 1; });
    ASSERT_TRUE(game.hasResult());
    Outcome outcome = game.column()->outcome();
    EXPECT_EQ(outcome.right, 10);
    EXPECT_EQ(outcome.wrong, 0);
    EXPECT_GE(answersInReport(), 10);
}

TEST(Games, BackAtAnyMomentLeadsToTheHubAndNothingGoesOn) {
    ColumnPlayer game;
    // The seed is fixed, so a round that fails does so again with the same presses. The trace
    // names the round.
    Random dice(7);
    for (int round = 0; round < 40; ++round) {
        SCOPED_TRACE(round);
        ASSERT_TRUE(openByName(round % 2 ? "Addition/txt_1DigitAdd" : "Division/txt_3DigitDiv"));
        // The dice are thrown once, before the loop. At 0 nothing is answered and back is pressed
        // straight after opening.
        for (int i = dice.below(6); i > 0; --i) {
            game.waitForTurn();
            game.answer(dice.below(2) == 0);
            // A wait of 0 to 2 in steps of a tenth lets the back press fall at different moments
            // after an answer.
            game.wait(dice.between(0, 20) * 0.1);
            // With the result on show there is no further turn to wait for, so the answering ends
            // here.
            if (game.hasResult()) break;
        }
        // Back is pressed until SafeArea is gone. The limit of 20 turns a game that cannot be left
        // into a failure below instead of an endless loop.
        for (int i = 0; i < 20 && game.find("SafeArea"); ++i) {
            // The question whether to leave is answered with Yes, so that each pass brings the
            // child nearer to the hub.
            if (game.find("LeaveGamePopup"))
                game.say("tap Yes");
            else
                game.say("back");
            game.wait(0.7);
        }
        ASSERT_TRUE(game.find("MainScreen"));
        ASSERT_FALSE(game.find("SafeArea"));
        // Something the game had still planned, such as its next question, would have time to show
        // itself here. That is why the hub is looked for a second time.
        game.wait(3);
        ASSERT_TRUE(game.find("MainScreen"));
    }
}

TEST(Games, AnExamGoesFromGameToGameAndKeepsWhatWasAnswered) {
    ColumnPlayer game;
    ExamSettings settings;
    settings.topic = "Addition";
    settings.ways = {"txt_1DigitAdd", "txt_3DigitAdd", "txt_FindMissingNumber", "txt_Sequential"};
    settings.questionCount = 6;
    settings.isTimed = true;
    settings.minutes = 1;
    ASSERT_TRUE(Exam::start(settings));
    // Starting the exam is followed by asking for its first question. The later ones come by
    // themselves after each answer.
    askNextExamQuestion();
    // Five of the six questions are answered, number 2 wrongly. No result may show up in between,
    // because an exam goes straight on to its next question.
    for (int i = 0; i < 5; ++i) {
        game.waitForTurn();
        game.answer(i != 2);
        game.wait(0.5);
        EXPECT_FALSE(game.hasResult());
        game.wait(1);
    }
    game.wait(80);  // the clock runs out over the last question
    EXPECT_FALSE(Exam::isRunning());
    EXPECT_TRUE(game.find("MainScreen"));
    EXPECT_FALSE(game.find("SafeArea"));
    const auto& answers = Exam::reports().at(0).answers;
    // There are six entries for five given answers: the question that the clock cut off is kept,
    // too.
    ASSERT_EQ(answers.size(), 6u);
    // The statuses must read 1, 1, 0, 1, 1, 2: 1 is right, 0 is the slip at index 2, and 2 is the
    // last question, which had no answer.
    for (size_t i = 0; i < 6; ++i) EXPECT_EQ(answers[i].status, i == 5 ? 2 : i == 2 ? 0 : 1) << i;
    // What is answered in an exam goes into the exam's own report, so the report on practice stays
    // empty.
    EXPECT_EQ(answersInReport(), 0);
}

// Whatever they have chosen for their practice.
TEST(Games, AllChildrenTakeTheSameTest) {
    GamePlayer game;
    // Fills the child's practice settings with one value, starts an exam in a single way and gives
    // back the text of its first question. The exam is ended and the menu opened again, so the
    // next call begins from the same place.
    auto firstQuestion = [&](const Way& way, const std::string& choice) {
        for (const char* key : {"CarrySettingVal", "BorrowSettingVal", "RemainderSettingVal"})
            Children::set(StoredText{key}, choice);
        // All settings of the way and of RangeFrom are overwritten, whatever they are called,
        // except isShowDontShow. A pugi attribute is only a handle, so setting the value on the
        // loop's copy changes the child's document.
        for (const std::string& settings : {way.element, std::string("RangeFrom")})
            for (pugi::xml_attribute each : Children::choicesOf(way.topic, settings).attributes())
                if (std::string_view(each.name()) != "isShowDontShow") each.set_value(choice.c_str());
        // The same seed is set before each exam, once the settings are written. If two questions
        // then differ, the settings must have had a say in it.
        chance() = Random(7);
        EXPECT_TRUE(Exam::start({.topic = way.topic, .ways = {way.name}, .byChoices = true}));
        askNextExamQuestion();
        game.wait(0.1);
        std::string question = game.round()->pastAnswer(game.round()->state().question).equation;
        Exam::end();
        Games::backToMenu();
        game.wait(0.1);
        return question;
    };
    for (const Way& way : allWays()) {
        // A way without test sizes is passed over, as it has nothing to compare.
        if (way.testSizes.empty()) continue;
        firstQuestion(way, "1");  // the very first round may be easier
        EXPECT_EQ(firstQuestion(way, "1"), firstQuestion(way, "2")) << way.topic << " " << way.name;
    }
}

TEST(Games, ButtonsAndExamsAskSumsOfTheirSize) {
    const struct {
        // A size beginning with "-" means that no size is offered. The text is kept as it stands
        // and sorted out where the details are made.
        const char *topic, *button, *size;
        std::vector<std::pair<int, int>> numbers;  // the least and the greatest of each
    } cases[] = {
        {"Addition", "txt_1DigitAdd", "-1", {{1, 9}, {1, 9}}},
        {"Addition", "txt_2Add1Digit", "-1", {{10, 99}, {1, 9}}},
        {"Subtraction", "txt_3Sub2Digit", "-1", {{100, 999}, {10, 99}}},
        {"Addition", "txt_4Add4Digit", "-1", {{1000, 9999}, {100, 9999}}},
        {"Addition", "txt_6Add6Digit", "-1", {{100000, 999999}, {10000, 999999}}},
        {"Addition", "txt_3NumberAddition", "3", {{100, 999}, {100, 999}, {100, 999}}},
        {"Addition", "txt_DoubleMode", "1", {{2, 9}, {2, 9}}},
        {"Multiplication", "txt_2Mul2Digit", "-1", {{10, 99}, {10, 99}}},
        {"Multiplication", "txt_3Into2", "-1", {{100, 999}, {10, 99}}},
        {"Multiplication", "txt_3DigitMulNew", "-1", {{100, 999}, {100, 999}}},
        {"Multiplication", "txt_4DigitMul", "3", {{1000, 9999}, {100, 999}}},
        {"Division", "txt_2Div2Digit", "-1", {{10, 99}, {10, 99}}},
        {"Division", "txt_3DigitDiv", "-1", {{100, 999}, {1, 9}}},
        {"Division", "txt_3Into2DIv", "-1", {{100, 999}, {10, 99}}},
        {"Division", "txt_4DigitDiv", "2", {{1000, 9999}, {10, 99}}},
    };
    ColumnPlayer game;
    for (const auto& wanted : cases) {
        SCOPED_TRACE(std::string(wanted.topic) + "/" + wanted.button);
        // "-1" becomes an empty offer, while "3" is passed on as it is. The details are made anew
        // for each case, so the test purpose set further down does not reach the next one.
        GameDetails details{.offered = wanted.size[0] == '-' ? "" : wanted.size};
        auto expectSize = [&](const ColumnSum& sum) {
            // The numbers are counted first because the loop uses the same index in both lists. A
            // failed ASSERT in a lambda leaves only the lambda, and the test goes on.
            ASSERT_EQ(sum.numbers.size(), wanted.numbers.size());
            for (size_t n = 0; n < sum.numbers.size(); ++n) {
                EXPECT_GE(sum.numbers[n].units, wanted.numbers[n].first) << sum.text();
                EXPECT_LE(sum.numbers[n].units, wanted.numbers[n].second) << sum.text();
            }
        };
        for (int round = 0; round < 2; ++round) {  // the first one of a run is easier
            ASSERT_TRUE(Games::play(*wayNamed(wanted.topic, wanted.button), details));
            game.wait(0.1);
            EXPECT_GE(game.column()->state().questions.size(), 8u);
            // Ways that are not active are passed over. One that can be seen must not lie over
            // what the board needs.
            for (const Object* way : game.find("Ways")->children())
                EXPECT_TRUE(!way->isActive() || game.find("Board")->get<ColumnBoard>()->leavesFree(way->worldRect()))
                    << way->name;
            // A practice round has its sums ready from the start, so all of them can be checked
            // without playing.
            for (const Sum& question : game.column()->sums) expectSize(columnSum(question));
            Games::backToMenu();
            game.wait(0.1);
        }
        ExamSettings settings{.topic = wanted.topic, .ways = {wanted.button}};
        ASSERT_TRUE(Exam::start(settings));
        // From here on each play is for a test and gives a single question, which is read from the
        // work on the board. The exam has to be started before this.
        details.purpose = Purpose::Test;
        std::set<std::string> asked;
        for (int i = 0; i < 12; ++i) {
            ASSERT_TRUE(Games::play(*wayNamed(wanted.topic, wanted.button), details));
            game.wait(0.1);
            expectSize(game.column()->work().sum());
            // A sum that came twice would count once in the set, so the size of the set tells how
            // many different ones there were.
            asked.insert(game.column()->work().sum().text());
        }
        // Twelve plays must give twelve different sums where the first number can be above 9. With
        // a greatest of 9, as in txt_1DigitAdd, eight are enough.
        EXPECT_GE(asked.size(), wanted.numbers[0].second > 9 ? 12u : 8u) << "none comes twice";
        Exam::end();
        Games::backToMenu();
        game.wait(0.1);
    }
}

TEST(Games, MissingDigitsAreBoxesInTheReport) {
    ColumnPlayer game;
    for (const char* button :
         {"Addition/txt_FindMissingDigit", "Addition/txt_FindMissingNumber", "Multiplication/txt_FindMissingNumber"}) {
        ASSERT_TRUE(openByName(button));
        game.playRound([](int) { return true; });
        game.wait(1);
        game.say("tap Home");
        game.wait(1);
    }
    int seen = 0;
    for (const TopicAnswers& topic : AnswerReport::report())
        for (const KeptAnswer& answer : topic.answers) {
            std::string plain = answer.equation;  // a box stands for one digit
            // The box takes several bytes in UTF-8, and std::regex goes by single chars. Each box
            // therefore becomes one plain "x": "1□+25=4□" is matched as "1x+25=4x".
            for (size_t at; (at = plain.find("□")) != plain.npos;) plain.replace(at, std::string("□").size(), "x");
            // The look ahead for an "x" demands at least one box, so a complete sum like "12+3=15"
            // would fail here.
            EXPECT_TRUE(std::regex_match(plain, std::regex("(?=.*x)[0-9x]+[+*][0-9x]+=[0-9x]+"))) << answer.equation;
            ++seen;
        }
    // Without this the loops above would also pass on an empty report.
    EXPECT_GE(seen, 25);
}

TEST(Games, ASlipInAnyNumberIsToldWithTheRightOne) {
    ColumnPlayer game;
    game.say("set Addition/ChallengeMode/difficultyLevel 2");
    ASSERT_TRUE(openByName("Addition/txt_ChallengeMode"));
    game.playRound([](int) { return false; });
    const std::vector<PastAnswer> answers = game.column()->outcome().answers;
    EXPECT_EQ(std::ranges::count(answers, Mark::Wrong, &PastAnswer::mark), 10);
    for (const PastAnswer& past : answers) {
        const auto [line, wanted, pie] = shownAnswer(past.answer);
        // An smatch points into the text it was matched on, so both line and right have to be
        // variables that live as long as the matches are read.
        std::smatch parts, sum;
        ASSERT_TRUE(std::regex_match(line, parts, std::regex("(.*)<wrong>\\d+</wrong>(.*)"))) << line;
        // The number marked as wrong is replaced by the wanted one. "12+<wrong>9</wrong>=20" with
        // "8" wanted becomes "12+8=20", and the sum below must then hold. This works for a slip in
        // any of the three numbers.
        std::string right = parts[1].str() + wanted + parts[2].str();
        ASSERT_TRUE(std::regex_match(right, sum, std::regex("(\\d+)\\+(\\d+)=(\\d+)"))) << line;
        EXPECT_EQ(std::stoi(sum[1]) + std::stoi(sum[2]), std::stoi(sum[3])) << line;
    }
}

TEST(Games, ADamagedChoiceStillLeadsToQuestions) {
    ColumnPlayer game("start language=EN");
    // An empty text, a zero and the greatest 32-bit int, to which not even 1 can be added without
    // overflow.
    for (const char* damaged : {"", "0", "2147483647"})
        for (const Way& way : allWays()) {
            SCOPED_TRACE(way.topic + " " + way.name + " \"" + damaged + "\"");
            // Assigning a text to a pugi attribute sets its value in the document. The copy made
            // by the loop is a handle to the same attribute.
            for (auto choice : Children::choicesOf(way.topic, way.element).attributes()) choice = damaged;
            if (!openByName(way.topic + "/" + way.name)) continue;
            game.wait(0.1);
            EXPECT_TRUE(Game::live());
            Games::backToMenu();
        }
}

TEST(Games, PlainPracticeCountsAndKeepsNoRecords) {
    ColumnPlayer game;
    const std::pair<const char*, int> practice[] = {
        {"PracticeAgainstClock", 10}, {"PracticeAllSizes", 30}, {"PracticeThreeNumbers", 30}, {"PracticeTable", 20}};
    for (const auto& [screen, questions] : practice) {
        SCOPED_TRACE(screen);
        ASSERT_TRUE(openByName(screen));
        game.wait(1);
        for (int i = 0; i < 60 && !game.hasResult(); ++i) {
            // The name is kept as a text before the tap, so both taps go to the same option even
            // when the options change in between.
            std::string right = game.find("Options")->get<AnswerOptions>()->rightOption()->name;
            game.say("tap " + right);
            game.wait(0.6);
            game.say("tap " + right);  // the input is open again, but the question is answered
            game.wait(2.4);
        }
        ASSERT_TRUE(game.hasResult());
        // Each question was tapped twice, so a second tap that counted would show here as a number
        // other than that of the questions.
        EXPECT_EQ(Game::live()->outcome().right, questions);
        game.wait(1);
        game.say("tap Home");
        game.wait(1);
    }
    EXPECT_EQ(answersInReport(), 0);
}

TEST(Games, AfterTheLastSlipTheRightAnswerIsWritten) {
    ColumnPlayer game;
    for (const char* way : {"Addition/txt_3DigitAdd", "Multiplication/txt_3Into2", "Division/txt_3DigitDiv"}) {
        SCOPED_TRACE(way);
        game.say(std::string("set ") + way + "/isAnsType4Option 0");
        ASSERT_TRUE(openByName(way));
        // Two slips use up both tries of the same question. The work must still be wrong just
        // after each of them.
        for (int slip : {1, 2}) {
            game.wait(2.5);
            game.answer(false);
            EXPECT_FALSE(game.column()->work().isRight()) << slip;
        }
        // Nothing is typed during this wait. That the work is right afterwards is the game's own
        // doing.
        game.wait(1.5);
        EXPECT_TRUE(game.column()->work().isRight());
        // Both slips belong to one question, so they count as one wrong and not as two.
        EXPECT_EQ(game.column()->outcome().wrong, 1);
        game.leave();
    }
}

TEST(Games, WhatWasRightIsNotRedAfterASlipElsewhere) {
    ColumnPlayer game;
    for (const char* way : {"Addition/txt_FindMissingNumber", "Division/txt_1DigitDiv"}) {
        SCOPED_TRACE(way);
        game.say(std::string("set ") + way + "/isAnsType4Option 0");
        ASSERT_TRUE(openByName(way));
        game.wait(2.5);
        // order[0] is the cell that is filled in first. Its own text from the plan is typed, so
        // this cell is right, and the wrong answer that follows puts the slip into a later one.
        const int first = game.column()->work().plan().order[0];
        game.type(game.column()->work().plan().cells[first].text);
        game.answer(false);
        ASSERT_FALSE(game.column()->work().isRight());
        const Object& box = *game.find("Board")->get<ColumnBoard>()->cell(first);
        EXPECT_NE(box.get<Image>()->colour(), colours::wrongVeil);
        game.leave();
    }
}

// A test goes from game to game, perhaps just after a press.
TEST(Games, APressOnTheBarIsOnlyForTheGameOfThatMoment) {
    for (const char* button : {"AnswerType", "Tutorial", "Pause", "Home"}) {
        SCOPED_TRACE(button);
        // Each button gets a player of its own, so nothing that one press set off can reach the
        // next.
        GamePlayer game;
        ASSERT_TRUE(openByName("Addition/txt_2DigitAdd"));
        game.wait(1.5);
        game.say(std::string("tap ") + button);
        // The other game is opened without a wait after the tap. Whatever the press was to bring
        // would now come up over the wrong game, and then the top screen would not be
        // CountingGame.
        ASSERT_TRUE(openByName("Counting/txt_Subtraction"));
        game.wait(1);
        EXPECT_EQ(Screens::topName(), "CountingGame");
    }
}

TEST(Games, AnyButtonsInAnyGameLeadHome) {
    GamePlayer game;
    Random dice(5);
    for (const Way& way : allWays()) {
        if (!Games::exists(way)) continue;
        SCOPED_TRACE(way.topic + " " + way.name);
        ASSERT_TRUE(Games::play(way));
        // Up to forty presses are made, fewer if one of them leads to the hub. The fixed seed
        // gives the same presses in each run.
        for (int step = 0; step < 40 && !game.find("MainScreen"); ++step) game.pressAnything(dice);
        // After forty presses the game may still be open, with anything on top of it. Leaving must
        // work from there as well.
        game.leave();
        ASSERT_EQ(Screens::topName(), "MainScreen");
        game.wait(1);
    }
}
