#pragma once

#include "staticData/items/Item.h"

#include <initializer_list>
#include <map>
#include <string_view>

namespace quenbrook {

// The item catalogue. Items that the game handles by name have an accessor each, which answers none when
// the static data lacks them.
class Items : public Counted {
public:
    // The smallest energy item that is offered when energy runs short.
    static constexpr int MIN_ENERGY_VALUE = 30;

    explicit Items(const Value& records);

    // Run right after the catalogue stands, over the same records and those of the advert placements.
    void parsePrices(const Value& records);
    void parseAds(const Value& records);
    void free();

    Item* getById(int id) const;
    Item* getByModelId(std::string_view modelId) const;
    std::vector<Ref<Item>> getByType(std::string_view type) const;
    std::vector<Ref<Item>> getByTypes(std::initializer_list<std::string_view> types) const;
    const std::map<int, Ref<Item>>& getAll() const { return all; }
    std::vector<int> getAllIconIds() const;

    // Currencies and counters
    Item* getEnergyItem() const { return recognised("Energy"); }
    Item* getEnergyRefillItem() const { return recognised("Energy_Buf1"); }
    Item* getMoney1Item() const { return recognised(Item::MONEY1); }
    Item* getMoney2Item() const { return recognised(Item::MONEY2); }
    // Stands for no item.
    Item* getNullItem() const { return recognised(Item::NULL_ITEM); }
    Item* getExpItem() const { return recognised(Item::EXP); }
    Item* getPVPMoneyItem() const { return recognised(Item::PVP_MONEY); }
    Item* getPVPBronzeMedalItem() const { return recognised(Item::PVP_MEDAL_BRONZE); }
    Item* getPVPSilverMedalItem() const { return recognised(Item::PVP_MEDAL_SILVER); }
    Item* getPVPGoldMedalItem() const { return recognised(Item::PVP_MEDAL_GOLD); }
    Item* getAnimalMoneyItem() const { return recognised(Item::ANIMAL_MONEY); }

    // Boosts used in a level
    Item* getBoostOneObjectRemove() const { return recognised("boost_oneobject_remove"); }
    Item* getBoostRow() const { return recognised("boost_row"); }
    Item* getBoostColumn() const { return recognised("boost_column"); }
    Item* getBoostColorRemove() const { return recognised("boost_color_remove"); }
    Item* getBoostSwapper() const { return recognised("boost_swapper"); }
    Item* getBoostFiveObjectsRemove() const { return recognised("boost_fiveobjects_remove"); }
    Item* getBoostShuffle() const { return recognised("boost_shuffle"); }
    Item* getBoostDestroyAllBombs() const { return recognised("boost_destroy_all_bombs"); }
    Item* getBoostExtraBombMoves() const { return recognised("boost_extra_bomb_moves"); }
    // All of these in the order of the boosts panel.
    std::vector<Ref<Item>> getLevelBoosts() const;

    // Boosts chosen before a level
    Item* getBoostFiveMoves() const { return recognised("boost_five_moves"); }
    Item* getBoostStartColorRemove() const { return recognised("boost_start_color_remove"); }
    Item* getBoostStartBomb9() const { return recognised("boost_start_bomb9"); }

    // Ways to go on after the last move, dearer with each purchase
    Item* getAddMovesForMoney(int count) const;
    Item* getAddMovesForMoneyWithBoost(int count) const;
    Item* getAddTimesForMoney(int count) const;
    Item* getAddTimesForMoneyWithBoost(int count) const;
    Item* getAddMovesForFriends() const { return recognised("AddMovesForFriends"); }
    Item* getAddMovesForAd() const { return recognised("AddMovesForAvd"); }
    Item* getAddMovesForBuff() const { return recognised("AddMovesBuff"); }
    Item* getAddTimesForFriends() const { return recognised("AddTimesForFriends"); }

    // Others
    Item* getVipGold() const { return recognised("item_talisman_vip_gold"); }
    Item* getVipSilver() const { return recognised("item_talisman_vip_silver"); }
    Item* getVipBronze() const { return recognised("item_talisman_vip_bronze"); }
    Item* getSummoningScroll() const { return summoningScroll.get(); }
    Item* getBossHelp() const { return recognised("boss_help"); }
    Item* getUnknownItem() const { return unknown.get(); }

    // Buffs and energy
    static bool isBuff(const Item& item);
    std::vector<Ref<Item>> getAllBuffs() const;
    std::vector<Ref<Item>> getAllEnergyItems() const;
    static bool isAdEnergy(const Item* item);
    // Items worth offering for a shortfall of energy, the largest first.
    std::vector<Ref<Item>> getMinEnergyItems(int need, size_t count,
                                             const std::vector<Ref<Item>>& exclude = {}) const;
    std::vector<Ref<Item>> getFullRefillEnergyItems(size_t count,
                                                    const std::vector<Ref<Item>>& exclude = {}) const;
    // The largest one comes last; it also joins the caller's exclusions.
    std::vector<Ref<Item>> getItemsForWindow(size_t count, std::vector<Ref<Item>>* exclude = nullptr) const;

    // "12:3|7:1"
    static ItemCounts parseItemCount(const Value& text);
    // "12:3", none for an empty text or an unknown id.
    static Ref<ItemCount> parseOne(const Value& text);
    // The drop map of a reply.
    static ItemCounts parseDrop(const Value& reply);
    static ItemCounts getVectorItemCount(std::initializer_list<Ref<ItemCount>> counts) { return counts; }

private:
    Item* recognised(std::string_view modelId) const;
    Item* byPurchase(int count, std::string_view first, std::string_view second,
                     std::string_view third) const;

    std::map<int, Ref<Item>> all;
    // The last item read under each model id.
    std::map<std::string, Ref<Item>, std::less<>> byModelId;
    Ref<Item> unknown;
    Ref<Item> summoningScroll;
};

}
