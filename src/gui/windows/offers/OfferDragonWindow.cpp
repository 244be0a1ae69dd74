/*
 * Builds sale windows around an animated dragon that carries a sign. The base puts the dragon on
 * stage in onShow and asks the derived class for the sign through drawSign. One branch sells a
 * single pack and prints its discount and former price on the sign; the other sells several, with
 * a shared sign and a former price in each panel. Both make their buy buttons from the pack, with
 * a callback that buy.of binds to the window and that pack.
 */
#include "gui/windows/offers/OfferDragonWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/offers/PackView.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/bank/UserBankItem.h"
#include "userData/items/UserItems.h"

#include <numbers>

namespace quenbrook {

OfferDragonWindow::~OfferDragonWindow() = default;

void OfferDragonWindow::onMade()
{
    OfferSaleWindow::onMade();
    part<ClipText>("best_price_label.text")->setShrinkingText($("best_deal"));
}

void OfferDragonWindow::onShow()
{
    Ref<Clip> sign = drawSign();
    sign->setScale(0.47);
    sign->setRotation(-3 * std::numbers::pi / 180);
    // The holder takes the place of the bone, so the sign keeps its own scale and its tilt of -3
    // degrees inside it.
    Ref<Clip> holder = make<Clip>();
    holder->addChild(sign);

    Ref<ClipAnim> dragon = $anim("dragon3", {}, "up", false);
    dragon->replaceBone("tabl", holder);
    dragon->setScale(2);
    dragon->playSequence({"up", "idle"});
    part<Clip>("dragon")->addChild(dragon);
}

void OfferDragonWindow::showBalance(const char* text, const Item& currency)
{
    // The count is read once, so the text does not follow later changes.
    part<ClipText>(text)->setShrinkingText(std::to_string(Game::getUser()->getItems()->getCount(&currency)));
}

// One pack

OfferOnePackWindow::OfferOnePackWindow(const char* symbol, UserOffer& offer, UserBankItem& pack,
                                       const UserBankItem* formerPack, double contentScale, OfferBuy buy)
    : OfferDragonWindow($clip(symbol), offer, contentScale, std::move(buy)),
      pack(&pack),
      formerPrice(formerPack ? formerPack->getLabel() : pack.getWasLabel())
{
}

OfferOnePackWindow::~OfferOnePackWindow() = default;

Ref<Clip> OfferOnePackWindow::drawSign() const
{
    Ref<Clip> sign = $clip("money_offer_table");
    // A sale of 50 reads "-50%".
    sign->need<ClipText>("prc").setShrinkingText("-" + std::to_string(pack->getSalePrc()) + "%");
    // The constructor settled this text: the label of formerPack if one was given, else the pack's
    // own former label.
    PackView::showPrice(sign->need<ClipText>("old_money"), sign->need<Clip>("icon"), formerPrice);
    return sign;
}

void OfferOnePackWindow::addBuyButton(double scale)
{
    PackView::addButton(*part<Clip>("btn"),
                        pack->getButton(buy.of(*this, *pack), CommonButtonType::GREEN_SMALL), scale);
}

// Three packs

OfferThreePacksWindow::OfferThreePacksWindow(Ref<Clip> content, UserOffer& offer,
                                             std::vector<Ref<UserBankItem>> packs, OfferBuy buy)
    : OfferDragonWindow(content, offer, BUILD_MOBILE ? scaleToFit(*content, 100) : 0.5, std::move(buy)),
      packs(std::move(packs))
{
}

OfferThreePacksWindow::~OfferThreePacksWindow() = default;

Ref<Clip> OfferThreePacksWindow::drawSign() const
{
    Ref<Clip> sign = $clip("money_offer_table_sale");
    // Needs at least one pack. The discount of the first one speaks for them all.
    sign->need<ClipText>("text").setShrinkingText($("offer_sale_label", packs.front()->getSalePrc()));
    return sign;
}

void OfferThreePacksWindow::addPrice(Clip& panel, UserBankItem& pack)
{
    Ref<CommonButton> button = pack.getButton(buy.of(*this, pack));
    // The pack's button takes the place of the panel's "btn" clip.
    button->replaceClip(panel, "btn");
    button->setScale(1.25);
    PackView::showPrice(panel.need<ClipText>("tbl.old_money"), panel.need<Clip>("tbl.icon"),
                        pack.getWasLabel(), 2);
}

}
