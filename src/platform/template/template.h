// Screens and their parts are described in XML files that a person can read and edit: assets/screens/NAME.xml for
// what is opened by name, assets/parts/NAME.xml for what several of them share. docs/design.md tells how to write them.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

class Object;
struct Placing;
struct Vec;

struct TemplateFault : std::runtime_error {  // "PausePopup.xml:4: no handler onHoem"
    using runtime_error::runtime_error;
};

bool hasTemplate(std::string_view name);
std::vector<std::string> templateNames();  // of all screens and parts

// One that comes from no file; tests write theirs this way.
void addTemplate(const std::string& name, std::string text);
void forgetTemplate(const std::string& name);  // its file counts again, if it has one

// A new object as the template describes it. It wakes when it gets a parent, so there is time to set its fields.
Object* fromTemplate(std::string_view name);

// The place that these attributes of a template mean: to="acrossTop" at="0 -20" size="-48 90".
Placing placingOn(const std::string& side, Vec at, Vec size, const std::string& edges = "");
