/*
 * Builds factor trees for numbers up to 100 and checks three things: which of their numbers are
 * hidden, where they are drawn, and whether a child may enter the factors in another order. Nodes
 * are told apart by their ids, which the drawing and the rearranging share.
 */
#include "games/powers/factor_tree_plan.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

TEST(FactorTreePlan, EachRowHidesSomething) {
    // How many numbers stay visible below the top, by the depth of the tree: none at depth 2, two
    // at depths 3 and 4, three at 5 and 6.
    constexpr int shownRows[] = {0, 0, 0, 2, 2, 3, 3};
    for (int number = 4; number <= 100; ++number) {
        FactorNode tree = factorTreeOf(number);
        if (tree.depth < 2) continue;
        std::map<int, int> all, hidden;
        for (const FactorNode* node : nodesOf(tree)) ++all[node->row];
        for (const FactorNode* node : hiddenNumbers(tree)) ++hidden[node->row];
        int shown = 0;
        for (int row = 2; row <= tree.depth; ++row) {
            EXPECT_GE(hidden[row], 1) << number;
            // Each row below the top hides at least one number and shows at most one. The top row
            // hides nothing, as it is the question.
            EXPECT_LE(all[row] - hidden[row], 1) << number;
            shown += all[row] - hidden[row];
        }
        EXPECT_EQ(hidden[1], 0);
        EXPECT_EQ(shown, shownRows[tree.depth]) << number;
    }
}

TEST(FactorTreePlan, NumbersStandOverTheMiddleOfTheirFactors) {
    for (int number : {4, 32, 64, 96, 100}) {
        FactorNode tree = factorTreeOf(number);
        TreePlaces places = treePlaces(tree);
        // Ids begin at 1, the places at 0.
        auto at = [&](const FactorNode& node) { return places.at[node.id - 1]; };
        std::set<std::pair<float, float>> taken;
        for (const FactorNode* node : nodesOf(tree)) {
            EXPECT_TRUE(taken.insert({at(*node).x, at(*node).y}).second) << number;
            if (node->isPrime()) continue;
            // Twice the place of a number is the sum of the places of its two factors, so it
            // stands in their middle. They are one row further down.
            EXPECT_FLOAT_EQ(at(*node).x * 2, at(node->children[0]).x + at(node->children[1]).x);
            EXPECT_EQ(at(node->children[0]).y, at(*node).y + 1);
        }
    }
}

TEST(FactorTreePlan, PrimesMayChangePlaces) {
    FactorNode six = factorTreeOf(6);
    EXPECT_EQ(six.children[0].number, 2);
    // The map says which number stands at which id. With 3 at the second node, the 2 has to go to
    // the other side.
    auto turned = rearranged(six, {{1, 6}, {2, 3}});
    ASSERT_TRUE(turned);
    EXPECT_EQ(turned->children[1].number, 2);
    EXPECT_FALSE(rearranged(six, {{2, 6}})) << "6 is no prime";
    for (int number = 4; number <= 100; ++number) {
        FactorNode tree = factorTreeOf(number);
        if (tree.isPrime()) continue;
        std::map<int, int> all;
        // A tree that is given its own numbers has to be accepted, also when equal primes occur in
        // it more than once.
        for (const FactorNode* node : nodesOf(tree)) all[node->id] = node->number;
        auto same = rearranged(tree, all);
        ASSERT_TRUE(same) << number;
        EXPECT_EQ(nodesOf(*same).back()->number, nodesOf(tree).back()->number);
    }
}
