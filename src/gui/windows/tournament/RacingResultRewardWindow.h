#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class ClipAnim;
class CommonButton;
class RacingCommunity;
class Value;

// The place of the player's community in the race that is over. The first three get a chest. Either way leads
// on to the presents of the race window.
class RacingResultRewardWindow : public CommonWindow {
public:
    static Ref<RacingResultRewardWindow> of();

    RacingResultRewardWindow();
    ~RacingResultRewardWindow() override;

protected:
    void onMade() override;

private:
    void drawTexts();
    void drawEmblem();
    void drawChest();
    Ref<Clip> newLoot() const;
    void putButton(const char* key, void (RacingResultRewardWindow::*onClick)());

    void onReceive();
    void onReward(const Value& reply);
    void onOk();
    void toPresents();

    // None when the player has left it.
    Ref<RacingCommunity> racing;
    // A chest waits for the player.
    bool isWinner;
    // None without a prize.
    Ref<ClipAnim> chest;
    Ref<Clip> loot;
    Ref<CommonButton> button;
};

}
