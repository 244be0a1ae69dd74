#include "gui/hud/PlayPanel.h"

#include "core/Game.h"
#include "global/mobile/Mobile.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/quests/QuestIcon.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/QuestsPanel.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

// On narrower screens the button shrinks, so that the bottom bar keeps its room.
constexpr double referenceRatio = 900.0 / 650;
constexpr double leastScale = 0.8;
// From the screen's lower right corner to the button's middle.
constexpr double marginRight = 70;
constexpr double marginBottom = 65;

}

PlayPanel::PlayPanel() = default;
PlayPanel::~PlayPanel() = default;

void PlayPanel::onMade()
{
    Clip::onMade();
    button = addChild($button("play_btn"));
    button->setOnClickCallback(Callback(this, &PlayPanel::onClick));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &PlayPanel::onStageResize));
    onStageResize();
}

void PlayPanel::lockButton()
{
    button->lock(Locked::GREY);
}

void PlayPanel::unlockButton()
{
    button->unlock();
}

void PlayPanel::onClick()
{
    const auto& icons = Game::getQuestsController()->getPanel()->getIcons();
    if (!icons.empty())
        Game::getQuestsController()->onIconClick(*icons.front());
}

void PlayPanel::onStageResize()
{
    const double width = Game::getStage()->stageWidth(), height = Game::getStage()->stageHeight();
    const double missing = std::max(referenceRatio - width / height, 0.0);
    setScale(std::max(1 - 5 * missing, leastScale));
    const SafeArea inset = Mobile::getUtils()->getSafeArea();
    moveTo({width - marginRight * scale() - inset.right, height - marginBottom * scale() - inset.bottom});
}

}
