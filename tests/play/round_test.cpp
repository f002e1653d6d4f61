/*
 * Drives a Round, the rules by which questions are asked, answered, repeated and counted, without
 * any screen. Time is passed by hand in milliseconds, and take() gives what the round wants done
 * next until it says Nothing. While the state is Busy the round has something planned and takes no
 * answer; Open is the child's turn, and Over is the end. Most tests go to the next turn with
 * untilOpen(), others take and pass in small steps to look at the time between.
 */
#include "play/round.h"

#include <gtest/gtest.h>

#include "platform/data/random.h"

namespace {
// Passes time until it is the child's turn, and says what the round wanted meanwhile.
std::vector<Do> untilOpen(Round& round) {
    std::vector<Do> done;
    // The bound turns a round that stays busy for ever into a failed test instead of one that
    // hangs.
    for (int i = 0; i < 100; ++i) {
        for (Do next; (next = round.take()) != Do::Nothing;) done.push_back(next);
        if (round.state != Round::Busy) return done;
        // Goes straight to the moment of the next planned thing, so no time is lost or passed
        // over.
        round.pass(round.due());
    }
    ADD_FAILURE() << "stuck";
    return done;
}
using Dos = std::vector<Do>;
}  // namespace

TEST(Round, AsksAgainOnceAndThenShowsTheAnswer) {
    Round round;
    round.load({}, 2, true, true);
    EXPECT_EQ(untilOpen(round), (Dos{Do::Lay}));
    round.pass(3000);
    round.answer(Verdict::Wrong);
    EXPECT_EQ(round.due(), 0);
    round.answer(Verdict::Right);  // too late: not the child's turn
    // The late Right has left no trace: one answer is recorded, and the same question is laid
    // again.
    EXPECT_EQ(untilOpen(round), (Dos{Do::Record, Do::Wrong, Do::Lay}));
    EXPECT_EQ(round.why, Why::Retry);
    EXPECT_EQ(round.question, 0);
    round.answer(Verdict::Wrong);
    // The second wrong answer loses the question, so the answer is revealed before the next one is
    // laid.
    EXPECT_EQ(untilOpen(round), (Dos{Do::Record, Do::Wrong, Do::Reveal, Do::Leave, Do::Lay}));
    EXPECT_EQ(round.question, 1);
    round.answer(Verdict::Wrong);
    untilOpen(round);
    round.answer(Verdict::Right);
    EXPECT_EQ(untilOpen(round), (Dos{Do::Record, Do::Right, Do::Leave, Do::Result}));
    EXPECT_EQ(round.state, Round::Over);
    // A question answered right at the second try counts as right.
    EXPECT_EQ(round.count(Mark::Right), 1);
    EXPECT_EQ(round.count(Mark::Wrong), 1);
}

TEST(Round, WhatWasTypedWrongIsPutRightToo) {
    const Dos shown = {Do::Record, Do::Wrong, Do::Reveal, Do::Result};
    struct {
        RoundRules rules;
        // The answer is revealed under the plain rules, but not against the clock or in an exam.
        // The last flag of load() is false here, which leaves no second try.
        Dos after;
    } cases[] = {{{}, shown},
                 {{.secondsPerQuestion = 10}, {Do::Record, Do::Wrong, Do::Result}},
                 {{.exam = true}, {Do::Record, Do::Wrong, Do::Result}}};
    for (const auto& each : cases) {
        Round round;
        round.load(each.rules, 1, false, false);
        untilOpen(round);
        round.answer(Verdict::Wrong);
        EXPECT_EQ(untilOpen(round), each.after);
    }
    Round left;
    left.load({}, 1, false, true);
    untilOpen(left);
    left.answer(Verdict::Wrong);
    untilOpen(left);
    left.giveUp();
    // The wrong answer was recorded when it was given, so giving up adds no further record.
    EXPECT_EQ(untilOpen(left), (Dos{Do::Reveal, Do::Result}));
}

TEST(Round, ACountdownRunsOnlyWhileItIsTheChildsTurn) {
    Round round;
    round.load({.secondsPerQuestion = 10}, 2, true, true);
    untilOpen(round);
    // Leaves 100 milliseconds of the ten seconds. If the clock ran on while the praise is shown,
    // the question would be lost after all.
    round.pass(9900);
    round.answer(Verdict::Right);
    EXPECT_EQ(untilOpen(round), (Dos{Do::Record, Do::Right, Do::Leave, Do::Lay}));
    EXPECT_EQ(round.secondsLeft(), 10);
    round.pass(10000);
    // Running out of time is recorded without the sign for a wrong answer, and the question counts
    // as skipped.
    EXPECT_EQ(untilOpen(round), (Dos{Do::Record, Do::Result}));
    EXPECT_EQ(round.status, 2);
    EXPECT_EQ(round.count(Mark::Skipped), 1);
}

TEST(Round, QuickAnswersAddUpToTheTimeTheyTook) {
    Round round;
    round.load({}, 4, true, true);
    int told = 0;
    for (Verdict verdict : {Verdict::Wrong, Verdict::Right, Verdict::Right, Verdict::Wrong, Verdict::Right}) {
        untilOpen(round);
        round.pass(800);
        round.answer(verdict);
        // Five answers of 0.8 seconds make 4 seconds. Rounding each by itself would give 0 or 5,
        // so the part below a second has to be carried over to the next call.
        told += round.takeSeconds();
    }
    EXPECT_EQ(told, 4);
}

TEST(Round, AnAnswerThatComesTooLateIsNotMeantForTheNextQuestion) {
    Round round;
    round.load({.secondsPerQuestion = 10}, 3, false, true);
    untilOpen(round);
    EXPECT_FALSE(round.isTooLate());
    // The time runs out, and the next question takes the place of the one the child may just be
    // answering. For a short while an answer is therefore held to be meant for the old one.
    round.pass(10000);
    untilOpen(round);
    EXPECT_EQ(round.question, 1);
    EXPECT_TRUE(round.isTooLate());
    round.pass(600);
    EXPECT_FALSE(round.isTooLate());
    round.answer(Verdict::Right);
    untilOpen(round);
    EXPECT_FALSE(round.isTooLate()) << "quick typists lose nothing";
}

TEST(Round, WhoTapsToGoOnHasNotSeenTheNewChoices) {
    Round round;
    round.load({}, 2, true, true);
    untilOpen(round);
    struct {
        Verdict verdict;
        // A second try shows the same choices again and needs no pause. The next blank and the
        // next question bring new ones.
        bool lastBlank, bringsNewChoices;
    } answers[] = {{Verdict::Wrong, false, false}, {Verdict::Right, false, true}, {Verdict::Right, true, true}};
    for (const auto& each : answers) {
        round.pass(600);
        EXPECT_FALSE(round.isTooLate());
        round.answer(each.verdict, each.lastBlank);
        round.takeSeconds();
        untilOpen(round);
        EXPECT_EQ(round.isTooLate(), each.bringsNewChoices);
    }
    round.covered();  // by a hint, below which they stand
    // The pause begins anew when the hint goes: at 200 milliseconds a tap is still held back, at
    // 300 it counts.
    round.pass(200);
    EXPECT_TRUE(round.isTooLate()) << "it was tapped away twice";
    round.pass(100);
    EXPECT_FALSE(round.isTooLate());
}

TEST(Round, WhoeverHasSeenEnoughGoesOnAtOnce) {
    Round round;
    round.load({}, 2, true, true);
    untilOpen(round);
    round.hurry();  // nothing is planned: it is the child's turn
    round.answer(Verdict::Wrong);
    while (round.take() != Do::Nothing) {
    }
    round.pass(200);
    // Coming 200 milliseconds after the answer, this press must be ignored, or a double tap would
    // skip the answer's sign unseen.
    round.hurry();  // the second half of a double tap
    EXPECT_EQ(round.state, Round::Busy);
    EXPECT_GT(round.due(), 1000);
    round.pass(300);
    round.hurry();
    EXPECT_EQ(round.take(), Do::Lay);
    EXPECT_EQ(round.why, Why::Retry);

    round.answer(Verdict::Wrong);  // lost: each press brings one thing, so that the answer is seen
    // Each press moves the round on by one planned thing, even if more could follow, and each
    // needs a little time since the last.
    for (Do next : {Do::Reveal, Do::Leave, Do::Lay}) {
        while (round.take() != Do::Nothing) {
        }
        round.pass(400);
        round.hurry();
        EXPECT_EQ(round.take(), next);
    }
    EXPECT_EQ(round.question, 1);
}

TEST(Round, WhoTypesOnGoesOnAtOnceWithWhatCanBeSeen) {
    const struct {
        const char* what;
        Verdict verdict;
        bool lastBlank;
        int answersPerPage, after;
        // Whether the key is the one that gave the last answer. After 200 milliseconds that is
        // taken for a double tap, after 300 for a new answer; another key goes on even after 50.
        bool sameKey;
        Round::State state;
    } cases[] = {{"the next blank", Verdict::Right, false, 1, 50, false, Round::Open},
                 {"a double tap", Verdict::Right, false, 1, 200, true, Round::Busy},
                 {"the same digit for the next blank", Verdict::Right, false, 1, 300, true, Round::Open},
                 {"the next one of a puzzle", Verdict::Right, true, 3, 50, false, Round::Open},
                 {"a question that isn't there yet", Verdict::Right, true, 1, 900, false, Round::Busy},
                 {"the second try", Verdict::Wrong, true, 1, 600, false, Round::Open},
                 {"a digit too many", Verdict::Wrong, true, 1, 200, false, Round::Busy}};
    for (const auto& each : cases) {
        Round round;
        round.load({.answersPerPage = each.answersPerPage}, 3, false, true);
        untilOpen(round);
        round.answer(each.verdict, each.lastBlank);
        while (round.take() != Do::Nothing) {
        }
        round.pass(each.after);
        round.typeOn(each.sameKey);
        while (round.take() != Do::Nothing) {
        }
        EXPECT_EQ(round.state, each.state) << each.what;
    }
}

TEST(Round, AQuestionWithALostBlankStaysWrong) {
    Round round;
    round.load({}, 1, false, false);
    untilOpen(round);
    round.answer(Verdict::Wrong, false);
    untilOpen(round);
    // The wrong blank is over, but the question goes on with the next one. Its loss is remembered,
    // so a right answer there can't make the question right.
    EXPECT_EQ(round.blank, 1);
    round.answer(Verdict::Right, true);
    untilOpen(round);
    EXPECT_EQ(round.count(Mark::Wrong), 1);
}

TEST(Round, ALostBlankIsShownBeforeTheNextOne) {
    Round round;
    // With records set to 0 for choices, neither list below holds a Record. The third argument of
    // load() makes the rules for choices apply.
    round.load({.choices = {.records = 0}}, 1, true, false);
    untilOpen(round);
    round.answer(Verdict::Wrong, false);
    EXPECT_EQ(untilOpen(round), (Dos{Do::Wrong, Do::Reveal, Do::Leave, Do::Lay}));
    round.answer(Verdict::Right, false);
    EXPECT_EQ(untilOpen(round), (Dos{Do::Right, Do::Leave, Do::Lay}));
    EXPECT_EQ(round.blank, 2);
}

TEST(Round, TheHandComesOnceAfterEachTouchAndReplayKeepsTheTry) {
    Round round;
    round.load({}, 1, false, true);
    untilOpen(round);
    round.pass(20000);
    EXPECT_EQ(round.take(), Do::Hint);
    round.pass(60000);
    // The hint is not repeated however long nothing happens; a touch has to come first.
    EXPECT_EQ(round.take(), Do::Nothing);
    round.touched();
    round.pass(20000);
    EXPECT_EQ(round.take(), Do::Hint);
    round.answer(Verdict::Wrong);
    untilOpen(round);
    // Laying the question again for a replay must not give back the try that was lost.
    round.again(Why::Replay);
    EXPECT_EQ(untilOpen(round), (Dos{Do::Lay}));
    EXPECT_EQ(round.tries, 1);
    round.giveUp();
    untilOpen(round);
    EXPECT_EQ(round.state, Round::Over);
    EXPECT_EQ(round.count(Mark::Wrong), 1);
}

// Plays 2000 random games, 400 for each set of rules, to find states that the tests above don't
// reach. Whatever a child does, a round has to end and each question has to be counted under
// exactly one mark.
TEST(Round, AnyChildComesToAnEndWithCountsThatAddUp) {
    const RoundRules kinds[] = {
        {},
        {.choices = {Retries::UntilRight}, .keypad = {Retries::ManyIfOn}, .wrongSticks = true},
        {.choices = {Retries::None}, .secondsPerQuestion = 5},
        {.choices = {Retries::None, 0}, .secondsPerRound = 60},
        {.exam = true},
    };
    for (int game = 0; game < 2000; ++game) {
        const RoundRules& rules = kinds[game % 5];
        Round round;
        int questions = rules.exam ? 1 : 10;
        round.load(rules, questions, chance().oneIn(2), chance().oneIn(2));
        int records = 0, answers = 0;
        for (int step = 0; step < 3000 && round.state != Round::Over; ++step) {
            for (Do next; (next = round.take()) != Do::Nothing;) records += next == Do::Record;
            if (round.state == Round::Over) break;
            // Read before the action, because answering changes it. An answer given while the
            // round is busy is ignored and must not be counted.
            bool open = round.state == Round::Open;
            switch (chance().below(9)) {
                case 0: round.again(chance().oneIn(3) ? Why::OtherInput : Why::Replay); break;
                case 1: round.goTo(chance().below(questions)); break;
                case 2: round.giveUp(); break;
                case 3: round.leaveOut(); break;
                case 4: round.touched(); break;
                // Five of the nine numbers lead here, so most steps answer and the game moves
                // forward. Three of four answers fill the last blank.
                default:
                    round.answer(chance().oneIn(3) ? Verdict::Wrong : Verdict::Right, !chance().oneIn(4));
                    answers += open;
            }
            round.pass(chance().below(1500));
        }
        // The number of the game tells the rules by its remainder: 1234 % 5 is 4, the exam.
        ASSERT_EQ(round.state, Round::Over) << game;
        ASSERT_EQ(round.count(Mark::Right) + round.count(Mark::Wrong) + round.count(Mark::Skipped) +
                      round.count(Mark::LeftOut) + round.count(Mark::NotYet),
                  questions);
        // When the whole round is timed, the clock may end it with questions still unfinished.
        if (rules.secondsPerRound == 0) ASSERT_EQ(round.finished(), questions);
        // A clock that runs out writes a record without an answer, so the two numbers can be
        // compared only in untimed rounds.
        if (!rules.isTimed() && rules.choices.records) ASSERT_EQ(records, answers);
    }
}
