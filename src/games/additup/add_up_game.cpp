/*
 * Lets the child add up blocks until they meet a target that is drawn from the blocks still on the
 * board. onBlock keeps the choice in chosen and compares its sum with the target: an equal sum
 * goes to cleared, a larger one to wrong, and a smaller one waits for more. cleared hands the
 * blocks over to leaving and sets up pop, fall and ask as timed calls, in that order, because each
 * builds on the one before. nextMove and markMove look for a solution with findSum.
 */
#include "games/additup/add_up_game.h"

#include <numeric>

#include "games/additup/number_sums.h"
#include "platform/control/control.h"
#include "platform/data/random.h"
#include "platform/effects/sparks.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
Registered<AddUpGame> registered;
constexpr int rows = 4, places = 20;
constexpr double sameTap = 0.5;  // a second tap on the same block

template <class Blocks>
int sumOf(const Blocks& blocks) {
    return std::accumulate(blocks.begin(), blocks.end(), 0, [](int sum, const auto& b) { return sum + b->value; });
}
// Value i belongs to block i. nextMove and markMove rely on this when they turn the places from
// findSum back into blocks.
template <class Blocks>
std::vector<int> valuesOf(const Blocks& blocks) {
    std::vector<int> values;
    for (const auto& block : blocks) values.push_back(block->value);
    return values;
}
}  // namespace

void AddUpGame::fields(Fields& f) {
    BoardGame::fields(f);
    f("board", board);
    f("blockTemplate", blockTemplate);
    f("target", target);
    f("sparks", sparks);
    f("nib", nib);
    f("onBlock", &AddUpGame::onBlock);
}

void AddUpGame::newRound(bool fromResult) {
    // A fall or ask still waiting from the round before would otherwise act on the new blocks.
    cancelCalls();
    const bool isFirstRound = beginLevel() == 1;
    if (!fromResult) most = isFirstRound ? 20 : 30;
    rest(0.25f);
    movesOn(0.8f);
    chosen.clear();
    leaving.clear();
    // While targetSum is 0, onBlock ignores taps; ask ends that.
    targetSum = targetsMade = blocksCleared = slips = 0;
    lay();
    nib->setRoom(true);
    target->getBelow<Text>(true)->set("");
    after(0.25f, &AddUpGame::ask);
    setFirstTime(!Children::get(addUpHelpSeen));
    helpAfter(isFirstTime ? 2 : 10);
    showProgress(0, 0, places);
}

void AddUpGame::lay() {
    Audio::play("opening");
    // Places run down one column after the other: 7 is "Block_1_3", the lowest of the second
    // column.
    for (int place = 0; place < places; ++place) {
        auto slot = board->child(place);
        destroyChildren(slot);
        Object* object =
            blockTemplate->copy("Block_" + std::to_string(place / rows) + "_" + std::to_string(place % rows));
        auto block = object->get<AddUpBlock>();
        block->write(drawBlockNumber(), dice().pick(colours::blocks));
        object->setActive(true);
        object->setParent(slot);
        block->enter();
    }
}

// Cleared blocks stay in their slots while they shrink, so they are told apart by their mark. The
// board is passed in because markMove searches a copy.
std::vector<AddUpGame::Block> AddUpGame::blocksOf(const Object& board) {
    std::vector<Block> blocks;
    for (auto* each : board.allBelow<AddUpBlock>())
        if (!each->isCleared) blocks.emplace_back(each);
    return blocks;
}

void AddUpGame::ask() {
    // The target is made of blocks on the board, so it can be reached. The old one goes along so
    // that it isn't asked again if there is another.
    targetSum = drawTarget(valuesOf(blocksOf(*board)), most, targetSum);
    bool isFirst = targetsMade == 0;
    scaleTo(target, 0, isFirst ? 0 : 0.2f).ease(Ease::InBack).then(this, &AddUpGame::showTarget);
}

void AddUpGame::showTarget() {
    target->getBelow<Text>(true)->set(std::to_string(targetSum));
    scaleTo(target, 1, 0.3f).ease(Ease::OutBack);
}

void AddUpGame::onBlock(Object* pressed) {
    Block block = pressed->get<AddUpBlock>();
    // Without this, a quick double tap would choose a block and at once give it back.
    bool isDouble = block == lastPressed && world().time() - pressedAt < sameTap;
    if (!takesTaps() || block->isCleared || isDouble || targetSum == 0) return;
    lastPressed = block;
    pressedAt = world().time();
    Audio::choose();
    block->choose(!block->isChosen);
    if (block->isChosen)
        chosen.push_back(block);
    else
        std::erase(chosen, block);
    // cleared and wrong both leave targetSum as it is, so at most one of them runs for a tap.
    int sum = sumOf(chosen);
    if (sum == targetSum) cleared();
    if (sum > targetSum) wrong();
    helpAfter(isFirstTime ? 2 : 10);
}

void AddUpGame::cleared() {
    rest(1.3f);
    movesOn(1.6f);
    ++targetsMade;
    blocksCleared += static_cast<int>(chosen.size());
    // pop and fall come later and still need these blocks, while chosen has to be empty for the
    // next target.
    leaving = std::exchange(chosen, {});
    // vanish takes 0.32 seconds, so the blocks are out of sight at 0.52, before fall destroys them
    // at 0.75.
    after(0.2f, &AddUpGame::pop);
    after(0.75f, &AddUpGame::fall);
    punchScale(target, {0.2f, 0.2f}, 0.5f, 5, 0.4f);
    nib->answered(true);
    if (isFirstTime) {
        Children::set(addUpHelpSeen, true);
        setFirstTime(false);
    }
    showProgress(blocksCleared, blocksCleared, places);
    if (blocksCleared == places)
        endSoon(1.2f);
    else
        after(1, &AddUpGame::ask);
}

void AddUpGame::pop() {
    Audio::play("right");
    for (const Block& block : leaving) {
        sparks->burst(sparks->object->fromWorld(block->object->worldPosition()));
        block->vanish();
    }
}

// What lies over a gap comes down, and the keys go on where they were.
void AddUpGame::fall() {
    // These go first, because the loop below takes a slot without children for a gap.
    for (const Block& block : std::exchange(leaving, {})) {
        moveFocus(*block->object);
        destroy(block->object);
    }
    // From the bottom up, so that a block that falls leaves a gap for those above it. If 1 and 3
    // are empty in the first column, 2 falls to 3, then 0 to 2. The test with rows ends the search
    // at the top of the column.
    for (int place = places; place-- > 0;) {
        auto slot = board->child(place);
        int above = place;
        while (above % rows > 0 && board->child(above)->children().empty()) --above;
        if (above == place || board->child(above)->children().empty()) continue;
        Object* block = board->child(above)->children()[0];
        block->name = "Block_" + std::to_string(place / rows) + "_" + std::to_string(place % rows);
        block->get<AddUpBlock>()->fallTo(slot);
    }
}

void AddUpGame::wrong() {
    ++slips;
    Audio::play("wrong");
    Audio::vibrate();
    nib->answered(false);
    // The choice is empty at once, so a new sum can begin before these have flashed.
    for (const Block& block : std::exchange(chosen, {})) block->refuse();
}

// A block that helps with what is still missing.
Ref<Object> AddUpGame::nextMove() {
    auto left = blocksOf(*board);
    std::erase_if(left, [](const Block& block) { return block->isChosen; });
    auto sum = findSum(valuesOf(left), targetSum - sumOf(chosen));
    if (sum.empty() && chosen.empty()) return {};
    if (sum.empty()) return chosen.back()->object;  // it leads nowhere
    return left[sum[0]]->object;
}

// What completes the child's own choice, or else a new one.
void AddUpGame::markMove(Object& copy) {
    auto all = blocksOf(copy), open = all;
    std::erase_if(open, [](const Block& block) { return block->isChosen; });
    // What is missing is counted from the real blocks, but the marks go on those of the copy.
    auto sum = findSum(valuesOf(open), targetSum - sumOf(chosen));
    // The child's choice can't be completed, so its marks are wiped from the copy and the search
    // begins again with all blocks.
    if (sum.empty()) {
        for (const Block& block : all) block->choose(false);
        open = all;
        sum = findSum(valuesOf(open), targetSum);
    }
    for (size_t i : sum) open[i]->choose(true);
}

Outcome AddUpGame::outcome() const {
    Outcome outcome;
    outcome.hasTitle = false;
    outcome.right = targetsMade;
    outcome.wrong = slips;
    outcome.total = targetsMade + slips;
    return outcome;
}

Ref<Control> AddUpGame::firstControl() const {
    auto blocks = blocksOf(*board);
    return blocks.empty() ? Game::firstControl() : blocks[0]->object->get<Control>();
}
