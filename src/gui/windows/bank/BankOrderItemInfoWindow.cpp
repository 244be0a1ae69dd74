#include "gui/windows/bank/BankOrderItemInfoWindow.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/GiftRow.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "platform/controls/ScrollContainer.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"

namespace quenbrook {

namespace {

constexpr double BUTTON_WIDTH = 300;
constexpr double BUTTON_SCALE = 1.28;
constexpr Point BUTTON_PLACE = {438, 720};

}

void BankOrderItemInfoWindow::of(UserBankItem& pack, Callback<> onBuy)
{
    make<BankOrderItemInfoWindow>(pack, std::move(onBuy))->show();
}

BankOrderItemInfoWindow::BankOrderItemInfoWindow(UserBankItem& pack, Callback<> onBuy)
    : CommonWindow($clip("bank_order_item_info_content"), {.params = {.contentScale = 0.5}}),
      pack(&pack),
      onBuy(std::move(onBuy))
{
}

BankOrderItemInfoWindow::~BankOrderItemInfoWindow() = default;

void BankOrderItemInfoWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("txt_money_count")->setShrinkingText(std::to_string(pack->getFullMoney()));
    part<ClipText>("txt_money_desc")->setShrinkingText($("bank_order_bonus"));
    part<ClipText>("txt_desc")->setShrinkingText($("bank_order_bonus_desc"));
    part<Clip>("icon")->addChild(pack->getIcon(1.9));
    part("btn_info")->setTouchable(false);
    addButton();
    drawGiftRow(*part<Clip>("container"), pack->getCommunityDrop()->getItems(true, true));
}

void BankOrderItemInfoWindow::addButton()
{
    auto buy = [this] {
        // The bank may go with it.
        const Ref<BankOrderItemInfoWindow> self(this);
        onBuy();
        hide();
    };
    Ref<CommonButton> button =
        CommonButton::snMoney(Callback(this, buy), pack->getLabel(), CommonButtonType::GREEN_2);
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    button->setScale(BUTTON_SCALE);
    button->moveTo(BUTTON_PLACE - Point{BUTTON_WIDTH * BUTTON_SCALE / 2, 0});
    getContent().addChild(button);
}

}
