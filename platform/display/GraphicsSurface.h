#pragma once

#include "platform/base/EventDispatcher.h"

struct SDL_Window;

namespace quenbrook {

// The graphics context of the window. A phone may take it away while the application is in the background.
// "contextCreated" tells of the new one; only when the surface's own listener (priority 0, the first) hears
// it, textures are rebuilt. Who stops the event before dispatches it again later.
class GraphicsSurface : public EventDispatcher {
public:
    static constexpr auto CONTEXT_CREATED = "contextCreated";
    // On the turn after that.
    static constexpr auto TEXTURES_RESTORED = "texturesRestored";

    explicit GraphicsSurface(SDL_Window& window);

    // Of the present run; none without a window.
    static GraphicsSurface* current();

    // Ends the context and makes a new one, as a phone would. For tests.
    void loseContext();

    SDL_Window& window() const { return nativeWindow; }
    // Grows with each new context: what was made in an older one is gone.
    int contextNumber() const { return number; }
    // False from a loss until textures may be rebuilt.
    bool isRestored() const { return restored; }
    // Number of the present run's context; 0 without one.
    static int usable() { return usableContext; }

    void dispose() override;

protected:
    void onMade() override;
    ~GraphicsSurface() override;

private:
    void createContext();
    void takeContext();
    void onRenewed();
    void announceContext();
    void onContextCreated();

    SDL_Window& nativeWindow;
    void* context = nullptr;
    int number = 0;
    bool restored = true;
    static inline int usableContext = 0;
};

}
