#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class OffersPanelScroll;
class PVPRightPanel;

// The column at the right edge: offers on the map, the league's standings in the area of duels.
class RightPanel : public Clip {
public:
    RightPanel();

    void toGame();
    void beforeToArea();
    void toArea();
    void toPVPArea();
    void onLoaderOut();

    OffersPanelScroll* getOffersPanel() const { return offersPanel.get(); }
    // Made anew for each stay in the area of duels.
    PVPRightPanel* getPVPRightPanel() const { return leaguePanel.get(); }

protected:
    ~RightPanel() override;

    void onMade() override;

private:
    void onStageResize();

    Ref<OffersPanelScroll> offersPanel;
    Ref<PVPRightPanel> leaguePanel;
};

}
