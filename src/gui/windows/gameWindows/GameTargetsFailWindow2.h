#pragma once

#include "customDisplayObjects/ClipText.h"
#include "game/pvp/PVPFightData.h"
#include "gui/components/ShadeWindow.h"
#include "userData/UserMapLooseData.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"

#include <optional>

namespace quenbrook {

class ClipAnim;
class GameStats;
class Item;
class RescuePanel;
class UserAdType;
class UserOfferWindowAnim;

// The last move is gone, or a bomb went off: the player goes on with bought moves or time, or gives up.
class GameTargetsFailWindow2 : public ShadeWindow {
public:
    // With the item and how many of it the level goes on.
    using OnPlay = Callback<Item&, int>;

    static void of(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool timers,
                   bool wasSocialRequest, OnPlay onPlay, Callback<> onClose);
    static void ofPVP(int myScore, int foeScore, PVPFoePlayer& foe, GameStats& stats, OnPlay onPlay,
                      Callback<> onClose);

    // A duel whose moves are spent, with the opponent ahead.
    struct Duel {
        int myScore;
        int foeScore;
        Ref<PVPFoePlayer> foe;
    };

    // While a level waits for moves, or none.
    static GameTargetsFailWindow2* getInstance();

    GameTargetsFailWindow2(Ref<UserMap> userMap, Ref<UserMonster> userMonster, GameStats& stats, bool timers,
                           OnPlay onPlay, Callback<> onSurrender, std::optional<Duel> duel = {});

    // Leads to the wheel of fortune, which may give moves. None for players without it.
    DisplayObject* getWheelAnim() const;

    // Goes on with moves or time that were bought elsewhere. Other items change nothing.
    void onBuyItem(Item& item);

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~GameTargetsFailWindow2() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;
    // What giving up takes from an offer is told first.
    void onBtnClose() override;

private:
    void drawTexts();
    void drawTargets();
    void drawPanels();
    void updateBalance();
    // Resolved when the window may show.
    Promise<> drawCharacter();
    void drawWheel();
    void openWheel();
    void drawOffer();
    void drawDuel();
    void drawMultiplier();
    void placeDuel();
    void showDuel();
    void showPath();
    void showScores();
    void onTopShown();
    void showLoss();

    bool canShowAd() const;
    void showAd();
    void buy(Item& item);
    void goOn(Item& item);

    Ref<UserMap> userMap;
    Ref<UserMonster> userMonster;
    Ref<GameStats> stats;
    const bool timers;
    const std::optional<Duel> duel;
    OnPlay onPlay;
    Callback<> onSurrender;
    const UserAdType& adType;
    UserMapLooseData::Pair offers;

    Ref<Clip> title = part<Clip>("title");
    Ref<DisplayObject> topBack = part("top_back");
    Ref<Clip> counter = part<Clip>("counter");
    const double counterLeft = counter->x();
    Ref<Clip> surrenderButton = part<Clip>("btn_close");
    Ref<Clip> pers = part<Clip>("pers_icon");
    Ref<Clip> targets = part<Clip>("targets");
    Ref<Clip> panelRow = part<Clip>("panels");
    Ref<ClipText> description = part<ClipText>("txt_desc");
    // An offer of the player, or none, with its character and what it would lose.
    Ref<UserOfferWindowAnim> offer;
    Ref<Clip> offerCharacter;
    Ref<Clip> offerItems = part<Clip>("offer_items");
    // The wheel's otter, or a dragon.
    Ref<Clip> character;
    // Both scores, in a duel.
    Ref<Clip> duelHeader;
    // None while a win counts once.
    Ref<ClipAnim> multiplier;
    std::vector<Ref<RescuePanel>> panels;
};

}
