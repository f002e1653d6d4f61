#include "games/decimal/decimal_game.h"

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/sums/decimals.h"
#include "questions/topics.h"
#include "shell/games.h"

namespace {
Registered<DecimalGame> registered;

// As many of each size, in any order.
std::vector<SumQuestion> multiplications(int count, std::string sizes) {
    std::erase_if(sizes, [](char size) { return size < '1' || size > '3'; });
    if (sizes.empty()) sizes = "1";
    int kinds = static_cast<int>(sizes.size());
    std::vector<SumQuestion> questions;
    for (char size : sizes) addDecimalProducts(questions, (count + kinds - 1) / kinds, size - '0');
    chance().shuffle(questions);
    return questions;
}
}  // namespace

int DecimalGame::generate() {
    const Way& way = Games::button();
    std::string sizes;
    int count = questionCount();
    if (isChallenge()) {
        TimedSettings challenge = timedSettings(Games::button().topic, "ChallengeMode");
        OperatorType = challenge.questionDigits == "2" ? "-" : challenge.questionDigits == "3" ? "*" : "+";
        sizes = challenge.difficultyLevel;
    } else {
        OperatorType = way.is("Addition") ? "+" : way.is("Subtraction") ? "-" : "*";
        sizes = choiceOfButton("modeType");
    }
    additionModeType = std::clamp(readInt(sizes, 1), 1, 3);

    std::vector<SumQuestion> questions;
    if (OperatorType == "*") {
        questions = multiplications(count, sizes);
    } else {
        bool isCarryFree = (!isChallenge() && isFirstDecimalRound()) || Games::limits().carrying == 0;
        addDecimalSums(questions, count, {OperatorType, additionModeType, isCarryFree});
    }
    count = std::min(count, static_cast<int>(questions.size()));
    beginRound(std::move(questions));
    return count;
}

RoundRules DecimalGame::rules() const {
    RoundRules rules = WrittenGame::rules();
    rules.pressRefills = true;
    return rules;
}

bool DecimalGame::adapts(bool) const { return OperatorType != "*" && !isChallenge(); }

// Sums have as many digits behind the point in each row; a product has those of both its factors.
ColumnSum DecimalGame::sum() const { return columnSum(asked(), OperatorType == "*" ? 0 : additionModeType); }

void DecimalGame::ask(Why why) {
    if (why == Why::NewQuestion) adapt();
    clearBoard(why);
}

std::vector<std::string> DecimalGame::wrongChoices() {
    return wrongDecimals(rightAnswer, choicesWanted(), choiceSettings());
}

void DecimalGame::updateButtons() { offerCarries(isInColumns && !isFromLeft && !state().choices); }

void DecimalGame::describe(Answer& data) const {
    WrittenGame::describe(data);
    const std::string& answer = entry.plan().answer;
    auto plain = [](const std::string& number) { return general(readFloat(number)); };  // 2.50 is 2.5
    data.Equation = sum().text() + "=" + (OperatorType == "*" ? answer : plain(answer));
    data.given = plain(data.given);
}
