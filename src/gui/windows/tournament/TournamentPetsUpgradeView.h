#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/windows/community/OrderWindowLayout.h"
#include "gui/windows/tournament/PetBar.h"

namespace quenbrook {

class AnimalLevel;
class RacingAnimal;
class TournamentPetsView;

// A training that goes on.
class TournamentPetsUpgradeView : public OrderWindowLayout {
public:
    TournamentPetsUpgradeView(Ref<Clip> container, TournamentPetsView& page);
    ~TournamentPetsUpgradeView() override;

    void updateByAnimal(RacingAnimal& animal);
    // Each second, seen or not. Tells the page of the end, once.
    void onTimer();

protected:
    void onMade() override;

private:
    void drawForceButton();

    TournamentPetsView* page;
    PetBar bar{part("bar")};
    Ref<ClipText> time = part<ClipText>("txt_time");
    // None before the first training.
    Ref<RacingAnimal> animal;
    const AnimalLevel* level = nullptr;
    int price = 0;
    bool isRunning = false;
};

}
