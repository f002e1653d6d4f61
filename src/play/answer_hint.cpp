#include "play/answer_hint.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
constexpr const char* blink = "HintAnswerTween";
constexpr Colour faint{0, 56, 87, 77};
constexpr float faintPart = 0.3f;
std::vector<Ref<Object>> ghosts;  // one for each empty text of the cell

// How a list is written: "Easy,Hard," or "1,2". Of one with commas at the End, any part counts as listed.
enum class Commas { End, EndExact, Between };

// Where a child's document lists the kinds that need no hint any more.
struct HintList {
    const char *topic, *only;  // a kind or a button; empty: all others of the topic
    StoredText done{""};       // none: the hint always comes
    Commas commas = Commas::End;
};
constexpr HintList lists[] = {
    {"Fraction", "", fractionHints},
    {"Algebra", "", algebraHints},
    {"Exponentiation", "Learnign", powerHints},
    {"Exponentiation", "Multiplication", powerProductHints},
    {"Exponentiation", "Division", powerQuotientHints},
    {"Geometry", "txt_FindPerimeter", perimeterHints, Commas::EndExact},
    {"Geometry", "", areaHints, Commas::EndExact},
    {"Percentage", "", percentageHints, Commas::Between},
    {"FunMath", "+_-", shapeSumHints},
    {"FunMath", ""},
    {"Decimal", ""},
    {"Counting", ""},
    {"Squareroot", ""},
    {"Multiplication", "MulSquarePuzzle"},
    {"Factor", "FactorTreeMode"},
};

const HintList* listFor(const std::string& kind) {
    const Way& way = Games::way();
    for (const HintList& list : lists)
        if (way.topic == list.topic && (!*list.only || kind == list.only || way.text == list.only)) return &list;
    return nullptr;
}

bool isDone(const HintList& list, const std::string& kind) {
    if (!*list.done.key) return false;
    std::string done = Children::get(list.done);
    if (list.commas == Commas::End) return done.find(kind) != done.npos;
    auto kinds = split(done, ",");
    return std::find(kinds.begin(), kinds.end(), kind) != kinds.end();
}

// A fraction has a text above and one below its line, a number may have one for each digit.
std::vector<std::string> partsFor(const std::string& answer, size_t places) {
    if (auto parts = split(answer, "/"); parts.size() > 1 && parts.size() == places) return parts;
    std::u32string signs = decoded(answer);
    if (signs.size() != places) return {answer};
    std::vector<std::string> each;
    for (char32_t sign : signs) each.push_back(encoded(sign));
    return each;
}
}  // namespace

void removeHint() {
    for (const auto& ghost : ghosts)
        if (ghost) destroy(ghost);
    ghosts.clear();
}

void showAnswerHint(Object* cell, const std::string& answer, const std::string& kind) {
    removeHint();
    const HintList* list = listFor(kind);
    if (!list || isDone(*list, kind) || Games::isFor(Purpose::Test)) return;
    cell->rect();  // a board that was just laid out gives its texts their size now
    std::vector<Text*> places = cell->allBelow<Text>();
    std::vector<std::string> parts = partsFor(answer, places.size());
    for (size_t i = 0; i < std::min(parts.size(), places.size()); ++i) {
        if (!places[i]->text().empty()) continue;
        Object* ghost = Object::make("HintObject");  // in the text, so that nobody takes it for the cell's own
        auto text = ghost->add<Text>();
        text->setStyle(places[i]->style());
        text->set(parts[i]);
        text->setColour(faint);
        text->takesTaps = false;
        ghost->setAnchors({0, 0}, {1, 1});
        ghost->setSizeDelta({});
        ghost->setParent(places[i]->object);
        tween(text, Graphic::alphaProperty, {0}, 0.4f).swings().delay(0.2f).named(blink);
        ghosts.emplace_back(ghost);
    }
}

void blinkFaintly(Object& cell, Object& answer) {
    removeHint();
    answer.name = "HintObject";
    answer.setParent(&cell);
    answer.setAnchors({0, 0}, {1, 1});
    answer.setSizeDelta({});
    answer.setAnchoredPosition({});
    auto fade = answer.add<Fade>();
    fade->setAlpha(faintPart);
    fade->setTakesTaps(false);
    tween(fade, Fade::alphaProperty, {0}, 0.4f).swings().delay(0.2f).named(blink);
    ghosts.emplace_back(&answer);
}

void hintLearnt(const std::string& kind) {
    removeHint();
    const HintList* list = listFor(kind);
    if (!list || !*list->done.key || isDone(*list, kind)) return;
    std::string done = Children::get(list->done);
    bool isBetween = list->commas == Commas::Between;
    Children::set(list->done, isBetween ? done + (done.empty() ? "" : ",") + kind : done + kind + ",");
}
