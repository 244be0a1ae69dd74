#include "customDisplayObjects/ClipText.h"
#include "game/area/AreaContainer.h"
#include "global/controllers/MainController.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/gameWindows/NewLocationWindow2.h"
#include "gui/windows/gameWindows/StrayfenWindow.h"
#include "localization/Localization.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Map.h"
#include "tests/kit/WindowTest.h"
#include "userData/maps/UserMaps.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// Places 1 and 2 are open. Place 4 opens at level 8, with a key.
class PlaceWindows : public WindowTest {
protected:
    static constexpr int CLOSED = 4;

    explicit PlaceWindows(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        patch({{"level", 20}, {"maps", opened({{1, 1}, {2, 1}})}});
    }

    // Places with their modes.
    static Value opened(std::initializer_list<std::pair<int, int>> places)
    {
        Value maps = Value::record();
        for (auto [place, mode] : places)
            for (auto [key, value] : {std::pair{"id:", 1}, {"lid:", 1}, {"mode:", mode}})
                maps.set(key + std::to_string(place), value);
        return maps;
    }
    static UserMap& place(int id) { return *Game::getUser()->getMaps()->getById(id); }
    static Item& key() { return *place(CLOSED).getMap()->getOpenItem(); }

    template <typename Window>
    Window* waitFor()
    {
        Window* window = nullptr;
        EXPECT_TRUE(playUntil([&window] {
            window = dynamic_cast<Window*>(topWindow());
            return window && window->isShown();
        }));
        return window;
    }
    template <typename Window>
    void enter(int id)
    {
        Game::getMainController()->toMap(place(id), nullptr, nullptr, {});
        ASSERT_TRUE(waitFor<Window>());
        play(4);
    }

    void film(const std::string& device)
    {
        // Common rules; others than the quest wants; a guest's.
        const struct {
            int quest, mode;
        } entries[] = {{12, 1}, {8, 4}, {12, 11}};
        for (int difficulty : {1, 2, 3}) {
            const auto& [quest, mode] = entries[difficulty - 1];
            patch({{"maps", opened({{2, mode}})},
                   {"quests", Value::record({{"qst:1", quest}, {"tsk:1", "3:1:4"}})}});
            answer("mapstrt", Value::record({{"level_dif", difficulty}}));
            enter<GameEnterWindow2>(2);
            picture("enter-" + std::to_string(difficulty) + "-" + device);
            if (difficulty == 1) {
                tap($("can_find"));
                play(2);
                picture("enter-finds-" + device);
            }
            closeWindows();
            play(1);
        }
        enter<MapLockedWindow2>(CLOSED);
        picture("locked-" + device);
        closeWindows();
        play(1);
        StrayfenWindow::of(place(2), place(CLOSED));
        waitFor<StrayfenWindow>();
        play(3);
        picture("stray-" + device);
    }
};

class PlaceWindowsOnTablet : public PlaceWindows {
protected:
    PlaceWindowsOnTablet() : PlaceWindows(1024, 768) {}
};

TEST_F(PlaceWindows, LookFinishedOnPhones)
{
    film("phone");
}
TEST_F(PlaceWindowsOnTablet, LookFinished)
{
    film("tablet");
}

TEST_F(PlaceWindows, AGuestIsDrivenAwayOnceThatIsPaid)
{
    constexpr int COW = 11;
    Item* fan = Game::getStaticData()->getItems()->getById(441);
    patch({{"maps", opened({{2, COW}})},
           {"mapmode", Value::record({{"m:2", 1}})},
           {"items", bag({{gems, 1}})}});
    enter<GameEnterWindow2>(2);
    picture("guest");
    // Too poor, and back from the bank without a purchase.
    tap("4");
    ASSERT_FALSE(dynamic_cast<GameEnterWindow2*>(topWindow()));
    topWindow()->hide();
    play(1);
    tap("btn_close");
    EXPECT_FALSE(topWindow());
    EXPECT_THAT(sent("phenom"), IsEmpty());

    patch({{"items", bag({{fan, 1}})}});
    Game::getMainController()->toMap(place(2));
    const GameEnterWindow2* window = waitFor<GameEnterWindow2>();
    play(0.5);
    touch(Fingers::middleOf(window->getContent().need("center.btn_kick")));
    EXPECT_THAT(sent("phenom"), IsEmpty()) << "before he and the button can be seen";
    play(3);
    answer("phenom", Value::record({{"error", "he stays"}}));
    tap("center.btn_kick");
    play(3);
    ASSERT_TRUE(dynamic_cast<GameEnterWindow2*>(topWindow()));
    answer("phenom", Value::record({{"user", Value::record({{"maps", opened({{2, 1}})}})}}));
    tap("center.btn_kick");
    play(3);
    EXPECT_FALSE(topWindow());
    EXPECT_FALSE(place(2).hasPhenomenon());
}

TEST_F(PlaceWindows, OneThatIsClosedBeforeItShowsGivesTheTouchesBack)
{
    Game::getMainController()->toMap(place(2), nullptr, nullptr, {.onStartShow = Callback([] {})});
    for (int turns = 0; turns < 20000 && !topWindow(); ++turns)
        step();
    ASSERT_TRUE(topWindow());
    EXPECT_FALSE(topWindow()->isShown());
    closeWindows();
    play(0.5);
    EXPECT_TRUE(Game::getStage()->touchable());
}

// A quest leads to one, and the player has just touched another.
TEST_F(PlaceWindows, OnlyTheLastOfTwoPlacesIsEntered)
{
    patch({{"maps", opened({{1, 1}, {2, 1}})}});
    Game::getMainController()->toMap(place(1));
    enter<GameEnterWindow2>(2);
    EXPECT_EQ(topWindow()->getContent().need<ClipText>("title.title").text(), place(2).getName());
    topWindow()->hide();
    EXPECT_FALSE(topWindow());
}

TEST_F(PlaceWindows, APrizeBelowMayCloseWithIt)
{
    InfoWindow::ofOk("prize", "")->setOnCloseCallback(
        Callback([this] { patch({{"items", bag({{gems, 5}})}}); }));
    play(1);
    enter<GameEnterWindow2>(2);
    Game::getMainContainer()->getWindowContainer()->closeAll();
    EXPECT_FALSE(topWindow());
}

TEST_F(PlaceWindows, AKeyOpensAPlaceAndLeadsIn)
{
    patch({{"items", bag({{&key(), 1}})}});
    answer("mapadd",
           Value::record(
               {{"user", Value::record({{"maps", opened({{CLOSED, 1}})}, {"items", bag({{&key(), 0}})}})}}));
    enter<MapLockedWindow2>(CLOSED);
    picture("locked-key");
    tap("center.btn_ok");
    ASSERT_THAT(sent("mapadd"), SizeIs(1));
    EXPECT_EQ(sent("mapadd")[0]["mapid"], std::to_string(CLOSED));
    EXPECT_FALSE(sent("mapadd")[0].contains("pid"));
    // A touch anywhere skips the rest.
    fingers.press(Point{50, 500});
    step();
    fingers.release();
    ASSERT_TRUE(waitFor<NewLocationWindow2>());
    play(4);
    picture("new-place");
    tap("center.btn_ok");
    EXPECT_TRUE(waitFor<GameEnterWindow2>());
}

TEST_F(PlaceWindows, APlaceStaysClosedWhenTheServerRefuses)
{
    patch({{"items", bag({{&key(), 1}})}});
    answer("mapadd", Value::record({{"error", "no such key"}}));
    enter<MapLockedWindow2>(CLOSED);
    tap("center.btn_ok");
    closeWindows();
    play(5);
    EXPECT_FALSE(topWindow());
    EXPECT_FALSE(place(CLOSED).isEnabled());
}

TEST_F(PlaceWindows, AClosedPlaceTellsWhatItNeeds)
{
    patch({{"level", 7}, {"items", bag({{&key(), 1}})}});
    enter<MapLockedWindow2>(CLOSED);
    EXPECT_FALSE(topWindow()->getContent().need("center.item").visible());
    picture("locked-level");
    tap("center.btn_ok");
    play(1);
    EXPECT_FALSE(topWindow());
    EXPECT_THAT(sent("mapadd"), IsEmpty());
}

}
}
