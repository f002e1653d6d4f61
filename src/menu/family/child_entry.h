// Asks for a child's name and picture: of a new child, of one that is there, and at the first start.
#pragma once
#include "shell/screens.h"

class ChildEntry : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    bool mayClose() override { return !isFirst; }  // nobody plays without a name

    std::string child;  // who gets another name or picture; empty: a new child

    void onName(std::string typed);
    void onEntered();
    void onRefused(std::string sign);
    void onFace();
    Sequence onSave(Object* pressed);

private:
    Ref<class Toggle> faceButton(const std::string& face) const;
    std::string freeFace() const;
    Ref<class TextField> field;
    Ref<class ToggleGroup> faces;
    Ref<class Text> notice;
    Ref<Control> save;
    bool isFirst = false;
};
