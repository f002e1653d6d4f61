// The ways to play: one element each in assets/data/Ways.xml, which says all that is known of them. Hub, grades, tests,
// reports and the daily challenge start games through them, and a new child's document has a place for each.
#pragma once
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

enum class Needs { Nothing, Touch, WideScreen };  // of the device

enum class Asks {  // when a setting popup opens by itself
    Never,
    Icon,  // only its pencil opens it
    Each,  // before every round, until it is told to stay away
    Once,  // in a run of the game
    Topic  // once in a run for all ways of the topic
};

struct Badge {
    std::string value;  // "new" until this value of the child holds the mark
    char mark = '1';
    std::string event;  // the store link that leads to it
};

struct Range {  // of the first number
    int from = 0, to = 0;
    int firstTo = 0;  // where those of a first round end
};

struct GradeOffer {
    int grade = 0;
    bool isCarryFree = false;  // nothing is carried or borrowed yet
    std::string choices;       // those that the grade leaves: "12"; empty: all
};

struct Way {
    std::string topic;
    int slot = 0;
    std::string name;     // "txt_2DigitAdd": as in children's files
    std::string picture;  // a short sum or a sprite; two sums: without and with a carry
    std::string popup;
    std::string element;  // of the child's document: what was chosen and reached
    Asks asks = Asks::Never;
    std::string screen = "ColumnGame";
    std::string kind = {};             // what the game is to ask, where it serves several ways
    int digits = 0, secondDigits = 0;  // of the numbers; 0: as many, or the child has chosen
    std::vector<Range> ranges = {};
    std::vector<GradeOffer> grades = {};
    std::string testSizes = {};  // "any", or those that a test may ask: "123"; empty: none
    bool showsChoice = false;    // on its tile
    bool isExplained = false;    // once more, from the report
    Badge badge = {};
    std::string title = {};  // its caption's text id; empty: its name
    std::string help = {};   // a screen
    std::string hints = {};  // where the child's document lists what needs none any more, see play/answer_hint.h
    Needs needs = Needs::Nothing;

    bool isTimed() const { return kind == "Clock"; }
    const GradeOffer* offerIn(int grade) const;
    // Where the ranges end that were chosen: "13" are the first and the third. If none fits, the first.
    std::vector<int> endsOf(const std::string& chosen, char first = '1') const;
};

const std::vector<Way>& allWays();  // in the order of their tiles
const Way* wayNamed(const std::string& topic, const std::string& name);
std::string captionOf(const Way& way);  // a text's id
constexpr int lastGrade = 8;            // the first is 0, kindergarten

pugi::xml_document newChildDocument();
