// Numbers to be put in order: they stand above, and move into the places below one by one.
#include <algorithm>

#include "games/counting/counting_board.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/choices.h"
#include "questions/fractions/fractions.h"

namespace {
// A row of cells above and a row of gaps below, one gap for each number. build() sets the order of
// both, done() crosses out a number once it is placed, and wrongAnswers() reads that mark to see
// which numbers still wait.
class OrderBoard : public CountingBoard {
public:
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override;
    Object* solved() const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;
    void done(int gap) override;

private:
    // Runs parallel to numbers: numbers[i] is the cell that shows shown[i]. done() and
    // wrongAnswers() go from the text to the cell by this index.
    std::vector<std::string> shown;
    std::vector<Ref<Object>> numbers, signs;
};
Registered<OrderBoard> registered;

// Makes fractions, decimals and whole numbers comparable: "3/4" is worth 0.75, "0.5" is read as it
// is.
float worthOf(const std::string& number) {
    auto parts = split(number, "/");
    return parts.size() < 2 ? readFloat(number) : readFloat(parts[0]) / readFloat(parts[1]);
}

// As the row has them: 9, not 9.0.
std::vector<std::string> numbersLike(const std::string& number, int optionCount) {
    if (number.find('/') != number.npos) return wrongFractions(Fraction::read(number), optionCount);
    std::vector<std::string> alike = wrongDecimals(number, optionCount);
    for (std::string& each : alike) each = general(readFloat(each));
    return alike;
}

void OrderBoard::build(const CountingQuestion& question) {
    const bool falls = std::get<NumbersToOrder>(question).isFalling;
    shown = std::get<NumbersToOrder>(question).numbers;
    for (auto& number : shown)
        if (number.find('.') != number.npos) number = general(readFloat(number));  // 0.50 is 0.5
    // Copied after the rewriting above, so that the gaps expect the very strings of the cells.
    // done() searches by text and would not find "0.50" among "0.5".
    auto sorted = shown;
    // Compared by worth, because as text "10" would come before "9".
    std::stable_sort(sorted.begin(), sorted.end(), [&](const std::string& one, const std::string& other) {
        return falls ? worthOf(one) > worthOf(other) : worthOf(one) < worthOf(other);
    });
    // Shuffled again only while the row already stands in the right order. The limit ends the loop
    // for a row that can't look different, such as one of equal numbers.
    for (int i = 0; i < 20 && shown == sorted; ++i) chance().shuffle(shown);
    numbers.clear();
    signs.clear();
    for (const auto& number : shown) numbers.emplace_back(addCell(number));
    for (const auto& number : sorted) {
        // No sign before the first gap, so there is one sign fewer than gaps and signs[i - 1]
        // stands before gaps[i].
        if (!gaps.empty()) signs.emplace_back(addText(falls ? ">" : "<", 40));
        addGap(number);
    }
}

// The others of the row, first those that still wait for their place: a number that isn't there could be ruled out. If
// there are more choices, each of these resembles another number of the row.
std::vector<std::string> OrderBoard::wrongAnswers(int gap, int optionCount) const {
    const std::string& right = expected[gap];
    std::vector<std::string> wrong, placed, models = shown;
    // A strike on the cell means that done() has placed this number, so it goes behind those that
    // still wait.
    for (size_t i = 0; i < shown.size(); ++i)
        if (shown[i] != right) (numbers[i]->find("strike") ? placed : wrong).push_back(shown[i]);
    for (auto* some : {&wrong, &placed, &models}) chance().shuffle(*some);
    wrong.insert(wrong.end(), placed.begin(), placed.end());
    // One option is kept for the right answer: with four options, three of the others stay.
    wrong.resize(std::min<size_t>(wrong.size(), optionCount - 1));
    auto isNew = [&](const std::string& number) {
        // Compared with the row by worth, so that 2/4 isn't offered where 1/2 stands.
        return std::ranges::none_of(shown, [&](auto& other) { return worthOf(other) == worthOf(number); }) &&
               std::ranges::find(wrong, number) == wrong.end();
    };
    // Takes the numbers of the row in turn as models, one new option per try at most. After 100
    // tries the list may stay shorter than asked for.
    for (size_t i = 0; i < 100 && std::ssize(wrong) < optionCount - 1; ++i) {
        const auto alike = numbersLike(models[i % models.size()], optionCount);
        if (const auto fitting = std::ranges::find_if(alike, isNew); fitting != alike.end()) wrong.push_back(*fitting);
    }
    return wrong;
}

void OrderBoard::done(int gap) {
    auto used = std::find(shown.begin(), shown.end(), expected[gap]);
    auto number = numbers[used - shown.begin()];
    // Without this check a second call for the same gap would put another strike on the cell.
    if (!number->find("strike")) crossOut(number);
}

Object* OrderBoard::solved() const {
    Object* copy = CountingBoard::solved();
    for (const auto& number : numbers) {
        // The copy's children stand in the same order as the board's, so the index of a live cell
        // finds its copy. Strikes and fading are undone there, and the board in play keeps its
        // own.
        Object* part = copy->children()[number->index()];
        if (auto line = part->find("strike")) destroy(line);
        for (Graphic* each : part->allBelow<Graphic>()) each->setAlpha(255);
    }
    return copy;
}

void OrderBoard::layOut(Vec room) {
    constexpr float between = 26;
    const auto count = static_cast<float>(gaps.size());
    // The smaller of what width and height allow. Five numbers in a room of 600 by 400 get (600 -
    // 104) / 5 = 99.2, as the height would allow 180.
    const float side = std::min((room.x - between * (count - 1)) / count, room.y / 2 - 20), step = side + between;
    std::vector<Ref<Text>> texts;
    for (const auto* cells : {&numbers, &gaps})
        for (const auto& each : *cells) texts.push_back(each->find("Txt")->get<Text>());
    writeAlike(texts, 64, side - 12);
    for (size_t i = 0; i < gaps.size(); ++i) {
        // Centred on the middle: of five cells the first is two steps to the left, the third at 0.
        float x = (static_cast<float>(i) - (count - 1) / 2) * step;
        place(numbers[i], {x, room.y / 4}, {side, side});
        place(gaps[i], {x, -room.y / 4}, {side, side});
        if (i > 0) place(signs[i - 1], {x - step / 2, -room.y / 4}, {between, 50});
    }
}
}  // namespace
