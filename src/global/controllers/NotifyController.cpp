#include "global/controllers/NotifyController.h"

#include "core/Game.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/UserChat.h"
#include "userData/offers/UserOfferTreasury.h"
#include "userData/offers/UserOffers.h"
#include "userData/pvp/UserPVPData.h"
#include "userData/quests/UserAdventures.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingAnimals.h"

namespace quenbrook {

bool NotifyController::needPVPNotify()
{
    const UserData& user = *Game::getUser();
    return user.getPVP()->isEnabledByLevel() &&
           (user.getPVP()->getTimeLeft() == 0 || !user.getSettings()->wasTutor(UserSettings::Tutor::PVP));
}

bool NotifyController::needOrderNotify()
{
    return Game::getUser()->getChat()->haveNewInvitesRequests();
}

bool NotifyController::needTournamentNotify()
{
    const RacingCommunity* mine = Game::getUser()->getGlobalRacing()->getMyRacing();
    return mine && mine->hasRewardToTake();
}

bool NotifyController::needPetNotify()
{
    const UserData& user = *Game::getUser();
    return user.getSettings()->getUpgradingAnimalId() != 0 && !user.getAnimals()->getCurrentUpgradingAnimal();
}

bool NotifyController::needAdventureNotify()
{
    return Game::getUser()->getAdventures()->takePrizeAdventure() != nullptr;
}

bool NotifyController::needChestNotify()
{
    auto* treasury =
        dynamic_cast<UserOfferTreasury*>(Game::getUser()->getOffers()->getByType(UserOfferType::TREASURY));
    return treasury && treasury->isAvailable() && treasury->canOpenChest();
}

}
