/*
 * Makes the sums for rounds of practice and sets how they are asked. The sign is fixed at the
 * start, since both the sums and the rules depend on it. generate then takes the child's choices
 * if there is a clock, and leaves the time and the level in fields that the rules, the board and
 * the buttons read. For harder rounds ask also draws which row is to be found.
 */
#include "games/column/practice_game.h"

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"
#include "shell/games.h"

namespace {
Registered<PracticeGame> registered;
constexpr int total = 30;
}  // namespace

void PracticeGame::fields(Fields& f) {
    WrittenGame::fields(f);
    f.may("numbers", numbers);
    f.may("hasClock", hasClock);
}

void PracticeGame::started() {
    sign = signOf(Games::way().topic);
    // Three numbers are only added or subtracted; other topics turn into plus.
    if (numbers == 3 && sign != '-') sign = '+';
    WrittenGame::started();
}

int PracticeGame::generate() {
    std::vector<Sum> questions;
    SumSettings s{.sign = sign, .numbers = numbers};
    int count = total;
    if (hasClock) {
        TimedSettings timed = timedSettings(Games::way());
        // Both fields are set before beginRound, because rules and settings are worked out from
        // them.
        timePerQuestion = timed.timer;
        isEasyMode = timed.difficultyLevel != "2";
        count = timed.questions;
        s = sizedForRace(s, readInt(timed.questionDigits));
    } else if (numbers < 3) {  // all sizes: the first half has one and two digits
        // Of 30 sums, 7 have one digit and 7 have two; the other 16 are added below with three.
        addSums(questions, count / 4, sized(s, 1));
        addSums(questions, count / 4, sized(s, 2));
        s = sized(s, 3);
    }
    addSums(questions, count - static_cast<int>(questions.size()), s);
    return beginRound(std::move(questions));
}

RoundRules PracticeGame::rules() const {
    RoundRules rules;
    rules.choices = rules.keypad = {.retries = Retries::None, .records = 0};
    rules.secondsPerQuestion = timePerQuestion;
    rules.answerTypes = sign == '-' ? AnswerTypes::Choices : AnswerTypes::ChoicesFirst;
    return rules;
}

ColumnSettings PracticeGame::settings() const {
    ColumnSettings settings = WrittenGame::settings();
    settings.longForm = false;
    settings.carries = fillsCarries && isInColumns && !round.choices ? Carries::Filled : Carries::None;
    if (!isEasyMode && !round.choices) settings.finds = Finds::Row, settings.askedRow = askedRow;
    return settings;
}

void PracticeGame::updateButtons() {
    directionButton->setActive(true);
    offerCarries(sign != '/' && isInColumns && !round.choices && isEasyMode);
}

void PracticeGame::ask(Why why) {
    // Drawn only for a new question, so that the same row stays hidden when the board is cleared
    // for another reason. With two numbers, row 2 is the answer.
    if (why == Why::NewQuestion) askedRow = chance().between(0, numbers);
    clearBoard(why);
}
