/*
 * Buys and trains pets through the server's actions and reads the results back from ranim in the
 * player's state. Its keys are id:pet for an owned pet, lvl:pet:discipline for a level and
 * tm:pet:discipline for the time a training ends, which is 0 once it was hurried or broken off. A
 * training raises the level at once and takes biscuits; until its time has come it can be hurried
 * for gems or broken off. The tests move now to let it end.
 */
#include "server/player/Player.h"
#include "tests/server/PlayTest.h"

namespace quenbrook::server {
namespace {

constexpr int GEM = 2;
constexpr int BISCUIT = 10;

class PetsTest : public PlayTest {
protected:
    Value pets() { return state()["ranim"]; }
    int count(int item) { return state()["items"][item].toInt(); }
    Value train(int pet, int discipline)
    {
        return player.act("raceanimupgr",
                          {{"id", std::to_string(pet)}, {"type", std::to_string(discipline)}});
    }
};

TEST_F(PetsTest, EachPetIsPaidOnce)
{
    own(COINS, 2000);
    EXPECT_EQ(player.act("raceaniminit", {{"id", "1"}})["user"]["ranim"]["id:1"].toInt(), 1);
    EXPECT_EQ(count(COINS), 2000) << "the first is free";
    player.act("raceaniminit", {{"id", "2"}});
    EXPECT_EQ(count(COINS), 500);

    // 2 is owned already; a refusal must neither cost coins nor leave an entry behind.
    for (const char* refused : {"2", "3", "0", "9"})
        EXPECT_TRUE(player.act("raceaniminit", {{"id", refused}})["error"].isSet()) << refused;
    EXPECT_EQ(count(COINS), 500);
    EXPECT_EQ(pets().size(), 2u);
}

TEST_F(PetsTest, ATrainingTakesItsTimeWhateverHappensToTheServer)
{
    own(BISCUIT, 15);
    player.act("raceaniminit", {{"id", "1"}});
    const Value begun = train(1, 2)["user"]["ranim"];
    EXPECT_EQ(begun["id:1"].toInt(), 1) << "clients pass over a pet that isn't named";
    EXPECT_EQ(begun["lvl:1:2"].toInt(), 2);
    EXPECT_EQ(begun["tm:1:2"].toUint(), now + 600);
    EXPECT_EQ(count(BISCUIT), 10);
    // The same request again must not charge again, as the 10 biscuits after the restart show.
    player.repeat();
    EXPECT_TRUE(train(1, 3)["error"].isSet()) << "one at a time";

    restart();
    player.moveTo(address);
    // One second short of the 600. The next second ends it, as the end time itself counts as over,
    // and level 3 then takes the remaining 10 biscuits.
    now += 599;
    EXPECT_TRUE(train(1, 2)["error"].isSet());
    EXPECT_EQ(count(BISCUIT), 10);
    now += 1;
    EXPECT_EQ(train(1, 2)["user"]["ranim"]["lvl:1:2"].toInt(), 3);
    EXPECT_EQ(count(BISCUIT), 0);
    now += 100000;
    EXPECT_TRUE(train(1, 2)["error"].isSet()) << "no biscuits left";
}

TEST_F(PetsTest, OnlyWhatThereIsCanBeTrained)
{
    own(BISCUIT, 1000);
    EXPECT_TRUE(train(1, 1)["error"].isSet()) << "not bought";
    player.act("raceaniminit", {{"id", "1"}});
    for (int discipline : {0, 5, -1})
        EXPECT_TRUE(train(1, discipline)["error"].isSet()) << discipline;
    // A new pet is at level 1, so nine trainings reach 10, the highest.
    for (int level = 2; level <= 10; ++level) {
        EXPECT_EQ(train(1, 1)["user"]["ranim"]["lvl:1:1"].toInt(), level);
        now += 86400;
    }
    EXPECT_TRUE(train(1, 1)["error"].isSet()) << "it knows everything";
}

TEST_F(PetsTest, TheServerReckonsWhatHurryingCosts)
{
    own(BISCUIT, 1000);
    own(GEM, 100);
    player.act("raceaniminit", {{"id", "1"}});
    for (int level = 2; level <= 5; ++level) {
        train(1, 1);
        now += 7200;
    }
    // Four hours, 7 gems
    train(1, 1);
    now += 7200;
    const Variables training = {{"id", "1"}, {"type", "1"}, {"c", "0"}};
    const Value ended = player.act("raceanimforce", training)["user"];
    // Two of the four hours are left, half of 7 gems, which is 3.5 and rounds up to 4: 100 - 4.
    EXPECT_EQ(ended["items"][GEM].toInt(), 96);
    EXPECT_EQ(ended["ranim"]["tm:1:1"].toInt(), 0);
    EXPECT_EQ(pets()["lvl:1:1"].toInt(), 6);
    player.act("raceanimforce", training);
    EXPECT_EQ(count(GEM), 96) << "it had ended";

    own(GEM, 0);
    train(1, 1);
    EXPECT_TRUE(player.act("raceanimforce", training)["error"].isSet());
    // Without the gems the training goes on as it was.
    EXPECT_GT(pets()["tm:1:1"].toUint(), now);
}

TEST_F(PetsTest, WhoBreaksATrainingOffLosesOnlyTheTime)
{
    own(BISCUIT, 20);
    player.act("raceaniminit", {{"id", "1"}});
    train(1, 4);
    now += 300;
    const Variables training = {{"id", "1"}, {"type", "4"}};
    const Value back = player.act("raceanimupgrcalcel", training)["user"];
    EXPECT_EQ(back["ranim"]["lvl:1:4"].toInt(), 1);
    EXPECT_EQ(back["ranim"]["tm:1:4"].toInt(), 0);
    EXPECT_EQ(back["items"][BISCUIT].toInt(), 20);

    player.act("raceanimupgrcalcel", training);
    EXPECT_EQ(count(BISCUIT), 20);
    train(1, 4);
    // After the full 600 seconds there is nothing to break off, so the 5 biscuits it cost aren't
    // returned.
    now += 600;
    player.act("raceanimupgrcalcel", training);
    EXPECT_EQ(pets()["lvl:1:4"].toInt(), 2) << "what was learned stays";
    EXPECT_EQ(count(BISCUIT), 15);
}

}
}
