/*
 * Turns a task's type and raw parts into what can be shown: title, description, icon and bonus.
 * parseData looks up the target that the type calls for, and the getters choose by the same type,
 * so type must be set before parseData runs. Where a target is missing, getDesc gives an empty
 * text and getIcon an empty clip.
 */
#include "userData/racing/RacingTask.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "localization/Localization.h"
#include "platform/base/Value.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/LevelObjects.h"
#include "staticData/levels/ObjectCount.h"
#include "staticData/mapMods/MapMods.h"
#include "staticData/monsters/Monsters.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingCommunity.h"

#include <cmath>

namespace quenbrook {

RacingTask::RacingTask(std::string id) : id(std::move(id)) {}
RacingTask::~RacingTask() = default;

void RacingTask::parseData(const std::vector<std::string>& parts)
{
    // For a TYPE_MONSTER task the parts "5" and "3" give monster 5 and a count of 3; missing parts
    // count as 0.
    const int target = parts.empty() ? 0 : Value(parts[0]).toInt();
    count = parts.size() < 2 ? 0 : Value(parts[1]).toInt();
    const StaticData& data = *Game::getStaticData();
    // All three are cleared first, so that parsing again under another type leaves no target of
    // the old one.
    mapMode = nullptr;
    monster = nullptr;
    object = nullptr;
    if (type == TYPE_LEVEL_COMPLETE)
        mapMode = Ref(data.getMapModes()->getById(target));
    else if (type == TYPE_MONSTER)
        monster = Ref(data.getMonsters()->getById(target));
    else if (type == TYPE_COLLECT_GAME_OBJECT)
        object = Ref(data.getLevelObjects()->getById(target));
}

std::string RacingTask::getTitle() const
{
    return $("race_title_" + std::to_string(type));
}

std::string RacingTask::getDesc() const
{
    switch (type) {
    case TYPE_LEVEL_COMPLETE:
        return mapMode ? mapMode->getName() : "";
    case TYPE_COLLECT_STARS:
        return $("race_collect_stars");
    case TYPE_MONSTER:
        return monster ? monster->getName() : "";
    case TYPE_COLLECT_GAME_OBJECT:
        return object ? $("tut_gameobject_" + std::to_string(object->getId()) + "_title") : "";
    // Types without a case of their own are treated as experience, here and in getIcon.
    default:
        return $("race_collect_exp");
    }
}

Ref<Clip> RacingTask::getIcon(double scale) const
{
    Ref<Clip> icon;
    if (type == TYPE_LEVEL_COMPLETE)
        icon = mapMode ? mapMode->getIcon() : nullptr;
    else if (type == TYPE_COLLECT_STARS)
        icon = $clip("key_complete_no_glow");
    else if (type == TYPE_MONSTER)
        icon = monster ? monster->getIcon() : nullptr;
    else if (type == TYPE_COLLECT_GAME_OBJECT)
        icon = object ? make<ObjectCount>(object->getId(), 1)->getIcon() : nullptr;
    else
        icon = Game::getStaticData()->getItems()->getExpItem()->getIcon();
    // The scale is set on the icon below, and callers get a clip even when there is nothing to
    // draw.
    if (!icon)
        icon = make<Clip>();
    icon->setScale(scale);
    return icon;
}

int RacingTask::partOfAward(int percent) const
{
    // Rounds to the nearest whole, halves up: 10 percent of 25 is 2.5 and gives 3, of 24 is 2.4
    // and gives 2. Dividing by 100.0 keeps the fraction until then.
    return static_cast<int>(std::floor(award * percent / 100.0 + 0.5));
}

// What the player would earn with the pet that runs now.
int RacingTask::getBonus() const
{
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    const RacingParticipant* me = racing ? racing->getUser(Game::getUser()->getUid()) : nullptr;
    // Without a race, a membership in it or a known pet level, the bonus is 0.
    return me ? partOfAward(me->getPetPercent().value_or(0)) : 0;
}

}
