/*
 * Holds the fixed table of topics and draws a topic's or game's picture on its disc. showPicture()
 * first looks for a sprite of the given name and otherwise writes the picture as text, which
 * inLines() breaks into rows when it is long. The table is built at the first call and stays, so
 * references into it remain valid.
 */
#include "shell/topics.h"

#include <algorithm>
#include <map>

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/world/object.h"

const std::vector<Topic>& topics() {
    static const std::vector<Topic> all = {
        {"Counting", "txt_CountingTopic", {0xF7, 0x76, 0x6E}, {0x9A, 0x31, 0x32}, "topic-counting"},
        {"Addition", "txt_AdditionTopic", {0xFF, 0x8F, 0x57}, {0x94, 0x3C, 0x00}, "+"},
        {"Subtraction", "txt_SubtractionTopic", {0xFF, 0xAA, 0x47}, {0x81, 0x4D, 0x01}, "−"},
        {"Multiplication", "txt_MultiplicationTopic", {0xF9, 0xC7, 0x37}, {0x71, 0x57, 0x00}, "×"},
        {"Division", "txt_DivisionTopic", {0xC6, 0xD4, 0x55}, {0x58, 0x62, 0x00}, "÷"},
        {"BODMAS", "txt_BodmasTopic", {0x8F, 0xD3, 0x7A}, {0x2C, 0x6C, 0x09}, "( )"},
        {"Factor", "txt_FactorTopic", {0x5A, 0xD1, 0x9B}, {0x01, 0x6C, 0x46}, "2·3", {factorsSeen}},
        {"Fraction", "txt_FractionTopic", {0x3B, 0xD0, 0xBF}, {0x01, 0x6A, 0x5E}, "topic-fraction"},
        {"Decimal", "txt_DecimalTopic", {0x3C, 0xCB, 0xDD}, {0x03, 0x64, 0x6D}, "0.5"},
        {"Percentage", "txt_PercentageTopic", {0x45, 0xBD, 0xF5}, {0x00, 0x61, 0x7F}, "%", {percentagesSeen}},
        {"Exponentiation", "txt_ExponentTopic", {0x62, 0xAE, 0xFA}, {0x00, 0x5B, 0x99}, "2³"},
        {"Squareroot", "txt_RootTopic", {0x7C, 0x9E, 0xFA}, {0x33, 0x51, 0xA5}, "√9"},
        {"Algebra", "txt_AlgebraTopic", {0x9B, 0x92, 0xFA}, {0x54, 0x47, 0xA1}, "x"},
        {"Geometry", "txt_GeometryTopic", {0xB9, 0x88, 0xEE}, {0x6C, 0x3E, 0x95}, "topic-geometry"},
        {"Graph", "txt_GraphTopic", {0xD6, 0x83, 0xDA}, {0x7E, 0x36, 0x81}, "topic-graph", {graphsSeen, pieChartsSeen}},
        {"TimeClock", "txt_ClockTopic", {0xE9, 0x7F, 0xBF}, {0x8E, 0x33, 0x6E}, "topic-timeclock", {clocksSeen}, true},
        {"FunMath", "txt_FunTopic", {0xF4, 0x78, 0x9A}, {0x97, 0x2F, 0x4F}, "topic-funmath"},
    };
    return all;
}

const Topic& topicNamed(const std::string& name) {
    for (const Topic& topic : topics())
        if (topic.name == name) return topic;
    // An unknown name gives the second row, Addition, so callers get a valid topic in any case.
    return topics()[1];
}

namespace {
// Of two sums the first one. What is longer than five signs stands in lines: a sum as one writes it, an equation with
// its other side below.
std::string inLines(const std::string& picture) {
    // Goes by the order of this list, not by place: in "2x+4=10" it finds the "=" before the "+".
    // The search starts at the second byte, which passes over a sign at the very beginning.
    auto signIn = [](const std::string& text) {  // but for one that it begins with
        for (const char* sign : {"→", "=", "<", "+", "−", "×", "÷"})
            if (auto at = text.find(sign, 1); at != text.npos) return at;
        return text.npos;
    };
    std::vector<std::string> words = split(picture, " ");
    // A sign within the first word means that the word is a whole sum: "12+34 18+25" gives
    // "12+34". Otherwise the words belong together and all of them are kept.
    std::string text = signIn(words[0]) == words[0].npos ? picture : words[0];
    if (signCount(text) <= 5 || text.find('(') != text.npos) return text;
    if (words.size() == 3) return joined(words, "\n");
    if (words.size() == 4) return words[0] + " " + words[1] + "\n" + words[2] + " " + words[3];
    auto at = signIn(text);
    if (at == text.npos) return text;
    const std::string_view below = std::string_view(text).substr(at);
    // The other side moves down with its sign: "2x+4=10" becomes "2x+4" above "=10".
    if (below.starts_with('=') || below.starts_with('<') || below.starts_with("→")) return text.insert(at, "\n");
    std::vector<std::string> rows;
    // Each row keeps the sign it begins with, and signIn() skips that one when it looks for the
    // next. "125+348" gives "125" and "+348".
    for (; at != text.npos; at = signIn(text)) {
        rows.push_back(text.substr(0, at));
        text.erase(0, at);
    }
    rows.push_back(text);
    // Shorter rows are filled up on the left, so that the digits stand below each other: "125"
    // gets one space to match the four signs of "+348".
    const int width = signCount(*std::ranges::max_element(rows, {}, signCount));
    for (std::string& row : rows)
        while (signCount(row) < width) row.insert(0, "\u2007");  // as wide as a digit
    return joined(rows, "\n");
}
}  // namespace

void showPicture(Object* disc, const std::string& given, Colour deep) {
    // The four signs are laid with pencils.
    static const std::map<std::string, std::string> laid = {
        {"+", "topic-addition"}, {"−", "topic-subtraction"}, {"×", "topic-multiplication"}, {"÷", "topic-division"}};
    std::string picture = laid.contains(given) ? laid.at(given) : given;
    auto image = disc->find("Picture");
    auto sum = disc->find("Sum")->get<Text>();
    bool isSprite = Sprite::exists(picture);
    // Both are set each time, since the disc may have shown the other kind before.
    image->setActive(isSprite);
    sum->object->setActive(!isSprite);
    if (isSprite) {
        image->get<Image>()->setSprite(Sprite::named(picture));
        return;
    }
    std::string lines = inLines(picture);
    sum->set(lines);
    sum->setColour(deep);
    // "√9" has two signs and gets 52; "0.5" has three and gets 36.
    sum->setSize(signCount(lines) <= 2 ? 52 : 36);
}
