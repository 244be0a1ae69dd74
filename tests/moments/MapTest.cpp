#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/PlayPanel.h"
#include "gui/windows/mobile/MobileChooseSNWindow.h"
#include "localization/Localization.h"
#include "platform/display/Overlay.h"
#include "tests/moments/Moments.h"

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
    // All that was asked for is done.
    static void finishQuests(const Value& user)
    {
        for (const auto& [name, value] : user["quests"].entries()) {
            if (!name.starts_with("tsk:") || value.toText() == "end")
                continue;
            std::string left = "0";
            for (const char c : value.toText())
                left += c == ':' ? ":0" : "";
            user["quests"].set(name, left);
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
