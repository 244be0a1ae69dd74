#pragma once

namespace quenbrook {

class Player;

// Invites somebody into the player's community.
class CommunityInviteWindow {
public:
    static void of(const Player& player);
};

}
