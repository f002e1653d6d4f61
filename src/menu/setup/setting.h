// What can be chosen before a game. Templates name settings and their choices; here are the rules: what a setting
// offers for a button, what holds now, and what a press makes of it. It is written to the child's document at once.
#pragma once
#include "shell/games.h"

// `where`, here and below, is a list of topics, names of ways to play, elements, "Grade_5" and countries. It holds
// where one of them fits, and none with a "!".
struct SettingChoice {
    std::string value, label, where;
    std::string sign;     // on a tile of the hub, where the label is too long
    std::string inFull;   // there: "4 digits"
    std::string example;  // below the label, such as "2.5"; "24×10|24×3": one after the other; "[plain]", "[carried]"
    std::string needs;    // choices that come and stay with it
    std::string levels;   // what unlocks the setting has other values, too: with these it is chosen
    void fields(Fields& f);
};

struct Setting {
    enum class Written { Codes, Both, Names };  // "231"; 0, 1, or 2 for both; "Addition,Division"
    std::string entry;  // "modeType" of the button's element, "RangeFrom/[text]" of another one, "@isMulFromTens"
    std::string heading, where;
    Written written = Written::Codes;
    std::string single;       // where only one may be chosen; "*": everywhere
    bool inOrder = false;     // written in the order of the choices, not in that of the presses
    bool isCaption = false;   // the button in the hub says what was chosen
    bool byGrade = false;     // a grade may leave only some of the choices
    bool hasAll = false;      // one press chooses all
    bool hasFigures = false;  // each choice has a picture of its task
    int least = 1;            // so many of `among` always stay chosen
    std::string among;        // empty: of all
    std::string unlocks;      // "modeType=0": else it is locked
    std::vector<SettingChoice> choices;
};

class ButtonSetting {
public:
    ButtonSetting(const Setting& setting, const Way& way, const GameDetails& details);
    bool holds() const;    // the button has this setting, and the grade hasn't settled it
    bool isAsked() const;  // and there is something to choose
    bool isLocked() const;
    bool isSingle() const { return single; }
    const std::vector<SettingChoice>& choices() const { return offered; }
    const std::vector<std::string>& chosen() const { return values; }
    bool has(const std::string& value) const;
    bool hasAll() const { return values.size() == offered.size(); }
    bool shows(const SettingChoice& choice) const;    // as chosen: while it is locked, what the level brings
    bool isFixed(const SettingChoice& choice) const;  // a press would change nothing
    void press(const std::string& value);
    void pressAll();  // all, or only the first one
    std::string labelOf(const SettingChoice& choice) const;
    std::string exampleOf(const SettingChoice& choice) const;
    std::string onTile() const;  // "Easy/Medium", "1 to 4 digits", "1×1, 3×2"
    bool hasSign() const { return !offered.empty() && !offered.back().sign.empty(); }

private:
    const SettingChoice& choice(const std::string& value) const;
    bool mustStay(const std::string& value) const;
    void write();
    const Setting& setting;
    const Way& way;
    GameDetails details;
    bool single;
    std::vector<SettingChoice> offered;
    std::vector<std::string> values, others;  // others: chosen for another grade or game of the topic
};

const std::vector<Setting>& settingsOf(const std::string& popup);  // as its template names them
