/*
 * Shows three bundles side by side, each with its own price. The base window takes the offer's
 * bank items as packs, and onMade matches them by index with the panels of the content.
 */
#include "gui/windows/offers/OfferBuyItems3Window.h"

#include "core/Game.h"
#include "gui/windows/offers/PackView.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"

namespace quenbrook {

void OfferBuyItems3Window::of(UserOfferSaleNP& offer, OfferBuy buy)
{
    make<OfferBuyItems3Window>($clip("offer_buy_items_content_3"), offer, buy)->show(buy.inQueue);
}

OfferBuyItems3Window::OfferBuyItems3Window(Ref<Clip> content, UserOfferSaleNP& offer, OfferBuy buy)
    : OfferThreePacksWindow(std::move(content), offer, offer.getBankItems(), std::move(buy))
{
}

void OfferBuyItems3Window::onMade()
{
    OfferThreePacksWindow::onMade();
    showBalance("money", *Game::getStaticData()->getItems()->getMoney2Item());
    // Pack 0 goes to the clip item_0, and so on, so the content needs a panel for each pack.
    for (size_t i = 0; i < packs.size(); ++i) {
        Ref<Clip> panel = part<Clip>("item_" + std::to_string(i));
        PackView::showBundle(*panel, *packs[i], true);
        addPrice(*panel, *packs[i]);
    }
}

}
