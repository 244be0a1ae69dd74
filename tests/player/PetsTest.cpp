/*
 * Checks how the player's pets follow the flat "ranim" records of the server: which are bought,
 * which property is in training, what hurrying costs and when a race occupies a pet. Most tests
 * send a record and read the pets back through the helpers of the fixture, while the price test
 * builds its own racing type. Time stands still until GameTimer is moved by hand, so end times can
 * be checked to the second.
 */
#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "tests/player/PlayerTest.h"
#include "userData/racing/RacingAnimals.h"

namespace quenbrook {
namespace {

class Pets : public PlayerTest {
protected:
    static RacingAnimals& pets() { return *player().getAnimals(); }
    static RacingAnimal& pet(int id) { return *pets().getById(id); }
    static void tell(std::initializer_list<ValueEntry> entries)
    {
        patch({{"ranim", Value::record(entries)}});
    }
};

TEST_F(Pets, OnlyNamedPetsChange)
{
    ASSERT_EQ(pets().getAll().size(), 4u);
    int told = 0;
    Game::getInstance()->addEventListener(UserDataEvent::UPDATE_ANIMAL, Callback([&told] { ++told; }));
    // Pet 1 has a time and a level here but no "id:1" entry, so its property stays at level 1. One
    // event covers the whole record, however many entries it changes.
    tell({{"id:2", 1},
          {"tm:2:3", NOW + 50},
          {"lvl:2:3", 4},
          {"tm:1:1", NOW + 90},
          {"lvl:1:1", 7},
          {"id:9", 1}});
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(pet(2).isBought());
    EXPECT_EQ(pet(2).getPropertyById(3)->getLevelId(), 4);
    EXPECT_EQ(pet(1).getPropertyById(1)->getLevelId(), 1);
    EXPECT_EQ(pets().getCurrentUpgradingAnimal(), &pet(2));

    // An id value of 0 leaves the pet bought, and a level of 0 is ignored like one of 99. The -1
    // further down does take the pet away.
    tell({{"id:2", 0}, {"lvl:2:3", 99}, {"lvl:2:1", 0}});
    EXPECT_TRUE(pet(2).isBought());
    EXPECT_EQ(pet(2).getPropertyById(3)->getLevelId(), 4) << "there is no level 99";
    EXPECT_EQ(pet(2).getPropertyById(1)->getLevelId(), 1);
    tell({{"id:2", -1}});
    EXPECT_FALSE(pet(2).isBought());
    EXPECT_FALSE(pet(2).getPropertyById(0));
    EXPECT_FALSE(pet(2).getPropertyById(5));
}

TEST_F(Pets, TheLatestTrainingIsTheOneThatGoesOn)
{
    // With equal end times property 1 is the one reported. Then the later end wins: 900 beats 500,
    // and moving property 1 to 400 leaves 900 to go.
    tell({{"id:1", 1}, {"tm:1:1", NOW + 500}, {"tm:1:2", NOW + 500}});
    EXPECT_EQ(pet(1).getUpgradingId(), 1);
    tell({{"id:1", 1}, {"tm:1:2", NOW + 900}});
    EXPECT_EQ(pet(1).getUpgradingId(), 2);
    tell({{"id:1", 1}, {"tm:1:1", NOW + 400}});
    EXPECT_EQ(pet(1).getTimeLeft(), 900);
    GameTimer::update(NOW + 899);
    EXPECT_TRUE(pet(1).underUpgrade());
    GameTimer::update(NOW + 900);
    EXPECT_FALSE(pet(1).underUpgrade());
    // Going back to NOW + 100 puts the end of property 1, NOW + 400, in the future again. Clearing
    // the time of property 2 still gives no time left and id 2, so the pet does not fall back to
    // the other training.
    GameTimer::update(NOW + 100);
    tell({{"id:1", 1}, {"tm:1:2", 0}});
    EXPECT_EQ(pet(1).getTimeLeft(), 0);
    EXPECT_EQ(pet(1).getUpgradingId(), 2);
}

TEST_F(Pets, HurryingCostsThePartThatIsLeft)
{
    auto level = [](int time, int price) {
        const Value gems = Value::record({{"1", Value::record({{"id", 2}, {"cnt", price}})}});
        return Value::record({{"val", 15}, {"tm", time}, {"force_its", gems}});
    };
    // The keys come in any order.
    const Value levels =
        Value::record({{"10", level(0, 5)}, {"2", level(3600, 30)}, {"1", Value::record({{"val", 5}})}});
    const auto running = make<RacingType>(1, Value::record({{"levels", levels}}));
    EXPECT_EQ(running->getMaxLevel()->getLevelId(), 10);
    // The lookup goes by position in the sorted ids, counted from 1: here 3 finds level 10, while
    // 0 and 4 lie outside.
    EXPECT_FALSE(running->getLevelById(0));
    EXPECT_FALSE(running->getLevelById(4));
    // The price shrinks with the time left and is rounded up: 1800 of 3600 seconds cost 15 of 30,
    // and the last second still costs 1.
    const std::vector<std::pair<int, int>> prices = {{3600, 30}, {1800, 15}, {1, 1}, {0, 0}};
    for (const auto& [left, price] : prices)
        EXPECT_EQ(running->getLevelById(2)->getMoney2ForSpeedUp(left), price) << left;
    EXPECT_EQ(running->getLevelById(1)->getMoney2ForSpeedUp(100), 0) << "it has no price";
    EXPECT_EQ(running->getLevelById(3)->getMoney2ForSpeedUp(100), 0) << "it takes no time";
}

TEST_F(Pets, ARacingPetIsInUseUntilTheRaceEnds)
{
    Social::setAdapter(
        make<AbstractAdapter>("test", Value::record({{"multi_uid", "7"}, {"multi_auth_key", "k"}})));
    EXPECT_FALSE(RacingAnimals::isUsing(pet(3)));
    // The entry "7:3:2" puts member 7, who is the player by the adapter above, in the race with
    // pet 3. The race ends at NOW + 60, and at that very second the pet is free.
    const Value race = Value::record({{"cmmnts", 1},
                                      {"num:1", "c1"},
                                      {"typeid", 1},
                                      {"etm", NOW + 60},
                                      {"ru:c1", "7"},
                                      {"au:c1", "7"},
                                      {"ra:c1", "7:3:2"}});
    patch({{"cmmnt", Value::record({{"id", "c1"}, {"rid", "9"}})}});
    player().updateGlobal(Value::record({{"reces", Value::record({{"data", race}})}}));
    EXPECT_TRUE(RacingAnimals::isUsing(pet(3)));
    EXPECT_FALSE(RacingAnimals::isUsing(pet(1)));
    GameTimer::update(NOW + 60);
    EXPECT_FALSE(RacingAnimals::isUsing(pet(3)));
}

}
}
