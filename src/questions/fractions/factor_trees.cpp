#include "questions/fractions/factor_trees.h"

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
const std::vector<int> easyNumbers{4, 6, 9, 10, 14, 15, 21, 25, 26, 34, 35, 38, 39};

SumQuestion treeOf(int number) {
    SumQuestion question = equation(number, "+", 0, 0);
    question.factorNode = factorTreeOf(number);
    std::vector<int> numbers;
    for (const FactorNode* node : nodesOf(question.factorNode)) numbers.push_back(node->Number);
    question.shown = listed(numbers);
    return question;
}
}  // namespace

void addFactorTrees(std::vector<SumQuestion>& questions, int totalQuestion, int LevelCount) {
    auto numbers = LevelCount == 1 ? easyNumbers : numbersFrom(4, 100);
    if (LevelCount > 2) chance().shuffle(numbers);
    for (int number : numbers) {
        if (totalQuestion <= 0) return;
        SumQuestion question = treeOf(number);
        int rows = question.factorNode.MaxDepth;
        if (rows > 1 && (LevelCount != 2 || rows == 3))
            totalQuestion -= addNew(questions, question, &SumQuestion::shown);
    }
}

void easeFactorTree(std::vector<SumQuestion>& questions, int index) {
    const bool isBehindEnd = index >= std::ssize(questions);
    if (!isBehindEnd && questions[index].factorNode.MaxDepth < 3) return;
    for (int number : easyNumbers) {
        if (!addNew(questions, treeOf(number), &SumQuestion::shown)) continue;
        if (isBehindEnd) return;
        questions[index] = questions.back();
        return questions.pop_back();
    }
}
