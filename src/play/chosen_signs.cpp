/*
 * Turns the operators a child has chosen into a string of signs, never an empty one.
 */
#include "play/chosen_signs.h"

#include "shell/games.h"
#include "store/children.h"

std::string chosenSigns() {
    const bool isSecondGrade = !Games::details().knows(Learned::AllSigns);
    return signsOfOperators(Children::choice(Games::way(), operatorsChosen), isSecondGrade);
}

std::string signsOfOperators(const std::string& operators, bool isSecondGrade) {
    struct Sign {
        const char *topic, *sign;
        bool isForAll;
    };
    std::string signs;
    // This list sets the order, not the child's choice: "Division,Addition" gives "+÷", and for
    // the second grade just "+".
    for (const Sign& each : {Sign{"Addition", "+", true}, Sign{"Subtraction", "-", true},
                             Sign{"Multiplication", "*", false}, Sign{"Division", "÷", false}})
        if (operators.find(each.topic) != operators.npos && (each.isForAll || !isSecondGrade)) signs += each.sign;
    return signs.empty() ? "+" : signs;
}
