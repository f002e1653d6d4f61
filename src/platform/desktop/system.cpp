/*
 * Does for a Linux desktop what the game asks of its device: it opens pages, saves and shares
 * pictures and writes dates. Pages go to the desktop's own opener as a separate process. A shared
 * picture lands in the user's picture folder and its words on the clipboard. Dates are left to
 * ICU.
 */
#include "platform/device/system.h"

#include <SDL.h>
#include <spawn.h>
#include <unicode/smpdtfmt.h>

#include <cstdlib>

#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/draw/picture.h"

extern char** environ;

namespace {
// As the user's desktop names it: XDG_PICTURES_DIR="$HOME/Bilder".
Path picturesFolder() {
    // A folder set in the preferences comes before the desktop's own.
    if (std::string chosen = Preferences::get(TextOnDevice{"device.pictures"}); !chosen.empty()) return chosen;
    const Path own = homeFolder();
    constexpr std::string_view start = "XDG_PICTURES_DIR=\"$HOME/";
    std::string names = readFile(own / ".config/user-dirs.dirs").value_or("");
    size_t at = names.find(start);
    if (at == names.npos) return own / "Pictures";
    at += start.size();
    // From "$HOME/Bilder" this leaves "Bilder" below the home folder. If the closing quote is
    // missing, the rest of the file is taken.
    return own / names.substr(at, names.find('"', at) - at);
}

bool run(const char* program, const std::string& argument) {
    char* words[] = {const_cast<char*>(program), const_cast<char*>(argument.c_str()), nullptr};
    pid_t child = 0;
    // True means only that the program was started, not that it succeeded. No shell is in between,
    // so the argument stays one word whatever it contains.
    return posix_spawnp(&child, program, nullptr, nullptr, words, environ) == 0;
}
}  // namespace

bool System::hasFeature(std::string_view feature) {
    return feature == "com.google.android.play.feature.HPE_EXPERIENCE";  // that of a PC
}
std::optional<bool> System::hasLanguage(const std::string&) { return true; }
void System::vibrate(int) {}  // there is nothing that could

bool System::openPage(const std::string& address) {
    bool hasDesktop = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    return hasDesktop && run("xdg-open", address);
}

Shared System::share(const Picture& picture, const std::string& words) {
    // If the picture can't be saved, the clipboard keeps what it had.
    if (!picture.save(picturesFolder() / "Sumwise.png")) return {};
    return {.isSaved = true, .areWordsReady = SDL_SetClipboardText(words.c_str()) == 0};
}

std::string System::date(const std::string& people, std::int64_t seconds, bool withTime) {
    UErrorCode error = U_ZERO_ERROR;
    // Asks for the digits 0 to 9 in languages that would write others: "ar" becomes
    // "ar-u-nu-latn".
    const auto place = icu::Locale::forLanguageTag(people + "-u-nu-latn", error);
    std::unique_ptr<icu::DateFormat> format(
        icu::DateFormat::createInstanceForSkeleton(withTime ? "yMMMdjm" : "yMMMd", place, error));
    if (!format || U_FAILURE(error)) return "";
    // The seconds are shown as they are, without a shift to the device's time zone.
    format->setTimeZone(*icu::TimeZone::getGMT());
    icu::UnicodeString text;
    format->format(static_cast<UDate>(seconds) * U_MILLIS_PER_SECOND, text);
    std::string result;
    return text.toUTF8String(result);
}
