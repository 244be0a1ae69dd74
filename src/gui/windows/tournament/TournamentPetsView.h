#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/windows/community/OrderWindowLayout.h"
#include "platform/base/Promise.h"

#include <optional>

namespace quenbrook {

class RacingAnimal;
class TournamentPetsPreUpgradeView;
class TournamentPetsScroller;
class TournamentPetsSelectView;
class TournamentPetsTutorView;
class TournamentPetsUpgradeView;

// The player's pets, and what they learn for races. Below the pets one of three views tells of the one in the
// middle: what it can do, what a training would bring, or how its training goes on.
class TournamentPetsView : public OrderWindowLayout {
public:
    explicit TournamentPetsView(Ref<Clip> container);
    ~TournamentPetsView() override;

    void onSelect() override;
    // The id of the pet that the player picks for a race.
    Promise<int> showChooseView();
    // The icon of the pets' money.
    Clip* getCrystalClip() const;

    // For its views
    void onScrollComplete();
    void onBuyNewAnimal();
    void onChooseAnimal(int id);
    void onTutorEnd();
    // Training
    void onPlusBtnClick(int propertyId);
    void onBackClick();
    void onUpgradeClick(RacingAnimal& animal, int propertyId);
    void onForceClick(const RacingAnimal& animal, int propertyId);
    void onAbortClick(const RacingAnimal& animal, int propertyId);
    void onUpgradeComplete(const RacingAnimal& animal);

protected:
    void onMade() override;

private:
    void showOnly(OrderWindowLayout& view);
    void showSelected(const RacingAnimal& animal);
    void onTrainingStopped();
    void onTimer();
    void onUserUpdate();

    Ref<TournamentPetsSelectView> selectView;
    Ref<TournamentPetsPreUpgradeView> preUpgradeView;
    Ref<TournamentPetsUpgradeView> upgradeView;
    Ref<TournamentPetsScroller> scroller;
    // Until the player has seen it.
    Ref<TournamentPetsTutorView> tutorView;
    // While a pet is to be chosen for a race.
    std::optional<Deferred<int>> choice;
};

}
