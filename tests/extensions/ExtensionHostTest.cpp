/*
 * Checks how calls to native extensions are answered, with one test extension for a social network
 * and the host's own device extension. A test opens a context, calls functions on it and collects
 * what comes back as status events in one text, which heard() returns after a turn of the loop.
 * Answers therefore show up in a turn after the call, in an order the expectations spell out. The
 * cases cover messages queued before a listener exists, scripted answers that take the extension's
 * place, and settings that outlive a restart.
 */
#include "platform/extensions/ExtensionHost.h"
#include "platform/data/Json.h"
#include "platform/extensions/NativeExtension.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/TestFolder.h"

namespace quenbrook {
namespace {

const std::string NETWORK = "com.korvani.libs.ane.AirFacebook";
const std::string DEVICE = "com.korvani.libs.ane.PushNotification";

// Answers in the reverse order of its calls, at the third.
class Network : public NativeExtension {
public:
    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override
    {
        // This question returns before anything is recorded, so it does not count towards the
        // three calls that release the answers.
        if (function == "isInitedFB")
            return true;
        // The last argument is taken as the name to answer to, so any other function must be
        // called with at least one argument.
        names.push_back(arguments.back().toText());
        if (names.size() == 3)
            for (; !names.empty(); names.pop_back())
                context.send(names.back(), "{}");
        return {};
    }
    bool opensScreen(std::string_view function) const override { return function == "login"; }

    std::vector<std::string> names;
};

class ExtensionsTest : public AppTest {
protected:
    ExtensionsTest()
    {
        // The folder belongs to the test and stays the same across restart(), which is how a
        // second run finds the settings of the first.
        facts.storageFolder = folder.path;
        restart();
        provideNetwork();
    }

    void provideNetwork()
    {
        // The extension is registered under a short name, while the tests open it by the full
        // identifier in NETWORK.
        host().provide("facebook",
                       [](ExtensionContext& context) { return std::make_unique<Network>(context); });
    }
    // Looked up on each use, so no reference to a host is held across restart().
    ExtensionHost& host() { return ExtensionHost::current(); }

    void listen(ExtensionContext& context)
    {
        // Each event becomes "code=level " with "none" for a part that is absent, so TOKEN_EXPIRED
        // sent without a level reads "TOKEN_EXPIRED=none ".
        context.addEventListener(StatusEvent::STATUS, Callback([this](StatusEvent& event) {
                                     told += event.code.value_or("none") + "=" +
                                             event.level.value_or("none") + " ";
                                 }));
    }
    void listenToLife()
    {
        for (auto type : {NativeStage::ACTIVATE, NativeStage::DEACTIVATE})
            runtime->nativeStage().addEventListener(
                type, Callback([this](Event& event) { told += event.type + " "; }));
    }
    // Runs one turn, then returns the collected text and empties it, so each expectation sees only
    // what came since the last one.
    std::string heard()
    {
        step();
        return std::exchange(told, {});
    }

    TestFolder folder;
    std::string told;
};

TEST_F(ExtensionsTest, MessagesWaitForAListenerAndALaterTurn)
{
    Ref<ExtensionContext> context = host().createContext(NETWORK);
    ASSERT_TRUE(context);
    EXPECT_TRUE(context->call("isInitedFB").isSet());
    for (const char* name : {"callback1_5", "callback2_5", "callback3_5"})
        context->call("share", "http://a", name);
    // Nobody listens yet, so this turn must keep the three answers instead of losing them.
    EXPECT_EQ(heard(), "");
    listen(*context);
    EXPECT_EQ(told, "");
    EXPECT_EQ(heard(), "callback3_5={} callback2_5={} callback1_5={} ");

    // Not in the turn of the call, though messages are handed over later in it.
    runtime->loop().join(Phase::NATIVE_EVENTS, Callback([&] {
                             // Sends from inside a running turn: the first heard() below must stay
                             // empty and the second one brings the message.
                             if (told.empty())
                                 host().send(NETWORK, "TOKEN_EXPIRED", std::nullopt);
                         }));
    EXPECT_EQ(heard(), "");
    EXPECT_EQ(heard(), "TOKEN_EXPIRED=none ");

    // Still waiting when the context is disposed, so it must never arrive.
    context->send("late", "x");
    context->dispose();
    EXPECT_EQ(heard(), "");
    EXPECT_FALSE(context->call("isInitedFB").isPresent());
}

TEST_F(ExtensionsTest, ScriptsAnswerInPlaceOfTheExtension)
{
    // A refused extension gives no context, just like an identifier nobody provided.
    host().refuse(DEVICE);
    EXPECT_FALSE(host().createContext(DEVICE));
    EXPECT_FALSE(host().createContext("com.korvani.libs.ane.Unknown"));

    Ref<ExtensionContext> context = host().createContext(NETWORK);
    listen(*context);
    listenToLife();
    struct Case {
        ScriptedAnswer answer;
        std::string heard;
    };
    // Each login leaves the app and comes back, since opensScreen() says so, and only then
    // answers. The garbage is JSON cut short, handed on as it is; with never() the app still
    // returns but no callback follows.
    const Case cases[] = {
        {ScriptedAnswer::ok(), "deactivate activate callback1_2={\"status\":\"ok\"} "},
        {ScriptedAnswer::error(), "deactivate activate callback1_2={\"status\":\"error\"} "},
        {ScriptedAnswer::canceled(), "deactivate activate callback1_2={\"status\":\"canceled\"} "},
        {ScriptedAnswer::garbage(), "deactivate activate callback1_2={\"status\": "},
        {ScriptedAnswer::never(), "deactivate activate "},
    };
    for (const Case& entry : cases) {
        host().script(NETWORK, "login", entry.answer);
        // The callback's name comes first here and last in the share call below, and the scripted
        // answer goes out under it in both.
        context->call("login", "callback1_2", "email,friends");
        EXPECT_EQ(heard(), entry.heard);
    }
    host().script(NETWORK, "share", ScriptedAnswer::ok().after(1));
    context->call("share", nullptr, "callback2_2");
    // 0.9 seconds fall short of the delay of 1 and the next 0.1 completes it. Share opens no
    // screen, so no stage events surround the answer.
    play(0.9);
    EXPECT_EQ(heard(), "");
    play(0.1);
    EXPECT_EQ(heard(), "callback2_2={\"status\":\"ok\"} ");
    EXPECT_EQ(host().calls().back().function, "share");
    EXPECT_FALSE(host().calls().back().arguments[0].isPresent());
}

TEST_F(ExtensionsTest, TheDeviceKeepsItsSettingsAcrossRuns)
{
    Ref<ExtensionContext> device = host().createContext(DEVICE);
    device->call("saveSettings", "referrer", "friend");
    device->call("saveSettings", "gone", "x");
    // A null value removes the setting, so "gone" must be absent after the restart as well.
    device->call("saveSettings", "gone", nullptr);
    device = nullptr;

    restart();
    device = host().createContext(DEVICE);
    EXPECT_EQ(device->call("getSettings", "referrer").toText(), "friend");
    EXPECT_FALSE(device->call("getSettings", "gone").isPresent());
    device->call("clearSettings");
    EXPECT_FALSE(device->call("getSettings", "referrer").isPresent());

    std::optional<Value> info = Json::parse(device->call("getDeviceInfo").toText());
    EXPECT_EQ((*info)["osVersionCode"].toInt(), 25);
    listen(*device);
    listenToLife();
    device->call("registerPush", "123");
    device->call("rateApp", "id", "Like it?", "Tell others", "Now", "Later", "Never", "original");
    // The stage events are heard before both answers, which keep the order of their calls.
    EXPECT_EQ(heard(), "deactivate activate TOKEN_SUCCESS=device-token RATE_APP=1 ");
}

}
}
