#include "core/buildSettings/BuildType.h"
#include "global/logs/GlobalSettings.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/MapPreloader.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/friends/ChooseProfileWindow.h"
#include "platform/extensions/ExtensionHost.h"
#include "server/store/Store.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/adapters/CodeSocialMobileAdapter.h"
#include "tests/kit/OnlineTest.h"
#include "userData/MobileCode.h"

namespace quenbrook {
namespace {

// A player with two devices, one after the other. Whatever the phone's system asks is answered with yes.
class LinkedAccount : public OnlineTest {
protected:
    LinkedAccount()
    {
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.keys["networkKey"] = settings.networkKey = "network";
        startServer();
        setFault([told = told](const server::Request& request) {
            std::lock_guard lock(told->mutex);
            for (const char* name : {"auth_key", "mauth_key", "auth_token"})
                if (const auto found = request.query.find(name); found != request.query.end())
                    told->proofs.insert(found->second);
            if (textOf(request.body).starts_with("fcm_token="))
                ++told->phones[request.query.at("uid")];
            return std::nullopt;
        });
    }
    // The log is sent along with crashes and calls for help.
    void TearDown() override
    {
        std::lock_guard lock(told->mutex);
        EXPECT_FALSE(told->proofs.empty());
        for (const std::string& proof : told->proofs)
            EXPECT_EQ(GlobalSettings::log->find(proof), std::string::npos) << proof;
    }

    // Starts the game on this device, up to its loading screen's play button.
    void take(const char* device)
    {
        facts.storageFolder = folder.path / device;
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded() && Game::getMainContainer()->getAreaContainer(); }));
    }
    void connect(const std::string& network)
    {
        Mobile::getSocialConnector()->connect(network);
        ASSERT_TRUE(waitFor([] { return MapPreloader::getInstance(); }));
    }
    // Until the game has loaded anew.
    bool hasMoved()
    {
        return waitFor([loads = countOf("info"), this] {
            return countOf("info") > loads && !MapPreloader::getInstance() &&
                   !Game::getMainContainer()->getPreloader() && Game::getMainContainer()->getAreaContainer();
        });
    }
    // Until the game goes on as it was.
    bool hasStayed()
    {
        const int loads = countOf("info");
        return waitFor([] { return !MapPreloader::getInstance(); }) && countOf("info") == loads;
    }
    int phonesOf(const std::string& player)
    {
        std::lock_guard lock(told->mutex);
        return told->phones[player];
    }
    void grow(int level)
    {
        server::Store store(settings.data);
        const int64_t player = std::stoll(Game::getUser()->getUid());
        const Value record = store.loadPlayer(player);
        record["user"].set("level", level);
        store.savePlayer(player, record);
    }
    static std::string uid() { return Game::getUser()->getUid(); }
    static CommonWindow* topWindow()
    {
        return Game::getMainContainer()->getWindowContainer()->getTopWindow();
    }

    // What the server was told. It answers to the very end.
    struct Told {
        std::mutex mutex;
        // Of who plays.
        std::set<std::string> proofs;
        // How often each player's messages were directed to a phone.
        std::map<std::string, int> phones;
    };
    std::shared_ptr<Told> told = std::make_shared<Told>();
};

TEST_F(LinkedAccount, MovesToAnotherDeviceAndStaysThereUnlinked)
{
    take("first");
    grow(7);
    const std::string own = uid();
    for (const char* network : {"msfb", "msvk"}) {
        connect(network);
        ASSERT_TRUE(hasMoved());
        EXPECT_EQ(uid(), own);
        EXPECT_EQ(Game::getUser()->getLevel(), 7);
        EXPECT_TRUE(Social::isLogged());
    }

    // Whoever has just begun there has nothing to choose.
    take("second");
    EXPECT_NE(uid(), own);
    connect("msfb");
    ASSERT_TRUE(hasMoved());
    EXPECT_EQ(uid(), own);
    EXPECT_EQ(Game::getUser()->getLevel(), 7);
    EXPECT_EQ(Social::linkedNetwork(), "fb");

    Mobile::getSocialConnector()->disconnect();
    ASSERT_TRUE(waitFor([] { return MapPreloader::getInstance(); }));
    ASSERT_TRUE(hasStayed());
    EXPECT_FALSE(Social::isLogged());
    for (const char* device : {"second", "first"}) {
        take(device);
        EXPECT_EQ(uid(), own) << device;
        EXPECT_EQ(Game::getUser()->getLevel(), 7) << device;
    }
    EXPECT_EQ(Social::linkedNetwork(), "vk") << "each device has its own login";
}

// The server counts for it from the moment that it was chosen.
TEST_F(LinkedAccount, LoadsTheChosenGameAlsoWhenTheNetworkFailsThen)
{
    take("first");
    const std::string own = uid();
    connect("msvk");
    ASSERT_TRUE(hasMoved());
    take("second");
    ASSERT_NE(uid(), own);
    ExtensionHost::current().script("com.korvani.libs.ane.AirVkontakte", "getMe", ScriptedAnswer::error());
    connect("msvk");
    ASSERT_TRUE(hasMoved());
    EXPECT_EQ(uid(), own);
}

TEST_F(LinkedAccount, LeavesAnotherGameAloneWhenThePlayerKeepsIt)
{
    take("first");
    connect("msfb");
    ASSERT_TRUE(hasMoved());
    take("second");
    const std::string own = uid();
    grow(5);
    take("second");
    connect("msfb");
    ASSERT_TRUE(waitFor([] { return dynamic_cast<ChooseProfileWindow*>(topWindow()); }));
    topWindow()->hide();
    ASSERT_TRUE(hasStayed());
    EXPECT_FALSE(Social::isLogged());
    EXPECT_EQ(Social::linkedNetwork(), "");
    EXPECT_EQ(countOf("auth.php"), 2);
    take("second");
    EXPECT_EQ(uid(), own);
}

TEST_F(LinkedAccount, MovesWithThePlayerOfTheGamesService)
{
    std::string own;
    for (const char* device : {"first", "second"}) {
        take(device);
        if (own.empty())
            own = uid();
        Mobile::getGooglePlayGames()->signIn();
        ASSERT_TRUE(waitFor([] { return MapPreloader::getInstance(); }));
        ASSERT_TRUE(hasMoved());
        EXPECT_EQ(uid(), own) << device;
        EXPECT_TRUE(Mobile::getGooglePlayGames()->isSigned());
    }
}

TEST_F(LinkedAccount, MovesWithATypedCode)
{
    take("first");
    const std::string own = uid();
    bool isTold = false;
    Queries::getConnectCode(Callback([&isTold] { isTold = true; }));
    ASSERT_TRUE(waitFor([&isTold] { return isTold; }));
    const std::string code = Game::getUser()->getMobileCode().getCode();
    EXPECT_GT(Game::getUser()->getMobileCode().getTimeLeft(), 600);

    take("second");
    const int phones = phonesOf(own);
    *CodeSocialMobileAdapter::token = "WRONG";
    connect("mscode");
    ASSERT_TRUE(hasStayed());
    ASSERT_TRUE(waitFor([] { return topWindow(); })) << "the player is told";
    EXPECT_NE(uid(), own);
    *CodeSocialMobileAdapter::token = code;
    connect("mscode");
    ASSERT_TRUE(hasMoved());
    EXPECT_EQ(uid(), own);
    EXPECT_FALSE(Social::isLogged()) << "no network stands behind it";
    EXPECT_TRUE(waitFor([&] { return phonesOf(own) > phones; })) << "messages come here from now on";
    take("second");
    EXPECT_EQ(uid(), own);
}

}
}
