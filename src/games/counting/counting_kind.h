// The ways to play that CountingGame serves. Each has a board of its own in that screen.
#pragma once
#include "questions/counting/counting.h"
#include "store/settings.h"

struct CountingKind {
    CountingTask task;
    const char* board;
    StoredText seen{""};  // remembers the hint by this mark; empty: there is none
    const char* hint = "";
    int questions = 10;
    bool takesOneAnswer() const;  // to each question
};
const CountingKind& kindOf(CountingTask task);
