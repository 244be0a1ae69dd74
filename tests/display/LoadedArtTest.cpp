/*
 * Loads pictures from files and shows them in a real window, then reads the pixels back to see
 * which texture was drawn. One file name serves all pictures, so a test can replace a file while
 * an image made from its earlier content is still on the stage. The other test takes the graphics
 * context away twice and expects picture and event to return each time.
 */
#include "platform/data/PictureEncoder.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Display.h"
#include "platform/display/Image.h"
#include "platform/display/Renderer.h"
#include "tests/kit/AppTest.h"

#include <filesystem>
#include <fstream>

using namespace quenbrook;

namespace {

// Pictures from files in a real window.
struct LoadedArtTest : AppTest {
    LoadedArtTest() : AppTest(inWindow())
    {
        std::filesystem::create_directories(facts.applicationFolder);
        display->start();
    }
    ~LoadedArtTest() override
    {
        display->dispose();
        std::filesystem::remove_all(facts.applicationFolder);
    }

    static Facts inWindow()
    {
        Facts facts;
        // Pixels can be read and a context lost only with a real surface behind the display.
        facts.isHeadless = false;
        facts.applicationFolder = testing::TempDir() + "art_" + std::to_string(getpid());
        return facts;
    }

    // Overwrites the same file each time with 10 × 10 opaque pixels of the given red and returns
    // the texture the manager then holds under that name. An older texture of the name has to be
    // removed first for the new one to be told apart.
    Ref<Texture> load(uint8_t red)
    {
        Bytes rgba;
        for (int i = 0; i < 100; ++i)
            rgba.insert(rgba.end(), {red, 0, 0, 255});
        Bytes file = PictureEncoder::png(10, 10, rgba);
        // The temporary stream closes the file before the queue starts.
        std::ofstream(facts.applicationFolder + "/sheet.png", std::ios::binary) << textOf(file);
        assets->enqueue("sheet.png");
        assets->loadQueue({});
        EXPECT_TRUE(runtime->loop().runUntil([&] { return !assets->isLoading(); }, 10));
        return assets->getTexture("sheet");
    }

    // Red of the pixels in the middle of each image.
    std::pair<int, int> shown()
    {
        step();
        Pixels pixels = display->renderer()->readPixels();
        // The shift binds tighter than the mask, so bits 16 to 23 remain, which hold red. The
        // images are 10 wide and stand at 0 and 20, so 5 and 25 are their middles.
        return {pixels.at(5, 5) >> 16 & 0xFF, pixels.at(25, 5) >> 16 & 0xFF};
    }

    Ref<Display> display = make<Display>(*runtime);
    Ref<AssetManager> assets = make<AssetManager>();
};

}

TEST_F(LoadedArtTest, ShowsOldAndNewPicturesOfOneName)
{
    display->stage().addChild(make<Image>(load(100)));
    // The manager gives up the name, but the first image goes on using its texture.
    assets->removeTexture("sheet");
    display->stage().addChild(make<Image>(load(200)))->setX(20);
    EXPECT_EQ(shown(), std::pair(100, 200));
}

TEST_F(LoadedArtTest, ComesBackAfterEachLostContext)
{
    int restored = 0;
    assets->addEventListener(AssetManager::TEXTURES_RESTORED, Callback([&] { ++restored; }));
    display->stage().addChild(make<Image>(load(100)));
    // The second round shows that recovering from one loss leaves everything ready for the next.
    for (int loss = 1; loss <= 2; ++loss) {
        display->renderer()->surface().loseContext();
        step();
        // The second place is empty, as there is just one image.
        EXPECT_EQ(shown(), std::pair(100, 0));
        EXPECT_EQ(restored, loss);
    }
}
