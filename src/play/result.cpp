/*
 * Shows how a round went and leads on from there: home, into another round, or to the answers
 * behind a row. RoundResultScreen::started() takes the Outcome from the live game, turns it into
 * praise, texts and visible rows, and then starts the sequence that lands the stars. A row opens
 * AnswerListPopup, which asks the same game again and picks the answers with that row's mark, so
 * the game has to stay alive below both screens.
 */
#include "play/result.h"

#include "platform/control/button.h"
#include "platform/effects/sparks.h"
#include "platform/layout/groups.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "play/answer_picture.h"
#include "play/game.h"
#include "play/game_bar.h"
#include "play/game_header.h"
#include "shell/audio.h"
#include "shell/book.h"
#include "shell/gate.h"

namespace {
Registered<RoundResultScreen> screen;
Registered<AnswerListPopup> list;
constexpr const char* retryDetails = "txt_RetryDetails";

const char* signOf(Mark mark) {
    return mark == Mark::Right ? "check" : mark == Mark::Wrong ? "cross" : "topic-timeclock";
}
}  // namespace

Praise praiseFor(int right, int total) {
    // Least percentages from high to low, since the first one reached wins. Multiplying instead of
    // dividing avoids rounding: 9 of 10 gives 900, which misses 910 but reaches 810, so it is
    // txtExcellent with 3 stars.
    constexpr std::pair<int, Praise> praises[] = {{91, {"txtOutstanding", 3}},
                                                  {81, {"txtExcellent", 3}},
                                                  {71, {"txtVeryGood", 2}},
                                                  {51, {"txtGood", 2}},
                                                  {30, {"txtYouCanDoIt", 1}}};
    for (const auto& [least, praise] : praises)
        if (total > 0 && right * 100 >= least * total) return praise;
    // Also the way out for a total of 0, which passes no threshold.
    return {"txtKeepLearning", right > 0 ? 1 : 0};
}

// Else tapping anything would do. What was only retried came right in the end: there is always a star.
Praise praiseFor(const Outcome& outcome) {
    const int least = outcome.right > 0 || outcome.rows == Outcome::RightRetried ? 1 : 0;
    // All is doubled so that a guess can cost half a point. 8 right of 10 with 4 guesses is 12 of
    // 20, or 60%: txtGood, where 16 of 20 would have been txtVeryGood.
    return praiseFor(std::max(least, 2 * outcome.right - outcome.guesses), 2 * outcome.total);
}

void ResultScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("onHome", &ResultScreen::onHome);
    f("onAgain", &ResultScreen::onAgain);
}

void RoundResultScreen::fields(Fields& f) {
    ResultScreen::fields(f);
    f("gameName", gameName);
    f("praise", praise);
    f("title", title);
    f("stars", stars);
    f("sparks", sparks);
    f("nib", nib);
    f("scoreboard", scoreboard);
    f("picture", picture);
    f("rightRow", rightRow);
    f("wrongRow", wrongRow);
    f("skippedRow", skippedRow);
    f("onRow", &RoundResultScreen::onRow);
}

// A row opens only if its count isn't 0 and there are answers to list. The two can differ, because
// RoundGame::outcome() leaves out answers without an equation. Otherwise the row keeps its look
// and its button is off.
void RoundResultScreen::fillRow(Object* row, int count, bool hasList) {
    row->find("ScoreTxt")->get<Text>()->set(std::to_string(count));
    const bool opens = count > 0 && hasList;
    row->find("Arrow")->setActive(opens);
    row->get<Button>()->setEnabled(opens);
    if (!opens) return;
    row->get<Image>()->setSprite(Sprite::named("tile"));
    row->get<Image>()->setColour({255, 255, 255});
    Object* label = row->find("Txt");
    Object::Edges edges = label->edges();
    edges.right = 40;  // the arrow is there
    label->setEdges(edges);
}

void RoundResultScreen::started() {
    Outcome outcome = Game::live()->outcome();
    gameName->set(outcome.name.empty() ? Game::live()->object->getBelow<GameHeader>()->name() : outcome.name);
    Praise earned = praiseFor(outcome);
    praise->setId(earned.text);
    title->object->setActive(outcome.hasTitle);
    title->set(std::to_string(outcome.right) + " / " + std::to_string(outcome.total));
    auto hasList = [&](Mark mark) { return std::ranges::count(outcome.answers, mark, &PastAnswer::mark) > 0; };
    fillRow(rightRow, outcome.right, hasList(Mark::Right));
    fillRow(wrongRow, outcome.wrong, hasList(Mark::Wrong));
    fillRow(skippedRow, outcome.skipped, hasList(Mark::Skipped));
    const bool tellsRetries = outcome.retried > 0 && outcome.rows != Outcome::RightRetried;  // that has a card for them
    for (Object* row : scoreboard->children()) row->find("Retried")->setActive(row == rightRow && tellsRetries);
    rightRow->find("Retried/Txt")->get<Text>()->set(std::to_string(outcome.retried));
    skippedRow->setActive(outcome.rows == Outcome::RightWrongSkipped);
    wrongRow->setActive(outcome.rows != Outcome::RightOnly);
    scoreboard->setActive(outcome.rows != Outcome::Picture);
    picture->setActive(outcome.rows == Outcome::Picture);
    picture->get<Image>()->setGrey(outcome.right == 0);
    // The wrong row serves as the card for retries here, so it gets another text and icon;
    // setData() chooses its heading by the same condition.
    if (outcome.rows == Outcome::RightRetried) {
        wrongRow->find("Txt")->get<Text>()->setId(retryDetails);
        wrongRow->find("icon")->get<Image>()->setSprite(Sprite::named("replay"));
    }
    Audio::play("opening");
    start(landStars(earned.stars));
}

// One after the other.
Sequence RoundResultScreen::landStars(int count) {
    // All stars vanish first, also those that weren't earned. From 0.7 s on one lands every 0.3 s,
    // so three are down after 1.3 s.
    for (Object* star : stars->children()) star->find("Star")->setScale(0);
    co_await seconds(0.4f);
    for (int i = 0; i < count; ++i) {
        auto star = stars->child(i)->find("Star");
        star->setScale(1.8f);
        // The fall lasts as long as the wait after it, so that the sound comes on landing. The
        // punch then goes to the parent, which leaves the star's own scale alone.
        scaleTo(star, 1, 0.3f).ease(Ease::InQuad);
        co_await seconds(0.3f);
        Audio::play("star");
        punchScale(stars->child(i), {.15f, .15f}, 0.3f, 6, 0.4f);
    }
    if (count > 1) nib->setSprite(Sprite::named("nib-cheer"));
    if (count == 3) sparks->burst();
}

bool ResultScreen::mayClose() {
    GameBar::leaveGame();  // it closes with its game, whose last question isn't seen again
    return false;
}

Sequence ResultScreen::onHome(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    mayClose();
}

Sequence ResultScreen::onAgain(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    auto game = Game::live();
    // Taken while the result is still on the screen, for the page that turns away at the end. The
    // screen closes before the new round starts, because RoundGame::look() hands out nothing while
    // another one is on top.
    Sprite result = wholeScreen();
    Screens::close(object);
    game->newRound(true);
    turnPageFrom(result);
}

Sequence RoundResultScreen::onRow(Object* button, std::string which) {
    if (!press(button)) co_return;
    co_await pressed();
    auto popup = Screens::open("AnswerList");
    popup->get<AnswerListPopup>()->setData(which == "correct" ? Mark::Right
                                           : which == "wrong" ? Mark::Wrong
                                                              : Mark::Skipped);
}

void AnswerListPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("line", line);
    f("heading", title);
}

// Copies the line once for each answer with this mark. Copies are added without taking earlier
// ones away, so this is for one call per popup.
void AnswerListPopup::setData(Mark mark) {
    const Outcome outcome = Game::live()->outcome();
    bool isRetried = mark == Mark::Wrong && outcome.rows == Outcome::RightRetried;
    title->setId(isRetried             ? retryDetails
                 : mark == Mark::Right ? "txt_Right"
                 : mark == Mark::Wrong ? "txt_Wrong"
                                       : "txt_Skipped");
    for (size_t i = 0; i < outcome.answers.size(); ++i) {
        const PastAnswer& past = outcome.answers[i];
        if (past.mark != mark) continue;
        Object* next = line->copy("obj_" + std::to_string(i));
        // Slips show as a number in place of the sign: right after 2 wrong tries gives Icon_retry
        // with 2, right at once gives the check. A wrong answer keeps its cross whatever it took,
        // unless the round tells retries.
        const int retries = mark == Mark::Right || isRetried ? past.retries : 0;
        next->find("Icon")->get<Image>()->setSprite(Sprite::named(signOf(mark)));
        next->find("Icon")->setActive(retries == 0);
        next->find("Icon_retry")->setActive(retries > 0);
        next->find("Icon_retry/Txt")->get<Text>()->set(std::to_string(retries));
        next->getBelow<AnswerPicture>(true)->show(past.answer);
        next->get<GroupMember>()->setHeight(AnswerPicture::lineHeight(*line, past.answer));
        next->setActive(true);
        next->setParent(line->parent());
    }
    line->setActive(false);
}
