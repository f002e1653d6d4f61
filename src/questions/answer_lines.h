// Answered questions in one line each, for the lists behind a round's result: "12 ÷ 4 = 3". After a wrong answer the
// right one follows in brackets: "12 ÷ 4 = 2 (3)". What was right stands between <right> and </right>, what was wrong
// between <wrong> and </wrong>.
#pragma once
#include <string_view>

#include "questions/records.h"

std::string shownSign(std::string_view sign);                              // " × " for "*", " ÷ " for "/"
std::string withPowers(const std::string& text);                           // "3⁴" for "3^4", in a plain text
std::string withMinus(const std::string& text);                            // "−3" for "-3", as it is printed
std::string withRemainder(float dividend, float divisor, float quotient);  // "61 r 5"
std::string spaced(std::string equation);                                  // "5 × □ = 25" for "5*□=25"

std::string answered(const QuestionStatus& status, const std::string& entered, const std::string& answer);
std::string answerLine(const SumQuestion& question);
std::string answerLine(const FractionQuestion& question);
std::string answerLine(const EquationQuestion& question);  // find x: "x + 5 = 12: x = 7"
