/*
 * Plays through two kinds of offer, chests that are opened by touch and adverts that are watched
 * step by step. Offers are started by patching the player with keys that end in the offer's id,
 * then opened through the offers controller as if their icon had been clicked. Taps follow, and
 * the tests check the requests sent, whether the window stays open, and that nothing is left over
 * from the animations. Replies must be set before the tap that asks for them.
 */
#include "controllers/OffersController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "localization/Localization.h"
#include "platform/display/Stage.h"
#include "staticData/items/Item.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/offers/UserOfferAd.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOffers.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Chests to be opened and adverts to be watched.
class TouchedOffers : public WindowTest {
protected:
    explicit TouchedOffers(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        patch({{"level", 20},
               {"energy", energyRecord(30)},
               {"adverts", Value::record({{"3", 2}, {"4", 5}, {"17", 7}})}});
    }

    // Puts the id behind each field, so "otm:1" for offer 1 becomes "otm:1:1". The offer is marked
    // as running and ends 86400 after NOW; the given fields are set afterwards and can therefore
    // override both.
    static void tell(int id, std::initializer_list<ValueEntry> fields)
    {
        const std::string end = ":" + std::to_string(id);
        const Value offers = Value::record({{"id" + end, 1}, {"tm" + end, NOW + 86400}});
        for (const auto& [field, value] : fields)
            offers.set(field + end, value);
        patch({{"action", offers}});
    }
    // The type is sent in a patch of its own before the other fields. The offer is then looked up
    // by type, not by id, so two running offers of one type would be ambiguous here.
    template <typename Offer>
    Offer& start(int id, const char* type, std::initializer_list<ValueEntry> fields)
    {
        tell(id, {{"type", type}});
        tell(id, fields);
        return *Game::getUser()->getOffers()->get<Offer>(type);
    }
    // Gives three different chests: the first has to wait until 7200 after NOW, the second has a
    // price, and the third has neither and opens at a touch.
    UserOfferChests& startChests()
    {
        return start<UserOfferChests>(1, "ch", {{"otm:1", NOW + 7200}, {"oits:2", "1:25"}});
    }
    // Both ids used here get the same rewards, but 400 ends after step 5 and 401 after step 7. The
    // step says where the player stands when the window opens.
    UserOfferAd& startAdverts(int id, int step)
    {
        return start<UserOfferAd>(id, "ad",
                                  {{"rwrd:1", "1:50"},
                                   {"rwrd:2", "6:4"},
                                   {"rwrd:3", "10:3"},
                                   {"rwrd:4", "1:80"},
                                   {"rwrd:5", "1:50"},
                                   {"rwrd:6", "1:80"},
                                   {"rwrd:7", "1:100"},
                                   {"rwrd_all", "101:1"},
                                   {"rwrd_num", step}});
    }
    void open(UserOffer& offer)
    {
        Game::getOffersController()->onIconClick(offer);
        waitForWindow();
    }
    static std::string text(const std::string& member)
    {
        return topWindow()->getContent().need<ClipText>(member).text();
    }
};

struct Screen {
    const char* name;
    int width;
    int height;
};

// GoogleTest sets the parameter before it builds the fixture, so the constructor can already pass
// the screen's size on.
class TouchedOfferScreens : public TouchedOffers, public testing::WithParamInterface<Screen> {
protected:
    TouchedOfferScreens() : TouchedOffers(GetParam().width, GetParam().height) {}
};

TEST_P(TouchedOfferScreens, LookFinished)
{
    const std::string device = GetParam().name;
    answer("actionrwrs",
           Value::record({{"drop", Value::record({{"OfferChestsWindow", bag({{coins, 50}, {gems, 2}})}})}}));
    open(startChests());
    picture("chests-closed-" + device);
    tap("prize_2");
    // Taken straight after the tap, with no time played, to catch the chest on its way open.
    picture("chests-opening-" + device);
    play(4);
    picture("chests-open-" + device);
    closeWindows();
    play(1);
    open(startAdverts(400, 2));
    picture("adverts-row-" + device);
    closeWindows();
    play(1);
    // Both advert offers have the type "ad", so 400 is ended before 401 starts and is looked up by
    // that type. The id 0 given here replaces the 1 that tell puts in first.
    tell(400, {{"id", 0}});
    patch({{"action", Value::record({{"id:400", 0}})}});
    open(startAdverts(401, 3));
    picture("adverts-cards-" + device);
}

INSTANTIATE_TEST_SUITE_P(Screens, TouchedOfferScreens,
                         testing::Values(Screen{"phone", 2340, 1080}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(TouchedOffers, ChestsOpenAgainUnlessTheyWaitOrCost)
{
    answer("actionrwrs",
           Value::record({{"drop", Value::record({{"OfferChestsWindow", bag({{coins, 50}})}})}}));
    open(startChests());
    // Clips count from 0 and chests from 1: prize_0 is the waiting chest, and prize_1 is sent as
    // chest_id "2". The priced chest needs two taps, the first of which sends nothing.
    tap("prize_0");
    EXPECT_THAT(sent("actionrwrs"), IsEmpty()) << "it waits";
    tap("prize_1");
    EXPECT_THAT(sent("actionrwrs"), IsEmpty()) << "it costs something, so one touch only asks";
    tap("prize_1");
    ASSERT_EQ(sent("actionrwrs").size(), 1u);
    EXPECT_EQ(sent("actionrwrs").back()["chest_id"], "2");
    play(4);
    // The counts start at 2 because the priced chest has already sent one request.
    for (size_t times : {2, 3}) {
        tap("prize_2");
        play(4);
        EXPECT_EQ(sent("actionrwrs").size(), times);
        EXPECT_TRUE(topWindow());
    }
}

TEST_F(TouchedOffers, AChestOpensAgainWhileItsPrizesFly)
{
    answer("actionrwrs",
           Value::record({{"drop", Value::record({{"OfferChestsWindow", bag({{coins, 50}, {gems, 2}})}})}}));
    open(startChests());
    const Clip& holder = topWindow()->getContent().need<Clip>("prize_2");
    // The chest is the last child of its holder. The reference is taken before the first opening,
    // and the cast throws if that child is not a clip.
    const auto& chest = dynamic_cast<const Clip&>(*holder.getChildAt(holder.numChildren() - 1));
    const int parts = chest.numChildren();
    for (int times = 0; times < 2; ++times) {
        tap("prize_2");
        // Steps only until the stage takes touches again, so the second tap comes as early as
        // possible. The limit of 300 keeps a stage that stays locked from hanging the test.
        for (int turn = 0; turn < 300 && !Game::getStage()->touchable(); ++turn)
            step();
    }
    EXPECT_EQ(sent("actionrwrs").size(), 2u);
    play(6);
    picture("chests-opened-twice");
    EXPECT_TRUE(Game::getStage()->touchable());
    // Compared with the number of parts before the first opening, so that anything added for a
    // prize must have been removed again.
    EXPECT_EQ(chest.numChildren(), parts) << "a count stayed behind";
}

TEST_F(TouchedOffers, AnAdvertTakesAStep)
{
    for (const auto& [id, last] : {std::pair(400, 5), {401, 7}}) {
        SCOPED_TRACE(id);
        // Begins one step before the last: offer 400 starts at 4, and the two replies move it to 5
        // and then to 6, which closes the window.
        open(startAdverts(id, last - 1));
        const std::string step = "rwrd_num:" + std::to_string(id), mark = "id:" + std::to_string(id);
        for (int next : {last, last + 1}) {
            EXPECT_TRUE(topWindow()) << "before step " << next;
            // The server's reply moves the step, not the tap, so each round needs a reply of its
            // own.
            answer("adfinished",
                   Value::record(
                       {{"rs", 1},
                        {"user", Value::record({{"action", Value::record({{mark, 1}, {step, next}})}})}}));
            tap($("watch"));
            // In a local build a window stands for the advert.
            tap("OK");
            play(4);
        }
        EXPECT_FALSE(topWindow()) << "the last one closes it";
        // Ends the offer so that the next round finds the other one under the shared type.
        patch({{"action", Value::record({{mark, 0}})}});
    }
}

TEST_F(TouchedOffers, CloseAtAnyMoment)
{
    // The chests keep running while the adverts start; their types differ, so each lookup still
    // finds its own offer.
    UserOfferChests& chests = startChests();
    checkClosing([&] { Game::getOffersController()->onIconClick(chests); });
    UserOfferAd& cards = startAdverts(401, 2);
    checkClosing([&] { Game::getOffersController()->onIconClick(cards); });
}

}
}
