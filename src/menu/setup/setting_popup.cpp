/*
 * A card asks for the settings of a way before its game starts. SettingPopup::open() hands the way
 * to the rows, and each builds its ButtonSetting and a tile for every choice. A press goes from
 * the tile to the ButtonSetting, which stores it, and then through the popup back to its rows,
 * since one setting can unlock another. open() must come before refresh() and layOut(), as it
 * makes what they work with. The popup keeps just the address of the way, so the way must outlive
 * it.
 */
#include "menu/setup/setting_popup.h"

#include <algorithm>
#include <cmath>

#include "boards/geometry_picture.h"
#include "games/geometry/samples.h"
#include "menu/setup/way_in.h"
#include "platform/control/button.h"
#include "platform/data/characters.h"
#include "platform/effects/in_turn.h"
#include "platform/layout/groups.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "shell/colours.h"
#include "shell/gate.h"
#include "shell/topics.h"

namespace {
Registered<SettingRow> row;
Registered<SettingPopup> popup;

constexpr Colour otherTile{0xFF, 0xFF, 0xFF};
constexpr float gap = 12, widestTile = 262, headingHeight = 48;
constexpr float signWidth = 12.8f, tilePadding = 36;
constexpr float withExample = 104, secondLine = 24, exampleHeight = 40, withFigure = 170, wordsHeight = 52;
constexpr int figureSigns = 9;  // a figure is as wide as so many
constexpr int lineSigns = 15;   // what is longer needs two lines on many screens
constexpr float lineGap = 16, columnGap = 28, lowerTiles = 24;
constexpr float aroundSheet = 74;
constexpr float aboveRows = 68, belowRows = 148, boxHeight = 88;  // the card's title and buttons; "Don't ask again"

// In Latin letters: three Chinese, Japanese or Korean signs are as wide as five.
int signsWide(const std::string& text) {
    // Whole numbers round down: three wide signs count 3 + 2 = 5, two count 3, and a single one
    // still counts 1.
    auto isWide = [](char32_t sign) { return sign >= 0x2E80; };
    return signCount(text) + static_cast<int>(std::ranges::count_if(decoded(text), isWide)) * 2 / 3;
}
}  // namespace

// --- one row ---

void SettingRow::fields(Fields& f) {
    f("headingText", headingText);
    f("lock", lock);
    f("grid", grid);
    f("tile", tile);
    f("all", all);
    f.may("entry", entry);
    f.may("heading", heading);
    f.may("where", where);
    f.may("written", written);
    f.may("single", single);
    f.may("inOrder", inOrder);
    f.may("isCaption", isCaption);
    f.may("byGrade", byGrade);
    f.may("hasAll", hasAll);
    f.may("hasFigures", hasFigures);
    f.may("least", least);
    f.may("among", among);
    f.may("unlocks", unlocks);
    f.records("choice", choices);
    f("onChoice", &SettingRow::onChoice);
    f("onAll", &SettingRow::onAll);
}

void SettingRow::open(const Way& way, const GameDetails& details) {
    // The row is itself the setting that its template describes, so it passes itself on.
    setting.emplace(*this, way, details);
    object->setActive(setting->isAsked());
    headingText->setActive(!heading.empty());
    headingText->get<Text>()->setId(heading);
    all->setActive(hasAll);
    // This tile is just the pattern; the copies are switched on once they are filled.
    tile->setActive(false);
    for (const SettingChoice& choice : setting->choices()) {
        // The value is the name of the copy as well as the text of its click: refresh() and
        // layOut() find the tile by it, and onChoice() receives it.
        Object* each = tile->copy(choice.value);
        each->get<Button>()->click.text = choice.value;
        std::string label = setting->labelOf(choice);
        // The longest label or example of the row decides later how wide its tiles have to be.
        longest = std::max(longest, signsWide(label));
        each->find("Label")->get<Text>()->set(label);
        // Sums run from left to right in every language; words and ranges as the language does.
        bool isText = choice.label.starts_with("txt") || choice.label.starts_with("[");
        each->find("Label")->setFixedDirection(!isText || choice.label == "[percent]");
        illustrate(*each, choice, way);
        each->setActive(true);
        each->setParent(grid);
    }
    all->toFront();
    refresh();
}

// What a word means is seen below it: numbers of that size, or the figure that is asked about.
void SettingRow::illustrate(Object& each, const SettingChoice& choice, const Way& way) {
    Object* label = each.find("Label");
    if (!choice.example.empty()) {
        const bool isLong = signsWide(label->get<Text>()->text()) > lineSigns;
        // One tall tile makes all of the row taller, as they share one grid: a long label raises
        // 104 to 128.
        tileHeight = std::max(tileHeight, withExample + (isLong ? secondLine : 0));
        label->setEdges({14, exampleHeight + 4, 14, 4});
        // "24×10|24×3" are two steps shown in turn; the tile must have room for the longer one,
        // not for both.
        auto steps = split(setting->exampleOf(choice), "|");
        for (const std::string& step : steps) longest = std::max(longest, signCount(step));
        each.find("Example")->get<Text>()->set(steps[0]);
        each.find("Example")->get<InTurn>()->show(steps);
        each.find("Example")->setActive(true);
    }
    if (!hasFigures) return;
    // The figure sets the height whatever the labels asked for.
    tileHeight = withFigure;
    longest = std::max(longest, figureSigns);
    Object* figure = each.find("Figure");
    figure->setActive(true);
    // Of 170, the words get 52 and the picture the remaining 118. Edges are left, bottom, right
    // and top, so a label that keeps 118 from the top lies below the picture, and one that keeps
    // 118 from the bottom lies above it.
    const float rest = withFigure - wordsHeight;
    const bool isPictureFirst = showSample(*figure->get<GeometryPicture>(), way, readInt(choice.value));
    label->setEdges(isPictureFirst ? Object::Edges{10, 16, 10, rest} : Object::Edges{10, rest, 10, 8});
    figure->setEdges(isPictureFirst ? Object::Edges{16, wordsHeight, 16, 16} : Object::Edges{16, 16, 16, wordsHeight});
}

// A round mark goes from one to the other, ticks are set beside each other.
void SettingRow::follow(Object* each, bool isChosen, bool isUsable) const {
    each->get<Image>()->setColour(isChosen ? colours::chosen : otherTile);
    const std::string mark = std::string(isChosen ? "chosen" : "choose") + (setting->isSingle() ? "-one" : "-some");
    each->find("Mark")->get<Image>()->setSprite(Sprite::named(mark));
    each->get<Button>()->setUsable(isUsable);
}

void SettingRow::refresh() {
    lock->setActive(setting->isLocked());
    follow(all, setting->hasAll(), !setting->isLocked());
    // All tiles are set anew, not just the pressed one, because a choice may bring others along or
    // fix them.
    for (const SettingChoice& choice : setting->choices())
        follow(grid->find(choice.value), setting->shows(choice), !setting->isFixed(choice));
}

// As many in a line as their labels allow, two at least, and about as many in each line.
float SettingRow::layOut(float width, float less) {
    const float height = tileHeight - less;
    int count = static_cast<int>(setting->choices().size()) + (hasAll ? 1 : 0);
    // Five choices with 8 signs on a width of 600 want 138.4 each, so 4 would fit in a line. They
    // need 2 lines, and 5 over 2 lines makes 3 columns, 192 wide: 3 and 2 tiles instead of 4 and
    // 1.
    float wanted = static_cast<float>(longest) * signWidth + tilePadding;
    int most = std::clamp(static_cast<int>((width + gap) / (wanted + gap)), std::min(2, count), count);
    int lines = (count + most - 1) / most, columns = (count + lines - 1) / lines;
    float each = std::min((width + gap) / static_cast<float>(columns) - gap, widestTile);
    grid->get<Grid>()->setColumns(columns);
    grid->get<Grid>()->setCell({each, height});
    float above = heading.empty() ? 0 : headingHeight;
    grid->setEdges({0, 0, 0, above});
    for (float aside : {14.f, 26.f}) {  // the mark stands above a single line, but beside two, and on a low tile
        for (const SettingChoice& choice : setting->choices()) {
            Object* label = grid->find(choice.value)->find("Label");
            const Object::Edges edges = label->edges();
            if (!hasFigures) label->setEdges({aside, edges.bottom, aside, edges.top});
        }
        // The narrow margin stays only if one line is enough at full height; otherwise the wider
        // one is set and the labels are measured again.
        if (evenLabels() == 1 && less == 0) break;
    }
    // There is no gap below the last line: two lines of 104 take 2 × 116 − 12 = 220.
    return above + static_cast<float>(lines) * (height + gap) - gap;
}

// All as large as the longest can be. Says how many lines that takes.
int SettingRow::evenLabels() {
    const float largest = longest > 1 ? 32 : 46;  // + or 3 stands alone
    std::vector<Ref<Text>> labels;
    for (const SettingChoice& choice : setting->choices())
        labels.push_back(grid->find(choice.value)->find("Label")->get<Text>());
    // Set back to the largest first, since on a second layout the labels still have the size that
    // was found before and could only shrink.
    for (auto& label : labels) label->setSize(largest);
    float size = largest;
    // The layout may settle on a smaller size than the one set; the smallest of them then goes for
    // all.
    for (auto& label : labels) size = std::min(size, label->layout()->fontSize());
    int lines = 1;
    for (auto& label : labels) label->setSize(size), lines = std::max(lines, label->layout()->lineCount());
    return lines;
}

float SettingRow::widest() const {
    // The width at which all tiles stand in one line at their full size: three take 3 × 274 − 12 =
    // 810.
    return static_cast<float>(setting->choices().size() + (hasAll ? 1 : 0)) * (widestTile + gap) - gap;
}

void SettingRow::onChoice(Object* pressedTile, std::string value) {
    if (!tick(pressedTile)) return;
    setting->press(value);
    // The whole card is refreshed, as this choice may have unlocked or locked another row.
    object->getAbove<SettingPopup>()->refresh();
}

void SettingRow::onAll(Object* pressedTile) {
    if (!tick(pressedTile)) return;
    setting->pressAll();
    object->getAbove<SettingPopup>()->refresh();
}

// --- the card ---

void SettingPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("sheet", sheet);
    f("list", list);
    f("header", header);
    f("dontShow", dontShow);
    f("onDontShow", &SettingPopup::onDontShow);
    f("onPlay", &SettingPopup::onPlay);
}

void SettingPopup::woken() { world().onResize.subscribe(this, &SettingPopup::resized); }

void SettingPopup::open(const Way& forWay, const GameDetails& forDetails) {
    way = &forWay;
    details = forDetails;
    header->setId(captionOf(*way));
    header->object->parent()->get<Image>()->setColour(topicNamed(way->topic).face);
    for (SettingRow* each : list->allBelow<SettingRow>(true)) each->open(*way, details);
    dontShow->setActive(mayStayAway(*way));
    dontShow->get<Toggle>()->set(staysAway(*way), false);
    // Comes last, because it needs the tiles of the rows and must know whether the box below them
    // is there.
    layOut();
}

void SettingPopup::refresh() {
    for (SettingRow* each : list->allBelow<SettingRow>()) each->refresh();
}

// One below the other; on wide screens in two columns, the next always where there is more room.
void SettingPopup::layOut() {
    // Before open() the rows have no settings that could be laid out.
    if (!way) return;
    auto rows = list->allBelow<SettingRow>();
    bool isWide = Wide::isNow(), isPaired = isWide && rows.size() > 1;
    float room = list->size().x, width = isPaired ? (room - columnGap) / 2 : room;
    // A row that is alone on a wide screen doesn't stretch beyond its tiles; the rest of the room
    // is shared evenly between both sides.
    if (isWide && rows.size() == 1) width = std::min(room, rows[0]->widest());
    const float start = isPaired ? 0 : (room - width) / 2;
    float below = belowRows + (dontShow->isActive() && !isWide ? boxHeight : 0);
    const float highest = isWide ? sheet->parent()->size().y - aroundSheet : 1010;
    float top = 0;
    // The second round runs only if the rows are too high with full tiles, and its result stays
    // even if they still are.
    for (float less : {0.f, lowerTiles}) {  // lower ones if that shows all of them
        float left = lineGap, right = lineGap;
        for (SettingRow* row : rows) {
            // Columns that end less than a heading's height apart both continue from the deeper
            // one.
            if (std::abs(left - right) < headingHeight) left = right = std::max(left, right);  // their headings in line
            // At equal depth the left column comes first; without two columns everything goes
            // there.
            bool isRight = isPaired && right < left;
            float& next = isRight ? right : left;
            float height = row->layOut(width, less);
            row->object->setPlacing(
                placingOn("topLeft", {isRight ? width + columnGap : start, -next}, {width, height}));
            next += height + lineGap;
        }
        top = std::max(left, right) - lineGap;
        if (top + aboveRows + below + lineGap <= highest) break;
    }
    // Room that is left goes below the rows, up to 16: with 1010 at most, rows of 700 and 68 and
    // 148 around them leave 94, so `below` becomes 164 and the sheet 932.
    below += std::clamp(highest - top - aboveRows - below, 0.f, lineGap);
    // The list keeps its full height while the sheet stops at `highest`, so the window between
    // them can be shorter than the list.
    list->setSize({room, top});
    auto window = list->parent();
    window->setEdges({window->edges().left, below, window->edges().right, aboveRows});
    sheet->setSize({sheet->size().x, std::min(highest, top + aboveRows + below)});
}

void SettingPopup::onDontShow(bool on) { setStaysAway(*way, on); }

Sequence SettingPopup::onPlay(Object* pressedButton) {
    if (!press(pressedButton)) co_return;
    co_await pressed();
    // The details belong to this popup, so the game is started with them before it closes.
    startGame(*way, details);
    Screens::close(object);
}
