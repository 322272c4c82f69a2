/*
 * Opens the window and turns SDL's event queue into the game's own events. onScreen checks that
 * there is a real screen, then makes the window and a renderer, which the painter shares. events
 * empties the queue on each call: mouse and fingers pass through Finger, which picks the one that
 * counts and numbers the rest, and keys become Key values. Mouse positions are scaled from window
 * points to device pixels on the way. Finger keeps its state between calls, so a touch may span
 * many of them.
 */
#include "engine/platform/window.h"

#include "engine/platform/files.h"
#include "engine/platform/paint_output.h"

#include <SDL_image.h>

#include <algorithm>
#include <optional>
#include <stdexcept>

namespace {

// SDL may fall back to a driver that shows nothing.
bool isSeen() {
    // The name exists only after SDL's video has started. A driver without a picture is still
    // accepted if the environment asks for it by name.
    const std::string driver = SDL_GetCurrentVideoDriver();
    const char* wanted = SDL_getenv("SDL_VIDEODRIVER");
    return (driver != "offscreen" && driver != "dummy") || (wanted && driver == wanted);
}

// Where a driver only imitates a graphics card, it takes 100 MB for that and draws no faster than we do without.
bool hasGraphicsCard() {
#if defined(__linux__) && !defined(__ANDROID__)
    // A graphics driver on Linux shows up as one of these paths. On other systems a card is taken
    // for granted.
    for (auto device : {"/dev/dri", "/dev/nvidiactl", "/dev/dxg"})
        if (std::filesystem::exists(device)) return true;
    return false;
#else
    return true;
#endif
}

std::shared_ptr<PaintOutput> onScreen(const std::string& title, Size size, bool fullScreen) {
    // With this Android's back button arrives as a key, SDLK_AC_BACK, instead of leaving the
    // program.
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("Gerai needs a screen: ") + SDL_GetError());
    if (!isSeen()) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error("Gerai needs a screen: none was found. Start it from a desktop.");
    }

    // The hints must be set before the window and renderer are made, since SDL reads them then.
    if (!hasGraphicsCard()) {
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }
    auto output = std::make_shared<PaintOutput>();
    Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | (fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    SDL_Rect room;
    // A window of 1280x720 on a desktop with 1280x680 free becomes 1280x680. If SDL doesn't know
    // the room, the size stays as asked.
    if (SDL_GetDisplayUsableBounds(0, &room) == 0) size = {std::min(size.w, room.w), std::min(size.h, room.h)};
    output->window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.w, size.h, flags);
    // Software is tried only if the accelerated renderer failed. Without a window both rounds are
    // skipped, so the one check below covers both failures.
    for (Uint32 kind : {SDL_RENDERER_ACCELERATED, SDL_RENDERER_SOFTWARE})
        if (output->window && !output->renderer)
            output->renderer = SDL_CreateRenderer(output->window, -1, kind | SDL_RENDERER_PRESENTVSYNC);
    if (!output->renderer)
        throw std::runtime_error(std::string("Gerai needs a screen: no window could be opened: ") + SDL_GetError());
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> icon{
        IMG_Load((files::programFolder() / "art/app-icon.png").c_str()), SDL_FreeSurface};
    // A missing icon is no reason to stop.
    if (icon) SDL_SetWindowIcon(output->window, icon.get());
    // The flush drops only what is already in the queue, so the pending events are fetched first.
    // Otherwise the first call of events would tell of being hidden and shown.
    SDL_PumpEvents();
    SDL_FlushEvent(SDL_WINDOWEVENT);  // opening hides and shows it a few times
    return output;
}

Key keyOf(SDL_Keycode code) {
    switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK: return Key::back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::enter;
    case SDLK_TAB: return Key::tab;
    case SDLK_BACKSPACE: return Key::backspace;
    case SDLK_DELETE: return Key::remove;
    case SDLK_LEFT: return Key::left;
    case SDLK_RIGHT: return Key::right;
    case SDLK_UP: return Key::up;
    case SDLK_DOWN: return Key::down;
    case SDLK_HOME: return Key::home;
    case SDLK_END: return Key::end;
    case SDLK_F1: return Key::debug;
    default: break;
    }
    // SDL's codes in this range are the characters themselves, letters in lower case. 'a' is 97
    // and becomes 197, apart from the named keys.
    if (code >= ' ' && code <= '~') return keyOfSign(static_cast<char>(code));
    // SDLK_F2 is one more than SDLK_F1, so it gives functionKey(2).
    if (code >= SDLK_F2 && code <= SDLK_F12) return functionKey(code - SDLK_F1 + 1);
    return Key::other;
}

bool togglesFullScreen(const SDL_KeyboardEvent& key) {
    // Repeats don't count, or holding the keys would switch back and forth.
    return !key.repeat && (key.keysym.sym == SDLK_F11 || (key.keysym.sym == SDLK_RETURN && key.keysym.mod & KMOD_ALT));
}

}  // namespace

// Follows the one finger that counts and turns SDL's events into touches.
struct Window::Finger {
    // A finger's id says which finger only together with its device, so both are compared.
    struct Source {
        SDL_TouchID device;  // the mouse has SDL_MOUSE_TOUCHID
        SDL_FingerID finger;
        bool operator==(const Source&) const = default;
    };
    std::optional<Source> held;
    // Losing the focus brings no position, so a cancelled touch is reported where the finger was
    // last.
    Vec2 last;

    std::optional<Touch> follow(Source source, Touch::Phase phase, Vec2 position, Uint32 milliseconds) {
        // A begin counts only while nothing is held, anything else only from the source that is
        // held. An empty `held` differs from every source, so a mouse that moves without its
        // button gives nothing.
        if (phase == Touch::begin ? held.has_value() : held != source) return {};
        if (phase == Touch::begin) held = source;
        if (phase == Touch::end) held.reset();
        last = position;
        return Touch{phase, position, milliseconds / 1000.0};
    }

    std::optional<Touch> cancel(Uint32 milliseconds) {
        if (!held) return {};
        held.reset();
        return Touch{Touch::cancelled, last, milliseconds / 1000.0};
    }

    // Fingers that came down while another one was held. They never become the one that counts.
    struct Further {
        Source source;
        Touch touch;
    };
    std::vector<Further> further;
    int lastNumber = 0;

    // Called for fingers that follow has turned down. A begin adds an entry with the next number,
    // which all later touches of that finger carry.
    std::optional<Touch> followFurther(Source source, Touch::Phase phase, Vec2 position, Uint32 milliseconds) {
        if (phase == Touch::begin) further.push_back({source, {.number = ++lastNumber}});
        auto found = std::ranges::find(further, source, &Further::source);
        // A finger whose touch was cancelled has no entry any more; its later moves and its end
        // are dropped here.
        if (found == further.end()) return {};
        // The result is a copy, because the entry may be erased before it is returned.
        Touch touch = found->touch = {phase, position, milliseconds / 1000.0, found->touch.number};
        if (phase == Touch::end) further.erase(found);
        return touch;
    }
};

// The members are made in the order the class declares them, and the painter needs the output, so
// that has to stay first.
Window::Window(const std::string& title, Size size, bool fullScreen)
    : output(onScreen(title, size, fullScreen)),
      paint(std::make_unique<Painter>(output)),
      finger(std::make_unique<Finger>()) {}

// It stands here because the unique_ptr needs the whole of Finger to delete it, and the header
// only declares it.
Window::~Window() = default;

std::vector<WindowEvent> Window::events() {
    std::vector<WindowEvent> events;
    Size pixels = paint->size();
    Size points;
    SDL_GetWindowSize(output->window, &points.w, &points.h);
    const Finger::Source mouse{SDL_MOUSE_TOUCHID, 0};

    // SDL gives the mouse in window points. On a dense screen with 1280 points across 2560 pixels,
    // x = 100 becomes 200. The 1 keeps a window without size from dividing by zero.
    auto fromMouse = [&](int x, int y) {
        return Vec2{float(x) * pixels.w / std::max(points.w, 1), float(y) * pixels.h / std::max(points.h, 1)};
    };
    auto report = [&](std::optional<Touch> touch) {
        if (touch) events.push_back({WindowEvent::touched, *touch});
    };
    auto followFinger = [&](Touch::Phase phase, const SDL_TouchFingerEvent& e) {
        // SDL can make touches out of the mouse and mouse events out of touches. Both kinds of
        // copy are ignored, here and in followButton, so that a press counts once.
        if (e.touchId == SDL_MOUSE_TOUCHID) return;
        Finger::Source source{e.touchId, e.fingerId};
        // Fingers come as a share of the window, 0 to 1, so the pixels are enough to place them.
        Vec2 position{e.x * pixels.w, e.y * pixels.h};
        if (auto first = finger->follow(source, phase, position, e.timestamp))
            report(first);
        else if (auto further = finger->followFurther(source, phase, position, e.timestamp))
            events.push_back({WindowEvent::alsoTouched, *further});
    };
    auto followButton = [&](Touch::Phase phase, const SDL_MouseButtonEvent& e) {
        if (e.which == SDL_TOUCH_MOUSEID || e.button != SDL_BUTTON_LEFT) return;
        report(finger->follow(mouse, phase, fromMouse(e.x, e.y), e.timestamp));
    };
    // A window that loses the focus never hears the end of a touch, so the touch is cancelled here.
    auto leave = [&](WindowEvent::Kind kind, Uint32 milliseconds) {
        report(finger->cancel(milliseconds));
        // The list is emptied at the same time, so what these fingers do afterwards is ignored
        // until they come down again.
        for (auto& [source, touch] : std::exchange(finger->further, {})) {
            touch.phase = Touch::cancelled;
            events.push_back({WindowEvent::alsoTouched, touch});
        }
        // The cancelled touches come first, so the game has dropped them when it hears why.
        events.push_back({kind});
    };

    SDL_Event e;
    while (SDL_PollEvent(&e)) {
        switch (e.type) {
        case SDL_FINGERDOWN: followFinger(Touch::begin, e.tfinger); break;
        case SDL_FINGERMOTION: followFinger(Touch::move, e.tfinger); break;
        case SDL_FINGERUP: followFinger(Touch::end, e.tfinger); break;
        case SDL_MOUSEBUTTONDOWN: followButton(Touch::begin, e.button); break;
        case SDL_MOUSEBUTTONUP: followButton(Touch::end, e.button); break;
        case SDL_MOUSEMOTION:
            if (e.motion.which != SDL_TOUCH_MOUSEID)
                report(finger->follow(mouse, Touch::move, fromMouse(e.motion.x, e.motion.y), e.motion.timestamp));
            break;
        case SDL_MOUSEWHEEL:
            events.push_back(
                {.kind = WindowEvent::scrolled,
                 .touch = {Touch::move, fromMouse(e.wheel.mouseX, e.wheel.mouseY), e.wheel.timestamp / 1000.0},
                 .scroll = {e.wheel.preciseX, e.wheel.preciseY}});
            break;
        case SDL_KEYDOWN:
            // Full screen is tested first, so Alt+Enter does not also arrive as Enter. A held back
            // key is reported once; other keys repeat.
            if (togglesFullScreen(e.key))
                setFullScreen(!isFullScreen());
            else if (Key key = keyOf(e.key.keysym.sym); key != Key::other && !(key == Key::back && e.key.repeat))
                events.push_back({.kind = WindowEvent::pressed, .key = key});
            break;
        // Text has the keyboard's layout and Shift applied. It comes in addition to the key that
        // was pressed.
        case SDL_TEXTINPUT: events.push_back({.kind = WindowEvent::typed, .text = e.text.text}); break;
        case SDL_WINDOWEVENT:
            switch (e.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
                // Both sizes are read again at once, as mouse events later in this same queue must
                // be scaled by the new ones.
                pixels = paint->size();
                SDL_GetWindowSize(output->window, &points.w, &points.h);
                events.push_back({WindowEvent::resized});
                break;
            case SDL_WINDOWEVENT_EXPOSED: events.push_back({WindowEvent::uncovered}); break;
            case SDL_WINDOWEVENT_HIDDEN:
            case SDL_WINDOWEVENT_MINIMIZED: leave(WindowEvent::hidden, e.window.timestamp); break;
            case SDL_WINDOWEVENT_SHOWN:
            case SDL_WINDOWEVENT_RESTORED: events.push_back({WindowEvent::shown}); break;
            case SDL_WINDOWEVENT_FOCUS_LOST: leave(WindowEvent::focusLost, e.window.timestamp); break;
            case SDL_WINDOWEVENT_FOCUS_GAINED: events.push_back({WindowEvent::focusGained}); break;
            }
            break;
        case SDL_APP_WILLENTERBACKGROUND: leave(WindowEvent::hidden, e.common.timestamp); break;
        case SDL_APP_DIDENTERFOREGROUND: events.push_back({WindowEvent::shown}); break;
        case SDL_QUIT: events.push_back({WindowEvent::closed}); break;
        }
    }
    return events;
}

// Without a place to put it, SDL leaves the event in the queue, where events finds it. Less than a
// millisecond is cut to 0 and does not wait.
void Window::wait(double seconds) { SDL_WaitEventTimeout(nullptr, int(seconds * 1000)); }

bool Window::isVisible() const {
    return !(SDL_GetWindowFlags(output->window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED));
}

// The flag contains the bit of SDL's other full screen mode, so either one gives true.
bool Window::isFullScreen() const { return SDL_GetWindowFlags(output->window) & SDL_WINDOW_FULLSCREEN_DESKTOP; }

// The desktop kind keeps the monitor's resolution and stretches the window over it.
void Window::setFullScreen(bool on) { SDL_SetWindowFullscreen(output->window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0); }
