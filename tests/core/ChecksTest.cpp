#include "gui/windows/bank/BankWindow.h"
#include "staticData/items/ItemCount.h"
#include "tests/core/LoadedGameTest.h"
#include "userData/offers/UserOfferTreasury.h"

namespace quenbrook {
namespace {

class Checks : public LoadedGameTest {};

TEST_F(Checks, TellWhatThePlayerCanPay)
{
    EXPECT_TRUE(GameChecks::energy(10, count));
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(GameChecks::energy(11, count));
    EXPECT_EQ(calls, 1);

    Ref<ItemCount> two = make<ItemCount>(Ref(gems), 2), much = make<ItemCount>(Ref(coins), 101);
    EXPECT_TRUE(checks().enaughItem(nullptr));
    EXPECT_TRUE(checks().enaughItem(two.get(), 3));
    EXPECT_FALSE(checks().enaughItem(two.get(), 4));
    EXPECT_FALSE(checks().enaughItem(much.get()));
    EXPECT_TRUE(checks().money(1, 100));
    EXPECT_FALSE(checks().money(1, 101));
    EXPECT_TRUE(checks().priceVector({}));
    EXPECT_FALSE(checks().priceVector({two, much}, false));
}

TEST_F(Checks, AShortPriceOpensABoxUnlessToldOtherwise)
{
    Ref<ItemCount> enough = make<ItemCount>(Ref(coins), 100), much = make<ItemCount>(Ref(coins), 101);
    EXPECT_TRUE(checks().price(*enough, {.onEnough = count}));
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(checks().price(*much, {.showInfoWindow = false, .onEnough = count}));
    play(0.5);
    EXPECT_EQ(openWindows(), 0);
    EXPECT_FALSE(checks().price(*much, {.onEnough = count}));
    play(0.5);
    EXPECT_EQ(openWindows(), 1);
    EXPECT_EQ(calls, 1);
}

// What the bank tells after each purchase.
class BankChecks : public GameChecks {
public:
    using GameChecks::onBankBuy;
};

TEST_F(Checks, TheBankStaysOpenUntilThePriceIsCovered)
{
    Ref<BankChecks> asked = make<BankChecks>();
    Ref<ItemCount> price = make<ItemCount>(Ref(gems), 8);
    auto openBank = [] { return make<BankWindow>(BankWindow::TAB_BANK, nullptr, BankWindow::OnBuy()); };
    Ref<BankWindow> bank = openBank();
    bank->show();
    play(1);
    for (int bought : {7, 8}) {
        EXPECT_TRUE(bank->isShown());
        EXPECT_EQ(calls, 0);
        patch({{"items", bag({{gems, bought}})}});
        asked->onBankBuy(*bank, *price, count);
        play(0.1);
    }
    EXPECT_FALSE(bank->isShown());
    EXPECT_EQ(calls, 1);

    Ref<BankWindow> again = openBank();
    again->show();
    play(1);
    price->setCount(100);
    asked->onBankBuy(*again, *price, {});
    play(0.1);
    EXPECT_FALSE(again->isShown()) << "nobody waits for the price";
}

}
}
