#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ClipAnim;
class ClipText;
class List;
class PageArrows;
class PVPLeague;
class PVPPlayerScrollItem;

// The standings of the player's league, for one stay in the area of duels.
class PVPRightPanel : public Clip {
public:
    PVPRightPanel();

    void toPVPArea();
    void hide() { setVisible(false); }
    void beforeToArea();
    void onLoaderOut();
    void onTimer();
    void onUserUpdate();
    void onStageResize();

    Clip* getContent() const { return content.get(); }

protected:
    ~PVPRightPanel() override;

    void onMade() override;

private:
    void drawLeague();
    void drawNotch();
    void wireButtons();
    void updateCoins();

    // The standings
    Ref<List> makeList(bool isLive);
    void redrawList();
    double listHeight() const;

    // The change of places since they were last seen
    struct Move {
        PVPPlayerScrollItem* old;
        PVPPlayerScrollItem* live;
        double way;
    };
    void tryAnimatePlaces();
    std::vector<Move> findMoves();
    double start(const Move& move);
    void endMoves();

    Ref<PVPLeague> league;
    Ref<Clip> content;
    Ref<ClipAnim> sword;
    // Goes on into the strip beside the notch.
    Ref<Clip> notchDummy;
    Ref<DisplayObject> back;
    Ref<ClipText> coins;
    Ref<ClipText> time;
    TweenHandle counting;

    Ref<List> list;
    Ref<PageArrows> arrows;
    // As the places were, while the players move.
    Ref<List> oldList;
    // From the entrance on until the places have been brought up to date, the standings stay as they are.
    bool blockAnim = false;
};

}
