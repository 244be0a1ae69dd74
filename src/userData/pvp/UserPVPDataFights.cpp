/*
 * Takes a duel from the search for a foe to the fight, joins rooms and claims what an ended room
 * gives. startPVPGame opens the search window and then asks the server; the reply stores the fight
 * data in a record shared with the window's battle callback and resolves the promise that the
 * window was given. getReward passes a reply without an error on to showReward.
 */
#include "core/Game.h"
#include "core/TouchLock.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/pvp/PVPFightController.h"
#include "global/logs/Log.h"
#include "gui/components/hint/Hint.h"
#include "gui/windows/pvp/PVPBankWindow.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "gui/windows/pvp/PVPLeagueRewardWindow.h"
#include "gui/windows/pvp/PVPLeaguesInfo.h"
#include "platform/base/Promise.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/items/UserItems.h"
#include "userData/pvp/UserPVPData.h"

// Duels and what a room gives at its end.

namespace quenbrook {

namespace {

// Those of buffs and of adverts are applied without being spent.
void startFight(const Ref<PVPFightData>& fightData, const std::vector<Ref<Item>>& chosen, Item* adBoost)
{
    // A copy, because `chosen` must stay as picked: only those are reported as used below. With
    // two chosen, one from buffs and one from an advert, the fight gets four and the server hears
    // of two.
    std::vector<Ref<Item>> boosts = chosen;
    for (Item* boost : Game::getUser()->getBuffs()->getStartBoosts())
        boosts.push_back(Ref(boost));
    if (adBoost)
        boosts.push_back(Ref(adBoost));
    make<PVPFightController>(fightData, std::move(boosts), Ref(adBoost))->start();

    std::vector<Item*> spent;
    for (const Ref<Item>& boost : chosen)
        spent.push_back(boost.get());
    if (!spent.empty())
        Queries::itemsUse(spent, {});
}

}

void UserPVPData::startPVPGame()
{
    // The bank opens only when the free duel isn't ready and the coins fall short as well.
    if (!isFreeGameEnabled() && !hasCoinsForPlay())
        return void(PVPBankWindow::of());
    struct Search {
        Deferred<Ref<PVPFightData>> found;
        Ref<PVPFightData> fightData;
    };
    // The battle callback is made before the reply exists, so both lambdas share this record
    // instead of copying the data.
    auto search = std::make_shared<Search>();
    auto onBattle = [search](const std::vector<Ref<Item>>& boosts, Item* adBoost) {
        startFight(search->fightData, boosts, adBoost);
    };
    Ref<PVPFoeFindWindow> window = PVPFoeFindWindow::of(search->found.promise(), Callback(this, onBattle));
    log("[PVP] Find foe");
    Queries::pvpStartGame(!isFreeGameEnabled(), Callback(this, [search, window](const Value& reply) {
        log("[PVP] Foe found");
        const bool isOver = reply["pvp"].toText() == "end";
        Ref<PVPFightData> fightData = isOver ? nullptr : make<PVPFightData>(reply);
        // Fight data without levels counts as no foe, like "end". The window hides and the promise
        // stays unresolved.
        if (!fightData || fightData->getLevels().empty())
            return window->hide();
        // Stored before the promise is resolved, as the battle callback reads it from here.
        search->fightData = fightData;
        search->found.resolve(fightData);
    }));
}

void UserPVPData::joinRoom(Callback<> onJoined)
{
    Queries::joinRoom(Callback([onJoined] { onJoined(); }));
}

void UserPVPData::getReward(Callback<> onClose)
{
    // A second touch would ask again.
    auto onReply = [this, onClose, lock = Game::touchLock()](const Value& reply) mutable {
        // Released on an error reply too, and before the reward window opens, so that touches work
        // again.
        lock.release();
        // By the server's clock the room may last a moment longer.
        if (!reply["error"].isSet())
            showReward(reply, onClose);
    };
    Queries::pvpReward(Callback(this, std::move(onReply)));
}

void UserPVPData::showReward(const Value& reply, const Callback<>& onClose)
{
    // The room is over, so its end goes back to the far-away value.
    timeForEnd = NO_END;
    ItemCounts reward = UserItems::getDroppedItemsForWindowFromServer(reply, "PVPLeagueRewardWindow");
    if (reward.empty())
        reward = UserItems::getDroppedItemsFromServer(reply);
    const Value sent = reply["user"]["league"];
    // From old_id 2 to id 3 the leagues window follows the reward and gets onClose; with equal
    // ids, or no league in the reply, onClose runs directly.
    const bool isNewLeague = sent.isPresent() && sent["old_id"].toInt() != sent["id"].toInt();
    PVPLeagueRewardWindow::of(reward, players, Callback([isNewLeague, onClose] {
                                  if (isNewLeague)
                                      PVPLeaguesInfo::of(true, onClose);
                                  else
                                      onClose();
                              }));
}

}
