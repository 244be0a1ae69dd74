#include "gui/quests/QuestTaskItemClip.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/BuyItemsWindow.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "localization/Localization.h"
#include "social/Queries.h"
#include "staticData/quests/Task.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"
#include "userData/quests/UserAdventures.h"
#include "userData/quests/UserQuests.h"

#include <ctime>

namespace quenbrook {
namespace {

// What a player pays for or earns is there at once, and after a restart.
class Earned : public TourKit {
protected:
    static constexpr int JUG = 451;
    static constexpr int HONEY = 504;

    void enterWith(const std::function<void(const Value& user)>& change)
    {
        enter({"earned", 1600, 740, "en"});
        changeRecord(change);
        enter(device);
        closeWindows();
    }
    static const UserQuestTask& taskFor(int quest, int item)
    {
        for (const Ref<UserQuestTask>& task :
             Game::getUser()->getQuests()->getUserQuestById(quest)->getTasks())
            if (const Item* wanted = task->getTask()->getNeedItem(); wanted && wanted->getId() == item)
                return *task;
        throw std::runtime_error("nobody looks for this");
    }
    // The plus beside the task, and what is offered there.
    void buyFor(int quest, int item, const std::string& price)
    {
        Game::getQuestsController()->showQuestsWindow(*Game::getUser()->getQuests()->getUserQuestById(quest));
        ASSERT_TRUE(waitForWindow<QuestsWindow2>());
        wait(6);
        const DisplayObject* text = findText(*topWindow(), taskFor(quest, item).getTask()->getDescription());
        while (text && !dynamic_cast<const QuestTaskItemClip*>(text))
            text = text->parent();
        ASSERT_TRUE(text);
        tap(dynamic_cast<const Clip&>(*dynamic_cast<const QuestTaskItemClip*>(text)->getChildAt(0))
                .need("ellipse.btn_plus"));
        ASSERT_TRUE(waitForWindow<BuyItemsWindow>());
        wait(1);
        tap(price);
        wait(3);
        closeWindows();
    }
};

TEST_F(Earned, WhatIsBoughtForAQuestCountsThere)
{
    enterWith([](const Value& user) {
        user.set("level", 8)["items"].set(2, 50);
        user["maps"].set("id:3", 1).set("lid:3", 1).set("mode:3", 1);
        user["quests"].set("qst:1", 12).set("tsk:1", "3:1:4").set("tm:1", 0);
    });
    ASSERT_NO_FATAL_FAILURE(buyFor(12, JUG, $("buy_for", 8)));
    EXPECT_EQ(taskFor(12, JUG).getCurrentProgress(), 4);
    EXPECT_EQ(Game::getUser()->getMoney2(), 42);
    expectTrueCounts();
    enter(device);
    EXPECT_TRUE(taskFor(12, JUG).isFinished());
}

// The first step of a hunt was reached, and nobody came for it.
TEST_F(Earned, AHuntPaysItsStepsWhenItEnds)
{
    enterWith([this](const Value& user) {
        const int64_t end = std::time(nullptr) + serverClockShift + 3600;
        user.set("level", 20).set("action", Value::record());
        for (const auto& [field, value] : std::initializer_list<ValueEntry>{{"type", "dm"},
                                                                            {"id", 1},
                                                                            {"tm", end},
                                                                            {"ith", 40},
                                                                            {"stg", 2},
                                                                            {"itn:1", 30},
                                                                            {"rwrd:1", "1:100"},
                                                                            {"itn:2", 80},
                                                                            {"rwrd:2", "101:1"}})
            user["action"].set(field + ":1500", value);
    });
    const int coins = Game::getUser()->getMoney1();
    serverClockShift += 3700;
    Queries::online();
    wait(2);
    picture("hunt-over");
    wait(3);
    EXPECT_EQ(Game::getUser()->getMoney1(), coins + 100);
    expectTrueCounts();
}

// Its third quest wants twelve jars, of which some were found.
TEST_F(Earned, ASideStoryShowsHowFarItsQuestIs)
{
    enterWith([](const Value& user) {
        user.set("level", 15)["items"].set(2, 50);
        user["maps"].set("id:21", 1).set("lid:21", 1).set("mode:21", 1);
        user["quests"].set("qst:11", 303).set("tsk:11", "18:5:12").set("tm:11", 0).set("active_box", "1");
    });
    auto look = [this](const char* honey, const char* name) {
        AdventuresWindow::of(Game::getUser()->getAdventures()->getById(1));
        ASSERT_TRUE(waitForWindow<AdventuresWindow>());
        wait(2);
        picture(name);
        EXPECT_TRUE(findText(*topWindow(), honey));
        EXPECT_TRUE(findText(*topWindow(), "0/12"));
        closeWindows();
    };
    ASSERT_NO_FATAL_FAILURE(look("7/12", "story"));
    ASSERT_NO_FATAL_FAILURE(buyFor(303, HONEY, $("buy_for", 5)));
    ASSERT_NO_FATAL_FAILURE(look("12/12", "story-bought"));
}

}
}
