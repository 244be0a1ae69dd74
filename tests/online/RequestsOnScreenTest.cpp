/*
 * Plays a game against a fake server to check what the player meets when a request fails: a
 * curtain that asks for a reload, with the later requests waiting behind it. useServer() has to
 * run before ask(), because it installs the transport and starts Social. Outcomes gather in heard
 * while play() lets time pass. Buttons are looked up in the display tree and pressed through their
 * callbacks, and the addresses kept by the transport show what was really sent.
 */
#include "customDisplayObjects/ClipText.h"
#include "gui/MapPreloader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "platform/base/Text.h"
#include "social/Social.h"
#include "social/request/MobileServiceProvider.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/GameTest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::Each;
using testing::ElementsAre;

// A phone whose connection comes and goes.
class RequestsOnScreen : public GameTest {
protected:
    void useServer()
    {
        server = &FakeTransport::install();
        server->answer("api.php", {.body = "yes"});
        Social::init({.domain = "http://game/",
                      .mainEntryPoint = "api.php",
                      .requestKey = "key",
                      .flashVars = Value::record({{"sn", "msrv"}, {"sn_type", "and"}})},
                     {});
        // The mobile provider is built from the one already in place, so Social::init() must have
        // run by now.
        Social::setProvider(make<MobileServiceProvider>(Ref(Social::provider())));
    }
    void ask(const std::string& name)
    {
        // A success that arrives while the curtain still exists gets the suffix " covered".
        // Expecting a plain "weak" therefore also checks that the curtain was gone by then.
        Social::request(Query{Action::of(name)}, Callback([this, name] {
                            heard.push_back(name + (MapPreloader::getInstance() ? " covered" : ""));
                        }),
                        Callback([this, name] { heard.push_back("no " + name); }));
    }
    std::vector<std::string> numbersOf(const std::string& action) const
    {
        std::vector<std::string> numbers;
        // The closing "&" keeps "weak" from matching a longer name. From "...&seq=5&tm=1" the
        // first split leaves "5&tm=1" and the second "5"; a matching address without seq makes
        // at(1) throw.
        for (const FakeTransport::Sent& request : server->sent)
            if (request.address.find("action=" + action + "&") != std::string::npos)
                numbers.push_back(split(split(request.address, "&seq=").at(1), "&")[0]);
        return numbers;
    }
    static void press(Clip& button) { button.getOnClickCallback()(button, nullptr); }
    // Searches depth first and stops at the first match: the container's own "btn_play", then each
    // child container in turn. Gives null if there is none, which the caller must not dereference.
    static Clip* findPlay(DisplayObjectContainer& container)
    {
        auto* clip = dynamic_cast<Clip*>(&container);
        Clip* found = clip ? clip->find<Clip>("btn_play") : nullptr;
        for (int i = 0; !found && i < container.numChildren(); ++i)
            if (auto* inner = dynamic_cast<DisplayObjectContainer*>(container.getChildAt(i)))
                found = findPlay(*inner);
        return found;
    }
    // A failed assertion here ends only this helper, not the test that called it.
    static void pressReload()
    {
        MapPreloader* curtain = MapPreloader::getInstance();
        ASSERT_TRUE(curtain);
        for (int i = 0; i < curtain->numChildren(); ++i)
            if (auto* button = dynamic_cast<CommonButton*>(curtain->getChildAt(i));
                button && button->visible())
                return press(*button);
        FAIL() << "the curtain doesn't ask";
    }

    // What the curtain says.
    static std::string tip()
    {
        MapPreloader* curtain = MapPreloader::getInstance();
        for (int i = 0; curtain && i < curtain->numChildren(); ++i)
            if (auto* clip = dynamic_cast<Clip*>(curtain->getChildAt(i)))
                if (auto* text = clip->find<ClipText>("text"))
                    return text->text();
        return "";
    }

    FakeTransport* server;
    std::vector<std::string> heard;
};

// It goes when the map stands, though it may still ask whether to send a request again.
TEST_F(RequestsOnScreen, TheQuestionToReloadOutlivesTheLoadingScreen)
{
    startGame();
    loadArt(ResourcesList::all(), {"map_anims", "window_anims"});
    play(0.2);
    useServer();
    startPlayer();
    loadPlayer(Value::record());
    play(1);

    // Status 500 fails every attempt until the answer is replaced, and each failure calls the
    // failure callback again. "next" stays unheard as long as "weak" is unsettled.
    server->answer("weak", {.status = 500});
    ask("weak");
    ask("next");
    play(1);
    EXPECT_THAT(heard, ElementsAre("no weak"));
    press(*findPlay(*Game::getMainContainer()->getPreloader()));
    play(3);
    pressReload();
    play(1);
    EXPECT_THAT(heard, ElementsAre("no weak", "no weak"));

    // Another status brings another text on the curtain, yet to the sender it is one more failure.
    server->answer("weak", {.status = 507});
    pressReload();
    play(1);
    EXPECT_TRUE(tip().starts_with("The game can’t save")) << tip();

    server->answer("weak", {.body = "yes"});
    pressReload();
    play(3);
    EXPECT_THAT(heard, ElementsAre("no weak", "no weak", "no weak", "weak", "next"));
    // Four sendings, with 500, 500, 507 and then success, all carry one number: a repeat is still
    // the same request.
    std::vector<std::string> numbers = numbersOf("weak");
    EXPECT_EQ(numbers.size(), 4u);
    EXPECT_THAT(numbers, Each(numbers.at(0)));
}

// After a restart requests of the run before may fail while the loading screen still loads itself.
TEST_F(RequestsOnScreen, ALoadingScreenWithoutItsPicturesHoldsNothingBack)
{
    startGame();
    useServer();
    server->answer("weak", {.status = 500});
    ask("weak");
    play(1);
    // The answer is mended before the repeat, which must then come by itself, as nothing is
    // pressed here.
    server->answer("weak", {.body = "yes"});
    // With its pictures the screen could put the question, and the case under test would not
    // arise.
    if (Game::getMainContainer()->getPreloader()->isDrawn())
        GTEST_SKIP() << "the pictures came first";
    play(3);
    EXPECT_THAT(heard, ElementsAre("no weak", "weak"));
}

}
}
