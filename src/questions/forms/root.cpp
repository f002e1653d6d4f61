#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string RootForm::write(const SumQuestion& q, bool isCubeRoot) {
    return (isCubeRoot ? "∛" : "√") + general(q.first) + "=" + general(q.answer);
}

std::optional<SumQuestion> RootForm::read(const Answer& answer) {
    Texts both = parts(replaced(replaced(answer.equation, "√", ""), "∛", ""), "=", 2);
    if (both.empty() || !isNumber(both[0]) || !isNumber(both[1])) return {};
    return equation(readFloat(both[0]), "+", -1, readFloat(both[1]));
}
