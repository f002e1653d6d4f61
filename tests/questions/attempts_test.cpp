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
