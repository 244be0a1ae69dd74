#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/pvp/PVPFightController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "social/Queries.h"
#include "tests/kit/OnlineTest.h"
#include "userData/UserData.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {
namespace {

class DuelsOnline : public OnlineTest {
protected:
    void enter()
    {
        startClient();
        ASSERT_TRUE(waitFor([this] { return isLoaded(); }));
        bool isIn = false;
        duels().joinRoom(Callback([&isIn] { isIn = true; }));
        ASSERT_TRUE(waitFor([&isIn] { return isIn; }));
    }
    static UserPVPData& duels() { return *Game::getUser()->getPVP(); }

    Ref<PVPFightData> findFoe()
    {
        Ref<PVPFightData> found;
        Queries::pvpStartGame(false,
                              Callback([&found](const Value& reply) { found = make<PVPFightData>(reply); }));
        EXPECT_TRUE(waitFor([&found] { return bool(found); }));
        return found;
    }
};

// The game is killed in the duel. It can be begun anew, and then it counts.
TEST_F(DuelsOnline, ADuelSurvivesTheEndOfTheGame)
{
    startServer();
    ASSERT_NO_FATAL_FAILURE(enter());
    EXPECT_EQ(duels().getPlayers().size(), 15u);
    EXPECT_TRUE(duels().isFreeGameEnabled());
    const std::string foe = findFoe()->getFoe().getUid();

    ASSERT_NO_FATAL_FAILURE(enter());
    EXPECT_TRUE(duels().isFreeGameEnabled()) << "it was paid for";
    Ref<PVPFightData> found = findFoe();
    EXPECT_EQ(found->getFoe().getUid(), foe);
    EXPECT_FALSE(duels().isFreeGameEnabled());

    Ref<PVPFightController> fight = make<PVPFightController>(found, std::vector<Ref<Item>>());
    fight->start();
    GameFieldController& level = *GameFieldController::getInstance();
    // Points count by the move that brought them.
    level.getStats()->onMoveFinish();
    level.getStats()->onMoveStart();
    level.addScore(10'000'000);
    level.testLose();
    ASSERT_TRUE(waitFor([] { return duels().getCurrentStep() == 2; }));
    EXPECT_EQ(duels().getPlayerById(Game::getUser()->getUid())->getScore(), 10);
}

}
}
