#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"

#include <memory>
#include <string>
#include <vector>

namespace quenbrook {

class Clip;
class Communities;
class CommunitiesBySearch;
class DelayDropHelper;
class GameLevel;
class GlobalRacing;
class Item;
class MobileCode;
class News;
class Notifications;
class Phenomen;
class Player;
class Profile;
class RacingAnimals;
class RacingSchedules;
class UserAds;
class UserAdventures;
class UserAreas;
class UserBank;
class UserBuffs;
class UserChat;
class UserCollections;
class UserCommunity;
class UserItems;
class UserLottery;
class UserMapLooseData;
class UserMapRewards;
class UserMapStats;
class UserMaps;
class UserMonsters;
class UserOffers;
class UserPVPData;
class UserPayingData;
class UserPersonalData;
class UserQuests;
class UserRating;
struct UserResources;
class UserSettings;
class UserSockets;
class UserSupport;
class UserWishes;
class Value;

// The player's state: a model for each feature and some values of its own. Every reply of the server patches
// it; what a reply doesn't name stays as it was.
class UserData : public Disposable {
public:
    UserData();
    ~UserData() override;

    // From the reply that starts the session.
    void init(const Value& reply);
    // False while `init` runs: what it brings is no news.
    bool isReady() const { return ready; }
    void onLoad();
    void free();

    // Patches
    void changeUserDataFromServer(const Value& reply, bool parseDrop = true);
    void updateGlobal(const Value& global);
    // Switched off around several patches, so that listeners redraw once.
    void setDispatchUpdate(bool value);
    // Gives what waited for this window to close.
    void checkDrop(const std::string& windowName);

    // The models
    UserItems* getItems() const;
    UserSettings* getSettings() const;
    UserPersonalData* getPersonalData() const;
    UserBuffs* getBuffs() const;
    UserPayingData* getPayingData() const;
    UserAds* getAds() const;
    UserLottery* getLottery() const;
    UserMapLooseData* getLoseData() const;
    Notifications* getNotifications() const;
    // None where the server offers no help desk.
    UserSupport* getSupport() const;
    MobileCode& getMobileCode() const;
    const UserResources& getResources() const;
    DelayDropHelper* getDelayDropHelper() const;
    UserWishes* getWishes() const;
    UserRating* getLegends() const;
    // None before the server sent any.
    News* getNews() const;
    UserOffers* getOffers() const;
    UserQuests* getQuests() const;
    UserAdventures* getAdventures() const;
    UserMaps* getMaps() const;
    UserAreas* getAreas() const;
    UserMapStats* getMapStats() const;
    UserMapRewards* getMapRewards() const;
    UserMonsters* getMonsters() const;
    UserBank* getBank() const;
    UserCollections* getCollections() const;
    UserPVPData* getPVP() const;
    RacingAnimals* getAnimals() const;
    RacingSchedules* getSchedules() const;
    GlobalRacing* getGlobalRacing() const;
    Communities* getCommunities() const;
    CommunitiesBySearch* getCommunitiesBySearch() const;
    UserCommunity* getUserCommunity() const;
    UserChat* getChat() const;
    UserSockets* getSockets() const;

    // The account
    std::string getUid() const;
    std::string getSessionKey() const;
    void resetSSK();
    bool isRegister() const;
    bool isTester() const;
    uint32_t getRegisterTime() const;
    int getTimeAfterRegister() const;
    uint32_t getCronTime() const;
    int getCronTimeLeft() const;
    int getCurDay() const;
    // The country, in small letters.
    std::string getGeo() const;
    bool needCheckGeoForBank() const;
    bool needLogWindows() const;
    int isBoostsForCrystals() const;
    int getMapStartCount() const;
    // By which others find the player.
    std::string getFriendCode() const;
    // The price group.
    int getGroup() const;
    // "" without one.
    std::string getCommunityId() const;
    std::string getRacingId() const;
    void forgetCommunityIds();
    const std::vector<Phenomen*>& getAvailablePhenoms() const;
    bool isViralAvailable() const;
    Ref<Player> toPlayer() const;

    // Who the player is, as `getPersonalData` knows it
    std::string getName() const;
    std::string getFullName() const;
    std::string getFirstNameOnServer() const;
    int getSex() const;
    const Profile* getSocialProfile() const;
    Ref<Clip> getAvatar(double width = 50) const;

    // What is counted in items
    int getMoney1() const;
    int getMoney2() const;
    int getPVPMoney() const;
    // Bronze, silver, gold.
    std::vector<int> getPVPMedals() const;
    int getAnimalMoney() const;
    int getLotteryTickets() const;
    bool isUserHavePVPCoinsForPlay() const;
    bool isFortuneEnabled() const;

    // Energy comes back by itself; what was given on top of it may exceed the limit.
    int getEnergy() const;
    int getEnergyMax() const;
    // Seconds in which a point comes back.
    int getEnergyTime() const;
    // The moment from which the points are counted.
    int getEnergyTimeWhenEmpty() const;
    int getTimeLeftForEnergy() const;

    // The displayed level lags behind the real one until the window of the new level has closed.
    int getLevel(bool needRealLevel = true) const;
    int getExp(bool real = false) const;
    int getExpMax() const;
    int getExpNeedToNextLevel() const;
    int getLastMaxExp() const;
    int getExpAbsolute() const;
    const GameLevel* getGameLevel() const;
    const GameLevel* getNextLevel() const;
    bool needStrayfenWindow() const { return getLevel() < 7; }

    // Windows of new levels wait where nothing may open. They end with the load.
    static void LEVELUP_POPUP_ENABLE();
    static void LEVELUP_POPUP_DISABLE();
    static bool wasLevelUp();
    // Opens those that wait. Resolved when the last one closes.
    static Promise<> checkLevelUps();

    // Choices of this session
    void setDisableTutor(bool value);
    bool isTutorDisabled() const;
    void selectBoost(const Item* item);
    void notEnoughBoost(const Item* item);
    bool isBoostSelected(const Item* item) const;

private:
    struct Models;
    struct Values;

    void updateUser(const Value& reply);
    void updateModels(const Value& reply);
    void updateValues(const Value& user);
    void updateCommunityIds(const Value& community);
    void updateLevel(const Value& user);

    std::unique_ptr<Models> models;
    std::unique_ptr<Values> values;
    bool ready = false;
    bool dispatchUpdate = true;
};

}
