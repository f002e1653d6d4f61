#include "questions/answer_lines.h"

#include "platform/data/characters.h"
#include "platform/data/number.h"

namespace {
std::string shownSign(const std::string& sign) { return sign == "*" ? " × " : sign == "/" ? " ÷ " : " " + sign + " "; }

std::string answered(const QuestionStatus& status, const std::string& entered, const std::string& right) {
    return status.isWrongAns ? entered + " (" + right + ")" : right;
}

std::string inBrackets(float number) { return number < 0 ? "(" + general(number) + ")" : general(number); }
}  // namespace

std::string answerLine(const EquationDetail& q) {
    std::string sign = shownSign(q.operatorType), line = inBrackets(q.FirstNumber) + sign + inBrackets(q.SecondNumber);
    if (q.ThirdNumber >= 0) line += sign + general(q.ThirdNumber);
    return line + " = " + answered(q, general(q.enterAns), general(q.Ans));
}

std::string answerLine(const EquationFractionDetail& q) {
    std::vector<std::string> fractions{q.FirstNumberStr};
    for (const std::string& more : {q.SecondNumberStr, q.ThirdNumberStr})
        if (!more.empty() && more != "-1") fractions.push_back(more);
    if (q.operatorType == "+" || q.operatorType == "-")
        return joined(fractions, shownSign(q.operatorType)) + " = " + answered(q, q.enterAnsStr, q.AnsStr);
    if (q.operatorType == "==")
        return q.FirstNumberStr + " " + (q.isWrongAns ? q.enterAnsStr : q.AnsStr) + " " + q.SecondNumberStr +
               (q.isWrongAns ? " (" + q.AnsStr + ")" : "");
    if (q.operatorType != "?") return q.FirstNumberStr + " = " + answered(q, q.enterAnsStr, q.AnsStr);

    std::string line = joined(fractions, " = ");
    for (const std::string& value : split(replaced(q.isWrongAns ? q.enterAnsStr : q.AnsStr, "_", ","), ","))
        if (size_t blank = line.find("-1"); blank != line.npos) line.replace(blank, 2, value.empty() ? "□" : value);
    return line + (q.isWrongAns ? " (" + replaced(q.AnsStr, ",", ", ") + ")" : "");
}

std::string answerLine(const EquationAlgebraDetail& q) {
    return "x" + shownSign(q.operatorType) + q.SecondNumberStr + " = " + q.AnsStr +
           ": x = " + answered(q, q.enterAnsStr, q.FirstNumberStr);
}
