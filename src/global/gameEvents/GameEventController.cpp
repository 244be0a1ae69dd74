#include "global/gameEvents/GameEventController.h"

#include "core/Game.h"
#include "global/gameEvents/GameEvent.h"

namespace quenbrook {

void GameEventController::toArea()
{
    dispatch(GameEventTypes::TO_AREA);
}

void GameEventController::toPVPArea()
{
    dispatch(GameEventTypes::TO_PVP_AREA);
}

void GameEventController::toGame(Level*)
{
    dispatch(GameEventTypes::TO_GAME);
}

void GameEventController::onBoostUsed(Item* item, Level* level)
{
    dispatch(GameEventTypes::ON_BOOST_USED, BoostUse{item, level});
}

void GameEventController::updateRequests()
{
    dispatch(GameEventTypes::UPDATE_REQUESTS);
}

void GameEventController::updateOffersPanel()
{
    dispatch(GameEventTypes::UPDATE_OFFERS);
}

void GameEventController::onInviteRequest()
{
    dispatch(GameEventTypes::UPDATE_FRIENDS_PANEL);
}

void GameEventController::dispatch(const char* type, std::any data)
{
    Game::getInstance()->dispatchEvent(GameEvent(type, std::move(data)));
}

}
