/*
 * Runs the game's window: it turns SDL's events into input for the stage and copies the stage's
 * picture to the screen. Each round of run() sleeps until the stage is due or something happens,
 * takes all waiting events, lets the stage make a frame and shows what changed in it. The stage
 * may draw fewer pixels than the window has; `scale` links the two sizes, and positions are
 * converted to the stage's pixels on the way in. Other threads get in only through callWindow(),
 * which puts an event into SDL's queue.
 */
#include "platform/app/window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>
#include <utility>

#include "platform/app/stage.h"
#include "platform/device/device.h"
#include "platform/log.h"
#include "platform/sound/sound.h"

namespace {
constexpr float mostPixels = 2560 * 1600;  // a larger screen gets the picture scaled up
constexpr int mouseFinger = -1;

Key keyOf(const SDL_Keysym& pressed) {
    SDL_Keycode code = pressed.sym;
    // Counts on Key having its digits, letters and pad digits in a row, as SDL has them.
    if (code >= SDLK_0 && code <= SDLK_9) return static_cast<Key>(static_cast<int>(Key::Digit0) + (code - SDLK_0));
    if (code >= SDLK_a && code <= SDLK_z) return static_cast<Key>(static_cast<int>(Key::A) + (code - SDLK_a));
    if (code >= SDLK_KP_1 && code <= SDLK_KP_9)
        return static_cast<Key>(static_cast<int>(Key::Pad1) + (code - SDLK_KP_1));
    switch (code) {
        // SDL puts this one after the pad's 9, so it doesn't fit the range above.
        case SDLK_KP_0: return Key::Pad0;
        case SDLK_KP_ENTER: return Key::PadEnter;
        case SDLK_KP_PERIOD: return Key::PadPoint;
        case SDLK_KP_PLUS: return Key::PadPlus;
        case SDLK_KP_MINUS: return Key::PadMinus;
        case SDLK_KP_MULTIPLY: return Key::PadTimes;
        case SDLK_KP_DIVIDE: return Key::PadDivide;
        case SDLK_RETURN: return Key::Enter;
        case SDLK_SPACE: return Key::Space;
        // The second is the back button of a phone or a browser key, which does the same as
        // Escape.
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_F12: return Key::F12;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_TAB: return Key::Tab;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_PERIOD: return Key::Point;
        case SDLK_COMMA: return Key::Comma;
        case SDLK_PLUS: return Key::Plus;
        case SDLK_MINUS: return Key::Minus;
        case SDLK_ASTERISK: return Key::Times;
        case SDLK_SLASH: return Key::Slash;
        case SDLK_EQUALS: return Key::Equals;
        default: return Key::Other;
    }
}

// SDL marks keys that write nothing, such as arrows, with that bit.
bool isCharacter(SDL_Keycode code) { return code > SDLK_SPACE && code != SDLK_DELETE && !(code & SDLK_SCANCODE_MASK); }

// Both sides shrink alike, so the area fits: 3840 by 2160 gives about 0.703, a picture of 2698 by
// 1518. A smaller screen stays at 1.
float scaleFor(Vec pixels) { return std::min(1.f, std::sqrt(mostPixels / (pixels.x * pixels.y))); }

// Of the window that F11 leads to: a phone held upright, as large as the screen allows.
SDL_Point phoneSize() {
    constexpr int high = 852, edges = 80;
    // If SDL can't tell, this height leaves room for the full 852.
    SDL_Rect free{0, 0, 0, high + edges};
    SDL_GetDisplayUsableBounds(0, &free);
    // Of 768 free pixels 688 are left, which makes the window 387 wide. With 932 or more it is 479
    // by 852.
    const int height = std::clamp(free.h - edges, 320, high);
    return {height * 9 / 16, height};
}

// A window manager would make a window that fills the screen as large by itself, but a kiosk has none.
SDL_Point desktopSize() {
    // These values stay if SDL can't tell, as before its video has started.
    SDL_DisplayMode mode{.w = 480, .h = 852};
    SDL_GetDesktopDisplayMode(0, &mode);
    return {mode.w, mode.h};
}

// What stays in the queue where presses are for nothing.
int isNoPress(void*, SDL_Event* event) {
    const bool isKey = event->type == SDL_KEYDOWN && KeyPress{keyOf(event->key.keysym)}.submits();
    // Zero removes an event. Releases stay in, and so do keys that submit nothing.
    return !isKey && event->type != SDL_FINGERDOWN && event->type != SDL_MOUSEBUTTONDOWN;
}

// Fills the screen. F11 changes between that and a window.
class Window {
public:
    Window(Stage& stage, const std::string& title) : stage(stage) {
        open(title, desktopSize(), SDL_WINDOW_FULLSCREEN_DESKTOP);
        showKeyboard(false);
        if (window) fit();
    }
    ~Window() {
        if (window) SDL_DestroyWindow(window);
    }
    explicit operator bool() const { return window; }

    void run() {
        using Time = std::chrono::steady_clock;
        auto last = Time::now();
        while (!done && !Device::wantsToQuit()) {
            // What has passed since the last frame is already part of the waiting time.
            sleep(stage.nextDue() - since(last));
            for (SDL_Event event; SDL_PollEvent(&event);) take(event);
            if (Device::isTurned() != turned) turn();
            // Measured after the events, so that the time they took counts for this frame.
            double passed = since(last);
            last = Time::now();
            show(stage.frame(passed));
            // Pumping first brings in presses made while the new screen was being drawn. They were
            // meant for the old one, and would hit whatever now lies there.
            if (stage.showsNewScreen()) SDL_PumpEvents(), SDL_FilterEvents(isNoPress, nullptr);
            if (world().input.wantsText() != showsKeyboard) showKeyboard(!showsKeyboard);
        }
    }

private:
    static double since(std::chrono::steady_clock::time_point then) {
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - then).count();
    }

    void open(const std::string& title, SDL_Point size, Uint32 flags) {
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                  SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | flags);
    }

    // SDL would wait until a window on another desktop is seen, so a new one comes to this desktop.
    void comeForward() {
        const Uint32 flags = SDL_GetWindowFlags(window);
        if (flags & SDL_WINDOW_HIDDEN) {
            // Title and size have to be read before the old window is gone. Of its flags only the
            // full screen is carried over.
            const std::string title = SDL_GetWindowTitle(window);
            SDL_Point size;
            SDL_GetWindowSize(window, &size.x, &size.y);
            SDL_DestroyWindow(window);
            open(title, size, flags & SDL_WINDOW_FULLSCREEN_DESKTOP);
            Speaker::pause(false);  // as if the old one had been restored
        }
        if (flags & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window);  // a maximised one would become small
        SDL_RaiseWindow(window);
    }

    // The device's own, on its screen. What real keys write is wanted in any case.
    void showKeyboard(bool shown) {
        showsKeyboard = shown;
        shown ? SDL_StartTextInput() : SDL_StopTextInput();
        // SDL_StopTextInput() also turns these events off, and then no typed character would
        // arrive.
        SDL_EventState(SDL_TEXTINPUT, SDL_ENABLE);
    }

    void changeSize() {
        const bool isFull = (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) != 0;
        const SDL_Point size = isFull ? phoneSize() : desktopSize();
        // The full screen has to be left before the size is set, and is entered only after it, so
        // that the window already has the screen's size where nobody else sees to that.
        if (isFull) SDL_SetWindowFullscreen(window, 0);
        SDL_SetWindowSize(window, size.x, size.y);
        SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
        if (!isFull) SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
    }

    // On some keyboards "+" is Shift and "=", on others "7" is Shift and "è": only what such a key writes tells.
    void keyDown(const SDL_Keysym& pressed, bool again) {
        // Holding F11 down changes the window only once, and the game never hears of this key.
        if (pressed.sym == SDLK_F11) return again ? void() : changeSize();
        KeyPress key{keyOf(pressed), (pressed.mod & KMOD_SHIFT) != 0, again};
        // "a" goes out at once, and so does Shift with an arrow. Shift with "=" waits for
        // SDL_TEXTINPUT, which brings "+" or whatever that keyboard writes.
        tellsByText = isCharacter(pressed.sym) && (key.shift || key.key == Key::Other);
        // Text events don't say whether the key is being held, so it is kept for them.
        isHeld = again;
        if (!tellsByText) world().input.keyDown(key);
    }

    // While it is minimised nobody sees a film or a race: all stands still, as on a phone.
    void sleep(double seconds) {
        // With null the event stays in the queue, for run() to take.
        if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED) return void(SDL_WaitEvent(nullptr));
        if (seconds <= 0) return;
        // Up to the length of a frame nothing interrupts the sleep, which keeps the frames even.
        // Input waits no longer than that.
        if (seconds <= Stage::frameLength) return std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
        // Longer waits end with the first event. The limit of an hour keeps the milliseconds
        // within an int, however far off the next frame is.
        SDL_WaitEventTimeout(nullptr, static_cast<int>(std::min(seconds, 3600.0) * 1000));
    }

    void fit() {
        SDL_Surface* surface = SDL_GetWindowSurface(window);
        if (!surface) return;
        const Vec size{static_cast<float>(surface->w), static_cast<float>(surface->h)};
        scale = scaleFor(size);
        // Whole pixels, since the picture has no half ones.
        stage.resize({std::round(size.x * scale), std::round(size.y * scale)});
    }

    // A phone turns its picture, a window on a desktop changes its shape.
    void turn() {
        turned = Device::isTurned();
        SDL_SetHint(SDL_HINT_ORIENTATIONS, turned ? "LandscapeLeft LandscapeRight" : "Portrait PortraitUpsideDown");
        int wide = 0, high = 0;
        SDL_GetWindowSize(window, &wide, &high);
        Vec shape = Device::shape({static_cast<float>(wide), static_cast<float>(high)});
        // The window already has this shape.
        if (static_cast<int>(shape.x) == wide) return;
        SDL_SetWindowSize(window, static_cast<int>(shape.x), static_cast<int>(shape.y));
        SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
    }

    void show(const std::vector<PixelRect>& changed) {
        if (changed.empty() && !exposed) return;
        SDL_Surface* surface = SDL_GetWindowSurface(window);
        const Picture& picture = stage.lastPicture();
        // Wraps the picture's pixels without copying them. They are only read, hence the
        // const_cast, and freeing the surface leaves them alone.
        SDL_Surface* whole =
            SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(picture.pixels.data()), picture.width,
                                               picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_XRGB8888);
        if (!surface || !whole) return;
        std::vector<SDL_Rect> areas;
        // Changed parts are in the picture's pixels, which are the window's only at scale 1.
        // Scaled, or after the window was uncovered, everything is drawn.
        if (scale == 1 && !exposed)
            for (const PixelRect& c : changed) areas.push_back({c.left, c.top, c.right - c.left, c.bottom - c.top});
        else
            areas.push_back({0, 0, surface->w, surface->h});
        for (SDL_Rect& area : areas) {  // a window that has just become smaller cuts it
            if (scale == 1)
                SDL_BlitSurface(whole, &area, surface, &area);
            else
                SDL_BlitScaled(whole, nullptr, surface, nullptr);
        }
        SDL_UpdateWindowSurfaceRects(window, areas.data(), static_cast<int>(areas.size()));
        SDL_FreeSurface(whole);
        // Only now, so that a failed attempt to show it all is made again in the next frame.
        exposed = false;
    }

    Vec pixel(float x, float y) const {  // from window coordinates, which a dense screen has fewer of
        int wide = 1, high = 1;
        SDL_GetWindowSize(window, &wide, &high);
        Vec all = world().pixels();
        // In a window 1280 wide with a picture of 2560, x = 100 becomes 200.
        return {x * all.x / static_cast<float>(wide), y * all.y / static_cast<float>(high)};
    }

    void take(const SDL_Event& event) {
        Input& input = world().input;
        // SDL's ids have 64 bits; this makes them fit an int.
        auto finger = [&] { return static_cast<int>(event.tfinger.fingerId % 1000); };
        // Touches come as parts of the window, from 0 to 1.
        auto touched = [&] { return Vec{event.tfinger.x, event.tfinger.y} * world().pixels(); };
        auto mouse = [&] { return pixel(static_cast<float>(event.button.x), static_cast<float>(event.button.y)); };
        switch (event.type) {
            case SDL_QUIT: done = true; break;
            case SDL_FINGERDOWN: input.press(finger(), touched()); break;
            case SDL_FINGERMOTION: input.move(finger(), touched()); break;
            case SDL_FINGERUP: input.release(finger(), touched()); break;
            case SDL_MOUSEBUTTONDOWN:
                // SDL also turns touches into mouse events. Without this test one tap would press
                // twice.
                if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                    input.press(mouseFinger, mouse());
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                    input.release(mouseFinger, mouse());
                break;
            case SDL_MOUSEMOTION:
                // Moves count only while a button is down, as a finger's do.
                if (event.motion.which != SDL_TOUCH_MOUSEID && event.motion.state != 0)
                    input.move(mouseFinger,
                               pixel(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
                break;
            case SDL_MOUSEWHEEL: {
                int x = 0, y = 0;
                // The mouse is asked for its place, as only the amount is taken from the event.
                SDL_GetMouseState(&x, &y);
                input.wheel(pixel(static_cast<float>(x), static_cast<float>(y)),
                            {event.wheel.preciseX, event.wheel.preciseY});
                break;
            }
            case SDL_KEYDOWN: keyDown(event.key.keysym, event.key.repeat != 0); break;
            case SDL_USEREVENT: {  // callWindow
                // Takes over the string that callWindow() made, and frees it at the end of the
                // case.
                std::unique_ptr<std::string> link(static_cast<std::string*>(event.user.data1));
                comeForward();
                // An empty link only brings the window to the front.
                if (!link->empty()) Device::onLink.raise(*link);
                break;
            }
            case SDL_DROPFILE:  // also how a device hands over a link
                Device::onLink.raise(event.drop.file);
                // The receiver of this event owns the name, and SDL has allocated it.
                SDL_free(event.drop.file);
                break;
            case SDL_TEXTINPUT:
                // The key that keyDown() held back goes out here, once and before its text. Shift
                // is left out, since the character already tells what it did.
                if (std::exchange(tellsByText, false))
                    input.keyDown({keyWriting(event.text.text).value_or(Key::Other), false, isHeld});
                input.text(event.text.text);
                break;
            case SDL_WINDOWEVENT:
                // The surface has a new size, so the scale and the stage's size must follow.
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) fit();
                if (event.window.event == SDL_WINDOWEVENT_EXPOSED) exposed = true;
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Speaker::pause(true);
                if (event.window.event == SDL_WINDOWEVENT_RESTORED) Speaker::pause(false);
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                    // The release may go to another window, and a finger would stay down for good.
                    input.cancelTouches();
                    input.focus(false);
                }
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) input.focus(true);
                break;
            default: break;
        }
    }

    Stage& stage;
    SDL_Window* window = nullptr;
    float scale = 1;
    // `exposed` starts as true, so the first frame is drawn whole even if the stage reports no
    // changes.
    bool done = false, exposed = true, turned = false, showsKeyboard = false, tellsByText = false, isHeld = false;
};
}  // namespace

bool hasDisplay() {
    // The picture is made here, only to be copied: a graphics driver would take 90 MB and a slower start.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // Video stays on afterwards. screenSize() needs that, or it would get the 480 by 852 that
    // desktopSize() falls back to.
    bool works = SDL_Init(SDL_INIT_VIDEO) == 0;
    const char* driver = works ? SDL_GetCurrentVideoDriver() : nullptr;
    // These two drivers start without any screen, so nobody would see the window.
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

Vec screenSize() {
    const SDL_Point desktop = desktopSize();
    const Vec size{static_cast<float>(desktop.x), static_cast<float>(desktop.y)};
    // The size the stage will get when the window fills the screen, known before there is one.
    return size * scaleFor(size);
}

void callWindow(const std::string& link) {
    SDL_Event event{.type = SDL_USEREVENT};
    event.user.data1 = new std::string(link);
    // Once queued, the string belongs to the window's loop. If SDL doesn't take the event, nobody
    // else would free it.
    if (SDL_PushEvent(&event) != 1) delete static_cast<std::string*>(event.user.data1);
}

void showMessage(const std::string& title, const std::string& text) {
    logLine(text);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

int runWindow(Stage& stage, const std::string& title) {
    int result = 1;
    if (Window window(stage, title); window) {
        window.run();
        result = 0;
    } else {
        logLine("Can't open a window: " + std::string(SDL_GetError()));
    }
    // Reached with or without a window, and after the window is gone.
    Speaker::close();
    return result;
}
