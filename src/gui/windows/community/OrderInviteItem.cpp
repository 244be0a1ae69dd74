/*
 * Draws one letter of the invitations page, whose data is a request to join, an invitation or a
 * notice, and passes the player's answer back to that page. The children are built once in
 * initialize; draw then clears what the last letter left and picks the drawer by the kind of the
 * data. The drawers set the texts first, because the buttons and the height of the row are
 * measured from the bottom of the message. A click on a button ends in onAnswer, which looks up
 * the kind of the data again and calls the page.
 */
#include "gui/windows/community/OrderInviteItem.h"

#include "core/Game.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/ChatLine.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/OrderInvitesView.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "platform/display/TextField.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserCommunity.h"
#include "userData/community/UserMessage.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 160;
constexpr double TOP = 20;
// Right of the picture.
constexpr double TEXTS_X = 252;
// 252 + 860 = 1112, so the texts end just inside the row, which is 1120 wide.
constexpr double TEXTS_WIDTH = 860;
constexpr double BUTTON_WIDTH = 300;
// Counted from left edge to left edge: 350 - 300 leaves 50 between the buttons, and the second one
// ends at 252 + 350 + 300 = 902.
constexpr double BUTTON_STEP = 350;
constexpr double BUTTON_GAP = 20;
constexpr Point AVATAR_PLACE{16, 20};
constexpr Point EMBLEM_PLACE{114, 130};

// Null stands for a type without a text; drawNotice then leaves the message empty instead of
// looking up a key.
const char* keyOf(int notice)
{
    switch (notice) {
    case CommunityNotice::EXCLUDED:
        return "chat_notifi_desc_excluded";
    case CommunityNotice::DENIED:
        return "chat_notifi_desc_denied";
    case CommunityNotice::INVITED:
        return "chat_notifi_desc_invited";
    default:
        return nullptr;
    }
}

}

OrderInviteItem::OrderInviteItem(OrderInvitesView& page) : page(&page) {}

OrderInviteItem::~OrderInviteItem() = default;

void OrderInviteItem::initialize()
{
    picture = addChild(make<Clip>());
    name = addChild(newPageText({.width = TEXTS_WIDTH, .color = PageColor::NAME}));
    message = addChild(newPageText({.width = TEXTS_WIDTH}));
    age = addChild(newPageText(
        {.width = TEXTS_WIDTH, .size = FONT_SIZE - 10, .color = PageColor::QUIET, .isRight = true}));
    for (TextField* text : {name.get(), message.get(), age.get()})
        text->setX(TEXTS_X);
    // Both buttons share onAnswer; the answer is bound to the button here, while the letter it
    // concerns is read from the row at the click.
    auto addButton = [this](const char* key, const char* type, int answer) {
        Ref<CommonButton> button =
            CommonButton::text($(key), type, Callback(this, [this, answer] { onAnswer(answer); }));
        button->setWidth(BUTTON_WIDTH);
        button->alignContentByWidth();
        return addChild(button);
    };
    accept = addButton("community_request_accept", CommonButtonType::GREEN, UserCommunity::ACCEPT);
    refuse = addButton("community_request_deny", CommonButtonType::RED, UserCommunity::REFUSE);
    accept->setX(TEXTS_X);
    refuse->setX(TEXTS_X + BUTTON_STEP);
}

void OrderInviteItem::draw()
{
    // Nothing is rebuilt while the data stays the same; the growing age is handled by onTimer
    // instead.
    if (!isInvalid(DATA))
        return;
    // The drawers add to the picture without clearing it, and drawNotice doesn't touch the
    // buttons, so both must be reset before the kind is chosen.
    SpriteUtils::removeAllChilds(picture.get());
    accept->setVisible(false);
    refuse->setVisible(false);
    if (const auto* request = data<CommunityRequest>())
        drawRequest(*request);
    else if (const auto* invite = data<CommunityInvite>())
        drawInvite(*invite);
    else if (const auto* notice = data<CommunityNotice>())
        drawNotice(*notice);
}

// Kinds

void OrderInviteItem::drawRequest(const CommunityRequest& request)
{
    // The player may be in no guild, or the list of members may not hold the requester. Then his
    // number serves as the name and the avatar is made without a player.
    const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
    const CommunityParticipant* found =
        community ? community->getPartisipants()->getPartyById(request.getUid()) : nullptr;
    const std::string requester =
        found ? getOneLine(found->getUser()->getName()) : getNumberAsName(request.getUid());

    const Player::AvatarOptions look = {.width = AVATAR_WIDTH};
    Ref<Clip> frame = picture->addChild($clip("user_ava_item"));
    frame->need<Clip>("ava").addChild(found ? found->getUser()->getAvatar(look) : Player::avatarOf("", look));
    frame->moveTo(AVATAR_PLACE);
    drawTexts(requester, $("community_request_message", requester));
    // The player can't accept a request that carries his own uid; refusing it stays possible.
    drawButtons(request.getUid() != Game::getUser()->getUid());
    // The lowest of message, avatar frame and buttons decides the height, so a long message makes
    // the row grow.
    setSize(WIDTH, std::max({message->y() + message->height(), frame->y() + frame->height(),
                             accept->y() + accept->height()}));
}

void OrderInviteItem::drawInvite(const CommunityInvite& invite)
{
    const CommunityBySearch* community = invite.getCommunity();
    const std::string title = community ? getOneLine(community->getName()) : "";
    drawEmblem(community);
    drawTexts(title, $("community_invite_message", title));
    // Accepting is open while the player has no guild of his own; refusing is open in either case.
    drawButtons(Game::getUser()->getCommunityId().empty());
    // The emblem needs a row of at least 2 * 126 = 252, however short the message is.
    setSize(WIDTH, std::max(2 * EMBLEM_HEIGHT, accept->y() + accept->height()));
}

void OrderInviteItem::drawNotice(const CommunityNotice& notice)
{
    const CommunityBySearch* community = notice.getCommunity();
    const char* key = keyOf(notice.getType());
    drawEmblem(community);
    drawTexts(community ? getOneLine(community->getName()) : "",
              key ? $(key, getOneLine(notice.getSenderName())) : "");
    // With no buttons in a notice, the line with the age is the lowest text.
    setSize(WIDTH, std::max(2 * EMBLEM_HEIGHT, age->y() + age->height()));
}

// Parts

void OrderInviteItem::drawEmblem(const CommunityBySearch* community)
{
    // A letter whose guild isn't known keeps an empty picture.
    if (community)
        picture->addChild(make<CommunityEmblemClip>(community->getEmblem()))->moveTo(EMBLEM_PLACE);
}

// The order matters: a text must be set before its height is read, since the next one is placed
// beneath it. The age is filled in last, so that it shows at once and not after the next tick.
void OrderInviteItem::drawTexts(const std::string& title, const std::string& text)
{
    name->setText(title);
    name->setY(TOP);
    message->setText(text);
    message->setY(name->y() + name->height());
    age->setY(message->y() + message->height());
    onTimer();
}

// Needs drawTexts to have run for this letter, because the buttons hang 20 below the message.
void OrderInviteItem::drawButtons(bool canAccept)
{
    for (CommonButton* button : {accept.get(), refuse.get()}) {
        button->setVisible(true);
        button->setY(message->y() + message->height() + BUTTON_GAP);
    }
    // The lock is set both ways, as the button may still be locked from the letter drawn before.
    if (canAccept)
        accept->unlock();
    else
        accept->lock(Locked::GREY);
}

void OrderInviteItem::onTimer()
{
    // The page calls this for its rows as well, so it has to bear a row without data and one whose
    // texts aren't made yet.
    if (const auto* entry = data<UserMessage>(); entry && age)
        age->setText(getAgeText(entry->getTime()));
}

void OrderInviteItem::onAnswer(int answer)
{
    // A press that is part of scrolling the list must not count as an answer.
    if (owner()->isScrolling())
        return;
    // A notice takes no answer, and an invitation without a known guild is ignored because the
    // page wants a reference to that guild.
    if (const auto* request = data<CommunityRequest>())
        page->onRequestAnswer(answer, request->getUid());
    else if (const auto* invite = data<CommunityInvite>(); invite && invite->getCommunity())
        page->onInviteAnswer(answer, *invite->getCommunity());
}

}
