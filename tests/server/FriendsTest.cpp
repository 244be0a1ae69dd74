#include "tests/server/PlayTest.h"

namespace quenbrook::server {
namespace {

using Friends = PlayTest;

TEST_F(Friends, AreKnownWhenTheyPlay)
{
    const Value known = player.act("frnd", {}, "fids=900001,nobody,900006")["fids"];
    EXPECT_EQ(known.size(), 2u);
    EXPECT_EQ(known["900001"]["un"].toText(), "Mila");
    EXPECT_EQ(known["900001"]["level"].toInt(), 88);
    EXPECT_LE(known["900001"]["rt"].toInt(), now);
}

TEST_F(Friends, RemindOnlyOfWhatThePlayerWants)
{
    const Value before = state();
    EXPECT_EQ(before["notif"]["1"]["en"].toInt(), 1);
    EXPECT_EQ(before["notif_tm"]["sh"].toInt(), 10);
    auto choose = [&](const char* kinds, const char* hours) {
        player.act("setnotif", {{"notif", kinds}, {"notif_tm", hours}});
        const Value user = state();
        std::string on;
        for (const auto& [id, kind] : user["notif"].entries())
            on += kind["en"].toInt() > 0 ? id : "";
        return on + " " + user["notif_tm"]["sh"].toText() + "-" + user["notif_tm"]["eh"].toText();
    };
    EXPECT_EQ(choose("1:0|3:1", "9:17"), "23467 9-17");
    EXPECT_EQ(choose("", "0:24"), "23467 0-24");
    EXPECT_EQ(choose("7:0|99:1|x|1:1:1", "20:8"), "2346 0-24");
    EXPECT_EQ(state()["notif"].size(), before["notif"].size());
}

}
}
