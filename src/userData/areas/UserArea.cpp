#include "userData/areas/UserArea.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "staticData/areas/Area.h"
#include "staticData/maps/Map.h"
#include "userData/UserData.h"
#include "userData/areas/UserAreas.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {

UserArea::UserArea(Ref<Area> given, UserData& user)
    : area(std::move(given)),
      portalLevel(area->getId() == 1 ? MIN_PORTAL_LEVEL : MIN_PORTAL_LEVEL + 1),
      user(&user)
{
    for (const Weak<Map>& map : area->getMaps())
        maps.push_back(Ref(user.getMaps()->getById(map->getId())));
}

UserArea::~UserArea() = default;

void UserArea::update(const Value& changes)
{
    if (Value level = changes["prtl:" + std::to_string(area->getId())]; level.isPresent())
        portalLevel = level.toInt();
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::AREA_UPDATED, Ref(this)));
}

bool UserArea::isEnabled() const
{
    const Area* previous = area->getPrevArea();
    if (!previous)
        return true;
    const UserArea* before = user ? user->getAreas()->getById(previous->getId()) : nullptr;
    return before && before->getPortalLevel() == MAX_PORTAL_LEVEL;
}

UserMap* UserArea::getMapWidthPhenomen(const Phenomen* phenomen) const
{
    for (const Ref<UserMap>& map : maps)
        if (map->getPhenomenon() && (!phenomen || map->getPhenomenon() == phenomen))
            return map.get();
    return nullptr;
}

}
