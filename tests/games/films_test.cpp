// Every film is watched to its end: what it says is true, its frames lie on what is written, and at last all of the
// solution stands there.
#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <optional>
#include <set>

#include "boards/steps/sheet.h"
#include "game_player.h"
#include "games/caption_sum.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "play/tutorial/film_of.h"
#include "questions/explained.h"
#include "questions/forms/forms.h"
#include "store/ways.h"

namespace {
// "9 + 6 = 15, carry 1", "Places after the point: 1 + 1 = 2", "15 ÷ 4 = 3 r 3". Nothing: it says no more than a number.
std::optional<bool> isTrue(std::string caption) {
    caption = replaced(caption, "\u00a0", " ");
    caption = caption.substr(0, caption.find(", "));
    // "Places after the point: 1 + 1 = 2" keeps "1 + 1 = 2". The remark after a comma is cut
    // first, so the order is remark, then label, then sum.
    if (size_t colon = caption.find(": "); colon != caption.npos) caption.erase(0, colon + 2);
    // There is one side more than there are signs: it begins with an empty side, and each sign
    // opens the next.
    std::vector<std::string> sides{""};
    std::vector<std::string> signs;
    for (size_t i = 0; i < caption.size();) {
        // "≠" has three bytes and is taken whole. Everything else moves byte by byte, and a "÷" is
        // whole again once both of its bytes are in the same side.
        std::string sign = caption.compare(i, 3, "≠") == 0 ? "≠" : caption.substr(i, 1);
        if (sign == "=" || sign == "<" || sign == ">" || sign == "≠")
            signs.push_back(sign), sides.emplace_back();
        else
            sides.back() += sign;
        i += sign.size();
    }
    std::optional<bool> said;
    for (size_t i = 0; i < signs.size(); ++i) {
        std::string left = sides[i], right = sides[i + 1];
        // "15 ÷ 4 = 3 r 3" is compared as (15 ÷ 4 - 3/4) = 3, that is 3.75 - 0.75. The divisor
        // begins two bytes after the start of "÷", as that sign takes two in UTF-8.
        if (size_t rest = right.find(" r "); rest != right.npos) {  // 15 − 3 = 3 × 4
            left = "(" + left + "-" + right.substr(rest + 3) + "/" + left.substr(left.find("÷") + 2) + ")";
            right.resize(rest);
        }
        for (const char* unit : {" cm", " m", " ft", " in", " mm", " km", " yd"})
            if (size_t end = right.find(unit); end != right.npos) right.resize(end);
        auto a = Sum::worth(left), b = Sum::worth(right);
        // A side made of words has no worth and its comparison is left out. If that happens to all
        // of them, the result stays empty, which is not the same as false.
        if (!a || !b) continue;
        const size_t point = right.find('.');  // 88/7 = 12.57
        // The digits after the point say how exact the result claims to be. For 12.57 these are
        // two, so it may be off by less than 0.01, and 88/7 = 12.5714 passes. Whole numbers have
        // to fit within a millionth.
        const double places = point == right.npos ? 6 : static_cast<double>(right.size() - point - 1);
        const bool isSame = std::abs(*a - *b) < std::pow(10, -places);
        // In a chain such as a = b = c one false link makes the whole caption false, whatever
        // follows.
        said = said.value_or(true) && (signs[i] == "="   ? isSame
                                       : signs[i] == "≠" ? !isSame
                                       : signs[i] == "<" ? *a < *b
                                                         : *a > *b);
    }
    return said;
}

// The place that digits really cover, which can be much smaller than the object of their text: as
// wide as the measured text, 0.7 of the font size high, and centred in it. It is given in world
// coordinates, to be compared with frames.
Rect digitsOf(const Text& text) {
    constexpr float high = 0.7f;  // of their font size
    const Vec half = Vec{sizeOfText(text.text(), text.style()).x, high * text.style().size} / 2,
              middle = text.object->rect().centre();
    return text.object->toWorld().boundsOf({middle - half, middle + half});
}

// What is written there, row by row; notes aside. Films don't show rows for which there is no room any more.
using Rows = std::map<std::string, std::string>;
// Adds what can be seen now to the rows that were read before. It is called again and again while
// a film runs, with the same map.
void read(const Object& page, Rows& rows) {
    Rows seen;
    for (const Text* text : page.allBelow<Text>(true)) {
        std::string row;
        bool isSeen = true;
        // Climbs from the text to the page. One hidden parent hides the text, and the outermost
        // "Step_" on the way names its row; texts without one share the row with no name.
        for (const Object* each = text->object; each != &page; each = each->parent()) {
            isSeen &= each->isActive() && each->name != "Arrows" && each->name != "Note";
            if (each->name.starts_with("Step_")) row = each->name;
        }
        if (isSeen) seen[row] += text->text();
    }
    // Only rows seen at this moment are written over. One that has left the page keeps its last
    // text, so in the end the map holds the whole calculation.
    for (auto& [row, text] : seen) rows[row] = text;
}

std::string all(const Rows& rows) {
    // The map sorts its rows by name and not by their place on the page. Film and solution are
    // joined in the same order, so they can be compared.
    std::string all;
    for (auto& [row, text] : rows) all += text + "\n";
    return all;
}

// How much the right side of a row is more than the left. Nothing: they aren't written yet.
std::optional<double> difference(const std::string& row, const std::string& x) {
    // For "2x=36" and x = 18 this is 36 - 36 = 0. A row that begins with "=" has no left side yet;
    // it counts as 0, and the difference is the worth of the right side.
    const size_t equals = row.find('=');
    if (equals == row.npos) return {};
    auto worth = [&](const std::string& side) {
        // The brackets keep the factor apart from the number: 2x with 18 becomes 2(18) and not
        // 218.
        return Sum::worth(replaced(replaced(side, "x", "(" + x + ")"), "n", "(" + x + ")"));
    };
    const auto left = equals == 0 ? 0 : worth(row.substr(0, equals)), right = worth(row.substr(equals + 1));
    return left && right ? std::optional(*right - *left) : std::nullopt;
}

// One film to be watched: the way that opens it, the settings it needs without their "set", and
// the names of the objects on which the film writes and the solution stands.
struct Film {
    const char* way;
    std::vector<const char*> settings;
    const char *film, *solution;  // what is written there in the end
};
// GoogleTest finds this function by its name and prints the way when a test fails, instead of the
// bytes of the struct.
void PrintTo(const Film& film, std::ostream* out) { *out << film.way; }
const Film films[] = {
    {"Addition/txt_LineAddition", {}, "Sum", "Solved"},
    {"Subtraction/txt_LineSubtraction", {}, "Sum", "Solved"},
    {"Multiplication/txt_LineMultiplication", {}, "Sum", "Solved"},
    {"Division/txt_LineDivision", {}, "Sum", "Solved"},
    {"Addition/txt_3DigitAdd", {"CarrySettingVal 1"}, "Board", "Solved"},
    {"Addition/txt_3NumberAddition", {"CarrySettingVal 1", "Addition/NumberAddition/modeType 6"}, "Board", "Solved"},
    {"Subtraction/txt_3DigitSub", {"BorrowSettingVal 1"}, "Board", "Solved"},
    {"Subtraction/txt_6Add6Digit", {"BorrowSettingVal 1"}, "Board", "Solved"},
    {"Multiplication/txt_3DigitMulMain", {}, "Board", "Solved"},
    {"Multiplication/txt_3DigitMulNew", {}, "Board", "Solved"},
    {"Multiplication/txt_4DigitMul", {"Multiplication/Multi4Digit/modeType 3"}, "Board", "Solved"},
    {"Multiplication/txt_2Mul2Digit", {"isMulFromTens 0"}, "Board", "Solved"},
    {"Division/txt_4DigitDiv", {"RemainderSettingVal 1"}, "Board", "Solved"},
    {"Division/txt_4DigitDiv", {"RemainderSettingVal 1", "Division/Div4Digit/modeType 2"}, "Board", "Solved"},
    {"Division/txt_3Into2DIv", {"RemainderSettingVal 1"}, "Board", "Solved"},
    {"Decimal/txt_Addition", {"Decimal/AdditionMode/modeType 2"}, "Board", "Solved"},
    {"Decimal/txt_Subtraction", {"Decimal/SubtractionMode/modeType 3"}, "Board", "Solved"},
    {"Decimal/txt_Multiplication", {"Decimal/MultiplicationMode/modeType 2"}, "Board", "Solved"},
    {"Fraction/txt_Addition", {"Fraction/AdditionMode/Denominator 1"}, "Board", "Solved"},
    {"Fraction/txt_Subtraction",
     {"Fraction/SubtractionMode/questionDigits 1", "Fraction/SubtractionMode/Denominator 1"},
     "Board",
     "Solved"},
    {"Percentage/txt_FindPart", {}, "Board", "Solved"},
    {"Percentage/txt_FindPart", {"Percentage/FindPartMode/modeType 3"}, "Board", "Solved"},
    {"Exponentiation/txt_Learnign", {}, "Power", "Solved"},
    {"Algebra/txt_Addition", {}, "Lines", "SolvedLines"},
    {"Algebra/txt_Division", {}, "Lines", "SolvedLines"},
    {"Algebra/txt_Medium", {}, "Board", "Solved"},
    {"Algebra/txt_Hard", {}, "Board", "Solved"},
    {"Division/txt_BalanceEquation", {}, "Lines", "SolvedLines"},
    {"BODMAS/txt_BalanceEquation", {}, "Lines", "SolvedLines"},
    {"BODMAS/txt_MixOperation", {}, "Board", "Solved"},
    {"BODMAS/txt_MixOperation", {"BODMAS/MixOperationMode/modeType 3"}, "Board", "Solved"},
    {"Geometry/txt_FindArea", {}, "Board", "Solved"},
    {"Geometry/txt_FindPerimeter", {}, "Board", "Solved"},
    {"Geometry/txt_FindPerimeter", {"Geometry/FindPerimeterMode/modeType 2"}, "Board", "Solved"},
    {"Geometry/txt_FindArea", {"Geometry/FindAreaMode/modeType 4"}, "Board", "Solved"},
};

// Watches one entry of the list. The looks below are taken again and again while the film runs,
// and they judge what is on the screen at that moment. The seed is fixed, so that a film which
// fails does so again.
struct Films : testing::TestWithParam<Film> {
    GamePlayer game{"start language=EN seed=1"};
    Ref<TutorialPopup> tutorial() { return Screens::topScreen()->get<TutorialPopup>(); }

    // Can be called again after game.leave() for the next question of the same way. The settings
    // have to be there before the explanation opens.
    void open() {
        for (const char* setting : GetParam().settings) game.say("set " + std::string(setting));
        game.openExplanation(GetParam().way);
        game.say("tap FilmTab");
        game.wait(0.1);
    }

    // Texts on the boards beside the marks. The marks have texts of their own, such as signs and
    // counts, which must not pass for something that was written.
    std::vector<const Text*> written() {
        const Object* marks = &*game.find("Marks");
        std::vector<const Text*> texts;
        for (const Object* board : marks->parent()->children())
            for (const Text* text : board->allBelow<Text>())
                if (board != marks && board->isActive() && !text->text().empty()) texts.push_back(text);
        return texts;
    }

    // What stays as it is glides to where it stands in the next row.
    void lookAtCopies() {
        // Follows the copies in small steps until none is left. As "now" is moved to "places" at
        // the start of a pass, "places" has their last positions when the loop ends. Without
        // copies both are empty and no time goes by.
        std::vector<Rect> places, now;
        do {
            places = std::exchange(now, {});
            for (const Object* mark : game.find("Marks")->children())
                if (mark->name == "Same") now.push_back(mark->worldRect());
            if (!now.empty()) game.wait(0.02);
        } while (!now.empty());
        const auto texts = written();
        // Where a copy was last seen, the middle of a written text must lie within it.
        for (const Rect& place : places)
            EXPECT_TRUE(std::any_of(texts.begin(), texts.end(), [&](const Text* text) {
                return place.contains(text->object->worldRect().centre());
            })) << "something glides to where nothing stands";
    }

    // A frame that lies still is on the stage, around something, and a sign between two frames is that of the caption.
    void lookAtMarks() {
        // The caption is that of the step that runs now. Without a row for it the caption is
        // empty, and signs are not compared.
        const Object* row = Screens::topScreen()->findDeep("Page_" + std::to_string(tutorial()->currentStep()));
        const std::string caption = row ? row->getBelow<Text>(true)->text() : "";
        constexpr Colour sun{0xFF, 0xB8, 0x1C};
        Object* marks = &*game.find("Marks");
        // A little room is added around the stage, as frames may reach slightly over its edge.
        const Rect stage = marks->worldRect().grownBy(0.14f);
        const Ref<Object> figure = game.find("Figure");  // its values are drawn
        const std::vector<const Text*> texts = written();
        for (const Object* mark : marks->children()) {
            const Rect place = mark->worldRect();
            // Frames have no name that could be asked for here; they are the images in this
            // colour.
            const bool isFrame = mark->get<Image>() && mark->get<Image>()->colour() == sun;
            if (mark->name == "Sign" && !caption.empty())
                EXPECT_NE(caption.find(mark->getBelow<Text>()->text()), caption.npos)
                    << mark->getBelow<Text>()->text() << " while it says " << caption;
            // While a mark is still growing its rectangle is not the final one, so it is looked at
            // again in a later pass. The sign above is compared even then, because its text
            // doesn't depend on the size.
            const bool popsUp = mark->scale() != Vec{1, 1};
            if ((!isFrame && mark->name != "Count") || popsUp) continue;
            EXPECT_TRUE(stage.contains(place.min) && stage.contains(place.max)) << mark->name << " is off the stage";
            // Counts only have to be on the stage. Frames also have to be around a text, except on
            // the figure.
            if (!isFrame || (figure && figure->worldRect().contains(place.centre()))) continue;
            auto isAround = [&](const Text* text) { return place.contains(text->object->worldRect().centre()); };
            EXPECT_TRUE(std::any_of(texts.begin(), texts.end(), isAround)) << mark->name << " is around nothing";
            // Looks at texts whose middle is outside the frame but which stand above or below it.
            // Up to 15% of the height of their digits may be covered: of digits 20 high, less than
            // 3. Points are so small that they are left out.
            for (const Text* text : texts) {  // the other half of a fraction
                if (isAround(text) || text->text() == ".") continue;
                const Rect digits = digitsOf(*text), covered = intersected(digits, place);
                const float middle = digits.centre().x;
                if (covered.isEmpty() || middle < place.min.x || middle > place.max.x) continue;
                EXPECT_LT(covered.height(), 0.15f * digits.height()) << "a frame lies on a neighbour: " << caption;
            }
        }
    }

    // Nobody needs a magnifying glass, and no word is cut off.
    void lookAtWords() {
        // Short texts, up to four letters, are passed over; these are mostly numbers and signs on
        // the board.
        const Object* screen = &*Screens::topScreen();
        for (const Text* text : screen->allBelow<Text>())
            if (letterCount(text->text()) > 4) {
                // The font size is turned into units of the screen, by the scale of the text over
                // that of the screen. A text in a card that was made smaller must still reach 18.
                EXPECT_GE(text->layout()->fontSize() * text->object->toWorld().d / screen->toWorld().d, 18)
                    << text->text();
                // The one unit more allows for rounding when the text is measured.
                EXPECT_LE(text->layout()->bounds().size().x, text->object->size().x + 1) << text->text();
            }
    }
};
}  // namespace

// Four questions of each way are watched. First the captions are read from the list of steps, then
// the film runs to its end under the looks of the fixture, and at last its rows are compared with
// the solution.
TEST_P(Films, TellTheTruthToTheEnd) {
    int said = 0;
    for (int question = 0; question < 4; ++question) {
        open();
        ASSERT_TRUE(tutorial());
        // The second and fourth question are watched on a wide screen, turned after the film was
        // opened, so the film has to lay itself out again. The old size is set before leaving, as
        // the same player goes on.
        if (question % 2) game.say("resize 1136 640");
        std::string captions;
        size_t steps = 0;
        for (const Text* text : game.find("StepList")->allBelow<Text>(true)) {
            const Object* row = text->object->parent();
            // Only "Page_" rows count as steps. "Line_" rows are captions too and have to be true,
            // but they don't add to the number that the film must reach.
            steps += row->name.starts_with("Page_") ? 1 : 0;
            if (!row->name.starts_with("Page_") && !row->name.starts_with("Line_")) continue;
            captions += text->text() + "\n";
            if (auto isSo = isTrue(text->text())) {
                ++said;
                EXPECT_TRUE(*isSo) << text->text();
            }
        }
        SCOPED_TRACE(captions);
        lookAtWords();
        const Object* film = Screens::topScreen()->findDeep(GetParam().film);
        ASSERT_TRUE(film);
        Rows written, solution;
        size_t last = 0;
        // The film starts over when it is done, so a step lower than the last one means its end.
        // The 1500 passes, at least 450 seconds of the game, are there for a film that never gets
        // that far.
        for (int i = 0; i < 1500 && tutorial()->currentStep() >= last; ++i) {
            last = tutorial()->currentStep();
            read(*film, written);
            lookAtMarks();
            lookAtCopies();
            game.wait(0.3);
        }
        // Each step of the list must have been reached, or the film began again too early.
        EXPECT_GE(last, steps);
        game.say("tap SolutionTab");
        game.wait(0.5);
        lookAtWords();
        const Object* solved = Screens::topScreen()->findDeep(GetParam().solution);
        read(*solved, solution);
        if (std::string_view(GetParam().way).starts_with("Geometry"))
            EXPECT_TRUE(solved->get<LinesSheet>()->fits()) << "the answer is out of sight";
        // The solution may have more in front of what the film wrote, but has to end with the same
        // rows.
        EXPECT_TRUE(all(solution).ends_with(all(written))) << all(solution) << "\nbut the film wrote\n" << all(written);
        if (question % 2) game.say("resize 640 1136");
        game.leave();
    }
    // If no caption of the four questions could be worked out, nothing was checked, and the test
    // must not pass.
    EXPECT_GT(said, 0);
}

// "2x = 36" would be false while "+ 84" is still to come, and so would be "= 21" before "÷ 3".
TEST_P(Films, RowsAreTrueWhileTheyAreWritten) {
    // Collects how each row looked over time and judges it only after the film is over, because x
    // may be known only in the last row. A stage that can be worked out has to agree with the
    // finished row.
    const std::string way = GetParam().way;
    // A fraction that is half written is worth something else than the whole one. Rows that begin
    // with "=" are therefore left out, except for the two topics named here.
    const bool hasFractions = !way.starts_with("BODMAS") && !way.starts_with("Exponentiation");
    for (int question = 0; question < 3; ++question) {
        open();
        const Object* film = Screens::topScreen()->findDeep(GetParam().film);
        std::map<std::string, std::vector<std::string>> seen;
        std::string x = "0";
        size_t last = 0;
        for (int i = 0; i < 1500 && tutorial()->currentStep() >= last; ++i) {
            last = tutorial()->currentStep();
            Rows written;
            read(*film, written);
            for (const auto& [row, text] : written) {
                seen[row].push_back(text);
                // "x=18" gives "18". The rows above it are then worked out with this number.
                if (text.starts_with("x=") || text.starts_with("n=")) x = text.substr(2);
            }
            game.wait(0.3);
        }
        for (const auto& [row, texts] : seen) {
            const auto finished = difference(texts.back(), x);
            // A row with both sides is used if they are equal in the end. With x = 18 the row
            // "2x+84=120" is; had it stood there as "2x=120" for a moment, the difference would
            // have been 84 and not 0.
            const bool isKnown = finished && (texts.back()[0] == '=' ? !hasFractions : std::abs(*finished) < 1e-6);
            for (const std::string& text : texts)
                if (auto now = difference(text, x); now && isKnown)
                    EXPECT_NEAR(*now, *finished, 1e-6) << text << ", but later " << texts.back();
        }
        game.leave();
    }
}

// GoogleTest wants names that are unique and made of letters, digits and underscores.
// "Addition/txt_LineAddition" becomes "Addition_LineAddition_0", and the number tells entries of
// the same way apart.
INSTANTIATE_TEST_SUITE_P(All, Films, testing::ValuesIn(films), [](const auto& film) {
    return replaced(film.param.way, "/txt_", "_") + "_" + std::to_string(film.index);
});

// And what reports explain can be read there.
TEST(Explanations, BelongToTheGamesThatOpenThem) {
    // Opens each way there is and asks its game which explanation it has. The explanation is built
    // once apart from the game to ask whether it belongs there, and then opened to see whether it
    // has a film.
    GamePlayer game;
    int opened = 0;
    std::map<std::string, std::string> filmOf;  // of each way
    for (const Way& way : allWays()) {
        const std::string name = way.topic + "/" + way.name;
        ASSERT_TRUE(openByName(name));
        game.wait(0.5);
        const auto live = Game::live();
        const std::string screen = live ? live->tutorialScreen() : "";
        if (!screen.empty()) {
            // Built only to look at its parts, and destroyed below before the same screen is
            // opened as a child would see it.
            Object* explanation = fromTemplate(screen);
            for (const auto& part : explanation->parts())
                if (auto film = dynamic_cast<const Explanation*>(part.get())) {
                    ++opened;
                    EXPECT_TRUE(film->belongsTo(*live)) << name << " opens " << screen;
                }
            destroy(explanation);
            game.say("open " + screen);
            game.wait(0.5);
            if (game.find("FilmTab")) filmOf[name] = screen;  // else it stands still
        }
        // A way may open something that is no game, or a game without rounds. The empty reference
        // leaves those out.
        if (auto round = live ? live->object->get<RoundGame>() : Ref<RoundGame>()) {
            const Answer first = round->pastAnswer(0);
            if (isExplained(first)) EXPECT_TRUE(isReadable(first)) << name << ": " << first.equation;
        }
        game.leave();
    }
    // The checks in the loop are skipped where there is no explanation. This makes sure that they
    // were made often enough.
    EXPECT_GT(opened, 50);
    std::set<std::string> watched;
    // Films are compared by their screens. Ways that share one need a single entry in the list,
    // while a new screen without an entry fails here.
    for (const Film& film : films) watched.insert(filmOf[film.way]);
    for (const auto& [way, film] : filmOf)
        EXPECT_TRUE(watched.contains(film)) << "nobody watches " << film << ": the list of films lacks " << way;
}

// Eight sides are added in two lines, and the result below them.
TEST(PerimeterFilm, KeepsALongSumInView) {
    // The lengths of the sides differ from seed to seed, and with them the room that the sum needs
    // on this low screen.
    for (const char* seed : {"1", "2", "3", "4", "5", "6", "7", "8"}) {
        GamePlayer game(std::string("start size=1136x640 language=EN seed=") + seed);
        game.say("set Geometry/FindPerimeterMode/modeType 2");
        game.openExplanation("Geometry/txt_FindPerimeter");
        EXPECT_TRUE(game.find("Board")->get<LinesSheet>()->fits()) << seed;
    }
}

// Each name stands below its number, also where the sign comes first, the sentence is long or the screen is turned.
TEST(PercentageFilm, NamesTheNumbers) {
    // The order of the words differs between these languages, so a name can't be matched with its
    // number by counting.
    for (const char* language : {"EN", "TR", "EU"}) {
        GamePlayer game(std::string("start seed=9 language=") + language);
        game.openExplanation("Percentage/txt_FindPart");
        game.say("tap SolutionTab");
        // The same page is turned twice without being opened again, so the names have to move
        // along with their numbers.
        for (const char* size : {"640 1136", "1136 640", "1000 1000"}) {
            game.say(std::string("resize ") + size);
            game.wait(0.5);
            const Object& sentence = *game.find("SolvedQuestion");
            std::map<float, const Text*> numbers;  // by their places
            for (const Text* text : sentence.allBelow<Text>())
                if (text->object->name != "Name") numbers[text->object->worldRect().centre().x] = text;
            std::string named;
            for (const Text* text : sentence.allBelow<Text>()) {
                if (text->object->name != "Name") continue;
                const Vec middle = text->object->worldRect().centre();
                // The number whose middle is nearest to that of the name, measured sideways only.
                // Whether the name is below it is checked after this.
                const Text& number = *std::ranges::min_element(numbers, {}, [&](const auto& each) {
                                          return std::abs(each.first - middle.x);
                                      })->second;
                named += number.text() + " ";
                // The y axis points up: the middle of the name has to be lower than the bottom
                // edge of its number.
                EXPECT_LT(middle.y, number.object->worldRect().min.y) << text->text();
                EXPECT_GE(text->style().size, 24) << text->text();
            }
            // Had two names been nearest to the same number, it would appear twice here and
            // another would be lacking.
            EXPECT_EQ(named, "5 100 n ") << language << " " << size;
        }
    }
}

// What is worked out can be understood: the formula of its shape stays, and dots say where rows are left out.
TEST(AreaFilm, KeepsTheFormulaOfEachShape) {
    int gaps = 0;
    for (const char* seed : {"10", "13"}) {
        GamePlayer game(std::string("start language=EN seed=") + seed);
        game.say("set Geometry/FindAreaMode/modeType 2");
        game.openExplanation("Geometry/txt_FindArea");
        const auto film = Screens::topScreen()->get<TutorialPopup>();
        // Runs until the step falls back, when the film begins again. The second is waited after
        // each look, so the first step is seen as well.
        for (size_t last = 0; film->currentStep() >= last; game.wait(1)) {
            last = film->currentStep();
            std::map<std::string, int> formulas;  // "A2": its first row
            std::vector<int> seen;
            std::string now;
            for (int i = 1; const auto row = game.find("Board")->findDeep("Step_" + std::to_string(i)); ++i) {
                const std::string area = row->getBelow<Text>(true)->text();
                // emplace keeps the entry that is there, so an area stays with the first row that
                // names it, which is the one with its formula.
                formulas.emplace(area, i);
                // Rows are visited from top to bottom, so "now" ends as the area of the lowest
                // visible row, the one being worked out.
                if (row->isActive()) seen.push_back(i), now = area;
            }
            const auto formula = std::ranges::find(seen, formulas[now]);
            ASSERT_NE(formula, seen.end()) << now << " has no formula in step " << last;
            // With the rows 1, 4 and 5 in view and the formula in row 1, the next one is 4, more
            // than 1 + 1, so rows are left out and the dots have to be there. With 1, 2 and 3 they
            // must be hidden.
            const bool hasGap = formula + 1 != seen.end() && *(formula + 1) > *formula + 1;
            EXPECT_EQ(game.find("Board")->findDeep("Dots")->isActive(), hasGap);
            gaps += hasGap;
        }
    }
    // Without a single gap in both films, the dots would only have been seen hidden.
    EXPECT_GT(gaps, 0);
}

// Its card is as large as each screen allows, and no line is cut off in the list of steps.
TEST(FilmCard, TakesTheRoomOfEachScreen) {
    for (const char* size : {"640x1136", "720x1600", "1536x2048", "1136x640"}) {
        SCOPED_TRACE(size);
        GamePlayer game("start language=EN seed=3 size=" + std::string(size));
        game.openExplanation("Division/txt_3Into2DIv");
        const Rect screen = Screens::topScreen()->worldRect(), card = game.find("Card")->worldRect();
        EXPECT_GT(card.width(), 0.95f * screen.width());
        EXPECT_GT(card.height(), 0.85f * screen.height());
        const Rect window = game.find("Window")->worldRect();
        for (const Object* row : game.find("StepList")->children()) {
            // The part of a row's height that lies in the window. Nearly nothing or nearly all is
            // fine, with 5% to spare for rounding; a row in between is cut through.
            const float seen = intersected(row->worldRect(), window).height() / row->worldRect().height();
            EXPECT_TRUE(!row->isActive() || seen < 0.05f || seen > 0.95f) << row->name << " is cut off: " << seen;
        }
    }
}

TEST(SolvedPage, KeepsASumInOneLine) {
    GamePlayer game("start language=EN seed=721");
    game.say("set Squareroot/RangeFrom/txt_CubeRoot 2");
    game.openExplanation("Squareroot/txt_CubeRoot");
    // Heights of the signs, rounded to hundredths so that tiny differences don't make a line of
    // their own. If the sum were broken, its signs would lie at more than two heights.
    std::set<int> lines;  // 11 × 11 × 11 = 1331, and its root
    for (const Text* sign : game.find("Page")->allBelow<Text>())
        if (sign->text() == "×" || sign->text() == "=")
            lines.insert(static_cast<int>(std::lround(sign->object->worldRect().centre().y * 100)));
    EXPECT_EQ(lines.size(), 2u);
}

// 127 + 196 = 217 + 106, 323 = 323 and 323 − 217 = 106 looked like five.
TEST(BalanceFilm, HasOneRowForEachEquation) {
    GamePlayer game("start language=EN seed=2 size=720x1600");
    game.say("set Addition/BalanceEquation/questionDigits 3");
    game.openExplanation("Addition/txt_BalanceEquation");
    game.say("tap SolutionTab");
    game.wait(0.5);
    std::set<long> rows;
    // Parts of one equation share a height, so the different heights are the rows. Rounding keeps
    // small differences from counting as rows.
    for (const Object* part : game.find("SolvedLines")->children())
        rows.insert(std::lround(part->anchoredPosition().y));
    EXPECT_EQ(rows.size(), 3u);
}

TEST(Captions, KeepTheCommasOfASum) {
    GamePlayer game("start language=AR");
    // The comma between brackets belongs to the sum and stays as it is. The one before a remark
    // becomes the Arabic comma. Spaces within the sum don't break, so it stays in one line.
    EXPECT_EQ(TutorialStep("(4, 6) = 12").told(), "(4,\u00a06)\u00a0=\u00a012");
    EXPECT_EQ(TutorialStep("9 + 6 = 15, 1").told(), "9\u00a0+\u00a06\u00a0=\u00a015، 1");
}

TEST(AreaFilm, WritesASquareWhole) {
    GamePlayer game("start language=EN seed=2");
    game.openExplanation("Geometry/txt_FindArea");
    // Gathers the board at 60 moments, 18 seconds in all, so that a stage which is there for a
    // short time is found too.
    std::string seen;
    for (int i = 0; i < 60; ++i) {
        game.wait(0.3);
        Rows written;
        read(*Screens::topScreen()->findDeep("Board"), written);
        seen += all(written);
    }
    // The small 2 is a text of its own, and joined to the 9 it reads "92". "A=9" alone would mean
    // that the square was written in two goes, and for a moment would say something false.
    EXPECT_NE(seen.find("A=92\n"), seen.npos) << seen;
    EXPECT_EQ(seen.find("A=9\n"), seen.npos) << "it is 9²";
}
