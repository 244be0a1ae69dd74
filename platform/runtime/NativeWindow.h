#pragma once

#include "platform/base/Geometry.h"

#include <SDL.h>

#include <vector>

namespace quenbrook {

class NativeStage;
struct Facts;

// The system's window, and the translation of what it reports.
class NativeWindow {
public:
    // Completes the facts about the screen.
    NativeWindow(NativeStage& stage, Facts& facts);
    ~NativeWindow();
    NativeWindow(const NativeWindow&) = delete;
    NativeWindow& operator=(const NativeWindow&) = delete;

    SDL_Window* handle() const { return window; }
    // In device pixels.
    int width() const;
    int height() const;

    void collectEvents();
    void minimise() { SDL_MinimizeWindow(window); }
    void setFullScreen(bool value)
    {
        SDL_SetWindowFullscreen(window, value ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }
    void setPointerShown(bool value) { SDL_ShowCursor(value ? SDL_ENABLE : SDL_DISABLE); }
    void setHandPointer(bool value);
    void startTextEntry(const Rectangle& line);
    void stopTextEntry() { SDL_StopTextInput(); }

private:
    void onEvent(const SDL_Event& event);
    void onWindowEvent(const SDL_WindowEvent& event);
    void onFinger(const SDL_TouchFingerEvent& event);
    Point toPixels(double x, double y) const;
    int numberOf(SDL_FingerID finger);

    NativeStage& stage;
    SDL_Window* window;
    SDL_Cursor* hand = nullptr;
    // Fingers now down; a finger's number is its place behind the mouse.
    std::vector<SDL_FingerID> fingers;
};

}
