#include "tests/server/ModelPlayer.h"

#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"

#include <algorithm>
#include <chrono>
#include <map>
#include <stdexcept>
#include <utility>

namespace quenbrook::server {

namespace {

Value report(int level, bool isWon, const std::string& salt)
{
    // What a level brings on average.
    const Value collected = Value::record({{"67", 3}, {"13", 2}, {"72", 1}, {"1002", 1}});
    for (int colour = 1; colour <= 6; ++colour)
        collected.set(colour, 30);
    const std::string check = Digest::md5(std::to_string(level) + (isWon ? "1" : "0") + salt);
    return Value::namedList(
        {{"sts", Value::record({{"collected", collected}, {"diamonds", 5}})}, {"s", check}});
}

void merge(const Value& whole, const Value& more)
{
    for (const auto& [key, value] : more.entries())
        if (value.isRecord() && whole[key].isRecord())
            merge(whole[key], value);
        else
            whole.set(key, value);
}

}

ModelPlayer::ModelPlayer(TestClient& client, const Content& content, std::string salt,
                         const std::atomic<int64_t>& now)
    : content(content), now(now), client(client), salt(std::move(salt))
{
}

void ModelPlayer::enter()
{
    user = Value::record();
    world = Value::record();
    act("info");
}

Value ModelPlayer::act(const std::string& action, const Variables& query, const std::string& body)
{
    const auto asked = std::chrono::steady_clock::now();
    const Value reply = client.act(action, query, body);
    lastSeconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - asked).count();
    if (reply["error"].isSet()) {
        std::string asked;
        for (const auto& [name, value] : query)
            asked += " " + name + "=" + value;
        throw std::runtime_error(action + asked + ": " + reply["error"].toText() + "\n" + story());
    }
    apply(reply);
    if (listener)
        listener(action, reply);
    return reply;
}

void ModelPlayer::apply(const Value& reply)
{
    for (const auto& [key, value] : reply["user"].entries())
        if (value.isRecord() && user[key].isRecord())
            for (const auto& [name, part] : value.entries())
                user[key].set(name, part);
        else
            user.set(key, value);
    replaceVisitors();
    for (const auto& [window, items] : reply["drop"].entries())
        if (window != "item")
            for (const auto& [item, count] : items.entries())
                user["items"].set(item, user["items"][item].toInt() + count.toInt());
    merge(world, reply["global"]);
    if (reply.has("weektop"))
        weekPrizes = reply["weektop"];
}

// Who comes to a spot drives away who is there. A reply may tell of both.
void ModelPlayer::replaceVisitors()
{
    std::map<std::string, std::string> present;
    for (const std::string& visitor : user["monster"].keys())
        user["monster"].remove(std::exchange(present[visitor.substr(0, 4)], visitor));
}

Value ModelPlayer::win(Variables target, int stars)
{
    const int level = begin(target)["id"].toInt();
    return finish(std::move(target), level, true, stars);
}

Value ModelPlayer::begin(const Variables& target)
{
    const Value level = act("mapstrt", target)["level_data"];
    if (level.has("show_tutor"))
        lessons.push_back(level["show_tutor"].toText());
    return level;
}

Value ModelPlayer::finish(Variables target, int level, bool isWon, int stars)
{
    target.erase("smode");
    target.erase("boosts");
    target["rs"] = isWon ? "1" : "0";
    target["score"] = std::to_string(stars) + ":5000";
    if (isWon) {
        ++wins;
        if (target.contains("mt"))
            user["monster"].remove(target["area"] + ":" + target["id"] + ":" + target["mt"]);
    }
    return act("mapend", target, std::string(textOf(Amf3::encode(report(level, isWon, salt)))));
}

int ModelPlayer::energy() const
{
    const int64_t elapsed = std::max<int64_t>(now - int64_t{user["energy"].toUint()}, 0);
    const int64_t returned = elapsed / std::max(user["tmenrg"].toInt(), 1);
    return static_cast<int>(std::min<int64_t>(returned, user["maxenrg"].toInt())) + user["addenrg"].toInt();
}

std::vector<int> ModelPlayer::openPlaces() const
{
    std::vector<int> places;
    for (const Value& place : content.entries("locations"))
        if (isOpen(place["id"].toInt()))
            places.push_back(place["id"].toInt());
    return places;
}

std::string ModelPlayer::story() const
{
    return "level " + user["level"].toText() + ", " + std::to_string(wins) + " wins";
}

}
