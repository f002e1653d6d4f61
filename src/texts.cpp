// Looks through the texts of all languages, or of those named: build/texts DE TH. Says what is missing, what has lost a
// placeholder or a tag, which letters no font has, and what doesn't fit its place on any screen.
#include <sys/wait.h>
#include <unicode/uchar.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <map>
#include <set>
#include <thread>

#include "locale/locale.h"
#include "menu/game.h"
#include "platform/app/player.h"
#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "shell/mode_button.h"
#include "shell/topics.h"

namespace {
constexpr const char* screens[] = {"640x1136", "1080x2400", "1136x640", "1536x2048"};
constexpr float leastReadable = 16;

// What a translation must keep of the English: placeholders and tags.
std::set<std::string> fixedParts(const std::string& text) {
    std::set<std::string> parts;
    for (const char* part : {"###", "@@@", "P%", "<", ">", "↑"})
        for (size_t at = text.find(part); at != text.npos; at = text.find(part, at + 1)) parts.insert(part);
    return parts;
}

void checkTable(const Language& locale) {
    std::map<std::string, Wording_> own;
    for (const Wording_& text : readTexts(asset("texts/" + locale.code + ".po"))) own[text.id] = text;
    auto tell = [&](const std::string& id, const std::string& what) {
        std::cout << locale.code + " " + id + ": " + what + "\n";
    };
    int missing = 0;
    std::string first;
    for (const Wording_& english : readTexts(asset("texts/texts.pot"))) {
        const Wording_& text = own[english.id];
        if (text.translation.empty()) {
            if (missing++ < 5) first += " " + english.id;
            continue;
        }
        if (text.isOld || text.english != english.english)
            tell(english.id, "the English is now \"" + english.english + "\"");
        if (fixedParts(text.translation) != fixedParts(english.english))
            tell(english.id, "lost a part: " + text.translation);
        for (char32_t letter : decoded(text.translation))
            if (letter > 0x7F && u_isdigit(static_cast<UChar32>(letter)))
                tell(english.id, "has other digits than 0 to 9");
        for (char32_t letter : decoded(text.translation))
            if (letter > ' ' && letter != 0x200B && letter != 0x200C && letter != 0x200D && letter != 0xAD)
                if (!Font::forLetter("Andika", locale.tag, false, letter).has(letter))
                    tell(english.id, "no font has " + encoded(std::u32string(1, letter)));
    }
    if (missing > 0) tell("", std::to_string(missing) + " texts are missing:" + first + (missing > 5 ? " ..." : ""));
}

std::string quoted(const std::string& text) {
    return '"' + replaced(replaced(replaced(text, "\\", "\\\\"), "\"", "\\\""), "\n", "\\n") + '"';
}

// Brings a language's file up to date with texts.pot: its order, its notes, its new texts. What was translated stays.
void update(const Language& locale) {
    Path file = asset("texts/" + locale.code + ".po");
    std::map<std::string, Wording_> own;
    for (const Wording_& text : readTexts(file)) own[text.id] = text;
    std::string result = "msgid \"\"\nmsgstr \"\"\n\"Language: " + locale.tag +
                         "\\n\"\n\"Content-Type: text/plain; charset=UTF-8\\n\"\n";
    auto texts = readTexts(asset("texts/texts.pot"));
    auto blocks = split(*readFile(asset("texts/texts.pot")), "\n\n");
    for (size_t i = 0; i < texts.size(); ++i) {
        const Wording_ &english = texts[i], &text = own[english.id];
        bool isOld = !text.translation.empty() && (text.isOld || text.english != english.english);
        result += "\n";
        for (const std::string& line : split(blocks[i + 1], "\n"))
            if (line.starts_with("#.")) result += line + "\n";
        if (isOld) result += "#, fuzzy\n#| msgid " + quoted(text.english) + "\n";
        result += "msgctxt " + quoted(english.id) + "\nmsgid " + quoted(english.english) + "\nmsgstr " +
                  quoted(text.translation) + "\n";
    }
    writeFile(file, result);
}

struct Tight {
    float size = 1e9f;
    std::string what;
};

void measure(const std::string& stop, const std::string& screen, std::map<std::string, Tight>& found) {
    for (const Text* text : world().root()->allBelow<Text>()) {
        Vec room = text->object->rect().size();
        auto letters = decoded(text->text());
        bool isText =
            std::any_of(letters.begin(), letters.end(), [](char32_t c) { return c > 0xBF || std::isalpha(int(c)); });
        if (letters.size() < 3 || !isText || room.x < 3) continue;
        auto layout = text->layout();
        TextStyle style = layout->style();
        style.size = layout->fontSize();
        Vec needed = sizeOfText(text->text(), style, style.wraps ? room.x : 1e6f);
        bool fits = needed.x <= room.x + 2 && needed.y <= std::max(room.y, style.size * 1.3f) + 2;
        if (fits && style.size >= leastReadable) continue;
        Tight& tightest = found[text->text()];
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
    std::set<std::string> games{"Gallery", "ColumnGame", "GameBar"};
    for (const Way& button : allWays()) games.insert(button.screen);
    for (const std::string& name : templateNames())
        if (std::filesystem::exists(asset("screens/" + name + ".xml")) && !games.contains(name)) all.push_back(name);
    for (const Way& button : allWays()) {
        all.push_back(button.topic + "/" + button.text);
        if (!button.popup.empty()) all.push_back(all.back() + "/settings");
    }
    return all;
}

void checkScreens(const Language& locale) {
    FaultListener quiet([](std::string_view) {});
    std::map<std::string, Tight> found;
    for (const char* screen : screens) {
        Player player({beginGame, openByName, setChildValue, endGame});
        std::string start = "start language=" + locale.code + " size=" + screen;
        std::string folder = "/dev/shm/texts." + std::to_string(getpid());
        for (const Topic& topic : topics()) {
            std::filesystem::remove_all(folder);
            std::filesystem::create_directories(folder);
            player.say(start + " data=" + folder);
            player.say("set selectedOperator " + topic.name);
            player.say(start + " data=" + folder);
            player.wait(0.5);
            measure(topic.name, screen, found);
        }
        std::filesystem::remove_all(folder);
        for (const std::string& stop : stops()) {
            player.say(start);
            player.wait(0.3);
            if (stop.find("ResultScreen") != stop.npos) openByName("Addition/txt_1DigitAdd"), player.wait(2);
            if (!openByName(stop)) continue;
            for (double time : {1., 1.5}) player.wait(time), measure(stop, screen, found);
        }
    }
    for (auto& [text, tight] : found) std::cout << locale.code + " \"" + text + "\" " + tight.what + "\n";
}
}  // namespace

int main(int count, char** words) {
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    setenv("TMPDIR", "/dev/shm", 0);
    std::set<std::string> wanted(words + 1, words + count);
    if (wanted.erase("update")) {
        for (const Language& locale : Languages::locales())
            if (locale.code != "EN" && (wanted.empty() || wanted.contains(locale.code))) update(locale);
        return 0;
    }
    unsigned running = 0;
    for (const Language& locale : Languages::locales()) {
        if (locale.code == "EN" || (!wanted.empty() && !wanted.contains(locale.code))) continue;
        if (running++ >= std::thread::hardware_concurrency()) wait(nullptr);
        if (fork() == 0) {
            checkTable(locale);
            checkScreens(locale);
            std::cout.flush();
            _exit(0);
        }
    }
    while (wait(nullptr) > 0) {
    }
}
