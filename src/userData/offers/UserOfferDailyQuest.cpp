/*
 * Follows the tasks of one day and the prizes for task, day and all five days. Replies name quest
 * groups, and the quests themselves are looked up in the player's quest book. What can be
 * collected is kept in canGetAnyPrize and currentState, which resetCanCanAnyPrize() works out. It
 * has to run after each change of the offer or the book, or the reward mark and the time left
 * would be out of date.
 */
#include "userData/offers/UserOfferDailyQuest.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/quests/Quest.h"
#include "staticData/quests/QuestGroups.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuestTask.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

UserOfferDailyQuest::UserOfferDailyQuest(int id) : UserOffer(id) {}
UserOfferDailyQuest::~UserOfferDailyQuest() = default;

bool UserOfferDailyQuest::DayTask::isToPay() const
{
    // Only the first task of the quest decides.
    return userQuest && !userQuest->getTasks().empty() && userQuest->getTasks().front()->isFinished();
}

void UserOfferDailyQuest::update(const Value& offers)
{
    UserOffer::update(offers);
    const OfferFields fields(offers, getId());
    for (int i = 0; i < TASKS; ++i) {
        if (fields.has("grp", i + 1))
            questsGroups[i] =
                Ref(Game::getStaticData()->getQuestGroups()->getById(fields.at("grp", i + 1).toInt()));
        if (fields.has("rwrd", i + 1))
            questPrizes[i] = Items::parseOne(fields.at("rwrd", i + 1));
    }
    if (fields.has("day_rwrd"))
        dayReward = Items::parseOne(fields["day_rwrd"]);
    if (fields.has("5day_rwrd"))
        fiveDaysReward = Items::parseOne(fields["5day_rwrd"]);
    // The day must be taken before the paid flags below, which compare it with the last day.
    fields.take("day", curDay);
    if (fields["payed_day_rwrd"].toInt() != 0) {
        dayRewarded = true;
        // The next day comes as a new offer.
        if (curDay != DAYS)
            setRemoved();
    }
    if (fields["payed_5day_rwrd"].toInt() != 0) {
        fiveDayRewarded = true;
        setRemoved();
    }
    // Comes last, since it reads the groups, the day and the paid flags set above.
    resetCanCanAnyPrize();
}

std::vector<UserOfferDailyQuest::DayTask> UserOfferDailyQuest::getQuests() const
{
    std::vector<DayTask> tasks;
    for (int i = 0; i < TASKS; ++i) {
        if (!questsGroups[i])
            continue;
        const UserQuests::GroupState state = Game::getUser()->getQuests()->getQuestByGroup(*questsGroups[i]);
        // A quest still in the book goes before a finished one. Exactly one of the two pointers is
        // set, and isPaid() relies on that.
        if (state.userQuest)
            tasks.push_back({i + 1, Ref(state.userQuest), nullptr});
        else if (state.lastFinished)
            tasks.push_back({i + 1, nullptr, Ref(state.lastFinished)});
    }
    return tasks;
}

bool UserOfferDailyQuest::isAllFinished() const
{
    return std::ranges::all_of(getQuests(), &DayTask::isPaid);
}

void UserOfferDailyQuest::resetCanCanAnyPrize()
{
    canGetAnyPrize = false;
    currentState = 0;
    for (const DayTask& task : getQuests()) {
        // With one task paid, one done but unpaid and one still open, currentState becomes 2 and a
        // prize can be had.
        canGetAnyPrize |= task.isToPay();
        currentState += task.isToPay() || task.isPaid();
    }
    // All tasks are paid and the day's prize waits. The state is set to the full number, because
    // getQuests() may have listed fewer tasks.
    if (isAllFinished() && !dayRewarded) {
        canGetAnyPrize = true;
        currentState = TASKS;
    } else if (curDay == DAYS && dayRewarded && !fiveDayRewarded) {
        // The prize for all five days comes up only after that of the last day was paid.
        canGetAnyPrize = true;
    }
}

int UserOfferDailyQuest::getTimeLeft() const
{
    // Removal has to win over a waiting prize, or endlessIf() would keep a removed offer's time
    // endless.
    return isRemoved() ? 0 : endlessIf(canGetAnyPrize);
}

Ref<Clip> UserOfferDailyQuest::getIcon() const
{
    Ref<Clip> icon = $clip("offer_icon_dq");
    Ref<ClipAnim> anim = $anim("anim_icon_dq", {}, "st_0", false);
    icon->need<Clip>("icon").addChild(anim);
    icon->setMember("anim", anim);
    return icon;
}

}
