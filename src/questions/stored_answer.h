// Answers from the child's report as one reads them: the question with what the child gave in its place, and after a
// slip what it should have been.
#pragma once
#include "store/report.h"

struct StoredAnswer {
    std::string question;  // for an expression row: "48+26=<wrong>73</wrong>". Empty: the record doesn't hold it
    std::string right;     // "74"; empty where nothing is to be corrected, or nobody knows
    std::string pie;       // the fraction that a pie showed
};
StoredAnswer storedAnswer(const Answer& answer);

// What happened to it, in order: "WTC" is wrong, looked at the tutorial, right. "S": skipped.
std::string attempts(const Answer& answer);
