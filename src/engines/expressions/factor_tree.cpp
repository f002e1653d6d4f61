#include "engines/expressions/factor_tree.h"

#include <algorithm>

#include "platform/data/random.h"

namespace {
struct LastIds {
    int node = 1, pair = 1;
};

std::vector<int> smallerFactors(int number) {
    std::vector<int> factors;
    for (int factor = 2; factor <= number / factor; ++factor)
        if (number % factor == 0) factors.push_back(factor);
    return factors;
}

void grow(FactorNode& node, int row, LastIds& last) {
    if (node.Number < 2) return;
    node.RowId = row;
    node.MaxDepth = 1;
    const std::vector<int> factors = smallerFactors(node.Number);
    if (factors.empty()) return;
    const int smaller = chance().pick(factors);
    const int pair = ++last.pair;
    for (const int factor : {smaller, node.Number / smaller}) {
        FactorNode child;
        child.Number = factor;
        child.NodeId = ++last.node;
        child.ParentNodeId = node.NodeId;
        child.PairId = pair;
        child.isLeft = node.Children.empty();
        grow(child, row + 1, last);
        node.MaxDepth = std::max(node.MaxDepth, child.MaxDepth + 1);
        node.Children.push_back(std::move(child));
    }
}

void collect(const FactorNode& node, std::vector<const FactorNode*>& nodes) {
    nodes.push_back(&node);
    for (const FactorNode& child : node.Children) collect(child, nodes);
}
}  // namespace

FactorNode factorTreeOf(int Number) {
    FactorNode root;
    root.Number = Number;
    LastIds last;
    grow(root, 1, last);
    return root;
}

std::vector<const FactorNode*> nodesOf(const FactorNode& node) {
    std::vector<const FactorNode*> nodes;
    collect(node, nodes);
    return nodes;
}
