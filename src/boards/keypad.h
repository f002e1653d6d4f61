// Ten digits, or whatever keys a game needs, with backspace and a way on for those who are stuck.
#pragma once
#include "platform/control/button.h"

class Keypad : public Component {
public:
    static constexpr const char* backspace = "10";  // what that key types

    void fields(Fields& f) override;
    void woken() override;
    void shown() override { arrange(); }
    void arrange();  // after its size has changed
    void show(bool shown, bool withSkip);
    void setKeys(const std::vector<std::string>& signs);  // each types what it shows
    std::string keyFor(const std::string& typed) const;   // "r" is for the key "r²"; empty: there is none

private:
    void onPressed(Object* pressed, std::string value);
    static void label(Object& key, const std::string& value);
    void resized(Vec) { arrange(); }
    Ref<Object> key;  // the model for all
    Handler typed, skipped;
    std::vector<Ref<Object>> keys;
    std::vector<std::string> values;
    bool withSkip = false;
};
