// The end of the daily challenge. The next one comes tomorrow, so there is only the way home.
#include <algorithm>

#include "platform/effects/sparks.h"
#include "platform/show/text.h"
#include "play/game.h"
#include "play/result.h"
#include "shell/audio.h"
#include "shell/gate.h"

namespace {
// Of four answers one is right by luck, three are wrong: tapping anything comes to nothing.
int earned(const Outcome& outcome) { return std::max(0, outcome.right - outcome.wrong / 3); }

struct Praise {
    int least;
    const char* text;
};
constexpr Praise praises[] = {{22, "txtOutstanding"},  {19, "txtExcellent"}, {15, "txtAwesomeCaps"},
                              {11, "txtWellDoneCaps"}, {8, "txtVeryGood"},   {5, "txtYouCanDoIt"},
                              {0, "txtKeepLearning"}};

class DailyResultScreen : public ResultScreen {
public:
    void fields(Fields& f) override {
        ResultScreen::fields(f);
        f("praise", praise);
        f("sparks", sparks);
    }

    void started() override {
        Gate::closeFor(1.5f);  // who still answers doesn't press anything here
        const Outcome outcome = Game::live()->outcome();
        const int right = earned(outcome);
        for (const Praise& each : praises)
            if (right >= each.least) {
                praise->setId(each.text);
                break;
            }
        write("RightScore", outcome.right);
        write("WrongScore", outcome.wrong);
        object->find("Trophy")->get<Image>()->setGrey(right == 0);
        Audio::play("star");
        if (right < 5) object->find("Nib")->get<Image>()->setSprite(Sprite::named("nib-hello"));  // he encourages
        if (right > 0) sparks->burst();
    }

private:
    void write(const char* row, int count) {
        object->findDeep(row)->find("ScoreTxt")->get<Text>()->set(std::to_string(count));
    }
    Ref<Text> praise;
    Ref<Sparks> sparks;
};
Registered<DailyResultScreen> registered;
}  // namespace
