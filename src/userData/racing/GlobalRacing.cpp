/*
 * Mirrors the race of the player's community and sends the requests that belong to it. Each update
 * first drops the communities of another race, then follows the channel, adds newcomers and passes
 * the data on to each community. The ranking in sortedAll is rebuilt after that, since it depends
 * on their scores. Requests change nothing in the race themselves; new data comes in through
 * update.
 */
#include "userData/racing/GlobalRacing.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "platform/base/Take.h"
#include "social/Queries.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/sockets/UserSockets.h"

#include <algorithm>
#include <set>

// The race as the server tells it; `RacingFlow.cpp` leads the player through it.

namespace quenbrook {

void GlobalRacing::update(const Value& global)
{
    const UserData& user = *Game::getUser();
    if (user.getCommunityId().empty() || !global.isPresent())
        return;
    // Communities of different races must not mix, so a changed race id empties the list before
    // the new entries are read.
    if (id.empty() || id != user.getRacingId()) {
        all.clear();
        id = user.getRacingId();
    }
    subscribe(global["reces"]["channels"]);
    const Value race = global["reces"]["data"];
    if (race["typeid"].toInt() != 0)
        rType = race["typeid"].toInt();
    const Ref<RacingCommunity> added = updateCommunities(race);
    if (global["cmmnt"].isPresent() || global["reces"].isPresent()) {
        // Whoever hears of a change may leave the race.
        for (const Ref<RacingCommunity>& community : Communities(all))
            community->update(global);
        // Copied only now, when the scores are up to date and a listener may have emptied the
        // list. The stable sort leaves communities with equal scores in the order of all.
        sortedAll = all;
        std::ranges::stable_sort(sortedAll, std::greater(), &RacingCommunity::getScore);
    }
    if (added)
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::RACING_ADDED_COMMUNITY, added));
}

Ref<RacingCommunity> GlobalRacing::updateCommunities(const Value& race)
{
    Ref<RacingCommunity> added;
    // The distinct ids that this message names. Others are removed only if these are as many as
    // the count: with a count of 5 and three "num:" keys, nobody is dropped. Known communities
    // keep their object and what it holds.
    std::set<std::string> named;
    const int count = race["cmmnts"].toInt();
    for (int number = 1; number <= count; ++number) {
        const std::string position = std::to_string(number);
        const Value cid = race["num:" + position];
        if (!cid.isPresent())
            continue;
        named.insert(cid.toText());
        if (!getRacingByCid(cid.toText()))
            all.push_back(added = make<RacingCommunity>(position, cid.toText()));
    }
    // Whoever comes in late takes the place of another one.
    if (count > 0 && static_cast<int>(named.size()) == count)
        std::erase_if(all, [&named](const auto& community) { return !named.contains(community->getCid()); });
    return added;
}

// The channel

void GlobalRacing::subscribe(const Value& channel)
{
    const std::string name = channel["name"].text().value_or("");
    const std::string server = channel["db"].text().value_or("");
    if (name.empty() || server.empty())
        return;
    // The old channel has to be left before the names are overwritten, because unsubscribe reads
    // channelName and then clears both. An unchanged channel isn't left, but subscribe is still
    // called for it.
    if (name != channelName || server != channelDB)
        unsubscribe();
    channelName = name;
    channelDB = server;
    Game::getUser()->getSockets()->subscribe(server, name);
}

void GlobalRacing::unsubscribe()
{
    if (!channelName.empty())
        Game::getUser()->getSockets()->unsubscribe(channelName);
    channelName.clear();
    channelDB.clear();
}

void GlobalRacing::resetMyRacing()
{
    all.clear();
    sortedAll.clear();
    // An empty id makes the next update start over with the race that the user data names.
    id.clear();
    unsubscribe();
}

// Its communities

RacingCommunity* GlobalRacing::getMyRacing() const
{
    return getRacingByCid(Game::getUser()->getCommunityId());
}

RacingCommunity* GlobalRacing::getRacingByCid(const std::string& cid) const
{
    auto found = std::ranges::find(all, cid, [](const auto& community) { return community->getCid(); });
    return found == all.end() ? nullptr : found->get();
}

int GlobalRacing::getPlaceByCid(const std::string& cid) const
{
    // The place is the index plus one, so two communities that both have 40 points at the top get
    // places 1 and 2, not a shared one.
    auto found = std::ranges::find(sortedAll, cid, [](const auto& community) { return community->getCid(); });
    return found == sortedAll.end() ? 0 : static_cast<int>(found - sortedAll.begin()) + 1;
}

// Requests

void GlobalRacing::taskAction(const std::string& action, const RacingTask& task, Callback<> callback,
                              int countForSpeedUp)
{
    const Queries::TaskEntry entry{.id = task.getId(), .its = task.getIts(), .type = task.getType()};
    const auto onReply = [callback = std::move(callback)](const Value& reply) {
        if (!UserCommunity::isRefused(reply))
            callback();
    };
    Queries::communityTask(action, entry, Callback(onReply), countForSpeedUp);
}

void GlobalRacing::takeEndRequest()
{
    Queries::communityTask(RacingTask::TASKS_END, {});
}

void GlobalRacing::getCommunityInfo(const std::string& cid, const std::string& raceId, OnReply callback)
{
    Queries::racingInfo(cid, raceId, std::move(callback));
    // The event is sent without waiting for the reply, with the community as it is known now, or
    // with none if it isn't in the race.
    const Ref<RacingCommunity> community(Game::getUser()->getGlobalRacing()->getRacingByCid(cid));
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::RACING_UPDATE, community));
}

void GlobalRacing::getReward(const std::string& rewardType, const std::string& windowName, OnReply callback,
                             const std::string& skip, const std::string& its)
{
    Queries::racingPrize(rewardType, {.windowName = windowName, .skip = skip, .its = its},
                         std::move(callback));
}

}
