#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudBuffs.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/hud/HudMoneyPanel.h"
#include "gui/hud/settingsPanel/SettingsPanel2.h"
#include "staticData/items/Items.h"
#include "tests/core/LoadedGameTest.h"
#include "userData/UserData.h"

namespace quenbrook {
namespace {

class Hud : public LoadedGameTest {
protected:
    Hud()
    {
        hud.toArea();
        play(1);
    }
    // The buff ends so many seconds from now.
    static Value buff(const Item& item, int seconds)
    {
        return Value::record({{"it", item.getId()}, {"tm", GameTimer::get() + seconds}});
    }
    static std::string text(const Clip* panel, const char* path)
    {
        return panel->need<ClipText>(path).text();
    }

    HudContainer& hud = *Game::getMainContainer()->getHudContainer();
};

TEST_F(Hud, TellsEnergyAlsoAboveItsLimit)
{
    const Clip* panel = hud.getExpAndEnergyPanel()->getContent();
    EXPECT_EQ(text(panel, "energy_bar.energy"), "10/30");
    play(1);
    EXPECT_NEAR(panel->need("energy_bar.energy_bar").width(), 395.0 / 3, 1);

    patch({{"energy", energyRecord(30)}, {"addenrg", 5}});
    play(3);
    EXPECT_EQ(text(panel, "energy_bar.energy"), "35/30");
    EXPECT_NEAR(panel->need("energy_bar.energy_bar").width(), 395, 1);
}

TEST_F(Hud, CountsGemsOnFromTheNumberShown)
{
    const Clip* panel = hud.getMoneyPanel()->getContent();
    EXPECT_EQ(text(panel, "money2"), "6");
    patch({{"items", bag({{gems, 106}})}});
    play(0.2);
    const int halfway = std::stoi(text(panel, "money2"));
    EXPECT_GT(halfway, 6);
    EXPECT_LT(halfway, 106);
    patch({{"items", bag({{gems, 206}})}});
    EXPECT_GE(std::stoi(text(panel, "money2")), halfway);
    play(0.6);
    EXPECT_EQ(text(panel, "money2"), "206");
}

TEST_F(Hud, LocksAdventuresUntilTheirLevel)
{
    const ButtonClipOver& adventures =
        hud.getBottomPanel()->getContent()->need<ButtonClipOver>("btn_adventures");
    EXPECT_TRUE(adventures.isLocked());
    *Settings::QUEST_BOX_LEVEL = Game::getUser()->getLevel();
    hud.toArea();
    EXPECT_FALSE(adventures.isLocked());
}

TEST_F(Hud, BuffsMoveUpWhenOneEnds)
{
    std::vector<Ref<Item>> shown;
    for (const char* kind : {"money2_bonus", "level_start_boost"})
        for (const auto& [id, item] : Game::getStaticData()->getItems()->getAll())
            if (item->getType() == kind) {
                shown.push_back(item);
                break;
            }
    ASSERT_EQ(shown.size(), 2u);
    patch({{"buff", Value::record({{"a", buff(*shown[0], 4)}, {"b", buff(*shown[1], 90'061)}})}});
    play(2);
    const Clip& second = *hud.getBuffs()->getBuffItemByItem(*shown[1]);
    const DisplayObject& strip = hud.getExpAndEnergyPanel()->getContent()->need("name_back");
    EXPECT_EQ(second.x(), 180);
    EXPECT_EQ(strip.width(), 508 + 2 * 146);
    EXPECT_EQ(second.need<ClipText>("time").text().substr(0, 6), "25:00:");

    play(4);
    EXPECT_EQ(second.x(), 60);
    EXPECT_EQ(strip.width(), 508 + 146);
}

// A level hides them, energy that is bought there shows them for a moment.
TEST_F(Hud, BuffsAreBackAfterALevelWhereEnergyWasBought)
{
    hud.toGame();
    play(1);
    hud.moveEnergyToTop();
    play(4);
    hud.toArea();
    play(1);
    EXPECT_TRUE(hud.getBuffs()->visible());
    EXPECT_EQ(hud.getBuffs()->alpha(), 1);
}

// The bottom bar makes room first: a second tap in that time means that the bar stays closed.
TEST_F(Hud, TwoQuickTapsLeaveTheSettingsClosed)
{
    AbstractSettingsPanel& settings = *hud.getSettingsPanel();
    settings.show();
    play(0.1);
    settings.hide();
    play(2);
    EXPECT_FALSE(settings.getContent()->visible());
    settings.show();
    play(1);
    EXPECT_TRUE(settings.getContent()->visible());
    EXPECT_FALSE(hud.getBottomPanel()->visible());
}

}
}
