#include "staticData/shop/ShopItem.h"
#include "tests/player/PlayerTest.h"
#include "userData/items/UserItems.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Using and buying in a loaded game.
class Shopping : public PlayerTest {
protected:
    Shopping() : PlayerTest(BuildType::WEB)
    {
        loadArt();
        completeLoad();
    }
    UserItems& bag() { return *player().getItems(); }

    Callback<> tell = Callback([this] { ++told; });
    int told = 0;
};

TEST_F(Shopping, UsesOnlyWhatIsThere)
{
    Item& boost = *items().getBoostRow();
    own(&boost, 2);
    EXPECT_FALSE(bag().itemUse(boost, 3, tell));
    EXPECT_TRUE(bag().itemUse(boost, 2, tell));
    play(1);
    EXPECT_EQ(sent("itemuse").size(), 1u);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(count(&boost), 2) << "until the reply says otherwise";
}

// Whoever asked for a reward hears only of what was bought.
TEST_F(Shopping, BuysWhatItCanPay)
{
    Ref<ShopItem> position;
    for (const auto& [id, item] : items().getAll())
        if (!position)
            position = Ref(item->getPrice1ForOne());
    ASSERT_TRUE(position);
    const ItemCount& price = *position->getPrice();
    own(price.getItem(), price.getCount() * 2 - 1);
    bag().itemBuy(*position, 2, tell);
    play(1);
    EXPECT_THAT(sent("itembuy"), IsEmpty());
    own(price.getItem(), price.getCount() * 2);
    answer("itembuy", Value::record({{"error", "closed"}}));
    bag().itemBuy(*position, 2, tell);
    play(1);
    bag().buyShopItem(*position, 1, tell);
    play(1);
    EXPECT_THAT(sent("itembuy"), ElementsAre(HasSubstr("cnt=2"), HasSubstr("drop=1")));
    EXPECT_EQ(told, 0) << "of a refused purchase";
    answer("itembuy", Value::record());
    bag().itemBuy(*position, 1, tell);
    play(1);
    bag().buyShopItem(*position, 1, tell);
    play(1);
    EXPECT_EQ(told, 2);
}

}
}
