// A number is split into two factors, and these again, down to primes. The child finds the hidden ones row by row, or
// taps the one it knows.
#pragma once
#include <optional>

#include "games/powers/factor_tree_board.h"
#include "play/box_game.h"
#include "questions/fractions/factor_trees.h"

class FactorTreeGame : public BoxGame {
public:
    void fields(Fields& f) override;
    std::string tutorialScreen() const override { return "SolvedSolution"; }
    void showSolved(Object& page) const override;
    void onBlock(Object* pressed);
    std::vector<FactorNode> trees;  // of this round

protected:
    int generate() override;
    RoundRules rules() const override;
    void layOut() override;
    std::vector<StepBox> wanted() const override;
    Verdict judge(const AnswerEntry& pressed) override;
    std::vector<Ref<Object>> boxes() const override { return {board->block(now().id)}; }
    std::vector<std::string> wrongChoices(int count) const override;
    std::string hintKind() const override;
    void shareRoom() override {}
    void ask(Why why) override;
    void showWork(bool isOpen) override;
    bool lastBlank() const override;
    void show(Do what) override;

private:
    struct Hidden {
        int id, row, number;
        int slips = 0;
        bool isFound = false;
    };
    const FactorNode& asked() const { return trees.at(state().question); }
    const Hidden& now() const { return hidden[current]; }
    size_t nextOne() const;
    std::optional<FactorNode> treeWith(int number) const;
    std::vector<std::string> fitting() const;
    void takeOther(const std::string& answer, const std::string& begun = "");
    void takeTyped();
    void takeAlong();
    bool mayHold(const std::string& typed) const;
    bool beginsOther(const std::string& digit, const std::string& number) const;
    void letTap(const Hidden& block);
    void pointAtOther();

    Ref<FactorTreeBoard> board;
    Ref<Object> hand;
    std::vector<Hidden> hidden;
    size_t current = 0;
    int level = 1, lowestRow = 0;  // the lowest that was asked: above, blocks can be tapped
};
