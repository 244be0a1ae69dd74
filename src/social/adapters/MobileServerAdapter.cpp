#include "social/adapters/MobileServerAdapter.h"

#include "global/logs/Log.h"
#include "mobile/ane/frame/EventsHelper.h"
#include "otherutils/Utils.h"
#include "platform/data/Amf3.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/CodeSocialMobileAdapter.h"
#include "social/adapters/FBSocialMobileAdapter.h"
#include "social/adapters/VKSocialMobileAdapter.h"

#include <unistd.h>

#include <filesystem>

namespace quenbrook {

namespace {

constexpr auto ADAPTER_FILE = "adapter.amf";
constexpr auto USER_FILE = "user.amf";
// The keys are all that leads to a guest's account: when one file is damaged, there is the other.
constexpr auto USER_COPY = "user_copy.amf";
constexpr auto PROFILE_ERROR = "error get_profile.php";

struct Network {
    std::string_view name;
    const char* prefix;
};
constexpr Network NETWORKS[] = {{VKSocialMobileAdapter::NAME, "vk"},
                                {FBSocialMobileAdapter::NAME, "fb"},
                                {CodeSocialMobileAdapter::NAME, "okmm"}};
constexpr auto GAMES_SERVICE = "gpg";

// False when there is one already, such as that of another copy of the game.
bool createFile(const std::string& name, const Value& data)
{
    const Folder& storage = Runtime::current().files().storage();
    const std::string fresh = name + std::to_string(getpid());
    const auto from = storage.systemPath(fresh);
    const auto to = storage.systemPath(name);
    std::error_code error = std::make_error_code(std::errc::no_such_file_or_directory);
    if (storage.write(fresh, Amf3::encode(data)))
        std::filesystem::create_hard_link(*from, *to, error);
    storage.remove(fresh);
    return !error;
}

const Network* findNetwork(std::string_view name)
{
    for (const Network& network : NETWORKS)
        if (network.name == name)
            return &network;
    return nullptr;
}

SocialError failure(std::string text, const SocialError& cause = {})
{
    return {std::move(text), Value::record(), cause.isRepeatable};
}

// A reply without a mistake, or none.
Value decode(const Bytes& reply)
{
    Value decoded = Amf3::decode(reply).value_or(Value());
    return decoded["error"].isPresent() ? Value() : decoded;
}

}

MobileServerAdapter::MobileServerAdapter(Callback<IAdapter&> onReady, Value flashVars)
    : AbstractAdapter(NAME, std::move(flashVars)), onReady(std::move(onReady))
{
}

MobileServerAdapter::~MobileServerAdapter() = default;

void MobileServerAdapter::onMade()
{
    AbstractAdapter::onMade();
    addActionsHandlers({
        SocialActionHandler::of<ServerLogin>(Callback(this, &MobileServerAdapter::serverLogin)),
        SocialActionHandler::of<Login>(Callback(this, &MobileServerAdapter::login)),
        SocialActionHandler::of<Logout>(Callback(this, &MobileServerAdapter::logout)),
        SocialActionHandler::of<SocialRequest>(Callback(this, &MobileServerAdapter::forward)),
        SocialActionHandler::of<CheckSocialUser>(Callback(this, &MobileServerAdapter::checkSocialUser)),
        SocialActionHandler::of<ServerAuth>(Callback(this, &MobileServerAdapter::serverAuth)),
        SocialActionHandler::of<GetProfile>(Callback(this, &MobileServerAdapter::getProfile)),
        SocialActionHandler::of<FBViralGraph>(Callback(this, &MobileServerAdapter::forward)),
    });
    FBSocialMobileAdapter::initFBSDK(flashVars());
    useNetwork(Utils::readAmf(ADAPTER_FILE)["sn_adapter"].text().value_or(""),
               Callback(this, [this] { onReady(*this); }));
}

// The network behind the account

std::string MobileServerAdapter::getSocialPrefix(std::string_view name)
{
    const Network* known = findNetwork(name);
    return known ? known->prefix : "unknown";
}

std::string MobileServerAdapter::getCurrentSocialPrefix() const
{
    return network ? getSocialPrefix(network->getName()) : "";
}

bool MobileServerAdapter::isLogged() const
{
    return network && network->getName() != CodeSocialMobileAdapter::NAME && network->isLogged();
}

void MobileServerAdapter::useNetwork(const std::string& name, Callback<> onTried)
{
    if (network && network->getName() == name)
        return onTried();
    coming = nullptr;
    if (name == VKSocialMobileAdapter::NAME)
        coming = make<VKSocialMobileAdapter>(flashVars());
    else if (name == FBSocialMobileAdapter::NAME)
        coming = make<FBSocialMobileAdapter>(flashVars());
    else if (name == CodeSocialMobileAdapter::NAME)
        network = make<CodeSocialMobileAdapter>(flashVars());
    if (!coming)
        return onTried();
    coming->prepare(Callback(this, [this, onTried](bool isReady) {
        if (isReady)
            network = std::exchange(coming, nullptr);
        onTried();
    }));
}

void MobileServerAdapter::forward(const SocialActionWrapper& request)
{
    if (!network)
        return request.onComplete();
    network->request(request.action, request.completeListener, request.errorListener);
}

void MobileServerAdapter::login(const SocialActionWrapper& request)
{
    const std::string name = request.actionAs<Login>().sn;
    if (!findNetwork(name))
        return request.onError(failure("Unknown need adapter " + name));
    useNetwork(name,
               Callback(this, [this, name, request = WrapperRef(&request)] { logInTo(name, *request); }));
}

void MobileServerAdapter::logInTo(const std::string& name, const SocialActionWrapper& request)
{
    if (!network || network->getName() != name)
        return request.onError({"Login Error", EventsHelper::INFO_UNSUPPORTED});
    auto onLogged = [request = WrapperRef(&request), name](const SocialAnswer& answer) {
        Utils::writeAmf(ADAPTER_FILE, Value::record({{"sn_adapter", name}}));
        request->onComplete(answer);
    };
    network->request(request.action, Callback(this, onLogged), request.errorListener);
}

void MobileServerAdapter::logout(const SocialActionWrapper& request)
{
    Utils::removeAmf(ADAPTER_FILE);
    Ref<AbstractAdapter> left = std::exchange(network, nullptr);
    if (left && left->isLogged())
        left->request(request.action, request.completeListener, request.errorListener);
    else
        request.onComplete();
}

void MobileServerAdapter::userInfo(const SocialActionWrapper& request)
{
    if (network)
        forward(request);
    else
        request.onComplete({.profile = userProfile});
}

void MobileServerAdapter::reloadPage(const SocialActionWrapper&)
{
    Application::current().exit(0);
    log("exit mobile");
}

// The guest account

void MobileServerAdapter::serverLogin(const SocialActionWrapper& request)
{
    WrapperRef asked(&request);
    auto onError = [asked](const SocialError& error) { asked->onError(failure(PROFILE_ERROR, error)); };
    auto onProfile = [this, asked, onError](const SocialAnswer& answer) {
        if (!takeAccount(answer.value))
            return onError({});
        asked->onComplete({.profile = userProfile});
    };
    auto onGuest = [this, asked, onProfile, onError] {
        std::string device = asked->actionAs<ServerLogin>().postData;
        this->request(make<GetProfile>(parameter("sn_type"), guest.uid, guest.key, device),
                      Callback(this, onProfile), Callback(this, onError));
    };
    withGuest(Callback(this, onGuest), Callback(this, onError));
}

void MobileServerAdapter::withGuest(Callback<> onKnown, Callback<const SocialError&> onError)
{
    if (guest.isComplete() || readGuest())
        return onKnown();
    Value arguments = Value::record({{"sn", parameter("sn_type")}});
    if (std::string test = parameter("need_registration_uid"); !test.empty())
        arguments.set("test", test);
    auto onRegistered = [this, onKnown, onError](const Bytes& reply) {
        Value made = decode(reply);
        if (!guestIn(made).isComplete()) {
            log("register error " + std::string(SocialError::UNKNOWN_ERROR));
            return onError({});
        }
        made.set("sn", parameter("sn_type"));
        // Another copy of the game may have registered meanwhile: then both are that guest.
        if (createFile(USER_FILE, made) || !readGuest())
            keepGuest(made);
        onKnown();
    };
    auto onFailed = [onError](const SocialError& error) {
        log("register error " + error.type);
        onError(error);
    };
    send("reg_guest.php", Arguments(arguments), Callback(this, onRegistered), Callback(this, onFailed));
}

MobileServerAdapter::Account MobileServerAdapter::guestIn(const Value& record)
{
    return {record["muid"].text().value_or(""), record["mauth_key"].text().value_or("")};
}

bool MobileServerAdapter::readGuest()
{
    const Value stored = Utils::readAmf(USER_FILE);
    const Value copy = Utils::readAmf(USER_COPY);
    const Value& record = guestIn(stored).isComplete() ? stored : copy;
    if (!guestIn(record).isComplete())
        return false;
    takeGuest(record);
    if (!stored.equalsDeeply(copy))
        keepGuest(record);
    return true;
}

void MobileServerAdapter::takeGuest(const Value& record)
{
    guest = guestIn(record);
    storedSN = record["sn"].text().value_or(parameter("sn_type"));
}

void MobileServerAdapter::keepGuest(const Value& record)
{
    takeGuest(record);
    Utils::writeAmf(USER_FILE, record);
    Utils::writeAmf(USER_COPY, record);
}

void MobileServerAdapter::updateUserAMF(const std::string& sn, const std::string& muid,
                                        const std::string& mauthKey)
{
    log("updateUserAMF() sn=" + sn + "; muid=" + muid);
    keepGuest(Value::record({{"sn", sn}, {"muid", muid}, {"mauth_key", mauthKey}}));
}

void MobileServerAdapter::getProfile(const SocialActionWrapper& request)
{
    const auto& asked = request.actionAs<GetProfile>();
    Value arguments = Value::record({{"sn", asked.sn}, {"muid", asked.muid}, {"mauth_key", asked.mauthKey}});
    Value body = asked.postData.empty() ? Value::record() : Value(asked.postData);
    auto onReply = [request = WrapperRef(&request)](const Bytes& reply) {
        log("get_profile.php response");
        request->onComplete({.value = Amf3::decode(reply).value_or(Value())});
    };
    auto onError = [request = WrapperRef(&request)](const SocialError& error) {
        log("get_profile.php error");
        request->onError(failure("Error in get_profile.php", error));
    };
    send("get_profile.php", Arguments(arguments, body), Callback(this, onReply), Callback(this, onError));
}

// False, with the account kept, for a reply without one.
bool MobileServerAdapter::takeAccount(const Value& reply)
{
    Account given = {reply["uid"].text().value_or(""), reply["auth_key"].text().value_or("")};
    if (reply["error"].isPresent() || !given.isComplete())
        return false;
    account = given;
    log("new krvUid = " + account.uid);
    userProfile = make<Profile>(account.uid, "");
    userProfile->gender = Profile::GENDER_MALE;
    return true;
}

// Linking it

void MobileServerAdapter::checkSocialUser(const SocialActionWrapper& request)
{
    const auto& asked = request.actionAs<CheckSocialUser>();
    auto onReply = [request = WrapperRef(&request)](const Bytes& reply) {
        log("auth.php response");
        request->onComplete({.value = reply});
    };
    link(request, {asked.uid, asked.toGPG, "checkUser", Value::record({{"info", 1}})},
         Callback(this, onReply));
}

void MobileServerAdapter::serverAuth(const SocialActionWrapper& request)
{
    const auto& asked = request.actionAs<ServerAuth>();
    Value arguments = Value::record();
    if (asked.toGPG && asked.reverseLink)
        arguments.set("reverse", 1);
    auto onReply = [this, request = WrapperRef(&request)](const Bytes& reply) {
        Value linked = Amf3::decode(reply).value_or(Value());
        if (takeAccount(linked))
            request->onComplete({.value = linked});
        else
            request->onError(failure("Error in auth.php"));
    };
    link(request, {asked.uid, asked.toGPG, "auth", arguments}, Callback(this, onReply));
}

void MobileServerAdapter::link(const SocialActionWrapper& request, LinkRequest asked,
                               QueryWrapper::OnReply onReply)
{
    if (!asked.toGPG && !network)
        return request.onError(failure(std::string("No social adapter in ") + asked.purpose));
    if (!asked.toGPG && !network->isLogged())
        return request.onError(failure(std::string("Not logged in ") + asked.purpose));
    std::string token = asked.uid;
    if (auto* source = dynamic_cast<ISocialMobileAdapter*>(network.get()); token.empty() && source)
        token = source->getAccessToken();
    asked.arguments.set("sn", storedSN);
    asked.arguments.set("muid", guest.uid);
    asked.arguments.set("mauth_key", guest.key);
    asked.arguments.set("auth_sn", asked.toGPG ? GAMES_SERVICE : getCurrentSocialPrefix());
    asked.arguments.set("auth_token", token);
    auto onError = [request = WrapperRef(&request)](const SocialError& error) {
        request->onError(failure("Error in auth.php", error));
    };
    send("auth.php", Arguments(asked.arguments), std::move(onReply), Callback(this, onError));
}

void MobileServerAdapter::send(const char* script, Arguments arguments, QueryWrapper::OnReply onReply,
                               QueryWrapper::OnError onError)
{
    Social::request(Query{Action::ofSubUrl(script, {.fixedArgs = true}), std::move(arguments)},
                    std::move(onReply), std::move(onError));
}

}
