/*
 * Checks which table a game with a given sign begins at and which one follows the current one,
 * with and without a list of chosen tables.
 */
#include "games/column/tables.h"

#include <gtest/gtest.h>

TEST(Tables, EachRoundGoesOnToTheNextChosenOne) {
    struct Case {
        char sign;
        const char* chosen;
        int first, current, next;
    };
    // With nothing chosen, the last table leads back to the first: 10 to 1 for '-', 30 to 2 for
    // '*'. A chosen list goes round in itself, so "5,7" leads from 7 to 5.
    for (const Case& c : {Case{'+', "", 1, 20, 1},
                          {'-', "", 1, 9, 10},
                          {'-', "", 1, 10, 1},
                          {'*', "", 2, 30, 2},
                          {'/', "", 2, 20, 1},
                          {'*', "1,5,7", 1, 5, 7},
                          {'*', "5,7", 5, 7, 5},
                          {'+', "3", 3, 3, 3},
                          {'+', "3,9", 3, 5, 9}}) {  // 5 was picked while playing
        SCOPED_TRACE(std::string(1, c.sign) + " " + c.chosen);
        EXPECT_EQ(firstTable(c.sign, c.chosen), c.first);
        EXPECT_EQ(nextTable(c.sign, c.chosen, c.current), c.next);
    }
}
