/*
 * Checks what the game knows of another player: level results read from a record with text keys,
 * and a player object that exists before its profile arrives. The tests build these objects
 * directly and borrow static data and the game's own user from the fixture.
 */
#include "global/GameTimer.h"
#include "staticData/levels/Levels.h"
#include "tests/player/PlayerTest.h"
#include "userData/friends/OtherPlayer.h"
#include "userData/friends/UserLevels.h"

namespace quenbrook {
namespace {

using OtherPlayers = PlayerTest;

TEST_F(OtherPlayers, HaveResultsOnLevels)
{
    Game::getStaticData()->getLevels()->update(Value::record({{"id", 5}}));
    GameTimer::update(NOW);
    UserLevels levels;
    UserLevel* level = levels.getById(5);
    ASSERT_TRUE(level);
    // The text "3:1200" gives 3 stars and a best score of 1200, while "5:tm" is an end time, so
    // NOW + 600 leaves 600. Level 99999 and the junk key must add no stars.
    levels.update(Value::record(
        {{"levels", Value::record({{"5", "3:1200"}, {"5:tm", NOW + 600}, {"99999", "3:1"}, {"junk", 1}})}}));
    EXPECT_EQ(levels.getStars(), 3);
    EXPECT_EQ(level->getBestScrore(), 1200);
    EXPECT_TRUE(level->isFinished());
    EXPECT_EQ(level->getTimeLeft(), 600);
    levels.update(Value::record({{"episodes", 1}}));
    EXPECT_EQ(levels.getStars(), 3);
}

TEST_F(OtherPlayers, MayStillBeUnknown)
{
    const Ref<OtherPlayer> player = make<OtherPlayer>();
    EXPECT_EQ(player->getFullName(), " ");
    EXPECT_FALSE(player->isMe());
    player->setProfile(make<Profile>(Game::getUser()->getUid(), "Mila"));
    EXPECT_EQ(player->getFirstName(), "Mila");
    EXPECT_TRUE(player->isMe());
}

}
}
