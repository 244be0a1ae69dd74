#pragma once

#include "platform/base/Disposable.h"

#include <memory>

namespace quenbrook {

class AdventuresData;
class AnimalsData;
class Areas;
class Chests;
class Collections;
class CommunitiesData;
class Drops;
class GameLevels;
class GameOffers;
class InventoryBookmarks;
class Items;
class LevelObjects;
class Levels;
class Lottery;
class MapMods;
class Maps;
class MonsterGroups;
class Monsters;
class PVPLeagues;
class Phenomens;
class QuestGroups;
class Quests;
class RacingData;
class Rating;
class Shop;
class ShopBookmarks;
class Value;

// The game's static configuration: read-only catalogues, built from one reply of the server. A catalogue
// answers none until its step of `parse` has run.
class StaticData : public Disposable {
public:
    StaticData();
    ~StaticData() override;

    // Each catalogue looks up those read before it through `Game::getStaticData()`, so this root must be
    // the game's present one, and the order is binding.
    void parse(const Value& data);

    Areas* getAreas() const;
    Items* getItems() const;
    ShopBookmarks* getShopBookmarks() const;
    InventoryBookmarks* getInventoryBookmarks() const;
    Drops* getDrops() const;
    GameLevels* getGameLevels() const;
    MapMods* getMapModes() const;
    LevelObjects* getLevelObjects() const;
    Levels* getLevels() const;
    Phenomens* getPhenomens() const;
    Maps* getMaps() const;
    MonsterGroups* getMonsterGroups() const;
    Monsters* getMonsters() const;
    Collections* getCollections() const;
    QuestGroups* getQuestGroups() const;
    Quests* getQuests() const;
    Chests* getChests() const;
    Rating* getRating() const;
    Lottery* getLottery() const;
    GameOffers* getGameOffers() const;
    PVPLeagues* getPVPLeagues() const;
    Shop* getShop() const;
    RacingData* getRacingData() const;
    CommunitiesData* getCommunityesData() const;
    AnimalsData* getAnimalData() const;
    AdventuresData* getAdventuresData() const;

private:
    struct Catalogues;
    std::unique_ptr<Catalogues> all;
};

}
