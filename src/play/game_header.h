// The head of every game: its topic's colour and picture, its name, and how far the round has come.
#pragma once
#include "platform/show/text.h"

class GameHeader : public Component {
public:
    void fields(Fields& f) override;
    void shown() override;
    const std::string& name() const { return called; }  // whatever the title tells meanwhile

private:
    Ref<Object> disc;
    Ref<Text> title;
    std::string called;
    std::string caption;  // where the game's tiles say what is special to each
};
