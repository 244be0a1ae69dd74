#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class PVPMedalsPanel;
class QuestsPanel;

// The column at the left edge: quests on the map, medals in the area of duels.
class LeftPanel : public Clip {
public:
    LeftPanel();

    void toGame();
    void toArea();
    void toPVPArea();

    QuestsPanel* getQuestsPanel() const { return questsPanel.get(); }
    // None where the server had no duels when the column was made.
    PVPMedalsPanel* getMedalsPanel() const { return medalsPanel.get(); }

protected:
    ~LeftPanel() override;

    void onMade() override;

private:
    void onStageResize();

    Ref<QuestsPanel> questsPanel;
    Ref<PVPMedalsPanel> medalsPanel;
};

}
