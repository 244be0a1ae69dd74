#include "core/Game.h"
#include "gui/collectionItemsPanel/CollectionItems.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/hud/HudMoneyPanel.h"
#include "gui/hud/pvp/PVPRightPanel.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

namespace quenbrook {

namespace {

Point placeOf(const DisplayObject* object)
{
    return object ? object->localToGlobal({}) : Point();
}

template <typename Panel>
Point placeIn(const Panel* panel, std::string_view part)
{
    const Clip* content = panel ? panel->getContent() : nullptr;
    return placeOf(content ? content->find(part) : nullptr);
}

const TournamentWindow* openPetsTab()
{
    auto* window =
        dynamic_cast<TournamentWindow*>(Game::getMainContainer()->getWindowContainer()->getTopWindow());
    return window && window->getCurrentBookmark() == TournamentWindow::BOOKMARK_PET ? window : nullptr;
}

}

// The counter of the item, whether its panel is shown or not.
Point DropContainer::getTargetPointToDropOut(Item& item)
{
    const Items& items = *Game::getStaticData()->getItems();
    const HudContainer& hud = *Game::getMainContainer()->getHudContainer();
    if (&item == items.getMoney1Item() || &item == items.getMoney2Item())
        return placeIn(hud.getMoneyPanel(), "money2_icon");
    if (&item == items.getEnergyItem())
        return placeIn(hud.getExpAndEnergyPanel(), "energy_icon");
    if (&item == items.getPVPMoneyItem() && hud.getPVPRightPanel())
        return placeIn(hud.getPVPRightPanel(), "pvp_coin");
    if (&item == items.getAnimalMoneyItem())
        if (const TournamentWindow* pets = openPetsTab())
            return placeOf(pets->getAnimalCrystalClip());
    if (item.getCollection())
        return Game::getMainContainer()->getCollectionItems()->expect(item);
    if (&item == items.getExpItem())
        return placeIn(hud.getExpAndEnergyPanel(), "level");
    const HudBottom* bottom = hud.getBottomPanel();
    return placeOf(bottom ? bottom->getContent() : nullptr);
}

}
