/*
 * Hands a game's touch lock from one holder to another and gives it back once.
 */
#include "core/TouchLock.h"

#include "core/Game.h"

namespace quenbrook {

TouchLock::TouchLock(Game& game) : game(&game) {}

TouchLock& TouchLock::operator=(TouchLock&& other) noexcept
{
    if (this != &other) {
        // Without this the game locked so far would never be unlocked.
        release();
        game = std::exchange(other.game, nullptr);
    }
    return *this;
}

void TouchLock::release()
{
    // Cleared before the call, so a second release does nothing.
    if (Game* locked = std::exchange(game, nullptr).get())
        locked->touchUnlock();
}

bool TouchLock::isHeld() const
{
    return game.get() != nullptr;
}

}
