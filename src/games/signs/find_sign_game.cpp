#include "games/signs/find_sign_game.h"

#include "engines/expressions/evaluator.h"
#include "platform/control/button.h"
#include "platform/data/characters.h"
#include "play/answer_hint.h"
#include "play/tutorial/solved_page.h"
#include "questions/algebra/signs.h"
#include "questions/answer_lines.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "shell/gate.h"

namespace {
Registered<FindSignGame> registered;
using enum SignDigits;
constexpr int questionsOfRound = 10, questionsWithHint = 3;

struct Level {
    int endAt;
    SignDigits digits;
};
constexpr Level levels[] = {{9, _1Dx1Dx1D}, {20, _2Dx1Dx1D}, {30, _2Dx2Dx1D}, {40, _All}, {50, _All}}, beyond{99, _All};
}  // namespace

int FindSignGame::generate() {
    level = nextLevel("FindSignMode");
    const Level& now = level >= 1 && level <= std::ssize(levels) ? levels[level - 1] : beyond;
    equations.clear();
    addMissingSigns(equations, questionsOfRound, now.endAt, now.digits);
    return static_cast<int>(equations.size());
}

// Of two signs the second try is always right, so it earns nothing.
RoundRules FindSignGame::rules() const {
    RoundRules rules;
    rules.choices.records = 0;
    rules.wrongSticks = true;
    return rules;
}

void FindSignGame::ask(Why why) {
    if (why == Why::NewQuestion) {
        std::vector<std::string> parts = split(asked().secondText, ",");
        parts[1] = parts[3] = "∘";
        showExpression(joined(parts, ""));
        for (const auto& each : boxes()) each->add<Button>()->click = Handler(this, &FindSignGame::onBox);
        place = 0;
    }
    if (why == Why::NextBlank) {
        place = 1 - place;
        for (const auto& each : boxes()) destroy(each->get<Button>());  // there is nothing left to choose
    }
    openBox(place);
    if (why != Why::Retry) {
        rightAnswer = split(asked().sign, "#")[place];
        options->deal({rightAnswer == "+" ? "-" : "+"}, rightAnswer);
    }
    if (level == 1 && state().question < questionsWithHint) showAnswerHint(box(), withMinus(rightAnswer));
}

void FindSignGame::onBox(Object* pressed) {
    bool isOther = pressed == boxes()[1 - place], isFirst = state().blank == 0;
    if (!Gate::isOpen() || state().state != Round::Open || !isOther || !isFirst) return;
    Audio::press();
    place = 1 - place;
    round.again(Why::OtherBlank);
    look();
}

// Two signs, two steps: 12+5=17, 17-3=14.
void FindSignGame::showSolved(Object& page) const {
    auto parts = split(asked().secondText, ",");
    const std::string first = parts[0] + parts[1] + parts[2], between = std::to_string(wholeValue(first).value_or(0));
    const std::string second = between + parts[3] + parts[4] + "=" + parts[6];
    for (size_t sign : {1, 3}) parts[sign] = "<right>" + parts[sign] + "</right>";
    showWorking(page, first + "=" + between + "\n" + second + "\n" + joined(parts, ""));
}
