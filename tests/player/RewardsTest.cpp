/*
 * Checks when a reward starts to count. The server sends rewards under "drop", sorted by the
 * window that will show them, and coins, gems and experience stay out of the player's counts until
 * checkDrop is called with the name of that window. Totals sent under "items" already include
 * them, so what still waits has to be taken off the total. The tests mix drops, totals and closing
 * windows, and apply the same idea to the level shown, purchases and the news of a full
 * collection.
 */
#include "global/gameEvents/UserDataEvent.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collection.h"
#include "staticData/userLevels/GameLevels.h"
#include "tests/player/PlayerTest.h"
#include "userData/UserPayingData.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// What the player gets, and when it counts. A portal's build plays without a button to press.
class Rewards : public PlayerTest {
protected:
    Rewards() : PlayerTest(BuildType::WEB) {}

    void finishLoad()
    {
        loadArt();
        completeLoad();
        ASSERT_TRUE(Game::isLoaded());
    }

    const Item* coins = items().getMoney1Item();
    const Item* gems = items().getMoney2Item();
    const Item* boost = items().getBoostRow();
};

TEST_F(Rewards, WaitForTheirWindow)
{
    own(coins, 500);
    own(boost, 1);
    auto drop = [](Counts won) { reply({{"drop", Value::record({{"MonsterOutWindow", bag(won)}})}}); };
    drop({{coins, 100}, {boost, 2}});
    EXPECT_EQ(count(boost), 3) << "nothing to wait for";
    EXPECT_EQ(count(coins), 500);
    // A second reward for the same window, also of something new.
    drop({{coins, 10}, {gems, 7}});
    // Both drops for the window are paid together: 500 + 100 + 10 = 610. They are used up by this,
    // so a second call adds nothing.
    player().checkDrop("MonsterOutWindow");
    EXPECT_EQ(count(coins), 610);
    EXPECT_EQ(count(gems), 7);
    EXPECT_EQ(count(boost), 3);
    player().checkDrop("MonsterOutWindow");
    EXPECT_EQ(count(coins), 610);
}

// The server counts them already: its next reply must not count them before their window does.
TEST_F(Rewards, CountOnceWhateverComesMeanwhile)
{
    const Item* experience = items().getExpItem();
    const int needed = Game::getStaticData()->getGameLevels()->getGameLevelById(6)->getExp();
    own(coins, 500);
    own(experience, needed - 5);
    reply({{"drop", Value::record({{"GameWinWindow", bag({{coins, 20}, {experience, 10}})},
                                   {"LevelUpWindow_6", bag({{coins, 70}})}})},
           {"user", Value::record({{"level", 6}})}});
    // The prize once more.
    patch({{"items", bag({{coins, 610}, {experience, 15}})}});
    // The server's 610 is 500 owned, 20 and 70 from the two drops, and 20 for the prize. The drops
    // still wait, so 610 - 90 = 520 is shown.
    EXPECT_EQ(count(coins), 520);
    player().checkDrop("GameWinWindow");
    EXPECT_EQ(count(coins), 540);
    // The server counts experience from level 6 on: needed - 5 + 20, less needed, is 15. Until the
    // level window closes the player is shown at the old level, so needed is added back.
    EXPECT_EQ(count(experience), needed + 15);
    patch({{"items", bag({{coins, 640}, {experience, 20}})}});
    player().checkDrop("LevelUpWindow_6");
    // The total of 640 arrived while 70 of it still waited. With that window closed too, the
    // server's own numbers are shown, with nothing added twice.
    EXPECT_EQ(count(coins), 640);
    EXPECT_EQ(count(experience), 20);
}

TEST_F(Rewards, OfTwoWindowsAddUp)
{
    // The boosts come to 1 + 2 + 3 and the coins to 5 + 10, so closing one window must leave the
    // share of the other in place.
    own(boost, 1);
    reply({{"drop", Value::record({{"GameWinWindow", bag({{boost, 2}, {coins, 5}})},
                                   {"LevelUpWindow_6", bag({{boost, 3}, {coins, 10}})}})}});
    player().checkDrop("GameWinWindow");
    player().checkDrop("LevelUpWindow_6");
    EXPECT_EQ(count(boost), 6);
    EXPECT_EQ(count(coins), 15);
}

TEST_F(Rewards, ShowTheirLevelOnceItsWindowHasClosed)
{
    const Item* experience = items().getExpItem();
    const int needed = Game::getStaticData()->getGameLevels()->getGameLevelById(6)->getExp();
    own(experience, needed + 30);
    EXPECT_EQ(player().getExpMax(), needed);
    reply({{"drop", Value::record({{"LevelUpWindow_6", bag({{coins, 50}})}})},
           {"user", Value::record({{"level", 6}})}});
    EXPECT_EQ(player().getLevel(), 6);
    // Without an argument the level is the server's, while false asks for the one shown, which
    // waits for the window.
    EXPECT_EQ(player().getLevel(false), 5);
    player().checkDrop("LevelUpWindow_6");
    EXPECT_EQ(player().getLevel(false), 6);
    // Moving up uses the experience of the level: needed + 30 less needed leaves 30.
    EXPECT_EQ(count(experience), 30);
    EXPECT_EQ(count(coins), 50);
}

// A collection is announced by what completes it, not by a load that finds it complete.
TEST_F(Rewards, AreNotWhatALoadBrings)
{
    Game::onLoad();
    std::vector<Collection*> full;
    Game::getInstance()->addEventListener(UserDataEvent::COLLECTION_FULL, Callback([&full](Event& event) {
                                              full.push_back(event.dataAs<Ref<Collection>>().get());
                                          }));
    Collection* collection = nullptr;
    // The collection is picked from the content by its properties, so no id is fixed here; the
    // last item that fits decides.
    for (const auto& [id, item] : items().getAll())
        if (item->getCollection() && !item->getChargeOfCollection())
            collection = item->getCollection();
    ASSERT_TRUE(collection);
    Value all = Value::record();
    for (const Ref<ItemCount>& part : collection->getItems())
        all.set(part->getItem()->getId(), part->getCount());
    load({{"items", all}});
    EXPECT_TRUE(full.empty());

    // The load has already made the collection complete, so one more of each part is given. Growth
    // from there still announces it.
    Value parts = Value::record();
    for (const Ref<ItemCount>& part : collection->getItems())
        parts.set(part->getItem()->getId(), part->getCount() + 1);
    patch({{"items", parts}});
    EXPECT_THAT(full, testing::ElementsAre(collection)) << "once for all its parts";
}

// What was bought shows in its window first. Before the game has loaded, that waits too.
TEST_F(Rewards, BoughtForMoneyCountOnceTheirWindowHasClosed)
{
    auto buy = [this](int total) {
        // The total already holds the 5 gems that the drop keeps back: 105 stands for 100 from
        // before and 5 just bought.
        reply({{"payment", bag({{gems, 5}})},
               {"drop", Value::record({{"PayInfoWindow", bag({{gems, 5}})}})},
               {"user", Value::record({{"tpay", NOW}, {"items", bag({{gems, total}})}})}});
    };
    EXPECT_FALSE(player().getPayingData()->isPaying());
    buy(105);
    EXPECT_TRUE(player().getPayingData()->isPaying());
    finishLoad();
    EXPECT_EQ(count(gems), 100);
    player().checkDrop("PayInfoWindow");
    EXPECT_EQ(count(gems), 105);
    // The next purchase works the same way after loading: the total is 110, but 105 is shown until
    // its window closes.
    buy(110);
    EXPECT_EQ(count(gems), 105);
    player().checkDrop("PayInfoWindow");
    EXPECT_EQ(count(gems), 110);
}

}
}
