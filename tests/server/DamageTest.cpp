#include "tests/server/ServerTest.h"

#include <fstream>

namespace quenbrook::server {
namespace {

// What happens to a device, and what its player finds afterwards.
class Damage : public ServerTest {
protected:
    Damage() : player(newPlayer()) { player.act("flash", {}, "music=0"); }

    // The same installation, started again.
    TestClient comeBack()
    {
        TestClient client = newClient();
        client.guestId = player.guestId;
        client.guestKey = player.guestKey;
        client.start();
        return client;
    }
    void overwrite(std::streamoff from, const std::string& content) const
    {
        std::fstream file(settings.data / "players.db", std::ios::binary | std::ios::in | std::ios::out);
        file.seekp(from);
        file << content;
    }

    TestClient player;
};

TEST_F(Damage, AGuestWhomTheServerLostIsTakenIn)
{
    stop();
    std::filesystem::remove_all(settings.data);
    restart();
    EXPECT_EQ(comeBack().act("info")["action"].toText(), "register");
    EXPECT_FALSE(comeBack().act("info").has("action"));

    player.guestKey = "another";
    EXPECT_TRUE(comeBack().act("info").has("error")) << "the id has an owner now";
}

TEST_F(Damage, ADamagedFileIsSetAsideAndItsPlayersStay)
{
    stop();
    // The pages of the tables behind the players'.
    const std::streamoff page = 4096;
    overwrite(page * 3, std::string(page * 4, 'x'));
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0");
    EXPECT_TRUE(std::filesystem::exists(settings.data / "players.db.aside"));

    stop();
    overwrite(0, std::string(page, 'x'));
    restart();
    EXPECT_EQ(comeBack().act("info")["action"].toText(), "register");
    EXPECT_TRUE(std::filesystem::exists(settings.data / "players.db.aside2"));
}

TEST_F(Damage, WithoutAPlaceForPlayersItSaysSoUntilThereIsOne)
{
    stop();
    std::filesystem::remove_all(settings.data);
    std::ofstream(settings.data) << "no folder";
    restart();
    httplib::Client http(address.substr(0, address.size() - 1));
    const std::string request = "/reg_guest.php?sig=" + signatureOf({}, settings.signingKey);
    EXPECT_EQ(http.Post(request)->status, 507);
    std::filesystem::remove(settings.data);
    EXPECT_EQ(http.Post(request)->status, 200);
}

TEST_F(Damage, AClockThatWasAheadTakesNoEnergyForLong)
{
    const int64_t day = 86400;
    now += day;
    player = newPlayer();
    now -= day;
    EXPECT_EQ(comeBack().act("info")["user"]["energy"].toReal(), static_cast<double>(now));
}

}
}
