#include "game/LevelState.h"

#include <algorithm>
#include <initializer_list>

namespace quenbrook {

namespace {

using enum LevelPhase;

bool isAny(LevelPhase phase, std::initializer_list<LevelPhase> phases)
{
    return std::ranges::find(phases, phase) != phases.end();
}

// Any phase may be the last one before the end: a screen can go at every moment.
bool leadsTo(LevelPhase phase, LevelPhase next)
{
    switch (phase) {
    case OPENING:
        return isAny(next, {MOVING, OVER});
    case IDLE:
        return isAny(next, {AIMING, MOVING, LANDING, RESCUE, WON, OVER});
    case AIMING:
        return isAny(next, {IDLE, MOVING, RESCUE, WON, OVER});
    case MOVING:
        return isAny(next, {IDLE, LANDING, RESCUE, OVER});
    case LANDING:
        return isAny(next, {IDLE, RESCUE, WON, OVER});
    case RESCUE:
        return isAny(next, {MOVING, REFILL, OVER});
    case REFILL:
        return isAny(next, {IDLE, LANDING, OVER});
    case WON:
        return isAny(next, {BLAST, OVER});
    case BLAST:
        return next == OVER;
    case OVER:
        break;
    }
    return false;
}

}

bool LevelState::pass(LevelPhase next)
{
    if (!leadsTo(phase, next))
        return false;
    phase = next;
    return true;
}

bool LevelState::isFinished() const
{
    return isAny(phase, {RESCUE, WON, BLAST, OVER});
}

bool LevelState::isBoardOpen() const
{
    return isAny(phase, {IDLE, AIMING});
}

bool LevelState::isPanelOpen() const
{
    return isAny(phase, {OPENING, IDLE, AIMING, REFILL});
}

bool LevelState::canLeave() const
{
    return isAny(phase, {IDLE, AIMING, MOVING, REFILL});
}

}
