#pragma once

#include "core/TouchLock.h"
#include "global/Orientation.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"

namespace quenbrook {

template <typename T>
class Deferred;
class Stage;
class Value;

class AddEnergyController;
class BankController;
class BuffsController;
class BuildSettings;
class ChangeModeController;
class Cheats;
class CollectionsController;
class ExternalInterfaceController;
class FortuneWheelController;
class Friends;
class GameChecks;
class GameEventController;
class InventoryController;
class KeyboardController;
class LegendsController;
class MainContainer;
class MainController;
class OffersController;
class QuestsController;
class ResourceManager;
class ServerLogs;
class ShopController;
class SoundController;
class StaticData;
class TutorController;
class UserData;
struct GameParameters;
struct PlatformSettings;
struct ResourceEntry;

// The one object through which everything reaches the models, the screens and the controllers, and the
// bus on which system-wide events travel. What is not made yet answers none.
class Game : public EventDispatcher {
public:
    // Does nothing when the game exists.
    static void init(const GameParameters& parameters);
    static Game* getInstance();

    // The screens
    static MainContainer* getMainContainer();
    static Stage* getStage();
    static bool inGame();
    static bool inArea();
    static bool inPVPArea();
    // Builds other than mobile ones are always in landscape.
    static Orientation getOrientation();

    // The models
    static StaticData* getStaticData();
    static UserData* getUser();
    static Friends* getFriends();

    // The build and its surroundings
    static BuildSettings* getBuildSettings();
    static PlatformSettings* getPlatformSettings();
    static ResourceManager* getResourceManager();
    static bool hasNetwork();

    // What lives for the whole run
    static GameEventController* getGameEventController();
    static ServerLogs* getLogs();
    static ExternalInterfaceController* getExternalInterfaceController();
    static KeyboardController* getKeyboardController();
    static MainController* getMainController();
    static SoundController* getSoundController();
    static Cheats* getCheats();

    // The controllers, made anew by every load
    static LegendsController* getLegendsController();
    static ChangeModeController* getChangeModeController();
    static AddEnergyController* getAddEnergyController();
    static QuestsController* getQuestsController();
    static ShopController* getShopController();
    static CollectionsController* getCollectionsController();
    static BankController* getBankController();
    static InventoryController* getInventoryController();
    static TutorController* getTutorControlelr();
    static BuffsController* getBuffsController();
    static GameChecks* getChecks();
    static FortuneWheelController* getFortuneWheelController();
    static OffersController* getOffersController();

    // The touch lock: while any is held, the stage ignores touches.
    [[nodiscard]] static TouchLock touchLock();
    static bool isTouchLocked();
    // Gives one lock back; `TouchLock` does it by itself.
    static void touchUnlock();
    // Who is asked whether to try again can answer, whatever is locked by then or later.
    static void setAsking(bool value);
    static void touchLockContainers();
    static void touchUnlockContainers();

    // What every request tells: the level being played and the last window, or "".
    static std::string getLevel();
    static std::string getLastWin();

    // The load, in this order
    static StaticData* initStaticData(const Value& reply);
    static ResourceManager* initResourceManager(std::vector<ResourceEntry> parts);
    static UserData* initUser(const Value& reply);
    static Friends* initFriends(Callback<> done);
    static MainController* initMainController();
    static void createCheates();
    static void onLoad();
    static bool isLoaded();
    // Resolved by the first load.
    static const PerRun<Deferred<void>> LOADED_DEFERRED;

    // The client is older than the server wants.
    static void onVersionError();
    static void updateBuild();
    static void showNoNetworkWindow();
    // The client version that the server told last.
    inline static const PerRun<std::string> serverVersion;

    explicit Game(const GameParameters& parameters);
    void dispose() override;

protected:
    void onMade() override;
    ~Game() override;

private:
    struct Parts;

    // A part of the present game, or none.
    template <typename T>
    static T* part(Ref<T> Parts::*member);
    void updateTouchable() const;
    static void setContainersTouchable(bool touchable);

    void start();
    void onStageResize();
    void makeControllers();
    void releaseControllers();

    std::unique_ptr<Parts> parts;
    int touchLocked = 0;
    bool isAsking = false;
    bool loaded = false;
};

}
