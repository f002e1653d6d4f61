// Brings the documents of older versions up to date. What has changed stands in assets/data/Upgrades.xml.
#pragma once
#include <pugixml.hpp>

inline constexpr int currentDocumentVersion = 89;

void upgradeChildDocument(pugi::xml_document& document, int version);
void upgradePreferences(int version);
