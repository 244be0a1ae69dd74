#include "staticData/drops/Drops.h"
#include "staticData/shop/InventoryBookmarks.h"
#include "staticData/shop/Shop.h"
#include "staticData/shop/ShopBookmarks.h"
#include "tests/statics/StaticsTest.h"
#include "userData/UserData.h"

namespace quenbrook {
namespace {

using testing::ElementsAre;

class ItemsTest : public StaticsTest {
protected:
    static void startPlayer(std::string_view user) { Game::initUser(Value::record({{"user", json(user)}})); }
    static std::vector<int> idsOf(const std::vector<Ref<Item>>& items)
    {
        std::vector<int> ids;
        for (const Ref<Item>& item : items)
            ids.push_back(item->getId());
        return ids;
    }
    static std::vector<int> idsOf(const std::vector<Ref<ShopItem>>& offers)
    {
        std::vector<int> ids;
        for (const Ref<ShopItem>& offer : offers)
            ids.push_back(offer->getId());
        return ids;
    }
};

TEST_F(ItemsTest, ReadTheirRecordsAndPrices)
{
    StaticData& data = load(R"([
        {"id": 12, "#id": "boost_row", "icon": "", "market": 0, "usedrop": {"id": 7, "prc": 100},
         "in_it": {"5": {"id": 1, "cnt": 50, "rcnt": 1, "show": 1},
                   "6": {"id": 2, "cnt": 2, "rcnt": 1, "show": 1},
                   "8": {"id": 99, "cnt": 2, "rcnt": 1},
                   "9": {"id": 1, "cnt": 20, "rcnt": 5}}},
        {"id": 13, "type": "item_talisman_turns", "val": "moves:10"},
        {"id": 14, "type": "item_talisman_turns", "val": "moves:9", "icon": 3, "#id": "x"},
        {"id": 15, "type": "item_talisman_turns", "val": "moves:3", "val_ehrg": 7},
        {"id": 16, "type": "money2_bonus", "val": 0.3}, {"id": 17, "type": "money2_bonus", "val": 0.1}])",
                            R"({"flash_drops": {"7": {"1": 100, "12": 2, "4711": 1}},
         "market": [{"id": 0, "show": 1, "skey": 2}, {"id": 3, "show": 1, "skey": 1}],
         "adverts": [{"id": 6, "drop_item": 12, "cnt": 2}, {"id": 6, "drop_item": 13, "cnt": 0}]})");

    EXPECT_EQ(idsOf(item(12).getPrices()), (std::vector{6, 5, 9}));
    EXPECT_EQ(item(12).getPriceForOne()->getId(), 6);
    EXPECT_EQ(item(12).getPrice1ForOne()->getId(), 5);
    // Drops are read after the items, yet the link holds.
    EXPECT_EQ(item(12).getDropWhenUse()->getMoney1(), 100);
    EXPECT_EQ(item(12).getDropWhenUse()->getItems(false, true).size(), 1u);
    EXPECT_TRUE(wasLogged("No item 4711 in drop 7"));
    EXPECT_EQ(data.getShopBookmarks()->getAll()[0]->getId(), 3);
    EXPECT_EQ(idsOf(data.getShopBookmarks()->getBookmarks().at(0)->getItems()), (std::vector{5, 6}));

    EXPECT_EQ(item(12).getAdRewardDropCount(), 2);
    EXPECT_EQ(item(13).getAdType(), nullptr);

    EXPECT_EQ(idsOf(data.getItems()->getByType("item_talisman_turns")), (std::vector{15, 14, 13}));
    EXPECT_EQ(idsOf(data.getItems()->getByType("money2_bonus")), (std::vector{17, 16}));
    EXPECT_EQ(item(14).getModelId(), "");
    EXPECT_EQ(item(13).getObjectValue()["type"].toText(), "moves");
    EXPECT_EQ(item(13).getValue(), 0);
    EXPECT_EQ(item(15).getValue(), 7);
}

TEST_F(ItemsTest, TheDropOfABoxIsTheFirstThatThereIs)
{
    load(R"([{"id": 20, "boxdrop": {"id": 7}, "usedrop": [{"id": 5, "prc": 99}, {"id": 8, "prc": 100}]},
             {"id": 21, "boxdrop": {"id": 404}, "usedrop": [{"id": 8, "prc": 100}]},
             {"id": 22, "boxdrop": {"id": 7}, "usedrop": {"id": 404, "prc": 1}},
             {"id": 23}])",
         R"({"flash_drops": {"5": {}, "7": {}, "8": {}}})");
    EXPECT_EQ(item(20).getDropWhenUse()->getId(), 7);
    EXPECT_EQ(item(21).getDropWhenUse()->getId(), 8);
    EXPECT_EQ(item(22).getDropWhenUse(), nullptr);
    EXPECT_EQ(item(23).getDropWhenUse(), nullptr);
}

TEST_F(ItemsTest, GiftsCostWhatTheirRecordSays)
{
    load(
        R"([{"id": 20, "gifttype": 0, "giftlevel": 4, "giftprice": [{"id": 1, "count": 5}, {"id": 2, "count": 1}]},
             {"id": 21, "gifttype": 0},
             {"id": 22, "gifttype": 7, "giftprice": [{"id": 404, "count": 5}]},
             {"id": 23, "giftprice": [{"id": 1, "count": 5}]}])");
    const GiftInfo& gift = *item(20).getGiftInfo();
    EXPECT_EQ(gift.getType(), GiftType::MONEY);
    EXPECT_EQ(gift.getLevel(), 4);
    EXPECT_EQ(gift.getPrice()->getItem(), &item(1));
    EXPECT_EQ(gift.getPrice()->getCount(), 5);
    EXPECT_EQ(item(21).getGiftInfo()->getType(), GiftType::FREE);
    EXPECT_EQ(item(22).getGiftInfo()->getType(), GiftType::INVENTORY);
    EXPECT_EQ(item(22).getGiftInfo()->getPrice()->getItem(), nullptr);
    EXPECT_FALSE(item(23).canAskFriends());
}

TEST_F(ItemsTest, ListsOfItemsComeAsTextOrAsDrop)
{
    load(R"([{"id": 12}])");
    auto countsOf = [](const ItemCounts& counts) {
        std::vector<std::pair<int, int>> result;
        for (const Ref<ItemCount>& entry : counts)
            result.push_back({entry->getItem()->getId(), entry->getCount()});
        return result;
    };
    using Counts = std::vector<std::pair<int, int>>;
    EXPECT_EQ(countsOf(Items::parseItemCount("12:3|7:1|1: 2.9:4|12|2147483647:x|")),
              (Counts{{12, 3}, {1, 2}, {12, 0}, {2147483647, 0}}));
    EXPECT_TRUE(wasLogged("item not found 7"));
    EXPECT_EQ(countsOf(Items::parseItemCount({})), Counts());
    EXPECT_EQ(countsOf(Items::parseDrop(json(R"({"drop": {"item": {"12": 2, "7": 1, "1": 50}}})"))),
              (Counts{{12, 2}, {1, 50}}));
    EXPECT_EQ(countsOf(Items::parseDrop({})), Counts());
    EXPECT_EQ(countsOf({Items::parseOne("12:3")}), (Counts{{12, 3}}));
    for (const char* none : {"7:1", "12", ""})
        EXPECT_FALSE(Items::parseOne(none)) << none;
}

TEST_F(ItemsTest, EnergyIsOfferedByWhatThePlayerNeeds)
{
    const Items& items = *load(R"([
        {"id": 20, "type": "energy_recovery", "val": 20, "in_it": {"1": {"id": 1, "cnt": 1, "rcnt": 1}}},
        {"id": 30, "type": "energy_recovery", "val": 30, "in_it": {"2": {"id": 1, "cnt": 1, "rcnt": 1}}},
        {"id": 31, "type": "energy_recovery", "val": 35},
        {"id": 50, "type": "energy_recovery", "val": 50, "val_unit": "prc", "in_it": {"3": {"id": 1, "cnt": 1, "rcnt": 1}}},
        {"id": 60, "type": "energy_recovery", "val": 60, "in_it": {"4": {"id": 1, "cnt": 1, "rcnt": 1}}},
        {"id": 61, "type": "energy_recovery", "val": 61, "level": 9, "in_it": {"5": {"id": 1, "cnt": 1, "rcnt": 1}}},
        {"id": 90, "type": "energy_recovery", "val": 90, "in_it": {"6": {"id": 1, "cnt": 1, "rcnt": 1}}}])")
                              .getItems();
    startPlayer(R"({"level": 5, "maxenrg": 200, "items": {"31": 1}})");
    EXPECT_EQ(idsOf(items.getMinEnergyItems(60, 9)), (std::vector{50, 60, 31, 30}));
    EXPECT_EQ(idsOf(items.getMinEnergyItems(60, 2)), (std::vector{50, 60}));

    // Half of 200 is more than 90.
    std::vector<Ref<Item>> excluded;
    EXPECT_EQ(idsOf(items.getItemsForWindow(3, &excluded)), (std::vector{90, 60, 50}));
    EXPECT_EQ(idsOf(excluded), (std::vector{50}));
}

TEST_F(ItemsTest, WithoutEnergyForSaleNoneIsOffered)
{
    const Items& items = *load(R"([{"id": 30, "type": "energy_recovery", "val": 30}])").getItems();
    startPlayer("{}");
    std::vector<Ref<Item>> excluded;
    EXPECT_TRUE(items.getItemsForWindow(3, &excluded).empty());
    EXPECT_TRUE(excluded.empty());
}

TEST_F(ItemsTest, OffersFollowThePlayersPriceGroup)
{
    const Shop& shop = *load(R"([{"id": 12, "level": 3}])", R"({"shop": {
        "a": {"id": 1, "item": 12, "it_in": {"x": {"id": 2, "cnt": 2}}, "cnt": 1, "discount": 10,
              "it_in2": {"x": {"id": 2, "cnt": 3000000}}, "cnt2": 4},
        "b": {"id": 2, "item": 12, "it_in": {"x": {"id": 1, "cnt": 100}}, "cnt": 5},
        "c": {"id": 3, "item": 12, "it_in": {"x": {"id": 1, "cnt": 7}}, "cnt": 6, "cnt2": 7},
        "d": {"id": 4, "item": 404, "cnt": 1}}})")
                            .getShop();
    EXPECT_EQ(idsOf(shop.getAllByItemId(12)), (std::vector{3, 2, 1}));
    EXPECT_EQ(shop.getByItem(item(12))->getDiscount(), 10);
    EXPECT_EQ(shop.getById(4)->getName(), "");

    startPlayer(R"({"grp": 2})");
    // An offer without a price is the cheapest.
    EXPECT_EQ(idsOf(shop.getAllByItemId(12)), (std::vector{3, 2, 1}));
    EXPECT_EQ(shop.getById(3)->getPrice(), nullptr);
    EXPECT_EQ(shop.getById(1)->getBuyCount(), 4);
    EXPECT_EQ(shop.getById(2)->getBuyCount(), 5);
}

TEST_F(ItemsTest, TheInventoryShowsWhatThePlayerOwns)
{
    const InventoryBookmarks& tabs =
        *load(
             R"([{"id": 12, "bag": 1}, {"id": 11, "bag": 1}, {"id": 13, "bag": 1}, {"id": 14, "bag": 3}])",
             R"({"bag": [{"id": 3, "show": 1, "skey": 2}, {"id": 2, "skey": 0}, {"id": 1, "show": 1, "skey": 1}]})")
             .getInventoryBookmarks();
    ASSERT_EQ(tabs.getAllToShow().size(), 2u);
    EXPECT_EQ(tabs.getAllToShow()[0]->getId(), 3);
    EXPECT_TRUE(tabs.getById(1)->getItems().empty());

    startPlayer(R"({"items": {"12": 5, "13": 0, "11": 1, "14": 1}})");
    ItemCounts owned = tabs.getById(1)->getItems();
    ASSERT_EQ(owned.size(), 2u);
    EXPECT_EQ(owned[0]->getItem(), &item(11));
    EXPECT_EQ(owned[1]->getCount(), 5);
}

TEST_F(ItemsTest, TextsTellWhatABoxHoldsAndWhereThingsAre)
{
    Localization::init(
        json(R"({"item_12": "Key", "item_13": "Box", "item_desc_13": "Open me", "item_14": "Crown",
        "money1_value": "@1 coins", "shtuka_one": "piece", "shtuka_four": "pieces", "shtuka_many": "pieces",
        "whereToFind": "Look here:", "chargeBuyInStore": "the shop", "relicHint": "Made of @1",
        "itemHintNotAvailableNow": "Not yet"})"));
    load(R"([{"id": 12, "market": 1}, {"id": 13, "type": "10", "showdrop": 1, "boxdrop": {"id": 7}},
             {"id": 14, "market": 0}, {"id": 15, "qdrop": 1, "market": 1}])",
         R"({"flash_drops": {"7": {"1": 50, "12": 2}}, "colls": [{"id": 1, "resitem": 14}]})");
    EXPECT_EQ(item(13).getHintDescription(), "Open me\n\n • 50 coins\n • Key (2 pieces)");
    EXPECT_EQ(item(13).getDescription(), "Open me");
    EXPECT_EQ(item(12).whereCanGetText(), "Look here:\n • the shop");
    EXPECT_EQ(item(14).whereCanGetText(), "Made of Crown");
    startPlayer("{}");
    EXPECT_EQ(item(15).whereCanGetText(), " • Not yet");
}

TEST_F(ItemsTest, AFullBoxListsNamesOnly)
{
    Localization::init(json(R"({"money1_value": "@1 coins"})"));
    Value items = Value::list({json(R"({"id": 100, "type": "10", "boxdrop": {"id": 7}})")});
    Value contents = Value::record({{"1", 50}});
    std::string names;
    for (int id = 10; id < 35; ++id) {
        items.add(Value::record({{"id", id}}));
        contents.set(id, 1);
        names += ", @item_" + std::to_string(id);
    }
    load(Json::write(items), Json::write(Value::record({{"flash_drops", Value::record({{"7", contents}})}})));
    EXPECT_EQ(item(100).getHintDescription(false, true), " • 50 coins" + names);
    EXPECT_EQ(item(100).getHintDescription(false), "");
}

}
}
