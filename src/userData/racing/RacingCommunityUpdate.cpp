/*
 * Takes a server reply apart and writes it into the community, its members and their tasks. Race
 * data comes first, since it makes the participants that pets, tasks and player data are then
 * attached to. Many keys carry the community's cid or a player's uid. If something changed,
 * listeners get a RACING_UPDATE event at the end; a task of the player that is about to be
 * completed sends one of its own before that.
 */
#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "platform/base/Take.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/racing/RacingData.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingCommunity.h"

// What the server tells of a community in the race.

namespace quenbrook {

void RacingCommunity::update(const Value& global)
{
    const Value community = global["cmmnt"];
    bool isChanged = updateRace(global["reces"]["data"]);
    if (const Value tasks = community["tasks"]; tasks.isPresent()) {
        updateTasks(tasks);
        isChanged |= isMine();
    }
    // This comes after updateRace, because a new member list replaces the participants and their
    // player data with them.
    if (community["id"].toText() == cid)
        for (const auto& [uid, player] : community["users"].entries())
            if (RacingParticipant* member = getUser(uid))
                member->setUserData(player);
    if (isChanged)
        dispatchUpdate();
}

void RacingCommunity::dispatchUpdate()
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::RACING_UPDATE, Ref(this)));
}

// Whether anything that a page shows has changed.
bool RacingCommunity::updateRace(const Value& race)
{
    take(race, "etm", endTime);
    if (const Value image = race["img:" + cid]; image.isPresent())
        embleme = CommunitiesEmblem(image);
    take(race, "nm:" + cid, commName);
    bool isChanged = take(race, "res:" + cid, score);
    updateParticipants(race);
    isChanged |= race["au:" + cid].isPresent();
    // With |= each slot is updated even when a change is already known; a || would skip the rest.
    for (const Ref<NewRacingTask>& slot : allNew)
        isChanged |= slot->update(race);
    return isChanged;
}

void RacingCommunity::updateParticipants(const Value& race)
{
    if (const Value all = race["ru:" + cid]; all.isPresent()) {
        participants = split(all.toText(), ":");
        std::erase(participants, "");
        // A new list drops the old participants with their pets and tasks, so the pets below must
        // be read after it. Empty pieces are dropped above, so an empty text leaves no members.
        users.clear();
        for (const std::string& uid : participants)
            users[uid] = make<RacingParticipant>(uid, cid);
    }
    if (const Value active = race["au:" + cid]; active.isPresent()) {
        activeParticipants = split(active.toText(), ":");
        std::erase(activeParticipants, "");
    }
    if (const Value animals = race["ra:" + cid]; animals.isPresent())
        updateAnimals(animals.toText());
}

// "7:2:3": the pet 2 of player 7 is on level 3.
void RacingCommunity::updateAnimals(const std::string& text) const
{
    for (const std::string& entry : split(text, "|")) {
        const std::vector<std::string> parts = split(entry, ":");
        RacingParticipant* member = parts.size() == 3 ? getUser(parts[0]) : nullptr;
        if (member)
            member->setAnimal(Value(parts[1]).toInt(), Value(parts[2]).toInt());
    }
}

void RacingCommunity::updateTasks(const Value& tasks)
{
    // updateTasksOf can dispatch an event in the middle of this loop, so it walks a copy that a
    // change to activeParticipants can't disturb.
    for (const std::string& uid : Uids(activeParticipants))
        updateTasksOf(uid, tasks);
    // The league must be settled before updateMine, which looks up the thresholds in it. An
    // unknown id falls back to league 1.
    if (const Value id = tasks["lid"]; id.isPresent()) {
        const RacingData& leagues = *Game::getStaticData()->getRacingData();
        RacingLeague* named = leagues.getLeagueById(id.toInt());
        league = Ref(named ? named : leagues.getLeagueById(1));
    }
    if (isMine())
        updateMine(tasks);
}

void RacingCommunity::updateTasksOf(const std::string& uid, const Value& tasks)
{
    // This Ref and the one on the task keep both alive through dispatchUpdate, even if a listener
    // causes the member list to be replaced.
    const Ref<RacingParticipant> member(getUser(uid));
    if (!member)
        return;
    const int count = tasks["tsk:num:" + uid].toInt();
    // Task ids run from "1" up to the count. getTaskById puts each new one in front, so a count of
    // 3 on a fresh member leaves them as 3, 2, 1.
    for (int number = 1; number <= count; ++number) {
        const std::string id = std::to_string(number);
        const Ref<ActiveRacingTask> task(&member->getTaskById(id));
        task->update(uid, tasks, id);
        const bool isRunning = task->isActive() && task->state() == RacingTask::RUNNING;
        // Only a running task of the player that has reached its goal is completed here; others
        // stay as update left them.
        if (uid != Game::getUser()->getUid() || !isRunning || !task->isFulfilled())
            continue;
        // Whoever shows the task sees it reach its goal before it is done.
        dispatchUpdate();
        task->setState(RacingTask::COMPLETE);
        GlobalRacing::takeEndRequest();
    }
}

void RacingCommunity::updateMine(const Value& tasks)
{
    const std::string uid = Game::getUser()->getUid();
    take(tasks, "rank", place);
    if (const Value reward = tasks["rwrd:r:" + uid]; reward.isPresent())
        resultReward = Items::parseItemCount(reward);
    // Once counted is set, no later reply takes it back.
    if (const Value calculated = tasks["lcalc"]; calculated.isPresent() && !counted)
        counted = calculated.toInt() == 1;
    if (const Value taken = tasks["rwrd:r:end:" + uid]; taken.isPresent())
        resultRewardTaken = taken.toInt() == 1;
    if (tasks["rwrd:t:1:" + uid].isPresent())
        updateThresholdRewards(tasks, uid);
    // The last one stands for all.
    if (tasks["rwrd:t:1:end:" + uid].isPresent() && thresholdsReward && !thresholdsReward->empty()) {
        // With three thresholds known, the key is "rwrd:t:3:end:" and the uid.
        const std::string last = std::to_string(thresholdsReward->size());
        thresholdRewardTaken = tasks["rwrd:t:" + last + ":end:" + uid].toInt() == 1;
    }
    take(tasks, "tsk:buy:" + uid, additionalSlot);
}

void RacingCommunity::updateThresholdRewards(const Value& tasks, const std::string& uid)
{
    thresholdsReward.emplace();
    const RacingThresholds* thresholds =
        league ? league->getThresholdsByUsersCount(static_cast<int>(activeParticipants.size())) : nullptr;
    // The first gap ends the list: with choices for 1 and 2 but not for 3, two lists are kept.
    for (size_t number = 1; thresholds && number <= thresholds->length(); ++number) {
        const Value choices = tasks["rwrd:t:" + std::to_string(number) + ":" + uid];
        if (!choices.isPresent())
            return;
        thresholdsReward->push_back(Items::parseItemCount(choices));
    }
}

}
