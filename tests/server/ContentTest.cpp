#include "server/content/Content.h"
#include "platform/data/Amf3.h"
#include "server/levels/LevelText.h"

#include <gtest/gtest.h>

namespace quenbrook::server {
namespace {

TEST(LevelText, BecomesTheRecordThatTheClientReads)
{
    Value level = readLevelText(R"(
level 10203      # a comment
moves 20
colors green red:0.5
stars 1 2 3
targets stone:all chip.red:12
queue chip.blue timer_bomb.red:9
spawn timer_bomb 0.05 9
belt_jump 0 1 2 1

T = timer_bomb.blue value=9 + paving2 + walls tr
C = cage + two_colors color=0:3
D = case makes=row_bomb.red + bare
O = spawner

board
T . _
x C D
O 3 .
)");
    EXPECT_EQ(level["width"].toInt(), 3);
    EXPECT_EQ(level["height"].toInt(), 3);
    EXPECT_EQ(level["targets"][0].toText(), "111:-1");
    EXPECT_EQ(level["targets"][1].toText(), "3:12");
    EXPECT_EQ(level["objectsAvailable"][1].toText(), "3:0.5");
    EXPECT_EQ(level["fqueue"][1]["type"].toInt(), 43);
    EXPECT_EQ(level["spawn"][0]["prc"].toReal(), 0.05);
    EXPECT_EQ(level["belt"][0]["to"][0].toInt(), 2);

    Value corner = level["matrix"][0][0];
    EXPECT_EQ(corner["object"]["type"].toInt(), 45);
    EXPECT_EQ(corner["object"]["value"].toInt(), 9);
    EXPECT_EQ(corner["cellObject"]["type"].toInt(), 2002);
    EXPECT_EQ(corner["walls"].size(), 2u);
    EXPECT_TRUE(level["matrix"][2][0]["empty"].isSet());
    EXPECT_TRUE(level["matrix"][0][1]["invisible"].isSet());
    EXPECT_EQ(level["matrix"][1][1]["object"]["color"].toText(), "0:3");
    EXPECT_EQ(level["matrix"][1][1]["topObject"]["type"].toInt(), 1009);
    EXPECT_EQ(level["matrix"][2][1]["topObject"]["data"].toInt(), 53);
    EXPECT_FALSE(level["matrix"][2][1]["object"].isPresent());
    EXPECT_EQ(level["matrix"][0][2]["object"]["type"].toInt(), 7);
    EXPECT_EQ(level["matrix"][1][2]["object"]["type"].toInt(), 3);
}

TEST(LevelText, FaultsNameTheirLine)
{
    const std::string head = "level 1\nmoves 5\ncolors red\nstars 1 2 3\ntargets chip.red:5\n";
    const struct {
        std::string text;
        std::string message;
    } cases[] = {
        {head + "board\n. Q\n", "line 7: \"Q\" is not explained above the board"},
        {head + "board\n. .\n.\n", "line 8: this row has 1 cells, the first one 2"},
        {head + "S = stoen\n", "line 6: no piece is called \"stoen\""},
        {head + "moves many\n", "line 6: \"many\" is no whole number"},
        {head, "the level has no matrix"},
    };
    for (const auto& [text, message] : cases) {
        try {
            readLevelText(text);
            ADD_FAILURE() << "accepted: " << text;
        } catch (const LevelTextError& error) {
            EXPECT_EQ(error.what(), message);
        }
    }
}

TEST(Content, GivesOneReplyForEachLanguage)
{
    const Content content(std::string(PROJECT_ROOT) + "/content");
    for (const char* locale : {"en", "ru", "fr"}) {
        Value reply = content.staticData(locale);
        EXPECT_GT(reply["items"].size(), 200u);
        EXPECT_GT(reply["lang"].size(), 2000u);
        EXPECT_TRUE(Amf3::decode(Amf3::encode(reply))->equalsDeeply(reply));
    }
    EXPECT_EQ(content.staticData("ru")["lang"]["item_1"].toText(), "Монеты");
    EXPECT_GE(content.levels().size(), 10u);
}

}
}
