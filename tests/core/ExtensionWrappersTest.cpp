#include "mobile/ane/firebase/Firebase.h"
#include "mobile/ane/frame/LogEvent.h"
#include "mobile/ane/pushNotification/PushNotification.h"
#include "mobile/ane/pushNotification/PushNotificationEvent.h"
#include "platform/data/Json.h"
#include "platform/extensions/ExtensionHost.h"
#include "tests/kit/AppTest.h"

namespace quenbrook {
namespace {

const std::string FIREBASE = "com.korvani.libs.ane.AirFirebase";

class ExtensionWrappers : public AppTest {
protected:
    ExtensionWrappers() { startOn("Android Linux"); }

    void startOn(const std::string& manufacturer)
    {
        facts.manufacturer = manufacturer;
        restart();
    }
    static ExtensionHost& host() { return ExtensionHost::current(); }
    std::string heard()
    {
        play(0.1);
        return std::exchange(told, {});
    }
    AneHandler note(const std::string& name)
    {
        return Callback([this, name](const Value& answer) { told += name + Json::write(answer) + " "; });
    }
    // What comes of an answer with this text.
    std::string outcomeOf(const std::string& level)
    {
        host().script(FIREBASE, "fcmGetToken", ScriptedAnswer::saying(level));
        Firebase::getInstance()->fcmGetToken(note("ok"), note("error"));
        return heard();
    }
    static std::string callbackName() { return host().calls().back().arguments.back().toText(); }

    std::string told;
};

TEST_F(ExtensionWrappers, TellSuccessFromFailure)
{
    EXPECT_EQ(outcomeOf("{}"), "ok{} ");
    EXPECT_EQ(outcomeOf(R"({"status":"ok","error":null})"), R"(ok{"status":"ok","error":null} )");
    EXPECT_EQ(outcomeOf("[1]"), "ok[1] ");
    EXPECT_EQ(outcomeOf(R"({"status":"canceled"})"), R"(error{"status":"canceled"} )");
    EXPECT_EQ(outcomeOf(R"({"error":false})"), R"(error{"error":false} )");
    EXPECT_EQ(outcomeOf("null"), "errornull ");
    const std::string garbage = outcomeOf("{");
    EXPECT_EQ(garbage,
              "error{\"error\":\"Error Parse JSON from " + callbackName() + " (No Callback Trace Info)\"} ");
    EXPECT_TRUE(callbackName().starts_with("callback7_")) << callbackName();
}

TEST_F(ExtensionWrappers, AnswerOnceAndInAnyOrder)
{
    const Ref<Firebase> firebase = Firebase::getInstance();
    host().script(FIREBASE, "fcmGetToken", ScriptedAnswer::never());
    std::vector<std::string> names;
    for (const char* name : {"a", "b", "c"}) {
        // Whoever is answered may ask again.
        firebase->fcmGetToken(Callback([this, name, firebase] {
            told += name;
            firebase->fcmGetToken({});
        }));
        names.push_back(callbackName());
    }
    host().send(FIREBASE, names[2], "{}");
    host().send(FIREBASE, "FORCE_REMOVE_CALLBACK", names[1]);
    host().send(FIREBASE, names[0], "{}");
    host().send(FIREBASE, names[1], "{}");
    host().send(FIREBASE, names[2], "{}");
    EXPECT_EQ(heard(), "ca");
}

TEST_F(ExtensionWrappers, PassOnLogsAndNews)
{
    const Ref<Firebase> firebase = Firebase::getInstance();
    for (const char* type :
         {LogEvent::LOG_DEBUG, LogEvent::LOG_ERROR, LogEvent::LOG_WARNING, LogEvent::LOG_INFO})
        firebase->addEventListener(type, Callback([this](const LogEvent& event) {
                                       told += event.type + ":" + event.message + " ";
                                   }));
    for (const char* text : {"Wlate", "elost", "xyz", ""})
        host().send(FIREBASE, "LOGGING", text);
    host().send(FIREBASE, "LOGGING", std::nullopt);
    EXPECT_EQ(heard(), "logWarning:late logError:lost logInfo:xyz logInfo: logError:null ");

    const std::string token = R"({"token":"new"})";
    host().send(FIREBASE, "fcm_token_refresh", token);
    EXPECT_EQ(heard(), "") << "nobody wants it yet";
    firebase->init(note("token"), note("message"));
    host().send(FIREBASE, "fcm_token_refresh", token);
    host().send(FIREBASE, "fcm_receive_event", "{\"type\":");
    host().send(FIREBASE, "fcm_receive_event", R"({"type":"gift"})");
    EXPECT_EQ(heard(), R"(token{"token":"new"} message{"type":"gift"} )");
}

TEST_F(ExtensionWrappers, DoWithoutTheirExtension)
{
    startOn("Linux");
    Firebase::getInstance()->fcmGetToken(note("ok"), note("error"));
    EXPECT_EQ(heard(), "");
    EXPECT_TRUE(host().calls().empty());

    startOn("iOS");
    host().refuse(FIREBASE);
    const Ref<Firebase> refused = Firebase::getInstance();
    refused->registerPush(note("ok"), note("error"));
    EXPECT_EQ(heard(), "");
    EXPECT_FALSE(refused == Firebase::getInstance()) << "the next one tries again";
    EXPECT_TRUE(Firebase::getInstance());
}

TEST_F(ExtensionWrappers, SendNotificationsAsEachSystemWantsThem)
{
    struct Case {
        const char* manufacturer;
        LocalNotification notification;
        size_t arguments;
    };
    for (const Case& entry : {Case{"iOS", {}, 4},
                              {"Android Linux", {}, 4},
                              {"iOS", {.id = 5}, 5},
                              {"iOS", {.id = 5, .deepLinkPath = "shop"}, 6},
                              {"Android Linux", {.id = 5}, 13}}) {
        startOn(entry.manufacturer);
        PushNotification::getInstance()->sendLocalNotification(entry.notification);
        EXPECT_EQ(host().calls().back().function, "sendLocalNotification");
        EXPECT_EQ(host().calls().back().arguments.size(), entry.arguments) << entry.manufacturer;
    }

    const Ref<PushNotification> device = PushNotification::getInstance();
    for (const char* type :
         {PushNotificationEvent::APP_STARTING_FROM_NOTIFICATION_EVENT, PushNotificationEvent::RATE_APP_EVENT})
        device->addEventListener(type, Callback([this](const PushNotificationEvent& event) {
                                     told += event.type + Json::write(event.parameters) + " ";
                                 }));
    const std::string id = "com.korvani.libs.ane.PushNotification";
    host().send(id, "APP_STARTING_FROM_NOTIFICATION", R"({"notificationId":5000})");
    host().send(id, "APP_STARTING_FROM_NOTIFICATION", "{");
    host().send(id, "RATE_APP", "3");
    EXPECT_EQ(heard(), R"(startingFromNotificationEvent{"notificationId":5000} )"
                       R"(startingFromNotificationEventnull RateAppEvent{"result":3} )");
}

TEST_F(ExtensionWrappers, HideAndroidsBarsOnlyWhereThatCanBeDone)
{
    AndroidFullScreen& screen = PushNotification::getInstance()->getAndroidFullScreen();
    const std::string id = "com.korvani.libs.ane.PushNotification";
    EXPECT_FALSE(screen.fullScreen());
    EXPECT_EQ(screen.fullScreenWidth(), runtime->facts().screenWidth);
    for (const char* function : {"isImmersiveModeSupported", "immersiveMode"})
        host().script(id, function, ScriptedAnswer::returning(true));
    host().script(id, "immersiveWidth", ScriptedAnswer::returning(2000));
    EXPECT_TRUE(screen.fullScreen());
    EXPECT_EQ(runtime->nativeStage().displayState(), "fullScreenInteractive");
    EXPECT_EQ(screen.fullScreenWidth(), 2000);

    startOn("iOS");
    EXPECT_FALSE(PushNotification::getInstance()->getAndroidFullScreen().fullScreen());
}

}
}
