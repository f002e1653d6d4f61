// The car race without a screen: boards with equations come towards the car, and it drives into them, below them or
// over them. Lengths are in units, `x` counts from the middle of the car.
#pragma once
#include <deque>
#include <vector>

#include "questions/fun/fun_rounds.h"

std::vector<RaceSum> drawRaceQuestions(const std::string& signs);  // easy and true ones first

class Race {
public:
    struct Board {
        int number = 0;  // from 1
        RaceSum question;
        bool isHigh = false;  // hangs: only a jump gets there
        float x = 0;
        bool wasTouched = false;
        bool isTrue() const { return question.isTrue(); }
        std::string text() const;       // "7+5=12"
        std::string corrected() const;  // with the right result
    };

    void begin(std::vector<RaceSum> questions);
    // Tells which board the car has touched now. New ones come `ahead` of it.
    const Board* pass(float seconds, float ahead);
    void jump();           // one asked for just before the wheels are down comes then
    float height() const;  // of the wheels over the road
    bool isJumping() const { return inAir >= 0; }
    float speed() const { return 300 * roadSpeed; }

    std::deque<Board> boards;
    int score = 0;
    bool isOver = false;

private:
    void add(float ahead);
    bool touches(const Board& board) const;
    std::vector<RaceSum> questions;
    size_t next = 0;
    int made = 0;
    float roadSpeed = 0.6f, nextIn = 0, inAir = -1;
    bool wantsJump = false;
};
