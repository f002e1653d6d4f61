/*
 * Deals answers onto copies of one hidden model tile, lays them out and shows which was pressed or
 * right. `tiles` and `values` share their indices, and `rightOne` points into both, so a deal
 * renews all three together. A press arrives in `onOption`, which looks up the value and hands
 * both to `chosen`; `mark`, `choose` and `reveal` then show the outcome. `textSize` is the size
 * that all texts would like to have, which a layout may undercut.
 */
#include "boards/answer_options.h"

#include <algorithm>
#include <utility>

#include "boards/expression_row.h"
#include "boards/squares.h"
#include "platform/control/button.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "platform/draw/text.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "questions/answer_lines.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<AnswerOptions> registered;
constexpr float gap = 16;
constexpr float tileEdge = 12;                                                              // below its face
constexpr float firstArrives = 0.25f, eachLater = 0.05f, growing = 0.2f, settling = 0.15f;  // while the page turns

// As much larger as the gaps around it allow.
float grown(const Object& tile) { return 1 + gap / std::max(tile.size().x, tile.size().y); }

// 3 = 2 + 1, 4 = 2 + 2, 5 = 3 + 2, 6 = 3 + 3. In high, narrow room: one column, or two of many fractions. Long texts
// would be tiny if three stood side by side.
std::vector<int> rowsFor(int count, Vec room, bool areFractions, float longestText) {
    // Used just for five or six answers, so that the rows add up to `count`.
    const auto pairs = count == 5 ? std::vector{2, 2, 1} : std::vector{2, 2, 2};
    // Two answers stand one above the other as soon as the height exceeds three quarters of the
    // width: in a room 400 wide, above 300. More answers need a height above 600 for that.
    if (room.y > room.x * (count == 2 ? .75f : 1.5f)) {
        if (!areFractions || count <= 4) return std::vector<int>(static_cast<size_t>(count), 1);
        return pairs;
    }
    if (count <= 2) return {count};
    if (count > 4 && longestText > room.x / 2) return pairs;
    int first = (count + 1) / 2;
    return {first, count - first};
}

Squares largestSquares(int count, Vec room) {  // three in a row at most
    auto inColumns = [&](int columns) { return Squares(count, room, gap, columns); };
    // If two arrangements give equally large squares, the one with fewer columns wins, since max
    // keeps the first.
    return std::ranges::max({inColumns(1), inColumns(2), inColumns(3)}, {}, &Squares::side);
}

std::vector<int> pictureRowsFor(int count, Vec room) {
    const int columns = largestSquares(count, room).columns;
    std::vector<int> rows;
    for (int left = count; left > 0; left -= columns) rows.push_back(std::min(left, columns));
    return rows;
}
}  // namespace

void AnswerOptions::fields(Fields& f) {
    f("tile", tile);
    f.may("highest", highest);
    f.may("pictures", pictures);
    f("chosen", chosen);
    f("onOption", &AnswerOptions::onOption);
}

void AnswerOptions::woken() {
    tile->setActive(false);
    textSize = tile->find("Txt")->get<Text>()->style().size;
}

void AnswerOptions::arrange() {
    Vec room = object->size();
    const int count = static_cast<int>(tiles.size());
    const bool areFractions = !values.empty() && values[0].find('/') != std::string::npos;
    auto rows = pictures ? pictureRowsFor(count, room) : rowsFor(count, room, areFractions, longestText());
    float high =
        std::min(highest, (room.y - gap * static_cast<float>(rows.size() - 1)) / static_cast<float>(rows.size()));
    int most = rows.empty() ? 1 : rows[0];
    float wide = (room.x - gap * static_cast<float>(most - 1)) / static_cast<float>(most);
    if (pictures) high = std::min(high, wide + tileEdge);
    float all = high * static_cast<float>(rows.size()) + gap * static_cast<float>(rows.size() - 1);
    size_t next = 0;
    for (size_t row = 0; row < rows.size(); ++row)
        for (int i = 0; i < rows[row]; ++i) {
            Object* each = tiles[next++];
            each->setSizeDelta({wide, high});
            if (auto verdict = each->find("Verdict")) {  // low tiles have small ones, which leave their text free
                const float side = std::min(44.f, high * 0.42f);
                verdict->setSizeDelta({side, side});
            }
            // Each row is centred by its own number of tiles, so a shorter last row stands in the
            // middle. Four answers in a room of 400 by 256: two rows, tiles 192 wide and 120 high,
            // `left` is -200, and the centres lie at -104 and 104, the upper row at 68 and the
            // lower at -68.
            float left = -(static_cast<float>(rows[row]) * (wide + gap) - gap) / 2;
            each->setAnchoredPosition({left + wide / 2 + static_cast<float>(i) * (wide + gap),
                                       all / 2 - high / 2 - static_cast<float>(row) * (high + gap)});
        }
    writeOn(wide);
}

float AnswerOptions::longestText() const {  // in the size that all would like to have
    float most = 0;
    for (const auto& each : tiles) {
        const auto text = each->find("Txt")->get<Text>();
        TextStyle style = text->style();
        style.size = textSize;
        most = std::max(most, sizeOfText(text->text(), style).x);
    }
    return most;
}

void AnswerOptions::setTextSize(float size) {
    if (std::exchange(textSize, size) != size) sizesNew();
}

// Narrow tiles have narrow edges, and all answers are equally large. Only several words may need several lines.
void AnswerOptions::writeOn(float wide) {
    // Taken from the model and not from the dealt tiles, so that narrowing doesn't add up from one
    // layout to the next.
    Object::Edges edges = tile->find("Txt")->edges();
    edges.left = edges.right = std::min(edges.left, wide / 10);
    std::vector<Ref<Text>> texts;
    for (const auto& each : tiles) {
        texts.push_back(each->find("Txt")->get<Text>());
        texts.back()->object->setEdges(edges);
    }
    auto needsLines = [](const Ref<Text>& text) {
        const std::string& words = text->text();
        return text->style().wraps && words.find(' ') != words.npos && words.find_first_of("0123456789") == words.npos;
    };
    // A single answer of several words without a digit is enough to leave all texts as they are,
    // so that it can wrap.
    if (std::ranges::none_of(texts, needsLines)) writeAlike(texts, textSize, wide - edges.left - edges.right);
}

void AnswerOptions::deal(std::vector<std::string> wrong, const std::string& right) {
    wrong.push_back(right);
    chance().shuffle(wrong);
    dealInOrder(std::move(wrong), right);
}

void AnswerOptions::dealInOrder(std::vector<std::string> all, const std::string& right) {
    for (const auto& old : tiles) destroy(old);
    tiles.clear();
    values = std::move(all);
    // The right answer is found again by its text, whatever the order. If two are alike, the first
    // counts; if none is, `rightOne` becomes the number of answers and `rightOption` gives an
    // empty reference.
    rightOne = static_cast<int>(std::find(values.begin(), values.end(), right) - values.begin());
    for (size_t i = 0; i < values.size(); ++i) {
        Object* each = tile->copy("Option_" + std::to_string(i + 1));
        auto text = each->getBelow<Text>(true);
        text->set(withMinus(values[i]));
        auto fraction = each->find("Fraction");
        if (fraction && values[i].find('/') != std::string::npos) {
            text->object->setActive(false);
            fraction->setActive(true);
            fraction->get<ExpressionRow>()->show(values[i]);
        }
        each->setActive(true);
        tiles.emplace_back(each);
        each->setParent(object);
    }
    for (size_t i = 0; i < tiles.size(); ++i) {
        // The third tile starts at 0.25 + 2 * 0.05 = 0.35, is largest at 0.55 and has settled at
        // 0.7.
        const float arrives = firstArrives + eachLater * static_cast<float>(i);
        tiles[i]->setScale(0);
        scaleTo(tiles[i], grown(*tiles[i]), growing).delay(arrives);
        scaleTo(tiles[i], 1, settling).delay(arrives + growing);
    }
    // Otherwise a second deal in quick succession would play the sound twice.
    cancelCalls();
    after(firstArrives, &AnswerOptions::sing);
}

void AnswerOptions::sing() {
    if (isShown()) Audio::play("opening");
}

int choicesWanted() { return Children::get(answerChoices); }

void AnswerOptions::onOption(Object* pressed) { chosen(pressed, valueOf(pressed)); }

size_t AnswerOptions::longest() const {
    size_t most = 0;
    // Both parts of a fraction count on their own: "12/345" gives 3.
    for (const std::string& value : values)
        for (const std::string& number : split(value, "/")) most = std::max(most, number.size());
    return most;
}

std::string AnswerOptions::valueOf(const Object* option) const {
    for (size_t i = 0; i < tiles.size(); ++i)
        if (tiles[i] == option) return values[i];
    return {};
}

Ref<Object> AnswerOptions::rightOption() const {
    return rightOne < static_cast<int>(tiles.size()) ? tiles[rightOne] : Ref<Object>();
}

// The size goes back to 1 at once, because `choose` or an earlier `mark` may have left the tile
// larger.
void AnswerOptions::markOnly(Object& option, bool right) {
    unmark();
    markAnswer(option, right);
    scaleTo(&option, 1, 0);  // its place is left alone: it may still tremble from the last time
}

void AnswerOptions::mark(Object* pressed, bool right) {
    if (!pressed) return;
    markOnly(*pressed, right);
    if (right) return swell(*pressed);
    punchPosition(pressed, {gap, 0}, 0.8f, 8, 0.3f);
}

// Marks on other tiles stay: if just one may look chosen, `unmark` has to come first.
void AnswerOptions::choose(Object* pressed) {
    if (!pressed) return;
    if (auto frame = pressed->find("Mark")) {
        frame->setActive(true);
        frame->get<Image>()->setColour(colours::helper);
    }
    swell(*pressed);
}

// A tile whose longer side is 160 gets 1.1 times as large: 8 more at either end, half of the gap
// to its neighbour.
void AnswerOptions::swell(Object& option) { scaleTo(&option, grown(option), 0.2f).ease(Ease::Linear); }

void AnswerOptions::unmark() {
    for (const auto& each : tiles)
        if (each) unmarkAnswer(*each);
}

void AnswerOptions::reveal() {
    auto right = rightOption();
    if (!right) return;
    markOnly(*right, true);
    swell(*right);
    scaleTo(right, 1, 0.3f).delay(0.7f);
}

void AnswerOptions::leave() {
    if (isShown()) Audio::play("closing");
    for (const auto& each : tiles) {
        if (!each) continue;
        // A tile that is still arriving has delayed growth waiting, which would bring it back. The
        // tiles stay, shrunk to nothing, until the next deal destroys them.
        stopTweens(each);
        scaleTo(each, 0, 0.3f).ease(Ease::InQuad);
    }
}

void AnswerOptions::setShown(bool shown) { object->setActive(shown); }

void AnswerOptions::shareRoom(Object& panel, Vec leastPanel) {
    panel.get<Wide>()->follow();
    object->get<Wide>()->follow();
    if (leastPanel == Vec{}) return;
    Object::Edges edges = panel.edges();
    // What the panel has beyond its least size goes to the answers. If it has too little, `more`
    // is negative and the answers give room up.
    Vec more = panel.size() - leastPanel, size = object->sizeDelta();
    if (Wide::isNow()) {  // where they get wider, they begin below the header, as the panel does
        // How far the panel's top lies below that of the answers, if these are centred. With a top
        // edge of 100, a parent 800 high and answers 640 high it is 20: they become 620 high and
        // move down by 10, so their lower edge stays where it was.
        const float lower = edges.top - (object->parent()->size().y - object->size().y) / 2;
        const int count = static_cast<int>(tiles.size());
        const Vec high = object->size(), wide = high + Vec{more.x, -lower};
        // Decided before anything is shared out: wider but lower room can make the squares
        // smaller, and then both keep their places.
        if (pictures && largestSquares(count, high).side > largestSquares(count, wide).side) return;
        edges.right += more.x;
        object->setSizeDelta(size + Vec{more.x, -lower});
        object->setAnchoredPosition(object->anchoredPosition() - Vec{0, lower / 2});
    } else {
        edges.bottom += more.y;
        object->setSizeDelta(size + Vec{0, more.y});
    }
    panel.setEdges(edges);
}

void markAnswer(Object& answer, bool right) {
    unmarkAnswer(answer);
    // Both parts are optional. `choose` colours the same "Mark", so its colour is set anew each
    // time.
    if (auto veil = answer.find("Mark")) {
        veil->setActive(true);
        veil->get<Image>()->setColour(right ? colours::rightVeil : colours::wrongVeil);
    }
    if (auto sign = answer.find("Verdict")) {
        sign->setActive(true);
        sign->get<Image>()->setSprite(Sprite::named(right ? "check" : "cross"));
    }
}

void unmarkAnswer(Object& answer) {
    for (const char* sign : {"Mark", "Verdict"})
        if (auto part = answer.find(sign)) part->setActive(false);
}
