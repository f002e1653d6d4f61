#include "shell/games.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/log.h"
#include "shell/audio.h"
#include "shell/book.h"
#include "shell/gate.h"
#include "shell/screens.h"
#include "store/children.h"

namespace {
struct State {
    Way button;
    GradeLimits details;
    Ref<Object> canvas, bar, screen;
};
State state;

struct Ranges {
    const char* buttons;
    int minEasy, maxEasy, minMedium, maxMedium, easyEnd, mediumEnd;
};
// Additions stay lower: their sums grow.
constexpr Ranges ranges[] = {
    {"txt_1DigitAdd txt_1DigitSub txt_1DigitMulMain txt_1DigitDiv txt_LineAddition txt_LineSubtraction "
     "txt_LineMultiplication txt_LineDivision",
     1, 9, 1, 9, 9, 9},
    {"txt_2DigitAdd txt_2Add1Digit txt_2DigitSub txt_2Sub1Digit txt_2DigitMulMain txt_2Mul2Digit txt_2DigitDiv "
     "txt_2Div2Digit",
     10, 50, 51, 99, 20, 60},
    {"txt_3DigitAdd txt_3Add2Digit txt_3DigitSub txt_3Sub2Digit txt_3DigitMulMain txt_3DigitMulNew txt_3DigitDiv "
     "txt_3Into2 txt_3Into2DIv",
     100, 500, 501, 999, 200, 600},
    {"txt_4Add4Digit", 1000, 5000, 5001, 9999, 2000, 6000},
    {"txt_5Add5Digit", 10000, 50000, 50001, 99999, 20000, 60000},
    {"txt_6Add6Digit", 100000, 500000, 500001, 999999, 200000, 600000},
    {"txt_4DigitMul txt_4DigitDiv", 1000, 5000, 5001, 9999, 2000, 6000},
    {"txt_MakeNumber", 2, 50, 2, 100, 10, 100},
    {"txt_Learnign_Squareroot txt_Learnign_Exponentiation txt_Learnign_NegativeBaseExpo", 1, 15, 16, 30, 5, 20},
    {"txt_CubeRoot_Squareroot", 1, 10, 11, 25, 4, 20},
};

bool lists(std::string_view names, const std::string& name) {
    for (size_t at = 0; (at = names.find(name, at)) != names.npos; at += name.size())
        if ((at == 0 || names[at - 1] == ' ') && (at + name.size() == names.size() || names[at + name.size()] == ' '))
            return true;
    return false;
}
}  // namespace

int nextLevel(const std::string& settings, const char* count) {
    const std::string& topic = state.button.topic;
    int level = std::max(0, readInt(Children::choice(topic, settings, count))) + 1;
    if (!state.details.isReplay) Children::setChoice(topic, settings, count, std::to_string(level));
    return level;
}

bool setRanges(GradeLimits& d) {
    bool isAddition = d.ModeName == "Addition", isSubtraction = d.ModeName == "Subtraction";
    std::string key = d.SubModeName;
    if (d.ModeName == "Squareroot" || d.ModeName == "Exponentiation") key += "_" + d.ModeName;
    if (key == "txt_negative_Exponentiation") key = "txt_Learnign_NegativeBaseExpo";
    int easyEnd = 9, mediumEnd = 9;
    bool found = false;
    for (const Ranges& r : ranges) {
        if (!lists(r.buttons, key)) continue;
        found = true;
        d.easyFrom = r.minEasy, d.easyTo = r.maxEasy, d.mediumFrom = r.minMedium, d.mediumTo = r.maxMedium;
        easyEnd = r.easyEnd, mediumEnd = r.mediumEnd;
        bool grows = r.minEasy >= 10 && !lists(r.buttons, "txt_4DigitMul");
        if (grows && isAddition) {
            d.easyTo = r.minEasy * 4;
            d.mediumFrom = r.minEasy * 4 + 1;
            mediumEnd = r.minEasy * 5;
        }
        if (grows && isSubtraction) {
            easyEnd = r.minEasy * 5 / 2;
            mediumEnd = r.minEasy * 13 / 2;
        }
    }
    std::string choice = Children::choice(d.ModeName, "RangeFrom", d.SubModeName);
    bool onlyMedium = choice == "2", onlyEasy = choice == "1";
    d.firstRoundFrom = d.from = onlyMedium ? d.mediumFrom : d.easyFrom;
    d.firstRoundTo = onlyMedium ? mediumEnd : easyEnd;
    d.to = onlyEasy ? d.easyTo : d.mediumTo;
    return found;
}

void Games::begin(Object* canvas) {
    state = {};
    state.canvas = canvas;
}

const Launch& Games::launch() { return state.button.launch; }
const Way& Games::button() { return state.button; }
const GradeLimits& Games::limits() { return state.details; }
Ref<Object> Games::screen() { return state.screen; }

bool Games::exists(const Way& button) { return Screens::exists(button.screen); }

bool Games::play(const Way& button, const GradeLimits& details) {
    state.button = button;
    state.details = details;
    state.details.ModeName = button.topic;
    state.details.SubModeName = button.text;
    std::string type = chosen(Children::choice(button.topic, button.element, "modeType"), details.offered);
    if (auto field = button.byType.find(type); field != button.byType.end()) state.button.launch.*field->second = true;
    setRanges(state.details);

    Sprite before = wholeScreen();
    Screens::close(state.screen);  // an exam goes from game to game
    try {
        state.bar = Screens::open("GameBar");
        state.screen = Screens::open(button.screen);
        state.screen->setParent(state.bar->findDeep("SafeArea"));
    } catch (const std::exception& missing) {
        logFault("can't play " + button.screen + ": " + missing.what());
        backToMenu();
        return false;
    }
    turnPageFrom(before);
    Gate::closeFor(0.2f);
    Audio::playGameMusic();
    return true;
}

void Games::backToMenu() {
    Screens::close(state.screen);
    Screens::closeDownTo(state.bar);
    state.screen = nullptr;
    state.button.launch = {};
    table = 2;
    Audio::playMenuMusic();
}
