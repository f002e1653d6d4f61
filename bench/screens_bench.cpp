// How long pictures and screens take: ./bench.sh, or build/bench --benchmark_filter=Busy
#include <benchmark/benchmark.h>

#include "app/game.h"
#include "boards/column/board.h"
#include "locale/locale.h"
#include "menu/main_screen.h"
#include "platform/app/stage.h"
#include "platform/control/scroll.h"
#include "platform/data/files.h"
#include "platform/show/graphic.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "shell/games.h"

namespace {
constexpr Vec phone{640, 1136}, tablet{1600, 2560};

// 600 objects, 200 of them texts.
struct BusyScreen {
    Stage stage;
    std::vector<Image*> cells;
    explicit BusyScreen(Vec pixels) : stage(pixels) {
        for (int i = 0; i < 200; ++i) {
            Object* group = Object::make("Group", world().root());
            group->setAnchoredPosition({static_cast<float>(i % 10) * 60 - 270, static_cast<float>(i / 10) * 54 - 510});
            auto cell = Object::make("Cell", group)->add<Image>();
            cell->setSprite(Sprite::named("cell"));
            cell->object->setSizeDelta({56, 50});
            cells.push_back(cell);
            auto text = Object::make("Txt", group)->add<Text>();
            text->setStyle({.bold = true, .size = 30});
            text->set(std::to_string(i * 7));
        }
        stage.frame(0.016);
        stage.picture();
    }
};

void BusyScreenDrawnAnew(benchmark::State& state) {
    BusyScreen busy(state.range(0) == 0 ? phone : tablet);
    int turn = 0;
    for (auto _ : state) {
        world().root()->setAnchoredPosition({0, static_cast<float>(++turn % 2)});
        busy.stage.frame(0.016);
    }
}
BENCHMARK(BusyScreenDrawnAnew)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

void BusyScreenWithOneCellBlinking(benchmark::State& state) {
    BusyScreen busy(phone);
    int turn = 0;
    for (auto _ : state) {
        busy.cells[77]->setAlpha(++turn % 2 ? 255 : 100);
        busy.stage.frame(0.016);
    }
}
BENCHMARK(BusyScreenWithOneCellBlinking)->Unit(benchmark::kMillisecond);

void BusyScreenUnchanged(benchmark::State& state) {
    BusyScreen busy(phone);
    for (auto _ : state) busy.stage.frame(0.016);
}
BENCHMARK(BusyScreenUnchanged)->Unit(benchmark::kMicrosecond);

struct WholeGame {
    Stage stage{phone};
    std::string folder = "/tmp/sumwise-bench.XXXXXX";
    WholeGame() {
        if (!mkdtemp(folder.data())) std::abort();
        setPrivateFolder(folder);
        beginGame("EN");
        stage.frame(0.016);
        stage.picture();
    }
    ~WholeGame() { std::filesystem::remove_all(folder); }
};

void GameScreenFromItsTemplate(benchmark::State& state) {
    WholeGame game;
    for (auto _ : state) {
        state.PauseTiming();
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

void GameBeginsWithItsHub(benchmark::State& state) {
    for (auto _ : state) WholeGame game;
}
BENCHMARK(GameBeginsWithItsHub)->Unit(benchmark::kMillisecond);

void HubSwitchesTopics(benchmark::State& state) {
    WholeGame game;
    const char* names[] = {"Addition", "Multiplication"};
    auto hub = Screens::topScreen()->get<MainScreen>();
    int turn = 0;
    for (auto _ : state) {
        MainScreen::chooseTopic(names[++turn % 2]);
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
        ColumnEntry entry({.sign = '/', .numbers = {{dividend ^= 1}, {4}}}, {});
        board->clear();
        board->show(entry);
        stage.frame(0.016);
    }
}
BENCHMARK(LargestDivisionLaidOut)->Unit(benchmark::kMillisecond);
}  // namespace
