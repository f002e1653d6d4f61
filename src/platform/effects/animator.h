// Named movements of an object and its parts, written down in its template:
//
//     <Object Animator.start="rest">
//       <step state="open" part="Card" moves="Scale" from="0.85" to="1" seconds="0.35" ease="OutBack"/>
//       <step state="open" part="Dim" moves="Alpha" from="0" to="1" seconds="0.35"/>
//
// play("open") begins the state anew; a flag plays the state of its name when it is raised, and "no <name>" when it is
// lowered. Steps of one state run side by side, each after its own delay.
#pragma once
#include <string>
#include <vector>

#include "platform/motion/tween.h"
#include "platform/world/component.h"

class Animator : public Component {
public:
    enum class Moves { Position, Scale, Rotation, Size, Alpha, Colour };
    struct Step {
        std::string state, to, from;  // values as in a template; without `from` it goes on from where it is
        Ref<Object> part;             // its own object if none is named
        Moves moves = Moves::Scale;
        Ease ease = Ease::OutQuad;
        float seconds = 0.3f, delay = 0;
        int swings = 1, restarts = 1;  // -1: without end
        void fields(Fields& f);
    };

    void fields(Fields& f) override;
    void shown() override;
    bool play(const std::string& state);  // false: there is none
    void set(const std::string& flag, bool raised);
    const std::string& state() const { return now; }
    bool isMoving() const;

private:
    void begin(const Step& step);
    std::vector<Step> steps;
    std::string start, now;
    std::vector<std::string> raised;
    float speed = 1;
};
