#include "platform/device/device.h"

#include <SDL.h>
#include <spawn.h>

#include <algorithm>
#include <cstdlib>

#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/draw/picture.h"
#include "platform/log.h"

extern char** environ;

Event<std::string> Device::onLink;

namespace {
int buzzes = 0;
bool quitting = false, turned = false, wasUpright = false;

std::string answer(std::string_view question, const std::string& otherwise) {
    return Preferences::get(TextOnDevice{"device." + std::string(question), otherwise});
}

std::string localePart(bool country) {  // "de_AT.UTF-8"
    const char* variable = std::getenv("LC_ALL");
    if (!variable || !*variable) variable = std::getenv("LANG");
    std::string locale = variable ? variable : "";
    locale = locale.substr(0, locale.find('.'));
    auto line = locale.find('_');
    if (country) return line == locale.npos ? "" : locale.substr(line + 1);
    return locale == "C" || locale == "POSIX" ? "en" : locale;
}

// As the user's desktop names it: XDG_PICTURES_DIR="$HOME/Bilder".
Path picturesFolder() {
    if (std::string chosen = answer("pictures", ""); !chosen.empty()) return chosen;
    const char* home = std::getenv("HOME");
    const Path own = home ? home : ".";
    constexpr std::string_view start = "XDG_PICTURES_DIR=\"$HOME/";
    std::string names = readFile(own / ".config/user-dirs.dirs").value_or("");
    size_t at = names.find(start);
    if (at == names.npos) return own / "Pictures";
    at += start.size();
    return own / names.substr(at, names.find('"', at) - at);
}

bool run(const char* program, const std::string& argument) {
    char* words[] = {const_cast<char*>(program), const_cast<char*>(argument.c_str()), nullptr};
    pid_t child = 0;
    return posix_spawnp(&child, program, nullptr, nullptr, words, environ) == 0;
}
}  // namespace

std::string Device::country() {
    std::string code = answer("country", localePart(true));
    std::transform(code.begin(), code.end(), code.begin(), [](unsigned char c) { return std::toupper(c); });
    return code;
}
std::string Device::language() { return answer("language", localePart(false)); }
bool Device::hasFeature(std::string_view feature) {
    return Preferences::get(OnDevice<bool>{"device.feature." + std::string(feature)});
}

bool Device::canVibrate() { return hasFeature("android.hardware.vibrator"); }
void Device::vibrate(int) { ++buzzes; }  // a desktop has nothing that could
int Device::vibrations() { return buzzes; }

void Device::turn(bool wide) { turned = wide; }
bool Device::isTurned() { return turned; }
Vec Device::shape(Vec screen) {
    bool isWide = screen.x > screen.y, changes = turned ? !isWide : std::exchange(wasUpright, false) && isWide;
    if (turned && changes) wasUpright = true;
    return changes ? Vec{screen.y, screen.x} : screen;
}

bool Device::openPage(const std::string& address) {
    bool known = false;
    for (std::string_view start : {"http://", "https://", "market://"}) known = known || address.starts_with(start);
    if (!known || std::any_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 127; }))
        return false;
    logLine("Opens " + address);
    bool hasDesktop = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    return hasDesktop && run("xdg-open", address);
}

bool Device::share(const Picture& picture, const std::string& words) {
    if (!picture.save(picturesFolder() / "Sumwise.png")) return false;
    SDL_SetClipboardText(words.c_str());
    return true;
}

std::string Device::storePage() { return answer("storePage", SUMWISE_STORE_PAGE); }

void Device::quit() { quitting = true; }
bool Device::wantsToQuit() { return std::exchange(quitting, false); }
