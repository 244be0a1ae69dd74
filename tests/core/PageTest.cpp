/*
 * Runs the client's dealings with a surrounding web page, once with no page at all and otherwise
 * against a fake one. FakePage notes each call the client makes as a line of text, and callClient
 * plays the page calling back in. What start-up needs, such as the season, lies in the runtime's
 * facts, so a test fills these before going through the start. The last two tests follow the log
 * instead, into the page's console and into a saved file.
 */
#include "core/buildSettings/BuildSettings.h"
#include "global/Season.h"
#include "global/controllers/ExternalInterfaceController.h"
#include "global/logs/GlobalSettings.h"
#include "global/logs/Log.h"
#include "global/logs/LogsController.h"
#include "otherutils/FBAvatarsHelper.h"
#include "otherutils/WheelFix.h"
#include "platform/data/Base64.h"
#include "platform/data/PictureEncoder.h"
#include "platform/extensions/PageBridge.h"
#include "tests/kit/FakePage.h"
#include "tests/kit/ScreenTest.h"
#include "tests/kit/TestFolder.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace quenbrook {
namespace {

using testing::ElementsAre;

// The client in a web page, or with none around it.
class Page : public ScreenTest {
protected:
    // The result isn't kept, so the build settings count only through what constructing them
    // leaves behind. The test bodies run after this and find a WEB build.
    Page() { make<BuildSettings>(BuildType::WEB, true, BuildExtensions()); }

    // The order shows in the page's record, where flashReady has to stand before preloaderLoad.
    void goThroughTheStart()
    {
        ExternalInterfaceController::flashReady();
        make<ExternalInterfaceController>()->onPreloaderLoad();
        WheelFix::init();
    }
};

TEST_F(Page, WithoutOneNothingIsCalledAndNothingFails)
{
    runtime->facts().parameters = {{"season", "1"}, {"fb_avatar_js", "1"}};
    goThroughTheStart();
    EXPECT_FALSE(PageBridge::current().isAvailable());
    EXPECT_FALSE(Season::isNewYear());
    bool isAnswered = false;
    // The flag turns true only if the callback runs and gets no texture, so an answer that never
    // comes fails the test just as a picture would.
    FBAvatarsHelper::loadFlashImage("http://pictures/a.png").then(Callback([&](const Ref<Texture>& texture) {
        isAnswered = !texture;
    }));
    step();
    EXPECT_TRUE(isAnswered);
}

TEST_F(Page, HearsOfTheStartAndSetsTheSeason)
{
    FakePage& page = FakePage::open();
    runtime->facts().parameters["season"] = "1";
    goThroughTheStart();
    EXPECT_THAT(page.calls, ElementsAre("flashReady", "preloaderLoad"));
    EXPECT_TRUE(Season::isNewYear());
    // Nothing is checked after this call: it is enough that the client takes a null argument
    // without throwing.
    page.callClient("onWP", {nullptr});
}

TEST_F(Page, PassesTheWheelOnUnlessTheGameFillsTheScreen)
{
    FakePage& page = FakePage::open();
    WheelFix::init();
    std::vector<double> turned;
    runtime->nativeStage().addEventListener(
        NativeStage::MOUSE_WHEEL, Callback([&](WheelEvent& event) { turned.push_back(event.delta); }));
    // A scroll of 120 reaches the stage as a delta of 3. The same scroll in the full-screen state
    // must add nothing, which is why the list ends with a single 3.
    page.callClient("onScroll", {120});
    step();
    runtime->nativeStage().setDisplayState("fullScreenInteractive");
    page.callClient("onScroll", {120});
    step();
    EXPECT_THAT(turned, ElementsAre(3));
}

TEST_F(Page, LoadsPicturesThatTheClientMayNot)
{
    FakePage& page = FakePage::open();
    FBAvatarsHelper::init({{"fb_avatar_js", "1"}});
    std::vector<std::string> answers;
    auto ask = [&](const std::string& url) {
        FBAvatarsHelper::loadFlashImage(url).then(Callback([&answers](const Ref<Texture>& texture) {
            answers.push_back(texture ? std::to_string(int(texture->width())) : "none");
        }));
    };
    // As long as the avatar host is unknown, no address can match it, so this request is answered
    // with no texture and never reaches the page.
    ask("http://pictures.example/before-the-host-is-known.png");
    runtime->facts().keys["avatarHost"] = "pictures.example";
    ask("http://elsewhere.example/a.png");
    ask("http://pictures.example/a.png");
    ask("http://pictures.example/b.png");
    // The number at the end tells the page's answers apart. It counts only requests handed to the
    // page, so the two refused addresses used up none and a.png starts at 0.
    ASSERT_THAT(page.calls, ElementsAre("loadFlashImage http://pictures.example/a.png 0",
                                        "loadFlashImage http://pictures.example/b.png 1"));
    std::vector<uint8_t> white(3 * 2 * 4, 255);
    page.callClient("onLoadFlashImage",
                    {"data:image/png;base64," + Base64::encode(PictureEncoder::png(3, 2, white)), 0});
    // Null answers request 1 with no picture. The second answer to 1 and the one to 7, which was
    // never given out, must be ignored.
    page.callClient("onLoadFlashImage", {nullptr, 1});
    page.callClient("onLoadFlashImage", {"again", 1});
    page.callClient("onLoadFlashImage", {"unknown", 7});
    play(1);
    // The first two come from the refused addresses and the third from the null for b.png. The
    // picture of a.png, 3 pixels wide, comes last although its answer was sent first.
    EXPECT_THAT(answers, ElementsAre("none", "none", "none", "3"));
}

TEST_F(Page, ShowsTheLogInItsConsole)
{
    *GlobalSettings::printLogTime = false;
    FakePage& page = FakePage::open();
    log("unheard");
    page.scriptResult = true;
    log("heard");
    log("again");
    EXPECT_THAT(page.calls, ElementsAre("console.log heard", "console.log again"));
    // Three messages but two scripts: a search that finds no console is repeated with the next
    // message, while a successful one is remembered. The unheard message isn't sent later.
    EXPECT_EQ(page.scripts.size(), 2u) << "a console that was found stays";
}

TEST_F(Page, TheLogCanBeSavedFromTheMenu)
{
    TestFolder folder;
    facts.storageFolder = folder.path;
    // The storage folder was set after the fixture had built its runtime, so the display is taken
    // down and both are built again. Setting the folder later than this would leave the new
    // runtime without it.
    display->dispose();
    restart();
    display = make<Display>(*runtime);
    *GlobalSettings::printLogTime = false;
    log("all that happened");
    Ref<LogsController> logs = make<LogsController>();
    NativeStage& native = runtime->nativeStage();
    auto tap = [&](Point place) {
        native.press(NativeStage::MOUSE, place);
        native.lift(NativeStage::MOUSE, place);
        step();
    };
    native.askForMenu({100, 100});
    step();
    // This tap misses the menu and closes it, so the next one, at the place of the entry, must
    // save nothing. The same tap saves once the menu is open again.
    tap({50, 50});
    tap({110, 110});
    EXPECT_FALSE(std::filesystem::exists(folder.path / "logs")) << "the menu has been closed";
    native.askForMenu({100, 100});
    step();
    tap({110, 110});
    FileContent saved = runtime->files().storage().read("logs/0_5_2025_15_6_40_logs.txt");
    EXPECT_EQ(saved.text(), "all that happened \n");
}

}
}
