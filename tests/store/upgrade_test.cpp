/*
 * Checks that raising a child's old document gives it what a new one has while keeping the child's
 * own settings, and that a current document passes unchanged. newChildDocument() serves as the
 * yardstick throughout, and the last test holds the table of ways against that same document.
 * Buttons are looked up by their place instead of their name.
 */
#include "store/upgrade.h"

#include <gtest/gtest.h>

#include <set>

#include "store/child_documents.h"
#include "store/ways.h"

namespace {
// The search goes by slot because the upgrade gives buttons new names. pugixml answers a failed
// lookup with an empty node whose attributes read as "", so a missing button fails a comparison
// instead of crashing.
pugi::xml_node button(pugi::xml_document& document, const char* mode, const char* slot) {
    return document.document_element()
        .child("VisibleModeData")
        .child(mode)
        .find_child_by_attribute("detail", "BoxColorIndex", slot);
}
}  // namespace

TEST(Upgrade, AVeryOldDocumentEndsAsANewOne) {
    pugi::xml_document old;
    old.load_string(R"(
        <ChildData>
          <Prefference><isMusicEnabled Value="1"/><BingoModeBadgeStatus Value="1"/></Prefference>
          <VisibleModeData>
            <AdditionMode>
              <detail isVisible="1" BtnName="txt_OneDigit" BoxColorIndex="1" isEditIconShow="0" isAnsType4Option="0"/>
              <detail isVisible="1" BtnName="txt_3NumberAddition" BoxColorIndex="7" isShowBottomText="1" bottmTxt="old"/>
            </AdditionMode>
            <AlgebraMode><detail BtnName="txt_BasicAlgebra" BoxColorIndex="0"/></AlgebraMode>
          </VisibleModeData>
          <SubOperatorSetting><AdditionMode><RangeFrom txt_1DigitAdd="5"/></AdditionMode></SubOperatorSetting>
        </ChildData>)");
    upgradeChildDocument(old, 12);
    auto root = old.document_element();
    EXPECT_STREQ(root.child("Prefference").child("isMusicEnabled").attribute("Value").value(), "1");
    // This one is reset although the old document had 1, and the hint setting below, which it
    // lacked, is added.
    EXPECT_STREQ(root.child("Prefference").child("BingoModeBadgeStatus").attribute("Value").value(), "0");
    EXPECT_STREQ(root.child("Prefference").child("ShowHintAnswerHelpStatusSquareRoot").attribute("Value").value(), "1");
    EXPECT_STREQ(button(old, "AdditionMode", "1").attribute("BtnName").value(), "txt_1DigitAdd");
    EXPECT_STREQ(button(old, "AdditionMode", "1").attribute("isAnsType4Option").value(), "0");
    EXPECT_STREQ(button(old, "AdditionMode", "7").attribute("bottmTxt").value(), "");
    EXPECT_STREQ(button(old, "AlgebraMode", "0").attribute("BtnName").value(), "txt_Addition");
    auto range = root.child("SubOperatorSetting").child("AdditionMode").child("RangeFrom");
    // The child's own 5 survives, while a way that was missing gets its range added.
    EXPECT_STREQ(range.attribute("txt_1DigitAdd").value(), "5");
    EXPECT_STREQ(range.attribute("txt_6Add6Digit").value(), "12");

    // Everything that a new document has is there, and all buttons stand in the same order.
    pugi::xml_document fresh = newChildDocument();
    // The walk follows the new document, so a button the upgrade failed to add shows up as an
    // empty index.
    for (auto mode : fresh.document_element().child("VisibleModeData").children())
        for (auto each : mode.children()) {
            auto same = button(old, mode.name(), each.attribute("BoxColorIndex").value());
            EXPECT_STREQ(same.attribute("ButtonIndex").value(), each.attribute("ButtonIndex").value())
                << mode.name() << each.attribute("BtnName").value();
        }
}

TEST(Upgrade, ACurrentDocumentStaysAsItIs) {
    auto text = [](const pugi::xml_document& document) {
        std::ostringstream out;
        document.save(out);
        return out.str();
    };
    pugi::xml_document document = newChildDocument();
    document.document_element().child("Prefference").child("MaxButtonCount").attribute("Value") = "7";
    std::string before = text(document);
    upgradeChildDocument(document, 89);
    EXPECT_EQ(text(document), before);

    // Starting from 0 runs the upgrade over a document that is already current. Apart from
    // MaxButtonCount, which is put back to 7, nothing may change, so no step may add a thing
    // twice.
    upgradeChildDocument(document, 0);  // the menu raises this one again
    document.document_element().child("Prefference").child("MaxButtonCount").attribute("Value") = "7";
    EXPECT_EQ(text(document), before);
}

TEST(Ways, HaveEachAPlaceOfTheirOwnInAChildsDocument) {
    auto root = newChildDocument();
    std::set<std::string> slots;
    for (const Way& way : allWays()) {
        SCOPED_TRACE(way.topic + " " + way.name);
        // insert() reports false for a slot already taken within the topic.
        EXPECT_TRUE(slots.insert(way.topic + std::to_string(way.slot)).second);
        std::string topic = way.topic + "Mode";
        auto tile = button(root, topic.c_str(), std::to_string(way.slot).c_str());
        EXPECT_EQ(tile.attribute("BtnName").value(), way.name);
        auto choices = root.document_element().child("SubOperatorSetting").child(topic.c_str());
        EXPECT_TRUE(way.element.empty() || choices.child(way.element.c_str()));
        // Pointers are compared, so the lookup must return the table's own entry, and a name may
        // not lead to another way of the topic.
        EXPECT_EQ(wayNamed(way.topic, way.name), &way);
    }
    EXPECT_EQ(wayNamed("Fraction", "txt_Fraction3Addition"), wayNamed("Fraction", "txt_Addition"));
}
