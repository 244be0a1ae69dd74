#include "server/rules/QuestTasks.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Diplings.h"
#include "server/rules/Places.h"
#include "server/rules/Quests.h"
#include "server/rules/races/RaceTasks.h"

#include <algorithm>
#include <set>

namespace quenbrook::server {

namespace {

constexpr int FULL_PORTAL = 7;
// Portals of later lands have grown a little by the time that somebody comes.
constexpr int YOUNG_PORTAL = 2;
const std::string PORTAL = "upgrade_portal";
const std::string OWN = "accumulate_item_bag";
const std::string FIND = "find_item_location";

struct OpenTask {
    int line;
    int number;
    std::string type;
    Value params;
    int left;
};

int countIn(const Value& params)
{
    return params["cnt"].toInt();
}

// Done as soon as the player has the items.
bool isAboutOwned(const std::string& type)
{
    return type == PORTAL || type == OWN || type == "accumulate_item_mnstr_drop";
}

Value taskRecord(const Call& call, const Value& entry)
{
    return call.content.entry("quest_tasks", entry["task"].toInt());
}

std::vector<std::string> countsOf(const Call& call, int line)
{
    return split(call.player.get("quests", "tsk:" + std::to_string(line)).text().value_or(""), ":");
}

int leftOf(const std::vector<std::string>& counts, int number)
{
    const size_t place = static_cast<size_t>(number - 1);
    return place < counts.size() ? Value(counts[place]).toInt() : 0;
}

// Of all quests that the player has taken, as long as something remains.
std::vector<OpenTask> openTasks(const Call& call)
{
    std::vector<OpenTask> tasks;
    for (const Value& group : call.content.entries("quest_grp")) {
        const int line = group["id"].toInt();
        const int quest = takenQuest(call, line);
        if (quest == 0)
            continue;
        const std::vector<std::string> counts = countsOf(call, line);
        for (const auto& [name, entry] : call.content.entry("quests", quest)["tasks"].entries()) {
            const int number = Value(name).toInt();
            const Value record = taskRecord(call, entry);
            if (const int left = leftOf(counts, number); left > 0)
                tasks.push_back({line, number, record["type"].toText(), record["params"], left});
        }
    }
    return tasks;
}

void advance(Call& call, const OpenTask& task, int count)
{
    const std::string line = std::to_string(task.line);
    std::vector<std::string> counts = countsOf(call, task.line);
    counts.at(task.number - 1) = std::to_string(std::max(task.left - std::max(count, 0), 0));
    call.player.set("quests", "tsk:" + line, join(counts, ":"));
    for (const char* prefix : {"qst:", "tm:"})
        call.player.tell("quests", prefix + line, call.player.get("quests", prefix + line));
}

void countPieces(Call& call, const LevelResult& result)
{
    for (const OpenTask& task : openTasks(call))
        if (task.type == "collect_stars")
            advance(call, task, result.stars);
        else if (task.type == "use_gobject")
            advance(call, task,
                    collectedOf(result.collected, task.params["gobject_min"].toInt(),
                                task.params["gobject_max"].toInt()));
}

bool isAt(const OpenTask& task, int place, int mode)
{
    return task.params["location"].toInt() == place &&
           (!task.params["mode"].isSet() || task.params["mode"].toInt() == mode);
}

// A single find ends its quest's search.
bool isLastFind(const OpenTask& task)
{
    return task.type == FIND && countIn(task.params) == 1;
}

bool isAllElseDone(const Call& call, int line)
{
    return std::ranges::none_of(openTasks(call),
                                [&](const OpenTask& task) { return task.line == line && !isLastFind(task); });
}

void find(Call& call, const Value& finds, const OpenTask& task, int count)
{
    const int item = task.params["item"].toInt();
    count = std::min(count, task.left);
    finds.set(item, finds[item].toInt() + count);
    advance(call, task, count);
}

}

int collectedOf(const Value& collected, int firstKind, int lastKind)
{
    constexpr int COLOURS = 6;
    const bool isBomb = firstKind == 10 || firstKind == 50 || firstKind == 60 || firstKind == 70;
    if (isBomb)
        lastKind += COLOURS;
    int count = 0;
    for (int kind = firstKind; kind <= lastKind; ++kind)
        count += collected[kind].toInt();
    return count;
}

std::string allOf(const Call& call, const Value& quest)
{
    std::vector<std::string> counts;
    for (const Value& params : taskParams(call, quest))
        counts.push_back(params["cnt"].toText());
    return join(counts, ":");
}

std::vector<Value> taskParams(const Call& call, const Value& quest)
{
    std::vector<Value> params;
    for (const std::string& name : quest["tasks"].keysByNumber())
        params.push_back(taskRecord(call, quest["tasks"][name])["params"]);
    return params;
}

bool asksToOwn(const Call& call, const Value& quest, int item)
{
    return std::ranges::any_of(quest["tasks"].values(), [&](const Value& entry) {
        const Value record = taskRecord(call, entry);
        return record["type"].toText() == OWN && record["params"]["item"].toInt() == item;
    });
}

bool isDone(const Call& call, const Value& quest)
{
    const std::vector<std::string> counts = countsOf(call, quest["grp"].toInt());
    return std::ranges::all_of(quest["tasks"].entries(), [&](const ValueEntry& task) {
        const Value record = taskRecord(call, task.value);
        if (isAboutOwned(record["type"].toText()))
            return call.player.count(record["params"]["item"].toInt()) >= countIn(record["params"]);
        return leftOf(counts, Value(task.key).toInt()) == 0;
    });
}

Value countWin(Call& call, int place, int mode, const LevelResult& result)
{
    countPieces(call, result);
    countGuest(call, mode);
    const Value finds = Value::record();
    for (const OpenTask& task : openTasks(call))
        if (isAt(task, place, mode) && task.type == "location")
            advance(call, task, 1);
        else if (isAt(task, place, mode) && task.type == FIND && !isLastFind(task))
            find(call, finds, task, std::max(result.stars, 1));
    for (const OpenTask& task : openTasks(call))
        if (isAt(task, place, mode) && isLastFind(task) && isAllElseDone(call, task.line))
            find(call, finds, task, 1);
    return finds;
}

void countFight(Call& call, int dipling, const LevelResult& result)
{
    countPieces(call, result);
    for (const OpenTask& task : openTasks(call))
        if (task.type == "help_monster" && task.params["mnstr"].toInt() == dipling)
            advance(call, task, 1);
}

void countGuest(Call& call, int mode)
{
    for (const OpenTask& task : openTasks(call)) {
        const int wanted = task.params["phenom"].toInt();
        if (task.type == "expel_phenom" && isGuestMode(mode) &&
            (wanted == 0 || call.content.entry("phenoms", wanted)["mode"].toInt() == mode))
            advance(call, task, 1);
    }
}

void countTask(Call& call, std::string_view type, int item, int count)
{
    for (const OpenTask& task : openTasks(call))
        if (task.type == type && (item == 0 || task.params["item"].toInt() == item))
            advance(call, task, count);
}

void countBought(Call& call, const Value& items)
{
    for (const auto& [item, count] : items.entries())
        countTask(call, FIND, Value(item).toInt(), count.toInt());
}

void countReported(Call& call, int line, int number, int count)
{
    static const std::set<std::string> SEEN_BY_CLIENT = {"go_loc_grp", "tell_about_game", "invite_friend",
                                                         "join_group"};
    for (const OpenTask& task : openTasks(call)) {
        if (task.line != line || task.number != number)
            continue;
        const int land = task.params["loc_grp"].toInt();
        const bool mayCount = SEEN_BY_CLIENT.contains(task.type) && (land == 0 || isLandOpen(call, land));
        advance(call, task, mayCount ? count : 0);
    }
}

void growPortal(Call& call, const Value& quest)
{
    for (const auto& [name, entry] : quest["tasks"].entries()) {
        const Value task = taskRecord(call, entry);
        if (task["type"].toText() != PORTAL)
            continue;
        call.player.take(task["params"]["item"].toInt(), countIn(task["params"]));
        const int land = task["params"]["loc_grp"].toInt();
        const std::string portal = "prtl:" + std::to_string(land);
        const int size = call.player.get("area", portal).toInt() + 1;
        call.player.set("area", portal, std::min(size, FULL_PORTAL));
        if (size < FULL_PORTAL || !call.content.entry("loc_grp", land + 1).isPresent())
            continue;
        call.player.set("area", "prtl:" + std::to_string(land + 1), YOUNG_PORTAL);
        openPlaces(call);
    }
}

void callQuestDiplings(Call& call, const std::string& beaten)
{
    std::set<int> wanted;
    for (const OpenTask& task : openTasks(call))
        if (task.type == "help_monster")
            wanted.insert(task.params["mnstr"].toInt());
    if (const int raced = diplingOfRace(call))
        wanted.insert(raced);
    for (int kind : wanted)
        callDipling(call, kind, wanted, beaten);
}

int questMode(const Call& call, int place, bool isForced)
{
    for (const OpenTask& task : openTasks(call))
        if (task.params["location"].toInt() == place && task.params["mode"].isSet() &&
            (!isForced || task.params["force_mode"].isSet()))
            return task.params["mode"].toInt();
    return 0;
}

bool isWantedPlace(const Call& call, int place)
{
    return std::ranges::any_of(
        openTasks(call), [place](const OpenTask& task) { return task.params["location"].toInt() == place; });
}

bool isGuestWanted(const Call& call, int mode)
{
    return std::ranges::any_of(openTasks(call), [&](const OpenTask& task) {
        const int guest = task.params["phenom"].toInt();
        return task.type == "expel_phenom" &&
               (guest == 0 || call.content.entry("phenoms", guest)["mode"].toInt() == mode);
    });
}

}
