#include "controllers/BankController.h"
#include "global/GameChecks.h"
#include "global/GameTimer.h"
#include "gui/components/Carousel.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/VipWindow.h"
#include "gui/windows/bank/BankOrderItemInfoWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferTreasury.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

struct Screen {
    const char* name;
    int width;
    int height;
};

class Bank : public WindowTest {
protected:
    explicit Bank(const Screen& screen = {"phone", 1600, 720}) : WindowTest(screen.width, screen.height)
    {
        static const server::Content content(PROJECT_ROOT "/content");
        patch({{"bank", content.table("bank")}, {"bank_pos", content.table("bank_pos")}});
    }

    BankWindow& open(int tab = BankWindow::TAB_BANK)
    {
        Game::getBankController()->showBank(tab);
        play(2);
        return dynamic_cast<BankWindow&>(*topWindow());
    }
    static Carousel& listOf(CommonWindow& bank)
    {
        return *dynamic_cast<Carousel*>(bank.getContent().need<Clip>("list").getChildAt(0));
    }
    // The pack in the middle, "vip" for that tile.
    static std::string centred(CommonWindow& bank)
    {
        return listOf(bank).getCentred<UserBankItem>()->getId();
    }
};

class BankScreens : public Bank, public testing::WithParamInterface<Screen> {
protected:
    BankScreens() : Bank(GetParam()) {}
};

TEST_P(BankScreens, ShowAllThatIsSold)
{
    const std::string device = std::string("-") + GetParam().name;
    BankWindow& bank = open();
    EXPECT_EQ(centred(bank), "vip");
    look("bank" + device);
    Carousel& list = listOf(bank);
    EXPECT_EQ(list.horizontalPageCount(), 11) << "ten packs and the tile";
    for (int page : {0, 10}) {
        list.scrollToPage(page, 0, 0);
        play(0.1);
        picture("bank" + device + "-" + std::to_string(page));
    }
    tap("Charms");
    play(1);
    picture("bank" + device + "-charms");
    tap("btn_close");
    VipWindow::of();
    play(2);
    look("vip" + device);
    tap("btn_close");
    BankOrderItemInfoWindow::of(*Game::getUser()->getBank()->getById("9"), {});
    play(2);
    picture("bank-guild" + device);
}

INSTANTIATE_TEST_SUITE_P(Screens, BankScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(Bank, ClosesWithAPurchaseAndTellsWhereItWasMade)
{
    openStore();
    open();
    tap("$3.99");
    play(1);
    EXPECT_FALSE(topWindow());
    EXPECT_THAT(sent("payment"), SizeIs(1));
    ASSERT_THAT(sent("flash"), SizeIs(1));
    server::Variables context = sent("flash").front();
    EXPECT_EQ(context["bk_loc"], "1");
    EXPECT_EQ(context["bk_lvl"], "");
    EXPECT_FALSE(context.contains("bk_ref")) << "no other window was open";
}

// The phone's store gave no answer at the start.
TEST_F(Bank, TellsThatTheStoreIsOutOfReachAndAsksItAgain)
{
    open();
    tap("$9.99");
    play(1);
    ASSERT_TRUE(topWindow());
    EXPECT_TRUE(findText(*topWindow(), "No internet"));
    tap("OK");
    open();
    EXPECT_TRUE(findText(*topWindow(), "$3.99")) << "the store's price";
}

TEST_F(Bank, UsesACharmAtOnce)
{
    patch({{"items", bag({{coins, 9000}, {gems, 90}})}});
    BankWindow& bank = open(BankWindow::TAB_BOOSTERS);
    const Ref<Item> charm(listOf(bank).getCentred<Item>());
    const Point button = listOf(bank).getCardOf(*charm)->localToGlobal({0, 1.5 * 120});
    answer("itembuyuse", Value::record({{"error", "no"}}));
    touch(button);
    EXPECT_TRUE(bank.isShown()) << "refused";
    answer("itembuyuse", Value::record());
    touch(button);
    picture("bank-charm");
    EXPECT_FALSE(topWindow());
    ASSERT_EQ(sent("itembuyuse").size(), 2u);
    EXPECT_EQ(sent("itembuyuse")[1]["itemid"], std::to_string(charm->getId()));
}

TEST_F(Bank, GoesBackToThePacksForWhomeverNeedsGems)
{
    BankWindow& bank = open(BankWindow::TAB_BOOSTERS);
    int told = 0;
    Game::getBankController()->showBank(-1, Callback([&told](BankWindow&) { ++told; }));
    play(1);
    EXPECT_EQ(topWindow(), &bank) << "one bank is enough";
    EXPECT_EQ(centred(bank), "vip");
    tap("Charms");
    tap("Bank");
    play(1);
    EXPECT_EQ(centred(bank), "4") << "the pack beside it";
    tap("$9.99");
    play(1);
    EXPECT_TRUE(bank.isShown()) << "it waits for the result";
}

// A sale ends while the bank is open.
TEST_F(Bank, ShowsWhatAPackGivesNow)
{
    const server::Content content(PROJECT_ROOT "/content");
    const Value sale = content.table("bank").deepCopy();
    sale["4"].set("bonus_val", 540);
    patch({{"bank", sale}});
    BankWindow& bank = open();
    listOf(bank).turnPage(-1);
    play(1);
    ASSERT_EQ(listOf(bank).getCentred<UserBankItem>()->getFullMoney(), 1080);
    patch({{"bank", content.table("bank")}});
    play(1.5);
    EXPECT_EQ(centred(bank), "4") << "it keeps its place";
    EXPECT_EQ(listOf(bank).getCentred<UserBankItem>()->getFullMoney(), 540);

    // So does a VIP status.
    patch({{"buff",
            Value::record(
                {{"vip", Value::record({{"it", 172}, {"tm", GameTimer::get() + 4}, {"val2", 0.2}})}})}});
    play(1.5);
    EXPECT_TRUE(findText(bank, "540+108"));
    play(4);
    EXPECT_FALSE(findText(bank, "540+108"));
}

class GemShortage : public Bank {
protected:
    // The player has 6 gems and needs 50.
    void need()
    {
        openStore();
        Game::getChecks()->price(*make<ItemCount>(Ref(gems), 50), {.onEnough = Callback([this] { ++paid; })});
        play(2);
    }
    void buy()
    {
        tap(Game::getUser()->getBank()->getById("2")->getLabel());
        play(2);
    }

    int paid = 0;
};

TEST_F(GemShortage, EndsWithAPackThatIsLargeEnough)
{
    need();
    for (int total : {46, 106}) {
        answer("payment", Value::record({{"payment", bag({{gems, 50}})},
                                         {"user", Value::record({{"items", bag({{gems, total}})}})}}));
        buy();
        ASSERT_EQ(topWindow()->getClassName(), "PayInfoWindow");
        EXPECT_EQ(paid, 0) << "first the player sees what he got";
        tap("btn");
        play(1);
    }
    EXPECT_EQ(paid, 1);
    EXPECT_FALSE(topWindow());
}

TEST_F(GemShortage, ARefusedPurchaseChangesNothing)
{
    need();
    answer("payment", Value::record({{"error", "unknown receipt"}}));
    buy();
    EXPECT_EQ(topWindow()->getClassName(), "BankWindow");
    EXPECT_EQ(Game::getUser()->getMoney2(), 6);
    EXPECT_EQ(paid, 0);
}

// Chests

class Treasury : public Bank {
protected:
    BankWindow& openChests(int day, int openTime)
    {
        tell(day, openTime);
        auto window = make<BankWindow>(BankWindow::TAB_TREASURY, treasury, BankWindow::OnBuy());
        window->show();
        play(2);
        return *window;
    }
    void tell(int day, int openTime)
    {
        treasury->update(Value::record({{"day:500", day}, {"otm:500", openTime}}));
    }

    Ref<UserOfferTreasury> treasury = make<UserOfferTreasury>(500);
};

TEST_F(Treasury, CountsDownToTheNextChest)
{
    openChests(3, NOW + 3909);
    fingers.press(listOf(*topWindow()));
    play(0.1);
    fingers.release();
    play(1);
    EXPECT_THAT(sent("actionrwrs"), IsEmpty());
    tap("Bank");
    tap("btn_close");
    play(1);
    EXPECT_FALSE(topWindow());
}

TEST_F(Treasury, ADueChestOpensBeforeAnythingElse)
{
    answer("actionrwrs", Value::record({{"drop", Value::record({{"item", bag({{coins, 50}})}})}}));
    BankWindow& bank = openChests(3, NOW);
    picture("bank-phone-chests");
    // A coin from elsewhere lands, and the cards are drawn anew, before the chest is open.
    Game::getMainContainer()->getDropContainer()->dropItem(*make<ItemCount>(Ref(coins), 1), {}, true);
    bank.getContent().need<Clip>("btn_close").getOnClickCallback()(bank, nullptr);
    play(0.3);
    tell(4, NOW + 72000);
    listOf(bank).data()->refresh();
    ASSERT_THAT(sent("actionrwrs"), SizeIs(1));
    EXPECT_EQ(sent("actionrwrs").front()["id"], "500");
    play(6);
    EXPECT_TRUE(bank.isShown());
    EXPECT_EQ(listOf(bank).horizontalPageIndex(), 3) << "the next one stands in the middle";
    picture("bank-phone-chest-opened");
    tap("btn_close");
    play(1);
    EXPECT_FALSE(topWindow());
}

TEST_F(Treasury, AScreenThatTurnsLocksNobodyOut)
{
    BankWindow& bank = openChests(1, NOW);
    listOf(bank).scrollToPage(5, 0, 0);
    play(0.1);
    bank.getContent().need<Clip>("btn_close").getOnClickCallback()(bank, nullptr);
    runtime->nativeStage().resize(1400, 720);
    play(1);
    tap("btn_close");
    play(1);
    EXPECT_THAT(sent("actionrwrs"), SizeIs(1)) << "touches work again";
}

TEST_F(Treasury, ARefusedChestKeepsNobodyIn)
{
    answer("actionrwrs", Value::record({{"error", "not yet"}}));
    BankWindow& bank = openChests(7, NOW);
    tap("Bank");
    play(3);
    EXPECT_TRUE(bank.getContent().need("tab_1.en").visible());
    tap("Bank");
    EXPECT_EQ(centred(bank), "vip");
}

// What a payment brought

TEST_F(Bank, TellsWhatAPurchaseBrought)
{
    struct Case {
        Value payment;
        const char* picture;
    };
    int closed = 0;
    for (const auto& [payment, name] :
         {Case{Value::record({{"2", 500}}), "gems"},
          {Value::record({{"1", 10000}}), "coins"},
          {Value::record({{"2", 1}}), "gem"},
          {Value::record({{"2", 50}, {"101", 2}}), "two"},
          {Value::record({{"2", 50}, {"101", 2}, {"107", 2}}), "three"},
          {Value::record({{"2", 50}, {"101", 2}, {"107", 2}, {"111", 1}}), "four"}}) {
        PayInfoWindow::of(Value::record({{"payment", payment}}), false, Callback([&closed] { ++closed; }));
        play(2.5);
        look(std::string("paid-") + name);
        tap("btn");
    }
    EXPECT_EQ(closed, 6);
    // A level that stands still takes bought moves at once.
    PayInfoWindow::of(Value::record({{"payment", Value::record({{"121", 1}})}}), false,
                      Callback([&closed] { ++closed; }));
    EXPECT_EQ(closed, 7);
    play(1);
    EXPECT_FALSE(topWindow());
}

TEST_F(Bank, SellsNoSecondVipStatus)
{
    VipWindow::of();
    play(1);
    EXPECT_TRUE(topWindow()->getContent().need("bottom").visible());
    tap("vip_2.cont");
    tap("btn_close");
    patch({{"buff", Value::record({{"vip", Value::record({{"it", 172}, {"tm", NOW + 1000}})}})}});
    VipWindow::of();
    play(1);
    const Clip& content = topWindow()->getContent();
    EXPECT_FALSE(content.need("bottom").visible());
    EXPECT_TRUE(content.need("vip_1.cont.now").visible());
    EXPECT_TRUE(content.need("item_0.top_1").visible());
}

}
}
