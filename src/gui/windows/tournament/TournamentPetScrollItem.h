#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/Carousel.h"
#include "gui/components/SymbolRow.h"
#include "userData/racing/RacingAnimal.h"

namespace quenbrook {

class ClipAnim;

// A pet on its cushion. It stands still until the player has bought it.
class TournamentPetScrollItem : public SymbolRow<RacingAnimal>, public CarouselCard {
public:
    static constexpr double WIDTH = 297;
    static constexpr double HEIGHT = 384;

    TournamentPetScrollItem() : SymbolRow("pet_card_item") {}
    ~TournamentPetScrollItem() override;

    // The pet was bought.
    void unlock();

    Clip& getContent() const override { return SymbolRow::getContent(); }
    void setDistance(double distance) override;

    // Draws a pet on any card of this layout, standing still. None for a pet without a figure.
    static Ref<ClipAnim> drawPet(Clip& card, const AnimalData& pet, bool isBought);

protected:
    void onMade() override;

private:
    void fill(RacingAnimal& animal) override;

    Ref<ClipAnim> figure;
};

}
