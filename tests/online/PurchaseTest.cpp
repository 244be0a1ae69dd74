/*
 * Buys a pack in the phone's store and follows it until the server has credited it and the store
 * has let go of it. The tests compare three things: thanks for the callbacks, gems for the
 * player's balance and purchasesInStore for what the store still holds. The store fact decides how
 * the store answers, setFault disturbs the way to the server, and open restarts the game, which
 * settles whatever is left. However a purchase is interrupted, it must end in one credit and an
 * empty store. The last test does the same for rewards from video adverts.
 */
#include "core/buildSettings/BuildSettings.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "gui/containers/WindowContainer.h"
#include "platform/extensions/AdvertExtension.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/extensions/StoreExtension.h"
#include "staticData/items/Items.h"
#include "tests/kit/OnlineTest.h"
#include "userData/ads/UserAdType.h"
#include "userData/items/UserItems.h"

namespace quenbrook {
namespace {

constexpr auto PACK = "2";
constexpr int GEMS_IN_PACK = 100;

// A phone with its store, in front of the real server.
class Purchases : public OnlineTest {
protected:
    Purchases()
    {
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.store = "buy";
        facts.keys["storeKey"] = settings.storeKey = "store";
        startServer();
        open();
    }

    // Starts the game, up to where the store has told its prices and whatever it owes has been settled.
    void open()
    {
        startClient();
        ASSERT_TRUE(waitFor([] { return isLoadedWithPrices(); }));
        // The result is ignored on purpose: a purchase still unsettled after this limit is left
        // for the test's own checks to report.
        waitFor([this] { return purchasesInStore().empty(); }, 5);
    }
    // Stays false while product() is null, that is, until the store has told of the pack. Asking
    // isLoaded first keeps the products from being looked up in a game that is still loading.
    static bool isLoadedWithPrices() { return Game::isLoaded() && product(); }
    static MobileInAppProduct* product() { return Mobile::getInAppProducts()->getProductByBankId(PACK); }
    // Returns before the purchase is through; waiting for thanks is up to the caller. The product
    // must be known by then, which open ensures.
    void buy()
    {
        Mobile::getPurchases()->makePurchase(product(), Callback([this] { ++thanks; }), Value::record());
    }
    static int gems()
    {
        return Game::getUser()->getItems()->getCount(Game::getStaticData()->getItems()->getMoney2Item(),
                                                     true);
    }
    // Reads the file in which the simulated store keeps its purchases. The file may exist with
    // nothing owed in it, so only the text ORDER counts. Returning the whole text lets a failed
    // comparison show what was left behind.
    std::string purchasesInStore() const
    {
        const FileContent file = Runtime::current().files().storage().read("device/purchases.amf");
        return file.text().find("ORDER") == std::string::npos ? "" : file.text();
    }

    // Runs on over the whole test, restarts included, so later purchases compare with an earlier
    // value or a running total.
    int thanks = 0;
};

TEST_F(Purchases, AreCreditedAndThenLeaveTheStore)
{
    const int before = gems();
    EXPECT_EQ(product()->getFormattedPrice(), "€1.99");
    buy();
    ASSERT_TRUE(waitFor([this] { return thanks == 1; }));
    EXPECT_EQ(gems(), before + GEMS_IN_PACK);
    EXPECT_EQ(purchasesInStore(), "");
    buy();
    ASSERT_TRUE(waitFor([this] { return thanks == 2; }));
    // A restart must not credit anything again: two purchases make before + 200, and the number of
    // payment requests stays at 2.
    open();
    EXPECT_EQ(gems(), before + 2 * GEMS_IN_PACK);
    EXPECT_EQ(countOf("payment"), 2);
}

TEST_F(Purchases, ThatAreRefusedGiveAndTakeNothing)
{
    const int before = gems();
    for (const char* answer : {"refuse", "fail"}) {
        // Changes the phone that is running now, whereas facts is what the next startClient begins
        // with.
        runtime->facts().store = answer;
        buy();
        // A refusal gives no sign to wait for, so the full time has to pass before the zeros below
        // mean anything.
        waitFor([] { return false; }, 1.5);
        EXPECT_EQ(thanks, 0) << answer;
        EXPECT_EQ(gems(), before) << answer;
        EXPECT_EQ(purchasesInStore(), "") << answer;
    }
    EXPECT_EQ(countOf("payment"), 0);
    runtime->facts().store = "buy";
    buy();
    EXPECT_TRUE(waitFor([this] { return thanks == 1; })) << "the next one works";
}

// The store takes no second payment for what the player has not got yet, and now he gets it.
TEST_F(Purchases, ThatNobodyHeardOfComeWithTheNextTry)
{
    const int before = gems();
    // With "later" the purchase lands in the store's file, but the game is not told of it.
    runtime->facts().store = "later";
    buy();
    ASSERT_TRUE(waitFor([this] { return !purchasesInStore().empty(); }));
    runtime->facts().store = "buy";
    // buy has now run twice, yet only one pack was paid for: the second try brings out the first
    // purchase, so thanks is 1 and the balance grows by 100, not 200.
    buy();
    EXPECT_TRUE(waitFor([this] { return thanks == 1; }, 20));
    EXPECT_EQ(gems(), before + GEMS_IN_PACK);
    EXPECT_EQ(purchasesInStore(), "");
}

// Receipts may be sent twice, and the second answer comes when the next purchase is already paid.
TEST_F(Purchases, OutliveALateAnswerAboutAnEarlierOne)
{
    const int before = gems();
    runtime->facts().store = "later";
    buy();
    ASSERT_TRUE(waitFor([this] { return !purchasesInStore().empty(); }));
    auto* store = dynamic_cast<ExtensionContext*>(Mobile::getAne(MobileAnesType::IN_APP_PURCHASE));
    // Asks the store to let go of a purchase whose signedData is not the one it holds. The paid
    // one has to survive this, or the restart would find nothing to credit.
    store->call(StoreExtension::REMOVE, product()->productId(), R"({"signedData":"of an earlier one"})");
    open();
    EXPECT_EQ(gems(), before + GEMS_IN_PACK);
    EXPECT_EQ(purchasesInStore(), "");
}

// The server has credited it, and the game learns that only when the player comes back to it.
TEST_F(Purchases, WhoseAnswerWasLostAreSeenWithTheNextOne)
{
    const int before = gems();
    setFault([this](const server::Request& request) -> std::optional<Bytes> {
        if (nameOf(request) != "payment")
            return std::nullopt;
        // Lets the server do its work and then drops the reply: the credit is booked, but the
        // client receives empty bytes.
        game->answer(request);
        return Bytes();
    });
    buy();
    // The pack stays unavailable while its purchase is open, and one payment request shows that
    // the receipt has gone out.
    ASSERT_TRUE(waitFor([this] { return !product()->isAvalible() && countOf("payment") == 1; }));
    waitFor([] { return false; }, 0.5);
    EXPECT_EQ(gems(), before);
    setFault({});
    runtime->nativeStage().deactivate();
    // Waits until the game has really become inactive; only then is the activation below a return
    // that makes it look again.
    waitFor([] { return !Application::current().isActive(); });
    runtime->nativeStage().activate();
    ASSERT_TRUE(waitFor([this] { return thanks == 1; }));
    EXPECT_EQ(gems(), before + GEMS_IN_PACK);
}

// Whatever breaks off on the way, the next start ends in one credit.
TEST_F(Purchases, SurviveABreakAtAnyStep)
{
    // Each entry brings a purchase to some point and stops there; the loop below does the restart.
    // An ASSERT_TRUE inside run leaves only that function.
    struct Break {
        const char* name;
        std::function<void()> run;
    };
    auto isPaid = [this] { return !purchasesInStore().empty(); };
    const Break breaks[] = {
        {"the game ends before the store answers",
         [&] {
             buy();
             ASSERT_TRUE(waitFor(isPaid));
         }},
        {"the store answers at the next start",
         [&] {
             // Holds for this run of the game only. open starts again from facts, where the store
             // still says "buy".
             runtime->facts().store = "later";
             buy();
             ASSERT_TRUE(waitFor(isPaid));
             waitFor([] { return false; }, 1);
         }},
        {"the request never arrives",
         [&] {
             setFault([](const server::Request& request) -> std::optional<Bytes> {
                 // Unlike the lost reply further down, the server never handles this request, so
                 // nothing has been credited when the game restarts.
                 return nameOf(request) == "payment" ? std::optional(Bytes()) : std::nullopt;
             });
             // Earlier breaks have sent payments too, so only a rise above this number shows that
             // the new one is out.
             const int sent = countOf("payment");
             buy();
             ASSERT_TRUE(waitFor([&] { return countOf("payment") > sent; }));
             waitFor([] { return false; }, 0.5);
         }},
        {"the reply is lost",
         [&] {
             setFault([this](const server::Request& request) -> std::optional<Bytes> {
                 if (nameOf(request) != "payment")
                     return std::nullopt;
                 game->answer(request);
                 return Bytes();
             });
             const int sent = countOf("payment");
             buy();
             ASSERT_TRUE(waitFor([&] { return countOf("payment") > sent; }));
             waitFor([] { return false; }, 0.5);
         }},
        {"the game ends while the receipt is on its way",
         [&] {
             const int sent = countOf("payment");
             buy();
             // No pause follows, unlike in the two cases before, so the restart comes while the
             // answer is still outstanding.
             ASSERT_TRUE(waitFor([&] { return countOf("payment") > sent; }));
         }},
        {"the store forgets that it may let go",
         [&] {
             buy();
             ASSERT_TRUE(waitFor(isPaid));
             // Keeps the store's file while the purchase is in it and puts it back after the
             // credit. At the next start the store offers a purchase the server has already
             // booked, which must not be credited twice.
             const FileContent kept = runtime->files().storage().read("device/purchases.amf");
             const int old = thanks;
             ASSERT_TRUE(waitFor([&] { return thanks > old; }));
             runtime->files().storage().write("device/purchases.amf", kept.bytes);
         }},
    };
    // Grows by 100 per break: from a balance of 500 the six breaks lead to 600, 700 and so on up
    // to 1100.
    int expected = gems();
    for (const Break& broken : breaks) {
        SCOPED_TRACE(broken.name);
        broken.run();
        // The disturbance ends before the restart, since the next start must be able to reach the
        // server.
        setFault({});
        open();
        EXPECT_EQ(gems(), expected += GEMS_IN_PACK);
        EXPECT_EQ(purchasesInStore(), "");
        // With the store empty, one more start must leave the balance as it is.
        open();
        EXPECT_EQ(gems(), expected);
    }
}

TEST_F(Purchases, CountOnceForAPlayerWithTwoDevices)
{
    const int before = gems();
    runtime->facts().store = "later";
    buy();
    ASSERT_TRUE(waitFor([this] { return !purchasesInStore().empty(); }));
    const std::string first = facts.storageFolder, second = folder.path / "second";
    // The copy is made while the purchase is still owed, so both folders hold the same one.
    std::filesystem::copy(first, second, std::filesystem::copy_options::recursive);
    // The first start earns the credit. The second device then presents the same purchase and must
    // empty its store without another 100, and so must the return to the first.
    for (const std::string& device : {first, second, first}) {
        facts.storageFolder = device;
        open();
        EXPECT_EQ(gems(), before + GEMS_IN_PACK) << device;
        EXPECT_EQ(purchasesInStore(), "") << device;
    }
}

// Whoever closes a video early gets nothing, and the next one is there soon.
TEST_F(Purchases, LeaveRoomForAdvertsThatPay)
{
    MobileAdvertising& adverts = *Mobile::getAdvertising();
    const UserAdType& place = UserAdType::AD_ENERGY;
    ExtensionHost& host = ExtensionHost::current();
    const std::string network = "com.korvani.libs.ane.AdMob";
    auto isThere = [&] { return adverts.isRewardAv(place); };
    int earned = 0;
    // One round of watching: wait for an advert, show it, then wait until it is used up. The pause
    // at the end gives a wrong reward time to arrive before earned is checked.
    auto watch = [&] {
        ASSERT_TRUE(waitFor(isThere, 10));
        adverts.getReward(place, Callback([&earned] { ++earned; }));
        waitFor([&] { return !isThere(); }, 5);
        waitFor([] { return false; }, 0.5);
    };
    watch();
    EXPECT_EQ(earned, 1);

    // The advert now reports CLOSED when shown, without a reward, so earned has to stay at 1.
    host.script(network, AdvertExtension::SHOW, ScriptedAnswer::saying("2").under(AdvertExtension::CLOSED));
    watch();
    EXPECT_EQ(earned, 1);
    EXPECT_TRUE(waitFor(isThere, 10));
    // An advert was ready a moment ago; without a network it must no longer be offered.
    runtime->facts().networkInterfaces.clear();
    EXPECT_FALSE(isThere());
}

}
}
