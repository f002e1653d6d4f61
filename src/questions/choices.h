// Wrong answers to show beside a right number, as texts for AnswerOptions. `totalOptionCount` counts the right one too.
#pragma once
#include <string>
#include <vector>

struct NumberChoices {
    enum { Usual, Easy, Hard, Near } level = Usual;  // far from the answer, close to it; none that a glance rules out
    int rangeEndto = 9;                              // of the questions. Beyond 9 the closest choice is 10 away, not 1
    bool isEasymath = false;                         // round answers have round neighbours
    std::vector<float> shown;                        // numbers in the question that would be too easy to rule out
    std::vector<float> among;                        // if there are any, only these: the answers of a times table
};
std::vector<std::string> wrongNumbers(float rightAnswer, int totalOptionCount, const NumberChoices& settings = {});

// With as many places as the answer is written with: "2.50".
std::vector<std::string> wrongDecimals(const std::string& rightAnswer, int totalOptionCount,
                                       const NumberChoices& settings = {});

// For rounds with negative numbers.
std::vector<std::string> wrongNegatives(float rightAnswer, int totalOptionCount);

std::vector<std::string> wrongAngles(float rightAnswer, int totalOptionCount);  // that the eye can tell apart
