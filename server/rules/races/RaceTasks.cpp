#include "server/rules/races/RaceTasks.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/races/LeftRaces.h"
#include "server/rules/races/OwnRace.h"
#include "server/rules/races/RaceBoard.h"
#include "server/rules/races/Racers.h"

#include <algorithm>
#include <functional>

namespace quenbrook::server {

namespace {

enum Kind { LEVELS_IN_MODE = 1, STARS, DIPLING, PIECES, EXPERIENCE_GAINED };

// Of "7:25"
int targetOf(const Value& task)
{
    return Value(split(task["its"].toText(), ":").front()).toInt();
}

// It waits to be reported, or there is time left to do it.
bool isRunning(const Value& task, int64_t now)
{
    return !task["end"].isSet() && !task["rm"].isSet() && (isDone(task) || task["tm"].toUint() > now);
}

// From 1; 0 when none runs.
int runningTask(const Value& member, int64_t now)
{
    const std::vector<Value> tasks = member["tasks"].values();
    const auto found = std::ranges::find_if(tasks, [now](const Value& task) { return isRunning(task, now); });
    return found == tasks.end() ? 0 : static_cast<int>(found - tasks.begin()) + 1;
}

int taskLimit(const Call& call, const OwnRace& own)
{
    return call.content.entry("races_leagues", own.race.league())["max_user_tasks"].toInt() +
           own.memberOf(call.id)["bought"].toInt();
}

void tellTask(Call& call, const OwnRace& own, int number, const std::string& slot = {})
{
    RaceReport report(own.race, own.community.id, call.content, call.now);
    report.addScores().addTask(call.id, number);
    if (!slot.empty())
        report.addSlot(slot);
    tellRace(call, own.race, report);
}

// The dipling that a task asks for stays until it is beaten, or the time is over.
void noteDipling(Call& call, const Value& task)
{
    const Value note = call.player.note(RACE_ENTERED).deepCopy();
    note.remove("dipling");
    if (task["type"].toInt() == DIPLING)
        note.set("dipling", targetOf(task)).set("till", task["tm"]);
    call.player.setNote(RACE_ENTERED, note);
}

// What the request has done for the running task, if there is one.
void count(Call& call, const std::function<int(const Value& task)>& doneFor)
{
    if (!call.player.note(RACE_ENTERED).isPresent())
        return;
    const std::optional<OwnRace> own = ownRace(call);
    if (!own || !own->race.time().isOn(call.now))
        return;
    const int number = runningTask(own->memberOf(call.id), call.now);
    const Value task = own->memberOf(call.id)["tasks"][number - 1];
    const int done = number == 0 || isDone(task) ? 0 : doneFor(task);
    if (done <= 0)
        return;
    task.set("prg", std::min(task["prg"].toInt() + done, countOf(task)));
    if (isDone(task)) {
        noteDipling(call, {});
        own->memberOf(call.id).set("elsewhere", isPaidElsewhere(call, own->race, own->community.id));
    }
    tellTask(call, *own, number);
}

// Wherever it was played.
int doneByLevel(const Value& task, const LevelResult& result)
{
    switch (task["type"].toInt()) {
    case STARS:
        return result.stars;
    case PIECES:
        return collectedOf(result.collected, targetOf(task), targetOf(task));
    default:
        return 0;
    }
}

}

void takeRaceTask(Call& call, const std::string& slot, const std::string& its)
{
    const OwnRace own = ownRunningRace(call);
    const Value offered = own.record()["slots"][slot];
    const Value member = own.memberOf(call.id);
    if (!offered.isPresent() || offered["lv"].toInt() > call.player.level())
        throw Refused("the player can't take this task");
    if (offered["its"].toText() != its || offered["tm"].toUint() > call.now) {
        RaceReport report(own.race, own.community.id, call.content, call.now);
        return addToReply(call, report.addSlot(slot));
    }
    if (runningTask(member, call.now) != 0)
        throw Refused("another task is running");
    if (static_cast<int>(member["tasks"].size()) >= taskLimit(call, own))
        throw Refused("no task is left in this race");

    const int64_t end = std::min(call.now + offered["time"].toInt(), own.race.time().end);
    const Value task = Value::record({{"tm", end},
                                      {"time", offered["time"]},
                                      {"rwrd", offered["rwrd"]},
                                      {"type", offered["type"]},
                                      {"its", offered["its"]},
                                      {"prg", 0}});
    member["tasks"].add(task);
    renewSlot(call, own.record(), own.race.league(), slot);
    noteDipling(call, task);
    callQuestDiplings(call);
    tellTask(call, own, static_cast<int>(member["tasks"].size()), slot);
}

void dropRaceTask(Call& call, int number)
{
    const OwnRace own = ownRunningRace(call);
    const Value task = own.memberOf(call.id)["tasks"][number - 1];
    if (!task.isPresent() || !isRunning(task, call.now) || isDone(task))
        throw Refused("no such task is running");
    task.set("rm", 1);
    noteDipling(call, {});
    tellTask(call, own, number);
}

void finishRaceTask(Call& call)
{
    const std::optional<OwnRace> own = ownRace(call);
    if (!own)
        return;
    const int number = runningTask(own->memberOf(call.id), call.now);
    const Value task = own->memberOf(call.id)["tasks"][number - 1];
    if (number == 0 || !isDone(task))
        return;
    task.set("end", 1);
    countTask(call, "complete_cmmnt_task");
    tellTask(call, *own, number);
}

void countWinForRace(Call& call, int mode, const LevelResult& result)
{
    count(call, [&](const Value& task) {
        if (task["type"].toInt() == LEVELS_IN_MODE)
            return targetOf(task) == mode ? 1 : 0;
        return doneByLevel(task, result);
    });
}

void countFightForRace(Call& call, int dipling, const LevelResult& result)
{
    count(call, [&](const Value& task) {
        if (task["type"].toInt() == DIPLING)
            return targetOf(task) == dipling ? 1 : 0;
        return doneByLevel(task, result);
    });
}

void countExperienceForRace(Call& call)
{
    const int gained = call.player.gained(EXPERIENCE);
    if (gained > 0)
        count(call,
              [gained](const Value& task) { return task["type"].toInt() == EXPERIENCE_GAINED ? gained : 0; });
}

int diplingOfRace(const Call& call)
{
    const Value note = call.player.note(RACE_ENTERED);
    return note["till"].toUint() > call.now ? note["dipling"].toInt() : 0;
}

}
