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

protected:
    void build(const SumQuestion& question) override;
    void layOut(Vec room) override;

private:
    Ref<Object> left, sign, right;
};

class MakeNumberBoard : public CountingBoard {
public:
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override {
        return wrongSums(asked, optionCount, makeNumberSettings());
    }

protected:
    void build(const SumQuestion& question) override;
    void layOut(Vec room) override;

private:
    Ref<Object> number, sign, sum;
    SumQuestion asked;
};
Registered<SidesBoard> sides;
Registered<MakeNumberBoard> makeNumber;

void SidesBoard::build(const SumQuestion& question) {
    bool areSums = question.shown.find('|') != std::string::npos;
    auto parts = split(question.shown, areSums ? "|" : ",");
    left = addText(withMinus(parts[0]), 64);
    sign = addGap(signOf(question));
    right = addText(parts.size() > 1 ? withMinus(parts[1]) : "", 64);
}

void SidesBoard::layOut(Vec room) {
    constexpr float middle = 96, gap = 12;
    float each = (room.x - middle) / 2 - gap;
    place(left, {-(middle + each) / 2 - gap, 0}, {each, middle});
    place(sign, {}, {middle, middle});
    place(right, {(middle + each) / 2 + gap, 0}, {each, middle});
}

void MakeNumberBoard::build(const SumQuestion& question) {
    asked = question;
    number = addText(general(question.Ans), 92);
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

std::string signOf(const SumQuestion& question) { return question.Ans < 0 ? "<" : question.Ans > 0 ? ">" : "="; }

std::vector<std::string> otherSigns(const std::string& sign) {
    std::vector<std::string> signs{"<", "=", ">"};
    std::erase(signs, sign);
    return signs;
}
