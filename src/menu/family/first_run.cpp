#include "menu/family/first_run.h"

#include "locale/locale.h"
#include "menu/chooser.h"
#include "menu/daily_challenge.h"
#include "menu/setup/way_in.h"
#include "platform/data/preferences.h"
#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/keyboard.h"
#include "shell/screens.h"
#include "shell/store_link.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
struct Step {
    const char* screen;
    OnDevice<bool> shown;
};
constexpr Step steps[] = {
    {"FirstLanguage", languageAsked},
    {"Welcome", welcomeSeen},
    {"NameYourChild", childNamed},
    {"ChooseTopic", topicAsked},
};

class FirstRun : public Component {
public:
    void woken() override {
        // The first start isn't over before the child has a name. Other versions never asked for one, and what this
        // device knew may be lost.
        const int before = Preferences::get(launches);
        if (before > 1 || Children::haveNames()) Preferences::set(childNamed, true);
        launch = Preferences::get(childNamed) ? before + 1 : 1;
        Preferences::set(launches, launch);
        // English is never asked about: it is what one gets who speaks none of our languages.
        if (Languages::codeOfDevice() == "EN") Preferences::set(languageAsked, true);
        Screens::onTopChange.subscribe(this, &FirstRun::topChanged);
        if (isPlayedByKeys())
            after(0.8f, &FirstRun::showKeys);
        else
            after(0, &FirstRun::goOn);
    }

private:
    void showKeys() {
        if (Gate::hasPress()) return after(0.1f, &FirstRun::showKeys);
        if (Screens::topName() != "MainScreen") return;
        Screens::open("KeysHelp");
        leads = true;
    }
    // After a popup of its own the next one comes in the same picture, or the bright hub would flash up between them.
    void topChanged(std::string top) {
        if (top != "MainScreen" || isPending(&FirstRun::goOn)) return;
        if (std::exchange(leads, false)) return goOn();
        after(0, &FirstRun::goOn);
    }
    void goOn() {
        if (Screens::topName() != "MainScreen") return;
        if (Gate::hasPress()) return after(0.1f, &FirstRun::goOn);
        if (launch > 1) return showHint();
        if (opened) Preferences::set(opened->shown, true);  // only now: who leaves before is asked again
        opened = nullptr;
        for (const Step& step : steps) {
            if (Preferences::get(step.shown)) continue;
            opened = &step;
            leads = true;
            if (auto chooser = Screens::open(step.screen)->get<ChooserPopup>()) chooser->isFirst = true;
            return;
        }
        after(0.5f, &FirstRun::pointAtTopics);
    }
    // One at each start, unless a link leads elsewhere; after a game also what the first start didn't come to.
    void showHint() {
        if (!StoreLink::pending().empty()) return;
        if (launch == 2 && !Preferences::get(dailyInfoSeen))
            Screens::open("DailyInfo")->get<DailyChallengeInfoPopup>()->showInfo();
        if (launch == 3) firstHelp("GradeTabHelp");
        if (launch >= 4) after(0.5f, &FirstRun::pointAtTile);
        after(0.5f, &FirstRun::pointAtTopics);
    }
    void pointAtTopics() {
        bool hasPlayed = !Games::way().name.empty();  // first a game, then what else there is
        if (hasPlayed && isHubFree() && !onGradeTab()) firstHelp("TopicHelp");
    }
    // What lies on the games' buttons.
    void pointAtTile() {
        if (!isHubFree()) return;
        bool isToldByHub = Children::get(pencilHelp) == 1;  // of the game whose popup stays away
        if (launch == 4 && !onGradeTab() && !isToldByHub) firstHelp("PencilHelp");
        if (launch >= 5) firstHelp("QuestionMarkHelp");
    }
    static bool isHubFree() { return Screens::topName() == "MainScreen" && !Gate::hasPress(); }
    int launch = 0;
    const Step* opened = nullptr;
    bool leads = false;  // a popup that it has opened is there
};

// Nib says hello, and on a second page how things go here.
class WelcomePopup : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("first", first);
        f("second", second);
        f("next", next);
        f("close", close);
        f("dots", dots);
        f("onNext", &WelcomePopup::onNext);
        f("onEnd", &WelcomePopup::onEnd);
    }
    bool mayClose() override { return false; }
    void started() override { showPage(0); }

    Sequence onNext(Object* button) {
        if (!press(button)) co_return;
        Gate::closeFor(0.8f);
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
        Screens::close(object);
    }

private:
    void showPage(int page) {
        first->setActive(page == 0);
        second->setActive(page == 1);
        next->setActive(page == 0);
        close->setActive(page == 1);
        for (int i = 0; i < 2; ++i)
            dots->child(i)->get<Image>()->setColour(i == page ? colours::ink : Colour{0xC3, 0xC0, 0xDA});
    }
    Ref<Object> first, second, next, close, dots;
};

// Which keys there are, at every start with a keyboard. Any key or a press anywhere closes it.
class KeysHelp : public ScreenRoot {
public:
    void woken() override {
        world().input.onKey.subscribe(this, &KeysHelp::onKey);
        world().input.onPress.subscribe(this, &KeysHelp::leave);
    }

private:
    void onKey(KeyPress) { leave(); }
    void leave() {
        if (!isOnTop()) return;
        Gate::closeFor(0.5f);
        Screens::close(object);
    }
};

Registered<WelcomePopup> onBoarding;
Registered<KeysHelp> keys;
}  // namespace

void beginFirstRun() { Object::make("FirstRun", world().root())->add<FirstRun>(); }
