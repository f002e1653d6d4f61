/*
 * Asks one of three kinds of percentage question for a whole round, either with choices or worked
 * out in rows. generate() fills the list, and the equation, rows, wrong choices and column sums
 * are derived from asked(). With the keypad n stands for the unknown, and the steps of the
 * question run parallel to the rows being filled.
 */
#include "games/fractions/percentage_game.h"

#include <algorithm>

#include "games/fractions/percentage_rows.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "play/replay.h"
#include "questions/choices.h"
#include "questions/percentage_words.h"
#include "shell/games.h"

namespace {
Registered<PercentageGame> registered;

// Counted from 1, the reverse of the "type - 1" in generate().
std::string numberOf(PercentageAsks type) { return std::to_string(static_cast<int>(type) + 1); }
}  // namespace

int PercentageGame::generate() {
    percentages = askedAgainOr(PercentageForm::read, [] {
        int type = std::clamp(readInt(choiceOfButton(levelsChosen), 1), 1, 3);
        return percentageRound(beginLevel(), PercentageAsks(type - 1));
    });
    return static_cast<int>(percentages.size());
}

std::string PercentageGame::withAnswer(const std::string& answer) const {
    return percentageEquation(asked(), answer, state().choices ? WrittenAs::TwoRows : WrittenAs::Row);
}

std::string PercentageGame::expression() const { return withAnswer(state().choices ? emptyBox(asked().answer) : "n"); }

std::vector<StepRow> PercentageGame::working() const { return percentageRows(asked()); }

std::vector<std::string> PercentageGame::wrongChoices(int count) const {
    NumberChoices choices;
    if (asked().asks == PercentageAsks::FindPercent) {  // those that one would expect, too
        auto expected = wholePercentages(readInt(asked().whole));
        // Needs more than count, as the right answer may be among them. Otherwise 5, 10 and so on
        // up to 95 are added, and a number can then be in the list twice.
        if (std::ssize(expected) <= count)
            for (int percent = 5; percent < 100; percent += 5) expected.push_back(percent);
        choices.among.assign(expected.begin(), expected.end());
    }
    return wrongNumbers(readFloat(rightAnswer), count, choices);
}

// What gives the number that is to be written next. Divisions by a long number are too much.
std::vector<ColumnSum> PercentageGame::workNow() const {
    if (state().choices || entry.now().place == StepBox::Below) return {};
    // percentageRows() makes one row for each step, so the row of the entry is also the index of
    // the step.
    const WorkStep& step = asked().steps[entry.row()];
    const auto numbers = split(step.part, "÷");
    // Lengths are in digits: 1500÷100 has a dividend that is short enough, but its divisor has
    // three digits, so no column sum is shown. A product isn't split here and is never too much.
    const bool isTooMuch = numbers.size() > 1 && (numbers[0].size() > 4 || numbers[1].size() > 2);
    return isTooMuch || entry.now().text != step.result ? std::vector<ColumnSum>{} : columnWork(step.part);
}

std::string PercentageGame::hintKind() const { return state().choices ? "" : numberOf(asked().asks); }

// With the keypad a question is told to the report once, when it is over.
RoundRules PercentageGame::rules() const {
    RoundRules rules = StepsGame::rules();
    rules.keypad = {Retries::ManyIfOn, WhenRight | WhenLost | WhenGivenUp | WhenTimeUp};
    return rules;
}

void PercentageGame::describe(Answer& data) const {
    StepsGame::describe(data);
    const Round::Question& played = state().questions[state().question];
    // The entry is empty by now, so the earlier slip is reported, or the right answer if no slip
    // was noted.
    if (given.empty() && played.mark == Mark::Wrong)  // given up after a slip
        data.given = played.given.empty() ? rightAnswer : played.given;
    data.tries = state().choices ? 0 : state().tries;
}
