#include "customDisplayObjects/ClipAnim.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "global/controllers/MainController.h"
#include "global/mobile/Mobile.h"
#include "gui/MapPreloader.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/SkipMegaBoomText.h"
#include "otherutils/EventController.h"
#include "platform/runtime/NativeStage.h"
#include "tests/board/SensiblePlayer.h"
#include "tests/windows/LevelRoom.h"

#include <set>

namespace quenbrook {
namespace {

enum class Deed { SWAP, PICK, PUT_BACK, USE, SKIP, BACK_KEY, EXIT, SHOP, PAUSE, BOMB, WIN, LOSE };

constexpr const char* names[] = {"swap",    "pick a boost", "put it back",    "use it",
                                 "skip",    "back key",     "exit",           "shop",
                                 "a pause", "a bomb",       "a tester's win", "a tester's defeat"};

struct Row {
    const char* name;
    LevelPhase phase;
    // Whatever isn't listed changes nothing.
    std::map<Deed, LevelPhase> leads = {};
    // Windows that the player may open.
    std::map<Deed, std::string> opens = {};
};

void PrintTo(const Row& row, std::ostream* out)
{
    *out << row.name;
}

const std::string QUESTION = "LevelExitWindow2";
const std::string SHOP_WINDOW = "BoostAddWindowOffer2";

const Row rows[] = {
    {"Opening", LevelPhase::OPENING},
    {"Idle",
     LevelPhase::IDLE,
     {{Deed::SWAP, LevelPhase::MOVING},
      {Deed::PICK, LevelPhase::AIMING},
      {Deed::WIN, LevelPhase::WON},
      {Deed::LOSE, LevelPhase::RESCUE}},
     {{Deed::BACK_KEY, QUESTION}, {Deed::EXIT, QUESTION}, {Deed::SHOP, SHOP_WINDOW}}},
    {"Aiming",
     LevelPhase::AIMING,
     {{Deed::PUT_BACK, LevelPhase::IDLE},
      {Deed::USE, LevelPhase::MOVING},
      {Deed::WIN, LevelPhase::WON},
      {Deed::LOSE, LevelPhase::RESCUE}},
     {{Deed::BACK_KEY, QUESTION}, {Deed::EXIT, QUESTION}}},
    {"Moving",
     LevelPhase::MOVING,
     {{Deed::BOMB, LevelPhase::RESCUE}},
     {{Deed::BACK_KEY, QUESTION}, {Deed::EXIT, QUESTION}}},
    {"Landing", LevelPhase::LANDING, {{Deed::WIN, LevelPhase::WON}, {Deed::LOSE, LevelPhase::RESCUE}}},
    {"Rescue", LevelPhase::RESCUE},
    {"Refill", LevelPhase::REFILL, {}, {{Deed::BACK_KEY, QUESTION}, {Deed::EXIT, QUESTION}}},
    {"Won", LevelPhase::WON},
    {"Blast", LevelPhase::BLAST, {{Deed::SKIP, LevelPhase::OVER}}},
    {"Over", LevelPhase::OVER},
};

// Each phase of a level with each thing that can happen in it.
class LevelPhases : public LevelRoom, public testing::WithParamInterface<Row> {
protected:
    LevelPhases()
    {
        EventController::addEventListener(Game::getInstance(), CommonWindowEvent::SHOW_START,
                                          Callback([this](Event& event) {
                                              seen.insert(event.dataAs<Ref<CommonWindow>>()->getClassName());
                                          }));
    }

    // A new level, up to there.
    void reach(LevelPhase phase);
    void waitFor(LevelPhase phase)
    {
        for (int turns = 0; turns < 2000 && level().getPhase() != phase; ++turns)
            step();
        ASSERT_EQ(level().getPhase(), phase);
    }
    void act(Deed deed);
    void press(const DisplayObject& object)
    {
        fingers.press(object);
        step();
        fingers.release();
        step();
    }
    void swap();
    // Nobody is stuck: the player's move is awaited, a window asks him something, or he is back on the map.
    void expectAWayOn();
    void leave();

    SensiblePlayer player{7};
    std::set<std::string> seen;
};

void LevelPhases::reach(LevelPhase phase)
{
    if (phase == LevelPhase::OVER) {
        // The server takes its time.
        startFight();
        transport->answer("action=mapend&", {.delay = 4});
        level().testWin(false);
        return waitFor(phase);
    }
    startLevel(phase == LevelPhase::OPENING ? 0.5 : OPENING);
    switch (phase) {
    case LevelPhase::AIMING:
        press(icon(row));
        play(1);
        break;
    case LevelPhase::MOVING:
        swap();
        play(0.1);
        break;
    case LevelPhase::LANDING:
        level().getStats()->setMoves(1);
        // Whatever colour the move takes flies to the targets.
        for (int color = 1; color <= 6; ++color)
            level().getLevel()->getTargets().getNeedObjects().push_back(make<ObjectCount>(color, 50));
        swap();
        waitFor(phase);
        break;
    case LevelPhase::RESCUE:
    case LevelPhase::REFILL:
        level().getStats()->setMoves(0);
        level().testLose();
        waitForOffers();
        if (phase == LevelPhase::REFILL)
            GameTargetsFailWindow2::getInstance()->onBuyItem(
                *Game::getStaticData()->getItems()->getByModelId("AddMoves"));
        break;
    case LevelPhase::WON:
    case LevelPhase::BLAST:
        level().testWin(true);
        waitFor(phase);
        play(0.3);
        break;
    default:
        break;
    }
    ASSERT_EQ(level().getPhase(), phase);
}

void LevelPhases::swap()
{
    if (std::optional<SensiblePlayer::Swap> move = player.choose(level())) {
        fingers.press(*move->first);
        step();
        fingers.moveTo(Fingers::middleOf(*move->second));
        step();
        fingers.release();
        step();
    }
}

void LevelPhases::act(Deed deed)
{
    switch (deed) {
    case Deed::SWAP:
        return swap();
    case Deed::PICK:
        return press(icon(row));
    case Deed::PUT_BACK:
    case Deed::USE:
        if (level().getCurrentBoost())
            press(aiming(deed == Deed::USE ? "apply" : "close"));
        return;
    case Deed::SKIP:
        if (const SkipMegaBoomText* button = level().getCanvas()->getSkipMegaBoomText())
            press(*button);
        return;
    case Deed::BACK_KEY:
        return Mobile::getUtils()->clickBackButton();
    case Deed::EXIT:
        return Game::getMainController()->onGameExit();
    case Deed::SHOP:
        return press(icon(brush));
    case Deed::PAUSE:
        runtime->nativeStage().deactivate();
        step();
        runtime->nativeStage().activate();
        return step();
    case Deed::BOMB:
        // Bombs go off in turns.
        if (level().getPhase() == LevelPhase::MOVING)
            level().onBombBoom();
        return;
    case Deed::WIN:
        return level().testWin(true);
    case Deed::LOSE:
        return level().testLose();
    }
}

void LevelPhases::expectAWayOn()
{
    waitUntil([] {
        const GameFieldController* running = GameFieldController::getInstance();
        const bool isAwaited = running && !running->isFinished() && !running->getCanvas()->isLocked();
        return isAwaited || (topWindow() && topWindow()->isShown()) ||
               (!running && Game::inArea() && !MapPreloader::getInstance());
    });
}

void LevelPhases::leave()
{
    closeWindows();
    if (GameFieldController* running = GameFieldController::getInstance())
        running->isFinished() ? running->onWinCollectComplete() : running->onLose(true, false);
    waitUntil([] { return Game::inArea() && !MapPreloader::getInstance(); });
    closeWindows();
    seen.clear();
}

TEST_P(LevelPhases, TellWhoMayAct)
{
    const Row& present = GetParam();
    // All that changes nothing, one after the other
    reach(present.phase);
    for (int i = 0; i < int(std::size(names)) && !HasFatalFailure(); ++i)
        if (const Deed deed = Deed(i); !present.leads.contains(deed) && !present.opens.contains(deed)) {
            act(deed);
            EXPECT_EQ(int(level().getPhase()), int(present.phase)) << names[i];
        }
    expectAWayOn();
    play(1);
    EXPECT_FALSE(seen.contains(QUESTION) || seen.contains(SHOP_WINDOW));

    for (const auto& [deed, next] : present.leads) {
        SCOPED_TRACE(names[int(deed)]);
        leave();
        reach(present.phase);
        act(deed);
        EXPECT_EQ(int(level().getPhase()), int(next));
        expectAWayOn();
    }
    for (const auto& [deed, window] : present.opens) {
        SCOPED_TRACE(names[int(deed)]);
        leave();
        reach(present.phase);
        act(deed);
        waitUntil([] { return topWindow() && topWindow()->isShown(); });
        EXPECT_EQ(topWindow()->getClassName(), window);
        // It goes with the level.
        level().onLose(true, false);
        EXPECT_FALSE(topWindow());
    }
    leave();
}

INSTANTIATE_TEST_SUITE_P(All, LevelPhases, testing::ValuesIn(rows),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
