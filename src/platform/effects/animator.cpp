#include "platform/effects/animator.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/show/graphic.h"
#include "platform/world/object.h"

static Registered<Animator> registered;

void Animator::Step::fields(Fields& f) {
    f("state", state);
    f("moves", moves);
    f("to", to);
    f.may("from", from);
    f.may("part", part);
    f.may("ease", ease);
    f.may("seconds", seconds);
    f.may("delay", delay);
    f.may("swings", swings);
    f.may("restarts", restarts);
}

void Animator::fields(Fields& f) {
    f.records("step", steps);
    f.may("start", start);
    f.may("speed", speed);
}

void Animator::shown() {
    if (!start.empty()) play(start);
}

bool Animator::play(const std::string& state) {
    bool found = false;
    for (const Step& step : steps) {
        if (step.state != state) continue;
        found = true;
        begin(step);
    }
    if (found) now = state;
    return found;
}

void Animator::begin(const Step& step) {
    Object* part = step.part ? step.part.get() : object;
    auto value = [&](const std::string& text) -> TweenValue {
        if (auto colour = Colour::read(text))
            return {colour->r / 255.f, colour->g / 255.f, colour->b / 255.f, colour->a / 255.f};
        auto numbers = split(text, " ");
        float x = readFloat(numbers[0]), y = numbers.size() > 1           ? readFloat(numbers[1])
                                             : step.moves == Moves::Scale ? x
                                                                          : 0;
        return {x, y};
    };
    TweenValue to = value(step.to);
    float seconds = step.seconds / speed;
    auto move = [&]() -> TweenHandle {
        switch (step.moves) {
            case Moves::Position: return moveTo(part, {to[0], to[1]}, seconds);
            case Moves::Scale: return scaleTo(part, Vec{to[0], to[1]}, seconds);
            case Moves::Rotation: return turnTo(part, to[0], seconds);
            case Moves::Size: return resizeTo(part, {to[0], to[1]}, seconds);
            case Moves::Colour: return tween(part->get<Graphic>().get(), Graphic::colourProperty, to, seconds);
            case Moves::Alpha: break;
        }
        if (auto fade = part->get<Fade>()) return fadeTo(fade, to[0], seconds);
        return fadeTo(part->get<Graphic>().get(), to[0], seconds);
    };
    TweenHandle tween = move().ease(step.ease).delay(step.delay / speed);
    if (!step.from.empty()) tween.from(value(step.from));
    if (step.swings != 1) tween.swings(step.swings);
    if (step.restarts != 1) tween.restarts(step.restarts);
}

void Animator::set(const std::string& flag, bool up) {
    auto there = std::find(raised.begin(), raised.end(), flag);
    if ((there != raised.end()) == up) return;
    if (up)
        raised.push_back(flag);
    else
        raised.erase(there);
    play(up ? flag : "no " + flag);
}

bool Animator::isMoving() const {
    return std::any_of(steps.begin(), steps.end(), [&](const Step& step) {
        return step.state == now && isTweening(step.part ? step.part.get() : object);
    });
}
