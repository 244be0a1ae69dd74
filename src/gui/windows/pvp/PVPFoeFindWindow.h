#pragma once

#include "game/pvp/PVPFightData.h"
#include "gui/components/CommonWindow.h"
#include "platform/base/Promise.h"

#include <vector>

namespace quenbrook {

// Looks for an opponent, shows him, and lets the player choose boosts for the duel.
class PVPFoeFindWindow : public CommonWindow {
public:
    // With the boosts to spend and the one that an advert gave, or none.
    using OnBattle = Callback<const std::vector<Ref<Item>>&, Item*>;

    static Ref<PVPFoeFindWindow> of(Promise<Ref<PVPFightData>> search, OnBattle onBattle);
};

}
