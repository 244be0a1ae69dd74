/*
 * Shows at one spot of an area the monster that the user's data puts there, and swaps it for the
 * next. The first look at the data and each later update go through setMonster, which sends the
 * old figure away and keeps the visitor in next until letNextIn makes his figure. During a swap
 * two clips can stand in content, one held by leaving and one by figure.
 */
#include "game/area/monsters/MonsterPlace.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "game/area/AreaContainer.h"
#include "game/area/monsters/MonsterClip.h"
#include "global/gameEvents/UserDataEvent.h"
#include "otherutils/EventController.h"
#include "platform/display/Filter.h"
#include "platform/tween/DelayedCalls.h"
#include "userData/UserData.h"
#include "userData/areas/UserArea.h"
#include "userData/monsters/UserMonsters.h"

namespace quenbrook {

namespace {

constexpr double nextAfter = 1;

}

MonsterPlace::MonsterPlace(AreaContainer& area, int number, Clip& content)
    : area(&area), number(number), content(&content)
{
}

MonsterPlace::~MonsterPlace() = default;

void MonsterPlace::onMade()
{
    Disposable::onMade();
    // The art marks the spot with a figure of its own.
    if (auto* placeholder = content->find("monster_stay"))
        placeholder->removeFromParent(true);
    content->setButtonMode(true);
    content->setOnClickCallback(Callback(this, [this] {
        if (userMonster)
            area->onMonsterClick(*userMonster);
    }));
    if (!BUILD_MOBILE)
        AreaContainer::listenToPointer(*content, Callback(this, [this] { content->setFilter(nullptr); }));
    EventController::addEventListener(
        Game::getInstance(), UserDataEvent::MONSTER_UPDATED,
        Callback(this, [this](Event& event) { setMonster(event.dataAs<Ref<UserMonster>>().get()); }));
    // The listener only hears of updates, so a monster who is here already has to be looked up
    // once.
    setMonster(Game::getUser()->getMonsters()->getMonsterOnPlace(area->getAreaId(), number));
}

void MonsterPlace::setMonster(UserMonster* visitor)
{
    if (!visitor || visitor->getId() != number || visitor->getArea() != area->getUserArea()->getArea())
        return;
    // Two cases go on: an unknown visitor who isn't full comes in, and a known one who has become
    // full goes. A repeated update about one who stays changes nothing.
    const bool isKnown = visitor == userMonster.get() || visitor == next.get();
    if (isKnown != visitor->isFull())
        return;
    userMonster = nullptr;
    next = Ref(visitor);
    if (!figure)
        return letNextIn();
    // Who comes next doesn't wait for the whole exit.
    after(nextAfter, Callback(this, &MonsterPlace::letNextIn));
    sendAway();
}

void MonsterPlace::letNextIn()
{
    // Emptied at once, so a second delayed call finds nobody. A full visitor was put in next only
    // to make his figure leave, and the spot stays empty.
    const Ref<UserMonster> visitor = std::exchange(next, nullptr);
    if (!visitor || visitor->isFull())
        return;
    userMonster = visitor;
    figure = content->addChild(make<MonsterClip>(*visitor->getMonster()));
    if (!visitor->isNew())
        return figure->playIdle();
    tutor.emplace();
    figure->playIn();
    visitor->setNew(false);
}

void MonsterPlace::sendAway()
{
    // An exit under way isn't started again; the newcomer just takes over next.
    if (leaving == figure)
        return;
    leaving = figure;
    figure->playOut(Callback(this, [this, left = figure] { onLeft(*left); }));
}

void MonsterPlace::onLeft(MonsterClip& left)
{
    // Keeps the clip alive while the members let go of it. By now figure may hold the newcomer,
    // who must stay.
    Ref<MonsterClip> gone(&left);
    if (leaving == gone)
        leaving = nullptr;
    if (figure == gone)
        figure = nullptr;
    gone->removeFromParent(true);
}

void MonsterPlace::onTutorPass()
{
    if (tutor)
        tutor->resolve();
}

Promise<> MonsterPlace::tutorPromise() const
{
    return tutor ? tutor->promise() : Promise<>::resolved();
}

void MonsterPlace::dispose()
{
    Disposable::dispose();
    figure = nullptr;
    leaving = nullptr;
}

}
