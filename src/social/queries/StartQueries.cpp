/*
 * Builds the requests that load the game's data and the player, and those that report account,
 * device and referrer details. Values given at launch are copied from Social::flashVars() only
 * where they are set. Data files share one helper, which names the file and tells ServerRequest
 * whether to unpack it, and account details share another. Most calls go through ServerRequest;
 * syncMobile() talks to Social directly.
 */
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/adapters/IAdapter.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"

// The start, the account and the device.

namespace quenbrook {

namespace {

// A parameter that was not given leaves no trace in target, not even an empty value. With `as` it
// is stored under another name.
void copyParameter(const Value& target, const char* name, const char* as = nullptr)
{
    if (Value given = Social::flashVars()[name]; given.isSet())
        target.set(as ? as : name, given);
}

void getFile(const std::string& name, bool zip, const Queries::OnReply& callback, Value get = Value::record())
{
    // The ending and isZipped must agree: "lang_fr" with zip asks for "lang_fr.zip", and the reply
    // is inflated before it is read; otherwise "lang_fr.amf" is read as it comes.
    get.set("data", name + (zip ? ".zip" : ".amf"));
    get.set("lang", *Settings::LOCALE);
    ServerRequest{.action = "getdata", .get = get, .isZipped = zip}.send(callback);
}

// There is no callback, but send() still reads the reply, so changes of the player in it are
// applied.
void saveAccount(const Value& get, const Value& post = Value::record())
{
    ServerRequest{.action = "uname", .get = get, .post = post}.send();
}

}

void Queries::getBackendServer(bool isLocal, OnReply callback)
{
    Value get = Value::record();
    if (isLocal)
        get.set("noparts", 1);
    ServerRequest{.action = "server", .get = get}.send(std::move(callback));
}

void Queries::getData(const std::string& locale, bool zip, OnReply callback)
{
    std::string name = "data";
    // For the locale "fr" this gives "data_fr", or "datas_fr" when DATA_LOAD_TYPE is 3. An empty
    // locale leaves plain "data".
    if (!locale.empty())
        name += (*Settings::DATA_LOAD_TYPE == 3 ? "s_" : "_") + locale;
    Value get = Value::record();
    copyParameter(get, "vcur");
    getFile(name, zip, callback, get);
}

void Queries::getLocalization(const std::string& locale, bool zip, OnReply callback)
{
    getFile("lang_" + locale, zip, callback);
}

void Queries::getLevels(OnReply callback)
{
    // Levels are asked for without a language and always unpacked, so getFile() is not used.
    ServerRequest{.action = "getdata", .get = Value::record({{"data", "levels.amf"}})}.send(
        std::move(callback));
}

void Queries::getUserDataRaw(OnReply callback)
{
    Value get = Value::record();
    copyParameter(get, "ref");
    copyParameter(get, "fkey");
    if (BUILD_MOBILE) {
        const Facts& facts = Runtime::current().facts();
        get.set("os", facts.system + "," + facts.systemVersion);
        std::string device = Mobile::getSystemUtils()->getIDFAorMAC();
        // Without an identifier an unset Value is stored instead of an empty text.
        get.set("mac", device.empty() ? Value() : device);
    }
    // Sent raw, so the player stays unchanged until the caller applies the reply.
    ServerRequest{.action = "info", .get = get}.sendRaw(std::move(callback));
}

void Queries::getUserInfoData(OnReply callback)
{
    ServerRequest{.action = "infouser"}.send(std::move(callback));
}

void Queries::getFriends(const std::vector<std::string>& uids, OnReply callback)
{
    // The ids travel as one text: "5" and "8" become "5,8".
    ServerRequest{.action = "frnd", .post = Value::record({{"fids", join(uids, ",")}})}.send(
        std::move(callback));
}

// Needs a loaded user, since getUser() is dereferenced unchecked, except on the network "nk",
// where the call ends before that.
void Queries::saveUserName(const std::string& firstName, const std::string& lastName)
{
    if (Social::network() == "nk")
        return;
    const UserPersonalData& player = *Game::getUser()->getPersonalData();
    const Profile* profile = player.getSocialProfile();
    log("geo = " + Social::flashVars()["geo"].text().value_or(""));
    log("currency = " + (profile ? profile->currencyName() : ""));
    Value get = Value::record({{"sex", player.getSex()}});
    // The social profile may be absent; birthday, avatar and currency are then left out of the
    // request.
    if (profile) {
        get.set("birthday", profile->bday);
        get.set("avatar", profile->photo);
        get.set("cur", profile->currencyName());
    }
    get.set("email", Social::adapter()->userEmail());
    for (const char* name : {"geo", "auth_token", "ref"})
        copyParameter(get, name);
    // An empty first or last name is replaced by the one the player already has, each on its own.
    saveAccount(get, Value::record({{"fn", firstName.empty() ? player.getName() : firstName},
                                    {"ln", lastName.empty() ? player.getLastName() : lastName},
                                    {"lang", *Settings::LOCALE},
                                    {"tz", Clock::current().zoneOffset()}}));
}

void Queries::saveAvatar(const std::string& avaUrl)
{
    saveAccount(Value::record({{"avatar", avaUrl}}));
}

void Queries::saveAdvertId(const std::string& id)
{
    saveAccount(Value::record(), Value::record({{"advert_id", id}}));
}

void Queries::saveFCMToken(const std::string& token)
{
    saveAccount(Value::record(), Value::record({{"fcm_token", token}}));
}

void Queries::saveOneSignalUid(const std::string& uid)
{
    saveAccount(Value::record({{"os_uid", uid}}));
}

void Queries::saveReferalFromMobile(const std::string& given)
{
    if (!BUILD_MOBILE)
        return;
    // The referrer handed in wins over the one the device reports. If both are empty, nothing is
    // sent.
    std::string ref = given.empty() ? Mobile::getSystemUtils()->getReferrer() : given;
    if (ref.empty())
        return;
    log("Mobile ref = " + ref);
    ServerRequest{.action = "uname", .get = Value::record({{"ref", ref}})}.tell();
}

void Queries::saveReferalFromSplashJS(const std::string& type, const std::string& source)
{
    if (Social::network() != "fb")
        return;
    // For example, type "feed" and source "7" give "feed_7".
    std::string ref = type + "_" + source;
    log("SplashJS FB ref = " + ref);
    ServerRequest{.action = "uname", .get = Value::record({{"ref", ref}})}.tell();
}

// Does nothing before the game is loaded, and then neither callback runs. They also stay silent
// without bankWait. onFail means that a reply came without a payment, not that the request failed:
// a failed one calls neither.
void Queries::online(bool bankWait, Callback<> onSuccess, Callback<> onFail)
{
    if (!Game::isLoaded())
        return;
    *GameTimer::lastLocalTime = Clock::current().wallTime();
    Value get = Value::record();
    if (bankWait)
        get.set("bank_wait", 1);
    auto onReply = [bankWait, onSuccess, onFail](const Value& reply) {
        // Parentheses pick one of the two callbacks first, then call it.
        if (bankWait)
            (reply["payment"].isSet() ? onSuccess : onFail)();
    };
    ServerRequest{.action = "online", .get = get, .isQuiet = true}.send(Callback(onReply));
}

void Queries::infoBank()
{
    ServerRequest{.action = "infobank", .isQuiet = true}.send();
}

void Queries::getConnectCode(Callback<> callback)
{
    // The callback gets no reply because send() has already applied it to the player; touches stay
    // locked until then.
    ServerRequest{.action = "infokeyprofile", .lock = true}.send(
        Callback([callback](const Value&) { callback(); }));
}

void Queries::iframe()
{
    ServerRequest{.action = "iframe", .isQuiet = true}.tell();
}

void Queries::syncMobile(OnReply callback, QueryWrapper::OnError error)
{
    // Goes past ServerRequest so that the caller's own error listener is used instead of
    // Queries::onQueryError(). That also means no touch lock and no loader.
    Social::request(Query{Action::of("sync")},
                    Callback([callback](const Bytes& reply) { callback(AMF::read(reply)); }),
                    std::move(error));
}

void Queries::resetUser()
{
    ServerRequest{.action = "reset"}.tell();
}

void Queries::serverNotification(const std::string& text, const std::string& uids)
{
    ServerRequest{.action = "mess", .post = Value::record({{"mess", text}, {"uids", uids}})}.tell();
}

void Queries::getBFAuthKey(const std::string& userToken, const std::string& sessInfo, OnReply callback)
{
    ServerRequest{.action = "auth-bf.php",
                  .get = Value::record({{"userToken", userToken}, {"sessInfo", sessInfo}}),
                  .isPath = true}
        .send(std::move(callback));
}

}
