#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/pvp/PVPFightController.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "server/content/Content.h"
#include "tests/kit/WindowTest.h"

namespace quenbrook {
namespace {

class DuelLevels : public WindowTest {
protected:
    // Two levels, on which the opponent had these totals.
    static Ref<PVPFightController> start()
    {
        const server::Content content("content");
        const Value levels = Value::list({content.levels().at(10101), content.levels().at(10501)});
        const Value run = Value::record({{"scs", Value::list({0, 100, 900, 1500})}});
        return make<PVPFightController>(
            make<PVPFightData>(Value::record(
                {{"league", Value::record({{"ud", Value::record({{"uid", "900001"}, {"fn", "Mila"}})},
                                           {"ld", levels},
                                           {"lr", Value::list({run, run})},
                                           {"lt", Value::record({{"turns", 5}, {"ll", 0}})}})}})),
            std::vector<Ref<Item>>());
    }
    static GameFieldController& level() { return *GameFieldController::getInstance(); }
};

TEST_F(DuelLevels, AWonLevelLeadsToTheNextAndASpentBudgetEndsTheDuel)
{
    answer("pvpend", Value::record({{"user", Value::record({{"league", Value::record({{"st", 1}})}})}}));
    Ref<PVPFightController> fight = start();
    fight->start();
    play(8);
    picture("duel_level");
    EXPECT_EQ(fight->getFoeCurrentScore(), 100) << "a move ahead";
    EXPECT_EQ(level().getStats()->getMovesLeft(), 5);

    level().addScore(400);
    level().testWin(false);
    play(8);
    EXPECT_EQ(level().getScoreMult(), 2);
    EXPECT_EQ(fight->getMyCurrentScore(), 400);
    EXPECT_EQ(level().getStats()->getMovesLeft(), 5);
    picture("duel_level_2");

    level().addScore(5000);
    level().testLose();
    play(3);
    EXPECT_EQ(fight->getMyCurrentScore(), 10400);
    ASSERT_EQ(sent("pvpend").size(), 1u);
    picture("duel_level_end");
}

}
}
