#include "games/equations/find_number_game.h"

#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/choices.h"

std::string inverseSign(const std::string& sign) {
    return sign == "+" ? "-" : sign == "-" ? "+" : sign == "*" ? "÷" : "×";
}

int FindNumberGame::begin(std::vector<EquationQuestion> questions) {
    beginOtherwise(questions, equations);
    equations = std::move(questions);
    return static_cast<int>(equations.size());
}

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
