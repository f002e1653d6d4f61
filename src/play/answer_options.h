// Two to six tiles with an answer each, one of them right. They come in one after the other, and show what was pressed.
#pragma once
#include <string>
#include <vector>

#include "platform/world/component.h"

class AnswerOptions : public Component {
public:
    void fields(Fields& f) override;

    void deal(std::vector<std::string> wrong, const std::string& right, bool arrives = true);  // in any order
    void mark(Object* pressed, bool right);  // green or red, until `unmark` or the next deal
    void unmark();
    void reveal();  // which one would have been right
    void leave();
    void setShown(bool shown);
    std::string valueOf(const Object* option) const;
    Ref<Object> rightOption() const;

    Handler chosen;  // with the value of the pressed one

private:
    void arrange();
    void onOption(Object* pressed);
    void resized(Vec) { arrange(); }
    void woken() override;
    Ref<Object> tile;  // the model for all
    std::vector<Ref<Object>> tiles;
    std::vector<std::string> values;
    int rightOne = 0;
};
