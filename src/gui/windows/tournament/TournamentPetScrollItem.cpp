#include "gui/windows/tournament/TournamentPetScrollItem.h"

#include "customDisplayObjects/ClipAnim.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Filter.h"
#include "staticData/racing/AnimalAnimationTypes.h"

#include <algorithm>

namespace quenbrook {

namespace {

void showBought(Clip& card, bool isBought)
{
    card.need("txt_name").setVisible(isBought);
    card.need("txt_name_locked").setVisible(!isBought);
    card.need("lock").setVisible(!isBought);
}

}

TournamentPetScrollItem::~TournamentPetScrollItem() = default;

void TournamentPetScrollItem::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
}

Ref<ClipAnim> TournamentPetScrollItem::drawPet(Clip& card, const AnimalData& pet, bool isBought)
{
    for (const char* name : {"txt_name", "txt_name_locked"})
        card.need<ClipText>(name).setShrinkingText(pet.getNickname());
    showBought(card, isBought);
    Clip& place = card.need<Clip>("anim");
    SpriteUtils::removeAllChilds(&place);
    const std::string name = AnimalAnimationTypes::getAnimByPetId(pet.getId());
    if (name.empty())
        return nullptr;
    Ref<ClipAnim> figure = place.addChild($animNoCache(name, 3, "idle"));
    figure->stop();
    return figure;
}

void TournamentPetScrollItem::fill(RacingAnimal& animal)
{
    figure = drawPet(getContent(), animal.getData(), animal.isBought());
    if (figure && animal.isBought())
        figure->play();
}

void TournamentPetScrollItem::unlock()
{
    showBought(getContent(), true);
    if (figure)
        figure->play();
}

void TournamentPetScrollItem::setDistance(double distance)
{
    getContent().setScale(std::clamp(1.5 - distance, 0.75, 1.0));
    const double alpha = std::clamp(1.6 - distance, 0.0, 1.0);
    getContent().setAlpha(alpha);
    // Drawn as one picture: else the parts of the pet show through each other.
    if ((alpha < 1) != (getContent().filter() != nullptr))
        getContent().setFilter(alpha < 1 ? make<ColorMatrixFilter>() : nullptr);
}

}
