#pragma once

#include "social/queries/ServerRequest.h"

#include <map>
#include <optional>

namespace quenbrook {

class GameStats;
class Item;
class ShopItem;
class UserMap;
class UserMonster;

// All that the game asks of its server, one operation each. When a callback hears of the reply, the player's
// state has changed by it already; the reply's `error` is set where the server refused. Operations that end
// in `Raw` leave the state as it was: their callers hand the reply to `AMF::changeUser` in time.
class Queries {
public:
    using OnReply = ServerRequest::OnReply;

    // The kind of failure, without addresses and keys.
    static void onQueryError(const std::string& kind);
    // A line for whoever watches what is asked.
    static void logQuery(std::initializer_list<Value> values);

    // The start
    static void getBackendServer(bool isLocal, OnReply callback);
    // Static data, with the texts of a language inside. An unreadable archive comes as no bytes.
    static void getData(const std::string& locale, bool zip, OnReply callback);
    static void getLocalization(const std::string& locale, bool zip, OnReply callback);
    static void getLevels(OnReply callback);
    // The caller makes the player of it.
    static void getUserDataRaw(OnReply callback);
    static void getUserInfoData(OnReply callback);
    static void getFriends(const std::vector<std::string>& uids, OnReply callback);

    // The account and the device
    // Without names the player's own.
    static void saveUserName(const std::string& firstName = {}, const std::string& lastName = {});
    static void saveAvatar(const std::string& avaUrl);
    static void saveAdvertId(const std::string& id);
    static void saveFCMToken(const std::string& token);
    static void saveOneSignalUid(const std::string& uid);
    static void saveReferalFromMobile(const std::string& ref = {});
    static void saveReferalFromSplashJS(const std::string& type, const std::string& source);
    static void online(bool bankWait = false, Callback<> onSuccess = {}, Callback<> onFail = {});
    static void infoBank();
    static void getConnectCode(Callback<> callback);
    static void iframe();
    static void syncMobile(OnReply callback, QueryWrapper::OnError error);
    static void resetUser();
    static void serverNotification(const std::string& text, const std::string& uids);
    static void getBFAuthKey(const std::string& userToken, const std::string& sessInfo, OnReply callback);

    // Settings, store and logs
    static void saveData(const Value& data, OnReply callback = {});
    static void saveDayData(const Value& data);
    static void saveNotifications(const std::string& data, int timeBegin, int timeEnd);
    static void setPriceMobile(const Value& data, OnReply callback = {});
    static void paymentMobile(const Value& sign, const Value& data, const Value& otherData, OnReply callback);
    static void flashLogs(const std::string& action, const Value& data = {});
    static void logOnServer(const std::string& text);
    static void sendLog();

    // The level editor
    static void saveLevel(const Value& level, OnReply callback);
    static void removeLevel(int id, OnReply callback);
    static void saveAllLevels(OnReply callback);

    // Levels and places. A level is played on a map or against a monster.
    struct LevelEntry {
        int mapId = 0;
        UserMonster* userMonster = nullptr;
        std::vector<Item*> boosts = {};
        Item* adBoost = nullptr;
        int offerId = 0;
    };
    static void getMapDifficulty(const LevelEntry& entry, OnReply callback);
    static void gameStart(const LevelEntry& entry, OnReply callback);
    static void gameEnd(UserMap* userMap, UserMonster* userMonster, int offerId, const GameStats& stats,
                        OnReply callback);
    static void gameEndRaw(UserMap* userMap, UserMonster* userMonster, int offerId, const GameStats& stats,
                           OnReply callback);
    // -1 when no price position is paid.
    static void mapUnlock(int mapId, int idcnt, OnReply callback);
    static void changeMode(int mapId, int type, OnReply callback = {});
    static void kickPhenomenon(const UserMap& userMap, bool haveItem, OnReply callback);
    static void attackMonsterRaw(const UserMonster& monster, bool isBuy, OnReply callback);
    static void attackMonsterOfFriend(const UserMonster& monster, bool isBuy, const std::string& friendUid,
                                      OnReply callback);
    static void getMapReward(int id, OnReply callback);
    static void getPrizeForLevel(OnReply callback, bool isBoost = false);
    static void like(int level, int vote);

    // Items, shop, collections and the wheel
    static void itemUse(const Item& item, int count, OnReply callback);
    static void itemsUse(const std::vector<Item*>& items, OnReply callback);
    static void itemBuy(const ShopItem& item, OnReply callback, int count = 1, bool needDrop = false,
                        bool viral = false);
    static void itemBuyAndUse(const ShopItem& item, int count, int useCount, OnReply callback);
    static void shopBuy(int shopId, const std::string& windowName, OnReply callback = {});
    static void chargeCollectionRaw(int collectionId, OnReply callback);
    static void playLottery(int itemId, OnReply callback);

    // Quests
    static void questPrizeRaw(int questId, OnReply callback);
    static void questProgress(int questGroupId, int questTaskId, int count, OnReply callback);
    // Pairs of quest and group.
    static void questInitRaw(const std::vector<std::pair<int, int>>& quests, bool isBuy, OnReply callback);
    static void questNull(int questId, int groupId, OnReply callback);
    static void questEndRaw(const std::string& questGroups, OnReply callback);
    static void questActivateRaw(int questGroup, OnReply callback);
    static void getPrizeAdventure(int id, OnReply callback);

    // Offers and adverts. The time is how long the advert ran, in milliseconds.
    static void offerInit(int offerId, OnReply callback = {});
    static void getOfferQuestDayReward(int offerId, const std::string& type, const std::string& windowName,
                                       OnReply callback);
    static void getOfferReward(int offerId, const std::string& windowName, OnReply callback);
    static void getOfferChest(int offerId, int chestId, const std::string& windowName, OnReply callback);
    static void spinWheel(int offerId, OnReply callback);
    static void onOfferRemove(int offerId);
    // Starts it or ends it, whatever the calendar says; on servers for testers only.
    static void testOffer(int offerId);
    static void adFinished(int adTypeId, int time, OnReply callback = {});
    static void adHelpFinished(int time, int monsterId, int itemId, OnReply callback = {});
    static void adDoubleReward(int time, int mapId, OnReply callback = {});
    static void adDoubleRewardQuest(int time, int questId, OnReply callback = {});
    static void adDoubleRewardMonster(int time, int monsterId, OnReply callback = {});

    // Weekly tops
    static void getTop(int achivementId, OnReply callback);
    static void getPrizeForLegend(const std::string& windowName, OnReply callback);
    static void getPrizeForAchivement(int achivementId, const std::string& windowName, OnReply callback);

    // Wishes of friends, and the bonus of the day
    static void request(int type, const std::string& data, const std::string& uids, OnReply callback = {});
    static void requestGlobal(const std::string& wishes, const std::string& friendUid, OnReply callback = {});
    static void requestHelp(const std::string& wishKey, OnReply callback);
    static void requestGet(const std::string& wishKey, OnReply callback);
    static void dayBonus(bool take, OnReply callback = {});

    // Fights against other players
    static void joinRoom(OnReply callback);
    static void pvpStartGame(bool pay, OnReply callback);
    struct FightResult {
        int score = 0;
        int foeScore = 0;
        int lastLevelIndex = 0;
        // The report of every level played.
        std::vector<Value> stats = {};
    };
    static void pvpFinishGame(const FightResult& result, OnReply callback);
    static void pvpReward(OnReply callback);

    // Communities
    struct CommunityForm {
        std::string name;
        std::string description;
        std::string language;
        std::string emblem;
        int minLevel = 0;
        // 1 everybody, 2 by request, 3 by invitation.
        int joinType = 1;
        bool protocol = true;
    };
    static void communityInit(const CommunityForm& community, OnReply callback);
    static void communityUpdate(const std::string& id, const CommunityForm& community, OnReply callback);
    static void communityGenerateFriendCode(OnReply callback);
    static void communityFindUidByCode(const std::string& code, OnReply callback);
    static void communityFindFriends(int level, const std::string& language, bool byItem, OnReply callback);
    static void communityInfo(const std::string& id, OnReply callback);
    static void communityRequest(const std::string& id, OnReply callback);
    static void communityRequestAnswer(int answer, const std::string& uid, OnReply callback);
    // Several uids are joined by ",".
    static void communityInvite(const std::string& uids, OnReply callback);
    static void communityInviteAnswer(const std::string& communityId, int answer, OnReply callback);
    static void communityEnter(const std::string& id, OnReply callback);
    static void communityExit(const std::string& id, OnReply callback);
    static void setPartyRole(const std::string& uid, int roleId, OnReply callback);
    static void communityList(const std::string& search, OnReply callback);
    static void communityMessage(const std::string& text, OnReply callback = {});

    // Races of communities and their pets
    struct TaskEntry {
        // "0" is an empty slot.
        std::string id = "0";
        std::string its = {};
        int type = 0;
    };
    static void communityTask(const std::string& action, const TaskEntry& task, OnReply callback = {},
                              int countForSpeedUp = 0);
    struct PrizeChoice {
        std::string windowName = {};
        // A slot each: the value chosen, or nothing, and "|".
        std::string skip = {};
        std::string its = {};
    };
    static void racingPrize(const std::string& rewardType, const PrizeChoice& choice, OnReply callback = {});
    static void racingInfo(const std::string& communityId, const std::string& raceId, OnReply callback = {});
    static void racingInit(int scheduleId, int animalId, OnReply callback = {});
    static void animalInit(int id, OnReply callback = {});
    static void animalUpgrade(int id, int propertyId, OnReply callback = {});
    static void animalForce(int id, int propertyId, int count, OnReply callback = {});
    static void animalAbort(int id, int propertyId, OnReply callback = {});
};

}
