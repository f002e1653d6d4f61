#include "games/equations/find_number_game.h"

#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/choices.h"

char inverseSign(char sign) { return sign == '+' ? '-' : sign == '-' ? '+' : sign == '*' ? '/' : '*'; }

std::vector<std::string> FindNumberGame::wrongChoices(int count) const {
    return wrongNumbers(readFloat(rightAnswer), count);
}

void FindNumberGame::drawAnswer(int question, Object& line) const {
    BoxGame::drawAnswer(question, line);
    auto text = line.getBelow<Text>(true);
    TextStyle inOneLine = text->style();
    inOneLine.wraps = false;
    text->setStyle(inOneLine);
}
