#include "platform/data/Compression.h"
#include "tests/server/PlayTest.h"

#include <fstream>

namespace quenbrook::server {
namespace {

TEST(Signature, IsMadeOfDecodedValuesSortedAsWholePairs)
{
    const Variables query =
        readQuery("action=server&auth_key=ak/1+%3D&cl=&cw=&fv=1.2.3&noparts=1&rnd=12345678&seq=1&"
                  "sig=0dce412edf66611bc4d2fb69d19dd934&sn=wtf&tm=0&uid=1001");
    EXPECT_EQ(query.at("auth_key"), "ak/1+=");
    EXPECT_EQ(signatureOf(query, "test-signing-key"), query.at("sig"));
    EXPECT_EQ(readForm("fn=J%C3%BCrgen+M&ln=")["fn"], "Jürgen M");
}

TEST_F(ServerTest, ANewInstallationGetsIntoTheGame)
{
    std::ofstream(settings.art / "files_meta.json") << R"({"img/logo.png": 1700000000})";
    std::ofstream(settings.art / "logo.png") << "picture";
    restart();
    TestClient client = newClient();
    client.start();

    const Value server = client.act("server", {{"noparts", "1"}});
    EXPECT_EQ(server["server"].toText(), address);
    EXPECT_EQ(server["data_type"].toInt(), 1);

    client.act("getdata", {{"data", "data_ru.zip"}, {"lang", "ru"}});
    Variables query = {{"action", "getdata"}, {"data", "data_ru.zip"}, {"lang", "ru"}};
    Bytes file = client.send("api.php", query, "");
    ASSERT_TRUE(Compression::inflate(file));
    const Value data = *Amf3::decode(file);
    EXPECT_EQ(data["lang"]["item_1"].toText(), "Монеты");
    EXPECT_EQ(data["urlvers"]["part"][0]["tm"].toInt(), 1700000000);

    const Value info = client.act("info");
    EXPECT_EQ(info["action"].toText(), "register");
    EXPECT_EQ(info["tm"].toInt(), now);
    EXPECT_TRUE(info["fstssk"].isSet());
    EXPECT_EQ(info["user"]["level"].toInt(), 1);
    EXPECT_EQ(info["user"]["items"]["1"].toInt(), 200);
    EXPECT_EQ(info["user"]["maps"]["id:1"].toInt(), 1);
    EXPECT_EQ(info["user"]["maps"]["lid:1"].toInt(), 10101);
    EXPECT_FALSE(info["user"]["maps"].has("id:2"));
    for (const char* part :
         {"energy", "tmenrg", "maxenrg", "addenrg", "flash", "regtm", "area", "mapmode", "quests"})
        EXPECT_TRUE(info["user"].has(part)) << part;

    httplib::Client http(address.substr(0, address.size() - 1));
    EXPECT_EQ(http.Get("/art/logo.png?v=1700000000")->body, "picture");
}

TEST_F(ServerTest, AnAccountOutlivesTheServer)
{
    TestClient client = newPlayer();
    client.act("flash", {}, "area_id=2&music=0");
    client.act("uname", {{"sex", "1"}}, "fn=%D0%9E%D0%BB%D1%8F");
    client.act("uname", {{"avatar", address + "art/img/avatars/3.png"}});
    restart();

    TestClient later = newClient();
    later.guestId = client.guestId;
    later.guestKey = client.guestKey;
    later.start();
    // What a guest's network knows, told at each start.
    later.act("uname", {{"sex", "2"}, {"avatar", ""}, {"birthday", ""}}, "fn=&ln=");
    later.act("uname", {{"avatar", "https://network/photo.png"}}, "fn=&ln=");
    const Value info = later.act("info");
    EXPECT_FALSE(info.has("action"));
    EXPECT_EQ(info["user"]["avatar"].toText(), "img/avatars/3.png");
    EXPECT_EQ(info["user"]["flash"]["area_id"].toText(), "2");
    EXPECT_EQ(info["user"]["fn"].toText(), "Оля");
}

// The game shows it from level 5 on.
TEST_F(PlayTest, NewsIsToldUntilItWasShownOnce)
{
    EXPECT_TRUE(player.act("info").has("news"));
    setLevel(5);
    EXPECT_TRUE(player.act("info").has("news"));
    EXPECT_FALSE(player.act("info").has("news"));
}

}
}
