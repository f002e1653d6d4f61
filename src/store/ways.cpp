/*
 * Reads the catalogue of ways and makes two things of it: the list of Way structs that lookups
 * search, and the tiles and settings of a new child's document. The list is built at the first
 * call of allWays, where each element is read, checked against those before it and then kept
 * unchanged, so pointers into it stay valid for the run. The new document is made from the XML
 * nodes themselves, past the structs, so an attribute can matter here without being in Way.
 * Mistakes that are noticed are logged, and reading goes on.
 */
#include "store/ways.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/log.h"
#include "platform/world/fields.h"
#include "store/child_documents.h"
#include "store/upgrade.h"

namespace {
using pugi::xml_node;
using Texts = std::vector<std::string>;

const pugi::xml_document& catalogue() {
    static const pugi::xml_document document = ChildDocuments::asset("Ways");
    return document;
}

// Of numbers with so many digits. Additions stay lower, for their sums grow; subtractions get easier numbers first.
std::vector<Range> rangesOf(int digits, const std::string& topic) {
    // Without a digit count nothing is derived, and the way has just the ranges that its element
    // lists.
    if (digits == 0) return {};
    // Two equal ranges, so that the choices 1 and 2 both find one in endsOf.
    if (digits == 1) return {{1, 9, 9}, {1, 9, 9}};
    int one = 1;
    for (int i = 1; i < digits; ++i) one *= 10;
    // For two digits one is 10 and last is 99. An addition then gets 10 to 40, with a first round
    // up to 20, and 41 to 99, with a first round up to 50.
    const int last = 10 * one - 1;
    if (topic == "Addition") return {{one, 4 * one, 2 * one}, {4 * one + 1, last, 5 * one}};
    // Multiplied before it is halved, so that nothing is cut off: with two digits the first rounds
    // end at 10 * 5 / 2 = 25 and 10 * 13 / 2 = 65.
    if (topic == "Subtraction") return {{one, 5 * one, one * 5 / 2}, {5 * one + 1, last, one * 13 / 2}};
    return {{one, 5 * one, 2 * one}, {5 * one + 1, last, 6 * one}};
}

Range rangeIn(const std::string& text) {  // "1-15-5"
    Texts numbers = split(text, "-");
    // Missing parts become empty strings, so the three reads below stay within the vector; further
    // parts are dropped.
    numbers.resize(3);
    return {readInt(numbers[0]), readInt(numbers[1]), readInt(numbers[2])};
}

// "3": in grade 3. "3-": nothing is carried there. "4=12": just these choices.
GradeOffer gradeOffer(const std::string& text) {
    // The grade is a single character, which is enough up to lastGrade.
    GradeOffer offer{text[0] - '0'};
    offer.isCarryFree = text.ends_with('-');
    if (auto at = text.find('='); at != text.npos) offer.choices = text.substr(at + 1);
    return offer;
}

std::string placeOf(const Way& way) { return "Ways.xml, " + way.topic + " " + way.name + ": "; }

// An absent attribute keeps the default of Way. So does an unknown name, but that is logged.
template <class E>
void read(E& fact, pugi::xml_attribute from, const Way& way) {
    if (!from) return;
    if (auto known = enumNamed<E>(from.value()))
        fact = *known;
    else
        logFault(placeOf(way) + "what is \"" + from.value() + "\"?");
}

// Topic and name have to be set before the enums are read, since a fault there is reported with
// placeOf(way).
Way readWay(xml_node node) {
    auto fact = [&](const char* name) { return std::string(node.attribute(name).value()); };
    auto words = [&](const char* name) { return node.attribute(name) ? split(fact(name), " ") : Texts(); };
    Way way;
    way.topic = node.parent().attribute("name").value();
    way.slot = readInt(fact("slot"));
    way.name = fact("name"), way.title = fact("title"), way.picture = fact("picture"), way.help = fact("help");
    way.screen = node.attribute("game").as_string("ColumnGame");
    way.kind = fact("kind"), way.hints = fact("hints"), way.testSizes = fact("test");
    way.popup = fact("settings");
    way.element = node.first_child().name();
    read(way.asks, node.attribute("asks"), way);
    read(way.needs, node.attribute("needs"), way);
    way.showsChoice = node.attribute("showsChoice").as_bool();
    way.isExplained = node.attribute("explains").as_bool();

    const Texts digits = words("digits"), badge = words("newUntil");
    if (!digits.empty()) way.digits = readInt(digits[0]);
    if (digits.size() > 1) way.secondDigits = readInt(digits[1]);
    way.ranges = rangesOf(way.digits, way.topic);
    // Listed ranges follow the derived ones: an addition with digits "2" and ranges "1-15-5" has 1
    // to 15 as its choice 3.
    for (const std::string& range : words("ranges")) way.ranges.push_back(rangeIn(range));
    for (const std::string& grade : words("grades")) way.grades.push_back(gradeOffer(grade));
    if (!badge.empty()) way.badge.value = badge[0];
    if (badge.size() > 1) way.badge.mark = badge[1][0];
    way.badge.event = fact("link");
    return way;
}

// What would only be missed in the hub.
void check(xml_node node, const Way& way, const std::vector<Way>& others) {
    // An attribute that readWay or addTile reads has to be named here, or check reports it. The
    // pieces are joined as they stand, so each but the last needs its space at the end.
    static const auto facts = split(
        "name slot title picture help needs game kind digits hints settings asks showsChoice typed inLine ranges "
        "grades "
        "test explains newUntil link",
        " ");
    for (auto attribute : node.attributes())
        if (std::ranges::find(facts, attribute.name()) == facts.end())
            logFault(placeOf(way) + "what is \"" + attribute.name() + "\"?");
    // These are just the ways read so far, so two with the same slot are reported once, at the
    // later one.
    for (const Way& other : others)
        if (other.topic == way.topic && other.slot == way.slot) logFault(placeOf(way) + other.name + " has its slot");
}

// What a child's document keeps of a tile. Its names are those of all documents that there are.
void addTile(xml_node topic, xml_node way) {
    auto tile = topic.append_child("detail");
    auto add = [&](const char* name, const char* value) { tile.append_attribute(name) = value; };
    auto is = [&](const char* fact) { return way.attribute(fact).as_bool(); };
    add("isVisible", "1");
    add("BtnName", way.attribute("name").value());
    add("BoxColorIndex", way.attribute("slot").value());
    add("isShowVertical", is("inLine") ? "0" : "1");
    add("isShowAutoCarry", "0");
    add("isAnsType4Option", is("typed") ? "0" : "1");
}
}  // namespace

const std::vector<Way>& allWays() {
    static const std::vector<Way> all = [] {
        std::vector<Way> ways;
        for (xml_node topic : catalogue().document_element().children("topic"))
            for (xml_node node : topic.children("way")) {
                Way way = readWay(node);
                // Done before the push, or the way would find its slot taken by itself.
                check(node, way, ways);
                ways.push_back(std::move(way));
            }
        return ways;
    }();
    return all;
}

// The result points into grades and is null where the way isn't offered.
const GradeOffer* Way::offerIn(int grade) const {
    auto found =
        std::find_if(grades.begin(), grades.end(), [&](const GradeOffer& each) { return each.grade == grade; });
    return found == grades.end() ? nullptr : &*found;
}

std::vector<int> Way::endsOf(const std::string& chosen, char first) const {
    std::vector<int> ends;
    // A character before first gives a negative difference, which becomes a huge size_t, so one
    // comparison keeps out both sides. With ranges that end at 40, 99 and 15, "13" gives 40 and
    // 15.
    for (char each : chosen)
        if (size_t range = static_cast<size_t>(each - first); range < ranges.size()) ends.push_back(ranges[range].to);
    // For a way without ranges at() throws std::out_of_range, so ends may be asked only where
    // there are some.
    return ends.empty() ? std::vector{ranges.at(0).to} : ends;
}

const Way* wayNamed(const std::string& topic, const std::string& kept) {
    std::string name = kept;  // answers tell sums of two and three fractions apart
    // The longer prefix has to come first: by the shorter one "txt_Fraction3Add" would become
    // "txt_3Add" instead of "txt_Add".
    for (std::string_view sums : {"txt_Fraction3", "txt_Fraction"})
        if (topic == "Fraction" && name.starts_with(sums)) name.replace(0, sums.size(), "txt_");
    for (const Way& way : allWays())
        if (way.topic == topic && way.name == name) return &way;
    return nullptr;
}

std::string captionOf(const Way& way) { return way.title.empty() ? way.name : way.title; }

pugi::xml_document newChildDocument() {
    pugi::xml_document document = ChildDocuments::asset("DefaultChildUser");
    xml_node tiles = document.document_element().child("VisibleModeData"),
             choices = document.document_element().child("SubOperatorSetting");
    for (xml_node topic : catalogue().document_element().children("topic")) {
        // The ways of "Addition" go into the elements "AdditionMode", one for the tiles and one
        // for the settings.
        std::string name = topic.attribute("name").value() + std::string("Mode");
        for (xml_node way : topic.children("way")) {
            addTile(tiles.child(name.c_str()), way);
            for (xml_node choice : way.children()) choices.child(name.c_str()).append_copy(choice);
        }
    }
    // This comes last because addMissing leaves alone what is there: the tiles and settings
    // written above take precedence.
    addMissing(document.document_element(),
               ChildDocuments::asset("OtherVersions").document_element().child("ChildData"));
    return document;
}
