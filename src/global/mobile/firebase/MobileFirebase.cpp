/*
 * Passes game events to Firebase, the device's push token and advertising id to the game's server,
 * and an opened notification to the server's logs. onAppStart must run first, as it fetches the
 * Firebase object that the other methods test for. Answers may arrive while the game still loads,
 * when the server can't take them; onGameStart therefore asks for the token again and reports a
 * notification that was kept in openedNotification.
 */
#include "global/mobile/firebase/MobileFirebase.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "global/logs/ServerLogs.h"
#include "global/mobile/Mobile.h"
#include "localization/Localization.h"
#include "mobile/ane/firebase/Firebase.h"
#include "social/Queries.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In seconds: 24 * 60 * 60.
constexpr int FIRST_DAY = 86400;
// Levels begun on the first day, and days after the first
constexpr int REPORTED_STARTS[] = {20, 25, 30};
constexpr int REPORTED_DAYS[] = {1, 3, 7};

// Of the notification channel that the phone's settings show.
std::string channel(const char* ending)
{
    // For an app id "a.b" the ending "_channel_id" gives "a.b_channel_id".
    return Mobile::getParams()->text(MobileParamsType::STORE_APP_ID) + ending;
}

AneHandler logging(const char* text)
{
    return Callback([text] { log(text); });
}

}

MobileFirebase::MobileFirebase() = default;

MobileFirebase::~MobileFirebase() = default;

void MobileFirebase::onAppStart()
{
    // Has to come before the two checks below: checkNotification uses `firebase` without testing
    // it.
    firebase = Firebase::getInstance();
    firebase->init(Callback(this, &MobileFirebase::onToken), logging("onMessageReceiveCallback"));
    askForToken();
    checkNotification();
}

void MobileFirebase::onGameStart()
{
    // Must precede askForToken: an emptied token makes onToken take the same device token as new
    // and save it for this player.
    forgetTokenOfOthers();
    askForToken();
    askForAdvertId();
    sendRetention();
    reportNotification();
}

void MobileFirebase::onActivate()
{
    // The report waits for the check, whose answer fills openedNotification.
    if (firebase)
        checkNotification(Callback(this, &MobileFirebase::reportNotification));
}

// Analytics

void MobileFirebase::send(const std::string& event, const Value& params)
{
    if (firebase)
        firebase->sendAnalyticsEvent(event, params);
}

void MobileFirebase::sendCustomEvent(const std::string& name, const Value& data)
{
    if (!firebase)
        return;
    log("[Firebase]: send custom  event '" + name + "'");
    send(name, data);
}

void MobileFirebase::onLevelup(int levelId)
{
    send("level_up", Value::record({{"level", levelId}}));
}

void MobileFirebase::onLevelWin(int levelId, int userMapId)
{
    send("level_win", Value::record({{"level", levelId}, {"userMap", userMapId}}));
}

void MobileFirebase::onChangeMapStartCount(int count)
{
    const UserData* user = Game::getUser();
    // Only exact counts are reported: 20 sends "mapstartcount_20", while 19 and 21 send nothing. A
    // player registered 86400 seconds ago or longer is past the first day.
    if (user && std::ranges::count(REPORTED_STARTS, count) && user->getTimeAfterRegister() < FIRST_DAY)
        send("mapstartcount_" + std::to_string(count));
}

void MobileFirebase::sendRetention()
{
    const int day = Game::getUser()->getCurDay();
    // Day 3 sends "retention_3", day 2 nothing. It is sent at each start of the game on such a
    // day.
    if (std::ranges::count(REPORTED_DAYS, day))
        send("retention_" + std::to_string(day));
}

// What the game's server learns of the device

void MobileFirebase::askForToken()
{
    // The same handler serves init, so a token that was asked for and one that Firebase tells by
    // itself take one path.
    if (firebase)
        firebase->fcmGetToken(Callback(this, &MobileFirebase::onToken), logging("Firebase error get token"));
}

// The player may have changed to another account, whose messages must come here, too.
void MobileFirebase::forgetTokenOfOthers()
{
    const std::string uid = Game::getUser()->getUid();
    // exchange stores the new owner and returns the old one. When A is followed by B the token is
    // emptied; when A starts again it stays, and the same token isn't saved twice.
    if (std::exchange(tokenOwner, uid) != uid)
        token.clear();
}

// While the game loads the server can't take it: the start of the game asks again.
void MobileFirebase::onToken(const Value& answer)
{
    const std::string told = answer["token"].text().value_or("");
    if (told == token)
        return;
    log("Firebase token refreshed");
    // Returns before the token is stored. If it were kept here, the answer after loading would
    // look already known and would never reach the server.
    if (!Game::isLoaded())
        return;
    token = told;
    if (!token.empty())
        Queries::saveFCMToken(token);
}

void MobileFirebase::askForAdvertId()
{
    if (firebase)
        firebase->getAdvertId(Callback(this, &MobileFirebase::onAdvertId), logging("advId false"));
}

void MobileFirebase::onAdvertId(const Value& answer)
{
    log("advId recieved");
    const std::string told = answer["advertId"].text().value_or("");
    // An empty answer leaves the earlier id in place.
    if (told.empty())
        return;
    log("advertId = " + told);
    advertId = told;
    Queries::saveAdvertId(advertId);
}

void MobileFirebase::checkNotification(Callback<> onChecked)
{
    auto keep = [this, onChecked](const Value& answer) {
        log("fcmCheckOnCreate");
        log(answer.dump());
        // An answer without a type doesn't wipe a notification that still waits for its report.
        // onChecked runs in both cases, but not when the check itself fails.
        if (answer["type"].isPresent())
            openedNotification = answer;
        onChecked();
    };
    firebase->fcmCheckOnCreate(channel("_channel_id"), channel("_channel_name"), Callback(this, keep),
                               logging("Firebase error fcmCheckOnCreate"));
}

void MobileFirebase::reportNotification()
{
    // exchange empties the field, so each notification is reported once. Before the game has
    // loaded it stays for onGameStart.
    if (openedNotification.isPresent() && Game::isLoaded())
        Game::getLogs()->notificationOpen(std::exchange(openedNotification, {}));
}

// What the player is asked

void MobileFirebase::invite(AneHandler success, AneHandler fail)
{
    // Without Firebase neither handler is called.
    if (!firebase)
        return;
    *Mobile::NEED_EXIT_TIMER = false;
    firebase->invite({.title = $("fcm_invite_title"),
                      .message = $("fcm_invite_msg"),
                      .deepLink = *Settings::FCM_INVITE_URL,
                      .imageUrl = *Settings::FCM_INVITE_IMG,
                      .actionLabel = $("fcm_action_label")},
                     std::move(success), std::move(fail));
}

void MobileFirebase::registerForPushNotification(Callback<> success, Callback<> fail)
{
    if (!BUILD_IOS || !firebase)
        return;
    firebase->registerPush(Callback(this,
                                    [success] {
                                        log("Firebase registration push success");
                                        success();
                                    }),
                           Callback(this, [fail] {
                               log("Firebase error registration push");
                               fail();
                           }));
}

}
