#include "userData/maps/UserMap.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Chests.h"
#include "staticData/items/Item.h"
#include "staticData/mapMods/MapMods.h"
#include "staticData/maps/Map.h"
#include "staticData/phenomenons/Phenomen.h"
#include "userData/UserData.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOffers.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

Ref<MapMode> modeOf(const Value& id)
{
    return Ref(Game::getStaticData()->getMapModes()->getById(id.toInt()));
}

// Up to so many modes of the circle, from the one beside `from` on. Fewer only when the player's level opens
// none.
std::vector<Ref<MapMode>> neighbours(int from, int step, int count)
{
    constexpr int circle = MapMode::LAST - MapMode::FIRST + 1;
    std::vector<Ref<MapMode>> result;
    int idle = 0;
    for (int id = from; static_cast<int>(result.size()) < count && idle < circle;) {
        id = MapMode::FIRST + (id - MapMode::FIRST + step + circle) % circle;
        ++idle;
        if (Ref<MapMode> mode = modeOf(id); mode && mode->getLevel() <= Game::getUser()->getLevel()) {
            result.push_back(std::move(mode));
            idle = 0;
        }
    }
    return result;
}

}

UserMap::UserMap(Ref<Map> map) : map(std::move(map)) {}

UserMap::~UserMap() = default;

int UserMap::getMapId() const
{
    return map->getId();
}

std::string UserMap::getName() const
{
    const UserOfferLevels* offer = getOffer();
    return offer ? offer->getName() : map->getName();
}

std::vector<Ref<Item>> UserMap::getCanFindItems() const
{
    std::vector<Ref<Item>> items = Game::getStaticData()->getChests()->getCanFindItmes();
    for (const Ref<Item>& item : Game::getUser()->getQuests()->getMapDropItems(getMapId()))
        Utils::addIfNotExists(items, item);
    UserQuests::sortNeededFirst(items);
    return items;
}

int UserMap::getModeId() const
{
    return mode ? mode->getId() : 0;
}

void UserMap::setMode(MapMode* value)
{
    mode = Ref(value);
}

std::vector<Ref<MapMode>> UserMap::getNextModes(int wasModeCount, int nextModeCount) const
{
    const Ref<MapMode>& start = getPhenomenon() ? baseMode : mode;
    if (getOffer() || !start)
        return {};
    std::vector<Ref<MapMode>> modes = neighbours(start->getId(), -1, wasModeCount);
    std::ranges::reverse(modes);
    modes.push_back(mode);
    for (Ref<MapMode>& next : neighbours(start->getId(), 1, nextModeCount))
        modes.push_back(std::move(next));
    return modes;
}

void UserMap::changeMode(int type, Callback<const Value&> callback)
{
    Queries::changeMode(getMapId(), type, std::move(callback));
}

Phenomen* UserMap::getPhenomenon() const
{
    return mode ? mode->getPhenomenon() : nullptr;
}

int UserMap::getNeedEnergy() const
{
    return map->getNeedEnergy() + (getOffer() ? 0 : getAddEnergy());
}

int UserMap::getAddEnergy() const
{
    const Phenomen* phenomenon = getPhenomenon();
    return phenomenon ? phenomenon->getEnergy() : 0;
}

UserOfferLevels* UserMap::getOffer() const
{
    return Game::getUser()->getOffers()->getOfferByMap(*map);
}

bool UserMap::isRollbackLevel() const
{
    const UserOfferLevels* offer = getOffer();
    return offer && offer->getCurrentLevel() > 1;
}

void UserMap::update(const Value& maps)
{
    const std::string id = std::to_string(getMapId());
    const Value open = maps["id:" + id];
    if (!open.isPresent())
        return;
    if (open.toInt() > 0)
        this->open(maps);
    else if (Value closed = maps["map" + id]; closed.isPresent() && closed.toInt() <= 0)
        enabled = false;
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::MAP_UPDATED, Ref(this)));
}

void UserMap::open(const Value& maps)
{
    const std::string id = std::to_string(getMapId());
    enabled = true;
    if (Value present = maps["lid:" + id]; present.isPresent())
        level = present.toInt();
    if (Value present = maps["mode:" + id]; present.isPresent())
        mode = modeOf(present);
    for (int deck : {COMMON_MODES, PHENOMENON_MODES}) {
        const Value drawn = maps["was_mode:" + std::to_string(deck) + ":" + id];
        if (!drawn.isPresent())
            continue;
        changedModes[deck - 1].clear();
        for (const std::string& modeId : split(drawn.toText(), ":"))
            if (Ref<MapMode> known = modeOf(modeId))
                changedModes[deck - 1].push_back(std::move(known));
    }
}

void UserMap::updateWasMode(const Value& modeId)
{
    baseMode = modeOf(modeId);
}

}
