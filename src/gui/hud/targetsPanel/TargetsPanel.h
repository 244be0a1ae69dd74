#pragma once

#include "customDisplayObjects/Clip.h"
#include "gui/hud/PanelMargins.h"
#include "otherutils/IFinalizable.h"

#include <vector>

namespace quenbrook {

class BackGlass;
class GameFieldController;
class GameObject;
class ScoreRing;
class TargetItem;
class UserOfferDiamonds;

// What a level still asks for, the moves left and the score, along the left edge, or the upper one of an
// upright screen.
class TargetsPanel : public Clip, public IFinalizable {
public:
    explicit TargetsPanel(GameFieldController& controller);
    void free() override;

    void onStageResize();
    PanelMargins offset() const;
    // Where it stands while the level is played.
    Point place() const;
    Clip* getContent() const { return content.get(); }

    void updateScore();
    // The moves left, or the given number when it is forced.
    void updateMoves(int number = 0, bool forced = false);
    void updateObjectCount(int type);
    void updateDiamondsCount();
    // Once a level, somebody points at the boost that helps there.
    void showHelper();

    // Where pieces and moves fly to, in stage coordinates
    Point getCollectTargetPoint(const GameObject& object) const;
    Point getTurnsTargetPoint() const;

protected:
    ~TargetsPanel() override;

    void onMade() override;

private:
    bool isFight() const;
    void drawScore();
    void drawCounter(const UserOfferDiamonds& offer);
    void drawTargets();
    TargetItem* findTarget(int type) const;
    void pointAt(Sprite& boostIcon, Clip& helper);
    void placeColumn();
    void placeRow();
    double layoutScale() const;

    Weak<GameFieldController> controller;
    Ref<Clip> content;
    Ref<Clip> score;
    Ref<BackGlass> back;
    Ref<Clip> items;
    std::vector<Ref<TargetItem>> targets;
    // Of diamonds, while their offer runs.
    Ref<Clip> counter;
    // None in a duel.
    Ref<ScoreRing> ring;
    bool showedHelper = false;
};

}
