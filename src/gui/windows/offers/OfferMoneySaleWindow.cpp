/*
 * Shows a single currency pack: the base window gets the pack with its older counterpart, and
 * `onMade` adds the amount, a heap, the item's icon, the balance and the buy button.
 */
#include "gui/windows/offers/OfferMoneySaleWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "gui/windows/offers/PackView.h"
#include "staticData/items/Item.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"

namespace quenbrook {

void OfferMoneySaleWindow::of(UserOfferMoneySale& offer, OfferBuy buy)
{
    make<OfferMoneySaleWindow>(offer, buy)->show(buy.inQueue);
}

// The pack is dereferenced here, so the offer must have one. The old one is handed on as it comes.
OfferMoneySaleWindow::OfferMoneySaleWindow(UserOfferMoneySale& offer, OfferBuy buy)
    : OfferOnePackWindow("offer_money_content", offer, *offer.getBankItem(), offer.getBankItemOld(),
                         BUILD_PHONE ? 0.75 : 0.5, std::move(buy))
{
}

void OfferMoneySaleWindow::onMade()
{
    OfferOnePackWindow::onMade();
    PackView::showMoney(getContent(), *pack);
    PackView::showHeap(*part<Clip>("anim"), *pack, 2);
    part<Clip>("money_icon")->addChild(pack->getBuyItem()->getIcon());
    showBalance("money2", *pack->getBuyItem());
    addBuyButton(1.4);
}

}
