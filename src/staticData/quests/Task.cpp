/*
 * Turns the record of a task into typed needs and answers whether a level, monster or phenomenon
 * fits them. The constructor maps the type name to a number, then readNeeds resolves ids through
 * the catalogues of Game's static data, which must therefore exist before a task is made. In the
 * matching methods, a place, mode, monster or phenomenon that was left out restricts nothing.
 */
#include "staticData/quests/Task.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"
#include "staticData/collections/Collections.h"
#include "staticData/items/Items.h"
#include "staticData/mapMods/MapMods.h"
#include "staticData/maps/Maps.h"
#include "staticData/monsters/MonsterGroups.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/phenomenons/Phenomens.h"
#include "staticData/quests/Quest.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

namespace {

// What the entry names in the catalogue, or none.
template <typename Catalogue>
auto named(const Catalogue* catalogue, const Value& id)
{
    // A missing key gives none without any lookup.
    return Ref(id.isPresent() ? catalogue->getById(id.toInt()) : nullptr);
}

}

Task::Task(int id, int taskId, Quest& quest, const Value& record)
    : quest(&quest),
      id(id),
      type(TaskType::byName(record["type"].toText())),
      main(record["main"].toInt() > 0),
      taskId(taskId)
{
    // An unknown type is logged but the task is still built with its needs. With that type
    // isDoneOnMap and isDoneWithMonster are false for whatever they are given.
    if (type == TaskType::UNKNOWN) {
        log("!!!!!!!!!!!!!!!!! UNKNOWN QUEST TYPE !!!!!!!!!!!!!!!!!!");
        log(record["type"].toText());
        log("!!!!!!!!!!!!!!!!! ================== !!!!!!!!!!!!!!!!!!");
    }
    readNeeds(record["params"]);
}

Task::~Task() = default;

void Task::readNeeds(const Value& params)
{
    const StaticData& data = *Game::getStaticData();
    // Without cnt the count keeps its default of 1.
    if (Value count = params["cnt"]; count.isPresent())
        needCount = count.toInt();
    needItem = named(data.getItems(), params["item"]);
    // The mode counts only together with a map that was found; a mode without one is dropped, and
    // needMap stays empty.
    if (Ref<Map> map = named(data.getMaps(), params["location"]))
        needMap.emplace(std::move(map), named(data.getMapModes(), params["mode"]));
    needMonster = named(data.getMonsters(), params["mnstr"]);
    needMonsterGroup = named(data.getMonsterGroups(), params["mnstr_grp"]);
    needCollection = named(data.getCollections(), params["col"]);
    needPhenomenon = named(data.getPhenomens(), params["phenom"]);
    area = named(data.getAreas(), params["loc_grp"]);
    stars = params["stars"].toInt();
    gameObject = params["gobject_min"].toInt();
    // Without lid the level stays at -1, so isNeedForceMapMode, which wants it above 0, then
    // depends on force_mode alone.
    if (Value level = params["lid"]; level.isPresent())
        levelId = level.toInt();
    forceMode = params["force_mode"].toInt() > 0;
}

std::string Task::getDescription() const
{
    if (quest && quest->isRandomQuest())
        return "random quest description";
    return $("quest_task_" + std::to_string(taskId));
}

std::string Task::toString() const
{
    // The link to the quest is weak, so it is tested before use; 0 is printed when the quest or
    // its group is none.
    const QuestGroup* group = quest ? quest->getGroup() : nullptr;
    std::string text = "quest = " + std::to_string(quest ? quest->getId() : 0) +
                       " group = " + std::to_string(group ? group->getId() : 0) +
                       " type = " + std::to_string(type);
    // Generic over the kind of need, as long as it has getId. An item with id 12 adds " item =
    // 12", and a need that is none adds nothing.
    auto add = [&](const char* name, const auto* need) {
        if (need)
            text += std::string(" ") + name + " = " + std::to_string(need->getId());
    };
    add("item", getNeedItem());
    add("collection", getNeedCollection());
    add("map", needMap ? needMap->getMap() : nullptr);
    add("mode", needMap ? needMap->getMode() : nullptr);
    add("monster", getNeedMonster());
    add("monster group", getNeedMonsterGroup());
    add("phenomenon", getNeedPhenomenon());
    return text;
}

bool Task::isPlainWin() const
{
    // A task that passes is one for which needIcon ends at the legend_icon_7 symbol.
    return needMap && !needMap->getMode() && stars == 0 && !needItem && !needCollection;
}

bool Task::isNeedForceMapMode() const
{
    return needMap && needMap->getMode() && (levelId > 0 || forceMode);
}

bool Task::isDoneOnMap(const UserMap& userMap) const
{
    const bool byLevel = type == TaskType::FINISH_MAP || type == TaskType::FIND_ITEM_ON_MAP ||
                         type == TaskType::COLLECT_ITEMS_ON_MAP;
    // A FINISH_MAP task for map 5 without a mode accepts map 5 in whatever mode it is. A
    // phenomenon task must also match the phenomenon that is on the map now.
    return (byLevel || isAboutPhenomenon(userMap.getPhenomenon())) &&
           allowsMap(userMap.getMapId(), userMap.getMode());
}

bool Task::isDoneWithMonster(int monsterId) const
{
    return (type == TaskType::MONSTER || type == TaskType::MONSTER_ITEMS) &&
           (!needMonster || needMonster->getId() == monsterId);
}

bool Task::isAboutPhenomenon(const Phenomen* phenomenon) const
{
    // Phenomena are compared by address, so the argument must be the catalogue's own object; an
    // equal copy would not match.
    return phenomenon && (type == TaskType::PHENOMEN || type == TaskType::PHENOMEN_ITEMS) &&
           (!needPhenomenon || needPhenomenon == phenomenon);
}

bool Task::allowsMap(int mapId, const MapMode* mode) const
{
    // The map is compared by id but the mode by address. A null mode passes only when the task
    // names no mode.
    return !needMap ||
           (needMap->getMap()->getId() == mapId && (!needMap->getMode() || needMap->getMode() == mode));
}

}
