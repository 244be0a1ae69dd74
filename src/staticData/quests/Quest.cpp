/*
 * Reads a quest with its tasks and decides whether the player can take it now. The constructor
 * reads the head fields, and readRest adds prize, tasks and the rest for records that have a drop.
 * isEnable joins the quest's own conditions with the user's progress: level, place in the group
 * and finished earlier quests. Groups, drops and items must be loaded before construction;
 * isEnable needs the user, and getPrevQuest the full list of quests.
 */
#include "staticData/quests/Quest.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "customDisplayObjects/Clip.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "staticData/quests/QuestGroups.h"
#include "staticData/quests/Quests.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

Quest::Quest(const Value& record, const Value& tasks)
    : id(record["id"].toInt()),
      group(Game::getStaticData()->getQuestGroups()->getById(record["grp"].toInt())),
      minPlayerLevel(record["level"].toInt()),
      order(record["order"].toInt()),
      start(record["strt"].toInt() > 0),
      active(record["active"].toInt() > 0),
      mainQuest(record["mainquest"].toInt() > 0),
      personId(record["pers"].toInt()),
      finishPersonId(record["respers"].toInt())
{
    // A record without a drop is logged and keeps its head fields alone: the prize stays null and
    // the task list empty, which the getters have to bear.
    if (record["drop"].isPresent())
        readRest(record, tasks);
    else
        log("[ERROR] No drop in quest " + std::to_string(id) + " " + record["#id"].toText());
}

Quest::~Quest() = default;

void Quest::readRest(const Value& record, const Value& taskRecords)
{
    prize = Ref(Game::getStaticData()->getDrops()->getById(record["drop"][1]["id"].toInt()));
    initItem = Ref(Game::getStaticData()->getItems()->getById(record["titem"].toInt()));
    if (Value networks = record["skip_socnet"]; networks.isPresent())
        skippedNetworks = split(networks.toText(), ",");
    // The item is told of the quest that it starts, so the link can be followed from the item's
    // side too.
    if (initItem)
        initItem->addInitQuest(*this);
    time = record["time"].toUint();
    const Value entries = record["tasks"];
    // Keys are taken in numeric order, since as text 10 would come before 2. getIcon depends on
    // this order when it picks the first fitting task.
    for (const std::string& key : entries.keysByNumber()) {
        // The key and the task id are different numbers: key 2 with task 57 makes a task from key
        // 2 and the record under 57.
        const int taskId = entries[key]["task"].toInt();
        tasks.push_back(make<Task>(Value(key).toInt(), taskId, *this, taskRecords[taskId]));
    }
}

Quest* Quest::getPrevQuest() const
{
    Quest* previous = nullptr;
    // Picks the highest order below this one within the same group. With orders 10, 20 and 30, the
    // quest at 30 gets 20 and the one at 10 gets null.
    for (const auto& [questId, quest] : Game::getStaticData()->getQuests()->getAll())
        if (quest->group == group && quest->order < order && (!previous || quest->order > previous->order))
            previous = quest.get();
    return previous;
}

bool Quest::isRandomQuest() const
{
    constexpr int lastOrdinaryGroup = 10000;
    // The bound itself is still ordinary: group 10000 isn't random, 10001 is.
    return group && group->getId() > lastOrdinaryGroup;
}

bool Quest::isEnable() const
{
    const UserQuests& book = *Game::getUser()->getQuests();
    // The flag and the level are tested first, so the group and the required quests are looked at
    // just for quests that could pass.
    return active && minPlayerLevel <= Game::getUser()->getLevel() && isNextInGroup() &&
           std::ranges::all_of(inQuests, [&](const Weak<Quest>& quest) {
               // A required quest that no longer exists doesn't block this one.
               return !quest || book.isQuestFinished(*quest.get());
           });
}

bool Quest::isNextInGroup() const
{
    const Quest* last = group ? Game::getUser()->getQuests()->getLastFinishedByGroup(*group) : nullptr;
    // With no group, or with nothing finished in it yet, the record's start flag decides.
    if (!last)
        return start;
    // A fixed successor admits that quest alone; otherwise any quest of higher order may follow.
    // After a quest of order 10 without a successor both 20 and 30 pass, but with 30 as its
    // successor 20 doesn't. The order must rise in either case.
    return (!last->nextQuest || last->nextQuest == this) && last->order < order;
}

bool Quest::isAvailableInSoc() const
{
    // Mobile builds take the network's name from the build settings, the others from the social
    // layer. The name must match the spelling in skip_socnet, which is split at commas without
    // trimming here.
    const std::string network = BUILD_MOBILE ? Game::getBuildSettings()->getServerSN() : Social::network();
    if (!Utils::contains(skippedNetworks, network))
        return true;
    log("[Quest] Quest id = " + std::to_string(id) + " not available in this network");
    return false;
}

std::vector<Ref<Task>> Quest::getMainTasks() const
{
    std::vector<Ref<Task>> result;
    for (const Ref<Task>& task : tasks)
        if (task->isMain())
            result.push_back(task);
    return result;
}

Task* Quest::getTaskById(int taskKey) const
{
    // The search goes by the task's own id, not by its position in the list.
    for (const Ref<Task>& task : tasks)
        if (task->getId() == taskKey)
            return task.get();
    return nullptr;
}

std::string Quest::getName() const
{
    const std::string key = "quest_" + std::to_string(id);
    // A quest without a text of its own gets a shared title instead of a missing key.
    return $(Localization::exists(key) ? key : "offer_title_101");
}

std::string Quest::getDescription() const
{
    return $("quest_desc_" + std::to_string(id));
}

std::string Quest::getResultDescription() const
{
    return $("quest_result_" + std::to_string(id));
}

// Of its first task; wins, which most quests begin with, only where nothing else can tell it from others.
Ref<Clip> Quest::getIcon(double scale) const
{
    // When there is a main task, the others are left out of the choice; otherwise all of them take
    // part.
    const bool hasMain = std::ranges::any_of(tasks, &Task::isMain);
    const Task* shown = nullptr;
    // The first candidate is replaced just while it is a plain win and a later one isn't. So win,
    // collect, collect shows the first collect, and win, win shows the first win.
    for (const Ref<Task>& task : tasks)
        if (task->isMain() == hasMain && (!shown || (shown->isPlainWin() && !task->isPlainWin())))
            shown = task.get();
    // A quest without tasks, such as one whose record had no drop, gets an empty clip.
    return shown ? shown->getIcon(scale) : make<Clip>();
}

std::string Quest::getPeronName() const
{
    return $("quest_person_" + std::to_string(personId));
}

Ref<ClipLoader> Quest::getPersonMovie(double scale, bool full) const
{
    return Settings::getPersonMovie(personId, scale, full);
}

std::string Quest::getFinishQuestPersonName() const
{
    return $("quest_person_" + std::to_string(finishPersonId));
}

Ref<ClipLoader> Quest::getFinishQuestPersonMovie(double scale, bool full) const
{
    // The finishing person has an id of its own, so the one who ends a quest may differ from the
    // one who gives it.
    return Settings::getPersonMovie(finishPersonId, scale, full);
}

}
