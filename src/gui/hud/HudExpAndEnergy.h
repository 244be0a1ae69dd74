#pragma once

#include "customDisplayObjects/Clip.h"

#include <map>
#include <string>

namespace quenbrook {

class HudContainer;

// Who the player is, how far, and with how much energy: the panel in the upper left corner.
class HudExpAndEnergy : public Clip {
public:
    // The button that sells a VIP status. The badge of one who has it shows either way.
    static constexpr bool needVip = false;

    explicit HudExpAndEnergy(HudContainer& hud) : hud(&hud) {}

    void toArea();
    void toPVPArea() { toArea(); }
    void show();
    // After a moment, when the screen below has changed.
    void hide();

    // The strip behind the name reaches below the buffs.
    void updateBackLength();
    void updateUser();

    Clip* getContent() const { return content.get(); }

protected:
    void onMade() override;

private:
    void listen();
    void refresh();
    void updateExp();
    void updateEnergy();
    void updateBuffs();
    void updateVip();
    void widen(const std::string& bar, double width, TweenHandle& running);

    HudContainer* hud;
    Ref<Clip> content;
    Ref<DisplayObject> buffIcon;
    // Of the bars, or what they grow to.
    std::map<std::string, double> widths;
    TweenHandle expTween;
    TweenHandle energyTween;
    TweenHandle hiding;
};

}
