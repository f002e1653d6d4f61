/*
 * Cuts a line of algebra into terms and cleans up the signs of a line put together from parts. The
 * cutting has two passes: termTexts glues numbers and signs into pieces, then termsOf walks over
 * the pieces from left to right and notes sign, side and bracket of each, carrying the open
 * bracket along. So 2(4x+3)=30 falls into 2, (4x, +3, )= and 30.
 */
#include "engines/algebra/terms.h"

#include <algorithm>
#include <initializer_list>

#include "platform/data/characters.h"
#include "platform/data/contains.h"

namespace {

std::string_view takeToken(std::string_view& text) {  // a number or one sign
    std::size_t length = 0;
    while (length < text.size() && isDigit(text[length])) ++length;
    // A sign such as ÷ takes several bytes in UTF-8; those after the first start with the bits 10
    // and must stay with it.
    if (!length) {
        length = 1;
        while (length < text.size() && (text[length] & 0xC0) == 0x80) ++length;
    }
    std::string_view token = text.substr(0, length);
    text.remove_prefix(length);
    return token;
}

// True if the token goes on with the current piece. A sign, root or bracket pulls in what follows
// it, and a letter joins its number, but after "=" a new piece starts.
bool staysWith(std::string_view before, std::string_view token) {
    if (isOneOf(before, {"+", "-", "*", "÷", "[", "]", "{", "}", "(", ")", "√", "∛", "^"})) return true;
    if (isOneOf(token, {"x", "X", "y", "Y"})) return before != "=";
    return isOneOf(token, {"^", "÷"});
}

std::vector<std::string> termTexts(std::string_view equation) {
    std::vector<std::string> texts;
    std::string_view before;
    while (!equation.empty()) {
        std::string_view token = takeToken(equation);
        if (!texts.empty() && staysWith(before, token))
            texts.back() += token;
        else
            texts.emplace_back(token);
        before = token;
    }
    return texts;
}
}  // namespace

std::vector<AlgebraTerm> termsOf(std::string_view equation) {
    std::vector<AlgebraTerm> terms;
    int open = 0, next = 1;
    bool right = false;
    for (std::string& text : termTexts(equation)) {
        AlgebraTerm term;
        if (has(text, "(")) {
            term.sign = "(";
            // In 2(4x+3) the 2 was stored before its bracket was seen, so it gets the bracket's
            // number afterwards.
            if (!terms.empty() && text[0] == '(' && terms.back().text != "=") terms.back().bracketId = next;
            open = next;
        }
        term.bracketId = open;
        if (has(text, ")")) {
            term.sign = ")";
            ++next;
            // Here the piece already holds what follows the bracket, as in ")+3", so it counts as
            // outside.
            if (text.size() > 1 && isOneOf(text.substr(0, 2), {")=", ")+", ")-"})) term.bracketId = 0;
            open = 0;
        }
        // Later checks overwrite earlier ones: a plus or minus wins over a bracket, and ÷ wins
        // over them all.
        if (has(text, "+"))
            term.sign = "+";
        else if (has(text, "-"))
            term.sign = "-";
        term.hasLetter = text.find_first_of("xXyY") != text.npos;
        term.isRightSide = right = right || text == "=";
        if (has(text, "÷")) {
            term.sign = "÷";
            term.divisor = split(text, "÷")[1];
        }
        term.text = std::move(text);
        terms.push_back(std::move(term));
    }
    return terms;
}

std::string tidied(std::string text) {
    if (text.starts_with('+')) text.erase(0, 1);
    // Has to come before the check for an empty side: "3x=+" first becomes "3x=" and then "3x=0".
    text = replaced(std::move(text), "=+", "=");
    if (text.ends_with('=')) text += '0';
    if (text.starts_with('=')) text.insert(0, "0");
    text = replaced(std::move(text), "--", "+");
    text = replaced(std::move(text), "-+", "-");
    text = replaced(std::move(text), "+-", "-");
    for (std::size_t i = 0; i + 1 < text.size(); ++i) {
        // A 1 that ends a longer number stays: 1x becomes x, but 11x is left alone.
        bool alone = text[i] == '1' && (text[i + 1] == 'x' || text[i + 1] == 'y') && (i == 0 || !isDigit(text[i - 1]));
        if (alone) text.erase(i, 1);
    }
    return text;
}
