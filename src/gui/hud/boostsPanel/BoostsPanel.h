#pragma once

#include "gui/hud/PanelMargins.h"
#include "otherutils/IFinalizable.h"
#include "platform/display/Sprite.h"

namespace quenbrook {

class GameFieldController;
class Item;

class BoostsPanel : public Sprite, public IFinalizable {
public:
    explicit BoostsPanel(GameFieldController& controller);
    void free() override;

    void onStageResize();
    PanelMargins offset() const;
    // Where it stands while the level is played.
    double getNeedX() const;

    // Redraws the counts.
    void update();
    void lock();
    void unlock();
    // The buttons with which phones apply a boost or put it back.
    void showBoostUse(Item& item);
    void hideBoostUse();
    // The icon of a boost, or none when the panel doesn't offer it.
    Sprite* getBoostIcon(const Item& item) const;
};

}
