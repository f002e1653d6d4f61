// 2 + 3 × 4, with powers, roots and brackets: what comes first? The rules can be shown, what only stays is copied if
// the child likes, and each sum can be worked out in columns.
#pragma once
#include "games/solving/solving_game.h"

class MixedOperationsGame : public SolvingGame {
public:
    MixedOperationsGame();
    void fields(Fields& f) override;
    void onAutoFill(Object* pressed);
    void onRules(Object* pressed);

    // The word that says the order of the signs, and the place of a part's sign in it.
    static void writeRules(Object& card);
    static std::string ruleOf(const std::string& part);

protected:
    int generate() override;
    std::vector<ColumnSum> workNow() const override;
    unsigned filled() const override;
    void showWork() override;
    void writeRight() override;
    void describe(Answer& data) const override;
    void showTools() override;
    void shareRoom() override;
    void seatNib() override;

private:
    void colourSteps();
    void showWorkout();
    void showRules(bool isFromClick);

    Ref<Object> autoFill, rulesButton, rulesContent;
    Ref<Image> workout;
    bool fillsSteps = false, showsRules = false;
};

// The parts of each row that is done, in the colours of their signs.
void showNextParts(LinesBoard& board, const StepEntry& entry, bool inColour);
