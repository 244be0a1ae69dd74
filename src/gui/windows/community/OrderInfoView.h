#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class Community;
class CommunityEmblemClip;
class CommunityParticipant;
class List;
class OrderWindow;
class PageArrows;

// The page of one guild: who they are, what they won, their members, and the way in or out.
class OrderInfoView : public OrderWindowLayout {
public:
    OrderInfoView(Ref<Clip> container, OrderWindow& window);
    ~OrderInfoView() override;

    void onSelect() override;
    void updateByOrder(Community* shown);
    // The guild that is shown may have changed.
    void onCommunityUpdate();
    void onParticipantClick(CommunityParticipant& member);

    Community* getCommunity() const { return community.get(); }

protected:
    void onMade() override;

private:
    void drawPlaces();
    void drawList();
    void drawFacts();
    void drawMembers(bool keepsPlace);
    void drawEnterButton();
    void drawEditButton();
    bool isClosedToPlayer() const;

    OrderWindow* window;
    Ref<Community> community;
    Ref<CommunityEmblemClip> emblem;
    Ref<List> list;
    Ref<PageArrows> arrows;
};

}
