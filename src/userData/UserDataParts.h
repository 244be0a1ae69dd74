#pragma once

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

struct UserData::Models {
    Ref<UserItems> items = make<UserItems>();
    Ref<UserWishes> wishes = make<UserWishes>();
    Ref<UserSettings> settings = make<UserSettings>();
    Ref<UserPayingData> payingData = make<UserPayingData>();
    Ref<UserPersonalData> personalData = make<UserPersonalData>();
    Ref<UserBuffs> buffs = make<UserBuffs>();
    Ref<UserMapRewards> mapRewards = make<UserMapRewards>();
    Ref<UserLottery> lottery = make<UserLottery>();
    Ref<UserMapLooseData> loseData = make<UserMapLooseData>();
    Ref<UserQuests> quests = make<UserQuests>();
    Ref<UserAdventures> adventures = make<UserAdventures>();
    Ref<UserMonsters> monsters = make<UserMonsters>();
    Ref<UserBank> bank = make<UserBank>();
    Ref<UserRating> legends = make<UserRating>();
    Ref<UserPVPData> pvp = make<UserPVPData>();
    Ref<Notifications> notifications = make<Notifications>();
    Ref<Communities> communities = make<Communities>();
    Ref<CommunitiesBySearch> communitiesBySearch = make<CommunitiesBySearch>();
    Ref<UserCommunity> community = make<UserCommunity>();
    Ref<UserChat> chat = make<UserChat>();
    Ref<GlobalRacing> globalRacing = make<GlobalRacing>();
    Ref<RacingSchedules> schedules = make<RacingSchedules>();
    Ref<RacingAnimals> animals = make<RacingAnimals>();
    Ref<DelayDropHelper> delayDrops = make<DelayDropHelper>();
    MobileCode mobileCode;
    UserResources resources;
    UserMarathon marathon;

    // Made by `init`, since they ask for the player's state
    Ref<UserMaps> maps;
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
    bool isRegister = false;
    bool isTester = false;
    bool logWindows = false;
    uint32_t registerTime = 0;
    uint32_t cronTime = 0;
    int curDay = 0;
    std::string geo;
    bool checkGeoForBank = false;
    int boostCrystal = 0;
    int mapStartCount = 0;
    std::string friendCode;
    int group = 1;
    std::string communityId;
    std::string racingId;
    std::vector<Phenomen*> availablePhenoms;

    // When the energy that comes back was 0, and how long a point takes.
    int energyTimeWhenEmpty = 0;
    int energyTime = 0;
    int maxEnergy = 0;
    int bonusEnergy = 0;

    int level = 0;
    int realLevel = 0;
    const GameLevel* nextLevel = nullptr;

    bool tutorDisabled = false;
    std::set<const Item*> selectedBoosts;
};

}
