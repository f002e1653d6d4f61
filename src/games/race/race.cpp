/*
 * Runs the race without drawing it: boards with sums come nearer, and the car jumps over them or
 * touches them. pass() moves everything on by one frame and returns the board that was just
 * touched, if there is one. Touching a true sum scores, touching a false one ends the race until
 * begin() resets it. A board that is missed changes nothing.
 */
#include "games/race/race.h"

#include <algorithm>
#include <cmath>

#include "platform/data/random.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"

namespace {
constexpr size_t questionsOfARun = 100, easyStart = 5;
constexpr float jumpLasts = 2, highest = 210, remembersJump = 0.3f;
constexpr float reach = 62;                     // how near the middles of car and board are when they touch
constexpr float lowBoard = 45, highBoard = 40;  // over a low one in this height, and from here on into a high one
constexpr float goneBehind = -700;
}  // namespace

std::vector<RaceSum> drawRaceQuestions(const std::string& signs) {
    std::vector<char> pool;
    // Three of each chosen sign mix them evenly. Without a known sign the pool and the questions
    // stay empty, and add() then makes no boards.
    for (char sign : {'+', '-', '*', '/'})
        if (signs.find(sign == '/' ? "÷" : std::string(1, sign)) != signs.npos) pool.insert(pool.end(), 3, sign);
    chance().shuffle(pool);
    std::vector<RaceSum> questions;
    // The limit on walks ends the loop even if too few sums can be found. The size is checked
    // between walks, so there can be a few more than 100.
    for (int walk = 0; walk < 49 && questions.size() < questionsOfARun; ++walk)
        for (char sign : pool) addRaceSum(questions, sign);
    chance().shuffle(questions);  // else false ones would have fixed places
    for (size_t first = 0; first < easyStart; ++first) {
        std::vector<size_t> easy;
        for (size_t i = first; i < questions.size(); ++i)
            if (const RaceSum& q = questions[i]; q.first < 10 && q.second < 10 && q.isTrue()) easy.push_back(i);
        if (easy.empty()) break;
        auto to = questions.begin() + static_cast<std::ptrdiff_t>(first);
        auto from = questions.begin() + static_cast<std::ptrdiff_t>(chance().pick(easy));
        // Moves one easy true sum to the front part and shifts those between by one, so none is
        // lost and the places already filled stay.
        std::rotate(to, from, from + 1);
    }
    return questions;
}

std::string Race::Board::text() const {
    const auto& [first, second, result, sign] = question;
    return std::to_string(first) + printedSign(sign) + std::to_string(second) + "=" + std::to_string(result);
}

std::string Race::Board::corrected() const {
    Board right = *this;
    right.question.result = resultOf(question.first, question.sign, question.second);
    return right.text();
}

void Race::begin(std::vector<RaceSum> all) {
    *this = {};
    questions = std::move(all);
}

void Race::add(float ahead) {
    if (questions.empty()) return;
    if (next == questions.size()) {
        next = 0;
        chance().shuffle(questions);
    }
    // The first board is low, and just every second one can be high, so two high ones never follow
    // each other.
    bool isHigh = made % 2 == 1 && chance().oneIn(2);
    boards.push_back({.number = ++made, .question = questions[next++], .isHigh = isHigh, .x = ahead});
}

float Race::height() const {
    if (inAir < 0) return 0;
    // From 1 at take-off over 0 at the top to 1 on landing. After half a second it is 0.5, which
    // gives a height of about 173; a square would give 157.5.
    float part = std::abs(2 * inAir / jumpLasts - 1);  // it stays up a little longer than a stone would
    return highest * (1 - std::pow(part, 2.5f));
}

void Race::jump() {
    if (isOver) return;
    if (inAir < 0)
        inAir = 0;
    else if (inAir > jumpLasts - remembersJump)
        wantsJump = true;
}

bool Race::touches(const Board& board) const {
    return std::abs(board.x) < reach && (board.isHigh ? height() > highBoard : height() < lowBoard);
}

const Race::Board* Race::pass(float seconds, float ahead) {
    if (isOver) return nullptr;
    // The exchange clears the wish, so one press makes one jump.
    if (inAir >= 0 && (inAir += seconds) >= jumpLasts) inAir = std::exchange(wantsJump, false) ? 0 : -1;
    nextIn -= seconds;
    if (nextIn <= 0) {
        add(ahead);
        // The next board comes after 3.3 to 4.1 seconds.
        nextIn = static_cast<float>(chance().between(33, 41)) / 10;
    }
    for (Board& board : boards) board.x -= speed() * seconds;
    while (!boards.empty() && boards.front().x < goneBehind) boards.pop_front();
    // wasTouched keeps a board from counting again in the next frames, while the car is still in
    // reach.
    auto met = std::ranges::find_if(boards, [&](const Board& b) { return !b.wasTouched && touches(b); });
    if (met == boards.end()) return nullptr;
    met->wasTouched = true;
    isOver = !met->isTrue();
    // Each tenth point makes the road faster; rounding to hundredths keeps small errors from
    // adding up.
    if (!isOver && ++score % 10 == 0) roadSpeed = std::round((roadSpeed + 0.05f) * 100) / 100;
    return &*met;
}
