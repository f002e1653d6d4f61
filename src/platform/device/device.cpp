#include "platform/device/device.h"

#include <net/if.h>
#include <ifaddrs.h>
#include <spawn.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cstdlib>

#include "platform/data/preferences.h"
#include "platform/log.h"

extern char** environ;

Event<std::string> Device::onLink;

namespace {
int buzzes = 0;
Orientation wanted = Orientation::Any;
bool quitting = false;

std::string answer(std::string_view question, const std::string& otherwise) {
    return Preferences::text("device." + std::string(question), otherwise);
}

std::string localePart(bool country) {  // "de_AT.UTF-8"
    const char* variable = std::getenv("LC_ALL");
    if (!variable || !*variable) variable = std::getenv("LANG");
    std::string locale = variable ? variable : "";
    locale = locale.substr(0, locale.find('.'));
    auto line = locale.find('_');
    if (country) return line == locale.npos ? "" : locale.substr(line + 1);
    return locale == "C" || locale == "POSIX" ? "en" : locale.substr(0, line);
}

bool run(const char* program, const std::string& argument) {
    char* words[] = {const_cast<char*>(program), const_cast<char*>(argument.c_str()), nullptr};
    pid_t child = 0;
    return posix_spawnp(&child, program, nullptr, nullptr, words, environ) == 0;
}
}  // namespace

std::string Device::country() { return answer("country", localePart(true)); }
std::string Device::language() { return answer("language", localePart(false)); }
bool Device::hasFeature(std::string_view feature) { return Preferences::integer("device.feature." + std::string(feature)) != 0; }

std::string Device::systemVersion() {
    utsname facts{};
    uname(&facts);
    return answer("version", std::string(facts.sysname) + " " + facts.release);
}

bool Device::isOnline() {
    if (Preferences::has("device.online")) return Preferences::integer("device.online") != 0;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool found = false;
    for (ifaddrs* each = all; each; each = each->ifa_next)
        found = found || (each->ifa_addr && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK));
    freeifaddrs(all);
    return found;
}

void Device::vibrate(int) { ++buzzes; }  // a desktop has nothing that could
int Device::vibrations() { return buzzes; }

bool Device::openPage(const std::string& address) {
    bool known = false;
    for (std::string_view start : {"http://", "https://", "market://"}) known = known || address.starts_with(start);
    if (!known || std::any_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 127; })) return false;
    logLine("Opens " + address);
    return std::getenv("DISPLAY") != nullptr && run("xdg-open", address);
}

bool Device::hasApp(std::string_view name) { return Preferences::integer("device.app." + std::string(name)) != 0; }
bool Device::openApp(std::string_view name) {
    if (!hasApp(name)) return false;
    logLine("Opens the app " + std::string(name));
    return true;
}

void Device::lock(Orientation orientation) { wanted = orientation; }
Orientation Device::orientation() { return wanted; }

void Device::quit() { quitting = true; }
bool Device::wantsToQuit() { return std::exchange(quitting, false); }
