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
    const Fraction question = Fraction::read(asked().firstText), answer = Fraction::read(asked().answerText);
    const std::string by = "÷" + std::to_string(question.bottom / answer.bottom) + "=";
    showFractions(page,
                  {std::to_string(question.top) + by + green(std::to_string(answer.top)),
                   std::to_string(question.bottom) + by + green(std::to_string(answer.bottom))},
                  question.text() + "=" + green(answer.text()));
}

// As many places behind the point as there are zeros below the line.
void ConvertGame::showSolved(Object& page) const {
    auto row = page.add<ExpressionRow>();
    row->show(asked().firstText + "=" + asked().answerText);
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
    const FractionQuestion& q = asked();
    std::vector<std::vector<std::string>> fractions;  // top and bottom, answers green
    std::vector<std::string> written, workings;
    size_t blank = 0;
    for (const std::string& text : {q.firstText, q.secondText, q.thirdText}) {
        if (text.empty()) continue;
        fractions.push_back(split(text, "/"));
        for (std::string& number : fractions.back())
            if (number == "-1") number = green(answers()[blank++]);
        written.push_back(joined(fractions.back(), "/"));
    }
    for (size_t i = 1; i < fractions.size(); ++i) {
        const std::string change = replaced(i == 1 ? q.firstFactor : q.secondFactor, "/", "÷") + "=";
        const auto &from = fractions[i - 1], &to = fractions[i];
        const bool asksTop = (from[0] + to[0]).find("<right>") != std::string::npos;
        for (const size_t part : {asksTop ? 1 : 0, asksTop ? 0 : 1}) workings.push_back(from[part] + change + to[part]);
    }
    showFractions(page, workings, joined(written, "="));
}
