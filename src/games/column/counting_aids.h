// What stands beside the column board in two of its games: the lines of a times table, and a number line to count on.
#pragma once
#include "platform/show/graphic.h"
#include "platform/show/text.h"
#include "questions/sums/sum.h"

// All lines of a table: 7 × 1, 7 × 2 ... The child answers one after the other, and sees those before.
class TableLines : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;
    void build(const std::vector<Sum>& questions);
    void turnTo(int line);
    void answer(const std::string& text, bool right);
    void correct(const std::string& text);  // a table that one learns from has no slips in it

private:
    void resized(Vec) { arrange(); }
    void arrange();
    Ref<Object> line, list;  // line: the model for all
    std::vector<Ref<Object>> lines;
    int now = 0;
};

class NumberLine : public Component {
public:
    void woken() override;
    // From 0; `start` is marked. Numbers behind the `lit` ones are pale.
    void show(int ticks, int step, int start, int lit = everyTick);
    // An arrow from tick to tick; backwards below the line. A sign stands where it begins.
    void hop(int from, int to, const std::string& label, const std::string& sign = "");
    void growTo(int tick);  // a bar on the line: so much there is by now. It grows or shrinks from where it was
    Ref<Object> tick(int number) const { return numbers.at(number); }
    Ref<Object> lastLabel() const { return label; }  // of the hops

private:
    struct Hop {
        int from, to;
        std::string label, sign;
    };
    void resized(Vec) { draw(); }
    void draw();
    void draw(const Hop& hop);
    float placeOf(int tick) const;
    static constexpr int everyTick = 100;
    int ticks = 0, step = 1, start = -1, lit = everyTick, filled = 0;
    std::vector<Hop> hops;
    std::vector<Ref<Object>> numbers;  // below the ticks
    Ref<Object> label;
    Ref<Image> bar;
};
