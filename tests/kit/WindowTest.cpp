/*
 * Runs the whole game in a real window against a fake transport, so that tests can open windows,
 * touch them and see what was sent. The constructor starts the game, loads art, installs the
 * transport and only then loads the player. From there on each window that starts to show is
 * remembered weakly, and TearDown() checks that all of them are gone. Touches go through the
 * stage's hit test like those of a finger, so a covered or locked button makes a test fail.
 */
#include "tests/kit/WindowTest.h"

#include "game/particles/ParticlesSettings.h"
#include "global/mobile/Mobile.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "platform/data/Amf3.h"
#include "platform/display/Display.h"
#include "platform/display/TextField.h"
#include "platform/tween/TweenEngine.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "tests/kit/Screenshot.h"
#include "tests/kit/Sight.h"
#include "userData/UserData.h"

#include <gmock/gmock.h>

namespace quenbrook {

namespace {

// Longer than a window takes to come or go.
constexpr double SETTLED = 1.5;
// A run without a game has a few objects of its own.
constexpr size_t LIVING_IN_AN_EMPTY_RUN = 10;

}

WindowTest::WindowTest(int width, int height)
{
    // The facts must be set before startGame().
    facts.isHeadless = false;
    facts.windowWidth = width;
    facts.windowHeight = height;
    startGame();
    loadArt(ResourcesList::all(), ResourcesList::anims());
    ParticlesSettings::addTo(Resources::getAssetManager());

    transport = &FakeTransport::install();
    // The reply for each action that a test gives no answer for: an empty record.
    transport->answer("action=", {.body = std::string(textOf(Amf3::encode(Value::record())))});
    Social::init({.domain = "http://game/",
                  .mainEntryPoint = "api.php",
                  .requestKey = "key",
                  .flashVars = Value::record({{"sn", "msrv"}, {"sn_type", "and"}})},
                 {});

    loadTester();
    if (Preloader* preloader = Game::getMainContainer()->getPreloader())
        preloader->setVisible(false);
    // Requests made while loading would otherwise turn up in sent().
    transport->sent.clear();
    watchWindows();
}

// The game ends and an empty headless run takes its place before the count, so that what is still
// alive beyond a few objects has leaked from the game.
WindowTest::~WindowTest()
{
    endGame();
    facts.isHeadless = true;
    restart();
    EXPECT_LT(LivingObjects::count(), LIVING_IN_AN_EMPTY_RUN)
        << "live on after the game: " << testing::PrintToString(LivingObjects::byClass());
}

void WindowTest::TearDown()
{
    // Windows need their time to leave. Checked at once, those still on their way out would be
    // taken for leaks.
    closeWindows();
    play(SETTLED);
    for (const Weak<CommonWindow>& window : opened)
        if (const CommonWindow* living = window.get())
            ADD_FAILURE() << living->getClassName() << " lives on after it was closed";
    EXPECT_TRUE(Game::getStage()->touchable()) << "a touch lock was left behind";
    EXPECT_THAT(MissingArt::lines(), testing::IsEmpty());
}

void WindowTest::watchWindows()
{
    Game::getInstance()->addEventListener(CommonWindowEvent::SHOW_START, Callback([this](Event& event) {
                                              // The event carries a strong reference, but only a
                                              // weak one is kept, or the list itself would keep
                                              // the windows alive.
                                              opened.push_back(event.dataAs<Ref<CommonWindow>>());
                                          }));
}

// The server

void WindowTest::answer(const std::string& action, const Value& reply)
{
    // The "&" ends the name, so that an answer for "item" isn't given to "itembuy".
    transport->answer("action=" + action + "&", {.body = std::string(textOf(Amf3::encode(reply)))});
}

std::vector<server::Variables> WindowTest::sent(const std::string& action) const
{
    std::vector<server::Variables> found;
    for (const FakeTransport::Sent& request : transport->sent) {
        server::Variables variables =
            server::readQuery(std::string_view(request.address).substr(request.address.find('?') + 1));
        if (variables["action"] != action)
            continue;
        if (request.contentType.find("form") != std::string::npos)
            variables.merge(server::readForm(request.body));
        found.push_back(std::move(variables));
    }
    return found;
}

void WindowTest::openStore()
{
    Social::setAdapter(
        make<AbstractAdapter>("msrv", Value::record({{"sn", "msrv"}, {"uid", "7"}, {"auth_key", "key"}})));
    Mobile::getInAppProducts()->init();
}

// Windows

void WindowTest::waitForWindow()
{
    // A failed ASSERT leaves only this method; the test that called it goes on.
    ASSERT_TRUE(playUntil([] { return topWindow() && topWindow()->isShown(); })) << "no window opened";
    play(3);
}

void WindowTest::closeWindows()
{
    // Those that wait come when the others go.
    WindowContainer& layer = *Game::getMainContainer()->getWindowContainer();
    // The bound keeps a window that comes back each time from holding the test forever.
    for (int left = 50; layer.getTopWindow() && left > 0; --left)
        layer.closeAll();
}

// Members win over texts, and the window's content over the window itself. Outside the top window
// only texts are found, not names.
DisplayObject* WindowTest::find(const std::string& memberOrText)
{
    if (CommonWindow* window = topWindow()) {
        if (auto* member = window->getContent().find(memberOrText))
            return member;
        if (auto* member = window->find(memberOrText))
            return member;
        if (TextField* text = findText(*window, memberOrText))
            return text;
    }
    return findText(*Game::getStage(), memberOrText);
}

void WindowTest::tap(const std::string& memberOrText)
{
    // Coming windows hold the touches back.
    for (int turns = 300; !Game::getStage()->touchable() && turns > 0; --turns)
        step();
    const DisplayObject* found = find(memberOrText);
    ASSERT_TRUE(found) << "there is no " << memberOrText;
    tap(*found);
}

void WindowTest::tap(const DisplayObject& object)
{
    // What is still on its way, or waits for a picture, is there soon.
    auto hitTest = [&object] { return Game::getStage()->hitTest(Fingers::middleOf(object)); };
    for (int turns = 300; !reaches(hitTest(), object) && turns > 0; --turns)
        step();
    const Point place = Fingers::middleOf(object);
    const DisplayObject* hit = hitTest();
    // An EXPECT, so the touch is made even when something else lies in the way.
    EXPECT_TRUE(reaches(hit, object)) << "a finger on " << describe(&object) << " touches " << describe(hit);
    touch(place);
}

void WindowTest::touch(Point place)
{
    fingers.press(place);
    // A step between press and release lets the game see the finger down before it goes up.
    step();
    fingers.release();
    play(0.5);
}

void WindowTest::picture(const std::string& name)
{
    step();
    saveScreenshot(name);
}

void WindowTest::look(const std::string& name)
{
    play(2);
    picture(name);
}

void WindowTest::checkClosing(const std::function<void()>& open, double entrance)
{
    constexpr int MOMENTS = 8;
    for (int moment = 0; moment < MOMENTS; ++moment) {
        // The moments include both ends: with an entrance of 1.6 s they are 0, about 0.23, 0.46
        // and so on up to 1.6.
        const double seconds = entrance * moment / (MOMENTS - 1);
        SCOPED_TRACE("closed after " + std::to_string(seconds) + " s");
        // Counted before the window opens, so that tweens which were running anyway aren't held
        // against it.
        const size_t tweens = TweenEngine::current().size();
        open();
        // Some ask the server first, or load a picture.
        ASSERT_TRUE(playUntil([] { return topWindow(); })) << "no window opened";
        // Weak, so that the test doesn't itself keep alive the window that must be gone below.
        const Weak<CommonWindow> window = topWindow();
        play(seconds);
        window->hide();
        play(SETTLED);
        // A picture that comes late still fades in.
        EXPECT_TRUE(playUntil([tweens] { return TweenEngine::current().size() <= tweens; }))
            << "tweens are left";
        EXPECT_FALSE(window) << "it lives on";
        EXPECT_TRUE(Game::getStage()->touchable()) << "a touch lock is left";
    }
}

}
