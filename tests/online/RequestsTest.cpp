/*
 * Checks the traffic between Social and the server: the order, numbering, signing and repeating of
 * requests, and the login actions built on them. The fixture starts the app in a folder of its own
 * and connects it to a fake transport, which records each address. ask() queues a request and
 * notes its outcome in heard; sent() and actions() read the recorded addresses back. Nothing
 * counts as answered until play() has let enough time pass. Some tests swap in
 * MobileServiceProvider, which repeats failed requests by its own rules.
 */
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "social/Social.h"
#include "social/Utils.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/CodeSocialMobileAdapter.h"
#include "social/request/MobileServiceProvider.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/TestFolder.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;

// What goes out on the wire, and in which order.
class Requests : public AppTest {
protected:
    Requests()
    {
        facts.storageFolder = folder.path;
        restart();
        server = &FakeTransport::install();
        // The delay keeps a request under way after a single step(), so tests can see what waits
        // behind it.
        server->answer("api.php", {.body = "yes", .delay = 0.1});
        connect();
        // Each evaluation gives the next number, so a variable worked out anew for a repeat
        // differs from the one sent before.
        Social::setAdditionalArguments({{"tm", [this] { return Value(++asked); }}});
    }

    static void connect(Callback<> onComplete = {})
    {
        Social::init({.domain = "http://game/",
                      .mainEntryPoint = "api.php",
                      .requestKey = "key",
                      .flashVars = Value::record({{"sn", "msrv"}, {"sn_type", "and"}})},
                     std::move(onComplete));
    }

    // A failure is told only after the given number of attempts. With first set, the request goes
    // ahead of those waiting, but not of the one under way.
    void ask(const std::string& name, int attempts = 1, bool first = false)
    {
        Action action = Action::of(name);
        action.attempts = attempts;
        action.firstPush = first;
        Social::request(
            Query{action}, Callback([this, name] { heard.push_back(name); }),
            Callback([this, name](const SocialError& error) { heard.push_back(name + " " + error.type); }));
    }
    // The variables of what was sent, by the order of sending.
    std::string sent(size_t index, const std::string& name) const
    {
        const std::string& address = server->sent.at(index).address;
        // The "=" in the comparison keeps "t" from matching "tm". The value comes back as it
        // stands in the address, still percent-encoded, and a missing variable gives "none".
        for (const std::string& pair : split(address.substr(address.find('?') + 1), "&"))
            if (pair.starts_with(name + "="))
                return pair.substr(name.size() + 1);
        return "none";
    }
    std::vector<std::string> actions() const
    {
        std::vector<std::string> names;
        for (size_t i = 0; i < server->sent.size(); ++i)
            names.push_back(sent(i, "action"));
        return names;
    }

    TestFolder folder;
    FakeTransport* server;
    int asked = 0;
    std::vector<std::string> heard;
};

// In ASCII "2" is 50 and "=" is 61, so the order here is a, t2, t. Sorting by names would put t
// before t2 and give another signature.
TEST_F(Requests, AreSignedOverAllVariables)
{
    // Whole pairs are sorted, not names: "t2=" stands before "t=".
    EXPECT_EQ(social::Utils::generateSignature(Value::record({{"t", 1}, {"t2", 2}, {"a", "x y"}}), "key"),
              "b498f4a708dcb12a0ab901a98af29a79");
}

TEST_F(Requests, TravelOneAtATimeInOrder)
{
    ask("a");
    ask("b");
    ask("c", 1, true);
    step();
    // "a" is still waiting for its answer, so "c" can pass only "b". Numbers follow the sending:
    // "c" gets 2 although "b" was asked for earlier.
    EXPECT_THAT(actions(), ElementsAre("a"));
    play(1);
    EXPECT_THAT(actions(), ElementsAre("a", "c", "b"));
    EXPECT_THAT(heard, ElementsAre("a", "c", "b"));
    EXPECT_THAT(std::vector({sent(0, "seq"), sent(1, "seq"), sent(2, "seq")}), ElementsAre("1", "2", "3"));
}

TEST_F(Requests, AFailedOneGoesAgainFirstWithItsNumberAndANewSignature)
{
    // This one is finished before "weak" is asked for, so the two attempts of "weak" stand at
    // places 1 and 2 of the record.
    ask("first");
    play(0.5);
    server->answer("weak", {.status = 500});
    ask("weak", 2);
    ask("next");
    play(1);
    EXPECT_THAT(actions(), ElementsAre("first", "weak", "weak", "next"));
    // Two attempts make one error for the sender, and "next" waits until both are over.
    EXPECT_THAT(heard, ElementsAre("first", "weak networking_error", "next"));
    EXPECT_EQ(sent(1, "seq"), sent(2, "seq"));
    EXPECT_NE(sent(1, "tm"), sent(2, "tm"));
    EXPECT_NE(sent(1, "sig"), sent(2, "sig"));
}

TEST_F(Requests, AListenerThatFailsStopsNobody)
{
    auto failAndGoOn = [this] {
        // The error has to be announced before the listener throws it. The same steps run with the
        // first provider and then with the mobile one, since both must go on to "good".
        expectError("listener");
        Social::request(Query{Action::of("bad")}, Callback([] { throw std::runtime_error("listener"); }));
        ask("good");
        play(1);
    };
    failAndGoOn();
    Social::setProvider(make<MobileServiceProvider>(Ref(Social::provider())));
    failAndGoOn();
    EXPECT_THAT(heard, ElementsAre("good", "good"));
}

TEST_F(Requests, OneThatCantBeSentIsToldToItsSender)
{
    Social::setAdditionalArguments({{"tm", []() -> Value { throw std::runtime_error("no time"); }}});
    ask("a");
    // The failing argument is taken back before any time passes, and still the error belongs to
    // "a", while "b" goes out as usual.
    Social::setAdditionalArguments({});
    ask("b");
    play(1);
    EXPECT_THAT(heard, ElementsAre("a unknown_error", "b"));
}

// Without a screen there is nobody to ask whether to send it again.
TEST_F(Requests, AFailedOneIsRepeatedWhileThereIsNoScreen)
{
    Social::setProvider(make<MobileServiceProvider>(Ref(Social::provider())));
    server->answer("early", {.status = 500});
    ask("early");
    ask("later");
    play(3);
    // One attempt was asked for, but this provider goes on repeating. Every failure is told to the
    // sender, and "later" isn't sent before "early" succeeds.
    EXPECT_THAT(actions(), ElementsAre("early", "early"));
    server->answer("early", {});
    play(3);
    EXPECT_THAT(heard, ElementsAre("early networking_error", "early networking_error", "early", "later"));
}

// A guest file without keys, as another program may have left it, is no account.
TEST_F(Requests, ALinkThatFailsKeepsTheAccount)
{
    auto amf = [](const Value& value) { return std::string(textOf(Amf3::encode(value))); };
    // The file has neither muid nor mauth_key, so the login registers a new guest before it
    // fetches the profile.
    Utils::writeAmf("user.amf", Value::record({{"sn", "and"}}));
    server->answer("reg_guest.php", {.body = amf(Value::record({{"muid", "7"}, {"mauth_key", "k"}}))});
    server->answer("get_profile.php", {.body = amf(Value::record({{"uid", "12"}, {"auth_key", "a"}}))});
    // The transport succeeds here and the failure lies in the body. The sender gets an error type
    // made from the script's name, not the word "closed".
    server->answer("auth.php", {.body = amf(Value::record({{"error", "closed"}}))});
    Social::request(make<ServerLogin>("{}"), Callback([this] { heard.push_back("in"); }));
    play(1);
    EXPECT_EQ(Social::krvuid(), "12");
    Social::request(make<ServerAuth>("player", true), Callback([this] { heard.push_back("linked"); }),
                    Callback([this](const SocialError& error) { heard.push_back(error.type); }));
    play(1);
    EXPECT_THAT(heard, ElementsAre("in", "Error in auth.php"));
    // A refused link must leave the uid that the login brought.
    EXPECT_EQ(Social::krvuid(), "12");
    EXPECT_EQ(sent(server->sent.size() - 1, "auth_sn"), "gpg");
}

// The player has typed it here, and stays a guest for all that needs a network.
TEST_F(Requests, ACodeBringsTheAccountOfAnotherDevice)
{
    auto amf = [](const Value& value) { return std::string(textOf(Amf3::encode(value))); };
    // With both keys in the file no guest is registered, which is why the login sends a single
    // request.
    Utils::writeAmf("user.amf", Value::record({{"sn", "and"}, {"muid", "7"}, {"mauth_key", "k"}}));
    server->answer("get_profile.php", {.body = amf(Value::record({{"uid", "12"}, {"auth_key", "a"}}))});
    server->answer("auth.php", {.body = amf(Value::record({{"uid", "99"}, {"auth_key", "b"}}))});
    *CodeSocialMobileAdapter::token = "4 you";
    auto follow = [this](Ref<SocialAction> action) {
        // The name is copied first, because the action is moved away in the next statement and the
        // callback needs the name later.
        std::string name = action->name;
        Social::request(std::move(action), Callback([this, name] { heard.push_back(name); }));
        play(0.2);
    };
    follow(make<ServerLogin>("{}"));
    follow(make<Login>("mscode"));
    follow(make<CheckSocialUser>());
    // CheckSocialUser gets an answer with uid 99 and still leaves the account alone. Only
    // ServerAuth, which gets the same answer, changes it.
    EXPECT_EQ(Social::krvuid(), "12");
    follow(make<ServerAuth>());
    EXPECT_THAT(heard, ElementsAre("ServerLogin", "loging", "CheckSocialUser", "ServerAuth"));
    EXPECT_EQ(Social::krvuid(), "99");
    EXPECT_FALSE(Social::isLogged());
    // Four actions make three requests, as Login with a code sends nothing. Places 1 and 2 are the
    // check and the link. Both still carry uid 12, since the new one comes only with the answer to
    // the second.
    ASSERT_EQ(server->sent.size(), 3u);
    EXPECT_THAT(std::vector({sent(1, "info"), sent(2, "info")}), ElementsAre("1", "none"));
    for (size_t request : {1, 2})
        EXPECT_THAT(std::vector({sent(request, "auth_sn"), sent(request, "auth_token"), sent(request, "muid"),
                                 sent(request, "uid")}),
                    ElementsAre("okmm", "4%20you", "7", "12"));

    EXPECT_EQ(Utils::readAmf("adapter.amf")["sn_adapter"].toText(), "mscode");
    follow(make<Logout>());
    // Logout forgets the adapter but not the account that the code brought.
    EXPECT_FALSE(Utils::isFileExists("adapter.amf"));
    EXPECT_EQ(Social::krvuid(), "99");
}

// This machine has no network's extension, which stops nobody.
TEST_F(Requests, ALinkedPlayerStaysLinkedWhereHisNetworkIsMissing)
{
    // The file must be there before connect() starts Social again.
    Utils::writeAmf("adapter.amf", Value::record({{"sn_adapter", "msvk"}}));
    connect(Callback([this] { heard.push_back("ready"); }));
    EXPECT_FALSE(Social::isLogged());
    for (const char* network : {"msvk", "unknown"})
        Social::request(make<Login>(network), Callback([this] { heard.push_back("in"); }),
                        Callback([this](const SocialError& error) { heard.push_back(error.type); }));
    // Nothing is played in between, so all three outcomes come at once. A known network that is
    // missing here and an unknown name give different errors, and neither touches the stored
    // adapter.
    EXPECT_THAT(heard, ElementsAre("ready", "Login Error", "Unknown need adapter unknown"));
    EXPECT_EQ(Utils::readAmf("adapter.amf")["sn_adapter"].toText(), "msvk");
}

TEST_F(Requests, TextsOfPostsKeepTheirSigns)
{
    // The title's "&amp;" becomes "&", while bare signs in the body, which form no entity, pass
    // unchanged.
    WallPost post({.title = "Salt &amp; honey", .body = "a < b & c"});
    EXPECT_EQ(post.content.title, "Salt & honey");
    EXPECT_EQ(post.content.body, "a < b & c");
}

}
}
