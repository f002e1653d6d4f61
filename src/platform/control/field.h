// A line of text or a number that can be typed into. Its own Text shows what was typed, or a hint while it is empty.
#pragma once
#include "platform/control/control.h"
#include "platform/show/text.h"

class TextField : public Control {
public:
    void fields(Fields& f) override;
    void started() override;
    void submit() override;  // begins editing
    bool editsWith(const KeyPress& press) override;
    void typed(const std::string& text) override;
    void endEditing() override;
    void focusChanged(bool has) override;

    const std::string& value() const { return content; }
    void set(std::string value, bool tells = false);
    bool isEditing() const { return editing; }
    void backspace();
    void rewrite(const std::string& all);      // by a keyboard that changes whole words
    bool isReplaced() const { return isOld; }  // by what is typed next

    Handler changed;  // with the new value
    Handler ended;    // the same, once the child is done
    Handler entered;  // the same, only for Enter
    Handler refused;  // with the first typed sign that no font has

private:
    std::string fitting(const std::string& text) const;
    void refuseUnknown(const std::string& text);
    void show();
    void blink();
    Ref<Text> label;
    Ref<Object> hint;
    std::string content;
    int limit = 0;  // signs; 0: any number
    bool onlyDigits = false;
    bool replaces = false;  // what is typed first takes the place of what stood there
    bool isOld = false;     // nothing has been typed yet
    bool editing = false, caret = false;
};
