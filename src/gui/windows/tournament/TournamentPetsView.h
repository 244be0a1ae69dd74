#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "platform/base/Promise.h"

namespace quenbrook {

// The player's pets, and what they learn for races.
class TournamentPetsView : public OrderWindowLayout {
public:
    explicit TournamentPetsView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

    // The id of the pet that the player picks for a race.
    Promise<int> showChooseView();
    // The icon of the pets' money.
    Clip* getCrystalClip() const;
};

}
