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
    // The player comes back at this level, in the midst of a quest of the main line, with ten cards of each
    // kind.
    void comeBack(int level, int quest)
    {
        enter({"phone", 1600, 740, "en"});
        const int64_t id = std::stoll(Game::getUser()->getUid());
        server::Store store(settings.data);
        const Value record = store.loadPlayer(id);
        const Value user = record["user"];
        user.set("level", level);
        user["quests"].set("qst:1", quest);
        for (int card : *Settings::CHANGE_MODE_ITEMS)
            user["items"].set(card, 10);
        store.savePlayer(id, record);
        enter(device);
        // Quests report themselves.
        while (topWindow()) {
            topWindow()->hide();
            wait(2);
        }
    }
    static UserMap& bakery() { return *Game::getUser()->getMaps()->getById(1); }
    void openCards()
    {
        tap(*Game::getMainContainer()->getAreaContainer()->getMapClip(*bakery().getMap()));
        ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
        wait(4);
        tap("center.btn_change");
        ASSERT_TRUE(waitForWindow<ChangeModeWindow2>());
        wait(4);
    }
    // Shuffles, and picks the first one.
    void draw(int cards)
    {
        tap($("shuffle_for", 1));
        wait(4);
        auto& fan = dynamic_cast<DisplayObjectContainer&>(
            *topWindow()->getContent().need<Clip>("cards").getChildAt(0));
        ASSERT_EQ(fan.numChildren(), cards);
        tap(*fan.getChildAt(0));
        wait(6);
    }
};

TEST_F(FurtherOn, CardsBringEveryModeOfAPlace)
{
    comeBack(10, 13);
    openCards();
    std::set<int> modes{bakery().getModeId()};
    for (int left = 3; left > 0; --left) {
        draw(left);
        EXPECT_TRUE(modes.insert(bakery().getModeId()).second);
    }
    picture("modes");
    tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
    wait(4);
    picture("enter-changed");
}

TEST_F(FurtherOn, ACardBringsAGuest)
{
    comeBack(14, 15);
    openCards();
    tap("tab_1_dis");
    wait(3);
    draw(2);
    EXPECT_TRUE(bakery().hasPhenomenon());
    picture("modes-guest");
    tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
    wait(4);
    picture("enter-guest");
    tap("btn_close");
    wait(3);
    picture("map-guest");
}

}
}
