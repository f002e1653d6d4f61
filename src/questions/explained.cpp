/*
 * Looks up the way by topic and button; very short sums and unknown ways have no explanation.
 */
#include "questions/explained.h"

#include "store/ways.h"

bool isExplained(const Answer& answer) {
    constexpr size_t shortSum = 5;  // 2+3+4 needs no explanation
    // In 2+3+4=9 the '=' is at 5; in 12+3+4=19 it is at 6.
    if (answer.button == "txt_3NumberAddition" && answer.equation.find('=') <= shortSum) return false;
    const Way* way = wayNamed(answer.topic, answer.button);
    return way && way->isExplained;
}
