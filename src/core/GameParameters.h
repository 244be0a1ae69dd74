#pragma once

#include "global/dataLoader/DataLoader.h"
#include "gui/containers/MainContainer.h"

namespace quenbrook {

// What the start-up hands to the game.
struct PlatformSettings {
    Ref<DataLoader> dataLoader;
};

struct GameParameters {
    Ref<MainContainer> mainContainer;
    PlatformSettings platformSettings;
};

}
