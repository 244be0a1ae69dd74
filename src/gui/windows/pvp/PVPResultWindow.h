#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"

namespace quenbrook {

class PVPFoePlayer;

// Both players after a duel. Their totals count up while the bar between them moves to its marks.
class PVPResultWindow : public CommonWindow {
protected:
    struct Result {
        int myScore;
        int foeScore;
        // From the middle to the player's side, or to the other one if it is below 0.
        int marks;
    };
    PVPResultWindow(const std::string& symbol, std::string title, Result result, PVPFoePlayer& foe,
                    Callback<> onContinue);
    ~PVPResultWindow() override;

    void onMade() override;
    void onShow() override;
    // Whichever way it closes, the duel goes on.
    void onHide() override;

private:
    void drawPlayer(Clip& side, const std::string& name, const Ref<Clip>& avatar);
    void showScores(double progress);

    std::string title;
    Result result;
    Ref<PVPFoePlayer> foe;
    Callback<> onContinue;
    Ref<ClipText> myText = part<ClipText>("player.txt_score");
    Ref<ClipText> foeText = part<ClipText>("foe.txt_score");
};

}
