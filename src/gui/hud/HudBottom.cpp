#include "gui/hud/HudBottom.h"

#include "controllers/CollectionsController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/controllers/MainController.h"
#include "global/controllers/NotifyController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudCurrentTask.h"
#include "gui/hud/NotifyBadge.h"
#include "gui/hud/PlayPanel.h"
#include "gui/hud/Upright.h"
#include "gui/hud/pvp/PVPBottomButtons.h"
#include "gui/hud/pvp/PVPBottomChat.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "gui/windows/offers/NoAdButton.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr double slideTime = 0.3;
constexpr double referenceWidth = 900;
constexpr double referenceHeight = 650;
constexpr double phoneMargin = 10;
// In the units of the bar's layout.
constexpr double buttonStep = 200;
constexpr double hiddenBelow = 250;
constexpr double raisedWithDuels = 10;
// From the play button's middle to the end of the bar, in stage units.
constexpr double besidePlayButton = 66;
constexpr Point chatPlace{100, 10};
constexpr double chatMargin = 20;
constexpr int levelToConnect = 2;

}

HudBottom::HudBottom() = default;
HudBottom::~HudBottom() = default;

void HudBottom::onMade()
{
    Clip::onMade();
    draw();
    drawConnectButton();
    updateCommunity();
    wireButtons();
    listen();
    onStageResize();
}

void HudBottom::draw()
{
    content = $clip("hud_bottom");
    if (*Settings::PVP_ENABLED) {
        for (int i = 0; i < content->numChildren(); ++i)
            content->getChildAt(i)->setY(content->getChildAt(i)->y() - raisedWithDuels);
        DisplayObject& back = content->need("back");
        back.setY(back.y() - raisedWithDuels);
        back.setHeight(back.height() + 2 * raisedWithDuels);
    }
    adventuresBadge = NotifyBadge::of(button("btn_adventures"));
    addChild(content);
}

void HudBottom::wireButtons()
{
    button("btn_collections").setOnClickCallback(Callback(this, [] {
        Game::getCollectionsController()->showWindow();
    }));
    button("btn_portal").setOnClickCallback(Callback(this, [] {
        Game::getMainController()->showChooseAreaWindow();
    }));
    button("btn_adventures").setOnClickCallback(Callback(this, [] { AdventuresWindow::of(); }));
    button("btn_no_ad").setOnClickCallback(Callback(this, &NoAdButton::openOffer));
}

void HudBottom::listen()
{
    Game* game = Game::getInstance();
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &HudBottom::onStageResize));
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &HudBottom::onTick));
    EventController::addEventListener(game, UserDataEvent::UPDATED, Callback(this, &HudBottom::onUserUpdate));
    EventController::addEventListener(game, UserDataEvent::RELOGIN,
                                      Callback(this, &HudBottom::drawConnectButton));
    EventController::addEventListener(game, UserDataEvent::LEVEL_UP, Callback(this, &HudBottom::onLevelUp));
    EventController::addEventListener(game, UserDataEvent::ADVENTURES_UPDATE,
                                      Callback(this, &HudBottom::updateAdventuresBadge));
}

ButtonClipOver& HudBottom::button(const char* name) const
{
    return content->need<ButtonClipOver>(name);
}

Point HudBottom::placeAfter(const DisplayObject& other) const
{
    return {other.x() + buttonStep, other.y()};
}

const DisplayObject& HudBottom::lastButton() const
{
    if (button("btn_no_ad").visible())
        return button("btn_no_ad");
    return connectButton ? *connectButton : button("btn_collections");
}

void HudBottom::drawConnectButton()
{
    if (connectButton || !(BUILD_MOBILE || *Settings::CODE_CONNECT_AVAILABLE))
        return;
    MobileSocialConnector& connector = *Mobile::getSocialConnector();
    connectButton = content->addChild($button(BUILD_MOBILE ? "btn_connect_vk" : "btn_connect_social"));
    connectButton->moveTo(placeAfter(button("btn_collections")));
    connectButton->setOnClickCallback(Callback(this, [&connector] {
        if (!BUILD_MOBILE)
            connector.showMobileCodeWindow();
        else if (Game::getUser()->getLevel() >= levelToConnect)
            connector.showMobileChooseWindow();
    }));
    DisplayObject& back = content->need("back");
    back.setWidth(back.width() + buttonStep);
    button("btn_no_ad").moveTo(placeAfter(*connectButton));
}

void HudBottom::updateCommunity()
{
    if (!*Settings::PVP_ENABLED)
        return;
    if (!communityButton)
        drawCommunityButton();
    const bool isOpen = Game::getUser()->getLevel() >= *Settings::PVP_MIN_LEVEL;
    Hint::textHint(communityButton.get(),
                   isOpen ? $("pvp_hint_desc") : $("level_need", *Settings::PVP_MIN_LEVEL));
    communityButton->setEnabled(isOpen, Locked::GREY);
    if (Settings::COMMUNITY_IS_AVAILABLE && !currentTask)
        currentTask = content->addChild(make<HudCurrentTask>());
    communityButton->setVisible(!isPVPArea);
}

void HudBottom::drawCommunityButton()
{
    communityButton = content->addChild($button("btn_community"));
    communityButton->moveTo(placeAfter(lastButton()));
    communityButton->setOnClickCallback(
        Callback(this, [] { Game::getMainController()->showCommunityModeChooseWindow(); }));
    communityBadge = NotifyBadge::of(*communityButton);
    chat = content->addChild(make<PVPBottomChat>());
}

void HudBottom::show(double delay)
{
    setVisible(true);
    startIn(sliding,
            tween(slideTime).delay(delay).from(slide).to(0).onUpdate(Callback(this, [this](double value) {
                slide = value;
                onStageResize();
            })));
}

Promise<> HudBottom::hide()
{
    Deferred<> hidden;
    startIn(sliding, tween(slideTime)
                         .from(slide)
                         .to(1)
                         .onUpdate(Callback(this,
                                            [this](double value) {
                                                slide = value;
                                                onStageResize();
                                            }))
                         .onComplete(Callback(this, [this, hidden] {
                             setVisible(false);
                             hidden.resolve();
                         })));
    return hidden.promise();
}

void HudBottom::onStageResize()
{
    const double width = Game::getStage()->stageWidth(), height = Game::getStage()->stageHeight();
    content->setScale((isUpright() ? width / referenceWidth : height / referenceHeight) * 0.5);
    content->moveTo({BUILD_PHONE ? phoneMargin : 0, height + hiddenBelow * content->scale() * slide});
    if (communityButton) {
        communityButton->moveTo(placeAfter(lastButton()));
        chat->moveTo({communityButton->x() + chatPlace.x, content->need("back").y() + chatPlace.y});
        currentTask->moveTo({communityButton->x(), communityButton->y()});
    }
    if (*Settings::PVP_ENABLED) {
        fitting.stop();
        fitting = afterFrames(1, Callback(this, &HudBottom::fitBack));
    }
}

// Up to the play button, which finds its own place on a resize.
void HudBottom::fitBack()
{
    auto* hud = dynamic_cast<HudContainer*>(parent());
    if (!hud || !hud->getPlayPanel())
        return;
    const PlayPanel& play = *hud->getPlayPanel();
    const double end = (play.x() - besidePlayButton * play.scale() - x() - content->x()) / content->scale();
    // Its back begins at the screen's edge, also beside a notch.
    const double start = -(x() + content->x()) / content->scale();
    DisplayObject& back = content->need("back");
    back.setX(start);
    back.setWidth(end - start);
    // It also ends there, below a phone's own bar.
    back.setHeight(-back.y() + Mobile::getUtils()->getSafeArea().bottom / content->scale());
    if (chat)
        chat->setRoom(end - chat->x() - chatMargin);
    if (pvpButtons)
        pvpButtons->onStageResize();
}

void HudBottom::toArea()
{
    isPVPArea = false;
    for (int i = 0; i < content->numChildren(); ++i)
        content->getChildAt(i)->setVisible(true);
    if (pvpButtons)
        pvpButtons->toArea();
    updateNoAd();
    show();
    updateAdventuresBadge();
    lockAdventures();
}

void HudBottom::toPVPArea()
{
    isPVPArea = true;
    for (int i = 0; i < content->numChildren(); ++i)
        content->getChildAt(i)->setVisible(false);
    if (!pvpButtons)
        pvpButtons = content->addChild(make<PVPBottomButtons>(content->need("back")));
    pvpButtons->toPVPArea();
    show();
}

void HudBottom::onUserUpdate()
{
    if (isPVPArea)
        pvpButtons->updateAdvert();
    updateNoAd();
    updateCommunity();
    onStageResize();
}

void HudBottom::updateNoAd()
{
    button("btn_no_ad").setVisible(!isPVPArea && NoAdButton::hasOffer());
}

void HudBottom::onLevelUp()
{
    updateCommunity();
    if (chat)
        chat->onUserUpdate();
    lockAdventures();
}

void HudBottom::lockAdventures()
{
    ButtonClipOver& adventures = button("btn_adventures");
    const int needed = *Settings::QUEST_BOX_LEVEL;
    const bool isOpen = Game::getUser()->getLevel() >= needed;
    adventures.setEnabled(isOpen, Locked::GREY);
    if (!isOpen) {
        const bool isComing = needed == Settings::QUEST_BOX_LEVEL_COMING_SOON;
        Hint::textHint(&adventures, isComing ? $("coming_soon") : $("level_need", needed));
        return;
    }
    Hint::remove(adventures);
    adventures.setVisible(!isPVPArea);
}

void HudBottom::updateAdventuresBadge()
{
    if (!isPVPArea)
        adventuresBadge->setShown(NotifyController::needAdventureNotify());
}

void HudBottom::onTick()
{
    if (isPVPArea)
        pvpButtons->updateTexts();
    else if (communityBadge)
        communityBadge->setShown(NotifyController::needPVPNotify() || NotifyController::needOrderNotify() ||
                                 NotifyController::needTournamentNotify() ||
                                 NotifyController::needPetNotify());
}

}
