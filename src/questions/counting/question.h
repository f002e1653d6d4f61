// Questions of the counting games. Each of them gives the fields a meaning of its own: counting.h.
#pragma once
#include <string>
#include <vector>

struct CountingQuestion {
    float first = 0, second = 0, answer = 0;
    std::string sign = "+";  // the sign of the question: "+", "-", "*" or "/"
    std::string shown;       // what the question shows, where it is more than numbers: "7,8,9,10,11"
    std::vector<std::string> fitting;
};
CountingQuestion equation(double first, const std::string& sign, double second, double answer);
bool operator==(const CountingQuestion& a, const CountingQuestion& b);  // they ask for the same
