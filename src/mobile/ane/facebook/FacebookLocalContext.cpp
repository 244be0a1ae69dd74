/*
 * Answers the extension's calls by name with the help of `FacebookMobile`. Plain questions are
 * answered by the return value of `call`; the others, except `logout`, get a callback's name among
 * their arguments and reply through `answer`, which sends that name and a JSON record to
 * `onStatus`. The access token and the publish permission are held both here and in the protected
 * store, and `setState` changes the two together. The token read in `onMade` is what `initFB`
 * starts the session with.
 */
#include "mobile/ane/facebook/FacebookLocalContext.h"

#include "mobile/ane/facebook/FacebookMobile.h"
#include "mobile/ane/frame/EventsHelper.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/data/Json.h"
#include "platform/runtime/Runtime.h"

#include <stdexcept>

namespace quenbrook {

namespace {

constexpr auto ACCESS_TOKEN_FILE_PATH = "fbLocalAccessToken";
constexpr auto USUAL_PERMISSIONS = "public_profile,user_friends,email";
constexpr auto PUBLISH_PERMISSION = "publish_actions";

FacebookMobile& manager()
{
    return FacebookMobile::getInstance();
}

// Only a single question mark begins a query, and only whole pairs count. Nothing is decoded.
Value queryOf(const std::string& method)
{
    Value query = Value::record();
    const std::vector<std::string> parts = split(method, "?");
    if (parts.size() != 2)
        return query;
    // `fields=id&limit=5` gives two entries, while `a=b=c` splits into three and is left out.
    for (const std::string& piece : split(parts[1], "&"))
        if (const std::vector<std::string> pair = split(piece, "="); pair.size() == 2)
            query.set(pair[0], pair[1]);
    return query;
}

}

void FacebookLocalContext::onMade()
{
    Disposable::onMade();
    const std::optional<Bytes> kept = Runtime::current().protectedStore().read(ACCESS_TOKEN_FILE_PATH);
    const Value state = kept ? Amf3::decode(*kept).value_or(Value()) : Value();
    accessToken = state["accessToken"].text().value_or("");
    isPublish = state["isPublish"].isSet();
}

Value FacebookLocalContext::call(std::string_view function, const ExtensionArguments& arguments)
{
    const std::string first = textAt(arguments, 0), second = textAt(arguments, 1);
    const FacebookMobile::Session* session = manager().getSession();
    if (function == "isInitedFB")
        return isInited;
    if (function == "getMe")
        return session ? Value(Json::write(session->user)) : Value();
    if (function == "checkConnect")
        return checkConnect();
    if (function == "getAccessToken")
        return session ? Value(session->accessToken) : Value();
    if (function == "initFB")
        initFB(arguments);
    else if (function == "login")
        login(first, second.empty() ? USUAL_PERMISSIONS : second);
    else if (function == "logout")
        logout();
    else if (function == "customGraphRequest")
        customGraphRequest(first, arguments[1], textAt(arguments, 2));
    else if (function == "checkPublishPermissions")
        checkPublishPermissions(first);
    else if (function == "share")
        share(first, second);
    else
        throw std::logic_error("Not Implenented Method: " + std::string(function));
    return {};
}

void FacebookLocalContext::answer(const std::string& callback, const char* status, Value data) const
{
    // Set last, so this status replaces one that the data brings. The data has to be a record to
    // take it.
    data.set(EventsHelper::STATUS, status);
    onStatus(callback, Json::write(data));
}

void FacebookLocalContext::setState(const std::string& token, bool mayPublish)
{
    accessToken = token;
    isPublish = mayPublish;
    const ProtectedStore& store = Runtime::current().protectedStore();
    // An empty token means logged out, and the record goes with it, so that the next start finds
    // none.
    if (token.empty())
        return store.remove(ACCESS_TOKEN_FILE_PATH);
    store.write(ACCESS_TOKEN_FILE_PATH,
                Amf3::encode(Value::record({{"accessToken", accessToken}, {"isPublish", isPublish}})));
}

void FacebookLocalContext::initFB(const ExtensionArguments& arguments)
{
    // The name comes last whether there are two arguments (id, name) or three (id, address, name).
    // With two, the manager gets no address and doesn't exchange its tokens.
    const std::string callback = textAt(arguments, arguments.size() - 1);
    if (isInited)
        return answer(callback, EventsHelper::STATUS_OK,
                      Value::record({{EventsHelper::STATUSINFO, "Already Inited"}}));
    // The manager's result isn't looked at: this succeeds even when nobody is logged in.
    // `isInited` turns true only once the check has ended.
    auto onChecked = [this, callback] {
        answer(callback, EventsHelper::STATUS_OK);
        isInited = true;
    };
    manager().init(textAt(arguments, 0), Callback(this, onChecked), accessToken,
                   arguments.size() > 2 ? textAt(arguments, 1) : "");
}

void FacebookLocalContext::login(const std::string& callback, const std::string& permissions)
{
    // The manager runs this again after later checks, for instance when a longer-lived token has
    // come, until another login replaces it. The token is stored each time, but only the first
    // answer finds its handler waiting.
    auto onSession = [this, callback](const FacebookMobile::Session* session) {
        setState(session ? session->accessToken : "", session && isPublish);
        if (session)
            answer(callback, EventsHelper::STATUS_OK, Value::record({{"accessToken", accessToken}}));
        else
            answer(callback, EventsHelper::STATUS_ERROR);
    };
    manager().login(Callback(this, onSession), permissions);
}

void FacebookLocalContext::logout()
{
    // Both copies have to go: the manager's own and the one here, which `initFB` would otherwise
    // hand back to it.
    manager().logout();
    setState("", false);
}

bool FacebookLocalContext::checkConnect()
{
    const FacebookMobile::Session* session = manager().getSession();
    if (session && session->accessToken != accessToken)
        setState(session->accessToken, isPublish);
    // A session restored from nothing exists with an empty token until its check ends; it doesn't
    // count as a connection.
    return session && !session->accessToken.empty();
}

void FacebookLocalContext::customGraphRequest(const std::string& method, const Value& json,
                                              const std::string& callback)
{
    // A list has no place for the status that `answer` sets, so it is wrapped in a record under
    // `data`.
    auto onReply = [this, callback](const Value& reply) {
        if (!reply.isPresent())
            answer(callback, EventsHelper::STATUS_ERROR);
        else
            answer(callback, EventsHelper::STATUS_OK,
                   reply.isList() ? Value::record({{"data", reply}}) : reply);
    };
    // What comes with parameters is sent as it is.
    const std::optional<Value> params = Json::parse(json.text().value_or(""));
    // Without parameters the query is cut off and sent as a record: `me/friends?limit=5` becomes
    // `me/friends` with `limit` set to `5`. With no question mark `find` gives npos, and the
    // method stays whole.
    manager().api(params ? method : method.substr(0, method.find('?')), params ? *params : queryOf(method),
                  Callback(this, onReply));
}

void FacebookLocalContext::checkPublishPermissions(const std::string& callback)
{
    if (manager().getSession() && isPublish)
        return answer(callback, EventsHelper::STATUS_OK);
    // A login for this one permission. Its success sets `isPublish`, and from then on the question
    // is answered at once while a session lasts.
    auto onSession = [this, callback](const FacebookMobile::Session* session) {
        if (!session)
            return answer(callback, EventsHelper::STATUS_CANCELED);
        setState(session->accessToken, true);
        answer(callback, EventsHelper::STATUS_OK);
    };
    manager().requestExtendedPermissions(Callback(this, onSession), PUBLISH_PERMISSION);
}

void FacebookLocalContext::share(const std::string& href, const std::string& callback)
{
    // The end of sharing carries no result, so OK is the one answer.
    manager().share(href, Callback(this, [this, callback] { answer(callback, EventsHelper::STATUS_OK); }));
}

}
