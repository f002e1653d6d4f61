// Paints lists of things into a picture. It remembers the last list and paints anew only what has changed.
#pragma once
#include <utility>
#include <vector>

#include "platform/draw/list.h"

struct PixelRect {
    int left = 0, top = 0, right = 0, bottom = 0;
    bool isEmpty() const { return right <= left || bottom <= top; }
    bool meets(const PixelRect& o) const {
        return left < o.right && o.left < right && top < o.bottom && o.top < bottom;
    }
    int area() const { return isEmpty() ? 0 : (right - left) * (bottom - top); }
    bool operator==(const PixelRect&) const = default;
};
PixelRect united(const PixelRect& a, const PixelRect& b);
PixelRect intersected(const PixelRect& a, const PixelRect& b);

class Screen {
public:
    Screen(int width, int height, Colour background = {0xF4, 0xFA, 0xFF});
    const Picture& picture() const { return pixels; }
    Picture takePicture() { return std::move(pixels); }  // of a screen that isn't painted on any more

    std::vector<PixelRect> paint(const DrawList& list);  // says what has changed
    void paintAll() { whole = true; }                    // at the next call
    // A growing sprite was stretched: paint once more when it rests.
    bool wantsSharper() const { return !blurred.empty(); }

private:
    Picture pixels;
    Colour background;
    DrawList last;
    std::vector<PixelRect> lastBounds, blurred;
    bool whole = true;
};
