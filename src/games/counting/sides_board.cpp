// What stands to the left and to the right of a sign: two decimals or sums to compare, or a number to be made.
#include "games/counting/sides_board.h"

#include <algorithm>

#include "games/counting/counting_round.h"
#include "platform/data/number.h"

namespace {
// Its single gap is the sign, so there are always two wrong answers, however many options are
// asked for. For decimals the solved copy also colours the digits that decide.
class SidesBoard : public CountingBoard {
public:
    std::vector<std::string> wrongAnswers(int, int) const override { return otherSigns(expected[0]); }
    Object* solved() const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    Ref<Object> left, sign, right;
    // Empty while sums are compared; solved() takes that as the sign that there are no digits to
    // colour.
    std::optional<DecimalPair> decimals;
};

// The number is given and the sum is the gap. Options are drawn with the settings that the child
// has chosen.
class MakeNumberBoard : public CountingBoard {
public:
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override {
        return wrongSums(right, optionCount, makeNumberSettings());
    }

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    Ref<Object> number, sign, sum;
    // Kept from build(), because wrongAnswers() needs the sum itself and not its text.
    SmallSum right;
};
Registered<SidesBoard> sides;
Registered<MakeNumberBoard> makeNumber;

void SidesBoard::build(const CountingQuestion& question) {
    auto show = [&](const std::string& before, const std::string& between, const std::string& after) {
        left = addText(before, 64);
        sign = addGap(between);
        right = addText(after, 64);
    };
    // Must come before the early return for sums, or solved() would colour them by the decimals of
    // an earlier question.
    decimals.reset();
    if (auto sums = std::get_if<SumPair>(&question)) return show(sums->left.text(), sums->sign(), sums->right.text());
    // Any other kind of question makes std::get throw.
    decimals = std::get<DecimalPair>(question);
    show(decimals->left, decimals->sign(), decimals->right);
}

Object* SidesBoard::solved() const {
    Object* copy = CountingBoard::solved();
    if (!decimals) return copy;
    const ComparedDecimals digits = comparedDecimals(*decimals);
    // The index of a side on the live board finds the same side in the copy. Its text is put
    // together anew: what both share in green, what decides in orange, the rest plain.
    for (int side : {0, 1})
        copy->children()[static_cast<size_t>((side == 0 ? left : right)->index())]->get<Text>()->set(
            "<color=#008A4E>" + digits.same + "</color><color=#D95B00>" + digits.deciding[side] + "</color>" +
            digits.rest[side]);
    return copy;
}

void SidesBoard::layOut(Vec room) {
    constexpr float gap = 20, largest = 112;
    // In a room of 600 the sign gets 120 and each side 220. With a gap of 20 on both sides of the
    // sign they fill the width exactly.
    const float middle = std::min(room.x / 5, 132.f), each = (room.x - middle) / 2 - gap;
    writeAlike({left->get<Text>(), right->get<Text>()}, largest, each);
    place(left, {-(middle + each) / 2 - gap, 0}, {each, middle});
    place(sign, {}, {middle, middle});
    place(right, {(middle + each) / 2 + gap, 0}, {each, middle});
}

void MakeNumberBoard::build(const CountingQuestion& question) {
    right = std::get<NumberToMake>(question).right;
    number = addText(std::to_string(right.answer()), 92);
    sign = addText("=", 72);
    sum = addGap(right.text());
}

void MakeNumberBoard::layOut(Vec room) {
    constexpr float high = 116, all = 520;
    // Below a width of 520 places and widths shrink together, but the height stays: a room of 390
    // gives 0.75.
    float part = std::min(1.f, room.x / all);
    place(number, {-190 * part, 0}, {150 * part, high});
    place(sign, {-82 * part, 0}, {60 * part, high});
    place(sum, {100 * part, 0}, {290 * part, high});
}
}  // namespace

// Finds the first place where two decimals differ. The solved board colours by it, and reasonFor()
// writes the deciding digits below.
ComparedDecimals comparedDecimals(const DecimalPair& pair) {
    std::string sides[] = {pair.left, pair.right};
    const size_t points[] = {sides[0].find('.'), sides[1].find('.')};
    ComparedDecimals found;
    // Without a point find() gives npos, and substr() then takes the whole number. 10.5 and 9.7
    // end here, with 10 and 9 deciding and .5 and .7 as the rest.
    if (readInt(sides[0].substr(0, points[0])) != readInt(sides[1].substr(0, points[1]))) {
        for (size_t i : {0, 1}) {
            found.deciding[i] = sides[i].substr(0, points[i]);
            found.rest[i] = sides[i].substr(found.deciding[i].size());
        }
        return found;
    }
    const size_t longest = std::max(sides[0].size(), sides[1].size());
    // Both are brought to one length, so that equal places stand under each other: 3 and 3.25
    // become 3.00 and 3.25, and 0 and 2 decide. The point must be added before the zeros, or 3
    // would turn into 3000.
    for (std::string& side : sides) {
        if (side.size() < longest && side.find('.') == side.npos) side += ".";
        side.resize(longest, '0');
    }
    const auto same = static_cast<size_t>(std::ranges::mismatch(sides[0], sides[1]).in1 - sides[0].begin());
    found.same = sides[0].substr(0, same);
    // Equal numbers are the same up to their full length, so the loop is skipped and deciding
    // stays empty. The reason for decimals checks for that.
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
