// Shows a factor tree: each number above its two factors, primes as round fruits.
#pragma once
#include "games/powers/factor_tree_plan.h"
#include "platform/world/layout.h"

class FactorTreeBoard : public Layout {
public:
    void arrange() override;

    void show(const FactorNode& tree);  // with all its numbers
    void lightRows(int upTo);           // those below are faint
    void dress(int id, bool isNext);    // an empty box, or the one to fill
    Object* block(int id) const { return blocks[id - 1]; }

private:
    struct Part {
        Ref<Object> object;
        int row;
    };
    Object* add(const std::string& name, int row);
    FactorNode tree;
    TreePlaces places;
    std::vector<Ref<Object>> blocks;
    std::vector<Part> parts, branches;  // all, and those that lead down to a row
};
