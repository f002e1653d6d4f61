#include "games/column/practice_game.h"

#include "platform/data/random.h"
#include "questions/sums/sums.h"

namespace {
Registered<PracticeGame> registered;
constexpr int totalQuestions = 30;
}  // namespace

void PracticeGame::fields(Fields& f) {
    WrittenGame::fields(f);
    f.may("OperatorType", OperatorType);
    f.may("startFrom", startFrom);
    f.may("endTo", endTo);
    f.may("numbers", numbers);
    f.may("timePerQuestion", timePerQuestion);
    f.may("isEasyMode", isEasyMode);
}

int PracticeGame::generate() {
    std::vector<SumQuestion> questions;
    addSums(questions, totalQuestions,
            {.sign = OperatorType, .startFrom = startFrom, .endTo = endTo, .numbers = numbers});
    return beginRound(std::move(questions));
}

RoundRules PracticeGame::rules() const {
    RoundRules rules;
    rules.choices = rules.keypad = {.retries = Retries::None, .records = 0};
    rules.secondsPerQuestion = timePerQuestion;
    return rules;
}

ColumnWays PracticeGame::ways() const {
    ColumnWays ways{.carries = Carries::None, .choices = round.choices};
    if (!isEasyMode && !round.choices) ways.ask = Ask::Row, ways.askedRow = askedRow;
    return ways;
}

std::vector<std::string> PracticeGame::wrongChoices() { return wrongNumbers(asked().Ans, 4); }

void PracticeGame::ask(Why why) {
    if (why == Why::NewQuestion) askedRow = chance().between(0, numbers);
    clearBoard(why);
}
