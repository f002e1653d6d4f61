// What stands to the left and to the right of a sign: two decimals or sums to compare, or a number to be made.
#include "games/counting/sides_board.h"

#include <algorithm>

#include "games/counting/counting_round.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"
#include "questions/counting/make_number.h"

namespace {
class SidesBoard : public CountingBoard {
public:
    std::vector<std::string> wrongAnswers(int, int) const override { return otherSigns(expected[0]); }
    Object* solved() const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    Ref<Object> left, sign, right;
    CountingQuestion asked;
};

class MakeNumberBoard : public CountingBoard {
public:
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override {
        return wrongSums(asked, optionCount, makeNumberSettings());
    }

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    Ref<Object> number, sign, sum;
    CountingQuestion asked;
};
Registered<SidesBoard> sides;
Registered<MakeNumberBoard> makeNumber;

bool areSums(const CountingQuestion& question) { return question.shown.find('|') != std::string::npos; }

void SidesBoard::build(const CountingQuestion& question) {
    asked = question;
    auto parts = split(question.shown, areSums(question) ? "|" : ",");
    left = addText(withMinus(parts[0]), 64);
    sign = addGap(signOf(question));
    right = addText(parts.size() > 1 ? withMinus(parts[1]) : "", 64);
}

Object* SidesBoard::solved() const {
    Object* copy = CountingBoard::solved();
    if (areSums(asked)) return copy;
    const ComparedDecimals digits = comparedDecimals(asked);
    for (int side : {0, 1})
        copy->children()[static_cast<size_t>((side == 0 ? left : right)->index())]->get<Text>()->set(
            "<color=#008A4E>" + digits.same + "</color><color=#D95B00>" + digits.deciding[side] + "</color>" +
            digits.rest[side]);
    return copy;
}

void SidesBoard::layOut(Vec room) {
    constexpr float gap = 12, largest = 112;
    const float middle = std::min(room.x / 5, 132.f), each = (room.x - middle) / 2 - gap;
    writeAlike({left->get<Text>(), right->get<Text>()}, largest, each);
    place(left, {-(middle + each) / 2 - gap, 0}, {each, middle});
    place(sign, {}, {middle, middle});
    place(right, {(middle + each) / 2 + gap, 0}, {each, middle});
}

void MakeNumberBoard::build(const CountingQuestion& question) {
    asked = question;
    number = addText(general(question.answer), 92);
    sign = addText("=", 72);
    sum = addGap(makeNumberText(question));
}

void MakeNumberBoard::layOut(Vec room) {
    constexpr float high = 116, all = 520;
    float part = std::min(1.f, room.x / all);
    place(number, {-190 * part, 0}, {150 * part, high});
    place(sign, {-82 * part, 0}, {60 * part, high});
    place(sum, {100 * part, 0}, {290 * part, high});
}
}  // namespace

std::string signOf(const CountingQuestion& question) {
    return question.answer < 0 ? "<" : question.answer > 0 ? ">" : "=";
}

ComparedDecimals comparedDecimals(const CountingQuestion& question) {
    auto sides = split(question.shown, ",");
    const size_t points[] = {sides[0].find('.'), sides[1].find('.')};
    ComparedDecimals found;
    if (readInt(sides[0].substr(0, points[0])) != readInt(sides[1].substr(0, points[1]))) {
        for (size_t i : {0, 1}) {
            found.deciding[i] = sides[i].substr(0, points[i]);
            found.rest[i] = sides[i].substr(found.deciding[i].size());
        }
        return found;
    }
    const size_t longest = std::max(sides[0].size(), sides[1].size());
    for (std::string& side : sides) {
        if (side.size() < longest && side.find('.') == side.npos) side += ".";
        side.resize(longest, '0');
    }
    const auto same = static_cast<size_t>(std::ranges::mismatch(sides[0], sides[1]).in1 - sides[0].begin());
    found.same = sides[0].substr(0, same);
    for (size_t i = 0; i < 2 && same < longest; ++i) {
        found.deciding[i] = sides[i].substr(same, 1);
        found.rest[i] = sides[i].substr(same + 1);
    }
    return found;
}

std::vector<std::string> otherSigns(const std::string& sign) {
    std::vector<std::string> signs{"<", "=", ">"};
    std::erase(signs, sign);
    return signs;
}
