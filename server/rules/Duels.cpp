#include "server/rules/Duels.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Rewards.h"
#include "server/rules/Waits.h"
#include "server/rules/WeekBoards.h"

#include <algorithm>
#include <vector>

namespace quenbrook::server {

namespace {

constexpr int64_t DAY = 86400;
constexpr int64_t WEEK = 7 * DAY;
// 5 January 1970 was one.
constexpr int64_t FIRST_MONDAY = 4 * DAY;
constexpr size_t ROOM = 15;
constexpr int RISING = 3;
constexpr int FALLING_FROM = 13;
constexpr int HIGHEST_LEAGUE = 5;
// What somebody of pace 1 wins in a day: two duels of four.
constexpr int POINTS_A_DAY = 10;

int64_t nextMonday(int64_t now)
{
    return now + WEEK - (now - FIRST_MONDAY) % WEEK;
}

Value state(const Call& call, const ValueKey& key)
{
    return call.player.get("league", key);
}

int step(const Call& call)
{
    return std::max(1, state(call, "st").toInt());
}

// How much a win counts there.
int multiplierOf(int step)
{
    if (step < 4)
        return 1;
    return step < 7 ? 2 : 3;
}

int64_t endOf(const Call& call)
{
    return state(call, "room_data")["tm"].toUint();
}

// Made-up players go on winning while the room lasts.
int madeUpPoints(const Call& call, int player)
{
    const int64_t end = endOf(call);
    const int64_t played = std::clamp<int64_t>(call.now - (end - WEEK), 0, WEEK);
    const double days = static_cast<double>(played) / DAY;
    return static_cast<int>(days * POINTS_A_DAY * call.content.table("players")[player]["pace"].toReal());
}

// The player's name and picture, which he may have changed meanwhile.
void showSelf(const Call& call, const Value& room)
{
    const std::string me = std::to_string(call.id);
    room.set("fn:" + me, call.player.get("fn").text().value_or(""));
    room.set("ln:" + me, call.player.get("ln").text().value_or(""));
    room.set("avt:" + me, call.player.get("avatar").text().value_or(""));
}

// Brings points and places to the present.
void rank(Call& call)
{
    const Value room = state(call, "room_data").deepCopy();
    std::vector<std::string> order = split(room["order"].toText(), ",");
    const std::string me = std::to_string(call.id);
    showSelf(call, room);
    for (const std::string& uid : order)
        if (uid != me)
            room.set("sc:" + uid, madeUpPoints(call, Value(uid).toInt()));
    auto points = [&room](const std::string& uid) { return room["sc:" + uid].toInt(); };
    std::ranges::stable_sort(order, std::ranges::greater(), points);
    room.set("order", join(order, ","));
    call.player.set("league", "room_data", room);
}

void openRoom(Call& call)
{
    std::vector<std::string> company = call.content.table("players").keys();
    call.random.shuffle(company);
    company.resize(std::min(company.size(), ROOM - 1));

    const Value room = Value::record({{"tm", nextMonday(call.now)}});
    for (const std::string& uid : company) {
        const Value player = call.content.table("players")[uid];
        room.set("fn:" + uid, player["fn"]);
        room.set("ln:" + uid, player["ln"]);
        room.set("avt:" + uid, "img/avatars/" + player["ava"].toText() + ".png");
    }
    const std::string me = std::to_string(call.id);
    room.set("sc:" + me, 0);
    company.push_back(me);
    room.set("order", join(company, ","));
    call.player.set("league", "room_data", room);
}

// "1:240|101:1"
std::string listed(const Value& items)
{
    std::vector<std::string> entries;
    for (const auto& [item, count] : items.entries())
        entries.push_back(item + ":" + count.toText());
    return join(entries, "|");
}

void tellPath(Call& call)
{
    for (const auto& [number, bundle] : leagueOf(call)["st_rwrd"].entries())
        call.player.set("league", "rwrd:" + number,
                        listed(call.content.entry("flash_drops", bundle.toInt())));
}

int64_t freeFrom(const Call& call)
{
    return call.player.note("duelfree").toUint();
}

}

Value leagueOf(const Call& call)
{
    return call.content.entry("leagues", std::max(1, state(call, "id").toInt()));
}

void enterRoom(Call& call)
{
    if (!state(call, "id").isPresent()) {
        call.player.set("league", "id", 1);
        call.player.set("league", "st", 1);
        call.player.set("league", "tm", 0);
    }
    tellPath(call);
    if (!state(call, "room_data").isPresent())
        openRoom(call);
    rank(call);
}

void bringDuelsToPresent(Call& call)
{
    const int rest = leagueOf(call)["enter_time"].toInt();
    bringNoteBack(call.player, "duelfree", call.now, rest);
    bringBack(call.player, "league", "tm", call.now, rest);
    if (broughtBack(endOf(call), call.now, WEEK + DAY) != endOf(call))
        call.player.keep("league", "room_data",
                         state(call, "room_data").deepCopy().set("tm", nextMonday(call.now)));
}

bool isRoomOpen(const Call& call)
{
    return endOf(call) > call.now;
}

void addToRoom(Call& call, int points)
{
    const std::string key = "sc:" + std::to_string(call.id);
    const Value room = state(call, "room_data").deepCopy();
    if (!room.isPresent())
        return;
    room.set(key, room[key].toInt() + points);
    call.player.set("league", "room_data", room);
    rank(call);
}

void closeRoom(Call& call)
{
    if (!state(call, "room_data").isPresent() || isRoomOpen(call))
        throw Refused("the room has not ended");
    rank(call);
    const std::vector<std::string> order = split(state(call, "room_data")["order"].toText(), ",");
    const auto found = std::ranges::find(order, std::to_string(call.id));
    const int place = static_cast<int>(found - order.begin()) + 1;

    const Value rules = leagueOf(call), prize = Value::record();
    auto add = [&prize](int item, int count) {
        if (item > 0 && count > 0)
            prize.set(item, count);
    };
    add(COINS, rules["place_money1"][place].toInt());
    add(GEMS, rules["place_money2"][place].toInt());
    add(rules["place_medal"][place].toInt(), 1);
    call.player.giveInWindow("PVPLeagueRewardWindow", prize);

    const int league = rules["id"].toInt();
    const int change = place <= RISING ? 1 : place >= FALLING_FROM ? -1 : 0;
    call.player.tell("league", "old_id", league);
    call.player.set("league", "id", std::clamp(league + change, 1, HIGHEST_LEAGUE));
    call.player.forget("league", "room_data");
}

void payForDuel(Call& call)
{
    const Value rules = leagueOf(call);
    if (call.now >= freeFrom(call))
        call.player.setNote("duelfree", call.now + rules["enter_time"].toInt());
    else if (call.has("pay"))
        call.player.take(rules["enter_item"].toInt(), rules["enter_cost"].toInt());
    else
        throw Refused("no duel is free yet");
}

void winDuel(Call& call, int lead)
{
    const Value rules = leagueOf(call);
    countOnBoard(call, Board::DUELS);
    const int won = step(call);
    const Value prize = call.content.entry("flash_drops", rules["st_rwrd"][won].toInt());
    const bool isLast = won >= rules["st"].toInt();
    // The last step has a celebration of its own in place of the chest.
    if (rules["st_rwrd_type"][won].toInt() != 0 && !isLast)
        call.player.giveInWindow("PVPChestWindow", prize);
    else
        giveShown(call, prize);
    call.player.set("league", "st", isLast ? 1 : won + 1);
    call.player.tell("league", "score", lead);
    call.player.tell("league", "st_mul", multiplierOf(won));
    addToRoom(call, lead * multiplierOf(won));
}

void loseDuel(Call& call)
{
    call.player.set("league", "st", 1);
    addToRoom(call, 0);
}

}
