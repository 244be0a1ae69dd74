/*
 * Opens the windows that sell a missing boost or item and follows a purchase through refusal,
 * success and closing. The fixture's two counters are raised by the callbacks handed to the boost
 * windows, so a test can tell a purchase from a mere closing. Replies are set before each tap,
 * first an error and then an empty record, and the requests are counted afterwards. One test
 * replaces the static data and the player to bring in a pack for real money.
 */
#include "global/controllers/MainController.h"
#include "gui/components/CommonWindow.h"
#include "gui/windows/BoostAddWindow.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/BuyItemsWindow.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/items/UserItems.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// What the player lacks is sold where he needs it.
class Shortage : public WindowTest {
protected:
    using WindowTest::WindowTest;

    static Items& items() { return *Game::getStaticData()->getItems(); }
    void openBoost()
    {
        BoostAddWindowOffer2::of(*items().getBoostRow(), Callback([this] { ++bought; }),
                                 Callback([this] { ++closed; }));
        waitForWindow();
    }

    int bought = 0;
    int closed = 0;
};

TEST_F(Shortage, ABoostIsSoldInPacks)
{
    patch({{"items", bag({{gems, 30}})}});
    openBoost();
    picture("boost-offer");
    // While one such window is open, a further call gives back nothing instead of stacking
    // another.
    EXPECT_FALSE(BoostAddWindowOffer2::of(*items().getBoostRow(), {})) << "a second one";
    answer("shopbuy", Value::record({{"error", "no money"}}));
    tap("x4");
    EXPECT_EQ(bought, 0) << "refused";
    // A refusal must leave the window open, since the next tap is made in the same one.
    ASSERT_TRUE(topWindow());
    answer("shopbuy", Value::record());
    tap("x4");
    // Success calls both callbacks once: the purchase is reported and the window closes as well.
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(topWindow());
    ASSERT_THAT(sent("shopbuy"), SizeIs(2));
    EXPECT_EQ(sent("shopbuy")[1]["shopid"], "1022");
    checkClosing([this] { openBoost(); });
}

TEST_F(Shortage, RealMoneyBuysTheLastPack)
{
    const server::Content content(PROJECT_ROOT "/content");
    const Value data = content.staticData("en");
    // The loop variable is const, yet set changes the record inside data. This has to happen
    // before initStaticData reads it, and the bank id 900 must match the pack given to the player
    // below.
    for (const Value& offer : data["shop"].values())
        if (offer["id"].toInt() == 1021)
            offer.set("bank", "900");
    Game::initStaticData(data);
    const Value pack = Value::record({{"id", "900"}, {"item", 102}, {"val", 20}, {"soc_val", 4.99}});
    const Value user = Value::record(
        {{"bank", Value::record({{"900", pack}})}, {"bank_pos", Value::record({{"900", Value::record()}})}});
    loadPlayer(Value::record({{"tm", NOW}, {"user", user}}));
    openStore();
    openBoost();
    picture("boost-offer-money");
    // Compares the left edges on the stage: the pack for money stands to the right of x12, at the
    // end of the row.
    EXPECT_LT(findText(*topWindow(), "x12")->localToGlobal({}).x,
              findText(*topWindow(), "x20")->localToGlobal({}).x);
    tap("x20");
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(bought, 0) << "the pieces come with the payment";
}

TEST_F(Shortage, NobodyPaysMoreThanHeHas)
{
    // No gems are added here, unlike in the tests that buy, so the tap ends before a request is
    // made.
    openBoost();
    tap("x12");
    EXPECT_THAT(sent("shopbuy"), IsEmpty());
    EXPECT_EQ(bought, 0);
}

TEST_F(Shortage, ABoostInALevelIsOnePack)
{
    patch({{"items", bag({{gems, 30}})}});
    // Kept as a lambda because checkClosing needs to open the same window again.
    auto open = [this] {
        BoostAddWindow::of(*items().getBoostRow(), Callback([this] { ++bought; }),
                           Callback([this] { ++closed; }));
    };
    open();
    play(2);
    picture("boost-one");
    EXPECT_FALSE(BoostAddWindow::of(*items().getBoostRow(), {})) << "a second one";
    answer("itembuy", Value::record({{"error", "no money"}}));
    tap("btn");
    EXPECT_EQ(bought, 0) << "refused";
    answer("itembuy", Value::record());
    tap("btn");
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(closed, 1);
    checkClosing(open);
}

TEST_F(Shortage, MissingPiecesAreBoughtTogether)
{
    Item& syrup = *items().getById(451);
    std::vector<int> chosen;
    auto open = [&](int count) {
        // The callback writes into chosen by reference, so the vector has to outlive the window.
        BuyItemsWindow::of(syrup, count, Callback([&chosen](const ShopItemCount& pack) {
                               chosen.push_back(pack.getCount());
                           }));
        play(2);
    };
    open(5);
    picture("missing-pieces");
    tap("For 10");
    EXPECT_FALSE(topWindow());
    // Asking for 0 pieces still offers one: "For 2" reports a pack of 1, as "For 10" reported the
    // 5 asked for before.
    open(0);
    tap("For 2");
    EXPECT_THAT(chosen, testing::ElementsAre(5, 1));
    checkClosing([&] { BuyItemsWindow::of(syrup, 1, {}); });
}

TEST_F(Shortage, AnAdvertStandsBeforeThePrice)
{
    patch({{"adverts", Value::record({{"14", 1}})}});
    BuyItemsWindow::of(*items().getById(421), 1, {});
    play(2);
    picture("missing-card");
}

TEST_F(Shortage, WhatNobodySellsIsToldSo)
{
    BuyItemsWindow::of(*items().getById(431), 1, {});
    play(2);
    picture("missing-key");
    // The call is the same as for a sold item, so the class name shows that another window took
    // its place.
    EXPECT_EQ(topWindow()->getClassName(), "InfoWindow");
}

}
}
