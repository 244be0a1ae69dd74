/*
 * Follows a player who comes back to find prizes from last week's ratings, then looks around the
 * boards. The first enter makes the player, win writes the results into the store, and the second
 * enter loads them. Push question and news must come first and in this order; the two prize
 * windows may have others in between, which reach closes. Afterwards the legends are opened from
 * the choice of modes.
 */
#include "core/buildSettings/BuildType.h"
#include "global/controllers/MainController.h"
#include "gui/windows/PushNotificationsWindow.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/news/NewsWindow2.h"
#include "gui/windows/rating/LegendsInfoWindow.h"
#include "gui/windows/rating/LegendsWindow.h"
#include "gui/windows/rating/RatingPrizeWindow.h"
#include "localization/Localization.h"
#include "server/store/Store.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"

namespace quenbrook {
namespace {

// Somebody comes back on a Monday, after a week among the best.
class RatingsTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    // Where push notifications need the player's word.
    RatingsTour() { facts.actAs(BuildType::MOBILE_IOS); }

    void win()
    {
        // Written straight into the server's data, so the running game learns of it with the next
        // enter.
        server::Store store(settings.data);
        const int64_t id = std::stoll(Game::getUser()->getUid());
        const Value record = store.loadPlayer(id);
        record["user"].set("level", 12);
        record["notes"].set("boards",
                            Value::record({{"pay3", 1}, {"val3", "1520.37"}, {"top3", 1}, {"legend", 2}}));
        store.savePlayer(id, record);
    }
    // Others come in between.
    template <typename Window>
    bool reach()
    {
        // The condition also acts: each time it is polled it closes a window of another kind, and
        // the next poll sees what came after it. It gives up after 60 seconds.
        return waitUntil(
            [this] {
                CommonWindow* top = topWindow();
                // A window still on its way in is left alone until it is shown.
                if (top && top->isShown() && !dynamic_cast<Window*>(top))
                    closeWindow();
                return top && top->isShown() && dynamic_cast<Window*>(top);
            },
            60);
    }
};

TEST_P(RatingsTour, WhoWasAmongTheBestLooksAround)
{
    enter(GetParam());
    win();
    enter(GetParam());
    ASSERT_TRUE(waitForWindow<PushNotificationsWindow>());
    wait(3);
    picture("push");
    tap("btn_exit");
    ASSERT_TRUE(waitForWindow<NewsWindow2>());
    wait(4);
    picture("news");
    closeWindow();

    ASSERT_TRUE(reach<RatingWinWindow>());
    wait(3);
    picture("place-won");
    // Found by its text in the current language, since the devices run in English, Russian and
    // French.
    tap($("great"));
    ASSERT_TRUE(reach<RatingLegendPrizeWindow>());
    wait(3);
    picture("legend");
    tap($("great"));
    closeWindows();
    expectTrueCounts();

    Game::getMainController()->showCommunityModeChooseWindow();
    ASSERT_TRUE(waitForWindow<CommunityModeChooseWindow>());
    wait(2);
    picture("modes");
    tap($("legends"));
    ASSERT_TRUE(waitForWindow<LegendsWindow>());
    wait(2);
    picture("ratings");
    tap("btn_info");
    picture("ratings-help");
    closeWindow();
    wait(1);
    // Several things on this page are called btn_info. The one wanted is found beside the text of
    // the first board, through their common parent, which has to be a Clip.
    tap(dynamic_cast<Clip&>(*findText(*topWindow(), $("top_1"))->parent()).need("btn_info"));
    ASSERT_TRUE(waitForWindow<LegendsInfoWindow>());
    wait(2);
    picture("board");
    closeWindows();
}

INSTANTIATE_TEST_SUITE_P(Devices, RatingsTour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"desk", 1280, 720, "ru"},
                                         Device{"tablet", 1024, 768, "fr"},
                                         Device{"upright", 720, 1280, "ru"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
