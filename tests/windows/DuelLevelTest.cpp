/*
 * Plays whole duels of two levels against a recorded opponent and checks scores, moves and the
 * final report. start() builds the fight from the server's own level content. The tests then push
 * the current level on with addScore(), testWin(), testLose() and onLose(), or let a simulated
 * player make the moves. However a duel ends, "pvpend" has to be sent just once. The levels change
 * during a fight, so level() asks for the present one each time.
 */
#include "game/BoostTarget.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/pvp/PVPFightController.h"
#include "global/mobile/Mobile.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/PVPProgressPanel.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "platform/data/Amf3.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "server/content/Content.h"
#include "server/rules/DuelRuns.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/board/SensiblePlayer.h"
#include "tests/kit/WindowTest.h"

namespace quenbrook {
namespace {

class DuelLevels : public WindowTest {
protected:
    explicit DuelLevels(int width = 1600, int height = 900) : WindowTest(width, height) {}

    // Two levels, on which the opponent had these totals.
    static Ref<PVPFightController> start(int turns = 5)
    {
        // The path is relative, so the tests have to run where the "content" directory lies.
        const server::Content content("content");
        const Value levels = Value::list({content.levels().at(10101), content.levels().at(10501)});
        // The opponent's total after each move, the same for both levels. The first entry is the
        // state before any move.
        const Value run = Value::record({{"scs", Value::list({0, 100, 900, 1500})}});
        return make<PVPFightController>(
            make<PVPFightData>(Value::record(
                {{"league", Value::record({{"ud", Value::record({{"uid", "900001"}, {"fn", "Mila"}})},
                                           {"ld", levels},
                                           {"lr", Value::list({run, run})},
                                           {"lt", Value::record({{"turns", turns}, {"ll", 0}})}})}})),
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
    // The player has not moved yet, but the opponent already shows entry 1 of the totals, 100, and
    // not entry 0.
    EXPECT_EQ(fight->getFoeCurrentScore(), 100) << "a move ahead";
    EXPECT_EQ(level().getStats()->getMovesLeft(), 5);

    level().addScore(400);
    level().testWin(false);
    play(8);
    // The second level counts double, and it starts with a full budget of 5 moves again.
    EXPECT_EQ(level().getScoreMult(), 2);
    EXPECT_EQ(fight->getMyCurrentScore(), 400);
    EXPECT_EQ(level().getStats()->getMovesLeft(), 5);
    picture("duel_level_2");

    level().addScore(5000);
    level().testLose();
    play(3);
    // The 400 of the first level, and 5000 times 2 from the second, make 10400.
    EXPECT_EQ(fight->getMyCurrentScore(), 10400);
    ASSERT_EQ(sent("pvpend").size(), 1u);
    picture("duel_level_end");
}

TEST_F(DuelLevels, MovesMayBeBoughtUntilTheResultIsReported)
{
    // The reply is held back for 20 seconds, so the duel stays reported but unanswered while the
    // test tries to disturb it.
    transport->answer("action=pvpend&", {.delay = 20});
    Ref<PVPFightController> fight = start();
    fight->start();
    play(8);
    level().testLose();
    EXPECT_EQ(level().getPhase(), LevelPhase::RESCUE);
    waitForWindow();
    // Calls the purchase directly on the window that offers it. The phase goes from RESCUE through
    // REFILL to IDLE, and then the moves can be used.
    GameTargetsFailWindow2::getInstance()->onBuyItem(
        *Game::getStaticData()->getItems()->getByModelId("AddMoves"));
    EXPECT_EQ(level().getPhase(), LevelPhase::REFILL);
    play(3);
    EXPECT_EQ(level().getPhase(), LevelPhase::IDLE);
    EXPECT_EQ(level().getStats()->getMovesLeft(), 5);

    level().testLose();
    waitForWindow();
    // Declining the moves is what ends the duel and sends the report.
    tap("btn_close");
    EXPECT_EQ(level().getPhase(), LevelPhase::OVER);
    // The server takes its time.
    level().testLose();
    level().testWin(false);
    // Losing, winning and the back button come while the report is under way. None may open a
    // window or send a second one.
    Mobile::getUtils()->clickBackButton();
    play(3);
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(sent("pvpend").size(), 1u);
}

TEST_F(DuelLevels, NobodyBuysMovesForADeadBoard)
{
    Ref<PVPFightController> fight = start();
    fight->start();
    play(8);
    // It died in the last move.
    level().getStats()->setMoves(0);
    // The moves are at 0, which would usually bring the offer to buy more. Here the level is lost
    // for another reason, so the report goes out at once.
    level().onLose(false, false);
    waitForWindow();
    EXPECT_FALSE(GameTargetsFailWindow2::getInstance());
    EXPECT_EQ(sent("pvpend").size(), 1u);
}

class DuelLevelsUpright : public DuelLevels {
protected:
    DuelLevelsUpright() : DuelLevels(720, 1280) {}
};

TEST_F(DuelLevelsUpright, ThePhoneMayBeTurned)
{
    Ref<PVPFightController> fight = start();
    fight->start();
    play(8);
    // From upright to wide and back. The second turn shows that the layout also recovers its first
    // shape.
    for (const auto& [width, height] : {std::pair(1280, 720), {720, 1280}}) {
        runtime->nativeStage().resize(width, height);
        play(0.5);
        picture("duel-level-" + std::to_string(height));
        const Stage& stage = *Game::getStage();
        const Rectangle board = level().getCanvas()->getBounds(&stage);
        const auto& progress =
            dynamic_cast<Clip&>(*level().getContainer()->getPvpProgressPanel()->getChildAt(0));
        for (const char* side : {"my.ava", "foe.ava"}) {
            const Rectangle place = progress.need(side).getBounds(&stage);
            EXPECT_TRUE(place.x >= 0 && place.right() <= stage.stageWidth()) << side;
            // The faces must not cover the board. Lying left of it or above it both will do, so
            // the check fits either shape.
            EXPECT_TRUE(place.right() <= board.x || place.bottom() <= board.y) << side;
        }
    }
}

// A boost opens each level. What it brings counts on both sides.
TEST_F(DuelLevels, TheServerCountsWhatThePlayerSees)
{
    // With 25 turns the fight gets past the first level, which the check for more than one report
    // needs.
    Ref<PVPFightController> fight = start(25);
    fight->start();
    SensiblePlayer player(7);
    Item& boost = *Game::getStaticData()->getItems()->getBoostRow();
    const GameFieldController* opened = nullptr;
    // The limit ends the loop if the duel never does. The report is the usual way out.
    for (int turn = 0; turn < 5000 && sent("pvpend").empty(); ++turn) {
        play(0.5);
        // Nobody buys moves.
        if (topWindow())
            topWindow()->hide();
        GameFieldController* current = GameFieldController::getInstance();
        // This has to come before the exchange below. Otherwise a level still locked would be
        // noted as opened and never get its boost.
        if (!current || current->isFinished() || current->getCanvas()->isLocked())
            continue;
        // Stores the present level and compares it with the one stored before. If they are the
        // same, the boost was already used here and the player moves. If not, the level is new and
        // the boost comes first.
        if (std::exchange(opened, current) == current) {
            player.move(*current);
            continue;
        }
        current->onBoostStartUse(boost, {});
        current->onBoostUsed(boost,
                             {.cell = Ref(current->getCanvas()->getMatrix()->getCell(4, 4)), .objects = {}});
    }
    play(3);
    ASSERT_EQ(sent("pvpend").size(), 1u);
    // The list of levels is in the encoded body, so the raw request is needed here and not the
    // variables that sent() gives.
    const auto request = std::ranges::find_if(
        transport->sent, [](const auto& one) { return one.address.find("pvpend") != std::string::npos; });
    const Value reports = (*Amf3::decode(bytesOf(request->body)))["sts"];
    EXPECT_GT(reports.size(), 1u);
    // The server's rules add up the reported levels, and the sum has to equal the score the game
    // named in the same request.
    EXPECT_EQ(std::to_string(server::earnedIn(reports)), sent("pvpend")[0]["sc"]);
}

}
}
