// Another table for the drill that is running: "×7". A round with it begins at once.
#include "games/column/tables.h"
#include "platform/show/text.h"
#include "play/game.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/topics.h"

// Copies the layout's one tile for each table and hides the original at the end. The number of a
// table travels in its copy's name, from which a press reads it back.
class TableSelectionPopup : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("tile", tile);
        f("header", header);
        f("onItemClick", &TableSelectionPopup::onItemClick);
    }

    void started() override {
        const Way& way = Games::way();
        header->setId(captionOf(way));
        header->object->parent()->get<Image>()->setColour(topicNamed(way.topic).face);
        for (int table = 1; table <= lastTable(operatorOfRound()); ++table) {
            bool isNow = table == Games::table;
            // onItemClick cuts off the six characters of "Grade_", so "Grade_12" gives 12. Another
            // prefix needs another cut there.
            Object* each = tile->copy("Grade_" + std::to_string(table));
            each->find("Label")->get<Text>()->set(topicNamed(way.topic).picture + std::to_string(table));
            each->find("Label")->setFixedDirection(true);
            if (isNow) each->get<Image>()->setColour(colours::chosen);
            each->find("Mark")->get<Image>()->setSprite(Sprite::named(isNow ? "chosen-one" : "choose-one"));
            each->setActive(true);
            each->setParent(tile->parent());
        }
        tile->setActive(false);
    }

private:
    Sequence onItemClick(Object* item) {
        if (!press(item)) co_return;
        co_await pressed();
        int table = readInt(item->name.substr(6));
        // The exchange stores the new table and hands back the old one; pressing the table that is
        // already chosen just closes the popup.
        bool isOther = table != std::exchange(Games::table, table);
        // Fetched before the popup closes: after that only the locals isOther and game are used.
        auto game = Game::live();
        Screens::close(object);
        if (isOther && game) game->newRound();
    }
    Ref<Object> tile;
    Ref<Text> header;
};
static Registered<TableSelectionPopup> registered;
