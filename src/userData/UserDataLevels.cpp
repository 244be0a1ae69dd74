/*
 * Works out energy from the clock and keeps the real and the displayed level apart. Energy isn't
 * stored as a number: it follows from the moment it was empty, the seconds per point, the limit
 * and the bonus. updateLevel takes new levels from a patch and queues their windows, which
 * checkLevelUps opens at once or later, when popups are allowed.
 */
#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/GameTimer.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/analytics/MobileAnalytics.h"
#include "gui/windows/LevelUpWindow2.h"
#include "platform/base/Numbers.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/UserDataParts.h"

#include <cmath>
#include <deque>

// Energy, experience and levels.

namespace quenbrook {

namespace {

struct LevelUp {
    int level;
    Value drop;
};
PerLoad<std::deque<LevelUp>> LEVELUP_WINDOWS;
// Starts as allowed, so windows wait only after LEVELUP_POPUP_DISABLE.
PerLoad<bool> LEVELUP_POPUP_ENABLED{[] { return true; }};

const GameLevel* recordOf(int level)
{
    return Game::getStaticData()->getGameLevels()->getGameLevelById(level);
}

// Doubles let a moment in the future give a negative number instead of wrapping.
double secondsSince(int moment)
{
    return static_cast<double>(GameTimer::get()) - moment;
}

Value levelPatch(int level)
{
    return Value::record({{"user", Value::record({{"level", level}})}});
}

}

// Reals hold whatever a server may tell, and their sums.
int UserData::getEnergy() const
{
    const double passed = secondsSince(values->energyTimeWhenEmpty), most = values->maxEnergy;
    // Without a refill time there is nothing to divide by: energy is full once the moment has
    // passed and zero before.
    if (values->energyTime <= 0)
        return passed > 0 ? cut(most + values->bonusEnergy) : 0;
    // With 600 seconds a point, limit 5 and bonus 1, 1500 seconds give 2 + 1 = 3, and 6000 give 5
    // + 1 = 6. The bonus is added after the limit, so it can exceed it.
    return cut(std::min(std::floor(passed / values->energyTime), most) + values->bonusEnergy);
}

int UserData::getEnergyMax() const
{
    return values->maxEnergy;
}

int UserData::getEnergyTime() const
{
    return values->energyTime;
}

int UserData::getEnergyTimeWhenEmpty() const
{
    return values->energyTimeWhenEmpty;
}

int UserData::getTimeLeftForEnergy() const
{
    // The bonus counts here too: 4 refilled and 1 given reach a limit of 5, and the answer is 0.
    if (values->energyTime <= 0 || getEnergy() >= values->maxEnergy)
        return 0;
    // At 600 seconds a point, 1300 seconds are 100 into the third point, which leaves 500.
    const double begun = remainder(secondsSince(values->energyTimeWhenEmpty), values->energyTime);
    return cut(values->energyTime - begun);
}

int UserData::getLevel(bool needRealLevel) const
{
    return needRealLevel ? values->realLevel : values->level;
}

int UserData::getExp(bool real) const
{
    return getItems()->getCount(Game::getStaticData()->getItems()->getExpItem(), real);
}

int UserData::getExpMax() const
{
    // Past the last level there is no next record, and 0 makes getExpNeedToNextLevel 0 as well.
    return values->nextLevel ? values->nextLevel->getExp() : 0;
}

int UserData::getExpNeedToNextLevel() const
{
    return std::max(0, getExpMax() - getExp());
}

int UserData::getLastMaxExp() const
{
    return values->level == 1 ? 0 : getGameLevel()->getExp();
}

int UserData::getExpAbsolute() const
{
    double sum = getExp();
    // Adds the records up to the displayed level and stops at the first gap. Records of 0, 100 and
    // 250 with 40 in hand give 390 at level 3.
    for (int level = 1; level <= values->level && recordOf(level); ++level)
        sum += recordOf(level)->getExp();
    return cut(sum);
}

const GameLevel* UserData::getGameLevel() const
{
    return recordOf(values->level);
}

const GameLevel* UserData::getNextLevel() const
{
    return values->nextLevel;
}

// The window of a new level holds its reward back, and with it the level that is shown.
void UserData::updateLevel(const Value& user)
{
    if (user["level"].isPresent()) {
        int level = user["level"].toInt();
        if (getDelayDropHelper()->getDropForLevelUpWindow(level)) {
            // Going from 4 to 6 visits 5 and 6. The minimum keeps the loop to one pass when the
            // level isn't above the displayed one.
            for (int held = std::min(values->level + 1, level); held <= level; ++held) {
                DelayDrop* drop = getDelayDropHelper()->getDropForLevelUpWindow(held);
                // A drop that already has params keeps them.
                if (drop && !drop->params.isPresent())
                    drop->params = levelPatch(held);
            }
        } else {
            values->level = level;
            // Moves together with the displayed level, so the experience bar fits the level shown;
            // null after the last level.
            values->nextLevel = recordOf(level + 1);
        }
        values->realLevel = level;
    }
    Value reached = user["levelup"];
    if (!reached.isPresent())
        return;
    // By number, 9 comes before 10, so the windows queue in the order of the levels.
    for (const std::string& level : reached.keysByNumber()) {
        LEVELUP_WINDOWS->push_back({Value(level).toInt(), reached[level]});
        if (BUILD_MOBILE)
            Mobile::getAnalytics()->onLevelup(Value(level).toInt());
    }
    if (*LEVELUP_POPUP_ENABLED)
        checkLevelUps();
}

Promise<> UserData::checkLevelUps()
{
    Deferred<> closed;
    if (LEVELUP_WINDOWS->empty())
        closed.resolve();
    // Opens all waiting windows in one go, without waiting for each to close. Only the last one
    // opened gets the callback that resolves the promise.
    while (!LEVELUP_WINDOWS->empty()) {
        LevelUp next = LEVELUP_WINDOWS->front();
        LEVELUP_WINDOWS->pop_front();
        bool isLast = LEVELUP_WINDOWS->empty();
        LevelUpWindow2::of(next.level, next.drop,
                           isLast ? Callback<>(Callback([closed] { closed.resolve(); })) : Callback<>());
    }
    return closed.promise();
}

// True only while windows wait; checkLevelUps empties the queue.
bool UserData::wasLevelUp()
{
    return !LEVELUP_WINDOWS->empty();
}

// Only sets the flag: windows already waiting need a call of checkLevelUps.
void UserData::LEVELUP_POPUP_ENABLE()
{
    *LEVELUP_POPUP_ENABLED = true;
}

void UserData::LEVELUP_POPUP_DISABLE()
{
    *LEVELUP_POPUP_ENABLED = false;
}

}
