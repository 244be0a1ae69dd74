#include "gui/windows/gameWindows/CommonRibbon.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/BackGlass.h"
#include "platform/base/Numbers.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double SCALE = 0.5;
constexpr double HIDING_TIME = 0.6;

}

CommonRibbon::CommonRibbon(const std::string& className, int difficulty, double bandHeight,
                           Callback<> onClose)
    : CommonWindow(make<Clip>(), {.needBlur = false}),
      layout($clip(className)),
      band(make<BackGlass>(Game::getStage()->stageWidth(), bandHeight, BackGlass::TOP, SCALE,
                           "glass_panel_content_" + std::to_string(difficulty))),
      bandHeight(bandHeight),
      onClose(std::move(onClose))
{
}

CommonRibbon::~CommonRibbon() = default;

Ref<ServerLogsParams> CommonRibbon::getLogParams() const
{
    return nullptr;
}

void CommonRibbon::onMade()
{
    getContent().addChild(band);
    getContent().addChild(layout);
    layout->setScale(SCALE);
    CommonWindow::onMade();
    setBackBtnAvailable(false);
}

void CommonRibbon::onStageResize()
{
    const double width = Game::getStage()->stageWidth();
    band->setSize(width, bandHeight);
    layout->moveTo({width / 2, bandHeight * SCALE / 2});
    CommonWindow::onStageResize();
}

CommonWindow::Placement CommonRibbon::showContentParams() const
{
    return {0, double(nearest((Game::getStage()->stageHeight() - bandHeight * SCALE) / 2)), 1};
}

CommonWindow::Placement CommonRibbon::hideContentParams() const
{
    Placement above = showContentParams();
    above.y -= Game::getStage()->stageHeight() / 2.0;
    return above;
}

void CommonRibbon::realShow(double tweenTime, bool sound)
{
    CommonWindow::realShow(tweenTime, false);
    if (sound && parent())
        Game::getSoundController()->playSoundRibbonShow();
}

void CommonRibbon::onShow()
{
    auto close = [this] { hide(); };
    getContent().setOnClickCallback(Callback(this, close));
    after(getDelay(), Callback(this, close));
}

void CommonRibbon::realHide(bool)
{
    if (!isShown())
        return onOut();
    Game::getSoundController()->playSoundRibbonHide();
    getContent().setOnClickCallback({});
    tween(getContent(), HIDING_TIME)
        .y(showContentParams().y + Game::getStage()->stageHeight() / 2.0)
        .ease(backIn())
        .onComplete(Callback(this, &CommonRibbon::onOut))
        .start();
}

void CommonRibbon::onOut()
{
    // Windows that open now in the queue come when the ribbon has left.
    fireOnce(onClose);
    onCompleteHideTween();
}

}
