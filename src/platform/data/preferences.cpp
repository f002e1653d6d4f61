/*
 * Keeps the device's settings in one map in memory, which is filled from an XML file at first use.
 * Getters and setters work on that map alone, and a setter that changes something marks it as
 * changed. save() writes the whole map when that mark is set, and hands the text over to be
 * written in the background. reload() only makes the next access read the file again.
 */
#include "platform/data/preferences.h"

#include <map>
#include <optional>
#include <pugixml.hpp>
#include <sstream>
#include <variant>

#include "platform/data/files.h"
#include "platform/data/number.h"

namespace {
using Value = std::variant<int, float, std::string>;
// In the order of the types in Value: save() picks the element's name by the variant's index, and
// read() compares with the same names.
constexpr const char* kinds[] = {"integer", "decimal", "text"};

struct Store {
    std::map<std::string, Value, std::less<>> values;
    bool loaded = false, changed = false;
};

Path file() { return privateFolder() / "preferences.xml"; }

std::optional<Value> read(std::string_view kind, const char* text) {
    if (kind == kinds[2]) return text;
    if (kind == kinds[0]) {
        if (auto number = wholeNumber(text)) return *number;
    } else if (kind == kinds[1]) {
        if (auto number = decimalNumber(text)) return static_cast<float>(*number);
    }
    return {};
}

Store& store() {
    static Store store;
    if (store.loaded) return store;
    // Counts as loaded before the file is read. A missing or damaged file thus gives an empty
    // store and isn't tried again at every access.
    store = {.loaded = true};
    auto content = readFile(file());
    if (!content) return store;
    pugi::xml_document document;
    // Without the second flag a text that is only blanks would come back empty.
    if (!document.load_buffer(content->data(), content->size(), pugi::parse_default | pugi::parse_ws_pcdata_single)) {
        setAside(file());
        return store;
    }
    // Elements of an unknown kind and numbers that can't be read are left out. If a key is there
    // twice, the last one counts.
    for (auto entry : document.child("preferences").children())
        if (auto value = read(entry.name(), entry.text().get())) store.values[entry.attribute("key").value()] = *value;
    return store;
}

template <class Kind>
Kind get(std::string_view key, Kind otherwise) {
    auto found = store().values.find(key);
    if (found == store().values.end()) return otherwise;
    const Kind* value = std::get_if<Kind>(&found->second);
    return value ? *value : otherwise;
}

void put(std::string_view key, Value value) {
    // A new key counts as changed even when it is set to its default. An old one counts if the
    // value or its kind differs, since variants of different kinds are never equal.
    auto [entry, added] = store().values.try_emplace(std::string(key), value);
    if (!added && entry->second == value) return;
    entry->second = std::move(value);
    store().changed = true;
}
}  // namespace

// A bool is stored as the integer 0 or 1, so Value needs no kind for it.
bool Preferences::get(const OnDevice<bool>& value) { return ::get(value.key, value.otherwise ? 1 : 0) != 0; }
int Preferences::get(const OnDevice<int>& value) { return ::get(value.key, value.otherwise); }
// The fallback decides which kind get() looks for, and the store holds std::string, not views.
std::string Preferences::get(const TextOnDevice& value) { return ::get(value.key, std::string(value.otherwise)); }

void Preferences::set(const OnDevice<bool>& value, bool on) { put(value.key, on ? 1 : 0); }
void Preferences::set(const OnDevice<int>& value, int number) { put(value.key, number); }
void Preferences::set(const TextOnDevice& value, std::string_view text) { put(value.key, std::string(text)); }

void Preferences::save() {
    if (!store().changed) return;
    store().changed = false;  // a full disk is tried again at the next change, not in every frame
    pugi::xml_document document;
    auto root = document.append_child("preferences");
    for (const auto& [key, value] : store().values) {
        auto entry = root.append_child(kinds[value.index()]);
        entry.append_attribute("key") = key.c_str();
        std::string text = std::visit(
            [](const auto& v) -> std::string {
                using Kind = std::decay_t<decltype(v)>;
                if constexpr (std::is_same_v<Kind, int>)
                    return std::to_string(v);
                else if constexpr (std::is_same_v<Kind, float>)
                    return general(v);
                else
                    return v;
            },
            value);
        entry.text() = text.c_str();
    }
    std::ostringstream out;
    document.save(out, " ");
    writeSoon(file(), out.str());
}

// What was set but not yet given to save() is dropped at the next access.
void Preferences::reload() { store().loaded = false; }
