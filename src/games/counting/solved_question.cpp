#include "games/counting/solved_question.h"

#include <algorithm>

#include "games/counting/counting_game.h"
#include "games/counting/sides_board.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/layout/wide.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/tutorial/solved_page.h"

namespace {
using enum CountingTask;

std::string sum(const std::string& a, const char* sign, const std::string& b, const std::string& c) {
    return a + " " + sign + " " + b + " = " + c;
}

std::string compared(const std::string& a, const CountingQuestion& question, const std::string& b) {
    return a + " <right>" + signOf(question) + "</right> " + b;
}

std::string decidingDigits(const CountingQuestion& question) {
    const ComparedDecimals digits = comparedDecimals(question);
    if (digits.deciding[0].empty()) return "";
    return compared(digits.deciding[0], question, digits.deciding[1]);
}

// The question of the running game with all answers in it.
class SolvedQuestion : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("page", page);
        f("reason", reason);
    }
    void woken() override { world().onResize.subscribe(this, &SolvedQuestion::resized); }
    void started() override {
        auto live = Game::live();
        if (!live) return;
        game = &dynamic_cast<CountingGame&>(*live);
        const bool isClock = game->task() == ReadClock;
        const std::string why = isClock ? game->shownBoard().answers()[0] : reasonFor(game->task(), game->asked());
        reason->set(coloured(withAnswer(why)));
        reason->object->setActive(!why.empty());
        show(game->shownBoard());
    }

private:
    void resized(Vec) {
        if (game && solved) show(game->shownBoard());
    }
    void show(const CountingBoard& board) {
        if (solved) destroy(solved);
        solved = laidOut(board);
        if (auto wide = solved->get<Wide>()) destroy(wide);
        solved->setAnchors({.5f, .5f}, {.5f, .5f});
        solved->setAnchoredPosition({});
        solved->setSizeDelta(page->size());
        solved->setParent(page);
    }
    // The board takes the room of this page while it is copied.
    Object* laidOut(const CountingBoard& board) const {
        Object& shown = *board.object;
        const Placing inGame = shown.placing();
        shown.setPlacing(placingOn("centre", {}, page->size()));
        shown.get<CountingBoard>()->arrange();
        Object* copy = board.solved();
        shown.setPlacing(inGame);
        return copy;
    }
    Ref<CountingGame> game;
    Ref<Object> page, solved;
    Ref<Text> reason;
};
Registered<SolvedQuestion> registered;
}  // namespace

std::string reasonFor(CountingTask task, const CountingQuestion& q) {
    std::string first = general(q.first), second = general(q.second), answer = general(q.answer);
    int number = static_cast<int>(q.answer);
    switch (task) {
        case CountInSteps: {
            const auto shown = split(q.shown, ",");
            const auto gap = std::find(shown.begin() + 1, shown.end(), "_") - shown.begin();
            return sum(q.fitting[gap - 1], "+", answer, q.fitting[gap]);
        }
        case CountBlocks: return sum(std::to_string(number / 10 * 10), "+", std::to_string(number % 10), answer);
        case AddThings:
        case AddingStory: return sum(first, "+", second, answer);
        case TakeThings:
        case TakingStory: return sum(first, "−", second, answer);
        case CompareDecimals: return decidingDigits(q);
        default: return "";
    }
}

std::vector<std::string> stepsBetween(const std::vector<std::string>& numbers, bool isTimes) {
    std::vector<std::string> steps;
    for (size_t i = 1; i < numbers.size(); ++i) {
        int a = readInt(numbers[i - 1]), b = readInt(numbers[i]);
        bool isUp = b >= a;
        if (isTimes && std::min(a, b) > 0)
            steps.push_back((isUp ? "×" : "÷") + std::to_string(isUp ? b / a : a / b));
        else
            steps.push_back((isUp ? "+" : "−") + std::to_string(isUp ? b - a : a - b));
    }
    return steps;
}
