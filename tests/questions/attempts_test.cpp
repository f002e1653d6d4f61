/*
 * Checks how a stored answer is told as a row of letters, one for each attempt. Some answers carry
 * the whole row in their marks, while others have just a count, from which the wrong attempts
 * before the last must be filled in.
 */
#include "questions/attempts.h"

#include <gtest/gtest.h>

TEST(Attempts, AreToldOneByOne) {
    struct {
        const char *button, *marks;
        int status, retries;
        const char* attempts;
    } cases[] = {
        {"txt_2DigitAdd", "W,T,C", 1, 2, "WTC"}, {"txt_2DigitAdd", "", 0, 1, "W"},
        {"txt_Sequential", "W,C", 1, 2, "C"},    {"txt_MemoryMatch", "C", 1, 3, "WWC"},
        {"txt_MemoryMatch", "C", 1, 0, "C"},     {"txt_2DigitAdd", "T,S", 2, 1, "TS"},
    };
    for (auto& c : cases) {
        Answer answer;
        answer.button = c.button, answer.marks = c.marks;
        answer.status = c.status, answer.tries = c.retries;
        EXPECT_EQ(attempts(answer), c.attempts) << c.button << " " << c.marks;
    }
}

TEST(Attempts, AreCountedWhereAQuestionIsToldOnce) {
    struct {
        int answeredBy, status, slips;
        // For a typed answer, 2 slips before a right one give WWC, but 3 with a wrong end give
        // WWW, as the last is itself a slip. Picked answers go by their marks alone.
        const char *marks, *attempts;
    } cases[] = {{Answer::Typed, Answer::Right, 2, "C", "WWC"},
                 {Answer::Typed, Answer::Right, 1, "T,C", "WTC"},
                 {Answer::Typed, Answer::Wrong, 3, "W", "WWW"},
                 {Answer::Typed, Answer::Right, 0, "C", "C"},
                 {Answer::Picked, Answer::Right, 2, "W,C", "WC"}};
    for (auto& c : cases) {
        Answer answer;
        answer.topic = "Percentage", answer.marks = c.marks, answer.answeredBy = c.answeredBy;
        answer.status = c.status, answer.tries = c.slips;
        EXPECT_EQ(attempts(answer), c.attempts);
    }
}
