#include "server/rules/DailyQuests.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Diplings.h"
#include "server/rules/Offer.h"
#include "server/rules/OfferCalendar.h"
#include "server/rules/Places.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Quests.h"
#include "server/rules/Rewards.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int LAST_DAY = 5;
constexpr auto PAID_ON = "daily_paid";

std::vector<int> linesOf(const Call& call, const Offer& offer)
{
    std::vector<int> lines;
    for (const Value& group : call.content.entries("quest_grp"))
        if (group["action"].toInt() == offer.id())
            lines.push_back(group["id"].toInt());
    return lines;
}

bool canBeDone(const Call& call, const Value& quest)
{
    return std::ranges::all_of(taskParams(call, quest), [&](const Value& task) {
        return (!task.has("location") || isOpen(call, task["location"].toInt())) &&
               (!task.has("mnstr") || areDiplingsAbout(call));
    });
}

int drawQuest(Call& call, int line)
{
    std::vector<int> quests;
    for (const Value& quest : call.content.entries("quests"))
        if (quest["grp"].toInt() == line && canBeDone(call, quest))
            quests.push_back(quest["id"].toInt());
    return call.random.pick(quests);
}

bool areQuestsPaid(const Call& call, const Offer& offer)
{
    return std::ranges::none_of(linesOf(call, offer), [&](int line) {
        return takenQuest(call, line) > 0 || isPrizeWaiting(call, line);
    });
}

bool isDayPrizeWaiting(const Call& call, const Offer& offer)
{
    return !offer["payed_day_rwrd"].isSet() && areQuestsPaid(call, offer);
}

bool isWeekPrizeWaiting(const Offer& offer)
{
    return offer.count("day") == LAST_DAY && offer["payed_day_rwrd"].isSet() &&
           !offer["payed_5day_rwrd"].isSet();
}

}

void beginDay(Call& call, Offer& offer, int day)
{
    offer.set("day", day);
    offer.set("payed_day_rwrd", 0);
    for (const auto& [field, prize] : call.content.entry("action", offer.id())["days"][day].entries())
        offer.set(field, prize);
    int number = 0;
    for (int line : linesOf(call, offer)) {
        offer.set("grp:" + std::to_string(++number), line);
        beginLine(call, drawQuest(call, line), 0);
        takeQuest(call, line);
    }
}

void followDays(Call& call, Offer& offer)
{
    if (offer["payed_day_rwrd"].isSet() && offer.count("day") < LAST_DAY &&
        call.player.note(PAID_ON).toInt() != dayOf(call.now)) {
        beginDay(call, offer, offer.count("day") + 1);
        // The client let go of it when its day was paid.
        offer.tellAll();
    }
}

void closeDay(Call& call, const Offer& offer)
{
    for (int line : linesOf(call, offer))
        if (const int quest = takenQuest(call, line); quest > 0)
            closeLine(call, quest);
}

Value dailyPrize(Call& call, int line)
{
    const Offer offer(call, call.content.entry("quest_grp", line)["action"].toInt());
    for (int number = 1; offer.isRunning() && offer.count("grp:" + std::to_string(number)) > 0; ++number)
        if (offer.count("grp:" + std::to_string(number)) == line)
            return itemsIn(offer["rwrd:" + std::to_string(number)]);
    return {};
}

bool isDailyPrizeWaiting(const Call& call, const Offer& offer)
{
    return isDayPrizeWaiting(call, offer) || isWeekPrizeWaiting(offer) ||
           std::ranges::any_of(linesOf(call, offer), [&](int line) {
               const int quest = takenQuest(call, line);
               return isPrizeWaiting(call, line) ||
                      (quest > 0 && isDone(call, call.content.entry("quests", quest)));
           });
}

void payDay(Call& call, Offer& offer, const std::string& prize)
{
    const bool isWeek = prize == "5day_rwrd";
    if (isWeek ? !isWeekPrizeWaiting(offer) : !isDayPrizeWaiting(call, offer))
        throw Refused("this day isn't done, or it was paid");
    giveWhereAsked(call, itemsIn(offer[isWeek ? "5day_rwrd" : "day_rwrd"]));
    offer.set(isWeek ? "payed_5day_rwrd" : "payed_day_rwrd", 1);
    call.player.setNote(PAID_ON, dayOf(call.now));
}

}
