// The game as it runs, without a window: the world, its picture and its frames. A window shows it, a script plays it.
#pragma once
#include "platform/draw/screen.h"
#include "platform/world/world.h"

class Stage {
public:
    explicit Stage(Vec pixels);
    void resize(Vec pixels);

    std::vector<PixelRect> frame(double seconds, bool paints = true);  // what has changed in the picture
    const Picture& picture();                                          // of how it looks now, sharp
    const Picture& lastPicture() const { return screen.picture(); }
    double nextDue() const;  // real seconds until frame() has something to do

private:
    World game;
    Screen screen;
};
