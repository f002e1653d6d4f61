/*
 * Runs an endless sequence over the parts, begun when shown or given new ones, if there are at
 * least two.
 */
#include "platform/effects/in_turn.h"

#include "platform/motion/tween.h"
#include "platform/world/object.h"

static Registered<InTurn> registered;

void InTurn::show(std::vector<std::string> newParts) {
    parts = std::move(newParts);
    // The old run iterates over `parts` itself, so it must not resume after the change.
    stopSequences();
    if (isShown()) shown();
}

void InTurn::shown() {
    if (parts.size() > 1) start(run());
}

void InTurn::hidden() { stopTweens(object->get<Text>()); }

Sequence InTurn::run() {
    constexpr float fade = 0.2f, stay = 2, pause = 0.5f;
    auto text = object->get<Text>();
    text->setAlpha(0);
    while (true) {
        for (const std::string& part : parts) {
            text->set(part);
            co_await finished(fadeTo(text, 1, fade));
            co_await seconds(stay);
            co_await finished(fadeTo(text, 0, fade));
        }
        // Three parts take 3 * 2.4 + 0.5 = 7.7 seconds a round.
        co_await seconds(pause);
    }
}
