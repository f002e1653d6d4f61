// The children of this device, and the settings of the one who plays. Each child has a document of its own; the game
// reads and writes its settings here and nowhere else.
#pragma once
#include <optional>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "platform/world/event.h"
#include "store/settings.h"
#include "store/ways.h"

// Forbidden: the child's files would not be its own. NotSaved: the disk is full or broken, and nothing has changed.
enum class NameProblem { None, Empty, Taken, TooLong, Forbidden, NotSaved };

class Children {
public:
    static void wake();  // once at the start: reads the children and brings their documents up to date
    static Event<> onChange;

    // --- the children ---
    static const std::string& active();
    static std::vector<std::string> allNames();
    static int count();
    static bool haveNames();  // there is more than the child that a new device begins with
    // `renamed`: the child that is to have the name, and may have it already.
    static NameProblem problemWith(const std::string& name, const std::string& renamed = "");
    static std::string forbiddenSign(const std::string& name);  // the first that no name can have: "/"
    static NameProblem add(const std::string& name, bool makeActive);
    static NameProblem rename(const std::string& newName, const std::string& oldName);
    static void remove(const std::string& name);
    static void activate(const std::string& name);
    static std::string pictureOf(const std::string& name);  // a sprite, "face" until one was chosen
    static void setPicture(const std::string& name, const std::string& sprite);

    // --- the active child's settings: store/settings.h names them. Only what the template has can be stored. ---
    static bool get(const Stored<bool>& setting);
    static int get(const Stored<int>& setting);  // always within its limits
    static std::string get(const StoredText& setting);
    static void set(const Stored<bool>& setting, bool value, bool saves = true);
    static void set(const Stored<int>& setting, int value, bool saves = true);
    static void set(const StoredText& setting, const std::string& value, bool saves = true);

    // How the child likes to play a way, and what it has chosen there.
    static bool get(const Way& way, const Habit& habit);
    static void set(const Way& way, const Habit& habit, bool on);
    static std::string choice(const Way& way, const StoredText& setting);
    static std::optional<int> choice(const Way& way, const Stored<int>& setting);  // nothing if there is no such choice
    static void setChoice(const Way& way, const StoredText& setting, const std::string& value);

    // The same by names: <AdditionMode><EasyMath modeType="2"/> is of "Addition" and "EasyMath".
    static pugi::xml_node choicesOf(const std::string& topic, const std::string& element);
    static std::string choice(const std::string& topic, const std::string& element, const std::string& attribute);
    static void setChoice(const std::string& topic, const std::string& element, const std::string& attribute,
                          const std::string& value);

    static pugi::xml_node hubEntryNamed(const std::string& topic, const std::string& button);
    static void setHubEntryNamed(const std::string& topic, const std::string& button, const std::string& attribute,
                                 const std::string& value);

    static void save();
};

// The choices that hold: those of `stored` that are offered, or all that are, if it names none of them. An empty
// `offered` offers everything.
std::string chosen(const std::string& stored, const std::string& offered);
