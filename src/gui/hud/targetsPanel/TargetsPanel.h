#pragma once

#include "gui/hud/PanelMargins.h"
#include "otherutils/IFinalizable.h"
#include "platform/display/Sprite.h"

namespace quenbrook {

class Clip;
class GameFieldController;
class GameObject;

class TargetsPanel : public Sprite, public IFinalizable {
public:
    explicit TargetsPanel(GameFieldController& controller);
    void free() override;

    void onStageResize();
    PanelMargins offset() const;
    Clip* getContent() const;

    void updateScore();
    // The moves left, or the given number when it is forced.
    void updateMoves(int number = 0, bool forced = false);
    void updateObjectCount(int type);
    void updateDiamondsCount();
    void updateSuggestingBoost();
    void showHelper();

    // Where pieces and moves fly to, in stage coordinates
    Point getCollectTargetPoint(const GameObject& object) const;
    Point getTurnsTargetPoint() const;
};

}
