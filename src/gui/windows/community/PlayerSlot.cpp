/*
 * Shows a player in a prepared layout slot and puts invitation problems into words. Callers draw a
 * slot first and then switch its tick with setChecked, because each draw clears it. The two free
 * functions stand around an invitation: checkInviteRight before it, tellInviteError on the reply.
 */
#include "gui/windows/community/PlayerSlot.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "userData/Player.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 160;

}

void PlayerSlot::draw(Clip& slot, const Player* player, bool hasCheckBox)
{
    slot.setVisible(player != nullptr);
    // Comes before the null test, so a slot that is emptied or reused loses its earlier tick.
    setChecked(slot, false);
    if (!player)
        return;
    Clip& avatar = slot.need<Clip>("ava");
    SpriteUtils::removeAllChilds(&avatar);
    avatar.addChild(player->getAvatar({.width = AVATAR_WIDTH}));
    showName(slot.need<ClipText>("txt_name"), getShownName(*player));
    slot.need<ClipText>("level").setShrinkingText(std::to_string(player->getLevel()));
    slot.need("invited_check").setVisible(player->isAlreadyInvited());
    // Somebody already invited gets the mark instead of the box, so the two are not seen together.
    slot.need("checkBox").setVisible(hasCheckBox && !player->isAlreadyInvited());
}

void PlayerSlot::setChecked(Clip& slot, bool value)
{
    slot.need("checkBox.check").setVisible(value);
}

bool checkInviteRight()
{
    const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
    if (!community)
        tellPlayer("invite_order_need_message");
    else if (!community->canInvite())
        tellPlayer("invite_moderator_need_message");
    return community && community->canInvite();
}

bool tellInviteError(const Value& reply)
{
    // Only the first refusal is told: errors 0, 3 and 5 open one window with the text
    // "invite_error_3".
    for (const Value& refused : reply["users"].values()) {
        const int error = refused["cmmnt"]["error"].toInt();
        if (error == 0)
            continue;
        InfoWindow::ofOk($("attention"), $("invite_error_" + std::to_string(error)));
        return true;
    }
    return false;
}

}
