/*
 * Leads a running exam from one question's game to the next and keeps its games from asking the
 * same thing twice. A question goes to the game that its topic and button name; if that can't be
 * opened, it is recorded as skipped and the next is tried, until none is left and the exam ends.
 * The choice among drawn questions rests on one list shared by the games, which starts afresh with
 * another exam.
 */
#include "play/exam_run.h"

#include <algorithm>
#include <cctype>
#include <numeric>

#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "play/game_bar.h"
#include "shell/games.h"
#include "shell/screens.h"
#include "store/exam.h"

namespace {
constexpr const char* examOver = "ExamOver";

bool ask(const ExamQuestion& question) {
    const Way* way = wayNamed(question.topic, question.button);
    GameDetails details{.purpose = Purpose::Test,
                        .grade = Exam::settings().grade,
                        .isCarryFree = question.isCarryFree,
                        .offered = question.choices};
    return way && Games::exists(*way) && Games::play(*way, details);
}

// What the running exam has asked, in all its games.
struct {
    std::int64_t exam = 0;
    std::vector<std::string> questions;
} asked;

// □ + 7 = 6 + 3 and 7 + □ = 6 + 3 have the same numbers, signs and answer: then it is one question.
std::string sorted(const std::string& question) {
    std::vector<std::string> parts;
    bool isInNumber = false;
    // What follows the last of these signs is kept as it is; without one the whole text is sorted.
    // So 12+5;17 and 5+12;17 both become "+ 12 5;17".
    const size_t answer = std::min(question.find_last_of("=;#"), question.size());
    for (char sign : question.substr(0, answer)) {
        const bool isNumber = std::isdigit(static_cast<unsigned char>(sign)) != 0 || sign == '.';
        if (!isNumber || !isInNumber) parts.emplace_back();
        parts.back() += sign;
        isInNumber = isNumber;
    }
    std::ranges::sort(parts);
    return joined(parts, " ") + question.substr(answer);
}
}  // namespace

int chooseForExam(const std::vector<std::string>& drawn, bool repeats) {
    if (std::int64_t exam = Exam::reports().back().takenAt; exam != asked.exam) asked = {exam, {}};
    auto lastTime = [](const std::string& question) {
        return std::find(asked.questions.rbegin(), asked.questions.rend(), sorted(question));
    };
    std::vector<int> order(drawn.size());  // any: rounds begin with the easy ones
    std::iota(order.begin(), order.end(), 0);
    chance().shuffle(order);
    // The distance is 0 for the question asked last and the length of the list for one never
    // asked, which therefore wins. Among equals the first is taken, hence the shuffle.
    auto oldest =
        std::ranges::max_element(order, {}, [&](int i) { return lastTime(drawn[i]) - asked.questions.rbegin(); });
    if (oldest == order.end()) return -1;
    const std::string& question = drawn[*oldest];
    // A refused question isn't recorded, so it doesn't count as asked.
    if (lastTime(question) != asked.questions.rend() && !repeats) return -1;
    asked.questions.push_back(sorted(question));
    return *oldest;
}

void askNextExamQuestion() {
    while (const ExamQuestion* question = Exam::nextQuestion()) {
        if (ask(*question)) return;
        Answer skipped;
        skipped.topic = question->topic;
        skipped.button = question->button;
        skipped.status = Answer::Skipped;
        Exam::add(skipped);
    }
    Exam::end();
    GameBar::leaveGame();
    if (Screens::exists(examOver)) Screens::open(examOver);
}
