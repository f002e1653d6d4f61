/*
 * Shows on a card whether it is chosen, right or wrong, and lays the cards out in a grid that
 * fills the room. Each of these states begins by clearing the one before, with its waiting calls
 * and its fade, so a card can go from one to the next at any moment.
 */
#include "games/memory/memory_card.h"

#include "boards/answer_options.h"
#include "platform/show/text.h"
#include "shell/colours.h"

namespace {
Registered<MemoryCard> card;
Registered<MemoryBoard> board;
constexpr float fadeDelay = 0.3f, wrongLasts = 1.1f;
constexpr float gap = 12, largest = 250;
}  // namespace

void MemoryCard::write(const std::string& text, const std::string& matching, int question) {
    object->find("Txt")->get<Text>()->set(text);
    answer = matching;
    madeFrom = question;
}

void MemoryCard::select() {
    deselect();
    auto veil = object->find("Mark");
    veil->setActive(true);
    veil->get<Image>()->setColour(colours::chosen.withAlpha(0));
    colourTo(veil->get<Image>(), colours::chosen, fadeDelay);
    scaleTo(object, 1.06f, 0.2f).ease(Ease::OutBack);
}

void MemoryCard::deselect() {
    // Without this, a card chosen again within 1.1 s of a mistake would lose its mark to the call
    // that showWrong() left waiting.
    cancelCalls();
    stopTweens(object->find("Mark")->get<Image>());  // a quick child chooses the next card before this one is blue
    unmarkAnswer(*object);
    scaleTo(object, 1, 0.2f);
}

void MemoryCard::showRight() {
    deselect();
    markAnswer(*object, true);
    // Set at once, while the card is still seen, so that it can't be chosen again before leave().
    gone = true;
}

void MemoryCard::showWrong() {
    deselect();
    markAnswer(*object, false);
    punchPosition(object, {14, 0}, 0.8f, 8, 0.3f);
    after(wrongLasts, &MemoryCard::deselect);
}

void MemoryCard::enter(float delay) {
    object->setScale(0);
    scaleTo(object, 1, 0.4f).ease(Ease::OutBack).delay(delay);
}

// The card shrinks but stays a child of the board, so arrange() still counts it and the others
// keep their places.
void MemoryCard::leave() {
    object->get<Button>()->setEnabled(false);  // no key leads there
    scaleTo(object, 0, 0.5f).ease(Ease::InBack);
}

// A sum and an answer follow each other in the list. In four columns every second row begins with an answer.
void MemoryBoard::arrange() {
    Vec room = object->size();
    int count = static_cast<int>(object->children().size()), columns = room.x > room.y ? 4 : 3;
    // Rounded up: 12 cards make three rows of four or four rows of three. At least one row, as
    // cellIn() divides by it.
    int rows = std::max(1, (count + columns - 1) / columns);
    auto cellIn = [](float all, int parts) {
        return std::min(largest, (all - gap * static_cast<float>(parts - 1)) / static_cast<float>(parts));
    };
    Vec cell{cellIn(room.x, columns), cellIn(room.y, rows)};
    std::vector<Ref<Text>> answers;
    for (int i = 0; i < count; ++i) {
        // In the first row of four, 0, 1, 2, 3 go to 1, 0, 3, 2, and the second stays as it is, so
        // sums and answers alternate downwards too. Three columns do so by themselves.
        int place = columns == 4 && i / columns % 2 == 0 ? i ^ 1 : i;
        // Counted from the middle: the first of four columns lies at -1.5, the first of three rows
        // at +1.
        Vec at{static_cast<float>(place % columns) - static_cast<float>(columns - 1) / 2,
               static_cast<float>(rows - 1) / 2 - static_cast<float>(place / columns)};
        Object* each = object->children()[i];
        each->setSizeDelta(cell);
        each->setAnchoredPosition({at.x * (cell.x + gap), at.y * (cell.y + gap)});
        if (each->get<MemoryCard>()->isAnswer) answers.push_back(each->find("Txt")->get<Text>());
    }
    writeAlike(answers, 68, cell.x - 40);
}
