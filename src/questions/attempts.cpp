#include "questions/attempts.h"

#include <algorithm>

#include "platform/data/characters.h"

std::string attempts(const Answer& answer) {
    auto isOneOf = [](const std::string& text, std::initializer_list<const char*> all) {
        return std::find(all.begin(), all.end(), text) != all.end();
    };
    const char* last = answer.status == Answer::Right ? "C" : answer.status == Answer::Skipped ? "S" : "W";
    if (isOneOf(answer.button, {"txt_Sequential", "txt_ChallengeMode"})) return last;
    if (answer.button == "txt_MemoryMatch")  // it counts the pairs that were turned up
        return std::string(static_cast<size_t>(std::clamp(answer.tries, 1, 99) - 1), 'W') + last;
    std::string marks;
    for (const std::string& mark : split(answer.marks, ","))
        if (isOneOf(mark, {"W", "T", "C", "S"})) marks += mark;
    return marks.empty() ? last : marks;
}
