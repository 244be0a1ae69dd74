#include "gui/hud/boostsPanel/BoostIcon.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameFieldController.h"
#include "gui/components/hint/Hint.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

BoostIcon::BoostIcon(Item& item, GameFieldController& controller) : item(&item), controller(&controller) {}

BoostIcon::~BoostIcon() = default;

void BoostIcon::onMade()
{
    ButtonClipOver::onMade();
    content = addChild($clip("boost_icon_ingame"));
    content->need<Clip>("icon").addChild(item->getIcon(1, true));
    Hint::headerTextHint(this, item->getName(), item->getDescription());
    setOnClickCallback(Callback(this, &BoostIcon::onTap));
    draw();
}

void BoostIcon::draw()
{
    const int count = Game::getUser()->getItems()->getCount(item.get());
    content->need<ClipText>("btn.text").setShrinkingText(std::to_string(count));
    for (const char* owned : {"btn.red", "btn.text"})
        content->need(owned).setVisible(count > 0);
    for (const char* missing : {"btn.green", "btn.plus"})
        content->need(missing).setVisible(count == 0);
}

void BoostIcon::onTap()
{
    if (controller->getCurrentBoost())
        return controller->onBoostCancelUse();
    if (Game::getUser()->getItems()->getCount(item.get()) > 0)
        controller->onBoostStartUse(*item, Callback(this, &BoostIcon::draw));
    else
        controller->onBoostBuy(*item, Callback(this, &BoostIcon::draw));
}

}
