#pragma once

#include "customDisplayObjects/Clip.h"
#include "gui/hud/PanelMargins.h"
#include "otherutils/IFinalizable.h"

#include <vector>

namespace quenbrook {

class BackGlass;
class BoostIcon;
class GameFieldController;
class Item;

// The boosts that a level allows, along the right edge, or the lower one of an upright screen. On phones two
// buttons take their place while one is aimed.
class BoostsPanel : public Clip, public IFinalizable {
public:
    explicit BoostsPanel(GameFieldController& controller);
    void free() override;

    void onStageResize();
    PanelMargins offset() const;
    // Where it stands while the level is played.
    Point place() const;

    // Redraws the counts.
    void update();
    void lock() { setTouchable(false); }
    void unlock() { setTouchable(true); }
    // The buttons with which phones apply a boost or put it back.
    void showBoostUse(Item& item);
    void hideBoostUse();
    // The icon of a boost, or none when the panel doesn't offer it.
    Sprite* getBoostIcon(const Item& item) const;

protected:
    ~BoostsPanel() override;

    void onMade() override;

private:
    void placeIcons();
    void drawBoostUse();
    void placeBoostUse();
    void slideBoostUse(bool isIn);
    double layoutScale() const;
    double length() const;
    // How much of the screen it takes. The glass reaches beyond the edge.
    double thickness() const;
    double glassWidth() const;

    Weak<GameFieldController> controller;
    Ref<Clip> content;
    Ref<BackGlass> back;
    Ref<Clip> column;
    std::vector<Ref<BoostIcon>> icons;
    Ref<Clip> boostUse;
    bool isAiming = false;
    TweenHandle sliding;
};

}
