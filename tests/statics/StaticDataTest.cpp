#include "staticData/StaticData.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "staticData/collections/Collections.h"
#include "staticData/drops/Chests.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "staticData/levels/LevelObjects.h"
#include "staticData/levels/Levels.h"
#include "staticData/shop/Shop.h"
#include "staticData/shop/ShopBookmarks.h"
#include "staticData/userLevels/GameLevels.h"
#include "tests/kit/GameTest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;

class StaticDataTest : public GameTest {
protected:
    StaticDataTest() { startGame(); }

    StaticData& load(const Value& reply) { return *Game::initStaticData(reply); }
    StaticData& loadContent()
    {
        static const server::Content content(PROJECT_ROOT "/content");
        const Value reply = content.staticData("en");
        Localization::init(reply["lang"]);
        return load(reply);
    }
    // The least that items, drops and collections need.
    static Value smallReply()
    {
        Value money = Value::record({{"id", 1}, {"#id", "Money1"}});
        Value gems = Value::record({{"id", 2}, {"#id", "Money2"}});
        return Value::record({{"items", Value::list({money, gems})}});
    }
};

TEST_F(StaticDataTest, TheGamesOwnDataBuildsEveryCatalogue)
{
    StaticData& data = loadContent();
    const Items& items = *data.getItems();
    EXPECT_EQ(items.getMoney1Item()->getName(), "Coins");
    for (const Ref<Item>& boost : items.getLevelBoosts())
        ASSERT_TRUE(boost);
    EXPECT_TRUE(items.getAddMovesForMoneyWithBoost(1) && items.getAddTimesForMoney(5) &&
                items.getSummoningScroll());
    EXPECT_EQ(data.getCollections()->getAll().size(), 16u);
    EXPECT_GT(data.getChests()->getCanFindItmes().size(), 20u);
    EXPECT_FALSE(data.getShopBookmarks()->getBookmarks().empty());
    EXPECT_EQ(data.getGameLevels()->getGameLevelById(1000)->getLevel(), 100);
}

TEST_F(StaticDataTest, ItemsReadTheirRecordsAndPrices)
{
    Value reply = smallReply();
    reply["items"].add(Value::record(
        {{"id", 12},
         {"#id", "boost_row"},
         {"icon", ""},
         {"market", 0},
         {"usedrop", Value::record({{"id", 7}, {"prc", 100}})},
         {"in_it", Value::record({{"5", Value::record({{"id", 1}, {"cnt", 50}, {"rcnt", 1}, {"show", 1}})},
                                  {"6", Value::record({{"id", 2}, {"cnt", 2}, {"rcnt", 1}, {"show", 1}})},
                                  {"8", Value::record({{"id", 99}, {"cnt", 2}, {"rcnt", 1}})}})}}));
    reply["items"].add(Value::record({{"id", 13}, {"type", "item_talisman_turns"}, {"val", "moves:3"}}));
    reply["items"].add(Value::record(
        {{"id", 14}, {"type", "item_talisman_turns"}, {"val", "moves:10"}, {"icon", 3}, {"#id", "x"}}));
    reply.set("flash_drops", Value::record({{"7", Value::record({{"1", 100}, {"12", 2}, {"4711", 1}})}}));
    reply.set("market", Value::list({Value::record({{"id", 0}, {"show", 1}, {"skey", 2}}),
                                     Value::record({{"id", 3}, {"show", 1}, {"skey", 1}})}));
    StaticData& data = load(reply);

    Item& boost = *data.getItems()->getByModelId("boost_row");
    ASSERT_EQ(boost.getPrices().size(), 2u);
    EXPECT_EQ(boost.getPriceForOne()->getId(), 6);
    EXPECT_EQ(boost.getPrice1ForOne()->getId(), 5);
    // Drops are read after the items, yet the link holds.
    EXPECT_EQ(boost.getDropWhenUse()->getMoney1(), 100);
    EXPECT_EQ(boost.getDropWhenUse()->getItems(false, true).size(), 1u);
    EXPECT_EQ(data.getShopBookmarks()->getAll()[0]->getId(), 3);
    EXPECT_EQ(data.getShopBookmarks()->getBookmarks()[0]->getItems()[0]->getId(), 5);

    std::vector<Ref<Item>> talismans = data.getItems()->getByType("item_talisman_turns");
    EXPECT_EQ(talismans[0]->getId(), 13);
    EXPECT_EQ(talismans[1]->getModelId(), "");

    ItemCounts counts = Items::parseItemCount("12:3|7:1|1: 2.9|12:x|");
    ASSERT_EQ(counts.size(), 3u);
    EXPECT_EQ(counts[1]->getCount(), 2);
    EXPECT_EQ(counts[2]->getCount(), 0);
}

TEST_F(StaticDataTest, ACollectionWithoutItsResultEndsTheParse)
{
    Value reply = smallReply();
    reply.set("colls", Value::list({Value::record({{"id", 1}, {"#id", "kettle"}, {"resitem", 77}})}));
    try {
        load(reply);
        ADD_FAILURE() << "accepted";
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "[Collection] no item 77 in collection kettle");
    }
}

TEST_F(StaticDataTest, LevelsOfTheProjectSurviveWritingAndReading)
{
    loadContent();
    const server::Content content(PROJECT_ROOT "/content");
    for (const auto& [id, record] : content.levels()) {
        Ref<Level> level = Level::ofServer(record);
        EXPECT_EQ(level->getId(), id);
        const Value written = level->toAmf();
        EXPECT_TRUE(level->copy()->toAmf().equalsDeeply(written)) << id;
        EXPECT_FALSE(level->getTargets().getNeedObjects().empty()) << id;
        for (const Ref<ObjectCount>& target : level->getTargets().getNeedObjects())
            EXPECT_GT(target->getCount(), 0) << id;
    }
}

TEST_F(StaticDataTest, CellsKeepEveryKindsParameters)
{
    StaticData& data = load(smallReply());
    auto object = [](int type, const char* key, Value value) {
        return Value::record({{"object", Value::record({{"type", type}, {key, value}})}});
    };
    const struct {
        Value record;
        int id;
        int state;
        Value writtenType;
    } cases[] = {
        {object(3008, "color", "0:3"), 3008, 3, 3008},
        {object(3008, "color", "5:0"), 3008, 50, 3008},
        {object(3020, "color", "0:2:3"), 3020, 23, 3020},
        {object(103, "value", "dl"), 103, 6, 103},
        {object(112, "value", ""), 111, 2, 112},
        {object(2003, "value", ""), 121, 1, 121},
        {object(43, "value", 9), 43, 9, 43},
        {object(3025, "value", 21), 3025, 21, 3025},
    };
    for (const auto& [record, id, state, writtenType] : cases) {
        LevelCell cell(record, 0, 0);
        ASSERT_TRUE(cell.getLevelObject());
        EXPECT_EQ(cell.getLevelObject()->getId(), id);
        EXPECT_EQ(cell.getLevelObject()->getState(), state) << id;
        const Value written = cell.toAmf()["object"];
        EXPECT_EQ(written["type"].toInt(), writtenType.toInt());
        EXPECT_EQ(written["color"].toText(), record["object"]["color"].toText());
        // The registry's own object is untouched.
        EXPECT_NE(data.getLevelObjects()->getById(43)->getState(), 9);
    }
}

TEST_F(StaticDataTest, ALevelWithoutSpawnersGetsThemWhereColumnsBegin)
{
    load(smallReply());
    auto cell = [](const char* flag) { return Value::record({{flag, true}}); };
    Value portal = Value::record({{"portal", Value::record({{"type", "o"}, {"id", 1}})}});
    Value matrix = Value::list({Value::list({cell("empty"), Value::record()}),
                                Value::list({cell("invisible"), Value::record()}),
                                Value::list({portal, Value::record()})});
    Value record = Value::record({{"id", 1},
                                  {"width", 4},
                                  {"height", 2},
                                  {"matrix", matrix},
                                  {"objectsAvailable", Value::list()},
                                  {"objectsAvailableEase", Value::list({"1:1", "2:0.5"})}});
    Ref<Level> level = Level::ofServer(record);
    std::vector<std::string> spawners;
    for (int x = 0; x < 4; ++x)
        for (int y = 0; y < 2; ++y)
            if (level->getCell(x, y)->isObjectGenerator())
                spawners.push_back(std::to_string(x) + ":" + std::to_string(y));
    EXPECT_THAT(spawners, ElementsAre("0:1", "3:0"));
    EXPECT_EQ(level->getAvailableColors().getColorProbability(2), 0.5);
    EXPECT_FALSE(level->getCell(4, 0));
}

TEST_F(StaticDataTest, PicksFollowTheWeightsOfTheLevel)
{
    StaticData& data = load(smallReply());
    LevelObject* anyChip = data.getLevelObjects()->getById(7);
    Ref<LevelColors> colors = make<LevelColors>();
    colors->add({2, 0.5});
    for (int i = 0; i < 20; ++i) {
        LevelObject* line = data.getLevelObjects()->getById(67)->get(*colors, nullptr, nullptr);
        EXPECT_TRUE(line->getId() > 50 && line->getId() < 67);
        EXPECT_EQ(colors->getRandom({}), 2);
    }
    EXPECT_EQ(colors->getRandom({2}), 2);
    LevelObject::Objects all = static_cast<LevelObjectGroup*>(anyChip)->getObjects();
    EXPECT_EQ(anyChip->get(*colors, &all, nullptr), nullptr);
    EXPECT_EQ(data.getLevelObjects()->getIndexByLevelObject(*data.getLevelObjects()->getById(1033)), 1033);
}

}
}
