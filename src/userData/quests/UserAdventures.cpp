/*
 * Holds one UserAdventure for each record of the static data and passes the server's news on to
 * them. update reads the flags for prizes, timing, activity and completion out of the quest reply,
 * then dispatches one event for the whole batch. The selection methods store nothing: they filter
 * the full list anew on each call, so they follow both the flags and the running time.
 */
#include "userData/quests/UserAdventures.h"

#include "core/Game.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/adventuresData/AdventuresData.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Copies references, not adventures, and keeps the order of the source list.
template <typename Test>
UserAdventures::List where(const UserAdventures::List& adventures, Test test)
{
    UserAdventures::List result;
    std::ranges::copy_if(adventures, std::back_inserter(result),
                         [&](const Ref<UserAdventure>& adventure) { return test(*adventure); });
    return result;
}

}

UserAdventures::UserAdventures()
{
    for (const Ref<AdventureData>& data : Game::getStaticData()->getAdventuresData()->getAll())
        all.push_back(make<UserAdventure>(data));
}

UserAdventures::~UserAdventures() = default;

// Replies

void UserAdventures::update(const Value& quests)
{
    // A reply without quest data changes nothing, sends no event and does not count as the first
    // one.
    if (!quests.isPresent())
        return;
    // A missing key leaves the prize flag alone, while a key that is present but not set takes the
    // flag away.
    for (const Ref<UserAdventure>& adventure : all)
        if (Value chest = quests["rwrd_box_" + std::to_string(adventure->getId())]; chest.isPresent())
            adventure->setPrizeAvailability(chest.isSet());
    // Comes after the chests because isActiveByTime depends on a waiting prize. It also asks the
    // quest book for the adventure's quest, so the book should be filled before update is called.
    updateForced(quests["active_time_box"]);
    for (const Ref<UserAdventure>& adventure : listed(quests["active_box"]))
        adventure->setActive(true);
    for (const Ref<UserAdventure>& adventure : listed(quests["done_box"]))
        adventure->makeDone();
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::ADVENTURES_UPDATE));
    // updateForced above still needs the old value, so this is cleared at the end.
    firstInit = false;
}

// Ids that getById does not know are dropped, so with three adventures "1,9" yields only the
// first.
UserAdventures::List UserAdventures::listed(const Value& ids) const
{
    List result;
    for (const std::string& id : split(ids.text().value_or(""), ","))
        if (UserAdventure* adventure = getById(Value(id).toInt()))
            result.emplace_back(adventure);
    return result;
}

void UserAdventures::updateForced(const Value& id)
{
    // Without a timed adventure the quest box level is reset on the first reply only; later
    // replies leave it alone.
    if (!id.isSet()) {
        if (firstInit)
            Settings::makeDefaultQuestBoxLevel();
        return;
    }
    if (UserAdventure* adventure = getById(id.toInt())) {
        adventure->forceByTime();
        Settings::makeDefaultQuestBoxLevel(adventure->isActiveByTime());
    }
}

// Choices

UserAdventure* UserAdventures::getById(int id) const
{
    return id > 0 && id <= int(all.size()) ? all[id - 1].get() : nullptr;
}

UserAdventures::List UserAdventures::getAllToShow() const
{
    List shown = where(all, [](const UserAdventure& adventure) { return adventure.needToShow(); });
    // false sorts before true, so the negated flag puts running timed adventures first, and ids
    // decide within each half. If only 3 of the adventures 1, 2 and 3 is timed and running, the
    // order is 3, 1, 2.
    std::ranges::sort(shown, {}, [](const Ref<UserAdventure>& adventure) {
        const bool runs = adventure->isTimeAdventure() && adventure->isActiveByTime();
        return std::pair(!runs, adventure->getId());
    });
    return shown;
}

UserAdventures::List UserAdventures::getActiveAdventures() const
{
    return where(all, [](const UserAdventure& adventure) { return adventure.isRunning(); });
}

UserAdventures::List UserAdventures::getActiveTimeAdventures(bool withHavePrize) const
{
    // An adventure whose prize waits can still be active by time, so it has to be filtered out
    // explicitly when the caller does not want it.
    return where(all, [=](const UserAdventure& adventure) {
        return adventure.isTimeAdventure() && adventure.isActiveByTime() &&
               (withHavePrize || !adventure.isPrizeWaiting());
    });
}

// Only adventures that are running now are searched; a quest of any other adventure gives false.
bool UserAdventures::isAdventureQuest(const UserQuest& userQuest) const
{
    return std::ranges::any_of(getActiveAdventures(), [&](const Ref<UserAdventure>& adventure) {
        return adventure->haveQuest(userQuest);
    });
}

UserAdventure* UserAdventures::takePrizeAdventure() const
{
    auto found = std::ranges::find_if(all, [](const auto& adventure) { return adventure->isPrizeWaiting(); });
    return found == all.end() ? nullptr : found->get();
}

}
