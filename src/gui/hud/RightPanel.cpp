#include "gui/hud/RightPanel.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/hud/pvp/PVPRightPanel.h"
#include "gui/offers/OffersPanelScroll.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Timer.h"

namespace quenbrook {

RightPanel::RightPanel() = default;
RightPanel::~RightPanel() = default;

void RightPanel::onMade()
{
    Clip::onMade();
    offersPanel = addChild(make<OffersPanelScroll>());
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATE_OFFERS,
                                      Callback(offersPanel.get(), &OffersPanelScroll::redrawList));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &RightPanel::onStageResize));
    offersPanel->show();
}

void RightPanel::onStageResize()
{
    offersPanel->onStageResize();
    if (leaguePanel)
        leaguePanel->onStageResize();
}

void RightPanel::toGame()
{
    offersPanel->hide();
    if (leaguePanel)
        leaguePanel->hide();
}

void RightPanel::beforeToArea()
{
    if (leaguePanel)
        leaguePanel->beforeToArea();
}

void RightPanel::toArea()
{
    offersPanel->show();
    if (Ref<PVPRightPanel> left = std::exchange(leaguePanel, nullptr)) {
        left->hide();
        left->removeFromParent(true);
    }
}

void RightPanel::toPVPArea()
{
    offersPanel->hide();
    if (!leaguePanel) {
        leaguePanel = addChild(make<PVPRightPanel>());
        EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                          Callback(leaguePanel.get(), &PVPRightPanel::onTimer));
        EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                          Callback(leaguePanel.get(), &PVPRightPanel::onUserUpdate));
    }
    leaguePanel->toPVPArea();
}

void RightPanel::onLoaderOut()
{
    if (leaguePanel)
        leaguePanel->onLoaderOut();
}

}
