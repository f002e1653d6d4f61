/*
 * Fills a popup with one tile for each table of the present operation and hands the chosen number
 * to whoever opened it. offer has to be called after opening: it copies the model tile, marks the
 * running table and keeps the handler for onItemClick.
 */
#include "games/column/table_choice.h"

#include "games/column/tables.h"
#include "platform/control/button.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/topics.h"

static Registered<TableSelectionPopup> registered;

void TableSelectionPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tile", tile);
    f("header", header);
    f("onItemClick", &TableSelectionPopup::onItemClick);
}

// `current` is the table that runs now; its tile is coloured and gets another mark.
void TableSelectionPopup::offer(int current, Handler whenChosen) {
    now = current;
    chosen = std::move(whenChosen);
    const Way& way = Games::way();
    header->setId(captionOf(way));
    header->object->parent()->get<Image>()->setColour(topicNamed(way.topic).face);
    for (int table = 1; table <= lastTable(operatorOfRound()); ++table) {
        const std::string number = std::to_string(table);
        Object* each = tile->copy("Item_" + number);
        // The copy carries its number with the click, so one method can serve all tiles.
        each->get<Button>()->click.text = number;
        each->find("Label")->get<Text>()->set(topicNamed(way.topic).picture + number);
        each->find("Label")->setFixedDirection(true);
        if (table == now) each->get<Image>()->setColour(colours::chosen);
        each->find("Mark")->get<Image>()->setSprite(Sprite::named(table == now ? "chosen-one" : "choose-one"));
        each->setActive(true);
        each->setParent(tile->parent());
    }
    // Only the copies are to be seen; the model is switched off once they are made.
    tile->setActive(false);
}

// Closes the popup first and then reports. The table that is running already only closes it, so
// its round is not started again.
Sequence TableSelectionPopup::onItemClick(Object* item, int table) {
    if (!press(item)) co_return;
    co_await pressed();
    Screens::close(object);
    if (table != now) chosen(item, std::to_string(table));
}
