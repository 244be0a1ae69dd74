#include "controllers/BankController.h"
#include "gui/components/Carousel.h"
#include "gui/windows/VipWindow.h"
#include "gui/windows/bank/BankOrderItemInfoWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferTreasury.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

struct Screen {
    const char* name;
    int width;
    int height;
};

class Bank : public WindowTest {
protected:
    explicit Bank(const Screen& screen = {"phone", 1600, 720}) : WindowTest(screen.width, screen.height)
    {
        static const server::Content content(PROJECT_ROOT "/content");
        patch({{"bank", content.table("bank")}, {"bank_pos", content.table("bank_pos")}});
    }

    BankWindow& open(int tab = BankWindow::TAB_BANK)
    {
        Game::getBankController()->showBank(tab);
        play(2);
        return dynamic_cast<BankWindow&>(*topWindow());
    }
    BankWindow& openTreasury(int day, int openTime)
    {
        auto treasury = make<UserOfferTreasury>(500);
        treasury->update(Value::record({{"day:500", day}, {"otm:500", openTime}}));
        auto window = make<BankWindow>(BankWindow::TAB_TREASURY, treasury, BankWindow::OnBuy());
        window->show();
        play(2);
        return *window;
    }
    // Pictures of art load in real time.
    void look(const std::string& name)
    {
        for (int turn = 0; turn < 200; ++turn) {
            step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        picture(name);
    }
};

class BankScreens : public Bank, public testing::WithParamInterface<Screen> {
protected:
    BankScreens() : Bank(GetParam()) {}
};

TEST_P(BankScreens, ShowAllThatIsSold)
{
    const std::string device = GetParam().name;
    BankWindow& bank = open();
    look("bank-" + device);
    Carousel& list = *dynamic_cast<Carousel*>(bank.getContent().need<Clip>("list").getChildAt(0));
    for (int page : {0, 2, list.horizontalPageCount() - 1}) {
        list.scrollToPage(page, 0, 0);
        play(0.1);
        picture("bank-" + device + "-" + std::to_string(page));
    }
    bank.selectBookmark(BankWindow::TAB_BOOSTERS);
    play(1);
    picture("bank-" + device + "-charms");
    bank.hide();
    play(1);
    openTreasury(3, NOW + 3909);
    look("bank-" + device + "-chests");
    topWindow()->hide();
    play(1);
    VipWindow::of();
    play(2);
    look("vip-" + device);
    topWindow()->hide();
    play(1);
    BankOrderItemInfoWindow::of(*Game::getUser()->getBank()->getById("9"), {});
    play(2);
    look("bank-guild-" + device);
}

INSTANTIATE_TEST_SUITE_P(Screens, BankScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(Bank, TellsWhatAPurchaseBrought)
{
    auto show = [this](const Value& payment, const std::string& name) {
        PayInfoWindow::of(Value::record({{"payment", payment}}));
        play(2);
        look("paid-" + name);
        topWindow()->hide();
        play(1);
    };
    show(Value::record({{"2", 500}}), "gems");
    show(Value::record({{"2", 1}}), "gem");
    show(Value::record({{"1", 10000}}), "coins");
    show(Value::record({{"171", 1}}), "vip");
    show(Value::record({{"2", 50}, {"101", 2}}), "two");
    show(Value::record({{"2", 50}, {"101", 2}, {"107", 2}}), "three");
    show(Value::record({{"2", 50}, {"101", 2}, {"107", 2}, {"111", 1}}), "four");
    PayInfoWindow::ofDoubleReward({make<ItemCount>(Ref(coins), 20), make<ItemCount>(Ref(gems), 10)});
    play(2);
    look("paid-advert");
}

}
}
