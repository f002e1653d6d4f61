// The game as it runs, without a window: the world, its picture and its frames. A window, a page and a script play it
// alike: they sleep until something is due, and tell the next frame how long that was.
#pragma once
#include "platform/draw/screen.h"
#include "platform/world/world.h"

class Stage {
public:
    static constexpr double frameLength = 1 / 60.0;

    explicit Stage(Vec pixels);
    void resize(Vec pixels);

    double nextDue() const;                       // real seconds after a frame until another one has something to do
    std::vector<PixelRect> frame(double passed);  // what has changed in the picture
    // Its first pictures were just made: what was pressed until now meant the screen before, and counts for nothing.
    bool showsNewScreen() const;
    bool paints = true;  // a script needs only the pictures that it asks for

    const Picture& picture();  // of how it looks now, sharp
    const Picture& lastPicture() const { return screen.picture(); }

private:
    bool isPictureOld() const { return painted != game.looks || screen.wantsSharper(); }
    std::vector<PixelRect> paint();

    World game;
    Screen screen;
    long long painted = -1;  // the looks in the picture
    double rest = 0;         // that the last frame allowed
};
