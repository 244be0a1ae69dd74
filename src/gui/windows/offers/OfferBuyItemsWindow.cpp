/*
 * Sells one bundle at a reduced price. The constructor hands the base window both the current bank
 * item and the old one, and onMade adds the gem balance, the contents and the buy button.
 */
#include "gui/windows/offers/OfferBuyItemsWindow.h"

#include "core/Game.h"
#include "gui/windows/offers/PackView.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"

namespace quenbrook {

void OfferBuyItemsWindow::of(UserOfferMoneySale& offer, OfferBuy buy)
{
    make<OfferBuyItemsWindow>(offer, buy)->show(buy.inQueue);
}

OfferBuyItemsWindow::OfferBuyItemsWindow(UserOfferMoneySale& offer, OfferBuy buy)
    : OfferOnePackWindow("offer_buy_items_content", offer, *offer.getBankItem(), offer.getBankItemOld(), 0.5,
                         std::move(buy))
{
}

void OfferBuyItemsWindow::onMade()
{
    OfferOnePackWindow::onMade();
    showBalance("money", *Game::getStaticData()->getItems()->getMoney2Item());
    // The content itself serves as the panel, as there is just one bundle.
    PackView::showBundle(getContent(), *pack);
    addBuyButton(1.9);
}

}
