#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class ItemCount;
class PetProgressRow;
class RacingAnimal;
class TournamentPetsView;

// What a pet can do, and the button that buys or chooses it.
class TournamentPetsSelectView : public OrderWindowLayout {
public:
    TournamentPetsSelectView(Ref<Clip> container, TournamentPetsView& page);
    ~TournamentPetsSelectView() override;

    void updateByAnimal(const RacingAnimal& animal);
    // From the next drawing on a pet that the player has can be chosen for a race.
    void setAnimalChoose(bool value) { isChoosing = value; }

protected:
    void onMade() override;

private:
    void drawRow(int propertyId, const RacingAnimal& animal);
    void drawButton(const RacingAnimal& animal);
    Ref<CommonButton> buttonFor(const RacingAnimal& animal);
    Ref<CommonButton> buyButton(const ItemCount* price);

    TournamentPetsView* page;
    std::vector<Ref<PetProgressRow>> rows;
    bool isChoosing = false;
};

}
