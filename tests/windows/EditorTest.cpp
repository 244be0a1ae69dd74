#include "core/buildSettings/BuildSettings.h"
#include "editor/LevelBoard.h"
#include "global/Cheats.h"
#include "global/controllers/MainController.h"
#include "gui/MapPreloader.h"
#include "platform/display/Overlay.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"
#include "tests/kit/WindowTest.h"

namespace quenbrook {
namespace {

class Editor : public WindowTest {
protected:
    // In pixels of the window, as the overlay counts.
    void press(Point place)
    {
        runtime->nativeStage().press(1, place);
        runtime->nativeStage().lift(1, place);
        step();
    }
    static bool isOpen() { return Overlay::current().numChildren() > 0; }
};

TEST_F(Editor, HasAPictureOfWhateverALevelMayHold)
{
    constexpr int SIDE = 16;
    const auto& objects = Game::getStaticData()->getLevelObjects()->getAll();
    Ref<Level> level = make<Level>(1);
    level->setSize(SIDE, SIDE);
    level->setAvailableColors(*Level::ALL_COLORS);
    int place = 0;
    for (const auto& [key, object] : objects) {
        Ref<LevelCell> cell = make<LevelCell>(Value::record(), place % SIDE, place / SIDE);
        cell->setLevelObject(object);
        level->setCell(place % SIDE, place / SIDE, cell);
        ++place;
    }
    ASSERT_LE(place, SIDE * SIDE);
    Ref<LevelBoard> board = Overlay::current().addChild(make<LevelBoard>(*level));
    board->setScale(900 / (SIDE * LevelBoard::CELL));
    picture("editor-pieces");
    board->removeFromParent(true);
}

TEST_F(Editor, LetsLevelsBeTriedAndLeadsBackToTheMap)
{
    const server::Content content(PROJECT_ROOT "/content");
    Value levels = Value::record();
    for (const auto& [id, level] : content.levels())
        levels.set(id, level);
    answer("getdata", levels);
    Game::getCheats()->run("editor");
    play(1);
    EXPECT_FALSE(isOpen()) << "phones have none";

    make<BuildSettings>(BuildType::WEB_LOCAL);
    Game::getCheats()->run("editor");
    play(1);
    ASSERT_TRUE(isOpen());
    press({30, 52});
    EXPECT_FALSE(Game::inGame()) << "first its board is shown";
    press({1400, 15});
    play(8);
    EXPECT_FALSE(isOpen());
    ASSERT_TRUE(Game::inGame());
    Game::getMainController()->testWin();
    play(8);
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(sent("getdata").size(), 1u);
    EXPECT_EQ(sent("mapstrt").size() + sent("mapend").size(), 0u) << "a try is reported";

    press({1560, 15});
    EXPECT_TRUE(playUntil([] { return Game::inArea() && !MapPreloader::getInstance(); }));
    EXPECT_FALSE(isOpen());
}

}
}
