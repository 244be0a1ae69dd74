/*
 * Lets a test act as a player through requests and also rewrite that player's stored record
 * directly. A win takes two requests: the start tells the level's id, and the end carries a report
 * made for that id. Changes to the record bypass the requests and go through a Store opened on the
 * server's data folder.
 */
#pragma once

#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"
#include "tests/server/ServerTest.h"

namespace quenbrook::server {

// Somebody who plays, and whose record a test may change.
class PlayTest : public ServerTest {
protected:
    // The body of a level's report, with what else it tells of the level.
    static std::string report(int level, bool isWon, const Value& more = Value::record())
    {
        const std::string check = Digest::md5(std::to_string(level) + (isWon ? "1" : "0") + "salt");
        // set() writes into the record it is called on, so the deep copy keeps the caller's `more`
        // as it was.
        const Bytes bytes =
            Amf3::encode(Value::namedList({{"sts", more.deepCopy().set("lid", level)}, {"s", check}}));
        return std::string(textOf(bytes));
    }

    Value start(const std::string& place) { return player.act("mapstrt", {{"mapid", place}}); }
    // `more` is what else the level reports.
    Value win(const std::string& place, const Value& more = Value::record())
    {
        const int level = start(place)["level_data"]["id"].toInt();
        return player.act("mapend", {{"mapid", place}, {"rs", "1"}, {"score", "3:9000"}},
                          report(level, true, more));
    }
    Value state() { return player.act("info")["user"]; }
    int energy()
    {
        const Value user = state();
        // The record holds a time, not an amount: 650 seconds after it, with a tmenrg of 300, 650
        // / 300 gives 2. maxenrg caps this part alone, and addenrg comes on top.
        const int returned = (static_cast<int>(now) - user["energy"].toInt()) / user["tmenrg"].toInt();
        return std::min(returned, user["maxenrg"].toInt()) + user["addenrg"].toInt();
    }

    void own(int item, int count) { keep("items", item, count); }
    void keep(const char* group, const ValueKey& key, int value)
    {
        edit([&](const Value& user) { user[group].set(key, value); });
    }
    void setLevel(int level)
    {
        edit([&](const Value& user) { user.set("level", level); });
    }
    void edit(const std::function<void(const Value&)>& change)
    {
        Store store(settings.data);
        const int64_t id = std::stoll(player.player);
        const Value record = store.loadPlayer(id);
        // The change reaches into the loaded record itself, which is why saving `record` keeps it.
        change(record["user"]);
        store.savePlayer(id, record);
    }

    TestClient player = newPlayer();
};

}
