// Numbers to be put in order: they stand above, and move into the places below one by one.
#include <algorithm>

#include "modes/counting/counting_board.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {
class OrderBoard : public CountingBoard {
public:
    void fields(Fields& f) override;
    void arrange() override;

protected:
    void build(const EquationDetail& question) override;
    void done(int gap) override;

private:
    std::vector<std::string> shown;
    std::vector<Ref<Object>> numbers, signs;
    // Settles both the order of sorting and the sign between the places, so it has to be bound
    // before build runs.
    bool isFalling = false;
};
Registered<OrderBoard> registered;

void OrderBoard::fields(Fields& f) {
    CountingBoard::fields(f);
    f.may("isFalling", isFalling);
}

void OrderBoard::build(const EquationDetail& question) {
    shown = split(question.strTemplate, ",");
    auto sorted = shown;
    // Compares values and not text, or 10 would come before 9.
    std::stable_sort(sorted.begin(), sorted.end(), [&](const std::string& one, const std::string& other) {
        return isFalling ? readFloat(one) > readFloat(other) : readFloat(one) < readFloat(other);
    });
    // Shuffles until the order is no longer the solution. The limit of 20 ends the loop for a
    // single number or equal ones, which no shuffle can change.
    for (int i = 0; i < 20 && shown == sorted; ++i) chance().shuffle(shown);
    numbers.clear();
    signs.clear();
    for (const auto& number : shown) numbers.emplace_back(addCell(number));
    for (const auto& number : sorted) {
        // The first gap finds gaps empty and gets no sign, so there is one sign fewer than gaps,
        // as arrange expects.
        if (!gaps.empty()) signs.emplace_back(addText(isFalling ? ">" : "<", 40));
        addGap(number);
    }
}

void OrderBoard::done(int gap) {
    // Looks the number up by its text, since gaps follow the sorted order and cells the shuffled
    // one. A cell already struck out is left alone.
    auto used = std::find(shown.begin(), shown.end(), expected[static_cast<size_t>(gap)]);
    auto number = numbers[static_cast<size_t>(used - shown.begin())];
    if (number->find("strike")) return;
    number->find("Txt")->get<Text>()->setAlpha(100);
    Object* line = picture("strike");
    line->setAnchors({.1f, .1f}, {.9f, .9f});
    line->setSizeDelta({});
    line->setParent(number);
}

void OrderBoard::arrange() {
    constexpr float between = 30;
    Vec room = object->size();
    const auto count = static_cast<float>(gaps.size());
    // The width is shared out after the spaces, and the height allows for two rows. In a room of
    // 600 by 300, four numbers could be 127.5 wide or 130 high, so side is 127.5 and step 157.5.
    const float side = std::min((room.x - between * (count - 1)) / count, room.y / 2 - 20), step = side + between;
    for (size_t i = 0; i < gaps.size(); ++i) {
        float x = (static_cast<float>(i) - (count - 1) / 2) * step;
        place(numbers[i], {x, room.y / 4}, {side, side});
        place(gaps[i], {x, -room.y / 4}, {side, side});
        // Half a step back puts the sign midway between this gap and the one before.
        if (i > 0) place(signs[i - 1], {x - step / 2, -room.y / 4}, {between, 50});
    }
}
}  // namespace
