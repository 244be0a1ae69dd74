/*
 * Fills the window of several packs with money: the player's balance on top, and for each pack a
 * panel with its amount, a heap and a price.
 */
#include "gui/windows/offers/OfferMoneySale3Window.h"

#include "gui/windows/offers/PackView.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"

namespace quenbrook {

void OfferMoneySale3Window::of(UserOfferSaleNP& offer, OfferBuy buy)
{
    make<OfferMoneySale3Window>($clip("offer_money_content_3"), offer, buy)->show(buy.inQueue);
}

OfferMoneySale3Window::OfferMoneySale3Window(Ref<Clip> content, UserOfferSaleNP& offer, OfferBuy buy)
    : OfferThreePacksWindow(std::move(content), offer, offer.getBankItems(), std::move(buy))
{
}

void OfferMoneySale3Window::onMade()
{
    OfferThreePacksWindow::onMade();
    // All packs are taken to sell the same currency as the first, which must exist.
    const Item& currency = *packs.front()->getBuyItem();
    showBalance("money", currency);
    part<Clip>("money_icon")->addChild(currency.getIcon());
    for (size_t i = 0; i < packs.size(); ++i) {
        Ref<Clip> panel = part<Clip>("chest_" + std::to_string(i));
        PackView::showMoney(*panel, *packs[i]);
        // The heaps grow with their position: 1.5, 1.75 and 2 for three packs.
        PackView::showHeap(panel->need<Clip>("anim"), *packs[i], 1.5 + 0.25 * i);
        addPrice(*panel, *packs[i]);
    }
}

}
