#include "menu/family/first_run.h"

#include "locale/locale.h"
#include "menu/daily_challenge.h"
#include "platform/data/preferences.h"
#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/keyboard.h"
#include "shell/stack.h"
#include "shell/store_event.h"
#include "store/children.h"

namespace {
struct Step {
    const char *screen, *shown;  // the device's value that says so
};
constexpr Step steps[] = {
    {"SelectLanguagePopup", "IsSystemLanguageDetectFlowShow"},
    {"OnBoardingHelpPopup", "isOnBoardingCompleted"},
    {"PersonalizeYourChild", "UserNameChanges"},
    {"SelectOperatorPopup", "isShowSelectOperatorPopup"},
};

class FirstRun : public Component {
public:
    void woken() override {
        launch = Preferences::integer("CurrentLaunchCount") + 1;
        Preferences::set("CurrentLaunchCount", launch);
        // English is never asked about: it is what one gets who speaks none of our languages.
        if (LocaleManager::getSystemLanguageCode() == "EN") Preferences::set(steps[0].shown, 1);
        StackManager::OnScreenStatusUpdatedEvent.subscribe(this, &FirstRun::topChanged);
        if (isKeyBoardNavigation())
            after(0.8f, &FirstRun::showKeys);
        else
            after(0, &FirstRun::goOn);
    }

private:
    void showKeys() { StackManager::SpawnUIScreen("KeyBoardIntialHelp"); }
    void topChanged(std::string top) {
        if (top == "MainScreen" && !isPending(&FirstRun::goOn)) after(0, &FirstRun::goOn);
    }
    void goOn() {
        if (StackManager::GetPeekScreenName() != "MainScreen") return;
        if (launch > 1) return showHint();
        for (const Step& step : steps) {
            if (Preferences::integer(step.shown)) continue;
            Preferences::set(step.shown, 1);
            StackManager::SpawnUIScreen(step.screen);
            return;
        }
        bool hasPlayed = !GameUIController::button().text.empty();  // first a game, then what else there is
        if (hasPlayed) after(0.5f, &FirstRun::pointAtTopics);
    }
    // One at each start, unless a link leads elsewhere.
    void showHint() {
        if (!StoreEventManager::myEventName().empty()) return;
        if (launch == 2 && Preferences::integer("isShowDailyChallengeMode") == 0)
            StackManager::SpawnUIScreen("DailyChallengeInfoPopup")->get<DailyChallengeInfoPopup>()->onInfoPopupCalled();
        if (launch == 3) firstHelp("GradeButtonHelp");
        if (launch >= 4) after(0.5f, &FirstRun::pointAtTile);
    }
    void pointAtTopics() {
        if (StackManager::GetPeekScreenName() == "MainScreen") firstHelp("ChangeOperatorHelp");
    }
    // What lies on the games' buttons.
    void pointAtTile() {
        if (StackManager::GetPeekScreenName() != "MainScreen") return;
        bool isTopics = MultiUserController::GetCurrentChildValueInt("LastOpenTab") != 2;
        if (launch == 4 && isTopics) firstHelp("Help_MainMenuEditButton");
        if (launch >= 5) firstHelp("Help_MainMenuHelpButton");
    }
    int launch = 0;
};

// Nib says hello, and on a second page how things go here.
class OnBoardingHelpPopup : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("first", first);
        f("second", second);
        f("next", next);
        f("close", close);
        f("dots", dots);
        f("onNextBtnClick", &OnBoardingHelpPopup::onNextBtnClick);
        f("onEnd", &OnBoardingHelpPopup::onEnd);
    }
    bool OnBackButton() override { return false; }
    void started() override { showPage(0); }

    Sequence onNextBtnClick(Object* button) {
        if (!press(button)) co_return;
        InputController::DisableInputForDelay(0.8f);
        co_await pressed();
        float width = first->parent()->size().x;
        second->setActive(true);
        moveXTo(second, 0, 0.5f).from({width}).ease(Ease::Linear);
        co_await finished(moveXTo(first, -width, 0.5f).ease(Ease::Linear));
        showPage(1);
    }
    Sequence onEnd(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        StackManager::close(object);
    }

private:
    void showPage(int page) {
        first->setActive(page == 0);
        second->setActive(page == 1);
        next->setActive(page == 0);
        close->setActive(page == 1);
        for (int i = 0; i < 2; ++i)
            dots->child(i)->get<Image>()->setColour(i == page ? Colour{0x11, 0x1B, 0x3A} : Colour{0xC3, 0xC0, 0xDA});
    }
    Ref<Object> first, second, next, close, dots;
};

// Which keys there are, at every start with a keyboard. Any key or a press anywhere closes it.
class KeyBoardIntialHelp : public ScreenRoot {
public:
    void woken() override {
        world().input.onKey.subscribe(this, &KeyBoardIntialHelp::onKey);
        world().input.onPress.subscribe(this, &KeyBoardIntialHelp::leave);
    }

private:
    void onKey(KeyPress) { leave(); }
    void leave() {
        if (!StackManager::isOnTop(*this)) return;
        InputController::DisableInputForDelay(0.5f);
        StackManager::close(object);
    }
};

Registered<OnBoardingHelpPopup> onBoarding;
Registered<KeyBoardIntialHelp> keys;
}  // namespace

void beginFirstRun() { Object::make("LaunchCountManager", world().root())->add<FirstRun>(); }
