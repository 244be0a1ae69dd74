#include "gui/hud/pvp/PVPMedalsPanel.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

namespace quenbrook {

void PVPMedalsPanel::onMade()
{
    Clip::onMade();
    hide();
    content = addChild($clip("pvp_left_panel"));
    content->setScale(0.5);
    showCounts();
}

void PVPMedalsPanel::onUserUpdate()
{
    if (Game::inPVPArea())
        showCounts();
}

void PVPMedalsPanel::showCounts()
{
    int place = 0;
    for (int count : Game::getUser()->getPVPMedals())
        content->need<ClipText>("txt_medal_count_" + std::to_string(++place))
            .setShrinkingText(std::to_string(count));
}

void PVPMedalsPanel::onStageResize()
{
    content->moveTo({19, 130});
}

}
