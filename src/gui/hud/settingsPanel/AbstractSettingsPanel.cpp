#include "gui/hud/settingsPanel/AbstractSettingsPanel.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/support/Support.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/notifications/NotificationSettingsWindow.h"
#include "otherutils/EventController.h"
#include "otherutils/Fullscreen.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/UserSupport.h"

namespace quenbrook {

namespace {

constexpr double designWidth = 1000;
constexpr double designHeight = 650;
constexpr double phoneMargin = 10;
// In the units of the bar's layout.
constexpr double hiddenBelow = 230;
constexpr Point buttonPlace{110, -100};
constexpr double asideWhenOpen = 20;

}

AbstractSettingsPanel::AbstractSettingsPanel() = default;
AbstractSettingsPanel::~AbstractSettingsPanel() = default;

void AbstractSettingsPanel::onMade()
{
    Clip::onMade();
    drawBack();
    draw();
    addChild(content);
    settingsBtn = addChild($button("settings_panel_btn"));
    settingsBtn->need("back").setAlpha(0);
    settingsBtn->setOnClickCallback(Callback(this, [this] { shown ? hide() : show(); }));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, [this] { onStageResize(); }));
    onStageResize();
    toArea();
    updateSound();
}

void AbstractSettingsPanel::drawBack()
{
    back = addChild(make<Clip>());
    back->addChild(make<Quad>(2, 2, 0));
    back->setAlpha(0);
    back->setTouchable(false);
    back->setOnClickCallback(Callback(this, [this] { hide(); }));
}

void AbstractSettingsPanel::toArea()
{
    setVisible(true);
    inGame = false;
}

void AbstractSettingsPanel::toGame()
{
    setVisible(true);
    inGame = true;
}

void AbstractSettingsPanel::toPVPArea()
{
    setVisible(false);
    inGame = false;
}

void AbstractSettingsPanel::onStageResize()
{
    const double width = Game::getStage()->stageWidth(), height = Game::getStage()->stageHeight();
    back->setWidth(width);
    back->setHeight(height);
    const double unit = std::min(width / designWidth, height / designHeight) * 0.5;
    const double left = BUILD_PHONE ? phoneMargin : 0;
    content->setScale(unit);
    content->moveTo({left, height + hiddenBelow * unit * slide});
    settingsBtn->setScale(unit * 2);
    const double aside = inGame ? asideWhenOpen * unit * (1 - slide) : 0;
    settingsBtn->moveTo({left + buttonPlace.x * unit - aside, height + buttonPlace.y * unit});
    updateFullscreen();
}

void AbstractSettingsPanel::onExit()
{
    hide();
    Game::getMainController()->onGameExit();
}

void AbstractSettingsPanel::onNotificationsClick()
{
    NotificationSettingsWindow::of();
}

void AbstractSettingsPanel::onInfoClick()
{
    hide();
    TutorController::showWindow();
}

void AbstractSettingsPanel::onConnect()
{
    Mobile::getSocialConnector()->showMobileChooseWindow();
}

void AbstractSettingsPanel::onSupportClick()
{
    hide();
    if (UserSupport* support = Game::getUser()->getSupport())
        support->needAlarm = false;
    Game::getInstance()->dispatchEventWith(UserDataEvent::SUPPORT_UPDATED);
    Mobile::getSupport()->redirectToSupport();
}

void AbstractSettingsPanel::onMusicClick()
{
    UserSettings& settings = *Game::getUser()->getSettings();
    settings.changeMusic();
    settings.saveData(Value::record({{"music", settings.isMusic() ? 1 : 0}}));
    updateSound();
}

void AbstractSettingsPanel::onSoundClick()
{
    UserSettings& settings = *Game::getUser()->getSettings();
    settings.changeSound();
    settings.saveData(Value::record({{"sound", settings.isSound() ? 1 : 0}}));
    updateSound();
}

void AbstractSettingsPanel::onFullscreenClick()
{
    Fullscreen::listenMouseUp();
}

}
