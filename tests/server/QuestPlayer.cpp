#include "tests/server/QuestPlayer.h"

#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace quenbrook::server {

namespace {

const std::set<std::string> ABOUT_OWNED = {"accumulate_item_bag", "accumulate_item_mnstr_drop"};

Value report(int level, bool isWon, const std::string& salt)
{
    // What a level brings on average.
    const Value collected = Value::record({{"67", 3}, {"13", 2}, {"72", 1}, {"1002", 1}});
    for (int colour = 1; colour <= 6; ++colour)
        collected.set(colour, 30);
    const std::string check = Digest::md5(std::to_string(level) + (isWon ? "1" : "0") + salt);
    return Value::namedList({{"sts", Value::record({{"collected", collected}})}, {"s", check}});
}

}

QuestPlayer::QuestPlayer(TestClient& client, const Content& content, std::string salt)
    : client(client), content(content), salt(std::move(salt))
{
}

void QuestPlayer::enter()
{
    user = client.act("info")["user"];
}

Value QuestPlayer::act(const std::string& action, const Variables& query, const std::string& body)
{
    const Value reply = client.act(action, query, body);
    if (reply["error"].isSet())
        ADD_FAILURE() << action << ": " << reply["error"].toText() << "\n" << openQuests();
    apply(reply);
    return reply;
}

void QuestPlayer::apply(const Value& reply)
{
    // Who comes to a spot drives away who is there.
    for (const std::string& visitor : reply["user"]["monster"].keys())
        for (const std::string& present : user["monster"].keys())
            if (present.substr(0, 4) == visitor.substr(0, 4))
                user["monster"].remove(present);
    for (const auto& [key, value] : reply["user"].entries())
        if (value.isRecord() && user[key].isRecord())
            for (const auto& [name, part] : value.entries())
                user[key].set(name, part);
        else
            user.set(key, value);
    for (const auto& [window, items] : reply["drop"].entries())
        if (window != "item")
            for (const auto& [item, count] : items.entries())
                user["items"].set(item, user["items"][item].toInt() + count.toInt());
}

Value QuestPlayer::win(Variables target, int stars)
{
    ++wins;
    const Value started = act("mapstrt", target)["level_data"];
    const int level = started["id"].toInt();
    if (started.has("show_tutor"))
        lessons.push_back(started["show_tutor"].toText());
    target.erase("smode");
    target["rs"] = "1";
    target["score"] = std::to_string(stars) + ":5000";
    const Bytes body = Amf3::encode(report(level, true, salt));
    if (target.contains("mt"))
        user["monster"].remove(target["area"] + ":" + target["id"] + ":" + target["mt"]);
    return act("mapend", target, std::string(textOf(body)));
}

std::string QuestPlayer::tasks(int line) const
{
    return user["quests"]["tsk:" + std::to_string(line)].text().value_or("");
}

int QuestPlayer::leftOf(int line, int task) const
{
    const std::vector<std::string> counts = split(tasks(line), ":");
    return Value(counts.at(task - 1)).toInt();
}

bool QuestPlayer::hasFinished(int quest) const
{
    const Value record = content.entry("quests", quest);
    const int line = record["grp"].toInt();
    const int order = content.entry("quests", std::abs(present(line)))["order"].toInt();
    return order > record["order"].toInt() || (std::abs(present(line)) == quest && tasks(line) == "end");
}

std::string QuestPlayer::openQuests() const
{
    std::string text = "level " + user["level"].toText() + ", " + std::to_string(wins) + " wins";
    for (const Value& group : content.entries("quest_grp"))
        if (const int line = group["id"].toInt(); present(line) != 0 && tasks(line) != "end")
            text += "\n  quest " + std::to_string(present(line)) + ": " + tasks(line);
    return text;
}

void QuestPlayer::settle()
{
    while (takeAndEnd() || offerNext() || openPlaces() || bake()) {
    }
}

bool QuestPlayer::takeAndEnd()
{
    for (const auto& [quest, waits] : user["payquest"].entries())
        if (waits.toInt() > 0) {
            act("questpay", {{"qid", quest}});
            return true;
        }
    for (const Value& group : content.entries("quest_grp")) {
        const int line = group["id"].toInt();
        const Variables query = {{"qgr", std::to_string(line)}};
        if (present(line) == 0 || tasks(line) == "end")
            continue;
        if (present(line) < 0) {
            act("questact", query);
            EXPECT_GT(present(line), 0) << openQuests();
            return true;
        }
        const std::vector<ValueEntry> all = content.entry("quests", present(line))["tasks"].entries();
        if (std::ranges::all_of(all, [&](const ValueEntry& entry) {
                const Value task = content.entry("quest_tasks", entry.value["task"].toInt());
                return ABOUT_OWNED.contains(task["type"].toText())
                           ? count(task["params"]["item"].toInt()) >= task["params"]["cnt"].toInt()
                           : leftOf(line, Value(entry.key).toInt()) == 0;
            })) {
            act("questend", query);
            EXPECT_EQ(tasks(line), "end") << openQuests();
            return true;
        }
    }
    return false;
}

bool QuestPlayer::isNext(const Value& quest) const
{
    const int line = quest["grp"].toInt();
    if (present(line) == 0 ? !quest["strt"].isSet()
                           : tasks(line) != "end" || content.entry("quests", present(line))["next"].toInt() !=
                                                         quest["id"].toInt())
        return false;
    return quest["level"].toInt() <= user["level"].toInt() &&
           (!quest.has("inquest") || hasFinished(quest["inquest"].toInt())) &&
           (!quest.has("inquest2") || hasFinished(quest["inquest2"].toInt()));
}

bool QuestPlayer::offerNext()
{
    for (const Value& quest : content.entries("quests")) {
        const int line = quest["grp"].toInt();
        if (line > 1000 || skippedLines.contains(line) || !isNext(quest))
            continue;
        const Value reply = act("questinit", {{"quests", quest["id"].toText() + ":" + std::to_string(line)}});
        if (reply["user"]["quests"].isPresent())
            return true;
    }
    return false;
}

std::vector<int> QuestPlayer::openPlaceIds() const
{
    std::vector<int> places;
    for (const Value& place : content.entries("locations"))
        if (user["maps"]["id:" + place["id"].toText()].toInt() > 0)
            places.push_back(place["id"].toInt());
    return places;
}

bool QuestPlayer::openPlaces()
{
    for (const Value& place : content.entries("locations")) {
        const int land = place["grp"].toInt();
        const bool isLandOpen = land == 1 || user["area"]["prtl:" + std::to_string(land - 1)].toInt() == 7;
        if (user["maps"]["id:" + place["id"].toText()].toInt() == 0 && isLandOpen &&
            place["openitem"].isSet() && count(place["openitem"].toInt()) > 0 &&
            place["openlevel"].toInt() <= user["level"].toInt()) {
            act("mapadd", {{"mapid", place["id"].toText()}});
            return true;
        }
    }
    return false;
}

// One of each collection is enough, so that curls are left for the next.
bool QuestPlayer::bake()
{
    for (const Value& collection : content.entries("colls")) {
        std::vector<Value> parts = collection["need_items"].values();
        std::ranges::copy(collection["spec_items"].values(), std::back_inserter(parts));
        const int made = collection["resitem"].toInt();
        const std::string portal = "prtl:" + collection["area"].toText();
        if (user["baked"][made].isSet() ||
            (collection.has("area") && user["area"][portal].toInt() < collection["prtl"].toInt()) ||
            !std::ranges::all_of(
                parts, [&](const Value& part) { return count(part["id"].toInt()) >= part["cnt"].toInt(); }))
            continue;
        act("colluse", {{"collid", collection["id"].toText()}});
        if (!user["baked"].isPresent())
            user.set("baked", Value::record());
        user["baked"].set(made, 1);
        return true;
    }
    return false;
}

bool QuestPlayer::work()
{
    std::vector<Deed> deeds;
    for (const Value& group : content.entries("quest_grp")) {
        const int line = group["id"].toInt();
        if (present(line) <= 0 || tasks(line) == "end")
            continue;
        for (const auto& [number, entry] : content.entry("quests", present(line))["tasks"].entries())
            if (leftOf(line, Value(number).toInt()) > 0)
                addDeeds(deeds, line, Value(number).toInt(),
                         content.entry("quest_tasks", entry["task"].toInt()));
    }
    if (deeds.empty())
        return false;
    random.pick(deeds)();
    return true;
}

void QuestPlayer::addDeeds(std::vector<Deed>& deeds, int line, int number, const Value& task)
{
    const std::string type = task["type"].toText();
    const Value params = task["params"];
    const Variables query = {{"qgr", std::to_string(line)}, {"qtsk", std::to_string(number)}, {"cnt", "1"}};
    const std::vector<int> places = openPlaceIds();
    if (const int place = params["location"].toInt(); place > 0) {
        if (std::ranges::count(places, place) > 0)
            deeds.push_back(
                [=, this] { playPlace(place, params["mode"].toInt(), params.has("force_mode")); });
    } else if (type == "upgrade_portal") {
        deeds.push_back([=, this] {
            act("questend", query);
            EXPECT_EQ(tasks(line), "end") << openQuests();
        });
    } else if (type == "go_loc_grp") {
        deeds.push_back([=, this] { act("questprs", query); });
    } else if (type == "help_monster") {
        addFights(deeds, params["mnstr"].toInt());
    } else {
        // Parts, stars, pieces and guests come with any win.
        addFights(deeds, 0);
        deeds.push_back([=, this] { playPlace(random.pick(places), 0, false); });
    }
}

void QuestPlayer::addFights(std::vector<Deed>& deeds, int kind)
{
    for (const std::string& name : user["monster"].keys()) {
        const std::vector<std::string> ids = split(name, ":");
        if (kind == 0 || std::to_string(kind) == ids.at(2))
            deeds.push_back([=, this] { win({{"area", ids[0]}, {"id", ids[1]}, {"mt", ids[2]}}); });
    }
}

void QuestPlayer::playPlace(int place, int mode, bool isForced)
{
    Variables target = {{"mapid", std::to_string(place)}};
    if (isForced)
        target["smode"] = std::to_string(mode);
    win(target, random.whole(1, 3));
}

}
