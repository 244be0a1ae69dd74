/*
 * Draws four progress rows and one button for the pet it is handed, and passes clicks on to the
 * page without changing any user data itself. The rows are made once in onMade and redrawn for
 * each pet, while the button is built anew at each drawing, as its text and action depend on the
 * price, on whether the pet is bought and on isChoosing. Setting that flag draws nothing, so
 * updateByAnimal has to follow it.
 */
#include "gui/windows/tournament/TournamentPetsSelectView.h"

#include "core/Game.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/tournament/PetProgressRow.h"
#include "gui/windows/tournament/TournamentPetsView.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/racing/RacingAnimal.h"

namespace quenbrook {

namespace {

constexpr int DISCIPLINES = 4;

}

TournamentPetsSelectView::TournamentPetsSelectView(Ref<Clip> container, TournamentPetsView& page)
    : OrderWindowLayout(std::move(container)), page(&page)
{
}

TournamentPetsSelectView::~TournamentPetsSelectView() = default;

void TournamentPetsSelectView::onMade()
{
    OrderWindowLayout::onMade();
    // All buttons come to one place.
    part("btn_bought")->setVisible(false);
    // Ids start at 1 and the rows are added in their order, so the row of id 3 is rows[2]. drawRow
    // counts on this.
    for (int id = 1; id <= DISCIPLINES; ++id)
        rows.push_back(make<PetProgressRow>(part<Clip>("progress_" + std::to_string(id)), id));
}

void TournamentPetsSelectView::updateByAnimal(const RacingAnimal& animal)
{
    for (int id = 1; id <= DISCIPLINES; ++id)
        drawRow(id, animal);
    drawButton(animal);
}

void TournamentPetsSelectView::drawRow(int propertyId, const RacingAnimal& animal)
{
    const AnimalLevel* level = animal.getPropertyById(propertyId);
    if (!level)
        return;
    const AnimalLevel& highest = *level->getData().getMaxLevel();
    PetProgressRow& row = *rows[propertyId - 1];
    row.show(level->getVal(), highest.getVal());
    row.explain(highest.getVal());
    // The level is compared with the highest one by address. The plus stays grey for a pet that is
    // not bought and for a discipline that is at its top.
    row.getPlus().setEnabled(animal.isBought() && level != &highest, Locked::GREY);
    // Set again at each drawing. Only the discipline is captured: the page takes the pet from the
    // scroller at the click.
    row.getPlus().setOnClickCallback(
        Callback(this, [this, propertyId] { page->onPlusBtnClick(propertyId); }));
}

void TournamentPetsSelectView::drawButton(const RacingAnimal& animal)
{
    Ref<CommonButton> button = buttonFor(animal);
    button->replaceClip(getContainer(), "btn_buy");
    // The same case in which buttonFor gives a button without a callback.
    if (animal.isBought() && !isChoosing)
        button->lock(Locked::GREY);
}

Ref<CommonButton> TournamentPetsSelectView::buttonFor(const RacingAnimal& animal)
{
    if (!animal.isBought())
        return buyButton(animal.getData().getPrice());
    if (!isChoosing)
        return CommonButton::text($("already_bought"), CommonButtonType::GREEN);
    // The id is copied, as the reference to the pet need not outlive this drawing.
    auto choose = [this, id = animal.getId()] { page->onChooseAnimal(id); };
    return CommonButton::text($("choose"), CommonButtonType::GREEN, Callback(this, choose));
}

Ref<CommonButton> TournamentPetsSelectView::buyButton(const ItemCount* price)
{
    const ClipCommon::OnTouch onBuy = Callback(page, &TournamentPetsView::onBuyNewAnimal);
    if (!price)
        return CommonButton::text($("get_for_free"), CommonButtonType::GREEN, onBuy);
    const std::string text = $("buy_for", price->getCount());
    // Items are compared by address. A price in anything but the money1 item gets the money2
    // button.
    if (price->getItem() == Game::getStaticData()->getItems()->getMoney1Item())
        return CommonButton::money1(onBuy, text, CommonButtonType::GREEN);
    return CommonButton::money2(onBuy, text, CommonButtonType::GREEN);
}

}
