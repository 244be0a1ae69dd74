/*
 * Follows sale offers from their icon to a purchase or to the end of their time. offer turns a row
 * of the content tables into the update the server would send and returns the user's offer made
 * from it; open clicks its icon and waits for the window. A purchase is then checked in two
 * requests, the one that names the window and the payment itself. An offer whose id is set to 0 is
 * used up, and its window has to go.
 */
#include "controllers/BankController.h"
#include "controllers/OffersController.h"
#include "core/Game.h"
#include "global/mobile/Mobile.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/offers/OfferNoAdWindow.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/maps/UserMaps.h"
#include "userData/offers/UserOffers.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::HasSubstr;
using testing::SizeIs;

struct Screen {
    // Goes into the names of tests and pictures, so it has to differ from screen to screen.
    // GoogleTest takes only letters, digits and underscores in such a name.
    const char* name;
    int width;
    int height;
};

// In seconds: 1 hour, 5 minutes and 9 seconds.
constexpr int TIME_LEFT = 3909;

const server::Content& content()
{
    // Read once, at the first call, and shared by the tests of a run. A test that needs other
    // values works on a copy from changed.
    static const server::Content read(PROJECT_ROOT "/content");
    return read;
}

// The old entries go in first, so a change replaces an entry of the same name, and a new name is
// added. Only this level is merged: a field inside a nested record needs a changed of its own, as
// the packs of the bank do below.
Value changed(const Value& record, std::initializer_list<ValueEntry> changes)
{
    Value copy = Value::record();
    for (const auto& [key, value] : record.entries())
        copy.set(key, value);
    for (const auto& [key, value] : changes)
        copy.set(key, value);
    return copy;
}

// Offers as the server sends them, with the packs of the bank.
class SaleOffers : public WindowTest {
protected:
    explicit SaleOffers(const Screen& screen = {"phone", 1600, 720}) : WindowTest(screen.width, screen.height)
    {
        patch({{"level", 40}, {"bank", content().table("bank")}, {"bank_pos", content().table("bank_pos")}});
    }

    // The fields given here take the place of the offer's own.
    static UserOffer& offer(int id, std::initializer_list<ValueEntry> changes = {})
    {
        // The update is flat, with the offer's id behind each field: for 1000, "tm" becomes
        // "tm:1000". The defaults are set before the row and its changes, so a tm given by the
        // caller wins.
        const std::string end = ":" + std::to_string(id);
        const int until = NOW + TIME_LEFT;
        Value action =
            Value::record({{"id" + end, 1}, {"tm" + end, until}, {"login_show_time" + end, until}});
        for (const auto& [field, value] :
             changed(content().table("action")[std::to_string(id)], changes).entries())
            action.set(field + end, value);
        patch({{"action", action}});
        // The offer is found by its type and not by its id, so the row has to carry one.
        return *Game::getUser()->getOffers()->getByType(action["type" + end].toText());
    }

    CommonWindow* open(UserOffer& offer)
    {
        Game::getOffersController()->onIconClick(offer);
        // Some wait for their own art.
        waitForWindow();
        play(2);
        return topWindow();
    }
    // What went to the server for each purchase.
    std::vector<std::string> payments() const
    {
        std::vector<std::string> receipts;
        for (const FakeTransport::Sent& request : transport->sent)
            if (request.address.find("action=payment") != std::string::npos)
                receipts.push_back(request.body);
        return receipts;
    }
    static std::string text(const std::string& field)
    {
        return topWindow()->getContent().need<ClipText>(field).text();
    }
};

class SaleOfferScreens : public SaleOffers, public testing::WithParamInterface<Screen> {
protected:
    SaleOfferScreens() : SaleOffers(GetParam()) {}
};

TEST_P(SaleOfferScreens, ShowWhatIsSold)
{
    struct Case {
        int id;
        const char* window;
    };
    for (auto [id, window] : {Case{1000, "OfferMoneySaleWindow"},
                              {1002, "OfferMoneySaleWindow"},
                              {1010, "OfferMoneySale3Window"},
                              {1011, "OfferBuyItems3Window"},
                              {1030, "OfferBuyItemsWindow"},
                              {1050, "OfferPUNPWindow"},
                              {1070, "OfferRPWindow"},
                              {2000, "OfferXNWindow"},
                              {2100, "OfferHWWindow"},
                              {2200, "OfferBFWindow"},
                              {2300, "OfferGAWindow"},
                              {2400, "OfferVDWindow"},
                              {2500, "OfferMDWindow"},
                              {2700, "OfferNYWindow"}}) {
        SCOPED_TRACE(window);
        ASSERT_TRUE(open(offer(id)));
        EXPECT_EQ(topWindow()->getClassName(), window);
        look(std::string("sale-") + GetParam().name + "-" + std::to_string(id));
        tap("btn_close");
        play(1);
        EXPECT_FALSE(topWindow());
        // Taken back before the next one, so that the offers don't pile up.
        patch({{"action", Value::record({{"id:" + std::to_string(id), 0}})}});
    }
    OfferNoAdWindow::of(offer(1080));
    play(3);
    look(std::string("sale-") + GetParam().name + "-1080");
}

INSTANTIATE_TEST_SUITE_P(Screens, SaleOfferScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

// Another finger would open a second window.
TEST_F(SaleOffers, TakeTheTouchesAtOnceWithArtOfTheirOwn)
{
    for (const int id : {2500, 2700}) {
        UserOffer& sale = offer(id);
        ASSERT_TRUE(open(sale));
        closeWindows();
        play(1);
        // The check comes straight after this click, with no frame played in between: touches have
        // to be off at once, not only when the window is up.
        Game::getOffersController()->onIconClick(sale);
        EXPECT_FALSE(Game::getStage()->touchable()) << id;
        waitForWindow();
        closeWindows();
        play(1);
    }
}

// Buying

TEST_F(SaleOffers, StandInTheColumnUntilTheirTimeIsOver)
{
    offer(1000);
    play(2);
    picture("offer-column");
    tap($("offer"));
    play(2);
    ASSERT_TRUE(topWindow());
    EXPECT_EQ(topWindow()->getClassName(), "OfferMoneySaleWindow");
    tap("btn_close");

    EXPECT_THAT(sent("actionend"), SizeIs(0));
    // The same offer again with a nearer end. Four seconds have been played already, so 15 more go
    // past NOW + 15.
    offer(1000, {{"tm", NOW + 15}});
    play(15);
    ASSERT_THAT(sent("actionend"), SizeIs(1));
    EXPECT_EQ(sent("actionend")[0]["id"], "1000");
    EXPECT_FALSE(Game::getUser()->getOffers()->getByType("m"));
}

TEST_F(SaleOffers, OpenForWhoRestsOrLosesAgainAndAgain)
{
    Game::getMainContainer()->getPreloader()->setVisible(true);
    tap($("play"));
    // What opens at the start comes after the map.
    ASSERT_TRUE(playUntil([] { return !Game::getMainContainer()->getPreloader(); }));
    play(3);
    // The news; the rest of the start follows them.
    closeWindows();
    play(3);
    offer(1050);
    // The idle time counts from here: 2 seconds before OPEN_TIMER nothing may be open, and 3
    // seconds past it the window must be there.
    OffersController::resetIdleTime();
    play(OffersController::OPEN_TIMER - 2);
    EXPECT_FALSE(topWindow());
    play(5);
    ASSERT_TRUE(topWindow());
    EXPECT_EQ(topWindow()->getClassName(), "OfferPUNPWindow");
    tap("btn_close");

    auto lose = [](int place) {
        return OffersController::onLose(Game::getUser()->getMaps()->getById(place));
    };
    // The first true comes with the sixth loss, the third in a row at place 1; the loss at 2
    // stands between the first two and the rest.
    for (int place : {1, 1, 2, 1, 1})
        EXPECT_FALSE(lose(place));
    EXPECT_TRUE(lose(1));
    EXPECT_FALSE(lose(1)) << "it counts anew";
}

TEST_F(SaleOffers, CloseWithAPurchase)
{
    struct Case {
        int id;
        const char* window;
        const char* button;
        const char* pack;
    };
    openStore();
    for (auto [id, window, button, pack] : {Case{1000, "OfferMoneySaleWindow", nullptr, "21"},
                                            {1010, "OfferMoneySale3Window", "chest_1.btn", "32"},
                                            {1050, "OfferPUNPWindow", "btn", "44"},
                                            {1070, "OfferRPWindow", "btn", "46"},
                                            {2300, "OfferGAWindow", nullptr, "51"},
                                            {2400, "OfferVDWindow", nullptr, "55"}}) {
        SCOPED_TRACE(window);
        open(offer(id));
        // Where a case names no button, the tap goes by the text with the pack's label in it, so
        // no price has to be written down here.
        const std::string price = Game::getUser()->getBank()->getById(pack)->getLabel();
        tap(button ? button : "For " + price);
        EXPECT_FALSE(topWindow());
        play(1);
        // The request names the window the purchase came from, and the payment has to carry the
        // store product of the very pack in the case.
        EXPECT_EQ(sent("flash").back()["bk_ref"], window);
        EXPECT_THAT(payments().back(),
                    HasSubstr(Mobile::getInAppProducts()->getProductByBankId(pack)->productId()));
    }
}

TEST_F(SaleOffers, NoMoreAdvertsTellWhenTheyAreGone)
{
    int closed = 0;
    const Callback<> onClose = Callback([&closed] { ++closed; });
    openStore();
    // A panel is one button, with its price and all.
    for (const char* touched : {"btn_close", "$3.99", "cont.bank_2"}) {
        // Closed once by its cross and twice by buying, through the price and through the panel:
        // three calls of onClose, but only two flash requests.
        OfferNoAdWindow::of(offer(1080), onClose);
        play(3);
        tap(touched);
        play(1);
        EXPECT_FALSE(topWindow()) << touched;
    }
    EXPECT_EQ(closed, 3);
    EXPECT_THAT(sent("flash"), SizeIs(2));

    // Two packs of three
    OfferNoAdWindow::of(offer(1080, {{"pos:2", 4711}}), onClose);
    play(3);
    picture("sale-phone-1080-two");
    tap("btn_close");
    EXPECT_EQ(closed, 4);
}

TEST_F(SaleOffers, StayOpenBelowTheBank)
{
    CommonWindow* window = open(offer(2000, {{"m", 3}}));
    EXPECT_FALSE(window->getContent().need("icon_x2").visible());
    EXPECT_TRUE(window->getContent().need("icon_x3").visible());
    look("sale-phone-2000-x3");
    tap("btn");
    play(2);
    EXPECT_EQ(topWindow()->getClassName(), "BankWindow");
    tap("btn_close");
    play(1);
    // The same object, not a new window of the same kind: the offer has waited below the bank.
    EXPECT_EQ(topWindow(), window);
    // A purchase uses it up.
    patch({{"action", Value::record({{"id:2000", 0}})}});
    play(2);
    EXPECT_FALSE(topWindow());
}

// Amounts and prices

TEST_F(SaleOffers, CountBuffsAndFormerPacks)
{
    // A val2 of 0.1 adds a tenth, so the x110 below is 100 with the buff. Pack 42 is marked with
    // use_buff for this.
    patch({{"buff",
            Value::record({{"vip", Value::record({{"it", 171}, {"tm", NOW + 9999}, {"val2", 0.1}})}})}});
    const Value bank = content().table("bank");
    // The inner calls keep the other fields of each pack, and the outer one keeps the other packs;
    // a bare record in their place would drop them.
    patch({{"bank", changed(bank, {{"42", changed(bank["42"], {{"use_buff", 1}})},
                                   {"21", changed(bank["21"], {{"bonus_val", 60}})}})}});
    open(offer(1030));
    EXPECT_EQ(text("item_0.count"), "x110");
    EXPECT_EQ(text("item_1.count"), "x2");
    tap("btn_close");
    open(offer(1000));
    EXPECT_EQ(text("money"), "600");
    EXPECT_TRUE(findText(*topWindow(), "$9.99")) << "what the former pack costs";
}

// Ending

TEST_F(SaleOffers, EndWithTheirTime)
{
    // One that is seen, and one that waits for its turn.
    const std::initializer_list<ValueEntry> soon = {{"tm", NOW + 6}};
    Game::getOffersController()->onIconClick(offer(1000, soon));
    Game::getOffersController()->onIconClick(offer(2400, soon), true);
    play(2);
    EXPECT_TRUE(topWindow());
    // With the 2 seconds before, this goes past the end at 6. The queue has to be empty as well,
    // or the waiting offer could come up after its time.
    play(6);
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(CommonWindow::queueLength(), 0);
}

TEST_F(SaleOffers, CloseAtAnyMoment)
{
    for (int id : {1011, 1050, 2300, 2400}) {
        SCOPED_TRACE(id);
        // Made once, outside the opener, so that checkClosing opens the same offer whenever it
        // calls it.
        UserOffer& sale = offer(id);
        checkClosing([&sale] { Game::getOffersController()->onIconClick(sale); }, 4);
    }
}

}
}
