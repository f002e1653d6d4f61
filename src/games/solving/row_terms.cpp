/*
 * Cuts a row into terms in a single pass. The constructor calls read() until the position reaches
 * the end, and factor() and divisor() move that position on as they collect boxes. Terms hold the
 * places of their boxes in the row, not copies.
 */
#include "games/solving/row_terms.h"

#include <algorithm>

#include "platform/data/contains.h"

std::vector<int> boxesFromTo(int from, int end) {
    std::vector<int> all;
    for (int box = from; box < end; ++box) all.push_back(box);
    return all;
}

// The right side begins behind the "=", so one less leaves the "=" out. The row needs an "=" with
// something behind it.
std::vector<int> Terms::leftSide() const { return boxesFromTo(0, rightSide.front() - 1); }

std::vector<int> Terms::factor() {  // with its sign, up to the next one
    // At a bracket or an "=" this returns nothing and doesn't move, which is how read() tells the
    // cases apart.
    const int from = at;
    if (is("+-")) ++at;
    while (at < std::ssize(boxes) && !is("+-=()÷")) ++at;
    return boxesFromTo(from, at);
}

std::vector<int> Terms::divisor() {
    const int line = at;
    if (is("÷")) ++at, factor();
    return boxesFromTo(line, at);
}

void Terms::read() {
    const size_t begin = all.size();
    const bool isRight = !rightSide.empty();
    std::vector<int> first = factor();
    if (is("(")) {
        for (++at; !is(")") && at < std::ssize(boxes);) all.push_back({factor()});
        ++at;
        const std::vector<int> below = divisor();
        // With nothing in front of the bracket, the factor may stand behind it.
        if (first.empty() && !is("+-")) first = factor();
        // A lone "+" in front thereby becomes no factor, while a lone "-" stays and counts as -1.
        if (!first.empty() && boxes[first[0]].text == "+") first.erase(first.begin());
        for (size_t i = begin; i < all.size(); ++i) all[i].factor = first, all[i].divisor = below;
    } else if (!first.empty()) {
        all.push_back({first});
        all.back().divisor = divisor();
    } else if (++at; !isRight) {  // "="
        rightSide = boxesFromTo(at, static_cast<int>(boxes.size()));
    }
    for (size_t i = begin; i < all.size(); ++i) {
        Term& term = all[i];
        for (int box : term.boxes) term.text += boxes[box].text;
        // Without x or y the search gives npos; the minimum turns that into an empty letter.
        term.letter = term.text.substr(std::min(term.text.find_first_of("xy"), term.text.size()));
        term.isRight = isRight;
    }
}

std::string withSign(const std::string& term) { return isOneOf(term.substr(0, 1), {"+", "-"}) ? term : "+" + term; }

// The sign is made explicit first: "3" gives "-3" and "-2x" gives "+2x".
std::string opposite(const std::string& term) {
    const std::string all = withSign(term);
    return (all[0] == '+' ? "-" : "+") + all.substr(1);
}
