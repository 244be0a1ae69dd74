#pragma once

#include "customDisplayObjects/Clip.h"
#include "userData/friends/RatingUser.h"

namespace quenbrook {

// A picture of somebody on the boards. A tap on another player's invites them into the community of the player
// at this device, where that is allowed.
void showInvitingAvatar(Clip& holder, Clip& button, const RatingUser& user, double width, double delay = 0);

}
