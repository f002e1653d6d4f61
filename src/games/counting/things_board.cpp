// Happy things to count, to add, to take away, or to compare.
#include <algorithm>

#include "games/counting/sides_board.h"
#include "platform/data/random.h"

namespace {
class ThingsBoard : public CountingBoard {
public:
    void woken() override;
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;
    std::vector<Things> counted() const override;

private:
    Things addGroup(int count, int crossedOut = 0);

    std::vector<std::string> things{"thing-apple", "thing-fish",   "thing-duck",
                                    "thing-frog",  "thing-flower", "thing-balloon"};
    // Moves on only at the end of build, so both groups of a question show the same picture.
    size_t next = 0;
    Things left, right;
    size_t remaining = 0;  // of those on the left
    Ref<Object> sign;      // between two groups
    bool areCompared = false;
};
Registered<ThingsBoard> registered;
constexpr float signWidth = 88;

void ThingsBoard::woken() {
    CountingBoard::woken();
    chance().shuffle(things);
}

void ThingsBoard::build(const CountingQuestion& question) {
    left.clear();
    right.clear();
    sign = nullptr;
    int crossedOut = 0;
    // In this branch, things is the question and hides the field of the same name.
    if (auto things = std::get_if<HowMany>(&question)) {
        left = addGroup(things->number);
        expected = {std::to_string(things->number)};
    } else if (auto sum = std::get_if<SmallSum>(&question)) {
        const bool isAdding = sum->sign == '+';
        // A subtraction has one group and no sign: 7 - 3 draws seven things, crosses out three and
        // expects 4.
        if (!isAdding) crossedOut = sum->second;
        left = addGroup(sum->first, crossedOut);
        if (isAdding) sign = addText("+", 84);
        if (isAdding) right = addGroup(sum->second);
        expected = {std::to_string(sum->answer())};
    }
    auto pair = std::get_if<NumberPair>(&question);
    areCompared = pair;
    if (areCompared) {
        left = addGroup(pair->left);
        // In a comparison the sign between the groups is itself the gap.
        sign = addGap(pair->sign());
        right = addGroup(pair->right);
    }
    // Only a subtraction makes this smaller than the left group; without a question for the left
    // side both are 0.
    remaining = left.size() - static_cast<size_t>(crossedOut);
    ++next;
}

// A comparison keeps its groups apart. Otherwise there is one list: the left things not crossed
// out, then the right ones. For 7 - 3 that is the first four, which holds because addGroup crosses
// out from the end.
std::vector<CountingBoard::Things> ThingsBoard::counted() const {
    if (areCompared) return {left, right};
    Things all(left.begin(), left.begin() + static_cast<std::ptrdiff_t>(remaining));
    all.insert(all.end(), right.begin(), right.end());
    return {all};
}

std::vector<std::string> ThingsBoard::wrongAnswers(int gap, int optionCount) const {
    return areCompared ? otherSigns(expected[0]) : CountingBoard::wrongAnswers(gap, optionCount);
}

CountingBoard::Things ThingsBoard::addGroup(int count, int crossedOut) {
    Things group;
    for (int i = 0; i < count; ++i) {
        Object* thing = picture(things[next % things.size()]);
        // With 7 and 3 this begins at index 4, so the crossed ones are the last.
        if (i >= count - crossedOut) crossOut(thing);
        // The index is taken before the thing joins the group, so it starts at 0 in either group.
        comeIn(add(thing), group.size());
        group.emplace_back(thing);
    }
    return group;
}

void ThingsBoard::layOut(Vec room) {
    bool isPair = static_cast<bool>(sign);
    // Beside the sign 12 stays free on both sides: a room 500 wide gives halves of 194.
    Vec half{isPair ? (room.x - signWidth) / 2 - 12 : room.x, room.y};
    // The larger group sets size and columns for both. Otherwise fewer things would be drawn
    // bigger, and the groups would be hard to compare.
    Squares squares(static_cast<int>(std::max(left.size(), right.size())), half, 12);
    float side = std::min(squares.side, 320.f);
    for (auto* group : {&left, &right}) {
        Squares own(static_cast<int>(group->size()), half, 12, squares.columns);
        own.side = side;
        // For halves of 194 the middles lie at -153 and 153, so the inner edges are 56 from the
        // centre: half the sign and the 12.
        float middle = !isPair ? 0 : (half.x + signWidth + 24) / (group == &left ? -2.f : 2.f);
        for (size_t i = 0; i < group->size(); ++i)
            place((*group)[i], own.at(static_cast<int>(i)) + Vec{middle, 0}, {side, side});
    }
    if (sign) place(sign, {}, {signWidth, signWidth});
}
}  // namespace
