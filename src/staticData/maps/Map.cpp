/*
 * Turns a place's record into an object with its land, reward, opening conditions and entry costs
 * resolved through the static data. Areas, drops and items must therefore be loaded before places.
 * Construction also registers the place with its land, so the link runs both ways. The getters
 * answer 0 where an optional part is absent, and the bonus getters read the current user's buffs
 * at each call.
 */
#include "staticData/maps/Map.h"

#include "core/Game.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/buffs/UserBuffs.h"

#include <cmath>

namespace quenbrook {

namespace {

Ref<Item> itemOf(const Value& id)
{
    return Ref(Game::getStaticData()->getItems()->getById(id.toInt()));
}

}

Map::Map(const Value& record)
    : id(record["id"].toInt()),
      tvId(record["tv_id"].toInt()),
      needEnergy(record["inenergy"].toInt()),
      openLevel(record["openlevel"].toInt()),
      canBuyLevel(record["buylevel"].toInt()),
      inMoney1(record["buyin1"].toInt()),
      inMoney2(record["buyin2"].toInt()),
      area(Game::getStaticData()->getAreas()->getById(record["grp"].toInt())),
      openTime(record["tm"].toUint()),
      reward(Game::getStaticData()->getDrops()->getById(record["rwrd"].toInt())),
      openItem(itemOf(record["openitem"])),
      trophyItem(itemOf(record["trophy"]))
{
    // A land id that can't be found leaves the area null, and the place is then registered
    // nowhere.
    if (area)
        area->addMap(*this);
    // The price is taken from the entry under key 1 alone.
    if (Value price = record["buy_it"]; price.isPresent())
        openPrice = make<ItemCount>(itemOf(price[1]["it"]), price[1]["cnt"].toInt());
    // An entry item is added just for a positive id, so the list holds one item at most, and
    // getInItemCount can read the front.
    if (record["initem"].toInt() > 0)
        enterItems.push_back(make<ItemCount>(itemOf(record["initem"]), record["incnt"].toInt()));
    for (const Value& entry : record["openit"].values())
        openItems.push_back(make<ItemCount>(itemOf(entry["id"]), entry["cnt"].toInt()));
}

Map::~Map() = default;

std::string Map::getName() const
{
    return $("loc_" + std::to_string(id));
}

int Map::getAreaId() const
{
    return area ? area->getId() : 0;
}

Ref<ClipLoader> Map::getMapMovie(double scale, Settings::OnPicture onLoad) const
{
    // The picture goes by tvId, while the name goes by id, so the two numbers can't be swapped.
    return Settings::getMapMovie(tvId, scale, std::move(onLoad));
}

int Map::getOpenMoney2() const
{
    return openPrice ? openPrice->getCount() : 0;
}

int Map::getInItemCount() const
{
    return enterItems.empty() ? 0 : enterItems.front()->getCount();
}

int Map::getPrizeExp() const
{
    return reward ? reward->getExp() : 0;
}

int Map::getPrizeExpBonus() const
{
    // A fraction is rounded up: a bonus factor of 0.1 on 25 experience gives 2.5, which becomes 3.
    // Without a reward the product is 0.
    return static_cast<int>(std::ceil(Game::getUser()->getBuffs()->getExpBonus() * getPrizeExp()));
}

int Map::getPrizeMoney1() const
{
    return reward ? reward->getMoney1() : 0;
}

int Map::getPrizeMoney1Bonus() const
{
    // Rounded up in the same way as the experience, so a small positive bonus still adds at least
    // 1.
    return static_cast<int>(std::ceil(Game::getUser()->getBuffs()->getMoneyBonus() * getPrizeMoney1()));
}

}
