#include "boards/column/board.h"

#include <algorithm>
#include <set>

#include "boards/answer_box.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "shell/colours.h"

namespace {
Registered<ColumnBoard> registered;

constexpr float smallRow = 0.62f, ruleRoom = 0.16f, cellPart = 0.9f, digitPart = 0.72f, smallDigitPart = 0.9f;
constexpr float lineBox = 0.68f, lineDigit = 0.46f, lineSign = 0.76f;  // in one line numbers stand as in a text
constexpr float remainderGap = 0.7f, remainderSize = 0.56f;
constexpr float countRoom = 0.42f, digitFoot = 0.31f;
constexpr float ruleWidth = 8;
constexpr float margin = 48, largestUnit = 150, tightest = 0.8f, bracketGap = 0.4f, pointGap = 0.16f,
                decimalPitch = 0.78f, boxGap = 0.08f;

bool sameCells(const ColumnPlan& a, const ColumnPlan& b) {
    auto same = [](const ColumnCell& x, const ColumnCell& y) {
        return x.row == y.row && x.column == y.column && x.kind == y.kind && x.text.size() == y.text.size() &&
               x.asked == y.asked && x.name == y.name && x.room == y.room && (x.struckAt >= 0) == (y.struckAt >= 0);
    };
    return a.rows.size() == b.rows.size() && a.rules.size() == b.rules.size() &&
           std::equal(a.cells.begin(), a.cells.end(), b.cells.begin(), b.cells.end(), same);
}

// The places behind the points of a product are counted in these rows.
bool countsPlaces(const ColumnPlan& plan, size_t row) {
    bool isProduct = false, hasPoint = false;
    for (const ColumnCell& cell : plan.cells) {
        isProduct |= cell.why == CellWhy::Times;
        hasPoint |= cell.kind == CellKind::Point && cell.row == static_cast<int>(row);
    }
    return isProduct && hasPoint;
}

// How high a working is: rows, and the rules between them. A division may need more of both once a digit of the
// quotient has slipped, so there is room for the longest one from the start.
struct Height {
    float rows = 0, rules = 0;
};
Height heightOf(const ColumnPlan& plan, bool mayGrow) {
    Height height;
    for (const ColumnRow& row : plan.rows) height.rows += row.small ? smallRow : 1;
    bool isDivision = false;
    for (const ColumnRule& rule : plan.rules) {
        isDivision |= rule.bracket;
        height.rules += rule.bracket ? 0 : ruleRoom;
    }
    if (!isDivision || !mayGrow || plan.order.empty()) return height;
    int first = plan.cells[plan.order[0]].column;  // of the quotient
    float steps = static_cast<float>(first + 1);
    return {std::max(height.rows, 2 + 2 * steps), std::max(height.rules, steps * ruleRoom)};
}

// A carry belongs to the line that it is typed for.
int lineOfFirstSlip(const ColumnEntry& entry) {
    const ColumnPlan& plan = entry.plan();
    for (int place = entry.firstWrong(); place >= 0 && place < static_cast<int>(plan.order.size()); ++place) {
        int row = plan.cells[plan.order[place]].row;
        if (!plan.rows[row].small) return row;
    }
    return -1;
}

// From digit to digit. Around points they stand closer: 21.54 must not look like 2 1.5 4.
float pitchOf(const ColumnPlan& plan) {
    if (plan.isInOneLine) return lineBox;
    bool hasPoints = std::any_of(plan.cells.begin(), plan.cells.end(),
                                 [](const ColumnCell& cell) { return cell.kind == CellKind::Point; });
    return hasPoints ? decimalPitch : 1;
}

// How wide a column is, and what room is on its right, in units.
struct ColumnWidth {
    float width = 0, room = 0;
};
std::vector<ColumnWidth> widthsOf(const ColumnPlan& plan) {
    bool isOneLine = plan.isInOneLine;
    float width = isOneLine ? 0 : pitchOf(plan);
    int count = std::max(plan.columns(), 2);
    for (const ColumnRule& rule : plan.rules) count = std::max(count, rule.to);
    std::vector<ColumnWidth> columns(static_cast<size_t>(count), {width});
    auto at = [&](int column) -> ColumnWidth& { return columns[column]; };
    std::set<int> points;
    for (const ColumnCell& cell : plan.cells) {
        if (cell.kind == CellKind::Point) points.insert(cell.column);
        if (!isOneLine || cell.kind == CellKind::Point) continue;
        const int digits = cell.kind == CellKind::Digits ? static_cast<int>(cell.text.size()) : 1;
        for (int i = 0; i < digits; ++i)
            at(cell.column + i).width = cell.kind == CellKind::Sign ? lineSign : cell.asked >= 0 ? lineBox : lineDigit;
    }
    if (isOneLine || points.size() == 1)  // the rows of a product have their points in different places
        for (int column : points) at(column).room = pointGap;
    for (const ColumnRule& rule : plan.rules)
        if (rule.bracket) at(rule.to).room = bracketGap;
    if (plan.remainderRoom > 0) {
        const TextStyle style{.bold = true, .size = 100, .wraps = false};
        const std::string longest = remainderText(std::to_string(powerOfTen(plan.remainderRoom) - 1));
        columns[0].room = remainderGap + remainderSize * sizeOfText(longest, style).x / style.size;
    }
    return columns;
}
}  // namespace

void ColumnBoard::fields(Fields& f) {
    f.may("mayGrow", mayGrow);
    f.may("isFilm", isFilm);
}

void ColumnBoard::woken() {
    object->setFixedDirection(true);
    world().onResize.subscribe(this, &ColumnBoard::resized);
}

void ColumnBoard::clear() {
    destroyChildren(object);
    cells.clear();
    rows.clear();
    rules.clear();
    counts.clear();
    plan = {};
}

void ColumnBoard::show(ColumnPlan newPlan, const Written& newWritten, int newCursor) {
    bool isChosen = newPlan.order.empty();
    bool isSame = !cells.empty() && sameCells(plan, newPlan);
    if (!isSame) clear();
    destroy(arrow);
    plan = std::move(newPlan);
    written = newWritten;
    cursor = isChosen ? -1 : newCursor;
    if (!isSame) {
        build();
        arrange();
    }
    fill();
}

void ColumnBoard::build() {
    for (const ColumnRow& row : plan.rows) {
        rows.emplace_back(Object::make(row.name, object));
        rows.back()->setAnchors({0, 0}, {1, 1});
        rows.back()->setEdges({});
    }
    auto newText = [](const std::string& name, Object* parent) {
        auto text = Object::make(name, parent)->add<Text>();
        text->setStyle({.bold = true, .wraps = false});
        text->takesTaps = false;
        return text;
    };
    for (const ColumnCell& wanted : plan.cells) {
        Cell cell;
        cell.box = Object::make(wanted.name, rows[wanted.row]);
        bool isBox = wanted.asked >= 0 && (wanted.kind != CellKind::Point && wanted.kind != CellKind::Sign);
        if (isBox) cell.box->add<Image>()->takesTaps = false;
        bool holdsDigits = wanted.kind == CellKind::Digits || wanted.kind == CellKind::Borrow;
        if (plan.isInOneLine && plan.order.empty()) holdsDigits = false;  // a chosen number stands in the middle
        size_t places = holdsDigits ? std::max(wanted.text.size(), static_cast<size_t>(wanted.room)) : 1;
        const size_t zeros = holdsDigits ? places - wanted.text.size() : 0;
        for (size_t i = 0; i < places; ++i) {
            size_t digit = i - zeros;
            cell.digits.push_back(newText(i < zeros    ? "Zero"
                                          : digit == 0 ? "Txt"
                                                       : "Txt_" + std::to_string(digit + 1),
                                          cell.box));
        }
        if (wanted.struckAt >= 0) {
            cell.strike = Object::make("Strike", cell.box);
            cell.strike->add<Image>()->setSprite(Sprite::named("line"));
            cell.strike->get<Image>()->setColour(colours::helper);
        }
        cells.push_back(cell);
    }
    for (size_t i = 0; i < cells.size(); ++i)
        if (plan.cells[i].kind == CellKind::Point) cells[i].box->toFront();
    if (isFilm) {
        arrows = Object::make("Arrows", object);
        arrows->add<Drawing>()->setColour(colours::helper.withAlpha(110));
        countPlaces();
    }
    for (size_t i = 0; i < plan.rules.size(); ++i) {
        rules.emplace_back(Object::make("Sign_Line", object));
        if (plan.rules[i].bracket)
            rules.back()->add<Drawing>()->setColour(colours::ink);
        else {
            rules.back()->add<Image>()->setSprite(Sprite::named("line"));
            rules.back()->get<Image>()->setColour(colours::ink);
        }
    }
}

float ColumnBoard::linesOf(const ColumnPlan& other) const { return heightOf(other, mayGrow).rows; }

void ColumnBoard::arrange() {
    if (cells.empty()) return;
    measure();
    for (size_t i = 0; i < cells.size(); ++i) placeCell(plan.cells[i], cells[i]);
    for (size_t i = 0; i < rules.size(); ++i) placeRule(plan.rules[i], rules[i]);
    if (arrows) drawArrows(), seatCounts();
}

// How large a digit can be, and where the rows stand.
void ColumnBoard::measure() {
    Vec room = object->size() - Vec{margin, margin};
    auto columns = widthsOf(plan);
    std::vector<float> lineWidths(std::max<size_t>(1, plan.lineEnds.size()));
    auto widthAt = [&](size_t column) -> float& {
        return lineWidths[static_cast<size_t>(plan.lineOf(static_cast<int>(column)))];
    };
    for (size_t i = 0; i < columns.size(); ++i) widthAt(i) += columns[i].width + columns[i].room;
    float wide = *std::max_element(lineWidths.begin(), lineWidths.end());
    Height height = heightOf(plan, mayGrow);
    float high = height.rows + height.rules;
    for (size_t row = 0; row < plan.rows.size() && isFilm; ++row) high += countsPlaces(plan, row) ? countRoom : 0;
    unit = std::min({largestUnit, room.x / wide, room.y / (tightest * high)});
    pitch = unit * pitchOf(plan);
    across.clear();
    edges.clear();
    float x = 0;
    for (size_t i = 0; i < columns.size(); ++i) {
        const ColumnWidth& column = columns[i];
        if (i == 0 || &widthAt(i) != &widthAt(i - 1)) x = widthAt(i) * unit / 2;
        edges.push_back(x - column.room * unit / 2);
        x -= (column.room + column.width) * unit;
        across.push_back(x + column.width * unit / 2);
    }
    step = std::clamp(room.y / high, tightest * unit, unit);

    float y = high * step / 2;
    middles.clear();
    heights.clear();
    below.clear();
    for (size_t row = 0; row < plan.rows.size(); ++row) {
        heights.push_back((plan.rows[row].small ? smallRow : 1) * step);
        middles.push_back(y - heights.back() / 2);
        y -= heights.back();
        if (isFilm && countsPlaces(plan, row)) y -= countRoom * step;
        below.push_back(y - ruleRoom * step / 2);
        bool hasRule = std::any_of(plan.rules.begin(), plan.rules.end(), [&](const ColumnRule& rule) {
            return !rule.bracket && rule.below == static_cast<int>(row);
        });
        if (hasRule) y -= ruleRoom * step;
    }
}

void ColumnBoard::placeCell(const ColumnCell& wanted, Cell& cell) {
    bool isSmall = plan.rows[wanted.row].small;
    float wide = wanted.kind == CellKind::Digits ? static_cast<float>(wanted.text.size()) : 1;
    float height = std::min(heights[wanted.row], unit);
    float side = height * (isSmall ? 0.96f : cellPart), width = std::min(side, pitch - boxGap * unit);
    if (isSmall && wanted.text.size() > 1) width = std::min(side * 1.6f, pitch - boxGap * unit);
    auto column = static_cast<size_t>(wanted.column);
    bool isOnEdge = wanted.kind == CellKind::Point || wanted.kind == CellKind::Remainder;
    float x = isOnEdge ? edges[column] : across[column] - (wide - 1) * pitch / 2;
    cell.box->setAnchoredPosition({x, middles[wanted.row]});
    cell.box->setSizeDelta({(wide - 1) * pitch + width, side});
    seatMark(*cell.box);

    float size = isSmall ? side * smallDigitPart : digitPart * unit;
    if (wanted.kind == CellKind::Remainder) size = remainderSize * unit;
    float apart = isSmall ? size * 0.7f : pitch;
    float last = static_cast<float>(cell.digits.size()) - 1,
          middle = last - (isSmall || isOnEdge || last == 0 ? last : wide - 1) / 2;
    for (size_t d = 0; d < cell.digits.size(); ++d) {
        float fromMiddle = static_cast<float>(d) - middle;
        cell.digits[d]->object->setAnchoredPosition({fromMiddle * apart, 0});
        cell.digits[d]->object->setSizeDelta({unit, unit});
        cell.digits[d]->setSize(wanted.kind == CellKind::Sign ? size * 1.1f : size);
        seatPlace(*cell.digits[d]->object);
    }
    if (!cell.strike) return;
    cell.strike->setSizeDelta({side * 0.9f, std::max(1.5f, side * 0.08f)});
    cell.strike->setRotation(35);
}

void ColumnBoard::placeRule(const ColumnRule& rule, Object* line) {
    float left = across[rule.to - 1] - pitch / 2, end = across[rule.from] + pitch / 2;
    float at = below[rule.below];
    if (!rule.bracket) {
        line->setAnchoredPosition({(left + end) / 2, at});
        line->setSizeDelta({end - left, ruleWidth});
        return;
    }
    // Over the dividend, with a bow on its left.
    float gap = bracketGap * unit, top = at + ruleRoom * step / 2, bottom = top - step, edge = left - gap * 0.3f;
    Shape shape;
    shape.line({{end, top}, {edge, top}}, ruleWidth);
    shape.curve({{edge, top}, {left - gap * 0.05f, (top + bottom) / 2}, {edge, bottom}}, ruleWidth);
    line->get<Drawing>()->setShape(shape);
    line->setSizeDelta({1, 1});
}

// Those of both factors together, then as many in the product.
void ColumnBoard::countPlaces() {
    int number = 0;
    for (size_t row = 0; row < plan.rows.size(); ++row) {
        if (!countsPlaces(plan, row)) continue;
        const auto point = std::find_if(plan.cells.begin(), plan.cells.end(), [&](const ColumnCell& cell) {
            return cell.kind == CellKind::Point && cell.row == static_cast<int>(row);
        });
        if (point->row == plan.answerRow) number = 0;
        for (int column = 0; column < point->column; ++column) {
            Object* disc = Object::make("Count", arrows);
            disc->add<Drawing>()->setColour(colours::helper);
            auto text = Object::make("Txt", disc)->add<Text>();
            text->set(std::to_string(++number));
            text->setColour({255, 255, 255});
            counts.push_back({point->row, column, disc});
        }
    }
}

void ColumnBoard::seatCounts() {
    const float side = 0.4f * unit;
    for (const Count& count : counts) {
        const float foot =  // the answer stands in boxes
            middles[count.row] - (count.row == plan.answerRow ? cellPart / 2 : digitFoot) * unit;
        count.disc->setAnchoredPosition({across[count.column], foot - side / 2});
        count.disc->get<Drawing>()->setShape(Shape().disc({}, side / 2));
        count.disc->getBelow<Text>()->setStyle({.bold = true, .size = side * 0.85f, .wraps = false});
    }
}

void ColumnBoard::drawArrows() {
    constexpr float width = 4;
    const float half = digitPart * unit * 0.45f, head = unit * 0.1f;
    Shape shape;
    float lowest = 0;  // of the units: there stands what is left
    for (const ColumnCell& cell : plan.cells) {
        const float x = across[cell.column], y = middles[cell.row];
        if (cell.column == 0 && cell.why != CellWhy::Given) lowest = std::min(lowest, y);
        if (cell.why != CellWhy::BringDown) continue;
        const int above = plan.cells[cell.from[0]].row;
        shape.arrow({{x, middles[above] - half}, {x, y + half}}, width, head);
    }
    for (const ColumnCell& cell : plan.cells) {
        if (cell.kind != CellKind::Remainder) continue;
        const float x = edges[cell.column];
        shape.arrow({{across[0] + half, lowest}, {x, lowest}, {x, middles[cell.row] - half}}, width, head);
    }
    arrows->get<Drawing>()->setShape(shape);
}

void ColumnBoard::fill() {
    for (size_t i = 0; i < cells.size(); ++i) {
        const ColumnCell& wanted = plan.cells[i];
        Cell& cell = cells[i];
        bool isAsked = wanted.asked >= 0;
        bool isChosen = plan.order.empty();
        bool isWritten = isAsked && wanted.asked < static_cast<int>(written.size()) && !written[wanted.asked].empty();
        bool isLeftOver = isChosen && isAsked && !isWritten && !written.empty();  // of a shorter number
        // In a film a sign comes with its number.
        bool isHere =
            cursor < 0 || (isFilm && isAsked ? wanted.asked < cursor
                                             : wanted.shownAt <= cursor - (isFilm && wanted.shownAt > 0 ? 1 : 0));
        cell.box->setActive(isHere && !isLeftOver);
        std::string text = !isAsked                                     ? wanted.text
                           : isWritten                                  ? written[wanted.asked]
                           : isChosen && wanted.kind == CellKind::Point ? "."
                                                                        : "";
        if (wanted.kind == CellKind::Remainder && beginsOnRight(text))
            text = "\u200E" + text;  // an Arabic word stands beside the quotient, too
        writeDigits(wanted, cell, text);
        const bool isPale = isFilm && isUsed(static_cast<int>(i));
        if (isPale)
            for (const auto& digit : cell.digits) digit->setColour(digit->colour().withAlpha(70));
        if (isFilm && cursor < 0 && wanted.why == CellWhy::BringDown) cell.digits[0]->setColour(colours::helper);
        bool isResult = std::find(plan.result.begin(), plan.result.end(), static_cast<int>(i)) != plan.result.end();
        bool waits = wanted.asked == cursor || (cursor < 0 && isResult && text.empty());
        showBox(*cell.box, waits && !isFilm);
        if (auto image = cell.box->get<Image>(); image && isFilm)
            image->setAlpha(0);  // there each frame means something
        if (!cell.strike) continue;
        cell.strike->setActive(cursor < 0 || cursor >= wanted.struckAt + (isFilm ? 1 : 0));
        cell.strike->get<Image>()->setAlpha(isPale ? 110 : 255);
    }
    if (arrows) arrows->setActive(cursor < 0);
    for (size_t i = 0; i < rules.size(); ++i) rules[i]->setActive(cursor < 0 || plan.rules[i].shownAt <= cursor);
}

// Each digit stands in its own column, wrong ones and leading zeros too. An empty place for one of several has a line.
void ColumnBoard::writeDigits(const ColumnCell& wanted, Cell& cell, const std::string& text) {
    bool isHelp = wanted.kind == CellKind::Carry || wanted.kind == CellKind::Borrow;
    const bool isChosen = plan.order.empty();
    size_t places = cell.digits.size(), first = 0;
    if (wanted.asked >= 0 && places > 1)
        first = places - (isChosen ? text.size() : wanted.text.size() + wanted.leadingZeros(text));
    for (size_t d = 0; d < places; ++d) {
        bool isHere = d >= first && d - first < text.size();
        cell.digits[d]->set(places == 1 ? text : isHere ? text.substr(d - first, 1) : "");
        cell.digits[d]->setColour(isHelp ? colours::helper : colours::ink);
        bool isOneOfSeveral = wanted.asked >= 0 && wanted.text.size() > 1 && d + wanted.text.size() >= places;
        if (isOneOfSeveral && !isFilm && !isChosen) showPlace(*cell.digits[d]->object, !isHere, wanted.asked == cursor);
    }
}

// A carry that has been added. In a division: what stands above a difference, for that is all that is left of it.
bool ColumnBoard::isUsed(int index) const {
    const ColumnCell& used = plan.cells[index];
    const bool isCarry = used.kind == CellKind::Carry;
    if (cursor < 0 || (!isCarry && used.kind != CellKind::Digits)) return false;
    return std::any_of(plan.cells.begin(), plan.cells.end(), [&](const ColumnCell& cell) {
        if (cell.asked < 0 || cell.asked >= cursor) return false;
        if (isCarry) return std::find(cell.from.begin(), cell.from.end(), index) != cell.from.end();
        return cell.why == CellWhy::Subtract && used.column >= cell.column && used.row < cell.row &&
               used.row != plan.answerRow && !used.name.starts_with("divisor");
    });
}

Spot ColumnBoard::spot(int cell) const {
    return [this, cell] {
        Place place = spotOf(this->cell(cell))();
        if (plan.cells[cell].kind != CellKind::Point) return place;
        Vec dot = place.box.centre() - Vec{0, place.letters * 0.3f}, half = Vec{1, 1} * (place.letters * 0.22f);
        return Place{{dot - half, dot + half}, place.letters};
    };
}

Spot ColumnBoard::digit(int cell, int column) const {
    return [this, cell, column]() -> Place {
        const ColumnCell& wanted = plan.cells[cell];
        int fromRight = column - wanted.column, digits = static_cast<int>(wanted.text.size());
        if (digits < 2 || fromRight < 0 || fromRight >= digits) return spotOf(this->cell(cell))();
        return place(wanted.row, column)();
    };
}

Spot ColumnBoard::place(int row, int column) const {
    return [this, row, column]() -> Place {
        auto at = static_cast<size_t>(column);
        if (at >= across.size()) return {};
        float side = std::min(heights[row], unit) * cellPart;
        Vec middle{across[at], middles[row]}, half{std::min(side, pitch - boxGap * unit) / 2, side / 2};
        return {object->toWorld().boundsOf({middle - half, middle + half}), digitPart * unit * object->toWorld().d};
    };
}

void ColumnBoard::mark(const std::vector<int>& marked, bool right) {
    auto cell = [&](int index) { return plan.cells[index]; };
    for (int index : marked) {
        bool isLast = std::none_of(marked.begin(), marked.end(), [&](int other) {
            return cells[other].box->isActive() && cell(other).row == cell(index).row &&
                   cell(other).column < cell(index).column;
        });
        markBox(*cells[index].box, right, isLast);
    }
    for (size_t i = 0; i < cells.size() && right; ++i)  // it completes the answer
        if (plan.cells[i].kind == CellKind::Remainder) cells[i].digits[0]->setColour(colours::rightText);
}

void ColumnBoard::judge(const ColumnEntry& entry, bool right) {
    std::vector<int> marked = plan.result;
    if (entry.settings().finds == Finds::Digits && !right)  // each is an answer of its own
        std::erase_if(marked,
                      [&](int index) { return entry.textOf(plan.cells[index].asked) == plan.cells[index].text; });
    int line = right || !plan.everyCell ? -1 : lineOfFirstSlip(entry);
    if (line >= 0 && line != plan.answerRow) {
        if (entry.answer() == plan.answer) marked.clear();  // a right quotient whose product was wrong
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].row == line && plan.cells[i].asked >= 0) marked.push_back(static_cast<int>(i));
        pointAt(line);
    }
    mark(marked, right);
}

void ColumnBoard::pointAt(int row) {
    int left = 0;
    for (const ColumnCell& cell : plan.cells)
        if (cell.row == row && (cell.kind == CellKind::Digits || cell.kind == CellKind::Sign))
            left = std::max(left, cell.column + (cell.kind == CellKind::Sign ? 1 : static_cast<int>(cell.text.size())));
    constexpr float least = 20;
    float end = across[left - 1] - pitch / 2, room = end + object->size().x / 2;
    float side = std::min({unit * 0.7f, 56.f, room * 0.75f});
    if (side < least) return;  // the red boxes say it, too
    arrow = Object::make("Arrow", object);
    auto image = arrow->add<Image>();
    image->setSprite(Sprite::named("back"));
    image->takesTaps = false;
    arrow->setSizeDelta({side, side});
    arrow->setRotation(180);
    Vec tip{end - side * 0.75f, middles[row]};
    arrow->setAnchoredPosition(tip);
    moveTo(arrow, tip + Vec{side * 0.25f, 0}, 0.25f).swings(-1);
}

bool ColumnBoard::isFree(const Object& other) const {
    Rect taken = other.worldRect();
    auto isOn = [&](const Object& part) { return !intersected(part.worldRect(), taken).isEmpty(); };
    return std::none_of(cells.begin(), cells.end(), [&](const Cell& cell) { return isOn(*cell.box); }) &&
           std::none_of(rules.begin(), rules.end(), [&](const auto& rule) { return isOn(*rule); });
}

void ColumnBoard::showChoice(const std::string& answer) {
    written.clear();
    if (plan.result.size() == 1) {
        written.push_back(answer);
        return fill();
    }
    const bool hasPoint = plan.answer.find('.') != std::string::npos;
    if (plan.isInOneLine && !hasPoint && answer.size() < plan.result.size())  // a shorter one follows its "=", too
        written.resize(plan.result.size() - answer.size());
    for (size_t i = answer.size(); i-- > 0;) written.push_back(answer.substr(i, 1));
    fill();
}
