#include "platform/app/rehearsal.h"

#include "platform/draw/screen.h"
#include "platform/effects/animator.h"
#include "platform/template/template.h"
#include "platform/world/world.h"

void rehearse(const std::string& screen) {
    World& game = world();
    World hidden;  // nothing in it ever starts: no game begins, nothing is written
    hidden.setScreen(game.pixels(), game.unitsHigh());
    hidden.setMirrored(game.isMirrored());
    hidden.prototypes.swap(game.prototypes);
    Object* shown = fromTemplate(screen);
    for (Animator* animator : shown->allBelow<Animator>()) animator->setEnabled(false);  // as it looks in the end
    shown->setParent(hidden.root());
    for (Component* each : shown->allBelow<Component>()) each->rehearsed();
    Screen painted(static_cast<int>(game.pixels().x), static_cast<int>(game.pixels().y));
    painted.paint(hidden.scene.list());
    shown->setScale({0.9f, 0.9f});  // while it grows it is painted another way
    painted.paint(hidden.scene.list());
    hidden.prototypes.swap(game.prototypes);
}
