#pragma once

#include "customDisplayObjects/ClipText.h"
#include "game/pvp/PVPFightData.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/pvp/PVPBoostTile.h"
#include "platform/base/Promise.h"

#include <vector>

namespace quenbrook {

class ClipAnim;

// Looks for an opponent, shows him, and lets the player choose boosts for the duel.
class PVPFoeFindWindow : public CommonWindow {
public:
    // With the boosts to spend and the one that an advert gave, or none.
    using OnBattle = Callback<const std::vector<Ref<Item>>&, Item*>;

    // Whoever closes it in another way than by the last button starts no duel.
    static Ref<PVPFoeFindWindow> of(Promise<Ref<PVPFightData>> search, OnBattle onBattle);

    PVPFoeFindWindow(Ref<Clip> content, Promise<Ref<PVPFightData>> search, OnBattle onBattle);

protected:
    ~PVPFoeFindWindow() override;

    void onMade() override;
    void onShow() override;

private:
    using Items = std::vector<Ref<Item>>;
    using Tiles = std::vector<Ref<PVPBoostTile>>;
    struct Side {
        Ref<Clip> boostPlace;
        Ref<Clip> startPlace;
        Tiles boosts = {};
        Tiles startBoosts = {};
    };

    // Building
    void drawPlayer();
    void drawSides();
    void drawSword();
    void drawMultiplier();
    Tiles addTiles(Clip& place, const Items& items, bool isStart) const;

    // The search
    void showDots();
    void onFoeFound(const Ref<PVPFightData>& fightData);
    void showFoe(const PVPFoePlayer* foe, int strength);

    // The button
    void onNext();
    void toStartBoosts();
    void toBattle();
    Promise<> bringIn(const Tiles& tiles, Point from);
    void showMap();

    // Boosts
    void updateCounts();
    void onTileClick(PVPBoostTile& tile);
    void select(PVPBoostTile& tile);
    void buy(PVPBoostTile& tile);
    void showAdvert(PVPBoostTile& tile);

    enum { SEARCH, BOOSTS, START_BOOSTS } state = SEARCH;
    Promise<Ref<PVPFightData>> search;
    OnBattle onBattle;
    int dots = 0;
    // In the order in which they were chosen.
    Items selectedBoosts;
    Ref<Item> adBoost;

    Side me{part<Clip>("left_boost_container"), part<Clip>("left_preboost_container")};
    Side foe{part<Clip>("right_boost_container"), part<Clip>("right_preboost_container")};
    Ref<ClipText> searchText = part<ClipText>("txt_right_bottom");
    Ref<Clip> map = part<Clip>("map");
    Ref<ButtonClipOver> button = part<ButtonClipOver>("btn");
    Ref<ClipAnim> sword;
    Ref<ClipAnim> portal;
};

}
