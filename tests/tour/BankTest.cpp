/*
 * Buys gems and a VIP status in the bank, first in a store that sells at once and then in one that
 * asks the player. Each test lifts a new player to level 4, enters again and notes the gems before
 * it buys. Purchases start with a tap on the price and end with a window that confirms them; the
 * user's data then has to show the change.
 */
#include "core/buildSettings/BuildType.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudMoneyPanel.h"
#include "gui/windows/VipWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "localization/Localization.h"
#include "platform/display/Overlay.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/buffs/UserBuffs.h"

namespace quenbrook {
namespace {

// Somebody with a phone's store looks around in the bank and buys.
class BankTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    // The store is the kind that sells without a question; TheStoreAsksFirst changes it before
    // entering. The key is shared by the client's facts and the server's settings.
    BankTour()
    {
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.store = "buy";
        facts.keys["storeKey"] = settings.storeKey = "store";
        startServer();
    }

    // Needs the map with its money panel in sight. The two seconds let the window come to rest
    // before it is tapped.
    void openBank()
    {
        const HudMoneyPanel& panel = *Game::getMainContainer()->getHudContainer()->getMoneyPanel();
        tap(panel.getContent()->need("btn_add_money2"));
        ASSERT_TRUE(waitForWindow<BankWindow>());
        wait(2);
    }
    // As its button says.
    static std::string priceOf(const char* pack)
    {
        // Packs are tapped by this label, so the tests need not know the prices or how each
        // language writes them.
        return Game::getUser()->getBank()->getById(pack)->getLabel();
    }
};

TEST_P(BankTour, GemsAndAVipStatus)
{
    // Newcomers are led to their first levels, and from level 5 on the treasury opens first.
    enter(GetParam());
    changeRecord([](const Value& user) { user.set("level", 4); });
    enter(GetParam());
    // Read after the second entry, so that the count belongs to the player who then buys.
    const int gems = Game::getUser()->getMoney2();
    openBank();
    picture("bank");
    tap($("tab_talismans"));
    picture("bank-charms");
    tap($("bank"));
    wait(1);
    tap(priceOf("4"));
    ASSERT_TRUE(waitForWindow<PayInfoWindow>());
    wait(3);
    picture("bought-gems");
    tap("btn");
    wait(4);
    // Pack "4" holds 540 gems. They are counted once its window is closed and the pause is over.
    EXPECT_EQ(Game::getUser()->getMoney2(), gems + 540);

    openBank();
    tap($("get"));
    ASSERT_TRUE(waitForWindow<VipWindow>());
    wait(2);
    picture("vip");
    tap("bottom.btn");
    ASSERT_TRUE(waitForWindow<PayInfoWindow>());
    wait(3);
    picture("bought-vip");
    tap("btn");
    wait(2);
    EXPECT_TRUE(Game::getUser()->getBuffs()->isVip());
    EXPECT_FALSE(topWindow()) << "both windows have closed";
}

// The system's own question, over a game that stands still meanwhile.
TEST_P(BankTour, TheStoreAsksFirst)
{
    facts.store = "ask";
    enter(GetParam());
    changeRecord([](const Value& user) { user.set("level", 4); });
    enter(GetParam());
    const int gems = Game::getUser()->getMoney2();
    // Refuses first and then buys in the same session. The total at the end must have grown by 540
    // once, so a refusal neither pays out nor blocks the next purchase.
    for (const bool buys : {false, true}) {
        openBank();
        tap(priceOf("4"));
        wait(1);
        ASSERT_EQ(answers().size(), 2u);
        // The game has to pause while the question is open and go on after either answer.
        EXPECT_FALSE(Application::current().isActive());
        picture("store-asks");
        // The first button agrees and the second declines, so buys = false picks index 1.
        const Ref<OverlayButton> answer = answers()[buys ? 0 : 1];
        touchPanel(answer->getBounds(&Overlay::current()).center());
        wait(3);
        EXPECT_TRUE(Application::current().isActive());
        // After a refusal no confirmation may appear. The cast gives null for any other window and
        // for none.
        EXPECT_EQ(bool(dynamic_cast<PayInfoWindow*>(topWindow())), buys);
    }
    tap("btn");
    wait(4);
    EXPECT_EQ(Game::getUser()->getMoney2(), gems + 540);
}

INSTANTIATE_TEST_SUITE_P(Devices, BankTour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"tablet", 1024, 768, "fr"},
                                         Device{"upright", 720, 1280, "ru"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
