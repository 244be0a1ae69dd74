#include "global/GameTimer.h"

#include "otherutils/EventController.h"
#include "platform/base/Run.h"
#include "platform/display/Display.h"
#include "platform/runtime/Timer.h"
#include "social/Queries.h"

#include <limits>

namespace quenbrook {

namespace {

constexpr int TICKS_TO_ONLINE = 60;

struct State {
    uint32_t time = 0;
    int ticks = 0;
    bool isOnlineAllowed = true;
    Ref<Timer> timer;
};
PerRun<State> state;

void onTick(Event& tick)
{
    ++state->time;
    if (++state->ticks == TICKS_TO_ONLINE && state->isOnlineAllowed) {
        state->ticks = 0;
        Queries::online();
    }
    if (Display::exists() && !Display::current().isRunning())
        tick.stopImmediatePropagation();
}

}

void GameTimer::init(uint32_t currentTime)
{
    if (!state->timer) {
        state->timer = make<Timer>(1000);
        EventController::addEventListener(state->timer.get(), Timer::TIMER, Callback(&onTick), {},
                                          std::numeric_limits<int>::max());
        state->timer->start();
    }
    update(currentTime);
}

void GameTimer::update(uint32_t currentTime)
{
    state->time = currentTime;
}

uint32_t GameTimer::get()
{
    return state->time;
}

int GameTimer::secondsUntil(uint32_t moment)
{
    return moment > state->time ? static_cast<int>(moment - state->time) : 0;
}

Timer* GameTimer::getTimer()
{
    return state->timer.get();
}

void GameTimer::stopOnline()
{
    state->isOnlineAllowed = false;
}

}
