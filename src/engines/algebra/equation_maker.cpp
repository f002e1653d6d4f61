/*
 * Draws a pattern, has it filled with random numbers and keeps the result only if it can be solved
 * in steps and its answer is fit to be asked. Both makers hand firstGood a function that makes one
 * try and returns none when the numbers don't fit. A given question needs no pattern and gets a
 * single try. setLevel decides which patterns there are; when it finds none, a random draw gives
 * none.
 */
#include "engines/algebra/equation_maker.h"

#include <algorithm>
#include <cmath>

#include "engines/algebra/solution.h"
#include "engines/algebra/terms.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {

// Whole: the 0 of 20 isn't one.
bool hasTerm(const std::string& text, const std::string& term) {
    auto isDigit = [](const std::string& in, size_t at) { return at < in.size() && in[at] >= '0' && in[at] <= '9'; };
    for (size_t at = text.find(term); at != text.npos; at = text.find(term, at + 1)) {
        // A number only goes on from digit to digit: 0 isn't found in x=20, but -5 is found in
        // 3-5, as it begins with a sign.
        bool goesOnBefore = at > 0 && isDigit(term, 0) && isDigit(text, at - 1);
        if (!goesOnBefore && !(isDigit(term, term.size() - 1) && isDigit(text, at + term.size()))) return true;
    }
    return false;
}

// x = 5 is no question. Films look for the result of a step in its row, so sums that vanish won't do.
bool canBeAsked(const std::optional<WorkedQuestion>& question) {
    return question && !question->steps.empty() &&
           std::ranges::all_of(question->steps, [](auto& step) { return hasTerm(step.after, tidied(step.result)); });
}

bool isGoodEquation(const WorkedQuestion& question) {
    const std::string& answer = question.answer;
    // Without sign and point, four characters reach up to 9999.
    return !question.equation.starts_with('-') && !has(question.equation, ".") && !answer.starts_with('-') &&
           !has(answer, ".") && answer.size() <= 4;
}

bool isGoodExpression(const WorkedQuestion& question) {
    const std::string& answer = question.answer;
    if (answer.starts_with('-') || answer == "0") return false;
    for (const char* bad : {"0x", "0y", "1x", "1y"})
        if (has(answer, bad)) return false;
    auto terms = termsOf(answer);
    return std::none_of(terms.begin(), terms.end(), [](const AlgebraTerm& term) {
        // The character after the sign, if there is one. 3x+2 passes and x+2 doesn't, since a
        // letter needs a number before it.
        char first = term.text.find_first_of("+-") == 0 ? term.text[1] : term.text[0];
        return first == 'x' || first == 'y';
    });
}

// Some shapes seldom get fitting numbers: each has several tries before another one has its turn.
template <class Make>
std::optional<WorkedQuestion> firstGood(const std::vector<EquationShape>& templates, Make make) {
    // At most 10 times 20 tries, so a level whose numbers never fit ends with none instead of
    // going on forever.
    for (int shape = 0; shape < 10 && !templates.empty(); ++shape) {
        const EquationShape& drawn = chance().pick(templates);
        for (int attempt = 0; attempt < 20; ++attempt)
            if (auto question = make(drawn)) return question;
    }
    return {};
}
}  // namespace

void EquationMaker::setLevel(int largestNumber, int wantedDifficulty, const std::string& filter) {
    difficulty = wantedDifficulty;
    highest = largestNumber;
    templates = templatesFor(difficulty, filter);
}

std::optional<WorkedQuestion> EquationMaker::draw(bool withRoot, const std::string& given) {
    auto asked = [](const std::string& equation) {
        auto question = solved(equation);
        return canBeAsked(question) && isGoodEquation(*question) ? question : std::nullopt;
    };
    if (!given.empty()) return asked(given);
    return firstGood(templates, [&](const EquationShape& shape) -> std::optional<WorkedQuestion> {
        // filledByCount knows no roots, so withRoot changes nothing at difficulty 2.
        std::string equation =
            difficulty == 2 ? filledByCount(shape.pattern, highest) : filled(shape, highest, withRoot);
        return equation.empty() || equation[0] == '-' ? std::nullopt : asked(equation);
    });
}

std::string EquationMaker::solveEquation(const std::string& equation) {
    auto sides = split(equation, "=");
    if (sides.size() != 2) return "No solution";
    // A side that can't be worked out makes this NaN, which ends as "No solution".
    auto difference = [&](double x) { return valueOf(sides[0], x).value_or(NAN) - valueOf(sides[1], x).value_or(NAN); };
    // Takes the difference of the sides for a straight line, so x may only be of the first power.
    // 2x+3=7 gives -4 at 0 and -2 at 1: the coefficient is 2 and x = 4 / 2 = 2.
    double constant = difference(0), coefficient = difference(1) - constant;
    if (coefficient == 0 && constant == 0) return "Infinite solutions";
    if (coefficient == 0 || std::isnan(coefficient)) return "No solution";
    return "x = " + general(static_cast<float>(-constant / coefficient));
}

void ExpressionMaker::setLevel(const std::vector<int>& levels) { templates = templatesFor(levels); }

std::optional<WorkedQuestion> ExpressionMaker::draw(const std::string& given) {
    if (!given.empty()) {
        auto question = simplified(given);
        // A given expression doesn't have to pass isGoodExpression; a digit in its answer will do.
        const bool hasNumber = question && question->answer.find_first_of("0123456789") != std::string::npos;
        return hasNumber && canBeAsked(question) ? question : std::nullopt;  // x alone writes itself
    }
    return firstGood(templates, [](const EquationShape& shape) -> std::optional<WorkedQuestion> {
        auto question = simplified(tidied(filledExpression(shape.pattern)));
        return canBeAsked(question) && isGoodExpression(*question) ? question : std::nullopt;
    });
}
