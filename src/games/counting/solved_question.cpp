/*
 * Shows the solved question of the running game, with a line below that says why it is right.
 * started() asks the game for question and board, has the reason written by reasonFor(), and puts
 * a solved copy of the board on the page. That copy is destroyed and made anew when the window
 * changes its size. Orders of numbers show their reason in a row of fractions, other questions in
 * plain text.
 */
#include "games/counting/solved_question.h"

#include <algorithm>
#include <numeric>

#include "boards/expression_row.h"
#include "games/counting/counting_game.h"
#include "games/counting/sides_board.h"
#include "platform/data/characters.h"
#include "platform/layout/wide.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/tutorial/film_of.h"
#include "play/tutorial/solved_page.h"
#include "questions/fractions/fraction.h"

namespace {
// Visitor over the kinds of question. An exact overload wins over the template at the end, which
// returns an empty reason for kinds without one of their own.
struct Reason {
    std::string operator()(const HowMany& q) const {  // blocks
        // Integer division splits off the tens: 36 gives 36 / 10 * 10 = 30 and 36 % 10 = 6.
        return SmallSum{q.number / 10 * 10, '+', q.number % 10}.text() + " = " + std::to_string(q.number);
    }
    std::string operator()(const SmallSum& q) const { return q.text() + " = " + std::to_string(q.answer()); }
    std::string operator()(const Steps& q) const {  // from the last number before the first gap
        // In 4, 6, _ with steps of 2 the first gap has index 2, so the number at index 1 is taken:
        // 6 + 2 = 8. The row must not begin with a gap, or the index would fall below zero.
        const int before = q.number(static_cast<size_t>(std::ranges::find(q.hidden, true) - q.hidden.begin()) - 1);
        return (*this)(SmallSum{before, '+', q.step});
    }
    std::string operator()(const DecimalPair& q) const {
        const ComparedDecimals digits = comparedDecimals(q);
        // Equal decimals have no deciding digits, so there is nothing to write.
        if (digits.deciding[0].empty()) return "";
        return digits.deciding[0] + " <right>" + q.sign() + "</right> " + digits.deciding[1];
    }
    // Each fraction and the next one in equal parts: 12/18 < 26/18 = 13/9. Those that have them show it themselves.
    std::string operator()(const NumbersToOrder& q) const {
        const std::string sign = q.isFalling ? ">" : "<";
        std::vector<Fraction> all;
        for (const std::string& number : q.numbers) all.push_back(Fraction::read(number));
        // One comparison serves both directions: a fraction goes first if the sign between it and
        // the other is the one asked for.
        std::ranges::sort(all, [&](auto& one, auto& other) { return signOf(one.comparedTo(other)) == sign; });
        std::vector<std::string> lines;
        for (size_t i = 1; i < all.size(); ++i) {
            const Fraction &one = all[i - 1], &next = all[i];
            // With equal denominators the numerators already show the order.
            if (one.bottom == next.bottom) continue;
            // For 1/2 and 2/3 these are 6 parts, which gives 1/2=3/6<4/6=2/3. A fraction that
            // already has this denominator is written once.
            const int parts = std::lcm(one.bottom, next.bottom);
            auto inParts = [&](const Fraction& each) { return each.times(parts / each.bottom).text(); };
            lines.push_back((one.bottom == parts ? "" : one.text() + "=") + inParts(one) + sign + inParts(next) +
                            (next.bottom == parts ? "" : "=" + next.text()));
        }
        return joined(lines, "\n");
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
        f("fractions", fractions);
    }
    void woken() override { world().onResize.subscribe(this, &SolvedQuestion::resized); }
    void started() override {
        // Without a running game there is no question or board to ask for.
        if (!Game::live()) return;
        const std::string why = game().tellsReason() ? reasonFor(game().asked()) : "";
        const bool hasFractions = std::holds_alternative<NumbersToOrder>(game().asked());
        hasFractions ? fractions->show(why) : reason->set(coloured(withAnswer(why)));
        // At most one of the two reasons is visible, and neither if there is nothing to say.
        fractions->object->setActive(hasFractions && !why.empty());
        reason->object->setActive(!hasFractions && !why.empty());
        show(game().shownBoard());
    }

private:
    void resized(Vec) {
        // Before started() has made a first copy there is nothing to renew, and perhaps no game.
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
        // The live board is changed for a moment: it takes the size of the page, is arranged and
        // copied, and gets its place back. The copy must be made in between, or its parts would be
        // spaced for the game's room.
        const Placing inGame = shown.placing();
        shown.setPlacing(placingOn("centre", {}, page->size()));
        shown.get<CountingBoard>()->arrange();
        Object* copy = board.solved();
        shown.setPlacing(inGame);
        return copy;
    }
    Ref<Object> page, solved;
    Ref<Text> reason;
    Ref<ExpressionRow> fractions;  // the reason for their order
};
Registered<SolvedQuestion> registered;
}  // namespace

std::string reasonFor(const CountingQuestion& question) { return std::visit(Reason{}, question); }
