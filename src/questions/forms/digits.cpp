#include <algorithm>

#include "platform/data/characters.h"
#include "questions/forms/parts.h"
#include "questions/forms/sum.h"

using namespace forms;

namespace {
constexpr char32_t box = U'□';

struct Gap {
    size_t at;
    int column;  // from the right: 0 are the units
};

bool isPlace(char32_t sign) { return sign == box || isDigit(sign); }

std::vector<Gap> gapsIn(const std::u32string& sum) {  // from the right
    std::vector<Gap> gaps;
    int column = 0;
    for (size_t at = sum.size(); at-- > 0; column = isPlace(sum[at]) ? column + 1 : 0)
        if (sum[at] == box) gaps.push_back({at, column});
    return gaps;
}

// Up to the columns that the modulus covers; a gap counts as 0.
bool holds(const std::u32string& sum, long long modulus) {
    long long numbers[3] = {};
    int now = 0;
    char32_t sign = U'+';
    for (char32_t each : sum) {
        if (isPlace(each))
            numbers[now] = numbers[now] * 10 + (each == box ? 0 : each - U'0');
        else if (each == U'=')
            now = 2;
        else if (each != U' ')
            sign = each, now = 1;
    }
    const auto [a, b, result] = numbers;
    if (sign == U'÷') return (b * result - a) % modulus == 0;
    return ((sign == U'+' ? a + b : sign == U'-' ? a - b : a * b) - result) % modulus == 0;
}

// Column by column, as one works it out. `gaps` begin with the units.
bool solve(std::u32string& sum, const std::vector<Gap>& gaps, size_t next = 0) {
    constexpr long long all = 1'000'000'000'000'000;
    if (next == gaps.size()) return holds(sum, all);
    const Gap& gap = gaps[next];
    const bool isLastOfColumn = next + 1 == gaps.size() || gaps[next + 1].column > gap.column;
    long long modulus = 10;
    for (int i = 0; i < gap.column; ++i) modulus *= 10;
    for (char32_t digit = U'0'; digit <= U'9'; ++digit) {
        sum[gap.at] = digit;
        if ((!isLastOfColumn || holds(sum, modulus)) && solve(sum, gaps, next + 1)) return true;
    }
    sum[gap.at] = box;
    return false;
}
}  // namespace

// Nobody has kept what belongs into the boxes, but it can be found again. What the child gave stands column by column,
// from the left; a number that was chosen may be longer than its boxes.
ShownAnswer DigitsForm::shown(const Answer& answer) {
    const std::u32string question = decoded(answer.equation);
    std::u32string solved = question, written = question;
    std::vector<Gap> gaps = gapsIn(question);
    std::ranges::stable_sort(gaps, {}, &Gap::column);
    const std::string given = givenIn(answer);
    if (gaps.size() >= 10 || !solve(solved, gaps)) return {answer.equation};
    const size_t first = question.find(box),
                 count = std::min(question.find_first_not_of(box, first), question.size()) - first;
    const bool isWhole = given.size() == gaps.size(), isByDigits = isWhole && answer.button == "txt_FindMissingNumber";
    if (count == gaps.size() && !isByDigits)
        return filled(answer, encoded(question.substr(0, first)) + "_" + encoded(question.substr(first + count)),
                      encoded(solved.substr(first, count)));
    for (size_t i = 0; isWhole && i < gaps.size(); ++i)
        written[gaps[gaps.size() - 1 - i].at] = static_cast<char32_t>(given[i]);
    std::vector<Blank> blanks;
    for (size_t at = 0; at < question.size(); ++at)
        if (question[at] == box)
            blanks.push_back({isWhole ? encoded(written.substr(at, 1)) : "", encoded(solved.substr(at, 1))});
    ShownAnswer shown = filled(answer, replaced(answer.equation, "□", "_"), blanks);
    const bool isOneSlip = answer.answeredBy == Answer::Picked && shown.question.find("<wrong>") != std::string::npos;
    if (isOneSlip) shown.question = replaced(shown.question, "right>", "wrong>");  // they were chosen together
    return shown;
}
