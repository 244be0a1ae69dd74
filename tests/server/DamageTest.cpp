#include "tests/server/ServerTest.h"

#include <algorithm>
#include <fstream>
#include <future>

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

    std::string pageAt(std::streamoff from) const
    {
        std::ifstream file(settings.data / "players.db", std::ios::binary);
        std::string page(PAGE, ' ');
        file.seekg(from);
        file.read(page.data(), PAGE);
        return page;
    }

    int64_t firstPageOf(std::string_view table) const
    {
        Database database(settings.data / "players.db");
        Statement select = database.prepare("SELECT rootpage FROM sqlite_master WHERE name = ?");
        Rows found = select.run(table);
        found.next();
        return found.number(0);
    }

    static constexpr std::streamoff PAGE = 4096;

    TestClient player;
};

TEST_F(Damage, AGuestWhomTheServerLostIsTakenIn)
{
    for (int others = 0; others < 3; ++others)
        player = newPlayer();
    stop();
    std::filesystem::remove_all(settings.data);
    now += 10;
    restart();
    newPlayer();
    EXPECT_EQ(comeBack().player, player.player) << "no newcomer has his number";
    EXPECT_EQ(comeBack().act("info")["action"].toText(), "register");
    EXPECT_FALSE(comeBack().act("info").has("action"));

    player.guestKey = "another";
    EXPECT_TRUE(comeBack().act("info").has("error")) << "the id has an owner now";
}

TEST_F(Damage, ADamagedFileIsSetAsideAndItsPlayersStay)
{
    stop();
    // The pages of the tables behind the players'.
    overwrite(PAGE * 3, std::string(PAGE * 4, 'x'));
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0");
    EXPECT_TRUE(std::filesystem::exists(settings.data / "players.db.aside"));

    stop();
    overwrite(0, std::string(PAGE, 'x'));
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0");
    EXPECT_TRUE(std::filesystem::exists(settings.data / "players.db.aside2"));

    // A letter is wrong where the tables are defined.
    for (const char* text : {"tableplayers", "guest_key"}) {
        stop();
        overwrite(static_cast<std::streamoff>(pageAt(0).find(text)), "x");
        restart();
        EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0") << text;
    }

    // All texts are taken for those of another alphabet.
    stop();
    overwrite(59, "\2");
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0");
}

TEST_F(Damage, WhatTheLostPageDidntHoldIsAllThere)
{
    int64_t guild = 0, race = 0;
    {
        Store store(settings.data);
        EXPECT_TRUE(store.takeOrder("receipt"));
        store.scores().add(1, 2, 3, 4, 5);
        store.duels().add(1, 2, Value::record());
        store.accounts().link("fb", "robin", 3);
        race = store.races().add(1, 2, Value::record({{"week", 1}}));
        guild = store.communities().add();
        store.communities().remove(guild);
    }
    stop();
    overwrite((firstPageOf("damaged_records") - 1) * PAGE, std::string(PAGE, 'x'));
    // And a letter where the duels' table is defined.
    overwrite(static_cast<std::streamoff>(pageAt(0).find("course INTEGER")), "x");
    restart();
    player.moveTo(address);
    EXPECT_FALSE(player.act("online").has("error")) << "the game goes on";
    EXPECT_TRUE(std::filesystem::exists(settings.data / "players.db.aside"));
    Store store(settings.data);
    EXPECT_FALSE(store.takeOrder("receipt")) << "it would count again";
    EXPECT_EQ(store.scores().of(1, 2, 3).score, 4);
    EXPECT_EQ(store.duels().find(1, 0).size(), 1u);
    EXPECT_EQ(store.accounts().ownerOf("fb", "robin"), 3);
    EXPECT_TRUE(store.races().load(race).isPresent());
    EXPECT_GT(store.communities().add(), guild) << "somebody may still know the old one";
}

// One page a player.
TEST_F(Damage, PlayersOnAllSidesOfLostPagesStay)
{
    constexpr int MANY = 100;
    std::vector<Store::Guest> guests;
    {
        Store store(settings.data);
        Transaction transaction = store.begin();
        for (int i = 0; i < MANY; ++i) {
            guests.push_back(store.registerGuest());
            store.savePlayer(std::stoll(guests.back().id.substr(1)), Value(std::string(3000, 'r')));
        }
        transaction.commit();
    }
    stop();
    const auto size = static_cast<std::streamoff>(std::filesystem::file_size(settings.data / "players.db"));
    for (const int page : {MANY / 4, MANY / 2})
        overwrite(size - page * PAGE, std::string(PAGE, 'x'));
    // It leads to all of them.
    overwrite((firstPageOf("players") - 1) * PAGE, std::string(PAGE, 'x'));
    std::filesystem::resize_file(settings.data / "players.db", static_cast<uintmax_t>(size - PAGE));
    restart();
    newPlayer();
    Store store(settings.data);
    const auto found = std::ranges::count_if(
        guests, [&](const auto& guest) { return store.findGuest(guest.id, guest.key).has_value(); });
    EXPECT_GE(found, MANY - 5);
    EXPECT_LT(found, MANY);
}

TEST_F(Damage, ARepairThatBreaksOffLosesNobody)
{
    stop();
    const std::filesystem::path file = settings.data / "players.db", repaired = file.string() + ".repaired";
    overwrite((firstPageOf("damaged_records") - 1) * PAGE, std::string(PAGE, 'x'));
    std::ofstream(repaired) << "half of it";
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0");

    // It was complete, but not yet in its place.
    stop();
    std::filesystem::rename(file, repaired);
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0");
}

TEST_F(Damage, SeveralCopiesOfTheGameGoOnWithOneRepairedFile)
{
    overwrite((firstPageOf("damaged_records") - 1) * PAGE, std::string(PAGE, 'x'));
    auto isKnown = [this] {
        return Store(settings.data).findGuest(player.guestId, player.guestKey).has_value();
    };
    auto other = std::async(std::launch::async, isKnown);
    EXPECT_TRUE(isKnown());
    EXPECT_TRUE(other.get());
    EXPECT_FALSE(std::filesystem::exists(settings.data / "players.db.aside2"));

    // The server had the former one open.
    player.act("flash", {}, "music=1");
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "1");
}

TEST_F(Damage, AFolderThatIsElsewhereForAWhileKeepsWhatIsPlayedMeanwhile)
{
    const std::filesystem::path elsewhere = folder.path / "elsewhere";
    std::filesystem::rename(settings.data, elsewhere);
    EXPECT_FALSE(player.act("flash", {}, "music=1").has("error"));
    stop();
    std::filesystem::rename(elsewhere, settings.data);
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "1");
}

// It leads to rows which are gone.
TEST_F(Damage, AnIndexThatDoesntFitItsTableIsRepaired)
{
    stop();
    const std::streamoff index = (firstPageOf("sessions_of_player") - 1) * PAGE;
    const std::string former = pageAt(index);
    restart();
    for (int logins = 0; logins < 12; ++logins)
        comeBack();
    stop();
    overwrite(index, former);
    restart();
    EXPECT_EQ(comeBack().act("info")["user"]["flash"]["music"].toText(), "0");
    EXPECT_TRUE(std::filesystem::exists(settings.data / "players.db.aside"));
}

// His guild, his friends and his accounts outside know him by it.
TEST_F(Damage, WhoeverWasLostKeepsHisNumber)
{
    stop();
    overwrite((firstPageOf("players") - 1) * PAGE, std::string(PAGE, 'x'));
    restart();
    EXPECT_NE(newPlayer().player, player.player);
    TestClient back = comeBack();
    EXPECT_EQ(back.player, player.player);
    EXPECT_EQ(back.act("info")["action"].toText(), "register");
    player.guestKey = "another";
    EXPECT_TRUE(comeBack().act("info").has("error"));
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
