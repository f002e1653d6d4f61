/*
 * Answers the game's questions about its device and passes its requests on to the system. For
 * country, language and features, what the system reports is only the default of a preference, so
 * a stored value can stand in for it. The requests to turn, quit and buzz live in variables of
 * this file: one call sets them and a later one reads them, in two cases clearing what it reads.
 */
#include "platform/device/device.h"

#include <algorithm>
#include <cstdlib>

#include "platform/data/preferences.h"
#include "platform/device/system.h"

Event<std::string> Device::onLink;

namespace {
int buzzes = 0;
bool quitting = false, turned = false, wasUpright = false;

std::string answer(std::string_view question, const std::string& otherwise) {
    return Preferences::get(TextOnDevice{"device." + std::string(question), otherwise});
}

// LC_ALL goes before LANG, and an empty one counts as unset. From "de_AT.UTF-8" the country is
// "AT"; "C" has none, but its language becomes "en".
std::string localePart(bool country) {  // "de_AT.UTF-8"
    const char* variable = std::getenv("LC_ALL");
    if (!variable || !*variable) variable = std::getenv("LANG");
    std::string locale = variable ? variable : "";
    locale = locale.substr(0, locale.find('.'));
    auto line = locale.find('_');
    if (country) return line == locale.npos ? "" : locale.substr(line + 1);
    return locale == "C" || locale == "POSIX" ? "en" : locale;
}
}  // namespace

std::string Device::country() {
    std::string code = answer("country", localePart(true));
    std::transform(code.begin(), code.end(), code.begin(), [](unsigned char c) { return std::toupper(c); });
    return code;
}
std::string Device::language() { return answer("language", localePart(false)); }
bool Device::hasFeature(std::string_view feature) {
    return Preferences::get(OnDevice<bool>{"device.feature." + std::string(feature), System::hasFeature(feature)});
}

std::optional<bool> Device::hasLanguage(const std::string& tag) { return System::hasLanguage(tag); }

bool Device::canVibrate() { return hasFeature("android.hardware.vibrator"); }
void Device::vibrate(int milliseconds) {
    ++buzzes;
    System::vibrate(milliseconds);
}
int Device::vibrations() { return buzzes; }

void Device::turn(bool wide) { turned = wide; }
bool Device::isTurned() { return turned; }
Vec Device::shape(Vec screen) {
    // While turned, an upright 400 x 800 becomes 800 x 400 and is remembered. After turning back,
    // the first call swaps a still wide screen once and forgets it; a screen that was wide from
    // the start stays so.
    bool isWide = screen.x > screen.y, changes = turned ? !isWide : std::exchange(wasUpright, false) && isWide;
    if (turned && changes) wasUpright = true;
    return changes ? Vec{screen.y, screen.x} : screen;
}

bool Device::openPage(const std::string& address) {
    bool known = false;
    for (std::string_view start : {"http://", "https://", "market://"}) known = known || address.starts_with(start);
    // Spaces and control characters are refused before logging, so no line break gets into the
    // log.
    if (!known || std::any_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 127; }))
        return false;
    logLine("Opens " + address);
    return System::openPage(address);
}

Shared Device::share(const Picture& picture, const std::string& words) { return System::share(picture, words); }

std::string Device::storePage() { return answer("storePage", SUMWISE_STORE_PAGE); }

void Device::quit() { quitting = true; }
// Asking clears the wish, so each is reported once.
bool Device::wantsToQuit() { return std::exchange(quitting, false); }
