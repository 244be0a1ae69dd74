#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class AbstractSettingsPanel;
class HudBottom;
class HudBuffs;
class HudExpAndEnergy;
class HudMoneyPanel;
class LeftPanel;
class OffersPanelScroll;
class PVPMedalsPanel;
class PVPRightPanel;
class PlayPanel;
class QuestsPanel;
class RightPanel;

// Everything that lies between the screen and its windows. Its panels are made once and follow the screen:
// map, level or duels.
class HudContainer : public Clip {
public:
    HudContainer();

    HudExpAndEnergy* getExpAndEnergyPanel() const { return expAndEnergy.get(); }
    HudMoneyPanel* getMoneyPanel() const { return moneyPanel.get(); }
    HudBottom* getBottomPanel() const { return bottomPanel.get(); }
    HudBuffs* getBuffs() const { return buffs.get(); }
    PlayPanel* getPlayPanel() const { return playPanel.get(); }
    AbstractSettingsPanel* getSettingsPanel() const;
    QuestsPanel* getQuestsPanel() const;
    OffersPanelScroll* getOffersPanel() const;
    // None where the server has no duels.
    PVPMedalsPanel* getPVPMedalsPanel() const;
    // Only in the area of duels.
    PVPRightPanel* getPVPRightPanel() const;

    void toGame();
    // Before the map's art loads, and once the map stands.
    void beforeToArea();
    void toArea();
    // Once the area of duels stands, and when the curtain before it has gone.
    void toPVPArea();
    void onLoaderOut();

    // After each load of the player.
    void updateCommunity();
    void onBuffChange();
    void onStageResize();
    // Shows energy and buffs above the windows for a moment, so that a change is seen.
    void moveEnergyToTop();

    // Buttons that do nothing for now keep touches from what lies behind them.
    DisplayObject* hitTest(Point localPoint) override;

    void dispose() override;

protected:
    ~HudContainer() override;

    void onMade() override;

private:
    void keepOrder(bool isPlayerAboveColumn);
    void setPanelsTouchable(bool value);
    void endLift();
    void dropLift();

    Ref<HudExpAndEnergy> expAndEnergy;
    Ref<HudMoneyPanel> moneyPanel;
    Ref<HudBottom> bottomPanel;
    Ref<LeftPanel> leftPanel;
    Ref<HudBuffs> buffs;
    Ref<RightPanel> rightPanel;
    Ref<PlayPanel> playPanel;
    Ref<AbstractSettingsPanel> settingsPanel;

    Ref<Sprite> lifted;
    TweenHandle lifting;
};

}
