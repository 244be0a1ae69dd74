/*
 * Builds the server requests for communities, for the races held in them and for the animals that
 * run. Each method packs its arguments under the short names the server is sent, mostly logs the
 * call and passes the caller's callback on with the request. Creating and updating a community
 * share sendForm(), so both send the same set of fields. Nothing is kept between calls, and
 * replies go to the callback without being looked at here.
 */
#include "global/logs/Log.h"
#include "social/Queries.h"
#include "userData/UserSettings.h"

// Communities, their races and the pets that run in them.

namespace quenbrook {

namespace {

using Loader = ServerRequest::Loader;

// The caller's record comes in by value and may already hold an id, as communityUpdate() does; the
// form's fields are added to it. A field added here reaches both creation and update.
void sendForm(const char* action, Value get, const Queries::CommunityForm& form, Queries::OnReply callback)
{
    get.set("type", form.joinType);
    get.set("level", form.minLevel);
    get.set("img", form.emblem);
    get.set("lang", form.language);
    // Sent as the text "1" or "0", unlike byItem in communityFindFriends(), which goes as a
    // number.
    get.set("prt", form.protocol ? "1" : "0");
    // The free text the player types, name and description, travels in the post body, while the
    // short settings stay in the query.
    ServerRequest{.action = action,
                  .get = std::move(get),
                  .post = Value::record({{"name", form.name}, {"desc", form.description}}),
                  .lock = true}
        .send(std::move(callback));
}

// For the log only. The id comes first, then the texts, the level, the join type and the protocol
// flag, parted by "; ", so a new community with an empty id starts with a bare "; ".
std::string describe(const std::string& id, const Queries::CommunityForm& form)
{
    return id + "; " + form.name + "; " + form.description + "; " + form.language + "; " + form.emblem +
           "; " + std::to_string(form.minLevel) + "; " + std::to_string(form.joinType) + "; " +
           (form.protocol ? "true" : "false");
}

}

void Queries::communityInit(const CommunityForm& community, OnReply callback)
{
    log("Request of init community:; " + describe("", community));
    // Starts from an empty record because a community being created has no id to send.
    sendForm("cmmntinit", Value::record(), community, std::move(callback));
}

void Queries::communityUpdate(const std::string& id, const CommunityForm& community, OnReply callback)
{
    log("Request of update community:; " + describe(id, community));
    // The id is the only thing that sets an update's query apart from that of a creation.
    sendForm("cmmntupd", Value::record({{"id", id}}), community, std::move(callback));
}

void Queries::communityGenerateFriendCode(OnReply callback)
{
    ServerRequest::ask("cmmntgetscode", Value::record(), std::move(callback));
}

void Queries::communityFindUidByCode(const std::string& code, OnReply callback)
{
    // Looks up a player by the code that communityGenerateFriendCode() asks for.
    ServerRequest::ask("cmmntfinduid", Value::record({{"scode", code}}), std::move(callback));
}

void Queries::communityFindFriends(int level, const std::string& language, bool byItem, OnReply callback)
{
    // The flag is turned into 1 or 0 and sent in both cases, so false is stated and not left out.
    ServerRequest{.action = "cmmntfindrnd",
                  .get = Value::record({{"lvl", level}, {"lang", language}, {"it", byItem ? 1 : 0}}),
                  .lock = true,
                  .loader = Loader::ALWAYS}
        .send(std::move(callback));
}

void Queries::communityInfo(const std::string& id, OnReply callback)
{
    log("Request of info community: " + id);
    ServerRequest::ask("cmmntinfo", Value::record({{"id", id}}), std::move(callback));
}

void Queries::communityRequest(const std::string& id, OnReply callback)
{
    log("Request of enter community: " + id);
    // Asks to be let in, while communityEnter() uses another action. Their log lines read the
    // same, so only the action tells them apart.
    ServerRequest::ask("cmmntsndrqst", Value::record({{"id", id}}), std::move(callback));
}

void Queries::communityRequestAnswer(int answer, const std::string& uid, OnReply callback)
{
    log("Answer to join request of: " + uid);
    // Here "ruid" is the player whose join request is being answered.
    ServerRequest::ask("cmmntrqst", Value::record({{"r", answer}, {"ruid", uid}}), std::move(callback));
}

void Queries::communityInvite(const std::string& uids, OnReply callback)
{
    log("Request of invite friend: " + uids);
    // The ids arrive as one ready-made string and are sent as they are, so joining several is up
    // to the caller.
    ServerRequest::ask("cmmntsndinvt", Value::record({{"fuid", uids}}), std::move(callback));
}

void Queries::communityInviteAnswer(const std::string& communityId, int answer, OnReply callback)
{
    log("Answer on invite request : " + communityId + " " + std::to_string(answer));
    // The same "ruid" name carries the community here and not a player, the mirror image of
    // communityRequestAnswer().
    ServerRequest::ask("cmmntinvt", Value::record({{"ruid", communityId}, {"r", answer}}),
                       std::move(callback));
}

void Queries::communityEnter(const std::string& id, OnReply callback)
{
    log("Request of enter community: " + id);
    ServerRequest::ask("cmmntenter", Value::record({{"id", id}}), std::move(callback), Loader::ALWAYS);
}

void Queries::communityExit(const std::string& id, OnReply callback)
{
    log("Request of exit community: " + id);
    ServerRequest::ask("cmmntexit", Value::record({{"id", id}}), std::move(callback), Loader::ALWAYS);
}

void Queries::setPartyRole(const std::string& uid, int roleId, OnReply callback)
{
    // The log puts the role in brackets and then the player, the reverse of the argument order.
    log("Request of setPartyRole(" + std::to_string(roleId) + ") for: " + uid);
    ServerRequest::ask("cmmntrole", Value::record({{"fid", uid}, {"role", roleId}}), std::move(callback));
}

void Queries::communityList(const std::string& search, OnReply callback)
{
    log("Request of list community by: <<" + search + ">>");
    // The language comes from the player's settings and not from the caller, so a search is always
    // sent with the preferred one. The search text goes in the post body, and an empty one is sent
    // as well.
    ServerRequest{.action = "cmmntlist",
                  .get = Value::record({{"lang", UserSettings::getLangPref()}}),
                  .post = Value::record({{"str", search}})}
        .send(std::move(callback));
}

void Queries::communityMessage(const std::string& text, OnReply callback)
{
    // The text of the message is kept out of the log.
    log("message sended");
    ServerRequest{.action = "cmmntchat", .post = Value::record({{"text", text}}), .lock = true}.send(
        std::move(callback));
}

// The action name comes from the caller, so one method serves several task requests that share
// these fields.
void Queries::communityTask(const std::string& action, const TaskEntry& task, OnReply callback,
                            int countForSpeedUp)
{
    log("communityTask <<" + action + ">> was requested");
    Value get = Value::record();
    // An id of "0" stands for no particular task, and then id, its and type are all left out
    // together. The comparison is with text, so an empty id would still be sent.
    if (task.id != "0") {
        get.set("id", task.id);
        get.set("its", task.its);
        get.set("type", task.type);
    }
    // Zero means no speed-up and sends nothing; a count of 3 adds c=3.
    if (countForSpeedUp != 0)
        get.set("c", countForSpeedUp);
    ServerRequest::ask(action, get, std::move(callback));
}

void Queries::racingPrize(const std::string& rewardType, const PrizeChoice& choice, OnReply callback)
{
    log("racingPrize <<" + rewardType + ">> was requested");
    Value get = Value::record();
    // Sends only the choices that were made. With skip "1" and the other two empty, the query
    // holds skip alone. It writes through a reference to get, so it must be used before the
    // request is sent.
    auto add = [&get](const char* name, const std::string& value) {
        if (!value.empty())
            get.set(name, value);
    };
    add("skip", choice.skip);
    add("its", choice.its);
    add("rwrd_win", choice.windowName);
    // The reward type is itself the action name, so an unknown one would go to the server
    // unchecked.
    ServerRequest::ask(rewardType, get, std::move(callback));
}

void Queries::racingInfo(const std::string& communityId, const std::string& raceId, OnReply callback)
{
    log("racingInfo for <<" + communityId + ">> was requested");
    // Both ids are sent, since the race is asked for within its community.
    ServerRequest{.action = "cmmntraceinfo",
                  .get = Value::record({{"id", communityId}, {"race_id", raceId}}),
                  .lock = true,
                  .loader = Loader::ALWAYS}
        .send(std::move(callback));
}

void Queries::racingInit(int scheduleId, int animalId, OnReply callback)
{
    log("sent for racing initialization is requested");
    // "tid" takes the schedule id and "aid" the animal. Both are plain integers, so swapping them
    // would compile without a warning.
    ServerRequest::ask("cmmntraceinit", Value::record({{"tid", scheduleId}, {"aid", animalId}}),
                       std::move(callback));
}

void Queries::animalInit(int id, OnReply callback)
{
    ServerRequest::ask("raceaniminit", Value::record({{"id", id}}), std::move(callback));
}

void Queries::animalUpgrade(int id, int propertyId, OnReply callback)
{
    // The property to raise goes as "type", the same name that animalForce() and animalAbort() use
    // for it.
    ServerRequest::ask("raceanimupgr", Value::record({{"id", id}, {"type", propertyId}}),
                       std::move(callback));
}

void Queries::animalForce(int id, int propertyId, int count, OnReply callback)
{
    // Unlike an upgrade, this also carries a count, which is sent even when it is zero.
    ServerRequest::ask("raceanimforce", Value::record({{"id", id}, {"type", propertyId}, {"c", count}}),
                       std::move(callback));
}

void Queries::animalAbort(int id, int propertyId, OnReply callback)
{
    ServerRequest::ask("raceanimupgrcalcel", Value::record({{"id", id}, {"type", propertyId}}),
                       std::move(callback));
}

}
