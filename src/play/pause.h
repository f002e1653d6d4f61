// The popups over a game: pause with its switches, and the question whether to leave.
#pragma once
#include "platform/control/button.h"
#include "shell/screens.h"

class PlayPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    bool mayClose() override;
    Sequence onHome(Object* pressed);
};

class PausePopup : public PlayPopup {
public:
    void fields(Fields& f) override;
    void started() override;
    void onMusic(bool on);
    void onSound(bool on);
    void onVibration(bool on);

private:
    Ref<Toggle> music, sound, vibration;
};

// n x 1 to n x 10, while a child works a division.
class TimesTablePopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    void hidden() override;
    void show(int table);

private:
    Ref<Object> row;
    double openedAt = 0;
};
