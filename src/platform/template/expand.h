// First half of reading a template: shared parts are put in place, slots filled, repeats written out. What remains is
// a plain tree, one element for each object, each with the file and line it came from.
#pragma once
#include <pugixml.hpp>
#include <string_view>

// The attribute of an expanded element that holds "PausePopup.xml:4".
inline constexpr const char* originAttribute = "_at";

bool isObject(pugi::xml_node element);  // else it is a record, a slot or the like

// Throws TemplateFault. The document's one child is the root object.
pugi::xml_document expandedTemplate(std::string_view name);
