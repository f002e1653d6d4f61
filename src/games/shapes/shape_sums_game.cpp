/*
 * Asks for a sum of shapes whose values are given as clues, or, with choices, for the two shapes
 * that make a sum. ask() picks shapes and values for a new question, layOut() draws clues, row and
 * helps, and then numbers or pairs are dealt if there are choices. Answers are strings throughout:
 * digits, or two letters such as "xy" that write() turns into shapes.
 */
#include "games/shapes/shape_sums_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "boards/steps/entry.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "questions/fun/fun_rounds.h"
#include "shell/games.h"
#include "shell/gate.h"

namespace {
Registered<ShapeSumsGame> registered;
constexpr int questionsOfRound = 10;
constexpr float explains = 5;
constexpr const char* letters[] = {"x", "y", "z", "w"};

// Starts invisible and fades in within half a second.
void showShape(Object& box, const ColouredShape& shape) {
    Object* picture = Object::make("Shape", &box);
    picture->setSizeDelta({84, 84});
    auto image = picture->add<Image>();
    image->setSprite(shape.sprite);
    image->setColour(shape.colour.withAlpha(0));
    fadeTo(image, 1, 0.5f);
}
}  // namespace

void ShapeSumsGame::fields(Fields& f) {
    ShapeGame::fields(f);
    f("clues", clues);
    f("row", row);
    f("helps", helps);
    f("onHelp", &ShapeSumsGame::onHelp);
}

void ShapeSumsGame::woken() {
    ShapeGame::woken();
    world().onResize.subscribe(this, &ShapeSumsGame::resized);
}

int ShapeSumsGame::generate() {
    puzzles.clear();
    const auto [least, most] = std::ranges::minmax(Games::way().endsOf(choiceOfButton(levelsChosen)));
    largest = most;
    addShapeSums(puzzles, questionsOfRound, largest, least == Games::way().ranges[0].to,
                 Games::details().knows(Learned::AllSigns) ? "+-*/" : "+-");
    return static_cast<int>(puzzles.size());
}

RoundRules ShapeSumsGame::rules() const {
    RoundRules rules = ShapeGame::rules();
    rules.answerTypes = AnswerTypes::AsLiked;
    return rules;
}

// Shapes that were asked for keep their own colours.
std::vector<std::string> ShapeSumsGame::solution() const {
    const std::string worked = workedSum(asked()), sign = rowSign(asked().sign);
    // Only the part with the two letters is marked, such as "x+y"; the rest of the worked line
    // stays.
    return {asksForShapes() ? replaced(worked, "x" + sign + "y", "<right>x</right>" + sign + "<right>y</right>")
                            : worked};
}

// Shapes and values change only with a new question, so another kind of input keeps them and just
// lays out and deals again. A retry merely empties the boxes.
void ShapeSumsGame::ask(Why why) {
    const ShapeSum& q = asked();
    if (why == Why::NewQuestion) {
        pickShapes();
        values = ShapeSums::shapeValues(q, largest);
    }
    if (why == Why::NewQuestion || why == Why::OtherInput) {
        rightAnswer = asksForShapes() ? "xy" : std::to_string(q.answer());
        layOut();
        if (asksForShapes())
            dealPairs();
        else if (state().choices)
            dealNumbers();
    }
    openBoxes();
}

void ShapeSumsGame::layOut() {
    std::vector<size_t> order{0, 1};
    if (asksForShapes()) order = {0, 1, 2, 3};
    // The clues come in mixed order, but letter and value share an index, so each shape keeps its
    // own value.
    chance().shuffle(order);
    // Clues stand in pairs: two of them need only pair 0, four need pairs 0 and 1. Clue 3 goes to
    // pair 1, place 1.
    for (Object* pair : clues->children()) pair->setActive(pair->index() * 2 < std::ssize(order));
    for (size_t i = 0; i < order.size(); ++i) {
        Object* clue = clues->child(static_cast<int>(i / 2))->child(i % 2);
        draw(*clue, std::string(letters[order[i]]) + "=" + std::to_string(values[order[i]]));
    }

    const ShapeSide &left = asked().left, &right = asked().right;
    const std::string sign = rowSign(asked().sign);
    draw(*row->object, asksForShapes() ? "□" + sign + "□=" + std::to_string(asked().answer())
                                       : left.shown("x") + sign + right.shown("y") + "=" + emptyBox(rightAnswer));

    // A help still open would otherwise write the text of the earlier question back when its time
    // is up.
    stop("onHelp");
    bool needsHelp = false;
    for (size_t i = 0; i < 2; ++i) {
        const ShapeSide& side = i == 0 ? left : right;
        Object* help = helps->children()[i];
        // Only a shape taken more than once needs explaining.
        help->setActive(side.times > 1);
        needsHelp |= help->isActive();
        showHelp(*help, side.shown(letters[i]));
    }
    helps->setActive(needsHelp);
    placeNib();
}

void ShapeSumsGame::showHelp(Object& help, const std::string& text) {
    help.findDeep("Icon")->setActive(text.find('=') == text.npos);
    draw(help, text);
}

// Opens the explanation for five seconds: "3x" becomes "3x=3×x" and then "3x" again. The "=" tells
// that it is open, so another tap meanwhile does nothing.
Sequence ShapeSumsGame::onHelp(Object* button) {
    Ref<Object> help = button;
    std::string asked = help->getBelow<ExpressionRow>()->expression();
    if (asked.find('=') != asked.npos || !press(button)) co_return;
    co_await pressed();
    showHelp(*help, asked + "=" + asked.substr(0, asked.size() - 1) + "×" + asked.back());
    co_await seconds(explains);
    showHelp(*help, asked);
}

// Which two shapes? "xy" is right, and so is nothing else.
void ShapeSumsGame::dealPairs() {
    std::vector<std::string> wrong{"xz", "xw", "yz", "yw", "zw"};
    chance().shuffle(wrong);
    // Three of the five wrong pairs, which makes four options with "xy".
    wrong.resize(3);
    options->deal(wrong, rightAnswer);
    for (const auto& option : options->all()) {
        std::string pair = options->valueOf(option);
        option->find("Txt")->setActive(false);
        option->find("Pair")->setActive(true);
        draw(*option, pair.substr(0, 1) + rowSign(asked().sign) + pair.substr(1));
    }
}

void ShapeSumsGame::write(const std::string& answer) {
    if (!asksForShapes()) return writeDigits(*boxes()[0], answer, state().choices ? 0 : rightAnswer.size(), true);
    for (size_t i = 0; i < 2; ++i) {
        Object* box = boxes()[i];
        // The old shape goes first, as write() runs several times for a question; an empty answer
        // leaves the box empty.
        if (auto old = box->find("Shape")) destroy(old);
        if (!answer.empty()) showShape(*box, shapes.at(answer.substr(i, 1)));
    }
}

// A frame around them: on green, a green star would vanish.
void ShapeSumsGame::show(Do what) {
    ShapeGame::show(what);
    if (!asksForShapes() || (what != Do::Reveal && what != Do::Right && what != Do::Wrong)) return;
    for (const auto& box : boxes()) box->get<Image>()->setSprite(Sprite::named("ring"));
}

// The nib gets room only if no help is showing and the row doesn't reach its place. So layOut()
// calls this last, when both are settled.
void ShapeSumsGame::placeNib() { nib->setRoom(!helps->isActive() && row->leavesFree(nib->place())); }
