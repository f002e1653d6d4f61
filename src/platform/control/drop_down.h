// One choice among several: it shows the chosen one, and opens a list of all. Arrow keys and Enter choose, too.
#pragma once
#include "platform/control/control.h"
#include "platform/show/text.h"

class DropDown : public Control {
public:
    void fields(Fields& f) override;
    void started() override;
    void submit() override;  // opens the list, or closes it
    bool editsWith(const KeyPress& press) override;
    void endEditing() override;
    void focusChanged(bool has) override;

    void offer(std::vector<std::string> options);  // ids of texts, or texts as they stand
    int chosen() const { return choice; }
    void choose(int option, bool tells = false);
    bool isOpen() const;

    Handler changed;  // with the number of the option, from 0

private:
    void pick(Object* line);
    void show(Object& where, int option) const;
    void point(int option);  // the line that Enter would choose
    Ref<Text> label;
    Ref<Object> list, line;
    std::string options;  // "txt_Easy,txt_Hard"
    std::vector<std::string> texts;
    std::vector<Ref<Object>> lines;
    int choice = 0, pointed = 0;
};
