#pragma once

#include "server/http/Request.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/Fingers.h"
#include "tests/kit/TesterGameTest.h"

namespace quenbrook {

// A loaded game to try windows in: all art, particles, texts, static data, sound, a player, and a server that
// says what the test wants. The player is a tester with 10 energy, 100 coins and 6 gems.
//
//     answer("itembuy", Value::record({{"user", …}}));
//     ShopWindow::of();
//     tap("buy.btn_ok");
//     EXPECT_EQ(sent("itembuy").at(0)["cnt"], "2");
//     picture("shop");
//
// At the end every window is closed. Then no art may be missing, and nothing of the game may live on.
class WindowTest : public TesterGameTest {
protected:
    explicit WindowTest(int width = 1600, int height = 900);
    ~WindowTest() override;
    void TearDown() override;

    // The server: how it answers an action from now on; others get an empty record. `sent` are the variables
    // of each request with this action, those of its form included.
    void answer(const std::string& action, const Value& reply);
    std::vector<server::Variables> sent(const std::string& action) const;

    // Sells the packs that the bank has now. The server answers a purchase under "payment".
    static void openStore();

    // Some come only once their picture has loaded. Then it has its entrance behind it.
    void waitForWindow();
    static void closeWindows();

    // Touches a named member of the top window, "btn_close", or whatever shows this text, and gives it the
    // time that most animations take. It fails where a finger would not reach it.
    void tap(const std::string& memberOrText);
    void tap(const DisplayObject& object);
    void touch(Point place);

    // Saves what the screen shows as build/scenes/NAME.png.
    void picture(const std::string& name);
    // Once the pictures that art brings have come and faded in.
    void look(const std::string& name);

    // Opens the window again and again and closes it at eight moments of its entrance. It must be gone each
    // time, with its tweens and its touch locks.
    void checkClosing(const std::function<void()>& open, double entrance = 1.6);

    Fingers fingers;
    FakeTransport* transport;

private:
    // In the top window, then on the whole screen.
    static DisplayObject* find(const std::string& memberOrText);
    void watchWindows();

    std::vector<Weak<CommonWindow>> opened;
};

}
