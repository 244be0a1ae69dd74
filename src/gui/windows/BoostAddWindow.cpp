#include "gui/windows/BoostAddWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "staticData/shop/ShopItem.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

PerRun<Weak<BoostAddWindow>> instance;

// In the content's units.
constexpr double BUTTON_WIDTH = 260;
constexpr double BUTTON_SCALE = 1.4;
constexpr double BUTTON_TOP = 802;

}

Ref<BoostAddWindow> BoostAddWindow::of(Item& item, Callback<> onBuy, Callback<> onClose)
{
    if (instance->alive() || !item.canBuy() || !item.getPrices().front()->getPrice())
        return nullptr;
    auto window = make<BoostAddWindow>(*item.getPrices().front(), std::move(onBuy));
    window->setOnCloseCallback(std::move(onClose));
    *instance = window;
    window->show();
    return window;
}

BoostAddWindow::BoostAddWindow(ShopItem& offer, Callback<> onBuy)
    : CommonWindow($clip("boost_add_content_old"), {.params = {.contentScale = 0.5}}),
      offer(&offer),
      onBuy(std::move(onBuy))
{
}

BoostAddWindow::~BoostAddWindow() = default;

Ref<ServerLogsParams> BoostAddWindow::getLogParams() const
{
    Ref<ServerLogsParams> params = CommonWindow::getLogParams();
    if (params)
        params->addItem(offer->getItem()->getId());
    return params;
}

void BoostAddWindow::onMade()
{
    const Item& item = *offer->getItem();
    part<ClipText>("title")->setShrinkingText(item.getName());
    part<ClipText>("desc")->setShrinkingText(item.getDescription());
    part<ClipText>("count")->setShrinkingText("x" + std::to_string(offer->getBuyCount()));
    part<Clip>("icon")->addChild(item.getIcon(1.5, true));
    drawButton();
    CommonWindow::onMade();
}

void BoostAddWindow::drawButton()
{
    const ItemCount& price = *offer->getPrice();
    Ref<CommonButton> button =
        CommonButton::ofItemCount(std::to_string(price.getCount()), price.getItem(), CommonButtonType::GREEN,
                                  Callback(this, &BoostAddWindow::buy));
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    button->setScale(BUTTON_SCALE);
    Ref<DisplayObject> panel = part("mesh_back");
    button->moveTo({panel->x() + (panel->width() - button->width()) / 2, BUTTON_TOP});
    getContent().addChild(button);
    getContent().setMember("btn", button);
}

void BoostAddWindow::onHide()
{
    *instance = nullptr;
}

void BoostAddWindow::buy()
{
    if (!Game::getChecks()->price(*offer->getPrice()))
        return;
    auto onReply = [this](const Value& reply) {
        // Refused: nothing was paid, and nothing is given.
        if (reply["error"].isSet())
            return;
        hide();
        onBuy();
    };
    Queries::itemBuy(*offer, Callback(this, onReply));
}

}
