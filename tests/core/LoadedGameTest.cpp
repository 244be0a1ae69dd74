#include "tests/core/LoadedGameTest.h"

#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"

namespace quenbrook {

LoadedGameTest::LoadedGameTest()
{
    startGame();
    loadArt(ResourcesList::all(), {"map_anims", "window_anims"});
    play(0.2);
    static const server::Content content(PROJECT_ROOT "/content");
    Value data = content.staticData("en");
    Localization::init(data["lang"]);
    Game::initStaticData(data);
    const Items& items = *Game::getStaticData()->getItems();
    coins = items.getMoney1Item();
    gems = items.getMoney2Item();

    Value user = Value::record({{"energy", energyRecord(10)},
                                {"tmenrg", SECONDS_A_POINT},
                                {"maxenrg", 30},
                                {"items", bag({{coins, 100}, {gems, 6}})}});
    loadPlayer(Value::record({{"tm", NOW}, {"user", user}, {"tester", 1}}));
}

Value LoadedGameTest::bag(const std::vector<std::pair<Item*, int>>& counts)
{
    Value bag = Value::record();
    for (auto [item, count] : counts)
        bag.set(item->getId(), count);
    return bag;
}

void LoadedGameTest::patch(std::initializer_list<ValueEntry> user)
{
    Game::getUser()->changeUserDataFromServer(Value::record({{"user", Value::record(user)}}));
}

int LoadedGameTest::openWindows()
{
    return Game::getMainContainer()->getWindowContainer()->numChildren();
}

CommonWindow* LoadedGameTest::topWindow()
{
    return Game::getMainContainer()->getWindowContainer()->getTopWindow();
}

}
