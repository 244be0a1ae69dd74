#include "gui/windows/mobile/MobileChooseSNWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/MobileSettings.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/settingsPanel/AbstractSettingsPanel.h"
#include "gui/windows/friends/InviteFriendsWindow.h"
#include "localization/LOCALES.h"
#include "localization/Localization.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr auto VK = "msvk";
constexpr auto FACEBOOK = "msfb";

void visitGroup(const std::string& id)
{
    Social::request(make<CheckCommunity>(id));
}

}

Ref<MobileChooseSNWindow> MobileChooseSNWindow::of(Callback<> onClose)
{
    Ref<Clip> content = $clip("mobile_connect_choose_content_new");
    const double scale = scaleToFit(*content, 100);
    auto window = make<MobileChooseSNWindow>(
        content, CommonWindowOptions{.params = {.contentScale = scale}, .onCloseBtn = std::move(onClose)});
    window->show();
    return window;
}

void MobileChooseSNWindow::onMade()
{
    CommonWindow::onMade();
    drawTexts();
    drawButtons();
    listenToButtons();
    for (const char* event :
         {MobileGooglePlayGames::SIGN_IN, MobileGooglePlayGames::SIGN_OUT, UserDataEvent::RELOGIN})
        Game::getInstance()->addEventListener(event, Callback(this, &MobileChooseSNWindow::refresh));
    refresh();
}

void MobileChooseSNWindow::drawTexts()
{
    const std::pair<const char*, const char*> texts[] = {
        {"title", "choose_sn_title"},
        {"desc", "nosn_connect_desc"},
        {"sync_container.sync_desc", "sync_desc"},
        {"gg_connect.text", "gg_connect_text"},
        {"fb_connect_container.fb_connect_desc", "fb_connect_desc"},
        {"btn_out_vk.text", "disconnect"},
        {"btn_out_fb.text", "disconnect"},
        {"btn_fb2.text", "connect"}};
    for (auto [name, key] : texts)
        part<ClipText>(name)->setShrinkingText($(key));
    // The networks' own signs
    for (auto [name, sign] : {std::pair("btn_vk.text", "VK"),
                              {"btn_ok.text", "OK"},
                              {"btn_mm.text", "MM"},
                              {"btn_fb.text", "FB"}})
        part<ClipText>(name)->setShrinkingText(sign);
}

void MobileChooseSNWindow::drawButtons()
{
    addButton("btn_firebase", "btn_firebase", "icon_firebase_send",
              Callback(this, [] { Mobile::getFirebase()->invite(); }));
    getContent().need("btn_firebase").setScale(1.28);
    addButton("btn_vk_group", "btn_group", "bank_money_vk", Callback(this, [] { visitGroup(""); }));
    addButton("btn_vk_games", "btn_games", "bank_money_vk",
              Callback(this, [] { visitGroup(MobileSettings::getCommonGroupID()); }));
    addButton("btn_vk_invite", "btn_invite", "icon_firebase_send",
              Callback(this, [] { InviteFriendsWindow::of(false); }));
}

void MobileChooseSNWindow::addButton(const char* name, const char* text, const char* icon, OnTouch onClick)
{
    Ref<CommonButton> button = CommonButton::text($(text), CommonButtonType::GREEN, std::move(onClick));
    button->setIcon($clip(icon));
    button->replaceClip(getContent(), name);
}

void MobileChooseSNWindow::listenToButtons()
{
    auto listen = [this](Names names, auto action) {
        for (const char* name : names)
            part<Clip>(name)->setOnClickCallback(Callback(this, action));
    };
    listen({"btn_vk"}, [this] { connect(VK); });
    listen({"btn_fb", "btn_fb2"}, [this] { connect(FACEBOOK); });
    listen({"btn_out_vk", "btn_out_fb"}, [this] { disconnect(); });
    listen({"sync_container", "btn_ok", "btn_mm"},
           [] { Mobile::getSocialConnector()->showMobileCodeDeviceWindow(); });
    listen({"gg_connect"},
           [this] { Mobile::getGooglePlayGames()->signIn(Callback(this, [this] { hide(); })); });
    listen({"btn_gg_sign_out"}, [] { Mobile::getGooglePlayGames()->signOut(); });
    listen({"btn_gg_ach"}, [] { Mobile::getGooglePlayGames()->showAvhievements(); });
    listen({"btn_gg_rating"}, [] { Mobile::getGooglePlayGames()->showRating(); });
}

void MobileChooseSNWindow::connect(const std::string& network)
{
    hide();
    Mobile::getSocialConnector()->connect(network);
}

void MobileChooseSNWindow::disconnect()
{
    hide();
    Game::getMainContainer()->getHudContainer()->getSettingsPanel()->hide();
    Mobile::getSocialConnector()->disconnect();
}

// What shows

void MobileChooseSNWindow::refresh()
{
    const std::string linked = Social::linkedNetwork();
    const bool isLogged = Social::isLogged();
    const bool isLocal = linked.empty() ? *Settings::LOCALE == LOCALES::RU : linked != "fb";
    // Also when the login to a linked network is over.
    setSeen({"btn_vk", "btn_ok", "btn_mm", "btn_fb"}, isLocal && !isLogged);
    setSeen({"btn_out_vk", "btn_vk_group", "btn_vk_games", "btn_vk_invite"}, isLocal && isLogged);
    setSeen({"fb_connect_container"}, !isLocal);
    setSeen({"btn_fb2"}, !isLocal && !isLogged);
    setSeen({"btn_out_fb"}, !isLocal && isLogged);

    const bool isSigned = Mobile::getGooglePlayGames()->isSigned();
    setSeen({"gg_connect"}, !BUILD_IOS && !isSigned);
    setSeen({"btn_gg_rating", "btn_gg_ach", "btn_gg_sign_out"}, !BUILD_IOS && isSigned);
    // Other ways to sign in
    setSeen({"btn_gg", "btn_out_gg", "gpg_connect_container"}, false);
}

void MobileChooseSNWindow::setSeen(Names names, bool isSeen)
{
    for (const char* name : names)
        getContent().need(name).setVisible(isSeen);
}

}
