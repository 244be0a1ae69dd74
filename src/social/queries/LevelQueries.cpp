/*
 * Builds the server requests around playing a level: asking its difficulty, starting it, reporting
 * the result, and unlocking or changing places on the world map. A level belongs either to a map
 * or to a monster, and addTarget() writes whichever it is into the query. Starts and difficulty
 * questions share startVariables(), and both ways of ending share resultOf(), so each pair sends
 * the same data. The player's quests add parameters along the way, and on mobile builds Google
 * Play Games and Firebase are told of some events before the request is sent.
 */
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "game/GameStats.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"
#include "platform/runtime/Runtime.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonster.h"
#include "userData/quests/UserQuestTask.h"
#include "userData/quests/UserQuests.h"

// Levels and the world map.

namespace quenbrook {

namespace {

using Loader = ServerRequest::Loader;

const UserQuests& quests()
{
    return *Game::getUser()->getQuests();
}

// A null monster means the level is on a map, and only then is mapId used. The additions land in
// the caller's record, though it is passed as const.
void addTarget(const Value& get, int mapId, const UserMonster* monster)
{
    if (!monster) {
        get.set("mapid", mapId);
        return;
    }
    get.set("id", monster->getId());
    get.set("area", monster->getAreaId());
    get.set("mt", monster->getMonsterId());
}

// The same for a start and for the question how hard it will be.
Value startVariables(const Queries::LevelEntry& entry)
{
    Value get = Value::record();
    addTarget(get, entry.mapId, entry.userMonster);
    // The task is taken from the enter window and not from the entry, so the query depends on that
    // window's state at the moment of the call.
    if (const UserQuestTask* task = GameEnterWindow2::getTask())
        task->addToLevelStart(get);
    // Stays null for a monster's level, so the quests are told of a map or of a monster, but not
    // of both.
    const UserMap* userMap = entry.userMonster ? nullptr : Game::getUser()->getMaps()->getById(entry.mapId);
    quests().addParamsToMapStart(userMap, entry.userMonster, get);
    if (entry.adBoost)
        get.set("advert", 1);
    // Zero stands for no offer and isn't sent.
    if (entry.offerId != 0)
        get.set("aid", entry.offerId);
    std::vector<std::string> ids;
    // Every boost is listed by id and also shown to the quests, which may add parameters for it.
    // Boosts 7 and 9 are sent as "7:9"; without any, the field is left out.
    for (const Item* boost : entry.boosts) {
        ids.push_back(std::to_string(boost->getId()));
        quests().addParamsToItemUseQuery(*boost, get);
    }
    if (!ids.empty())
        get.set("boosts", join(ids, ":"));
    get.set("ssk", Game::getUser()->getSessionKey());
    return get;
}

// So that a result can't be made up without the game.
std::string checkValue(int levelId, bool isWin)
{
    return Digest::md5(std::to_string(levelId) + (isWin ? "1" : "0") +
                       Runtime::current().facts().key("resultSalt"));
}

}

void Queries::getMapDifficulty(const LevelEntry& entry, OnReply callback)
{
    Value get = startVariables(entry);
    // This flag alone tells a question from a real start, as both go out under the same action.
    get.set("info", 1);
    ServerRequest{.action = "mapstrt", .get = get, .lock = true}.send(std::move(callback));
}

void Queries::gameStart(const LevelEntry& entry, OnReply callback)
{
    ServerRequest{.action = "mapstrt", .get = startVariables(entry), .lock = true}.send(std::move(callback));
}

namespace {

// Used for wins on maps only; a monster's level reports itself through onMonsterOut() instead.
void tellOfWin(const UserMap& userMap, int levelId)
{
    Mobile::getGooglePlayGames()->onLevelWin(userMap.getMode());
    Mobile::getFirebase()->onLevelWin(levelId, userMap.getMapId());
}

// One of the two pointers must be set: without a monster the map is dereferenced unchecked. The
// request comes back unsent, so the caller picks send() or sendRaw(). The mobile services are told
// while it is being built, so build it once for each result.
ServerRequest resultOf(UserMap* userMap, UserMonster* userMonster, int offerId, const GameStats& stats)
{
    int levelId = stats.getLevel().getId();
    Value get = Value::record();
    Value body = Value::namedList();
    // The 0 is only a filler, since addTarget() ignores the map id when there is a monster.
    addTarget(get, userMonster ? 0 : userMap->getMapId(), userMonster);
    if (userMonster) {
        // The quests write into the query here, but into the encoded body for a map.
        quests().addParamsToAttackMonsterQuery(userMonster->getMonsterId(), get);
        if (BUILD_MOBILE)
            Mobile::getGooglePlayGames()->onMonsterOut();
    } else {
        if (BUILD_MOBILE && stats.isWin())
            tellOfWin(*userMap, levelId);
        quests().addParamsToMapEndQuery(*userMap, stats.getStars(), body);
    }
    Value report = stats.getServerStats();
    // Diamonds join the report only when some were collected.
    if (int diamonds = stats.getCollectedDiamonds(); diamonds > 0)
        report.set("diamonds", diamonds);
    body.set("sts", report);
    if (offerId > 0)
        get.set("aid", offerId);
    // Stars and score share one field, so 3 stars and 1500 points give "3:1500". It is left out
    // only when both are zero.
    if (stats.getStars() != 0 || stats.getScore() != 0)
        get.set("score", std::to_string(stats.getStars()) + ":" + std::to_string(stats.getScore()));
    get.set("rs", stats.isWin() ? 1 : 0);
    if (stats.isMegaBoomSkipped())
        get.set("mbs", 1);
    // Made from the same win flag as "rs" above; the two have to agree, so a change to one needs
    // the other.
    body.set("s", checkValue(levelId, stats.isWin()));
    return {
        .action = "mapend", .get = get, .post = Amf3::encode(body), .lock = true, .loader = Loader::MOBILE};
}

}

void Queries::gameEnd(UserMap* userMap, UserMonster* userMonster, int offerId, const GameStats& stats,
                      OnReply callback)
{
    resultOf(userMap, userMonster, offerId, stats).send(std::move(callback));
}

void Queries::gameEndRaw(UserMap* userMap, UserMonster* userMonster, int offerId, const GameStats& stats,
                         OnReply callback)
{
    resultOf(userMap, userMonster, offerId, stats).sendRaw(std::move(callback));
}

void Queries::mapUnlock(int mapId, int idcnt, OnReply callback)
{
    Value get = Value::record({{"mapid", mapId}});
    // Only -1 means no value; a 0 is still sent.
    if (idcnt != -1)
        get.set("pid", idcnt);
    ServerRequest{.action = "mapadd", .get = get, .lock = true, .loader = Loader::MOBILE}.send(
        std::move(callback));
}

void Queries::changeMode(int mapId, int type, OnReply callback)
{
    Value get = Value::record({{"mapid", mapId}, {"type", type}});
    quests().addParamsToChangeMode(get);
    ServerRequest{.action = "mapmode", .get = get, .lock = true, .loader = Loader::MOBILE}.send(
        std::move(callback));
}

void Queries::kickPhenomenon(const UserMap& userMap, bool haveItem, OnReply callback)
{
    Value get = Value::record({{"mapid", userMap.getMapId()}});
    quests().addParamsToPhenomenQuery(userMap, get);
    // The flag marks the missing item: nothing is sent when the player has it.
    if (!haveItem)
        get.set("m2", 1);
    ServerRequest{.action = "phenom", .get = get, .lock = true, .loader = Loader::MOBILE}.send(
        std::move(callback));
}

void Queries::attackMonsterRaw(const UserMonster& monster, bool isBuy, OnReply callback)
{
    Value get = Value::record();
    // The map id is a filler again, as a monster is always given here.
    addTarget(get, 0, &monster);
    if (isBuy)
        get.set("buy", 1);
    quests().addParamsToAttackMonsterQuery(monster.getMonsterId(), get);
    // Told before the server has answered, so a refused attack is reported as well.
    if (BUILD_MOBILE)
        Mobile::getGooglePlayGames()->onMonsterOut();
    ServerRequest{.action = "monster", .get = get, .lock = true, .loader = Loader::MOBILE}.sendRaw(
        std::move(callback));
}

void Queries::attackMonsterOfFriend(const UserMonster& monster, bool isBuy, const std::string& friendUid,
                                    OnReply callback)
{
    Value get = Value::record();
    addTarget(get, 0, &monster);
    if (isBuy)
        get.set("buy", 1);
    // The friend's id goes with the monster's fields. The quests add nothing here, unlike in
    // attackMonsterRaw().
    get.set("fid", friendUid);
    if (BUILD_MOBILE)
        Mobile::getGooglePlayGames()->onMonsterOut();
    ServerRequest{.action = "monsterfr", .get = get, .lock = true, .loader = Loader::MOBILE}.send(
        std::move(callback));
}

void Queries::getMapReward(int id, OnReply callback)
{
    ServerRequest{.action = "maprwrd", .get = Value::record({{"id", id}}), .lock = true}.send(
        std::move(callback));
}

void Queries::getPrizeForLevel(OnReply callback, bool isBoost)
{
    Value get = Value::record();
    // The plain prize needs no parameter, so without a boost the query is empty.
    if (isBoost)
        get.set("drop2", 1);
    ServerRequest{.action = "mapdrop", .get = get, .lock = true}.send(std::move(callback));
}

void Queries::like(int level, int vote)
{
    // Sent with tell() and no callback, so the caller doesn't learn how it ended.
    ServerRequest{.action = "like", .get = Value::record({{"id", level}, {"like", vote}}), .lock = true}
        .tell();
}

}
