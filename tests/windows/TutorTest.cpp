/*
 * Tests how the player is taught: lessons at the start of a level, the two lesson books, the
 * guided first steps on the map, scenes for visitors, and the window for the name. Most tests
 * patch the player to a level, call the controller or open a window, let time run and then look at
 * the top window and at what can be touched. What was already shown or switched off is remembered
 * by the player within a test, so the order of calls matters. Each lesson is addressed by its
 * group and its place in the group.
 */
#include "controllers/TutorController.h"
#include "core/Game.h"
#include "game/GameFieldController.h"
#include "game/area/AreaContainer.h"
#include "game/area/MapPlace.h"
#include "global/Settings.h"
#include "gui/components/ListPages.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/hud/PlayPanel.h"
#include "gui/windows/LevelUpWindow2.h"
#include "gui/windows/changeName/ChangeNameWindow.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/tutor/CurTutorWindow.h"
#include "gui/windows/tutor/TutorWindow.h"
#include "gui/windows/tutor/TutorWindow2.h"
#include "localization/Localization.h"
#include "platform/skeleton/ArmatureData.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/LevelObjects.h"
#include "staticData/levels/Levels.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class Tutor : public WindowTest {
protected:
    static TutorController& tutor() { return *Game::getTutorControlelr(); }
    static const std::vector<Lessons::Group>& groups() { return tutor().getLessons().getTutorData(); }
    static HudContainer& hud() { return *Game::getMainContainer()->getHudContainer(); }
    static AreaContainer& area() { return *Game::getMainContainer()->getAreaContainer(); }
    static Clip& placeOnMap(int mapId)
    {
        return *area().getMapClip(*Game::getUser()->getMaps()->getById(mapId)->getMap());
    }
    static std::string topName() { return topWindow() ? topWindow()->getClassName() : ""; }
    // Opens places by writing the same three keys for each: maps({1}) gives id:1, lid:1 and
    // mode:1, all set to 1.
    static Value maps(std::initializer_list<int> open)
    {
        Value maps = Value::record();
        for (int id : open)
            for (const char* key : {"id:", "lid:", "mode:"})
                maps.set(key + std::to_string(id), 1);
        return maps;
    }
    // What is open once the level has begun, from the top down.
    std::vector<std::string> lessonsAt(const Level::TutorObject& object)
    {
        // Static, so that the content folder is read once and not at each call.
        static const server::Content content(PROJECT_ROOT "/content");
        // Any level will do as a base, so the first is taken and only its show_tutor is replaced.
        // An object that holds no string leaves the record as it is.
        Value record = content.levels().begin()->second;
        if (const auto* text = std::get_if<std::string>(&object))
            record.set("show_tutor", *text);
        Ref<Level> level = Level::ofServer(record);
        // The level is registered before its start is announced, so both know the same object.
        Game::getStaticData()->getLevels()->setLevel(level);
        tutor().onLevelStart(*make<GameFieldController>(LevelStart{.level = level}));
        play(2);
        std::vector<std::string> open;
        // Reads the name before the tap closes the window. The cast gives null for another kind of
        // window or for none, which ends the loop.
        while (auto* window = dynamic_cast<CurTutorWindow*>(topWindow())) {
            open.push_back(window->getLesson().getTutorName());
            tap("btn_ok");
        }
        return open;
    }
};

TEST_F(Tutor, EveryLessonHasItsTextsAndPictures)
{
    // Pins 62 lessons in five groups, so adding or removing a lesson means changing these numbers.
    EXPECT_THAT(groups(), ElementsAre(SizeIs(38), SizeIs(5), SizeIs(9), SizeIs(6), SizeIs(4)));
    for (const Lessons::Group& group : groups())
        for (const Ref<Lesson>& lesson : group) {
            SCOPED_TRACE(lesson->getTutorName());
            EXPECT_TRUE($animData(lesson->getTutorAnimName()));
            EXPECT_GT(lesson->getTutorIcon()->width(), 0);
            // A text equal to its own key counts as missing, so both are compared with the key.
            EXPECT_NE(lesson->getTitle(), lesson->getTutorName() + "_title");
            EXPECT_NE(lesson->getText(), lesson->getTutorName());
        }
    // Samples from three groups, which also fix the order inside them.
    EXPECT_EQ(groups()[2][4]->getTutorAnimName(), "tut_boost_destroy_a");
    EXPECT_EQ(groups()[3][1]->getTutorAnimName(), "tut_gameobject_20");
    EXPECT_EQ(groups()[4][2]->getTutorAnimName(), "tut_map_mode_13");
}

TEST_F(Tutor, LevelsTellTheirLessonOnce)
{
    patch({{"level", 6}});
    EXPECT_THAT(lessonsAt("go_20"), ElementsAre("tut_gameobject_20"));
    EXPECT_THAT(lessonsAt("boost_row"), ElementsAre("tut_boost_row"));
    EXPECT_THAT(lessonsAt("tut_bombs"), ElementsAre("tut_bombs"));
    // These names lead to no lesson and must be passed over without opening a window.
    for (const char* unknown : {"go_1013", "boost_five_moves", "tut_other"})
        EXPECT_THAT(lessonsAt(unknown), IsEmpty()) << unknown;

    Game::getUser()->setDisableTutor(true);
    EXPECT_THAT(lessonsAt("go_20"), IsEmpty());
    // Switching lessons off does not silence the very first one: at level 1 the same object brings
    // tut_first_1.
    patch({{"level", 1}});
    EXPECT_THAT(lessonsAt("go_20"), ElementsAre("tut_first_1"));
}

TEST_F(Tutor, ALessonCanSwitchTheOthersOff)
{
    TutorController::showWindow(*groups()[0][0], true);
    play(2);
    picture("lesson-first");
    tap("btn_ok");
    TutorController::showWindow(*groups()[0][5]);
    play(2);
    // The dot leads into a child: the checker inside check_box is what takes the touch.
    tap("check_box.checker");
    EXPECT_TRUE(Game::getUser()->isTutorDisabled());
    picture("lesson");
    tap("btn_ok");
    checkClosing([] { TutorController::showWindow(*groups()[0][5]); });
}

TEST_F(Tutor, TheBookShowsEveryBookmark)
{
    TutorController::showWindow();
    for (int bookmark = 0; bookmark < 5; ++bookmark) {
        play(2);
        picture("lessons-" + std::to_string(bookmark));
        // The first bookmark is open from the start, so five pictures need only four taps.
        if (bookmark < 4)
            tap("bookmarks.bookmark_" + std::to_string(bookmark + 1));
    }
    tap("btn_close");
    EXPECT_FALSE(topWindow());
    checkClosing([] { TutorController::showWindow(); });
}

TEST_F(Tutor, BeginnersAreLedAndNeverLockedOut)
{
    // The trailing underscore keeps the fixture's play callable. The reference is held to the end,
    // to see the same button locked and then released.
    ButtonClipOver& play_ = hud().getPlayPanel()->getButton();
    patch({{"level", 1}, {"maps", maps({1})}});
    tutor().onGameStart();
    play(1);
    picture("led-to-the-first-place");
    EXPECT_FALSE(hud().touchable());
    EXPECT_TRUE(play_.isLocked());
    // Its buttons do nothing, nor does the place that may lie behind one.
    Stage& stage = *Game::getStage();
    // The touch must land on the hud itself. A hit on the panel would work its button, and a hit
    // on nothing would reach the map behind.
    EXPECT_EQ(stage.hitTest(Fingers::middleOf(*hud().getExpAndEnergyPanel())), &hud());

    // The second level opens a window; then the second place is to be opened.
    patch({{"level", 2}});
    // The window opened by the new level is cleared first, so that btn_ok below belongs to the one
    // made here with a known prize.
    closeWindows();
    LevelUpWindow2::of(2, bag({{coins, 50}}));
    play(4);
    tap("btn_ok");
    play(1);
    picture("led-to-the-second-place");
    EXPECT_FALSE(hud().touchable());
    EXPECT_FALSE(placeOnMap(1).touchable());

    // Leaving it gives everything back.
    MapLockedWindow2::of(*Game::getUser()->getMaps()->getById(3), nullptr);
    play(2);
    look("led-to-the-key");
    closeWindows();
    play(1);
    EXPECT_TRUE(hud().touchable());
    EXPECT_FALSE(play_.isLocked());
    EXPECT_TRUE(placeOnMap(1).touchable());
}

TEST_F(Tutor, TheThirdLevelAsksForANameOnce)
{
    patch({{"level", 3}});
    // Two levels at once bring two windows.
    for (int level : {2, 3})
        LevelUpWindow2::of(level, bag({{coins, 50}}));
    play(4);
    tap("btn_ok");
    play(4);
    // The second level window has to come before the one for the name, which waits until both are
    // confirmed.
    ASSERT_EQ(topName(), "LevelUpWindow");
    tap("btn_ok");
    play(2);
    ASSERT_EQ(topName(), "ChangeNameWindow");
    tap("btn_close");
    play(1);
    // Closing without a name must not bring the question back.
    EXPECT_FALSE(topWindow());
}

TEST_F(Tutor, VisitorsAreIntroducedOnce)
{
    // A dipling comes into the first land, and a guest to its first place.
    patch({{"level", 20}, {"monster", Value::record({{"1:1:3", 5}})}, {"maps", maps({1})}});
    patch({{"maps", Value::record({{"id:1", 1}, {"mode:1", 11}})}});
    play(3);
    int introduced = 0;
    // The second check starts only when the first is done, and the counter rises after both. It
    // therefore stays at 0 while either scene is running.
    auto introduce = [&] {
        tutor()
            .checkMonsterTutor(area())
            .then([] { return tutor().checkPhenomenTutor(nullptr); })
            .then(Callback([&introduced] { ++introduced; }));
    };
    introduce();
    play(1.5);
    picture("scene-monster");
    EXPECT_FALSE(hud().touchable());
    EXPECT_FALSE(area().touchable());
    // Time adds up over the calls: the first picture is at 1.5, the second at 4, and both scenes
    // must be over by 8.
    play(2.5);
    picture("scene-guest");
    EXPECT_EQ(introduced, 0);
    play(4);
    EXPECT_EQ(introduced, 1);
    EXPECT_EQ(hud().alpha(), 1);
    EXPECT_TRUE(hud().touchable());
    EXPECT_TRUE(area().touchable());
    EXPECT_THAT(sent("flash"), SizeIs(2));

    introduce();
    // Far too short for a scene, so the counter can reach 2 only if both checks finish at once.
    play(0.2);
    EXPECT_EQ(introduced, 2);
}

TEST_F(Tutor, ANameIsSavedWhenItsFieldIsLeft)
{
    ChangeNameWindow::of();
    play(2);
    picture("name");
    // What is typed into lies over the layout's text.
    auto touchName = [this] {
        fingers.press(Fingers::middleOf(topWindow()->getContent().need("user_name")));
        step();
        fingers.release();
        play(0.5);
    };
    touchName();
    // Touching the title leaves the field. Nothing was typed, so no request may go out.
    tap("title");
    EXPECT_THAT(sent("uname"), IsEmpty());
    touchName();
    runtime->nativeStage().enterText("Bo");
    play(0.2);
    picture("name-typed");
    // Closing the window counts as leaving the field too, and here it sends the typed name.
    closeWindows();
    EXPECT_THAT(sent("uname"), SizeIs(1));
    EXPECT_EQ(Game::getUser()->getFirstNameOnServer(), "Bo");
    checkClosing([] { ChangeNameWindow::of(); });

    *Settings::AVATARS_COUNT = 12;
    ChangeNameWindow::of();
    play(2);
    tap($("btn_change"));
    play(2);
    picture("avatars");
    tap("btn_right");
    picture("avatars-next");
    tap($("save"));
    EXPECT_THAT(sent("uname"), SizeIs(2));
    EXPECT_EQ(topName(), "ChangeNameWindow");
}

TEST_F(Tutor, TheLastPageOfAListIsFull)
{
    // A bare cell of 10 by 10, so a list 50 wide shows exactly five, the page size passed below.
    struct Cell : ItemRenderer {
        void onMade() override
        {
            ItemRenderer::onMade();
            setSize(10, 10);
        }
    };
    struct Case {
        int entries;
        int page;
        int first;
    };
    // The last page is moved back until it is full: with 12 entries, page 2 would begin at 10 but
    // begins at 12 - 5 = 7. Lists shorter than a page, even empty ones, begin at 0.
    for (auto [entries, page, first] :
         {Case{12, 0, 0}, {12, 1, 5}, {12, 2, 7}, {10, 1, 5}, {3, 0, 0}, {0, 0, 0}}) {
        SCOPED_TRACE(std::to_string(entries) + " on page " + std::to_string(page));
        Ref<List> list = make<List>(Layout::row(), []() -> Ref<ItemRenderer> { return make<Cell>(); });
        list->setSize(50, 10);
        // The lessons are only filling for the cells; the first group has 38, so taking up to 12
        // stays in range.
        list->setData(std::vector<Ref<Lesson>>(groups()[0].begin(), groups()[0].begin() + entries));
        list->scrollToPage(page, 0, 0);
        EXPECT_EQ(getFirstIndexOnList(*list, 5), first);
    }
}

TEST_F(Tutor, TheOlderBookTurnsItsPages)
{
    // Reads the title anew at each call, because every tap may change it.
    auto title = [] { return topWindow()->getContent().need<ClipText>("title").text(); };
    auto titleOf = [](int group, int lesson) { return groups()[group][lesson]->getTitle(); };
    TutorWindow::of();
    play(3);
    EXPECT_EQ(title(), titleOf(0, 0));
    picture("book-old");
    tap("btn_right");
    play(1);
    EXPECT_EQ(title(), titleOf(0, 1));
    // The strip goes on, and the first lesson that it shows then opens.
    tap("btn_bm_right");
    // The strip shows five lessons at a time, so the next one begins with lesson 5 although lesson
    // 1 was open.
    play(2);
    EXPECT_EQ(title(), titleOf(0, 5));
    // Going back from lesson 5 crosses the edge of the strip and must still arrive at lesson 4.
    tap("btn_left");
    play(2);
    EXPECT_EQ(title(), titleOf(0, 4));
    tap("bookmark_2");
    play(1);
    EXPECT_EQ(title(), titleOf(2, 0));
    closeWindows();
    play(1);

    // A lesson passed in opens the book at its own group and page instead of at the beginning.
    TutorWindow::of(groups()[3][4].get());
    play(3);
    EXPECT_EQ(title(), titleOf(3, 4));
    picture("book-old-mode");
    tap("check_box");
    EXPECT_TRUE(Game::getUser()->isTutorDisabled());
    checkClosing([] { TutorWindow::of(); });
}

}
}
