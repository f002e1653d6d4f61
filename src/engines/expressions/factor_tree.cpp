/*
 * Builds a random factor tree by recursion and lists its nodes. For 12 the root may get 2 and 6,
 * and 6 then gets 2 and 3: ids 1 to 5, three rows.
 */
#include "engines/expressions/factor_tree.h"

#include <algorithm>

#include "platform/data/random.h"

namespace {
// The numbers given out last, shared by the whole recursion; the root already has id 1.
struct LastIds {
    int node = 1, pair = 1;
};

std::vector<int> smallerFactors(int number) {
    std::vector<int> factors;
    // Goes up to the square root, divided rather than squared so that it can't overflow: 36 gives
    // 2, 3, 4 and 6.
    for (int factor = 2; factor <= number / factor; ++factor)
        if (number % factor == 0) factors.push_back(factor);
    return factors;
}

void grow(FactorNode& node, int row, LastIds& last) {
    // Numbers below 2 stay a lone node with row and depth 0.
    if (node.number < 2) return;
    node.row = row;
    node.depth = 1;
    const std::vector<int> factors = smallerFactors(node.number);
    if (factors.empty()) return;
    const int smaller = chance().pick(factors);
    const int pair = ++last.pair;
    for (const int factor : {smaller, node.number / smaller}) {
        FactorNode child;
        child.number = factor;
        child.id = ++last.node;
        child.parentId = node.id;
        child.pair = pair;
        child.isLeft = node.children.empty();
        // The child has its id before it grows, and the left one grows fully before the right one
        // is made; this keeps the ids in the order of collect.
        grow(child, row + 1, last);
        node.depth = std::max(node.depth, child.depth + 1);
        node.children.push_back(std::move(child));
    }
}

void collect(const FactorNode& node, std::vector<const FactorNode*>& nodes) {
    nodes.push_back(&node);
    for (const FactorNode& child : node.children) collect(child, nodes);
}
}  // namespace

FactorNode factorTreeOf(int number) {
    FactorNode root;
    root.number = number;
    LastIds last;
    grow(root, 1, last);
    return root;
}

// The pointers lead into the given tree, so it must outlive them and stay unchanged.
std::vector<const FactorNode*> nodesOf(const FactorNode& node) {
    std::vector<const FactorNode*> nodes;
    collect(node, nodes);
    return nodes;
}
