/*
 * Holds what the equation games share: the inverse of a sign, and wrong choices made from
 * rightAnswer and dividedBy().
 */
#include "games/equations/find_number_game.h"

#include "platform/data/number.h"
#include "questions/choices.h"

char inverseSign(char sign) { return sign == '+' ? '-' : sign == '-' ? '+' : sign == '*' ? '/' : '*'; }

std::vector<std::string> FindNumberGame::wrongChoices(int count) const {
    return wrongNumbers(readFloat(rightAnswer), count, {.table = dividedBy()});
}
