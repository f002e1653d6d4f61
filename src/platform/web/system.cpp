/*
 * Asks the page, through small pieces of JavaScript, for what the browser knows or can do. Texts
 * cross as UTF-8 pointers; answers come back as a number or in a buffer of the caller.
 */
#include "platform/device/system.h"

#include <emscripten.h>

#include "platform/data/files.h"
#include "platform/device/device.h"
#include "platform/draw/picture.h"

bool System::hasFeature(std::string_view feature) {
    return EM_ASM_INT({return Module.features.includes(UTF8ToString($0))}, std::string(feature).c_str());
}

std::optional<bool> System::hasLanguage(const std::string& tag) {
    const int state = EM_ASM_INT({return Module.hasLanguage(UTF8ToString($0))}, tag.c_str());
    // Above 0 gives true, below 0 false; 0 gives an empty optional, which isn't the same as false.
    return state ? std::optional(state > 0) : std::nullopt;
}

void System::vibrate(int milliseconds) { EM_ASM({navigator.vibrate($0)}, milliseconds); }

bool System::openPage(const std::string& address) {
    return EM_ASM_INT({return window.open(UTF8ToString($0)) != null}, address.c_str());
}

Shared System::share(const Picture& picture, const std::string& words) {
    const Path file = temporaryFolder() / "Sumwise.png";
    if (!picture.save(file)) return {};
    const bool areReady =
        EM_ASM_INT({return Module.share(UTF8ToString($0), UTF8ToString($1))}, file.c_str(), words.c_str());
    return {.areWordsReady = areReady};
}

std::string System::date(const std::string& people, std::int64_t seconds, bool withTime) {
    char text[200];
    // A double holds whole seconds exactly up to 2^53. The limit of 200 bytes includes the closing
    // zero, so a longer text is cut.
    EM_ASM({stringToUTF8(Module.date(UTF8ToString($0), $1, $2), $3, $4)}, people.c_str(), static_cast<double>(seconds),
           withTime, text, sizeof text);
    return text;
}
