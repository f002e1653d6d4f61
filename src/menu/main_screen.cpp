/*
 * Builds the hub's tiles for one topic or for one grade, sizes them to the window and leads taps
 * on to a game, its settings or its help. build() makes all tiles anew through offerGames() and
 * scrolls to the game played last, while a resize normally only runs enlarge() and leadKeys() over
 * the tiles that are there. `offered` links each tile with its game and is what nearly all later
 * steps go through. The order matters: tiles first, then sizes, then the keys' ways, which depend
 * on where the rows lie.
 */
#include "menu/main_screen.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "locale/locale.h"
#include "menu/setup/way_in.h"
#include "platform/control/scroll.h"
#include "platform/data/characters.h"
#include "platform/data/preferences.h"
#include "platform/layout/groups.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/keyboard.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/settings.h"
#include "store/ways.h"

namespace {
Registered<MainScreen> hub;

// What is chosen stands below the picture, not on it.
void showChoice(Object& tile, const std::string& caption) {
    // The strip keeps its lower edge while its height varies: one line gives 26 - 86 = -60 for its
    // position, two lines give -43.
    constexpr float bottom = 86, width = 104;
    const bool hasTwoLines = caption.find('\n') != caption.npos;
    const float height = hasTwoLines ? 43 : 26;
    Object* choice = tile.find("Choice");
    choice->setActive(!caption.empty());
    if (caption.empty()) return;
    choice->find("Text")->get<Text>()->set(caption);
    choice->setSizeDelta({width, height});
    choice->setAnchoredPosition({0, height - bottom});
    tile.find("Disc/Sum")->setEdges({4, height, 4, 1});
    // The picture makes room for the strip: it moves by half the strip's height and shrinks, more
    // so for two lines.
    tile.find("Disc/Picture")->setAnchoredPosition({0, height / 2});
    tile.find("Disc/Picture")->setScale(hasTwoLines ? 0.47f : 0.7f);
}

int grade() { return Children::get(gradeShown); }

std::string tileOf(const Way& way) { return "Btn_" + std::to_string(way.slot); }

// The game played last, as the open tab sees it. On the grade tab it counts only if it was played
// in the grade that is shown, else the result is null, which firstControl() and showTile() pass
// over.
const Way* lastPlayed() {
    const Way& last = Games::way();
    if (!onGradeTab()) return wayNamed(last.topic, last.name);
    if (Children::get(gradePlayed) != grade()) return nullptr;
    return wayNamed(Children::get(topicPlayedInGrade), Children::get(buttonPlayedInGrade));
}

constexpr float tileWidth = 132, gap = 12;

// Rounded to whole units, so that tiny differences in position don't split a row.
long rowOf(const Object& tile) { return std::lround(tile.worldPosition().y); }  // the same for all in a row

// From a pencil's colour towards that of the one after the next: no wall of one colour.
Colour shade(const Topic& topic, size_t tile, size_t count) {
    // The place in the list is worked out from the address, so `topic` must be an element of
    // topics() and not a copy. The end wraps round: of 7 topics, the one at index 5 goes towards
    // index 0.
    const Colour &one = topic.face, &other = topics()[(&topic - topics().data() + 2) % topics().size()].face;
    // Counts at least 8, so that few tiles differ only a little: three tiles get 0, 1/8 and 2/8.
    // The other colour is never quite reached.
    float part = static_cast<float>(tile) / static_cast<float>(std::max<size_t>(8, count));
    auto mix = [&](int a, int b) { return static_cast<std::uint8_t>(std::lerp(float(a), float(b), part)); };
    return {mix(one.r, other.r), mix(one.g, other.g), mix(one.b, other.b)};
}
}  // namespace

std::string gradeName(int grade) {
    if (grade == 0) return Languages::text("txt_Kindergarten");
    return replaced(Languages::textWith("txt_Grade", std::to_string(grade)), " ", "\u00A0");  // in one line
}

void MainScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("list", list);
    f("tile", tile);
    f("group", group);
    f("line", line);
    f("scroll", scroll);
    f("childName", childName);
    f("childFace", childFace);
    f("choice", choice);
    f("sign", sign);
    f("nib", nib);
    f("friend", friendOfFew);
    f("topicTab", topicTab);
    f("gradeTab", gradeTab);
    f("onTab", &MainScreen::onTab);
    f("onTile", &MainScreen::onTile);
    f("onPencil", &MainScreen::onPencil);
    f("onHelp", &MainScreen::onHelp);
    f("onChild", &MainScreen::onChild);
}

void MainScreen::woken() {
    // These three are patterns for copies: hidden here, and spared when offerGames() empties the
    // list.
    tile->setActive(false);
    group->setActive(false);
    line->setActive(false);
    Children::onChange.subscribe(this, &MainScreen::build);
    Languages::onChange.subscribe(this, &MainScreen::localeChanged);
    Screens::onTopChange.subscribe(this, &MainScreen::topChanged);
    world().onResize.subscribe(this, &MainScreen::resized);
}

void MainScreen::shown() {
    // A tile opened before doesn't count at a new showing, but offerGames() may set this again
    // from the tile that holds the focus.
    opened = nullptr;
    build();
}

Ref<Control> MainScreen::firstControl() const {
    if (offered.empty()) return ScreenRoot::firstControl();
    // First the tile opened last, then the game played last, then the first tile. One that is null
    // or not offered on this tab isn't found, and the next has its turn.
    for (const Way* way : {opened, lastPlayed()})
        if (auto tile = std::ranges::find(offered, way, &Offered::way); tile != offered.end())
            return tile->object->get<Control>();
    return offered.front().object->get<Control>();
}

// A popup over it has closed: other choices may hold now.
void MainScreen::topChanged(std::string top) {
    // A hint still waiting mustn't appear over the screen that is on top now.
    cancel(&MainScreen::pointAtPencil);
    if (top != object->name) return;
    // Only the faces are renewed. The tiles themselves stay, and with them the focus and the
    // scroll position.
    for (const Offered& each : offered) showFace(each);
    // 1 means that the hint is due. pointAtPencil() sets 2 once it has been shown.
    if (Children::get(pencilHelp) == 1) after(0.8f, &MainScreen::pointAtPencil);
}

// Whoever has told a popup to stay away learns where it is now.
void MainScreen::pointAtPencil() {
    // On the second start FirstRun may open a popup of its own, so this one waits for another
    // time.
    if (onGradeTab() || Preferences::get(launches) == 2) return;
    if (Gate::hasPress()) return after(0.1f, &MainScreen::pointAtPencil);
    for (const Offered& each : offered) {
        auto pencil = each.object->find("Edit");
        // Only the tile tapped last is meant, and only with its pencil in view. If none fits, the
        // value stays 1 and the next return to the hub tries again.
        if (tileOf(*each.way) != Preferences::get(tileTapped) || !pencil->isShown()) continue;
        Children::set(pencilHelp, 2, false);
        Children::set(difficultyHelpSeen, true);  // it would say the same
        openHelp("PencilHelp", pencil);
        return;
    }
}

void MainScreen::showFace(const Offered& each) const {
    ButtonFace face = faceOf(*each.way, each.details);
    each.object->find("Caption")->get<Text>()->setId(face.title);
    showChoice(*each.object, face.caption);
    each.object->find("Edit")->setActive(face.edit);
    // The help button appears only if there is a screen behind it, so onHelp() can open it without
    // asking.
    each.object->find("Help")->setActive(!face.help.empty() && Screens::exists(face.help));
    each.object->find("New")->setActive(face.isNew);
}

// Makes one heading with its grid of tiles and enters them in `offered` and `parts`. A topic
// without games leaves no trace.
void MainScreen::addGroup(const std::string& topicName, const std::vector<std::pair<const Way*, GameDetails>>& games,
                          bool withHeading) {
    if (games.empty()) return;
    const Topic& topic = topicNamed(topicName);
    Object* part = group->copy("Content_" + topicName);
    part->find("Heading")->get<Text>()->setId(topic.text);
    part->find("Heading")->setActive(withHeading);
    auto grid = part->find("Grid");
    grid->get<Grid>()->setSteady(withHeading);  // under a heading at its left, else in the middle
    for (const auto& [way, details] : games) {
        Object* each = tile->copy(tileOf(*way));
        // The tile isn't in the grid yet, so the number of children is its own index: 0, 1, 2 and
        // so on.
        each->get<Image>()->setColour(shade(topic, grid->children().size(), games.size()));
        showPicture(each->find("Disc"), pictureOf(*way, details), topic.deep);
        each->setActive(true);
        each->setParent(grid);
        showFace(offered.emplace_back(Offered{each, way, details}));
    }
    part->setActive(true);
    part->setParent(list);
    parts.push_back(part);
}

// Topics with few games stand side by side, as many as a row has room for.
void MainScreen::shareRows(size_t inRow) {
    // The old lines are destroyed only at the end: until then they may still hold parts that move
    // to new lines here.
    const auto before = std::exchange(shared, {});
    size_t room = 0;
    for (const Ref<Object>& part : parts) {
        const size_t games = part->find("Grid")->children().size();
        // With 6 in a row, topics of 2, 3, 2 and 5 games go like this: 2 opens a line and leaves
        // room for 4, 3 joins it and leaves 1, the next 2 no longer fits and opens another line,
        // and 5 is more than half a row and stands alone.
        const bool isSmall = games <= inRow / 2;
        if (isSmall && games > room) {
            shared.emplace_back(line->copy("Shared"));
            shared.back()->setActive(true);
            shared.back()->setParent(list);
            room = inRow;
        }
        // A large topic sets the room to 0, so that a small one after it can't slip into a line
        // above it.
        room = isSmall ? room - games : 0;
        // As wide as its tiles with the gaps between them: three games take 3 * 144 - 12 = 420.
        part->setSizeDelta({static_cast<float>(games) * (tileWidth + gap) - gap, 0});
        part->setParent(isSmall ? shared.back() : list);
        part->toFront();
    }
    for (const auto& old : before) destroy(old);
}

void MainScreen::addTopic() {
    const Topic& topic = topicNamed(Children::get(topicShown));
    choice->setId(topic.text);
    showPicture(sign, topic.picture, topic.deep);
    std::vector<std::pair<const Way*, GameDetails>> games;
    for (const Way& way : allWays())
        if (way.topic == topic.name && isOffered(way)) games.push_back({&way, {}});
    addGroup(topic.name, games, false);
}

// All topics that have games for it, each under its heading.
void MainScreen::addGrade() {
    choice->set(gradeName(grade()));
    showPicture(sign, grade() == 0 ? "face" : std::to_string(grade()), topics()[0].deep);
    std::vector<std::pair<const Way*, GameDetails>> games;
    // Collects games until the topic changes, so the ways of one topic must stand together in
    // allWays(), or the topic would get several headings.
    for (size_t i = 0; i < allWays().size(); ++i) {
        const Way& way = allWays()[i];
        const GradeOffer* offer = way.offerIn(grade());
        if (offer && isOffered(way))
            games.push_back({&way, {.grade = grade(), .isCarryFree = offer->isCarryFree, .offered = offer->choices}});
        // The end is tested first, so that the way after the last is never read.
        bool endsTopic = i + 1 == allWays().size() || allWays()[i + 1].topic != way.topic;
        // The exchange hands the games over and leaves an empty list for the next topic.
        if (endsTopic) addGroup(way.topic, std::exchange(games, {}), true);
    }
}

void MainScreen::build() {
    offerGames();
    // Starts at the top, in case lastPlayed() has no tile here to scroll to.
    scroll->setPosition({0, 0});
    showTile(lastPlayed());
}

void MainScreen::offerGames() {
    Vec window = scroll->object->size();
    const Ref<Control> chosen = world().focus.chosen();
    // Must come before the old tiles go: the game with the focus is remembered, so that
    // firstControl() can find its new tile.
    for (const Offered& each : offered)
        if (chosen && each.object && chosen->object->isWithin(each.object)) opened = each.way;
    // Goes through a copy, since destroying may change the list's own children.
    for (Object* child : std::vector<Object*>(list->children()))
        if (child != tile && child != group && child != line) destroy(child);
    offered.clear();
    parts.clear();
    childName->set(Children::active());
    childFace->setSprite(Sprite::named(Children::pictureOf(Children::active())));
    // Kept so that arrange() can notice a change between keys and touch.
    isByKeys = isPlayedByKeys();
    bool byGrade = onGradeTab();
    constexpr Colour front{0xFF, 0xFF, 0xFF}, behind{0xCF, 0xE6, 0xF7};
    topicTab->getBelow<Image>()->setColour(byGrade ? behind : front);
    gradeTab->getBelow<Image>()->setColour(byGrade ? front : behind);
    byGrade ? addGrade() : addTopic();
    auto last = lastPlayed();
    for (const Offered& each : offered) each.object->find("Last")->setActive(byGrade && each.way == last);
    // Only now, since the heights it measures depend on the tiles.
    enlarge(window);
    leadKeys();
}

// Few games have large tiles: as large as they can be without scrolling. Many fill the rows. A single row on a wide
// screen stands in the middle.
void MainScreen::enlarge(Vec window) {
    constexpr float margin = 4, largest = 2.1f, above = 14;
    // Takes back the padding of an earlier run, which would otherwise count in the heights
    // measured below.
    list->get<Column>()->setPadding({.top = above});
    constexpr int fewest = 2;  // in a row
    auto scaleFor = [&](int inRow) {
        // The scale at which so many tiles fill the width: 712 units give 712 / (5 * 144 - 12 + 4)
        // = 1 for five, and about 1.25 for four.
        return window.x / (static_cast<float>(inRow) * (tileWidth + gap) - gap + margin);
    };
    auto fits = [&](float scale) {
        // Height is measured at the width that the list has before scaling, then scaled. Fewer
        // columns mean larger tiles but more rows, so both limits are needed.
        return scale <= largest && list->preferredHeight(window.x / scale) * scale <= window.y;
    };
    constexpr float tolerance = 0.25f;  // a column that lacks a few units makes all tiles a little smaller
    // 690 units have room for 4.85 columns. With the tolerance that makes 5, at a scale of 0.97
    // instead of 4 larger ones.
    int inRow = std::max(fewest, static_cast<int>((window.x - margin + gap) / (tileWidth + gap) + tolerance));
    if (onGradeTab()) shareRows(static_cast<size_t>(inRow));
    while (!onGradeTab() && inRow > fewest && fits(scaleFor(inRow - 1))) --inRow;
    float scale = std::min(scaleFor(inRow), largest);
    const int count = static_cast<int>(offered.size()), rows = std::max(1, (count + inRow - 1) / inRow);
    // Spreads the tiles over the same number of rows: 7 games with 5 in a row need 2 rows, so 4
    // columns will do.
    const int even = std::max(fewest, (count + rows - 1) / rows);
    if (!onGradeTab() && even < inRow) {  // two and two are larger than three and one
        // The largest scale at which that many columns still fit the height. The maximum below
        // keeps the tiles from getting smaller by this.
        const float high = window.y / list->preferredHeight(window.x / scaleFor(even));
        scale = std::max(scale, std::min({scaleFor(even), largest, high}));
    }
    list->setScale(scale);
    // Makes up for the scale, so that the scaled list is as wide as the window: at 1.25, 1000
    // units need a list of 800, hence -200.
    list->setSizeDelta({window.x / scale - window.x, list->sizeDelta().y});
    const float rest = window.y - list->preferredHeight(window.x / scale) * scale;
    // Half of the free height goes above the tiles. It is divided by the scale because padding is
    // scaled too: 300 free at 1.5 adds 100.
    if (Wide::isNow() && rest > window.y / 3) list->get<Column>()->setPadding({.top = above + rest / 2 / scale});
    seatNib({window.x, rest});
    evenCaptions();
}

// Where few games leave room, Nib sits among them, and large.
void MainScreen::seatNib(Vec room) {
    const bool hasRoom = room.y > 150 || Wide::isNow();
    friendOfFew->setActive(hasRoom);
    nib->setActive(!hasRoom);
    if (Wide::isNow()) return;  // he has a corner of his own there
    // Bounded by the free height, a fixed largest size and the width: 300 free on a width of 700
    // gives 310.
    const float size = std::min({room.y + 10, 420.f, room.x * 0.6f});
    friendOfFew->setSizeDelta({size, size});
    constexpr float tabs = 410, leastNib = 90, largestNib = 150;  // tabs: with the letter, which he may touch
    // What the tabs leave over: 540 units give 130, but 480 give only 70, which is too little, and
    // he is hidden.
    float beside = std::min(largestNib, nib->parent()->size().x - tabs);
    nib->setSizeDelta({beside, beside});
    if (beside < leastNib) nib->setActive(false);
}

// Those of a row have letters of one size: as large as the longest allows.
void MainScreen::evenCaptions() {
    constexpr float largest = 22;
    std::map<long, float> sizes;
    auto caption = [](const Offered& each) { return each.object->find("Caption")->get<Text>(); };
    // Back to the largest first, or captions made smaller by an earlier run could never grow
    // again.
    for (const Offered& each : offered) caption(each)->setSize(largest);
    for (const Offered& each : offered)
        sizes[rowOf(*each.object)] = std::min(caption(each)->layout()->fontSize(),
                                              sizes.try_emplace(rowOf(*each.object), largest).first->second);
    for (const Offered& each : offered) caption(each)->setSize(sizes[rowOf(*each.object)]);
}

void MainScreen::resized(Vec) { after(0, &MainScreen::arrange); }  // when all that it holds has turned

void MainScreen::arrange() {
    // What is offered may depend on the keys, so new tiles are needed. build() isn't used, as it
    // would scroll as well.
    if (isPlayedByKeys() != isByKeys) return offerGames();  // others than before
    enlarge(scroll->object->size());
    leadKeys();
}

// Up from a tile comes its pencil, and from the first row what chooses the topic or grade, though it stands aside.
void MainScreen::leadKeys() {
    // Needs the final positions, since rows are told apart by height, so it follows enlarge().
    if (offered.empty()) return;
    auto chooser = choice->object->getAbove<Control>();
    for (const Offered& each : offered) {
        auto tile = each.object->get<Control>(), pencil = each.object->find("Edit")->get<Control>();
        const Ref<Control> above = rowOf(*each.object) == rowOf(*offered.front().object) ? chooser : nullptr;
        // A hidden pencil is passed over: up then leads from the first row straight to the
        // chooser.
        tile->neighbours.up = pencil->isShown() ? pencil : above;
        pencil->neighbours = {.left = tile, .up = above, .down = tile};
    }
    chooser->neighbours.down = offered.front().object->get<Control>();
}

void MainScreen::showTile(const Way* way) {
    // A null or a game that has no tile here leaves the scroll position alone.
    for (const Offered& each : offered)
        if (each.way == way) scroll->show(*each.object);
}

void MainScreen::showTopics() {
    // 1 is the tab of topics.
    Children::set(tabShown, 1);
    build();
}

void MainScreen::showGame(const Way& way) {
    Children::set(tabShown, 1);
    Children::set(topicShown, way.topic);
    build();
    // Comes after build(), which has just scrolled to the game played last.
    showTile(&way);
}

void MainScreen::onTab(Object*, int tab) {
    if (!Gate::isOpen()) return;
    Audio::press();
    Children::set(tabShown, tab);
    build();
    // Whoever uses the tabs needs no hint about them, so it counts as seen.
    Preferences::set(gradeTabHelpSeen, true);
    if (onGradeTab()) firstHelp("GradeHelp");
}

// What was tapped is looked up at once: while the button bounces, the hub may be built anew.
Sequence MainScreen::open(Object* tapped, void (*next)(const Way&, const GameDetails&)) {
    if (!press(tapped)) co_return;
    // Copied, since a rebuild during the wait clears `offered`. `tapped` must lie within one of
    // its tiles, for the result is used unchecked.
    const Offered chosen =
        *std::ranges::find_if(offered, [&](const Offered& each) { return tapped->isWithin(each.object); });
    opened = chosen.way;
    // Tells pointAtPencil() later which tile's pencil to point at.
    Preferences::set(tileTapped, tileOf(*opened));
    co_await pressed();
    next(*chosen.way, chosen.details);
}

// Tile, pencil and help share open() and differ only in what follows once the button has bounced.
Sequence MainScreen::onTile(Object* tapped) { return open(tapped, pressButton); }
Sequence MainScreen::onPencil(Object* tapped) { return open(tapped, openSettings); }
Sequence MainScreen::onHelp(Object* tapped) {
    return open(tapped, [](const Way& way, const GameDetails& details) { Screens::open(faceOf(way, details).help); });
}

// Where there is nobody else to choose, one can be added.
Sequence MainScreen::onChild(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::open(Children::count() > 1 ? "ChooseChild" : "Children");
}
