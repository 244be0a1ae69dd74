/*
 * Compares this person with the current user and draws their photo; without a profile they aren't
 * the player and get an empty clip.
 */
#include "userData/friends/OtherPlayer.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "userData/Player.h"
#include "userData/UserData.h"

namespace quenbrook {

bool OtherPlayer::isMe() const
{
    return profile && profile->uid == Game::getUser()->getUid();
}

Ref<Clip> OtherPlayer::getUserPhoto(double width) const
{
    return getPhotoUrl().empty() ? make<Clip>() : Player::avatarOf(getPhotoUrl(), {.width = width});
}

}
