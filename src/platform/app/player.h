// Plays the game by a script, without a window and as fast as it can: one command a line, # for remarks.
//
//     start [data=FOLDER] [seed=N] [language=AR] [size=640x1136] [device=phone|chromebook|pc] [clock=2026-01-31T08:00]
//     tap NAME        press NAME        release        drag NAME to NAME        key 7        back
//     touch X Y       (a pixel of the picture)
//     type TEXT
//     wait 0.5        wait for NAME [within 20]
//     expect NAME     expect no NAME    expect NAME "text"
//     tree [NAME]     picture FILE.png  open SCREEN    set KEY VALUE
//     link ADDRESS    resize WIDTH HEIGHT
//
// NAME is an object's name or the end of its path, "Digit_3/ans_1"; of several it means the one on top that can be
// seen. `tap` goes the way of a finger: what is covered, off the screen or greyed out can't be tapped.
#pragma once
#include <iosfwd>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/app/stage.h"
#include "platform/desktop/only_copy.h"

// What only the game itself knows. Each says whether it could.
struct GameHooks {
    void (*begin)(const std::string& language) = nullptr;  // opens the first screen
    bool (*open)(const std::string& screen) = nullptr;
    bool (*set)(const std::string& key, const std::string& value) = nullptr;
    void (*end)() = nullptr;
};

class Player {
public:
    explicit Player(GameHooks hooks) : hooks(hooks) {}
    ~Player();

    void say(const std::string& line);  // one command; throws Failed with what was there instead
    struct Failed : std::runtime_error {
        using runtime_error::runtime_error;
    };
    bool run(std::istream& script, const std::string& name);  // says in the log which line failed

    void wait(double seconds);
    Ref<Object> find(const std::string& name) const;  // none: it isn't shown
    std::string textOf(const std::string& name) const;
    Stage& stage() { return *game; }

private:
    using Words = std::vector<std::string>;
    void start(const Words& settings);
    void stop();
    void frame(double seconds);
    bool waitFor(const std::string& name, double seconds);
    Ref<Object> needed(const std::string& name) const;
    Vec pixelOf(const std::string& name, bool mustBeTappable) const;
    void expect(const Words& words);
    void printTree(const Object& object, int depth) const;

    GameHooks hooks;
    std::unique_ptr<OnlyCopy> copy;
    std::unique_ptr<Stage> game;
    std::string ownFolder;
    Vec finger;
};
