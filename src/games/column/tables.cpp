/*
 * Works out which table is practised first and which one follows, from the sign and the stored
 * choice of the child. The choice is a list such as "2,5", and an empty one stands for all tables.
 * The functions keep nothing themselves: the caller holds the current table and passes it in.
 */
#include "games/column/tables.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/topics.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
// Compares numbers and not text, so a 2 is not found in "12".
bool isChosen(const std::string& chosen, int table) {
    if (chosen.empty()) return true;
    for (const std::string& each : split(chosen, ","))
        if (readInt(each) == table) return true;
    return false;
}
}  // namespace

char operatorOfRound() {
    const char sign = signOf(Games::way().topic);
    // A topic without a sign counts as plus, so callers get one of the four.
    return sign == 0 ? '+' : sign;
}

std::string chosenTables() { return Children::choice(Games::way().topic, "Sequential", tablesChosen.key); }

int lastTable(char sign) { return sign == '-' ? 10 : sign == '*' ? 30 : 20; }

// Times one and divided by one are only for those who ask for them.
int firstTable(char sign, const std::string& chosen) {
    // An explicit choice is searched from 1, so "1,3" does begin with table 1.
    int first = chosen.empty() && (sign == '*' || sign == '/') ? 2 : 1;
    for (int table = first; table <= lastTable(sign); ++table)
        if (isChosen(chosen, table)) return table;
    // Reached when no chosen table is within reach: with only "12" stored, subtraction, which ends
    // at 10, begins with 1.
    return first;
}

int nextTable(char sign, const std::string& chosen, int current) {
    // With "2,5" stored, 2 leads to 5; after 5 nothing is found and the search begins again at 2.
    for (int table = current + 1; table <= lastTable(sign); ++table)
        if (isChosen(chosen, table)) return table;
    return chosen.empty() && sign != '*' ? 1 : firstTable(sign, chosen);
}

std::vector<float> answersNear(const std::vector<Sum>& table, int line) {
    constexpr int distance = 5;
    std::vector<float> answers;
    for (int i = std::max(0, line - distance); i <= line + distance && i < std::ssize(table); ++i)
        answers.push_back(static_cast<float>(table[i].answer().value()));
    return answers;
}
