/*
 * Runs the game in which lines are drawn over numbers. A finger goes through onDown, onDrag and
 * onUp, keys through onKey and onFocus; both ways start a stroke in beginAt, stretch it in drawTo
 * and end it in judge. There the grid decides whether the stroke is kept, and waitForChild then
 * plans the next help. Strokes are stored by their end cells rather than by position, so they can
 * be laid out anew when the screen changes. After the last line of a level, finish shows the
 * result and lays the next level beneath it.
 */
#include "games/maketen/make_ten_game.h"

#include <algorithm>
#include <cmath>

#include "locale/locale.h"
#include "platform/effects/sparks.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game_bar.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<MakeTenGame> registered;
constexpr float step = 100, thick = 96;
constexpr int mostWrongLines = 3, mostDemonstrations = 2;
constexpr Colour drawing{0x9C, 0xD8, 0xFB}, wrong{0xFF, 0x8A, 0x8A}, helping{0xFF, 0xDB, 0x70};
constexpr Colour keptColours[] = {{0xF9, 0xA9, 0xBF}, {0xFF, 0xC9, 0x88}, {0xDB, 0xE6, 0x8C},
                                  {0x98, 0xE3, 0xC0}, {0x8F, 0xD7, 0xF8}, {0xD3, 0xB5, 0xF5}};
}  // namespace

void MakeTenGame::fields(Fields& f) {
    BoardGame::fields(f);
    f("board", board);
    f("lines", lines);
    f("cellTemplate", cellTemplate);
    f("lineTemplate", lineTemplate);
    f("guide", guide);
    f("title", title);
    f("sparks", sparks);
}

void MakeTenGame::woken() { world().onResize.subscribe(this, &MakeTenGame::resized); }

void MakeTenGame::started() {
    beginLevel();
    setFirstTime(false);
    waitForChild();
}

// The level lies there already, under the result of the one before.
void MakeTenGame::newRound(bool fromResult) {
    if (!fromResult) beginLevel();
    Audio::play("opening");
    waitForChild();
}

void MakeTenGame::beginLevel() {
    // The :: reaches the free function, whose name the method hides.
    level = ::beginLevel();
    grid.plant(drawLevel(level));
    isLevelDone = false;
    wrongInLevel = 0;
    lay();
    title->set(Languages::textWith("txt_MakeTarget", std::to_string(grid.level.target)));
    showProgress(0, 0, grid.level.lines);
}

void MakeTenGame::lay() {
    for (const Drawn& old : kept)
        for (const auto& part : {old.object, old.ring}) destroy(part);
    kept.clear();
    for (TenNumber* old : board->allBelow<TenNumber>(true)) destroy(old->object);
    for (int i = 0; i < TenGrid::cells; ++i) {
        // The name holds row and column. cellAt and markMove find the cells by it, so it has to be
        // built the same way there.
        Object* object = cellTemplate->copy("Cell_" + std::to_string(i / TenGrid::columns) + "_" +
                                            std::to_string(i % TenGrid::columns));
        object->get<TenNumber>()->write(i, grid.numbers[i]);
        object->setActive(true);
        object->setParent(board);
        object->setAnchoredPosition(placeOf(i));
        object->setScale(0);
        float delay = 0.03f * static_cast<float>(i / TenGrid::columns + i % TenGrid::columns);
        scaleTo(object, 1, 0.35f).ease(Ease::OutBack).delay(delay);
    }
    lines->setIndex(0);
    movesOn(0.7f);
}

// A wide screen has the board on its side.
Vec MakeTenGame::placeOf(int cell) const {
    float down = static_cast<float>(cell / TenGrid::columns) - (TenGrid::rows - 1) / 2.f;
    float across = static_cast<float>(cell % TenGrid::columns) - (TenGrid::columns - 1) / 2.f;
    // On its side, the rows follow each other from left to right and the columns from top to
    // bottom.
    return (Wide::isNow() ? Vec{down, -across} : Vec{across, -down}) * step;
}

void MakeTenGame::resized(Vec) {
    // woken subscribes before started has laid the cells, so there may be none yet.
    for (int i = 0; i < TenGrid::cells; ++i)
        if (auto cell = cellAt(i)) cell->object->setAnchoredPosition(placeOf(i));
    for (const Drawn& each : kept)
        for (const auto& part : {each.object, each.ring}) put(*part, each.from, each.to);
    if (line.object) put(*line.object, line.from, line.to);
    if (!helpLine) return;
    put(*helpLine, helped.front(), helped.back());
    stopTweens(guide);  // on the way to where that line ended
    guide->setAnchoredPosition(placeOf(helped.back()));
}

Ref<TenNumber> MakeTenGame::cellAt(int cell) const {
    auto object =
        board->find("Cell_" + std::to_string(cell / TenGrid::columns) + "_" + std::to_string(cell % TenGrid::columns));
    return object ? object->get<TenNumber>() : Ref<TenNumber>();
}

int MakeTenGame::nearestEnd(int from, Vec to) const {
    Vec way = to - placeOf(from);
    constexpr float reach = step * (TenGrid::longest - 1);  // a finger that goes on only shows the direction
    // Shortened by the longer of x and y, not by the length, so a slanting line can reach as far
    // in cells as a straight one. With a reach of r, a finger at (2r, 2r) counts as (r, r).
    way = way * std::min(1.f, reach / std::max({1.f, std::abs(way.x), std::abs(way.y)}));
    int best = from;
    float least = way.length();
    // The start wins unless another end is closer. A finger at (90, 40) from the start is about 98
    // off it, but 41 off the neighbour at (100, 0), so the line goes there. The small margin keeps
    // the earlier cell when two are equally far.
    for (int cell = 0; cell < TenGrid::cells; ++cell) {
        if (TenGrid::between(from, cell).empty()) continue;
        // For the start itself this is zero; the lower limit of 1 below keeps the divisions valid.
        Vec along = placeOf(cell) - placeOf(from);
        // How far the finger is off this end, with the way aside counting little: a hand isn't a ruler.
        float length = std::max(1.f, along.length()), ahead = (way.x * along.x + way.y * along.y) / length;
        float aside = std::abs(way.x * along.y - way.y * along.x) / length;
        float off = cell == from ? way.length() : std::hypot(ahead - length, aside);
        if (off < least - 0.01f) {
            least = off;
            best = cell;
        }
    }
    return best;
}

// The length goes from centre to centre plus half a thickness at both ends: 196 for two
// neighbours, and a square of 96 for a single cell.
void MakeTenGame::put(Object& line, int from, int to) const {
    Vec a = placeOf(from), b = placeOf(to), way = b - a;
    line.setAnchoredPosition((a + b) / 2);
    line.setSizeDelta({way.length() + thick, thick});
    line.setRotation(way.degrees());
}

void MakeTenGame::mark(const TenGrid::Line& cells, std::optional<Colour> colour) const {
    for (int cell : cells) colour ? cellAt(cell)->mark(*colour) : cellAt(cell)->unmark();
}

Object* MakeTenGame::addLine(Object* parent, int from, int to, Colour colour) const {
    Object* object = lineTemplate->copy("Line");
    object->get<Image>()->setColour(colour);
    put(*object, from, to);
    object->setActive(true);
    object->setParent(parent);
    return object;
}

Object* MakeTenGame::addRing(int from, int to, Colour colour) const {
    constexpr float radius = 42, width = 6;
    constexpr Colour darker{0xA8, 0xA8, 0xA8};
    Object* ring = Object::make("Ring", board);
    put(*ring, from, to);
    const float end = (placeOf(to) - placeOf(from)).length() / 2;
    // Points are in the ring's own space, which put has already turned, so the line lies level
    // here. Two half circles around the ends make the outline, and the straight sides come from
    // joining them.
    std::vector<Vec> line = arcPoints({end, 0}, radius, -90, 90);
    for (Vec point : arcPoints({-end, 0}, radius, 90, 270)) line.push_back(point);
    auto drawing = ring->add<Drawing>();
    drawing->setColour(colour * darker);
    drawing->setShape(Shape().line(line, width, true));
    drawing->takesTaps = false;
    return ring;
}

void MakeTenGame::onDown(int cell, int by) {
    // The first finger owns the stroke until it is lifted, and others are ignored. After the last
    // line nothing may begin, as finish is still to come.
    if (finger >= 0 || !takesTaps() || isLevelDone) return;
    finger = by;
    beginAt(cell);
}

void MakeTenGame::beginAt(int cell) {
    if (line.object) {  // chosen by keys, and not gone on with
        mark(TenGrid::between(line.from, line.to), {});
        destroy(line.object);
    }
    // Has to come before the new mark: it unmarks the helped cells, and the stroke may begin on
    // one of them.
    noHelp();
    line = {addLine(lines, cell, cell, drawing), cell, cell};
    cellAt(cell)->mark(drawing);
    Audio::choose();
}

void MakeTenGame::onDrag(int by, Vec at) {
    if (by == finger && line.object) drawTo(nearestEnd(line.from, board->fromWorld(at)));
}

void MakeTenGame::drawTo(int cell) {
    if (cell == line.to) return;
    // Both lines share at least the start, so the old one is unmarked first; the other way round
    // the start would lose its colour.
    mark(TenGrid::between(line.from, line.to), {});
    line.to = cell;
    mark(TenGrid::between(line.from, line.to), drawing);
    Object* drawn = line.object;
    Placing before = drawn->placing();
    put(*drawn, line.from, line.to);
    // A line that turns jumps to its new place, since only position and size are animated.
    if (drawn->rotation() == before.rotation) {  // it grows or shrinks
        Placing after = drawn->placing();
        moveTo(drawn, after.anchoredPosition, 0.1f).from({before.anchoredPosition.x, before.anchoredPosition.y});
        resizeTo(drawn, after.sizeDelta, 0.1f).from({before.sizeDelta.x, before.sizeDelta.y});
    }
    Audio::choose();
}

void MakeTenGame::onUp(int by) {
    if (by != finger) return;
    finger = -1;
    if (line.object) judge();
}

void MakeTenGame::judge() {
    auto cells = TenGrid::between(line.from, line.to);
    mark(cells, {});
    // From here the stroke belongs to kept or fading, or is destroyed. With line emptied, the next
    // beginAt can't take it for an unfinished one.
    Drawn drawn = std::exchange(line, Drawn{{}, -1, -1});
    stopTweens(drawn.object);  // a quick stroke was still growing
    put(*drawn.object, drawn.from, drawn.to);
    movesOn(0.5f);
    if (grid.connect(cells)) {
        wrongLines = 0;
        Colour colour = keptColours[(kept.size() + 1) % std::size(keptColours)];
        drawn.ring = addRing(drawn.from, drawn.to, colour);
        kept.push_back(drawn);
        drawn.object->get<Image>()->setColour(colour);
        Audio::play("right");
        for (int cell : cells) {
            cellAt(cell)->keep(colour);
            punchScale(cellAt(cell)->object, {0.2f, 0.2f}, 0.4f, 5, 0.5f);
            sparks->burst(sparks->object->fromWorld(cellAt(cell)->object->worldPosition()));
        }
        int found = static_cast<int>(grid.found.size());
        showProgress(found, found, grid.level.lines);
        isLevelDone = found >= grid.level.lines;
        // Returns without waitForChild, so no new help is planned while the result is on its way.
        if (isLevelDone) return after(0.9f, &MakeTenGame::finish);
    } else if (const auto old = std::ranges::find_if(
                   kept, [&](const Drawn& each) { return TenGrid::between(each.from, each.to) == cells; });
               old != kept.end()) {  // that costs nothing
        destroy(drawn.object);
        punchScale(old->ring, {0.2f, 0.2f}, 0.4f, 5, 0.5f);
        ++wrongLines;
    } else {
        drawn.object->get<Image>()->setColour(wrong);
        shakePosition(drawn.object, {8, 8}, 0.35f);
        fadeTo(drawn.object->get<Image>(), 0, 0.25f).delay(0.2f);
        // sweep removes the front one, which is right only because the wait is the same for each,
        // so they fall due in the order they were added. The fading ends after 0.2 + 0.25 = 0.45
        // seconds, just before the sweep.
        fading.push_back(drawn.object);
        after(0.5f, &MakeTenGame::sweep);
        // A stroke on a single cell is no wrong answer in the result, but it still brings the help
        // closer.
        if (cells.size() > 1) {
            for (int cell : cells) cellAt(cell)->refuse(wrong);
            Audio::play("wrong");
            ++wrongInLevel;
        }
        ++wrongLines;
    }
    waitForChild();
}

void MakeTenGame::sweep() {
    destroy(fading.front());
    fading.erase(fading.begin());
}

void MakeTenGame::finish() {
    if (!isOnTopOrLater(&MakeTenGame::finish)) return;
    noHelp();
    // The result takes its numbers and title from the level just played, so it is filled before
    // beginLevel resets the count and writes the new target.
    lastLevel.right = lastLevel.total = grid.level.lines;
    lastLevel.wrong = wrongInLevel;
    lastLevel.guesses = wrongInLevel / 2;  // a finger slips easily
    lastLevel.name = title->text();
    showResult();
    beginLevel();
}

// By keys: from here ...
void MakeTenGame::onKey(int cell) {
    if (finger >= 0 || isLevelDone) return;
    // judge takes line.to, which onFocus moves along with the focus, and not this cell. A key on
    // the start, or on a cell that makes no line with it, begins anew.
    if (line.object && !TenGrid::between(line.from, cell).empty() && cell != line.from) return judge();
    beginAt(cell);
}

// ... to there.
void MakeTenGame::onFocus(int cell) {
    if (finger < 0 && line.object && !TenGrid::between(line.from, cell).empty()) drawTo(cell);
}

// The first level is explained until the child has begun often enough without waiting for the end.
bool MakeTenGame::demonstrates() const { return level == 1 && Children::get(makeTenShown) <= mostDemonstrations; }

void MakeTenGame::waitForChild() {
    // After three failures in a row a line is shown at once. The count starts again, so the next
    // one takes three more.
    if (wrongLines >= mostWrongLines && !demonstrates() && grid.unfound()) {
        wrongLines = 0;
        return showLine();
    }
    helpAfter(demonstrates() ? grid.found.empty() && wrongLines == 0 ? 3 : 2 : 15);
}

void MakeTenGame::showLine() {
    helped = *grid.unfound();
    helpLine = addLine(lines, helped.front(), helped.back(), helping);
    mark(helped, helping);
}

void MakeTenGame::showHelp() {
    if (demonstrates())
        start(demonstrate());
    else
        GameBar::pointAtTutorial(true);
}

void MakeTenGame::noHelp() {
    BoardGame::noHelp();
    // demonstrate loops until it is stopped here. If it went on, it would read the ends of helped,
    // which is emptied below.
    stopSequences();
    GameBar::stopPointing();
    if (helpLine) destroy(helpLine);
    helpLine = nullptr;
    mark(std::exchange(helped, {}), {});
    // The flag is set once the hand has pressed, so a demonstration cut short before that isn't
    // counted.
    if (std::exchange(isDemonstrating, false)) {
        Children::set(makeTenShown, Children::get(makeTenShown) + 1);
    }
}

// The hand draws a line.
Sequence MakeTenGame::demonstrate() {
    if (!grid.unfound()) co_return;
    showLine();
    // The places are asked for anew in each round, so after a change of the screen the next round
    // starts at the right spot.
    while (true) {
        guide->setAnchoredPosition(placeOf(helped.front()));
        hand->pointAt(guide);
        co_await seconds(0.45f);  // the finger is down
        hand->press();
        isDemonstrating = true;
        co_await finished(moveTo(guide, placeOf(helped.back()), 2));
        co_await seconds(0.4f);
        hand->away();
        co_await seconds(1);
    }
}

void MakeTenGame::markMove(Object& copy) {
    const TenGrid::Line* next = grid.unfound();
    if (!next) return;
    // Lines and cells are looked up by name in the copy, so the board being played keeps its look.
    addLine(copy.findDeep(lines->name), next->front(), next->back(), helping);
    for (int cell : *next) copy.findDeep(cellAt(cell)->object->name)->get<TenNumber>()->mark(helping);
}

Ref<Control> MakeTenGame::firstControl() const { return cellAt(TenGrid::cells / 2); }
