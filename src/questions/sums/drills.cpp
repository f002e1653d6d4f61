#include "questions/sums/drills.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"

void GenerateDoubleModeQuestionNew(std::vector<EquationDetail>& questions, int totalQuestion, int startFrom,
                                   int endAt) {
    auto numbers = CreateList(startFrom, endAt);
    chance().shuffle(numbers);
    std::stable_partition(numbers.begin(), numbers.end(), [&](int n) {
        return std::none_of(questions.begin(), questions.end(), [&](auto& asked) { return asked.FirstNumber == n; });
    });
    for (int n : numbers) {
        if (totalQuestion <= 0) return;
        if (!questions.empty() && questions.back().FirstNumber == n) continue;
        questions.push_back(equation(n, "+", n, 2 * n));
        --totalQuestion;
    }
}
