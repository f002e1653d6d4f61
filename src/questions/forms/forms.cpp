/*
 * Finds the form that fits an answer of a report, and lets it read or show the question. A table
 * is searched by topic and button from the top, and its last row takes what is left. shownAnswer()
 * first looks for a slip: withSlip() cuts it off, calls shownAnswer() again for the part before it
 * and puts the rest below. isReadable() and shownAnswer() choose through the same formOf(), so a
 * row of the table serves both.
 */
#include "questions/forms/forms.h"
#include "questions/forms/balance.h"
#include "questions/forms/conversion.h"
#include "questions/forms/figure.h"
#include "questions/forms/find_x.h"
#include "questions/forms/fraction.h"
#include "questions/forms/line.h"
#include "questions/forms/percentage.h"
#include "questions/forms/power.h"
#include "questions/forms/root.h"
#include "questions/forms/sum.h"
#include "questions/forms/worked.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/contains.h"

namespace {
struct Form {
    const char *topic, *buttons;  // "": any
    bool (*isReadable)(const Answer&);
    ShownAnswer (*shown)(const Answer&);
    bool hasFractions = false;  // else "/" is a sign, and no line
    int mostDigits = 9;         // of one number; with more of them somebody has edited the file
};

// Gives the read() of each kind, which return different types, one signature that fits into the
// table.
template <class Kind>
bool reads(const Answer& answer) {
    return Kind::read(answer).has_value();
}

constexpr Form withGap{"", "txt_BalanceEquation", reads<BalanceForm>, BalanceForm::shown};
// The first match counts. Rows for certain buttons must stand before the row for their whole
// topic, and the one with two empty texts must stay last: formOf() relies on finding something.
constexpr Form forms[] = {
    withGap,
    {"Exponentiation", "", reads<PowerForm>, PowerForm::shown},
    {"BODMAS", "", reads<MixedForm>, SumForm::shown},
    {"Percentage", "", reads<PercentageForm>, PercentageForm::shown},
    {"Algebra", "txt_SimplifyExpressions", reads<SimplifyForm>, SumForm::shown},
    {"Algebra", "txt_Medium txt_Hard", reads<EquationForm>, EquationForm::shown},
    {"Algebra", "", reads<FindXForm>, FindXForm::shown},
    {"", "txt_FracToDecMode txt_DecToFracMode txt_SimplifyFraction", reads<ConversionForm>, ConversionForm::shown,
     true},
    {"Fraction", "txt_FindMissingNumber", reads<EqualFractionsForm>, FractionForm::shown, true},
    {"Fraction", "", reads<FractionSumForm>, FractionForm::shown, true, 4},
    {"Squareroot", "", reads<RootForm>, SumForm::shown},
    {"Geometry", "txt_IdentifyLines txt_IdentifyAngles", reads<LineForm>, SumForm::shown},
    {"Geometry", "", reads<FigureForm>, FigureForm::shown, true},
    {"", "txt_LineAddition txt_LineSubtraction txt_LineMultiplication txt_LineDivision", reads<SumForm>, SumForm::shown,
     false, 2},
    {"", "", reads<SumForm>, SumForm::shown},
};

// What nobody was asked: it is shown as it is, and not worked out.
constexpr Form asText{"", "", [](const Answer&) { return false; },
                      [](const Answer& answer) { return ShownAnswer{answer.equation}; }};

// A box counts as a digit, so 4□+123 gives 3. Any other sign, a decimal point too, begins the
// count anew.
int longestNumber(const std::string& text) {
    int digits = 0, most = 0;
    for (const char sign : replaced(text, "□", "0")) most = std::max(most, digits = isDigit(sign) ? digits + 1 : 0);
    return most;
}

const Form& formOf(const Answer& answer) {
    const std::string& kept = answer.equation;
    const bool hasGap = has(kept, "_") && has(kept, "=") && has(kept, "#");  // in any game
    const Form& found = hasGap ? withGap : *std::ranges::find_if(forms, [&](const Form& form) {
        std::string_view topic = form.topic, buttons = form.buttons;
        // Names are compared whole, so a button whose name is only part of another doesn't match.
        auto all = split(buttons, " ");
        return (topic.empty() || topic == answer.topic) &&
               (buttons.empty() || std::ranges::find(all, answer.button) != all.end());
    });
    // A fraction sum with 12345 in it has five digits where four are allowed: it is shown as plain
    // text and isn't readable.
    return longestNumber(kept) > found.mostDigits ? asText : found;
}
}  // namespace

bool isReadable(const Answer& answer) { return formOf(answer).isReadable(answer); }

std::string corrected(const std::string& row, const std::string& right) {
    return right.empty() ? row : row + "\u00A0\u00A0<right>(" + right + ")</right>";
}

std::string judged(const std::string& written, const std::string& wanted) {
    return written == wanted ? written : "<wrong>" + written + "</wrong>";
}

// "x =" and "A1 =" needn't be said again.
std::string rowWithSlip(const std::string& written, std::string right) {
    right = trimmed(right);
    // "A1 = 25" becomes "25", while "5 = 5" begins with a digit and stays. Without "=" nothing is
    // cut off, since npos + 1 is 0.
    if (const std::string name = trimmed(right.substr(0, right.find('='))); name.size() <= 2 && !isDigit(right[0]))
        right = trimmed(right.substr(right.find('=') + 1));
    return corrected(written, right);
}

namespace {
// What came of the slip may be right.
ShownAnswer withSlip(Answer answer, size_t slip) {
    // `slip` is the first such sign, so the part before it holds none, and calling shownAnswer()
    // with it can't lead back here.
    const std::string row = answer.given.substr(slip + 1);
    answer.given.resize(slip);
    ShownAnswer shown = shownAnswer(answer);
    const bool isAllRight = !has(shown.question, "<wrong>") && !has(shown.question, "□");
    // With no mark and no empty box, or with the right answer given, the part before the slip is
    // shown once more as right, whatever status the answer had.
    if (isAllRight || (!answer.given.empty() && answer.given == shown.right)) {
        answer.status = Answer::Right;
        shown = shownAnswer(answer);
    }
    return {corrected(shown.question, shown.right) + "\n" + row};
}
}  // namespace

ShownAnswer shownAnswer(const Answer& answer) {
    if (const size_t slip = answer.given.find(slipSign); slip != std::string::npos) return withSlip(answer, slip);
    const Form& form = formOf(answer);
    if (form.hasFractions) return form.shown(answer);
    Answer divided = answer;
    // Both texts change alike, so that 8/2 in the equation and in what was given still match as
    // 8÷2. This is done on a copy; forms with fractions have returned before, as their "/" is a
    // line.
    for (std::string* text : {&divided.equation, &divided.given}) *text = replaced(*text, "/", "÷");
    return form.shown(divided);
}
