#pragma once

#include "platform/base/Callback.h"

#include <vector>

namespace quenbrook {

class GameFieldController;
class GameStats;
class Item;
class ItemCount;
class MainContainer;
class MapMode;
class Monster;
class PVPFoePlayer;
class UserMap;
class UserMonster;
class UserQuestTask;
class Value;

struct EntryOptions {
    // Not the first try: the energy is checked before the window opens.
    bool replayClick = false;
    // Runs when the next window begins to show, so that the caller's own can close then.
    Callback<> onStartShow = {};
};

// The one entrance to the flow of play: to a map or a monster, through the portal, out of a level. It keeps
// nothing between calls.
class MainController : public Disposable {
public:
    explicit MainController(MainContainer& container) : container(container) {}

    void toMap(UserMap& userMap, MapMode* needMode = nullptr, UserQuestTask* needTask = nullptr,
               EntryOptions options = {});
    void monsterInfo(UserMonster& userMonster, UserQuestTask* task = nullptr, EntryOptions options = {});

    // For a map or for a monster; the other one is none.
    void startGame(UserMap* userMap, UserMonster* userMonster, const std::vector<Item*>& boosts,
                   Item* adBoost, int difficulty);
    void onGameExit();
    bool isPlayingGame() const;
    void testWin(bool needSb = false);
    void testLose();

    // The world map
    void onPortalClick();
    // With a callback, that one redraws the map by running what it is given.
    void kickPhenomen(UserMap& userMap, Callback<Callback<>> onQueryComplete = {});
    void unlockMapForItem(UserMap& userMap, int idcnt, Callback<> onMapUnlock);
    void unlockMapForMoney(UserMap& userMap, Callback<> onMapUnlock);
    void showChooseAreaWindow();
    void showCommunityModeChooseWindow();

    // Windows around a level
    void showBoostAddWindowOffer(Item& item, Callback<> onBuy, Callback<> onClose = {});
    void showGameTargetsFailWindow(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool timers,
                                   bool wasSocialRequest, Callback<Item&, int> onPlay, Callback<> onClose);
    void showGameTargetsFailWindowOFPVP(int myScore, int foeScore, PVPFoePlayer& foe, GameStats& stats,
                                        Callback<Item&, int> onPlay, Callback<> onClose);
    void showGameWinWindow(UserMap& userMap, GameStats& stats, const Value& dataFromServer,
                           Callback<> playCallback);
    void showMonsterOutWindow(Monster& monster, const std::vector<Ref<ItemCount>>& foundItems,
                              const Value& data);

protected:
    // Behind the bars of a cut-scene; afterwards the map goes back to its zoom.
    void onPortalOpened(const Value& reply, double zoom);

private:
    GameFieldController* levelController() const;

    MainContainer& container;
};

}
