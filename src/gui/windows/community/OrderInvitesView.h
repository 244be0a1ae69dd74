#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

#include <string>

namespace quenbrook {

class CommunityBySearch;
class List;
class OrderWindow;
class PacedRedraw;
class PageArrows;
class TextField;

// The page of letters: who wants to join, which guilds invite the player, and what others have decided.
class OrderInvitesView : public OrderWindowLayout {
public:
    OrderInvitesView(Ref<Clip> container, OrderWindow& window);
    ~OrderInvitesView() override;

    void onSelect() override;
    void onNewInviteRequest();
    // Once a second.
    void onTimer();

    // The window carries them out.
    void onRequestAnswer(int answer, const std::string& uid);
    void onInviteAnswer(int answer, const CommunityBySearch& community);

protected:
    void onMade() override;

private:
    void fillList();

    OrderWindow* window;
    Ref<List> list;
    Ref<PageArrows> arrows;
    Ref<PacedRedraw> filling;
    Ref<TextField> emptyText;
};

}
