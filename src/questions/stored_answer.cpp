/*
 * Turns kept answers into expressions that show the child's entry, marked right or wrong, where
 * the answer belongs. storedAnswer takes the first row of the table that fits the topic and button
 * and calls its reader. Most readers cut the right answer off the equation, leave "_" in its place
 * and pass both to filled, which sets the mark. attempts is independent of this and gives the
 * history as letters.
 */
#include "questions/stored_answer.h"

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"

namespace {
constexpr const char* box = "□";

bool isOneOf(std::string_view text, std::initializer_list<std::string_view> all) {
    return std::find(all.begin(), all.end(), text) != all.end();
}

// Without an entry an empty box is drawn, and neither tag is used.
std::string marked(const std::string& given, bool isRight) {
    if (given.empty()) return box;
    return isRight ? "<right>" + given + "</right>" : "<wrong>" + given + "</wrong>";
}

// What the child entered; empty if that was nothing.
std::string givenIn(const Answer& answer) {
    const std::string& given = answer.given;
    // Status 2 is a skipped question. The listed texts also count as no entry.
    return answer.status == 2 || isOneOf(given, {"0/0", "@", "_"}) ? "" : given;
}

struct Halves {
    std::string before, after;
};
Halves cutAt(const std::string& text, std::string_view separator) {
    // Cuts at the last separator: "1/4+;2/4;3/4" gives "1/4+;2/4" and "3/4". Without one the whole
    // text stays in front and the other half is empty, which callers use as a test.
    size_t at = text.rfind(separator);
    if (at == text.npos) return {text, ""};
    return {trimmed(text.substr(0, at)), trimmed(text.substr(at + separator.size()))};
}

// `blank` in the question is where the answer belongs.
StoredAnswer filled(const Answer& answer, std::string question, std::string_view blank, const std::string& right) {
    bool isRight = answer.status == 1;
    // For a right answer the kept entry isn't looked at. With "48+26=_" and 74, a wrong 73 gives
    // "48+26=<wrong>73</wrong>" and the right answer "74".
    std::string given = isRight ? right : givenIn(answer);
    if (!isRight && given == right) given.clear();  // the slip was on the way there, or nothing was written
    if (size_t at = question.find(blank); at != question.npos)
        question.replace(at, blank.size(), marked(given, isRight));
    return {question, isRight ? "" : right};
}

StoredAnswer balanced(const Answer& answer) {  // _+7=5+8#6
    auto [question, right] = cutAt(answer.Equation, "#");
    return filled(answer, question, "_", right);
}

StoredAnswer findX(const Answer& answer) {  // x+5=12;7
    auto [question, right] = cutAt(answer.Equation, ";");
    // "x*5=20" becomes "5x=20": the leading "x*" goes, and the x is put before the equals sign.
    if (question.starts_with("x*")) question = replaced(question.substr(2), "=", "x=");  // 5x = 20
    return filled(answer, question + "\nx=_", "_", right);
}

// 25,80,20;1: the last number says which of them is asked: the part, the percentage or the whole.
StoredAnswer percentage(const Answer& answer) {
    auto [numbers, asked] = cutAt(answer.Equation, ";");
    auto all = split(numbers, ",");
    // The numbers are kept in the order percentage, whole, part, so 1 asks for index 2, 2 for
    // index 0, and anything else for index 1.
    size_t place = asked == "1" ? 2 : asked == "2" ? 0 : 1;
    if (all.size() != 3) return {answer.Equation};
    // Takes the asked number out as the right answer and leaves the blank: "25,80,20;1" becomes
    // "25%*80=_" with 20.
    std::string right = std::exchange(all[place], "_");
    return filled(answer, all[0] + "%*" + all[1] + "=" + all[2], "_", right);
}

StoredAnswer missingNumbers(const Answer& answer, std::string question, const std::string& right) {
    auto rightParts = split(replaced(right, ",", "_"), "_"), given = split(givenIn(answer), "_");
    bool isRight = answer.status == 1;
    // Missing entries become empty and are drawn as boxes. Without this, given[i] could run past
    // its end.
    given.resize(rightParts.size());
    for (size_t i = 0; i < rightParts.size(); ++i)
        if (size_t blank = question.find("-1"); blank != question.npos)
            question.replace(blank, 2,
                             isRight ? marked(rightParts[i], true) : marked(given[i], given[i] == rightParts[i]));
    return {replaced(question, ";", "="), isRight ? "" : joined(rightParts, ", ")};
}

// 1/4;1/4 of a pie, 1/4+;2/4;3/4, 1/2;3/4 # <, 1/2;-1/4#2
StoredAnswer fraction(const Answer& answer) {
    auto [question, right] = cutAt(answer.Equation, "#");
    // Has to come before the next test, which takes any other text behind "#" for missing numbers.
    // These in turn come before the search for a sign, as their blank -1 contains a minus.
    if (isOneOf(right, {"<", "=", ">"})) return filled(answer, replaced(question, ";", "_"), "_", right);
    if (!right.empty()) return missingNumbers(answer, question, right);
    auto parts = cutAt(question, ";");
    if (parts.before.find_first_of("+-") != std::string::npos)
        return filled(answer, replaced(parts.before, ";", "") + "=_", "_", parts.after);
    StoredAnswer ofPie = filled(answer, "_", "_", parts.before);
    ofPie.pie = parts.before;
    return ofPie;
}

StoredAnswer conversion(const Answer& answer) {  // 1/2=0.5
    auto [question, right] = cutAt(answer.Equation, "=");
    return filled(answer, question + "=_", "_", right);
}

// 2□+13=36: nobody has kept what belongs into the boxes.
StoredAnswer missingDigits(const Answer& answer) {
    std::string question = answer.Equation, given = givenIn(answer);
    // The entry holds one digit for each box. If the numbers differ, the digits can't be assigned
    // and the boxes stay empty.
    bool fits = static_cast<int>(split(question, box).size()) - 1 == static_cast<int>(given.size());
    for (size_t i = 0; fits && i < given.size(); ++i)
        question.replace(question.find(box), std::string_view(box).size(),
                         marked(given.substr(i, 1), answer.status == 1));
    return {question};
}

StoredAnswer sum(const Answer& answer) {  // 48+26=74
    if (answer.Equation.find(box) != std::string::npos) return missingDigits(answer);
    if (answer.Equation.find('=') == std::string::npos) return {answer.Equation};
    auto [question, right] = cutAt(answer.Equation, "=");
    // storedAnswer has turned "/" into "÷" by now. Only a division of two numbers with a whole
    // quotient gets this treatment.
    if (auto numbers = split(question, "÷"); numbers.size() == 2 && wholeNumber(right))
        right = withRemainder(readFloat(numbers[0]), readFloat(numbers[1]), readFloat(right));
    return filled(answer, question + "=_", "_", right);
}

StoredAnswer power(const Answer& answer) {  // -11^2=121 is a power of -11
    Answer clear = answer;
    if (size_t end = clear.Equation.find('^'); clear.Equation.starts_with("-") && end != std::string::npos)
        clear.Equation = "(" + clear.Equation.substr(0, end) + ")" + clear.Equation.substr(end);
    return sum(clear);
}

struct Form {
    const char *topic, *buttons;  // "": any
    StoredAnswer (*read)(const Answer&);
};
// The first fitting row decides, so special buttons stand above the general row of their topic.
// The last row must fit everything, because storedAnswer uses the result without a check.
constexpr Form forms[] = {
    {"", "txt_BalanceEquation", balanced},
    {"", "txt_FracToDecMode txt_DecToFracMode txt_SimplifyFraction", conversion},
    {"Fraction", "", fraction},
    {"Algebra", "txt_SimplifyExpressions", sum},
    {"Algebra", "", findX},
    {"Percentage", "", percentage},
    {"Exponentiation", "", power},
    {"", "", sum},
};
}  // namespace

StoredAnswer storedAnswer(const Answer& answer) {
    const Form* form = std::find_if(std::begin(forms), std::end(forms), [&](const Form& each) {
        std::string_view topic = each.topic, buttons = each.buttons;
        // An empty button name would be found in any text, so it is kept away from rows that ask
        // for a button.
        return (topic.empty() || topic == answer.ModeName) &&
               (buttons.empty() || (!answer.SubModeName.empty() && buttons.find(answer.SubModeName) != buttons.npos));
    });
    if (form->read == fraction || form->read == conversion) return form->read(answer);
    Answer divided = answer;  // there "/" is a sign, and no line
    // The entry is changed together with the equation; otherwise a right "1/2" would no longer
    // equal "1÷2".
    for (std::string* text : {&divided.Equation, &divided.given}) *text = replaced(*text, "/", "÷");
    return form->read(divided);
}

std::string attempts(const Answer& answer) {
    const char* last = answer.status == 1 ? "C" : answer.status == 2 ? "S" : "W";
    if (isOneOf(answer.SubModeName, {"txt_Sequential", "txt_ChallengeMode"})) return last;
    if (answer.SubModeName == "txt_MemoryMatch")  // it counts the pairs that were turned up
        return std::string(static_cast<size_t>(std::clamp(answer.tries, 1, 99) - 1), 'W') + last;
    std::string marks;
    // Unknown marks are dropped, and if none is left the status alone gives the letter.
    for (const std::string& mark : split(answer.marks, ","))
        if (isOneOf(mark, {"W", "T", "C", "S"})) marks += mark;
    return marks.empty() ? last : marks;
}
