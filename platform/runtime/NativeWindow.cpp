/*
 * Opens the system window and turns SDL's events into calls on the stage while collectEvents
 * drains the queue. Mouse positions arrive in window units and finger positions as fractions of
 * the window; both are passed on in device pixels. A finger keeps one small number from press to
 * lift, and 0 is left to the mouse. The constructor must set hints and graphics attributes before
 * it makes what they govern.
 */
#include "platform/runtime/NativeWindow.h"

#include "platform/runtime/Facts.h"
#include "platform/runtime/NativeStage.h"

#include <algorithm>
#include <stdexcept>

namespace quenbrook {

namespace {

constexpr SDL_FingerID NOBODY = -1;

// Gives 0 for a key the application has no code for, and the caller then reports nothing. SDL's
// codes for keys without a character lie far above 127, so those the switch doesn't name end
// there.
int keyCodeOf(SDL_Keycode key)
{
    switch (key) {
    case SDLK_AC_BACK:
        return KeyCode::BACK;
    case SDLK_KP_ENTER:
        return KeyCode::ENTER;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
        return KeyCode::SHIFT;
    case SDLK_LCTRL:
    case SDLK_RCTRL:
        return KeyCode::CONTROL;
    case SDLK_END:
        return KeyCode::END;
    case SDLK_HOME:
        return KeyCode::HOME;
    case SDLK_LEFT:
        return KeyCode::LEFT;
    case SDLK_UP:
        return KeyCode::UP;
    case SDLK_RIGHT:
        return KeyCode::RIGHT;
    case SDLK_DOWN:
        return KeyCode::DOWN;
    case SDLK_DELETE:
        return KeyCode::DELETE_KEY;
    case SDLK_BACKQUOTE:
        return KeyCode::BELOW_ESCAPE;
    default:
        break;
    }
    // SDL names letters by their small form, so 'c', 99, becomes 99 - 97 + 65 = 67, 'C'.
    if (key >= SDLK_a && key <= SDLK_z)
        return key - SDLK_a + 'A';
    // The rest of the first hundred are the same as in ASCII.
    return key < 128 ? key : 0;
}

void completeScreen(SDL_Window* window, Facts& facts)
{
    int display = std::max(SDL_GetWindowDisplayIndex(window), 0);
    SDL_DisplayMode mode = {};
    // Facts given beforehand win. Width and height count as a pair: if either is 0, both are
    // replaced.
    if ((facts.screenWidth == 0 || facts.screenHeight == 0) &&
        SDL_GetDesktopDisplayMode(display, &mode) == 0) {
        facts.screenWidth = mode.w;
        facts.screenHeight = mode.h;
    }
    float diagonal = 0;
    if (facts.dotsPerInch == 0 && SDL_GetDisplayDPI(display, &diagonal, nullptr, nullptr) == 0)
        facts.dotsPerInch = static_cast<double>(diagonal);
}

}

NativeWindow::NativeWindow(NativeStage& stage, Facts& facts) : stage(stage)
{
    // Fingers come as fingers alone.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // The back button then arrives as a key instead of leaving the application.
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
    // Otherwise a full-screen window that loses the focus could be minimised, and that would
    // deactivate the stage.
    SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("no video: ") + SDL_GetError());

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (facts.isFullScreen)
        flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    window = SDL_CreateWindow("Quenbrook", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, facts.windowWidth,
                              facts.windowHeight, flags);
    if (!window) {
        // Copied before the subsystem closes, which may change SDL's error text. The destructor
        // doesn't run after a throwing constructor, so video must be given back here.
        std::string reason = SDL_GetError();
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error("no window: " + reason);
    }
    // SDL may begin with text input switched on; here it waits for startTextEntry.
    SDL_StopTextInput();
    completeScreen(window, facts);
}

NativeWindow::~NativeWindow()
{
    if (hand)
        SDL_FreeCursor(hand);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

int NativeWindow::width() const
{
    int width = 0;
    SDL_GetWindowSizeInPixels(window, &width, nullptr);
    return width;
}

int NativeWindow::height() const
{
    int height = 0;
    SDL_GetWindowSizeInPixels(window, nullptr, &height);
    return height;
}

// Scales from window units, which differ from pixels on a dense screen: in a window 800 units and
// 1600 pixels wide, x = 100 becomes 200. The lower bound of 1 keeps a window without size from
// dividing by zero.
Point NativeWindow::toPixels(double x, double y) const
{
    int across = 1, down = 1;
    SDL_GetWindowSize(window, &across, &down);
    return {x * width() / std::max(across, 1), y * height() / std::max(down, 1)};
}

void NativeWindow::collectEvents()
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
        onEvent(event);
}

void NativeWindow::onEvent(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT:
        return stage.closeWindow();
    case SDL_APP_WILLENTERBACKGROUND:
        return stage.deactivate();
    case SDL_APP_DIDENTERFOREGROUND:
        return stage.activate();
    // The system took the graphics context away meanwhile; there is a new one.
    case SDL_RENDER_DEVICE_RESET:
        return stage.renewGraphics();
    case SDL_WINDOWEVENT:
        return onWindowEvent(event.window);
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
            stage.press(NativeStage::MOUSE, toPixels(event.button.x, event.button.y));
        if (event.button.button == SDL_BUTTON_RIGHT)
            stage.askForMenu(toPixels(event.button.x, event.button.y));
        return;
    case SDL_MOUSEMOTION:
        return stage.move(NativeStage::MOUSE, toPixels(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            stage.lift(NativeStage::MOUSE, toPixels(event.button.x, event.button.y));
        return;
    case SDL_MOUSEWHEEL:
        return stage.turnWheel(static_cast<double>(event.wheel.preciseY));
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        return onFinger(event.tfinger);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        stage.setKeysHeld(event.key.keysym.mod & KMOD_SHIFT, event.key.keysym.mod & KMOD_CTRL);
        if (int code = keyCodeOf(event.key.keysym.sym))
            event.type == SDL_KEYDOWN ? stage.pressKey(code) : stage.releaseKey(code);
        return;
    case SDL_TEXTINPUT:
        return stage.enterText(event.text.text);
    default:
        return;
    }
}

// Only a hidden window is in the background, not one without the focus.
void NativeWindow::onWindowEvent(const SDL_WindowEvent& event)
{
    switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        return stage.deactivate();
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        return stage.activate();
    case SDL_WINDOWEVENT_EXPOSED:
        return stage.expose();
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        // The event's own numbers are in window units, so the size is asked for in pixels.
        return stage.resize(width(), height());
    case SDL_WINDOWEVENT_LEAVE:
        return stage.leave();
    default:
        return;
    }
}

void NativeWindow::onFinger(const SDL_TouchFingerEvent& event)
{
    // SDL gives fingers as fractions of the window: 0.5 in a window 1080 pixels wide is 540.
    Point point = {static_cast<double>(event.x) * width(), static_cast<double>(event.y) * height()};
    int number = numberOf(event.fingerId);
    if (event.type == SDL_FINGERDOWN)
        stage.press(number, point);
    else if (event.type == SDL_FINGERMOTION)
        stage.move(number, point);
    else {
        stage.lift(number, point);
        // The place is emptied, not erased: erasing would shift the numbers of fingers still down.
        fingers[static_cast<size_t>(number - 1)] = NOBODY;
    }
}

// Looks for the finger's own place first, then for a free one, and only then adds one. With A and
// B down as 1 and 2, lifting A frees 1; the next finger C gets 1 while B stays 2.
int NativeWindow::numberOf(SDL_FingerID finger)
{
    auto place = std::find(fingers.begin(), fingers.end(), finger);
    if (place == fingers.end())
        place = std::find(fingers.begin(), fingers.end(), NOBODY);
    if (place == fingers.end())
        place = fingers.insert(place, finger);
    *place = finger;
    return static_cast<int>(place - fingers.begin()) + 1;
}

void NativeWindow::setHandPointer(bool value)
{
    if (!hand)
        hand = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
    SDL_SetCursor(value ? hand : SDL_GetDefaultCursor());
}

void NativeWindow::startTextEntry(const Rectangle& line)
{
    int across = 1, down = 1;
    SDL_GetWindowSize(window, &across, &down);
    // The way back from pixels to window units, with the horizontal ratio used for both axes.
    double scale = static_cast<double>(across) / std::max(width(), 1);
    SDL_Rect place = {static_cast<int>(line.x * scale), static_cast<int>(line.y * scale),
                      static_cast<int>(line.width * scale), static_cast<int>(line.height * scale)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

}
