// Tweens lead a property to a value over some time:
//
//     moveTo(card, {0, 0}, 0.5f).ease(Ease::OutBack).delay(0.1f).then(this, &Popup::afterOpening);
//     co_await finished(fadeTo(dim, 0, 0.3f));
//
// Of two tweens on one property the later wins, from the moment it begins to move. A tween whose object is gone ends
// without calling back. Zero length sets the value at once.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "platform/draw/geometry.h"
#include "platform/motion/ease.h"
#include "platform/world/callback.h"
#include "platform/world/sequence.h"

class Object;

using TweenValue = std::array<float, 4>;

// A property that can be led. Two of one family meet when they share an axis.
struct TweenProperty {
    int family;  // see below
    unsigned axes;
    TweenValue (*get)(Living& target);
    void (*set)(Living& target, const TweenValue& value);
};
enum TweenFamily { PositionFamily, ScaleFamily, RotationFamily, SizeFamily, ColourFamily, AlphaFamily, FillFamily };

struct Tween;

// What a tween can be told right after it was made.
class TweenHandle {
public:
    explicit TweenHandle(std::uint64_t number) : number(number) {}
    TweenHandle ease(Ease ease) const;
    TweenHandle delay(float seconds) const;
    TweenHandle from(TweenValue value) const;  // instead of the value at its start
    TweenHandle swings(int times = -1) const;  // there and back: 5 end at the far value, 6 at the start; -1: for ever
    TweenHandle named(std::string id) const;   // many may share an id
    template <class T, class Method>
    TweenHandle atStart(T* who, Method method) const {
        return calling(Callback<>(who, method), true);
    }
    template <class T, class Method>
    TweenHandle then(T* who, Method method) const {
        return calling(Callback<>(who, method), false);
    }
    bool isRunning() const;

private:
    TweenHandle calling(Callback<> call, bool atStart) const;
    std::uint64_t number;
};

TweenHandle moveTo(Object* object, Vec anchoredPosition, float seconds);
TweenHandle moveXTo(Object* object, float anchoredX, float seconds);
TweenHandle moveYTo(Object* object, float anchoredY, float seconds);
TweenHandle moveInWorldTo(Object* object, Vec worldPosition, float seconds);
TweenHandle moveAlong(Object* object, std::vector<Vec> anchoredPositions, float seconds);  // smoothly through them
TweenHandle scaleTo(Object* object, Vec scale, float seconds);
TweenHandle scaleTo(Object* object, float scale, float seconds);
TweenHandle turnTo(Object* object, float degrees, float seconds);
TweenHandle resizeTo(Object* object, Vec sizeDelta, float seconds);

// There and back, less and less: `strength` is the first way, `vibrato` how often in a second, `elasticity` how far it
// swings to the other side (0 to 1).
TweenHandle punchPosition(Object* object, Vec strength, float seconds, int vibrato = 10, float elasticity = 1);
TweenHandle punchScale(Object* object, Vec strength, float seconds, int vibrato = 10, float elasticity = 1);
// Trembles around where it is, less and less.
TweenHandle shakePosition(Object* object, Vec strength, float seconds);
TweenHandle shakeRotation(Object* object, float degrees, float seconds);

// Any other property; components name theirs beside themselves: `tween(image, Image::fill, {0.5f}, 1)`.
TweenHandle tween(Living* target, const TweenProperty& property, TweenValue to, float seconds);

void stopTweens(const Living* target);  // all that lead something of it, without completing them
void stopTweens(std::string_view id);
bool isTweening(const Living* target);

inline auto finished(TweenHandle tween) {
    return until([tween] { return !tween.isRunning(); });
}

// All tweens under way; the world steps them once in every frame.
class Tweens {
public:
    Tweens();
    ~Tweens();
    void step(double seconds);
    bool areMoving() const;  // or will; what swings for ever out of sight doesn't count

private:
    friend struct TweenAccess;
    std::vector<std::unique_ptr<Tween>> all;
    std::uint64_t lastNumber = 0;
};
