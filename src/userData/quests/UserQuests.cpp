/*
 * Keeps one line per quest group and turns server replies into changes of those lines and of the
 * list of quests whose prizes wait. A reply goes through update, which hands each known group to
 * updateGroup; there the present quest is refreshed, replaced or recorded as last finished, or the
 * next one of the chain is asked for. Meanwhile updateFinished moves quests from their lines into
 * finishedQuests. Both call tellUpdated as their last step, so listeners find the changes already
 * made.
 */
#include "userData/quests/UserQuests.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/quests/QuestGroups.h"
#include "staticData/quests/Quests.h"
#include "userData/UserKeys.h"

#include <algorithm>
#include <tuple>

namespace quenbrook {

namespace {

constexpr std::string_view GROUP_PREFIX = "qst:";
constexpr std::string_view FINISHED = "end";

std::string tasksOf(const Value& quests, int groupId)
{
    return quests["tsk:" + std::to_string(groupId)].text().value_or("");
}

uint32_t endOf(const Value& quests, int groupId)
{
    return quests["tm:" + std::to_string(groupId)].toUint();
}

int stateOf(const Value& quests, int groupId)
{
    // The sign carries the state: "qst:5" with 120 means that quest 120 of group 5 is taken, with
    // -120 that it waits to be taken. The id itself is read in update, which strips the sign.
    const Value questId = quests[std::string(GROUP_PREFIX) + std::to_string(groupId)];
    return questId.toInt() > 0 ? UserQuestState::ACTIVE : UserQuestState::NOT_TAKEN;
}

void tellUpdated(const std::vector<Ref<UserQuest>>& quests)
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::QUESTS_UPDATED));
    for (const Ref<UserQuest>& quest : quests)
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::QUEST_UPDATED, quest));
}

// Those that stand further ahead in the quest column have the smaller key.
auto columnOrder(const UserQuest& quest)
{
    // Tuples compare from left to right and false sorts before true, so each condition is false
    // for the quest that goes ahead: finished ones first, then those not yet taken, then main
    // quests. The record id settles what is still equal.
    const Quest& record = *quest.getQuest();
    return std::tuple(!quest.isFinished(), quest.getState() != UserQuestState::NOT_TAKEN,
                      !record.isMainQuest(), -quest.getSort(), -quest.getTimeLeft(), !record.isRandomQuest(),
                      record.getId());
}

bool isOfOffer(const UserQuest& quest)
{
    const QuestGroup* group = quest.getQuest()->getGroup();
    return group && group->isOffer();
}

}

UserQuests::UserQuests()
{
    for (const Ref<QuestGroup>& group : Game::getStaticData()->getQuestGroups()->getAll())
        lines[group->getId()].group = group;
}

UserQuests::~UserQuests() = default;

const UserQuests::Line* UserQuests::lineOf(const QuestGroup* group) const
{
    auto found = group ? lines.find(group->getId()) : lines.end();
    return found == lines.end() ? nullptr : &found->second;
}

UserQuests::Line* UserQuests::lineOf(const QuestGroup* group)
{
    // Without as_const this overload would call itself without end. Casting const away is allowed
    // because the book isn't const here.
    return const_cast<Line*>(std::as_const(*this).lineOf(group));
}

std::vector<Ref<UserQuest>> UserQuests::getAll() const
{
    std::vector<Ref<UserQuest>> result;
    for (const auto& [id, line] : lines)
        if (line.present)
            result.push_back(line.present);
    return result;
}

UserQuest* UserQuests::getByGroup(const QuestGroup& group) const
{
    const Line* line = lineOf(&group);
    return line ? line->present.get() : nullptr;
}

// Goes by presence in a line, not by state: a quest that still waits to be taken is found too.
UserQuest* UserQuests::getActiveQuestById(int questId) const
{
    for (const auto& [id, line] : lines)
        if (line.present && line.present->getQuest()->getId() == questId)
            return line.present.get();
    return nullptr;
}

UserQuest* UserQuests::getUserQuestById(int questId) const
{
    if (UserQuest* present = getActiveQuestById(questId))
        return present;
    for (const Ref<UserQuest>& quest : finishedQuests)
        if (quest->getQuest()->getId() == questId)
            return quest.get();
    return nullptr;
}

UserQuests::GroupState UserQuests::getQuestByGroup(const QuestGroup& group) const
{
    // The first match wins: present, then prize waiting, then last finished. In the first two
    // cases lastFinished stays null in the result, even if the line has one.
    if (UserQuest* present = getByGroup(group))
        return {.userQuest = present};
    for (const Ref<UserQuest>& quest : finishedQuests)
        if (quest->getQuest()->getGroup() == &group)
            return {.userQuest = quest.get()};
    return {.lastFinished = getLastFinishedByGroup(group)};
}

Quest* UserQuests::getLastFinishedByGroup(const QuestGroup& group) const
{
    const Line* line = lineOf(&group);
    return line ? line->lastFinished.get() : nullptr;
}

std::vector<Ref<UserQuest>> UserQuests::getAllWithFinishedQuests() const
{
    std::vector<Ref<UserQuest>> result;
    for (const Ref<UserQuest>& quest : getAll())
        if (quest->isAvailable() && !isOfOffer(*quest))
            result.push_back(quest);
    for (const Ref<UserQuest>& quest : finishedQuests)
        if (!isOfOffer(*quest))
            result.push_back(quest);
    std::ranges::stable_sort(result, {}, [](const Ref<UserQuest>& quest) { return columnOrder(*quest); });
    return result;
}

// Replies

void UserQuests::update(const Value& quests, bool force)
{
    if (!quests.isPresent() && !force)
        return;
    std::vector<int> changed;
    for (const auto& [key, value] : quests.entries()) {
        if (key.find(GROUP_PREFIX) == std::string::npos)
            continue;
        auto line = lines.find(idInKey(key));
        if (line == lines.end()) {
            log("unknown quest group id = " + std::to_string(idInKey(key)));
            continue;
        }
        const int questId = std::abs(value.toInt());
        updateGroup(line->second, questId, quests);
        Utils::addIfNotExists(changed, questId);
    }
    endFinished();
    fillGroups();
    std::vector<Ref<UserQuest>> updated;
    // The ids are looked up afresh because updateGroup may have dropped a quest. One that is
    // neither present nor waiting for its prize gets no event of its own.
    for (int questId : changed)
        if (UserQuest* quest = getUserQuestById(questId))
            updated.push_back(Ref(quest));
    tellUpdated(updated);
}

void UserQuests::updateGroup(Line& line, int questId, const Value& quests)
{
    const int groupId = line.group->getId();
    const std::string tasks = tasksOf(quests, groupId);
    if (line.present && line.present->getQuest()->getId() == questId) {
        // The quest taken out by exchange lives until the end of that statement, so its record can
        // still be reached when lastFinished takes it.
        if (tasks == FINISHED)
            line.lastFinished = Ref(std::exchange(line.present, nullptr)->getQuest());
        else
            line.present->update(stateOf(quests, groupId), endOf(quests, groupId), tasks);
        return;
    }
    Quest* quest = Game::getStaticData()->getQuests()->getById(questId);
    // The record's own group decides which line changes, so finish can later find that line
    // through the quest. Without a record or a line nothing happens.
    Line* own = quest ? lineOf(quest->getGroup()) : nullptr;
    if (!own)
        return;
    if (tasks == FINISHED) {
        own->present = nullptr;
        own->lastFinished = Ref(quest);
    } else if (quest->isActive()) {
        replaceQuest(*own, *quest, quests);
    } else {
        skipInactive(*own, *quest);
    }
}

void UserQuests::replaceQuest(Line& line, Quest& quest, const Value& quests)
{
    const int groupId = line.group->getId();
    const uint32_t end = endOf(quests, groupId);
    // An end of 0 never counts as expired. With an end of 900 and the clock at 1000, no UserQuest
    // is made and the predecessor becomes the last finished quest.
    if (end != 0 && end <= GameTimer::get()) {
        // The chain offers it once more.
        line.lastFinished = Ref(quest.getPrevQuest());
        return;
    }
    line.present = make<UserQuest>(Ref(&quest), stateOf(quests, groupId), end, tasksOf(quests, groupId));
    line.present->checkFinishedTasks(!Game::isLoaded());
    if (Game::isLoaded())
        line.present->setNew();
}

void UserQuests::skipInactive(Line& line, Quest& quest)
{
    // If the successor has a group, the line stays as it is and the server is asked for that
    // quest. Otherwise the chain stops and this one counts as last finished.
    const Quest* next = quest.getNextQuest();
    if (!next || !next->getGroup()) {
        line.lastFinished = Ref(&quest);
        return;
    }
    Queries::questNull(next->getId(), next->getGroup()->getId(), {});
}

void UserQuests::updateFinished(const Value& quests)
{
    if (!quests.isPresent())
        return;
    std::vector<Ref<UserQuest>> news;
    for (const auto& [key, value] : quests.entries()) {
        // Keys are bare quest ids here: "120" with 1 adds quest 120 to the waiting prizes, with 0
        // or less removes it.
        const int questId = Value(key).toInt();
        if (value.toInt() <= 0)
            std::erase_if(finishedQuests,
                          [&](const Ref<UserQuest>& quest) { return quest->getQuest()->getId() == questId; });
        else if (Ref<UserQuest> quest = finish(questId))
            news.push_back(quest);
    }
    // Waits until all entries are taken over, so the checks run against the complete list.
    for (const Ref<UserQuest>& quest : news)
        quest->checkFinishedTasks();
    tellUpdated(news);
}

// None when its prize waits already, or when there is no such quest.
Ref<UserQuest> UserQuests::finish(int questId)
{
    // This reference keeps the quest alive when its line lets go of it, until finishedQuests holds
    // it.
    Ref<UserQuest> quest(getActiveQuestById(questId));
    if (quest) {
        lineOf(quest->getQuest()->getGroup())->present = nullptr;
        quest->setState(UserQuestState::FINISH);
    } else if (getUserQuestById(questId)) {
        return nullptr;
    } else if (Quest* record = Game::getStaticData()->getQuests()->getById(questId)) {
        quest = make<UserQuest>(Ref(record), UserQuestState::FINISH);
    } else {
        log("[ERROR] unknown finished quest " + std::to_string(questId));
        return nullptr;
    }
    finishedQuests.push_back(quest);
    return quest;
}

}
