// What games with equations share.
#pragma once
#include "play/box_game.h"

char inverseSign(char sign);  // what takes '+', '-', '*' or '/' back

class FindNumberGame : public BoxGame {
protected:
    std::vector<std::string> wrongChoices(int count) const override;
    virtual int dividedBy() const { return 0; }  // the missing number, without a remainder; 0: it isn't
};
