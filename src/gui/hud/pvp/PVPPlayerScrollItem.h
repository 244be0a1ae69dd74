#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "userData/pvp/PVPPlayer.h"

namespace quenbrook {

class PVPLeague;

// A player of the room in its standings.
class PVPPlayerScrollItem : public SymbolRow<PVPPlayer> {
public:
    static constexpr double WIDTH = 420;
    static constexpr double HEIGHT = 185;

    using OnClick = Callback<const PVPPlayer&>;

    // Without a callback others can't be invited here.
    PVPPlayerScrollItem(PVPLeague& league, OnClick onClick);

    PVPPlayer* getPlayer() const { return data<PVPPlayer>(); }

    // Whether the player rose, below 0, or fell. An arrow of before goes.
    void showArrowByDelta(int delta, bool instant);
    void hideArrows();

protected:
    ~PVPPlayerScrollItem() override;

    void onMade() override;

private:
    void fill(PVPPlayer& player) override;
    void showReward(int place);
    void showPlace(const PVPPlayer& player);
    void showColors(const PVPPlayer& player);
    void wireInvitation(const PVPPlayer& player);
    void turnArrows(const DisplayObject* shown, double seconds);

    Ref<PVPLeague> league;
    OnClick onClick;
    TweenHandle arrowFade;

    Ref<ClipText> name = part<ClipText>("txt_user_name");
    Ref<ClipText> score = part<ClipText>("txt_pvp_exp");
    Ref<ClipText> coins = part<ClipText>("txt_money_count");
    Ref<DisplayObject> coinIcon = part("money_icon");
    Ref<ClipText> gems = part<ClipText>("txt_diamonds_count");
    Ref<DisplayObject> gemIcon = part("diamond_icon");
    Ref<ClipText> place = part<ClipText>("txt_place");
    Ref<DisplayObject> corner = part("red_corner");
    Ref<Clip> avatar = part<Clip>("ava");
    Ref<Clip> inviteButton = part<Clip>("btn_invite");
    Ref<DisplayObject> greenArrow = part("green_arrow");
    Ref<DisplayObject> redArrow = part("red_arrow");
};

}
