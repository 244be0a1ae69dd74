#include "global/dataLoader/DataLoaderMobile.h"

#include "core/Game.h"
#include "core/Main.h"
#include "core/assets/ResourceManager.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "game/particles/ParticlesSettings.h"
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "global/MobileSettings.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "localization/Localization.h"
#include "otherutils/FileLoader.h"
#include "platform/data/Json.h"
#include "platform/display/AssetManager.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/Tween.h"
#include "resources/Resources.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/request/MobileServiceProvider.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"
#include "userData/sockets/UserSockets.h"

namespace quenbrook {

namespace {

// The main art stays for the whole run.
PerRun<bool> areResourcesLoaded;

std::string describeDevice()
{
    const DeviceInfo device = Mobile::getSystemUtils()->getDeviceInfo();
    return Json::write(Value::record({{"os", device.os},
                                      {"osVersionCode", device.osVersionCode},
                                      {"osVersion", device.osVersion},
                                      {"manufacturer", device.manufacturer},
                                      {"brand", device.brand},
                                      {"model", device.model}}));
}

Value launchParameters()
{
    return Value::record({{"sn", BuildSettings::current()->getSocialName()},
                          {"sn_type", BuildSettings::current()->getServerSN()},
                          {"app_id_vk", MobileSettings::getVkAppId()},
                          {"app_id_fb", MobileSettings::getFBMobileAppId()},
                          {"app_url", MobileSettings::getFBMobileAppUrl()},
                          {"ogurl", MobileSettings::getFBMobileOgUrl()},
                          {"caption", MobileSettings::getFBViralCaption()},
                          {"app_canvas", MobileSettings::getFBMobileAppCanvas()},
                          {"locale", *Settings::LOCALE},
                          {"need_registration_uid", ""},
                          {"commun", MobileSettings::getCommunityID()}});
}

IServiceProvider::AdditionalArguments additionalArguments()
{
    return {{"tm", [] { return Value(GameTimer::get()); }},
            {"sn", [] { return Value(BuildSettings::current()->getServerSN()); }},
            {"cl", [] { return Value(Game::getLevel()); }},
            {"cw", [] { return Value(Game::getLastWin()); }},
            {"fv", [] { return Value(Main::getVersion()); }}};
}

// A server on this machine has no certificate.
std::string plainIfLocal(std::string address)
{
    if (size_t at = address.find("https"); BUILD_LOCAL && at != std::string::npos)
        address.replace(at, 5, "http");
    return address;
}

}

class DataLoaderMobile::Load : public Disposable {
public:
    explicit Load(DataLoaderMobile& loader) : loader(loader) {}

    void begin();

private:
    struct Step {
        void (Load::*run)();
        const char* name;
    };
    static const Step STEPS[9];

    void next();
    void fail(const std::string& reason);
    // Loads everything again. Nothing of that helps an outdated client, which was told to update.
    void offerReload(const Value& reply = {});

    void loadSocial();
    void onSocial();
    void loadServerProfile();
    void loadSocialProfile();
    void takeProfile(const Ref<Profile>& given);
    void getBackendServer();
    void onBackendServer(const Value& server);
    void getAllData();
    void onAllData(const Value& data);
    void parseDataAmf(const Value& data);
    void getUserFromServer();
    void onUser(const Value& data);
    void loadFriends();
    void loadResources();
    void onCompleteLoad();

    DataLoaderMobile& loader;
    size_t step = 0;
    Ref<Profile> profile;
    Value servers;
};

const DataLoaderMobile::Load::Step DataLoaderMobile::Load::STEPS[] = {
    {&Load::loadSocial, "loadSocial"},
    {&Load::loadServerProfile, "loadServerProfile"},
    {&Load::loadSocialProfile, "loadSocialProfile"},
    {&Load::getBackendServer, "getBackendServer"},
    {&Load::getAllData, "getAllData"},
    {&Load::getUserFromServer, "getUserFromServer"},
    {&Load::loadFriends, "loadFriends"},
    {&Load::loadResources, "loadResources"},
    {&Load::onCompleteLoad, "onCompleteLoad"},
};

void DataLoaderMobile::start()
{
    onProgress(0);
    if (load)
        load->dispose();
    Ref<Load> made = make<Load>(*this);
    load = made;
    made->begin();
}

void DataLoaderMobile::Load::begin()
{
    log(std::string("[DLM] ") + STEPS[step].name);
    (this->*STEPS[step].run)();
}

void DataLoaderMobile::Load::next()
{
    ++step;
    Turns::later(Callback(this, &Load::begin));
}

void DataLoaderMobile::Load::fail(const std::string& reason)
{
    log(reason);
    for (size_t missing = step + 1; missing < std::size(STEPS); ++missing)
        log(std::string("[DLM] ERROR ") + STEPS[missing].name);
    log("[DLM] ERROR ON LOAD");
}

void DataLoaderMobile::Load::offerReload(const Value& reply)
{
    if (reply["error"].toText() == AMF::VERSION_ERROR)
        return;
    if (Preloader* screen = Game::getMainContainer()->getPreloader())
        screen->showReloadBtn(Settings::getNoInternetText(), Callback(&loader, [screen, &loader = loader] {
                                  screen->out();
                                  loader.start();
                              }));
}

// The way to the server

void DataLoaderMobile::Load::loadSocial()
{
    if (Social::provider())
        return next();
    auto whenActive = [](const Callback<>& listener) { Application::current().whenActive(listener); };
    Social::init({.rootDisplayObject = Game::getMainContainer(),
                  .domain = MobileSettings::getFBMobileAppUrl(),
                  .mainEntryPoint = MobileSettings::API_ENTRY_POINT,
                  .requestKey = MobileSettings::getRequestKey(),
                  .flashVars = launchParameters(),
                  .options = {.callbackWrapper = Callback(whenActive),
                              .timeouts = {.idle = MobileSettings::IDLE_TIMEOUT,
                                           .badInternet = MobileSettings::BAD_INTERNET_TIMEOUT}}},
                 Callback(this, &Load::onSocial));
}

void DataLoaderMobile::Load::onSocial()
{
    if (!Social::provider())
        return log("[DLM] no server");
    Social::setProvider(make<MobileServiceProvider>(Ref(Social::provider())));
    Social::setAdditionalArguments(additionalArguments());
    loader.incProgress();
    next();
}

void DataLoaderMobile::Load::loadServerProfile()
{
    auto onError = [this](const SocialError& error) {
        // The player is asked to send it again, and the answer may still come.
        if (error.isRepeatable)
            return;
        fail("Login error " + error.type);
        offerReload();
    };
    Social::request(make<ServerLogin>(describeDevice()),
                    Callback(this, [this](const SocialAnswer& answer) { takeProfile(answer.profile); }),
                    Callback(this, onError));
}

void DataLoaderMobile::Load::takeProfile(const Ref<Profile>& given)
{
    profile = given;
    if (loader.getPreloader())
        loader.getPreloader()->refreshUid();
    loader.incProgress();
    next();
}

void DataLoaderMobile::Load::loadSocialProfile()
{
    auto onProfile = [this](const SocialAnswer& answer) {
        Mobile::getInstance()->onUserInfoLoaded(*answer.profile);
        takeProfile(answer.profile);
    };
    // Without the network the player is the server's guest again.
    auto onError = [this](const SocialError& error) {
        log(error.type);
        Social::request(make<Logout>(), Callback(this, &Load::loadSocialProfile),
                        Callback(this, [this] { offerReload(); }));
    };
    Social::request(make<UserInfo>(), Callback(this, onProfile), Callback(this, onError));
}

void DataLoaderMobile::Load::getBackendServer()
{
    log("create backend server " + BuildSettings::current()->getServerSN());
    Queries::getBackendServer(BuildSettings::current()->isLocalParts(),
                              Callback(this, &Load::onBackendServer));
}

void DataLoaderMobile::Load::onBackendServer(const Value& server)
{
    if (server["error"].isSet()) {
        log("Server error " + server["error"].toText());
        return offerReload(server);
    }
    // Without a new address the one that has just answered holds.
    if (std::optional<std::string> address = server["server"].text())
        Social::setDomain(plainIfLocal(*address));
    *Settings::GLOBAL_PARTS_URL = server["partsurl"].text();
    *Settings::IDLE_TIME = server["idle_tm"].toInt();
    *Settings::DATA_LOAD_TYPE = server["data_type"].toInt();
    *Settings::DATA_GZ = server["data_gz"].toInt() > 0;
    *Settings::CRASHLOG_GZ = server["crashlog_gz"].toInt() > 0;
    *Settings::CRASHLOG_SEND = server["crashlog_send"].toInt() > 0;
    if (server["parts_count"].isPresent())
        *Settings::PARTS_COUNT = server["parts_count"].toInt();
    servers = server;
    loader.incProgress();
    next();
}

// The static data

void DataLoaderMobile::Load::getAllData()
{
    bool hasTexts = *Settings::DATA_LOAD_TYPE == 1 || *Settings::DATA_LOAD_TYPE == 3;
    Queries::getData(hasTexts ? *Settings::LOCALE : "", *Settings::DATA_GZ, Callback(this, &Load::onAllData));
}

void DataLoaderMobile::Load::onAllData(const Value& data)
{
    if (data["error"].isSet()) {
        log("Data error " + data["error"].toText());
        return offerReload(data);
    }
    if (data["lang"].isSet())
        Localization::init(data["lang"]);
    Settings::init(data["sett"]);
    parseDataAmf(data);
    if (*Settings::DATA_LOAD_TYPE == 1 || *Settings::DATA_LOAD_TYPE == 3)
        return next();
    // `AMF` installs the texts.
    Queries::getLocalization(*Settings::LOCALE, *Settings::DATA_GZ,
                             Callback(this, [this](const Value& texts) {
                                 if (texts["error"].isSet()) {
                                     log("Texts error " + texts["error"].toText());
                                     return offerReload(texts);
                                 }
                                 next();
                             }));
}

void DataLoaderMobile::Load::parseDataAmf(const Value& data)
{
    *Settings::PARTS_URL = plainIfLocal(*Settings::PARTS_URL);
    FileLoader::init(Settings::GLOBAL_PARTS_URL->value_or(*Settings::PARTS_URL), data["urlvers"]);
    Game::initStaticData(data);
    log("partsurl = " + data["partsurl"].toText());
    log("settings parts url = " + *Settings::PARTS_URL);
    std::vector<ResourceEntry> files = ResourcesList::all();
    for (const ResourceEntry& sound : ResourcesList::sounds())
        files.push_back(sound);
    Game::initResourceManager(std::move(files));
}

// The player

void DataLoaderMobile::Load::getUserFromServer()
{
    log("start get user from server");
    Queries::getUserDataRaw(Callback(this, &Load::onUser));
}

void DataLoaderMobile::Load::onUser(const Value& data)
{
    if (data["error"].isSet()) {
        fail("User data init ERROR " + data["error"].toText());
        return offerReload(data);
    }
    if (Value sockets = std::exchange(servers, {})["msrv"]; sockets.isPresent())
        UserSockets::initSocketServers(sockets);
    UserData* user = Game::initUser(data);
    user->getPersonalData()->setSocialProfile(profile);
    loader.incProgress();
    log("User data inited");
    Queries::saveUserName();
    next();
}

void DataLoaderMobile::Load::loadFriends()
{
    Game::initFriends(Callback(this, &Load::next));
}

// The art

void DataLoaderMobile::Load::loadResources()
{
    if (*areResourcesLoaded)
        return next();
    int loaded = loader.getProgress();
    Resources::getAssetManager().setGenerateHitMask(false);
    auto onLoaded = [this] {
        ParticlesSettings::addTo(Resources::getAssetManager());
        *areResourcesLoaded = true;
        next();
    };
    auto onProgress = [this, loaded](double part) {
        loader.onProgress(loaded + static_cast<int>(part * (100 - loaded)));
    };
    Game::getResourceManager()->load(
        make<ResourceLoader>(Game::getResourceManager()->getNeedToLoadAssets(),
                             ResourceLoaderOptions{.onLoad = Callback(this, onLoaded),
                                                   .onProgress = Callback(this, onProgress),
                                                   .animNames = ResourcesList::anims(),
                                                   .isShipped = true}));
}

void DataLoaderMobile::Load::onCompleteLoad()
{
    tween(0.1)
        .from(loader.getProgress())
        .to(100)
        .onUpdate(Callback(this, [this](double percent) { loader.onProgress(static_cast<int>(percent)); }))
        .onComplete(Callback(this, [this] { loader.onComplete(); }))
        .start();
}

}
