#include "store/upgrade.h"

#include <algorithm>
#include <string>
#include <vector>

#include "platform/data/characters.h"
#include "platform/data/preferences.h"
#include "store/child_documents.h"
#include "store/settings.h"
#include "store/ways.h"

namespace {
using pugi::xml_node;

bool has(const std::vector<std::string>& list, const char* value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

void set(xml_node node, const char* attribute, const char* value) {
    auto place = node.attribute(attribute);
    (place ? place : node.append_attribute(attribute)).set_value(value);
}

xml_node button(xml_node mode, const char* slot) {
    return mode.find_child_by_attribute("detail", "BoxColorIndex", slot);
}

void change(xml_node root, xml_node fresh, xml_node what) {
    std::string kind = what.name();
    const char* name = what.attribute("name").value();
    if (kind == "key") {
        xml_node keys = root.child("Prefference"), key = keys.child(name);
        bool onlyMissing = what.attribute("only");
        if (key ? !onlyMissing : onlyMissing)
            set(key ? key : keys.append_child(name), "Value", what.attribute("value").value());
        return;
    }
    const char* modeName = what.attribute("mode").value();
    if (kind == "choice") {
        xml_node choice = root.child("SubOperatorSetting").child(modeName).child(name);
        for (auto attribute : what.attributes())
            if (choice.attribute(attribute.name())) set(choice, attribute.name(), attribute.value());
        return;
    }

    xml_node mode = root.child("VisibleModeData").child(modeName),
             model = fresh.child("VisibleModeData").child(modeName);
    auto names = split(what.attribute("names").value(), " "), slots = split(what.attribute("slots").value(), " ");
    std::vector<xml_node> buttons(mode.begin(), mode.end());
    for (xml_node each : buttons) {
        const char* slot = each.attribute("BoxColorIndex").value();
        xml_node now = button(model, slot);
        if (kind == "order") {
            if (now) set(each, "ButtonIndex", now.attribute("ButtonIndex").value());
            continue;
        }
        if (!has(names, each.attribute("BtnName").value()) && !has(slots, slot)) continue;
        if (kind == "remove")
            mode.remove_child(each);
        else if (kind == "names")
            set(each, "BtnName", now.attribute("BtnName").value());
        else
            for (auto attribute : what.attributes())
                if (each.attribute(attribute.name())) set(each, attribute.name(), attribute.value());
    }
}

// Adds what is new, and changes nothing that is there. Buttons are the same when they have the same slot.
void addMissing(xml_node to, xml_node from) {
    for (auto attribute : from.attributes())
        if (!to.attribute(attribute.name())) to.append_attribute(attribute.name()) = attribute.value();
    for (xml_node child : from.children()) {
        bool isButton = std::string_view(child.name()) == "detail";
        xml_node same = isButton ? button(to, child.attribute("BoxColorIndex").value()) : to.child(child.name());
        if (same)
            addMissing(same, child);
        else
            to.append_copy(child);
    }
}
}  // namespace

void upgradeChildDocument(pugi::xml_document& document, int version) {
    static const pugi::xml_document upgrades = ChildDocuments::asset("Upgrades"), fresh = newChildDocument();
    xml_node root = document.document_element();
    for (xml_node step : upgrades.document_element().children("step"))
        if (version < step.attribute("version").as_int())
            for (xml_node what : step.children()) change(root, fresh.document_element(), what);
    addMissing(root, fresh.document_element());
}

void upgradePreferences(int version) {
    constexpr OnDevice<int> missionStarts{"OurMissionAppLaunchCount"}, missionVisits{"OurMissionSettingScreenCount"},
        dislikes{"DisLikeCounter"}, ratingsAsked{"ShowRateUsPopupInSettingScreen"};
    constexpr OnDevice<bool> wasRatingAsked{"isOnceNewRateUsOpen"};
    if (version == 0) {
        Preferences::set(missionStarts, 0);
        Preferences::set(missionVisits, 0);
    }
    if (Preferences::get(storePageOpened) || Preferences::get(dislikes) > 0 || Preferences::get(ratingsAsked) >= 1)
        Preferences::set(wasRatingAsked, true);
    Preferences::set(storePageOpened, false);
}
