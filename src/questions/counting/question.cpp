/*
 * Fills a question from plain numbers and tells whether two ask for the same.
 */
#include "questions/counting/question.h"

CountingQuestion equation(double first, const std::string& sign, double second, double answer) {
    CountingQuestion question;
    question.first = static_cast<float>(first);
    question.second = static_cast<float>(second);
    question.answer = static_cast<float>(answer);
    question.sign = sign;
    return question;
}

// The sign isn't compared: 2 + 2 = 4 equals 2 * 2 = 4.
bool operator==(const CountingQuestion& a, const CountingQuestion& b) {
    return a.first == b.first && a.second == b.second && a.answer == b.answer && a.shown == b.shown;
}
