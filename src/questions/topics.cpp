/*
 * Finds a topic's sign by its exact name; any other text gives '\0'.
 */
#include "questions/topics.h"

char signOf(const std::string& topic) {
    return topic == "Addition"         ? '+'
           : topic == "Subtraction"    ? '-'
           : topic == "Multiplication" ? '*'
           : topic == "Division"       ? '/'
                                       : '\0';
}
