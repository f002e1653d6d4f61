/*
 * Plays each row with seeds 1 to 100 and stops at its first faulty seed.
 */
#include "every_round.h"

#include "platform/data/random.h"

TEST_P(EveryRound, IsRight) {
    for (int seed = 1; seed <= 100; ++seed) {
        chance() = Random(seed);
        ASSERT_EQ(GetParam().faults(), "") << "with seed " << seed;
    }
}
