/*
 * Raises a pet through two trainings, one sped up and one that ends while the game is closed. The
 * player gets a level and items, founds a guild and opens the pets page, where the pet is taken
 * for free. The first training leads through the bank window. The second ends during a jump of the
 * server's clock, after which the notification must be there until the page is opened.
 */
#include "global/controllers/NotifyController.h"
#include "gui/windows/tournament/AnimalBankWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "platform/base/Dates.h"
#include "tests/tour/TourKit.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingAnimals.h"

namespace quenbrook {
namespace {

class PetTour : public TourKit {
protected:
    // Looked up at each call, so no reference is kept across the enter calls, which load the user
    // anew.
    static RacingAnimal& pudding() { return *Game::getUser()->getAnimals()->getById(1); }
    static int levelOf(int discipline) { return pudding().getPropertyById(discipline)->getLevelId(); }

    void joinGuild()
    {
        const Ref<Community> form = Community::getTempCommunity();
        form->setName("Bakers");
        form->setLanguage("en");
        form->setTypeId(Community::TYPE_REQUEST);
        form->setMinLevel(1);
        UserCommunity::init(*form, {});
        ASSERT_TRUE(waitUntil([] { return Game::getUser()->getUserCommunity()->getCommunity(); }, 40));
    }
    void openPets()
    {
        GlobalRacing::showRacingWindow();
        ASSERT_TRUE(waitForWindow<TournamentWindow>());
        wait(1);
        tap("btn_bookmark_4");
    }
    void buyBiscuits()
    {
        ASSERT_TRUE(waitForWindow<AnimalBankWindow>());
        tap("200");
        // The purchase has to lead back to the race window before the next tap can find its
        // button.
        ASSERT_TRUE(waitForWindow<TournamentWindow>());
        wait(4);
    }
};

TEST_F(PetTour, APetIsRaised)
{
    // Between two races
    serverClockShift = secondsUntil("2027-02-02T12:00:00", 0) - std::time(nullptr);
    const Device phone{"pets", 1600, 740, "ru"};
    enter(phone);
    // The record is changed between two enter calls, so the second one loads the new level and
    // items.
    changeRecord([](const Value& user) {
        user.set("level", 50);
        user["items"].set("1", 5000);
        user["items"].set("2", 20);
    });
    enter(phone);
    closeWindows();
    joinGuild();
    openPets();
    for (int number = 1; number <= 3; ++number)
        tap($("next"));
    tap($("get_for_free"));
    ASSERT_TRUE(waitUntil([] { return pudding().isBought(); }, 40));

    tap("pets_view.select.progress_1.btn_plus");
    // This first tap ends in the bank window. Once the biscuits are bought, the same button starts
    // the training.
    tap($("animal_get_start", 5));
    buyBiscuits();
    tap($("animal_get_start", 5));
    ASSERT_TRUE(waitUntil([] { return pudding().underUpgrade(); }, 40));
    wait(1);
    picture("training");
    tap($("speed_up", 1));
    ASSERT_TRUE(waitUntil([] { return !pudding().underUpgrade(); }, 40));
    EXPECT_EQ(levelOf(1), 2);

    tap("pets_view.select.progress_2.btn_plus");
    // No bank window is expected here: what is left of the purchase covers this training.
    tap($("animal_get_start", 5));
    ASSERT_TRUE(waitUntil([] { return pudding().underUpgrade(); }, 40));
    closeWindows();
    expectTrueCounts();

    // It trains while nobody plays.
    serverClockShift += 600;
    enter(phone);
    closeWindows();
    // Ten minutes on the server's clock are enough for the training to end, and the level must
    // have risen from 1 to 2.
    EXPECT_FALSE(pudding().underUpgrade());
    EXPECT_EQ(levelOf(2), 2);
    EXPECT_TRUE(NotifyController::needPetNotify());
    openPets();
    wait(1);
    picture("trained");
    EXPECT_FALSE(NotifyController::needPetNotify());
}

}
}
