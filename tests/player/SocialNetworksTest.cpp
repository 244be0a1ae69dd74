#include "global/MobileSettings.h"
#include "global/viral/Viral.h"
#include "otherutils/Utils.h"
#include "platform/data/Json.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "tests/kit/TestFolder.h"
#include "tests/player/PlayerTest.h"
#include "userData/friends/Friends.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

const std::string VK = "com.korvani.libs.ane.AirVkontakte";
const std::string FACEBOOK = "com.korvani.libs.ane.AirFacebook";

// An Android phone. Without a window, every question of the networks is answered with yes.
class SocialNetworks : public PlayerTest {
protected:
    SocialNetworks() : PlayerTest(BuildType::MOBILE_ANDROID) { play(0.5); }

    // What comes of it: "ok" with the value, or the error.
    std::string ask(const Ref<SocialAction>& action, double seconds = 1)
    {
        std::string outcome = "nothing";
        Social::request(
            action, Callback([&](const SocialAnswer& answer) {
                last = answer;
                outcome =
                    answer.value.isRecord() || answer.value.isList() ? "ok" : "ok " + answer.value.toText();
            }),
            Callback([&](const SocialError& error) { outcome = error.type + Json::write(error.object); }));
        play(seconds);
        return outcome;
    }
    static ExtensionHost& host() { return ExtensionHost::current(); }
    static Value lastCall(const char* function)
    {
        for (auto call = host().calls().rbegin(); call != host().calls().rend(); ++call)
            if (call->function == function)
                return Value::list({call->arguments[0], call->arguments[1]});
        return {};
    }

    SocialAnswer last;
};

class NetworksAtTheStart : public AppTest {
protected:
    NetworksAtTheStart()
    {
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.storageFolder = folder.path;
    }

    TestFolder folder;
};

TEST_F(SocialNetworks, TellOfThePlayerAndHisFriendsWhileHeIsLoggedIn)
{
    EXPECT_FALSE(Social::isLogged());
    for (const auto& [network, prefix] : {std::pair("msfb", "fb"), {"msvk", "vk"}}) {
        EXPECT_EQ(ask(make<Login>(network)), "ok");
        EXPECT_TRUE(Social::isLogged());
        EXPECT_EQ(Social::linkedNetwork(), prefix);
        ask(make<UserInfo>());
        ASSERT_TRUE(last.profile);
        EXPECT_EQ(last.profile->fname + " " + last.profile->sname + " " + last.profile->gender,
                  "Robin Vale female");
        EXPECT_EQ(last.profile->photo, "img/avatars/6.png");
        ask(make<AppFriendsInfo>());
        EXPECT_EQ(last.profiles.page.size(), 6u);
        EXPECT_EQ(last.profiles.page.at(0)->uid, "900001");
    }
    Game::initFriends({});
    play(1);
    EXPECT_EQ(Game::getFriends()->getNotInApp().size(), 13u);

    int answers = 0;
    Viral::levelUp(Callback([&] { ++answers; }));
    Viral::invite(Callback([&] { ++answers; }));
    play(1);
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(ask(make<SocialRequest>("Come!", "f1")), "ok true");
    host().script(VK, "customGraphRequest",
                  ScriptedAnswer::saying(R"({"response":{"items":[null,{"id":"f1"},{}]}})"));
    ask(make<FriendsInfo>());
    EXPECT_EQ(last.profiles.page.size(), 1u);
    ask(make<Logout>());
    EXPECT_FALSE(Social::isLogged());
    EXPECT_EQ(Social::linkedNetwork(), "");
}

TEST_F(SocialNetworks, EndALoginThatIsOver)
{
    struct Case {
        ScriptedAnswer answer;
        const char* told;
        bool isLogged;
    };
    const Case cases[] = {
        {ScriptedAnswer::saying(R"({"status":"error","statusInfo":"busy"})"), "busy", true},
        {ScriptedAnswer::saying(R"({"status":"error","statusInfo":"OAuthException"})"), "OAuth", false},
        {ScriptedAnswer::saying(R"({"status":"error","statusInfo":"NSURLErrorDomain 7"})"), "Domain 7", true},
        {ScriptedAnswer::saying(R"({"status":"error","statusInfo":"a NSURLErrorDomain"})"), "a NSURL", false},
        {ScriptedAnswer::never(), "Timer Exeption", false},
        {ScriptedAnswer::ok().after(16), "Timer Exeption", false},
    };
    for (const char* network : {"msvk", "msfb"})
        for (const Case& present : cases) {
            EXPECT_EQ(ask(make<Login>(network)), "ok") << "the next login works again";
            host().script(network == std::string("msvk") ? VK : FACEBOOK, "customGraphRequest",
                          present.answer);
            const std::string outcome = ask(make<FriendsInfo>(), 18);
            EXPECT_THAT(outcome, testing::AllOf(HasSubstr("socialnetwork_error"), HasSubstr(present.told)));
            EXPECT_EQ(Social::isLogged(), present.isLogged) << present.told;
        }
}

TEST_F(SocialNetworks, ShowTheCommunityToItsMembers)
{
    runtime->facts().keys = {{"networkSite", "https://network.example/"}, {"commonGroupId", "77"}};
    const std::vector<std::string>& opened = Runtime::current().outside().openedAddresses();
    ask(make<Login>("msvk"));
    EXPECT_EQ(ask(make<CheckCommunity>("5")), "ok true");
    EXPECT_EQ(ask(make<CheckCommunity>("77")), "ok true");
    EXPECT_THAT(opened, ElementsAre("https://network.example/club5", "https://network.example/public77"));
    host().script(VK, "customGraphRequest", ScriptedAnswer::saying(R"({"response":0})"));
    EXPECT_EQ(ask(make<CheckCommunity>("5")), "ok false");
    ask(make<Logout>());
    EXPECT_EQ(opened.size(), 2u);
}

TEST_F(SocialNetworks, PostWithTheWayToTheGame)
{
    runtime->facts().keys = {{"networkSite", "https://network.example/"},
                             {"vkontakteAppId", "12"},
                             {"vkontakteAlbumOwnerId", "-3"}};
    ask(make<Login>("msvk"));
    EXPECT_EQ(
        ask(make<WallPost>(WallPost::Content{
            .title = "", .body = "Look!", .image = "4", .params = Value::record({{"ref", "wallpost"}})})),
        "ok true");
    const Value post = *Json::parse(lastCall("customGraphRequest")[1].toText());
    EXPECT_EQ(post["message"].toText(), "Look! https://network.example/app12#ref=wallpost");
    EXPECT_EQ(post["attachments"].toText(), "photo-3_4,https://network.example/app12#ref=wallpost");
}

// A linked player gets into the game as a guest, and is asked for his network again next time.
TEST_F(NetworksAtTheStart, StopNobodyWhenTheyFail)
{
    for (const auto& [network, id, function] :
         {std::tuple("msvk", VK, "init"), {"msfb", FACEBOOK, "initFB"}}) {
        restart();
        FakeTransport::install();
        Utils::writeAmf("adapter.amf", Value::record({{"sn_adapter", network}}));
        ExtensionHost::current().script(id, function, ScriptedAnswer::error());
        bool isReady = false;
        Social::init({.domain = "http://game/", .flashVars = Value::record({{"sn", "msrv"}})},
                     Callback([&isReady] { isReady = true; }));
        play(1);
        EXPECT_TRUE(isReady) << network;
        EXPECT_FALSE(Social::isLogged());
        std::string outcome;
        Social::request(make<Login>(network), {},
                        Callback([&outcome](const SocialError& error) { outcome = error.type; }));
        play(1);
        EXPECT_EQ(outcome, "Login Error");
        EXPECT_EQ(Utils::readAmf("adapter.amf")["sn_adapter"].toText(), network);
    }
}

}
}
