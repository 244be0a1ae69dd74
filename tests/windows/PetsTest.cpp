#include "gui/components/Carousel.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/DropContainer.h"
#include "gui/windows/tournament/AnimalBankWindow.h"
#include "gui/windows/tournament/TournamentDragon.h"
#include "localization/Localization.h"
#include "platform/skeleton/Armature.h"
#include "staticData/items/Items.h"
#include "tests/windows/RaceRoom.h"
#include "userData/racing/RacingAnimals.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

class Pets : public RaceRoom {
protected:
    explicit Pets(int width = 1600, int height = 720) : RaceRoom(width, height)
    {
        patch({{"items", bag({{coins, 100}, {gems, 6}})}});
        tell({{"id:1", 1}, {"lvl:1:1", 3}, {"lvl:1:2", 10}});
    }

    static Value pets(std::initializer_list<ValueEntry> entries)
    {
        return Value::record({{"user", Value::record({{"ranim", Value::record(entries)}})}});
    }
    static void tell(std::initializer_list<ValueEntry> entries)
    {
        patch({{"ranim", Value::record(entries)}});
    }
    void open()
    {
        RaceRoom::open();
        tap("btn_bookmark_4");
    }
    static Clip& page() { return topWindow()->getContent().need<Clip>("pets_view"); }
    static std::string text(const char* path) { return page().need<ClipText>(path).text(); }
    static int serverTime() { return static_cast<int>(GameTimer::get()); }
    static Item* biscuits() { return Game::getStaticData()->getItems()->getAnimalMoneyItem(); }
    static Carousel& cards()
    {
        return dynamic_cast<Carousel&>(*page().need<Clip>("scroller.list").getChildAt(0));
    }
    static Clip& cardOf(int pet)
    {
        ItemRenderer* card = cards().getCardOf(*Game::getUser()->getAnimals()->getById(pet));
        return dynamic_cast<CarouselCard&>(*card).getContent();
    }
    void turnTo(int pet)
    {
        for (int turns = 0; turns < 4 && cards().getCentred<RacingAnimal>()->getId() < pet; ++turns)
            tap("pets_view.scroller.btn_right");
    }
    static std::string button() { return page().need<CommonButton>("select.btn_buy").getText(); }
    // The view below the pets.
    static std::string shown()
    {
        std::string names;
        for (const char* view : {"select", "pre_upgrade", "upgrade"})
            if (page().need(view).visible())
                names += view;
        return names;
    }
};

struct Screen {
    const char* name;
    int width;
    int height;
};

class PetScreens : public Pets, public testing::WithParamInterface<Screen> {
protected:
    PetScreens() : Pets(GetParam().width, GetParam().height) {}
};

TEST_P(PetScreens, ShowThePets)
{
    const std::string device = "-" + std::string(GetParam().name);
    patch({{"items", bag({{biscuits(), 125}})}});
    open();
    look("pets" + device);
    tap("pets_view.select.progress_1.btn_plus");
    play(1);
    look("pets-train" + device);
    tell({{"id:1", 1}, {"lvl:1:1", 4}, {"tm:1:1", NOW + 2700}});
    tap($("back"));
    play(1);
    look("pets-training" + device);
    tap("pets_view.scroller.btn_right");
    play(1);
    look("pets-locked" + device);
    AnimalBankWindow::of();
    play(1);
    look("pets-bank" + device);
    closeWindows();
    settings({{"tutor_racing", 1}, {"tutor_animal_upgrader", 0}});
    open();
    for (int number = 1; number <= 3; ++number) {
        look("pets-lesson-" + std::to_string(number) + device);
        tap($("next"));
        play(1);
    }
    EXPECT_TRUE(Game::getUser()->getSettings()->wasTutor(UserSettings::Tutor::ANIMAL_UPGRADER));
}

INSTANTIATE_TEST_SUITE_P(Screens, PetScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(Pets, ABoughtPetIsThereAtOnce)
{
    open();
    turnTo(2);
    EXPECT_TRUE(cardOf(2).need("lock").visible());
    tap($("buy_for", 1500));
    EXPECT_THAT(sent("raceaniminit"), IsEmpty()) << "100 coins are not enough";
    EXPECT_TRUE(sees($("not_enauth_items_to_buy")));
    tap($("ok"));
    play(1);
    patch({{"items", bag({{coins, 1500}})}});
    answer("raceaniminit", Value::record({{"error", "no"}}));
    tap($("buy_for", 1500));
    EXPECT_TRUE(cardOf(2).need("lock").visible()) << "the server refused";

    answer("raceaniminit", pets({{"id:2", 1}}));
    tap($("buy_for", 1500));
    ASSERT_THAT(sent("raceaniminit"), SizeIs(2));
    EXPECT_EQ(sent("raceaniminit")[1]["id"], "2");
    EXPECT_FALSE(cardOf(2).need("lock").visible());
    EXPECT_EQ(button(), $("already_bought"));
    EXPECT_FALSE(page().need<ButtonClipOver>("select.progress_1.btn_plus").isLocked());
}

TEST_F(Pets, ATrainingCostsBiscuitsAndTime)
{
    open();
    EXPECT_EQ(text("select.progress_1.txt_percent"), "11%");
    EXPECT_TRUE(page().need<ButtonClipOver>("select.progress_2.btn_plus").isLocked()) << "the highest level";
    tap("pets_view.select.progress_1.btn_plus");
    EXPECT_EQ(shown(), "pre_upgrade");
    tap($("animal_get_start", 15));
    play(1);
    EXPECT_TRUE(dynamic_cast<AnimalBankWindow*>(topWindow())) << "no biscuits";
    topWindow()->hide();
    play(1);

    patch({{"items", bag({{biscuits(), 20}})}});
    answer("raceanimupgr", pets({{"id:1", 1}, {"lvl:1:1", 4}, {"tm:1:1", serverTime() + 3600}}));
    tap($("animal_get_start", 15));
    ASSERT_THAT(sent("raceanimupgr"), SizeIs(1));
    EXPECT_EQ(sent("raceanimupgr")[0]["type"], "1");
    EXPECT_EQ(shown(), "upgrade");
    EXPECT_EQ(Game::getUser()->getSettings()->getUpgradingAnimalId(), 1);

    // Three quarters are over.
    GameTimer::update(serverTime() + 2700);
    play(1.1);
    EXPECT_EQ(text("upgrade.txt_time").substr(0, 5), "00:14");
    EXPECT_NEAR(page().need("upgrade.bar").width() / 864, 0.75, 0.01);
    GameTimer::update(serverTime() + 5000);
    play(1.1);
    EXPECT_EQ(shown(), "select");
    EXPECT_EQ(text("select.progress_1.txt_percent"), "14%");
}

TEST_F(Pets, BiscuitsFlyToTheirCounter)
{
    open();
    tap("pets_view.btn_plus");
    play(1);
    patch({{"items", bag({{coins, 200}})}});
    answer("shopbuy", Value::record({{"drop", Value::record({{"item", Value::record({{"10", 10}})}})},
                                     {"user", Value::record({{"items", bag({{biscuits(), 10}})}})}}));
    std::vector<Point> landed;
    Game::getInstance()->addEventListener(DropContainer::DROP_COLLECTED, Callback([&landed](Event& event) {
                                              const auto piece = event.dataAs<Ref<DropMovie>>();
                                              landed.push_back({piece->x(), piece->y()});
                                          }));
    tap("200");
    EXPECT_EQ(sent("shopbuy").at(0)["shopid"], "101");
    play(8);
    const Point counter = page().need("crystall_icon").localToGlobal({});
    ASSERT_FALSE(landed.empty());
    for (const Point& place : landed) {
        EXPECT_NEAR(place.x, counter.x, 30);
        EXPECT_NEAR(place.y, counter.y, 30);
    }
    EXPECT_EQ(text("txt_crystall_count"), "10");
}

TEST_F(Pets, ATrainingIsHurriedOrBrokenOff)
{
    tell({{"id:1", 1}, {"lvl:1:1", 10}, {"tm:1:1", serverTime() + 43200}});
    open();
    tap($("speed_up", 14));
    play(1);
    EXPECT_THAT(sent("raceanimforce"), IsEmpty()) << "6 gems are not enough";
    closeWindows();
    patch({{"items", bag({{gems, 50}})}});
    open();
    answer("raceanimforce", pets({{"id:1", 1}, {"tm:1:1", 0}}));
    tap($("speed_up", 14));
    ASSERT_THAT(sent("raceanimforce"), SizeIs(1));
    EXPECT_EQ(sent("raceanimforce")[0]["c"], "14");
    EXPECT_EQ(shown(), "select");

    // Another pet trains meanwhile.
    tell({{"id:2", 1}, {"lvl:2:1", 2}, {"tm:2:1", serverTime() + 500}});
    tap("pets_view.select.progress_3.btn_plus");
    tap($("animal_get_start", 5));
    play(1);
    EXPECT_THAT(sent("raceanimupgr"), IsEmpty());
    tap($("ok"));
    play(1);
    tap($("back"));
    turnTo(2);
    EXPECT_EQ(shown(), "upgrade");
    answer("raceanimupgrcalcel", pets({{"id:2", 1}, {"lvl:2:1", 1}, {"tm:2:1", 0}}));
    tap($("hint_btn_cancel"));
    play(1);
    tap($("yes"));
    play(1);
    ASSERT_THAT(sent("raceanimupgrcalcel"), SizeIs(1));
    EXPECT_EQ(shown(), "select");
    EXPECT_EQ(text("select.progress_1.txt_percent"), "5%");
}

// The training of one pet ends while the player reads what another one could learn.
TEST_F(Pets, TheEndOfATrainingIsShownWhereverThePlayerIs)
{
    tell({{"id:1", 1}, {"lvl:1:3", 2}, {"tm:1:3", serverTime() + 60}, {"id:3", 1}});
    open();
    turnTo(3);
    tap("pets_view.select.progress_1.btn_plus");
    EXPECT_FALSE(page().need("scroller.btn_left").visible());
    GameTimer::update(serverTime() + 60);
    play(2);
    EXPECT_EQ(shown(), "select");
    EXPECT_TRUE(page().need("scroller.btn_left").visible());
    EXPECT_EQ(text("select.progress_3.txt_percent"), "6%") << "it turned back to the first pet";
    turnTo(3);
    play(2);
    EXPECT_EQ(text("select.progress_3.txt_percent"), "5%") << "it tells so once";
}

TEST_F(Pets, APetIsChosenForTheRace)
{
    tell({{"id:3", 1}, {"lvl:1:1", 4}, {"tm:1:1", serverTime() + 3600}});
    open();
    int chosen = 0;
    window().showPetChoose().then(Callback([&chosen](int id) { chosen = id; }));
    EXPECT_EQ(text("txt_desc"), $("animal_view_select_desc"));
    EXPECT_EQ(button(), $("choose")) << "a pet in training can run, too";
    turnTo(3);
    tap($("choose"));
    EXPECT_EQ(chosen, 3);
    EXPECT_EQ(Game::getUser()->getSettings()->getCurrentAnimalId(), 3);
    EXPECT_EQ(text("txt_desc"), $("animal_view_desc"));
    EXPECT_EQ(button(), $("already_bought"));
    closeWindows();
    open();
    EXPECT_EQ(button(), $("already_bought")) << "the page begins with the pet that runs";
}

TEST_F(Pets, APetThatRunsIsTooBusyToTrain)
{
    race();
    patch({{"items", bag({{biscuits(), 20}})}});
    open();
    tap("pets_view.select.progress_1.btn_plus");
    tap($("animal_get_start", 15));
    EXPECT_THAT(sent("raceanimupgr"), IsEmpty());
    EXPECT_TRUE(findText(*Game::getStage(), $("animal_upgrade_using_upgrade")));
}

TEST_F(Pets, TheTrackShowsWhomThePlayerChose)
{
    race();
    tell({{"id:3", 1}});
    saved().saveCurrentAnimalId(3);
    const RacingParticipant rosie("8", "12");
    struct Case {
        const RacingParticipant* member;
        const char* figure;
    };
    // The race has told of no pet yet.
    const Case cases[] = {
        {mine().getUser("7"), "com_dragon_2"}, {&rosie, "com_dragon_6"}, {nullptr, "com_dragon_6"}};
    for (const Case& one : cases) {
        const auto dragon = make<TournamentDragon>(one.member);
        EXPECT_EQ(dynamic_cast<ClipAnim&>(*dragon->getChildAt(0)).getArmature()->name(), one.figure);
        dragon->updateCount(17);
        EXPECT_EQ(dragon->getScore(), 17);
    }
    RaceRoom::open();
    tap("btn_bookmark_1");
    look("pets-track");
}

TEST_F(Pets, TheirWindowsCloseAtAnyMoment)
{
    tell({{"id:1", 1}, {"lvl:1:1", 4}, {"tm:1:1", serverTime() + 3600}});
    checkClosing([] { TournamentWindow::of(); });
    checkClosing([] { AnimalBankWindow::of(); });
}

}
}
