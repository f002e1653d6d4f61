/*
 * Works out, writes and compares small sums, and draws rounds of them. A sum drawn is kept only if
 * its answer isn't too small or worn out and the sum is new even when turned round.
 */
#include "questions/counting/small_sum.h"

#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "questions/draw.h"

int SmallSum::answer() const { return resultOf(first, sign, second); }

std::string SmallSum::text() const { return std::to_string(first) + shownSign({&sign, 1}) + std::to_string(second); }

SmallSum SmallSum::inOrder() const {
    const bool canTurn = sign == '+' || sign == '*';
    return canTurn && first > second ? SmallSum{second, sign, first} : *this;
}

void addSmallSums(std::vector<SmallSum>& questions, int total, char sign, int from, int to) {
    drawUntil(total, 1000, [&] {
        int first = chance().between(from, to), second = chance().between(from, to);
        // 3 - 8 becomes 8 - 3, as a negative answer isn't wanted here.
        if (sign == '-' && first < second) std::swap(first, second);
        const SmallSum sum{first, sign, second};
        return sum.answer() >= from && !isAnswerWorn(questions, sum, &SmallSum::answer) &&
               addNew(questions, sum, &SmallSum::inOrder);
    });
}

std::string signOf(std::strong_ordering order) { return order < 0 ? "<" : order > 0 ? ">" : "="; }
