// Happy things to count, to add, to take away, or to compare.
#include <algorithm>

#include "games/counting/sides_board.h"
#include "platform/data/random.h"

namespace {
class ThingsBoard : public CountingBoard {
public:
    void fields(Fields& f) override;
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
    size_t next = 0;
    enum class Task { Count, Compare, Add, TakeAway } task = Task::Count;
    Things left, right;
    size_t remaining = 0;  // of those on the left
    Ref<Object> sign;
};
Registered<ThingsBoard> registered;
constexpr float signWidth = 88;

void ThingsBoard::fields(Fields& f) {
    CountingBoard::fields(f);
    f.may("task", task);
}

void ThingsBoard::woken() {
    CountingBoard::woken();
    chance().shuffle(things);
}

void ThingsBoard::build(const CountingQuestion& question) {
    int first = static_cast<int>(question.first), second = static_cast<int>(question.second);
    left.clear();
    right.clear();
    sign = nullptr;
    if (task == Task::Count) left = addGroup(static_cast<int>(question.answer));
    if (task == Task::TakeAway) left = addGroup(first, second);
    if (task == Task::Add || task == Task::Compare) {
        left = addGroup(first);
        sign = task == Task::Add ? addText("+", 84) : addGap(signOf(question));
        right = addGroup(second);
    }
    remaining = left.size() - static_cast<size_t>(task == Task::TakeAway ? second : 0);
    ++next;
}

std::vector<CountingBoard::Things> ThingsBoard::counted() const {
    if (task == Task::Compare) return {left, right};
    Things all(left.begin(), left.begin() + static_cast<std::ptrdiff_t>(remaining));
    all.insert(all.end(), right.begin(), right.end());
    return {all};
}

std::vector<std::string> ThingsBoard::wrongAnswers(int gap, int optionCount) const {
    return task == Task::Compare ? otherSigns(expected[0]) : CountingBoard::wrongAnswers(gap, optionCount);
}

CountingBoard::Things ThingsBoard::addGroup(int count, int crossedOut) {
    Things group;
    for (int i = 0; i < count; ++i) {
        Object* thing = picture(things[next % things.size()]);
        if (i >= count - crossedOut) crossOut(thing);
        comeIn(add(thing), group.size());
        group.emplace_back(thing);
    }
    return group;
}

void ThingsBoard::layOut(Vec room) {
    bool isPair = static_cast<bool>(sign);
    Vec half{isPair ? (room.x - signWidth) / 2 - 12 : room.x, room.y};
    Squares squares(static_cast<int>(std::max(left.size(), right.size())), half, 12);
    float side = std::min(squares.side, 320.f);
    for (auto* group : {&left, &right}) {
        Squares own(static_cast<int>(group->size()), half, 12, squares.columns);
        own.side = side;
        float middle = !isPair ? 0 : (half.x + signWidth + 24) / (group == &left ? -2.f : 2.f);
        for (size_t i = 0; i < group->size(); ++i)
            place((*group)[i], own.at(static_cast<int>(i)) + Vec{middle, 0}, {side, side});
    }
    if (sign) place(sign, {}, {signWidth, signWidth});
}
}  // namespace
