#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/windows/community/OrderWindowLayout.h"
#include "gui/windows/tournament/PetBar.h"

namespace quenbrook {

class RacingAnimal;
class TournamentPetsView;

// What a training would bring and cost.
class TournamentPetsPreUpgradeView : public OrderWindowLayout {
public:
    TournamentPetsPreUpgradeView(Ref<Clip> container, TournamentPetsView& page);

    // The pet can still learn something in this discipline.
    void updateByAnimal(RacingAnimal& animal, int propertyId);

protected:
    void onMade() override;

private:
    TournamentPetsView* page;
    PetBar bar{part("bar")};
    PetBar bestBar{part("bar_max")};
};

}
