#include "controllers/AddEnergyController.h"
#include "core/buildSettings/BuildSettings.h"
#include "gui/components/Carousel.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "social/Social.h"
#include "staticData/items/Items.h"
#include "tests/kit/AdvertPortal.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserSettings.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class EnergyShortage : public WindowTest {
protected:
    EnergyShortage() { learn(); }

    static void learn() { Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::ENERGY_REFILL); }
    static Item& item(int id) { return *Game::getStaticData()->getItems()->getById(id); }
    void open(int need = 0)
    {
        Game::getAddEnergyController()->showWindow(need);
        play(2);
    }
    static Carousel& carousel()
    {
        return dynamic_cast<Carousel&>(*topWindow()->getContent().need<Clip>("list").getChildAt(0));
    }
    // From left to right.
    static std::vector<int> offered()
    {
        std::vector<int> ids;
        for (int i = 0; i < carousel().data()->length(); ++i)
            if (auto* shown = dynamic_cast<Item*>(carousel().data()->at(i)))
                ids.push_back(shown->getId());
        return ids;
    }
    void tapOn(int id, const std::string& text)
    {
        ItemRenderer* card = carousel().getCardOf(item(id));
        ASSERT_TRUE(card);
        const DisplayObject* shown = findText(*card, text);
        ASSERT_TRUE(shown) << text;
        tap(*shown);
    }
    static Value energyOf(int energy)
    {
        return Value::record({{"user", Value::record({{"energy", energyRecord(energy)}})}});
    }
};

TEST_F(EnergyShortage, ClosesOnceThereIsEnough)
{
    patch({{"items", bag({{&item(143), 1}, {&item(144), 1}, {&item(145), 3}})}});
    open(15);
    picture("energy-owned");
    EXPECT_THAT(offered(), ElementsAre(143, 144, 145, 146, 141, 142));
    const int atRest = Game::getStage()->numChildren();
    answer("itemuse", Value::record({{"error", "none left"}}));
    tapOn(145, "Use");
    EXPECT_EQ(Game::getStage()->numChildren(), atRest) << "a refused use is no success";
    answer("itemuse", energyOf(12));
    tapOn(145, "Use");
    EXPECT_GT(Game::getStage()->numChildren(), atRest);
    play(1);
    picture("energy-gained");
    play(2);
    EXPECT_TRUE(topWindow()) << "not enough yet";
    answer("itemuse", energyOf(15));
    tapOn(145, "Use");
    EXPECT_FALSE(topWindow());
    play(3);
    EXPECT_EQ(Game::getStage()->numChildren(), atRest);
}

TEST_F(EnergyShortage, OffersTheBestFirstAndSellsIt)
{
    open();
    EXPECT_THAT(offered(), ElementsAre(143, 145, 144, 146, 141, 142));
    tapOn(144, "For 13");
    EXPECT_THAT(sent("itembuyuse"), IsEmpty()) << "for six gems";
    EXPECT_EQ(topWindow()->getClassName(), "BankWindow");
    tap("btn_close");
    play(1);
    answer("itembuyuse", energyOf(30));
    tapOn(145, "For 5");
    ASSERT_THAT(sent("itembuyuse"), SizeIs(1));
    EXPECT_EQ(sent("itembuyuse")[0]["itemid"], "145");
    EXPECT_TRUE(topWindow()) << "nobody said how much is needed";
    checkClosing([] { Game::getAddEnergyController()->showWindow(); });
}

TEST_F(EnergyShortage, GemsOnTheirWayToTheCounterPayToo)
{
    open();
    Game::getMainContainer()->getDropContainer()->dropItem(*make<ItemCount>(Ref(gems), 3), {}, true);
    tapOn(145, "For 5");
    EXPECT_THAT(sent("itembuyuse"), SizeIs(1));
}

TEST_F(EnergyShortage, TheLimitRisesOnlySoFar)
{
    patch({{"maxenrg", 55}, {"items", bag({{gems, 90}})}});
    open();
    const Point button = Fingers::middleOf(*findText(*topWindow(), "For 30"));
    answer("itembuyuse", Value::record({{"user", Value::record({{"maxenrg", 60}})}}));
    touch(button);
    play(3);
    picture("energy-highest-limit");
    touch(button);
    EXPECT_THAT(sent("itembuyuse"), SizeIs(1));
    closeWindows();
    open();
    EXPECT_THAT(offered(), ElementsAre(143, 145, 144, 141, 142));
}

TEST_F(EnergyShortage, AnAdvertPaysForTheMiddleOne)
{
    const Ref<BuildSettings> web = make<BuildSettings>(BuildType::WEB);
    Social::setAdapter(make<AdvertPortal>());
    loadPlayer(
        Value::record({{"tm", NOW}, {"user", Value::record({{"adverts", Value::record({{"6", 1}})}})}}));
    learn();
    open();
    picture("energy-advert");
    EXPECT_THAT(offered(), ElementsAre(143, 145, 141, 144, 146, 142));
    answer("adfinished",
           Value::record({{"rs", 1}, {"user", Value::record({{"adverts", Value::record({{"6", 0}})}})}}));
    const int atRest = Game::getStage()->numChildren();
    touch(carousel().getCardOf(item(141))->localToGlobal({150, 137 * 1.5}));
    EXPECT_THAT(sent("adfinished"), SizeIs(1));
    EXPECT_GT(Game::getStage()->numChildren(), atRest);
    picture("energy-advert-seen");
}

TEST_F(EnergyShortage, YeastMakesItRiseFaster)
{
    patch({{"items", bag({{coins, 300}})}});
    open();
    tap("Charms");
    picture("energy-charms");
    tap("For 600");
    EXPECT_THAT(sent("itembuyuse"), IsEmpty());
    tap("OK");
    answer("itembuyuse", Value::record({{"error", "no"}}));
    tap("For 300");
    EXPECT_TRUE(topWindow()) << "refused";
    answer("itembuyuse", Value::record());
    tap("For 300");
    EXPECT_FALSE(topWindow());
}

TEST_F(EnergyShortage, YeastIsExplainedOnce)
{
    loadPlayer(Value::record({{"tm", NOW}, {"user", Value::record()}}));
    open();
    play(2);
    picture("energy-lesson");
    tap("btn");
    EXPECT_TRUE(Game::getUser()->getSettings()->wasTutor(UserSettings::Tutor::ENERGY_REFILL));
    closeWindows();
    open();
    play(1);
    EXPECT_EQ(topWindow()->getClassName(), "EnergyAddWindow");
}

}
}
