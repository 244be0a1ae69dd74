/*
 * Builds the static data from JSON, or from the project's content, and checks the links between
 * its catalogues. Items are read by id, and collections, drops and chests refer to them, so the
 * tests look at both ends of such a link and at ids that lead nowhere. A missing part is skipped,
 * whereas a collection without its result item ends the parse with an exception.
 */
#include "staticData/StaticData.h"
#include "server/content/Content.h"
#include "staticData/collections/Collections.h"
#include "staticData/drops/Chests.h"
#include "staticData/drops/Drops.h"
#include "staticData/shop/ShopBookmarks.h"
#include "staticData/userLevels/GameLevels.h"
#include "tests/statics/StaticsTest.h"
#include "userData/UserData.h"

namespace quenbrook {
namespace {

using StaticDataTest = StaticsTest;

TEST_F(StaticDataTest, TheGamesOwnDataBuildsEveryCatalogue)
{
    const Value reply = server::Content(PROJECT_ROOT "/content").staticData("en");
    // The texts are set before the catalogues are built, so that names such as "Coins" can be
    // found.
    Localization::init(reply["lang"]);
    StaticData& data = *Game::initStaticData(reply);
    const Items& items = *data.getItems();
    EXPECT_EQ(items.getMoney1Item()->getName(), "Coins");
    for (const Ref<Item>& boost : items.getLevelBoosts())
        ASSERT_TRUE(boost);
    EXPECT_TRUE(items.getAddMovesForMoneyWithBoost(1) && items.getAddTimesForMoney(5) &&
                items.getSummoningScroll());
    EXPECT_EQ(data.getCollections()->getAll().size(), 16u);
    EXPECT_GT(data.getChests()->getCanFindItmes().size(), 20u);
    EXPECT_FALSE(data.getShopBookmarks()->getBookmarks().empty());
    EXPECT_EQ(data.getGameLevels()->getGameLevelById(1000)->getLevel(), 200);
}

TEST_F(StaticDataTest, ACollectionWithoutItsResultEndsTheParse)
{
    try {
        // Collection 1 is complete and links item 12 before collection 2 fails on item 77. Its
        // result, item 1, is one of the currencies that load adds.
        load(R"([{"id": 12}])", R"({"colls": [{"id": 1, "resitem": 1, "need_items": [{"id": 12, "cnt": 1}]},
                                              {"id": 2, "#id": "kettle", "resitem": 77}]})");
        ADD_FAILURE() << "accepted";
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "[Collection] no item 77 in collection kettle");
    }
    // What was read before stays, without a link to what is gone.
    EXPECT_EQ(item(12).getCollection(), nullptr);
    // The failed catalogue is not kept, so item 12 must not point to a collection from it either.
    EXPECT_EQ(Game::getStaticData()->getCollections(), nullptr);
}

TEST_F(StaticDataTest, CollectionsCountTheirPartsAndTellTheirPrize)
{
    Localization::init(json(R"({"item_7": "Key", "money1_value": "@1 coins", "shtuka_four": "pieces"})"));
    // Item 404 is unknown, so its 8 pieces do not count and the maximum is 3 + 2 = 5. Of the
    // spec_items only item 10 is left, as 0 and 405 match no item.
    StaticData& data = load(R"([{"id": 7}, {"id": 9}, {"id": 10}, {"id": 11}])", R"({
        "flash_drops": {"5": {"7": 2, "1": 30}},
        "colls": [{"id": 3, "#id": "crown", "type": 2, "resitem": 11, "drop": [{"id": 5}, {"id": 6}],
                   "need_items": {"a": {"id": 7, "cnt": 3}, "b": {"id": 404, "cnt": 8}, "c": {"id": 9, "cnt": 2}},
                   "spec_items": [{"id": 0, "cnt": 1}, {"id": 10, "cnt": 4}, {"id": 405, "cnt": 1}]}]})");
    const Collection& crown = *data.getCollections()->getById(3);
    EXPECT_EQ(crown.getFoundItemsMax(), 5);
    EXPECT_EQ(crown.getItems().size(), 2u);
    EXPECT_EQ(crown.getCharge().size(), 1u);
    EXPECT_EQ(crown.getNeedChargeCountByItem(item(10)), 4);
    EXPECT_TRUE(wasLogged("No item 404 in collection crown"));
    EXPECT_EQ(item(9).getCollection(), &crown);
    EXPECT_EQ(item(10).getChargeOfCollection(), &crown);
    EXPECT_EQ(item(11).getResultOfCollection(), &crown);
    // Drop 5 gives the text and the undefined drop 6 adds nothing. The currency uses its own
    // pattern, with 30 in place of @1, and comes first although it is listed second.
    EXPECT_EQ(crown.getBonusText(), "30 coins, Key (2 pieces)");

    Game::initUser(json(R"({"user": {"items": {"7": 10, "9": 1}}})"));
    // Surplus pieces do not make up for others: of 10 keys only the needed 3 count, plus 1 of item
    // 9, which makes 4.
    EXPECT_EQ(crown.getFoundItemsCount(), 4);
}

TEST_F(StaticDataTest, ChestsListEachOfTheirThingsOnce)
{
    // Chest 1 is taken before chest 3 despite the order in the text. Its drop 1 yields item 8, but
    // neither the currency nor items_need_monsters, and the unknown drop 404 is passed over. Chest
    // 3 then adds item 7, while item 8 is already listed.
    const StaticData& data = load(R"([{"id": 7}, {"id": 8}, {"id": 9, "#id": "items_need_monsters"}])",
                                  R"({"flash_drops": {"1": {"1": 5, "8": 1, "9": 1}, "2": {"7": 1, "8": 1}},
                 "chests": {"3": {"rwrds": [{"id": 2}]}, "1": {"rwrds": [{"id": 1}, {"id": 404}]}}})");
    EXPECT_THAT(data.getChests()->getCanFindItmes(), testing::ElementsAre(Ref(&item(8)), Ref(&item(7))));
}

}
}
