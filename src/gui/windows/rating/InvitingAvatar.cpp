/*
 * Puts a user's picture into a holder and makes a second clip invite that user on a tap, unless it
 * is the player.
 */
#include "gui/windows/rating/InvitingAvatar.h"

#include "otherutils/SpriteUtils.h"
#include "userData/Player.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

void showInvitingAvatar(Clip& holder, Clip& button, const RatingUser& user, double width, double delay)
{
    SpriteUtils::removeAllChilds(&holder);
    holder.addChild(user.getAvatar(width, delay));
    button.setButtonMode(!user.isMe());
    // An empty callback clears what an earlier user may have left on a reused button.
    if (user.isMe())
        button.setOnClickCallback({});
    else
        button.setOnClickCallback(
            Callback(&button, [player = user.getPlayer()] { UserCommunity::tryInvitePlayer(*player); }));
}

}
