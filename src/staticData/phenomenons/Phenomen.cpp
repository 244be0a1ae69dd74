/*
 * Builds a guest from its record and ties it to the mode that it brings. Items, drops and modes
 * must be loaded before it, because the constructor looks them up and then sets the back link on
 * the mode. Texts and animations are named from the id. The tutorial state is separate:
 * onPhenomCome creates a deferred, and onTutorPass resolves it.
 */
#include "staticData/phenomenons/Phenomen.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "staticData/mapMods/MapMods.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Phenomen::Phenomen(const Value& record)
    : id(record["id"].toInt()),
      energy(record["inenergy"].toInt()),
      time(record["time"].toInt()),
      kickItem(Game::getStaticData()->getItems()->getById(record["it"][1]["id"].toInt())),
      mode(Game::getStaticData()->getMapModes()->getById(record["mode"].toInt())),
      friendDrops(Game::getStaticData()->getDrops()->listed(record["frdrop"])),
      friendPrice1(record["frprice1"].toInt()),
      friendPrice2(record["frprice2"].toInt()),
      friendKickItems(
          {make<ItemCount>(Ref(Game::getStaticData()->getItems()->getById(record["itfr"].toInt())),
                           record["itfrcnt"].toInt())})
{
    // This lets code that has a mode find its guest; an unknown mode id leaves no link to set.
    if (mode)
        mode->setPhenomen(*this);
}

Phenomen::~Phenomen() = default;

std::string Phenomen::getName() const
{
    return $("phenom_" + std::to_string(id));
}

std::string Phenomen::getDescription() const
{
    return $("phenom_desc_" + std::to_string(id));
}

ItemCounts Phenomen::getCanFriendFindItems() const
{
    ItemCounts counts;
    // The items are listed with a count of 0, as in Monster::getCanFindItems, since the list tells
    // what can be found and not how much.
    for (const Ref<Item>& item : Drops::otherItems(friendDrops))
        counts.push_back(make<ItemCount>(item, 0));
    return counts;
}

Ref<ClipAnim> Phenomen::getAnim() const
{
    return $anim("phenom_" + std::to_string(id), {}, "idle", false);
}

Ref<ClipAnim> Phenomen::getAnimForEnter() const
{
    return $anim("enter_phenom_" + std::to_string(id), {}, "open", false);
}

void Phenomen::onTutorPass()
{
    // Without an earlier onPhenomCome there is nothing to resolve, and the call does nothing.
    if (tutor)
        tutor->resolve();
}

}
