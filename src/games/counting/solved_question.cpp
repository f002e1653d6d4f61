#include "games/counting/solved_question.h"

#include <algorithm>

#include "games/counting/counting_game.h"
#include "games/counting/sides_board.h"
#include "platform/layout/wide.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/tutorial/film_of.h"
#include "play/tutorial/solved_page.h"

namespace {
struct Reason {
    std::string operator()(const HowMany& q) const {  // blocks
        return SmallSum{q.number / 10 * 10, '+', q.number % 10}.text() + " = " + std::to_string(q.number);
    }
    std::string operator()(const SmallSum& q) const { return q.text() + " = " + std::to_string(q.answer()); }
    std::string operator()(const Steps& q) const {  // from the last number before the first gap
        const int before = q.number(static_cast<size_t>(std::ranges::find(q.hidden, true) - q.hidden.begin()) - 1);
        return (*this)(SmallSum{before, '+', q.step});
    }
    std::string operator()(const DecimalPair& q) const {
        const ComparedDecimals digits = comparedDecimals(q);
        if (digits.deciding[0].empty()) return "";
        return digits.deciding[0] + " <right>" + q.sign() + "</right> " + digits.deciding[1];
    }
    std::string operator()(const ClockTime& q) const { return q.text(); }
    std::string operator()(const auto&) const { return ""; }
};

// The question of the running game with all answers in it.
class SolvedQuestion : public FilmOf<CountingGame, ScreenRoot> {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("page", page);
        f("reason", reason);
    }
    void woken() override { world().onResize.subscribe(this, &SolvedQuestion::resized); }
    void started() override {
        if (!Game::live()) return;
        const std::string why = game().tellsReason() ? reasonFor(game().asked()) : "";
        reason->set(coloured(withAnswer(why)));
        reason->object->setActive(!why.empty());
        show(game().shownBoard());
    }

private:
    void resized(Vec) {
        if (solved) show(game().shownBoard());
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
    Ref<Object> page, solved;
    Ref<Text> reason;
};
Registered<SolvedQuestion> registered;
}  // namespace

std::string reasonFor(const CountingQuestion& question) { return std::visit(Reason{}, question); }
