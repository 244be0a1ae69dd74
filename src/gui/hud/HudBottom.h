#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class ButtonClipOver;
class HudCurrentTask;
class NotifyBadge;
class PVPBottomButtons;
class PVPBottomChat;

// The bar along the lower edge: ways to collections, lands, adventures and the guild on the map, the buttons
// of duels in their area.
class HudBottom : public Clip {
public:
    HudBottom();

    void show(double delay = 0);
    // Resolved when it is out of sight.
    Promise<> hide();
    void toArea();
    void toPVPArea();
    void updateCommunity();
    void onStageResize();

    // Rewards without a place of their own fly to its origin.
    Clip* getContent() const { return content.get(); }
    // None where the server has no duels.
    PVPBottomChat* getChat() const { return chat.get(); }

protected:
    ~HudBottom() override;

    void onMade() override;

private:
    void draw();
    void wireButtons();
    void listen();
    void drawConnectButton();
    void drawCommunityButton();
    ButtonClipOver& button(const char* name) const;
    Point placeAfter(const DisplayObject& other) const;
    const DisplayObject& lastButton() const;

    void fitBack();
    void onUserUpdate();
    void onLevelUp();
    void onTick();
    void lockAdventures();
    void updateAdventuresBadge();
    void updateNoAd();

    Ref<Clip> content;
    Ref<ButtonClipOver> connectButton;
    Ref<ButtonClipOver> communityButton;
    Ref<NotifyBadge> adventuresBadge;
    Ref<NotifyBadge> communityBadge;
    Ref<PVPBottomChat> chat;
    Ref<HudCurrentTask> currentTask;
    Ref<PVPBottomButtons> pvpButtons;
    bool isPVPArea = false;

    // 0 in place, 1 below the screen.
    double slide = 0;
    TweenHandle sliding;
    TweenHandle fitting;
};

}
