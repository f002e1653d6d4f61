// The way to the daily challenge: its button in the hub, with the time until the next one, and the popup about it.
#pragma once
#include "shell/screens.h"

class DailyChallengeButton : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;
    void shown() override;
    Sequence onDailyChallenge(Object* pressed);
    void play();

private:
    void timePassed(std::string time, bool isOpen);
    void showTime(const std::string& time);
    Ref<class Text> caption;
    Ref<Object> badge;
    std::string timeLeft;
    bool wasPlayed = false;  // in this run
};

class DailyChallengeInfoPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void showInfo() { showView(true); }   // what it is
    void showTime() { showView(false); }  // when the next one opens
    Sequence onPlay(Object* pressed);

private:
    void showView(bool isInfo);
    void timePassed(std::string time, bool isOpen);
    Ref<Object> info, timer, playButton, ok;
    Ref<class Text> time;
};
