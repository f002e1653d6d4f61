/*
 * Fills rounds from the makers of worked questions. Each function draws again and again through
 * `drawVaried`, and a try counts only if the maker gave a question and `add` took it. `drawVaried`
 * tells each try whether worn answers may come back. Equations are also put in order at the end,
 * so that an easier one leads.
 */
#include "questions/worked_rounds.h"

#include <algorithm>

#include "engines/algebra/equation_maker.h"
#include "platform/data/contains.h"
#include "platform/data/random.h"
#include "questions/draw.h"

namespace {
constexpr int mostOfPercent = 3;  // most numbers can only be halved: else all asked for 50 %

template <class Question>
bool add(std::vector<Question>& questions, const Question& question, bool mayRepeat) {
    // The worn answer is checked before `addNew`, which changes the list; the other way round a
    // refused question would already stand in it.
    return (mayRepeat || !isAnswerWorn(questions, question, &WorkedQuestion::answer)) &&
           addNew(questions, question, &WorkedQuestion::equation);
}

// With a root, or a power that isn't one of x.
bool isAdvanced(const std::string& equation) {
    auto count = [&](char sign) { return std::count(equation.begin(), equation.end(), sign); };
    // More ^ than x means that some power belongs to a number: x^2 + 2^3 has one x and two ^. In
    // x^2 + 3x there are two x and one ^, so it isn't advanced.
    bool hasNumberPower = has(equation, "x^") ? count('x') < count('^') : has(equation, "^");
    return has(equation, "√") || has(equation, "∛") || hasNumberPower;
}
}  // namespace

void addMixedOperations(std::vector<WorkedQuestion>& questions, int total, const MixedDifficulty& difficulty) {
    drawVaried(total, 10 * total, [&](bool mayRepeat) {
        const auto question = drawMixedQuestion(difficulty);
        return question && add(questions, *question, mayRepeat);
    });
}

void addPercentages(std::vector<PercentageQuestion>& questions, int total, int startFrom, int endAt,
                    PercentageAsks type) {
    drawVaried(total, 10 * total, [&](bool mayRepeat) {
        const auto question = drawPercentageQuestion(type, startFrom, endAt);
        auto isOfPercent = [&](const PercentageQuestion& asked) { return asked.percent == question->percent; };
        // `question` must be tested first, because `isOfPercent` reads from it. Percentages asked
        // before this call count towards the limit, too.
        return question && std::count_if(questions.begin(), questions.end(), isOfPercent) < mostOfPercent &&
               add(questions, *question, mayRepeat);
    });
}

void addEquations(std::vector<WorkedQuestion>& questions, int total, int difficulty) {
    EquationMaker maker;
    maker.setLevel(30, difficulty, "X");
    // The list may hold older questions. What follows counts, shuffles and swaps from here on and
    // leaves those in their places.
    const size_t before = questions.size();
    int advanced = 0;
    drawVaried(total, 20 * total, [&](bool mayRepeat) {
        // Once seven are added, each further try of a hard round picks between squares and cubes
        // anew.
        if (questions.size() >= before + 7 && difficulty == 3)
            maker.setLevel(30, difficulty, chance().oneIn(2) ? "X^2" : "X^3");
        // The maker is told whether fewer than three advanced ones have been taken. Only accepted
        // questions count, so a refused draw uses up nothing.
        const auto question = maker.draw(advanced < 3);
        if (!question || !add(questions, *question, mayRepeat)) return false;
        advanced += isAdvanced(question->equation);
        return true;
    });
    shuffleNew(questions, before);
    auto first = questions.begin() + static_cast<long>(before);
    // The first equation without a power of x changes places with the one in front. This must
    // follow the shuffle, which would undo it; if each has a power, the order stays.
    auto easy = std::find_if(first, questions.end(), [](auto& q) { return !has(q.equation, "x^"); });
    if (easy != questions.end()) std::iter_swap(first, easy);
}

void addExpressions(std::vector<WorkedQuestion>& questions, int total, const std::vector<int>& levels) {
    ExpressionMaker maker;
    maker.setLevel(levels);
    drawVaried(total, 20 * total, [&](bool mayRepeat) {
        const auto question = maker.draw();
        // An expression with an empty answer is passed over and drawn again.
        return question && !question->answer.empty() && add(questions, *question, mayRepeat);
    });
}
