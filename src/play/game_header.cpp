/*
 * Dresses the head of a game from the way being played: the topic gives the colour, and the
 * picture unless the way brings its own. Without a disc the title stays untouched and the name
 * empty.
 */
#include "play/game_header.h"

#include "platform/world/object.h"
#include "shell/games.h"
#include "shell/topics.h"

static Registered<GameHeader> registered;

void GameHeader::fields(Fields& f) {
    f.may("disc", disc);
    f.may("title", title);
    f.may("caption", caption);
}

void GameHeader::shown() {
    const Way& way = Games::way();
    const Topic& topic = topicNamed(way.topic);
    object->get<Image>()->setColour(topic.face);
    if (!disc) return;
    bool isOfNoTopic = way.slot < 0 && !way.picture.empty();  // the daily challenge
    showPicture(disc, isOfNoTopic ? way.picture : topic.picture, topic.deep);
    if (!title) return;
    // An exam's title goes before the caption, and that before the way's own.
    title->setId(Games::isFor(Purpose::Test) ? "txt_Exam" : caption.empty() ? captionOf(way) : caption);
    called = title->text();
}
