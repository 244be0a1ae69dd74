#pragma once

#include "core/Game.h"

#include "controllers/AddEnergyController.h"
#include "controllers/BankController.h"
#include "controllers/BuffsController.h"
#include "controllers/ChangeModeController.h"
#include "controllers/CollectionsController.h"
#include "controllers/FortuneWheelController.h"
#include "controllers/InventoryController.h"
#include "controllers/LegendsController.h"
#include "controllers/OffersController.h"
#include "controllers/ShopController.h"
#include "controllers/TutorController.h"
#include "core/GameParameters.h"
#include "core/assets/ResourceManager.h"
#include "core/controllers/SoundController.h"
#include "global/Cheats.h"
#include "global/GameChecks.h"
#include "global/controllers/ExternalInterfaceController.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/GameEventController.h"
#include "global/keyboard/KeyboardController.h"
#include "global/logs/LogsController.h"
#include "global/logs/ServerLogs.h"
#include "gui/containers/MainContainer.h"
#include "gui/quests/QuestsController.h"
#include "staticData/StaticData.h"
#include "userData/UserData.h"
#include "userData/friends/Friends.h"

namespace quenbrook {

// What the game holds, in the order of making.
struct Game::Parts {
    Ref<MainContainer> mainContainer;
    PlatformSettings platformSettings;
    Orientation orientation = Orientation::LANDSCAPE;

    Ref<ResourceManager> resourceManager;
    Ref<GameEventController> gameEvents;
    Ref<ServerLogs> logs;
    Ref<ExternalInterfaceController> externalInterface;
    Ref<LogsController> copiedLogs;
    Ref<KeyboardController> keyboard;
    Ref<MainController> mainController;
    Ref<SoundController> sound;
    Ref<Cheats> cheats;

    Ref<StaticData> staticData;
    // While the game starts anew: what the player of before points into.
    Ref<StaticData> dataOfFormerUser;
    Ref<UserData> user;
    Ref<Friends> friends;

    // Made anew by every load, in this order.
    Ref<LegendsController> legends;
    Ref<ChangeModeController> changeMode;
    Ref<AddEnergyController> addEnergy;
    Ref<QuestsController> quests;
    Ref<ShopController> shop;
    Ref<CollectionsController> collections;
    Ref<BankController> bank;
    Ref<InventoryController> inventory;
    Ref<TutorController> tutor;
    Ref<BuffsController> buffs;
    Ref<GameChecks> checks;
    Ref<FortuneWheelController> fortuneWheel;
    Ref<OffersController> offers;
};

}
