#pragma once

#include "global/keyboard/IInfoPrinter.h"
#include "platform/base/Promise.h"
#include "platform/display/Sprite.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class AreaContainer;
class CollectionItems;
class DropContainer;
class GameContainer;
class GameStats;
class HudContainer;
class LeftContainer;
class MapPreloader;
class PVPAreaContainer;
class PVPFightController;
class Preloader;
class UserArea;
class WindowContainer;
struct LevelStart;
struct ResourceEntry;

struct AreaEntry {
    bool wasWin = false;
    Callback<> callback = {};
    // The curtain that hides the switch.
    bool needPreloader = true;
};

struct PVPEntry {
    bool win = false;
    bool needJoin = true;
    // Steps of the league path, 0 for none.
    int wasState = 0;
    int curState = 0;
    Callback<> callback = {};
};

// Root of the display. It holds the layers and one screen below them, starts the loading, and changes the
// screens.
class MainContainer : public Sprite, public IInfoPrinter {
public:
    MainContainer();

    // Loads everything, the first time or anew.
    void start(Callback<> onPreloaderLoad = {});

    // Screens. Without an area it is the one last shown.
    void toArea(UserArea* userArea = nullptr, AreaEntry entry = {});
    void startGame(LevelStart start);
    void toPVP(PVPEntry entry);
    GameContainer* startPVPLevel(PVPFightController& fight);
    void toEditor(GameStats* lastStats = nullptr);

    bool inGame() const { return gameContainer != nullptr; }
    bool inArea() const { return areaContainer != nullptr; }
    bool inPVPArea() const { return pvpContainer != nullptr; }

    // The screen shown, the others are none.
    AreaContainer* getAreaContainer() const { return areaContainer.get(); }
    GameContainer* getGameContainer() const { return gameContainer.get(); }
    PVPAreaContainer* getPVPContainer() const { return pvpContainer.get(); }

    // The layers, none before the first load
    LeftContainer* getLeftContainer() const { return leftContainer.get(); }
    HudContainer* getHudContainer() const { return hudContainer.get(); }
    WindowContainer* getWindowContainer() const { return windowContainer.get(); }
    CollectionItems* getCollectionItems() const { return collectionItems.get(); }
    DropContainer* getDropContainer() const { return dropContainer.get(); }

    // The loading screen, until the player has passed it.
    Preloader* getPreloader() const { return preloader.get(); }

    void printInfo(const std::vector<std::string>&) override {}

protected:
    void onMade() override;
    ~MainContainer() override;

private:
    void onEnterFrame(Event& event);
    void onResize();

    // The load, in this order
    void onPreloaderReady(const Callback<>& onPreloaderLoad);
    void endPreloader();
    void onLoadComplete();
    void onLoadError();
    void startMainContainer(bool isFirstLoad);
    void makeLayers();
    void onAreaReady(bool isFirstLoad);
    void onPlay(bool isFirstLoad);
    Promise<> showEntryWindows(bool isFirstLoad);

    // Curtain, art and the screens before. Level art stays loaded, and so does that of a land below a level.
    using Art = std::vector<ResourceEntry>;
    void loadScreen(const Art& art, std::vector<std::string> animNames, Callback<> onLoaded);
    void openCurtain(Callback<> onOpened);
    void freeLevel();
    void freeAreas();
    void freeContainersForGame();

    // To a land
    struct AreaSwitch;
    void changeArea(const AreaSwitch& way);
    void showArea(const AreaSwitch& way);
    void arriveWithoutCurtain(const AreaSwitch& way);
    void arrive(const AreaSwitch& way);
    Promise<> showMonsterTutor(const AreaSwitch& way);
    void onArrived(const AreaSwitch& way);
    void offerOnMap(const AreaSwitch& way);

    // Into a level
    void askForLevel(const LevelStart& start, int offerId);
    void onLevelStarted(LevelStart start, int offerId, const Value& reply);
    void playLevel(LevelStart start, int offerId, const ItemCounts& oneTryItems);
    void refuseLevel();
    void attachLevel();
    void onLevelShown();

    // To the fights
    void loadPVP(const PVPEntry& entry);
    void showPVP(const PVPEntry& entry);

    // Owns what a screen that loads still has to do. A restart ends it.
    class NextScreen : public Disposable {};
    Ref<NextScreen> nextScreen;
    Ref<AreaContainer> areaContainer;
    Ref<GameContainer> gameContainer;
    Ref<PVPAreaContainer> pvpContainer;

    Ref<LeftContainer> leftContainer;
    Ref<HudContainer> hudContainer;
    Ref<WindowContainer> windowContainer;
    Ref<CollectionItems> collectionItems;
    Ref<DropContainer> dropContainer;

    Ref<Preloader> preloader;
    // Of the switch that is under way.
    Ref<MapPreloader> curtain;
};

}
