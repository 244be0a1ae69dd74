/*
 * Checks how accounts of outside networks and typed codes lead several installations to one game.
 * The helpers send requests to auth.php in the name of a client: ask only looks up whose game an
 * account leads to, while link moves the client there. The fixture has two installations, player
 * and other, and tests add a third to see what a newcomer finds. Time is moved by changing now,
 * and gameOf starts a client again to see which game it really loads.
 */
#include "platform/data/LoginToken.h"
#include "tests/server/PlayTest.h"

namespace quenbrook::server {
namespace {

// Games that their players reach from several devices.
class Accounts : public PlayTest {
protected:
    // The token carries its network, so one made for "vk" is refused when it is sent as "fb".
    static std::string robin(const char* network = "fb")
    {
        return LoginToken::make(network, "robin", "network");
    }
    // The guest id and key show which installation is asking. A reply that can't be decoded
    // becomes an empty value, so a check on it fails instead of throwing.
    Value link(TestClient& client, const std::string& network, const std::string& token, Variables more = {})
    {
        more.insert({{"muid", client.guestId},
                     {"mauth_key", client.guestKey},
                     {"auth_sn", network},
                     {"auth_token", token}});
        return Amf3::decode(client.send("auth.php", more, "")).value_or(Value());
    }
    // An account that leads nowhere yet is tied to the asker's own game by this. For one that is
    // already tied, the asker's game stays as it was.
    Value ask(TestClient& client, const std::string& network, const std::string& token)
    {
        return link(client, network, token, {{"info", "1"}});
    }
    // Whose game an installation loads.
    static std::string gameOf(TestClient& client)
    {
        client.start();
        return client.player;
    }
    std::string newCode() { return player.act("infokeyprofile")["user"]["pkey"]["key"].toText(); }

    TestClient other = newPlayer();
};

TEST_F(Accounts, LeadToTheGameThatTheyWereLinkedTo)
{
    setLevel(12);
    player.act("uname", {{"fn", "Robin"}});
    const std::string first = player.player, second = other.player;
    // The first to ask ties the account to the game, so the answer is the player's own id.
    EXPECT_EQ(ask(player, "fb", robin())["user"]["uid"].toText(), first);
    const Value found = ask(other, "fb", robin())["user"];
    EXPECT_EQ(found["uid"].toText(), first);
    EXPECT_EQ(found["un"].toText(), "Robin");
    EXPECT_EQ(found["level"].toInt(), 12);
    EXPECT_EQ(found["rt"].toInt(), now);
    EXPECT_EQ(gameOf(other), second) << "only asked so far";

    const Value linked = link(other, "fb", robin());
    EXPECT_EQ(linked["uid"].toText(), first);
    EXPECT_EQ(gameOf(other), first);
    EXPECT_EQ(gameOf(player), first);
    // The links have to outlive the server. Both clients are pointed at its address again before
    // they go on.
    restart();
    player.moveTo(address);
    other.moveTo(address);
    EXPECT_EQ(gameOf(other), first);
    EXPECT_EQ(other.act("info")["user"]["level"].toInt(), 12);
    // From there a second account leads to the same game.
    ask(other, "vk", robin("vk"));
    TestClient third = newPlayer();
    EXPECT_EQ(ask(third, "vk", robin("vk"))["user"]["uid"].toText(), first);
}

// The player may also keep his game and have the account lead there.
TEST_F(Accounts, OfTheGamesServiceChangeTheirGame)
{
    ask(player, "gpg", robin("gpg"));
    const std::string second = other.player;
    // With "reverse" the client stays in its game and the account is moved to it. Without it, the
    // client would move to the account's game.
    EXPECT_EQ(link(other, "gpg", robin("gpg"), {{"reverse", "1"}})["uid"].toText(), second);
    TestClient third = newPlayer();
    EXPECT_EQ(ask(third, "gpg", robin("gpg"))["user"]["uid"].toText(), second);
    EXPECT_NE(gameOf(player), second);
}

// It logs in by itself: a new device may do so before the old one does.
TEST_F(Accounts, OfTheGamesServiceLeadToTheGameThatWasPlayed)
{
    const std::string fresh = other.player, older = player.player;
    EXPECT_EQ(ask(other, "gpg", robin("gpg"))["user"]["uid"].toText(), fresh);
    setLevel(30);
    // The account was tied to a game that nobody had played, so it passes to the game at level 30.
    // The other device finds the same game from then on.
    EXPECT_EQ(ask(player, "gpg", robin("gpg"))["user"]["uid"].toText(), older);
    EXPECT_EQ(ask(other, "gpg", robin("gpg"))["user"]["uid"].toText(), older);
    // Two that were played are the player's to choose.
    TestClient third = newPlayer();
    // The level is set for whichever client is in player, so the third takes that place to become
    // a played game. Level 40 is above 30, yet the account stays with the older game.
    std::swap(player, third);
    setLevel(40);
    EXPECT_EQ(ask(player, "gpg", robin("gpg"))["user"]["uid"].toText(), older);
}

TEST_F(Accounts, OpenToNobodyElse)
{
    ask(player, "fb", robin());
    const std::string own = other.player;
    // In turn: a bare name, a token of another network, one made with an empty last argument, no
    // token, and a good one with a sign added.
    for (const std::string& token : {std::string("robin"), robin("vk"), LoginToken::make("fb", "robin", ""),
                                     std::string(), robin() + "0"})
        for (const char* info : {"1", ""}) {
            const Value reply = link(other, "fb", token, {{"info", info}});
            EXPECT_TRUE(reply["info"].isPresent());
            // A refusal holds the "info" entry alone, so it gives away neither a game's id nor its
            // player, both when asking and when linking.
            EXPECT_EQ(reply.size(), 1u);
        }
    other.guestKey = "guessed";
    EXPECT_EQ(link(other, "fb", robin())["error"].toText(), "Err auth");
}

TEST_F(Accounts, AreReachedWithACodeOnceAndForAWhile)
{
    const std::string first = player.player;
    const std::string old = newCode(), code = newCode();
    EXPECT_LE(code.size(), 15u);
    EXPECT_TRUE(ask(other, "okmm", old)["info"].isPresent()) << "only the newest holds";
    // Codes hold for 14 minutes here and no longer after 16 below, so the limit lies between the
    // two.
    now += 14 * 60;
    // People type codes carelessly: a space in front, the first dash left out and small letters
    // must still be understood.
    std::string typed = " " + code;
    typed.erase(typed.find('-'), 1);
    std::ranges::transform(typed, typed.begin(), [](unsigned char sign) { return std::tolower(sign); });
    EXPECT_EQ(ask(other, "okmm", typed)["user"]["uid"].toText(), first);
    // Asking does not use the code up, but linking does. The installation that used it may repeat
    // the request and gets the same answer, while a third one is refused.
    EXPECT_EQ(link(other, "okmm", typed)["uid"].toText(), first);
    EXPECT_EQ(link(other, "okmm", typed)["uid"].toText(), first) << "the answer may have been lost";
    EXPECT_EQ(gameOf(other), first);

    TestClient third = newPlayer();
    EXPECT_TRUE(ask(third, "okmm", code)["info"].isPresent()) << "used up";
    const std::string late = newCode();
    now += 16 * 60;
    EXPECT_TRUE(ask(third, "okmm", late)["info"].isPresent());
}

}
}
