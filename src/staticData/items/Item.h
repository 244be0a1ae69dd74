#pragma once

#include "platform/base/Run.h"
#include "staticData/items/GiftInfo.h"
#include "staticData/items/ItemCount.h"

#include <optional>
#include <string>

namespace quenbrook {

class Area;
class Clip;
class Collection;
class Drop;
class Monster;
class Quest;
class ShopItem;
class TextureCache;
class UserAdType;

// One entry of the item catalogue: currencies, boosters, buffs, parts, boxes, quest objects. It is read
// only, but for the links that later catalogues add while the same static data is read.
class Item : public Counted {
public:
    // Model ids of items that the game handles by name
    static constexpr auto NULL_ITEM = "null";
    static constexpr auto MONEY1 = "Money1";
    static constexpr auto MONEY2 = "Money2";
    static constexpr auto PVP_MONEY = "pvp_coin";
    static constexpr auto ANIMAL_MONEY = "crystal";
    static constexpr auto PVP_MEDAL_BRONZE = "pvp_medal_bronze";
    static constexpr auto PVP_MEDAL_SILVER = "pvp_medal_silver";
    static constexpr auto PVP_MEDAL_GOLD = "pvp_medal_gold";
    static constexpr auto EXP = "Exp";
    static constexpr auto ENERGY = "Energy";
    static constexpr auto UNKNOWN = "unknown_item";
    static constexpr auto AD_ENERGY_ITEM = "item_energy_5";

    // A type: its value is added to the moves of a level.
    static constexpr auto ADD_MOVES = "addmoves";

    static constexpr int ITEM_WIDTH = 128;
    static constexpr int ITEM_HEIGHT = 128;
    // Shared by all small pictures that are loaded one by one.
    static const PerRun<Ref<TextureCache>> CACHE;

    explicit Item(const Value& record);
    ~Item() override;

    // What the record says
    int getId() const { return id; }
    // Empty when the item has an icon id.
    const std::string& getModelId() const { return modelId; }
    int getIconId() const { return iconId; }
    const std::string& getType() const { return type; }
    // As a whole number; a record or a text that is no number gives 0.
    int getValue() const { return value.toInt(); }
    const Value& getObjectValue() const { return value; }
    bool getIsRelativeValue() const { return isRelativeValue; }
    int getShopBookmarkId() const { return shopBookmarkId; }
    int getInventoryBookmarkId() const { return inventoryBookmarkId; }
    int getNeedLevel() const { return needLevel; }
    int getTimeAction() const { return timeaction; }
    int getResetTime() const { return resetTime; }
    double getMoneySN() const { return moneySN; }
    bool canBuyAndWishAfterWasInInventory() const { return buyAndWishAfterWasInInventory; }

    // Prices, those paid in Money2 first
    const std::vector<Ref<ShopItem>>& getPrices() const { return prices; }
    bool canBuy() const { return !prices.empty(); }
    ShopItem* getPriceForOne() const;
    ShopItem* getPrice1ForOne() const;
    ShopItem* getPrice2ForOne() const;
    ShopItem* getPriceById(int priceId) const;
    const GiftInfo* getGiftInfo() const { return giftInfo ? &*giftInfo : nullptr; }
    bool canAskFriends() const { return giftInfo.has_value(); }

    // The advert placement that gives this item
    const UserAdType* getAdType() const { return adType; }
    int getAdRewardDropCount() const { return adType ? adRewardDropCount : 0; }
    bool isAdAvailable() const;

    // Currencies and counters, as against things that lie in the inventory.
    bool isBase() const;
    bool needShowInDrop() const;
    bool isAvailable() const { return true; }
    bool isStillLockedByQuest() const;

    // Links to other catalogues
    Drop* getDropWhenUse() const;
    Monster* getMonsterWhereCanGet() const;
    Collection* getCollection() const { return collection.get(); }
    Collection* getChargeOfCollection() const { return chargeOfCollection.get(); }
    Collection* getResultOfCollection() const { return resultOfCollection.get(); }
    const std::vector<Weak<Quest>>& getInitQuests() const { return quests; }

    // Shown to the player
    Ref<Clip> getIcon(double scale = 1, bool boostBack = false) const;
    static Ref<Clip> loadIcon(const std::string& path, double width, double scale = 1);
    std::string getName() const;
    std::string toString() const { return getName(); }
    std::string getDescription(bool needAdvancedDesc = true) const;
    std::string getDescShort() const;
    std::string getHintDescription(bool needCommonDesc = true, bool forcedShowDropHint = false) const;
    std::string whereCanGetText() const;

    // Called while the static data is read
    void parsePrices(const Value& record);
    void setRewardForAd(int adId, int count);
    void setCollection(Collection* value);
    void setChargeOfCollection(Collection* value);
    void setResultOfCollection(Collection* value);
    void addArea(Area& area);
    void addInitQuest(Quest& quest);
    // When the catalogues go: prices own the items that they ask for.
    void free();

private:
    void readValue(const Value& record);
    Monster* findMonster() const;
    std::string clipName() const;
    std::string picturePath(const std::string& clip) const;
    std::string dropText(const Drop& drop) const;
    std::string neededByText() const;
    std::vector<std::string> sources() const;
    template <typename Test>
    ShopItem* findPrice(Test test) const;

    int id;
    std::string modelId;
    int iconId;
    int shopBookmarkId = -1;
    int inventoryBookmarkId = -1;
    std::string type;
    std::vector<Weak<Quest>> quests;
    // Drops are read after the items: only their ids are kept, and looked up when asked.
    int dropWhenUseId = 0;
    int shownDropId = 0;
    Value value;
    int timeaction;
    int needLevel;
    double moneySN;
    int resetTime;
    Weak<Collection> collection;
    std::optional<GiftInfo> giftInfo;
    Weak<Collection> resultOfCollection;
    Weak<Collection> chargeOfCollection;
    bool buyAndWishAfterWasInInventory;
    bool showDropInHint;
    std::vector<Weak<Area>> areas;
    bool isRelativeValue;
    std::vector<int> dropedFromMonsters;
    mutable std::optional<Weak<Monster>> monsterDrop;
    const UserAdType* adType = nullptr;
    int adRewardDropCount = 0;
    std::vector<Ref<ShopItem>> prices;
};

}
