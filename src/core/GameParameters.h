#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class DataLoader;
class MainContainer;

// What the start-up hands to the game.
struct PlatformSettings {
    Ref<DataLoader> dataLoader;
};

struct GameParameters {
    MainContainer* mainContainer = nullptr;
    PlatformSettings platformSettings;
};

}
