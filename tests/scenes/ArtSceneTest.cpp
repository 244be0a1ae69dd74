/*
 * Draws the game's art in a real window and saves pictures of it, while the fixture's destructor
 * fails a test that met missing art. One test plays the loading screen at three window shapes. The
 * other loads the main art, gathers symbol names from the art folders and animation names from the
 * armature factory, and lays both out in a grid, page by page. The order is fixed: the window
 * facts come before startGame, then the preloader, then the main art, because the names of
 * animations are read from what has been loaded.
 */
#include "core/assets/ResourceManager.h"
#include "core/controllers/ResourcesList.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/particles/ParticlesSettings.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "tests/kit/GameTest.h"
#include "tests/kit/Screenshot.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace quenbrook {
namespace {

// Walks through the art as the game shows it and saves pictures. Missing art fails the test.
class ArtScene : public GameTest {
protected:
    // The window facts are read when a game starts, so a test that wants another size changes them
    // before startGame.
    ArtScene()
    {
        facts.isHeadless = false;
        facts.windowWidth = 1600;
        facts.windowHeight = 900;
    }
    // The check stands in the destructor so that it covers whatever the test body drew, also when
    // an assertion ended the body early.
    ~ArtScene() override { EXPECT_THAT(MissingArt::lines(), testing::IsEmpty()); }

    // Loading runs while the game plays, so this plays on until the texture is there. A failed
    // assertion leaves only this helper, not the test that called it.
    void loadPreloader()
    {
        ASSERT_TRUE(
            playUntil([] { return bool(Resources::getAssetManager().getTexture("preloader_back")); }));
    }

    void loadMainArt()
    {
        bool isLoaded = false;
        ResourceLoaderOptions options;
        options.onLoad = Callback([&] { isLoaded = true; });
        options.animNames = {"game_anim_last", "map_anims", "window_anims", "phenoms"};
        std::vector<ResourceEntry> files = ResourcesList::all();
        // The sounds join the same list, so that the check after loading covers them too.
        std::ranges::copy(ResourcesList::sounds(), std::back_inserter(files));
        Game::getResourceManager()->load(make<ResourceLoader>(files, options));
        ASSERT_TRUE(playUntil([&] { return isLoaded; }));
        // The callback tells only that the loader has finished. Asking for each file by itself
        // names the one that did not arrive.
        for (const ResourceEntry& file : files)
            EXPECT_TRUE(Game::getResourceManager()->isPartLoaded(file.url)) << file.url;
        ParticlesSettings::addTo(Resources::getAssetManager());
    }

    // Fits each object into a square cell and starts a new page when the grid is full. A stage of
    // 1600 by 900 has 21 columns and 12 rows, so 252 names go on a page and the 253rd opens the
    // second.
    void showInRows(const std::string& page, std::vector<std::string> names,
                    const std::function<Ref<DisplayObject>(const std::string&)>& build)
    {
        constexpr double CELL = 74;
        // A directory is listed in no set order. Sorting the copy keeps each name in the same cell
        // from run to run.
        std::sort(names.begin(), names.end());
        // An empty list would otherwise pass without a single picture.
        ASSERT_FALSE(names.empty());
        Stage& stage = *Game::getStage();
        const int columns = int(stage.stageWidth() / CELL), rows = int(stage.stageHeight() / CELL);
        for (size_t first = 0, number = 1; first < names.size(); first += size_t(columns * rows), ++number) {
            Ref<Sprite> sheet = stage.addChild(make<Sprite>());
            sheet->addChild(make<Quad>(stage.stageWidth(), stage.stageHeight(), 0x4A8A7A));
            for (size_t i = first; i < std::min(names.size(), first + size_t(columns * rows)); ++i) {
                Ref<DisplayObject> shown = build(names[i]);
                // The cell number comes from the index of the name, so a name without an object
                // leaves its cell empty and the others keep their places.
                if (!shown)
                    continue;
                sheet->addChild(shown);
                const Rectangle size = shown->getBounds(shown.get());
                // Large art shrinks to leave 6 points between cells, and small art keeps its size:
                // 200 by 100 is scaled by 68 / 200 = 0.34. The 1.0 in the maximum prevents a
                // division by zero for empty bounds.
                shown->setScale(std::min(1.0, (CELL - 6) / std::max({size.width, size.height, 1.0})));
                const Rectangle bounds = shown->getBounds(sheet.get());
                const int cell = int(i - first);
                // The origin of an object may lie anywhere in its art, so it is moved by the
                // distance between the centre of its bounds and that of the cell. With 21 columns,
                // cell 22 is column 1 of row 1, centred at 111, 111.
                shown->setX(shown->x() + (cell % columns + 0.5) * CELL - bounds.center().x);
                shown->setY(shown->y() + (cell / columns + 0.5) * CELL - bounds.center().y);
            }
            play(0.3);
            saveScreenshot(page + "-" + std::to_string(number));
            sheet->removeFromParent(true);
        }
    }
};

TEST_F(ArtScene, TheLoadingScreenMoves)
{
    const struct {
        const char* name;
        int width, height;
    } screens[] = {{"phone", 1600, 740}, {"tablet", 1440, 1080}, {"upright", 720, 1280}};
    // Each shape starts a game anew, since the size has to be known at the start.
    for (const auto& [name, width, height] : screens) {
        facts.windowWidth = width;
        facts.windowHeight = height;
        startGame();
        loadPreloader();
        // Two pictures 0.8 seconds apart let a reader compare the positions of what moves.
        for (int moment = 1; moment <= 2; ++moment) {
            play(0.8);
            saveScreenshot("loading-" + std::string(name) + "-" + std::to_string(moment));
        }
    }
}

// Every symbol and every animation of the packs that are always loaded, in rows on a few pages.
TEST_F(ArtScene, EverythingThatCodeCanAskForIsDrawn)
{
    startGame();
    loadPreloader();
    loadMainArt();
    // Takes the loading screen away, so that the sheets are all that is on the stage.
    Game::getStage()->removeChildren();

    std::vector<std::string> symbols;
    for (const char* pack : {"hud_new", "hud_second", "preloader"})
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(std::string(PROJECT_ROOT "/art/") + pack))
            if (file.path().extension() == ".svg" && file.path().parent_path().filename() != "particles")
                symbols.push_back(file.path().stem());
    showInRows("symbols", symbols, [](const std::string& name) { return $displayObject(name); });

    std::vector<std::string> animations;
    // Names are gathered over all the sets, and each is then built by its name alone, without its
    // set.
    for (const auto& [setName, set] : Resources::getFactory().dataSets())
        for (const auto& [name, data] : set->armatures())
            animations.push_back(name);
    showInRows("animations", animations,
               [](const std::string& name) { return Ref<DisplayObject>($anim(name)); });
}

}
}
