#pragma once

namespace quenbrook {

class Clip;
class Player;
class Value;

// A player whom one could invite, as the layouts show him in a slot.
struct PlayerSlot {
    // Without a player it is hidden. The check box only where there is something to choose.
    static void draw(Clip& slot, const Player* player, bool hasCheckBox);
    static void setChecked(Clip& slot, bool value);
};

// Whether the player may invite others to his guild. He is told what is in the way.
bool checkInviteRight();
// Tells the player why somebody was not invited. False when all were.
bool tellInviteError(const Value& reply);

}
