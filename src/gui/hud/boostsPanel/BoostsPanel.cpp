#include "gui/hud/boostsPanel/BoostsPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

BoostsPanel::BoostsPanel(GameFieldController&)
{
    notBuiltYet("BoostsPanel");
}

void BoostsPanel::free()
{
    notBuiltYet("BoostsPanel.free");
}

void BoostsPanel::onStageResize()
{
    notBuiltYet("BoostsPanel.onStageResize");
}

PanelMargins BoostsPanel::offset() const
{
    notBuiltYet("BoostsPanel.offset");
    return {};
}

double BoostsPanel::getNeedX() const
{
    notBuiltYet("BoostsPanel.getNeedX");
    return 0;
}

void BoostsPanel::update()
{
    notBuiltYet("BoostsPanel.update");
}

void BoostsPanel::lock()
{
    notBuiltYet("BoostsPanel.lock");
}

void BoostsPanel::unlock()
{
    notBuiltYet("BoostsPanel.unlock");
}

void BoostsPanel::showBoostUse(Item&)
{
    notBuiltYet("BoostsPanel.showBoostUse");
}

void BoostsPanel::hideBoostUse()
{
    notBuiltYet("BoostsPanel.hideBoostUse");
}

Sprite* BoostsPanel::getBoostIcon(const Item&) const
{
    notBuiltYet("BoostsPanel.getBoostIcon");
    return nullptr;
}

}
