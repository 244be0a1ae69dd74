#include "controllers/ChangeModeController.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/changeMode/ChangeModeTutorWindow.h"
#include "gui/windows/changeMode/ChangeModeWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "localization/Localization.h"
#include "staticData/mapMods/MapMods.h"
#include "tests/kit/WindowTest.h"
#include "userData/maps/UserMaps.h"

#include <gmock/gmock.h>

#include <numbers>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int GUEST_MODE = 11;

// Place 2 is open, in mode 1. The player may meet two guests and has a card of each kind.
class ChangeMode : public WindowTest {
protected:
    explicit ChangeMode(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        patch({{"level", 20}, {"maps", mode(1)}, {"phnm", "1,2"}, {"items", cards(1)}});
    }

    static Value cards(int count)
    {
        Value bag = Value::record();
        for (int id : *Settings::CHANGE_MODE_ITEMS)
            bag.set(id, count);
        return bag;
    }
    static Value mode(int id, const std::string& drawn = "")
    {
        return Value::record({{"id:2", 1}, {"lid:2", 1}, {"mode:2", id}, {"was_mode:1:2", drawn}});
    }
    static UserMap& place() { return *Game::getUser()->getMaps()->getById(2); }
    static Ref<MapMode> modeOf(int id) { return Ref(Game::getStaticData()->getMapModes()->getById(id)); }

    void open(MapMode* needMode = nullptr)
    {
        Game::getChangeModeController()->showWindow(place(), needMode);
        play(3);
    }
    static std::vector<ChangeModeCard*> cardsIn(DisplayObjectContainer& holder)
    {
        std::vector<ChangeModeCard*> found;
        for (int i = 0; i < holder.numChildren(); ++i)
            if (auto* card = dynamic_cast<ChangeModeCard*>(holder.getChildAt(i)))
                found.push_back(card);
        return found;
    }
    static std::vector<ChangeModeCard*> fan()
    {
        auto& holder = topWindow()->getContent().need<Clip>("cards");
        return cardsIn(dynamic_cast<DisplayObjectContainer&>(*holder.getChildAt(0)));
    }
    // By mode; those that lie on their faces are negative.
    static std::vector<int> shown()
    {
        std::vector<int> modes;
        for (const ChangeModeCard* card : fan())
            modes.push_back(card->isFaceUp() ? card->getMode().getId() : -card->getMode().getId());
        return modes;
    }
    void shuffle()
    {
        tap($("shuffle_for", 1));
        play(4);
    }
    void answerMode(int id, const std::string& drawn)
    {
        answer("mapmode",
               Value::record({{"user", Value::record({{"maps", mode(id, drawn)}, {"items", cards(0)}})}}));
    }
    std::string description() const { return topWindow()->getContent().need<ClipText>("txt_desc").text(); }
};

class ChangeModeOnTablet : public ChangeMode {
protected:
    ChangeModeOnTablet() : ChangeMode(1024, 768) {}
};

TEST_F(ChangeMode, APickedCardShowsTheModeThatTheServerDrew)
{
    open();
    EXPECT_THAT(shown(), ElementsAre(2, 3, 4, 5, 6));
    picture("modes-open");
    shuffle();
    EXPECT_THAT(shown(), ElementsAre(-2, -3, -4, -5, -6));
    EXPECT_EQ(description(), $("choose_card"));
    EXPECT_THAT(sent("mapmode"), IsEmpty());
    picture("modes-choose");

    answerMode(5, "1:5");
    tap(*fan()[1]);
    ASSERT_THAT(sent("mapmode"), SizeIs(1));
    EXPECT_EQ(sent("mapmode")[0]["mapid"], "2");
    EXPECT_EQ(sent("mapmode")[0]["type"], "1");
    play(4.6);
    // The card that was picked had mode 3, which lies where mode 5 lay.
    EXPECT_THAT(shown(), ElementsAre(2, 4, 3, 6));
    EXPECT_EQ(topWindow()->getContent().need<ClipText>("card_count_panel.count").text(), "0");
}

TEST_F(ChangeMode, TheLastCardBringsANewFan)
{
    patch({{"maps", mode(1, "2:3:4:5")}});
    open();
    EXPECT_THAT(shown(), ElementsAre(6));
    shuffle();
    answerMode(6, "");
    tap(*fan()[0]);
    play(5);
    EXPECT_THAT(shown(), ElementsAre(1, 2, 3, 4, 5));
}

TEST_F(ChangeMode, ARefusedChangeLeavesTheCardsToPick)
{
    open();
    shuffle();
    answer("mapmode", Value::record({{"error", "no card"}}));
    tap(*fan()[1]);
    play(1);
    EXPECT_THAT(shown(), ElementsAre(-2, -3, -4, -5, -6));
    answerMode(4, "4");
    tap(*fan()[0]);
    play(4);
    EXPECT_THAT(sent("mapmode"), SizeIs(2));
    EXPECT_EQ(place().getModeId(), 4);
}

TEST_F(ChangeMode, WhoHasNoCardCanNotShuffle)
{
    patch({{"items", cards(0)}});
    open();
    shuffle();
    EXPECT_EQ(topWindow()->getClassName(), "BuyItemsWindow");
    tap("btn_close");
    EXPECT_THAT(shown(), ElementsAre(2, 3, 4, 5, 6));
}

TEST_F(ChangeMode, BookmarksOpenWhereTheirModesCanBeHad)
{
    open();
    tap("tab_1_dis");
    play(2);
    EXPECT_THAT(shown(), ElementsAre(11, 12));
    closeWindows();

    // The guest must go first.
    patch({{"maps", mode(GUEST_MODE)}});
    open();
    EXPECT_THAT(shown(), ElementsAre(12));
    tap("tab_0_dis");
    EXPECT_TRUE(dynamic_cast<InfoWindow*>(topWindow()));
    picture("modes-refused");
    tap($("ok"));
    EXPECT_THAT(shown(), ElementsAre(12));
    closeWindows();

    // A quest wants a guest, and none is near.
    patch({{"maps", mode(1)}, {"phnm", ""}});
    open(MapMode::ALL_PHENOMS->get());
    EXPECT_TRUE(dynamic_cast<InfoWindow*>(topWindow()));
    tap($("ok"));
    EXPECT_THAT(shown(), ElementsAre(2, 3, 4, 5, 6));
    closeWindows();

    patch({{"phnm", "1,2"}});
    open(MapMode::ALL_PHENOMS->get());
    EXPECT_THAT(shown(), ElementsAre(11, 12));
}

TEST_F(ChangeMode, LeadsFromTheWindowBeforeTheLevelAndBack)
{
    auto isEntryShown = [this] {
        return playUntil([] {
            auto* window = dynamic_cast<GameEnterWindow2*>(topWindow());
            return window && window->isShown();
        });
    };
    GameEnterWindow2::ofUserMap(place(), nullptr, nullptr);
    ASSERT_TRUE(isEntryShown());
    play(4);
    tap("center.btn_change");
    play(3);
    ASSERT_TRUE(dynamic_cast<ChangeModeWindow2*>(topWindow()));
    tap("btn_close");
    EXPECT_TRUE(isEntryShown());
    play(4);
    EXPECT_TRUE(dynamic_cast<GameEnterWindow2*>(topWindow()));
}

TEST_F(ChangeMode, LeavesNothingWhenItIsClosed)
{
    for (double seconds : {0.0, 0.2, 0.6, 1.0, 1.5}) {
        Game::getChangeModeController()->showWindow(place(), nullptr);
        play(seconds);
        closeWindows();
        play(1);
        EXPECT_FALSE(topWindow());
    }
}

TEST_F(ChangeMode, IsExplainedUntilThePlayerWasThere)
{
    // The quest wants another mode at place 2.
    patch({{"maps", mode(4)}, {"quests", Value::record({{"qst:1", 8}, {"tsk:1", "3:1:4"}})}});
    auto enter = [this] {
        GameEnterWindow2::ofUserMap(place(), modeOf(2).get(), nullptr);
        waitForWindow();
        play(1);
    };
    enter();
    ASSERT_TRUE(dynamic_cast<ChangeModeTutorWindow*>(topWindow()));
    tap($("ok"));
    play(1);
    tap("center.btn_change");
    play(3);
    picture("modes-arrow");
    closeWindows();
    play(1);
    enter();
    EXPECT_TRUE(dynamic_cast<GameEnterWindow2*>(topWindow()));
}

TEST_F(ChangeMode, ItsExplanationCanBeClosedAtAnyMoment)
{
    ChangeModeTutorWindow::of();
    play(2);
    picture("modes-tutor");
    checkClosing([] { ChangeModeTutorWindow::of(); });
}

TEST_F(ChangeModeOnTablet, LooksFinished)
{
    open();
    picture("modes-tablet");
    shuffle();
    picture("modes-choose-tablet");
}

TEST(CardFanPlaces, SpreadAroundTheMiddle)
{
    auto spread = [](int count) {
        std::vector<std::array<int, 3>> places;
        for (const auto& [x, y, rotation] : CardFan::places(count))
            places.push_back({int(x), int(y), int(std::lround(rotation * 180 / std::numbers::pi))});
        return places;
    };
    using Places = std::vector<std::array<int, 3>>;
    EXPECT_EQ(spread(0), Places());
    EXPECT_EQ(spread(1), (Places{{0, -370, 0}}));
    EXPECT_EQ(spread(4), (Places{{-320, -330, -20}, {-90, -370, 0}, {90, -370, 0}, {320, -330, 20}}));
    EXPECT_EQ(spread(5),
              (Places{{-430, -210, -40}, {-230, -330, -20}, {0, -370, 0}, {230, -330, 20}, {430, -210, 40}}));
}

}
}
