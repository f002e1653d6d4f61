#include "locale/dates.h"

#include "locale/locale.h"
#include "platform/data/clock.h"
#include "platform/device/device.h"
#include "platform/device/system.h"

// The month stands there by its name: 2/3 is March for one half of the world and February for the other.
static std::string formatted(std::int64_t time, bool withTime) {
    const std::string country = Device::country().empty() ? "" : "-" + Device::country();
    std::tm local = Clock::local(time);
    return System::date(Languages::now().tag + country, timegm(&local), withTime);
}

std::string dateText(std::int64_t time) { return formatted(time, false); }
std::string dateAndTimeText(std::int64_t time) { return formatted(time, true); }
