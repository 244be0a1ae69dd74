#include "mobile/ane/windows/facebook/Facebook.h"
#include "platform/data/Json.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/TestFolder.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace quenbrook {
namespace {

using testing::HasSubstr;

// On a desktop, where no extension stands. Without a window, every question is answered with yes.
class FacebookOffThePhone : public AppTest {
protected:
    FacebookOffThePhone()
    {
        facts.applicationFolder = PROJECT_ROOT;
        facts.storageFolder = folder.path;
        facts.keys["networkKey"] = "network";
        start();
    }

    void start()
    {
        restart();
        facebook = Facebook::getInstance();
        facebook->init("app", tell("ok"), tell("error"));
        play(0.1);
    }
    AneHandler tell(const std::string& name)
    {
        return Callback([this, name](const Value& answer) { told = name + Json::write(answer); });
    }
    std::string logIn()
    {
        facebook->login(tell("ok"), tell("error"));
        play(0.1);
        return told;
    }
    std::string ask(const std::string& method)
    {
        facebook->customGraphRequest(method, {}, tell("ok"), tell("error"));
        play(0.1);
        return told;
    }

    bool isKeptReadably(const std::string& secret) const
    {
        auto holdsIt = [&secret](const std::filesystem::directory_entry& entry) {
            std::stringstream text;
            if (entry.is_regular_file())
                text << std::ifstream(entry.path()).rdbuf();
            return text.str().find(secret) != std::string::npos;
        };
        return std::ranges::any_of(std::filesystem::recursive_directory_iterator(folder.path), holdsIt);
    }

    TestFolder folder;
    Ref<Facebook> facebook;
    std::string told;
};

TEST_F(FacebookOffThePhone, KeepsItsLoginUntilItIsEnded)
{
    EXPECT_EQ(told, R"(ok{"status":"ok"})");
    EXPECT_FALSE(facebook->checkConnect());
    EXPECT_FALSE(facebook->getMe().isPresent());
    EXPECT_THAT(logIn(), HasSubstr("accessToken"));
    const std::string token = facebook->getAccessToken();
    EXPECT_FALSE(token.empty());
    EXPECT_FALSE(isKeptReadably(token));

    start();
    EXPECT_TRUE(facebook->checkConnect());
    EXPECT_EQ(facebook->getMe()["first_name"].toText(), "Robin");
    EXPECT_THAT(ask("me/invitable_friends?limit=10000"), testing::StartsWith(R"(ok{"data":[{"id":"f1")"));
    facebook->init("app", tell("ok"));
    EXPECT_THAT(told, HasSubstr("Already Inited"));
    facebook->invite("Come!", "", tell("ok"), tell("error"));
    EXPECT_THAT(told, HasSubstr("Platform not supported"));

    facebook->logout();
    EXPECT_EQ(facebook->getAccessToken(), "");
    EXPECT_THAT(ask("me"), testing::StartsWith("error"));
    start();
    EXPECT_FALSE(facebook->checkConnect());
}

// Who logs out while the network still confirms his login stays out, also when that makes it last.
TEST_F(FacebookOffThePhone, BringsNobodyBackWhoHasLeft)
{
    FakeTransport& server = FakeTransport::install();
    const std::string fresh = R"({"data":{"access_token":"long","expires_in":60}})";
    server.answer("lasting", {.body = fresh, .delay = 1});
    const Ref<windows::Facebook> desktop = windows::Facebook::getInstance();
    desktop->init("app", "http://game/lasting");
    play(0.1);
    desktop->login(tell("ok"), tell("error"));
    play(0.1);
    EXPECT_TRUE(desktop->checkConnect());
    desktop->logout();
    play(2);
    EXPECT_EQ(server.sent.size(), 1u);
    EXPECT_FALSE(desktop->checkConnect());
    EXPECT_EQ(desktop->getAccessToken(), "");
}

}
}
