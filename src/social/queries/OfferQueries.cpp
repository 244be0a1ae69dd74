/*
 * Builds the server requests for offers, finished adverts, tops, wishes between players and
 * fights. Several methods share one action and differ only in their parameters: the offer rewards
 * all go out as "actionrwrs", and the adverts all pass through finishAd(). Optional values are
 * left out of the query when they are empty or false. Nothing is stored here, and replies go
 * unread to the caller's callback, where there is one.
 */
#include "core/Game.h"
#include "platform/data/Amf3.h"
#include "social/Queries.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuests.h"

// Offers, adverts, weekly tops, wishes and fights against other players.

namespace quenbrook {

namespace {

using Loader = ServerRequest::Loader;

// Places of adverts with a request of their own.
enum AdPlace { HELP = 5, DOUBLE_REWARD = 12, DOUBLE_REWARD_QUEST = 16, DOUBLE_REWARD_MONSTER = 18 };

// Without a window name the field is left out, not sent empty. It writes into the caller's record,
// so it has to run before the request is sent.
void addWindow(const Value& get, const std::string& windowName)
{
    if (!windowName.empty())
        get.set("rwrd_win", windowName);
}

// The place and the time are added to whatever the caller has put in the record, so each kind of
// advert brings only its own extra fields.
void finishAd(int place, int time, Value get, Queries::OnReply callback)
{
    get.set("advert_id", place);
    get.set("dtm", time);
    ServerRequest::ask("adfinished", std::move(get), std::move(callback));
}

}

void Queries::offerInit(int offerId, OnReply callback)
{
    // The offer goes as "aid" here, but as "id" in the reward requests below.
    ServerRequest{.action = "actioninit", .get = Value::record({{"aid", offerId}})}.send(std::move(callback));
}

void Queries::getOfferQuestDayReward(int offerId, const std::string& type, const std::string& windowName,
                                     OnReply callback)
{
    // With the reward type in "rwrd" the server is told which of the offer's rewards is meant;
    // getOfferReward() sends the same action without it.
    Value get = Value::record({{"rwrd", type}, {"id", offerId}});
    addWindow(get, windowName);
    // The quests may add to a day's reward through the same hook as for a chest, though no chest
    // id is sent here.
    Game::getUser()->getQuests()->addParamsToGetOfferChestQuery(get);
    ServerRequest::ask("actionrwrs", get, std::move(callback));
}

void Queries::getOfferReward(int offerId, const std::string& windowName, OnReply callback)
{
    // The plainest reward with a window: the offer, perhaps the window's name, and nothing from
    // the quests.
    Value get = Value::record({{"id", offerId}});
    addWindow(get, windowName);
    ServerRequest::ask("actionrwrs", get, std::move(callback), Loader::MOBILE);
}

void Queries::getOfferChest(int offerId, int chestId, const std::string& windowName, OnReply callback)
{
    // The chest id sets this apart from the other rewards under the same action.
    Value get = Value::record({{"id", offerId}, {"chest_id", chestId}});
    addWindow(get, windowName);
    Game::getUser()->getQuests()->addParamsToGetOfferChestQuery(get);
    ServerRequest::ask("actionrwrs", get, std::move(callback), Loader::MOBILE);
}

void Queries::spinWheel(int offerId, OnReply callback)
{
    // The action is the same as for rewards, and the offer id alone goes with it.
    ServerRequest::ask("actionrwrs", Value::record({{"id", offerId}}), std::move(callback), Loader::MOBILE);
}

void Queries::onOfferRemove(int offerId)
{
    // Sent without a callback, so the caller gets no word of the outcome.
    ServerRequest{.action = "actionend", .get = Value::record({{"id", offerId}})}.send();
}

void Queries::testOffer(int offerId)
{
    ServerRequest{.action = "actiontest", .get = Value::record({{"id", offerId}})}.send();
}

void Queries::adFinished(int adTypeId, int time, OnReply callback)
{
    // For places that need no extra data: the record starts empty and the caller's type is used as
    // the place.
    finishAd(adTypeId, time, Value::record(), std::move(callback));
}

void Queries::adHelpFinished(int time, int monsterId, int itemId, OnReply callback)
{
    // The place is fixed here, so the caller can't pair these fields with another one. A help
    // advert at time 30 sends advert_id=5 and dtm=30 beside the monster and the item.
    finishAd(HELP, time, Value::record({{"monster_id", monsterId}, {"item_id", itemId}}),
             std::move(callback));
}

void Queries::adDoubleReward(int time, int mapId, OnReply callback)
{
    // The three double rewards differ in the place and in what was played: a map here, a quest or
    // a monster below.
    finishAd(DOUBLE_REWARD, time, Value::record({{"mapid", mapId}}), std::move(callback));
}

void Queries::adDoubleRewardQuest(int time, int questId, OnReply callback)
{
    finishAd(DOUBLE_REWARD_QUEST, time, Value::record({{"qid", questId}}), std::move(callback));
}

void Queries::adDoubleRewardMonster(int time, int monsterId, OnReply callback)
{
    // The monster goes as "mt" here, but as "monster_id" in adHelpFinished().
    finishAd(DOUBLE_REWARD_MONSTER, time, Value::record({{"mt", monsterId}}), std::move(callback));
}

void Queries::getTop(int achivementId, OnReply callback)
{
    ServerRequest::ask("top", Value::record({{"topid", achivementId}}), std::move(callback));
}

void Queries::getPrizeForLegend(const std::string& windowName, OnReply callback)
{
    // No top id is sent, unlike in getPrizeForAchivement(), so without a window name the query is
    // empty.
    Value get = Value::record();
    addWindow(get, windowName);
    ServerRequest::ask("toplpay", get, std::move(callback));
}

void Queries::getPrizeForAchivement(int achivementId, const std::string& windowName, OnReply callback)
{
    Value get = Value::record({{"topid", achivementId}});
    addWindow(get, windowName);
    ServerRequest::ask("topwpay", get, std::move(callback));
}

void Queries::request(int type, const std::string& data, const std::string& uids, OnReply callback)
{
    // Everything goes in the post body, and the receivers come as one ready-made string.
    ServerRequest{.action = "wish1",
                  .post = Value::record({{"type", type}, {"data", data}, {"fids", uids}}),
                  .lock = true}
        .send(std::move(callback));
}

void Queries::requestGlobal(const std::string& wishes, const std::string& friendUid, OnReply callback)
{
    // An empty friend id leaves the field out, so the wishes are then sent without naming anyone.
    Value get = Value::record();
    if (!friendUid.empty())
        get.set("fid", friendUid);
    ServerRequest{.action = "wish", .get = get, .post = Value::record({{"val", wishes}}), .lock = true}.send(
        std::move(callback));
}

void Queries::requestHelp(const std::string& wishKey, OnReply callback)
{
    // Helping with a wish and collecting it in requestGet() send the same key; only the action
    // tells them apart.
    ServerRequest::ask("wish2", Value::record({{"fkey", wishKey}}), std::move(callback));
}

void Queries::requestGet(const std::string& wishKey, OnReply callback)
{
    ServerRequest::ask("wish3", Value::record({{"fkey", wishKey}}), std::move(callback));
}

void Queries::dayBonus(bool take, OnReply callback)
{
    // One action covers both answers: taking the bonus sends "get" and declining it sends "del".
    ServerRequest{.action = "mdaybonus", .get = Value::record({{"type", take ? "get" : "del"}})}.send(
        std::move(callback));
}

void Queries::joinRoom(OnReply callback)
{
    ServerRequest{.action = "joinpvproom"}.send(std::move(callback));
}

void Queries::pvpStartGame(bool pay, OnReply callback)
{
    Value get = Value::record();
    // Sent only for a paid start; a free one has an empty query.
    if (pay)
        get.set("pay", 1);
    ServerRequest{.action = "pvpstart", .get = get, .lock = true}.send(std::move(callback));
}

void Queries::pvpFinishGame(const FightResult& result, OnReply callback)
{
    // Copied one by one into a list value, in the order of the levels, because the encoder takes a
    // Value and not the container. With no levels an empty list is sent.
    Value stats = Value::list();
    for (const Value& level : result.stats)
        stats.add(level);
    // The scores and the last level's index stay readable in the query, while the per-level
    // statistics are encoded as AMF3 in the body, under the name "sts" that level results use too.
    ServerRequest{
        .action = "pvpend",
        .get = Value::record({{"sc", result.score}, {"tsc", result.foeScore}, {"ll", result.lastLevelIndex}}),
        .post = Amf3::encode(Value::record({{"sts", stats}}))}
        .send(std::move(callback));
}

void Queries::pvpReward(OnReply callback)
{
    ServerRequest{.action = "pvprwrd"}.send(std::move(callback));
}

}
