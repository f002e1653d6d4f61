// A text whose parts are shown in turn, for ever: each fades in, stays a while and fades out.
#pragma once
#include "platform/show/text.h"

class InTurn : public Component {
public:
    void fields(Fields&) override {}
    void shown() override;
    void hidden() override;
    void show(std::vector<std::string> newParts);

private:
    Sequence run();
    std::vector<std::string> parts;
};
