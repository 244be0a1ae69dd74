/*
 * Answers questions about one community from the fields that update() has filled. Many answers
 * come from the members themselves, whose uids lead through users to a RacingParticipant and its
 * tasks. A score or place of 0 counts as not told and is looked for elsewhere. league can be null,
 * and whatever needs it gives 0 then.
 */
#include "userData/racing/RacingCommunity.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "staticData/StaticData.h"
#include "staticData/racing/RacingData.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>
#include <cmath>

// What is asked of a community in the race; `RacingCommunityUpdate.cpp` reads what the server tells.

namespace quenbrook {

namespace {

constexpr int BOARD_SLOTS = 12;

std::string me()
{
    return Game::getUser()->getUid();
}

}

RacingCommunity::RacingCommunity(std::string id, std::string cid)
    : rid(std::move(id)), cid(std::move(cid)), league(Game::getStaticData()->getRacingData()->getLeagueById(1))
{
    for (int slot = 1; slot <= BOARD_SLOTS; ++slot)
        allNew.push_back(make<NewRacingTask>(std::to_string(slot)));
}

RacingCommunity::~RacingCommunity() = default;

int RacingCommunity::getLid() const
{
    return league ? league->getId() : 0;
}

bool RacingCommunity::isMine() const
{
    return cid == Game::getUser()->getCommunityId();
}

uint32_t RacingCommunity::getTimeLeft() const
{
    return GameTimer::secondsUntil(endTime);
}

// Score and place

int RacingCommunity::getScore() const
{
    if (score != 0)
        return score;
    int stars = 0;
    // An active uid need not have an entry in users, as the two come from separate lists; a
    // missing member adds nothing.
    for (const std::string& uid : activeParticipants)
        if (const RacingParticipant* member = getUser(uid))
            stars += member->getScore();
    return stars;
}

int RacingCommunity::getPlace() const
{
    return place != 0 ? place : Game::getUser()->getGlobalRacing()->getPlaceByCid(cid);
}

// Members

bool RacingCommunity::isActiveParticipant(const std::string& uid) const
{
    return std::ranges::find(activeParticipants, uid) != activeParticipants.end();
}

RacingParticipant* RacingCommunity::getUser(const std::string& uid) const
{
    auto found = users.find(uid);
    return found == users.end() ? nullptr : found->second.get();
}

RacingCommunity::Uids RacingCommunity::getSortedActiveParticipants(bool checkMe) const
{
    // Each uid in participants has an entry in users, because updateParticipants fills both
    // together; the sort relies on that. Equal scores keep the server's order.
    Uids sorted = participants;
    std::ranges::stable_sort(sorted, std::greater(),
                             [this](const std::string& uid) { return getUser(uid)->getScore(); });
    auto mine = std::ranges::find(sorted, me());
    // Only the player moves to the front, and the rest keep their order: a, b, me, c becomes me,
    // a, b, c.
    if (mine != sorted.end())
        std::rotate(sorted.begin(), mine, mine + 1);
    else if (!checkMe && isMine())
        sorted.push_back(me());
    return sorted;
}

// Tasks

RacingCommunity::Tasks RacingCommunity::getAllActiveTasks() const
{
    Tasks running;
    for (const std::string& uid : activeParticipants) {
        const RacingParticipant* member = getUser(uid);
        ActiveRacingTask* task = member ? member->getActiveTask() : nullptr;
        if (task)
            running.insert(uid == me() ? running.begin() : running.end(), Ref(task));
    }
    return running;
}

bool RacingCommunity::usersCurrentTaskIsExist(const std::string& uid) const
{
    const RacingParticipant* member = getUser(uid);
    return member && member->getActiveTask();
}

int RacingCommunity::maxTasksCount() const
{
    return league ? league->taskCountForUser() + additionalSlot : 0;
}

int RacingCommunity::availableTasksCount() const
{
    // Finished tasks count as taken too: with 10 from the league, 1 additional slot and 4 tasks in
    // whatever state, 7 are left.
    const RacingParticipant* member = getUser(me());
    return league && member ? maxTasksCount() - member->getTasksCount() : 0;
}

int RacingCommunity::getMoney2ForSpeedUp(uint32_t timeLeft) const
{
    // The price falls with the time left and is rounded up: at 10 for a cooldown of 3600 seconds,
    // 900 seconds give 2.5 and cost 3. The check for 0 keeps the division below from dividing by
    // zero.
    if (!league || league->getCooldownTime() == 0)
        return 0;
    const double whole = league->getCooldownForcePrice().getCount();
    return static_cast<int>(std::ceil(timeLeft * whole / league->getCooldownTime()));
}

// Rewards

bool RacingCommunity::isThresholdsRewardTaken() const
{
    return thresholdRewardTaken || !isActiveParticipant(me());
}

bool RacingCommunity::hasRewardToTake() const
{
    // A reward waits only if the server has told it and its taken mark isn't set.
    return (resultReward && !isResultRewardTaken()) || (thresholdsReward && !isThresholdsRewardTaken());
}

}
