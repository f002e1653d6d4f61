// The ways to play: one element each in assets/data/Ways.xml, which says all that is known of them. Hub, grades, tests,
// reports and the daily challenge start games through them, and a new child's document has a place for each.
#pragma once
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

// What a game is to ask, where one game serves several ways.
struct Kind {
    static constexpr std::string_view Table = "Table", Line = "Line", Clock = "Clock", Doubles = "Doubles",
                                      ThreeNumbers = "ThreeNumbers", EasySteps = "EasySteps",
                                      MissingNumber = "MissingNumber", MissingDigit = "MissingDigit";
};

enum class Asks {  // when a setting popup opens by itself
    Never,
    Icon,    // only its pencil opens it
    Always,  // and can't be told to stay away
    Each,    // before every round, until it is told to stay away
    Once,    // in a run of the game
    Topic    // once in a run for all ways of the topic
};

struct Badge {
    std::string value;  // "new" until this value of the child holds the mark
    char mark = '1';
    std::string event;  // the store link that leads to it
};

struct Ranges {  // of the first number
    int easyFrom = 0, easyTo = 0, mediumFrom = 0, mediumTo = 0;
    int easyEnd = 0, mediumEnd = 0;  // where those of a first round end
};

struct GradeOffer {
    int grade = 0;
    bool isCarryFree = false;  // nothing is carried or borrowed yet
    std::string choices;       // those that the grade leaves: "12"; empty: all
};

struct Way {
    std::string topic;
    int slot = 0;
    std::string text;     // "txt_2DigitAdd": its name everywhere
    std::string picture;  // a short sum or a sprite; two sums: without and with a carry
    std::string popup, element;
    Asks asks = Asks::Never;
    std::string screen = "ColumnGame";
    std::string kind = {};
    int digits = 0, secondDigits = 0;  // of the numbers; 0: as many, or the child has chosen
    Ranges ranges = {};                // none: all 0
    std::vector<GradeOffer> grades = {};
    std::string testSizes = {};  // "any", or those that a test may ask: "123"; empty: none
    bool showsChoice = false;    // on its tile
    bool isExplained = false;    // once more, from the report
    Badge badge = {};
    std::string title = {};  // its caption's text id; empty: its name

    bool is(std::string_view wanted) const { return kind == wanted; }
    const GradeOffer* offerIn(int grade) const;
};

const std::vector<Way>& allWays();  // in the order in which grades learn them
const Way* wayNamed(const std::string& topic, const std::string& text);
std::string captionOf(const Way& way);  // a text's id
constexpr int lastGrade = 8;            // the first is 0, kindergarten

pugi::xml_document newChildDocument();
