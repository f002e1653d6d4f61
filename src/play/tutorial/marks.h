// What a film puts over its board while it explains. Marks lie in a layer of their own, and each stays with its spot.
// Films don't call them: they tell their steps in gestures (play/tutorial/step.h).
#pragma once
#include <string>

#include "boards/spot.h"
#include "platform/world/component.h"
#include "platform/world/object.h"

class TutorialMarks : public Component {
public:
    void fields(Fields&) override {}
    void frame() override;
    bool needsFrames() const override;  // something has moved away from its mark

    void look(const Spot& at, const std::string& sign);        // a frame; the sign stands between it and the one before
    void signOn(const Spot& number, const std::string& sign);  // on its corner
    void rule(const Spot& at);
    void refuse();                  // the frames shake: this can't be done
    void meet(const Spot& result);  // all frames glide to where their result will stand
    void result(const Spot& at);
    void change(const Spot& at);                          // another number stands here now
    void guest(const std::string& text, const Spot& at);  // written here for a moment
    void both(const std::string& text, const Spot& one, const Spot& other, const Spot& row);
    void join(const Spot& to);                           // one of these is written there, or none
    void note(const std::string& text, const Spot& at);  // a thought beside the work
    // It stays there. On the way it may become another: +5 becomes −5 when it crosses the "=".
    void fly(const std::string& text, const Spot& from, const Spot& to, const std::string& becomes);
    void strike(const Spot& at);
    void count(int number, const Spot& at);
    Spot countOf(const Spot& at) const;            // where that number stands
    void carry(const Spot& from, const Spot& to);  // all of it comes down as it stands
    void settle();                                 // what has landed is written by the board now
    void fade();                                   // a new thought begins
    void clear();                                  // at once

private:
    enum class Kind { Frame, Sign, Result, Guest, Stroke };
    struct Mark {
        Ref<Object> object;
        Kind kind;
        Spot at;         // none: it is on its way, or has arrived
        float room = 0;  // around the spot
        Place place;     // where it was put
    };
    Rect here(const Place& place) const;  // in this layer
    float lettersHere(const Place& place) const;
    float signSide(const Place& place) const;
    Object* add(Kind kind, const std::string& name, const Spot& at, float room = 0);
    Object* addFrame(Kind kind, const std::string& name, const Spot& at, Colour colour);
    void put(Mark& mark);
    void fade(Mark& mark);
    std::vector<Mark> marks;
};
