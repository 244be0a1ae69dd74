#include "server/rules/Quests.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Adventures.h"
#include "server/rules/Adverts.h"
#include "server/rules/DailyQuests.h"
#include "server/rules/Places.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr std::string_view FINISHED = "end";
constexpr int FIRST_INGREDIENT = 501;
constexpr int LAST_INGREDIENT = 524;

std::string key(const char* prefix, int line)
{
    return prefix + std::to_string(line);
}

// Below 0 while it is only offered.
int presentQuest(const Call& call, int line)
{
    return call.player.get("quests", key("qst:", line)).toInt();
}

bool isLineAtEnd(const Call& call, int line)
{
    return call.player.get("quests", key("tsk:", line)).text().value_or("") == FINISHED;
}

bool isPresentOver(const Call& call, int quest)
{
    const int line = call.content.entry("quests", quest)["grp"].toInt();
    return presentQuest(call, line) == quest && isLineAtEnd(call, line);
}

int64_t endOf(const Call& call, int line)
{
    return call.player.get("quests", key("tm:", line)).toUint();
}

// The client needs all three to take a quest over.
void setLine(Call& call, int line, int quest, const std::string& tasks, int64_t end)
{
    call.player.set("quests", key("qst:", line), quest);
    call.player.set("quests", key("tsk:", line), tasks);
    call.player.set("quests", key("tm:", line), end);
}

bool isNextInLine(const Call& call, const Value& quest)
{
    const int line = quest["grp"].toInt();
    const int present = std::abs(presentQuest(call, line));
    if (present == 0)
        return quest["strt"].isSet();
    return isLineAtEnd(call, line) &&
           call.content.entry("quests", present)["next"].toInt() == quest["id"].toInt();
}

// Some quests lead to a place that has to be open first.
bool isPlaceReady(const Call& call, int quest)
{
    return std::ranges::none_of(call.content.entries("locations"), [&](const Value& place) {
        return place["showquest"].toInt() == quest && !isOpen(call, place["id"].toInt());
    });
}

bool mayBegin(const Call& call, const Value& quest)
{
    const bool isOfOffer = call.content.entry("quest_grp", quest["grp"].toInt()).has("action");
    if (!quest["active"].isSet() || isOfOffer || quest["level"].toInt() > call.player.level() ||
        !isNextInLine(call, quest) || !isPlaceReady(call, quest["id"].toInt()))
        return false;
    if (quest["time"].isSet() && endOf(call, quest["grp"].toInt()) <= call.now)
        return false;
    return std::ranges::all_of(std::initializer_list{"inquest", "inquest2"}, [&](const char* before) {
        return !quest[before].isSet() || isFinished(call, quest[before].toInt());
    });
}

bool isUsedKey(const Call& call, int item)
{
    return item > 0 && std::ranges::any_of(call.content.entries("locations"), [&](const Value& place) {
               return place["openitem"].toInt() == item && isOpen(call, place["id"].toInt());
           });
}

// The quests of the day pay what their offer promises.
Value prizeOf(Call& call, const Value& quest)
{
    if (const Value daily = dailyPrize(call, quest["grp"].toInt()); daily.isPresent())
        return daily;
    return call.content.entry("flash_drops", quest["drop"][1]["id"].toInt());
}

void handIn(Call& call, const Value& quest)
{
    for (const Value& params : taskParams(call, quest))
        if (const int item = params["item"].toInt(); item >= FIRST_INGREDIENT && item <= LAST_INGREDIENT)
            call.player.take(item, std::min(params["cnt"].toInt(), call.player.count(item)));
        else if (isUsedKey(call, item) && call.player.count(item) > 0)
            call.player.take(item, 1);
}

}

bool hasBegun(const Call& call, int quest)
{
    const Value wanted = call.content.entry("quests", quest);
    const int present = presentQuest(call, wanted["grp"].toInt());
    const int order = call.content.entry("quests", std::abs(present))["order"].toInt();
    return order > wanted["order"].toInt() || (order == wanted["order"].toInt() && present > 0);
}

bool isFinished(const Call& call, int quest)
{
    const Value wanted = call.content.entry("quests", quest);
    const int line = wanted["grp"].toInt();
    const int present = std::abs(presentQuest(call, line));
    const int order = call.content.entry("quests", present)["order"].toInt();
    return order > wanted["order"].toInt() || (present == quest && isLineAtEnd(call, line));
}

int takenQuest(const Call& call, int line)
{
    const int64_t end = endOf(call, line);
    return isLineAtEnd(call, line) || (end > 0 && end <= call.now) ? 0
                                                                   : std::max(presentQuest(call, line), 0);
}

void offerQuest(Call& call, int quest)
{
    const Value record = call.content.entry("quests", quest);
    if (!mayBegin(call, record))
        return;
    const int line = record["grp"].toInt();
    setLine(call, line, -quest, allOf(call, record), record["time"].isSet() ? endOf(call, line) : 0);
}

void offerNextQuests(Call& call)
{
    // Some wait until their item is found.
    for (const Value& quest : call.content.entries("quests"))
        if (!quest["titem"].isSet())
            offerQuest(call, quest["id"].toInt());
}

void beginLine(Call& call, int firstQuest, int64_t end)
{
    const Value record = call.content.entry("quests", firstQuest);
    setLine(call, record["grp"].toInt(), -firstQuest, allOf(call, record), end);
}

void closeLine(Call& call, int lastQuest)
{
    const int line = call.content.entry("quests", lastQuest)["grp"].toInt();
    setLine(call, line, lastQuest, std::string(FINISHED), 0);
}

void skipTo(Call& call, int quest)
{
    const int line = call.content.entry("quests", quest)["grp"].toInt();
    const int present = std::abs(presentQuest(call, line));
    const Value record = call.content.entry("quests", present);
    if (present == 0 || record["active"].isSet() || record["next"].toInt() != quest)
        return;
    closeLine(call, present);
    offerQuest(call, quest);
}

void takeQuest(Call& call, int line)
{
    const int quest = -presentQuest(call, line);
    if (quest <= 0)
        return;
    const Value tasks = call.player.get("quests", key("tsk:", line));
    setLine(call, line, quest, tasks.toText(), endOf(call, line));
    beginAdventure(call, quest);
    // Some guests wait for a quest, and so do some diplings.
    openPlaces(call);
    callQuestDiplings(call);
}

void endQuest(Call& call, int line)
{
    const int id = takenQuest(call, line);
    const Value quest = call.content.entry("quests", id);
    if (id == 0 || !isDone(call, quest))
        return;
    handIn(call, quest);
    growPortal(call, quest);
    setLine(call, line, id, std::string(FINISHED), endOf(call, line));
    call.player.set("payquest", id, 1);
    if (quest["next"].toInt() <= 0)
        endAdventure(call, line);
}

bool isWantedByQuest(const Call& call, int item)
{
    return std::ranges::any_of(call.content.entries("quests"), [&](const Value& quest) {
        // One that runs out comes again.
        const bool isToCome = quest["time"].isSet() || !isFinished(call, quest["id"].toInt());
        return isToCome && asksToOwn(call, quest, item);
    });
}

bool isPrizeWaiting(const Call& call, int line)
{
    return call.player.get("payquest", std::abs(presentQuest(call, line))).toInt() > 0;
}

void payQuest(Call& call, int quest)
{
    if (call.player.get("payquest", quest).toInt() <= 0)
        throw Refused("no prize waits for this quest");
    const Value record = call.content.entry("quests", quest);
    const Value prize = prizeOf(call, record);
    giveShown(call, prize);
    call.player.forget("payquest", quest);
    call.player.tell("payquest", quest, 0);
    // The line that never ends. The client itself only goes on to later quests.
    if (const int next = record["next"].toInt();
        isPresentOver(call, quest) && call.content.entry("quests", next)["strt"].isSet())
        beginLine(call, next, 0);
    offerDoubling(call, DOUBLE_QUEST, quest, prize);
}

}
