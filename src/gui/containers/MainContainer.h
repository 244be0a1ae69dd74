#pragma once

#include "global/keyboard/IInfoPrinter.h"
#include "platform/base/Promise.h"
#include "platform/display/Sprite.h"

namespace quenbrook {

class AreaContainer;
class CollectionItems;
class DropContainer;
class GameContainer;
class GameStats;
class HudContainer;
class Item;
class LeftContainer;
class Level;
class PVPAreaContainer;
class PVPFightController;
class Preloader;
class UserArea;
class UserMap;
class UserMonster;
class WindowContainer;

struct AreaEntry {
    bool wasWin = false;
    Callback<> callback = {};
    // The curtain that hides the switch.
    bool needPreloader = true;
};

// For a map, for a monster, or for a given level.
struct LevelStart {
    UserMap* userMap = nullptr;
    UserMonster* userMonster = nullptr;
    Level* level = nullptr;
    std::vector<Item*> boosts = {};
    Item* adBoost = nullptr;
    int difficulty = 0;
    bool fromEditor = false;
    bool fromTestLevels = false;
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
    void startGame(LevelStart level);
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

    Ref<AreaContainer> areaContainer;
    Ref<GameContainer> gameContainer;
    Ref<PVPAreaContainer> pvpContainer;

    Ref<LeftContainer> leftContainer;
    Ref<HudContainer> hudContainer;
    Ref<WindowContainer> windowContainer;
    Ref<CollectionItems> collectionItems;
    Ref<DropContainer> dropContainer;

    Ref<Preloader> preloader;
};

}
