// Brings the documents of older versions up to date. What has changed stands in assets/data/Upgrades.xml.
#pragma once
#include <pugixml.hpp>

inline constexpr int currentDocumentVersion = 89;

void upgradeChildDocument(pugi::xml_document& document, int version);
pugi::xml_document fromOldest(const pugi::xml_document& document);  // it had another form
void addMissing(pugi::xml_node to, pugi::xml_node from);            // and changes nothing that is there
void upgradePreferences(int version);
