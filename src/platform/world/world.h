// The one world that all objects live in, and its time. A frame goes: input, started, frame steps, delayed calls,
// sequences, tweens, layout, picture, freeing. When nothing is due, nothing runs.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "platform/input/focus.h"
#include "platform/input/input.h"
#include "platform/motion/tween.h"
#include "platform/show/scene.h"
#include "platform/world/callback.h"
#include "platform/world/object.h"
#include "platform/world/sequence.h"

class World {
public:
    World();
    ~World();
    World(const World&) = delete;

    Object* root() const { return top; }  // the canvas: everything that can be seen is below it
    void setScreen(Vec pixels, float unitsHigh);
    void setMirrored(bool mirrored);  // the language reads from the right
    bool isMirrored() const { return mirrored; }
    float unitsHigh() const { return high; }
    Vec pixels() const { return screen; }
    Event<Vec> onResize;      // the window or the screen has another size, in pixels
    Affine toPixels() const;  // from world places

    double time() const { return now; }                  // seconds since it began
    double frameSeconds() const { return lastSeconds; }  // for what moves by itself; at most those of a slow frame
    int frameNumber() const { return frames; }

    void step(double seconds);  // all of a frame up to the tweens
    void startNewcomers();      // within it, and before each touch and key
    void endFrame();            // after the picture
    double nextDue() const;     // seconds until step() has something to do; infinite: only input can wake the game

    long long looks = 0;     // how often what can be seen has changed
    bool isWatched = false;  // somebody has seen a picture of it: only then transitions are worth their time
    int newScreenIn = 0;     // the frame in which another screen came
    Sequences sequences;
    Tweens tweens;
    Input input;
    Focus focus;
    Scene scene;  // what can be seen

    // One object for each template that has been read: new ones are copies of it.
    std::map<std::string, Object*, std::less<>> prototypes;

private:
    friend class Component;
    friend class Object;
    friend void destroy(Object* object);
    friend void destroy(Component* component);

    struct Call {
        double due;
        float interval;
        int madeIn;  // the frame: it comes in a later one at the earliest
        Callback<> call;
    };
    void makeCalls();

    Object* top;
    Vec screen{640, 1136};
    float high = 1136;
    double now = 0, lastSeconds = 0;
    int frames = 0;
    bool mirrored = false;
    std::vector<Ref<Component>> newcomers, stepped;
    std::vector<Call> calls;
    std::vector<Object*> gone;
    std::vector<std::unique_ptr<Component>> goneParts;
};

// The world that is there: the game's, or that of the running test.
World& world();
