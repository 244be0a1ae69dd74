/*
 * Takes a player into a race between communities and tries the buttons of its window. The fixture
 * replaces the content that the race is made from, and its prepare() founds a community, joins a
 * race, takes a task and wins a level, which uses up the one task allowed. The rows build on that
 * state: they open a bookmark, pick a slip or a present and report what it costs or gives. The
 * test chooses a time one day into a race, and the row for the chest moves on from there.
 */
#include "server/rules/races/Race.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/tournament/RacingResultRewardWindow.h"
#include "gui/windows/tournament/TournamentRewardScrollItem.h"
#include "gui/windows/tournament/TournamentTaskItem.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "social/Queries.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"
#include "userData/community/UserCommunity.h"
#include "userData/maps/UserMaps.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

namespace {

constexpr int DAY = 86400;

// Null as long as the user is in no race, so callers test it first. It is fetched anew on each
// call, as the race comes later than the request for it.
RacingCommunity* race()
{
    return Game::getUser()->getGlobalRacing()->getMyRacing();
}

// Opens the window at the given bookmark. A mark that takes no touch is passed over, and the
// window is used as it stands.
Clip& openRace(Customer& at, int bookmark)
{
    GlobalRacing::showRacingWindow();
    Clip& window = at.window<TournamentWindow>();
    // After a race it opens with its presents.
    if (const auto& mark = window.need("btn_bookmark_" + std::to_string(bookmark)); mark.touchable())
        at.tap(mark);
    at.wait(2);
    return window;
}

// A slip of the board
void pick(Customer& at, bool isResting)
{
    // A tile without a task never matches. Otherwise the two truths must agree: with 7200 left a
    // slip is resting and matches isResting = true, with 0 left it matches false.
    const auto isWanted = [isResting](const TournamentTaskItem& tile) {
        const auto* task = tile.data<RacingTask>();
        return task && (task->getTimeLeftForAvailable() > 0) == isResting;
    };
    // findPart() looks at shown parts only and gives the first match, so which of several fitting
    // slips is taken depends on their order on the screen.
    const auto* tile = findPart<TournamentTaskItem>(at.topWindow()->getContent(), isWanted);
    if (!tile)
        throw std::runtime_error("no such slip is on the board");
    at.tap(*tile->getChildAt(0));
    at.wait(1);
}

// Needs a slip picked beforehand. The same button serves two rows: on a resting slip it brings the
// slip sooner, on a ready one it buys one more task.
Bag payOnSlip(Customer& at)
{
    return at.buyIn(at.topWindow()->getContent().need<Clip>("tasks_view.task_scroll.speedup"));
}

void win(Customer& at)
{
    Game::getMainController()->startGame(Game::getUser()->getMaps()->getById(1), nullptr, {}, nullptr, 1);
    at.waitUntil([] { return Game::inGame(); }, 20);
    at.wait(4);
    Game::getMainController()->testWin(false);
    // The comma closes a window on each poll before asking whether the area is back, so whatever
    // comes up after the win does not hold up the return.
    at.waitUntil([&at] { return at.closeWindow(), Game::inArea(); }, 60);
    at.settle();
}

}

std::vector<Button> raceButtons()
{
    return {
        {"a slip that comes sooner",
         "cmmnttskup",
         {{GEMS, 50}},
         [](Customer& at) {
             openRace(at, TournamentWindow::BOOKMARK_TASKS);
             pick(at, false);
             at.tap($("racing_task_hint_remove"));
             at.tap($("yes"));
             at.wait(2);
             // The slip just removed leaves one that has to wait, and this finds it; with no
             // resting slip on the board pick() throws.
             pick(at, true);
             return Deal{.price = payOnSlip(at)};
         }},
        {"one more task",
         "cmmnttskbuy",
         {{GEMS, 50}},
         [](Customer& at) {
             openRace(at, TournamentWindow::BOOKMARK_TASKS);
             // The single task was used up in prepare(), so a ready slip now asks for gems. The
             // check below expects the limit to have gone from 1 to 2.
             pick(at, false);
             return Deal{.price = payOnSlip(at)};
         },
         [] { return race() && race()->maxTasksCount() == 2; }},
        {"the chest for a place",
         "cmmntrwrd",
         {},
         [](Customer& at) {
             openRace(at, TournamentWindow::BOOKMARK_RACING);
             // The test begins one day after the start, so this leads to five days after it. The
             // window with the result then comes up without a tap.
             at.goOn(4 * DAY);
             at.window<RacingResultRewardWindow>();
             return Deal{.goods = at.flyingAfter($("receive"))};
         }},
        {"other presents",
         "cmmntgenrwrd2",
         {{GEMS, 50}},
         [](Customer& at) {
             const Clip& window = openRace(at, TournamentWindow::BOOKMARK_REWARD);
             return Deal{.price = at.buyIn(window.need<Clip>("reward_view.btn_shuffle"))};
         }},
        {"a present for each mark",
         "cmmntrwrdthr",
         {},
         [](Customer& at) {
             const Clip& window = openRace(at, TournamentWindow::BOOKMARK_REWARD);
             Bag presents;
             // Used as a loop: the test answers false each time, so the search never stops early
             // and visits each shown column. Its result is null and is not needed.
             findPart<TournamentRewardScrollItem>(window, [&](const TournamentRewardScrollItem& column) {
                 const ItemCounts& items = column.data<RewardColumn>()->items;
                 if (items.empty())
                     return false;
                 // The first choice of a column belongs to the first of its items, so the id below
                 // and the picture tapped have to use the same index.
                 const auto& choice = dynamic_cast<const Clip&>(*column.getChildAt(0)).need<Clip>("item_0");
                 const std::string count = choice.need<ClipText>("txt_count").text();
                 // No number on the picture means one piece. Adding up matters when two columns
                 // give the same item: a 2 and an empty text make 3.
                 presents[items[0]->getItem()->getId()] += count.empty() ? 1 : Customer::numberIn(count);
                 at.tap(choice);
                 return false;
             });
             // Taking comes after the walk, when each column with items has its choice.
             at.tap(window.need("reward_view.btn_take"));
             return Deal{.goods = presents};
         }},
    };
}

namespace {

class Races : public Customer {
protected:
    // One task a player, which a win does. Rivals do nothing.
    Races()
    {
        changeContent("races_leagues", [](const Value& leagues) {
            for (const Value& league : leagues.values())
                league.set("max_user_tasks", 1);
            return leagues;
        });
        // The given content is ignored. Thirty tasks that differ only in "its", from "1:1" to
        // "30:1", make it indifferent which slip pick() finds.
        changeContent("replies/race_tasks", [](const Value&) {
            const Value tasks = Value::list();
            for (int number = 1; number <= 30; ++number)
                tasks.add(Value::record({{"type", int{RacingTask::TYPE_COLLECT_EXP}},
                                         {"its", std::to_string(number) + ":1"},
                                         {"rwrd", 30},
                                         {"time", 7200},
                                         {"weight", 1},
                                         {"lv", 1}}));
            return tasks;
        });
        changeContent("replies/race_rivals", [](const Value& leagues) {
            for (const Value& league : leagues.values())
                league.set("least", 0).set("most", 0);
            return leagues;
        });
    }

    void prepare() override
    {
        changeRecord([](const Value& user) { user["items"].set(COINS, 5000); });
        const Ref<Community> form = Community::getTempCommunity();
        form->setName("Bakers");
        form->setLanguage("en");
        UserCommunity::init(*form, {});
        waitUntil([] { return Game::getUser()->getUserCommunity()->getCommunity(); }, 40);
        Queries::animalInit(1, Callback([] { GlobalRacing::takeInitRace(1); }));
        // The rest needs the board of a race, so without one prepare() ends here.
        ASSERT_TRUE(waitUntil([] { return race() != nullptr; }, 40));
        openRace(*this, TournamentWindow::BOOKMARK_TASKS);
        pick(*this, false);
        tap($("racing_task_hint_init"));
        wait(2);
        settle();
        // Finishes the task just begun, which brings the player to the limit of one that the rows
        // rely on.
        win(*this);
    }
};

TEST_F(Races, TakeAndGiveWhatTheySay)
{
    // The race of the week after the one with QUIET_SATURDAY. Its start plus 86400 lies inside the
    // race, with the end still to come.
    const int week = server::raceTimeAt(QUIET_SATURDAY).week + 1;
    pressAll({raceButtons()}, server::raceTimeOf(week).start + DAY);
}

}
}
