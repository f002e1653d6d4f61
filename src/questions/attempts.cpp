/*
 * Turns a stored answer into a string of marks, one letter for each thing that happened. attempts
 * reads the recorded marks, falls back on outcomeOf when there are none, and for some topics and
 * buttons works from the number of tries as well or instead.
 */
#include "questions/attempts.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/contains.h"

// Older versions kept no marks of these slips, only how many there were.
static bool isToldOnce(const Answer& answer) {
    return answer.answeredBy == Answer::Typed &&
           (isOneOf(answer.topic, {"Percentage", "BODMAS"}) ||
            (answer.topic == "Algebra" &&
             isOneOf(answer.button, {"txt_SimplifyExpressions", "txt_Medium", "txt_Hard"})));
}

char outcomeOf(const Answer& answer) {
    return answer.status == Answer::Right ? 'C' : answer.status == Answer::Skipped ? 'S' : 'W';
}

std::string attempts(const Answer& answer) {
    const std::string last(1, outcomeOf(answer));
    if (isOneOf(answer.button, {"txt_Sequential", "txt_ChallengeMode"})) return last;
    // The last try is among them: 3 tries and a right answer give WWC.
    if (answer.button == "txt_MemoryMatch")  // it counts the pairs that were turned up
        return std::string(static_cast<size_t>(std::clamp(answer.tries, 1, 99) - 1), 'W') + last;
    std::string marks;
    for (const std::string& mark : split(answer.marks, ","))
        if (isOneOf(mark, {"W", "T", "C", "S"})) marks += mark;
    if (marks.empty()) marks = last;
    const auto slipsTold = std::ranges::count(marks, 'W');
    // Here tries counts slips alone: 3 with the marks WC puts two more W in front. The lower bound
    // of 0 matters, since a negative count would turn into a huge one.
    if (isToldOnce(answer)) marks.insert(0, std::max<std::ptrdiff_t>(0, std::min(answer.tries, 99) - slipsTold), 'W');
    return marks;
}
