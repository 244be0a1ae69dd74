#pragma once

#include "platform/base/Disposable.h"
#include "staticData/items/ItemCount.h"
#include "userData/pvp/PVPPlayer.h"

#include <map>
#include <vector>

namespace quenbrook {

class PVPLeague;

// The player's league: the step on its path, the next free duel, and the room whose players are ranked until
// it ends. Starts the duels, too.
class UserPVPData : public Disposable {
public:
    // Marks of the bar that the windows after a duel show.
    static constexpr int PVP_MAX_LILIES = 10;

    using Players = std::vector<Ref<PVPPlayer>>;

    ~UserPVPData() override;

    void update(const Value& user);

    bool isEnabledByLevel() const;
    PVPLeague* getLeague() const;

    // The path, from step 1
    int getCurrentStep() const { return currentStep; }
    // None when the step gives nothing.
    const ItemCounts* getRewardForStep(int step) const;
    bool isChestReward(int step) const;
    // How much a win counts there: 0 once, 1 twice, 2 three times.
    static int getMultiplierAnimIndexByStep(int step);

    // What the next duel costs
    int getTimeLeftForFreeGame() const;
    bool isFreeGameEnabled() const { return getTimeLeftForFreeGame() == 0; }
    int getEnterItemCount() const;
    bool hasCoinsForPlay() const;

    // The room. Without one its end is far away.
    uint32_t getTimeForEnd() const { return timeForEnd; }
    int getTimeLeft() const;
    // By place.
    const Players& getPlayers() const { return players; }
    PVPPlayer* getPlayerById(const std::string& uid) const;
    // As they stood before the last change, with those who are new since.
    const Players& getOldPlayers() const { return oldPlayers; }
    void clearOldPlayers() { oldPlayers.clear(); }

    // Opens the search for an opponent, or the coin shop where the price isn't there.
    void startPVPGame();
    void joinRoom(Callback<> onJoined);
    // Claims what the ended room gives, and shows it.
    void getReward(Callback<> onClose = {});

    // Draws the path on a layout's markers, one for each step. `isNew` names the later of two layouts.
    static void drawMap(Clip& container, bool isNew = false);

private:
    void updateRoom(const Value& room);
    void updatePlayers(const Value& room);
    void showReward(const Value& reply, const Callback<>& onClose);

    static constexpr uint32_t NO_END = 2147483647;

    int leagueId = 1;
    uint32_t timeForFreeGame = 0;
    int currentStep = 0;
    uint32_t timeForEnd = NO_END;
    Players players;
    Players oldPlayers;
    std::map<int, ItemCounts> rewards;
};

}
