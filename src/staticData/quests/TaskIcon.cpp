/*
 * Chooses the picture of a task in two steps: needIcon goes by what the task needs, and only when
 * that gives none does typeIcon go by its type. The order of the tests is the priority, so the
 * picture of a needed item comes before that of a map or monster. When both steps give none,
 * getIcon returns an empty clip, so its callers get a clip in either case.
 */
#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Item.h"
#include "staticData/levels/ObjectCount.h"
#include "staticData/monsters/Monster.h"
#include "staticData/monsters/MonsterGroup.h"
#include "staticData/phenomenons/Phenomens.h"
#include "staticData/quests/Quest.h"
#include "staticData/quests/Task.h"
#include "swfParser/Builders.h"

// How a task is shown.

namespace quenbrook {

namespace {

Ref<Clip> picture(const char* name, double scale)
{
    // The name "portal" becomes img/special_quests/portal.png.
    return Item::loadIcon(std::string("img/special_quests/") + name + ".png", Item::ITEM_WIDTH, scale);
}

Ref<Clip> symbol(const char* name, double scale)
{
    Ref<Clip> clip = $clip(name);
    clip->setScale(scale);
    return clip;
}

Ref<Clip> modeIcon(const Phenomen* phenomenon, double scale)
{
    return phenomenon && phenomenon->getMode() ? phenomenon->getMode()->getQuestIcon(1.35 * scale) : nullptr;
}

Ref<Clip> pieceIcon(int gameObject, double scale)
{
    Ref<Clip> icon = make<ObjectCount>(gameObject, 1)->getIcon();
    // An animated icon is stopped so that it stands still; for other kinds of clip the cast gives
    // null and nothing is stopped.
    if (auto* moving = dynamic_cast<ClipAnim*>(icon.get()))
        moving->stop();
    icon->setScale(scale);
    return icon;
}

}

Ref<Clip> Task::getIcon(double scale) const
{
    Ref<Clip> icon = needIcon(scale);
    if (!icon)
        icon = typeIcon(scale);
    return icon ? icon : make<Clip>();
}

// By what it needs; none when that has no picture.
Ref<Clip> Task::needIcon(double scale) const
{
    if (needItem)
        return needItem->getIcon(scale);
    // A collection is shown by its result item; without one the search goes on to the map.
    if (needCollection && needCollection->getResultItem())
        return needCollection->getResultItem()->getIcon(scale);
    // Must come before the plain map test, which would otherwise take tasks with stars too.
    if (needMap && stars > 0)
        return picture("quest_location_stars", scale);
    // At scale 2 the icon of a mode is asked for at 3, while the symbol is set to 2.
    if (needMap)
        return needMap->getMode() ? needMap->getMode()->getQuestIcon(1.5 * scale)
                                  : symbol("legend_icon_7", scale);
    // Only the MONSTER type is shown by its monster; a MONSTER_ITEMS task that gets this far goes
    // on to typeIcon.
    if (type == TaskType::MONSTER && needMonster)
        return needMonster->getIcon(0.75 * scale);
    return nullptr;
}

Ref<Clip> Task::typeIcon(double scale) const
{
    if (type == TaskType::PORTAL || type == TaskType::GO_TO_AREA)
        return picture("portal", scale);
    // A named phenomenon settles the choice: if it has no mode the result is none, and the switch
    // is not tried.
    if (needPhenomenon)
        return modeIcon(needPhenomenon.get(), scale);
    switch (type) {
    case TaskType::PHENOMEN:
        // Reached only when no phenomenon is named, so the one with id 1 lends its picture.
        return modeIcon(Game::getStaticData()->getPhenomens()->getById(1), scale);
    case TaskType::INVITE_FRIEND:
    case TaskType::SHARE:
    case TaskType::GROUP_VISIT:
        return picture("quest_friend_invite", scale);
    case TaskType::OPEN_DAILY_CHEST:
        return picture("quest_location__open_chest", scale);
    case TaskType::CHANGE_MAP_MODE:
        return picture("quest_location_change", scale);
    case TaskType::PLAY_LOTTERY:
        return picture("quest_location_lottery", scale);
    case TaskType::COLLECT_PVP_SCORE:
        return symbol("pvp_lily", scale);
    case TaskType::COMPLETE_COMMUNITY_TASK:
        return symbol("tournament_task_icon", scale);
    case TaskType::USE_GAME_OBJECT:
        return pieceIcon(gameObject, scale);
    case TaskType::COLLECT_STARS:
        return picture("quest_location_stars", scale);
    default:
        return nullptr;
    }
}

}
