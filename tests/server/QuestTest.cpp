/*
 * Plays quests against the test server, from a new player's first levels to the last quest of
 * nearly every line. The fixture holds the clock, a client and a QuestPlayer that acts through it,
 * so a test can play on, jump in time, or rewrite the stored record or the content. `player` works
 * from its own copy of the record, which enter() renews, and `client` sends bare requests. Changed
 * content needs a restart, after which the client must move to the new address.
 */
#include "platform/data/Amf3.h"
#include "platform/data/Json.h"
#include "tests/server/QuestPlayer.h"
#include "tests/server/ServerTest.h"

#include <fstream>

namespace quenbrook::server {
namespace {

constexpr int MOON_LINE = 16;
// In the middle of a week of full moon, and between two.
constexpr int64_t FULL_MOON = 948430800 + 360 * 2551443;
// 14 days are 1209600 seconds, a little less than half of the 2551443 that lie between two full
// moons, so the tests begin far from any fair.
constexpr int64_t NEW_MOON = FULL_MOON - 14 * 86400;

// The line that never ends.
constexpr int ENDLESS = 10;

class QuestTest : public ServerTest {
protected:
    QuestTest()
    {
        now = NEW_MOON;
        // The first client was made before the clock was set, so another takes its place once
        // `now` is right.
        client = newClient();
        client.start();
        player.enter();
        // A level takes its time.
        player.listener = [this](const std::string& action, const Value&) {
            // Only the end of a level moves the clock, by 20 seconds; the other requests take no
            // time.
            now += action == "mapend" ? 20 : 0;
        };
    }

    // The player's record as it may be later in the game.
    void edit(const std::function<void(const Value&)>& change)
    {
        Store store(settings.data);
        const int64_t id = std::stoll(client.player);
        const Value record = store.loadPlayer(id);
        change(record["user"]);
        store.savePlayer(id, record);
        // Without this the player would go on deciding from the record as it was before the
        // change.
        player.enter();
    }

    // From the server's next start on.
    void changeContent(const std::string& name, const std::function<void(const Value&)>& change)
    {
        const std::filesystem::path changed = folder.path / "content";
        // The first change copies the catalogues into the test's own folder. Later ones find
        // settings.content there already and add to the same copy, so changes pile up and the
        // original stays as it is.
        if (settings.content != changed)
            std::filesystem::copy(settings.content, changed, std::filesystem::copy_options::recursive);
        settings.content = changed;
        std::ifstream file(changed / (name + ".json"));
        const Value catalogue = *Json::parse(std::string(std::istreambuf_iterator<char>(file), {}));
        change(catalogue);
        // The temporary stream closes at the end of the statement, so the file is complete before
        // the server reads it again.
        std::ofstream(changed / (name + ".json")) << Json::write(catalogue);
    }

    // Some things come with the next day, races within a week.
    void playUntil(const std::function<bool()>& isOver, int mostWins)
    {
        int idleDays = 0;
        // settle() runs before each check, so isOver() sees a record with nothing left to claim or
        // offer. A failed expectation ends the loop as well, even one inside isOver().
        for (player.settle(); !isOver() && !HasFailure(); player.settle()) {
            // mostWins is held against the player's whole count, not against the wins since this
            // call. The eighth day in a row without a deed counts as stuck.
            if (player.wins >= mostWins || idleDays > 7) {
                ADD_FAILURE() << "stuck: " << player.story();
                return;
            }
            if (player.work()) {
                idleDays = 0;
                continue;
            }
            // Nothing could be done today, so the clock goes on by a day and the player enters
            // again to get what the new day brings.
            ++idleDays;
            now += 86400;
            player.enter();
        }
    }

    Content content{settings.content};
    TestClient client = newClient();
    // Built from the client and the content, so it has to be declared after both.
    QuestPlayer player{client, content, settings.resultSalt, now};
};

TEST_F(QuestTest, TheFirstHourGoesAsPlanned)
{
    EXPECT_TRUE(player.act("questinit", {{"quests", "1:1"}})["user"]["quests"].keys().empty());
    player.win({{"mapid", "1"}});
    EXPECT_EQ(player.user["level"].toInt(), 2);
    EXPECT_FALSE(player.act("questinit", {{"quests", "1:1"}})["user"]["quests"].isPresent());
    // The first win isn't enough for quest 1: it comes with place 3, and the minus says that it is
    // offered but not started.
    EXPECT_EQ(player.act("mapadd", {{"mapid", "3"}})["user"]["quests"]["qst:1"].toInt(), -1);

    player.skippedLines = {2, 3, 4};
    // True from the moment when the quest is started, also after it has ended. An offer, such as
    // -11, doesn't count yet.
    auto hasTaken = [&](int quest) { return player.hasFinished(quest) || player.present(1) == quest; };
    auto isGuestAbout = [&] {
        for (int place : {1, 2, 3})
            if (player.user["maps"]["mode:" + std::to_string(place)].toInt() > 6)
                return true;
        return false;
    };
    auto isHourOver = [&] {
        // playUntil() calls this in every round, so these rules are checked all along the way: no
        // visitors before quest 11 is taken, some while it runs, and no mode above 6 in the first
        // places before quest 14.
        EXPECT_TRUE(hasTaken(11) || player.user["monster"].size() == 0);
        EXPECT_TRUE(player.present(1) != 11 || player.user["monster"].size() > 0);
        EXPECT_TRUE(hasTaken(14) || !isGuestAbout());
        return player.hasFinished(14);
    };
    playUntil(isHourOver, 45);
    EXPECT_GE(player.wins, 25);
    EXPECT_GE(player.user["level"].toInt(), 9);
    EXPECT_LE(player.user["level"].toInt(), 12);
    EXPECT_EQ(player.user["area"]["prtl:1"].toInt(), 3);
    EXPECT_GT(player.lessons.size(), 5u);
    // A set drops duplicates, so equal sizes mean that no lesson came twice.
    EXPECT_EQ(std::set(player.lessons.begin(), player.lessons.end()).size(), player.lessons.size());
}

TEST_F(QuestTest, TheServerBelievesOnlyWhatItSaw)
{
    player.win({{"mapid", "1"}});
    player.act("mapadd", {{"mapid", "3"}});
    player.act("questact", {{"qgr", "1"}});
    // Quest 1 wants two wins in place 3. The made-up report and the early end below must leave
    // this count at 2.
    EXPECT_EQ(player.tasks(1), "2");
    // Neither a made-up report nor an end before its time counts.
    player.act("questprs", {{"qgr", "1"}, {"qtsk", "1"}, {"cnt", "2"}});
    player.act("questend", {{"qgr", "1"}});
    EXPECT_EQ(player.tasks(1), "2");
    EXPECT_TRUE(client.act("questpay", {{"qid", "1"}})["error"].isSet());
    // Nor does a quest come before the one that leads to it.
    EXPECT_FALSE(player.act("questinit", {{"quests", "5:1|121:3"}})["user"]["quests"].isPresent());

    player.win({{"mapid", "3"}});
    // The first real win takes one step off, from 2 to 1, and the second makes the end possible.
    EXPECT_EQ(player.tasks(1), "1");
    player.win({{"mapid", "3"}});
    player.act("questend", {{"qgr", "1"}});
    const int coins = player.count(1);
    EXPECT_GT(player.act("questpay", {{"qid", "1"}})["drop"]["item"]["1"].toInt(), 0);
    EXPECT_GT(player.count(1), coins);
    // The reward was claimed above, so a second claim is an error.
    EXPECT_TRUE(client.act("questpay", {{"qid", "1"}})["error"].isSet());
}

// The plus beside the task sells what it looks for; the shop and packs of the bank may do so, too.
TEST_F(QuestTest, WhatIsBoughtForAQuestCounts)
{
    constexpr int JUG = 451;
    changeContent("shop", [](const Value& shop) {
        shop.add(shop[0].deepCopy().set("id", 9).set("item", JUG).set("cnt", 2));
    });
    // Puts 3 jugs into the pack that the receipt pays for, so each way of buying can be told by
    // its count.
    changeContent("flash_drops", [](const Value& bundles) { bundles["30051"].set(JUG, 3); });
    settings.takesUnsignedReceipts = true;
    restart();
    client.moveTo(address);
    const std::string order = R"({"orderId":"J1","productId":"qdm_51"})";
    const std::string receipt(textOf(Amf3::encode(Value::record({{"sign", ""}, {"data", order}}))));
    const struct {
        const char* action;
        Variables query;
        std::string body;
        const char* left;
    } ways[] = {{"itembuy", {{"itemid", "451"}, {"prid", "4511"}, {"cnt", "4"}}, "", "3:1:0"},
                {"itembuy", {{"itemid", "451"}, {"prid", "4511"}, {"cnt", "1"}, {"drop", "1"}}, "", "3:1:3"},
                {"shopbuy", {{"shopid", "9"}}, "", "3:1:2"},
                {"payment", {}, receipt, "3:1:1"}};
    // Each way starts from "3:1:4", where the third task still wants 4 jugs. Buying 4 leaves 0,
    // buying 1 leaves 3, the shop's 2 leave 2 and the pack's 3 leave 1. The record is reset every
    // time, so the ways don't add up.
    for (const auto& [action, query, body, left] : ways) {
        edit([](const Value& user) {
            user.set("level", 8)["items"].set(2, 100);
            user["quests"].set("qst:1", 12).set("tsk:1", "3:1:4");
        });
        EXPECT_EQ(client.act(action, query, body)["user"]["quests"]["tsk:1"].toText(), left) << action;
        // The reply has been checked already; entering again shows that the server has stored the
        // same count.
        player.enter();
        EXPECT_EQ(player.tasks(1), left) << action;
    }
}

// The client asks for the next ones only when it hears of another quest.
TEST_F(QuestTest, QuestsComeWithTheLevelThatTheyWaitFor)
{
    edit([this](const Value& user) {
        // Item 3 is the experience. One point short of level 7, a single win is enough to reach
        // it.
        user.set("level", 6)["items"].set(3, content.entry("ulevels", 7)["exp"].toInt() - 1);
        user["quests"].set("qst:1", 12).set("tsk:1", "end");
    });
    // The reply to the win itself must bring the offers, without a questinit in between.
    const Value quests = player.win({{"mapid", "1"}})["user"]["quests"];
    EXPECT_EQ(player.level(), 7);
    EXPECT_EQ(quests["qst:1"].toInt(), -13);
    EXPECT_EQ(quests["qst:2"].toInt(), -101);
    EXPECT_FALSE(quests.has("qst:3")) << "from level 8 on";
}

TEST_F(QuestTest, AQuestThatWasTakenOutIsSkipped)
{
    edit([](const Value& user) {
        user.set("level", 5);
        user["maps"].set("id:3", 1);
        user["quests"].set("qst:1", 2);
        user["quests"].set("tsk:1", "2:1");
    });
    // Quest 2 is still active and unfinished, so the server doesn't pass over it to quest 3.
    EXPECT_FALSE(player.act("questnull", {{"qgr", "1"}, {"qid", "3"}})["user"]["quests"].isPresent());

    changeContent("quests", [](const Value& quests) { quests["2"].set("active", 0); });
    restart();
    client.moveTo(address);
    // With quest 2 inactive the same request now offers quest 3, though the tasks of quest 2 were
    // never done.
    EXPECT_EQ(player.act("questnull", {{"qgr", "1"}, {"qid", "3"}})["user"]["quests"]["qst:1"].toInt(), -3);
}

TEST_F(QuestTest, AWantedDiplingComesAtOnceEvenWhenAllSpotsAreTaken)
{
    edit([](const Value& user) {
        user.set("level", 7);
        user["quests"].set("qst:1", -11);
        user["quests"].set("tsk:1", "1");
        // Three visitors of kinds 1, 3 and 4 take up all spots, and the kind that the quest wants,
        // 2, isn't among them.
        user.set("monster", Value::record({{"1:1:1", 1}, {"1:2:3", 1}, {"1:3:4", 1}}));
    });
    const Value visitors = player.act("questact", {{"qgr", "1"}})["user"]["monster"];
    ASSERT_EQ(visitors.size(), 1u);
    EXPECT_TRUE(visitors.keys().front().ends_with(":2"));
    // Still three in all, so one of the old visitors has made room for the new one. The reply
    // above named only the newcomer.
    EXPECT_EQ(client.act("info")["user"]["monster"].size(), 3u);
}

TEST_F(QuestTest, AnAdvertPaysAWinTwiceButNotOnTheFirstDay)
{
    const Variables twice = {{"advert_id", "12"}, {"mapid", "1"}};
    player.win({{"mapid", "1"}});
    // The win alone doesn't count on the day when the player began, so the same request is made
    // again a day later.
    EXPECT_EQ(player.act("adfinished", twice)["rs"].toInt(), 0);
    now += 86400;
    player.enter();
    player.win({{"mapid", "1"}});
    const int coins = player.count(1);
    // The last win was in place 1, so an advert for place 2 pays nothing and doesn't use up the
    // one for place 1.
    EXPECT_EQ(player.act("adfinished", {{"advert_id", "12"}, {"mapid", "2"}})["rs"].toInt(), 0);
    const Value paid = player.act("adfinished", twice);
    EXPECT_EQ(paid["rs"].toInt(), 1);
    // The experience was enough for a level.
    EXPECT_EQ(player.count(1), coins + 20 + paid["drop"]["LevelUpWindow_3"]["1"].toInt());
    // The win has been paid twice by now, and a third time is refused.
    EXPECT_EQ(player.act("adfinished", twice)["rs"].toInt(), 0);
    const Value energy = player.act("adfinished", {{"advert_id", "6"}});
    EXPECT_EQ(energy["drop"]["item"]["141"].toInt(), 1);
    EXPECT_GE(energy["user"]["addenrg"].toInt(), 5) << "drunk on the spot";
    // The drop names the drink, but it goes straight into addenrg and never stays in the bag.
    EXPECT_EQ(player.count(141), 0);
}

TEST_F(QuestTest, TheFairRunsInWeeksOfFullMoon)
{
    edit([](const Value& user) {
        user.set("level", 14);
        for (int item : {1041, 1042, 1043, 1044, 1045, 533})
            user["items"].set(item, 4);
    });
    // Between two full moons the line of the fair counts as ended, though the player has played
    // none.
    EXPECT_EQ(player.tasks(MOON_LINE), "end");
    player.skippedLines = {1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 12, 13, 14, 15};
    auto enterAt = [&](int64_t month) {
        // Jumps to the middle of a fair, counted in months from the first. Entering there must
        // offer the fair's first quest, 351, and set its chest as the active one.
        now = FULL_MOON + month * 2551443;
        player.enter();
        EXPECT_EQ(player.present(MOON_LINE), -351);
        EXPECT_EQ(player.user["quests"]["active_time_box"].toInt(), 6);
    };
    auto playFair = [&] { playUntil([&] { return player.hasFinished(354); }, 200); };
    for (int64_t month : {0, 1}) {
        enterAt(month);
        playFair();
        EXPECT_GT(player.act("boxrwrd", {{"id", "6"}})["drop"]["item"].size(), 0u);
        // The fair's chest can be opened once; done_box then keeps the fair from being offered
        // again in the same month.
        EXPECT_TRUE(client.act("boxrwrd", {{"id", "6"}})["error"].isSet());
        EXPECT_EQ(player.user["quests"]["done_box"].toText(), "6");
        player.enter();
        EXPECT_EQ(player.tasks(MOON_LINE), "end") << "one fair a month";
        EXPECT_EQ(player.user["quests"]["active_time_box"].toInt(), -1) << "else it would lock the others";
    }

    // Chests wait, and don't end the fair that has begun since.
    for (int64_t month : {2, 3}) {
        // These two fairs are played to their end without opening their chests, so two are waiting
        // when the next one begins.
        enterAt(month);
        playFair();
    }
    enterAt(4);
    for (int chest : {1, 2})
        EXPECT_GT(player.act("boxrwrd", {{"id", "6"}})["drop"]["item"].size(), 0u) << chest;
    EXPECT_TRUE(client.act("boxrwrd", {{"id", "6"}})["error"].isSet());
    // The chests opened here belonged to earlier fairs, so the present one must not be marked as
    // done.
    EXPECT_EQ(player.user["quests"]["done_box"].toText(), "");
}

TEST_F(QuestTest, EveryLineCanBePlayedToItsEnd)
{
    player.skippedLines = {ENDLESS};
    player.win({{"mapid", "1"}});
    // "end" alone isn't enough, as every finished quest has it for a while. The line is over when
    // its last quest names no next one.
    auto isLineOver = [&](int line) {
        return player.tasks(line) == "end" &&
               content.entry("quests", player.present(line))["next"].toInt() <= 0;
    };
    auto areAllOver = [&] {
        for (const Value& group : content.entries("quest_grp"))
            if (const int line = group["id"].toInt(); line < 1000 && line != ENDLESS && !isLineOver(line))
                return false;
        return true;
    };
    playUntil(areAllOver, 2500);
    // Nothing was won or lost between what the replies told and what the server keeps.
    const Value kept = client.act("info")["user"];
    // Compares from the server's side: each entry that it keeps must be the same in the player's
    // copy, which was built up from single replies.
    for (const auto& [key, quest] : kept["quests"].entries())
        EXPECT_EQ(player.user["quests"][key].toText(), quest.toText()) << key;
    // Item 3, the experience, is left out of the comparison.
    for (const auto& [item, count] : kept["items"].entries())
        EXPECT_TRUE(item == "3" || player.count(Value(item).toInt()) == count.toInt()) << "item " << item;
}

// Who has seen everything still has a quest: the play button leads to one.
TEST_F(QuestTest, OneLineBeginsAnewAfterItsLastQuest)
{
    edit([](const Value& user) {
        user.set("level", 60).set("payquest", Value::record({{"264", 1}}));
        for (const auto& [key, value] : std::initializer_list<ValueEntry>{
                 {"qst:1", 85}, {"tsk:1", "end"}, {"qst:10", 264}, {"tsk:10", "end"}})
            user["quests"].set(key, value);
    });
    player.act("questpay", {{"qid", "264"}});
    EXPECT_EQ(player.present(ENDLESS), -261);
    player.act("questact", {{"qgr", "10"}});
    EXPECT_EQ(player.present(ENDLESS), 261);
    // The repeated quest starts with its full count and not with what was left the first time.
    EXPECT_EQ(player.tasks(ENDLESS), "10");
}

}
}
