#include "gui/hud/LeftPanel.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/hud/pvp/PVPMedalsPanel.h"
#include "gui/quests/QuestsPanel.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Timer.h"

namespace quenbrook {

LeftPanel::LeftPanel() = default;
LeftPanel::~LeftPanel() = default;

void LeftPanel::onMade()
{
    Clip::onMade();
    questsPanel = addChild(make<QuestsPanel>());
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(questsPanel.get(), &QuestsPanel::onTimer));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::QUESTS_UPDATED,
                                      Callback(questsPanel.get(), &QuestsPanel::onQuestUpdate));
    if (*Settings::PVP_ENABLED) {
        medalsPanel = addChild(make<PVPMedalsPanel>());
        EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                          Callback(medalsPanel.get(), &PVPMedalsPanel::onUserUpdate));
    }
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &LeftPanel::onStageResize));
    onStageResize();
}

void LeftPanel::onStageResize()
{
    questsPanel->onStageResize();
    if (medalsPanel)
        medalsPanel->onStageResize();
}

void LeftPanel::toGame()
{
    questsPanel->hide();
    if (medalsPanel)
        medalsPanel->hide();
}

void LeftPanel::toArea()
{
    questsPanel->show();
    if (medalsPanel)
        medalsPanel->hide();
}

void LeftPanel::toPVPArea()
{
    questsPanel->hide();
    if (medalsPanel)
        medalsPanel->show();
}

}
