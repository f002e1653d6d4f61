// A number split into two factors, and each of them again, down to primes.
#pragma once
#include <vector>

struct FactorNode {
    int number = 0;
    std::vector<FactorNode> children;  // none, or the smaller factor and the larger one
    int id = 1, parentId = 0;          // from 1 in the order of nodesOf; the root has no parent
    int pair = 0;                      // shared by the two children of a node, from 2
    int row = 0;                       // 1: the root
    int depth = 0;                     // how many rows there are from here on
    bool isLeft = false;

    bool isPrime() const { return children.empty(); }
};

FactorNode factorTreeOf(int number);                             // a number has many trees: any of them
std::vector<const FactorNode*> nodesOf(const FactorNode& node);  // parents first, left before right
