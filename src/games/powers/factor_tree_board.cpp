/*
 * Draws a factor tree: show() builds its blocks, signs and branches anew, and arrange() gives them
 * size and place for the room there is. Nodes are found by their id, which counts from 1 in the
 * order of nodesOf(), so the blocks and places of a node lie at id - 1. Each part also keeps its
 * row, by which whole rows can be made faint.
 */
#include "games/powers/factor_tree_board.h"

#include <algorithm>
#include <cmath>

#include "platform/show/text.h"

namespace {
Registered<FactorTreeBoard> registered;
constexpr float largest = 104, columnGap = 1.36f, rowGap = 1.4f;  // from one to the next, in blocks
constexpr float digitSize = 0.56f, timesSize = 0.6f, branchWidth = 7, faint = 0.33f;
constexpr Colour bark{0x8B, 0x9C, 0xBE};

void addText(Object* to, const std::string& text) {
    auto shown = to->add<Text>();
    shown->setStyle({.bold = true, .leastSize = 12, .wraps = false});
    shown->set(text);
    shown->takesTaps = false;
}
}  // namespace

Object* FactorTreeBoard::add(const std::string& name, int row) {
    Object* part = Object::make(name, object);
    part->add<Fade>();
    parts.push_back({part, row});
    return part;
}

void FactorTreeBoard::show(const FactorNode& newTree) {
    object->setFixedDirection(true);
    destroyChildren(object);
    // These lists refer to the objects just destroyed.
    blocks.clear(), parts.clear(), branches.clear();
    tree = newTree;
    places = treePlaces(tree);
    // One drawing for each row, so that the branches fade together with the numbers they lead to.
    // Nothing leads to the first row.
    for (int row = 2; row <= places.rows; ++row) {
        Object* lines = add("Branches_" + std::to_string(row), row);
        lines->add<Drawing>()->setColour(bark);
        lines->get<Drawing>()->takesTaps = false;
        branches.push_back({lines, row});
    }
    for (const FactorNode* node : nodesOf(tree)) {
        // One sign for each pair of factors, made at the left one. It bears the id of the parent,
        // by which arrange() finds it, but fades with the row of the factors.
        if (node->isLeft) addText(add("Times_" + std::to_string(node->parentId), node->row), "×");
        Object* block = add("Number_" + std::to_string(node->id), node->row);
        // In the list and with its image before dress(), which looks both up.
        blocks.emplace_back(block);
        block->add<Image>();
        dress(node->id, false);
        Object* text = Object::make("Txt", block);
        text->setAnchors({0, 0}, {1, 1});
        text->setSizeDelta({-12, 0});
        addText(text, std::to_string(node->number));
    }
    sizesNew();
}

void FactorTreeBoard::dress(int id, bool isNext) {
    static const Sprite sprites[] = {Sprite::named("cell"), Sprite::named("cell-now"), Sprite::named("cell-round"),
                                     Sprite::named("cell-round-now")};
    bool isPrime = nodesOf(tree)[id - 1]->isPrime();
    // A prime that is next takes 2 + 1, the last of the four.
    block(id)->get<Image>()->setSprite(sprites[2 * isPrime + isNext]);
}

void FactorTreeBoard::lightRows(int upTo) {
    for (const Part& part : parts) part.object->get<Fade>()->setAlpha(part.row > upTo ? faint : 1);
}

void FactorTreeBoard::arrange() {
    // There may be room to arrange before show() has built a tree.
    if (blocks.empty()) return;
    Vec count{static_cast<float>(places.columns) - 1, static_cast<float>(places.rows) - 1}, room = object->size();
    // Four columns are three steps and one block wide, 3 * 1.36 + 1 = 5.08 blocks; four rows take
    // 5.2. In a room of 600 by 520 that allows 118 and 100, so the side is 100, and the steps
    // below become 167 and 140. One column or row alone has no steps, hence the 1 there as least
    // divisor.
    float side = std::min({largest, room.x / (count.x * columnGap + 1), room.y / (count.y * rowGap + 1)});
    // Broad trees may spread, so that their branches are seen.
    Vec step{std::min(side * 2, (room.x - side) / std::max(count.x, 1.f)),
             std::min(side * 1.7f, (room.y - side) / std::max(count.y, 1.f))};
    auto at = [&](int id) {
        // Counted from the middle, and turned over, as rows count downwards and y upwards.
        Vec place = places.at[id - 1] - count / 2;
        return Vec{place.x * step.x, -place.y * step.y};
    };
    auto nodes = nodesOf(tree);
    for (const FactorNode* node : nodes) {
        Object* shown = block(node->id);
        shown->setSizeDelta({side, side});
        shown->setAnchoredPosition(at(node->id));
        shown->find("Txt")->get<Text>()->setSize(side * digitSize);
    }
    for (const Part& branch : branches) {
        Shape lines;
        for (const FactorNode* node : nodes) {
            if (node->row != branch.row) continue;
            Vec from = at(node->parentId), to = at(node->id), way = to - from;
            // The longer part of the way is cut to half a side. With side 100 and a way of (60,
            // -120) this is (25, -50), while the round block of a prime is met at (22, -45). The
            // upper end is a square in any case, since a number with factors is no prime.
            Vec beside = way * (side / 2 / std::max(std::abs(way.x), std::abs(way.y)));  // to the edge of a square
            Vec around = way * (side / 2 / way.length());
            lines.line({from + beside, to - (node->isPrime() ? around : beside)}, branchWidth);
        }
        branch.object->get<Drawing>()->setShape(std::move(lines));
    }
    for (const FactorNode* node : nodes) {
        if (node->isPrime()) continue;
        Object* times = object->find("Times_" + std::to_string(node->id));
        times->setSizeDelta({side, side});
        // In the column of the parent, at the height of its factors. Primes were passed over, as
        // they have neither factors nor a sign.
        times->setAnchoredPosition({at(node->id).x, at(node->children[0].id).y});
        times->get<Text>()->setSize(side * timesSize);
    }
}
