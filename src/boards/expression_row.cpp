/*
 * Turns lines of text with fractions, powers, roots, brackets and boxes into cells and fits them
 * into the row's rectangle. `show` splits each line into tokens, from which a `Reader` makes a
 * tree of parts and, in reading order, their cells. `arrange` measures the trees, chooses line
 * breaks and one font size for all lines, and places the cells. Measuring has to come before
 * breaking, sizing and placing, because these read the lengths kept in the parts. Those lengths
 * are counted in font sizes, so they stay valid when the size changes.
 */
#include "boards/expression_row.h"

#include <algorithm>

#include "engines/geometry/units.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/show/text.h"
#include "shell/colours.h"

namespace {
Registered<ExpressionRow> registered;

// Bounds the tokens from one call of `tokensOf`, so of one coloured piece of a line; what follows
// in that piece is left out.
constexpr size_t mostCells = 99;
constexpr float textSize = 100;  // of every text: its object is scaled

// All lengths are parts of the font size.
constexpr float half = 0.46f, boxHalf = 0.56f, bracketHalf = 0.53f, wordBelow = 0.68f, boxPlace = 0.62f, boxEdge = 0.3f,
                pictureWidth = 1;
constexpr float signGap = 0.22f, factorGap = 0.03f, boxGap = 0.12f;
// An exponent has `raised` of its base's font size, and its middle line lies `raisedBelowTop`
// under the top of the base.
constexpr float raised = 0.6f, raisedBelowTop = 0.1f;
constexpr float inFraction = 0.82f, lineOver = 0.1f, lineWidth = 0.07f, lineGap = 0.03f;
constexpr float hookWidth = 0.5f, rootOver = 0.1f, indexSize = 0.42f;
constexpr float betweenLines = 0.22f, mostApart = 0.7f;
constexpr float anyHeight = 1e6f;

// Stands before and after a word, so that blanks, digits and signs within it stay in one token.
constexpr char32_t wordEdge = U'\u00A0';

// Signs of the kind Alone are a token each, while digits, letters and boxes form runs. The point
// counts as a digit, so 3.5 is one token, but a comma stands alone.
enum class SignKind { Blank, Digit, Letter, Box, Alone };
SignKind kindOf(char32_t sign) {
    constexpr std::u32string_view alone = U"+-−*×÷/=<>:,^√∛()[]{}⟨⟩∘%\u00A0";
    if (sign == ' ') return SignKind::Blank;
    if ((sign >= '0' && sign <= '9') || sign == '.') return SignKind::Digit;
    if (sign == U'□' || sign == '_') return SignKind::Box;
    return alone.find(sign) != alone.npos ? SignKind::Alone : SignKind::Letter;
}

// "3x^2" is 3, x, ^ and 2; "cm²" and "d1" stay whole.
std::vector<std::string> tokensOf(const std::string& expression) {
    std::vector<std::string> tokens;
    std::u32string signs = decoded(expression);
    for (size_t at = 0; at < signs.size() && tokens.size() < mostCells;) {
        size_t start = at++;
        if (signs[start] == wordEdge) {
            // Without a second edge `find` gives npos, and the minimum makes that the last sign:
            // the word then runs to the end. Its edges stay in the token, because `isWord` looks
            // for them.
            at = std::min(signs.find(wordEdge, at), signs.size() - 1) + 1;
            tokens.push_back(encoded(signs.substr(start, at - start)));
            continue;
        }
        SignKind kind = kindOf(signs[start]);
        // The first sign decides: "□□" is one box with two places, but "□_" is two boxes.
        auto belongs = [&](char32_t sign) {
            if (kind == SignKind::Box) return sign == signs[start];
            return kind != SignKind::Alone &&
                   (kindOf(sign) == kind || (kind == SignKind::Letter && kindOf(sign) == SignKind::Digit));
        };
        while (at < signs.size() && belongs(signs[at])) ++at;
        if (kind != SignKind::Blank) tokens.push_back(encoded(signs.substr(start, at - start)));
    }
    return tokens;
}

bool isWord(const std::string& token) { return decoded(token)[0] == wordEdge; }
// Words count as signs, too: they end a factor, get the room of a sign, and a line may go on below
// before them. "−" and "×" are listed beside "-" and "*" because `fraction` asks about texts as
// they are shown.
bool isSign(const std::string& token) {
    return isWord(token) || token == "−" || token == "×" || token == "÷" || has("+-*/=<>:,", token);
}
// "⟨" isn't here, as `simple` hands it to `group`, which makes no cell for it. Its partner "⟩" is
// among the closing ones, since it has to end the line within.
bool isOpening(const std::string& token) { return has("([{", token); }
bool isClosing(const std::string& token) { return has(")]}⟩", token); }
bool isRoot(const std::string& token) { return token == "√" || token == "∛"; }
bool isBox(const std::string& token) { return kindOf(decoded(token)[0]) == SignKind::Box; }

// What was right or wrong has its colour.
struct Piece {
    std::string text;
    Colour colour;
};
constexpr Colour ruleColour{0xB4, 0x53, 0x09};

// Starts with an empty piece in ink, so `back` has something to give from the beginning. Tags
// don't nest: a closing one leads back to ink, whatever was open before.
std::vector<Piece> pieces(const std::string& line) {
    constexpr std::pair<std::string_view, Colour> tags[] = {
        {"<right>", colours::rightText}, {"<wrong>", colours::wrongText}, {"<rule>", ruleColour},
        {"</right>", colours::ink},      {"</wrong>", colours::ink},      {"</rule>", colours::ink}};
    std::vector<Piece> all{{"", colours::ink}};
    for (size_t at = 0; at < line.size();) {
        auto tag = std::find_if(std::begin(tags), std::end(tags),
                                [&](auto& each) { return line.compare(at, each.first.size(), each.first) == 0; });
        // A "<" that begins no tag, as in "a<b", stays in the text.
        if (tag == std::end(tags)) {
            all.back().text += line[at++];
        } else {
            all.push_back({"", tag->second});
            at += tag->first.size();
        }
    }
    return all;
}

// A word of blanks alone ends up as an empty text, which `wrapInto` takes for a gap.
std::string shownAs(const std::string& token) {
    if (isWord(token)) return trimmed(replaced(token, encoded(wordEdge), " "));
    return token == "*" ? "×" : token == "-" ? "−" : token;
}

Ref<Text> addText(Object* to, const std::string& text, Colour colour) {
    auto shown = to->add<Text>();
    shown->setColour(colour);
    shown->setStyle({.bold = true, .size = textSize, .wraps = false});
    shown->set(text);
    shown->takesTaps = false;
    return shown;
}
}  // namespace

// A part knows how much room it takes around the middle of its line, and puts itself anywhere in any size.
struct ExpressionRow::Part {
    // A line holds as many parts as it needs; a bracket its opening sign, a line and, if there was
    // one, its closing sign; a power its base and exponent; a root what is under it; a fraction
    // its top and bottom. `takeRoom` and `place` rely on this order.
    enum Kind { Text, Sign, Box, Picture, Line, Bracket, Power, Root, Fraction } kind = Line;
    Ref<Object> cell;  // of a text, sign or box; of a root its sign, of a fraction its line
    std::vector<Part> parts;
    int places = 0;
    bool isForSign = false;  // a box
    float width = 0, up = half, down = half;

    void measure();   // with all that is in it
    void takeRoom();  // around parts that are measured
    void place(Vec left, float size) const;
    float untilEquals() const;
    std::vector<Part> opened() const;
    void wrapInto(std::vector<Part>& lines, float most) const;

private:
    bool isUnit() const { return kind == Text && ::isUnit(cell->get<::Text>()->text()); }  // 12 cm
    bool isComma() const { return kind == Sign && cell->get<::Text>()->text() == ","; }
    // The order of the tests counts. A comma is a sign itself, so it has to be asked for first: it
    // stays close to what is before it, and has the gap of a sign behind it.
    static float gapBetween(const Part& a, const Part& b) {
        if (b.isComma()) return factorGap;
        if (a.kind == Sign || b.kind == Sign || a.isForSign || b.isForSign) return signGap;
        if (a.kind == Box && b.kind == Text && b.cell->get<::Text>()->text() == "%") return signGap;  // it is wide
        return a.kind == Box || b.kind == Box || b.isUnit() ? boxGap : factorGap;
    }
    void placeCell(Vec left, float size) const;
    void placeRoot(Vec left, float size) const;
};

void ExpressionRow::Part::measure() {
    // From the inside out, as `takeRoom` reads the lengths of the parts within.
    for (Part& part : parts) part.measure();
    takeRoom();
}

void ExpressionRow::Part::takeRoom() {
    // Parts are measured again on each layout, and a line only raises `up` and `down`, so all
    // three have to start anew.
    width = 0;
    up = down = half;
    switch (kind) {
        case Text:
        case Sign: {
            auto text = cell->get<::Text>();
            width = text->preferredWidth() / textSize;
            if (isOpening(text->text()) || isClosing(text->text())) up = down = bracketHalf;
            if (kind == Sign && signCount(text->text()) > 2) down = wordBelow;
            break;
        }
        case Box:
            width = static_cast<float>(places) * boxPlace + boxEdge;
            up = down = boxHalf;
            break;
        case Picture:
            width = pictureWidth;
            up = down = pictureWidth / 2;
            break;
        case Line:
        case Bracket:
            for (size_t i = 0; i < parts.size(); ++i) {
                width += parts[i].width + (i > 0 ? gapBetween(parts[i - 1], parts[i]) : 0);
                up = std::max(up, parts[i].up);
                down = std::max(down, parts[i].down);
            }
            // Equal above and below, because `place` stretches the brackets around their middle.
            if (kind == Bracket) up = down = std::max({up, down, bracketHalf});
            break;
        case Power:
            width = parts[0].width + factorGap + raised * parts[1].width;
            // For x^2 with 0.46 above and below each: 0.46 - 0.1 + 0.6 * 0.92 / 2 = 0.636.
            up = parts[0].up - raisedBelowTop + raised * (parts[1].up + parts[1].down) / 2;
            down = parts[0].down;
            break;
        case Root:
            width = hookWidth + parts[0].width + lineOver;
            up = parts[0].up + rootOver;
            down = parts[0].down;
            break;
        case Fraction:
            width = inFraction * std::max(parts[0].width, parts[1].width) + 2 * lineOver;
            // With a plain number on top this is 0.82 * 0.92 + 0.035 + 0.03, about 0.82.
            up = inFraction * (parts[0].up + parts[0].down) + lineWidth / 2 + lineGap;
            down = inFraction * (parts[1].up + parts[1].down) + lineWidth / 2 + lineGap;
            break;
    }
}

// `left` is the left end of the middle line and `size` the font size. Every cell is a child of the
// row itself, however deep its part lies, so no scale is inherited: inner parts get their full
// position and their own smaller size.
void ExpressionRow::Part::place(Vec left, float size) const {
    auto above = [&](float y) { return left + Vec{0, y * size}; };
    switch (kind) {
        case Text:
        case Sign:
        case Picture:
        case Box: placeCell(left, size); break;
        case Line:
        case Bracket:
            for (size_t i = 0; i < parts.size(); ++i) {
                if (i > 0) left.x += gapBetween(parts[i - 1], parts[i]) * size;
                parts[i].place(left, size);
                // Has to follow `place`, which sets an even scale. Around a plain fraction the
                // brackets become 0.82 / 0.53, about 1.55 times as high; part 1 is the line
                // between them.
                if (kind == Bracket && i != 1) parts[i].cell->setScale(Vec{1, up / bracketHalf} * (size / textSize));
                left.x += parts[i].width * size;
            }
            break;
        case Power:
            parts[0].place(left, size);
            parts[1].place(above(parts[0].up - raisedBelowTop) + Vec{(parts[0].width + factorGap) * size, 0},
                           raised * size);
            break;
        case Root:
            placeRoot(left, size);
            parts[0].place(left + Vec{hookWidth * size, 0}, size);
            break;
        case Fraction: {
            placeCell(left, size);
            for (int i : {0, 1}) {
                const Part& part = parts[i];
                // The top stands on the fraction line with its `down`, the bottom hangs from it
                // with its `up`. For plain numbers that is 0.035 + 0.03 + 0.82 * 0.46, about 0.44
                // from the line.
                float middle = lineWidth / 2 + lineGap + inFraction * (i == 0 ? part.down : part.up);
                part.place(above(i == 0 ? middle : -middle) + Vec{(width - inFraction * part.width) / 2 * size, 0},
                           inFraction * size);
            }
            break;
        }
    }
}

void ExpressionRow::Part::placeCell(Vec left, float size) const {
    cell->setAnchoredPosition(left + Vec{width * size / 2, 0});
    // Laid out at font size 100 and then scaled: at size 50 a width of 1.54 is 154, shown as 77.
    cell->setSizeDelta(Vec{width, kind == Fraction ? lineWidth : up + down} * textSize);
    cell->setScale(size / textSize);
}

// Drawn anew each time, since the hook follows the height of what is under it and the bar its
// width. The points count from the left end of the middle line, and are then moved so that they
// count from the middle of the cell.
void ExpressionRow::Part::placeRoot(Vec left, float size) const {
    float top = up - rootOver / 2 - raisedBelowTop / 2, foot = raisedBelowTop - down;
    Vec middle{width / 2, 0};
    std::vector<Vec> points{{0.04f, 0.02f}, {0.13f, 0.07f}, {0.26f, foot}, {0.44f, top}, {width - 0.03f, top}};
    for (Vec& point : points) point = (point - middle) * textSize;
    Shape sign;
    sign.line(points, lineWidth * textSize);
    cell->get<Drawing>()->setShape(std::move(sign));
    placeCell(left, size);
    if (auto index = cell->find("Index")) index->setAnchoredPosition((Vec{0.13f, 0.3f} - middle) * textSize);
}

// Reads an expression from the left and makes its cells in that order.
struct ExpressionRow::Reader {
    ExpressionRow& row;
    std::vector<std::string> tokens;
    std::vector<Colour> colours;  // of each token
    size_t at = 0;

    Reader(ExpressionRow& row, const std::string& line) : row(row) {
        for (const Piece& piece : pieces(line)) {
            auto more = tokensOf(piece.text);
            tokens.insert(tokens.end(), more.begin(), more.end());
            // Only the new tokens get this colour; earlier ones keep theirs. As each piece is
            // split alone, a token never reaches across a tag.
            colours.resize(tokens.size(), piece.colour);
        }
    }

    bool isNext(bool (*kind)(const std::string&)) const { return at < tokens.size() && kind(tokens[at]); }
    bool isNext(const char* token) const { return at < tokens.size() && tokens[at] == token; }

    // Uses up the token at `at`, so whoever needs its colour afterwards has to read it before.
    // Names go on counting over all lines: ans_1, ans_2 and so on.
    Part newCell(Part::Kind kind, const std::string& text = "") {
        Part part{.kind = kind, .cell = Object::make("ans_" + std::to_string(row.all.size() + 1), row.object)};
        if (kind == Part::Text || kind == Part::Sign) addText(part.cell, shownAs(text), colours[at]);
        row.all.push_back(part.cell);
        ++at;
        return part;
    }

    Part line(bool inBracket) {
        Part line;
        bool afterFactor = false;
        while (at < tokens.size() && !(inBracket && isClosing(tokens[at]))) {
            // Without a factor before it there is nothing to put on top, and the sign is shown as
            // it is.
            bool divides = isNext("/") || (row.fractions && isNext("÷"));
            if (divides && afterFactor) {
                // `fraction` first takes the top out of `line.parts`, then the fraction goes in
                // its place. It needs at least one part there, which `afterFactor` ensures. In
                // 1/2/3 all of 1/2 stands above 3.
                line.parts.push_back(fraction(line.parts));
            } else if (isNext("∘")) {
                line.parts.push_back(signBox());
                afterFactor = false;
            } else if (isNext(isSign)) {
                // In "-3" or "= -3" the minus is a text and stands close to its number; in "5 - 3"
                // it is a sign with wide gaps.
                bool isOfNumber = !afterFactor && (isNext("-") || isNext("+"));
                line.parts.push_back(newCell(isOfNumber ? Part::Text : Part::Sign, tokens[at]));
                afterFactor = false;
            } else {
                line.parts.push_back(factor());
                afterFactor = true;
            }
        }
        return line;
    }

    // All of 3x stands above the line in 3x/4.
    Part fraction(std::vector<Part>& before) {
        // A minus that belongs to a number is a text, but has to end the search as well: in -3/4
        // it stays before the fraction.
        auto isFactor = [](const Part& part) {
            return part.kind != Part::Sign && !part.isForSign &&
                   !(part.kind == Part::Text && isSign(part.cell->get<::Text>()->text()));
        };
        // Searching backwards, `base` gives the place just behind the last part that is no factor:
        // in 2+3x/4 that is the 3.
        auto first = std::find_if_not(before.rbegin(), before.rend(), isFactor).base();
        if (before.back().kind == Part::Line) first = before.end() - 1;  // a group says itself what is above
        Part top;
        top.parts.assign(std::make_move_iterator(first), std::make_move_iterator(before.end()));
        before.erase(first, before.end());
        Colour colour = colours[at];
        Part fraction = newCell(Part::Fraction);
        fraction.cell->add<Image>()->setSprite(Sprite::named("line"));
        fraction.cell->get<Image>()->setColour(colour);
        fraction.parts = {std::move(top), signedFactor()};
        return fraction;
    }

    // What follows "/", "^" or a root: just one factor, so in 3/4x the x stands behind the
    // fraction. If a sign, a closing bracket or the end comes instead, the part stays empty.
    Part signedFactor() {
        Part part;
        if (isNext("∘")) part.parts.push_back(signBox());
        if (isNext("-")) part.parts.push_back(newCell(Part::Text, "-"));
        if (at < tokens.size() && !isClosing(tokens[at]) && !isSign(tokens[at])) part.parts.push_back(factor());
        return part;
    }

    Part factor() {
        Part base = simple();
        while (isNext("^")) {
            ++at;
            Part power{.kind = Part::Power};
            power.parts.push_back(std::move(base));
            // This reads further powers itself, so x^2^3 has 2^3 as its exponent.
            power.parts.push_back(signedFactor());
            base = std::move(power);
        }
        return base;
    }

    Part simple() {
        const std::string token = tokens[at];
        // A power without a base: the sign is skipped and an empty line is its base.
        if (token == "^") {
            ++at;
            return {};
        }
        if (isBox(token)) return box(static_cast<int>(decoded(token).size()));
        if (isRoot(token)) return root(token == "∛");
        if (token == "⟨") return group();
        if (row.shapes.contains(token)) return picture(row.shapes[token]);
        Part first = newCell(Part::Text, token);
        if (!isOpening(token)) return first;
        Part bracket{.kind = Part::Bracket};
        bracket.parts.push_back(std::move(first));
        bracket.parts.push_back(line(true));
        // At the end of the tokens the closing sign may be absent; the bracket then has two parts.
        if (at < tokens.size()) bracket.parts.push_back(newCell(Part::Text, tokens[at]));
        return bracket;
    }

    Part group() {
        ++at;
        Part group = line(true);
        if (at < tokens.size()) ++at;
        return group;
    }

    Part box(int places) {
        Colour colour = colours[at];
        Part part = newCell(Part::Box);
        part.places = places;
        part.cell->add<Image>()->setSprite(Sprite::named("cell"));
        Object* text = Object::make("Txt", part.cell);
        text->setAnchors({0, 0}, {1, 1});
        text->setSizeDelta({-12, 0});
        TextStyle style = addText(text, "", colour)->style();
        style.leastSize = textSize / 2;  // a wrong answer may be longer
        text->get<::Text>()->setStyle(style);
        row.empty.push_back(part.cell);
        return part;
    }

    Part signBox() {
        Part part = box(1);
        // Gives the box the gaps of a sign, and lets a line go on below before it.
        part.isForSign = true;
        return part;
    }

    Part picture(const ColouredShape& shape) {
        Part part = newCell(Part::Picture);
        auto image = part.cell->add<Image>();
        image->setSprite(shape.sprite);
        image->setColour(shape.colour);
        image->takesTaps = false;
        return part;
    }

    Part root(bool isCube) {
        Colour colour = colours[at];
        Part part = newCell(Part::Root);
        part.cell->add<Drawing>()->setColour(colour);
        if (isCube) {
            Object* index = Object::make("Index", part.cell);
            addText(index, "3", colour);
            index->setScale(indexSize);
        }
        // Read after the root's own cell is made, which keeps the cells in reading order.
        part.parts.push_back(signedFactor());
        return part;
    }
};

void ExpressionRow::fields(Fields& f) {
    f.may("text", written);
    f.may("fontSize", largest);
    f.may("fractions", fractions);
    f.may("align", align);
    f.may("hangs", hangs);
    f.may("breaks", breaks);
    f.may("worthTwoLines", worthTwoLines);
    f.may("enough", enough);
    f.may("readable", readable);
}

void ExpressionRow::woken() {
    object->setFixedDirection(true);
    // If `show` has already run, its expression must not be replaced by building again.
    if (!lines) show(written);
}

void ExpressionRow::show(const std::string& expression) {
    destroyChildren(object);
    all.clear();
    empty.clear();
    written = expression;
    lines = std::make_shared<std::vector<Part>>();
    for (const std::string& line : split(expression, "\n")) {
        Reader reader(*this, line);
        lines->push_back(reader.line(false));
    }
    sizesNew();
}

// --- lines under each other ---

// Where its first "=", "<" or ">" begins; less than 0: it has none.
float ExpressionRow::Part::untilEquals() const {
    // Looks only at the line's own parts: a sign within brackets or a fraction doesn't count.
    float x = 0;
    for (size_t i = 0; i < parts.size(); ++i) {
        if (i > 0) x += gapBetween(parts[i - 1], parts[i]);
        if (parts[i].kind == Sign && has("=<>", parts[i].cell->get<::Text>()->text())) return x;
        x += parts[i].width;
    }
    return -1;
}

struct ExpressionRow::Block {
    explicit Block(const std::vector<Part>& lines, bool hangs, bool aligns = true) : hangs(hangs), hasEquals(aligns) {
        float right = 0;
        for (const Part& line : lines)
            if (line.untilEquals() == 0) sign = line.parts[0].width + signGap;
        for (const Part& line : lines) {
            float here = untilEquals(line);
            // One line without such a sign is enough to give up aligning, unless some line begins
            // with one.
            hasEquals &= here >= 0 || sign > 0;
            equals = std::max(equals, here);
            right = std::max(right, line.width - here);
            width = std::max(width, line.width);
            height += line.up + line.down + betweenLines;
        }
        height -= betweenLines;
        hasEquals &= lines.size() > 1;
        // The longest left side and the longest right side may be from different lines: 0.5 + 2.5
        // and 2 + 0.5 need 4.5, more than either line.
        if (hasEquals) width = equals + right;
    }
    // Where other lines begin with it, a line without one begins behind it.
    float untilEquals(const Part& line) const {
        float until = line.untilEquals();
        // `arrange` begins a line at `equals` minus this, so `-sign` moves it to the right, past
        // the sign, and 0 puts it level with the sign.
        return until < 0 && sign > 0 ? (hangs ? -sign : 0) : until;
    }
    float sizeIn(Vec room, float largest) const {
        // The tightest of three limits: 8 wide and 2 high in a room of 400 by 300 allows 50 and
        // 150, so 50 if `largest` is 60. The 0.1 keeps an empty line from dividing by zero.
        return std::min({largest, room.x / std::max(width, 0.1f), room.y / height});
    }
    bool hangs, hasEquals;
    float equals = 0, width = 0, height = 0;
    float sign = 0;  // the room of a sign of equality that begins a line
};

// "=" stands below "=", unless that makes small what is written.
ExpressionRow::Block ExpressionRow::blockOf(const std::vector<Part>& shown, Vec room) const {
    constexpr float small = 36;
    const Block aligned(shown, hangs), loose(shown, hangs, false);
    const float size = aligned.sizeIn(room, largest);
    return size < small && size < loose.sizeIn(room, largest) ? loose : aligned;
}

Vec ExpressionRow::extent() const {
    if (!lines) return {};
    for (Part& line : *lines) line.measure();
    Block block(*lines, hangs);
    return {block.width, block.height};
}

float ExpressionRow::preferredWidth() const { return lines ? extent().x * largest : -1; }
float ExpressionRow::preferredHeight(float width) const {
    if (!lines) return -1;
    // Without a given width it takes what the unbroken lines need at full size. The height is left
    // open, so that only the width limits the font size.
    Vec room{width > 0 ? width : extent().x * largest, anyHeight};
    for (Part& line : *lines) line.measure();
    const std::vector<Part> shown = linesIn(room);
    const Block block = blockOf(shown, room);
    return block.height * block.sizeIn(room, largest);
}

// Needs the lines, so `show` must have run before.
float ExpressionRow::sizeIn(float width) const {
    for (Part& line : *lines) line.measure();
    const Vec room{width, anyHeight};
    return blockOf(linesIn(room), room).sizeIn(room, largest);
}

void ExpressionRow::setSize(float fontSize) {
    if (std::exchange(largest, fontSize) != fontSize) sizesNew();
}
void ExpressionRow::setAlign(Align newAlign) {
    if (std::exchange(align, newAlign) != newAlign) sizesNew();
}

// With what stands in its brackets side by side, as if there were none.
std::vector<ExpressionRow::Part> ExpressionRow::Part::opened() const {
    // Fractions, powers and roots stay whole. Brackets become plain texts among the others, so
    // they are no longer stretched.
    std::vector<Part> all;
    for (const Part& part : parts) {
        if (part.kind != Bracket && part.kind != Line)
            all.push_back(part);
        else
            for (Part& inner : part.opened()) all.push_back(std::move(inner));
    }
    return all;
}

// What would be small goes on in more lines: as large as it can be, but in fewer if that is enough or hardly smaller.
// Only what would be hard to read is cut within brackets, too.
std::vector<ExpressionRow::Part> ExpressionRow::linesIn(Vec room) const {
    constexpr float smallest = 0.2f, step = 0.95f;  // parts of the full size
    const float whole = blockOf(*lines, room).sizeIn(room, largest) / largest;
    if (!breaks || whole >= enough) return *lines;
    std::vector<Part> best, open;
    for (const Part& line : *lines) open.push_back({.parts = line.opened()});
    // Breaking has to gain something: sizes that aren't above `whole` times `worthTwoLines` aren't
    // tried.
    float until = std::max(smallest, whole * worthTwoLines);
    for (float part = 1; part > until; part *= step) {
        std::vector<Part> all;
        for (const Part& line : part > readable ? *lines : open) line.wrapInto(all, room.x / (part * largest));
        // The lines may fit in width but be too many for the height, or one of them couldn't be
        // cut. Then the next size, 5% smaller, is tried.
        if (blockOf(all, room).sizeIn(room, largest) < part * largest * step) continue;
        // The first size that fits is the largest. Smaller ones are still tried down to this
        // limit: if it was 0.9 and `worthTwoLines` is 1.5, down to 0.6, or to `enough` if that is
        // less.
        if (best.empty()) until = std::max(until, std::min(enough, part / worthTwoLines));
        // Only fewer lines replace the best; with equally many the larger size stays.
        if (best.empty() || all.size() < best.size()) best = std::move(all);
    }
    return best.empty() ? *lines : best;
}

// A line goes on below before a sign: best where a gap keeps the right answer away from a wrong one, else before "=".
void ExpressionRow::Part::wrapInto(std::vector<Part>& lines, float most) const {
    auto isSign = [](const Part& part, const char* sign) {
        return part.kind == Sign && part.cell->get<::Text>()->text() == sign;
    };
    // Each round cuts off one line. Breaks are never noted at `begin`, so every line gets at least
    // one part and the loop ends.
    for (auto begin = parts.begin(); begin != parts.end();) {
        while (isSign(*begin, "") && begin + 1 != parts.end()) ++begin;
        auto any = parts.end(), equals = parts.end(), gap = parts.end(), part = begin;
        for (float taken = 0; part != parts.end(); ++part) {
            const bool isName = isSign(*part, "=") && part - begin < 2 && begin->kind == Text;  // "P =" stays whole
            if (part != begin) taken += gapBetween(*(part - 1), *part);
            // Tested before the sign's own width is added, as the sign would go below. Each kind
            // keeps its last place within `most`. If there is none, the rest stays together, too
            // wide, and `linesIn` judges the size that leaves.
            if (part != begin && (part->kind == Sign || part->isForSign) && !isName && taken <= most)
                (isSign(*part, "") ? gap : isSign(*part, "=") ? equals : any) = part;
            taken += part->width;
            if (taken > most && std::min({any, equals, gap}) != parts.end()) break;
        }
        // If everything fitted, `part` is at the end and no noted break is used.
        const auto end = part == parts.end() ? part : gap != parts.end() ? gap : equals != parts.end() ? equals : any;
        lines.push_back({.parts = {begin, end}});
        lines.back().takeRoom();
        begin = end;
    }
}

void ExpressionRow::arrange() {
    if (!lines || lines->empty()) return;
    for (Part& line : *lines) line.measure();
    Vec room = object->size();
    std::vector<Part> shown = linesIn(room);
    const Block block = blockOf(shown, room);
    const float size = block.sizeIn(room, largest), free = room.y / size - block.height;
    // Free height is shared out between, above and below the lines: with 2.94 free, two lines
    // would get 0.98 each time, but 0.7 is the most.
    const float apart = breaks ? 0 : std::min(mostApart, free / static_cast<float>(shown.size() + 1));
    float y = (block.height + apart * static_cast<float>(shown.size() - 1)) * size / 2;
    for (const Part& line : shown) {
        float left =
            block.hasEquals ? block.equals - block.untilEquals(line) : alignPart(align).x * (block.width - line.width);
        // Positions count from the middle of the row. In a room of 400, a block 300 wide with an
        // alignment part of 0.5 begins at 50 - 200 = -150.
        left = left * size + alignPart(align).x * (room.x - block.width * size) - room.x / 2;
        line.place({left, y - line.up * size}, size);
        y -= (line.up + line.down + betweenLines + apart) * size;
    }
}

bool ExpressionRow::leavesFree(const Rect& place) const {
    // Compares in world coordinates where the cells stand now, so they must have been arranged.
    // Without cells everything is free.
    return std::all_of(all.begin(), all.end(),
                       [&](const Ref<Object>& cell) { return intersected(cell->worldRect(), place).isEmpty(); });
}

void ExpressionRow::setColour(Colour colour, size_t firstCell, size_t count) {
    // Cells count through all lines in reading order. Subtracting `firstCell` instead of adding
    // `count` to it keeps a very large `count` from overflowing. In boxes only the text changes
    // colour, not the frame.
    for (size_t i = firstCell; i < all.size() && i - firstCell < count; ++i)
        for (Graphic* graphic : all[i]->allBelow<Graphic>())
            if (std::find(empty.begin(), empty.end(), all[i]) == empty.end() || dynamic_cast<Text*>(graphic))
                graphic->setColour(colour);
}
