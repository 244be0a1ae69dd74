#include "gui/windows/tournament/TournamentPetsPreUpgradeView.h"

#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/tournament/TournamentPetsView.h"
#include "otherutils/TextFormating.h"
#include "userData/racing/RacingAnimal.h"

namespace quenbrook {

TournamentPetsPreUpgradeView::TournamentPetsPreUpgradeView(Ref<Clip> container, TournamentPetsView& page)
    : OrderWindowLayout(std::move(container)), page(&page)
{
}

void TournamentPetsPreUpgradeView::onMade()
{
    OrderWindowLayout::onMade();
    putButton("btn_back", "back", CommonButtonType::GREEN, [this] { page->onBackClick(); });
}

void TournamentPetsPreUpgradeView::updateByAnimal(RacingAnimal& animal, int propertyId)
{
    const AnimalLevel& level = *animal.getPropertyById(propertyId);
    const RacingType& property = level.getData();
    const AnimalLevel& next = *property.getLevelById(level.getLevelId() + 1);
    auto write = [this](const char* name, const std::string& text) {
        part<ClipText>(name)->setShrinkingText(text);
    };
    write("txt_desc", $("animal_upgrade_prepare_desc", animal.getData().getNickname()));
    write("txt_type", $("race_type_" + std::to_string(propertyId)));
    write("txt_time", $("animal_upgrade_prepare_time", TextFormating::getNumericTime(int(next.getTime()))));
    write("txt_current", std::to_string(level.getVal()) + "%");
    write("txt_next", std::to_string(next.getVal()) + "%");
    bar.fill(next.getVal() / 100.0);
    bestBar.fill(property.getMaxLevel()->getVal() / 100.0);

    auto train = [this, pet = Ref(&animal), propertyId] { page->onUpgradeClick(*pet, propertyId); };
    const ItemCount* price = next.getPrice();
    const std::string text = $("animal_get_start", price ? price->getCount() : 0);
    CommonButton::ofItemCount(text, price ? price->getItem() : nullptr, CommonButtonType::GREEN,
                              Callback(this, train))
        ->replaceClip(getContainer(), "btn_upgrade");
}

}
