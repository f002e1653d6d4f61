/*
 * Fills a page with one kept answer: topic and game, the picture, a sign for each attempt, and
 * rows of text. The signs are drawn by showAttempts, which the lines of the list of all answers
 * use too, there with a shortened string.
 */
#include "menu/reports/answer_details.h"

#include <cmath>

#include "locale/dates.h"
#include "menu/reports/report_card.h"
#include "platform/layout/groups.h"
#include "platform/show/text.h"
#include "play/answer_picture.h"
#include "questions/attempts.h"
#include "shell/topics.h"
#include "store/ways.h"

static Registered<AnswerDetailsScreen> registered;

const char* pictureOf(char attempt) {
    return attempt == 'C' ? "check" : attempt == 'T' ? "tutorial" : attempt == 'S' ? "topic-timeclock" : "cross";
}

// The row must have at least one child to copy. It only grows: from 3 signs, 5 attempts add Sign_4
// and Sign_5, and 2 attempts later hide the last three.
void showAttempts(Object& row, const std::string& attempts) {
    while (row.children().size() < attempts.size())
        row.child(0)->copy("Sign_" + std::to_string(row.children().size() + 1))->setParent(&row);
    for (Object* sign : row.children()) {
        auto place = static_cast<size_t>(sign->index());
        sign->setActive(place < attempts.size());
        if (place >= attempts.size()) continue;
        sign->get<Image>()->setSprite(Sprite::named(pictureOf(attempts[place])));
    }
}

void AnswerDetailsScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("rows", rows);
    f("grid", grid);
    f("heading", title);
    f("way", way);
    f("picture", picture);
}

void AnswerDetailsScreen::fillPage(const KeptAnswer& answer) {
    const Way* button = wayNamed(answer.topic, answer.button);
    title->setId(topicNamed(answer.topic).text);
    way->setId(button ? captionOf(*button) : answer.button);
    picture->show(answer);
    const std::string tries = attempts(answer);
    showAttempts(*grid, tries);
    constexpr float gap = 4, largest = 36;  // many become smaller, in several lines
    const Vec room = grid->size();
    float side = largest;
    // The last sign in a line needs no gap after it, hence room plus gap. In 200 by 76, side 36
    // fits 5 times 2 signs; for 11 the side shrinks to 30, where 6 times 2 fit. It stops at 8,
    // even if that is still too large.
    auto fitting = [&] {
        return std::floor((room.x + gap) / (side + gap)) * std::floor((room.y + gap) / (side + gap));
    };
    while (side > 8 && fitting() < static_cast<float>(tries.size())) --side;
    grid->get<Grid>()->setCell({side, side});
    auto row = [&](const char* name) { return rows->findDeep(name)->get<Text>(); };
    row("txtDateTime")->set(dateAndTimeText(answer.answeredAt));
    row("txtDuration")->set(shortSeconds(answer.seconds));
    // A negative value means nothing is known of the carries, and a dash stands for it; for
    // answeredBy that holds below 1.
    if (answer.fillsCarries < 0)
        row("txtCarry")->set("-");
    else
        row("txtCarry")->setId(answer.fillsCarries == 1 ? "txt_Automatic" : "txt_Manual");
    if (answer.answeredBy < 1)
        row("txtChoice")->set("-");
    else
        row("txtChoice")->setId(answer.answeredBy == Answer::Typed ? "txt_Keyboard" : "txt_Options");
}
