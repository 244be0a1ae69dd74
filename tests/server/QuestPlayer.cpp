/*
 * Plays quests as a client would, deciding from the player's record in `user` and the game's
 * content. settle() repeats the steps that need no level until none of them finds anything to do;
 * work() then collects deeds for the open tasks and runs one at random. Two entries hold a line's
 * state: qst: has the quest's id, negative while the quest is only offered, and tsk: has what is
 * left of its tasks, or "end". Requests change `user`, so the methods read it anew after each of
 * them.
 */
#include "tests/server/QuestPlayer.h"

#include "platform/base/Text.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int HAMMER = 101;
constexpr int MODE_CARD = 421;

// For these types takeAndEnd() looks into the bag and not at the task's counter.
const std::set<std::string> ABOUT_OWNED = {"accumulate_item_bag", "accumulate_item_mnstr_drop"};
// Parts, stars, pieces and guests.
const std::set<std::string> WITH_ANY_WIN = {"use_gobject", "collect_stars", "expel_phenom",
                                            "accumulate_item_bag", "accumulate_item_mnstr_drop"};
// Seen by the client alone.
const std::set<std::string> REPORTED = {"go_loc_grp", "tell_about_game", "invite_friend", "join_group"};

}

std::string QuestPlayer::tasks(int line) const
{
    // "3:1:0" means that task 1 has three steps left, task 2 one and task 3 none. A line without
    // an entry gives an empty text.
    return user["quests"]["tsk:" + std::to_string(line)].text().value_or("");
}

int QuestPlayer::leftOf(int line, int task) const
{
    // Tasks count from 1 and the list from 0. at() throws when the quest has fewer counters than
    // `task`, so callers first make sure that the line is running.
    const std::vector<std::string> counts = split(tasks(line), ":");
    return Value(counts.at(task - 1)).toInt();
}

// Some have to be finished in time.
bool QuestPlayer::isRunning(int line) const
{
    // A missing or zero tm: entry means that the quest has no time limit.
    const int64_t end = user["quests"]["tm:" + std::to_string(line)].toUint();
    return present(line) != 0 && tasks(line) != "end" && (end == 0 || end > now);
}

bool QuestPlayer::hasFinished(int quest) const
{
    const Value record = content.entry("quests", quest);
    const int line = record["grp"].toInt();
    // Quests of a line are compared by their order. If the line stands at -3 and quest 3 has a
    // higher order than quest 2, then quest 2 is finished, though quest 3 is only offered. abs()
    // drops the sign because the catalogue knows positive ids alone.
    const int order = content.entry("quests", std::abs(present(line)))["order"].toInt();
    return order > record["order"].toInt() || (std::abs(present(line)) == quest && tasks(line) == "end");
}

std::string QuestPlayer::story() const
{
    std::string text = ModelPlayer::story();
    for (const Value& group : content.entries("quest_grp"))
        if (const int line = group["id"].toInt(); present(line) != 0 && tasks(line) != "end")
            text += "\n  quest " + std::to_string(present(line)) + ": " + tasks(line);
    return text;
}

void QuestPlayer::settle()
{
    // The first step that succeeds starts the round again, so claims and ended quests go before
    // new offers, places and baking. Each step returns right after the request that succeeded and
    // doesn't go on through a record that this request has changed.
    while (takeAndEnd() || offerNext() || openPlace() || bake() || doPastime()) {
    }
}

bool QuestPlayer::takeAndEnd()
{
    // Rewards that wait are claimed before the lines are looked at.
    for (const auto& [quest, waits] : user["payquest"].entries())
        if (waits.toInt() > 0) {
            act("questpay", {{"qid", quest}});
            return true;
        }
    for (const Value& group : content.entries("quest_grp")) {
        const int line = group["id"].toInt();
        const Variables query = {{"qgr", std::to_string(line)}};
        if (!isRunning(line))
            continue;
        // An offered quest is started before its tasks are read: questact turns -3 into 3.
        if (present(line) < 0) {
            act("questact", query);
            EXPECT_GT(present(line), 0) << story();
            return true;
        }
        const std::vector<ValueEntry> all = content.entry("quests", present(line))["tasks"].entries();
        // A quest ends when each task is satisfied. If a task wants 5 of an item, 5 in the bag are
        // enough, whatever its counter says; the other types need a counter of 0.
        if (std::ranges::all_of(all, [&](const ValueEntry& entry) {
                const Value task = content.entry("quest_tasks", entry.value["task"].toInt());
                return ABOUT_OWNED.contains(task["type"].toText())
                           ? count(task["params"]["item"].toInt()) >= task["params"]["cnt"].toInt()
                           : leftOf(line, Value(entry.key).toInt()) == 0;
            })) {
            act("questend", query);
            EXPECT_EQ(tasks(line), "end") << story();
            return true;
        }
    }
    return false;
}

bool QuestPlayer::isNext(const Value& quest) const
{
    const int line = quest["grp"].toInt();
    // A line without a quest can only begin with one that has strt set. Later the present quest
    // must have ended and name this one as its next.
    if (present(line) == 0 ? !quest["strt"].isSet()
                           : tasks(line) != "end" || content.entry("quests", present(line))["next"].toInt() !=
                                                         quest["id"].toInt())
        return false;
    // Up to two quests, of other lines too, may have to be finished first. A condition that the
    // record lacks doesn't hold the quest back.
    return quest["level"].toInt() <= user["level"].toInt() &&
           (!quest.has("inquest") || hasFinished(quest["inquest"].toInt())) &&
           (!quest.has("inquest2") || hasFinished(quest["inquest2"].toInt()));
}

bool QuestPlayer::offerNext()
{
    for (const Value& quest : content.entries("quests")) {
        const int line = quest["grp"].toInt();
        if (line > 1000 || skippedLines.contains(line) || !isNext(quest))
            continue;
        // A quest is asked for as quest:line, such as "5:1".
        const Value reply = act("questinit", {{"quests", quest["id"].toText() + ":" + std::to_string(line)}});
        // A reply without quests means that nothing was offered. The search goes on then, as
        // returning true would make settle() ask for the same quest without end.
        if (reply["user"]["quests"].isPresent())
            return true;
    }
    return false;
}

bool QuestPlayer::openPlace()
{
    for (const Value& place : content.entries("locations")) {
        const int land = place["grp"].toInt();
        // The first land is open from the start. A place in land 3 needs prtl:2 to be exactly 7.
        const bool isLandOpen = land == 1 || user["area"]["prtl:" + std::to_string(land - 1)].toInt() == 7;
        // Only places that aren't in the record yet, and whose opening item is in the bag, come
        // into question.
        if (user["maps"]["id:" + place["id"].toText()].toInt() == 0 && isLandOpen &&
            place["openitem"].isSet() && count(place["openitem"].toInt()) > 0 &&
            place["openlevel"].toInt() <= user["level"].toInt()) {
            act("mapadd", {{"mapid", place["id"].toText()}});
            return true;
        }
    }
    return false;
}

// {item: count} that quests want to see in the bag.
std::map<int, int> QuestPlayer::wantedItems() const
{
    std::map<int, int> wanted;
    for (const auto& [line, number] : openTasks())
        if (const Value task = taskRecord(line, number); ABOUT_OWNED.contains(task["type"].toText()))
            wanted[task["params"]["item"].toInt()] = task["params"]["cnt"].toInt();
    return wanted;
}

// What a quest wants comes first, then the finest: who has all pieces saves the curls for it.
bool QuestPlayer::bake()
{
    // Counts that must stay in the bag. It starts with what quests want and grows in the loop
    // below by the curls of finer collections.
    std::map<int, int> saved = wantedItems();
    auto isWanted = [&saved](const Value& collection) {
        return saved.contains(collection["resitem"].toInt());
    };
    auto owns = [&](const Value& part) {
        const int id = part["id"].toInt(), kept = saved.contains(id) ? saved[id] : 0;
        // With 5 in the bag and 3 saved, a part that needs 2 is covered and one that needs 3
        // isn't. `saved` is captured by reference, so later additions count as well.
        return count(id) - kept >= part["cnt"].toInt();
    };
    std::vector<Value> collections = content.entries("colls");
    // Reversing puts the last of the catalogue first. The stable partition then moves wanted
    // results to the front and keeps that order within both groups.
    std::ranges::reverse(collections);
    std::ranges::stable_partition(collections, isWanted);
    for (const Value& collection : collections) {
        const std::string portal = "prtl:" + collection["area"].toText();
        const Value curls = collection["spec_items"];
        // Collections whose portal isn't far enough or whose pieces are missing are passed over
        // before they can save any curls.
        if ((collection.has("area") && user["area"][portal].toInt() < collection["prtl"].toInt()) ||
            !std::ranges::all_of(collection["need_items"].values(), owns))
            continue;
        if (std::ranges::all_of(curls.values(), owns)) {
            act("colluse", {{"collid", collection["id"].toText()}});
            return true;
        }
        // Only the curls are lacking here. Saving them keeps the collections further down from
        // spending those that are already in the bag.
        for (const Value& curl : curls.values())
            saved[curl["id"].toInt()] += curl["cnt"].toInt();
    }
    return false;
}

// {line, number of the task} of all that is left to do.
std::vector<std::pair<int, int>> QuestPlayer::openTasks() const
{
    std::vector<std::pair<int, int>> open;
    for (const Value& group : content.entries("quest_grp")) {
        const int line = group["id"].toInt();
        // A quest that is only offered has no open tasks until questact has started it.
        if (!isRunning(line) || present(line) < 0)
            continue;
        for (const std::string& number : content.entry("quests", present(line))["tasks"].keys())
            if (leftOf(line, Value(number).toInt()) > 0)
                open.emplace_back(line, Value(number).toInt());
    }
    return open;
}

Value QuestPlayer::taskRecord(int line, int number) const
{
    // Takes two lookups: the quest's own entry for the task names the record in quest_tasks that
    // holds its type and params.
    return content.entry("quest_tasks",
                         content.entry("quests", present(line))["tasks"][number]["task"].toInt());
}

// What some quests ask for beside levels.
bool QuestPlayer::doPastime()
{
    for (const auto& [line, number] : openTasks()) {
        const std::string type = taskRecord(line, number)["type"].toText();
        // The hammer can be used from the bag, or without one once the time in p101 has come.
        const bool isHammerThere = count(HAMMER) > 0 || int64_t{user["items"]["p101"].toUint()} <= now;
        if (type == "item_use" && isHammerThere) {
            act("itemuse", {{"itemid", std::to_string(HAMMER)}, {"cnt", "1"}});
            return true;
        }
        // The type is tested first, so a pastime is only tried for a task that asks for it. One
        // that can't be done now returns false, and the next task gets its turn.
        if ((type == "play_lottery" && treats.spinWheel()) || (type == "open_chest" && treats.openChest()) ||
            (type == "collect_pvp_score" && contests.fightDuel(true)) ||
            (type == "change_location_mode" && shuffleMode()) ||
            (type == "complete_cmmnt_task" && (contests.foundGuild() || contests.followRace())))
            return true;
    }
    return false;
}

// Clients show it as soon as a place has another one.
bool QuestPlayer::shuffleMode()
{
    constexpr int firstPlace = 1, lastCommonMode = 6, levelForModes = 6, coins = 1, priceOfCard = 150;
    const std::string place = std::to_string(firstPlace);
    if (level() < levelForModes || user["maps"]["mode:" + place].toInt() > lastCommonMode)
        return false;
    // Without a card the player needs 150 of item 1 to buy one; with a card the money doesn't
    // matter.
    if (count(MODE_CARD) == 0 && count(coins) < priceOfCard)
        return false;
    if (count(MODE_CARD) == 0)
        act("itembuy", {{"itemid", std::to_string(MODE_CARD)}, {"prid", "4211"}, {"cnt", "1"}});
    act("mapmode", {{"mapid", place}, {"type", "1"}});
    return true;
}

bool QuestPlayer::work()
{
    std::vector<Deed> deeds;
    // Tasks that offer several deeds are more likely to be picked, since the choice is among deeds
    // and not among tasks.
    for (const auto& [line, number] : openTasks())
        addDeeds(deeds, line, number, taskRecord(line, number));
    if (deeds.empty())
        return false;
    random.pick(deeds)();
    return true;
}

// Turns a task into requests to be made later. The deeds run after this method has returned, so
// they capture its locals by value; the task's place, if it names one, decides before its type
// does.
void QuestPlayer::addDeeds(std::vector<Deed>& deeds, int line, int number, const Value& task)
{
    const std::string type = task["type"].toText();
    const Value params = task["params"];
    const Variables query = {{"qgr", std::to_string(line)}, {"qtsk", std::to_string(number)}, {"cnt", "1"}};
    const std::vector<int> places = openPlaces();
    if (const int place = params["location"].toInt(); place > 0) {
        // A place that isn't open yet adds no deed. If no other task has one either, work()
        // returns false.
        if (std::ranges::count(places, place) > 0)
            deeds.push_back(
                [=, this] { playPlace(place, params["mode"].toInt(), params.has("force_mode")); });
    } else if (type == "upgrade_portal") {
        // This task is met by asking for the quest's end, so no level is played for it and the
        // line must read "end" afterwards.
        deeds.push_back([=, this] {
            act("questend", query);
            EXPECT_EQ(tasks(line), "end") << story();
        });
    } else if (REPORTED.contains(type)) {
        deeds.push_back([=, this] { act("questprs", query); });
    } else if (type == "help_monster") {
        addFights(deeds, params["mnstr"].toInt());
    } else if (WITH_ANY_WIN.contains(type) || (type == "complete_cmmnt_task" && contests.isTaskRunning())) {
        // Any visitor will do, and so will any open place. The place is drawn when the deed runs,
        // not when it is added.
        addFights(deeds, 0);
        deeds.push_back([=, this] { playPlace(random.pick(places)); });
    }
}

void QuestPlayer::addFights(std::vector<Deed>& deeds, int kind)
{
    for (const std::string& name : user["monster"].keys()) {
        const std::vector<std::string> ids = split(name, ":");
        // A key such as "1:2:3" holds area, id and kind. Kind 0 takes all visitors, while kind 3
        // takes this one and leaves "1:2:4".
        if (kind == 0 || std::to_string(kind) == ids.at(2))
            deeds.push_back([=, this] { win({{"area", ids[0]}, {"id", ids[1]}, {"mt", ids[2]}}); });
    }
}

void QuestPlayer::playPlace(int place, int mode, bool isForced)
{
    Variables target = {{"mapid", std::to_string(place)}};
    // The mode is only sent when the task forces it; otherwise `mode` has no effect.
    if (isForced)
        target["smode"] = std::to_string(mode);
    win(target, random.whole(1, 3));
}

}
