// Chance. With the same seed it draws the same numbers on every machine.
#pragma once
#include <cstdint>
#include <utility>
#include <vector>

class Random {
public:
    explicit Random(std::uint64_t seed) : state(seed) {}

    int below(int end) { return between(0, end - 1); }  // 0 .. end - 1
    int between(int first, int last);                   // both ends included; `first` when there is nothing between
    float between(float first, float last);
    bool oneIn(int chances) { return below(chances) == 0; }

    template <class List>
    auto& pick(List&& list) {  // never from an empty one
        return list[below(static_cast<int>(std::size(list)))];
    }

    template <class List>
    void shuffle(List& list) {
        for (int i = static_cast<int>(list.size()); i > 1; --i) std::swap(list[i - 1], list[below(i)]);
    }

private:
    std::uint64_t next();
    std::uint64_t state;
};

// What is asked, and when, draws here.
Random& chance();
// What only looks lively draws here: no wobble or colour changes a question.
Random& dice();
