/*
 * Computes how large groups want to be and where their children stand. Wishes and arranging are
 * two separate paths over the same members: the preferred sizes add up what the children want,
 * while `arrange` divides the rectangle the group really has and puts each child into its part.
 * Both must count sizes, gaps and padding alike, or a group fitted to its wish would not hold its
 * children. Fitter closes the circle by giving an object the size it prefers.
 */
#include "platform/layout/groups.h"

#include <algorithm>
#include <numeric>

namespace {
Registered<GroupMember> member;
Registered<Row> row;
Registered<Column> column;
Registered<Grid> grid;
Registered<Fitter> fitter;
}  // namespace

void Group::fields(Fields& f) {
    f.may("align", align);
    f.may("spacing", spacing);
    f.may("left", left);
    f.may("bottom", bottom);
    f.may("right", right);
    f.may("top", top);
}

void Group::setPadding(const Padding& padding) {
    left = padding.left, bottom = padding.bottom, right = padding.right, top = padding.top;
    sizesNew();
}

std::vector<Object*> Group::members() const {
    std::vector<Object*> all;
    for (Object* child : object->children()) {
        if (!child->isActive()) continue;
        auto wish = child->get<GroupMember>();
        // One that has opted out is neither counted nor moved, so it leaves no gap in the line or
        // grid.
        if (!wish || !wish->isOptedOut()) all.push_back(child);
    }
    return all;
}

Rect Group::inside() const {
    Rect box = object->rect();
    return {box.min + Vec{left, bottom}, box.max - Vec{right, top}};
}

// Both anchors go to the upper left corner, which makes `sizeDelta` the plain size and the
// position the way from that corner to the pivot. In a group from (0, 0) to (300, 200), a child
// from (10, 150) to (60, 190) with its pivot in the middle gets (35, -30).
void Group::put(Object& child, Rect where) const {
    Placing place = child.placing();
    Vec corner{object->rect().min.x, object->rect().max.y};
    place.anchorMin = place.anchorMax = {0, 1};
    place.sizeDelta = where.size();
    place.anchoredPosition = where.min + where.size() * place.pivot - corner;
    child.placeInGroup(place);
}

void GroupMember::fields(Fields& f) {
    f.may("width", width);
    f.may("height", height);
    f.may("share", share);
}
void GroupMember::setHeight(float wanted) {
    height = wanted;
    sizesNew();
}
void GroupMember::setOptedOut(bool out) {
    optedOut = out;
    sizesNew();
}

// --- a line: `along` is the direction in which it grows ---

void Line::fields(Fields& f) {
    Group::fields(f);
    f.may("setsWidth", setsWidth);
    f.may("setsHeight", setsHeight);
    f.may("fillsWidth", fillsWidth);
    f.may("fillsHeight", fillsHeight);
}

// `room` is the width that a column gives its children.
Vec Line::sizeOf(const Object& child, float room) const {
    // Width comes before height, because the height a child prefers depends on its width. A row
    // ignores `fillsWidth` here, since its spare room can be shared out only when all widths are
    // known.
    Vec size = child.sizeBeforePlacing();
    if (setsWidth) size.x = !across && fillsWidth ? room : child.preferredWidth();
    if (setsHeight) size.y = child.preferredHeight(size.x);
    return size;
}

void Line::arrange() {
    auto children = members();
    if (children.empty()) return;
    Rect room = inside();
    float gap = across ? spacing.x : spacing.y;
    std::vector<Vec> sizes;
    float total = gap * static_cast<float>(children.size() - 1), shares = 0;
    for (Object* child : children) {
        sizes.push_back(sizeOf(*child, room.width()));
        total += across ? sizes.back().x : sizes.back().y;
        auto wish = child->get<GroupMember>();
        shares += wish ? wish->share : 0;
    }

    bool fillsAlong = across ? setsWidth && fillsWidth : setsHeight && fillsHeight;
    float spare = (across ? room.width() : room.height()) - total;
    // With shares, only the children that have one grow, even if the line does not fill; without
    // them all grow equally. Children of 100 and 100 with a gap of 20 leave 280 of 500; shares of
    // 1 and 3 make them 170 and 310 wide. If room is lacking, nobody shrinks.
    if (spare > 0 && (fillsAlong || shares > 0)) {
        for (size_t i = 0; i < children.size(); ++i) {
            auto wish = children[i]->get<GroupMember>();
            float part = shares > 0 ? (wish ? wish->share : 0) / shares : 1 / static_cast<float>(children.size());
            (across ? sizes[i].x : sizes[i].y) += spare * part;
        }
        spare = 0;
    }

    Vec place = alignPart(align);
    // A row starts at the left, a column at the top, moved by the aligned part of what is spare.
    // If 40 are lacking, a centred row begins 20 left of the room.
    float at = across ? room.min.x + spare * place.x : room.max.y - spare * (1 - place.y);
    for (size_t i = 0; i < children.size(); ++i) {
        Vec size = sizes[i];
        if (across) {
            if (setsHeight && fillsHeight) size.y = room.height();
            float low = room.min.y + (room.height() - size.y) * place.y;
            put(*children[i], {{at, low}, {at + size.x, low + size.y}});
            at += size.x + gap;
        } else {
            float low = room.min.x + (room.width() - size.x) * place.x;
            put(*children[i], {{low, at - size.y}, {low + size.x, at}});
            at -= size.y + gap;
        }
    }
}

float Line::preferredWidth() const {
    float width = 0;
    int count = 0;
    for (const Object* child : members()) {
        float wanted = setsWidth ? child->preferredWidth() : child->sizeBeforePlacing().x;
        // The gap counts from the second child on, and only along the line; across it the largest
        // child decides.
        width = across ? width + wanted + (count++ ? spacing.x : 0) : std::max(width, wanted);
    }
    return width + left + right;
}

float Line::preferredHeight(float ownWidth) const {
    float height = 0;
    int count = 0;
    for (const Object* child : members()) {
        // The padding comes off first, so that children are measured at the same width as in
        // `arrange`.
        float wanted = sizeOf(*child, ownWidth - left - right).y;
        height = across ? std::max(height, wanted) : height + wanted + (count++ ? spacing.y : 0);
    }
    return height + bottom + top;
}

void Grid::fields(Fields& f) {
    Group::fields(f);
    f("cell", cell);
    f.may("columns", columns);
    f.may("rows", rows);
    f.may("downFirst", downFirst);
    f.may("steady", steady);
    f.may("leastGap", leastGap);
    f.may("closes", closes);
    f.may("grows", grows);
    f.may("shrinks", shrinks);
}

// Fixed columns go before fixed rows, and rows round up: 7 children in 3 rows need 3 columns.
// Otherwise the width decides. As n cells have only n - 1 gaps, one gap is added to the width:
// cells of 100 with gaps of 10 fit 3 times into 320, as 330 / 110. The small addition keeps
// rounding from losing a column that just fits, and there is at least one.
int Grid::columnsIn(float width, int children) const {
    if (columns > 0) return columns;
    if (rows > 0) return (children + rows - 1) / rows;
    float gap = leastGap < 0 ? spacing.x : std::min(leastGap, spacing.x);
    return std::max(1, static_cast<int>((width + gap + 0.01f) / std::max(1.f, cell.x + gap)));
}

std::vector<float> Grid::heightsOf(const std::vector<Object*>& children, int wide, float cell) const {
    std::vector<float> heights((std::ssize(children) + wide - 1) / std::max(1, wide), cell);
    for (int i = 0; grows && i < std::ssize(children); ++i)
        heights[i / wide] = std::max(heights[i / wide], children[i]->preferredHeight(this->cell.x));
    return heights;
}

void Grid::arrange() {
    auto children = members();
    int count = static_cast<int>(children.size());
    if (count == 0) return;
    Rect room = inside();
    int wide = columnsIn(room.width(), count);
    Vec cell = this->cell, gap = spacing;
    // Only a room wider than high is squeezed into one row, and the cell keeps its proportions.
    // With 4 children, a width of 430 and a least gap of 10, a cell of 200 by 100 becomes 100 by
    // 50.
    if (shrinks && count > wide && room.width() > room.height()) {
        wide = count;
        cell = cell * ((room.width() + leastGap) / static_cast<float>(count) - leastGap) / cell.x;
    }
    int high = (count + wide - 1) / wide;
    // Without `steady` the grid is only as wide as its children, so a few are aligned as a block;
    // with it the empty columns still count.
    if (!steady) wide = std::min(wide, count);
    // Gaps narrow just as far as needed: four cells of 100 in 430 get 10 instead of 20.
    if (leastGap >= 0 && wide > 1)
        gap.x = std::min(gap.x, (room.width() - cell.x * static_cast<float>(wide)) / static_cast<float>(wide - 1));
    const float step = cell.x + gap.x;
    const std::vector<float> heights = heightsOf(children, wide, cell.y);
    const Vec total{static_cast<float>(wide) * step - gap.x,
                    std::accumulate(heights.begin(), heights.end(), gap.y * static_cast<float>(high - 1))};
    const Vec low = room.min + (room.size() - total) * alignPart(align);
    std::vector<float> bottoms;
    // Rows count from the top but y grows upwards, so this walks down from the upper edge.
    for (float top = low.y + total.y; float height : heights) {
        bottoms.push_back(top - height);
        top -= height + gap.y;
    }
    for (int i = 0; i < count; ++i) {
        // With 3 columns and 2 rows, the child with index 3 goes to column 0 of row 1, or, down
        // first, to column 1 of row 1.
        int x = downFirst ? i / high : i % wide, y = downFirst ? i % high : i / wide;
        Vec corner{low.x + static_cast<float>(x) * step, bottoms[y]};
        Vec size{cell.x, heights[y]};
        if (closes && i == count - 1 && x == 0 && wide > 1) {
            // Two cells and the gap between them: 210 for cells of 100 and a gap of 10, centred in
            // the room.
            size.x += step;
            corner.x = room.centre().x - size.x / 2;
        }
        put(*children[i], {corner, corner + size});
    }
}

float Grid::preferredWidth() const {
    int count = static_cast<int>(members().size());
    // Without fixed columns or rows it wishes for all children side by side. The width of 0 is
    // never looked at when either is fixed.
    int wide = std::min(count, columns > 0 || rows > 0 ? columnsIn(0, count) : count);
    return std::max(0.f, static_cast<float>(wide) * (cell.x + spacing.x) - spacing.x) + left + right;
}

float Grid::preferredHeight(float width) const {
    const auto children = members();
    const int count = static_cast<int>(children.size());
    const std::vector<float> heights = heightsOf(children, columnsIn(width - left - right, count), cell.y);
    const float gaps = spacing.y * static_cast<float>(std::max(1, static_cast<int>(heights.size())) - 1);
    return std::accumulate(heights.begin(), heights.end(), gaps) + bottom + top;
}

void Fitter::fields(Fields& f) {
    f.may("width", width);
    f.may("height", height);
}

void Fitter::fit() {
    Vec size = object->size();
    // The width is settled first, because the height is then asked for at this new width. A side
    // that is not fitted keeps its size.
    if (width) size.x = object->preferredWidth();
    if (height) size.y = object->preferredHeight(size.x);
    object->setSize(size);
}
