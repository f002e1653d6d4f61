#include "boards/steps/board.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/control/scroll.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"

namespace {
Registered<StepBoard> registered;

constexpr float fontSize = 44, cellHeight = 62, gap = 6, lineHeight = 74, fractionHeight = 120, powerPart = .66f,
                fractionPart = .84f;

float widthOf(const StepBox& box) {
    float text = sizeOfText(box.text, {.bold = true, .size = fontSize}).x;
    float width = box.kind == StepBox::Given ? text + 4 : std::max(48.f, text + 20);
    return box.place == StepBox::Power ? width * powerPart : width;
}

float partOf(const StepBox& box) {  // of the full size
    return box.place == StepBox::Power ? powerPart : box.place == StepBox::Line ? 1 : fractionPart;
}

// Where everything of a row stands, from its upper left corner.
class RowLayout {
public:
    RowLayout(const StepRow& row, float room) : row(row) {
        bool isHigh = std::any_of(row.boxes.begin(), row.boxes.end(),
                                  [](const StepBox& box) { return box.place == StepBox::Above; });
        float step = isHigh ? fractionHeight : lineHeight, indent = 0;
        middle = -step / 2;
        for (size_t i = 0; i < row.boxes.size();) {
            if (i == 2) indent = x;  // after "A ="
            size_t end = groupAfter(i);
            bool isSign = row.boxes[i].kind == StepBox::Sign && end < row.boxes.size();
            float wanted = widthFrom(i, end) + (isSign ? gap + widthFrom(end, groupAfter(end)) : 0);
            bool isPower = row.boxes[i].place == StepBox::Power;
            if (isPower) x -= gap;
            if (x + wanted > room && x > indent && !isPower) x = indent, middle -= step;  // a sign goes with the next
            putGroup(i, end);
            i = end;
        }
        height = step / 2 - middle;
    }
    std::vector<Rect> boxes, bars;
    float height = 0, width = 0;

private:
    bool isInFraction(size_t box) const { return box < row.boxes.size() && row.boxes[box].place >= StepBox::Above; }
    size_t sideAfter(size_t from) const {  // of a fraction. Either one may be written first
        size_t end = from;
        while (isInFraction(end) && row.boxes[end].place == row.boxes[from].place) ++end;
        return end;
    }
    // What stands in one place of the line: a box, or a whole fraction.
    size_t groupAfter(size_t from) const { return isInFraction(from) ? sideAfter(sideAfter(from)) : from + 1; }
    size_t barIn(size_t from, size_t end) const { return isInFraction(from) ? sideAfter(from) : end; }
    float sumOf(size_t from, size_t end) const {
        float sum = 0;
        for (size_t i = from; i < end; ++i) sum += widthOf(row.boxes[i]) + (i > from ? gap : 0);
        return sum;
    }
    float widthFrom(size_t from, size_t end) const {
        size_t bar = barIn(from, end);
        return std::max(sumOf(from, bar), sumOf(bar, end));
    }
    void put(size_t from, size_t end, float y) {
        float left = x + (widthFrom(groupStart, groupEnd) - sumOf(from, end)) / 2;
        for (size_t i = from; i < end; ++i) {
            Vec size{widthOf(row.boxes[i]), cellHeight * partOf(row.boxes[i])};
            float raise = row.boxes[i].place == StepBox::Power ? (cellHeight - size.y) / 2 : 0;
            boxes.push_back({{left, y + raise - size.y / 2}, {left + size.x, y + raise + size.y / 2}});
            left += size.x + gap;
        }
    }
    void putGroup(size_t from, size_t end) {
        groupStart = from, groupEnd = end;
        size_t bar = barIn(from, end);
        float width = widthFrom(from, end), apart = bar < end ? fractionHeight / 4 + 1 : 0;
        if (row.boxes[from].place == StepBox::Below) apart = -apart;
        put(from, bar, middle + apart);
        put(bar, end, middle - apart);
        if (bar < end) bars.push_back({{x, middle - 2.5f}, {x + width, middle + 2.5f}});
        x += width + gap;
        this->width = std::max(this->width, x - gap);
    }
    const StepRow& row;
    float x = 0, middle = 0;  // of the line at hand
    size_t groupStart = 0, groupEnd = 0;
};
}  // namespace

void StepBoard::fields(Fields& f) { f("lines", lines); }

void StepBoard::woken() {
    object->setFixedDirection(true);
    world().onResize.subscribe(this, &StepBoard::resized);
}

void StepBoard::clear() {
    for (Row& row : rows) destroy(row.line);
    rows.clear();
}

void StepBoard::show(const StepEntry& entry) {
    destroy(sign);
    current = entry.box();
    plan = entry.rows();
    const int begun = entry.rowsBegun();
    while (static_cast<int>(rows.size()) > begun) {
        destroy(rows.back().line);
        rows.pop_back();
    }
    bool isNew = static_cast<int>(rows.size()) < begun;
    while (static_cast<int>(rows.size()) < begun) build(plan[rows.size()], static_cast<int>(rows.size()) + 1);
    if (isNew) arrange();
    fill(entry);
}

void StepBoard::build(const StepRow& wanted, int number) {
    Row row;
    row.line = Object::make("Step_" + std::to_string(number), lines);
    for (const StepBox& each : wanted.boxes) {
        Box box;
        box.cell = Object::make("ans_" + std::to_string(row.boxes.size() + 1), row.line);
        if (each.kind != StepBox::Given) box.cell->add<Image>()->takesTaps = false;
        box.text = Object::make("Txt", box.cell)->add<Text>();
        box.text->takesTaps = false;
        box.text->object->setAnchors({0, 0}, {1, 1});
        box.text->object->setSizeDelta({});
        row.boxes.push_back(box);
    }
    rows.push_back(row);
}

// One size for all rows, larger where there is room for the whole work. What is too long for it goes on in the next
// line.
void StepBoard::arrange() {
    constexpr float anyRoom = 1e6f, leastScale = .8f, mostScale = 1.3f, between = 4;
    float room = lines->size().x, widest = 1, height = 0;
    for (const StepRow& row : plan) {
        RowLayout layout(row, anyRoom);
        widest = std::max(widest, layout.width);
        height += layout.height + between;
    }
    scale = std::clamp(room / widest, leastScale, std::clamp(object->size().y / height, 1.f, mostScale));
    for (size_t i = 0; i < rows.size(); ++i) arrange(plan[i], rows[i]);
}

void StepBoard::arrange(const StepRow& wanted, Row& row) {
    RowLayout layout(wanted, lines->size().x / scale);
    auto put = [&](Object* part, const Rect& place) {
        part->setAnchors({0, 1}, {0, 1});
        part->setAnchoredPosition(place.centre() * scale);
        part->setSizeDelta(place.size() * scale);
    };
    row.line->setSizeDelta({row.line->sizeDelta().x, layout.height * scale});
    for (size_t i = 0; i < row.boxes.size(); ++i) {
        put(row.boxes[i].cell, layout.boxes[i]);
        float size = fontSize * partOf(wanted.boxes[i]) * scale;
        row.boxes[i].text->setStyle({.bold = true, .size = size, .leastSize = 12, .wraps = false});
    }
    for (Object* bar : row.line->childrenStarting("Bar")) destroy(bar);
    for (const Rect& place : layout.bars) {
        Object* bar = Object::make("Bar", row.line);
        bar->add<Image>()->setSprite(Sprite::named("line"));
        bar->get<Image>()->setColour({0x11, 0x1B, 0x3A});
        put(bar, place);
    }
}

void StepBoard::fill(const StepEntry& entry) {
    for (int row = 0; row < static_cast<int>(rows.size()); ++row)
        for (int box = 0; box < static_cast<int>(rows[static_cast<size_t>(row)].boxes.size()); ++box) {
            Box& shown = rows[static_cast<size_t>(row)].boxes[static_cast<size_t>(box)];
            const StepBox& wanted = plan[static_cast<size_t>(row)].boxes[static_cast<size_t>(box)];
            shown.text->set(withMinus(wanted.kind == StepBox::Given ? wanted.text : entry.textOf(row, box)));
            showBox(*shown.cell, row == entry.row() && box == entry.box());
        }
    object->get<ScrollView>()->show(*rows[static_cast<size_t>(entry.row())].line);
}

// The sign stands at the box that decided it: the last one, or the first slip.
void StepBoard::mark(int row, bool right) {
    for (Box& box : rows[static_cast<size_t>(row)].boxes)
        if (box.cell->get<Image>() && !box.text->text().empty()) markBox(*box.cell, right);
    sign = Object::make(right ? "Check" : "Cross", cell(row, current));
    sign->add<Image>()->setSprite(Sprite::named(right ? "check" : "cross"));
    sign->get<Image>()->takesTaps = false;
    const StepBox& box = plan[static_cast<size_t>(row)].boxes[static_cast<size_t>(current)];
    const float side = box.place == StepBox::Above ? 1 : 0;  // not on the line of a fraction
    sign->setAnchors({.5f, side}, {.5f, side});
    sign->setAnchoredPosition({0, side > 0 ? 8.f : -8.f});
    sign->setSizeDelta({30, 30});
}
