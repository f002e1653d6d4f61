// Looks through the texts of all languages, or of those named: build/texts DE TH. Says what is missing, what has lost a
// placeholder, which letters no font has, and what doesn't fit its place on any screen.
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <map>
#include <set>
#include <thread>

#include "app/game.h"
#include "locale/text_check.h"
#include "platform/app/player.h"
#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "shell/topics.h"
#include "store/ways.h"

namespace {
constexpr const char* screens[] = {"640x1136", "1080x2400", "1136x640", "1536x2048"};
constexpr float leastReadable = 16;

// The worst place found so far for one text. The huge size lets the first finding replace it.
struct Tight {
    float size = 1e9f;
    std::string what;
};

// Keeps one entry for each text in found, across stops and screens, so a text that is tight in
// many places is reported once, at its worst.
void measure(const std::string& stop, const std::string& screen, std::map<std::string, Tight>& found) {
    for (const Text* text : world().root()->allBelow<Text>()) {
        Vec room = text->object->rect().size();
        auto letters = decoded(text->text());
        // Characters above 0xBF count as letters without asking isalpha, which is defined only for
        // the values of an unsigned char and EOF.
        bool isText =
            std::any_of(letters.begin(), letters.end(), [](char32_t c) { return c > 0xBF || std::isalpha(int(c)); });
        if (letters.size() < 3 || !isText || room.x < 3) continue;
        auto layout = text->layout();
        TextStyle style = layout->style();
        style.size = layout->fontSize();
        // Text that wraps is measured within the width of its room, other text on a practically
        // endless line, so that its full length shows.
        Vec needed = sizeOfText(text->text(), style, style.wraps ? room.x : 1e6f);
        // The height may reach 1.3 times the font size even in a flatter room: at size 20 in a
        // room 10 high, up to 26 + 2 = 28 passes.
        bool fits = needed.x <= room.x + 2 && needed.y <= std::max(room.y, style.size * 1.3f) + 2;
        if (fits && style.size >= leastReadable) continue;
        Tight& tightest = found[text->text()];
        // What doesn't fit ranks 100 lower than its size: a text of 40 that is too long counts as
        // -60 and goes before one that fits at 12.
        if (style.size - (fits ? 0 : 100) >= tightest.size) continue;
        tightest.size = style.size - (fits ? 0 : 100);
        tightest.what = (fits ? "is only " + std::to_string(int(style.size)) + " high"
                              : "needs " + std::to_string(int(needed.x)) + " x " + std::to_string(int(needed.y))) +
                        " in a room of " + std::to_string(int(room.x)) + " x " + std::to_string(int(room.y)) + ", " +
                        stop + " " + screen;
    }
}

std::vector<std::string> stops() {
    std::vector<std::string> all;
    // Screens that ways are played in are left out of the plain names, as they are opened below
    // through the ways, as topic/name.
    std::set<std::string> games{"Gallery", "Workshop", "FigureWorkshop", "ColumnGame", "GameBar"};
    for (const Way& way : allWays()) games.insert(way.screen);
    for (const std::string& name : templateNames())
        if (std::filesystem::exists(asset("screens/" + name + ".xml")) && !games.contains(name)) all.push_back(name);
    for (const Way& way : allWays()) {
        all.push_back(way.topic + "/" + way.name);
        // The last entry is still the way itself, so this gives "topic/name/settings".
        if (!way.popup.empty()) all.push_back(all.back() + "/settings");
    }
    return all;
}

void checkScreens(const Language& language) {
    FaultListener quiet([](std::string_view) {});
    std::map<std::string, Tight> found;
    for (const char* screen : screens) {
        Player player({beginGame, openByName, setChildValue, endGame});
        std::string start = "start language=" + language.code + " size=" + screen;
        // The process id keeps the languages apart, which are checked side by side.
        std::string folders = "/dev/shm/texts." + std::to_string(getpid());
        for (const Topic& topic : topics()) {
            std::string folder = folders + "/" + topic.name;  // of its own: the game still writes into the last one
            std::filesystem::create_directories(folder);
            player.say(start + " data=" + folder);
            player.say("set selectedOperator " + topic.name);
            // Started again in the same folder, so that the game begins with the topic just set.
            player.say(start + " data=" + folder);
            player.wait(0.5);
            measure(topic.name, screen, found);
        }
        // Leaves the topics' folders before they are removed. With the error code a failed removal
        // doesn't throw.
        player.say(start);
        std::error_code inUse;
        std::filesystem::remove_all(folders, inUse);
        for (const std::string& stop : stops()) {
            player.say(start);
            player.wait(0.3);
            // A result screen gets a game opened before it and two seconds to run.
            if (stop.find("Result") != stop.npos) openByName("Addition/txt_1DigitAdd"), player.wait(2);
            if (!openByName(stop)) continue;
            // Measured twice, 1 and 2.5 seconds after opening, as a screen may change meanwhile.
            for (double time : {1., 1.5}) player.wait(time), measure(stop, screen, found);
        }
    }
    for (auto& [text, tight] : found) std::cout << language.code + " \"" + text + "\" " + tight.what + "\n";
}

void check(const Language& language) {
    for (const std::string& fault : textFaults(language)) std::cout << fault + "\n";
    // English is the source of the others, so it isn't asked for missing texts.
    if (auto missing = missingTexts(language); language.code != "EN" && !missing.empty())
        std::cout << language.code + " lacks " + std::to_string(missing.size()) + " texts: " + joined(missing, " ") +
                         "\n";
    for (const Translation& text : readTranslations(asset("texts/" + language.code + ".po")))
        if (text.isOld) std::cout << language.code + " " + text.id + ": the English is now \"" + text.english + "\"\n";
    checkScreens(language);
}
}  // namespace

int main(int count, char** words) {
    // The 0 keeps a value that the caller has already set.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    setenv("TMPDIR", "/dev/shm", 0);
    std::set<std::string> wanted(words + 1, words + count);
    unsigned running = 0;
    for (const Language& language : Languages::all()) {
        if (!wanted.empty() && !wanted.contains(language.code)) continue;
        // A process each: the game is one for each.
        if (running++ >= std::thread::hardware_concurrency()) wait(nullptr);
        if (fork() == 0) {
            check(language);
            // Needed because _exit doesn't flush the streams, and the findings would be lost.
            std::cout.flush();
            _exit(0);
        }
    }
    // Collects the remaining children; wait returns -1 when there are none left.
    while (wait(nullptr) > 0) {
    }
}
