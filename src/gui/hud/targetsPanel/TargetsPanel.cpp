#include "gui/hud/targetsPanel/TargetsPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

TargetsPanel::TargetsPanel(GameFieldController&)
{
    notBuiltYet("TargetsPanel");
}

void TargetsPanel::free()
{
    notBuiltYet("TargetsPanel.free");
}

void TargetsPanel::onStageResize()
{
    notBuiltYet("TargetsPanel.onStageResize");
}

PanelMargins TargetsPanel::offset() const
{
    notBuiltYet("TargetsPanel.offset");
    return {};
}

void TargetsPanel::updateScore()
{
    notBuiltYet("TargetsPanel.updateScore");
}

void TargetsPanel::updateObjectCount(int)
{
    notBuiltYet("TargetsPanel.updateObjectCount");
}

void TargetsPanel::updateDiamondsCount()
{
    notBuiltYet("TargetsPanel.updateDiamondsCount");
}

void TargetsPanel::updateSuggestingBoost()
{
    notBuiltYet("TargetsPanel.updateSuggestingBoost");
}

Point TargetsPanel::getCollectTargetPoint(const GameObject&) const
{
    notBuiltYet("TargetsPanel.getCollectTargetPoint");
    return {};
}

Point TargetsPanel::getTurnsTargetPoint() const
{
    notBuiltYet("TargetsPanel.getTurnsTargetPoint");
    return {};
}

void TargetsPanel::updateMoves(int, bool)
{
    notBuiltYet("TargetsPanel.updateMoves");
}

Clip* TargetsPanel::getContent() const
{
    notBuiltYet("TargetsPanel.getContent");
    return nullptr;
}

void TargetsPanel::showHelper()
{
    notBuiltYet("TargetsPanel.showHelper");
}

}
