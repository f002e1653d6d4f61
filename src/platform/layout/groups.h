// Groups put their children in a line or a grid, and follow when one of them changes its size, comes or goes. Hidden
// children take no place; those scaled to nothing keep theirs. A place that someone writes to a child stays until the
// group arranges anew.
#pragma once
#include "platform/world/layout.h"

struct Padding {
    float left = 0, bottom = 0, right = 0, top = 0;
};

class Group : public Layout {
public:
    void fields(Fields& f) override;
    void set(Align align) { change(this->align, align); }
    void setSpacing(Vec spacing) { change(this->spacing, spacing); }
    void setPadding(const Padding& padding);

protected:
    template <class T>
    void change(T& field, T value) {
        if (field == value) return;
        field = value;
        sizesNew();
    }
    std::vector<Object*> members() const;
    Rect inside() const;  // its rectangle without the padding
    void put(Object& child, Rect where) const;

    Align align = Align::TopLeft;  // of all that it arranges, in its rectangle
    Vec spacing;                   // may be less than 0: then they overlap
    float left = 0, bottom = 0, right = 0, top = 0;
};

// A child says here what it wants from the group around it.
class GroupMember : public Component {
public:
    void fields(Fields& f) override;
    float preferredWidth() const override { return width; }
    float preferredHeight(float) const override { return height; }
    void setHeight(float wanted);
    void setOptedOut(bool out);  // stands wherever it is put
    bool isOptedOut() const { return optedOut; }
    float share = 0;  // of the room that is left over in a line

private:
    float width = -1, height = -1;  // less than 0: what the rest of the child wants
    bool optedOut = false;
};

class Line : public Group {
public:
    void fields(Fields& f) override;
    void arrange() override;
    float preferredWidth() const override;
    float preferredHeight(float width) const override;

    // The group sets the size of its children: to what they want, or to all the room there is.
    bool setsWidth = false, setsHeight = false, fillsWidth = false, fillsHeight = false;

protected:
    explicit Line(bool across) : across(across) {}

private:
    Vec sizeOf(const Object& child, float room) const;
    bool across;
};

class Row : public Line {
public:
    Row() : Line(true) {}
};
class Column : public Line {
public:
    Column() : Line(false) {}
};

class Grid : public Group {
public:
    void fields(Fields& f) override;
    void arrange() override;
    float preferredWidth() const override;
    float preferredHeight(float width) const override;
    void setCell(Vec size) { change(cell, size); }
    void setColumns(int count) { change(columns, count); }
    void setGrowing(bool on) { change(grows, on); }
    void setSteady(bool on) { change(steady, on); }

private:
    int columnsIn(float width, int children) const;
    std::vector<float> heightsOf(const std::vector<Object*>& children, int wide, float cell) const;  // of the rows
    Vec cell{100, 100};
    int columns = 0, rows = 0;  // 0: as many as there is room for
    bool downFirst = false;     // fills a column before the next one
    bool closes = false;        // the last one, alone in its row, is as wide as two
    bool shrinks = false;       // rather than begin a second row
    bool grows = false;         // a row is as high as the highest wish in it, and at least as a cell
    bool steady = false;        // a few children stand where the first of many would
    float leastGap = -1;        // they may come so close to stay in one row; less than 0: they don't
};

// Makes its object as large as what is in it wants.
class Fitter : public Layout {
public:
    void fields(Fields& f) override;
    void fit() override;
    bool width = false, height = false;
};
