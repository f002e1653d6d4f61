/*
 * Asks for the two missing signs of a sum with three numbers, in the order the child likes. Each
 * round takes its limits from the level; ask draws the question, and place says which of the two
 * signs is wanted. While both are missing, a click on the other box switches place and asks again;
 * once one is found, the buttons go and the other sign follows.
 */
#include "games/signs/find_sign_game.h"

#include "platform/control/button.h"
#include "play/answer_hint.h"
#include "play/tutorial/solved_page.h"
#include "questions/answer_lines.h"
#include "shell/games.h"

namespace {
Registered<FindSignGame> registered;
using enum SignDigits;
constexpr int questionsOfRound = 10, questionsWithHint = 3;

struct Level {
    int endAt;
    SignDigits digits;
};
constexpr Level levels[] = {{9, _1Dx1Dx1D}, {20, _2Dx1Dx1D}, {30, _2Dx2Dx1D}, {40, Any}, {50, Any}}, beyond{99, Any};

// Serves both the question, with a box character for each sign, and the solved page, with marked
// signs.
std::string withSigns(const MissingSigns& q, const std::string& first, const std::string& second) {
    const auto [a, b, c] = q.numbers;
    return std::to_string(a) + first + std::to_string(b) + second + std::to_string(c) + "=" +
           std::to_string(q.result());
}
}  // namespace

int FindSignGame::generate() {
    level = beginLevel();
    // Levels count from 1: level 3 takes levels[2]. From level 6 on, past the end of the table,
    // beyond applies.
    const Level& now = level >= 1 && level <= std::ssize(levels) ? levels[level - 1] : beyond;
    equations.clear();
    addMissingSigns(equations, questionsOfRound, now.endAt, now.digits);
    return static_cast<int>(equations.size());
}

// Of two signs the second try is always right, so it earns nothing.
RoundRules FindSignGame::rules() const {
    RoundRules rules = BoxChoiceGame::rules();
    rules.choices.records = 0;
    rules.wrongSticks = true;
    return rules;
}

void FindSignGame::ask(Why why) {
    if (why == Why::NewQuestion) {
        showExpression(withSigns(asked(), "∘", "∘"));
        for (const auto& each : boxes()) each->add<Button>()->click = Handler(this, &FindSignGame::onBox);
        place = 0;
    }
    if (why == Why::NextBlank) {
        // Turns 0 into 1 and 1 into 0, so a child who began with the second sign is now asked for
        // the first.
        place = 1 - place;
        for (const auto& each : boxes()) destroy(each->get<Button>());  // there is nothing left to choose
    }
    openBox(place);
    if (why != Why::Retry) {
        rightAnswer = asked().signs[place];
        // With two signs the only wrong choice is the opposite one.
        options->deal({rightAnswer == "+" ? "-" : "+"}, rightAnswer);
    }
    if (level == 1 && state().question < questionsWithHint) showAnswerHint(box(), withMinus(rightAnswer));
}

void FindSignGame::onBox(Object* pressed) {
    // The order counts: leaveBlank is called even when the pressed box is the one already open,
    // and only then does that press end here.
    if (!leaveBlank(*pressed) || pressed == boxes()[place]) return;
    if (state().state == Round::Open) place = 1 - place;  // else it comes by itself
    goTo(state().question);
}

// Two signs, two steps: 12+5=17, 17-3=14.
void FindSignGame::showSolved(Object& page) const {
    const auto& [numbers, signs] = asked();
    // The result between is needed twice, as the end of the first step and the beginning of the
    // second. A third line shows the whole sum again with its signs marked.
    const std::string first = std::to_string(numbers[0]) + signs[0] + std::to_string(numbers[1]),
                      between = std::to_string(asked().between()),
                      second = between + signs[1] + std::to_string(numbers[2]);
    auto right = [](char sign) { return std::string("<right>") + sign + "</right>"; };
    showWorking(page, first + "=" + between + "\n" + second + "=" + std::to_string(asked().result()) + "\n" +
                          withSigns(asked(), right(signs[0]), right(signs[1])));
}
