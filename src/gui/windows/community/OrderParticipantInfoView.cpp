/*
 * Shows one member of a guild and lets the player change his role or remove him. onMade sets the
 * fixed texts and the clicks; updateByParticipant then fills in the member and opens what the
 * player's rights allow. A click on a checkbox moves the check mark and sends nothing; the visible
 * mark is itself the state that onSave reads back. Saving and kicking are passed on to the window.
 */
#include "gui/windows/community/OrderParticipantInfoView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/OrderWindow.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Filter.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 160;

}

OrderParticipantInfoView::OrderParticipantInfoView(Ref<Clip> container, OrderWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

OrderParticipantInfoView::~OrderParticipantInfoView() = default;

void OrderParticipantInfoView::onMade()
{
    OrderWindowLayout::onMade();
    getContainer().need<ClipText>("role_title.txt_role_title").setShrinkingText($("community_roles_title"));
    for (int role = 1; role <= ROLES_COUNT; ++role) {
        const std::string key = "community_roles_" + std::to_string(role);
        box(role).need<ClipText>("txt_role_name").setShrinkingText($(key));
        box(role).need<ClipText>("txt_role_desc").setShrinkingText($(key + "_desc"));
        box(role).need<ButtonClipOver>("checkbox").setOnClickCallback(Callback(this, [this, role] {
            mark(role);
        }));
    }
    putButton("btn_kick", "kick", CommonButtonType::RED, [this] { onKick(); });
    putButton("btn_back", "back", CommonButtonType::GREEN,
              [this] { window->onOrderParticipantInfoBackClick(); });
    putButton("btn_save", "save", CommonButtonType::GREEN, [this] { onSave(); });
}

// Roles count from 1 but the clips from 0: role 1 is in "role_0" and role 4 in "role_3".
Clip& OrderParticipantInfoView::box(int role) const
{
    return getContainer().need<Clip>("role_" + std::to_string(role - 1));
}

// Going over all boxes keeps at most one mark visible; a value outside 1 to 4 clears them all.
void OrderParticipantInfoView::mark(int marked)
{
    for (int role = 1; role <= ROLES_COUNT; ++role)
        box(role).need("checkbox.check").setVisible(role == marked);
}

// Gives ROLE_NONE when no box is marked, which onSave takes as nothing to do.
int OrderParticipantInfoView::getMarkedRole() const
{
    for (int role = 1; role <= ROLES_COUNT; ++role)
        if (box(role).need("checkbox.check").visible())
            return role;
    return CommunityParticipant::ROLE_NONE;
}

void OrderParticipantInfoView::updateByParticipant(CommunityParticipant* member)
{
    // Without a member the page keeps what it showed before.
    if (!member)
        return;
    // Held by a Ref, so the member stays alive for the buttons even if the guild drops him
    // meanwhile.
    participant = Ref(member);
    const Player& player = *member->getUser();
    showName(getContainer().need<ClipText>("txt_name"), getShownName(player));
    getContainer().need<ClipText>("txt_role").setShrinkingText(member->getRoleString());
    getContainer().need<ClipText>("txt_level").setShrinkingText(std::to_string(player.getLevel()));
    Clip& avatar = getContainer().need<Clip>("avatar.ava");
    // The page is reused for other members, and avatars would pile up otherwise.
    SpriteUtils::removeAllChilds(&avatar);
    avatar.addChild(player.getAvatar({.width = AVATAR_WIDTH}));

    mark(member->getRole());
    // The rights are asked of the player's own guild. If he has none, kicking and all four roles
    // are closed.
    const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
    auto& kick = getContainer().need<CommonButton>("btn_kick");
    if (community && community->canKick(*member))
        kick.unlock();
    else
        kick.lock(Locked::GREY);
    for (int role = 1; role <= ROLES_COUNT; ++role) {
        // Asked for each role by itself, so some boxes can be open while others are closed for the
        // same member.
        const bool isOpen = community && community->canChangeRole(*member, role);
        box(role).setTouchable(isOpen);
        // Cleared first, or a box that was closed for the last member would stay grey for this
        // one.
        box(role).setFilter(nullptr);
        if (!isOpen)
            box(role).setFilter(ButtonClipOver::LOCK_FILTER());
    }
}

void OrderParticipantInfoView::onSave()
{
    const int role = getMarkedRole();
    // Goes on only if a role is marked, it differs from the present one and the member is still in
    // the player's guild, which may have changed since the page was filled.
    if (participant && role != CommunityParticipant::ROLE_NONE && role != participant->getRole() &&
        participant->inMyOrder())
        window->onOrderParticipantInfoChangeRoleClick(*participant, role);
}

void OrderParticipantInfoView::onKick()
{
    // Membership is asked again at the click, as the page may have been open for a while.
    if (participant && participant->inMyOrder())
        window->onOrderParticipantInfoKickClick(*participant);
}

}
