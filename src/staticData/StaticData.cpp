/*
 * Builds the game's catalogues from one server reply and lends them out by pointer. `parse` fills
 * them one after another, and constructors such as that of a collection reach back through the
 * getters for what was read earlier. All of them live in one private struct, which the destructor
 * releases after letting the items drop their links. Part of the reply goes elsewhere: start
 * levels to `UserOffers` and addresses to `Settings`.
 */
#include "staticData/StaticData.h"

#include "global/Settings.h"
#include "staticData/adventuresData/AdventuresData.h"
#include "staticData/areas/Areas.h"
#include "staticData/collections/Collections.h"
#include "staticData/community/CommunitiesData.h"
#include "staticData/drops/Chests.h"
#include "staticData/drops/Drops.h"
#include "staticData/gameOffers/GameOffers.h"
#include "staticData/items/Items.h"
#include "staticData/leagues/PVPLeagues.h"
#include "staticData/levels/LevelObjects.h"
#include "staticData/levels/Levels.h"
#include "staticData/lottery/Lottery.h"
#include "staticData/mapMods/MapMods.h"
#include "staticData/maps/Maps.h"
#include "staticData/monsters/MonsterGroups.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/phenomenons/Phenomens.h"
#include "staticData/quests/QuestGroups.h"
#include "staticData/quests/Quests.h"
#include "staticData/racing/AnimalsData.h"
#include "staticData/racing/RacingData.h"
#include "staticData/rating/Rating.h"
#include "staticData/shop/InventoryBookmarks.h"
#include "staticData/shop/Shop.h"
#include "staticData/shop/ShopBookmarks.h"
#include "staticData/userLevels/GameLevels.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {

// Defined here so that the header can do with forward declarations. A new catalogue needs a field
// here, a step in `parse` and a getter.
struct StaticData::Catalogues {
    Ref<Areas> areas;
    Ref<Items> items;
    Ref<ShopBookmarks> shopBookmarks;
    Ref<InventoryBookmarks> inventoryBookmarks;
    Ref<Drops> drops;
    Ref<GameLevels> gameLevels;
    Ref<MapMods> mapModes;
    Ref<LevelObjects> levelObjects;
    Ref<Levels> levels;
    Ref<Phenomens> phenomens;
    Ref<Maps> maps;
    Ref<MonsterGroups> monsterGroups;
    Ref<Monsters> monsters;
    Ref<Collections> collections;
    Ref<QuestGroups> questGroups;
    Ref<Quests> quests;
    Ref<Chests> chests;
    Ref<Rating> rating;
    Ref<Lottery> lottery;
    Ref<GameOffers> gameOffers;
    Ref<PVPLeagues> pvpLeagues;
    Ref<Shop> shop;
    Ref<RacingData> racing;
    Ref<CommunitiesData> communities;
    Ref<AnimalsData> animals;
    Ref<AdventuresData> adventures;
};

// The struct exists from the start with empty references, so a getter called before `parse` gives
// null instead of failing.
StaticData::StaticData() : all(std::make_unique<Catalogues>()) {}

// The references form cycles that counting alone can't release. `free` runs while the other
// catalogues still exist, since `all` is destroyed only after this body. Without a `parse` there
// are no items, hence the check.
StaticData::~StaticData()
{
    // Items and their prices, collections and quests know each other.
    if (all->items)
        all->items->free();
}

// Each result is stored before the next step begins, which is what makes it visible to later
// constructors. Moving a step up can turn their lookups into null.
void StaticData::parse(const Value& data)
{
    all->areas = make<Areas>(data["loc_grp"]);
    all->items = make<Items>(data["items"]);
    // Prices take a second pass over the same records, when the item catalogue is already stored
    // and `getItems()` can answer.
    all->items->parsePrices(data["items"]);
    all->items->parseAds(data["adverts"]);
    all->shopBookmarks = make<ShopBookmarks>(data["market"]);
    all->inventoryBookmarks = make<InventoryBookmarks>(data["bag"]);
    all->drops = make<Drops>(data["flash_drops"]);
    all->gameLevels = make<GameLevels>(data["ulevels"]);
    all->mapModes = make<MapMods>(data["level_modes"]);
    // These two take nothing from the reply; they are created empty-handed at their place in the
    // order.
    all->levelObjects = make<LevelObjects>();
    all->levels = make<Levels>();
    all->phenomens = make<Phenomens>(data["phenoms"]);
    all->maps = make<Maps>(data["locations"]);
    all->monsterGroups = make<MonsterGroups>(data["mnstr_types"]);
    all->monsters = make<Monsters>(data["mnstrs"]);
    // Collections look up areas, items and drops while being built, so those three must be in
    // place. Quests come later, and a collection therefore keeps only the id of its quest.
    all->collections = make<Collections>(data["colls"]);
    all->questGroups = make<QuestGroups>(data["quest_grp"]);
    all->quests = make<Quests>(data["quest_tasks"], data["quests"]);
    all->chests = make<Chests>(data["chests"]);
    all->rating = make<Rating>(data["top"]);
    // Only the entry under 1 is passed on, not the whole lottery record.
    all->lottery = make<Lottery>(data["lottery"][1]);
    all->gameOffers = make<GameOffers>(data["actions"]);
    all->pvpLeagues = make<PVPLeagues>(data["leagues"]);
    all->shop = make<Shop>(data["shop"]);
    all->racing = make<RacingData>(data["races_leagues"]);
    all->communities = make<CommunitiesData>(data["cmmnt"]);
    all->animals = make<AnimalsData>(data["race_animals"]);
    all->adventures = make<AdventuresData>(data["quest_box"]);
    // Reads the same records as the game offers above, once all the catalogues are in place.
    UserOffers::updateStartLevels(data["actions"]);
    // These entries go into `Settings` and not into this object. Parsing again writes over equal
    // keys and leaves the others as they were.
    for (const auto& [key, entry] : data["viraldata"].entries())
        (*Settings::VK_VIRAL_URLS)[key] = entry["val"].toText();
}

// Like the getters below, this lends a pointer while the root keeps the reference. A further
// `parse` replaces the catalogue, so don't hold the pointer across it.
Areas* StaticData::getAreas() const
{
    return all->areas.get();
}

Items* StaticData::getItems() const
{
    return all->items.get();
}

ShopBookmarks* StaticData::getShopBookmarks() const
{
    return all->shopBookmarks.get();
}

InventoryBookmarks* StaticData::getInventoryBookmarks() const
{
    return all->inventoryBookmarks.get();
}

// Collections find their prize here while they are being read.
Drops* StaticData::getDrops() const
{
    return all->drops.get();
}

GameLevels* StaticData::getGameLevels() const
{
    return all->gameLevels.get();
}

MapMods* StaticData::getMapModes() const
{
    return all->mapModes.get();
}

LevelObjects* StaticData::getLevelObjects() const
{
    return all->levelObjects.get();
}

Levels* StaticData::getLevels() const
{
    return all->levels.get();
}

Phenomens* StaticData::getPhenomens() const
{
    return all->phenomens.get();
}

Maps* StaticData::getMaps() const
{
    return all->maps.get();
}

MonsterGroups* StaticData::getMonsterGroups() const
{
    return all->monsterGroups.get();
}

Monsters* StaticData::getMonsters() const
{
    return all->monsters.get();
}

Collections* StaticData::getCollections() const
{
    return all->collections.get();
}

QuestGroups* StaticData::getQuestGroups() const
{
    return all->questGroups.get();
}

// Still null while collections are being built; they ask here later, whenever their quest is
// wanted.
Quests* StaticData::getQuests() const
{
    return all->quests.get();
}

Chests* StaticData::getChests() const
{
    return all->chests.get();
}

Rating* StaticData::getRating() const
{
    return all->rating.get();
}

Lottery* StaticData::getLottery() const
{
    return all->lottery.get();
}

GameOffers* StaticData::getGameOffers() const
{
    return all->gameOffers.get();
}

PVPLeagues* StaticData::getPVPLeagues() const
{
    return all->pvpLeagues.get();
}

Shop* StaticData::getShop() const
{
    return all->shop.get();
}

RacingData* StaticData::getRacingData() const
{
    return all->racing.get();
}

CommunitiesData* StaticData::getCommunityesData() const
{
    return all->communities.get();
}

AnimalsData* StaticData::getAnimalData() const
{
    return all->animals.get();
}

// The last catalogue to be filled, so it is null during the construction of all the others.
AdventuresData* StaticData::getAdventuresData() const
{
    return all->adventures.get();
}

}
