#include "userData/maps/UserMaps.h"

#include "core/Game.h"
#include "global/GameChecks.h"
#include "otherutils/Utils.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/mapMods/MapMods.h"
#include "staticData/maps/Maps.h"
#include "staticData/phenomenons/Phenomen.h"
#include "staticData/shop/ShopItem.h"
#include "userData/UserData.h"
#include "userData/UserKeys.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

UserMaps::UserMaps()
{
    for (const Ref<Map>& map : Game::getStaticData()->getMaps()->getAll())
        all.try_emplace(map->getId(), make<UserMap>(map));
}

UserMap* UserMaps::getById(int mapId) const
{
    auto found = all.find(mapId);
    return found == all.end() ? nullptr : found->second.get();
}

std::vector<Ref<MapMode>> UserMaps::getAllAvailableMapModes() const
{
    std::vector<Ref<MapMode>> result;
    for (const Ref<MapMode>& mode : Game::getStaticData()->getMapModes()->getAll()) {
        const Phenomen* phenomenon = mode->getPhenomenon();
        if (phenomenon ? isAvailabePhenomenon(*phenomenon) : mode->getLevel() <= Game::getUser()->getLevel())
            result.push_back(mode);
    }
    return result;
}

bool UserMaps::isAvailabePhenomenon(const Phenomen& phenomenon) const
{
    return Utils::contains(Game::getUser()->getAvailablePhenoms(), &phenomenon);
}

void UserMaps::kickPhenomen(UserMap& userMap, Callback<> onComplete)
{
    const Phenomen* phenomenon = userMap.getPhenomenon();
    if (!phenomenon)
        return;
    const Item* kickItem = phenomenon->getKickItem();
    auto send = [userMap = Ref(&userMap), onComplete](bool haveItem) {
        Queries::kickPhenomenon(*userMap, haveItem, Callback([onComplete] { onComplete(); }));
    };
    if (Game::getUser()->getItems()->getCount(kickItem) > 0)
        return send(true);
    if (ShopItem* offer = kickItem->getPriceForOne())
        Game::getChecks()->price(*offer->getPrice(), {.onEnough = Callback(this, [send] { send(false); })});
}

void UserMaps::unlockMap(UserMap& userMap, int idcnt, Callback<> onComplete)
{
    Queries::mapUnlock(userMap.getMapId(), idcnt, Callback([onComplete] { onComplete(); }));
}

void UserMaps::update(const Value& maps, const Value& modes)
{
    for (const std::string& key : maps.keys())
        if (key.find("id") != std::string::npos && key.find("lid") == std::string::npos)
            if (UserMap* map = getById(idInKey(key)))
                map->update(maps);
    for (const auto& [key, mode] : modes.entries())
        if (UserMap* map = getById(idInKey(key)))
            map->updateWasMode(mode);
}

}
