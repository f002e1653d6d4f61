#include "play/game_header.h"

#include "platform/world/object.h"
#include "shell/games.h"
#include "shell/topics.h"
#include "store/exam.h"

static Registered<GameHeader> registered;

void GameHeader::fields(Fields& f) {
    f.may("disc", disc);
    f.may("title", title);
    f.may("caption", caption);
}

void GameHeader::shown() {
    const Way& button = Games::button();
    const Topic& topic = topicNamed(button.topic);
    object->get<Image>()->setColour(topic.face);
    if (!disc) return;
    bool isOfNoTopic = button.slot < 0 && !button.picture.empty();  // the daily challenge
    showPicture(disc, isOfNoTopic ? button.picture : topic.picture, topic.deep);
    if (title) title->setId(Games::isFor(Purpose::Test) ? "txt_Exam" : caption.empty() ? captionOf(button) : caption);
}
