#include "controllers/OffersController.h"
#include "core/buildSettings/BuildType.h"
#include "social/Queries.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {
namespace {

// Somebody for whom all offers run, one after the other, as the tester's console starts them.
class OffersTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    OffersTour()
    {
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.store = "buy";
        facts.isPhoneSet = std::string_view(GetParam().name) == "phone";
        facts.keys["storeKey"] = settings.storeKey = "store";
        settings.isForTesters = true;
        startServer();
    }

    // Past the first day, which belongs to the game.
    void comeBackLater()
    {
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
        changeRecord([](const Value& user) { user.set("level", 20); });
        serverClockShift = 86400;
        enter(GetParam());
        closeWindows();
    }
    static Ref<UserOffer> find(int id)
    {
        for (const Ref<UserOffer>& offer : Game::getUser()->getOffers()->getAll())
            if (offer->getId() == id)
                return offer;
        return nullptr;
    }
    Ref<UserOffer> start(int id)
    {
        Queries::testOffer(id);
        waitUntil([id] { return find(id) && find(id)->isComplete(); }, 10);
        return find(id);
    }
    void end(int id)
    {
        Queries::testOffer(id);
        EXPECT_TRUE(waitUntil([id] { return !find(id); }, 10)) << id;
    }
    // As it stands once everything has come in.
    void look(const std::string& window)
    {
        ASSERT_TRUE(waitForWindow<CommonWindow>(10)) << window;
        EXPECT_EQ(topWindow()->getClassName(), window);
        wait(2);
        picture("offer-" + window);
    }
    void leave()
    {
        while (topWindow()) {
            topWindow()->hide();
            wait(0.5);
        }
    }
};

TEST_P(OffersTour, EachHasItsWindow)
{
    const std::pair<int, const char*> windows[] = {
        {1, "OfferChestsWindow"},        {101, "OfferDailyQuestWindow2"}, {400, "OfferAdWindow"},
        {401, "OfferAdWindow2"},         {600, "OfferLevelsWindow"},      {1000, "OfferMoneySaleWindow"},
        {1010, "OfferMoneySale3Window"}, {1011, "OfferBuyItems3Window"},  {1030, "OfferBuyItemsWindow"},
        {1060, "OfferPUNPWindow"},       {1070, "OfferRPWindow"},         {1200, "OfferAlchemyWindow"},
        {1300, "OfferDiggerWindow"},     {1500, "OfferDiamondsWindow"},   {1600, "OfferStarsWindow"},
        {1700, "OfferWinLevelsWindow"},  {1800, "OfferGemsWindow"},       {2000, "OfferXNWindow"},
        {2100, "OfferHWWindow"},         {2200, "OfferBFWindow"},         {2300, "OfferGAWindow"},
        {2400, "OfferVDWindow"},         {2500, "OfferMDWindow"},         {2700, "OfferNYWindow"},
        {2800, "GameOfferWindow"},
    };
    comeBackLater();
    for (const auto& [id, window] : windows) {
        SCOPED_TRACE(id);
        Ref<UserOffer> offer = find(id) ? find(id) : start(id);
        ASSERT_TRUE(offer);
        Game::getOffersController()->onIconClick(*offer);
        look(window);
        leave();
    }
    wait(2);
    picture("offer-column");
}

INSTANTIATE_TEST_SUITE_P(Devices, OffersTour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"desk", 1280, 720, "ru"},
                                         Device{"tablet", 1024, 768, "fr"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
