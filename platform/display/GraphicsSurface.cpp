/*
 * Holds the window's OpenGL context and gives each one it takes over a new number, by which owners
 * of graphics objects can tell that theirs are gone. After a loss or a renewal it dispatches
 * CONTEXT_CREATED. Its own listener then sets the restored flag and has TEXTURES_RESTORED follow
 * on a later turn.
 */
#include "platform/display/GraphicsSurface.h"

#include "platform/base/Run.h"
#include "platform/base/Turns.h"
#include "platform/display/PictureChanges.h"
#include "platform/runtime/Runtime.h"

#include <SDL.h>

#include <stdexcept>

namespace quenbrook {

namespace {

GraphicsSurface* present = nullptr;

}

GraphicsSurface::GraphicsSurface(SDL_Window& window) : nativeWindow(window) {}

GraphicsSurface::~GraphicsSurface()
{
    dispose();
}

void GraphicsSurface::onMade()
{
    EventDispatcher::onMade();
    createContext();
    present = this;
    addEventListener(CONTEXT_CREATED, Callback(this, &GraphicsSurface::onContextCreated));
    if (!Runtime::exists())
        return;
    NativeStage& native = Runtime::current().nativeStage();
    native.addEventListener(NativeStage::GRAPHICS_RENEWED, Callback(this, &GraphicsSurface::onRenewed));
    native.addEventListener(NativeStage::EXPOSED, Callback(this, [] { PictureChanges::count(); }));
}

GraphicsSurface* GraphicsSurface::current()
{
    return present;
}

void GraphicsSurface::createContext()
{
    if (!SDL_GL_CreateContext(&nativeWindow))
        throw std::runtime_error(std::string("no graphics context: ") + SDL_GetError());
    takeContext();
}

void GraphicsSurface::takeContext()
{
    context = SDL_GL_GetCurrentContext();
    // The loop keeps the time.
    SDL_GL_SetSwapInterval(0);
    static int contexts = 0;
    // The count is shared by all surfaces, so a surface made after another was disposed doesn't
    // repeat its numbers.
    usableContext = number = ++contexts;
}

void GraphicsSurface::loseContext()
{
    SDL_GL_DeleteContext(context);
    createContext();
    announceContext();
}

void GraphicsSurface::onRenewed()
{
    takeContext();
    announceContext();
}

void GraphicsSurface::announceContext()
{
    // Must come before the dispatch, during which onContextCreated() sets the flag again. If a
    // listener stops the event earlier, it stays false.
    restored = false;
    dispatchEventWith(CONTEXT_CREATED);
}

void GraphicsSurface::onContextCreated()
{
    restored = true;
    Turns::later(Callback(this, [this] { dispatchEventWith(TEXTURES_RESTORED); }));
}

void GraphicsSurface::dispose()
{
    // A newer surface may have become the present one; then its entries must stay.
    if (present == this) {
        present = nullptr;
        usableContext = 0;
    }
    if (context)
        SDL_GL_DeleteContext(std::exchange(context, nullptr));
    EventDispatcher::dispose();
}

}
