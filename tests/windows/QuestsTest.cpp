#include "staticData/quests/Quests.h"
#include "core/buildSettings/BuildSettings.h"
#include "game/area/AreaContainer.h"
#include "global/AMF.h"
#include "gui/quests/QuestIcon.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/QuestsPanel.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "localization/Localization.h"
#include "platform/data/Amf3.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "social/Social.h"
#include "tests/kit/AdvertPortal.h"
#include "tests/kit/WindowTest.h"
#include "userData/quests/UserQuests.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Quest 12 wants three wins, a page and four jugs. The player begins with 100 coins.
class QuestWindows : public WindowTest {
protected:
    explicit QuestWindows(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        answer("questpay", Value::record({{"user", Value::record({{"items", bag({{coins, 160}})}})}}));
    }

    static QuestsController& controller() { return *Game::getQuestsController(); }
    static UserQuest& quest(int id) { return *Game::getUser()->getQuests()->getUserQuestById(id); }
    static void patchQuests(std::initializer_list<ValueEntry> quests)
    {
        patch({{"quests", Value::record(quests)}});
    }
    static void finishQuests(std::initializer_list<ValueEntry> ids)
    {
        patch({{"payquest", Value::record(ids)}});
    }
    static std::vector<int> column()
    {
        std::vector<int> ids;
        for (const Ref<QuestIcon>& icon : controller().getPanel()->getIcons())
            ids.push_back(icon->getUserQuest().getQuest()->getId());
        return ids;
    }
    // Of the open window.
    static List& tasks()
    {
        return dynamic_cast<List&>(*topWindow()->getContent().need<Clip>("list").getChildAt(0));
    }
    static DisplayObject& playButton(int row)
    {
        return dynamic_cast<Clip&>(*tasks().getRenderers().at(row)->getChildAt(0)).need("btn_play");
    }
    // What it looks like from the first day to the last.
    void film(const std::string& device)
    {
        patchQuests({{"qst:1", 12}, {"tsk:1", "3:1:4"}});
        controller().showQuestsWindow(quest(12));
        play(2.5);
        picture("quest-new-" + device);
        play(4);
        patchQuests({{"qst:1", 12}, {"tsk:1", "2:0:1"}});
        Game::getUser()->getQuests()->checkFinishedTasks();
        tap("btn_close");
        controller().showQuestsWindow(quest(12));
        play(4);
        picture("quest-on-its-way-" + device);
        tap("btn_close");
        finishQuests({{"12", 1}});
        controller().autoCompleteQuests();
        play(7);
        picture("quest-finished-" + device);
        tap("btn_ok");
        play(2);
        picture("quest-column-" + device);
    }
};

class QuestWindowsOnTablet : public QuestWindows {
protected:
    QuestWindowsOnTablet() : QuestWindows(1024, 768) {}
};

TEST_F(QuestWindows, LookFinishedOnPhones)
{
    film("phone");
}
TEST_F(QuestWindowsOnTablet, LookFinished)
{
    film("tablet");
}

TEST_F(QuestWindows, ShowWhatIsNewOnce)
{
    patchQuests({{"qst:1", 12}, {"tsk:1", "3:1:4"}});
    EXPECT_TRUE(quest(12).isNew());
    controller().showQuestsWindow(quest(12));
    play(6);
    tap("btn_close");
    EXPECT_FALSE(quest(12).isNew());

    patchQuests({{"qst:1", 12}, {"tsk:1", "2:0:1"}});
    Game::getUser()->getQuests()->checkFinishedTasks();
    EXPECT_THAT(quest(12).getTasksToShowInWindow(false), SizeIs(1));
    controller().showQuestsWindow(quest(12));
    play(4);
    tap("btn_close");
    EXPECT_THAT(quest(12).getTasksToShowInWindow(false), IsEmpty());
}

TEST_F(QuestWindows, PrizesComeOneByOneWhenTheirWindowsClose)
{
    finishQuests({{"2", 1}, {"3", 1}});
    bool isOver = false;
    controller().autoCompleteQuests().then(Callback([&isOver] { isOver = true; }));
    play(6);
    EXPECT_THAT(sent("questpay"), SizeIs(1));
    EXPECT_EQ(Game::getUser()->getMoney1(), 100);
    tap("btn_ok");
    play(6);
    EXPECT_EQ(Game::getUser()->getMoney1(), 160);
    EXPECT_THAT(sent("questpay"), SizeIs(2));
    EXPECT_FALSE(isOver);
    tap("btn_close");
    play(1);
    EXPECT_TRUE(isOver);
}

// As when he buys something before the window has its turn.
TEST_F(QuestWindows, APrizeUndoesNothingThatCameAfterIt)
{
    finishQuests({{"2", 1}});
    InfoWindow::ofOk("first", "");
    controller().autoCompleteQuests();
    play(1);
    AMF::read(Value::record({{"user", Value::record({{"items", bag({{coins, 200}})}})}}));
    topWindow()->hide();
    play(6);
    tap("btn_ok");
    EXPECT_EQ(Game::getUser()->getMoney1(), 200);
}

TEST_F(QuestWindows, NothingIsWonWhenTheServerRefuses)
{
    answer("questpay", Value::record({{"error", "no such prize"}}));
    finishQuests({{"2", 1}, {"3", 1}});
    bool isOver = false;
    controller().autoCompleteQuests().then(Callback([&isOver] { isOver = true; }));
    play(1);
    EXPECT_THAT(sent("questpay"), SizeIs(2));
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(dynamic_cast<QuestsWindow2*>(topWindow()));
}

TEST_F(QuestWindows, MayBeClosedAtAnyMoment)
{
    patchQuests({{"qst:1", 12}, {"tsk:1", "3:0:4"}});
    finishQuests({{"2", 1}});
    // Until the column has told of them.
    play(6);
    checkClosing([] { controller().showQuestsWindow(quest(12)); }, 5);
    checkClosing([] { controller().finishQuest(quest(2)); }, 5);
}

TEST_F(QuestWindows, ATapTakesANewQuestAndThenShowsIt)
{
    answer("questact",
           Value::record(
               {{"user", Value::record({{"quests", Value::record({{"qst:1", 12}, {"tsk:1", "3:1:4"}})}})}}));
    patchQuests({{"qst:1", -12}, {"tsk:1", "3:1:4"}});
    play(6);
    tap(*controller().getPanel()->getIcons().front());
    play(1);
    EXPECT_THAT(sent("questact"), SizeIs(1));
    EXPECT_TRUE(dynamic_cast<QuestsWindow2*>(topWindow()));
    closeWindows();
    play(6);
    tap(*controller().getPanel()->getIcons().front());
    EXPECT_THAT(sent("questact"), SizeIs(1));
    EXPECT_TRUE(dynamic_cast<QuestsWindow2*>(topWindow()));
}

TEST_F(QuestWindows, AnAdvertDoublesThePrizeOnce)
{
    const Ref<BuildSettings> web = make<BuildSettings>(BuildType::WEB);
    Social::setAdapter(make<AdvertPortal>());
    loadPlayer(
        Value::record({{"tm", NOW}, {"user", Value::record({{"adverts", Value::record({{"16", 1}})}})}}));
    answer("adfinished",
           Value::record({{"rs", 1}, {"user", Value::record({{"items", bag({{coins, 220}})}})}}));
    finishQuests({{"2", 1}});
    controller().autoCompleteQuests();
    play(7);
    picture("quest-advert");
    tap($("double_reward_for_ad"));
    play(2);
    picture("quest-doubled");
    EXPECT_EQ(sent("adfinished").at(0)["qid"], "2");
    tap("btn_ok");
    // The claim's own reply, which knows of the single prize, came first.
    EXPECT_EQ(Game::getUser()->getMoney1(), 220);
}

TEST_F(QuestWindows, TheColumnShowsFirstWhatMattersMost)
{
    // The story leads, then comes what is finished, then what is new.
    patchQuests(
        {{"qst:2", 101}, {"tsk:2", "1"}, {"qst:3", -121}, {"tsk:3", "1"}, {"qst:1", 12}, {"tsk:1", "3:1:4"}});
    finishQuests({{"141", 1}});
    play(6);
    picture("quest-column");
    EXPECT_THAT(column(), ElementsAre(12, 141, 121, 101));

    // One that left the book leaves the column; one that arrives under a window waits for it to close.
    patchQuests({{"qst:3", 121}, {"tsk:3", "end"}});
    EXPECT_THAT(column(), ElementsAre(12, 141, 101));
    controller().showQuestsWindow(quest(12));
    play(1);
    finishQuests({{"141", 0}});
    EXPECT_THAT(column(), SizeIs(3));
    closeWindows();
    EXPECT_THAT(column(), ElementsAre(12, 101));
}

// The server begins it anew: its first quest comes after its last one.
TEST_F(QuestWindows, TheLineWithoutEndStaysInTheColumn)
{
    patch({{"level", 60}});
    patchQuests({{"qst:1", 85}, {"tsk:1", "end"}, {"qst:10", 264}, {"tsk:10", "end"}});
    play(1);
    EXPECT_THAT(column(), testing::Not(testing::Contains(261)));
    patchQuests({{"qst:10", -261}, {"tsk:10", "10"}});
    play(1);
    EXPECT_THAT(column(), testing::Contains(261));
    patchQuests({{"qst:10", 261}, {"tsk:10", "4"}});
    play(1);
    EXPECT_THAT(column(), testing::Contains(261));
}

TEST_F(QuestWindows, PlayLeadsToWhereATaskIsDone)
{
    // Places 1 and 2 of the first land are open. The second land isn't.
    patch({{"level", 20},
           {"maps",
            Value::record(
                {{"id:1", 1}, {"lid:1", 1}, {"mode:1", 1}, {"id:2", 1}, {"lid:2", 1}, {"mode:2", 1}})}});
    struct Case {
        int questId;
        int task;
        const char* opened;
        bool closesWindow;
    };
    const Case cases[] = {
        {12, 0, "GameEnterWindow", true},  // a place here
        {25, 0, "InfoWindow", false},      // one in a land that is closed
        {20, 0, "", false},                // a dipling that isn't here
        {7, 0, "CollectionsWindow", true}, // what a collection makes
        {10, 0, "", false},                // a portal without syrup to feed it
        {6, 0, "GameEnterWindow", true},   // stars, wherever they are won
    };
    for (const Case& pressed : cases) {
        SCOPED_TRACE(pressed.questId);
        patchQuests({{"qst:1", pressed.questId}, {"tsk:1", "9:9:9"}});
        int timesClosed = 0;
        controller().onPlayClick(*quest(pressed.questId).getTasks()[pressed.task],
                                 Callback([&] { ++timesClosed; }));
        play(2);
        const int closes = pressed.closesWindow ? 1 : 0;
        for (int turns = 0; timesClosed < closes && turns < 20000; ++turns)
            play(0.1);
        EXPECT_EQ(topWindow() ? topWindow()->getClassName() : "", pressed.opened);
        EXPECT_EQ(timesClosed, closes);
        closeWindows();
        play(1);
    }
}

TEST_F(QuestWindows, TasksScrollAndTheirButtonsPlay)
{
    patch({{"level", 20},
           {"maps", Value::record({{"id:2", 1}, {"lid:2", 1}, {"mode:2", 1}})},
           {"quests", Value::record({{"qst:1", 12}, {"tsk:1", "3:1:4"}})}});
    quest(12).onWindowAnimComplete();
    controller().showQuestsWindow(quest(12));
    play(3);
    picture("quest-three-tasks");
    ASSERT_THAT(tasks().getRenderers(), SizeIs(3));

    // They stay within reach when the phone is turned.
    for (auto [width, height] : {std::pair(1080, 2340), {2340, 1080}}) {
        runtime->nativeStage().resize(width, height);
        play(0.5);
        EXPECT_LT(Fingers::middleOf(playButton(1)).x, Game::getStage()->stageWidth());
    }

    // A finger that drags the list presses nothing.
    fingers.press(playButton(1));
    for (int moves = 0; moves < 10; ++moves) {
        fingers.moveBy({0, -12});
        step();
    }
    fingers.release();
    play(1);
    EXPECT_GT(tasks().verticalScrollPosition(), 50);
    EXPECT_TRUE(dynamic_cast<QuestsWindow2*>(topWindow()));
    picture("quest-three-tasks-scrolled");

    tap(playButton(1));
    play(2);
    EXPECT_TRUE(dynamic_cast<GameEnterWindow2*>(topWindow()));
}

TEST_F(QuestWindows, NoButtonLeadsToTheUseOfAnItem)
{
    patchQuests({{"qst:2", 101}, {"tsk:2", "1"}});
    controller().showQuestsWindow(quest(101));
    play(6);
    picture("quest-use-item");
    EXPECT_FALSE(playButton(0).visible());
}

TEST_F(QuestWindows, PlayTravelsToAnotherLandFirst)
{
    patch({{"level", 20},
           {"area", Value::record({{"prtl:1", 7}})},
           {"maps", Value::record({{"id:5", 1}, {"lid:5", 1}, {"mode:5", 1}})},
           {"quests", Value::record({{"qst:1", 25}, {"tsk:1", "5"}})}});
    int timesClosed = 0;
    controller().onPlayClick(*quest(25).getTasks().front(), Callback([&] { ++timesClosed; }));
    EXPECT_EQ(timesClosed, 1);
    const auto isThere = [] {
        const AreaContainer* area = Game::getMainContainer()->getAreaContainer();
        return area && area->getAreaId() == 2;
    };
    for (int turns = 0; !isThere() && turns < 200; ++turns)
        play(0.1);
    ASSERT_TRUE(isThere());
    // An impatient tap opens the quest again, as long as the level's window isn't there. It makes way, or it
    // would lie on the board.
    if (!topWindow())
        controller().showQuestsWindow(quest(25));
    for (int turns = 0; !dynamic_cast<GameEnterWindow2*>(topWindow()) && turns < 200; ++turns)
        play(0.1);
    EXPECT_EQ(timesClosed, 1);
    play(2);
    ASSERT_TRUE(dynamic_cast<GameEnterWindow2*>(topWindow()));
    topWindow()->hide();
    play(1);
    EXPECT_FALSE(topWindow());
}

// What lies below a level's window is closed with it, unseen.
TEST_F(QuestWindows, WhatWaitsLetsThePlayerArriveFirst)
{
    patch({{"level", 20},
           {"area", Value::record({{"prtl:1", 7}})},
           {"maps", Value::record({{"id:5", 1}, {"lid:5", 1}, {"mode:5", 1}})},
           {"quests", Value::record({{"qst:1", 25}, {"tsk:1", "5"}, {"qst:8", -222}, {"tsk:8", "10"}})}});
    // The second quest of that place is taken on the way.
    transport->answer("action=questact&",
                      {.body = std::string(textOf(Amf3::encode(Value::record()))), .delay = 1});
    InfoWindow::ofOk("first", "");
    InfoWindow::of("next", "", {.inQueue = true});
    controller().onPlayClick(*quest(25).getTasks().front(), Callback([] { topWindow()->hide(); }));
    ASSERT_TRUE(playUntil([] { return topWindow() && topWindow()->isShown(); }));
    EXPECT_TRUE(dynamic_cast<GameEnterWindow2*>(topWindow()));
    EXPECT_THAT(sent("questact"), SizeIs(1));
    topWindow()->hide();
    play(1);
    EXPECT_TRUE(dynamic_cast<InfoWindow*>(topWindow()));
}

TEST_F(QuestWindows, AVisitToTheCommunityCountsAfterAWhile)
{
    patchQuests({{"qst:2", 110}, {"tsk:2", "1"}});
    controller().onPlayClick(*quest(110).getTasks().front(), {});
    play(4.5);
    EXPECT_THAT(sent("questprs"), IsEmpty());
    play(1);
    EXPECT_THAT(sent("questprs"), SizeIs(1));
}

}
}
