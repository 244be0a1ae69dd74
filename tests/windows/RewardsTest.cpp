/*
 * Lets rewards fly and checks when a counter rises, what is held back under a window, and that
 * nothing stays on the stage afterwards. The fixture listens for collected drops and keeps the
 * pieces in arrived, so a test can count what landed apart from what the user's items show. Time
 * moves on with play, and the checks between drop and arrival depend on the length of these waits.
 */
#include "core/Game.h"
#include "gui/collectionItemsPanel/CollectionItems.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/Firework.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "otherutils/EventController.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Items.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {
namespace {

// What flies to the player, from the middle of an empty screen.
class Rewards : public WindowTest {
protected:
    Rewards()
    {
        EventController::addEventListener(
            Game::getInstance(), DropContainer::DROP_COLLECTED,
            Callback([this](Event& event) { arrived.push_back(event.dataAs<Ref<DropMovie>>()); }));
    }
    static DropContainer& layer() { return *Game::getMainContainer()->getDropContainer(); }
    static int shown(const Item* item) { return Game::getUser()->getItems()->getCount(item); }
    static Value reply(const std::vector<std::pair<Item*, int>>& items)
    {
        return Value::record({{"drop", Value::record({{"item", bag(items)}})}});
    }
    int arrivedOf(const Item* item) const
    {
        int sum = 0;
        // Items are compared by address, so item has to be the very object the piece refers to.
        // One piece may stand for several, so the counts are added up and not the pieces.
        for (const Ref<DropMovie>& piece : arrived)
            sum += &piece->getItem() == item ? piece->getItemCount().getCount() : 0;
        return sum;
    }

    std::vector<Ref<DropMovie>> arrived;
};

TEST_F(Rewards, ACounterRisesWhenItsPieceArrives)
{
    layer().dropFromServer(reply({{coins, 80}, {gems, 3}}));
    // The reply is in, yet the counter waits at 20 until the pieces land; then 20 + 80 gives 100.
    EXPECT_EQ(shown(coins), 20);
    EXPECT_EQ(shown(gems), 3);
    play(0.9);
    picture("rewards-fall");
    play(2.5);
    EXPECT_EQ(shown(coins), 100);
    EXPECT_EQ(arrivedOf(coins), 80);
    EXPECT_EQ(arrivedOf(gems), 3);
    // Gems came one by one, and 80 coins in no more than five pieces.
    EXPECT_LE(arrived.size(), 8u);
    // Three single gems and at least one piece of coins make 4.
    EXPECT_GE(arrived.size(), 4u);

    // Over an open window they come only if they are told to.
    arrived.clear();
    make<CommonWindow>()->show();
    play(1);
    layer().dropFromServer(reply({{gems, 1}}));
    layer().dropFromServer(reply({{coins, 2}}), false);
    play(4);
    EXPECT_EQ(arrivedOf(coins), 2);
    EXPECT_EQ(arrivedOf(gems), 0);
    closeWindows();
    play(4);
    EXPECT_EQ(arrivedOf(gems), 1);

    // What is shown ahead of the server goes when that tells the count.
    layer().saveInFake(*make<ItemCount>(Ref(coins), 5));
    EXPECT_EQ(shown(coins), 105);
    // The server's 105 already holds the 5 shown ahead; if they were still added, the counter
    // would be at 110.
    patch({{"items", bag({{coins, 105}})}});
    EXPECT_EQ(shown(coins), 105);

    // Neither a count of 0 nor a missing item makes a piece.
    EXPECT_FALSE(layer().dropItem(*make<ItemCount>(Ref(coins), 0)));
    EXPECT_FALSE(layer().dropItem(*make<ItemCount>(nullptr, 3)));
}

TEST_F(Rewards, PartsOfACollectionFlyToItsCard)
{
    Item* part = nullptr;
    for (const auto& [id, item] : Game::getStaticData()->getItems()->getAll())
        if (!part && item->getCollection())
            part = item.get();
    ASSERT_TRUE(part);
    const CollectionItems& cards = *Game::getMainContainer()->getCollectionItems();
    patch({{"items", bag({{part, 3}})}});
    DropMovie* piece = layer().dropItem(*make<ItemCount>(Ref(part), 1), {}, true);
    // Collected by a direct call, as no touch is made here. The card is up after 0.8 seconds, the
    // piece has landed by 2.3, and the card is gone by 5.3.
    layer().onCollect(*piece);
    play(0.8);
    picture("rewards-card-before");
    ASSERT_EQ(cards.numChildren(), 1);
    play(1.5);
    picture("rewards-card");
    EXPECT_EQ(arrived.size(), 1u);
    play(3);
    EXPECT_EQ(cards.numChildren(), 0);

    // Counted before the icon is added. The test itself takes away the firework and the icon; the
    // prize and the text must leave on their own for the count to be the same again.
    const int onStage = Game::getStage()->numChildren();
    Ref<Quad> icon = Game::getStage()->addChild(make<Quad>(60, 60, 0xFF8800));
    icon->moveTo({600, 300});
    layer().drawPrize(*icon, *make<ItemCount>(Ref(gems), 20));
    layer().dropText(nullptr, "+1 level");
    Ref<Firework> firework = make<Firework>();
    firework->start();
    play(0.6);
    picture("rewards-effects");
    firework->free();
    icon->removeFromParent(true);
    play(4);
    EXPECT_EQ(Game::getStage()->numChildren(), onStage);
}

}
}
