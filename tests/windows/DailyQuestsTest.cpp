/*
 * Checks the window of the daily quests and the prizes it claims. A test writes the state of the
 * offer with start(), opens the window through the offers controller and lets time pass. The
 * constructor scripts replies for the three quests, the day and the fifth day, so claims succeed
 * unless a test scripts another reply. Claims are read back from the sent requests: "questpay" for
 * a quest, "actionrwrs" for a day.
 */
#include "controllers/OffersController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "platform/data/Amf3.h"
#include "staticData/items/Item.h"
#include "staticData/quests/Quest.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/offers/UserOffers.h"
#include "userData/quests/UserQuests.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Three daily quests, 10001, 10011 and 10021, and a server that pays each prize.
class DailyQuests : public WindowTest {
protected:
    explicit DailyQuests(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        patch({{"level", 20}, {"energy", energyRecord(30)}});
        // All three quests are paid by the same action, so the replies are told apart by the
        // quest's number in the request. Each sets its quest in "payquest" to 0, which marks it as
        // no longer due.
        for (const char* quest : {"10001", "10011", "10021"})
            answerAs(std::string("qid=") + quest,
                     {{"user", Value::record({{"payquest", Value::record({{quest, 0}})}})},
                      {"drop", Value::record({{"item", bag({{coins, 40}})}})}});
        // The two parts cannot be mixed up: "rwrd=day_rwrd" does not occur in "rwrd=5day_rwrd",
        // because the 5 stands between.
        answerDay("rwrd=day_rwrd", "payed_day_rwrd:101", "OfferDailyQuestWindow2");
        answerDay("rwrd=5day_rwrd", "payed_5day_rwrd:101", "item");
    }

    void answerAs(const std::string& part, std::initializer_list<ValueEntry> reply)
    {
        // The reply is encoded as the server would send it, so the game decodes it on its usual
        // way.
        transport->answer(part, {.body = std::string(textOf(Amf3::encode(Value::record(reply))))});
    }
    void answerDay(const std::string& part, const char* flag, const char* window)
    {
        // The flag marks the prize as paid in the offer. The last argument is the key under which
        // the reply files the dropped coins.
        answerAs(part, {{"user", Value::record({{"action", Value::record({{"id:101", 1}, {flag, 1}})}})},
                        {"drop", Value::record({{window, bag({{coins, 60}})}})}});
    }

    // How far the three are: "o" is open, "d" was done before the game started, "n" now, "p" is paid.
    UserOfferDailyQuest& start(int day, const std::string& tasks, bool isDayPaid = false)
    {
        // The keys end in the offer's number, 101. Its time runs out a day after the test's clock,
        // so it does not expire during a test.
        const Value offer = Value::record({{"id:101", 1},
                                           {"type:101", "dq"},
                                           {"tm:101", NOW + 86400},
                                           {"day:101", day},
                                           {"payed_day_rwrd:101", int(isDayPaid)},
                                           {"day_rwrd:101", "1:60"},
                                           {"5day_rwrd:101", "5368:1"}});
        const Value quests = Value::record(), done = Value::record();
        const char* prizes[] = {"1:40", "6:2", "10:1"};
        for (int i = 0; i < 3; ++i) {
            const std::string line = std::to_string(1001 + i), number = std::to_string(i + 1);
            const int quest = 10001 + 10 * i;
            offer.set("grp:" + number + ":101", line);
            offer.set("rwrd:" + number + ":101", prizes[i]);
            quests.set("qst:" + line, quest);
            quests.set("tsk:" + line, tasks[i] == 'p' ? "end" : tasks[i] == 'o' ? "2" : "0");
            if (tasks[i] == 'd' || tasks[i] == 'n')
                done.set(quest, 1);
        }
        patch({{"quests", quests}});
        patch({{"payquest", done}});
        // The offer comes last, so the quests that its "grp:" entries point to are there already.
        patch({{"action", offer}});
        auto* daily = Game::getUser()->getOffers()->get<UserOfferDailyQuest>("dq");
        // In the data "d" and "n" look the same. They differ in that for "d" the first task is
        // told that its animation has been shown. Numbers of tasks start at 1, letters at 0.
        for (const auto& task : daily->getQuests())
            if (task.userQuest && tasks[task.number - 1] == 'd')
                task.userQuest->getTasks().front()->onTaskWindowAnimComplete();
        // The reference is good while the offer lasts. Paying the day takes the offer away.
        return *daily;
    }
    void open(UserOfferDailyQuest& offer)
    {
        // Forgets earlier requests, so paidTasks() and paidDays() tell of this visit alone.
        transport->sent.clear();
        Game::getOffersController()->onIconClick(offer);
        waitForWindow();
    }
    static int owned(const Item* item) { return Game::getUser()->getItems()->getCount(item, true); }
    std::vector<std::string> paidTasks() const { return all("questpay", "qid"); }
    std::vector<std::string> paidDays() const { return all("actionrwrs", "rwrd"); }

private:
    std::vector<std::string> all(const std::string& action, const std::string& variable) const
    {
        // The values keep the order of the requests, and the tests compare that order too.
        std::vector<std::string> values;
        for (server::Variables& request : sent(action))
            values.push_back(request[variable]);
        return values;
    }
};

struct Screen {
    const char* name;
    int width;
    int height;
};

class DailyQuestScreens : public DailyQuests, public testing::WithParamInterface<Screen> {
protected:
    DailyQuestScreens() : DailyQuests(GetParam().width, GetParam().height) {}
};

TEST_P(DailyQuestScreens, LookFinished)
{
    const std::string device = GetParam().name;
    open(start(2, "pno"));
    picture("daily-open-" + device);
    closeWindows();
    play(1);
    // On the fifth day, with all three done, the prize of the day comes first and that of the week
    // after it. The pauses catch one picture of each.
    open(start(5, "dpp"));
    picture("daily-day-done-" + device);
    play(3);
    picture("daily-week-done-" + device);
}

INSTANTIATE_TEST_SUITE_P(Screens, DailyQuestScreens,
                         testing::Values(Screen{"phone", 2340, 1080}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

struct Visit {
    int day;
    const char* tasks;
    bool isDayPaid;
    std::vector<std::string> paidTasks;
    std::vector<std::string> paidDays;
};

TEST_F(DailyQuests, PayWhatIsDueOnce)
{
    // While a quest is open the day is not paid: "nod" claims two quests and no day. In "npd" the
    // paid one is not claimed again, but it counts towards the day. The fifth day adds a second
    // prize, and it is still claimed when the day's own prize was paid before.
    const Visit visits[] = {
        {1, "ooo", false, {}, {}},
        {2, "nod", false, {"10001", "10021"}, {}},
        {3, "npd", false, {"10001", "10021"}, {"day_rwrd"}},
        {4, "ppp", false, {}, {"day_rwrd"}},
        {5, "ddn", false, {"10001", "10011", "10021"}, {"day_rwrd", "5day_rwrd"}},
        {5, "ppp", true, {}, {"5day_rwrd"}},
    };
    for (const Visit& visit : visits) {
        SCOPED_TRACE(std::to_string(visit.day) + visit.tasks);
        open(start(visit.day, visit.tasks, visit.isDayPaid));
        // Long enough for three quests and two day prizes, one after the other.
        play(10);
        EXPECT_EQ(paidTasks(), visit.paidTasks);
        EXPECT_EQ(paidDays(), visit.paidDays);
        const bool isOver = !visit.paidDays.empty();
        EXPECT_EQ(topWindow() == nullptr, isOver) << "a paid day closes the window";
        EXPECT_EQ(Game::getUser()->getOffers()->get<UserOfferDailyQuest>("dq") == nullptr, isOver);
        closeWindows();
        play(1);
        // Puts the offer out of force, so that the next visit starts anew.
        patch({{"action", Value::record({{"id:101", 0}})}});
    }
}

TEST_F(DailyQuests, StayOpenWhenTheDayIsRefused)
{
    // Replaces the reply that the constructor set for the same part.
    answerAs("rwrd=day_rwrd", {{"error", "too late"}});
    open(start(3, "ppp"));
    play(5);
    // One request in five seconds: a refusal is not followed by another try.
    EXPECT_THAT(paidDays(), ElementsAre("day_rwrd"));
    ASSERT_TRUE(topWindow());
    EXPECT_TRUE(topWindow()->isBackBtnAvailable());
    tap("btn_close");
    EXPECT_FALSE(topWindow());
}

// The player sees his prize, and has it, whenever he leaves.
TEST_F(DailyQuests, PayWhoeverLeavesEarly)
{
    for (const char* quest : {"10001", "10011"})
        answerAs(std::string("qid=") + quest,
                 {{"user", Value::record(
                               {{"payquest", Value::record({{quest, 0}})}, {"items", bag({{coins, 140}})}})},
                  {"drop", Value::record({{"item", bag({{coins, 40}})}})}});
    // Two quests are due. Both replies name the same total of 140 coins, so the check below holds
    // whichever comes last.
    Game::getOffersController()->onIconClick(start(1, "nno"));
    // Steps until the window is just shown, to leave at the earliest moment. The limit ends the
    // wait if it never comes.
    for (int turns = 0; !(topWindow() && topWindow()->isShown()) && turns < 20000; ++turns)
        step();
    topWindow()->hide();
    play(6);
    EXPECT_EQ(owned(coins), 140);
    EXPECT_THAT(paidTasks(), ElementsAre("10001", "10011"));
}

// Its picture loads meanwhile.
TEST_F(DailyQuests, ComeOnceForTwoTaps)
{
    Game::getOffersController()->onIconClick(start(1, "opo"));
    // While the picture loads the stage takes no touches, so a second tap cannot ask for a second
    // window.
    EXPECT_FALSE(Game::getStage()->touchable());
    waitForWindow();
    closeWindows();
}

TEST_F(DailyQuests, CloseAtAnyMoment)
{
    // Nothing is due in this state, so no claim can end the offer and it can be opened again.
    UserOfferDailyQuest& daily = start(1, "opo");
    checkClosing([&] { Game::getOffersController()->onIconClick(daily); }, 3);
}

TEST_F(DailyQuests, LeadToWhereATaskIsDone)
{
    open(start(1, "ppo"));
    // The third quest is the one still open, and its row is the last child of the list. The button
    // lies in the first child of that row.
    const auto& list = topWindow()->getContent().need<Clip>("list");
    const auto& row = dynamic_cast<const Clip&>(*list.getChildAt(list.numChildren() - 1));
    tap(*dynamic_cast<const Clip&>(*row.getChildAt(0)).find("btn_play"));
    ASSERT_TRUE(topWindow());
    EXPECT_NE(topWindow()->getClassName(), "OfferDailyQuestWindow2");
}

}
}
