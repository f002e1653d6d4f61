/*
 * Lets the child choose a colour box and then press slices of the pie to give them that colour. A
 * round starts in begin, which makes the shares and shapes; lay then builds the PieRound, the
 * boxes and the board from them, so the same pie can be laid afresh. The PieRound decides which
 * share is finished and which slice may be coloured, while boxes and board only show it, so an
 * accepted press has to change all three. Shares, shapes and boxes go by the same index.
 */
#include "games/graphs/pie_chart_game.h"

#include <algorithm>
#include <numeric>

#include "games/graphs/graph_grid.h"
#include "platform/motion/tween.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/gate.h"

namespace {
Registered<PieChartGame> registered;
constexpr Colour white;

void showBoxes(Object& boxes, const PieChart& chart) {
    for (size_t i = 0; i < boxes.children().size(); ++i) {
        Object* box = boxes.children()[i];
        // Boxes beyond the last share are switched off and skipped before their share is read:
        // with three shares, the fourth box goes.
        box->setActive(i < chart.shares.size());
        if (!box->isActive()) continue;
        box->getBelow<ShapeCrowd>()->show({static_cast<size_t>(chart.shares[i]), chart.shapes[i]});
        box->find("Color")->get<Image>()->setColour(chart.shapes[i].colour);
    }
}
}  // namespace

PieChartGame::PieChartGame() : GraphGame("PieChartTutorial", {.seen = pieChartHelpSeen}) {}

void PieChartGame::fields(Fields& f) {
    GraphGame::fields(f);
    f("boxes", boxes);
    f("board", board);
    f("onColour", &PieChartGame::onColour);
    f("onPiece", &PieChartGame::onPiece);
}

int PieChartGame::begin() {
    pie = {pieShares(), shuffledShapes()};
    lay();
    return static_cast<int>(work.slices().size());
}

void PieChartGame::lay() {
    work = PieRound(pie.shares);
    showBoxes(*boxes, pie);
    board->cut(static_cast<int>(work.slices().size()));
    showChosen();
}

void PieChartGame::showChosen() {
    // While nothing is chosen the number is below 0, which no box has, so every mark goes out.
    for (Object* box : boxes->children()) box->find("Chosen")->setActive(box->index() == work.chosen());
}

// A slice for the chosen colour, or the next colour to choose. None: all is coloured.
Ref<Object> PieChartGame::next() const {
    if (work.chosen() >= 0) return board->middleOf(work.nextSlice());
    for (size_t share = 0; share < pie.shares.size(); ++share)
        if (!work.isFinished(static_cast<int>(share))) return boxes->children()[share]->find("Color");
    return {};
}

void PieChartGame::onColour(Object* box) {
    const int share = box->index();
    // Leaves before the sound and the help timer, so that pressing a finished colour changes
    // nothing.
    if (work.isFinished(share)) return;
    Audio::choose();
    stopHelp();
    helpSoon(1);
    work.choose(share);
    showChosen();
}

void PieChartGame::onPiece(Object* slice) {
    if (!takesTaps()) return;
    const int number = board->numberOf(slice), share = work.chosen();
    if (!work.mayColour(number)) {
        const bool hasColour = share >= 0;
        refuse(slice, hasColour);
        if (!hasColour && !isShowing) pointOut();  // it comes first
        return;
    }
    Gate::closeFor(0.55f);
    stopHelp();
    helpSoon(1);
    // Must be read before the slice is coloured: the count of slices so far is the index of the
    // shape to use up, 0 for the first.
    boxes->children()[share]->getBelow<ShapeCrowd>()->useUp(static_cast<size_t>(work.coloured(share)));
    work.colour(number);
    board->colour(number, pie.shapes[share].colour);
    showChosen();
    placed();
}

// The hand takes the colour of the smallest share to the first slice, again and again.
Sequence PieChartGame::demonstrate() {
    co_await seconds(1);
    const auto share = static_cast<size_t>(std::ranges::min_element(pie.shares) - pie.shares.begin());
    for (;;) {
        pointAt(boxes->children()[share]->find("Color"));
        co_await aLook();
        // The hand jumps to both targets just to read their positions, and is back at the first
        // before the next wait.
        Vec from = hand->anchoredPosition();
        pointAt(board->middleOf(0));
        Vec to = hand->anchoredPosition();
        hand->setAnchoredPosition(from);
        co_await finished(moveTo(hand, to, 1));
        co_await seconds(1);
        // Only the board is painted. The PieRound is left alone, so the demonstration never counts
        // as an answer.
        board->colour(0, pie.shapes[share].colour);
        co_await seconds(1);
        board->colour(0, white);
    }
}

void PieChartGame::showSolved(Object& page) const {
    // These two local names hide the members: the page has boxes and a board of its own, and those
    // of the game stay as they are.
    Object* boxes = page.findDeep("Boxes");
    showBoxes(*boxes, pie);
    for (ShapeCrowd* crowd : boxes->allBelow<ShapeCrowd>()) crowd->count();
    std::vector<Colour> slices;
    // One colour for each slice, share after share: shares 2, 1, 3 give six slices, two of the
    // first colour, one of the second and three of the third.
    for (size_t i = 0; i < pie.shares.size(); ++i)
        slices.insert(slices.end(), static_cast<size_t>(pie.shares[i]), pie.shapes[i].colour);
    auto board = page.getBelow<PieBoard>();
    board->cut(static_cast<int>(slices.size()));
    for (size_t i = 0; i < slices.size(); ++i) board->colour(static_cast<int>(i), slices[i]);
}
