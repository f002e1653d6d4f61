#include "play/answer_hint.h"

#include <algorithm>

#include "boards/answer_box.h"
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

// "Easy,Hard," or "0,2". Some lists begin with a 0: "0+_-,".
bool isLearnt(const std::string& kind) {
    const std::string& list = Games::way().hints;
    if (list.empty()) return false;
    const auto kinds = split(Children::get(StoredText{list.c_str()}), ",");
    return std::ranges::any_of(kinds, [&](const std::string& each) { return each == kind || each == "0" + kind; });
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
    if (isLearnt(kind) || Games::isFor(Purpose::Test)) return;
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
        ghost->fillParent();
        ghost->setParent(places[i]->object);
        tween(text, Graphic::alphaProperty, {0}, 0.4f).swings().delay(0.2f).named(blink);
        ghosts.emplace_back(ghost);
        hidePlaces(*places[i]->object->parent());  // a 7 on its line reads like a Z
    }
}

void blinkFaintly(Object& cell, Object& answer) {
    removeHint();
    hidePlaces(cell);
    answer.name = "HintObject";
    answer.setParent(&cell);
    answer.fillParent();
    answer.setAnchoredPosition({});
    auto fade = answer.add<Fade>();
    fade->setAlpha(faintPart);
    fade->setTakesTaps(false);
    tween(fade, Fade::alphaProperty, {0}, 0.4f).swings().delay(0.2f).named(blink);
    ghosts.emplace_back(&answer);
}

void hintLearnt(const std::string& kind) {
    removeHint();
    const std::string& list = Games::way().hints;
    if (list.empty() || isLearnt(kind)) return;
    const std::string done = Children::get(StoredText{list.c_str()});
    const bool isEnded = done.empty() || done.ends_with(",");
    Children::set(StoredText{list.c_str()}, isEnded ? done + kind + "," : done + "," + kind);
}
