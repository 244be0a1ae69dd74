#include "gui/MapPreloader.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/PlayPanel.h"
#include "gui/windows/mobile/MobileChooseSNWindow.h"
#include "localization/Localization.h"
#include "platform/display/Overlay.h"
#include "tests/moments/Moments.h"
#include "userData/areas/UserAreas.h"

namespace quenbrook {
namespace {

class MomentsOfTheMap : public Moments {
protected:
    void closeSlowly(int windows)
    {
        for (int i = 0; i < windows; ++i) {
            wait(2.5);
            if (topWindow() && topWindow()->getContent().find("btn_ok"))
                tap("btn_ok");
            else
                closeWindow();
        }
    }
};

TEST_F(MomentsOfTheMap, Start)
{
    comeBack();
    disturb("start");
    tap($("play"));
    closeSlowly(6);
}

TEST_F(MomentsOfTheMap, FinishedQuests)
{
    comeBack(&finishQuests);
    tap($("play"));
    disturb("finished quests");
    closeSlowly(6);
}

TEST_F(MomentsOfTheMap, Quest)
{
    reachMap();
    disturb("quest");
    tap(Game::getMainContainer()->getHudContainer()->getPlayPanel()->getButton());
    wait(3);
    closeWindow();
    wait(2);
}

TEST_F(MomentsOfTheMap, AnotherLand)
{
    reachMap([](const Value& user) { user.set("level", 20)["area"].set("prtl:1", 7); });
    disturb("another land");
    Game::getMainContainer()->toArea(Game::getUser()->getAreas()->getById(2));
    ASSERT_TRUE(waitUntil([] { return Game::inArea() && !MapPreloader::getInstance(); }, 40));
    wait(3);
}

TEST_F(MomentsOfTheMap, Account)
{
    reachMap();
    disturb("account");
    MobileChooseSNWindow::of();
    wait(2);
    tap("btn_fb2");
    if (!answers().empty())
        touchPanel(answers()[0]->getBounds(&Overlay::current()).center());
    wait(12);
}

}
}
