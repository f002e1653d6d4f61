#include "boards/steps/lines_board.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/control/scroll.h"
#include "platform/layout/groups.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"

namespace {
Registered<LinesBoard> registered;
constexpr float leastSize = 36, between = 0.25f;
constexpr float leastForHeight = 0.56f;  // of the largest size: then it is scrolled
constexpr float markRoom = 20;           // for the tick below the last box
constexpr float above = 0.35f;           // of the room that will be left over

// As an ExpressionRow shows it: with a box for each that the child fills in.
std::string expressionOf(const StepEntry& entry, const StepRow& row, bool isDone) {
    std::string all;
    for (const StepBox& box : row.boxes) {
        bool isText = isDone || entry.fillsItself(box);
        const std::string answer = box.places > 0 ? std::string(static_cast<size_t>(box.places), '0') : box.text;
        all += (all.empty() ? "" : " ") + (isText ? box.text : box.kind == StepBox::Sign ? "∘" : emptyBox(answer));
    }
    return all;
}
}  // namespace

void LinesBoard::fields(Fields& f) {
    f("lines", lines);
    f.may("largest", largest);
    f.may("fractions", fractions);
}

void LinesBoard::woken() {
    object->setFixedDirection(true);
    world().onResize.subscribe(this, &LinesBoard::resized);
}

void LinesBoard::clear() {
    for (const auto& row : rows) destroy(row->object);
    rows.clear();
    open.clear();
}

void LinesBoard::show(const StepEntry& entry) {
    destroy(sign);
    current = entry.box();
    plan = entry.rows();
    std::vector<std::string> all;
    for (const StepRow& row : plan) all.push_back(expressionOf(entry, row, false));
    if (open != all) {
        open = all;
        build();
    }
    for (size_t i = 0; i < rows.size(); ++i) {
        bool isDone = static_cast<int>(i) < entry.row();
        std::string wanted = isDone ? expressionOf(entry, plan[i], true) : open[i];
        if (rows[i]->expression() != wanted) rows[i]->show(wanted);
        rows[i]->object->setActive(static_cast<int>(i) <= entry.row());
    }
    arrange();
    const StepRow& now = plan[static_cast<size_t>(entry.row())];
    for (int i = 0; i < static_cast<int>(now.boxes.size()); ++i) {
        if (entry.fillsItself(now.boxes[static_cast<size_t>(i)])) continue;
        Object* box = cell(entry.row(), i);
        box->find("Txt")->get<Text>()->set(withMinus(entry.textOf(entry.row(), i)));
        showBox(*box, i == current);
    }
    object->get<ScrollView>()->show(*row(entry.row()).object);
}

void LinesBoard::build() {
    for (const auto& row : rows) destroy(row->object);
    rows.clear();
    extent = {};
    for (const std::string& expression : open) {
        auto row = Object::make("Step_" + std::to_string(rows.size() + 1), lines)->add<ExpressionRow>();
        row->fractions = fractions;
        row->setAlign(Align::Left);
        row->show(expression);
        extent = {std::max(extent.x, row->extent().x), extent.y + row->extent().y + between};
        rows.push_back(row);
    }
}

// As large as all of them allow. What is too long even then goes on in a second line.
void LinesBoard::arrange() {
    if (rows.empty()) return;
    Vec room{lines->size().x, object->size().y};
    float high = std::max((room.y - markRoom) / extent.y, largest * leastForHeight);
    float size = std::clamp(std::min(room.x / extent.x, high), leastSize, largest);
    for (const auto& row : rows) {
        row->setSize(size);
        row->object->setSizeDelta({row->object->sizeDelta().x, row->preferredHeight(room.x) + between * size});
    }
    free = room.y - extent.y * size - markRoom;
    lines->get<Column>()->setPadding({.bottom = markRoom, .top = std::max(0.f, free * above)});
}

void LinesBoard::colour(int row, int box, int count, Colour colour) {
    for (int i = box; i < box + count; ++i)
        if (Object* part = cell(row, i))
            for (Graphic* graphic : part->allBelow<Graphic>()) graphic->setColour(colour);
}

void LinesBoard::write(int row, int box, const std::string& text) {
    Object* there = cell(row, box);
    if (Object* place = there ? static_cast<Object*>(there->find("Txt")) : nullptr)
        place->get<Text>()->set(withMinus(text));
}

bool LinesBoard::leavesFree(const Object& other) const {
    return std::all_of(rows.begin(), rows.end(),
                       [&](const auto& row) { return !row->object->isActive() || row->leavesFree(other); });
}

Object* LinesBoard::cell(int row, int box) const {
    const auto& boxes = plan[static_cast<size_t>(row)].boxes;
    auto isRaising = [](const StepBox& each) { return each.text == "^"; };
    auto place = boxes.begin() + box;
    if (isRaising(*place)) return nullptr;
    return this->row(row).cells()[static_cast<size_t>(box - std::count_if(boxes.begin(), place, isRaising))];
}

// The sign stands at the box that decided it: the last one, or the first slip.
void LinesBoard::mark(int row, bool right) {
    for (const auto& box : this->row(row).boxes())
        if (!box->find("Txt")->get<Text>()->text().empty()) markBox(*box, right);
    sign = Object::make(right ? "Check" : "Cross", cell(row, current));
    sign->add<Image>()->setSprite(Sprite::named(right ? "check" : "cross"));
    sign->get<Image>()->takesTaps = false;
    sign->setAnchors({.5f, 0}, {.5f, 0});
    sign->setAnchoredPosition({0, -8});
    sign->setSizeDelta(Vec{30, 30} * (1 / sign->parent()->scale().x));
}
