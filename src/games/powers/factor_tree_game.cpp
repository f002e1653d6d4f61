#include "games/powers/factor_tree_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/control/button.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/choices.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<FactorTreeGame> registered;

constexpr int treesWithHints = 3, slipsUntilHint = 3, slipsUntilEasier = 3;
constexpr Colour found{0x01, 0x6C, 0x46};

// Marks of what the child has been helped with: it has seen the answers of its first trees, and the hand.
constexpr char answers = '1', otherBlocks = '2';
bool isHelped(char with) { return Children::get(factorTreeHints).find(with) != std::string::npos; }
void setHelped(char with) {
    if (!isHelped(with)) Children::set(factorTreeHints, with + Children::get(factorTreeHints));
}
}  // namespace

void FactorTreeGame::fields(Fields& f) {
    BoxGame::fields(f);
    f("board", board);
    f("hand", hand);
}

int FactorTreeGame::generate() {
    level = beginLevel();
    trees.clear();
    addFactorTrees(trees, questionCount(), level);
    return static_cast<int>(trees.size());
}

RoundRules FactorTreeGame::rules() const {
    RoundRules rules;
    rules.choices = rules.keypad = {.retries = Retries::UntilRight, .records = 0};
    rules.wrongSticks = rules.tellsRetries = true;
    rules.answerTypes = AnswerTypes::ChoicesFirst;
    rules.canReplay = false;
    rules.times.chosenLeaves = 700;
    rules.times.chosenNext = 1300;
    rules.times.chosenResult = 2200;
    rules.times.typedNextBlank = rules.times.typedNext = 300;
    rules.times.typedResult = 200;
    rules.times.retry = 900;
    return rules;
}

void FactorTreeGame::ask(Why why) {
    hand->setActive(false);
    hand->setParent(board->object->parent());
    if (why == Why::OtherInput) takeAlong();
    if (why != Why::NewQuestion && now().isFound) current = nextOne();
    keypad->show(!state().choices, false);  // a tree can't be skipped
    BoxGame::ask(why);
    cancel(&FactorTreeGame::pointAtOther);
    after(1.2f, &FactorTreeGame::pointAtOther);
}

void FactorTreeGame::layOut() {
    if (state().why != Why::NewQuestion) return;  // another block of the same tree
    const FactorNode& tree = asked();
    board->show(tree);
    hidden.clear();
    for (const FactorNode* node : hiddenNumbers(tree)) {
        hidden.push_back({node->id, node->row, node->number});
        board->block(node->id)->find("Txt")->get<Text>()->set("");
    }
    current = 0;
    lowestRow = 0;
}

// In the same row, else the topmost.
size_t FactorTreeGame::nextOne() const {
    auto isOpen = [](const Hidden& block) { return !block.isFound; };
    auto next = std::find_if(hidden.begin(), hidden.end(),
                             [&](const Hidden& block) { return isOpen(block) && block.row == now().row; });
    if (next == hidden.end()) next = std::find_if(hidden.begin(), hidden.end(), isOpen);
    return static_cast<size_t>(next - hidden.begin());
}

// Lines for digits would tell which of two factors is meant.
std::vector<StepBox> FactorTreeGame::wanted() const {
    const std::string answer = std::to_string(now().number);
    const auto all = fitting();
    const bool isOneLength =
        std::ranges::all_of(all, [&](const std::string& each) { return each.size() == answer.size(); });
    return {{.text = answer, .places = isOneLength ? 0 : 2}};
}

// What is typed is judged once no number that fits begins with it and goes on: 33 is 3 × 11 and 11 × 3. Of 46 both 2
// and 23 are factors: there a pause decides, or a digit that only the other one can begin with.
Verdict FactorTreeGame::judge(const AnswerEntry& pressed) {
    constexpr float pause = 1.5f;
    cancel(&FactorTreeGame::takeTyped);
    if (state().choices) takeOther(pressed.value);
    if (state().choices || pressed.value == Keypad::backspace) return BoxGame::judge(pressed);
    const std::string begun = work().textOf(0, 0), answer = begun + pressed.value;
    const auto all = fitting();
    const auto longer = std::ranges::find_if(
        all, [&](const std::string& each) { return each.size() > answer.size() && each.starts_with(answer); });
    if (longer != all.end() && !pressed.value.empty()) {
        takeOther(*longer, begun);
        if (mayHold(answer)) after(pause, &FactorTreeGame::takeTyped);
        return BoxGame::judge(pressed);
    }
    if (!pressed.value.empty() && !mayHold(answer) && beginsOther(pressed.value, begun)) {
        takeAlong();
        round.again(Why::OtherBlank);
        look();
        return judge(pressed);
    }
    takeOther(answer);
    const Verdict verdict = entry.write(given = answer);
    showWork(false);
    return verdict;
}

void FactorTreeGame::takeTyped() {
    if (isOnTopOrLater(&FactorTreeGame::takeTyped)) answer({});
}

bool FactorTreeGame::mayHold(const std::string& typed) const {
    const auto all = fitting();
    return std::ranges::find(all, typed) != all.end();
}

// Whether another number of the row does, if this one stands in the block that is asked.
bool FactorTreeGame::beginsOther(const std::string& digit, const std::string& number) const {
    const auto tree = treeWith(readInt(number));
    return tree && std::ranges::any_of(nodesOf(*tree), [&](const FactorNode* node) {
               return node->row == now().row && node->id != now().id && std::to_string(node->number).starts_with(digit);
           });
}

// Whoever goes on elsewhere takes along what is typed here: a number that fits counts, anything else is wiped away.
void FactorTreeGame::takeAlong() {
    cancel(&FactorTreeGame::takeTyped);
    const std::string typed = work().textOf(0, 0);
    const bool counts = mayHold(typed);
    given = counts ? typed : "";
    if (counts) {
        takeOther(typed);
        entry.write(typed);
    } else {
        entry.resume();
    }
    BoxGame::showWork(false);
    if (!counts) return;
    show(Do::Right);
    Audio::play("right");
}

// The tree with this number in the block that is asked, and with all that can be seen. None: they don't fit.
std::optional<FactorNode> FactorTreeGame::treeWith(int number) const {
    std::map<int, int> seen;
    for (const FactorNode* node : nodesOf(asked())) seen[node->id] = node->number;
    for (const Hidden& block : hidden)
        if (!block.isFound) seen.erase(block.id);
    seen[now().id] = number;
    return rearranged(asked(), seen);
}

// All numbers that the block may hold.
std::vector<std::string> FactorTreeGame::fitting() const {
    const int all = asked().number;
    std::vector<std::string> numbers;
    for (int factor = 2; factor <= all / 2; ++factor)
        if (all % factor == 0 && treeWith(factor)) numbers.push_back(std::to_string(factor));
    return numbers;
}

// Each number counts that makes a tree. From then on it is that tree.
void FactorTreeGame::takeOther(const std::string& answer, const std::string& begun) {
    if (answer == rightAnswer) return;
    auto other = treeWith(readInt(answer));
    if (!other) return;
    for (const FactorNode* node : nodesOf(*other))
        for (Hidden& block : hidden)
            if (block.id == node->id) block.number = node->number;
    trees.at(state().question) = std::move(*other);
    rightAnswer = answer;
    entry = StepEntry(rows());
    for (char digit : begun) entry.type(std::string(1, digit));
}

std::vector<std::string> FactorTreeGame::wrongChoices(int count) const {
    std::vector<float> alsoRight;
    for (const std::string& each : fitting())
        if (readInt(each) != now().number) alsoRight.push_back(readFloat(each));
    return wrongNumbers(static_cast<float>(now().number), count, {.without = alsoRight});
}

std::string FactorTreeGame::hintKind() const {
    bool isFirstTime = level == 1 && state().question < treesWithHints;
    return isFirstTime || now().slips >= slipsUntilHint ? "FactorTreeMode" : "";
}

void FactorTreeGame::showWork(bool isOpen) {
    BoxGame::showWork(isOpen);
    lowestRow = std::max(lowestRow, now().row);
    board->lightRows(now().row);
    for (const Hidden& block : hidden) {
        letTap(block);
        if (block.isFound) showBox(*board->block(block.id), false);  // its tick would lie on the "×"
        board->dress(block.id, isOpen && block.id == now().id);
        board->block(block.id)->find("Txt")->get<Text>()->setColour(block.isFound ? found : TextStyle().colour);
    }
}

// Only what a child may choose: the keys stop there, too.
void FactorTreeGame::letTap(const Hidden& block) {
    Object* shown = board->block(block.id);
    auto button = shown->get<Button>();
    const bool mayCome = !block.isFound && block.row <= lowestRow;
    if (mayCome && !button) shown->add<Button>()->click = Handler(this, &FactorTreeGame::onBlock);
    if (!mayCome && button) destroy(button);
}

void FactorTreeGame::onBlock(Object* pressed) {
    if (!leaveBlank(*pressed)) return;
    auto block = std::find_if(hidden.begin(), hidden.end(),
                              [&](const Hidden& each) { return board->block(each.id) == pressed; });
    if (block == hidden.end() || block->isFound || block->row > lowestRow || block->id == now().id) return;
    setHelped(otherBlocks);
    if (state().state == Round::Open) takeAlong();
    current = static_cast<size_t>(block - hidden.begin());
    goTo(state().question);
}

bool FactorTreeGame::lastBlank() const {
    return std::count_if(hidden.begin(), hidden.end(), [](const Hidden& block) { return !block.isFound; }) == 1;
}

void FactorTreeGame::show(Do what) {
    BoxGame::show(what);
    if (what != Do::Right && what != Do::Wrong) return;
    const bool isRight = what == Do::Right;
    hidden[current].isFound = isRight;
    if (!isRight) ++hidden[current].slips;
    auto slips = std::count_if(hidden.begin(), hidden.end(), [](const Hidden& block) { return block.slips > 0; });
    bool isLastTree = state().question + 1 == std::ssize(state().questions);
    if (isRight || level <= 2 || asked().depth <= 2 || slips < slipsUntilEasier || isLastTree) return;
    easeFactorTree(trees, state().question + 1);
}

// A child's first round shows that any block may come first.
void FactorTreeGame::pointAtOther() {
    if (level != 1 || state().question + 1 < treesWithHints) return;
    if (state().question < treesWithHints) return setHelped(answers);
    if (isHelped(otherBlocks)) return;
    setHelped(otherBlocks);
    auto other = std::find_if(hidden.begin(), hidden.end(),
                              [&](const Hidden& block) { return !block.isFound && block.id != now().id; });
    if (other == hidden.end()) return;
    hand->setParent(board->block(other->id));
    hand->setActive(true);
}

void FactorTreeGame::showSolved(Object& page) const {
    const std::string typed = work().textOf(0, 0);  // it may wait for another digit
    auto solved = page.add<FactorTreeBoard>();
    solved->show(mayHold(typed) ? *treeWith(readInt(typed)) : asked());
    for (const Hidden& block : hidden) solved->block(block.id)->find("Txt")->get<Text>()->setColour(found);
}
