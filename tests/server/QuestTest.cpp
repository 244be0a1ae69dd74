#include "tests/server/QuestPlayer.h"
#include "tests/server/ServerTest.h"

namespace quenbrook::server {
namespace {

// Needs duels, guilds, friends and the wheel.
constexpr int LINE_OF_OTHERS = 2;
constexpr int MOON_LINE = 16;
// In the middle of a week of full moon, and between two.
constexpr int64_t FULL_MOON = 948430800 + 360 * 2551443;
constexpr int64_t NEW_MOON = FULL_MOON + 14 * 86400;

class QuestTest : public ServerTest {
protected:
    QuestTest()
    {
        now = NEW_MOON;
        client = newClient();
        client.start();
        player.skippedLines = {LINE_OF_OTHERS};
        player.enter();
    }

    void playUntil(const std::function<bool()>& isOver, int mostWins)
    {
        for (player.settle(); !isOver() && !HasFailure(); player.settle())
            if (player.wins >= mostWins || !player.work()) {
                ADD_FAILURE() << "stuck: " << player.openQuests();
                return;
            }
    }

    Content content{settings.content};
    TestClient client = newClient();
    QuestPlayer player{client, content, settings.resultSalt};
};

TEST_F(QuestTest, EveryLineCanBePlayedToItsEnd)
{
    player.win({{"mapid", "1"}});
    auto isLineOver = [&](int line) {
        return player.tasks(line) == "end" &&
               content.entry("quests", player.present(line))["next"].toInt() <= 0;
    };
    auto areAllOver = [&] {
        for (const Value& group : content.entries("quest_grp"))
            if (const int line = group["id"].toInt();
                line < 1000 && line != LINE_OF_OTHERS && !isLineOver(line))
                return false;
        return true;
    };
    playUntil(areAllOver, 2500);
    // Nothing was won or lost between what the replies told and what the server keeps.
    const Value kept = client.act("info")["user"];
    for (const auto& [key, quest] : kept["quests"].entries())
        EXPECT_EQ(player.user["quests"][key].toText(), quest.toText()) << key;
    for (const auto& [item, count] : kept["items"].entries())
        EXPECT_TRUE(item == "3" || player.count(Value(item).toInt()) == count.toInt()) << "item " << item;
}

}
}
