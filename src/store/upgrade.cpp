/*
 * Brings what earlier versions stored up to the present form. For a child's document, two assets
 * hold the steps as XML, `change` carries out each instruction in them, and `addMissing` then adds
 * what only a new document has. The oldest documents take another way: `fromOldest` begins with a
 * new one and carries chosen settings over. The version reached is not stored here.
 */
#include "store/upgrade.h"

#include <algorithm>
#include <span>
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

// Null if no button has this slot; pugixml allows asking a null node for attributes, which are
// then null too.
xml_node button(xml_node mode, const char* slot) {
    return mode.find_child_by_attribute("detail", "BoxColorIndex", slot);
}

void change(xml_node root, xml_node fresh, xml_node what) {
    std::string kind = what.name();
    const char* name = what.attribute("name").value();
    if (kind == "key") {
        xml_node keys = root.child("Prefference"), key = keys.child(name);
        // Its presence counts, whatever its value. With `only`, a missing key is created and an
        // existing one left alone; without it, an existing key is overwritten and a missing one
        // not created.
        bool onlyMissing = what.attribute("only");
        if (key ? !onlyMissing : onlyMissing)
            set(key ? key : keys.append_child(name), "Value", what.attribute("value").value());
        return;
    }
    const char* modeName = what.attribute("mode").value();
    if (kind == "choice") {
        // Sets only attributes that the choice already has; if there is no such choice, nothing
        // happens.
        xml_node choice = root.child("SubOperatorSetting").child(modeName).child(name);
        for (auto attribute : what.attributes())
            if (choice.attribute(attribute.name())) set(choice, attribute.name(), attribute.value());
        return;
    }

    xml_node mode = root.child("VisibleModeData").child(modeName),
             model = fresh.child("VisibleModeData").child(modeName);
    auto names = split(what.attribute("names").value(), " "), slots = split(what.attribute("slots").value(), " ");
    const bool isAll = !what.attribute("names") && !what.attribute("slots");
    const char* renewed = what.attribute("attribute").value();
    // A copy, since removing a button would upset a loop over the mode's own children.
    std::vector<xml_node> buttons(mode.begin(), mode.end());
    for (xml_node each : buttons) {
        const char* slot = each.attribute("BoxColorIndex").value();
        // A matching name or slot is enough, and a step with neither list means all buttons.
        if (!isAll && !has(names, each.attribute("BtnName").value()) && !has(slots, slot)) continue;
        if (kind == "remove") {
            mode.remove_child(each);
        } else if (kind == "anew") {
            // Takes the value from the same slot of a new document; where that has none, the old
            // one stays.
            if (auto now = button(model, slot).attribute(renewed)) set(each, renewed, now.value());
        } else {
            for (auto attribute : what.attributes())
                if (each.attribute(attribute.name())) set(each, attribute.name(), attribute.value());
        }
    }
}

// Loaded at the first call and kept, so the span stays valid. All due steps of the first asset run
// before those of the second.
std::span<const pugi::xml_document> changes() {
    static const pugi::xml_document all[] = {ChildDocuments::asset("Upgrades"), ChildDocuments::asset("OtherVersions")};
    return all;
}
}  // namespace

// Goes down through the whole tree and never overwrites: a value that is there wins over the one
// in `from`.
void addMissing(xml_node to, xml_node from) {
    for (auto attribute : from.attributes())
        if (!to.attribute(attribute.name())) to.append_attribute(attribute.name()) = attribute.value();
    for (xml_node child : from.children()) {
        bool isButton = std::string_view(child.name()) == "detail";  // the same when they have the same slot
        xml_node same = isButton ? button(to, child.attribute("BoxColorIndex").value()) : to.child(child.name());
        if (same)
            addMissing(same, child);
        else
            to.append_copy(child);
    }
}

// A document of version 12 skips the step of version 12 and gets that of 13. Steps run in the
// order of the asset, not sorted by version.
void upgradeChildDocument(pugi::xml_document& document, int version) {
    static const pugi::xml_document fresh = newChildDocument();
    xml_node root = document.document_element();
    for (const pugi::xml_document& each : changes())
        for (xml_node step : each.document_element().children("step"))
            if (version < step.attribute("version").as_int())
                for (xml_node what : step.children()) change(root, fresh.document_element(), what);
    // Comes last, so that the steps meet only what the child's document held. A button that a step
    // removed returns here in its new form if a new document has one in that slot.
    addMissing(root, fresh.document_element());
}

pugi::xml_document fromOldest(const pugi::xml_document& document) {
    pugi::xml_document fresh = newChildDocument();
    for (const pugi::xml_document& each : changes())
        for (const std::string& key : split(each.document_element().child("oldest").attribute("keys").value(), " ")) {
            std::string value =
                document.document_element().child("Prefference").child(key.c_str()).attribute("Value").value();
            // A key that a new document doesn't have is left behind, and an empty value leaves the
            // default.
            auto place = fresh.document_element().child("Prefference").child(key.c_str()).attribute("Value");
            if (!value.empty() && place) place = value.c_str();
        }
    return fresh;
}

void upgradePreferences(int version) {
    constexpr OnDevice<int> missionStarts{"OurMissionAppLaunchCount"}, missionVisits{"OurMissionSettingScreenCount"},
        dislikes{"DisLikeCounter"}, ratingsAsked{"ShowRateUsPopupInSettingScreen"};
    constexpr OnDevice<bool> wasRatingAsked{"isOnceNewRateUsOpen"};
    if (version == 0) {
        Preferences::set(missionStarts, 0);
        Preferences::set(missionVisits, 0);
    }
    // Any one of the three is enough. This has to read `storePageOpened` before it is reset below.
    if (Preferences::get(storePageOpened) || Preferences::get(dislikes) > 0 || Preferences::get(ratingsAsked) >= 1)
        Preferences::set(wasRatingAsked, true);
    Preferences::set(storePageOpened, false);
}
