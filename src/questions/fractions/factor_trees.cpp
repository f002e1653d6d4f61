/*
 * Chooses numbers for factor trees by the depth of their tree, and swaps a hard one for an easy
 * one. Trees are told apart by their number.
 */
#include "questions/fractions/factor_trees.h"

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
const std::vector<int> easyNumbers{4, 6, 9, 10, 14, 15, 21, 25, 26, 34, 35, 38, 39};
}  // namespace

void addFactorTrees(std::vector<FactorNode>& trees, int total, int level) {
    auto numbers = level == 1 ? easyNumbers : numbersFrom(4, 100);
    if (level > 2) chance().shuffle(numbers);
    for (int number : numbers) {
        if (total <= 0) return;
        const FactorNode tree = factorTreeOf(number);
        // A tree of one row is a number that can't be split, so primes drop out.
        if (tree.depth > 1 && (level != 2 || tree.depth == 3)) total -= addNew(trees, tree, &FactorNode::number);
    }
}

void easeFactorTree(std::vector<FactorNode>& trees, int index) {
    const bool isBehindEnd = index >= std::ssize(trees);
    if (!isBehindEnd && trees[index].depth < 3) return;
    for (int number : easyNumbers) {
        if (!addNew(trees, factorTreeOf(number), &FactorNode::number)) continue;
        if (isBehindEnd) return;
        // The easy tree was added at the end to be compared with the whole round; now it moves to
        // its place. If no easy number is new, the round stays as it is.
        trees[index] = trees.back();
        return trees.pop_back();
    }
}
