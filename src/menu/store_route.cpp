#include <algorithm>

#include "menu/main_screen.h"
#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "shell/gate.h"
#include "shell/store_link.h"
#include "shell/topics.h"
#include "store/children.h"

namespace {
struct NewTopic {
    const char *event, *name;
};
constexpr NewTopic newTopics[] = {{"exammode", ""},  // it has its button below the topics and below the grades
                                  {"percentagemode", "Percentage"},
                                  {"factortreemode", "Factor"},
                                  {"clockmode", "TimeClock"},
                                  {"pictograph", "Graph"}};

// Leads from a store's page to what is new: a second after the hub can be seen, and never at the very first start.
class StoreEventRoute : public Component {
public:
    void woken() override { Device::onLink.subscribe(this, &StoreEventRoute::linkCame); }
    void shown() override { goSoon(); }

private:
    void linkCame(std::string address) {
        StoreLink::follow(address);
        goSoon();
    }
    void goSoon() {
        cancel(&StoreEventRoute::openLinked);
        after(1, &StoreEventRoute::openLinked);
    }

    void openLinked() {
        std::string event = StoreLink::pending();
        if (event.empty() || !isShown() || Preferences::get(launches) < 2) return;
        if (!Gate::isOpen()) return after(0.1f, &StoreEventRoute::openLinked);  // a press does its work first
        auto hub = object->get<MainScreen>();
        const Way* game = nullptr;
        for (const Way& way : allWays())
            if (way.badge.event == event) {
                if (!game && Games::exists(way)) game = &way;
                makeNew(way.badge.value, way.badge.mark);
            }
        auto topic = std::find_if(std::begin(newTopics), std::end(newTopics),
                                  [&](const NewTopic& each) { return each.event == event; });
        bool isTopic = topic != std::end(newTopics);
        if (!game && !isTopic) return StoreLink::forget();
        constexpr int mostOver = 20;
        for (int i = 0; i < mostOver && !Screens::isOnTop(*hub); ++i) Screens::back();
        StoreLink::forget();  // not before, or a hint would come in between and be closed, too
        if (game) return hub->showGame(*game);
        makeNew(*topic->name ? topicNamed(topic->name).badges[0].key : testsSeen.key, '1');
        if (*topic->name) hub->showTopics();
        Screens::open("ChooseTopic");
    }

    // As if the child had never played it.
    static void makeNew(const std::string& badge, char mark) {
        const StoredText seen{badge.c_str()};
        std::string marks = Children::get(seen);
        if (std::erase(marks, mark)) Children::set(seen, marks);
    }
};
Registered<StoreEventRoute> registered;
}  // namespace
