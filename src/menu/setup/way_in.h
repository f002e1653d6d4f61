// From a button of the hub into its game: what the button looks like, whether its popup comes first, and the start.
#pragma once
#include "shell/games.h"
#include "shell/topics.h"

bool isOffered(const Way& way);  // on this device, as it is held now

struct ButtonFace {
    std::string title;    // a text's id
    std::string caption;  // what the child has chosen, a line for each setting
    bool edit = false;    // has a pencil that leads to the settings
    std::string help;     // the screen behind its question mark
    bool isNew = false;   // the child hasn't played it yet
};
ButtonFace faceOf(const Way& way, const GameDetails& details);
std::string pictureOf(const Way& way, const GameDetails& details);  // its sum has as many digits as the grade asks

void pressButton(const Way& way, const GameDetails& details);   // the game, or first its popup
void openSettings(const Way& way, const GameDetails& details);  // the popup, if it has one
void startGame(const Way& way, const GameDetails& details);

// What has come with a newer version has a dot until the child knows of it: its value holds the mark then.
bool isNew(const std::string& badge, char mark = '1');
void notNewAnyMore(const std::string& badge, char mark = '1');
bool isNew(const Topic& topic);
void notNewAnyMore(const Topic& topic);

// Whether the popup opens by itself before this game.
bool due(const Way& way, const GameDetails& details);
void beginRun();  // none has been open yet
bool onGradeTab();

// The box "Don't ask again" of its popup.
bool mayStayAway(const Way& way);
bool staysAway(const Way& way);
void setStaysAway(const Way& way, bool on);
