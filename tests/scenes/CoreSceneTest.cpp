/*
 * Brings up the screens around play one after another and saves a picture of each: the loading
 * screen, curtains, messages, buttons, target icons, the console and system questions. Each test
 * calls start, which runs the game, loads art, sets the English texts and then starts a player,
 * and then drives the widgets directly instead of waiting for real events. The short stretches of
 * play before each picture let the widgets move into place. The callbacks given to buttons are
 * empty, as nothing here presses them.
 */
#include "core/GameParameters.h"
#include "customDisplayObjects/Clip.h"
#include "global/Cheats.h"
#include "global/Settings.h"
#include "global/dataLoader/DataLoader.h"
#include "gui/MapPreloader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/LoaderWindow.h"
#include "localization/Localization.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "platform/extensions/NativeScreen.h"
#include "resources/MissingArt.h"
#include "server/content/Content.h"
#include "staticData/levels/Level.h"
#include "swfParser/Builders.h"
#include "tests/kit/GameTest.h"
#include "tests/kit/Screenshot.h"

#include <gmock/gmock.h>

#include <set>

namespace quenbrook {
namespace {

// What shows before and between the screens of play.
class CoreScene : public GameTest {
protected:
    CoreScene()
    {
        facts.isHeadless = false;
        facts.windowWidth = 1600;
        facts.windowHeight = 900;
    }
    ~CoreScene() override { EXPECT_THAT(MissingArt::lines(), testing::IsEmpty()); }

    // The texts are set before the player starts, and the sizes in the facts have to be set before
    // this is called. Tests with two window shapes call it once for each.
    void start()
    {
        startGame();
        loadArt(ResourcesList::all(), {"game_anim_last", "map_anims", "window_anims"});
        play(0.5);
        // Static, because start runs many times in one process and the content needs to be read
        // only once.
        static const server::Content content(PROJECT_ROOT "/content");
        Localization::init(content.staticData("en")["lang"]);
        startPlayer();
    }
};

TEST_F(CoreScene, TheLoadingScreenAsks)
{
    // One window is wider than it is high and the other higher than wide, so both layouts of the
    // same states get a picture.
    for (auto [name, width, height] : {std::tuple{"wide", 1600, 740}, std::tuple{"upright", 720, 1280}}) {
        facts.windowWidth = width;
        facts.windowHeight = height;
        start();
        Preloader& screen = *Game::getMainContainer()->getPreloader();
        // The states follow each other on one screen: progress, the question to reload, the play
        // buttons, the demand to update. Each call builds on what the one before it left, so their
        // order matters for the pictures.
        screen.onProgress(60);
        play(0.5);
        saveScreenshot("core-progress-" + std::string(name));
        screen.showReloadBtn(Settings::getNoInternetText(), {});
        play(0.1);
        saveScreenshot("core-reload-" + std::string(name));
        screen.out();
        screen.drawPlayBtns({}, {});
        // Longer than the other waits, since the old state is sent out and the buttons are drawn
        // in the same moment.
        play(1.1);
        saveScreenshot("core-play-" + std::string(name));
        screen.onVersionError();
        play(0.1);
        saveScreenshot("core-update-" + std::string(name));
    }
}

TEST_F(CoreScene, CurtainsTellAndAsk)
{
    for (auto [name, width, height] : {std::tuple{"wide", 1600, 740}, std::tuple{"upright", 720, 1280}}) {
        facts.windowWidth = width;
        facts.windowHeight = height;
        start();
        // The longest tip.
        make<MapPreloader>("img/loader_images/13.png", $("loader_text_13"), Callback<>());
        play(1.5);
        saveScreenshot("core-tip-" + std::string(name));
        // The reference is kept to ask for the reload button on this very curtain. The tip's
        // curtain above needs no further calls, so its reference is dropped.
        Ref<MapPreloader> offline = MapPreloader::onNoInternet({});
        offline->showReloadBtn(Settings::getNoInternetText(), {});
        play(1.5);
        saveScreenshot("core-offline-" + std::string(name));
    }
}

// On a background, since there is no screen of play yet.
TEST_F(CoreScene, MessagesAndTheBusyScreen)
{
    start();
    // Announces the end of loading by hand, so that the game goes on as if its data had arrived.
    Game::getPlatformSettings()->dataLoader->dispatchEventWith(DataLoader::LOAD_COMPLETE);
    play(0.2);
    WindowContainer& windows = *Game::getMainContainer()->getWindowContainer();
    InfoWindow::ofOk($("attention"), $("not_enauth_items_to_buy"));
    play(1.2);
    saveScreenshot("core-message");
    // Each window is closed before the next opens, so a picture shows one message only.
    windows.close();
    InfoWindow::of($("attention"), $("second_game_copy"),
                   {.content = $clip("Money2"),
                    .buttons = {CommonButton::yes({}), CommonButton::no({})},
                    .maxWidth = 900});
    play(1.2);
    saveScreenshot("core-question");
    windows.close();
    // Show and hide belong together: the busy screen stays until it is hidden, and the check at
    // the end would find it.
    LoaderWindow::show(true);
    play(2);
    saveScreenshot("core-busy");
    LoaderWindow::hide();
    // Tells that neither the closed messages nor the busy screen left a window behind.
    EXPECT_TRUE(windows.isEmpty());
}

// Shows four cases for each skin: a plain text, a text too long for its width, a price with an
// icon, and a locked button. They share one sheet, so a skin that differs from the rest stands
// out.
TEST_F(CoreScene, ButtonsOfEverySkin)
{
    start();
    Ref<Sprite> sheet = Game::getStage()->addChild(make<Sprite>());
    sheet->addChild(make<Quad>(Game::getStage()->stageWidth(), Game::getStage()->stageHeight(), 0x4A8A7A));
    int row = 0;
    for (const char* skin : {"btn_green", "btn_green_2", "btn_green_small", "btn_blue", "btn_blue_2",
                             "btn_blue_3", "btn_red", "btn_red_small", "btn_orange", "btn_orange_2",
                             "btn_orange_small", "btn_yellow_big", "btn_yellow"}) {
        Ref<CommonButton> plain = CommonButton::text("Play on", skin);
        Ref<CommonButton> narrow = CommonButton::text("A very long text that can't fit", skin);
        narrow->setWidth(200);
        // The content is aligned after the width is set, because it has to fit the new width.
        narrow->alignContentByWidth();
        Ref<CommonButton> price = CommonButton::text("450", skin);
        Ref<Clip> gem = $clip("Money2");
        gem->setScale(0.5);
        price->setIcon(gem);
        Ref<CommonButton> locked = CommonButton::text("Locked", skin);
        locked->lock(Locked::GREY);
        // Two skins share a line, the second 575 points to the right. The skin at index 3 starts
        // at x 585 and y 100, and the last of the 13, at index 12, at y 550.
        double x = 10 + (row % 2) * 575;
        for (const Ref<CommonButton>& button : {plain, narrow, price, locked}) {
            sheet->addChild(button);
            button->setScale(0.65);
            button->moveTo({x, 10.0 + (row / 2) * 90});
            // The width is read after the scaling, so that the gap of 8 follows the button as it
            // is shown.
            x += button->width() + 8;
        }
        ++row;
    }
    play(0.1);
    saveScreenshot("core-buttons");
}

// Collects the targets from the levels themselves, so a new level with a new kind of target is
// covered without a change here.
TEST_F(CoreScene, EveryTargetOfALevelHasAnIcon)
{
    start();
    const server::Content content(PROJECT_ROOT "/content");
    Game::initStaticData(content.staticData("en"));
    // A set, since many levels ask for the same thing. It also keeps the icons in the order of
    // their ids from run to run.
    std::set<int> ids;
    for (const auto& [id, record] : content.levels()) {
        Ref<Level> level = Level::ofServer(record);
        for (const Ref<ObjectCount>& target : level->getTargets().getNeedObjects())
            ids.insert(target->getId());
    }
    // Kinds that no level asks for so far.
    ids.insert({111, 121, 1003, 1013, 1121, 2001, 2006, 3006, 3008, 3022});

    Ref<Sprite> sheet = Game::getStage()->addChild(make<Sprite>());
    sheet->addChild(make<Quad>(Game::getStage()->stageWidth(), Game::getStage()->stageHeight(), 0x4A8A7A));
    int number = 0;
    for (int id : ids) {
        Ref<Clip> icon = sheet->addChild(make<ObjectCount>(id, 1)->getIconForRibbon());
        // An icon without art has no width, which fails the test. The id 2006 is let through with
        // a width of zero.
        EXPECT_TRUE(icon->width() > 0 || id == 2006) << id << " shows with a monster only";
        // Ten icons to a line, 110 points apart: icon 23 stands at x 400 and y 290.
        icon->moveTo({70.0 + number % 10 * 110, 70.0 + number / 10 * 110});
        ++number;
    }
    play(0.2);
    saveScreenshot("core-targets");
}

TEST_F(CoreScene, ConsoleAndQuestionsOfTheSystem)
{
    start();
    // The console has to be created before it can be fetched and shown.
    Game::createCheates();
    Game::getInstance()->getCheats()->show();
    play(0.2);
    saveScreenshot("core-console");
    // Hidden first, so that the console does not stand in the picture of the question.
    Game::getInstance()->getCheats()->hide();
    NativeScreen::ask("Do you like Quenbrook?\nTell others what you think of it in the store.",
                      {"Rate it", "Later", "No, thanks"}, {});
    play(0.2);
    saveScreenshot("core-panel");
}

}
}
