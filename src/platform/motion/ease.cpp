/*
 * Maps the passed part of a movement to the part of the way, building each Out and InOut curve
 * from its In curve.
 */
#include "platform/motion/ease.h"

#include <cmath>

namespace {
constexpr float pi = 3.14159265f, overshoot = 1.70158f;

float quad(float t) { return t * t; }
float sine(float t) { return 1 - std::cos(t * pi / 2); }
// Below zero at first: at 0.5 it gives about -0.09.
float back(float t) { return t * t * ((overshoot + 1) * t - overshoot); }
float farBack(float t) { return t * t * ((overshoot * 1.525f + 1) * t - overshoot * 1.525f); }

float out(float (*in)(float), float t) { return 1 - in(1 - t); }
// Each half is the curve at half size: quad at 0.75 gives 1 - 0.25 / 2 = 0.875.
float inOut(float (*in)(float), float t) { return t < .5f ? in(t * 2) / 2 : 1 - in(2 - t * 2) / 2; }
}  // namespace

float eased(Ease ease, float t) {
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::InQuad: return quad(t);
        case Ease::OutQuad: return out(quad, t);
        case Ease::InOutQuad: return inOut(quad, t);
        case Ease::InSine: return sine(t);
        case Ease::OutSine: return out(sine, t);
        case Ease::InOutSine: return inOut(sine, t);
        case Ease::InBack: return back(t);
        case Ease::OutBack: return out(back, t);
        case Ease::InOutBack: return inOut(farBack, t);
    }
    return t;
}
