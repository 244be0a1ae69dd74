/*
 * Merges what the server sends into the player's league state and answers questions about steps,
 * prices and times from it. Times, the step and the ranking keep their old values when a message
 * lacks them, so a partial message is enough. A room that carries an order rebuilds the ranking,
 * and the one before it moves to oldPlayers.
 */
#include "userData/pvp/UserPVPData.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/leagues/PVPLeagues.h"
#include "userData/UserData.h"
#include "userData/UserKeys.h"
#include "userData/items/UserItems.h"

#include <algorithm>

// What the server tells of league and room.

namespace quenbrook {

UserPVPData::~UserPVPData() = default;

void UserPVPData::update(const Value& user)
{
    const Value sent = user["league"];
    // Rewards merge by step: a step sent again replaces its entry, and steps not sent keep theirs.
    for (const auto& [key, value] : sent.entries())
        if (key.starts_with("rwrd"))
            rewards[idInKey(key)] = Items::parseItemCount(value);
    const int id = sent["id"].toInt();
    // Only an id known to the static data is stored, since the price and chest methods use
    // getLeague() without a null check.
    if (Game::getStaticData()->getPVPLeagues()->getById(id))
        leagueId = id;
    if (sent["tm"].isPresent())
        timeForFreeGame = sent["tm"].toUint();
    if (sent["st"].isPresent())
        currentStep = sent["st"].toInt();
    updateRoom(sent["room_data"]);
}

void UserPVPData::updateRoom(const Value& room)
{
    if (room["tm"].isPresent())
        timeForEnd = room["tm"].toUint();
    if (room["order"].isPresent())
        updatePlayers(room);
}

void UserPVPData::updatePlayers(const Value& room)
{
    if (!players.empty()) {
        // The copy shares the player objects. Clearing the list afterwards makes the loop create
        // new ones, so the old places and scores stay as they were.
        oldPlayers = players;
        log("!!!!!! update rating");
    }
    players.clear();
    int place = 0;
    for (const std::string& uid : split(room["order"].toText(), ",")) {
        // A uid listed twice is added once and keeps its later place: "a,b,a" puts b at 2 and a at
        // 3, which is why the list is sorted afterwards.
        if (!getPlayerById(uid))
            players.push_back(make<PVPPlayer>(uid, room));
        getPlayerById(uid)->update(++place, room);
    }
    std::ranges::stable_sort(players, {}, &PVPPlayer::getPlace);
    if (oldPlayers.empty())
        return;

    auto isIn = [](const Players& some, const PVPPlayer& player) {
        return std::ranges::any_of(some, [&](const auto& one) { return one->getUid() == player.getUid(); });
    };
    // From here both lists get the same people. With a,b before and b,c now, a is dropped and c is
    // appended, giving b,c.
    std::erase_if(oldPlayers, [&](const Ref<PVPPlayer>& old) { return !isIn(players, *old); });
    for (const Ref<PVPPlayer>& player : players)
        if (!isIn(oldPlayers, *player))
            oldPlayers.push_back(player);
}

bool UserPVPData::isEnabledByLevel() const
{
    return Game::getUser()->getLevel() >= *Settings::PVP_MIN_LEVEL;
}

PVPLeague* UserPVPData::getLeague() const
{
    return Game::getStaticData()->getPVPLeagues()->getById(leagueId);
}

const ItemCounts* UserPVPData::getRewardForStep(int step) const
{
    // The pointer leads into the map, where a later update overwrites the same entry.
    auto found = rewards.find(step);
    return found == rewards.end() ? nullptr : &found->second;
}

bool UserPVPData::isChestReward(int step) const
{
    return getLeague()->isChestReward(step);
}

int UserPVPData::getMultiplierAnimIndexByStep(int step)
{
    // Steps up to 3 give 0, 4 to 6 give 1, and 7 onwards give 2.
    if (step < 4)
        return 0;
    return step < 7 ? 1 : 2;
}

int UserPVPData::getTimeLeftForFreeGame() const
{
    return GameTimer::secondsUntil(timeForFreeGame);
}

int UserPVPData::getEnterItemCount() const
{
    return getLeague()->getEnterItemCount().getCount();
}

bool UserPVPData::hasCoinsForPlay() const
{
    const ItemCount& price = getLeague()->getEnterItemCount();
    return Game::getUser()->getItems()->getCount(price.getItem(), true) >= price.getCount();
}

int UserPVPData::getTimeLeft() const
{
    return GameTimer::secondsUntil(timeForEnd);
}

PVPPlayer* UserPVPData::getPlayerById(const std::string& uid) const
{
    auto found = std::ranges::find(players, uid, [](const auto& player) { return player->getUid(); });
    return found == players.end() ? nullptr : found->get();
}

}
