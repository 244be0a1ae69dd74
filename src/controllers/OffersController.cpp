/*
 * Decides which special offer to bring forward, and when: after idle time on the map, after
 * repeated losses, at the start, at a given level and on the return from one. The timer, onLose
 * and onStart lead to openIdleWindow, which picks a sale from IDLE_OFFERS; checkOnStart,
 * showOfferOnLevel and onToArea pass one offer at most to onIconClick. getActiveWindowAnimOffers
 * instead gathers offers for the windows around a level. The idle countdown and the loss count
 * live in PerLoad values outside the class.
 */
#include "controllers/OffersController.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "game/GameStats.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "gui/windows/offers/OfferBuy.h"
#include "otherutils/EventController.h"
#include "otherutils/Utils.h"
#include "platform/runtime/Timer.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "userData/offers/UserOfferDigger.h"
#include "userData/offers/UserOfferGems.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferOneTry.h"
#include "userData/offers/UserOfferStars.h"
#include "userData/offers/UserOfferWinLevels.h"
#include "userData/offers/UserOffers.h"
#include "userData/offers/onStart/UserOfferOnStart.h"

#include <algorithm>

namespace quenbrook {

namespace {

struct Losses {
    Weak<UserMap> map;
    int count = 0;
};

PerLoad<int> TIME_ON_AREA;
PerLoad<Losses> LOSE_COUNT;

// The order has no weight, as openIdleWindow picks at random. checkOnStart uses the same list to
// leave these types out.
constexpr std::array IDLE_OFFERS{UserOfferType::NP_3, UserOfferType::PU, UserOfferType::RP};

UserOffers& offers()
{
    return *Game::getUser()->getOffers();
}

// None where it can't be opened now.
template <typename Offer = UserOffer>
Offer* running(const char* type)
{
    // The null check comes first, so a type for which the user has no offer gives null as well.
    auto* offer = offers().get<Offer>(type);
    return offer && offer->isAvailable() && offer->isAvailableByLevel() && offer->isComplete() ? offer
                                                                                               : nullptr;
}

bool isListed(const UserOffer& offer)
{
    // Unlike `running` this doesn't ask isAvailable, but wants an offer that shows in the panel
    // and is no placeholder.
    return offer.isAvailableByLevel() && offer.isComplete() && offer.needToShowInPanel() &&
           !offer.isPlaceholder();
}

// Those that the level may bring forward. With the statistics of a played one, those that it did.
OffersController::LevelOffers offersOfAnyLevel(const UserMonster* userMonster, const GameStats* played)
{
    OffersController::LevelOffers found;
    const auto add = [&found](UserOfferWindowAnim& offer) { found.push_back(Ref(&offer)); };
    // Without statistics the condition on gains falls away: a running digger offer is listed
    // before a level whatever its count, and after one when the count is above 0.
    if (auto* digger = running<UserOfferDigger>(UserOfferType::DIGGER);
        digger && (!played || digger->getWinCount() > 0))
        add(*digger);
    if (auto* stars = running<UserOfferStars>(UserOfferType::STARS);
        stars && !userMonster && (!played || played->getStars() > 0))
        add(*stars);
    if (auto* alchemy = running<UserOfferAlchemy>(UserOfferType::ALCHEMY); alchemy && !userMonster)
        add(*alchemy);
    if (auto* gems = running<UserOfferGems>(UserOfferType::GEMS);
        gems && (!played || played->getCollectedCountById(gems->getColor()) > 0))
        add(*gems);
    if (auto* diamonds = running<UserOfferDiamonds>(UserOfferType::DIAMONDS);
        diamonds && (!played || played->getCollectedDiamonds() > 0))
        add(*diamonds);
    if (auto* wins = running<UserOfferWinLevels>(UserOfferType::WIN_LEVELS); wins && !played)
        add(*wins);
    return found;
}

}

// Sales for who rests

void OffersController::startTimer()
{
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER, inThisLoad([] { onTick(); }));
}

void OffersController::resetIdleTime()
{
    *TIME_ON_AREA = OPEN_TIMER;
}

void OffersController::onTick()
{
    const MainContainer* screens = Game::getMainContainer();
    if (!screens || !screens->inArea())
        return resetIdleTime();
    // Counts down while the player stays on the map; a tick spent elsewhere starts it from
    // OPEN_TIMER again.
    if (--*TIME_ON_AREA > 0)
        return;
    // An open window or a preloader costs this turn: the countdown starts anew either way, so the
    // next try is a full wait later.
    if (!screens->getPreloader() && screens->getWindowContainer()->isEmpty())
        openIdleWindow(false);
    resetIdleTime();
}

bool OffersController::openIdleWindow(bool inQueue, const Callback<>& onClose)
{
    UserOffers::List found;
    for (const char* type : IDLE_OFFERS)
        if (UserOffer* offer = running(type))
            found.push_back(Ref(offer));
    if (found.empty())
        return false;
    return Game::getOffersController()->openSale(*Utils::getRandom(found), packBuy(inQueue, onClose));
}

bool OffersController::onLose(UserMap* lastUserMap, Callback<> onClose)
{
    Losses& losses = *LOSE_COUNT;
    // Two losses on one map and then one on another bring the count to 1, since the switch sets it
    // to 0 before the increment.
    if (losses.map.get() != lastUserMap)
        losses = {Weak(lastUserMap), 0};
    if (++losses.count < NEED_LOSE_COUNT)
        return false;
    // Reset even when no sale can be opened, so the losses have to add up anew.
    losses.count = 0;
    return openIdleWindow(false, onClose);
}

void OffersController::onStart()
{
    openIdleWindow(true);
}

// What opens by itself

void OffersController::checkOnStart()
{
    // The first type with such an offer ends the search, so the random choice below is reached
    // when there is none.
    for (const Ref<UserOfferType>& type : UserOfferType::getAll())
        if (auto* offer = offers().get<UserOfferOnStart>(type->getType()))
            return onIconClick(*offer, true);
    UserOffers::List candidates;
    std::ranges::copy_if(offers().getAll(), std::back_inserter(candidates), [](const auto& offer) {
        return isListed(*offer) &&
               std::ranges::none_of(IDLE_OFFERS, [&](const char* type) { return offer->isOfType(type); });
    });
    if (!candidates.empty())
        onIconClick(*Utils::getRandom(candidates), true);
}

void OffersController::showOfferOnLevel(int level)
{
    if (level == *Settings::QUEST_BOX_LEVEL)
        return AdventuresWindow::of();
    const UserOfferType::All types = UserOfferType::getTypeByStartLevel(level);
    for (const Ref<UserOffer>& offer : offers().getAll())
        if (isListed(*offer) && std::ranges::count(types, offer->getType(), &Ref<UserOfferType>::get) > 0)
            return onIconClick(*offer, true);
}

void OffersController::onToArea(UserMap* lastUserMap, bool wasWin)
{
    // The order is the priority: the series of the map just left, a ready alchemy reward, and
    // then, after a win, the digger before the rest.
    if (UserOfferLevels* series = lastUserMap ? lastUserMap->getOffer() : nullptr)
        return onIconClick(*series);
    if (UserOffer* alchemy = offers().getByType(UserOfferType::ALCHEMY); alchemy && alchemy->canGetReward())
        return onIconClick(*alchemy);
    if (!wasWin)
        return;
    if (UserOffer* digger = running(UserOfferType::DIGGER))
        return onIconClick(*digger, false, true);
    // Those that tell of a gain.
    const auto open = [this](auto* offer) {
        if (!offer || offer->getDelta() == 0)
            return false;
        onIconClick(*offer, false, true);
        return true;
    };
    // The chain stops at the first offer that opens. With a stars delta of 0 and a wins delta of 1
    // the wins offer opens, and gems and diamonds aren't tried.
    open(running<UserOfferStars>(UserOfferType::STARS)) ||
        open(running<UserOfferWinLevels>(UserOfferType::WIN_LEVELS)) ||
        open(running<UserOfferGems>(UserOfferType::GEMS)) ||
        open(running<UserOfferDiamonds>(UserOfferType::DIAMONDS));
}

// Around a level

OffersController::LevelOffers OffersController::getActiveWindowAnimOffers(UserMap* userMap,
                                                                          UserMonster* userMonster,
                                                                          const GameStats* stats,
                                                                          bool toEnter) const
{
    // An available series takes the place of the general offers; one that is closed at this level
    // lets them through.
    UserOfferLevels* series = userMap ? userMap->getOffer() : nullptr;
    LevelOffers found;
    if (series && series->isAvailableByLevel())
        found.push_back(Ref<UserOfferWindowAnim>(series));
    else
        found = offersOfAnyLevel(userMonster, toEnter ? nullptr : stats);
    // The one-try offer depends on event items held by the level's screen, so it isn't considered
    // on entering.
    if (toEnter)
        return found;
    const GameContainer* screen = Game::getMainContainer()->getGameContainer();
    if (auto* oneTry = running<UserOfferOneTry>(UserOfferType::ONE_TRY);
        oneTry && screen && !screen->getOneTryEventItems().empty())
        found.push_back(Ref<UserOfferWindowAnim>(oneTry));
    return found;
}

}
