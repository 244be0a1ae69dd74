#include "global/Settings.h"
#include "gui/windows/changeMode/ChangeModeWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "localization/Localization.h"
#include "server/store/Store.h"
#include "staticData/StaticData.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {
namespace {

// What a newcomer meets only after many levels.
class FurtherOn : public TourKit {
protected:
    // The player comes back at this level, with ten pieces of an item.
    void comeBack(int level, int item)
    {
        const int64_t id = std::stoll(Game::getUser()->getUid());
        server::Store store(settings.data);
        const Value record = store.loadPlayer(id);
        record["user"].set("level", level);
        record["user"]["items"].set(item, 10);
        store.savePlayer(id, record);
        enter(device);
    }
};

TEST_F(FurtherOn, CardsChangeTheModeOfAPlace)
{
    enter({"phone", 1600, 740, "en"});
    comeBack(10, Settings::CHANGE_MODE_ITEMS->front());
    UserMap& bakery = *Game::getUser()->getMaps()->getById(1);
    auto open = [&] {
        tap(*Game::getMainContainer()->getAreaContainer()->getMapClip(*bakery.getMap()));
        return waitForWindow<GameEnterWindow2>();
    };
    ASSERT_TRUE(open());
    wait(4);
    tap("center.btn_change");
    ASSERT_TRUE(waitForWindow<ChangeModeWindow2>());
    std::set<int> modes{bakery.getModeId()};
    for (int i = 0; i < 3; ++i) {
        wait(4);
        picture("modes-" + std::to_string(i));
        tap($("shuffle_for", 1));
        wait(4);
        auto& fan = dynamic_cast<DisplayObjectContainer&>(
            *topWindow()->getContent().need<Clip>("cards").getChildAt(0));
        EXPECT_EQ(fan.numChildren(), 3 - i);
        tap(*fan.getChildAt(0));
        wait(3);
        EXPECT_TRUE(modes.insert(bakery.getModeId()).second);
    }
    wait(3);
    picture("modes-all");
    tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
    wait(4);
    picture("enter-changed");
}

}
}
