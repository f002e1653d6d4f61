/*
 * Starts one tween per step when the object is shown and waits for none, so steps on the same part
 * run side by side.
 */
#include "platform/effects/animator.h"

#include "platform/show/graphic.h"
#include "platform/world/object.h"

static Registered<Animator> registered;

void Animator::Step::fields(Fields& f) {
    f("moves", moves);
    f("from", from);
    f("to", to);
    f.may("part", part);
    f.may("ease", ease);
    f.may("seconds", seconds);
    f.may("swings", swings);
}

void Animator::shown() {
    for (const Step& step : steps) {
        Object* part = step.part ? step.part.get() : object;
        // Alpha is the case left over: it works on the part's Fade and takes its target from x
        // alone.
        TweenHandle tween = step.moves == Moves::Position ? moveTo(part, step.to, step.seconds)
                            : step.moves == Moves::Scale  ? scaleTo(part, step.to, step.seconds)
                                                          : fadeTo(part->get<Fade>(), step.to.x, step.seconds);
        tween.ease(step.ease).from({step.from.x, step.from.y}).swings(step.swings);
    }
}
