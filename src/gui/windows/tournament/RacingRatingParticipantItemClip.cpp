#include "gui/windows/tournament/RacingRatingParticipantItemClip.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/Player.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/RacingCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

// The best one runs two thirds of the way.
constexpr double SCALE_RESERVE = 1.5;
constexpr Point AVATAR_PLACE = {40, 40};
constexpr double AVATAR_SCALE = 0.75;
constexpr double AVATAR_WIDTH = 130;
constexpr Point BUTTON_PLACE = {1200, 88};

// In the player's own community; none when they have left it.
CommunityParticipant* findMember(const std::string& uid)
{
    const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
    return community ? community->getPartisipants()->getPartyValidById(uid) : nullptr;
}

}

RacingRatingParticipantItemClip::RacingRatingParticipantItemClip(ScrollContainer& view,
                                                                 Ref<RacingCommunity> community,
                                                                 Ref<RacingParticipant> member)
    : RaceTrack("racing_rating_member_item_", WIDTH, view),
      community(std::move(community)),
      player(std::move(member))
{
}

RacingRatingParticipantItemClip::~RacingRatingParticipantItemClip() = default;

void RacingRatingParticipantItemClip::onMade()
{
    RaceTrack::onMade();
    putDragon(player.get(), 0);
    drawAvatar();
    drawRemoveButton();
    pin(0);
}

void RacingRatingParticipantItemClip::drawAvatar()
{
    avatar = addChild($clip("race_ava"));
    avatar->setScale(AVATAR_SCALE);
    avatar->need<ClipText>("txt_name").setShrinkingText(getFirstName());
    if (const Player* known = player->getUserData())
        avatar->need<Clip>("ava").addChild(known->getAvatar({.width = AVATAR_WIDTH}));
}

std::string RacingRatingParticipantItemClip::getFirstName() const
{
    const Player* known = player->getUserData();
    return known ? getOneLine(known->getName()) : "";
}

void RacingRatingParticipantItemClip::drawRemoveButton()
{
    const Community* mine = Game::getUser()->getUserCommunity()->getCommunity();
    const CommunityParticipant* member = community->isMine() ? findMember(player->getUid()) : nullptr;
    if (!member || !mine->canKick(*member))
        return;
    removeButton = addChild($button("btn_remove"));
    removeButton->setOnClickCallback(Callback(this, &RacingRatingParticipantItemClip::onRemoveClick));
}

void RacingRatingParticipantItemClip::pin(double x)
{
    avatar->moveTo(AVATAR_PLACE + Point{x, 0});
    if (removeButton)
        removeButton->moveTo(BUTTON_PLACE + Point{x, 0});
}

// The race makes its members anew whenever it tells who runs, those of other guilds without their tasks.
void RacingRatingParticipantItemClip::update()
{
    Ref<RacingParticipant> present(community->getUser(player->getUid()));
    if (present && present->getTasksCount() >= player->getTasksCount())
        player = present;
    updateDragonX();
}

int RacingRatingParticipantItemClip::getScore() const
{
    return player->getScore();
}

int RacingRatingParticipantItemClip::getScale() const
{
    int best = 0;
    for (const std::string& uid : community->getActiveParticipants())
        if (const RacingParticipant* member = community->getUser(uid))
            best = std::max(best, member->getScore());
    return int(SCALE_RESERVE * best);
}

// Removing

void RacingRatingParticipantItemClip::onRemoveClick()
{
    if (!findMember(player->getUid()))
        return;
    // Here it is yes that does harm.
    Ref<CommonButton> yes = CommonButton::yes({}, CommonButtonType::RED);
    Ref<CommonButton> no = CommonButton::no({}, CommonButtonType::GREEN);
    InfoWindow* question = InfoWindow::of($("attention"), $("kick_question", getFirstName()),
                                          {.buttons = {yes, no}, .maxWidth = 500})
                               .get();
    no->setOnClickCallback(Callback(question, [question] { question->hide(); }));
    yes->setOnClickCallback(Callback(this, [this, question] {
        question->hide();
        remove();
    }));
}

void RacingRatingParticipantItemClip::remove()
{
    const auto onDone = [this] {
        if (CommunityParticipant* member = findMember(player->getUid()))
            member->setRole(CommunityParticipant::ROLE_KICK);
        if (removeButton)
            std::exchange(removeButton, nullptr)->removeFromParent(true);
    };
    UserCommunity::setPartyRole(player->getUid(), CommunityParticipant::ROLE_KICK, Callback(this, onDone));
}

}
