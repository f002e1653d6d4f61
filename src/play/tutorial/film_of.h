// A screen that explains the question of a game knows which game that is:
//
//     class PowerTutorial : public FilmOf<PowersGame> { ... game().asked() ... };
//
// A test opens every game with its explanation and says where they don't belong together.
#pragma once
#include "play/game.h"
#include "play/tutorial/tutorial.h"

class Explanation {
public:
    virtual ~Explanation() = default;
    virtual bool belongsTo(const Game& game) const = 0;
};

template <class Asking, class Screen = TutorialPopup>
class FilmOf : public Screen, public Explanation {
public:
    bool belongsTo(const Game& game) const override { return dynamic_cast<const Asking*>(&game); }

protected:
    const Asking& game() const { return dynamic_cast<const Asking&>(*Game::live()); }
};
