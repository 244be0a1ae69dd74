/*
 * Sells one pack with a bonus, showing its full amount beside the plain count. `of` makes the
 * content first and hands it to the constructor, because on mobile the scale is worked out from
 * it. `onMade` adds the texts, pictures and tag, and ends with the pack's own button, whose action
 * comes from `buy`.
 */
#include "gui/windows/offers/OfferRPWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"

namespace quenbrook {

void OfferRPWindow::of(UserOfferRP& offer, OfferBuy buy)
{
    make<OfferRPWindow>($clip("offer_rp_content"), offer, buy)->show(buy.inQueue);
}

OfferRPWindow::OfferRPWindow(Ref<Clip> content, UserOfferRP& offer, OfferBuy buy)
    : OfferSaleWindow(content, offer, BUILD_MOBILE ? scaleToFit(*content, 100) : 0.6, std::move(buy)),
      pack(offer.getBankItem())
{
}

OfferRPWindow::~OfferRPWindow() = default;

void OfferRPWindow::onMade()
{
    OfferSaleWindow::onMade();
    part<ClipText>("txt_desc")->setShrinkingText(offer->getDescription());
    addPicture("circle", "img/circle.png", 2.5);
    addPicture("pers", "img/offers/gm/char_1802.png", 1.75);
    drawTag();
    part<ClipText>("count")->setShrinkingText(std::to_string(pack->getFullMoney()));
    part<ClipText>("was_count")->setShrinkingText(std::to_string(pack->getCount()));
    part<Clip>("icon")->addChild(pack->getIcon(3));

    // `buy.of` ties the purchase to this window and pack.
    Ref<CommonButton> button = pack->getButton(buy.of(*this, *pack));
    button->replaceClip(getContent(), "btn");
    button->setScale(1.25);
}

void OfferRPWindow::drawTag()
{
    Ref<Clip> tag = part<Clip>("tag")->addChild($clip("offer_tag"));
    tag->setScale(0.9);
    // More than a number.
    ClipText& text = tag->need<ClipText>("txt_clip.txt");
    // Grows the box by 30 on both sides, so its middle stays: y 100 and height 40 become 70 and
    // 100, with the middle still at 120. This comes before the text is set, so that it is fitted
    // to the larger box.
    text.setY(text.y() - 30);
    text.setHeight(text.height() + 60);
    text.setShrinkingText($("bonus_tag"));
}

}
