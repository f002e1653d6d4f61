/*
 * Checks where layout groups put their children and how large a fitted parent becomes. The fixture
 * builds objects under the root of a world, a test adds groups and then changes them or their
 * children, and seen() reads the outcome as a rectangle measured downwards from the parent's upper
 * left corner. No frame is stepped here, so a change must have had its effect by the time a place
 * or size is next read.
 */
#include "platform/layout/groups.h"

#include <gtest/gtest.h>

#include "platform/world/world.h"

namespace {
class LayoutTest : public testing::Test {
protected:
    World game;
    Object* make(std::string name, Vec size, Object* parent) {
        Object* object = Object::make(std::move(name));
        object->setSizeDelta(size);
        object->setParent(parent);
        return object;
    }
    // Where it lies in its parent, from the upper left corner.
    static Rect seen(Object* object) {
        // Heights grow upwards in the world, and a rect is measured from the object's own pivot.
        // So y is turned round by taking the child's upper edge from the parent's.
        Rect around = object->parent()->rect();
        Vec corner = Vec{object->position().x + object->rect().min.x - around.min.x,
                         around.max.y - object->position().y - object->rect().max.y};
        return {corner, corner + object->size()};
    }
};
}  // namespace

TEST_F(LayoutTest, ARowFollowsItsChildren) {
    Object* line = make("Line", {300, 100}, game.root());
    auto row = line->add<Row>();
    row->setSpacing({10, 0});
    row->set(Align::Centre);
    Object* a = make("A", {40, 20}, line);
    Object* b = make("B", {60, 30}, line);
    // The row needs 40 + 10 + 60 = 110 of 300, which leaves 95 on either side. A is 20 high in a
    // row of 100 and so begins at 40.
    EXPECT_EQ(seen(a), (Rect{{95, 40}, {135, 60}}));
    EXPECT_EQ(seen(b), (Rect{{145, 35}, {205, 65}}));
    Object* c = make("C", {90, 10}, line);
    EXPECT_EQ(seen(a).min.x, 45);
    c->setActive(false);
    b->setScale(0);
    // The inactive C gives up its room, but B scaled to 0 keeps its 60. Without B, A would begin
    // at 130.
    EXPECT_EQ(seen(a).min.x, 95);
    a->setSizeDelta({20, 20});
    EXPECT_EQ(seen(b).min.x, 135);
    b->setIndex(0);
    EXPECT_EQ(seen(b).min.x, 105);
    b->setAnchoredPosition({7, -7});  // stays until the next change
    EXPECT_EQ(b->anchoredPosition().x, 7);
    row->setSpacing({-5, 0});
    // B has index 0 and stands first, and the negative spacing lets A overlap its right edge by 5.
    EXPECT_EQ(seen(a).min.x, seen(b).max.x - 5);
    b->add<GroupMember>()->setOptedOut(true);
    EXPECT_EQ(seen(a).min.x, 140);
    row->setEnabled(false);
    a->setAnchoredPosition({0, 0});
    a->setSizeDelta({50, 50});
    EXPECT_EQ(a->anchoredPosition().x, 0);
}

TEST_F(LayoutTest, SizesGoUpThroughNestedGroups) {
    Object* outer = make("Outer", {500, 0}, game.root());
    outer->add<Column>()->setSpacing({0, 8});
    outer->add<Fitter>()->height = true;
    Object* inner = make("Inner", {200, 0}, outer);
    inner->add<Row>();
    inner->add<Fitter>()->height = true;
    Object* cell = make("Cell", {50, 40}, inner);
    Object* last = make("Last", {50, 10}, outer);
    // Inner takes the 40 of its cell, then come 8 of spacing and the 10 of Last.
    EXPECT_EQ(outer->size().y, 58);
    EXPECT_EQ(seen(last).min.y, 48);
    cell->setSizeDelta({50, 100});
    EXPECT_EQ(seen(last).min.y, 108);
    EXPECT_EQ(outer->size().y, 118);
}

TEST_F(LayoutTest, AColumnCanStretchAndShare) {
    Object* list = make("List", {300, 200}, game.root());
    auto column = list->add<Column>();
    column->setsWidth = column->fillsWidth = column->setsHeight = true;
    Object* top = make("Top", {10, 50}, list);
    Object* rest = make("Rest", {10, 30}, list);
    rest->add<GroupMember>()->share = 1;
    EXPECT_EQ(seen(top), (Rect{{0, 0}, {300, 50}}));
    // Top keeps its 50. Rest wishes for 30 and, as the one with a share, takes what is left over
    // as well: 150 of 200.
    EXPECT_EQ(seen(rest), (Rect{{0, 50}, {300, 200}}));
    list->setSizeDelta({300, 90});
    EXPECT_EQ(seen(rest), (Rect{{0, 50}, {300, 90}}));
}

TEST_F(LayoutTest, AGridFillsRowsOrColumns) {
    Object* board = make("Board", {230, 100}, game.root());
    auto grid = board->add<Grid>();
    grid->setCell({50, 20});
    grid->setSpacing({10, 5});
    std::vector<Object*> cells;
    for (int i = 0; i < 5; ++i) cells.push_back(make("Cell", {1, 1}, board));
    // Four cells and three gaps fill the width exactly, 4 * 50 + 3 * 10 = 230, so the fifth cell
    // opens a second row.
    EXPECT_EQ(seen(cells[3]), (Rect{{180, 0}, {230, 20}}));
    EXPECT_EQ(seen(cells[4]).min, (Vec{0, 25}));
    grid->setColumns(2);
    EXPECT_EQ(seen(cells[4]).min, (Vec{0, 50}));
    EXPECT_EQ(board->preferredHeight(230), 70);
    grid->setGrowing(true);  // a row follows its highest wish
    cells[2]->add<GroupMember>()->setHeight(50);
    EXPECT_EQ(seen(cells[3]), (Rect{{60, 25}, {110, 75}}));
    EXPECT_EQ(seen(cells[4]).min, (Vec{0, 80}));
    EXPECT_EQ(board->preferredHeight(230), 100);
    grid->setGrowing(false);
    board->setSizeDelta({100, 100});
    grid->setColumns(0);
    // Two cells would need 110 of the 100 there are, so with 0 columns, where the width decides,
    // each row holds one.
    EXPECT_EQ(seen(cells[1]).min, (Vec{0, 25}));
}
