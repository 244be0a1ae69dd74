/*
 * Offers up to two money packs and a bundle, with a person beside them. `of` accepts a
 * `UserOfferNA`, and `onMade` hides the three panels, then sorts the packs into them by whether
 * they have a drop. Both ways of drawing end in `addPrice`, which shows the panel and makes it
 * clickable. A click goes to `choose`, which starts the purchase and closes the window.
 */
#include "gui/windows/offers/OfferNoAdWindow.h"

#include "controllers/BankController.h"
#include "core/Game.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/offers/PackView.h"
#include "platform/base/Numbers.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int PERSON = 7;
constexpr int MONEY_PANELS = 2;
// Of the panel for a bundle.
constexpr int SLOTS = 4;
constexpr double PERSON_HEIGHT = 800;
constexpr double PERSON_WIDTH = 430;
constexpr double MARGIN = 40;

}

void OfferNoAdWindow::of(UserOffer& offer, Callback<> onClose)
{
    auto* known = dynamic_cast<UserOfferNA*>(&offer);
    // Another kind of offer opens nothing, but `onClose` still runs, so that whoever waits for it
    // can go on.
    if (!known)
        return onClose();
    auto window = make<OfferNoAdWindow>(*known);
    window->setOnCloseCallback(std::move(onClose));
    window->show(false, 0);
}

OfferNoAdWindow::OfferNoAdWindow(UserOfferNA& offer)
    : OfferScreen("offer_na_window_content", offer, {.name = "offer_ads", .slot = "text"}),
      packs(offer.getBankItems())
{
}

OfferNoAdWindow::~OfferNoAdWindow() = default;

void OfferNoAdWindow::onMade()
{
    OfferScreen::onMade();
    panels->need<ClipText>("desc").setShrinkingText(offer->getDescription());
    pers->addChild(Settings::getPersonMovie(PERSON, 1, true));
    // Hidden first, because `addPrice` shows the ones that get a pack. An offer with a single
    // money pack leaves `bank_1` out of sight.
    for (const char* panel : {"bank_0", "bank_1", "bank_2"})
        panels->need(panel).setVisible(false);
    // Counts the money panels in use: the first such pack goes to `bank_0`, the second to
    // `bank_1`, and a third is left out.
    int moneyPanels = 0;
    for (const Ref<UserBankItem>& pack : packs)
        if (pack->getBuyDrop())
            drawBundle(panels->need<Clip>("bank_2"), *pack);
        else if (moneyPanels < MONEY_PANELS)
            drawMoney(panels->need<Clip>("bank_" + std::to_string(moneyPanels++)), *pack);
}

void OfferNoAdWindow::drawMoney(Clip& panel, UserBankItem& pack)
{
    PackView::showMoney(panel, pack);
    // A count of 500 with a bonus of 100 reads "500+100". Without a bonus the text of `showMoney`
    // stays.
    if (const int bonus = pack.getBonus(); bonus > 0)
        panel.need<ClipText>("money").setShrinkingText(std::to_string(pack.getCount()) + "+" +
                                                       std::to_string(bonus));
    panel.need<Clip>("icon").addChild(pack.getIcon(3));
    addPrice(panel, pack, CommonButtonType::ORANGE);
}

void OfferNoAdWindow::drawBundle(Clip& panel, UserBankItem& pack)
{
    const ItemCounts money = pack.getBuyDrop()->getItems(true, false);
    const ItemCounts others = pack.getBuyDrop()->getItems(false, true);
    // The first money item gives the number; a drop without one leaves the text empty.
    panel.need<ClipText>("money").setShrinkingText(money.empty() ? ""
                                                                 : std::to_string(money.front()->getCount()));
    // With two other items the slots 0 and 1 are filled and 2 and 3 hidden. A fifth item gets no
    // slot.
    for (int i = 0; i < SLOTS; ++i) {
        Clip& slot = panel.need<Clip>("item_" + std::to_string(i));
        slot.setVisible(i < int(others.size()));
        if (slot.visible())
            PackView::showItem(slot, others[i]->getItem()->getIcon(0.8, true), others[i]->getCount());
    }
    addPrice(panel, pack, CommonButtonType::GREEN);
}

void OfferNoAdWindow::addPrice(Clip& panel, UserBankItem& pack, const std::string& buttonType)
{
    panel.setVisible(true);
    // The button gets an empty callback, as the panel takes the click.
    Ref<CommonButton> button = CommonButton::snMoney({}, pack.getLabel(), buttonType);
    button->replaceClip(panel, "btn");
    button->setScale(1.17);
    // A touch anywhere on the panel is one.
    button->setTouchable(false);
    panel.setOnClickCallback(Callback(this, [this, pack = Ref(&pack)] { choose(*pack); }));
}

void OfferNoAdWindow::choose(UserBankItem& pack)
{
    // The window doesn't wait for the outcome of the purchase.
    Game::getBankController()->onBuy(pack);
    hide();
}

void OfferNoAdWindow::onStageResize()
{
    OfferScreen::onStageResize();
    const Point area = contentArea();
    // On tablets they leave the middle, so that they don't cover a face.
    const double middle = cut((area.x - panels->width()) / 2);
    // In an area 1200 wide with panels of 900, the middle is 150 and the right edge allows 260, so
    // x is 260. At 2000 the middle, 550, is beyond `PERSON_WIDTH` and wins.
    panels->setX(std::max(middle, std::min(PERSON_WIDTH, area.x - panels->width() - MARGIN)));
    // Puts the person's feet on the lower edge: in an area 1080 high, y is 280.
    pers->setY(area.y - PERSON_HEIGHT);
}

}
