// Fractions written in another way, with their working.
#include "games/fractions/conversion_game.h"
#include "games/fractions/fraction_game.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "questions/fractions/fraction.h"

namespace {
constexpr Colour orange{0xD9, 0x5B, 0x00};

std::string green(const std::string& answer) { return "<right>" + answer + "</right>"; }

// Each sign of the number from `first` on.
void pointAt(Object& number, size_t first) {
    const std::string digits = number.get<Text>()->text();
    auto widthOf = [&](size_t count) { return sizeOfText(digits.substr(0, count), number.get<Text>()->style()).x; };
    for (size_t i = first; i < digits.size(); ++i) {
        const float middle = (widthOf(i) + widthOf(i + 1)) / 2 / widthOf(digits.size());
        Object* arrow = Object::make("Arrow", &number);
        arrow->setAnchors({middle, 0}, {middle, 0});
        arrow->setAnchoredPosition({0, -6});
        Shape shape;
        shape.line({{-13, -9}, {0, 7}, {13, -9}}, 8);
        auto drawing = arrow->add<Drawing>();
        drawing->setShape(shape);
        drawing->setColour(orange);
    }
}
// What happens above and below the lines, and under it the fractions.
void showFractions(Object& page, const std::vector<std::string>& workings, const std::string& fractions) {
    constexpr float fractionHeight = 1.7f;  // in lines
    const float result = fractionHeight / (fractionHeight + static_cast<float>(workings.size()));
    for (bool isResult : {false, true}) {
        Object* part = Object::make(isResult ? "Fractions" : "Workings", &page);
        part->setAnchors({0, isResult ? 0 : result}, {1, isResult ? result : 1});
        part->setSizeDelta({0, -12});
        auto row = part->add<ExpressionRow>();
        row->setSize(96);
        row->breaks = false;
        row->show(isResult ? fractions : joined(workings, "\n"));
    }
}
}  // namespace

// Both numbers are divided by the same.
void ReduceGame::showSolved(Object& page) const {
    const Fraction &question = asked().fraction, answer = question.lowest();
    const std::string by = "÷" + std::to_string(question.bottom / answer.bottom) + "=";
    showFractions(page,
                  {std::to_string(question.top) + by + green(std::to_string(answer.top)),
                   std::to_string(question.bottom) + by + green(std::to_string(answer.bottom))},
                  question.text() + "=" + green(answer.text()));
}

// As many places behind the point as there are zeros below the line.
void ConvertGame::showSolved(Object& page) const {
    auto row = page.add<ExpressionRow>();
    row->show(asked().question() + "=" + asked().answer());
    for (Object* cell : row->cells())
        if (auto text = cell->get<Text>()) {
            const std::string number = text->text();
            if (number.find('.') != number.npos) pointAt(*cell, number.find('.') + 1);
            if (number == "10" || number == "100") pointAt(*cell, 1);
        }
}

// What makes one fraction of the other does so above and below the line. Where both numbers are given, it can be seen:
// that comes first.
void FractionGame::showSolved(Object& page) const {
    const auto& question = std::get<EqualFractions>(asked());
    auto isMissing = [&](int place) { return std::ranges::find(question.blanks, place) != question.blanks.end(); };
    auto number = [&](int place) {
        const Fraction& fraction = question.fractions[place / 2];
        const std::string text = std::to_string(place % 2 == 0 ? fraction.top : fraction.bottom);
        return isMissing(place) ? green(text) : text;
    };
    std::vector<std::string> answers = question.missing(), workings;
    for (std::string& answer : answers) answer = green(answer);
    for (int i = 1; i < std::ssize(question.fractions); ++i) {
        const int before = question.fractions[i - 1].bottom, now = question.fractions[i].bottom, top = 2 * i;
        const std::string change =
            now > before ? "×" + std::to_string(now / before) : "÷" + std::to_string(before / now);
        const bool asksTop = isMissing(top - 2) || isMissing(top);
        for (const int place : {asksTop ? top + 1 : top, asksTop ? top : top + 1})
            workings.push_back(number(place - 2) + change + "=" + number(place));
    }
    showFractions(page, workings, joined(question.with(answers), "="));
}
