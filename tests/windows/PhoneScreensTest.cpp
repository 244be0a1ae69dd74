#include "mobile/ane/WebView.h"
#include "mobile/ane/WebWindow.h"
#include "mobile/ane/custom/CustomKRV.h"
#include "platform/display/Overlay.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/extensions/GamesExtension.h"
#include "swfParser/Builders.h"
#include "tests/kit/WindowTest.h"

namespace quenbrook {
namespace {

// What covers the game without being one of its windows.
class PhoneScreens : public WindowTest {
protected:
    static ExtensionHost& host() { return ExtensionHost::current(); }
    static int panels() { return Overlay::current().numChildren(); }
    static std::string lastPage()
    {
        std::string page;
        for (const ExtensionCall& call : host().calls())
            if (call.function == "loadURL" || call.function == "loadString")
                page = call.arguments.back().toText();
        return page;
    }
};

TEST_F(PhoneScreens, WebPagesLieOverTheGameOneAtATime)
{
    std::string closed;
    const Ref<Clip> frame = $clip("mobile_code_content");
    frame->setScale(0.3);
    const auto first = make<WebWindow>(frame, "https://quenbrook.example/rules",
                                       Callback([&closed] { closed += "first "; }));
    first->show();
    play(0.1);
    EXPECT_EQ(lastPage(), "https://quenbrook.example/rules");
    EXPECT_EQ(panels(), 1);
    picture("web-window");

    const auto second = make<WebWindow>(nullptr, "https://quenbrook.example/news",
                                        Callback([&closed] { closed += "second "; }));
    EXPECT_EQ(closed, "first ");
    EXPECT_EQ(WebWindow::getInstance(), second.get());
    second->show();
    second->hide();
    EXPECT_EQ(closed, "first second ");
    EXPECT_EQ(lastPage(), "about:blank") << "the next one begins with an empty page";
    EXPECT_EQ(panels(), 0);
    EXPECT_FALSE(WebWindow::getInstance());
}

// The system's own screens, as a desk shows them
TEST_F(PhoneScreens, AskWhatAPhoneWouldAsk)
{
    const Ref<ExtensionContext> desk = host().createContext("com.korvani.libs.ane.AirSupportKRV");
    desk->call("goToSupport", "https://help.quenbrook.example/",
               R"({"project":"q","uid":"7","skey":"secret"})", "callback1_1");
    EXPECT_EQ(panels(), 1);
    picture("help-desk");
    const Ref<ExtensionContext> games = host().createContext("com.korvani.libs.ane.PlayGames");
    games->call(GamesExtension::SIGN_IN);
    EXPECT_EQ(panels(), 2);
    picture("games-sign-in");
}

}
}
