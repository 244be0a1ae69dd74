/*
 * Dresses an adventure up as an offer, so that it can stand in the same column. Name, description,
 * time and picture are asked of the adventure on each call, and nothing is copied.
 */
#include "userData/offers/UserOfferAdventure.h"

#include "core/Game.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/quests/QuestsPanel.h"
#include "swfParser/Builders.h"
#include "userData/quests/UserAdventure.h"

namespace quenbrook {

UserOfferAdventure::UserOfferAdventure(UserAdventure& userAdventure) : UserOffer(0), userAdventure(&userAdventure)
{
    // update() does nothing here, so the kind has to be set by hand.
    setType(UserOfferType::getByType(UserOfferType::USER_OFFER_ADVENTURE));
}

UserOfferAdventure::~UserOfferAdventure() = default;

std::string UserOfferAdventure::getName() const
{
    return userAdventure->getName();
}

std::string UserOfferAdventure::getDescription() const
{
    return userAdventure->getDescription();
}

int UserOfferAdventure::getTimeLeft() const
{
    return userAdventure->getTimeLeft();
}

Ref<Clip> UserOfferAdventure::getIcon() const
{
    Ref<Clip> icon = $clip("offer_icon_qa");
    icon->need<Clip>("icon").addChild(userAdventure->getIcon(0.55));
    return icon;
}

void UserOfferAdventure::onTimeEnd()
{
    // The quests panel is told directly, as the adventure's end concerns it too.
    Game::getMainContainer()->getHudContainer()->getQuestsPanel()->onQuestUpdate();
}

}
