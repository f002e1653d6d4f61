/*
 * Tells a sum or a difference as a short story in the child's language. build() draws a story by
 * number, chooses the word forms that fit both numbers and puts them in; layOut() then narrows the
 * text until its lines end about equally. solved() sets each number beside the sentence it stands
 * for, in English. nextStory() keeps a list per child, so that stories don't repeat until all were
 * told.
 */
#include "games/counting/story_board.h"

#include <unicode/plurrule.h>

#include <algorithm>

#include "games/counting/counting_board.h"
#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "store/children.h"

namespace {
class StoryBoard : public CountingBoard {
public:
    void woken() override {}  // it reads as its language does
    Object* solved() const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    Ref<Object> story;
    // Kept from build(), as solved() looks up the sentences of the same story by it.
    std::string id;
    SmallSum asked;
};
Registered<StoryBoard> registered;
// Texts with the numbers 1 to 40 must exist for both signs, as nextStory() may return any of them.
constexpr int storyCount = 40;  // of sums, and of differences

// As narrow as its lines allow: they end about equally, and no word is left alone.
void StoryBoard::layOut(Vec room) {
    // First laid out in the full room, to learn how many lines and which font size the text has
    // there. The search must keep both.
    place(story, {}, room);
    auto shown = story->get<Text>();
    int lines = shown->layout()->lineCount();
    float size = shown->layout()->fontSize(), narrow = room.x / 2, wide = room.x;
    // Halves the range until it is at most 4 wide: for a room of 800 it shrinks from 400 to 3.125
    // in seven steps. wide is always a width that fits.
    while (wide - narrow > 4) {
        float width = (narrow + wide) / 2;
        place(story, {}, {width, room.y});
        auto layout = shown->layout();
        (layout->lineCount() == lines && layout->fontSize() >= size ? wide : narrow) = width;
    }
    // The last width tried may have been too narrow, so the one known to fit is set again.
    place(story, {}, {wide, room.y});
}

// Words that depend on a number: "### {утки|уток}" has the form for 2, then that for 5. {} follow the first number, []
// the second one.
std::string inForm(std::string text, char open, char close, int number) {
    UErrorCode error = U_ZERO_ERROR;
    std::unique_ptr<icu::PluralRules> rules(
        icu::PluralRules::forLocale(icu::Locale(Languages::now().tag.c_str()), error));
    size_t form = 0;
    // Counts how often the plural category changes on the way up from 2. In Russian 2 to 4 share
    // one and 5 begins another, so 4 gives form 0 and 7 gives form 1. Numbers up to 2 keep form 0.
    for (int i = 3; i <= number; ++i) form += rules->select(i) != rules->select(i - 1);
    for (size_t begin; (begin = text.find(open)) != text.npos;) {
        // Every opening bracket needs its closing one after it. In "{a|b}" the length is 4: the
        // forms are the 3 characters inside, and 5 are replaced, brackets included.
        size_t length = text.find(close, begin) - begin;
        std::vector<std::string> forms = split(text.substr(begin + 1, length - 1), "|");
        // A text with fewer forms than the language has uses its last one.
        text.replace(begin, length + 1, forms[std::min(form, forms.size() - 1)]);
    }
    return text;
}

void StoryBoard::build(const CountingQuestion& question) {
    asked = std::get<SmallSum>(question);
    // Set by hand, since the story has no gap that would bring its answer along.
    expected = {std::to_string(asked.answer())};
    id = (asked.sign == '+' ? "WordProblem" : "Subtraction") + std::to_string(nextStory(storyCount));
    // The inner call settles the words in braces by the first number, the outer one those in
    // square brackets by the second.
    std::string text = inForm(inForm(Languages::text(id), '{', '}', asked.first), '[', ']', asked.second);
    for (auto [gap, number] : {std::pair{"###", asked.first}, std::pair{"@@@", asked.second}})
        text = replaced(text, gap, "<color=#FF5500>" + std::to_string(number) + "</color>");
    story = addText(text, 56);
    TextStyle style = story->get<Text>()->style();
    style.wraps = true;
    style.align = Align::Left;
    style.lineSpacing = 1.15f;
    story->get<Text>()->setStyle(style);
}

// What each number stands for: "3 | ducks are on the pond.". Other languages have the story itself.
Object* StoryBoard::solved() const {
    if (Languages::now().code != "EN") return CountingBoard::solved();
    constexpr float numbers = 0.27f;
    Object* page = Object::make("Solved");
    auto write = [&](const std::string& text, Vec from, Vec to, const TextStyle& style) {
        Object* part = Object::make("Txt", page);
        part->setAnchors(from, to);
        part->setSizeDelta({});
        auto shown = part->add<Text>();
        shown->setStyle(style);
        shown->set(text);
        return shown;
    };
    const std::string values[] = {std::to_string(asked.first),
                                  printedSign(asked.sign) + " " + std::to_string(asked.second),
                                  "= " + std::to_string(asked.answer())};
    // At most three lines may be there, one for each of the values above.
    const auto sentences = split(Languages::text(id + "_solved"), "\n");
    for (size_t i = 0; i < sentences.size(); ++i) {
        // Thirds of the height from the top down: the first sentence takes 1 to 2/3, the second
        // 2/3 to 1/3.
        const float top = 1 - static_cast<float>(i) / 3, bottom = top - 1 / 3.f;
        auto number = write(values[i], {0, bottom}, {numbers - 0.03f, top},
                            {.bold = true, .size = 48, .align = Align::Right, .wraps = false});
        number->setColour(i < 2 ? Colour{0xFF, 0x55, 0x00} : Colour{0x00, 0x8A, 0x4E});
        write(sentences[i], {numbers, bottom}, {1, top}, {.bold = true, .size = 36, .align = Align::Left});
    }
    return page;
}
}  // namespace

// When all were told, one comes freely; with the next one they begin anew.
int nextStory(int count) {
    // Sums and differences share this list: a number told as a sum is also left out for
    // differences.
    auto told = split(Children::get(storiesTold), ",");
    auto left = numbersFrom(1, count);
    std::erase_if(left, [&](int number) { return std::ranges::find(told, std::to_string(number)) != told.end(); });
    const int next = left.empty() ? chance().between(1, count) : chance().pick(left);
    told.push_back(std::to_string(next));
    // left was filled before the draw, so the last new story is still saved: with 1 and 3 of three
    // told, 2 is drawn and all three are stored. The next call finds none left, draws freely and
    // clears the list.
    Children::set(storiesTold, left.empty() ? "" : joined(told, ","));
    return next;
}
