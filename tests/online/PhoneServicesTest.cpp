/*
 * Runs the game client with a simulated phone around it and checks what passes between the client,
 * the phone's extensions and the server. Tests push events in with host().send or fix an answer
 * with host().script. They then read the recorded extension calls through callsOf, or the counters
 * that the fault hook raises as requests reach the server. Answers arrive some time after the call
 * that asks for them, so results are awaited with waitFor, while idle leaves time for unwanted
 * traffic to show. Calling openOn again within a test restarts the game.
 */
#include "core/buildSettings/BuildType.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "global/mobile/analytics/MobileAnalytics.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "global/mobile/googlePlayGames/MobileAchievement.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "global/mobile/support/Support.h"
#include "platform/data/Base64.h"
#include "platform/data/Json.h"
#include "platform/extensions/AttributionExtension.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/extensions/GamesExtension.h"
#include "platform/extensions/StoreExtension.h"
#include "server/store/Store.h"
#include "social/Queries.h"
#include "staticData/mapMods/MapMods.h"
#include "tests/kit/OnlineTest.h"
#include "userData/UserData.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

const std::string FIREBASE = "com.korvani.libs.ane.AirFirebase";
const std::string STORE = "com.korvani.libs.ane.InAppPurchase";
const std::string SUPPORT = "com.korvani.libs.ane.AirSupportKRV";

// The services of a phone around the game, in front of the real server.
class PhoneServices : public OnlineTest {
protected:
    // Keys and store behaviour have to be in place before startServer, and the hook before openOn,
    // because the first start already sends requests that the tests count.
    PhoneServices()
    {
        facts.store = "buy";
        facts.keys["storeKey"] = settings.storeKey = "store";
        startServer();
        // The hook only listens: by returning nullopt it leaves the answer to the server. A body
        // that contains both words raises addresses by two.
        setFault([this](const server::Request& request) -> std::optional<Bytes> {
            for (const char* told : {"fcm_token", "advert_id"})
                if (std::string_view(textOf(request.body)).find(told) != std::string_view::npos)
                    ++addresses;
            const auto event = request.query.find("act");
            // The comparison adds 0 or 1, and the check against end() comes first so that a
            // request without act is not dereferenced.
            opened += event != request.query.end() && event->second == "notify_open";
            return std::nullopt;
        });
        openOn(BuildType::MOBILE_ANDROID);
    }

    // Also serves as a restart in the middle of a test. A failed ASSERT_TRUE leaves just this
    // function, so a calling test body would carry on with a game that has not loaded.
    void openOn(int buildType)
    {
        facts.actAs(buildType);
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
        idle();
    }
    void idle()
    {
        // The condition never holds, so this always uses up its whole limit; the result means
        // nothing and is dropped.
        waitFor([] { return false; }, 0.5);
    }
    void comeBack()
    {
        runtime->nativeStage().deactivate();
        // The step between the two calls lets the game notice that it was inactive before it is
        // activated again.
        step();
        runtime->nativeStage().activate();
        idle();
    }

    // Each call of the function as JSON texts of its arguments.
    static std::vector<std::string> callsOf(const std::string& function)
    {
        // Matches by function name alone, whichever extension was called, and keeps the order of
        // the calls. Every argument is followed by a blank, the last one too, which is why
        // expected texts such as "af_tutorial_completion {} " end in one.
        std::vector<std::string> calls;
        for (const ExtensionCall& call : host().calls()) {
            if (call.function != function)
                continue;
            std::string text;
            for (const Value& argument : call.arguments)
                text += argument.toText() + " ";
            calls.push_back(text);
        }
        return calls;
    }
    static bool isSigned() { return Mobile::getGooglePlayGames()->isSigned(); }
    static ExtensionHost& host() { return ExtensionHost::current(); }

    // How often the server was told where this phone can be reached.
    std::atomic<int> addresses = 0;
    // And that a notification had opened the game.
    std::atomic<int> opened = 0;
};

TEST_F(PhoneServices, TellTheServerWhereMessagesGo)
{
    ASSERT_TRUE(waitFor([this] { return addresses == 2; })) << "one for messages, one for adverts";
    // This token is the one already told, so the count has to stay at 2. Only the different token
    // below may raise it to 3.
    host().send(FIREBASE, "fcm_token_refresh", R"({"token":"messaging-token"})");
    idle();
    EXPECT_EQ(addresses, 2) << "it is known";
    host().send(FIREBASE, "fcm_token_refresh", R"({"token":"another"})");
    EXPECT_TRUE(waitFor([this] { return addresses == 3; }));

    // The first return finds no waiting notification and must not count as an opening. After the
    // script gives fcmCheckOnCreate an answer, the same steps raise opened to 1.
    comeBack();
    EXPECT_EQ(opened, 0);
    host().script(FIREBASE, "fcmCheckOnCreate", ScriptedAnswer::saying(R"({"type":"gift"})"));
    comeBack();
    EXPECT_TRUE(waitFor([this] { return opened == 1; }));
}

TEST_F(PhoneServices, CountEachOrderOnce)
{
    // The products arrive some time after loading, and the pointer is passed on below without
    // another check.
    ASSERT_TRUE(waitFor([] { return Mobile::getInAppProducts()->getProductByBankId("2") != nullptr; }));
    std::string purchase;
    // Listens in on the store's own context to keep the text of the successful purchase, so that
    // exactly the same message can be sent a second time.
    dynamic_cast<ExtensionContext*>(Mobile::getAne(MobileAnesType::IN_APP_PURCHASE))
        ->addEventListener(StatusEvent::STATUS, Callback([&purchase](const StatusEvent& event) {
                               if (event.code == StoreExtension::PURCHASE_SUCCESS)
                                   purchase = *event.level;
                           }));
    bool isBought = false;
    Mobile::getPurchases()->makePurchase(Mobile::getInAppProducts()->getProductByBankId("2"),
                                         Callback([&isBought] { isBought = true; }),
                                         Value::record({{"bk_ref", "shop"}}));
    ASSERT_TRUE(waitFor([&isBought] { return isBought; }));
    // The store tells of it again, and the server has credited it already.
    host().send(STORE, StoreExtension::PURCHASE_SUCCESS, purchase);
    // Two payment requests prove that the repeated message really went to the server. ElementsAre
    // with a single matcher then demands that only one af_purchase came of it.
    ASSERT_TRUE(waitFor([this] { return countOf("payment") == 2; }));
    idle();
    EXPECT_THAT(
        callsOf(AttributionExtension::SEND_EVENT),
        ElementsAre(AllOf(HasSubstr("af_purchase"), HasSubstr(R"("af_revenue":1.99)"),
                          HasSubstr(R"("af_quantity":100)"), HasSubstr(R"("af_content_type":"shop")"))));

    Mobile::getAnalytics()->onOrder(Value::record({{"productId", "qdm_999"}}), Value::record());
    Mobile::getAnalytics()->onLevelup(3);
    const std::vector<std::string> told = callsOf(AttributionExtension::SEND_EVENT);
    // One event from the real order, one from the order above and two from onLevelup(3), which
    // reports the level and the end of the tutorial, make 4.
    ASSERT_EQ(told.size(), 4u);
    EXPECT_THAT(told[1], AllOf(HasSubstr(R"("af_revenue":0)"), HasSubstr(R"("af_quantity":-1)"),
                               HasSubstr(R"("af_content_type":"undefined")")));
    EXPECT_EQ(told[2], "af_level_achieved {\"af_level\":3} ");
    EXPECT_EQ(told[3], "af_tutorial_completion {} ");
}

TEST_F(PhoneServices, KeepAchievementsForWhoeverIsSignedIn)
{
    MobileGooglePlayGames* games = Mobile::getGooglePlayGames();
    // Not signed in yet, so nothing is sent. It is not made up for later either: the list after
    // signing in holds a single MONSTER_OUT.
    games->onMonsterOut();
    EXPECT_THAT(callsOf(GamesExtension::INCREMENT), ElementsAre());
    games->signIn();
    ASSERT_TRUE(waitFor(isSigned));
    const MapMode* mode = Game::getStaticData()->getMapModes()->getById(4);
    // One win counts twice, once for the achievement of its map mode and once for LEVEL_WIN, in
    // this order.
    games->onLevelWin(mode);
    games->onMonsterOut();
    EXPECT_THAT(callsOf(GamesExtension::INCREMENT),
                ElementsAre(MobileAchievement::idOf(*mode) + " 1 ",
                            MobileAchievement::idOf(MobileAchievement::LEVEL_WIN) + " 1 ",
                            MobileAchievement::idOf(MobileAchievement::MONSTER_OUT) + " 1 "));

    // The restart makes no call to signIn, so being signed in again has to come from what the game
    // remembered. From here on the object is fetched anew instead of using games, which was
    // obtained before the restart.
    openOn(BuildType::MOBILE_ANDROID);
    EXPECT_TRUE(waitFor(isSigned)) << "as before";
    Mobile::getGooglePlayGames()->signOut();
    EXPECT_TRUE(waitFor([] { return !isSigned(); }));
    // Makes the next sign-in report SIGN_IN_FAIL, to show that the callback is also called on
    // failure, with "fail" as its result.
    host().script("com.korvani.libs.ane.PlayGames", GamesExtension::SIGN_IN,
                  ScriptedAnswer::saying("").under(GamesExtension::SIGN_IN_FAIL));
    std::string result;
    Mobile::getGooglePlayGames()->signIn(
        {}, Callback([&result](const Value& answer) { result = answer["result"].toText(); }));
    EXPECT_TRUE(waitFor([&result] { return result == "fail"; }));
    openOn(BuildType::MOBILE_ANDROID);
    EXPECT_FALSE(isSigned()) << "who has signed out stays so";
}

TEST_F(PhoneServices, LearnHowLongAndHowOftenThePlayerPlays)
{
    // Edits the player directly in the server's data. With mapstrt at 19, the game start sent
    // below is number 20, the one that mapstartcount_20 reports.
    server::Store store(settings.data);
    const int64_t player = std::stoll(Game::getUser()->getUid());
    const Value record = store.loadPlayer(player);
    record["user"].set("mapstrt", 19);
    store.savePlayer(player, record);
    Queries::gameStart({.mapId = 1}, {});
    // Holds only if the event was sent exactly once, with an empty record as its second argument.
    const auto isTold = [](const std::string& event) {
        return std::ranges::count(callsOf("sendAnalyticsEvent"), event + " {} ") == 1;
    };
    EXPECT_TRUE(waitFor([&] { return isTold("mapstartcount_20"); }, 10));

    for (const int day : {1, 2, 3}) {
        // The shift adds up, so each turn starts the game one day (86400 seconds) later than the
        // last. Days 1 and 3 must be reported, day 2 must not.
        serverClockShift += 86400;
        openOn(BuildType::MOBILE_ANDROID);
        EXPECT_EQ(isTold("retention_" + std::to_string(day)), day != 2) << day;
    }
}

TEST_F(PhoneServices, OpenTheHelpDeskWithWhatItMustKnow)
{
    for (const int buildType : {BuildType::MOBILE_ANDROID, BuildType::MOBILE_IOS}) {
        openOn(buildType);
        EXPECT_TRUE(Game::hasNetwork()) << "adverts and friends need it";
        ASSERT_TRUE(Mobile::getSupport()->isSupported());
        Mobile::getSupport()->redirectToSupport();
        // Must be read straight after the redirect, because the flag goes back to true by itself,
        // as the next line awaits.
        EXPECT_FALSE(*Mobile::NEED_EXIT_TIMER) << "the player may stay there for long";
        EXPECT_TRUE(waitFor([] { return *Mobile::NEED_EXIT_TIMER; }));

        // Finds the first such call, so the second turn relies on openOn beginning with an empty
        // list; otherwise it would meet the Android call with its 3 arguments.
        const auto found = std::ranges::find(host().calls(), "goToSupport", &ExtensionCall::function);
        ASSERT_NE(found, host().calls().end());
        const ExtensionCall& call = *found;
        ASSERT_EQ(call.arguments.size(), buildType == BuildType::MOBILE_IOS ? 4u : 3u);
        const Value player = *Json::parse(call.arguments[1].toText());
        EXPECT_EQ(player["sn"].toText(), buildType == BuildType::MOBILE_IOS ? "ios" : "and");
        EXPECT_EQ(player["uid"].toText(), Game::getUser()->getUid());
        EXPECT_EQ(player["tpay"].toInt(), 0);
        // The log travels as Base64 text inside the JSON. Decoding it and finding a known line
        // shows that it arrives whole enough to read.
        const std::optional<Bytes> log = Base64::decodeFromAddress(player["log"].toText());
        ASSERT_TRUE(log);
        EXPECT_NE(textOf(*log).find("[Mobile] onGameStart"), std::string::npos);
    }
}

}
}
