#include "controllers/BankController.h"
#include "controllers/FortuneWheelController.h"
#include "customDisplayObjects/ClipCommon.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/billing/MobileInAppProducts.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/hud/HudMoneyPanel.h"
#include "gui/windows/bank/BankWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "gui/windows/collections/ChargeCollectionWindow2.h"
#include "gui/windows/collections/CollectionsWindow2.h"
#include "gui/windows/energy/EnergyAddWindow.h"
#include "gui/windows/wheel/FortuneWheelWindow2.h"
#include "gui/windows/wheel/JackpotWindow.h"
#include "localization/Localization.h"
#include "tests/kit/Sight.h"
#include "tests/moments/Moments.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferWF.h"

namespace quenbrook {
namespace {

constexpr int WHEEL_TICKET = 5368;

class MomentsOfPurchases : public Moments {
protected:
    static HudContainer& hud() { return *Game::getMainContainer()->getHudContainer(); }

    void openBank()
    {
        Game::getBankController()->showBank(BankWindow::TAB_BANK);
        ASSERT_TRUE(waitForWindow<BankWindow>());
        wait(2);
    }
    // The first pack that a finger reaches.
    void buyPack()
    {
        for (int id = 1; id < 40; ++id) {
            const UserBankItem* pack = Game::getUser()->getBank()->getById(std::to_string(id));
            const DisplayObject* label = pack ? findText(*topWindow(), pack->getLabel()) : nullptr;
            if (label && reaches(Game::getStage()->hitTest(Fingers::middleOf(*label)), *label))
                return tap(*label);
        }
        FAIL() << "there is nothing to buy";
    }
};

TEST_F(MomentsOfPurchases, Bank)
{
    reachMap();
    disturb("bank");
    openBank();
    buyPack();
    ASSERT_TRUE(waitForWindow<PayInfoWindow>());
    wait(2);
    tap("btn");
    wait(4);
}

TEST_F(MomentsOfPurchases, SlowBank)
{
    facts.store = "slow";
    reachMap();
    // The packs are found by these.
    ASSERT_TRUE(waitUntil([] { return Mobile::getInAppProducts()->inited(); }, 200));
    openBank();
    disturb("slow bank");
    buyPack();
    ASSERT_TRUE(waitForWindow<PayInfoWindow>());
    wait(2);
}

TEST_F(MomentsOfPurchases, Energy)
{
    reachMap([](const Value& user) { user["items"].set("2", 100); });
    disturb("energy");
    tap(hud().getExpAndEnergyPanel()->getContent()->need("btn_energy_add"));
    ASSERT_TRUE(waitForWindow<EnergyAddWindow>());
    wait(1);
    tap($("buy_for", 5));
    wait(3);
}

TEST_F(MomentsOfPurchases, Collection)
{
    reachMap([](const Value& user) {
        for (int part = 1031; part <= 1035; ++part)
            user["items"].set(part, 2);
    });
    disturb("collection");
    tap(dynamic_cast<const Clip&>(*hud().getBottomPanel()->getChildAt(0)).need("btn_collections"));
    ASSERT_TRUE(waitForWindow<CollectionsWindow2>());
    wait(1);
    tap($("chargeCollection"));
    ASSERT_TRUE(waitForWindow<ChargeCollectionWindow2>());
    wait(3);
    tap("btn_ok");
    wait(4);
}

TEST_F(MomentsOfPurchases, Wheel)
{
    reachMap([](const Value& user) { user["items"].set(WHEEL_TICKET, 5); });
    // The third hit on gems in a row.
    const Value wheel = Value::record({{"id:700", 1}, {"in_row:700", 2}});
    for (int slot = 1; slot <= UserOfferWF::ITEMS_COUNT; ++slot)
        wheel.set("item:" + std::to_string(slot) + ":700", "2:5");
    changeRecord([&wheel](const Value& user) {
        for (const auto& [field, value] : wheel.entries())
            user["action"].set(field, value);
    });
    Game::getUser()->changeUserDataFromServer(Value::record({{"user", Value::record({{"action", wheel}})}}));
    disturb("wheel");
    Game::getFortuneWheelController()->showWindow();
    ASSERT_TRUE(waitForWindow<FortuneWheelWindow2>());
    wait(2);
    tap("wheel.center.btn");
    ASSERT_TRUE(waitForWindow<JackpotWindow>());
    wait(3);
    tap($("receive"));
    wait(4);
    tap("btn_close");
}

}
}
