/*
 * Loads a game from the project's real content in English, with a made-up player, and gives tests
 * short ways to change that player's data. Static data must be in place first, because the
 * player's bag is keyed by the ids of the items found in it.
 */
#include "tests/kit/TesterGameTest.h"

#include "global/Settings.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"

namespace quenbrook {

void TesterGameTest::loadTester()
{
    // Static, so that the content is read once for all tests in the process.
    static const server::Content content(PROJECT_ROOT "/content");
    const Value data = content.staticData("en");
    Localization::init(data["lang"]);
    Settings::init(data["sett"]);
    Game::initStaticData(data);
    const Items& items = *Game::getStaticData()->getItems();
    coins = items.getMoney1Item();
    gems = items.getMoney2Item();

    // Ten points at 60 seconds each put the energy record at 1,000,000 - 600 = 999,400, and the
    // player's time is NOW.
    const Value user = Value::record({{"energy", energyRecord(10)},
                                      {"tmenrg", SECONDS_A_POINT},
                                      {"maxenrg", 30},
                                      {"items", bag({{coins, 100}, {gems, 6}})}});
    loadPlayer(Value::record({{"tm", NOW}, {"user", user}, {"tester", 1}}));
}

void TesterGameTest::patch(std::initializer_list<ValueEntry> user)
{
    Game::getUser()->changeUserDataFromServer(Value::record({{"user", Value::record(user)}}));
}

// Counts are set, not added, so of two entries for the same item the last one stays.
Value TesterGameTest::bag(const std::vector<std::pair<Item*, int>>& counts)
{
    Value bag = Value::record();
    for (auto [item, count] : counts)
        bag.set(item->getId(), count);
    return bag;
}

CommonWindow* TesterGameTest::topWindow()
{
    return Game::getMainContainer()->getWindowContainer()->getTopWindow();
}

}
