/*
 * Keeps a root with its number and answer. Reading starts from the answer: the number that belongs
 * to it must be the kept one.
 */
#include "questions/forms/root.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string RootForm::write(const Root& q) {
    return (q.isCube ? "∛" : "√") + q.number().text() + "=" + std::to_string(q.answer);
}

std::optional<Root> RootForm::read(const Answer& answer) {
    const Texts both = parts(answer.equation, "=", 2);
    if (both.empty()) return {};
    // The button tells which root it is; the sign in the text is just dropped.
    const Root question{readInt(both[1]), answer.button == "txt_CubeRoot"};
    const auto number = numberIn(replaced(replaced(both[0], "√", ""), "∛", ""));
    return number == question.number() ? std::optional(question) : std::nullopt;
}
