/*
 * Plays the tile game on the screen. The table decides each tap at once, and the pictures follow:
 * tiles fly to the tray, and a triple pops a little later through a timed call. Tiles here have
 * the same index as in the table, and the two must stay in step. Triples wait in a queue between
 * match() and pop(), so the child can go on tapping meanwhile. fillTray() and showFree() bring the
 * pictures into line with the table after each change.
 */
#include "games/tiles/tiles_game.h"

#include "platform/control/button.h"
#include "platform/data/random.h"
#include "platform/effects/sparks.h"
#include "platform/layout/wide.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "store/children.h"

namespace {
Registered<TilesGame> registered;
constexpr float step = 90;  // from tile to tile
constexpr float flight = 0.25f, popsAfter = 0.4f;
constexpr Colour freePlace{255, 255, 255, 180}, lastPlace{0xFF, 0x8A, 0x8A};
}  // namespace

void TilesGame::fields(Fields& f) {
    BoardGame::fields(f);
    f("board", board);
    f("tray", tray);
    f("tileTemplate", tileTemplate);
    f("undo", undo);
    f("sparks", sparks);
    f("onTile", &TilesGame::onTile);
    f("onUndo", &TilesGame::onUndo);
}

void TilesGame::woken() { world().onResize.subscribe(this, &TilesGame::resized); }

void TilesGame::newRound(bool) {
    // A pop left over from the round before would find an empty queue and other tiles.
    cancelCalls();
    // The tiles that have popped are destroyed already, so their references are empty.
    for (const TileRef& tile : tiles)
        if (tile) destroy(tile->object);
    tiles.clear();
    leaving.clear();
    isOver = false;
    table.deal(chance().pick(tileShapes()));
    int bottom = 0, top = 0;
    for (int i = 0; i < static_cast<int>(table.tiles.size()); ++i) {
        const auto& dealt = table.tiles[i];
        Object* object = tileTemplate->copy(dealt.isTop ? "TopTile_" + std::to_string(top++)
                                                        : "BottomTile_" + std::to_string(bottom++));
        TileRef tile = object->get<NumberTile>();
        tile->write(i, dealt.value);
        tile->setFree(table.isFree(i));
        object->setActive(true);
        object->setParent(board);
        object->setAnchoredPosition(placeOf(i));
        object->setScale(0);
        // Row by row from the highest y, the lower layer first: its rows, at 3.5 to -3.5, start
        // after 0.11 to 0.25 seconds, those of the upper layer after 0.32 to 0.44.
        scaleTo(object, 1, 0.35f).ease(Ease::OutBack).delay(0.02f * (4 - dealt.at.y) + (dealt.isTop ? 0.3f : 0.1f));
        tiles.push_back(tile);
    }
    Audio::play("opening");
    undo->get<Button>()->setUsable(false);
    fillTray();
    showProgress(0, 0, table.allMatches());
    setFirstTime(!Children::get(tilesHelpSeen));
    movesOn(0.8f);
    waitForChild();
}

void TilesGame::waitForChild() { helpAfter(isFirstTime ? 1 : 10); }

// A wide screen has the board on its side.
Vec TilesGame::placeOf(int tile) const {
    Vec at = table.tiles[tile].at * step;
    // A quarter turn: (180, 270) becomes (-270, 180). Distances stay the same, so the tiles still
    // cover the same ones.
    return Wide::isNow() ? Vec{-at.y, at.x} : at;
}

void TilesGame::resized(Vec) {
    // Tiles in the tray hang on their places there and need no new position.
    for (const TileRef& tile : tiles)
        if (tile && tile->object->parent() == board) moveTo(tile->object, placeOf(tile->number), 0);
}

void TilesGame::onTile(Object* pressed) {
    TileRef tile = pressed->get<NumberTile>();
    // take() comes last, because it changes the table: a tap that doesn't count must be stopped
    // before it.
    if (!takesTaps() || isOver || !table.take(tile->number)) return;
    Audio::choose();
    if (isFirstTime) Children::set(tilesHelpSeen, true);
    moveFocus(*pressed);
    tile->setFree(true);
    // Just the button is switched off. setFree(false) would darken the tile in the tray as well.
    pressed->get<Button>()->setEnabled(false);
    showFree();
    tray->parent()->toFront();
    if (auto three = table.match(); !three.empty()) {
        leaving.push_back(three);
        after(popsAfter, &TilesGame::pop);
        movesOn(popsAfter + 1);
        showProgress(table.matches(), table.matches(), table.allMatches());
        if (isFirstTime) setFirstTime(false);
    }
    fillTray();
    // Decided by the table while the last triple may still be on show. It pops after 0.4 seconds
    // and is gone at about 0.75, well before the end at 1.5.
    isOver = table.isCleared() || table.isStuck();
    undo->get<Button>()->setUsable(table.canPutBack() && !isOver);
    if (!isOver) return waitForChild();
    noHelp();
    if (table.isStuck()) {
        Audio::play("wrong");
        Audio::vibrate();
        shakePosition(tray, {10, 4}, 0.6f);
    }
    endSoon(1.5f);
}

// Every tile in the tray goes to its place. The last free one warns: with it all would be over.
void TilesGame::fillTray() {
    movesOn(flight);
    for (size_t i = 0; i < table.tray.size(); ++i) {
        Object* place = tray->child(static_cast<int>(i));
        TileRef tile = tiles[table.tray[i]];
        // A tile that already belongs to this place is left alone, so that its flight doesn't
        // begin again.
        if (tile->object->parent() == place) continue;
        tile->flyTo(place, {}, place->size().x / tile->object->size().x, flight);
    }
    // Six tiles and no triple waiting to pop; a waiting one will soon make room.
    const bool isLast = table.tray.size() == TileTable::trayPlaces - 1 && leaving.empty();
    tray->child(TileTable::trayPlaces - 1)->get<Image>()->setColour(isLast ? lastPlace : freePlace);
}

void TilesGame::showFree() {
    for (const TileRef& tile : tiles)
        if (tile && table.tiles[tile->number].state == TileTable::OnBoard) tile->setFree(table.isFree(tile->number));
}

void TilesGame::pop() {
    // Calls come in the order in which the triples were queued, so the first one is due.
    auto three = leaving.front();
    leaving.erase(leaving.begin());
    Audio::play("right");
    Audio::vibrate();
    float delay = 0;
    for (int number : three) {
        TileRef tile = tiles[number];
        sparks->burst(sparks->object->fromWorld(tile->object->worldPosition()));
        tile->vanish(delay);
        delay += 0.05f;
    }
    // The triple must be out of the tray before its tiles are destroyed, as fillTray() uses the
    // tiles there without asking whether they still exist.
    table.remove(three);
    after(0.3f, &TilesGame::fillTray);
}

void TilesGame::onUndo() {
    if (!takesTaps() || isOver) return;
    int back = table.putBack();
    if (back < 0) return;
    Audio::press();
    board->parent()->toFront();  // what flies lies above all others, and above where it comes from
    tiles[back]->flyTo(board, placeOf(back), 1, flight);
    // A call from an undo just before would come in the middle of this flight and sort the flying
    // tile in among the others too early.
    cancel(&TilesGame::layInOrder);
    after(flight, &TilesGame::layInOrder);
    fillTray();
    // Also switches on the button of the returned tile and darkens what it covers again.
    showFree();
    undo->get<Button>()->setUsable(table.canPutBack());
    if (!table.canPutBack()) moveFocus(*undo);
    waitForChild();
}

// A tile that came back lies among the others as it did.
void TilesGame::layInOrder() {
    int index = 0;
    // The list has the lower layer first, so numbering it in order puts the upper layer on top.
    for (const TileRef& tile : tiles)
        if (tile && tile->object->parent() == board) tile->object->setIndex(index++);
}

Ref<Object> TilesGame::nextMove() {
    int tile = table.hint();
    if (tile < 0) return {};
    return tiles[tile]->object;
}

void TilesGame::markMove(Object& copy) {
    // Found by its name inside the copy, which is why newRound() gives each tile a name of its
    // own.
    if (auto tile = nextMove()) copy.findDeep(tile->name)->get<NumberTile>()->light();
}

Outcome TilesGame::outcome() const {
    Outcome outcome;
    outcome.rows = Outcome::RightOnly;
    outcome.right = table.matches();
    outcome.total = table.allMatches();
    return outcome;
}

Ref<Control> TilesGame::firstControl() const {
    // From the back, so the upper layer is looked through first.
    for (size_t i = tiles.size(); i-- > 0;)
        if (table.isFree(static_cast<int>(i))) return tiles[i]->object->get<Control>();
    return Game::firstControl();
}
