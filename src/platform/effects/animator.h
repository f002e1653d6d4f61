// Movements that begin whenever their object is shown, all at once, written down in its template:
//
//     <Object Animator.enabled="true">
//       <step part="Card" moves="Scale" from="0.85" to="1" seconds="0.35" ease="OutBack"/>
//       <step part="Card" moves="Alpha" from="0" to="1" seconds="0.2"/>
#pragma once
#include <vector>

#include "platform/motion/tween.h"
#include "platform/world/component.h"

class Animator : public Component {
public:
    void fields(Fields& f) override { f.records("step", steps); }
    void shown() override;

private:
    enum class Moves { Position, Scale, Alpha };
    struct Step {
        Ref<Object> part;  // none named: the object itself
        Moves moves = Moves::Scale;
        Vec from, to;
        Ease ease = Ease::OutQuad;
        float seconds = 0.3f;
        int swings = 1;  // -1: without end
        void fields(Fields& f);
    };
    std::vector<Step> steps;
};
