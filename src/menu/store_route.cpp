#include <algorithm>

#include "menu/main_screen.h"
#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "shell/store_event.h"
#include "store/children.h"

namespace {
struct NewTopic {
    const char *event, *badge;
};
constexpr NewTopic newTopics[] = {{"exammode", "ExamModeBadgeStatus"},
                                  {"percentagemode", "PercentageBadgeStatus"},
                                  {"factortreemode", "FactorBadgeStatus"},
                                  {"clockmode", "TimeClockTopicBadgeStatus"},
                                  {"pictograph", "Graph1BadgeStatus"}};

// Leads from a store's page to what is new: a second after the hub can be seen, and never at the very first start.
class StoreEventRoute : public Component {
public:
    void woken() override { Device::onLink.subscribe(this, &StoreEventRoute::linkCame); }
    void shown() override { goSoon(); }

private:
    void linkCame(std::string address) {
        StoreEventManager::onDeepLinkActivated(address);
        goSoon();
    }
    void goSoon() {
        cancel(&StoreEventRoute::OpenStoreEventScreen);
        after(1, &StoreEventRoute::OpenStoreEventScreen);
    }

    void OpenStoreEventScreen() {
        std::string event = StoreEventManager::myEventName();
        if (event.empty() || !isShown() || Preferences::integer("CurrentLaunchCount") < 2) return;
        StoreEventManager::forget();
        auto hub = object->get<MainScreen>();
        const ModeButton* game = nullptr;
        for (const ModeButton& button : modeButtons())
            if (button.badge.event == event) {
                if (!game) game = &button;
                makeNew(button.badge);
            }
        auto topic = std::find_if(std::begin(newTopics), std::end(newTopics),
                                  [&](const NewTopic& each) { return each.event == event; });
        bool isTopic = topic != std::end(newTopics);
        if (!game && !isTopic) return;
        for (int i = 0; i < 2 && !StackManager::isOnTop(*hub); ++i) StackManager::OnBackButtonPressed(true);
        if (game) return hub->showGame(*game);
        MultiUserController::SetCurrentChildValue(topic->badge, "0");
        StackManager::SpawnUIScreen("SelectOperatorPopup");
    }

    // As if the child had never played it.
    static void makeNew(const Badge& badge) {
        std::string marks = MultiUserController::GetCurrentChildValueString(badge.value);
        if (std::erase(marks, badge.mark)) MultiUserController::SetCurrentChildValue(badge.value, marks);
    }
};
Registered<StoreEventRoute> registered;
}  // namespace
