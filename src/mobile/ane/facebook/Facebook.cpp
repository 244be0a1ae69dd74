/*
 * Gives the game one way to log in, read the player and share, whether a phone's extension or the
 * local context does the work. Calls go through `callWith`, which picks the local context where
 * there is one; its answers come back through `onStatus`, just as the extension's do. `init` has
 * to come before `login`, which throws in the local context without an application id.
 */
#include "mobile/ane/facebook/Facebook.h"

#include "mobile/ane/facebook/FacebookLocalContext.h"
#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/runtime/Application.h"

namespace quenbrook {

namespace {

constexpr auto ACTIVITY_TYPE_CHANGED = "activity_type_changed";
constexpr auto USUAL_PERMISSIONS = "public_profile,user_friends,email";

const PerRun<Ref<Facebook>> instance;

}

Ref<Facebook> Facebook::getInstance()
{
    return instanceOf(instance);
}

Facebook::Facebook() : SocialAne("Facebook", "com.korvani.libs.ane.AirFacebook", true, "openGraph") {}

Facebook::~Facebook() = default;

void Facebook::onMade()
{
    SocialAne::onMade();
    if (!isSupported())
        local = make<FacebookLocalContext>(Callback(
            this, [this](const std::string& code, const std::string& level) { onStatus(code, level); }));
}

Value Facebook::callWith(std::string_view function, ExtensionArguments arguments)
{
    return local ? local->call(function, arguments) : SocialAne::callWith(function, std::move(arguments));
}

void Facebook::init(const std::string& appId, AneHandler success, AneHandler error, bool fbWeb)
{
    // The server says so while the game runs.
    Application::current().addEventListener(ACTIVITY_TYPE_CHANGED,
                                            Callback(this, &Facebook::onActivityTypeChanged));
    // Only true is passed on here; false leaves the setting as it was.
    if (fbWeb)
        setWebOnly(true);
    if (isConnected())
        ask("initFB", {appId}, std::move(success), std::move(error), "initFB");
    else
        success({});
}

void Facebook::login(AneHandler success, AneHandler error, const std::vector<std::string>& permissions)
{
    if (!isConnected())
        return error(makeUnsupportedError());
    // The name is saved by hand because this call wants it first, while `ask` would put it last.
    const std::string callback = saveCallback(std::move(success), std::move(error), "login");
    call("login", callback, permissions.empty() ? USUAL_PERMISSIONS : join(permissions, ","));
}

Value Facebook::getMe()
{
    const Value answer = call("getMe");
    // The answer is JSON text; none, or text that can't be read, gives an empty `Value`.
    return Json::parse(answer.text().value_or("")).value_or(Value());
}

void Facebook::share(const std::string& href, AneHandler success, AneHandler error)
{
    if (isConnected())
        ask("share", {href}, std::move(success), std::move(error), "share");
}

void Facebook::onActivityTypeChanged(const Event& event)
{
    setWebOnly(event.dataAs<bool>());
}

void Facebook::setWebOnly(bool value)
{
    if (isAndroid())
        call("setWebOnly", value);
}

}
