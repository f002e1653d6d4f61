#include "locale/dates.h"

#include <unicode/smpdtfmt.h>

#include <memory>

#include "locale/locale.h"
#include "platform/data/clock.h"
#include "platform/device/device.h"

// The month stands there by its name: 2/3 is March for one half of the world and February for the other.
static std::string formatted(std::int64_t time, const char* parts) {
    UErrorCode error = U_ZERO_ERROR;
    const std::string country = Device::country().empty() ? "" : "-" + Device::country();
    const auto place = icu::Locale::forLanguageTag(Languages::now().tag + country + "-u-nu-latn", error);
    std::unique_ptr<icu::DateFormat> format(icu::DateFormat::createInstanceForSkeleton(parts, place, error));
    if (!format || U_FAILURE(error)) return "";
    std::tm local = Clock::local(time);
    format->setTimeZone(*icu::TimeZone::getGMT());
    icu::UnicodeString text;
    format->format(static_cast<UDate>(timegm(&local)) * U_MILLIS_PER_SECOND, text);
    std::string result;
    return text.toUTF8String(result);
}

std::string dateText(std::int64_t time) { return formatted(time, "yMMMd"); }
std::string dateAndTimeText(std::int64_t time) { return formatted(time, "yMMMdjm"); }
