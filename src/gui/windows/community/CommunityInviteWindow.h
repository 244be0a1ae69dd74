#pragma once

#include "gui/components/CommonWindow.h"
#include "platform/base/Value.h"

namespace quenbrook {

class Player;

// Invites somebody into the player's community.
class CommunityInviteWindow : public CommonWindow {
public:
    static Ref<CommunityInviteWindow> of(const Player& player);

    explicit CommunityInviteWindow(const Player& player);
    ~CommunityInviteWindow() override;

protected:
    void onMade() override;

private:
    void drawPlayer();
    void invite();
    void onInvited(const Value& reply);

    Ref<const Player> player;
};

}
