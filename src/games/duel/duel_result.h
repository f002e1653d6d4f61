// The end of a duel: each child sees whether it has won.
#pragma once
#include "play/result.h"

class DuelResultScreen : public ResultScreen {
public:
    void fields(Fields& f) override;
    void started() override;

private:
    std::vector<Ref<Object>> players;
};
