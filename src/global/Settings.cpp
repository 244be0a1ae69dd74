#include "global/Settings.h"

#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "customDisplayObjects/Clip.h"
#include "gui/components/ClipLoader.h"
#include "localization/LOCALES.h"
#include "platform/base/Text.h"
#include "platform/base/Value.h"
#include "social/Social.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

// The value of a key, read into a setting only when the server sent it.
template <typename T, typename Read>
void readPresent(const Value& sent, Settings::Setting<T>& setting, Read read)
{
    if (sent.isPresent())
        *setting = read(sent);
}

int asInt(const Value& value)
{
    return value.toInt();
}

bool isOn(const Value& value)
{
    return value.toInt() > 0;
}

std::string textOrNothing(const Value& value)
{
    return value.text().value_or("");
}

struct NoInternetTexts {
    std::string_view locale;
    const char* message;
    const char* button;
};

// Shown before the localized texts are there. The first one serves every other locale.
constexpr NoInternetTexts noInternetTexts[] = {
    {LOCALES::EN, "Make sure your network connection is active and try again", "Try again"},
    {LOCALES::RU, "Проверьте интернет подключение и попробуйте снова", "Обновить"},
    {LOCALES::PT, "Erro na rede. Por favor, conecte-se à Internet.", "Atualizar"},
};

const NoInternetTexts& noInternet()
{
    auto found = std::ranges::find(noInternetTexts, *Settings::LOCALE, &NoInternetTexts::locale);
    return found == std::end(noInternetTexts) ? noInternetTexts[0] : *found;
}

}

void Settings::init(const Value& sett)
{
    if (!sett.isPresent())
        return;
    const std::string network = Social::network();

    *LANGUAGE_VER = textOrNothing(sett["versionlang"]);
    *OFFER_DROP_PROB = sett["offerDropProb"].toReal();
    *VIRAL_ICON_PATH = textOrNothing(sett["viral_path"]);
    *FCM_INVITE_URL = textOrNothing(sett["fcm_invite_url"]);
    *FCM_INVITE_IMG = textOrNothing(sett["fcm_invite_img"]);
    *PVP_MIN_LEVEL = sett["league_level"].toInt();
    *AVATARS_COUNT = sett["avatar_count"].toInt();
    readPresent(sett["ad_partner_and_ru_target"], MY_TARGET_WITH_DATA,
                [](const Value& value) { return value.toInt() == 1; });
    *BOOST_TIME = sett["ballBoostTime"].toInt();
    readPresent(sett["memorizer_moves"], MEMORIZER_MOVES, asInt);
    readPresent(sett["code_connect_available_" + network], CODE_CONNECT_AVAILABLE, isOn);
    *flashVersion = textOrNothing(sett["FlashVersion"]);
    *LOG_ERRORS = isOn(sett["log_errors"]);
    *MONEY_FROM_FRIENDS_COUNT = sett["WishBonusCount"].toInt();
    *FLASH_LOG = isOn(sett["flashlog"]);
    *ONE_VOICE_OFFR_LOSE_COUNT = sett["one_voice_offer_lose_count"].toInt();
    readPresent(sett["one_voice_offer_lose_count_" + network], ONE_VOICE_OFFR_LOSE_COUNT, asInt);
    *ONE_VOICE_OFFER_ENABLED = network == "fb";
    *TIR_MOVES = sett["tir_moves"].toInt();
    readPresent(sett["eternal_life_item"], ETERNAL_LIFE_ITEM, textOrNothing);
    *GIVE_COIN_TO_FRIEND = true;
    for (const ValueEntry& entry : sett["openGraph"].entries())
        if (entry.value.equalsLoosely(1))
            OPEN_GRAPH_SETT->push_back(entry.key);
    readPresent(sett["test_levels"], TEST_LEVELS,
                [](const Value& value) { return split(value.toText(), ","); });
    *MODE_LEVEL = sett["ModeLevel"].toInt();
    if (Value price = sett["ModePrice"]; price.isPresent()) {
        *CHANGE_MODE_ITEMS = {price["item1"].toInt(), price["item2"].toInt()};
        *CHANGE_MODE_CNT = {price["cnt1"].toInt(), price["cnt2"].toInt()};
    }
    *AD_CHEST_HOURS = sett["advert_4_dec_time"].toInt();
    if (sett["pvp_disable_" + network].toInt() == 1)
        *PVP_ENABLED = false;
    readPresent(sett["level_need_community"], LEVEL_NEED_COMMUNITY, asInt);
    readPresent(getParamBySocial(sett, "quest_box_level"), QUEST_BOX_LEVEL, asInt);
}

void Settings::makeDefaultQuestBoxLevel(bool enable)
{
    *QUEST_BOX_LEVEL = enable ? 1 : 30;
}

Value Settings::getParamBySocial(const Value& data, const std::string& param)
{
    return data[param + "_" + (BUILD_MOBILE ? BuildSettings::current()->getServerSN() : Social::network())];
}

bool Settings::needIconForSN()
{
    constexpr std::string_view withoutIcon[] = {"msrv", "fb", "nk", "dg", "yb", "yh", "rb", "gmr"};
    return std::ranges::find(withoutIcon, Social::network()) == std::end(withoutIcon);
}

bool Settings::postOpenGraph(const std::string& action, const std::string& item)
{
    return std::ranges::any_of(*OPEN_GRAPH_SETT, [&](const std::string& entry) {
        std::vector<std::string> parts = split(entry, ":");
        return std::ranges::count(parts, action) && std::ranges::count(parts, item);
    });
}

std::string Settings::getResourceUrl(const std::string& localPath)
{
    return localPath.find("http") != std::string::npos ? localPath : *PARTS_URL + localPath;
}

std::string Settings::getGlobalResourceUrl(const std::string& localPath)
{
    return *GLOBAL_PARTS_URL ? **GLOBAL_PARTS_URL + localPath : getResourceUrl(localPath);
}

std::string Settings::getIconUrl(const std::string& localPath, bool needPng)
{
    if (PARTS_URL->empty())
        return localPath;
    if (Social::network() == "vk" || (BUILD_MOBILE && Social::linkedNetwork() == "vk")) {
        std::vector<std::string> parts = split(localPath, "/");
        auto found = VK_VIRAL_URLS->find(parts.size() > 1 ? parts[1] : localPath);
        return found == VK_VIRAL_URLS->end() ? "" : found->second;
    }
    return *PARTS_URL + *VIRAL_ICON_PATH + "/" + localPath + getIconExt(needPng);
}

std::string Settings::getIconExt(bool png)
{
    return png ? ".png" : ".jpg";
}

std::string Settings::getAvaUrl(int avatarId)
{
    return getGlobalResourceUrl("img/avatars/" + std::to_string(avatarId) + ".png");
}

Value Settings::getRealUrls(const Value& localUrls)
{
    Value real = Value::list();
    for (const Value& file : localUrls.values()) {
        Value entry = Value::record({{"url", getResourceUrl(file["url"].toText())}});
        for (const char* name : {"v", "name"})
            if (file[name].isPresent())
                entry.set(name, file[name]);
        real.add(entry);
    }
    return real;
}

std::string Settings::getLogoLanguage()
{
    return *LOCALE == LOCALES::RU ? LOCALES::RU : LOCALES::EN;
}

std::string Settings::getNoInternetText()
{
    return noInternet().message;
}

std::string Settings::getNoInternetBtnText()
{
    return noInternet().button;
}

Ref<ClipLoader> Settings::getPersonMovie(int personId, double scale, bool, OnPicture onLoad)
{
    return ClipLoader::of("img/pers/full/pers_" + std::to_string(personId) + ".png", scale,
                          {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getMapMovie(int tvId, double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/maps/map_" + std::to_string(tvId) + ".png", scale, {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getPVPSwordImage(int swordId, double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/pvp/pvp_wnd_sw" + std::to_string(swordId) + ".png", scale, {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getOrderPlaceImage(int place, double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/community/order_reward_" + std::to_string(place) + ".png", scale,
                          {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getTreasureFonImage(double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/treasure/fon.png", scale, {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getDragonImage(double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/dragon.png", scale, {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getTournamentLeaguesBackImage(double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/order_pic_ligue.jpg", scale, {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getGameEnterModeImage(int mode, double scale, OnPicture onLoad)
{
    auto centre = [onLoad](ClipLoader& picture) {
        if (DisplayObject* image = picture.getChildAt(0))
            image->moveTo({-image->width() / 2, -image->height() / 2});
        onLoad(picture);
    };
    return ClipLoader::of("img/mode_icons/mode_" + std::to_string(mode) + ".png", scale,
                          {.onLoad = Callback(centre)});
}

Ref<ClipLoader> Settings::getSadFace(double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/fortune/lose_face.png", scale, {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getFortunePers(double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/fortune/fortune_pers.png", scale, {.onLoad = onLoad});
}

Ref<ClipLoader> Settings::getNotificationPers(double scale, OnPicture onLoad)
{
    return ClipLoader::of("img/notification/character_mail.png", scale, {.onLoad = onLoad});
}

Ref<Clip> Settings::getLogoClip(double scale, bool needTitle)
{
    Ref<Clip> logo = ClipLoader::of("img/logo.png");
    if (needTitle) {
        Ref<Clip> titled = $clip("sett_logo_" + getLogoLanguage());
        titled->addChildAt(logo, 0);
        logo = titled;
    }
    logo->setScale(scale);
    return logo;
}

}
