#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipText.h"
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/logs/GlobalSettings.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "platform/controls/LoadedPicture.h"
#include "platform/data/Amf3.h"
#include "server/content/Content.h"
#include "server/content/StaticFiles.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "staticData/items/Items.h"
#include "staticData/shop/ShopItem.h"
#include "tests/kit/OnlineTest.h"
#include "userData/UserData.h"

#include <thread>

namespace quenbrook {
namespace {

class Load : public OnlineTest {
protected:
    static bool asksToReload()
    {
        Preloader* screen = Game::getMainContainer()->getPreloader();
        Clip* layout = screen ? findLayout(*screen) : nullptr;
        return layout && layout->need("btn").visible();
    }
    static std::string message()
    {
        return findLayout(*Game::getMainContainer()->getPreloader())->need<ClipText>("text").text();
    }
    static void pressReload()
    {
        Clip& button = findLayout(*Game::getMainContainer()->getPreloader())->need<Clip>("btn");
        button.getOnClickCallback()(button, nullptr);
    }

    static CommonButton* findOnlyButton(DisplayObjectContainer& container)
    {
        for (int i = 0; i < container.numChildren(); ++i) {
            if (auto* button = dynamic_cast<CommonButton*>(container.getChildAt(i)))
                return button;
            if (auto* inner = dynamic_cast<DisplayObjectContainer*>(container.getChildAt(i)))
                if (CommonButton* button = findOnlyButton(*inner))
                    return button;
        }
        return nullptr;
    }

private:
    static Clip* findLayout(DisplayObjectContainer& container)
    {
        for (int i = 0; i < container.numChildren(); ++i)
            if (auto* content = dynamic_cast<Clip*>(container.getChildAt(i)))
                if (content->find<Clip>("btn"))
                    return content;
        return nullptr;
    }
};

TEST_F(Load, AGuestIsRegisteredOnceAndFoundAgain)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    const std::string uid = Game::getUser()->getUid();
    const int coins = Game::getUser()->getMoney1();
    EXPECT_FALSE(uid.empty());
    EXPECT_TRUE(Game::getUser()->isRegister());
    EXPECT_EQ(Game::getUser()->getLevel(), 1);
    EXPECT_EQ(Game::getUser()->getEnergy(), 30);
    EXPECT_GT(coins, 0);
    EXPECT_GT(GameTimer::get(), 1'700'000'000u);

    startServer();
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    EXPECT_EQ(Game::getUser()->getUid(), uid);
    EXPECT_EQ(Game::getUser()->getMoney1(), coins);
    EXPECT_FALSE(Game::getUser()->isRegister());
    EXPECT_EQ(countOf("reg_guest.php"), 1);

    // Whatever the player sends to the support must hold no key.
    for (const char* secret : {"auth_key", "sig=", "signing", "ssk="})
        EXPECT_EQ(GlobalSettings::log->find(secret), std::string::npos) << secret;
}

TEST_F(Load, PicturesOfPeopleComeFromTheServerToo)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    auto picture = make<LoadedPicture>(Settings::getGlobalResourceUrl("img/monsters/mnstr_1.png"));
    EXPECT_TRUE(picture->address.starts_with("http://127.0.0.1"));
    EXPECT_TRUE(waitFor([&] { return picture->texture() || picture->hasFailed(); }));
    EXPECT_TRUE(picture->texture());
}

// Faults of one request of the start. Each ends in a way to go on, and then the game loads.
TEST_F(Load, SurvivesFaults)
{
    struct Case {
        const char* what;
        const char* request;
        std::function<Bytes()> answer;
    };
    const Bytes garbage = {0x0a, 0xff, 0x13, 0x37, 0xff, 0xff};
    const server::Content content(PROJECT_ROOT "/content");
    Bytes half = server::StaticFiles(content, settings.art).find("data_en.zip");
    half.resize(half.size() / 2);
    const Case cases[] = {
        {"an error status", "reg_guest.php", []() -> Bytes { throw std::runtime_error("broken"); }},
        {"garbage for a guest", "reg_guest.php", [&] { return garbage; }},
        {"an error status in the middle", "info", []() -> Bytes { throw std::runtime_error("broken"); }},
        {"garbage for the server's address", "server", [&] { return garbage; }},
        {"garbage for the data", "getdata", [&] { return garbage; }},
        {"half of the data", "getdata", [&] { return half; }},
        {"a refusal of the player", "info",
         [] {
             return Amf3::encode(Value::record({{"error", "closed"}}));
         }},
        {"another session", "info",
         [] {
             return Amf3::encode(Value::record({{"error", "Err ssk"}}));
         }},
        {"nothing at all", "info", [] { return Bytes(); }},
    };
    int device = 0;
    for (const Case& fault : cases) {
        SCOPED_TRACE(fault.what);
        facts.storageFolder = folder.path / ("device" + std::to_string(++device));
        setFault([&](const server::Request& request) -> std::optional<Bytes> {
            return nameOf(request) == fault.request ? std::optional(fault.answer()) : std::nullopt;
        });
        if (std::string_view(fault.what).starts_with("an error status"))
            expectError("broken");
        startClient();
        ASSERT_TRUE(waitFor([] { return asksToReload(); }));
        EXPECT_FALSE(Game::isLoaded());
        setFault({});
        pressReload();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
        EXPECT_FALSE(Game::getUser()->getUid().empty());
    }
}

// A server that tells nothing of itself serves plain files, with the texts in one of their own.
TEST_F(Load, TextsMayComeBesideTheData)
{
    Value data = server::Content(PROJECT_ROOT "/content").staticData("en");
    const Value texts = Value::record({{"lang_data", data["lang"]}});
    data.remove("lang");
    std::vector<std::string> files;
    setFault([&](const server::Request& request) -> std::optional<Bytes> {
        if (nameOf(request) == "server")
            return Amf3::encode(Value::record());
        if (nameOf(request) != "getdata")
            return std::nullopt;
        files.push_back(request.query.at("data"));
        return Amf3::encode(files.size() == 1 ? data : texts);
    });
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    EXPECT_EQ(files, (std::vector<std::string>{"data.amf", "lang_en.amf"}));
    EXPECT_TRUE(Localization::exists("reload"));
}

TEST_F(Load, WaitsForLateAnswers)
{
    setFault([](const server::Request&) -> std::optional<Bytes> {
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        return std::nullopt;
    });
    startClient();
    EXPECT_TRUE(waitFor([] { return Game::isLoaded(); }));
}

TEST_F(Load, WaitsForAServerThatIsntThereYet)
{
    http = nullptr;
    startClient();
    ASSERT_TRUE(waitFor([] { return asksToReload(); }));
    pressReload();
    waitFor([] { return false; }, 0.5);
    EXPECT_TRUE(waitFor([] { return asksToReload(); }));
    startServer();
    pressReload();
    EXPECT_TRUE(waitFor([] { return Game::isLoaded(); }));
}

TEST_F(Load, AnOldClientIsToldToUpdate)
{
    setFault([this](const server::Request& request) -> std::optional<Bytes> {
        if (nameOf(request) != "server")
            return std::nullopt;
        Value reply = *Amf3::decode(game->answer(request));
        reply.set("fv", "99.0.0");
        return Amf3::encode(reply);
    });
    startClient();
    ASSERT_TRUE(waitFor([] { return asksToReload(); }));
    waitFor([] { return false; }, 0.5);
    EXPECT_TRUE(message().starts_with("Thanks for playing")) << message();
    EXPECT_FALSE(Game::isLoaded());
}

struct Progress final : IPreloader {
    void onProgress(int percent) override
    {
        if (reached.empty() || reached.back() != percent)
            reached.push_back(percent);
    }
    void refreshUid() override {}
    void free() override {}
    std::vector<int> reached;
};

// Another copy of the game was played in between.
TEST_F(Load, ALaterOneBringsTheWholePlayerAnew)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    const Ref<UserData> before(Game::getUser());
    Progress progress;
    DataLoader& loader = *Game::getPlatformSettings()->dataLoader;
    loader.setPreloader(&progress);
    GameLoad::begin();
    loader.start();
    ASSERT_TRUE(waitFor([&] { return progress.reached.back() == 100; }));
    loader.setPreloader(nullptr);

    EXPECT_NE(Game::getUser(), before.get());
    EXPECT_EQ(Game::getUser()->getUid(), before->getUid());
    EXPECT_EQ(countOf("getdata"), 2);
    progress.reached.resize(5);
    EXPECT_EQ(progress.reached, (std::vector{0, 5, 10, 15, 20}));
}

TEST_F(Load, TheMessageOfASecondCopyLoadsAgain)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    const Ref<UserData> before(Game::getUser());
    AMF::read(Value::record({{"ssk", "other"}}));
    MainContainer& screens = *Game::getMainContainer();
    CommonButton* reload = nullptr;
    ASSERT_TRUE(waitFor([&] { return reload = findOnlyButton(*screens.getWindowContainer()); }));
    reload->getOnClickCallback()(*reload, nullptr);
    EXPECT_FALSE(*AMF::wasSskError);
    ASSERT_TRUE(waitFor([&] { return Game::getUser() != before.get() && !screens.getPreloader(); }));
    EXPECT_FALSE(screens.getWindowContainer()->getTopWindow());
    AMF::read(Value::record({{"ssk", Game::getUser()->getSessionKey()}}));
    EXPECT_FALSE(*AMF::wasSskError);
}

// The server has carried it out, but the reply is lost: sent again, it must not count twice.
TEST_F(Load, ARequestWhoseReplyWasLostIsCarriedOutOnce)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    Ref<ShopItem> offer;
    for (const auto& [id, item] : Game::getStaticData()->getItems()->getAll())
        if (ShopItem* one = item->getPrice1ForOne();
            one && (!offer || one->getPrice()->getCount() < offer->getPrice()->getCount()))
            offer = Ref(one);
    const int coins = Game::getUser()->getMoney1();
    const int price = offer->getPrice()->getCount();
    ASSERT_GE(coins, price);

    std::atomic<bool> isLost = false;
    setFault([&](const server::Request& request) -> std::optional<Bytes> {
        if (nameOf(request) != "itembuy" || isLost.exchange(true))
            return std::nullopt;
        game->answer(request);
        throw std::runtime_error("lost");
    });
    expectError("lost");
    bool isBought = false;
    Queries::itemBuy(*offer, Callback([&isBought] { isBought = true; }));
    ASSERT_TRUE(waitFor([&] { return isLost && asksToReload(); }));
    pressReload();
    ASSERT_TRUE(waitFor([&] { return isBought; }));
    EXPECT_EQ(Game::getUser()->getMoney1(), coins - price);
}

TEST_F(Load, RepliesWaitWhileTheApplicationIsInTheBackground)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    ASSERT_TRUE(waitFor([this] { return countOf("fllogs") > 0; }));
    waitFor([] { return false; }, 0.3);
    bool isAnswered = false;
    Queries::saveData(Value::record({{"sound", 0}}), Callback([&isAnswered] { isAnswered = true; }));
    runtime->nativeStage().deactivate();
    waitFor([this] { return countOf("flash") > 0; });
    waitFor([] { return false; }, 0.3);
    EXPECT_FALSE(isAnswered);
    runtime->nativeStage().activate();
    EXPECT_TRUE(waitFor([&] { return isAnswered; }));
}

}
}
