/*
 * Plays through the window of adventures and its prize chests, from pictures on two screen sizes
 * to the requests that open a chest and the windows a quest leads to. The fixture patches the
 * player's quests and prepares the server's answer to `boxrwrd`; tests replace either one to reach
 * another state. `AdventuresWindow::of` is the common way in: with a prize waiting it brings up
 * the chest instead of the adventures.
 */
#include "gui/components/ClipLoader.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/offers/OfferChestPrizeWindow.h"
#include "localization/Localization.h"
#include "staticData/maps/Map.h"
#include "tests/kit/WindowTest.h"
#include "userData/quests/UserAdventures.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::SizeIs;

// Adventure 1 is at its first quest, which wants the key of its place.
class AdventureWindows : public WindowTest {
protected:
    explicit AdventureWindows(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        // The quests of the day would wave from the column of offers.
        patch({{"level", 20}, {"action", Value::record({{"id:-101", 0}})}});
        patchQuests({{"qst:11", 301}, {"tsk:11", "1"}, {"tm:11", 0}, {"active_box", "1"}, {"done_box", "3"}});
        // `drop` names what was won, while `user` carries the state afterwards: the items, and a
        // second chest that no longer waits. Item `1` is the 500 that `getMoney1` returns later.
        answer("boxrwrd",
               Value::record(
                   {{"drop", Value::record({{"item", wonItems()}})},
                    {"user",
                     Value::record({{"items", wonItems()},
                                    {"quests", Value::record({{"rwrd_box_2", ""}, {"done_box", "2"}})}})}}));
    }

    static Value wonItems()
    {
        return Value::record({{"1", 500}, {"101", 2}, {"1061", 1}, {"141", 1}, {"531", 1}, {"103", 1}});
    }
    static void patchQuests(std::initializer_list<ValueEntry> quests)
    {
        patch({{"quests", Value::record(quests)}});
    }
    static UserAdventure& adventure(int id) { return *Game::getUser()->getAdventures()->getById(id); }

    void film(const std::string& device)
    {
        AdventuresWindow::of();
        play(2);
        picture("adventures-" + device);
        tap("bottom.btn_right");
        picture("adventures-items-" + device);
        // The window opens on the active adventure, and each tap moves on to the next one.
        for (const char* state : {"new", "done"}) {
            tap("btn_right");
            play(1);
            picture(std::string("adventures-") + state + "-" + device);
        }
        closeWindows();
        // Set after the window was closed, so that the next call opens the chest.
        patchQuests({{"rwrd_box_2", 1}});
        AdventuresWindow::of();
        play(2);
        picture("adventure-chest-" + device);
        tap("prize");
        play(0.3);
        picture("adventure-chest-opens-" + device);
        play(6);
        picture("adventure-chest-open-" + device);
    }
};

class AdventureWindowsOnTablet : public AdventureWindows {
protected:
    AdventureWindowsOnTablet() : AdventureWindows(1024, 768) {}
};

TEST_F(AdventureWindows, LookFinishedOnPhones)
{
    film("phone");
}
TEST_F(AdventureWindowsOnTablet, LookFinished)
{
    film("tablet");
}

// Else the blurred copies behind chests and levels stay empty.
TEST_F(AdventureWindows, PicturesAreWholeWhenTheyAreHandedOver)
{
    // 0 stands for "not handed over yet". The callback notes the alpha at the moment of handover,
    // so a picture still fading in would end the loop with, say, 0.4 and fail. The loop gives up
    // after 50 * 0.1 = 5 s.
    double alpha = 0;
    const Ref<ClipLoader> picture = adventure(1).getMap()->getMapMovie(
        1, Callback([&alpha](ClipLoader& loaded) { alpha = loaded.getContent()->alpha(); }));
    for (int turns = 0; turns < 50 && alpha == 0; ++turns)
        play(0.1);
    EXPECT_EQ(alpha, 1);
}

TEST_F(AdventureWindows, AChestIsOpenedOnce)
{
    patchQuests({{"rwrd_box_2", 1}, {"active_box", "2"}});
    AdventuresWindow::of();
    play(2);
    ASSERT_TRUE(dynamic_cast<OfferChestPrizeWindow*>(topWindow()));
    tap("prize");
    play(6);
    // A second tap on the open chest must not send another request.
    tap("prize");
    EXPECT_THAT(sent("boxrwrd"), SizeIs(1));
    EXPECT_FALSE(adventure(2).isPrizeWaiting() || adventure(2).isActive());
    tap($("receive"));
    EXPECT_EQ(Game::getUser()->getMoney1(), 500);
    // The prize is taken, so the same call now shows the adventures.
    AdventuresWindow::of();
    play(2);
    EXPECT_TRUE(dynamic_cast<AdventuresWindow*>(topWindow()));
}

TEST_F(AdventureWindows, AChestThatTheServerRefusesStaysClosed)
{
    // Replaces the answer prepared by the fixture. After the refusal the adventure stays active,
    // and the button still closes the window.
    answer("boxrwrd", Value::record({{"error", "no chest"}}));
    patchQuests({{"rwrd_box_2", 1}, {"active_box", "2"}});
    AdventuresWindow::of();
    play(2);
    tap("prize");
    picture("adventure-chest-refused");
    EXPECT_TRUE(adventure(2).isActive());
    tap($("receive"));
    EXPECT_FALSE(topWindow());
}

TEST_F(AdventureWindows, LeadOnToWhatTheQuestWants)
{
    AdventuresWindow::of();
    play(2);
    tap($("to_offer_tasks"));
    play(1);
    EXPECT_TRUE(dynamic_cast<QuestsWindow2*>(topWindow()));
    closeWindows();
    play(1);

    // Without the key its place tells what opens it.
    AdventuresWindow::of();
    // Waits in the queue behind the adventures. The window that `play` leads to has to open ahead
    // of it, leaving a queue of one.
    InfoWindow::of("", "", {.inQueue = true});
    play(2);
    tap($("play"));
    for (int turn = 0; turn < 50 && !dynamic_cast<MapLockedWindow2*>(topWindow()); ++turn)
        play(0.1);
    EXPECT_TRUE(dynamic_cast<MapLockedWindow2*>(topWindow()));
    EXPECT_EQ(CommonWindow::queueLength(), 1) << "the next one lies below";
    // The first call closes the window of the locked place, the second the queued one that then
    // comes up.
    closeWindows();
    closeWindows();
    play(1);

    // To a dipling that must be helped.
    patch({{"monster", Value::record({{"1:1:18", 1}})}});
    patchQuests({{"qst:16", 353}, {"tsk:16", "3:2"}, {"tm:16", 2 * NOW}, {"active_time_box", 6}});
    // Given an adventure, the window opens on that one instead of the active one.
    AdventuresWindow::of(&adventure(6));
    InfoWindow::of("", "", {.inQueue = true});
    play(2);
    tap($("play"));
    EXPECT_TRUE(playUntil([] { return dynamic_cast<GameEnterWindow2*>(topWindow()); }));
    play(1);
    EXPECT_EQ(CommonWindow::queueLength(), 1) << "the next one lies below";
}

TEST_F(AdventureWindows, MayBeClosedAtAnyMoment)
{
    checkClosing([] { AdventuresWindow::of(); });
    // Parts of collections would fly on to their book.
    answer("boxrwrd",
           Value::record({{"drop", Value::record({{"item", Value::record({{"1", 5}, {"101", 1}})}})}}));
    checkClosing(
        [this] {
            // Patched inside the opener, so that a prize is waiting whenever it runs.
            patchQuests({{"rwrd_box_2", 1}});
            AdventuresWindow::of();
            play(2);
            tap("prize");
        },
        6);
}

}
}
