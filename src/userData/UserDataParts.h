/*
 * Holds the player's state for one load of the game in two structs: the models, each with its own
 * update, and the plain values that need no object around them. Most models are made together with
 * the struct, some wait for `init`, and a few exist only after the server has sent their data.
 * `UserData` reaches both through `models` and `values`, and replies from the server are written
 * into them piece by piece.
 */
#pragma once

#include "core/GameLoad.h"
#include "staticData/userLevels/GameLevels.h"
#include "userData/MobileCode.h"
#include "userData/UserData.h"
#include "userData/UserMapLooseData.h"
#include "userData/UserMarathon.h"
#include "userData/UserPayingData.h"
#include "userData/UserPersonalData.h"
#include "userData/UserResources.h"
#include "userData/UserSettings.h"
#include "userData/UserSupport.h"
#include "userData/ads/UserAds.h"
#include "userData/areas/UserAreas.h"
#include "userData/bank/UserBank.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/collections/UserCollections.h"
#include "userData/community/Communities.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"
#include "userData/drops/DelayDrop.h"
#include "userData/friends/News.h"
#include "userData/friends/UserRating.h"
#include "userData/friends/UserWishes.h"
#include "userData/items/UserItems.h"
#include "userData/lottery/UserLottery.h"
#include "userData/maps/UserMapRewards.h"
#include "userData/maps/UserMapStats.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonsters.h"
#include "userData/notifications/Notifications.h"
#include "userData/offers/UserOffers.h"
#include "userData/pvp/UserPVPData.h"
#include "userData/quests/UserAdventures.h"
#include "userData/quests/UserQuests.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingAnimals.h"
#include "userData/racing/RacingSchedules.h"
#include "userData/sockets/UserSockets.h"

#include <set>

namespace quenbrook {

// Complete only where this header is included; elsewhere code has to go through the getters of
// `UserData`.
struct UserData::Models {
    // Whatever it has begun ends with the load.
    template <typename T, typename... Arguments>
    static Ref<T> model(Arguments&&... arguments)
    {
        Ref<T> made = make<T>(std::forward<Arguments>(arguments)...);
        // Only a `Disposable` is handed to the current load, which then keeps a reference of its
        // own. For other types the returned `Ref` is the only one made here.
        if constexpr (std::derived_from<T, Disposable>)
            GameLoad::current().own(made);
        return made;
    }

    // Initialisers run in the order of declaration, so a model made here can't count on one
    // declared further down.
    Ref<UserItems> items = model<UserItems>();
    Ref<UserWishes> wishes = model<UserWishes>();
    Ref<UserSettings> settings = model<UserSettings>();
    Ref<UserPayingData> payingData = model<UserPayingData>();
    Ref<UserPersonalData> personalData = model<UserPersonalData>();
    Ref<UserBuffs> buffs = model<UserBuffs>();
    Ref<UserMapRewards> mapRewards = model<UserMapRewards>();
    Ref<UserLottery> lottery = model<UserLottery>();
    // Its `onMade` looks items up in the static data, which must therefore be there before it
    // runs.
    Ref<UserMapLooseData> loseData = model<UserMapLooseData>();
    Ref<UserQuests> quests = model<UserQuests>();
    Ref<UserAdventures> adventures = model<UserAdventures>();
    Ref<UserMonsters> monsters = model<UserMonsters>();
    Ref<UserBank> bank = model<UserBank>();
    Ref<UserRating> legends = model<UserRating>();
    Ref<UserPVPData> pvp = model<UserPVPData>();
    Ref<Notifications> notifications = model<Notifications>();
    Ref<Communities> communities = model<Communities>();
    Ref<CommunitiesBySearch> communitiesBySearch = model<CommunitiesBySearch>();
    Ref<UserCommunity> community = model<UserCommunity>();
    Ref<UserChat> chat = model<UserChat>();
    Ref<GlobalRacing> globalRacing = model<GlobalRacing>();
    Ref<RacingSchedules> schedules = model<RacingSchedules>();
    Ref<RacingAnimals> animals = model<RacingAnimals>();
    Ref<DelayDropHelper> delayDrops = model<DelayDropHelper>();
    // This and the next two are held by value: they live exactly as long as the struct and are
    // never null.
    MobileCode mobileCode;
    UserResources resources;
    UserMarathon marathon;

    // Made by `init`, since they ask for the player's state
    Ref<UserMaps> maps;
    // Null until `init` has run, and `updateModels` calls into these models without a check, so no
    // user part may be applied earlier.
    Ref<UserAreas> areas;
    Ref<UserCollections> collections;
    Ref<UserMapStats> mapStats;
    Ref<UserOffers> offers;
    Ref<UserAds> ads;
    Ref<UserSockets> sockets;

    // Made when the server sends them
    Ref<News> news;
    Ref<UserSupport> support;
};

// Times are server seconds.
struct UserData::Values {
    std::string sessionKey;
    // Turns true with a reply whose action is "register"; later replies don't turn it back.
    bool isRegister = false;
    bool isTester = false;
    bool logWindows = false;
    uint32_t registerTime = 0;
    // A time of 0 in a reply is ignored, so the last good one stays.
    uint32_t cronTime = 0;
    int curDay = 0;
    std::string geo;
    bool checkGeoForBank = false;
    int boostCrystal = 0;
    // Follows the server only in mobile builds.
    int mapStartCount = 0;
    std::string friendCode;
    int group = 1;
    // Empty when the player is in no community; the server's "0" and "-1" are turned into that.
    std::string communityId;
    std::string racingId;
    // Borrowed from the static data and rebuilt whole with each list that comes.
    std::vector<Phenomen*> availablePhenoms;

    // When the energy that comes back was 0, and how long a point takes.
    int energyTimeWhenEmpty = 0;
    // With 1000 as the time when empty and 300 here, three points are back at 1900.
    int energyTime = 0;
    int maxEnergy = 0;
    int bonusEnergy = 0;

    int level = 0;
    int realLevel = 0;
    // Null at the start, so it can't be followed before a level is set.
    const GameLevel* nextLevel = nullptr;

    bool tutorDisabled = false;
    // Kept by pointer: a boost picked twice counts once, and the order is that of addresses, not
    // of picking.
    std::set<const Item*> selectedBoosts;
};

}
