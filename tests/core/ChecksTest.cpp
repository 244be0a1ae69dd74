#include "global/GameChecks.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemCount.h"
#include "staticData/items/Items.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

class Checks : public GameTest {
protected:
    Checks()
    {
        startGame();
        static const server::Content content(PROJECT_ROOT "/content");
        Game::initStaticData(content.staticData("en"));
        Game::initUser(Value::record());
        Game::onLoad();
        coins = Ref(Game::getStaticData()->getItems()->getMoney1Item());
    }

    GameChecks& checks() { return *Game::getChecks(); }

    Ref<Item> coins;
    int calls = 0;
    Callback<> count = Callback([this] { ++calls; });
};

TEST_F(Checks, APlayerWithNothingPaysNothing)
{
    EXPECT_TRUE(GameChecks::energy(0, count));
    EXPECT_FALSE(GameChecks::energy(1, count));
    EXPECT_EQ(calls, 1);

    Ref<ItemCount> free = make<ItemCount>(coins, 0), one = make<ItemCount>(coins, 1);
    EXPECT_TRUE(checks().price(*free, {.onEnough = count}));
    EXPECT_FALSE(checks().price(*one, {.showInfoWindow = false, .onEnough = count}));
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(checks().priceVector({}));
    EXPECT_FALSE(checks().priceVector({free, one}, false));

    EXPECT_TRUE(checks().enaughItem(nullptr, 5));
    EXPECT_FALSE(checks().enaughItem(one.get()));
    EXPECT_TRUE(checks().money(1, 0));
    EXPECT_FALSE(checks().money(1, 1));
}

}
}
