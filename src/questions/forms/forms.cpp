#include "questions/forms/forms.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "questions/answer_lines.h"

namespace {
struct Form {
    const char *topic, *buttons;  // "": any
    bool (*isReadable)(const Answer&);
    ShownAnswer (*shown)(const Answer&);
};

template <class Kind>
bool reads(const Answer& answer) {
    return Kind::read(answer).has_value();
}

constexpr Form forms[] = {
    {"", "txt_BalanceEquation", reads<BalanceForm>, BalanceForm::shown},
    {"Exponentiation", "", reads<PowerForm>, PowerForm::shown},
    {"BODMAS", "", reads<MixedForm>, SumForm::shown},
    {"Percentage", "", reads<PercentageForm>, PercentageForm::shown},
    {"Algebra", "txt_SimplifyExpressions", reads<SimplifyForm>, SumForm::shown},
    {"Algebra", "txt_Medium txt_Hard", reads<EquationForm>, EquationForm::shown},
    {"Algebra", "", reads<FindXForm>, FindXForm::shown},
    {"", "txt_FracToDecMode txt_DecToFracMode txt_SimplifyFraction", reads<ConversionForm>, ConversionForm::shown},
    {"Fraction", "txt_FindMissingNumber", reads<EqualFractionsForm>, FractionForm::shown},
    {"Fraction", "", reads<FractionSumForm>, FractionForm::shown},
    {"Squareroot", "", reads<RootForm>, SumForm::shown},
    {"Geometry", "txt_IdentifyLines txt_IdentifyAngles", reads<LineForm>, SumForm::shown},
    {"Geometry", "", reads<FigureForm>, SumForm::shown},
    {"", "", reads<SumForm>, SumForm::shown},
};

const Form& formOf(const Answer& answer) {
    const std::string& kept = answer.equation;
    if (has(kept, "_") && has(kept, "=") && has(kept, "#")) return forms[0];  // any game may leave a gap
    return *std::ranges::find_if(forms, [&](const Form& form) {
        std::string_view topic = form.topic, buttons = form.buttons;
        auto all = split(buttons, " ");
        return (topic.empty() || topic == answer.topic) &&
               (buttons.empty() || std::ranges::find(all, answer.button) != all.end());
    });
}
}  // namespace

bool isReadable(const Answer& answer) { return formOf(answer).isReadable(answer); }

ShownAnswer shownAnswer(const Answer& answer) {
    if (const size_t slip = answer.given.find(slipSign); slip != std::string::npos) {
        Answer atTheEnd = answer;
        atTheEnd.given.resize(slip);
        ShownAnswer shown = shownBesideSlip(atTheEnd);
        shown.question = replaced(shown.question, "\n", "\u00A0\u00A0\u00A0\u00A0");
        if (!shown.right.empty())
            shown.question += "\u00A0\u00A0<right>(" + std::exchange(shown.right, "") + ")</right>";
        shown.question += "\n" + answer.given.substr(slip + 1);
        return shown;
    }
    const Form& form = formOf(answer);
    if (form.shown == FractionForm::shown || form.shown == ConversionForm::shown) return form.shown(answer);
    Answer divided = answer;  // there "/" is a sign, and no line
    for (std::string* text : {&divided.equation, &divided.given}) *text = replaced(*text, "/", "÷");
    return form.shown(divided);
}

ShownAnswer shownBesideSlip(const Answer& answer) {
    const ShownAnswer shown = shownAnswer(answer);
    if (answer.given.empty() || answer.given != shown.right) return shown;
    Answer right = answer;
    right.status = Answer::Right;
    return shownAnswer(right);
}

// The signs of the question get room, those of an answer don't.
std::string answerLine(const ShownAnswer& shown) {
    constexpr char32_t firstPlace = 0xE000;  // stands for an answer meanwhile
    std::vector<std::string> answers;
    std::string line = replaced(shown.question, "\n", ": ");
    for (const char* mark : {"right", "wrong"}) {
        const std::string begin = "<" + std::string(mark) + ">", end = "</" + std::string(mark) + ">";
        for (size_t at; (at = line.find(begin)) != line.npos;) {
            size_t length = line.find(end, at) + end.size() - at;
            answers.push_back(withMinus(line.substr(at, length)));
            line.replace(at, length, encoded(firstPlace + static_cast<char32_t>(answers.size()) - 1));
        }
    }
    line = withPowers(trimmed(spaced(line)));
    while (line.find("  ") != line.npos) line = replaced(line, "  ", " ");
    for (size_t i = 0; i < answers.size(); ++i)
        line = replaced(line, encoded(firstPlace + static_cast<char32_t>(i)), answers[i]);
    return shown.right.empty() ? line : line + " <right>(" + withMinus(shown.right) + ")</right>";
}
