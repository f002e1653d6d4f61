/*
 * Runs a round of bingo, from dealing the cards to the jumping stars. newRound leads through
 * nextQuestion to ask; onCard then hands the pressed square to the BingoBoard, and a right one
 * leads back to nextQuestion or, with a full line, to celebrate, which ends the round. The cards
 * are children of `board` in the order of their squares, and celebrate and firstControl count on
 * that order.
 */
#include "games/bingo/bingo_game.h"

#include "locale/locale.h"
#include "platform/control/control.h"
#include "platform/data/random.h"
#include "platform/effects/sparks.h"
#include "platform/show/text.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
Registered<BingoGame> registered;
constexpr float eachColumn = 0.08f;
}  // namespace

void BingoGame::fields(Fields& f) {
    BoardGame::fields(f);
    f("board", board);
    f("cardTemplate", cardTemplate);
    f("question", question);
    f("first", first);
    f("second", second);
    f("sum", sum);
    f("banner", banner);
    f("sparks", sparks);
    f("onCard", &BingoGame::onCard);
}

void BingoGame::newRound(bool) {
    // Questions and the celebration run on delayed calls and sequences. Any left from the round
    // before would act on the new board.
    cancelCalls();
    stopSequences();
    std::string type = Children::choice(Games::way(), levelsChosen);
    // "2" alone gives large sums only, a longer text with a 2 in it gives both kinds, and anything
    // else gives small ones.
    bingo.deal(type != "2", type.find('2') != type.npos);
    isBingoAchieved = false;
    slips = 0;
    banner->setActive(false);
    question->setActive(true);
    destroyChildren(board);
    // Drawn once for the whole board: either the columns come in from left to right, the last one
    // after 0.32 seconds, or each card has a delay of its own.
    bool isByColumn = dice().oneIn(2);
    for (int square = 0; square < BingoBoard::squares; ++square) {
        Object* object = cardTemplate->copy("BingoCard_" + std::to_string(square + 1));
        auto card = object->get<BingoCell>();
        card->write(bingo.numbers[square], square);
        object->setActive(true);
        object->setParent(board);
        card->enter(isByColumn ? eachColumn * static_cast<float>(square % BingoBoard::side)
                               : dice().between(0.1f, 0.5f));
    }
    Audio::play("opening");
    setFirstTime(!Children::get(bingoHelpSeen));
    // Keeps the question out of sight until ask lets its parts pop in.
    for (Object* part : question->children()) part->setScale(0);
    after(0.7f, &BingoGame::nextQuestion);
    rest(1);  // nothing is asked yet
    movesOn(1.6f);
}

void BingoGame::nextQuestion() {
    for (Object* part : question->children()) scaleTo(part, 0, 0.15f);
    // The old sum takes 0.15 seconds to shrink, so its text changes while nobody sees it.
    after(0.2f, &BingoGame::ask);
}

void BingoGame::ask() {
    bingo.askNext();
    first->set(std::to_string(bingo.sum().first));
    second->set(std::to_string(bingo.sum().second));
    sum->set("?");
    popIn();
    helpAfter(isFirstTime ? 1.6f : 10);
}

void BingoGame::popIn() {
    float delay = 0;
    for (Object* part : question->children()) {
        scaleTo(part, 1, 0.25f).ease(Ease::OutBack).delay(delay);
        delay += 0.08f;
    }
}

void BingoGame::onCard(Object* pressed) {
    auto card = pressed->get<BingoCell>();
    // A card that has its star is ignored, so pressing it again is no slip.
    if (!takesTaps() || isBingoAchieved || bingo.starred[card->square]) return;
    Audio::choose();
    if (isFirstTime) {
        Children::set(bingoHelpSeen, true);
        setFirstTime(false);
    }
    helpAfter();
    // star changes nothing unless this is the asked square, and whatever it refuses counts as a
    // slip below.
    if (bingo.star(card->square)) return right(*card);
    ++slips;
    rest(0.6f);
    Audio::play("wrong");
    Audio::vibrate();
    card->shake();
}

void BingoGame::right(BingoCell& card) {
    Audio::play("right");
    card.turnToStar();
    sparks->burst(sparks->object->fromWorld(card.object->worldPosition()));
    // The target is still the solved one, since askNext only runs with the next question.
    sum->set(std::to_string(bingo.target()));
    sum->object->setScale(0);
    scaleTo(sum->object, 1.2f, 0.2f).ease(Ease::OutBack);
    scaleTo(sum->object, 1, 0.1f).delay(0.35f);
    if (bingo.winningLine().empty()) {
        rest(1.3f);
        movesOn(1.8f);
        return after(0.9f, &BingoGame::nextQuestion);
    }
    // From here on onCard takes no more cards, so the winning line stays the same while celebrate
    // reads it again and again.
    isBingoAchieved = true;
    noHelp();
    start(celebrate());
}

// The stars of the line jump one after the other, twice.
Sequence BingoGame::celebrate() {
    co_await seconds(0.6f);
    const bool hasBanner = Languages::now().code == "EN";  // elsewhere the last sum stays
    question->setActive(!hasBanner);
    banner->setActive(hasBanner);
    banner->setScale(0);
    scaleTo(banner, 1, 0.5f).ease(Ease::OutBack);
    for (int round = 0; round < 2; ++round)
        for (size_t i = 0; i < BingoBoard::side; ++i) {
            // A line has as many squares as a side, so `i` stays within it. Ten jumps of 0.1
            // seconds follow the pause of 0.6.
            auto card = board->child(bingo.winningLine()[i]);
            Audio::play("star");
            card->get<BingoCell>()->cheer();
            sparks->burst(sparks->object->fromWorld(card->worldPosition()));
            co_await seconds(0.1f);
        }
    endSoon(1.8f);
}

Ref<Object> BingoGame::nextMove() {
    // The numbers on a board all differ, so one card fits at most. Before the first question the
    // target is 0, which no card has.
    for (Object* card : board->children())
        if (card->get<BingoCell>()->value == bingo.target()) return card;
    return {};
}

void BingoGame::markMove(Object& copy) {
    auto shown = copy.findDeep(sum->object->name);
    shown->getBelow<Text>()->set(std::to_string(bingo.target()));
    scaleTo(shown, 1.2f, 0.3f).swings(2);
    // Looks the card up by name in the copy, so that the copy lights up and the card on the board
    // stays as it is.
    if (auto card = nextMove()) copy.findDeep(card->name)->get<BingoCell>()->light();
}

Outcome BingoGame::outcome() const {
    Outcome outcome;
    outcome.rows = Outcome::Picture;
    outcome.right = bingo.right;
    // 12 stars and 3 slips make 12 out of 15.
    outcome.total = bingo.right + slips;  // whoever tries all of them earns less
    return outcome;
}

Ref<Control> BingoGame::firstControl() const {
    // 25 / 2 is 12, the square in the centre.
    auto middle = board->child(BingoBoard::squares / 2);
    return middle ? middle->get<Control>() : Game::firstControl();
}
