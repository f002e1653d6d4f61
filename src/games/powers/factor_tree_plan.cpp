/*
 * Works out where the numbers of a factor tree stand, which of them are hidden, and whether its
 * primes can be placed so that given numbers fit. None of this changes the tree handed in:
 * rearranged() fills a copy for each order that it tries. Node ids serve as positions from 1 on,
 * so they have to run without gaps.
 */
#include "games/powers/factor_tree_plan.h"

#include <algorithm>

#include "platform/data/random.h"

namespace {
// A column for each prime; other numbers stand over the middle of their factors.
float place(const FactorNode& node, TreePlaces& places) {
    float column = 0;
    // Half of each column adds up to the middle of two factors: columns 0 and 1 give 0.5. The
    // factors are placed first, so that the primes take their columns from left to right.
    for (const FactorNode& factor : node.children) column += place(factor, places) / 2;
    if (node.isPrime()) column = static_cast<float>(places.columns++);
    places.at[node.id - 1] = {column, static_cast<float>(node.row) - 1};
    places.rows = std::max(places.rows, node.row);
    return column;
}

// The iterator is shared by the whole recursion, so each prime goes to one leaf. There must be as
// many primes as leaves.
void putIn(FactorNode& node, std::vector<int>::const_iterator& prime) {
    if (node.isPrime()) {
        node.number = *prime++;
        return;
    }
    node.number = 1;
    for (FactorNode& factor : node.children) {
        putIn(factor, prime);
        node.number *= factor.number;
    }
}
}  // namespace

TreePlaces treePlaces(const FactorNode& tree) {
    TreePlaces places;
    places.at.resize(nodesOf(tree).size());
    place(tree, places);
    return places;
}

std::vector<const FactorNode*> hiddenNumbers(const FactorNode& tree) {
    std::vector<int> rows;
    for (int row = 2; row <= tree.depth; ++row) rows.push_back(row);
    chance().shuffle(rows);
    // Depth 2 shows none, depth 3 one number in both rows below the root, depth 4 one in two of
    // its three rows.
    rows.resize(tree.depth > 2 ? std::min(rows.size(), static_cast<size_t>(tree.depth + 1) / 2) : 0);

    std::vector<const FactorNode*> hidden = nodesOf(tree);
    hidden.erase(hidden.begin());
    for (int row : rows) {
        std::vector<const FactorNode*> ofRow;
        for (const FactorNode* node : hidden)
            if (node->row == row) ofRow.push_back(node);
        std::erase(hidden, chance().pick(ofRow));
    }
    std::stable_sort(hidden.begin(), hidden.end(), [](auto* a, auto* b) { return a->row < b->row; });
    return hidden;
}

std::optional<FactorNode> rearranged(const FactorNode& tree, const std::map<int, int>& numbers) {
    std::vector<int> primes;
    for (const FactorNode* node : nodesOf(tree))
        if (node->isPrime()) primes.push_back(node->number);
    // next_permutation stops after the highest order, so the lowest has to come first. Equal
    // primes are not swapped: 2, 2, 3 makes three trees, not six.
    std::sort(primes.begin(), primes.end());
    do {
        FactorNode other = tree;
        auto prime = primes.cbegin();
        putIn(other, prime);
        const auto nodes = nodesOf(other);
        auto fits = [&](const FactorNode* node) {
            auto wanted = numbers.find(node->id);
            return wanted == numbers.end() || wanted->second == node->number;
        };
        if (std::all_of(nodes.begin(), nodes.end(), fits)) return other;
    } while (std::next_permutation(primes.begin(), primes.end()));
    return {};
}
