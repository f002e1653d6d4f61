// Every way to ask, with every setting that a menu can store, played with many seeds. A family of questions has its
// rows in its own file:
//
//   INSTANTIATE_TEST_SUITE_P(Doubles, EveryRound, testing::Values(
//       WayToTest{"upTo9", [] { return doubles(8, 2, 9); }}), wayName);
//
// A row makes a round and says what is wrong with it, or "".
#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <set>
#include <string>
#include <vector>

struct WayToTest {
    std::string name;  // letters, digits and _
    std::function<std::string()> faults;
};
inline void PrintTo(const WayToTest& way, std::ostream* out) { *out << way.name; }
class EveryRound : public testing::TestWithParam<WayToTest> {};
inline std::string wayName(const testing::TestParamInfo<WayToTest>& way) { return way.param.name; }

// What `fault` says about each question, and which ones come twice by their `key`.
template <class Question, class Fault, class Key>
std::string faultsIn(const std::vector<Question>& round, Fault fault, Key key) {
    std::set<std::string> seen;
    std::string faults;
    for (const Question& question : round) {
        std::string name = key(question), wrong = fault(question);
        if (!wrong.empty()) faults += name + ": " + wrong + "\n";
        if (!seen.insert(name).second) faults += name + ": twice\n";
    }
    return faults;
}

// The wrong choices beside an answer: so many that `total` are shown, no two alike, the answer not among them.
template <class Value>
std::string faultsInChoices(const std::vector<Value>& wrong, const Value& answer, int total) {
    std::set<Value> all(wrong.begin(), wrong.end());
    if (all.contains(answer)) return "the answer is among the wrong choices";
    if (all.size() != wrong.size()) return "two choices are alike";
    return static_cast<int>(wrong.size()) + 1 == total ? "" : std::to_string(wrong.size() + 1) + " choices";
}
