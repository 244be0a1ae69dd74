#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/BoostTarget.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/gameObjects/GameColorObject.h"
#include "global/controllers/MainController.h"
#include "gui/MapPreloader.h"
#include "gui/components/CommonWindow.h"
#include "gui/hud/Upright.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/monsters/MonsterOutWindow2.h"
#include "platform/data/Amf3.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "tests/board/SensiblePlayer.h"
#include "tests/kit/Sight.h"
#include "tests/windows/LevelRoom.h"
#include "userData/items/UserItems.h"

namespace quenbrook {
namespace {

class LevelPanels : public LevelRoom {
protected:
    using LevelRoom::LevelRoom;

    static TargetsPanel& targets() { return *level().getContainer()->getTargetsPanel(); }
    static const DisplayObject& part(const std::string& path) { return targets().getContent()->need(path); }
};

// A phone that is turned.
class LevelPanelsUpright : public LevelPanels {
protected:
    LevelPanelsUpright() : LevelPanels(720, 1280) {}

    void turn(int width, int height)
    {
        runtime->nativeStage().resize(width, height);
        play(0.1);
    }
    // Nothing of a panel lies outside the screen or over the board.
    static void expectRoom()
    {
        const Stage& stage = *Game::getStage();
        const Rectangle board = level().getCanvas()->getBounds(&stage);
        const double middle = board.center().y;
        EXPECT_GE(board.width, 0.6 * std::min(stage.stageWidth(), stage.stageHeight()));
        std::vector<const DisplayObject*> parts{&part("score"), &part("targets_back")};
        for (const Ref<Item>& boost : level().getLevel()->getAllBoostsSort())
            parts.push_back(&icon(boost.get()));
        for (const DisplayObject* shown : parts) {
            const Rectangle place = shown->getBounds(&stage);
            SCOPED_TRACE(describe(shown));
            EXPECT_GE(place.x, 0);
            EXPECT_GE(place.y, 0);
            EXPECT_LE(place.right(), stage.stageWidth());
            EXPECT_LE(place.bottom(), stage.stageHeight());
            if (isUpright())
                EXPECT_TRUE(place.center().y < middle ? place.bottom() <= board.y
                                                      : place.y >= board.bottom());
            else
                EXPECT_TRUE(place.right() <= board.x || place.x >= board.right());
        }
    }
};

class LevelPanelsOnTablet : public LevelPanels {
protected:
    LevelPanelsOnTablet() : LevelPanels(1024, 768) {}
};

TEST_F(LevelPanels, ABoostIsAimedAndCountsOnceTheServerKnows)
{
    startLevel();
    picture("level-phone");
    EXPECT_TRUE(findText(icon(row), "2"));
    for (const Ref<Item>& boost : level().getLevel()->getAllBoostsSort()) {
        const Rectangle bounds = icon(boost.get()).getBounds(Game::getStage());
        EXPECT_GE(bounds.y, 0) << boost->getModelId();
        EXPECT_LE(bounds.bottom(), Game::getStage()->stageHeight()) << boost->getModelId();
    }

    tap(icon(row));
    picture("level-phone-aiming");
    EXPECT_EQ(level().getCurrentBoost(), row);
    tap(aiming("close"));
    EXPECT_FALSE(level().getCurrentBoost());
    EXPECT_TRUE(sent("itemuse").empty());

    answer("itemuse", Value::record({{"user", Value::record({{"items", bag({{row, 1}})}})}}));
    tap(icon(row));
    tap(aiming("apply"));
    play(4);
    EXPECT_EQ(sent("itemuse").size(), 1);
    EXPECT_TRUE(findText(icon(row), "1"));
    picture("level-phone-applied");

    tap(icon(brush));
    waitForWindow();
    picture("level-phone-buying");
    EXPECT_FALSE(level().getCurrentBoost());
}

TEST_F(LevelPanels, AfterABombWasPutOffTheLevelGoesOn)
{
    startLevel();
    const Items& items = *Game::getStaticData()->getItems();
    auto putOff = [&] {
        level().onTurnStart();
        level().onBombBoom();
        waitForOffers();
        GameTargetsFailWindow2::getInstance()->onBuyItem(*items.getByModelId("AddTimes"));
        play(1);
    };
    putOff();
    EXPECT_FALSE(topWindow());
    EXPECT_FALSE(level().isFinished());
    tap(icon(row));
    EXPECT_EQ(level().getCurrentBoost(), row);
    level().onBoostCancelUse();

    // It went off in the last move.
    level().getStats()->setMoves(1);
    putOff();
    waitForOffers();
    EXPECT_TRUE(level().isFinished());
    GameTargetsFailWindow2::getInstance()->onBuyItem(*items.getByModelId("AddMoves"));
    play(3);
    EXPECT_EQ(level().getStats()->getMovesLeft(), 5);
    EXPECT_FALSE(level().isFinished());
}

// A boost ends a turn, and before they have landed there are no moves left.
TEST_F(LevelPanels, BoostsWaitForBoughtMoves)
{
    startLevel();
    level().getStats()->setMoves(0);
    level().testLose();
    waitForOffers();
    GameTargetsFailWindow2::getInstance()->onBuyItem(
        *Game::getStaticData()->getItems()->getByModelId("AddMoves"));
    play(0.5);
    tap(icon(row));
    EXPECT_FALSE(level().getCurrentBoost());
    play(3);
    tap(icon(row));
    EXPECT_EQ(level().getCurrentBoost(), row);
}

// The level waits ten times for pieces in flight, and after some rescues less often.
TEST_F(LevelPanels, PiecesCountThatFlyLongerThanTheLevelWaits)
{
    startLevel();
    level().getStats()->setMoves(0);
    for (const Ref<ObjectCount>& target : level().getLevel()->getTargets().getNeedObjects())
        level().getCanvas()->getCollectingCount()[target->getId()] = target->getCount();
    level().onTurnFinish();
    play(3);
    EXPECT_EQ(level().getPhase(), LevelPhase::LANDING);
    play(1.2);
    EXPECT_EQ(level().getPhase(), LevelPhase::WON);
    waitUntil([] { return Game::inArea() && !MapPreloader::getInstance(); });
}

TEST_F(LevelPanels, ATesterMayGiveMovesWhileTheLastPiecesFly)
{
    startLevel();
    level().getStats()->setMoves(0);
    level().getCanvas()->getCollectingCount()[1] = 1;
    level().onTurnFinish();
    ASSERT_EQ(level().getPhase(), LevelPhase::LANDING);
    level().getStats()->setMovesCheat(5);
    play(5);
    EXPECT_EQ(level().getPhase(), LevelPhase::IDLE);
}

TEST_F(LevelPanels, AnImpatientPlayerIsAskedOnceWhetherToLeave)
{
    // While the level opens its ribbon would cover the question.
    startLevel(2);
    level().onExit();
    play(OPENING);
    EXPECT_FALSE(topWindow());
    for (int taps = 0; taps < 2; ++taps)
        level().onExit();
    waitUntil([] { return topWindow() && topWindow()->isShown(); });
    play(3);
    tap("btn_play");
    play(1);
    EXPECT_FALSE(topWindow());
    EXPECT_FALSE(level().isFinished());
}

// The server takes so long that the level is reported first.
TEST_F(LevelPanels, ABoostIsInTheReportOfItsLevel)
{
    transport->answer("action=itemuse&", {.delay = 15});
    startFight();
    answer("mapend", Value::record({{"error", "this level was not started"}}));
    level().onBoostStartUse(*row);
    level().onBoostUsed(*row, {.cell = Ref(level().getCanvas()->getMatrix()->getCell(4, 4)), .objects = {}});
    play(5);
    level().testWin(false);
    waitUntil([&] { return !sent("mapend").empty(); });
    const Value report = (*Amf3::decode(bytesOf(transport->sent.back().body)))["sts"];
    EXPECT_EQ(report["items"][row->getId()].toInt(), 1);
    waitUntil([] { return topWindow() && topWindow()->getClassName() == "InfoWindow"; });
}

// With a second finger the question to leave is answered while two pieces change places.
TEST_F(LevelPanels, TouchesAreTakenAfterALevelThatWasLeftInAMove)
{
    startFight();
    SensiblePlayer(7).move(level());
    ASSERT_EQ(level().getPhase(), LevelPhase::MOVING);
    level().onLose(true, false);
    waitUntil([] { return topWindow() && topWindow()->isShown(); });
    play(5);
    EXPECT_TRUE(Game::getStage()->touchable());
}

// The offer that collects them doesn't count there.
TEST_F(LevelPanels, NoPieceOfAFightIsADiamond)
{
    static const server::Content content(PROJECT_ROOT "/content");
    const Value offer = Value::record({{"id:1500", 1}, {"tm:1500", NOW + 86400}});
    for (const auto& [field, value] : content.table("action")["1500"].entries())
        offer.set(std::string(field) + ":1500", value);
    offer.set("pr:1:1500", 1);
    patch({{"level", 20}, {"action", offer}});
    ASSERT_TRUE(make<GameColorObject>(1)->isDiamond());
    startFight();
    for (const Ref<GameCell>& cell : level().getCanvas()->getMatrix()->getCells()) {
        const auto* piece = dynamic_cast<GameColorObject*>(cell->getObject());
        EXPECT_FALSE(piece && piece->isDiamond());
    }
}

// Such as the offers of a morning whose first window leads into a level.
TEST_F(LevelPanels, NoWindowOfTheMapLiesOnTheBoard)
{
    announceFight();
    InfoWindow::ofOk("first", "");
    InfoWindow::of("second", "", {.inQueue = true});
    Game::getMainController()->monsterInfo(*dipling());
    waitUntil([] { return dynamic_cast<GameEnterWindow2*>(topWindow()) && topWindow()->isShown(); });
    play(5);
    tap(*dynamic_cast<GameEnterWindow2&>(*topWindow()).getPlayButton());
    waitUntil([] { return Game::inGame(); });
    InfoWindow::of("third", "", {.inQueue = true});
    play(OPENING);
    EXPECT_FALSE(topWindow());
    Game::getMainContainer()->toArea(nullptr, {.callback = Callback([] { InfoWindow::ofOk("prize", ""); })});
    for (const char* title : {"prize", "second", "third"}) {
        waitUntil([] { return topWindow() && topWindow()->isShown(); });
        EXPECT_TRUE(findText(*topWindow(), title));
        topWindow()->hide();
        EXPECT_FALSE(topWindow() && topWindow()->isShown());
    }
}

TEST_F(LevelPanels, AWinThatTheServerRefusesBringsNoPrize)
{
    startFight();
    answer("mapend", Value::record({{"error", "this level was not started"}}));
    level().testWin(false);
    waitUntil([] { return topWindow() && topWindow()->getClassName() == "InfoWindow"; });
    play(1);
    EXPECT_TRUE(Game::getMainContainer()->getAreaContainer());
    EXPECT_TRUE(dipling());
    closeWindows();
    play(3);
    EXPECT_FALSE(topWindow());
}

TEST_F(LevelPanels, TheLootOfADiplingCountsOnce)
{
    startFight();
    answer("mapend",
           Value::record({{"drop", Value::record({{"MonsterOutWindow", bag({{coins, 30}, {row, 1}})}})},
                          {"user", Value::record()}}));
    level().testWin(false);
    waitUntil([] { return Game::getMainContainer()->getAreaContainer(); });
    // A quest pays ten more before the window comes.
    patch({{"items", bag({{coins, 140}})}});
    EXPECT_EQ(Game::getUser()->getMoney1(), 110);
    waitUntil([] { return dynamic_cast<MonsterOutWindow2*>(topWindow()); });
    play(5);
    tap("btn_ok");
    waitUntil([] { return !topWindow() && Game::getUser()->getMoney1() >= 140; });
    play(5);
    EXPECT_EQ(Game::getUser()->getMoney1(), 140);
    EXPECT_EQ(Game::getUser()->getItems()->getCount(row, true), 3);
}

TEST_F(LevelPanelsOnTablet, TheLastMovesAreWarnedOfAndABoostIsSuggested)
{
    startLevel();
    picture("level-tablet");
    for (auto [moves, glass] : {std::pair(6, "green"), {5, "orange"}, {3, "orange"}, {2, "red"}}) {
        level().getStats()->setMoves(moves);
        targets().updateMoves();
        // What the bonus blast counts down leaves the colour alone.
        targets().updateMoves(40, true);
        for (const std::string colour : {"green", "orange", "red"})
            EXPECT_EQ(part("score." + colour + "_glass").visible(), colour == glass) << moves << colour;
    }
    play(2);
    picture("level-tablet-helper");
    play(2);
    picture("level-tablet-helper-flight");
    play(4);

    const int second = level().getLevel()->getTargets().getStars()[1];
    level().addScore(second);
    play(1);
    picture("level-tablet-stars");
    EXPECT_TRUE(part("score.star_2.enable").visible());
    EXPECT_FALSE(part("score.star_3.enable").visible());
}

// Whoever turns the phone goes on where he was.
TEST_F(LevelPanelsUpright, APhoneMayBeTurnedAtAnyMoment)
{
    // While the panels come in
    startLevel(0.7);
    turn(1280, 720);
    play(OPENING);
    expectRoom();
    picture("level-turned");
    turn(720, 1280);
    expectRoom();
    picture("level-upright");

    // With a boost aimed, and while its buttons slide
    tap(icon(row));
    picture("level-upright-aiming");
    turn(1280, 720);
    EXPECT_EQ(level().getCurrentBoost(), row);
    picture("level-turned-aiming");
    touch(Fingers::middleOf(aiming("close")));
    turn(720, 1280);
    play(1);
    EXPECT_FALSE(level().getCurrentBoost());
    expectRoom();

    // While a window opens
    tap(icon(brush));
    waitUntil([] { return topWindow(); });
    play(0.2);
    turn(1280, 720);
    play(2);
    picture("level-turned-buying");
    turn(720, 1280);
    play(1);
    picture("level-upright-buying");
}

TEST_F(LevelPanelsUpright, WhatFliesOnATurnedPhoneFindsItsPlace)
{
    startLevel();
    auto flying = [] {
        GameObject* last = nullptr;
        for (int i = 0; i < level().getContainer()->numChildren(); ++i)
            if (auto* piece = dynamic_cast<GameObject*>(level().getContainer()->getChildAt(i)))
                last = piece;
        return last;
    };
    // The lowest row holds drops, which the level asks for.
    level().onBoostStartUse(*row, {});
    level().onBoostUsed(*row, {.cell = Ref(level().getCanvas()->getMatrix()->getCell(4, 8)), .objects = {}});
    waitUntil([&] { return flying(); });
    play(0.4);
    turn(1280, 720);
    picture("level-turned-flight");
    Point place, target;
    while (const GameObject* piece = flying()) {
        place = {piece->x(), piece->y()};
        target = level().getCollectTargetPoint(*piece);
        step();
    }
    EXPECT_LT(distance(place, target), 1);

    // The blast at the end
    play(3);
    level().testWin(true);
    for (int turns = 0; turns < 8; ++turns) {
        turns % 2 ? turn(1280, 720) : turn(720, 1280);
        play(0.7);
    }
    picture("level-turned-blast");
    expectRoom();
    waitUntil([] { return Game::getMainContainer()->getAreaContainer() != nullptr; });
    play(3);
}

}
}
