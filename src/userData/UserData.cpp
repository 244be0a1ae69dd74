/*
 * Sets up the player's state from the first reply and answers questions about it. `init` creates
 * `models` and `values`, and the getters read straight from them, so it has to run before nearly
 * all the others. Models are handed out as pointers that stay owned here, while simple facts are
 * returned from `values`. Money, medals and tickets have no counters of their own: the static data
 * names the item and UserItems counts it. Names and avatar come from the personal data, the uid
 * from Social.
 */
#include "userData/UserData.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/Clip.h"
#include "global/GameTimer.h"
#include "global/controllers/ExternalInterfaceController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/ServerLogs.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/lottery/Lottery.h"
#include "userData/Player.h"
#include "userData/UserDataParts.h"

namespace quenbrook {

// Both are defined here and not in the header, where Models and Values are only declared:
// unique_ptr needs the full types to delete them.
UserData::UserData() = default;
UserData::~UserData() = default;

// The order matters: the clock first, then the containers, then the models, and only then the
// patches that fill them.
void UserData::init(const Value& reply)
{
    // Times left and times passed are measured against this clock, so it is set before any data
    // arrives.
    GameTimer::init(reply["tm"].toUint());
    models = std::make_unique<Models>();
    values = std::make_unique<Values>();
    models->maps = Models::model<UserMaps>();
    // This model gets the UserData itself, which therefore has to outlive it.
    models->areas = Models::model<UserAreas>(*this);
    models->collections = Models::model<UserCollections>();
    models->mapStats = Models::model<UserMapStats>();
    models->offers = Models::model<UserOffers>();
    models->ads = Models::model<UserAds>();
    models->sockets = Models::model<UserSockets>();
    changeUserDataFromServer(reply);
    updateGlobal(reply["global"]);
    // The quests get an empty value once both patches are in, so this update can draw on the state
    // they left.
    models->quests->update(Value(), true);
    // Without `support` in the reply this step makes no model, so users of getSupport have to
    // check for null.
    if (Value support = reply["support"]; support.isPresent()) {
        models->support = Models::model<UserSupport>();
        models->support->update(support);
    }
    ready = true;
}

void UserData::onLoad()
{
    // The page controller may be null, and then only the logs hear of the start.
    if (ExternalInterfaceController* page = Game::getExternalInterfaceController())
        page->onGameStart();
    Game::getLogs()->onGameLoad();
}

// Needs an earlier `init`, as it goes through `models`. The sockets are freed while the rest of
// the state still stands.
void UserData::free()
{
    models->sockets->free();
    dispose();
}

// Switching on sends UPDATED at once, even if nothing was patched meanwhile or it was on already;
// switching off sends nothing. A caller that switches off has to switch on again, or listeners
// miss the changes.
void UserData::setDispatchUpdate(bool value)
{
    dispatchUpdate = value;
    if (value)
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATED));
}

// The models

#define MODEL(Type, getter, member)                                                                          \
    Type* UserData::getter() const                                                                           \
    {                                                                                                        \
        return models->member.get();                                                                         \
    }

// Each of these getters returns a plain pointer that UserData keeps owning: don't delete it or
// keep it longer than the UserData. It is null for a model that hasn't been made.
MODEL(UserItems, getItems, items)
MODEL(UserSettings, getSettings, settings)
MODEL(UserPersonalData, getPersonalData, personalData)
MODEL(UserBuffs, getBuffs, buffs)
MODEL(UserPayingData, getPayingData, payingData)
MODEL(UserAds, getAds, ads)
MODEL(UserLottery, getLottery, lottery)
MODEL(UserMapLooseData, getLoseData, loseData)
MODEL(Notifications, getNotifications, notifications)
MODEL(UserSupport, getSupport, support)
MODEL(DelayDropHelper, getDelayDropHelper, delayDrops)
MODEL(UserWishes, getWishes, wishes)
MODEL(UserRating, getLegends, legends)
MODEL(News, getNews, news)
MODEL(UserOffers, getOffers, offers)
MODEL(UserQuests, getQuests, quests)
MODEL(UserAdventures, getAdventures, adventures)
MODEL(UserMaps, getMaps, maps)
MODEL(UserAreas, getAreas, areas)
MODEL(UserMapStats, getMapStats, mapStats)
MODEL(UserMapRewards, getMapRewards, mapRewards)
MODEL(UserMonsters, getMonsters, monsters)
MODEL(UserBank, getBank, bank)
MODEL(UserCollections, getCollections, collections)
MODEL(UserPVPData, getPVP, pvp)
MODEL(RacingAnimals, getAnimals, animals)
MODEL(RacingSchedules, getSchedules, schedules)
MODEL(GlobalRacing, getGlobalRacing, globalRacing)
MODEL(Communities, getCommunities, communities)
MODEL(CommunitiesBySearch, getCommunitiesBySearch, communitiesBySearch)
MODEL(UserCommunity, getUserCommunity, community)
MODEL(UserChat, getChat, chat)
MODEL(UserSockets, getSockets, sockets)

#undef MODEL

MobileCode& UserData::getMobileCode() const
{
    // A reference to the live object, which callers can change even through a const UserData.
    return models->mobileCode;
}

const UserResources& UserData::getResources() const
{
    return models->resources;
}

// The account

std::string UserData::getUid() const
{
    // Asked of Social each time and not kept in `values`, so it doesn't depend on `init`.
    return Social::krvuid();
}

std::string UserData::getSessionKey() const
{
    return values->sessionKey;
}

void UserData::resetSSK()
{
    values->sessionKey.clear();
}

bool UserData::isRegister() const
{
    return values->isRegister;
}

bool UserData::isTester() const
{
    return values->isTester;
}

uint32_t UserData::getRegisterTime() const
{
    return values->registerTime;
}

int UserData::getTimeAfterRegister() const
{
    // Compared before subtracting, because unsigned moments would wrap round. Registered at 1000
    // and now 1600 gives 600; registered at 1005 and now 1000 gives 0.
    return GameTimer::get() > values->registerTime ? static_cast<int>(GameTimer::get() - values->registerTime)
                                                   : 0;
}

uint32_t UserData::getCronTime() const
{
    return values->cronTime;
}

int UserData::getCronTimeLeft() const
{
    return GameTimer::secondsUntil(values->cronTime);
}

int UserData::getCurDay() const
{
    return values->curDay;
}

std::string UserData::getGeo() const
{
    return values->geo;
}

bool UserData::needCheckGeoForBank() const
{
    return values->checkGeoForBank;
}

bool UserData::needLogWindows() const
{
    return values->logWindows;
}

int UserData::isBoostsForCrystals() const
{
    return values->boostCrystal;
}

int UserData::getMapStartCount() const
{
    return values->mapStartCount;
}

std::string UserData::getFriendCode() const
{
    return values->friendCode;
}

int UserData::getGroup() const
{
    return values->group;
}

std::string UserData::getCommunityId() const
{
    return values->communityId;
}

std::string UserData::getRacingId() const
{
    return values->racingId;
}

// Clears both ids together, so that no racing id outlives its community. The community models are
// left alone.
void UserData::forgetCommunityIds()
{
    values->communityId.clear();
    values->racingId.clear();
}

const std::vector<Phenomen*>& UserData::getAvailablePhenoms() const
{
    return values->availablePhenoms;
}

bool UserData::isViralAvailable() const
{
    // A mobile build asks whether the player is logged in, the others whether the network has
    // virals.
    return BUILD_MOBILE ? Social::isLogged() : Social::hasVirals();
}

Ref<Player> UserData::toPlayer() const
{
    const UserPersonalData& person = *getPersonalData();
    // The keys are those the Player constructor reads, so a rename has to be made in both places.
    // The level is the real one, which may be ahead of the level on display.
    return make<Player>(Value::record({{"uid", getUid()},
                                       {"fn", person.getName()},
                                       {"ln", person.getLastName()},
                                       {"ava", person.getAvatarUrl()},
                                       {"level", getLevel()}}));
}

// Who the player is

std::string UserData::getName() const
{
    return getPersonalData()->getName();
}

// Who has no name sees himself in lists as others do.
std::string UserData::getFullName() const
{
    // The test looks at the first name on the server, not at getName, so uid 42 appears as "#42"
    // whenever that one is empty.
    return getFirstNameOnServer().empty() ? "#" + getUid() : getPersonalData()->getFullName();
}

std::string UserData::getFirstNameOnServer() const
{
    return getPersonalData()->getFirstNameOnServer();
}

int UserData::getSex() const
{
    return getPersonalData()->getSex();
}

const Profile* UserData::getSocialProfile() const
{
    return getPersonalData()->getSocialProfile();
}

Ref<Clip> UserData::getAvatar(double width) const
{
    return getPersonalData()->getAvatar({.width = width});
}

// What is counted in items

int UserData::getMoney1() const
{
    // The count is looked up on each call, so a change in the items shows at once. The other
    // currencies below work the same way.
    return getItems()->getCount(Game::getStaticData()->getItems()->getMoney1Item());
}

int UserData::getMoney2() const
{
    return getItems()->getCount(Game::getStaticData()->getItems()->getMoney2Item());
}

int UserData::getPVPMoney() const
{
    return getItems()->getCount(Game::getStaticData()->getItems()->getPVPMoneyItem());
}

std::vector<int> UserData::getPVPMedals() const
{
    const Items& catalogue = *Game::getStaticData()->getItems();
    // Callers tell the medals apart by position alone, so the order must stay.
    return {getItems()->getCount(catalogue.getPVPBronzeMedalItem()),
            getItems()->getCount(catalogue.getPVPSilverMedalItem()),
            getItems()->getCount(catalogue.getPVPGoldMedalItem())};
}

int UserData::getAnimalMoney() const
{
    return getItems()->getCount(Game::getStaticData()->getItems()->getAnimalMoneyItem());
}

int UserData::getLotteryTickets() const
{
    return getItems()->getCount(Game::getStaticData()->getLottery()->getTicketItem());
}

bool UserData::isUserHavePVPCoinsForPlay() const
{
    return getPVP()->hasCoinsForPlay();
}

bool UserData::isFortuneEnabled() const
{
    return getOffers()->isFortuneEnabled();
}

// Choices of this session

void UserData::setDisableTutor(bool value)
{
    values->tutorDisabled = value;
}

bool UserData::isTutorDisabled() const
{
    return values->tutorDisabled;
}

void UserData::selectBoost(const Item* item)
{
    // Works as a switch: `erase` returns 0 when the item wasn't selected, and only then is it
    // inserted. A second call with the same item takes the choice back.
    if (!values->selectedBoosts.erase(item))
        values->selectedBoosts.insert(item);
}

// Only ever deselects, and does nothing for an item that isn't selected, where selectBoost would
// add it.
void UserData::notEnoughBoost(const Item* item)
{
    values->selectedBoosts.erase(item);
}

bool UserData::isBoostSelected(const Item* item) const
{
    // Items are compared by address, so ask with the same object that was selected.
    return values->selectedBoosts.contains(item);
}

}
