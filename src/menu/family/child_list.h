// All children of the device. A press on one lets that child play. The grown-ups' list can also add, change and delete
// them; the players' list closes with the choice.
#pragma once
#include "shell/screens.h"

class ChildList : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;
    Ref<Control> firstControl() const override;  // who chooses begins at the child who plays

    Sequence onChild(Object* pressed, std::string child);
    Sequence onEdit(Object* pressed, std::string child);
    Sequence onDelete(Object* pressed, std::string child);

private:
    void show();
    Ref<Object> row, add, hint;
    Ref<Control> playing;
    Ref<class ScrollView> scroll;
    bool closes = false;
};

// Asks whether a child and all its results shall go, then for a grown-up.
class DeleteChildPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    Sequence onYes(Object* pressed);
    std::string child;

private:
    void deleteChild();
    Ref<class Text> question;
};
