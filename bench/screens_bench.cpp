// How long pictures and screens take.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <thread>

#include "app/game.h"
#include "boards/column/board.h"
#include "locale/locale.h"
#include "menu/main_screen.h"
#include "platform/app/stage.h"
#include "platform/control/scroll.h"
#include "platform/data/files.h"
#include "platform/data/random.h"
#include "platform/show/graphic.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
// The two sizes in pixels. Where a benchmark takes an argument, 0 stands for the phone and 1 for
// the tablet.
constexpr Vec phone{640, 1136}, tablet{1600, 2560};

// 600 objects, 200 of them texts.
struct BusyScreen {
    // Set up before the constructor's body runs, which hangs its objects under world().root().
    Stage stage;
    // Kept so that a benchmark can change one cell. The objects belong to the world, not to this
    // list.
    std::vector<Image*> cells;
    explicit BusyScreen(Vec pixels) : stage(pixels) {
        for (int i = 0; i < 200; ++i) {
            Object* group = Object::make("Group", world().root());
            // Places are counted from the middle. Cell 77 is in column 7, row 7: (7 * 60 - 270, 7
            // * 54 - 510) = (150, -132).
            group->setAnchoredPosition({static_cast<float>(i % 10) * 60 - 270, static_cast<float>(i / 10) * 54 - 510});
            auto cell = Object::make("Cell", group)->add<Image>();
            cell->setSprite(Sprite::named("cell"));
            cell->object->setSizeDelta({56, 50});
            cells.push_back(cell);
            auto text = Object::make("Txt", group)->add<Text>();
            text->setStyle({.bold = true, .size = 30});
            text->set(std::to_string(i * 7));
        }
        // One frame and one picture beforehand, so that the first layout and drawing aren't
        // counted in the loops.
        stage.frame(0.016);
        stage.picture();
    }
};

void BusyScreenDrawnAnew(benchmark::State& state) {
    BusyScreen busy(state.range(0) == 0 ? phone : tablet);
    int turn = 0;
    for (auto _ : state) {
        // The root goes to and fro between 1 and 0, so everything on the screen has moved in each
        // pass.
        world().root()->setAnchoredPosition({0, static_cast<float>(++turn % 2)});
        busy.stage.frame(0.016);
    }
}
BENCHMARK(BusyScreenDrawnAnew)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

void BusyScreenWithOneCellBlinking(benchmark::State& state) {
    BusyScreen busy(phone);
    int turn = 0;
    for (auto _ : state) {
        // 255 in odd passes, 100 in even ones: from the second pass on, the value differs from the
        // one before.
        busy.cells[77]->setAlpha(++turn % 2 ? 255 : 100);
        busy.stage.frame(0.016);
    }
}
BENCHMARK(BusyScreenWithOneCellBlinking)->Unit(benchmark::kMillisecond);

void BusyScreenUnchanged(benchmark::State& state) {
    BusyScreen busy(phone);
    // Nothing is touched between frames, so this is what a frame costs at rest.
    for (auto _ : state) busy.stage.frame(0.016);
}
BENCHMARK(BusyScreenUnchanged)->Unit(benchmark::kMicrosecond);

// A game that has begun and settled, with a folder of its own. The constructor's order matters:
// the folder is made and set before beginGame() wakes the stored data, and the rehearsals begin
// only when the game stands.
struct WholeGame {
    Stage stage;
    std::string folder = "/tmp/sumwise-bench.XXXXXX";
    explicit WholeGame(Vec pixels = phone) : stage(pixels) {
        // mkdtemp() writes over the six X's in place, so folder holds the real path afterwards.
        // Null means that no folder was made, and then the run ends here.
        if (!mkdtemp(folder.data())) std::abort();
        setPrivateFolder(folder);
        beginGame("EN");
        beginRehearsals();
        stage.frame(0.016);
        stage.picture();
        // Ten seconds in steps of 0.25: time for the rehearsals to go through their eight screens
        // at 0.3 s each, so that this work doesn't fall into the measured part.
        for (int i = 0; i < 40; ++i) stage.frame(0.25);  // the child looks around first
    }
    ~WholeGame() {
        // Writing has to be finished before the folder goes, or files could still be written to
        // it. The stage is a member, so it lives until after this.
        endGame();
        std::filesystem::remove_all(folder);
    }
};

// How long each frame of a scene takes, which is played again and again: of each the quickest, so that what else the
// machine does isn't counted. "longest" is the slowest of these, "first" the slowest when it was all new; both in ms.
class Frames {
public:
    // Only refers to the stage, so the game has to be made before its Frames and outlive them.
    explicit Frames(Stage& stage) : stage(stage) {}
    // place runs on from one call to the next. Two calls of play(30) fill places 0 to 59, and
    // after again() the same places are compared, frame by frame.
    void play(int count) {
        for (int i = 0; i < count; ++i, ++place) {
            auto begin = std::chrono::steady_clock::now();
            // The step is fixed, whatever the drawing takes, so that a place means the same moment
            // of the scene in each pass.
            stage.frame(1 / 60.0);
            double length = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
            if (isNew) first = std::max(first, length);
            if (isNew)
                quickest.push_back(length);
            else if (place < quickest.size())
                quickest[place] = std::min(quickest[place], length);
        }
    }
    // Belongs at the end of each pass. Without it, repeated frames would be added as new ones.
    void again() {
        isNew = false;
        place = 0;
    }
    // Needs at least one frame played, since the largest of an empty list can't be read. If two
    // frames take 9 and 4 ms at first, then 3 and 5, the quickest are 3 and 4: "first" is 9,
    // "longest" is 4.
    void tell(benchmark::State& state) const {
        state.counters["first"] = first;
        state.counters["longest"] = *std::max_element(quickest.begin(), quickest.end());
    }

private:
    Stage& stage;
    std::vector<double> quickest;
    size_t place = 0;
    bool isNew = true;
    double first = 0;
};

Vec sizeOf(const benchmark::State& state) { return state.range(0) == 0 ? phone : tablet; }

void PopupOpensAndCloses(benchmark::State& state) {
    WholeGame game(sizeOf(state));
    Frames frames(game.stage);
    for (auto _ : state) {
        Screens::open("Settings");
        // Thirty frames of 1/60 s give the popup half a second to open, and as long again to
        // close.
        frames.play(30);
        Screens::back();
        frames.play(30);
        frames.again();
    }
    frames.tell(state);
}
BENCHMARK(PopupOpensAndCloses)->Arg(0)->Arg(1)->Iterations(20)->UseRealTime()->Unit(benchmark::kMillisecond);

void RoundPlayed(benchmark::State& state) {
    WholeGame game(sizeOf(state));
    Frames frames(game.stage);
    std::this_thread::sleep_for(std::chrono::milliseconds(500));  // nobody is quicker than that
    for (auto _ : state) {
        // Seeded anew in each pass: the same questions have to come, or the frames at one place
        // would show different things.
        chance() = Random(1);
        openByName("Addition/txt_1DigitAdd");
        frames.play(60);
        for (int question = 0; question < 3; ++question) {
            // Takes the first option, right or wrong, and then plays 2.5 seconds. The option has
            // to be on the screen by then, since what is found is used unchecked. A pass is 60 + 3
            // * 150 + 20 = 530 frames.
            world().root()->findDeep("Option_1")->getBelow<Control>()->submit();
            frames.play(150);
        }
        Games::backToMenu();
        frames.play(20);
        frames.again();
    }
    frames.tell(state);
}
BENCHMARK(RoundPlayed)->Arg(0)->Arg(1)->Iterations(10)->UseRealTime()->Unit(benchmark::kMillisecond);

double megabytes() {  // that the game takes now
    long all = 0, resident = 0;
    // The first number is the whole address space and is read only to get to the second, the
    // resident pages. With pages of 4096 bytes, 10,000 of them are 40.96 MB. If the file can't be
    // read, the result is 0.
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}

// Each game is opened and left. "hub" and "all": the MB before and after that.
void EveryWayOpened(benchmark::State& state) {
    WholeGame game(sizeOf(state));
    Frames frames(game.stage);
    state.counters["hub"] = megabytes();
    for (auto _ : state) {
        for (const Way& way : allWays()) {
            // Topic and name with a slash between lead openByName() to the button's own game, even
            // where several ways share a screen.
            openByName(way.topic + "/" + way.name);
            frames.play(60);
            Games::backToMenu();
            frames.play(20);
        }
        frames.again();
    }
    // The press makes Rehearsals wait anew. Once all its screens are shown, its next turn gives
    // sprite memory back, and the three seconds below leave time for that before "all" is
    // measured.
    world().input.onPress.raise();  // a child at rest
    for (int i = 0; i < 10; ++i) game.stage.frame(0.3);
    state.counters["all"] = megabytes();
    frames.tell(state);
}
BENCHMARK(EveryWayOpened)->Arg(0)->Arg(1)->Iterations(3)->UseRealTime()->Unit(benchmark::kMillisecond);

void GameScreenFromItsTemplate(benchmark::State& state) {
    WholeGame game;
    for (auto _ : state) {
        state.PauseTiming();
        // Destroys the kept prototypes and then empties the map, so that no entry points to a
        // destroyed one. fromTemplate() then has to build the screen from its template again,
        // unlike in GameScreenCopied. The clean-up itself isn't timed.
        for (auto& [name, prototype] : world().prototypes) destroy(prototype);
        world().prototypes.clear();
        state.ResumeTiming();
        destroy(fromTemplate("ColumnGame"));
    }
}
BENCHMARK(GameScreenFromItsTemplate)->Unit(benchmark::kMillisecond);

void GameScreenCopied(benchmark::State& state) {
    WholeGame game;
    for (auto _ : state) destroy(fromTemplate("ColumnGame"));
}
BENCHMARK(GameScreenCopied)->Unit(benchmark::kMillisecond);

// "first" in ms, when nothing is known yet: run it alone.
void GameBeginsWithItsHub(benchmark::State& state) {
    // Static, because the library may call this function several times while it looks for a number
    // of passes. 0 means not measured yet, so later beginnings, which find much already loaded,
    // leave it alone.
    static double first = 0;
    for (auto _ : state) {
        auto begin = std::chrono::steady_clock::now();
        WholeGame game({480, 852});
        // Taken before game is destroyed, so "first" leaves out the ending, while the benchmark's
        // own time includes it. Both include the ten seconds of stage time that the constructor
        // plays.
        std::chrono::duration<double, std::milli> length = std::chrono::steady_clock::now() - begin;
        if (first == 0) first = length.count();
    }
    state.counters["first"] = first;
}
BENCHMARK(GameBeginsWithItsHub)->Unit(benchmark::kMillisecond);

void HubSwitchesTopics(benchmark::State& state) {
    WholeGame game;
    const char* names[] = {"Addition", "Multiplication"};
    auto hub = Screens::topScreen()->get<MainScreen>();
    int turn = 0;
    for (auto _ : state) {
        // Multiplication comes first, then the two take turns, so no pass shows the topic of the
        // one before.
        Children::set(topicShown, names[++turn % 2]);
        hub->shown();
        game.stage.frame(0.016);
    }
}
BENCHMARK(HubSwitchesTopics)->Unit(benchmark::kMillisecond);

void HubScrolls(benchmark::State& state) {
    WholeGame game;
    auto games = Screens::topScreen()->getBelow<ScrollView>();
    float place = 0;
    for (auto _ : state) {
        // Goes down in steps of 0.02 and jumps back to 0 once it is past 1, after about fifty
        // passes.
        games->setPosition({0, place = place > 1 ? 0 : place + 0.02f});
        game.stage.frame(0.016);
    }
}
BENCHMARK(HubScrolls)->Unit(benchmark::kMillisecond);

void HubSwitchesLanguages(benchmark::State& state) {
    WholeGame game;
    const char* codes[] = {"EN", "AR", "HI"};
    int turn = 0;
    for (auto _ : state) {
        // Begins with "AR", since the game was started in "EN": each pass is a real change.
        Languages::choose(codes[++turn % 3]);
        game.stage.frame(0.016);
    }
}
BENCHMARK(HubSwitchesLanguages)->Unit(benchmark::kMillisecond);

void GameOpenedAndLeft(benchmark::State& state) {
    WholeGame game;
    for (auto _ : state) {
        openByName("Addition/txt_3DigitAdd");
        game.stage.frame(0.016);
        game.stage.frame(0.016);
        Games::backToMenu();
        game.stage.frame(0.016);
    }
}
BENCHMARK(GameOpenedAndLeft)->Unit(benchmark::kMillisecond);

void LargestDivisionLaidOut(benchmark::State& state) {
    Stage stage(phone);
    Object* object = Object::make("Board", world().root());
    object->setSizeDelta({592, 540});
    auto board = object->add<ColumnBoard>();
    long long dividend = 9999;
    for (auto _ : state) {
        // Flipping the lowest bit turns 9999 into 9998 and back, so each pass lays out another
        // division by 4.
        ColumnEntry entry({.sign = '/', .numbers = {{dividend ^= 1}, {4}}}, {});
        board->clear();
        board->show(entry);
        stage.frame(0.016);
    }
}
BENCHMARK(LargestDivisionLaidOut)->Unit(benchmark::kMillisecond);
}  // namespace
