#include "controllers/ShopController.h"
#include "core/GameLoad.h"
#include "core/GameParameters.h"
#include "customDisplayObjects/Clip.h"
#include "global/controllers/MainController.h"
#include "gui/collectionItemsPanel/CollectionItems.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/LeftContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudContainer.h"
#include "platform/base/Promise.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

// The data loader's part is played by the test: it only tells that all is there.
class Loading : public GameTest {
protected:
    Loading()
    {
        startGame();
        loadArt();
        play(0.2);
    }

    MainContainer& root() { return *Game::getMainContainer(); }
    void completeLoad()
    {
        GameLoad::begin();
        startPlayer();
        Game::getPlatformSettings()->dataLoader->dispatchEventWith(DataLoader::LOAD_COMPLETE);
        play(0.2);
    }
    Clip& onLoadingScreen(const std::string& path)
    {
        for (int i = 0; i < root().getPreloader()->numChildren(); ++i)
            if (auto* layout = dynamic_cast<Clip*>(root().getPreloader()->getChildAt(i)))
                return layout->need<Clip>(path);
        throw std::runtime_error("the loading screen is empty");
    }
};

TEST_F(Loading, ProgressNeverGoesBack)
{
    Preloader& screen = *root().getPreloader();
    DisplayObject& bar = onLoadingScreen("progress").need("bar");
    std::vector<double> widths;
    for (int percent : {40, 30, 120}) {
        screen.onProgress(percent);
        play(0.4);
        widths.push_back(bar.width());
    }
    EXPECT_NEAR(widths[0], 586 * 0.4, 1);
    EXPECT_NEAR(widths[1], 586 * 0.4, 1);
    EXPECT_NEAR(widths[2], 586, 1);
    EXPECT_TRUE(MissingArt::lines().empty());
}

TEST_F(Loading, TheFirstLoadWaitsForThePlayButton)
{
    int waited = 0;
    Game::LOADED_DEFERRED->promise().then(Callback([&waited] { ++waited; }));
    completeLoad();
    EXPECT_TRUE(Game::isLoaded());
    EXPECT_EQ(waited, 1);
    ASSERT_TRUE(root().getPreloader());
    Stage& stage = *Game::getStage();
    EXPECT_GT(stage.getChildIndex(root().getWindowContainer()), stage.getChildIndex(root().getPreloader()));

    Ref<MainController> flow(Game::getMainController());
    Ref<ShopController> oldShop(Game::getShopController());
    completeLoad();
    EXPECT_EQ(waited, 1);
    EXPECT_EQ(Game::getMainController(), flow.get());
    EXPECT_TRUE(oldShop->isDisposed());
    EXPECT_NE(Game::getShopController(), oldShop.get());

    // Later loads play at once. The layers are in their order again.
    EXPECT_FALSE(root().getPreloader());
    std::vector<DisplayObject*> layers = {root().getLeftContainer(), root().getHudContainer(),
                                          root().getWindowContainer(), root().getCollectionItems(),
                                          root().getDropContainer()};
    for (size_t i = 0; i < layers.size(); ++i)
        EXPECT_EQ(root().getChildIndex(layers[i]), int(i));
}

TEST_F(Loading, TheEndOfTheGameLeavesNothingBehind)
{
    completeLoad();
    completeLoad();
    endGame();
    restart();
    // The new run has a few of its own.
    EXPECT_LT(LivingObjects::count(), 10u) << testing::PrintToString(LivingObjects::byClass());
}

}
}
