/*
 * Finishes a day of the daily quests for two table entries, and counts what its window promises.
 * The helper writes the day and its quests to server and game first, then opens the window and
 * reads the prizes. That reading has to come before the wait, since the window pays and closes by
 * itself.
 */
#include "controllers/OffersController.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/windows/offers/offerDailyQuestWindow/OfferDailyQuestWindow2.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "staticData/quests/Quest.h"
#include "staticData/quests/QuestGroup.h"
#include "tests/buttons/Tables.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

namespace {

constexpr int DAILY = 101;

// The window says only its name.
void addNamed(Bag& goods, const ItemCount& prize)
{
    if (!Customer::shown(prize.getItem()->getName()))
        throw std::runtime_error("nothing tells of " + prize.getItem()->getName());
    // The tasks may already pay the same item: 2 from them and 3 here make one entry of 5.
    goods[prize.getItem()->getId()] += prize.getCount();
}

// On that day, with all its tasks done. The window pays them, and then the day, by itself.
Deal finishDay(Customer& at, int day)
{
    auto& offer = dynamic_cast<UserOfferDailyQuest&>(at.startOffer(DAILY));
    const Value quests = Value::record();
    ItemCounts prizes;
    // A quest 70 in group 7 becomes "qst:7" = 70 and "tsk:7" = "0"; its prize is noted in the same
    // pass.
    for (const UserOfferDailyQuest::DayTask& task : offer.getQuests()) {
        const Quest& quest = *task.userQuest->getQuest();
        const std::string line = std::to_string(quest.getGroup()->getId());
        quests.set("qst:" + line, quest.getId());
        quests.set("tsk:" + line, "0");
        prizes.push_back(Ref(offer.getQuestPrize(task.number)));
    }
    // Both keys spell out the number in DAILY, so they have to change together with it.
    at.become(
        Value::record({{"quests", quests}, {"action", Value::record({{"id:101", 1}, {"day:101", day}})}}));
    Game::getOffersController()->onIconClick(offer);
    Clip& window = at.window<OfferDailyQuestWindow2>();
    Deal deal = {.goods = Customer::promised(window, prizes)};
    addNamed(deal.goods, *offer.getDayReward());
    // On the last day this comes on top of the day's reward, so the window must name both.
    if (day == UserOfferDailyQuest::DAYS)
        addNamed(deal.goods, *offer.getFiveDaysReward());
    at.waitUntil([&at] { return !at.topWindow(); }, 60);
    // It goes on tomorrow, unless it ends.
    Queries::testOffer(DAILY);
    return deal;
}

}

std::vector<Button> dailyButtons()
{
    return {
        {"the prizes of a week of quests", "actionrwrs", {}, [](Customer& at) { return finishDay(at, 5); }},
        {"the prizes of a day's quests", "questpay", {}, [](Customer& at) { return finishDay(at, 1); }},
    };
}

}
